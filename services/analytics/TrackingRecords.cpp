/*
 * Turns the report of a battle and the live game state into flat records, and lists the fields of
 * each record that goes out as JSON. Most of the battle builders only copy from BattleReport, but
 * the boss and damage records also ask the raid boss manager and the damage log of QSystem. Those
 * two describe the moment of the call, so they have to be built while that state still belongs to
 * the reported battle. The lobby and card builders take no report and read the player's current
 * data.
 */
#include "services/analytics/TrackingRecords.h"

#include <algorithm>

#include "config/missions/ConfigBattle.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

// The views point at string literals, so callers may keep them. A mode added to the enum without a
// case here falls to the default and is reported with an empty type, with no error.
std::string_view MissionTypeName(MissionType type) {
    switch (type) {
        case MissionType::Normal:
            return "MAIN";
        case MissionType::Extreme:
            return "TOWER";
        case MissionType::RaidBoss_QV2:
            return "RAIDBOSS";
        case MissionType::EventShortTime:
            return "EVENTSHORTTIME";
        case MissionType::FarmMode:
            return "HIJACK";
        default:
            return "";
    }
}

// --- Out of a battle --------------------------------------------------------------------------------------

MissionInfoTracking MissionInfoTracking::Of(const BattleReport& battle) {
    // The initializers have to stand in the order in which the header declares the fields. Rates
    // and times leave as text, not as numbers, and the difficulty is converted to BattleDifficulty
    // first, so that toText works on that type.
    return {.af_mission_id = battle.battle,
            .af_mission_type = std::string(MissionTypeName(battle.mode)),
            .rovivu_kill = battle.kills,
            .headshot_count = battle.headshots,
            .headshot_rate = toText(battle.headshotRate),
            .accuracy = toText(battle.accuracy),
            .duration = toText(battle.duration, "N0"),
            .battleDiff = toText(BattleDifficulty(battle.difficulty))};
}

BossInfoTracking BossInfoTracking::Of(const BattleReport& battle) {
    // The shared figures are taken from a mission record, so a boss event writes its rates and
    // duration in the same format as a mission event. A change of format in
    // MissionInfoTracking::Of reaches both.
    const MissionInfoTracking mission = MissionInfoTracking::Of(battle);
    BossInfoTracking boss = {.af_mission_type = mission.af_mission_type,
                             .rovivu_kill = mission.rovivu_kill,
                             .headshot_count = mission.headshot_count,
                             .headshot_rate = mission.headshot_rate,
                             .accuracy = mission.accuracy,
                             .duration = mission.duration,
                             .mileStone = RaidBossManager_QV2::bossMilestone_inBattle()};
    // These three come from the raid boss manager as it stands now, not from the report. After a
    // switch to another boss they would no longer match the kills and headshots above.
    boss.bossId = RaidBossManager_QV2::current_SaveData_RaidBoss_QV2().current_RaidBoss_Id;
    boss.highestDamage = RaidBossManager_QV2::highestDamage();
    boss.totalDamage = RaidBossManager_QV2::totalDamage();
    return boss;
}

// Filled by position: level, power, full health, health left, boosters, rank. Swapping two numeric
// fields in the header would swap their values here without an error. A rank of -1 is sent as 0.
UserInfoTracking UserInfoTracking::Of(const BattleReport& battle) {
    return {battle.gunLevel, battle.power,    battle.fullHealth,
            battle.health,   battle.boosters, std::max(battle.rankLevel, 0)};
}

// The two health fields aren't named here, so they keep their default of 0. A reader of the event
// can't tell that from a player without health.
UserInfoTracking UserInfoTracking::InLobby() {
    return {.current_gun_level = User().GunLevel(),
            .current_power_level = GunSystem::Instance()->GetTrackingFirePower(),
            .af_boost_stat = User().BoosterManager.ToString(),
            .current_rank_level = std::max(User().RankLevel(), 0)};
}

GunInfoTracking GunInfoTracking::Of(const BattleReport& battle) {
    // The binding needs exactly two guns in the report. The first becomes gun1 and the second
    // gun2, and for each the damage of the whole battle goes before the damage of one shot, as the
    // header declares them.
    const auto& [first, second] = battle.guns;
    return {first.id,  first.damageInBattle,  first.damage,  first.skin,
            second.id, second.damageInBattle, second.damage, second.skin};
}

DamageInfoTracking DamageInfoTracking::Of(const BattleReport& battle) {
    // The game system must exist here, as the pointer is followed without a test. The report only
    // supplies the ids of the two guns; the sums come from the damage log, so they must be read
    // before the log is cleared for another battle.
    const QSystem& system = *QSystem::instance();
    return {system.damageLog.TotalDmgFromGun(battle.guns[0].id),
            system.damageLog.TotalDmgFromGun(battle.guns[1].id),
            system.damageLog.TotalDmgFromBoost(BoostType::Toxic),
            system.damageLog.TotalDmgFromBoost(BoostType::Penetrating),
            system.damageLog.TotalDmgFromBoost(BoostType::Explosive),
            system.damageLog.TotalDmgFromConsumable(ConsumableType::FragGrenade),
            system.damageLog.TotalDmgFromConsumable(ConsumableType::CryoCapsule)};
}

FPSInfoTracking FPSInfoTracking::Of(const BattleReport& battle) {
    return {battle.lowestFps, battle.highestFps, battle.averageFps};
}

// Each total stands before its remainder. With 20 zombies and 5 left, the record says 20 and 5,
// and the reader works out the 15 that are gone.
RovivuInfoTracking RovivuInfoTracking::Of(const BattleReport& battle) {
    return {battle.rovivus, battle.rovivusLeft, battle.rovivuHealth, battle.rovivuHealthLeft};
}

List<CardInfoTracking> CardInfoTracking::Active() {
    List<CardInfoTracking> cards;
    // The key of the map is the card's id, which goes into the record beside level and quantity.
    // The list holds copies, so later changes to the cards don't reach it, and it is empty when no
    // card is active.
    for (const auto& [id, card] : CardSystemController::DicActiveCard())
        cards.add({id, card.Level, card.Quantity});
    return cards;
}

// --- As JSON ----------------------------------------------------------------------------------------------

std::string DamageInfoTracking::ToString() const {
    // Which fields are written is settled by the DESCRIBE block of the record further down, not
    // here.
    return toJsonText(*this);
}

std::string GoldenFortuneRewardTracking::ToLog() const {
    return toJsonText(*this);
}

/// By hand, since the layer writes a vector as a list.
std::string RovivuStuckInfoTracking::ToString() const {
    // Gives for example IdRovivu 7, RovivuSpawnPoint 3 and CurPosition as an object with x, y and
    // z. This record has no DESCRIBE block, so a new member must be added to this chain to be
    // sent.
    return Json::object()
        .set("IdRovivu", IdRovivu)
        .set("RovivuSpawnPoint", RovivuSpawnPoint)
        .set("CurPosition",
             Json::object().set("x", CurPosition.x).set("y", CurPosition.y).set("z", CurPosition.z))
        .write();
}

// The member names double as keys of the JSON, here and in the blocks below. Renaming a member
// renames the key that receivers get, and a member left out of FIELDS isn't sent.
DESCRIBE(MissionInfoTracking) {
    FIELDS(af_mission_id, af_mission_type, rovivu_kill, headshot_count, headshot_rate, accuracy, duration,
           battleDiff);
}
DESCRIBE(BossInfoTracking) {
    FIELDS(bossId, af_mission_type, rovivu_kill, headshot_count, headshot_rate, accuracy, duration,
           highestDamage, totalDamage, mileStone);
}
DESCRIBE(UserInfoTracking) {
    FIELDS(current_gun_level, current_power_level, player_hp_total, player_hp_remain, af_boost_stat,
           current_rank_level);
}
DESCRIBE(GunInfoTracking) {
    FIELDS(gun1_id, gun1_total_dmg, gun1_dmg, gun1_skin, gun2_id, gun2_total_dmg, gun2_dmg, gun2_skin);
}
// Here gun1_dmg and gun2_dmg are sums over the battle, while the same names in GunInfoTracking
// mean the damage of one shot. There the sums are called gun1_total_dmg and gun2_total_dmg.
DESCRIBE(DamageInfoTracking) {
    FIELDS(gun1_dmg, gun2_dmg, booster_toxic_dmg, booster_penetrating_dmg, booster_explosive_dmg,
           consumable_grenade_dmg, consumable_capsule_dmg);
}
DESCRIBE(FPSInfoTracking) {
    FIELDS(fps_min, fps_max, fps_average);
}
DESCRIBE(RovivuInfoTracking) {
    FIELDS(rovivu_total, rovivu_remain, rovivu_hp_total, rovivu_hp_remain);
}
DESCRIBE(CardInfoTracking) {
    FIELDS(cardId, cardLevel, cardQuantity);
}
DESCRIBE(BoxInfoTracking) {
    FIELDS(boxType, location, mileStone);
}
DESCRIBE(SkinCollectionTracking) {
    FIELDS(af_collection_set_name, af_collection_set_skin, af_collection_set_bonus, af_collection_total_bonus,
           af_collection_activated_combo);
}
DESCRIBE(FeatureUnlockTracking) {
    FIELDS(featureName, isUnlock);
}
DESCRIBE(GoldenFortuneRewardTracking) {
    FIELDS(rewardType, rewardValue, rewardAmount);
}
DESCRIBE(UserIdParam) {
    FIELDS(user_appsflyer_id, user_game_id, user_google_id, user_adsvertising_id);
}

}  // namespace QProject
