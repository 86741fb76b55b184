#pragma once

#include <cstdint>
#include <string_view>

namespace QProject {

/// The checksum of requests. Game and servers share its key; it shows damage, and proves nothing of the
/// sender.
class Fhash {
public:
    static std::int32_t hash(std::string_view bytes, std::int32_t key);
    /// Of the text in ASCII, where other characters become "?".
    static std::int32_t hashString(std::string_view text, std::int32_t key);
};

}  // namespace QProject
