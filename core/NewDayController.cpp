/*
 * Watches for the server's date to pass the last day played, then starts the day's counters, ads,
 * card boxes, quests and weapon skin marks again. A routine begun with the component fills in
 * lastDate once the player's data and the server's time are there, and until then frame returns at
 * once. From then on a later date leads to ResetDaily, which writes to the user data and features
 * held by QSystem before it calls on the other systems.
 */
#include "core/NewDayController.h"

#include <string_view>
#include <utility>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/quests/ConfigDailyQuest.h"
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
#include "meta/shorttime/EventShortTimeController.h"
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

// The range is checked before a Date is built from the saved count. WaitForDates stores the result
// even when it is the default Date, so an empty lastDate means only that the wait isn't over.
Date NewDayController::LastPlay() {
    const std::int64_t ticks = QSystem::instance()->userData.lastLocalTimePlaying;
    return ticks >= 0 && ticks <= Date::largest().ticks() ? Date(ticks) : Date();
}

void NewDayController::frame() {
    if (!lastDate) return;
    const Date today = ServerConfigManager::Now().date();
    // Only a later date counts: after a reset on the 10th, the 9th and the 10th return here and
    // the 11th goes on. Several days missed give one reset.
    if (*lastDate >= today) return;
    lastDate = today;
    ResetDaily();
}

/// Also while the player is in the event's space: its quests have a time of their own, and its table stands
/// in the place of home's.
static void DrawQuestsOfHome() {
    constexpr std::string_view kSlot = "_configDailyQuest";
    const auto event = EventShortTimeController::Instance();
    if (!event || !event->InSpecialSpace()) return DailyQuestManager::Init(true);
    const Shared<ConfigDailyQuest> ofEvent = Tables().Held<ConfigDailyQuest>(kSlot);
    const bool wasForced = std::exchange(EventShortTimeController::ForceNormalSpace(), true);
    // With the slot empty, Init can't take the event's table from it. ofEvent holds that table
    // meanwhile, and it goes back before the earlier ForceNormalSpace value does.
    Tables().Empty(kSlot);
    DailyQuestManager::Init(true);
    Tables().Store(kSlot, Hold(ofEvent));
    EventShortTimeController::ForceNormalSpace() = wasForced;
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
    DrawQuestsOfHome();
    WeaponSkinView::ResetWeaponSkinClicked();
}

DESCRIBE(NewDayController, Component) {}

}  // namespace QProject
