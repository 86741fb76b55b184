#include "engine/scene/Scenes.h"

namespace engine {

Scenes::Scenes() = default;
Scenes::~Scenes() = default;
void Scenes::switchReady() {}

}  // namespace engine
