/*
 * Shows the streak as an open ring and queues its screen after a change. ShowStanding jumps to the
 * right fill on its first call after a reset, then animates a changed streak and calls
 * QueueScreen. The popup queue later runs the stored callback, which opens the screen and clears
 * the mark of change.
 */
#include "meta/passes/map/UltimateStreakIcon.h"

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/map/RingFill.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void UltimateStreakIcon::ResetIconStatus() {
    TimedEventIcon::ResetIconStatus();
    updatefillamount = waitingShowView = false;
    img_tier_progress->setFillAmount(0);
}

void UltimateStreakIcon::ShowStanding(bool isPlaying) {
    if (!isPlaying) return;
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    // With a totalStreak of 0 the max keeps the divisor at 1.
    const float fill = RingFill(float(streak.currentStreak) / float(std::max(streak.totalStreak, 1)));
    if (!std::exchange(updatefillamount, true)) img_tier_progress->setFillAmount(fill);
    // The order of the two tests matters: waitingShowView is set only if the streak has changed,
    // so an unchanged streak doesn't block a later one.
    if (!UserUltimateData::IsStreakChange() || std::exchange(waitingShowView, true)) return;
    constexpr float kSeconds = 0.5f, kDelay = 2;
    tweenFill(img_tier_progress, fill, kSeconds).delay(kDelay);
    QueueScreen();
}

/// Unless the player has looked at it before its turn comes.
void UltimateStreakIcon::QueueScreen() {
    constexpr float kDelay = 2.5f;
    PopupController::PopupObject request;
    request.PopupName = POPUP_NAME::BATTLEPASSBANNER;
    request.Delay = kDelay;
    // The request may outlive the icon, so it holds a Handle and tests it. A path that opens no
    // screen pops the request itself, as no closing screen will do so.
    request.CallPopup = [icon = Handle<UltimateStreakIcon>(this)](const PopupController::Values&) {
        if (icon) icon->waitingShowView = false;
        if (!icon || !UserUltimateData::IsStreakChange()) return PopupController::Instance()->Pop();
        icon->callViewFromPopupController = true;
        GUIManager::ShowView(TimedEvent::Of(EventID::ULTIMATE_STREAK).view);
        UserUltimateData::IsStreakChange() = false;
    };
    // The push is tied to an end of frame with no tutorial stream.
    once(
        QSystem::instance(), Moment::EndOfFrame, [] { return QuickTutorial::currentStream().empty(); },
        [request] { PopupController::Instance()->Push(request); });
}

DESCRIBE(UltimateStreakIcon, TimedEventIcon) {
    FIELDS(img_tier_progress);
}

}  // namespace QProject
