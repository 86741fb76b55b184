#pragma once

#include "core/Game.h"
#include "core/definitions/Skill_Type.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "zombies/RovivuTypes.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class EffectSkillOnPart;
class PlayerController;
class RovivuBase;
class SpAb;
struct SkillDamage;
struct SkillSpAbConfig;

/// How an ability takes hold of a zombie.
struct AbilityStart {
    Handle<PlayerController> player;
    Shared<SkillSpAbConfig> config;
    Vector3 pointHit;
    Skill_Type skillType = Skill_Type::None;
    bool isRagdoll = false;  ///< a kill throws the body
    float freezeTime = 0;    ///< seconds; 0: as long as the ability lasts
    float rootTime = 0;      ///< seconds that it is held
    float burstRate = 0;     ///< what ends that, as a multiple of a shot
    SpAb* spab = nullptr;    ///< only for the time of the call
    bool powerFirstBullet = false;
};

/// The ability that works on a zombie: its first hit, its damage each second, and what can be seen of it. A
/// new one ends the last. Stands on every zombie.
class RovivuSbApEffControl : public Component {
public:
    void InitializeSpAb(const AbilityStart& ability);

    Skill_Type SkillType() const { return skilltype; }  ///< of the present ability
    void ActiveEffect();                                ///< of the present ability
    /// None: on all parts.
    void ActiveEffect(Skill_Type skill, RovivuPart part = RovivuPart::None);
    void DeActiveEffect();  ///< all of them; a frozen zombie thaws
    void DeActiveEffect(Skill_Type skill, RovivuPart part = RovivuPart::None);
    void StopFx();         ///< what can be seen
    void StopUpdateEff();  ///< no more damage each second
    void ResetDefault();   ///< no ability works any more

    void created() override;
    void frame() override;

private:
    void FindPlaces();
    void EndWithLife();
    void StartOnZombie(const AbilityStart& ability);
    void FirstHit(const AbilityStart& ability);
    void RollMiniGrenade(SkillDamage& hit) const;
    void EachSecond();
    void Thaw();
    static bool IsOn(const EffectSkillOnPart& place, RovivuPart part);

    void ActiveSingleEffect(Skill_Type skill);
    void DeactiveSingleEffect();
    void DespawnSingleEffect();
    void EndEffect();

    Handle<RovivuBase> rovivu;
    List<Handle<EffectSkillOnPart>> places;
    Handle<PlayerController> player;
    Skill_Type skilltype = Skill_Type::None;
    AnimSkill animSkill = AnimSkill::None;
    double totalDam = 0, damPerSecond = 0;
    float timeAlive = 0, rootTime = 0;  ///< seconds left
    float specialEff = 0;               ///< the speed that is left, in percent
    float burstRate = 0;
    int skillId = 0;
    float elapsedTime = 0;  ///< since the last damage
    bool IsUpdateSpab = false;
    Handle<SceneObject> singleEffect;  ///< around the whole body
};

}  // namespace QProject
