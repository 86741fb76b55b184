#pragma once

#include <functional>
#include <string>

#include "config/skins/SkinSkills.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class GunController;
class PlayerController;
class RovivuBase;

/// What sets an older skill off.
struct SkinTrigger {
    Handle<PlayerController> player;
    Handle<RovivuBase> target;  ///< none for the skills that come with a shot
    double damage = 0;          ///< of the hit or shot
    Vector3 pointHit;

    GunController& gun() const;
    const SkinSkills& skin() const;
    /// A copy of "Skills/<name>" from the gun's pool; none when there is no such object.
    Handle<SceneObject> Spawn(const std::string& bundle, const std::string& name, const Vector3& place) const;
    void ShowPopup(DamageType skill) const;  ///< its name beside the aim
};

/// One of the older skills of gun skins: when it comes, and what starts then. The gun asks for the roll
/// (`HasSkinSkill`) and the player starts it (`StartSkinSkill`). Each stands beside its own code:
///
///     const SkinSkill kDeathRose(DamageType::DeathRose,
///                                SkinSkill::Timed(&SkinSkills::DeathRoseRate,
///                                &SkinSkills::DeathRoseDelayMin), InitDeathRoseSkill);
class SkinSkill {
public:
    using Roll = std::function<bool(GunController&, DamageType)>;
    using Start = void (*)(const SkinTrigger&);

    SkinSkill(DamageType kind, Roll roll, Start start = nullptr);
    static const SkinSkill* Of(DamageType kind);  ///< null when there is none

    /// By a chance in percent, and not again before so many seconds have passed.
    template <class Rate, class Delay>
    static Roll Timed(Rate SkinSkills::*rate, Delay SkinSkills::*delayMin) {
        return [=](GunController& gun, DamageType kind) {
            return RollTimed(gun, kind, float(SkinOf(gun).*rate), float(SkinOf(gun).*delayMin));
        };
    }
    /// The same by the timer of any skill, for those that share one.
    static bool RollTimed(GunController& gun, DamageType timer, float rate, float delayMin);

    const Roll roll;
    const Start start;

private:
    static const SkinSkills& SkinOf(const GunController& gun);
};

}  // namespace QProject
