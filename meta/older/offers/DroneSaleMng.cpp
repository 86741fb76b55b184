/*
 * Decides whether the drone sale is on, which packs it offers and when its dialog may come up.
 * Init fixes the sale and its end once, from the server's time, while the packs are filtered anew
 * on each call.
 */
#include "meta/older/offers/DroneSaleMng.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Date.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/RecommendPackMng.h"

namespace QProject {

void DroneSaleMng::Init() {
    isActiveSaleOff = false;
    // Without the server's time there is no sale, whatever the device's clock says.
    if (!ServerConfigManager::HaveServerTime()) return;
    const Date now = ServerConfigManager::Now();
    const Weekday day = now.weekday();
    isActiveSaleOff =
        day == Weekday::Friday || day == Weekday::Saturday || day == Weekday::Sunday || CheatActiveSale();
    const int daysLeft = day == Weekday::Friday ? 2 : day == Weekday::Saturday ? 1 : 0;
    // Midnight after the last day, less one second. On Friday that is three days on, Monday
    // 00:00:00, which gives Sunday 23:59:59. A cheated weekday sale ends the same day.
    const Date end = now.date().addDays(daysLeft + 1).addSeconds(-1);
    timeEndSaleOff = end.as(DateKind::Local).toFileTime(clock().zone());
}

bool DroneSaleMng::IsUnlock() {
    return QSystem::IsRaidbossUnlock();
}

bool DroneSaleMng::IsActive() const {
    return IsUnlock() && isActiveSaleOff && !GetPacks().empty();
}

List<Shared<RecommendPackRecord>> DroneSaleMng::GetPacks() {
    return Tables().configDroneShopPack()->AllWhere([](const RecommendPackRecord& pack) {
        const auto items = Tables().configDroneShopPackItems()->GetListItemByPackID(pack.index);
        return !pack.fakePrice.empty() && !RecommendPackMng::OwnedItemInPack(items);
    });
}

bool DroneSaleMng::CanPopupSaleDialog() const {
    return playMainMissionTime >= MAIN_MISSION_POPUP || playRaidBossTime >= RAID_BOSS_POPUP;
}

void DroneSaleMng::TrackingPlayBattle(MissionType type) {
    // Battles count only while the sale is active. Every type other than RaidBoss adds to the main
    // mission counter.
    if (IsActive()) ++(type == MissionType::RaidBoss ? playRaidBossTime : playMainMissionTime);
}

}  // namespace QProject
