#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// A text or any other bytes, as tables and settings are. A missing one differs from an empty one.
class TextAsset : public Asset {
public:
    explicit TextAsset(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {}

    /// As UTF-8; a byte-order mark selects UTF-8 or UTF-16.
    std::string text() const;
    const std::vector<std::uint8_t>& bytes() const { return bytes_; }

private:
    std::vector<std::uint8_t> bytes_;
};

}  // namespace engine
