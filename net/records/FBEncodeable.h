#pragma once

#include "net/records/FBDecode.h"
#include "net/records/FBEncode.h"

namespace QProject {

/// A record that writes and reads itself.
class FBEncodeable {
public:
    virtual ~FBEncodeable() = default;
    virtual void encodeTo(FBEncode& encode) const = 0;
    virtual void decodeFrom(const FBDecode& decode) = 0;

    FBBytes toByteArray(int buffer = FBEncode::BUFFER_SIZE) const {
        FBEncode encode(buffer);
        encodeTo(encode);
        return encode.toByteArray();
    }

    /// Fills the target and answers it. Null, and the target as it was, when the bytes are no record.
    template <class Record>
    static Record* decodeFrom(const FBBytes& bytes, Record& target) {
        FBDecode decode;
        if (!decode.decode(bytes)) return nullptr;
        target.decodeFrom(decode);
        return &target;
    }
};

}  // namespace QProject
