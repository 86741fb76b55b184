#include "engine/navigation/Navigation.h"

namespace engine {

Navigation::Navigation() = default;
Navigation::~Navigation() = default;
void Navigation::advance(float) {}

}  // namespace engine
