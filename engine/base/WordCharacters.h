#pragma once

namespace engine {

/// A letter or decimal digit of any script, a mark that takes no room, or a connector such as "_".
bool isWordCharacter(char32_t character);

}  // namespace engine
