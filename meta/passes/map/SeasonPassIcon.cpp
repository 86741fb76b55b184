/*
 * Draws the season pass on the map as an open ring, and asks for the end popup once its chest is
 * full. TierIcon runs the EXP steps and calls back here: ShowTier and ShowEXP set the ring, Take
 * also lights the dot. The popup has to wait until that run is over.
 */
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/map/RingFill.h"
#include "meta/passes/map/TierIcon.h"
#include "ui/framework/ViewManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

void SeasonPassIcon::created() {
    TimedEventIcon::created();
    _noti->SetNotiContext<SeasonPassNotifier>();
}

UserTimedPassData& SeasonPassIcon::Pass() const {
    return PassSystem::SeasonPassData();
}

void SeasonPassIcon::ShowTier() {
    constexpr float kSeconds = 0.35f, kDelay = 0.5f;
    const int needed = Pass().NeededEXP();
    // A tier that needs no EXP counts as full. Otherwise 30 of 120 EXP gives 0.25, and RingFill
    // turns that into 0.14 + 0.72 * 0.25 = 0.32.
    const float share = needed > 0 ? float(Pass().currentEXP) / float(needed) : 1;
    // During the run ShowEXP sets the fill, and a delayed tween would pull against it.
    if (!IsRunAnimExp()) tweenFill(img_tier_progress, RingFill(share), kSeconds).delay(kDelay);
}

void SeasonPassIcon::ShowEXP(float exp, int needed) {
    img_tier_progress->setFillAmount(RingFill(exp / float(needed)));
}

void SeasonPassIcon::Take(const Step& step) {
    TierIcon::Take(step);
    if (step.IsWhole()) _noti->ForceShow();
}

/// There is nothing left to play for: the player gets all of it before the time is over.
void SeasonPassIcon::ShowStanding(bool isPlaying) {
    TierIcon::ShowStanding(isPlaying);
    if (!isPlaying || IsRunAnimExp() || waitingPopup || !SeasonEnd::IsChestFull()) return;
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    // An open topmost view only postpones the popup: waitingPopup is still false, so a later call
    // tries again.
    if (!views || views->GetViewCount(Wrenkit::UI::ViewLayerType::Topmost) > 0) return;
    waitingPopup = true;
    TimedEvent::Of(Event()).QueuePopup(PopupSeasonPassType::End);
}

DESCRIBE(SeasonPassIcon, TierIcon) {
    FIELDS(img_tier_progress, _noti);
}

}  // namespace QProject
