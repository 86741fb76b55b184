/*
 * Slows zombies, freezes them for a while and lets them thaw. AddRovivu renews or opens a record
 * and decides whether this hit freezes; Check then follows the record each frame through thaw, end
 * of the slow and removal. These are separate moments, so IsFrozen and hasEndSlowdown tell which
 * of them are past.
 */
#include "battle/weapons/ammunition/AmmoCryoDebuff.h"

#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

void CryoEffectData::Refresh(float endTime, float dmgMultiflier) {
    AmmoEffectData::Refresh(endTime, dmgMultiflier, false);
    // The record may be one whose slow is already over; clearing this lets Check end the renewed
    // slow in its turn.
    hasEndSlowdown = false;
    ToggleFx(true);
}

bool CryoEffectData::CheckFrozen(float now, float freezeTime) {
    // lastFrozen starts at the lowest float, so the first try passes at once.
    if (now < NextTimeFrozen()) return false;
    IsFrozen = true;
    lastFrozen = now;
    EndFrozenTime = now + freezeTime;
    // The freeze does not use up the slow. A hit at 100 with a duration of 5 and a freeze of 4
    // thaws at 104, slows until 109 and allows the next freeze from 120.
    EndTime += freezeTime;
    ToggleFx(false);
    return true;
}

void AmmoCryoDebuff::AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                               const Handle<SceneObject>& fxPrefab,
                               const Handle<SceneObject>& explosionPrefab, const Handle<Material>& zbSkinMat,
                               float duration, float dmgMultiflier, bool isPassive) {
    struct Grade {
        float slowRate, freezeTime;
    };
    constexpr Grade kChilled = {0.9f, 0}, kFrozen = {0.6f, 4}, kFrostbitten = {0.7f, 6};
    const Grade grade = debuffType == DebuffType::Frozen        ? kFrozen
                        : debuffType == DebuffType::Frostbitten ? kFrostbitten
                                                                : kChilled;
    FxPrefab = fxPrefab;
    zbMat = zbSkinMat;
    const float now = TimeScaleManager::ScaledTime(), endTime = now + duration;
    EffectData* record = zombies.find(rovivu);
    if (record) {
        RenewSkin(rovivu, *record, zbSkinMat);
        record->Refresh(endTime, dmgMultiflier);
    } else {
        record = &zombies.add(rovivu, {Begin(rovivu, debuffType, fxPrefab, explosionPrefab, zbSkinMat,
                                             endTime, dmgMultiflier, isPassive),
                                       grade.slowRate, duration});
    }
    // This comes after Refresh, which would overwrite the longer EndTime. CheckFrozen changes the
    // record, so it stands last in the condition: a passive record must not be marked as frozen.
    if (grade.freezeTime > 0 && !isPassive && record->CheckFrozen(now, grade.freezeTime))
        Freeze(*rovivu, grade.freezeTime);
    if (!record->IsFrozen) rovivu->SlowRovivuActionSpeed(record->SlowRate);
}

void AmmoCryoDebuff::Freeze(RovivuBase& zombie, float seconds) {
    if (!zombie.rovivuSbApEffControl) return;
    AbilityStart ice;
    ice.player = QSystem::instance()->state.player;
    ice.config = QSystem::instance()->queries.GetTotalIceSkill();
    ice.pointHit = zombie.object().position();
    ice.skillType = Skill_Type::Ice;
    ice.isRagdoll = true;
    ice.freezeTime = seconds;
    zombie.rovivuSbApEffControl->InitializeSpAb(ice);
}

void AmmoCryoDebuff::CheckRovivus() {
    for (const Handle<RovivuBase>& zombie : zombies.keys()) Check(zombie, zombies.at(zombie));
    AddPassives([&](const Handle<RovivuBase>& zombie, const EffectData& from) {
        AddRovivu(zombie, from.DebuffType, FxPrefab, from.ExplosionPrefab, zbMat, from.Duration,
                  from.DmgMultiflier, true);
    });
}

void AmmoCryoDebuff::Check(const Handle<RovivuBase>& zombie, EffectData& record) {
    const float now = TimeScaleManager::ScaledTime();
    const bool dead = IsGone(zombie), isOver = dead || now >= record.EndTime;
    // Thawing comes before removal, so a frostbitten zombie that dies in the ice still bursts.
    if (record.IsFrozen && zombie && (dead || now >= record.EndFrozenTime)) MeltDown(zombie, record);
    // lastFrozen lives in the record. Dropping it when the slow ends would let the next hit freeze
    // again before the interval is over.
    if (dead || (isOver && now >= record.NextTimeFrozen())) {
        doneRovivus.add(zombie);
        RemoveFx(record.Fx);
    }
    // The record can stay for many frames after its end, and the flag makes this happen once.
    if (isOver && !record.hasEndSlowdown) {
        record.hasEndSlowdown = true;
        record.ToggleFx(false);
        RestoreSkin(zombie);
        if (zombie) zombie->RestoreRovivuActionSpeed();
    }
    if (!isOver && !record.IsPassive && record.CanCauseDmg(TimeScaleManager::ScaleDeltaTime()))
        CauseZbDmg(zombie, TickDamage(record), false, 0);
}

void AmmoCryoDebuff::MeltDown(const Handle<RovivuBase>& zombie, EffectData& record) {
    record.IsFrozen = false;
    // A hit on the frozen zombie may have brought the end forward; nothing would lift a slow after it.
    if (!record.hasEndSlowdown) {
        record.ToggleFx(true);
        if (!IsGone(zombie)) zombie->SlowRovivuActionSpeed(record.SlowRate);
    }
    // Those whom the burst reaches are noted by SpreadOf and get their passive records at the end
    // of this same pass.
    if (!record.IsPassive && record.DebuffType == DebuffType::Frostbitten)
        Burst(zombie, record, SpreadOf(record));
}

DESCRIBE(AmmoCryoDebuff, Component) {}

}  // namespace QProject
