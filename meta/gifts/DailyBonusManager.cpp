/*
 * Decides whether a daily gift is due and opens its dialog when the server's date changes during
 * play. CheckNewDay compares the date with the one stored by the previous full check; on a change
 * it renews realDateTime, from which HasBonus works out the day.
 */
#include "meta/gifts/DailyBonusManager.h"

#include <utility>

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/settings/AccountActions.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

bool DailyBonusManager::HasBonus() const {
    // A result of -1 counts as no day at all, so no gift is due then.
    const int day = QUtil::GetNumberOfDayFromMilestoneFMaster(realDateTime);
    return day != -1 && day != User().countLastDayGift;
}

void DailyBonusManager::Reset() {
    dayGetRealTime = 0;
    isConnectingSV = false;
}

void DailyBonusManager::CheckNewDay() {
    constexpr float kSecondsBetween = 2;
    constexpr int kTextNoServerTime = 10715;
    if (clock().time() - timeCheckNewDay <= kSecondsBetween) return;
    // Set before the conditions below, so a check that they stop is tried again two seconds later.
    // They leave oldDate alone, so the change of date isn't lost meanwhile.
    timeCheckNewDay = clock().time();
    if (EventShortTimeController::IsInSpecialSpace()) return;  // the day begins when the player is home again

    const Handle<ControlMapView> map = ControlMapView::instance();
    if (!map || !map->object().isActive() || map->PushDailyBonus) return;
    if (!QuickTutorial::currentStream().empty() || !GuiManager::CheckOnWorldMap()) return;
    const int opensAt = ControlMapHelper::GetMissionUnlockByFunctionName("DailyBonus");
    if (QV2TutorialController::IsRunning() || User().HighestMissionWonId() < opensAt) return;

    const Date now = ServerConfigManager::Now();
    // A day may have ended between the login and the first check.
    if (!oldDate) oldDate = realDateTime.isSet() ? realDateTime.date() : now.date();
    // The new date is stored while the old one is compared, so a change passes once: with 4 May
    // stored and 5 May now it goes on, and the next check finds 5 May and stops.
    if (std::exchange(oldDate, now.date()) == now.date()) return;
    if (ServerConfigManager::HaveServerTime()) {
        realDateTime = now;
        map->CallDailyBonusOpenDialog();
    } else if (!std::exchange(ShowWarningInternet, true)) {
        AccountActions::Tell(QUtil::GetString(kTextNoServerTime));
    }
}

}  // namespace QProject
