#include "engine/input/Input.h"

namespace engine {

Input::Input() = default;
Input::~Input() = default;
void Input::beginFrame() {}

}  // namespace engine
