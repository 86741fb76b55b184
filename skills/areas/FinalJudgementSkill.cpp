/*
 * Draws one of three glasses by weight, copies it to where the hit zombie stands, and leaves the
 * moment of the strike to the glass's own clip. The strike travels back through callbacks: the
 * clip calls the animation part, that calls the glass, and the glass reports each zombie in range
 * and then the ground to the skill. The skill turns a report into damage by the kind of glass, and
 * stuns with the heavier two. Its timers let the stunned go when the time is up, on death and on
 * despawn.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/SkillManager.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

// None is what a glass has when its kind isn't set; such a glass does no damage.
enum class FinalJudgementGlassType : std::int32_t { None, Judge, Executioner, Death };

struct FinalJudgementSkillSet {
    // Weights count against each other and needn't add up to 100: 6, 3 and 1 give the death glass
    // one draw in ten.
    int judgeWeight = 0, executionerWeight = 0, deathWeight = 0;
    float judgeDamageRate = 0, executionerDamageRate = 0, deathDamageRate = 0;  ///< of the gun's damage
};

/// The part of a glass that its clip moves.
class FinalJudgementAttackAnimation : public Component {
public:
    std::function<void()> onGlassHitGround;

    void OnGlassHitGround() {  ///< called by the clip
        // The function is empty until FinalJudgementGlass::Init sets it, and calling an empty
        // std::function throws.
        if (onGlassHitGround) onGlassHitGround();
    }
};

/// Strikes the ground once, and destroys itself.
class FinalJudgementGlass : public Component {
public:
    using HitHandler = std::function<void(FinalJudgementGlassType, const Handle<RovivuBase>&)>;

    // Authored.
    FinalJudgementGlassType GlassType = FinalJudgementGlassType::None;
    float _destroyDelay = 0, _range = 0;
    Handle<FinalJudgementAttackAnimation> _attackAnimation;

    // Must be called before the clip reaches the ground, because the strike calls both handlers
    // without checking them.
    void Init(HitHandler hitRovivu, std::function<void()> hitGround) {
        onHitRovivu = std::move(hitRovivu);
        onHitGround = std::move(hitGround);
        // The lambda holds a bare pointer to this glass, so the animation part must not call it
        // after the glass is gone.
        _attackAnimation->onGlassHitGround = [this] { OnGlassHitGround(); };
    }

private:
    void OnGlassHitGround() {
        // Who is in range is decided at the moment of the strike, so a zombie that has walked away
        // since the draw is spared and one that has come near is hit.
        for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), _range))
            onHitRovivu(GlassType, zombie);
        onHitGround();
        destroyAfter(object(), _destroyDelay);
    }

    HitHandler onHitRovivu;
    std::function<void()> onHitGround;
};

static const SkillName kFinalJudgement("FinalJudgement");

/// Drops one of three glasses, drawn by lot, onto the zombie that was hit. The heavier two stun.
class FinalJudgementSkill : public SkillWithRows<FinalJudgementSkillSet> {
public:
    /// Authored.
    Handle<FinalJudgementGlass> _judgeGlassTemplate, _executionerGlassTemplate, _deathGlassTemplate;

    QProject::DamageType DamageType() const override { return kFinalJudgement; }

private:
    struct GlassWeightInfo {
        Handle<FinalJudgementGlass> glass;
        int weight = 0;
    };

    List<double> DescribedValues(const FinalJudgementSkillSet& first) const override {
        return {first.judgeDamageRate * 100, first.executionerDamageRate * 100, first.deathDamageRate * 100};
    }

    bool CanStart(const RovivuBehitEvent& evt) override {
        // Reads the row for the player's present level from the table instead of currentSkillSet.
        // A row whose weights are all 0 refuses the start, since DrawGlass would have nothing to
        // draw from.
        const FinalJudgementSkillSet& row = _skillSets[SkillManager::GetSkillSet(DamageType())];
        return SpawnedSkill::CanStart(evt) && row.judgeWeight + row.executionerWeight + row.deathWeight > 0;
    }

    Handle<FinalJudgementGlass> DrawGlass() const {
        // Built anew for each draw, because the weights come from the row of the current run.
        const List<GlassWeightInfo> lots = {{_judgeGlassTemplate, currentSkillSet.judgeWeight},
                                            {_executionerGlassTemplate, currentSkillSet.executionerWeight},
                                            {_deathGlassTemplate, currentSkillSet.deathWeight}};
        return lots[gameRandom().weighted(lots, [](const GlassWeightInfo& lot) { return lot.weight; })].glass;
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        const Vector3 place = GetNavMeshPosition(evt.rovivu->object().position());
        currentGlass = world()
                           .copy(DrawGlass()->object(), place, Quaternion::identity())
                           ->component<FinalJudgementGlass>();
        // Turns the glass to face the player. Without the height the direction is level, so the
        // glass doesn't tilt when the two stand at different heights.
        currentGlass->object().setForward((player->object().position() - place).withY(0));
        // A glass may still fall when the battle has ended the skill.
        const Handle<FinalJudgementSkill> skill = this;
        // Both handlers run after ActiveSkill has returned, so they hold copies. The place stays
        // where the glass was dropped, even if the zombie walks on, and is the point that the hits
        // come from.
        currentGlass->Init(
            [skill, place](FinalJudgementGlassType type, const Handle<RovivuBase>& zombie) {
                // The handle covers a skill object that is gone, IsActive one that still exists
                // but has ended.
                if (skill && skill->IsActive) skill->OnGlassHitRovivu(type, zombie, place);
            },
            [skill] {
                // The shake also needs the gun to be active; the damage above doesn't.
                if (skill && skill->IsActive && skill->gunController->object().isActive())
                    skill->ShakeCamera();
            });
    }

    void OnGlassHitRovivu(FinalJudgementGlassType type, const Handle<RovivuBase>& zombie,
                          const Vector3& glass) {
        using enum FinalJudgementGlassType;
        if (type == None) return;
        // None has already left above, so the last branch can only be the death glass.
        const float rate = type == Judge         ? currentSkillSet.judgeDamageRate
                           : type == Executioner ? currentSkillSet.executionerDamageRate
                                                 : currentSkillSet.deathDamageRate;
        Spawned::HitFrom(glass, *this, zombie, gunController->damage * rate);
        // Looks at the zombie itself, so a stun from another source counts too and isn't replaced.
        // One that is frozen for another reason can still be stunned.
        const bool isStunned = zombie->beingFrozen && zombie->freezeReason == "stun";
        if (type != Judge && IsActive && !isStunned) _stunRovivuTimer.Stun(zombie);
    }

    void Update(float deltaTime) override {
        constexpr float kStunTime = 2;
        _stunRovivuTimer.Update(deltaTime, kStunTime);
    }
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override { _stunRovivuTimer.Release(zombie); }
    void OnDespawn() override { _stunRovivuTimer.ReleaseAll(); }

    // A new run overwrites this without touching the earlier glass, which still strikes through
    // its own handlers.
    Handle<FinalJudgementGlass> currentGlass;  ///< the last one
    Spawned::StunTimers _stunRovivuTimer;
};

DESCRIBE(FinalJudgementSkillSet) {
    FIELDS(judgeWeight, executionerWeight, deathWeight, judgeDamageRate, executionerDamageRate,
           deathDamageRate);
}
// The clip calls this method from outside the C++ code, so it is listed here as an operation.
DESCRIBE(FinalJudgementAttackAnimation, Component) {
    OPERATIONS(OnGlassHitGround);
}
DESCRIBE(FinalJudgementGlass, Component) {
    FIELDS(GlassType, _destroyDelay, _range, _attackAnimation);
}
DESCRIBE(FinalJudgementSkill, SpawnedSkill) {
    FIELDS(_judgeGlassTemplate, _executionerGlassTemplate, _deathGlassTemplate);
}

}  // namespace QProject
