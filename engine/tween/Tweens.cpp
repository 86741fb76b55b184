#include "engine/tween/Tweens.h"

namespace engine {

Tweens::Tweens() = default;
Tweens::~Tweens() = default;
void Tweens::advance() {}

}  // namespace engine
