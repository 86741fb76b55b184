#include "engine/animation/Animation.h"

namespace engine {

Animation::Animation() = default;
Animation::~Animation() = default;
void Animation::advance() {}

}  // namespace engine
