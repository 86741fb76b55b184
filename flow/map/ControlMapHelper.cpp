#include "flow/map/ControlMapHelper.h"

#include "config/ConfigManager.h"
#include "config/map/ConfigIconOnMapUI.h"

namespace QProject {

int ControlMapHelper::GetMissionUnlockByFunctionName(std::string_view name) {
    const Shared<ConfigIconOnMapUI> icons = ConfigManager::instance().configIconOnMapUI();
    return icons->GetMissionUnlockByFunctionName(name);
}

}  // namespace QProject
