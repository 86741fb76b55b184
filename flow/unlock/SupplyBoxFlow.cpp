/*
 * Styles the supply box's point on the map and, from its mission on, queues a one-time
 * introduction. started() sets off both, the styling directly and the introduction through a
 * watch. The stored flag kSupplyBoxIsNew decides whether the introduction is due, and FirstShow
 * also passes an earlier run's answer on to SupplyBox, so that the point and the panel agree.
 */
#include "flow/unlock/SupplyBoxFlow.h"

#include "core/loading/TransitionManager.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/supply/SupplyBox.h"
#include "tutorial/QV2TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/layout/RectTransformExtensions.h"

namespace QProject {

DESCRIBE_ENUM(SupplyBoxAppear_Type, BeginSession, PlayTime5m, Lose2);

namespace {

constexpr Stored<bool> kSupplyBoxIsNew{"first_time_unlock_supply_box", true};

}  // namespace

/// Who was shown the point in an earlier run isn't taught the panel either.
bool SupplyBoxFlow::FirstShow() {
    // The exchange lets only the first call of a session get to the second test. A flag cleared
    // later in the same run therefore leaves SupplyBox::FirstShow alone, and a player who has just
    // seen the point can still be taught the panel.
    if (!std::exchange(sessionState<Run>().wasRead, true) && !kSupplyBoxIsNew) SupplyBox::FirstShow = false;
    return kSupplyBoxIsNew;
}

void SupplyBoxFlow::started() {
    StylePoint();
    UpdateActive();
}

void SupplyBoxFlow::UpdateActive() {
    Watch([this, opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("Buff")] {
        if (User().HighestMissionWonId() >= opensAt && FirstShow() && IsOnFreeMap()) RunTutorial();
    });
}

void SupplyBoxFlow::StylePoint() {
    constexpr int kFontSize = 44;
    constexpr Vector3 kPlace = {0, 28, 0};
    const auto point = object().component<ControlPointMap2DCtrl>();
    // A point without its label gets no styling, but started() still goes on to set up the watch.
    if (!point || !point->numR) return;
    Label& txtOnMapPoint = *point->numR;
    txtOnMapPoint.color = {1, 0.92156863f, 0.015686275f};
    RectTransformExtensions::SetAnchor(txtOnMapPoint.box(), AnchorPresets::TopCenter);
    txtOnMapPoint.object().setLocalPosition(kPlace);
    txtOnMapPoint.setOverflow(TextOverflow::Show);
    txtOnMapPoint.setFontSize(kFontSize);
    txtOnMapPoint.setText("");
    if (point->halo) point->halo->object().setActive(false);
}

/// The event's own map is as good.
Steps SupplyBoxFlow::WaitWorldMap() {
    // A map that a transition still covers doesn't count as in sight.
    const auto isInSight = [] { return GuiManager::CheckOnWorldMap() && !TransitionManager::IsCovering(); };
    return Steps()
        .call([] { QuickTutorial::Log() = "Supply Box wait world map"; })
        .add(QuickTutorial::WaitForPlayer(isInSight));
}

void SupplyBoxFlow::RunTutorial() {
    constexpr int kTextSupplies = 101808;
    const Handle<QV2TutorialNode> node = MapPointNode();
    // Handlers already on the node are dropped before Introduce takes it; cleared later, this
    // would also remove any that were added there.
    node->onClick.clear();
    QuickTutorial::Push(Introduce(kTextSupplies, node, "SUPPLY_BOX"), TutorialPriority::SupplyBox,
                        kSupplyBoxIsNew);
}

DESCRIBE(SupplyBoxFlow, IconFlow) {
    FIELDS(supplyBoxAppear_Type);
}

}  // namespace QProject
