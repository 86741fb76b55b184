#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// A recorded sound.
class SoundClip : public Asset {
public:
    SoundClip(int channels, int rate, std::vector<std::int16_t> samples);

    float length() const { return length_; }  ///< in seconds

    int channels() const { return channels_; }  ///< 1 or 2; their samples take turns
    int rate() const { return rate_; }          ///< samples of each channel per second
    const std::vector<std::int16_t>& samples() const { return samples_; }

private:
    int channels_;
    int rate_;
    std::vector<std::int16_t> samples_;
    float length_;
};

/// Reads a WAV file of 8 or 16 bits; throws FormatError for any other.
std::unique_ptr<SoundClip> readWav(const std::vector<std::uint8_t>& file);

}  // namespace engine
