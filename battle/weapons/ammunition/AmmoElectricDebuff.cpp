/*
 * Keeps zombies electrified and stuns them at intervals until their debuff ends. AddRovivu starts
 * or renews one record for each zombie. CheckRovivus drops the records that are over and sends
 * each due stun through SetupStunEffect, then on to the nearest neighbours if the grade asks for
 * it. A conducted zombie's energy shield is also listened to: when it breaks, CreateExplosion
 * finds the wearer through armorMap and bursts it.
 */
#include "battle/weapons/ammunition/AmmoElectricDebuff.h"

#include <algorithm>
#include <cmath>

#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

namespace {

Handle<Equipment> EnergyShieldOf(const RovivuBase& zombie) {
    return zombie.rovivuEquipment ? zombie.rovivuEquipment->EnergyShieldEquip : nullptr;
}

// This gives 1.9 seconds for paralyzed, 1.425 for shocked and 0.95 for conducted zombies. A debuff
// that is neither shocked nor conducted gets the paralyzed interval.
float StunIntervalOf(DebuffType debuff) {
    constexpr float kParalyzed = 2, kShocked = 1.5f, kConducted = 1;  // seconds
    constexpr float kEarly = 0.95f;  // so that the last stun comes before the debuff ends
    return kEarly * (debuff == DebuffType::Shocked     ? kShocked
                     : debuff == DebuffType::Conducted ? kConducted
                                                       : kParalyzed);
}

}  // namespace

void AmmoElectricDebuff::AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                                   const Handle<SceneObject>& fxPrefab,
                                   const Handle<SceneObject>& explosionPrefab,
                                   const Handle<Material>& zbSkinMat, float endTime, float dmgMultiflier,
                                   bool isPassive) {
    // Set before the early return below, because stunned neighbours may have no record of their
    // own to take a flash from.
    ExplosionPrefab = explosionPrefab;
    // A renewal does not pass on debuffType, and it skips both the conducted damage and a second
    // listener on the shield.
    if (EffectData* record = zombies.find(rovivu)) {
        RenewSkin(rovivu, *record, zbSkinMat);
        return record->Refresh(endTime, dmgMultiflier, isPassive);
    }
    const bool isConducted = debuffType == DebuffType::Conducted;
    // The fraction is cut off: gun damage 25 with a multiplier of 0.5 deals 12.
    if (isConducted) CauseZbDmg(rovivu, std::trunc(gun()->damage * dmgMultiflier), false, 0);
    if (const Handle<Equipment> shield = EnergyShieldOf(*rovivu); shield && isConducted) {
        // The event hands over just the broken object, so the wearer has to be stored under it.
        armorMap.set(Handle<SceneObject>(&shield->object()), rovivu);
        shield->OnDestroyed.add(this, &AmmoElectricDebuff::CreateExplosion);
    }
    if (HasRovivu(rovivu)) return;  // a skill has answered that damage with the same debuff
    zombies.add(rovivu, {Begin(rovivu, debuffType, fxPrefab, explosionPrefab, zbSkinMat, endTime,
                               dmgMultiflier, isPassive),
                         StunIntervalOf(debuffType)});
}

void AmmoElectricDebuff::CheckRovivus() {
    for (const Handle<RovivuBase>& zombie : zombies.keys()) {
        EffectData& record = zombies.at(zombie);
        // CanStun stands last, so this frame's time counts only for active records that are not
        // over.
        if (EndIfOver(zombie, record) || record.IsPassive ||
            !record.CanStun(TimeScaleManager::ScaleDeltaTime()))
            continue;
        SetupStunEffect(zombie);
        if (record.DebuffType == DebuffType::Shocked) StunNearByRovivus(zombie, 1);
        if (record.DebuffType == DebuffType::Conducted) StunNearByRovivus(zombie, 2);
    }
}

void AmmoElectricDebuff::SetupStunEffect(const Handle<RovivuBase>& zombie) {
    constexpr double kOnShield = 3;
    const Vector3 place = zombie->object().position();
    CauseZbDmg(zombie, gun()->damage, false, 0);
    if (const Handle<Equipment> shield = EnergyShieldOf(*zombie)) {
        // The shield takes this on top of the damage above: with gun damage 20 the zombie is dealt
        // 20 and its shield 60.
        shield->BeHit(kOnShield * gun()->damage, place, nullptr);
        // The hit may have destroyed the shield, so the handle is tested again. The bar shows a
        // share, such as 0.25 for 30 of 120, and never less than 0.
        if (shield)
            zombie->listHpShow.add(
                {std::max(0.0f, float(shield->curHP) / float(shield->totalHp)), ShowHPType::EnergyShield});
    }
    zombie->PlayAnimBehit(RovivuPart::None, AnimSkill::Electric);
    if (const Handle<SceneObject> flash = gun()->PoolSpawn(ExplosionPrefab, place)) {
        const bool hangs = zombie->ROVIVU_TYPE() == RovivuModel::CrawlCeiling;
        // Set in both cases, so that a reused flash can't keep an earlier turn.
        flash->setLocalRotation(Quaternion::euler(0, 0, hangs ? 180 : 0));
    }
}

void AmmoElectricDebuff::StunNearByRovivus(const Handle<RovivuBase>& rovivuBase, int amount) {
    constexpr float kRadius = 3;
    const Vector3 place = rovivuBase->object().position();
    const auto away = [&](const Handle<RovivuBase>& other) {
        return distance(other->object().position(), place);
    };
    WithRovivusAround(place, kRadius, [&](List<Handle<RovivuBase>>& near) {
        // At distance 0 it would otherwise be its own nearest neighbour.
        near.remove(rovivuBase);
        for (int stunned = 0; stunned < amount && !near.empty(); ++stunned) {
            const Handle<RovivuBase> nearest = *std::min_element(
                near.begin(), near.end(), [&](const auto& a, const auto& b) { return away(a) < away(b); });
            // Taken out before the next round, which must find another one: with neighbours at 1,
            // 2 and 2.5 and an amount of 2, those at 1 and 2 are stunned.
            near.remove(nearest);
            // Stuns directly and adds no record, so the stun does not jump on from the neighbour.
            SetupStunEffect(nearest);
        }
    });
}

void AmmoElectricDebuff::CreateExplosion(Handle<SceneObject> piece) {
    const Handle<RovivuBase> zb = armorMap.get(piece);
    armorMap.remove(piece);
    // The zombie may be gone or its debuff over by the time the shield breaks; then nothing
    // bursts.
    const EffectData* record = IsGone(zb) ? nullptr : zombies.find(zb);
    if (record && record->DebuffType == DebuffType::Conducted) Burst(zb, *record);
}

DESCRIBE(AmmoElectricDebuff, Component) {}

}  // namespace QProject
