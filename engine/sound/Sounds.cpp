#include "engine/sound/Sounds.h"

namespace engine {

Sounds::Sounds() = default;
Sounds::~Sounds() = default;
void Sounds::advance() {}

}  // namespace engine
