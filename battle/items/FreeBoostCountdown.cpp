/*
 * Counts down to the next day while the daily limit of ads for boosts is used up, and has the
 * screen refresh its boost buttons when the wait ends.
 */
#include "battle/items/FreeBoostCountdown.h"

#include "config/ConfigManager.h"
#include "config/ads/ConfigSponsorTV.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/ads/AdsController.h"

namespace QProject {

void FreeBoostCountdown::frame() {
    constexpr int kTextAgainIn = 5000104;
    const auto offer = Tables().ConfigFreeBoostMissionInfo()->GetRecord();
    const bool isWaiting =
        offer->Enable && !AdsController::IsValidMaxPerDay(SEGMENT_ID::free_boost_missioninfo);
    // The label's own state remembers the last frame, so it must be read before it is set. Waiting
    // then and not now happens for one frame, which gives a single refresh.
    const bool wasWaiting = text->object().isActiveSelf();
    text->object().setActive(isWaiting);
    if (isWaiting) {
        const Date now = ServerConfigManager::Now();
        // Time until the next midnight: at 21:30 it is 2 hours 30 minutes.
        const std::int64_t left = (now.date().addDays(1) - now).ticks();
        text->setText(format(QUtil::GetString(kTextAgainIn), ServerConfigManager::HaveServerTime()
                                                                 ? QUtil::TimeToStringFull(left)
                                                                 : "--:--:--"));
    } else if (const auto screen = wasWaiting ? MissionInfoView::instance() : nullptr) {
        screen->RefreshBtnBoost();  // a new day
    }
}

DESCRIBE(FreeBoostCountdown, Component) {
    FIELDS(text);
}

}  // namespace QProject
