/*
 * Burns zombies with damage that returns at intervals and, from the second grade on, reaches those
 * around them. AddRovivu starts or renews a record; CheckRovivus ends the records that are over
 * and lets Tick deal the damage of the others. Passive records go through the same AddRovivu but
 * deal no tick damage.
 */
#include "battle/weapons/ammunition/AmmoIncendiaryDebuff.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void AmmoIncendiaryDebuff::AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                                     const Handle<SceneObject>& fxPrefab,
                                     const Handle<SceneObject>& explosionPrefab,
                                     const Handle<Material>& zbSkinMat, float endTime, float dmgMultiflier,
                                     bool isPassive) {
    // Kept for the passive records that CheckRovivus adds later, when no bullet is there to supply
    // them.
    FxPrefab = fxPrefab;
    zbMat = zbSkinMat;
    if (EffectData* record = zombies.find(rovivu)) {
        RenewSkin(rovivu, *record, zbSkinMat);
        return record->Refresh(endTime, dmgMultiflier, isPassive);
    }
    zombies.add(rovivu, Begin(rovivu, debuffType, fxPrefab, explosionPrefab, zbSkinMat, endTime,
                              dmgMultiflier, isPassive));
}

void AmmoIncendiaryDebuff::CheckRovivus() {
    for (const Handle<RovivuBase>& zombie : zombies.keys()) {
        EffectData& record = zombies.at(zombie);
        if (EndIfOver(zombie, record)) {
            const bool bursts = !record.IsPassive && record.DebuffType == DebuffType::Scorched;
            if (bursts && zombie && zombie->isDead()) Burst(zombie, record);
        } else if (!record.IsPassive && record.CanCauseDmg(TimeScaleManager::ScaleDeltaTime())) {
            Tick(zombie, record);
        }
    }
    // A zombie that already has a record is only refreshed by this, as AddRovivu looks for one
    // first.
    AddPassives([&](const Handle<RovivuBase>& zombie, const EffectData& from) {
        AddRovivu(zombie, from.DebuffType, FxPrefab, from.ExplosionPrefab, zbMat,
                  TimeScaleManager::ScaledTime() + kPassiveTime, from.DmgMultiflier, true);
    });
}

// The zombie and its neighbours take the same tick damage. Burned ones stop at themselves, ignited
// ones reach 3 units and scorched ones 5.
void AmmoIncendiaryDebuff::Tick(const Handle<RovivuBase>& zombie, const EffectData& record) {
    constexpr float kIgnitedRadius = 3, kScorchedRadius = 5;
    const double dmg = TickDamage(record);
    CauseZbDmg(zombie, dmg, false, 0);
    if (record.DebuffType == DebuffType::Burned) return;
    const float radius = record.DebuffType == DebuffType::Scorched ? kScorchedRadius : kIgnitedRadius;
    CauseDmgForZbAround(zombie, dmg, radius, false, 0, SpreadOf(record));
}

DESCRIBE(AmmoIncendiaryDebuff, Component) {}

}  // namespace QProject
