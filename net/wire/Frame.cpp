/*
 * Packs a command for posting and unpacks it again; a frame is accepted only if its checksum fits
 * the bytes that follow.
 */
#include "net/wire/Frame.h"

#include "net/wire/Fhash.h"

namespace QProject {

namespace {

constexpr std::size_t kFrameNumberSize = 4;

std::string FrameNumber(std::int32_t number) {
    return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}

std::int32_t TakeFrameNumber(std::string_view& bytes) {
    std::int32_t number = 0;
    // Without the unsigned cast, a byte such as 0xFF would overwrite the higher ones with its
    // sign.
    for (const char byte : bytes.substr(0, kFrameNumberSize)) number = number << 8 | std::uint8_t(byte);
    // Moves the caller's view on, so the next call reads the next number.
    bytes.remove_prefix(kFrameNumberSize);
    return number;
}

}  // namespace

std::string Frame::Write(std::int32_t hashKey) const {
    return FrameNumber(cmdId) + FrameNumber(message ? Fhash::hash(*message, hashKey) : 0) +
           message.value_or("");
}

std::optional<Frame> Frame::Read(std::string_view bytes, std::int32_t hashKey) {
    if (bytes.size() < 2 * kFrameNumberSize) return std::nullopt;
    const std::int32_t cmdId = TakeFrameNumber(bytes);
    const std::int32_t checksum = TakeFrameNumber(bytes);
    if (checksum == Fhash::hash(bytes, hashKey)) return Frame{cmdId, std::string(bytes)};
    // Reached with an empty body whose hash isn't 0: this is a frame without a message, not one
    // with an empty message.
    if (checksum == 0 && bytes.empty()) return Frame{cmdId, std::nullopt};
    return std::nullopt;
}

}  // namespace QProject
