/*
 * Puts a skin with a chosen skill on the player's gun, sets five hardy zombies before it and
 * records what hits them. `Wear` rewrites a row of the skin table and takes the gun in hand;
 * `Crowd` and `ShootAt` then supply the targets and the shot that starts the skill. Hit events
 * pass through `OnHit` into `hits`, which `HitsOf`, `GunDamage` and `ShootAt` read. A test that
 * needs a set bonus also calls `OwnSet`, which works on static state of `SkillManager`.
 */
#include "tests/skinskills/SkillBattle.h"

#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Text.h"
#include "skills/SkillManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

namespace {

// The colon in the search keeps `Exterminatus` from finding `ExterminatusPremium`. Only the second
// part changes: `key:20:3:40` becomes `key:100:3:40`.
std::string Shipped(const std::string& key) {
    const auto row = Tables().configItemSkinExtend()->FirstWhere(
        [&](const WeaponSkinExtendRecord& skin) { return skin.extend.starts_with(key + ":"); });
    if (!row) throw Error("No skin has the skill " + key);
    List<std::string> parts = split(row->extend, ':');
    parts[1] = "100";
    return join(parts, ":");
}

}  // namespace

SkillBattle::SkillBattle() {
    QSystem::Events().AddEventHandler<&SkillBattle::OnHit>(this);
}

SkillBattle::~SkillBattle() {
    QSystem::Events().RemoveEventHandler<&SkillBattle::OnHit>(this);
}

void SkillBattle::OnHit(const RovivuBehitEvent& evt) {
    hits.add({evt.rovivu, evt.damageType, evt.damage, evt.fromGun});
}

List<SkillBattle::Hit> SkillBattle::HitsOf(DamageType type) const {
    List<Hit> found = hits;
    found.removeWhere([type](const Hit& hit) { return hit.type != type; });
    return found;
}

double SkillBattle::GunDamage() const {
    const int first = hits.findIndex([](const Hit& hit) { return hit.fromGun; });
    // 0 while no gun hit is recorded, so whoever divides by it needs a shot first.
    return first < 0 ? 0 : hits[first].damage;
}

/// The gun's first skin with a row of skills gets these instead.
void SkillBattle::Wear(const std::string& extend, int gunId) {
    const std::string gunName = Tables().configItem()->GetConfigByID(gunId)->picName;
    const auto& rows = Tables().configItemSkinExtend()->records;
    const int found = rows.findIndex([&](const auto& row) { return row->picName == gunName; });
    if (found < 0) throw Error(gunName + " has no skin");
    // Read before the row below is overwritten, since that may be the very row that ships the
    // skill.
    const std::string shipped = contains(extend, ":") ? "" : Shipped(extend);
    WeaponSkinExtendRecord& row = *rows[found];
    // Clears just the `SkinSkills` part, so that no number of the former skill survives where the
    // new text gives none.
    static_cast<SkinSkills&>(row) = {};
    row.extend = shipped.empty() ? extend : shipped;
    row.ParseData();
    QSystem::instance()->skins.UnlockGunSkinOnly(gunName, row.index, true);
    Hold(gunId);
}

void SkillBattle::OwnSet(DamageType skill, int skins) {
    // Starts from empty sets, so a later call with fewer skins does not inherit guns from an
    // earlier one.
    SkillManager::sets() = {};
    for (int i = 0; i < skins; ++i) {  // the plain skins of so many guns
        const std::string& gunName = Tables().configItem()->records[i]->picName;
        OrderedMap<int, DamageType> set;
        set.set(0, skill);
        SkillManager::sets().gunSkillSet.set(gunName, set);
        QSystem::instance()->skins.UnlockGunSkinOnly(gunName, 0, false);
    }
}

List<Handle<RovivuBase>> SkillBattle::Crowd() {
    constexpr int kDrifter = 101;
    constexpr double kEndless = 1e7;
    const Vector3 places[] = {{0, 0, 6}, {-1.5f, 0, 6.5f}, {1.5f, 0, 6.5f}, {-0.8f, 0, 8}, {0.8f, 0, 8}};
    List<Handle<RovivuBase>> crowd;
    for (std::size_t i = 0; i < std::size(places); ++i) crowd.add(Spawn(kDrifter));
    Run(4.5f);  // they have risen, and can be hurt
    // Placed only after the wait, so that walking meanwhile cannot shift them from `places`.
    for (int i = 0; i < crowd.size(); ++i) {
        RovivuBase& zombie = *crowd[i];
        zombie.object().setPosition(places[i]);
        zombie.totalHP = zombie.curBodyHP = zombie.curHeadHP = kEndless;
        for (LimbHP* limb : {&zombie.curLArmHP, &zombie.curRArmHP, &zombie.curLLegHP, &zombie.curRLegHP})
            *limb = kEndless;
        zombie.SetCurTotalHP(kEndless);
    }
    Run(0.1f);
    return crowd;
}

bool SkillBattle::ShootAt(const RovivuBase& zombie) {
    constexpr int kMostShots = 8;
    // Hits from before this call do not count. At worst it waits 8 times 0.6, or 4.8 seconds, and
    // gives false.
    const int before = hits.size();
    const auto hasHit = [&] {
        for (int i = before; i < hits.size(); ++i) {
            if (hits[i].fromGun) return true;
        }
        return false;
    };
    for (int shot = 0; shot < kMostShots; ++shot) {
        AimAt(zombie);
        FireOnce();
        if (RunUntil(hasHit, 0.6f)) return true;
    }
    return false;
}

std::string SkillBattle::WhatHolds(RovivuBase& zombie) {
    // Each word brings its own trailing space and the order is fixed, so a test compares with
    // `slow ` or `frozen slow `; a dead zombie gives the empty string.
    std::string what;
    if (zombie.isDead()) return what;
    if (zombie.beingFrozen) what += "frozen ";
    if (zombie.beLocked) what += "locked ";
    const bool isOver = QSystem::instance()->IsGameEnd();  // then the battle itself slows all
    if ((zombie.beingSlow && !isOver) || zombie.slowRateEffect != 1) what += "slow ";
    if (zombie.beingRoot) what += "rooted ";
    if (zombie.IsMoveToPosition) what += "pulled ";
    return what;
}

}  // namespace QProject
