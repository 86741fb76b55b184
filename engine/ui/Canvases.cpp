#include "engine/ui/Canvases.h"

namespace engine {

Canvases::Canvases() = default;
Canvases::~Canvases() = default;
void Canvases::deliverTouches() {}
void Canvases::layOut() {}

}  // namespace engine
