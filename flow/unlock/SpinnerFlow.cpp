/*
 * Opens the lucky spinner's point on the map at its mission, keeps a countdown to the next free
 * spin on it and queues a one-time tour. UpdateActive finds the point and sets up the watch; frame
 * then refreshes the spin count and the label when the server's time or the count has changed.
 * FreeSpin answers from the value that frame last stored, so it is false until the first refresh.
 */
#include "flow/unlock/SpinnerFlow.h"

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/wheels/LuckySpinner.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "ui/widgets/layout/RectTransformExtensions.h"

namespace QProject {

void SpinnerFlow::UpdateActive() {
    point = object().component<ControlPointMap2DCtrl>();
    Watch([this, opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("TimingGift")] {
        // The mission itself counts: with opensAt 5, a highest won mission of 4 hides the icon and
        // 5 shows it.
        const bool isOpen = User().HighestMissionWonId() >= opensAt;
        object().setActive(isOpen);
        if (isOpen && FirstShow && IsOnFreeMap()) RunTutorial();
    });
}

void SpinnerFlow::frame() {
    // Nothing changes within a second of the server's clock, unless a spin is spent.
    const std::int64_t now = ServerConfigManager::Now().ticks();
    // Both remembered values start at -1, so the first frame gets past this.
    if (now == checkedAt && LuckySpinnerManager::RemainFreeSpin() == checkedSpins) return;
    LuckySpinnerManager::UpdateFreeSpin();
    checkedAt = now;
    // Read again because UpdateFreeSpin may have changed the count; keeping the older one would
    // make the next frame look like a change.
    checkedSpins = LuckySpinnerManager::RemainFreeSpin();
    hasFreeSpin = checkedSpins > 0;
    if (point && point->numR) ShowCountdown();
}

void SpinnerFlow::ShowCountdown() {
    constexpr int kFontSize = 42;
    constexpr Vector3 kPlace = {0, 42, 0};
    const bool isFull = LuckySpinnerManager::RemainFreeSpin() == LuckySpinConfig::Current().FreeSpinPerCycle;
    // Instance() is asked only inside the special space, where free spins come back only with that
    // feature.
    const bool comesBack = !EventShortTimeController::IsInSpecialSpace() ||
                           EventShortTimeController::Instance()->HaveFreeSpinFeature();
    const bool hasTime = ServerConfigManager::HaveServerTime();
    const std::optional<Date> refill = LuckySpinnerManager::LastTimeRecoverFreeSpin();
    Label& txtOnMapPoint = *point->numR;
    txtOnMapPoint.color = Color::white();
    RectTransformExtensions::SetAnchor(txtOnMapPoint.box(), AnchorPresets::TopCenter);
    txtOnMapPoint.setOverflow(TextOverflow::Show);
    txtOnMapPoint.setFontSize(kFontSize);
    txtOnMapPoint.object().setLocalPosition(kPlace);
    // Without the server's time or a known moment of refill, dashes stand in for the countdown.
    txtOnMapPoint.setText(hasTime && refill
                              ? QUtil::TimeToStringFull((*refill - ServerConfigManager::Now()).ticks())
                              : "--:--:--");
    // Where spins come back, a FreeSpinPerCycle of 3 with 2 left shows the countdown and hides the
    // hint; with 3 left it is the other way round.
    const bool isWaiting = !isFull && comesBack;
    txtOnMapPoint.object().setActive(isWaiting);
    if (const auto hint = object().find("Hint")) hint->setActive(!isWaiting);  // the countdown takes its line
    if (point->halo) point->halo->object().setActive(false);
    if (point->goNoServerTime) point->goNoServerTime->setActive(!isFull && !hasTime);
}

void SpinnerFlow::RunTutorial() {
    constexpr int kTextSpinner = 101811;
    constexpr float kUntilScreen = 0.2f;
    constexpr const char* kLocation = "SPIN";
    Steps chain = Introduce(kTextSpinner, MapPointNode(), kLocation);
    chain.wait(seconds(kUntilScreen)).call([] { QuickTutorial::Log() = "SpinnerFlow wait lucky spinner"; });
    chain.wait(until([] { return bool(LuckySpinner::Instance()); }));
    chain.endWhen(
        [] { return LuckySpinnerManager::RemainFreeSpin() < 1; });  // there is no button to point at
    // Must follow the wait for the screen, whose instance it reads, and the endWhen, which also
    // leaves out the tracking of step 3.
    chain.add(QuickTutorial::ShowNode([] { return LuckySpinner::Instance()->TutorialNodes.first(); }, false));
    chain.add(QuickTutorial::TrackData(3, kLocation));
    QuickTutorial::Push(chain, TutorialPriority::Spinner, FirstShow);
}

DESCRIBE(SpinnerFlow, IconFlow) {}

}  // namespace QProject
