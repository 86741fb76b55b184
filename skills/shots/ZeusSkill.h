#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/Skill_Type.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// Where a thunderbolt has struck a zombie: lightning leaps to all that touch the place, while its effect is
/// out.
class ZeusSkill : public Component {
public:
    float LightInterval = 0.2f,
          DmgInterval = 1;  ///< authored: seconds between chains, and between further hits

    /// `dmg` is for the origin; the others get `subRate` of `originDamage`.
    void Init(const Handle<RovivuBase>& zbOrigin, const Vector3& des, double originDamage, double dmg,
              float subRate, DamageType damageType, const Handle<PlayerController>& playerController);
    void triggerEntered(Collider& other) override;
    void triggerStayed(Collider& other) override;

private:
    void Strike(RovivuBase& zombie, double dmg, Skill_Type kind) const;
    void ShowChainTo(const RovivuBase& zombie) const;

    Handle<RovivuBase> origin;
    Handle<PlayerController> player;
    DamageType damType = DamageType::Zeus;
    double subDamage = 0;
    double cacheFinalDmg = 0;  ///< of further hits: that of the very first contact of this object
    float countLight = 0, countSubDmg = 0,
          countOriginDmg = 0;  ///< seconds; each zombie inside counts them on
    bool hitOne = false;       ///< a further hit was dealt
};

}  // namespace QProject
