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
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace QProject {

namespace {

template <class Key, class Value>
Value Add(OrderedMap<Key, Value>& sums, Key key, Value value) {
    return sums.set(key, sums.get(key) + value);
}

}  // namespace

// --- Begin of a battle ------------------------------------------------------------------------------------

void QSystem::BeginDamageLog() {
    damageLog.LogDamageGunDic.clear();
    damageLog.LogTakenShotDic.clear();
    damageLog.LogBonusDamageDic.clear();
    damageLog.LogHeadshotDic.clear();
}

void QSystem::ClearLogDmg() {
    damageLog.LogDamageBattleDic.clear();
    damageLog.LogDamageGunDic.clear();
    damageLog.LogDamageBoostDic.clear();
    damageLog.LogDamageConsumableDic.clear();
    damageLog.LogBurnDamageBattleDic.clear();
}

// --- Damage -----------------------------------------------------------------------------------------------

void QSystem::LogDamage(int gunId, double damage) {
    Add(damageLog.GunDamageRecord, gunId, damage);
}

void QSystem::LogDamageGun(int gun, double damage) {
    const double total = Add(damageLog.LogDamageGunDic, gun, damage);
    log::debug(format(" LogDamage Gun gun:{0} dmg:{1} total:{2}",
                      ConfigManager::instance().configItem()->GetPicNameFromID(gun), damage, total));
}

void QSystem::LogDamageGun(double damage) {
    const int gun = GetLogGunId();
    if (gun != -1) LogDamageGun(gun, damage);
}

void QSystem::LogDamageBoost(BoostType boost, double damage) {
    const double total = Add(damageLog.LogDamageBoostDic, boost, damage);
    log::debug(format(" LogDamage Boost:{0} dmg:{1} total:{2}", boost, damage, total));
}

void QSystem::LogDamageConsumable(ConsumableType consumable, double damage) {
    const double total = Add(damageLog.LogDamageConsumableDic, consumable, damage);
    log::debug(format(" LogDamage Consumable:{0} dmg:{1} total:{2}", consumable, damage, total));
}

void QSystem::LogTotalDamageGun(double damage) {
    Add(damageLog.LogDamageBattleDic, state.curBattleIDSelect, damage);
}
void QSystem::LogBurnDamage(double damage) {
    Add(damageLog.LogBurnDamageBattleDic, state.curBattleIDSelect, damage);
}

// --- Guns and shots ---------------------------------------------------------------------------------------

void QSystem::LogGunConfig(const Shared<UpgradeWeaponRecord>& weaponConfig) {
    if (!weaponConfig) return;
    const int gun = weaponConfig->idItem;
    damageLog.LogBonusDamageDic.set(gun, weaponConfig->TotalBonusDamage);
    damageLog.LogBonusDamageFromGloveDic.set(gun, weaponConfig->TotalBonusDamageFromGlove);
    damageLog.CritFromGunDic.set(gun, weaponConfig->CritFromGun);
    damageLog.CritAllDic.set(gun, weaponConfig->riticalRate());
}

int QSystem::GetLogGunId() {
    const Handle<PlayerController>& player = state.player;
    if (player && player->gun && player->gun->gunConfig) damageLog.logWeaponConfig = player->gun->gunConfig;
    return damageLog.logWeaponConfig ? damageLog.logWeaponConfig->idItem : -1;
}

void QSystem::LogShotTaken() {
    const Handle<PlayerController>& player = state.player;
    if (!player || !player->gun || !player->gun->gunConfig) return;
    Add<int, int>(damageLog.LogTakenShotDic, player->gun->gunConfig->idItem, 1);
}

void QSystem::LogHeadshot() {
    const int gun = GetLogGunId();
    if (gun != -1) Add(damageLog.LogHeadshotDic, gun, 1);
}

// --- Questions --------------------------------------------------------------------------------------------

double QSystem::GetDamageGun(int gunID) const {
    return damageLog.LogDamageGunDic.get(gunID);
}
double QSystem::TotalDmgFromBoost(BoostType boost) const {
    return damageLog.LogDamageBoostDic.get(boost);
}
double QSystem::TotalDmgFromConsumable(ConsumableType consumable) const {
    return damageLog.LogDamageConsumableDic.get(consumable);
}
int QSystem::GetShotTaken(int gunId) const {
    return damageLog.LogTakenShotDic.get(gunId);
}
int QSystem::GetHeadshotCount(int gunId) const {
    return damageLog.LogHeadshotDic.get(gunId);
}

void QSystem::QueryMostDamageGun(std::string& gunName, int& level) {
    const auto first = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui1);
    const auto second = GetCurEquipedGunBattle(DataPlayerDefault::Default_SlotEqui2);
    if (!first || !second) return;
    const double* byFirst = damageLog.GunDamageRecord.find(first->idItem);
    const double* bySecond = damageLog.GunDamageRecord.find(second->idItem);
    const auto& most = byFirst && !(bySecond && *bySecond > *byFirst) ? first : second;
    gunName = ConfigManager::instance().configItem()->GetPicNameFromID(most->idItem);
    level = most->level;
}

}  // namespace QProject
