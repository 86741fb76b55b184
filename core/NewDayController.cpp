#include "core/NewDayController.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/ads/AdsController.h"

namespace QProject {

void NewDayController::started() {
    start(WaitForDates());
}

Routine NewDayController::WaitForDates() {
    co_await until([] {
        const Handle<QSystem> system = QSystem::instance();
        return system && system->state.isDataLoadOK && ServerConfigManager::HaveServerTime();
    });
    lastDate = LastPlay().date();
}

Date NewDayController::LastPlay() {
    const std::int64_t ticks = QSystem::instance()->userData.lastLocalTimePlaying;
    return ticks >= 0 && ticks <= Date::largest().ticks() ? Date(ticks) : Date();
}

void NewDayController::frame() {
    if (!lastDate) return;
    const Date today = ServerConfigManager::Now().date();
    if (*lastDate >= today) return;
    lastDate = today;
    ResetDaily();
}

void NewDayController::ResetDaily() {
    UserData& user = QSystem::instance()->userData;
    user.watchSponsorTVCounter = 1;
    user.session_Perday = 1;
    user.supplyBox_Count_PerDay = 0;
    user.timeStartSession_PerDay = toText(clock().now().ticks());
    user.freeCashShopbankCount = 0;
    // The next save holds the new day with its quests, or the next start would draw them once more.
    QSystem::instance()->features.lastplayinglocaltime = ServerConfigManager::Now().ticks();
    AdsController::ResetNewDay();
    ComboCardBoxSystem::ResetNewDay();
    DailyQuestManager::Init(true);
    WeaponSkinView::ResetWeaponSkinClicked();
}

DESCRIBE(NewDayController, Component) {}

}  // namespace QProject
