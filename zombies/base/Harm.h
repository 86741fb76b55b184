#pragma once

#include "core/Game.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class Flame;
class PlayerController;
class RovivuBase;
enum class AnimSkill : std::int32_t;

/// What goes on hurting a zombie: fire, poison, and the poison of the toxic boost. A new one replaces the
/// last of its kind.
class RovivuHarm {
public:
    explicit RovivuHarm(RovivuBase& of) : zombie(of) {}

    bool beingFire = false, beingToxic = false, beingToxicBoost = false;
    Handle<PlayerController> fireSourcePlayer, toxicPlayer, toxicBoostPlayer;
    float onFireTime = -1, onFireTakeDamageDelay = 0.2f;  ///< seconds left, and to the next damage
    float onToxicTime = -1, onToxicTakeDamageDelay = 0.2f;
    float onToxicBoostTime = -1, onToxicBoostTakeDamageDelay = -1;
    double onFireDamage = 0, onToxicDamage = 0, onToxicBoostDamage = 0, onToxicBoostStackDamage = 0;
    double toxicDamageDependOnCurHP = 0;  ///< above 0: a share of what is left, instead
    int onToxicBoostStack = 0;
    Handle<Flame> currentflame;
    List<RovivuPart> onFireParts;
    Handle<SceneObject> onToxicBoostEffObj;

    void SetRovivuOnFire(const Handle<PlayerController>& player, double dmg, RovivuPart part);
    void SetRovivuOnFire(const Handle<PlayerController>& player, double dmg, float time, bool usingDefaultFx,
                         RovivuPart part);
    void ToxicEffect(const Handle<PlayerController>& player, double hitDamage);  ///< by the gun's skin
    void CrystalToxicEffect(const Handle<PlayerController>& player, double dmg, float duration,
                            double damagePerSecByCurHP);
    void ToxicBoostEffect(const Handle<PlayerController>& player, double hitDamage);
    void BeHitTechPoison(const Handle<PlayerController>& player, double dmg);

    void Begin();  ///< a new life
    void End();
    // The harm of this frame.
    void UpdateFire();
    void UpdateToxic();
    void UpdateToxicBoost();

private:
    void Poison(const Handle<PlayerController>& player, double damage, float duration);
    bool TakePoison(double damage);
    bool IsTickDue(float& timeLeft, float& delay, float interval) const;
    void DieOfHarm(const Handle<PlayerController>& player, AnimSkill skill, double damage);

    RovivuBase& zombie;
};

}  // namespace QProject
