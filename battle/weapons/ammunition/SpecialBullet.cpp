/*
 * Holds what a gun's special ammunition does and passes its debuff on to the zombies it hits.
 * Refresh loads the values from the config table and leaves the ammunition inactive; after
 * SetActive(true), CheckDebuff hands each zombie to the one shared debuff component of that kind.
 * Without a table row, Reset makes the ammunition common.
 */
#include "battle/weapons/ammunition/SpecialBullet.h"

#include "battle/weapons/ammunition/AmmoCorrosiveDebuff.h"
#include "battle/weapons/ammunition/AmmoCryoDebuff.h"
#include "battle/weapons/ammunition/AmmoElectricDebuff.h"
#include "battle/weapons/ammunition/AmmoIncendiaryDebuff.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"

namespace QProject {

DESCRIBE_ENUM(SpecialBulletType, None, Incendiary, Cryo, Corrosive, Electric, All);

const SpecialBullet& SpecialBullet::None() {
    static const SpecialBullet _default;
    return _default;
}

DamageType SpecialBullet::GetDamageType(SpecialBulletType kind) {
    switch (kind) {
        case SpecialBulletType::Incendiary:
            return single<AmmoIncendiaryDebuff>()->DamageType();
        case SpecialBulletType::Cryo:
            return single<AmmoCryoDebuff>()->DamageType();
        case SpecialBulletType::Corrosive:
            return single<AmmoCorrosiveDebuff>()->DamageType();
        case SpecialBulletType::Electric:
            return single<AmmoElectricDebuff>()->DamageType();
        // None and All have no debuff component of their own.
        default:
            return QProject::DamageType::Normal;
    }
}

void SpecialBullet::Reset() {
    HealthDmgRate = ArmorDmgRate = EnergyShieldDmgRate = 1;
    // With None here, CheckDebuff returns before it reads the duration or the multiplier.
    DebuffType = QProject::DebuffType::None;
    fxList.clear();
}

void SpecialBullet::Refresh(SpecialBulletType specialBulletType, std::uint16_t level, const Effects& fxs,
                            const Handle<Material>& zbMat) {
    // Cleared before the lookup, so the ammunition is inactive whether or not a row is found.
    isSpecialBulletActive = false;
    const Shared<SpecialBulletRecord> row =
        Tables().configSpecialBullet()->Get(std::uint16_t(specialBulletType), level);
    if (!row) return Reset();
    HealthDmgRate = 1;  // whatever the table says
    ArmorDmgRate = row->armorDmgRate;
    EnergyShieldDmgRate = row->energyShieldDmgRate;
    DebuffType = QProject::DebuffType(row->debuffType);
    Duration = row->duration;
    DmgMultiflier = row->dotMultiflier;
    fxList = fxs;
    zbSkinMat = zbMat;
    DamageType = GetDamageType(specialBulletType);
}

void SpecialBullet::Refresh(const AmmoCrateRecord& crateConfig, const Effects& fxs,
                            const Handle<Material>& zbMat) {
    Refresh(SpecialBulletType(crateConfig.type), crateConfig.level, fxs, zbMat);
}

void SpecialBullet::CheckDebuff(const Handle<RovivuBase>& zombie) const {
    using Debuff = QProject::DebuffType;
    // This and the tests below rely on the order of DebuffType, three grades in a row for each
    // kind. Shocked, 11, is above Scorched (3), Frostbitten (6) and Melted (9), and so ends up in
    // the electric branch.
    if (!isSpecialBulletActive || DebuffType < Debuff::Burned || DebuffType > Debuff::Conducted) return;
    // A template that the list doesn't have becomes a null handle.
    const auto fx = [&](int place) { return place < fxList.size() ? fxList[place] : Handle<SceneObject>(); };
    const float end = TimeScaleManager::ScaledTime() + Duration;
    if (DebuffType <= Debuff::Scorched) {
        single<AmmoIncendiaryDebuff>()->AddRovivu(zombie, DebuffType, fx(0), fx(1), zbSkinMat, end,
                                                  DmgMultiflier, false);
    } else if (DebuffType <= Debuff::Frostbitten) {
        // Cryo takes the duration itself, not the end time: at time 100 with a duration of 5 it
        // gets 5, while the others get 105.
        single<AmmoCryoDebuff>()->AddRovivu(zombie, DebuffType, fx(0), fx(1), zbSkinMat, Duration,
                                            DmgMultiflier, false);
    } else if (DebuffType <= Debuff::Melted) {
        single<AmmoCorrosiveDebuff>()->AddRovivu(zombie, DebuffType, fx(0), fx(1), fx(2), zbSkinMat, end,
                                                 DmgMultiflier, false);
    } else {
        single<AmmoElectricDebuff>()->AddRovivu(zombie, DebuffType, fx(0), fx(1), zbSkinMat, end,
                                                DmgMultiflier, false);
    }
}

}  // namespace QProject
