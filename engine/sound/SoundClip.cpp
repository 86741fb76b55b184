/*
 * Turns the bytes of a WAV file into a clip of 16-bit samples, whichever width they have in the
 * file. The parts are walked in file order: the format is checked and kept when it comes by, and
 * the first part with samples is converted by it and ends the reading. Parts of other names are
 * passed over.
 */
#include "engine/sound/SoundClip.h"

#include <algorithm>
#include <cstring>

#include "engine/assets/AssetLoader.h"
#include "engine/base/ByteBuffer.h"
#include "engine/base/Error.h"

namespace engine {

// The samples of all channels are counted together, so the length divides by both numbers: 88200
// samples in 2 channels at a rate of 44100 last 1 second. Neither may be 0.
SoundClip::SoundClip(int channels, int rate, std::vector<std::int16_t> samples)
    : channels_(channels),
      rate_(rate),
      samples_(std::move(samples)),
      length_(float(double(samples_.size()) / double(channels) / double(rate))) {}

namespace {

struct WavFormat {
    int channels = 0;
    int rate = 0;
    int bits = 0;
};

WavFormat readFormat(ByteReader& chunk) {
    constexpr int kPlainSamples = 1;
    const int coding = chunk.read<std::uint16_t>();
    const int channels = chunk.read<std::uint16_t>();
    const std::uint32_t rate = chunk.read<std::uint32_t>();
    chunk.readBytes(6);  // follow from the others
    const int bits = chunk.read<std::uint16_t>();
    constexpr std::uint32_t kHighestRate = 192'000;
    // The rate is compared while still unsigned, so that a huge one is refused before it could
    // turn negative as an int.
    const bool isFit = coding == kPlainSamples && (channels == 1 || channels == 2) &&
                       (bits == 8 || bits == 16) && rate > 0 && rate <= kHighestRate;
    if (!isFit) throw FormatError("only plain sounds of 8 or 16 bits and one or two channels can be read");
    return {channels, int(rate), bits};
}

std::vector<std::int16_t> readSamples(const WavFormat& format, const std::vector<std::uint8_t>& bytes) {
    const std::size_t width = std::size_t(format.bits / 8);
    // Rounding down drops an incomplete frame at the end: 10 bytes of 16-bit stereo give 2 frames,
    // thus 4 samples from 8 bytes.
    const std::size_t frames = bytes.size() / width / std::size_t(format.channels);
    std::vector<std::int16_t> samples(frames * std::size_t(format.channels));
    if (format.bits == 16) {
        if (!samples.empty()) std::memcpy(samples.data(), bytes.data(), samples.size() * width);
    } else {
        // Eight bits count from 0 to 255 around a middle of 128.
        std::transform(bytes.begin(), bytes.begin() + std::ptrdiff_t(samples.size()), samples.begin(),
                       [](std::uint8_t byte) { return std::int16_t((byte - 128) * 256); });
    }
    return samples;
}

std::unique_ptr<SoundClip> readSoundFile(const AssetFile& file) {
    return readWav(file.bytes());
}
const AssetLoader kSoundFiles({".wav"}, readSoundFile);

}  // namespace

std::unique_ptr<SoundClip> readWav(const std::vector<std::uint8_t>& file) {
    ByteReader reader(file);
    const auto readName = [&] { return reader.readText(4); };
    if (readName() != "RIFF" || (reader.read<std::uint32_t>(), readName()) != "WAVE") {
        throw FormatError("this is no WAV file");
    }
    WavFormat format;
    while (!reader.atEnd()) {
        const std::string name = readName();
        const std::size_t size = reader.read<std::uint32_t>();
        // Some programs leave the length of the last part open.
        const std::vector<std::uint8_t> chunk = reader.readBytes(std::min(size, reader.remaining()));
        if (name == "fmt ") {
            ByteReader fields(chunk);
            format = readFormat(fields);
        } else if (name == "data") {
            // Zero channels mean that no format has been read, since readFormat refuses that
            // number.
            if (format.channels == 0) throw FormatError("the samples come before their format");
            return std::make_unique<SoundClip>(format.channels, format.rate, readSamples(format, chunk));
        }
        // The size leaves the filler byte out: a part of 5 bytes takes 6. At the end of the file
        // it may be absent.
        if (size % 2 != 0 && !reader.atEnd()) reader.readBytes(1);  // parts begin at even places
    }
    throw FormatError("there are no samples");
}

}  // namespace engine
