// The lists of the content server: none crashes its reader, and what is read lies within its bounds.
// Sources: net/bundles/BundleList.cpp

#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "net/bundles/BundleList.h"

/// The list of bundles has three texts; here a bar stands between them.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    using namespace QProject;
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    CDNData::ReadList(text);
    const engine::List<std::string> texts = engine::split(text, '|');
    if (texts.size() < 3) return 0;
    try {
        const BundleList list = BundleList::Read(texts[0], texts[1], texts[2]);
        if (list.downloadRetryTime < 0 || list.downloadRetryTime > BundleList::kMostRetries) std::abort();
        for (const auto& bundle : list.facts) {
            if (bundle.value.size < 0 || bundle.value.version < -1) std::abort();
        }
    } catch (const engine::Error&) {  // a broken list is refused
    }
    return 0;
}
