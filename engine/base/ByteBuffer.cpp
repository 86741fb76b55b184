/*
 * Hands out bytes from the front of the data, refusing to pass its end.
 */
#include "engine/base/ByteBuffer.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace engine {

std::string ByteReader::readText(std::size_t count) {
    return repaired({reinterpret_cast<const char*>(take(count)), count});
}

const std::uint8_t* ByteReader::take(std::size_t count) {
    // Compared with what is left, not added to the position, so a huge count can't overflow.
    if (count > remaining()) {
        throw FormatError("The data ends inside a value: " + std::to_string(count) + " bytes wanted, " +
                          std::to_string(remaining()) + " left.");
    }
    const std::uint8_t* first = data_ + position_;
    position_ += count;
    return first;
}

}  // namespace engine
