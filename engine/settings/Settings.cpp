#include "engine/settings/Settings.h"

namespace engine {

Settings::Settings() = default;
Settings::~Settings() = default;
void Settings::endFrame() {}

}  // namespace engine
