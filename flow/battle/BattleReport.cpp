/*
 * Takes a snapshot of a battle for the statistics out of the system's state, the player's data and
 * the objects of the running scene. Gather fills one report from top to bottom, and AtStart reuses
 * it for a battle that hasn't been fought yet. Player, field, pool and loading manager may be
 * absent; their fields then keep the defaults of BattleReport. The kills have to be filled in
 * before the zombies are added, because the number left is worked out from them.
 */
#include "flow/battle/BattleReport.h"

#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/ControlResult.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// The values follow the order of the fields in Gun: id, damage dealt in this battle, damage of the
// gun, skin. An empty slot gives the default Gun.
BattleReport::Gun GunIn(int slot) {
    QSystem& system = *QSystem::instance();
    const Shared<UpgradeWeaponRecord> gun = system.items.GetCurEquipedGun(slot);
    if (!gun) return {};
    return {gun->idItem, system.damageLog.GunDamageRecord.get(gun->idItem), gun->damage,
            GunSkinManager::GetCurSkinIndex(gun->idItem)};
}

void AddRovivus(BattleReport& report, const Gameplay& field) {
    // Here the boss stands for the whole battle: one zombie, with its own health, and the waves
    // aren't summed up. Without a boss object the same mission is reported by its waves.
    if (const Handle<RovivuBase> boss = QSystem::instance()->boss(); boss && field.IsCentralBossMission()) {
        report.rovivus = report.rovivusLeft = 1;
        report.rovivuHealth = boss->totalHP;
        report.rovivuHealthLeft = boss->curTotalHP();
        return;
    }
    report.rovivus = field.totalRovivu;
    report.rovivusLeft = field.totalRovivu - report.kills;
    // Waves of 100 and 250 make 350; with 120 lost so far, 230 are left. The sum starts from the
    // report's default of 0, so this may run only once for a report.
    for (const auto& wave : field._totalHpPerWave) report.rovivuHealth += wave.value;
    report.rovivuHealthLeft = report.rovivuHealth - QSystem::instance()->state.totalRovivu_HPLost;
}

}  // namespace

BattleReport BattleReport::Gather() {
    QSystem& system = *QSystem::instance();
    const SystemState& state = system.state;
    BattleReport report;
    report.battle = state.curBattleIDSelect;
    report.mode = system.missiontype();
    report.kills = ControlResult::rovivuKilled();
    report.headshots = ControlResult::headshotCount();
    report.headshotRate = ControlResult::HeadshotRate();
    report.accuracy = ControlResult::Accuracy();
    report.duration = state.battleDuration;
    // Without a loading manager in the world the time stays 0.
    if (const auto loading = world().first<LoadingManager>())
        report.loadingTime = loading->ts_EndLoading.totalSeconds();

    report.gunLevel = system.userData.GunLevel();
    report.rankLevel = system.userData.RankLevel();
    report.power = GunSystem::Instance()->GetTrackingFirePower();
    if (const Handle<PlayerController> player = state.player) {
        report.health = player->curHP();
        report.fullHealth = player->maxHP();
    }
    report.boosters = system.userData.BoosterManager.ToString();
    // The slots asked for follow the size of the array in the report, so a longer array would ask
    // for more slots.
    for (int slot = 0; slot < int(std::size(report.guns)); ++slot) report.guns[slot] = GunIn(slot);
    report.gunChanges = ControlResult::changeGunCount();
    // Turns a fraction into whole percent: 0.15 becomes 15. It is rounded since the cast alone
    // would cut a product such as 28.99 to 28.
    report.angerRate = int(roundEven(BattleItemManager::GetAngerBoostPowerBuff() * 100));
    report.boostsUsed = BattleItemManager::GetBoostUsingString();
    report.consumablesUsed = BattleItemManager::GetConsumableUsingString();

    if (const Handle<Gameplay> field = Gameplay::instance()) {
        // The field can be there without a battle set; the difficulty is then reported as 0.
        if (field->currBattle) report.difficulty = field->currBattle->difficultInfo;
        AddRovivus(report, *field);
    }
    if (const Handle<RovivuPoolManager> pool = system.RovivuPool())
        report.attackers = toJsonText(pool->GetRovivuAttackPlayer());
    report.lowestFps = state.LowestFPS;
    report.highestFps = state.HighestFPS;
    report.averageFps = state.AverageFPS;
    return report;
}

BattleReport BattleReport::AtStart() {
    BattleReport report = Gather();
    report.duration = 0;  // still that of the last one
    return report;
}

}  // namespace QProject
