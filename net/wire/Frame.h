#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace QProject {

/// A request as it is posted: the command's number, the checksum of the message, the message. Both numbers
/// take four bytes, most significant first. Replies have no frame.
struct Frame {
    std::int32_t cmdId = -1;
    std::optional<std::string> message;  ///< without one the checksum is 0

    std::string Write(std::int32_t hashKey) const;
    /// None when it is too short, or the checksum doesn't fit.
    static std::optional<Frame> Read(std::string_view bytes, std::int32_t hashKey);
};

}  // namespace QProject
