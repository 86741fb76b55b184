#include "engine/drawing/Drawing.h"

namespace engine {

Drawing::Drawing() = default;
Drawing::~Drawing() = default;
void Drawing::advance() {}

}  // namespace engine
