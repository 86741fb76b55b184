#include "flow/map/ControlMapHelper.h"

#include "config/ConfigManager.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Format.h"
#include "ui/widgets/TopHubActionEvent.h"

namespace QProject {

int ControlMapHelper::GetMissionUnlockByFunctionName(std::string_view name) {
    const Shared<ConfigIconOnMapUI> icons = ConfigManager::instance().configIconOnMapUI();
    return icons->GetMissionUnlockByFunctionName(name);
}

namespace {
void TellTopBar(std::string_view action, const List<std::string>& parameters = {}) {
    GameDirector::Events().HandleEvent(TopHubActionEvent(Query::Create(action, parameters)));
}
}  // namespace

void ControlMapHelper::ToggleTopBarBlocker(bool active) {
    TellTopBar("ToggleTopBarBlocker", {format("active={0}", active)});
}
void ControlMapHelper::InitIcon(int level) {
    TellTopBar("RankInitIcon", {format("level={0}", level)});
}
void ControlMapHelper::UpdateNotifySettings() {
    TellTopBar("UpdateNotifySettings");
}

}  // namespace QProject
