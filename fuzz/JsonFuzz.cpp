// Any text either is refused or gives a tree whose own text reads back the same.

#include <cstdlib>

#include "engine/base/Json.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using engine::Json;
    const Json tree = Json::tryParse({reinterpret_cast<const char*>(data), size});
    if (tree.isAbsent()) return 0;

    const std::string text = tree.write();
    if (Json::parse(text).write() != text) std::abort();

    for (const Json& element : tree.elements()) {
        std::int64_t whole;
        if (element.read(whole) && whole != element.asInteger()) std::abort();
        float real;
        element.read(real);
        element["x"][0].asText();
    }
    return 0;
}
