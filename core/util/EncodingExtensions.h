#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace QProject {

/// Bytes as short texts, for identifiers.
struct EncodingExtensions {
    /// Two digits a byte; a last odd digit is a byte of its own. Throws FormatError.
    static std::vector<std::uint8_t> HexaStringToByteArray(std::string_view text);
    /// The bytes as one number in digits 0-9 and a-z; empty for 0. The first byte leads unless `bigEndian`.
    static std::string ToBase36(std::vector<std::uint8_t> bytes, bool bigEndian);
};

}  // namespace QProject
