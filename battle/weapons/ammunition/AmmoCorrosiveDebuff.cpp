/*
 * Keeps acid working on the zombies it has reached. AddRovivu opens or renews a record, and each
 * frame's pass ends records, deals their ticks and then hands the acid on to neighbours. A second
 * path starts when a piece of a melted zombie's armour breaks: armorMap leads from the piece to
 * its wearer, whose record gives the puddle its look and strength. From then on the puddle lives
 * in its own list, apart from the record.
 */
#include "battle/weapons/ammunition/AmmoCorrosiveDebuff.h"

#include <algorithm>

#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

void AmmoCorrosiveDebuff::AddRovivu(const Handle<RovivuBase>& rovivu, DebuffType debuffType,
                                    const Handle<SceneObject>& fxPrefab,
                                    const Handle<SceneObject>& explosionPrefab,
                                    const Handle<SceneObject>& puddlePrefab,
                                    const Handle<Material>& zbSkinMat, float endTime, float dmgMultiflier,
                                    bool isPassive) {
    FxPrefab = fxPrefab;
    zbMat = zbSkinMat;
    // A later hit renews time, strength and passivity; the debuff type and the prefabs in the
    // record stay those of the first.
    if (EffectData* record = zombies.find(rovivu)) {
        RenewSkin(rovivu, *record, zbSkinMat);
        return record->Refresh(endTime, dmgMultiflier, isPassive);
    }
    zombies.add(rovivu, {Begin(rovivu, debuffType, fxPrefab, explosionPrefab, zbSkinMat, endTime,
                               dmgMultiflier, isPassive),
                         puddlePrefab});
    const Handle<RovivuEquipment> gear = rovivu->rovivuEquipment;
    if (debuffType != DebuffType::Melted || !gear) return;
    for (const Handle<Equipment>& piece : {gear->HatEquip, gear->ShieldEquip}) {
        if (!piece) continue;
        armorMap.set(Handle<SceneObject>(&piece->object()), rovivu);
        piece->OnDestroyed.add(this, &AmmoCorrosiveDebuff::CreatePuddle);
    }
}

void AmmoCorrosiveDebuff::CheckRovivus() {
    for (const Handle<RovivuBase>& zombie : zombies.keys()) {
        EffectData& record = zombies.at(zombie);
        // The end is tested first, so passive records run out here too, and a zombie that is gone
        // takes no tick.
        if (EndIfOver(zombie, record) || record.IsPassive) continue;
        if (record.CanCauseDmg(TimeScaleManager::ScaleDeltaTime())) Tick(zombie, record);
    }
    // AddRovivu adds to `zombies`, so it waits until the loop over that map is done. A neighbour
    // keeps the acid for a second and the source ticks about every third of one, so it is renewed
    // while it stays near.
    AddPassives([&](const Handle<RovivuBase>& zombie, const EffectData& from) {
        AddRovivu(zombie, from.DebuffType, FxPrefab, from.ExplosionPrefab, from.PuddlePrefab, zbMat,
                  TimeScaleManager::ScaledTime() + kPassiveTime, from.DmgMultiflier, true);
    });
}

void AmmoCorrosiveDebuff::Tick(const Handle<RovivuBase>& zombie, const EffectData& record) {
    constexpr double kOnArmour = 3;
    // With a gun damage of 90 and a multiplier of 0.5 a tick is 90 * 0.5 / 3 = 15; the hat and the
    // shield then take 45 each.
    const double dmg = TickDamage(record);
    CauseZbDmg(zombie, dmg, false, 0);
    if (const Handle<RovivuEquipment> gear = zombie->rovivuEquipment) {
        BehitEquipment(*zombie, gear->HatEquip, kOnArmour * dmg, EquipType::Hat, ShowHPType::Hat);
        BehitEquipment(*zombie, gear->ShieldEquip, kOnArmour * dmg, EquipType::Shield, ShowHPType::Shield);
    }
    if (record.DebuffType != DebuffType::Corroded)
        CauseDmgForZbAround(zombie, dmg, kRadius, false, 0, SpreadOf(record));
}

void AmmoCorrosiveDebuff::BehitEquipment(RovivuBase& zb, Handle<Equipment> equipment, double damage,
                                         EquipType equipType, ShowHPType showHPType) {
    if (!equipment) return;
    zb.rovivuEquipment->BeHit(damage, equipType, zb.object().position(), nullptr);
    // The hit may have destroyed the piece, so the handle is asked again before its health is
    // read. The floor at 0 keeps the share from turning negative.
    if (equipment)
        zb.listHpShow.add({std::max(0.0f, float(equipment->curHP) / float(equipment->totalHp)), showHPType});
}

// --- Puddles ----------------------------------------------------------------------------------------------

void AmmoCorrosiveDebuff::CreatePuddle(Handle<SceneObject> piece) {
    const Handle<RovivuBase> zb = armorMap.get(piece);
    armorMap.remove(piece);
    // A piece may break after the acid has ended or when its wearer is gone; then there is no
    // record to take a puddle from.
    const EffectData* record = IsGone(zb) ? nullptr : zombies.find(zb);
    if (!record) return;
    const Vector3 place = zb->object().position();
    // The harm is fixed here, so a later change of gun does not alter a puddle that already lies.
    puddles.add(
        {gun()->PoolSpawn(record->PuddlePrefab, place), place, gun()->damage * record->DmgMultiflier});
    if (record->DebuffType == DebuffType::Melted) Burst(zb, *record);
}

void AmmoCorrosiveDebuff::CheckPuddles() {
    const float step = TimeScaleManager::ScaleDeltaTime();
    for (int i = 0; i < puddles.size(); ++i) {
        puddles[i].Update(step);
        if (puddles[i].HasDone()) {
            gun()->Despawn(puddles[i].Fx, true);
            // The next puddle moves into this place, so the index steps back to keep it from being
            // skipped.
            puddles.removeAt(i--);
        } else if (puddles[i].CanCauseDmg(step)) {
            const PoisonPuddle puddle = puddles[i];  // its harm may add others
            WithRovivusAround(puddle.Pos, kRadius, [&](List<Handle<RovivuBase>>& near) {
                for (const Handle<RovivuBase>& zombie : near) CauseZbDmg(zombie, puddle.Dmg, false, 0);
            });
        }
    }
}

void AmmoCorrosiveDebuff::destroyed() {
    for (const PoisonPuddle& puddle : puddles) {
        if (gun()) gun()->Despawn(puddle.Fx, true);
    }
    puddles.clear();
}

DESCRIBE(AmmoCorrosiveDebuff, Component) {}

}  // namespace QProject
