/*
 * Runs the fireball as a small state machine that Update drives. ActiveSkill borrows the effect
 * and enters Appear; Descent lowers a circle of damage onto the stored ground point, Land fixes
 * the radius of the fire, and Burning lights the zombies that stand in it or walk into it. State
 * changes go through Enter, which restarts the shared clock, so each duration counts from the
 * start of its own state. Two lists keep one run from hitting or lighting the same zombie twice.
 * CleanUp ends a run, and also comes before a new one and on despawn.
 */
#include <cmath>

#include "engine/object/Describe.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"

namespace QProject {

struct ApolloDescentSkillSet {
    bool useRedFX = false;
    float fireBallDamageRate = 0, burningDamageRate = 0;
    float fireBallMaxScaleRate = 0;  ///< it grows only above 1
    bool isShakeCamera = false;
};

/// What is seen of the fireball.
class ApolloDescentFireBall : public Component {
public:
    // Authored.
    Vector3 startScale = {1.5f, 1.5f, 1.5f};
    List<Handle<SceneObject>> _fxToScale;

    // At t = 0 the lerp gives startScale whatever the first argument is, so a borrowed effect
    // loses the size that an earlier run left on it.
    void ResetScale() { LerpScale(1, 0); }
    // destScale is a factor on startScale, not a size: with startScale 1.5, destScale 2 and t 0.5,
    // a part gets the scale 2.25.
    void LerpScale(float destScale, float t) {
        for (const Handle<SceneObject>& part : _fxToScale)
            part->setLocalScale(lerp(startScale, startScale * destScale, t));
    }
};

static const SkillName kApolloDescent("ApolloDescent");

/// A fireball falls onto the zombie that was hit, hurts all that it touches, and leaves the ground burning.
class ApolloDescentSkill : public SkillWithRows<ApolloDescentSkillSet> {
public:
    // Authored.
    Handle<ApolloDescentFireBall> _skillFXTemplate, _redSkillFXTemplate;
    float _baseFireBallRange = 0, _burningRangeRate = 0;
    float _appearTime = 0, _descentTime = 0, _burningTime = 0;

    QProject::DamageType DamageType() const override { return kApolloDescent; }

private:
    enum class ApolloDescentState { None, Appear, Descent, Burning, Done };

    List<double> DescribedValues(const ApolloDescentSkillSet& first) const override {
        return {first.fireBallDamageRate * 100, first.burningDamageRate * 100};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        constexpr float kAbove = 0.2f, kLooksDown = 100;
        // Has to come before Enter(Appear), because it leaves the state at Done; the other way
        // round, the new run would never move. It also gives back the fireball of a run that this
        // one cuts off.
        CleanUp();
        Enter(ApolloDescentState::Appear);
        currentFireBallRange = _baseFireBallRange;
        const Vector3 place = evt.rovivu->object().position();
        // With no ground found below, the fireball lands at the zombie's own position.
        ground = GroundBelow(place, kAbove, kLooksDown).value_or(place);
        skillFX =
            Borrow((currentSkillSet.useRedFX ? _redSkillFXTemplate : _skillFXTemplate)->object(), ground)
                ->component<ApolloDescentFireBall>();
        skillFX->ResetScale();
    }

    void Enter(ApolloDescentState state) {
        currentState = state;
        skillTime = 0;
    }

    void Update(float deltaTime) override {
        using enum ApolloDescentState;
        skillTime += deltaTime;
        if (currentState == Appear) {
            if (skillTime > _appearTime) Enter(Descent);
        } else if (currentState == Descent) {
            // Land takes over once the time has passed, so the share given to Fall doesn't go
            // above 1.
            skillTime <= _descentTime ? Fall(skillTime / _descentTime) : Land();
        } else if (currentState == Burning) {
            skillTime <= _burningTime ? Burn() : CleanUp();
        }
    }

    void Fall(float share) {
        constexpr float kFallsFrom = 6.5f;
        if (const float growth = currentSkillSet.fireBallMaxScaleRate; growth > 1) {
            // The reach grows by the same factor as the visible parts: growth 3 at share 0.5
            // doubles both.
            currentFireBallRange = _baseFireBallRange * (1 + share * (growth - 1));
            skillFX->LerpScale(growth, share);
        }
        // This is only the centre of the damage, which starts 6.5 above the ground and reaches it
        // at share 1. The effect object isn't moved here.
        const Vector3 fireBallCenter = lerp(ground + Vector3::up() * kFallsFrom, ground, share);
        for (const Handle<RovivuBase>& zombie : RovivusWithin(fireBallCenter, currentFireBallRange)) {
            // A zombie stays in reach for many frames of the fall, but takes the hit only in the
            // first of them.
            if (zombiesHitByFireBall.contains(zombie)) continue;
            zombiesHitByFireBall.add(zombie);
            // The fraction is cut off: damage 105 at rate 1.5 gives 157, not 157.5.
            Spawned::HitFrom(ground, *this, zombie, std::trunc(damage * currentSkillSet.fireBallDamageRate));
        }
    }

    void Land() {
        // Takes the reach from the last Fall step, so a fireball that grew also leaves a wider
        // fire.
        currentBurningRange = currentFireBallRange * _burningRangeRate;
        if (currentSkillSet.isShakeCamera) ShakeCamera();
        Enter(ApolloDescentState::Burning);
    }

    void Burn() {
        for (const Handle<RovivuBase>& zombie : RovivusWithin(ground, currentBurningRange)) {
            if (burningRovivus.contains(zombie)) continue;
            burningRovivus.add(zombie);
            // A late zombie burns only for what is left: with a burning time of 5, one that walks
            // in after 2 burns for 3. So the fires of one run end at about the same time.
            zombie->harm.SetRovivuOnFire(player, damage * currentSkillSet.burningDamageRate,
                                         _burningTime - skillTime, true, RovivuPart::None);
        }
    }

    void CleanUp() {
        Enter(ApolloDescentState::Done);
        // The handle is emptied as the effect is given back, so a second CleanUp, such as the one
        // on despawn, doesn't return it again.
        if (skillFX) GiveBack(std::exchange(skillFX, nullptr)->object());
        zombiesHitByFireBall.clear();
        burningRovivus.clear();
    }
    void OnDespawn() override { CleanUp(); }

    ApolloDescentState currentState = ApolloDescentState::None;
    float skillTime = 0;  ///< in this state
    Handle<ApolloDescentFireBall> skillFX;
    Vector3 ground;  ///< where it lands
    float currentFireBallRange = 0, currentBurningRange = 0;
    RovivuList zombiesHitByFireBall, burningRovivus;
};

DESCRIBE(ApolloDescentSkillSet) {
    FIELDS(useRedFX, fireBallDamageRate, burningDamageRate, fireBallMaxScaleRate, isShakeCamera);
}
DESCRIBE(ApolloDescentFireBall, Component) {
    FIELDS(startScale, _fxToScale);
}
DESCRIBE(ApolloDescentSkill, SpawnedSkill) {
    FIELDS(_skillFXTemplate, _redSkillFXTemplate, _baseFireBallRange, _burningRangeRate, _appearTime,
           _descentTime, _burningTime);
}

}  // namespace QProject
