#pragma once

#include <variant>

#include "net/records/FBEncodeable.h"

namespace QProject {

/// A record that only lists its members: `Members() override { return {&level, &name}; }`.
class UserEncodableData : public FBEncodeable {
public:
    void encodeTo(FBEncode& encode) const override;
    void decodeFrom(const FBDecode& decode) override;  ///< what is missing becomes -1 or empty

protected:
    /// One of another type than these two is listed as `{}`: it keeps its key, and isn't written.
    using Member = std::variant<std::monostate, int*, std::string*>;
    /// The class's own before those of its base. Their places are their keys.
    virtual List<Member> Members() { return {}; }
};

}  // namespace QProject
