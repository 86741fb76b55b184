/*
 * Holds what the kinds of special ammunition share: the frame's order of work, the life of a
 * record and the ways to do harm. A kind opens its records through Begin and walks them in
 * CheckRovivus; what ends there waits in doneRovivus until the walk is over. Harm goes through
 * CauseZbDmg, alone or for all around a place, and an extra action can note the neighbours to whom
 * the effect spreads. Strength comes from the main player's gun at the moment of the harm.
 */
#include "battle/weapons/ammunition/AmmoDebuff.h"

#include <utility>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/AmmoCorrosiveDebuff.h"
#include "battle/weapons/ammunition/AmmoCryoDebuff.h"
#include "battle/weapons/ammunition/AmmoElectricDebuff.h"
#include "battle/weapons/ammunition/AmmoIncendiaryDebuff.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void AmmoEffectData::Refresh(float endTime, float dmgMultiflier, bool isPassive) {
    EndTime = endTime;
    DmgMultiflier = dmgMultiflier;
    IsPassive = isPassive;
}

void AmmoEffectData::ToggleFx(bool on) const {
    if (Fx) Fx->setActive(on);
}

bool AmmoEffectData::CanCauseDmg(float deltaTime) {
    // The multiplier is tested first, so a record without strength does not count down. The
    // counter starts at 0, which makes the first tick due on the first check.
    return DmgMultiflier > 0 && IsDueAfter(deltaTime, damCounter, DamInterval);
}

// --- The records ------------------------------------------------------------------------------------------

void AmmoDebuff::frame() {
    // TickDamage and Burst use the gun without asking, so no pass may run when there is none.
    if (!gun() || QSystem::instance()->state.endBattle || QSystem::instance()->state.isGameEnded)
        return ForceRemoveFxOnRovivus();
    CheckRovivus();
    RemoveRovivus();
    CheckOthers();
}

Handle<GunController> AmmoDebuff::gun() {
    const Handle<QSystem> system = QSystem::instance();
    return system && system->state.player ? system->state.player->gun : nullptr;
}

bool AmmoDebuff::IsGone(const Handle<RovivuBase>& zombie) {
    return !zombie || zombie->isDespawned || zombie->isDead();
}

bool AmmoDebuff::IsOtherActive(const Handle<RovivuBase>& zombie) const {
    // The own kind must be left out: RestoreSkin runs while the ended record is still in its map,
    // and would otherwise find it there and never give the skin back.
    const auto holds = [&](const auto& kind) {
        return kind && kind->DamageType() != DamageType() && kind->HasRovivu(zombie);
    };
    return holds(world().first<AmmoIncendiaryDebuff>()) || holds(world().first<AmmoCryoDebuff>()) ||
           holds(world().first<AmmoCorrosiveDebuff>()) || holds(world().first<AmmoElectricDebuff>());
}

AmmoEffectData AmmoDebuff::Begin(const Handle<RovivuBase>& zombie, DebuffType debuffType,
                                 const Handle<SceneObject>& fxPrefab,
                                 const Handle<SceneObject>& explosionPrefab, const Handle<Material>& skin,
                                 float endTime, float dmgMultiflier, bool isPassive) {
    AmmoEffectData record;
    record.Refresh(endTime, dmgMultiflier, isPassive);
    record.Fx = QUtil::InstantiateFireFxOnZb(fxPrefab, gun(), zombie, true);
    record.ExplosionPrefab = explosionPrefab;
    record.DebuffType = debuffType;
    zombie->materials.UpdateMaterial(skin, MainTexName, false);
    return record;
}

void AmmoDebuff::RenewSkin(const Handle<RovivuBase>& zombie, const AmmoEffectData& record,
                           const Handle<Material>& skin) {
    // Callers do this before they refresh the record, since a refresh may switch the effect on and
    // this test would then leave the old skin.
    if (!record.Fx || !record.Fx->isActive()) zombie->materials.UpdateMaterial(skin, MainTexName, false);
}

void AmmoDebuff::RestoreSkin(const Handle<RovivuBase>& zombie) const {
    if (!IsGone(zombie) && !IsOtherActive(zombie)) zombie->materials.ResetMaterials();
}

bool AmmoDebuff::EndIfOver(const Handle<RovivuBase>& zombie, AmmoEffectData& record) {
    if (TimeScaleManager::ScaledTime() < record.EndTime && !IsGone(zombie)) return false;
    doneRovivus.add(zombie);
    RemoveFx(record.Fx);
    RestoreSkin(zombie);
    return true;
}

void AmmoDebuff::RemoveFx(Handle<SceneObject>& fx) {
    // The record's handle is emptied first, so a second call for the same record does nothing.
    const Handle<SceneObject> effect = std::exchange(fx, nullptr);
    if (!effect) return;
    effect->setActive(false);
    if (!gun() || !gun()->spawnPool) return;
    // The effect hung on the zombie; under the pool it no longer shares that zombie's fate.
    effect->setParent(&gun()->spawnPool->object());
    gun()->Despawn(effect, false);
}

void AmmoDebuff::RemoveRovivus() {
    for (const Handle<RovivuBase>& zombie : doneRovivus) RemoveRovivu(zombie);
    doneRovivus.clear();
}

// --- Damage -----------------------------------------------------------------------------------------------

double AmmoDebuff::TickDamage(const AmmoEffectData& record) {
    // Damage times multiplier is meant per second: 120 * 0.5 is 60, dealt as 20 in each tick.
    return gun()->damage * record.DmgMultiflier * AmmoEffectData::DamInterval;
}

void AmmoDebuff::CauseZbDmg(const Handle<RovivuBase>& zb, double dmg, bool hasAnim,
                            float ragdollForce) const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // The force is used only in this branch; a hit without animation ignores it.
    if (hasAnim) {
        BulletDamage hit;
        hit.player = player;
        hit.damage = dmg;
        hit.beHitPart = RovivuPart::BodyUpper;
        hit.pointHit = zb->object().position();
        hit.damageType = DamageType();
        hit.skillRagdollForce = ragdollForce;
        zb->BeHit(hit);
    } else {
        zb->BeHitWithoutAnim(player, dmg, 1);
    }
    const SceneObject& head = zb->headPart ? zb->headPart->object() : zb->object();
    GuiManager::ShowDamage(dmg, DamageType(), head.position(), false, false, zb, true);
}

void AmmoDebuff::WithRovivusAround(const Vector3& place, float radius,
                                   const std::function<void(List<Handle<RovivuBase>>&)>& use) {
    // The list is taken out of the member while it is lent. A nested call finds an empty one there
    // and fills its own, so the outer loop's list does not change under it.
    List<Handle<RovivuBase>> near = std::exchange(cacheRovivus, {});
    QSystem::instance()->RovivuPool()->GetRovivuInRange(place, radius, near);
    use(near);
    near.clear();
    cacheRovivus = std::move(near);
}

void AmmoDebuff::CauseDmgForZbAround(const Handle<RovivuBase>& zb, double dmg, float radius, bool hasAnim,
                                     float ragdollForce, const Action& doExtraAction) {
    WithRovivusAround(zb->object().position(), radius, [&](List<Handle<RovivuBase>>& near) {
        for (const Handle<RovivuBase>& other : near) {
            // The middle zombie is spared. The others are tested one by one, because harm to an
            // earlier one may have killed a later one.
            if (other == zb || IsGone(other)) continue;
            CauseZbDmg(other, dmg, hasAnim, ragdollForce);
            // This also runs for a zombie that the hit has just killed; AddPassives drops those.
            if (doExtraAction) doExtraAction(other);
        }
    });
}

void AmmoDebuff::Burst(const Handle<RovivuBase>& zb, const AmmoEffectData& record,
                       const Action& doExtraAction) {
    constexpr float kRadius = 5;
    // The record's multiplier plays no part here: a gun damage of 120 gives 240 to each neighbour
    // in reach.
    CauseDmgForZbAround(zb, DmgMultiflierWhenExplosion * gun()->damage, kRadius, true,
                        RagdollForceWhenExplosion, doExtraAction);
    gun()->PoolSpawn(record.ExplosionPrefab, zb->object().position());
}

}  // namespace QProject
