#pragma once

#include <cstdint>

#include "core/Game.h"
#include "core/definitions/DamageType.h"

namespace engine {
class Material;
class SceneObject;
}  // namespace engine

namespace QProject {

class RovivuBase;
struct AmmoCrateRecord;

/// The kinds of special ammunition. `All` stands for any of them.
enum class SpecialBulletType : std::int32_t {
    None = 0,
    Incendiary = 1,
    Cryo = 2,
    Corrosive = 3,
    Electric = 4,
    All = 5
};

/// What it leaves on a zombie: three grades for each kind.
enum class DebuffType : std::int32_t {
    None = 0,
    Burned = 1,
    Ignited = 2,
    Scorched = 3,
    Chilled = 4,
    Frozen = 5,
    Frostbitten = 6,
    Corroded = 7,
    Caustic = 8,
    Melted = 9,
    Paralyzed = 10,
    Shocked = 11,
    Conducted = 12
};

/// What the special ammunition of a gun does to zombies; common ammunition changes nothing.
class SpecialBullet {
public:
    /// Templates: on the zombie, of a burst or stun, of a puddle. Those of the game are in Effects/Ammo.
    using Effects = List<Handle<SceneObject>>;

    float HealthDmgRate = 1;        ///< factor on what reaches the hit points
    float ArmorDmgRate = 1;         ///< on hat and shield
    float EnergyShieldDmgRate = 1;  ///< on a boss's armour and on energy shields
    QProject::DebuffType DebuffType = QProject::DebuffType::None;  ///< left on each zombie that it hits
    float Duration = 0;                                            ///< of that, in seconds
    float DmgMultiflier = 0;  ///< its damage each second, as a share of the gun's
    QProject::DamageType DamageType = QProject::DamageType::Normal;  ///< of that damage
    Effects fxList;
    Handle<Material> zbSkinMat;
    bool isSpecialBulletActive = false;  ///< the debuff waits for this; the rates don't

    static const SpecialBullet& None();  ///< common ammunition
    static QProject::DamageType GetDamageType(SpecialBulletType kind);
    bool HasDebuff() const { return DebuffType != QProject::DebuffType::None; }

    void Reset();  ///< common again
    /// Takes the values of the table, and is not active. Without a row the ammunition is common.
    void Refresh(SpecialBulletType specialBulletType, std::uint16_t level, const Effects& fxs,
                 const Handle<Material>& zbMat);
    void Refresh(const AmmoCrateRecord& crateConfig, const Effects& fxs, const Handle<Material>& zbMat);
    void SetActive(bool istrue) { isSpecialBulletActive = istrue; }
    void CheckDebuff(const Handle<RovivuBase>& zombie) const;  ///< a bullet has hit it
};

}  // namespace QProject
