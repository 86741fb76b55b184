// Any bytes are read in bounded time and memory, and a bundle that comes of them reads back the same.

// Sources: net/records/FBDecode.cpp net/records/FBEncode.cpp net/records/UserEncodableData.cpp

#include <cstdlib>

#include "net/records/UserRecord.h"

namespace {

using namespace QProject;

struct Gun : UserEncodableData {
    int level = 0;
    std::string name;
    List<Member> Members() override { return {&level, &name}; }
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    FBDecode decode;
    decode.decode(FBBytes(data, data + size));
    for (int key = 0; key < 3; ++key) {
        decode.getLong(key);
        decode.getUnixTime(key);
        decode.getArrayLong(key);
    }

    UserRecord<Gun> bundle, again;
    bundle.decodeFrom(decode);
    const FBBytes written = bundle.toByteArray();
    if (!FBEncodeable::decodeFrom(written, again) || again.toByteArray() != written) std::abort();
    return 0;
}
