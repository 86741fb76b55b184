/*
 * Supplies the farm mode's texts, flags, bundle list and session state to ModeUnlockFlow, which
 * does all the deciding.
 */
#include "flow/unlock/FarmModeFlow.h"

#include "engine/object/Describe.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/map/ControlMapView.h"

namespace QProject {

List<std::string> FarmModeFlow::GetListBundleToDownload() {
    return FarmModeManager::GetSceneToDownload();
}

ModeUnlockFlow::Mode FarmModeFlow::GetMode() const {
    constexpr int kTextFarm = 102277;
    return {"Battle_FarmMode",
            FirstShow,
            kFirstDownload,
            kTextFarm,
            "FARMMODE_UNLOCK",
            "FarmMode wait download done",
            TutorialPriority::FarmUnlock};
}

ModeUnlockFlow::Focus& FarmModeFlow::focus() const {
    return sessionState<FarmFocus>();
}

bool& FarmModeFlow::ShownOnMap() const {
    // Handed out by reference, because Check in the base writes true through it. The map view must
    // exist, which Check tests first.
    return ControlMapView::instance()->unlockFarm;
}

DESCRIBE(FarmModeFlow, ModeUnlockFlow) {}

}  // namespace QProject
