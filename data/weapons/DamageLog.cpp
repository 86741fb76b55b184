/*
 * Adds up damage, shots and headshots by gun, boost, consumable or battle, and answers questions
 * about the sums. Callers either name the gun or leave it to GetLogGunId, which remembers the last
 * one held. Rolled damage goes to GunDamageRecord, which decides QueryMostDamageGun; the damage
 * for GetDamageGun is summed separately in LogDamageGunDic. BeginDamageLog and ClearLogDmg empty
 * different sets of sums, and neither touches GunDamageRecord.
 */
#include "data/weapons/DamageLog.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace QProject {

namespace {

// Gives back the new sum, so that callers can print it: 40 stored and 25 added store and return
// 65.
template <class Key, class Value>
Value Add(OrderedMap<Key, Value>& sums, Key key, Value value) {
    return sums.set(key, sums.get(key) + value);
}

}  // namespace

// --- Begin of a battle ------------------------------------------------------------------------------------

void theme::DamageLog::BeginDamageLog() {
    // Sums by boost, consumable and battle are left alone here and last until ClearLogDmg.
    LogDamageGunDic.clear();
    LogTakenShotDic.clear();
    LogBonusDamageDic.clear();
    LogHeadshotDic.clear();
}

// Shots and headshots are not cleared here; they stay readable until the next BeginDamageLog. Only
// the damage by gun is emptied by both methods.
void theme::DamageLog::ClearLogDmg() {
    LogDamageBattleDic.clear();
    LogDamageGunDic.clear();
    LogDamageBoostDic.clear();
    LogDamageConsumableDic.clear();
    LogBurnDamageBattleDic.clear();
}

// --- Damage -----------------------------------------------------------------------------------------------

void theme::DamageLog::LogDamage(int gunId, double damage) {
    Add(GunDamageRecord, gunId, damage);
}

void theme::DamageLog::LogDamageGun(int gun, double damage) {
    const double total = Add(LogDamageGunDic, gun, damage);
    log::debug(format(" LogDamage Gun gun:{0} dmg:{1} total:{2}",
                      ConfigManager::instance().configItem()->GetPicNameFromID(gun), damage, total));
}

// For damage whose source doesn't know its gun. Before any gun has been held it is dropped, so no
// sum appears under -1.
void theme::DamageLog::LogDamageGun(double damage) {
    const int gun = GetLogGunId();
    if (gun != -1) LogDamageGun(gun, damage);
}

void theme::DamageLog::LogDamageBoost(BoostType boost, double damage) {
    const double total = Add(LogDamageBoostDic, boost, damage);
    log::debug(format(" LogDamage Boost:{0} dmg:{1} total:{2}", boost, damage, total));
}

void theme::DamageLog::LogDamageConsumable(ConsumableType consumable, double damage) {
    const double total = Add(LogDamageConsumableDic, consumable, damage);
    log::debug(format(" LogDamage Consumable:{0} dmg:{1} total:{2}", consumable, damage, total));
}

void theme::DamageLog::LogTotalDamageGun(double damage) {
    // Booked under the battle selected at this moment, so the selection has to be right before
    // damage comes in.
    Add(LogDamageBattleDic, state.curBattleIDSelect, damage);
}
void theme::DamageLog::LogBurnDamage(double damage) {
    Add(LogBurnDamageBattleDic, state.curBattleIDSelect, damage);
}

// --- Guns and shots ---------------------------------------------------------------------------------------

void theme::DamageLog::LogGunConfig(const Shared<UpgradeWeaponRecord>& weaponConfig) {
    if (!weaponConfig) return;
    const int gun = weaponConfig->idItem;
    // These values are replaced and not added up: when the same gun is logged again, its latest
    // numbers count.
    LogBonusDamageDic.set(gun, weaponConfig->TotalBonusDamage);
    LogBonusDamageFromGloveDic.set(gun, weaponConfig->TotalBonusDamageFromGlove);
    CritFromGunDic.set(gun, weaponConfig->CritFromGun);
    CritAllDic.set(gun, weaponConfig->riticalRate());
}

// Not const, because asking also refreshes logWeaponConfig.
int theme::DamageLog::GetLogGunId() {
    const Handle<PlayerController>& player = state.player;
    // If the player, the gun or its record is gone, the old logWeaponConfig stays, so damage that
    // lands later still counts for the last gun held.
    if (player && player->gun && player->gun->gunConfig) logWeaponConfig = player->gun->gunConfig;
    return logWeaponConfig ? logWeaponConfig->idItem : -1;
}

void theme::DamageLog::LogShotTaken() {
    const Handle<PlayerController>& player = state.player;
    // Unlike a headshot, a shot needs a gun in hand right now; the remembered one isn't used.
    if (!player || !player->gun || !player->gun->gunConfig) return;
    // The types are named so that idItem converts to the key of the map; deduction would demand an
    // exact match.
    Add<int, int>(LogTakenShotDic, player->gun->gunConfig->idItem, 1);
}

void theme::DamageLog::LogHeadshot() {
    const int gun = GetLogGunId();
    if (gun != -1) Add(LogHeadshotDic, gun, 1);
}

// --- Questions --------------------------------------------------------------------------------------------

double theme::DamageLog::GetDamageGun(int gunID) const {
    return LogDamageGunDic.get(gunID);
}
double theme::DamageLog::TotalDmgFromBoost(BoostType boost) const {
    return LogDamageBoostDic.get(boost);
}
double theme::DamageLog::TotalDmgFromConsumable(ConsumableType consumable) const {
    return LogDamageConsumableDic.get(consumable);
}
int theme::DamageLog::GetShotTaken(int gunId) const {
    return LogTakenShotDic.get(gunId);
}
int theme::DamageLog::GetHeadshotCount(int gunId) const {
    return LogHeadshotDic.get(gunId);
}

void theme::DamageLog::QueryMostDamageGun(std::string& gunName, int& level) {
    const auto first = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = system.items.GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    // With an empty slot both outputs keep what the caller put in them.
    if (!first || !second) return;
    const double* byFirst = GunDamageRecord.find(first->idItem);
    const double* bySecond = GunDamageRecord.find(second->idItem);
    // A null pointer means that the gun has no rolled damage yet. With 100 against 250 the second
    // gun wins, with equal sums the first. If the first has no entry, the second is named even
    // without one of its own.
    const auto& most = byFirst && !(bySecond && *bySecond > *byFirst) ? first : second;
    gunName = ConfigManager::instance().configItem()->GetPicNameFromID(most->idItem);
    level = most->level;
}

}  // namespace QProject
