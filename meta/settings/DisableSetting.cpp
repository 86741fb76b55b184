/*
 * Switches its own object off when it is enabled too early: a highest completed battle of 1 hides
 * it, 2 keeps it unless the tutorial runs. Nothing here switches it on again.
 */
#include "meta/settings/DisableSetting.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "tutorial/QV2TutorialController.h"

namespace QProject {

void DisableSetting::enabled() {
    constexpr int kFromBattle = 2;
    if (User().BattleCompletedVal().Max() < kFromBattle || QV2TutorialController::IsRunning())
        object().setActive(false);
}

DESCRIBE(DisableSetting, Component) {}

}  // namespace QProject
