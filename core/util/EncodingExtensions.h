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
    /// The same in digits 0-9, A-Z and a-z.
    static std::string ToBase62(std::vector<std::uint8_t> bytes);

    // Three bytes as four of 64 signs, as mails and web services write them.
    static std::string ToBase64(std::string_view bytes);
    static std::string FromBase64(std::string_view text);  ///< throws FormatError
};

}  // namespace QProject
