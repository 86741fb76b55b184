/*
 * Builds the messages of the container errors outside the headers; none of these functions
 * returns, so callers may rely on a valid index or key afterwards.
 */
#include "engine/base/OrderedMap.h"

namespace engine {

void throwIndexError(int index, int size) {
    throw IndexError("Index " + std::to_string(index) + " is outside of a list with " + std::to_string(size) +
                     " elements.");
}

void throwMissingKey(std::string_view key) {
    throw MissingKey("The key \"" + std::string(key) + "\" is missing.");
}

void throwKeyExists(std::string_view key) {
    throw ArgumentError("The key \"" + std::string(key) + "\" exists already.");
}

}  // namespace engine
