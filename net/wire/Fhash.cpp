/*
 * Mixes the bytes into a 32-bit state that starts from length and key: first in blocks of four,
 * then the one to three bytes left, then a last stirring.
 */
#include "net/wire/Fhash.h"

#include <string>

#include "engine/base/Text.h"

namespace QProject {

// The state is signed, so shifts to the right keep its sign; sums wrap. Servers count in the same way.
std::int32_t Fhash::hash(std::string_view bytes, std::int32_t key) {
    // Through an unsigned type, since a signed char would make bytes from 0x80 on negative.
    const auto byteAt = [&](std::size_t at) -> std::int32_t { return std::uint8_t(bytes[at]); };
    // The low byte comes first on every machine: 0x34, 0x12 give 0x1234.
    const auto pairAt = [&](std::size_t at) { return byteAt(at) + 256 * byteAt(at + 1); };

    std::int32_t h = std::int32_t(bytes.size()) + key;
    std::size_t at = 0;
    for (; at + 4 <= bytes.size(); at += 4) {
        h += pairAt(at);
        h ^= (h << 16) ^ (pairAt(at + 2) << 11);
        h += h >> 11;
    }
    // Seven bytes leave three here; a multiple of four leaves none and matches no case.
    switch (bytes.size() - at) {
        case 3:
            h += pairAt(at);
            h ^= h << 16;
            h ^= byteAt(at + 2) << 18;
            h += h >> 11;
            break;
        case 2:
            h += pairAt(at);
            h ^= h << 11;
            h += h >> 17;
            break;
        case 1:
            h += byteAt(at);
            h ^= h << 10;
            h += h >> 1;
            break;
    }
    h ^= h << 3;
    h += h >> 5;
    h ^= h << 4;
    h += h >> 17;
    h ^= h << 25;
    return h + (h >> 6);
}

std::int32_t Fhash::hashString(std::string_view text, std::int32_t key) {
    std::string ascii;
    for (const char32_t character : engine::toCharacters(text))
        ascii += character < 0x80 ? char(character) : '?';
    return hash(ascii, key);
}

}  // namespace QProject
