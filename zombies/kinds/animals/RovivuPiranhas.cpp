/*
 * Moves a fish from within its animator states: it circles out of sight, bubbles, leaps at the
 * player, bites and falls back. The states hand over to each other through the Bubble and Attack
 * triggers, and share the resting point and the count of leaps through fields of the fish. Those
 * counts also tell IsTargetReached when a run is done. Which hits count is decided by the name of
 * the current animator state, and a hit on a circling fish is spent on starting the bubbles.
 */
#include "zombies/kinds/animals/RovivuPiranhas.h"

#include <cmath>

#include "battle/IEnemyTarget.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/EffectID.h"
#include "engine/base/Easing.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "skills/EffectPoolManager.h"
#include "zombies/kinds/animals/AnimalStates.h"
#include "zombies/normal/Leap.h"

namespace QProject {

bool RovivuPiranhas::IsVisible() const {
    const StateInfo state = animator->state();
    // These names must match the animator's controller. In a state with another name the fish
    // counts as hidden, and bullets do nothing to it.
    return state.is("Move") || state.is("Attack") || state.is("JumpBack");
}

bool RovivuPiranhas::IsPaused() const {
    constexpr float kStill = 0.01f;
    // One speed near zero is enough, so a fish that is merely held in place stops its timers too.
    return animSpeed < kStill || moveSpeed < kStill;
}

void RovivuPiranhas::Splash(const Vector3& place) {
    const Handle<SceneObject> splash = EffectPoolManager::SpawnEff(fxWaterJump->object());
    if (!splash) return;
    // Placed and scaled before it is switched on, so it doesn't start in the wrong spot.
    splash->setPosition(place);
    splash->setLocalScale(fxWaterJump->object().localScale());
    splash->setActive(true);
    playParticles(splash);
}

void RovivuPiranhas::UpdateRotation() {
    // While it circles, OnPiranhasSwimAround turns it along its course, and turning to the player
    // would work against that.
    if (CanLookAtPlayer) RovivuSpecialNew::UpdateRotation();
}

bool RovivuPiranhas::IsStirredUp() {
    if (!animator->state().is("SwimAround")) return false;
    animator->setTrigger("Bubble");
    return true;
}

void RovivuPiranhas::BeHit(const BulletDamage& hit) {
    // IsStirredUp has to be asked first, because asking also pulls the trigger. A circling fish
    // isn't visible, so in the other order it would never be stirred up.
    if (!IsStirredUp() && IsVisible()) RovivuBase::BeHit(hit);
}

void RovivuPiranhas::BeHitSkill(const SkillDamage& hit) {
    // Such a blast also harms a fish that is bubbling. One that is circling is still only stirred
    // up by it.
    const bool reachesUnderWater = hit.skillType == Skill_Type::ExplosiveBoost && hit.fromSpab;
    if (!IsStirredUp() && (IsVisible() || reachesUnderWater)) RovivuSpecialNew::BeHitSkill(hit);
}

void RovivuPiranhas::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    // Comes first, while the fish is still where it was hit.
    DeadEffect();
    DieOnTheSpot(part, skill, strength, skillType);
    HandleDead(part);
    animator->setEnabled(false);
    TakeAgentHome(*this);
    if (boxCollider) boxCollider->setEnabled(false);
    // Otherwise a running tween could go on moving the dead fish.
    tweensOf(object()).stop();
}

/// It bursts, and nothing stays in the air.
void RovivuPiranhas::DeadEffect() {
    ShowSplatter(object().position());
    meshRenderer->setActive(false);
}

DESCRIBE(RovivuPiranhas, RovivuSpecialNew) {
    FIELDS(swimRange, waitToAttack, bubbleTime, jumpLength, jumpPower, meshRenderer, fxWaterSwim,
           fxWaterPrepare, fxWaterJump);
}

// --- Its states -------------------------------------------------------------------------------------------

/// Time stands still in all of them while the fish is paused.
class PiranhasState : public StateOf<RovivuPiranhas> {
protected:
    static constexpr float kDive = 0.75f, kSplashVolume = 0.5f;
    static constexpr NameId kBubble = "Bubble", kAttack = "Attack";

    // A step of zero holds timers and leaps where they are, so they go on from there after the
    // pause.
    float Delta() const { return Own().IsPaused() ? 0 : zombie->OwnDeltaTime(); }
    Vector3 Place() const { return zombie->object().position(); }
    Vector3 Surface() const { return Place().withY(Own().CachePosition.y); }
    /// True when it has landed.
    bool Fly(Leap& leap, float elapsed, Easing easing) const {
        // The elapsed amount has to be in the unit of the leap's own length: seconds for most,
        // metres for the run at the player.
        leap.Advance(elapsed);
        zombie->object().setPosition(leap.PlaceAt(ease(easing, leap.Share())));
        return leap.IsOver();
    }
    /// True in the frame in which the time runs out.
    bool RunsOut(float& timer) const {
        // A negative timer means spent. With 0.01 left and a step of 0.016 it falls below zero,
        // reports true once and is set to -1, which stops it from reporting again.
        if (timer < 0 || (timer -= Delta()) > 0) return false;
        timer = -1;
        return true;
    }
};

/// Stands beside `OnAppear`.
class OnPiranhasAppear : public PiranhasState {
    void Enter(Animator&, const StateInfo&, int) override {
        constexpr float kFromAbove = 10, kAfloat = 0.1f;
        RovivuPiranhas& fish = Own();
        fish.meshRenderer->setActive(false);
        for (const auto& water : {fish.fxWaterSwim, fish.fxWaterPrepare, fish.fxWaterJump}) {
            water->object().setActive(false);
        }
        // Looks for the surface from ten units above down to the fish. Where no water is found,
        // the fish stays at the height it was given.
        const auto water =
            physics().line(Place() + Vector3::up() * kFromAbove, Place(), maskOf({kLayerWater}));
        if (water) fish.object().setPosition(water->point + Vector3::up() * kAfloat);
        // Taken after the lift, since the circling, the splashes and the fall back all use this
        // height as the surface.
        fish.CachePosition = Place();
        // No count can reach this, so IsTargetReached stays false until a run has been measured.
        fish.JumpNum = std::numeric_limits<int>::max();
        fish.JumpCount = 0;
    }
};
DESCRIBE(OnPiranhasAppear, ZombieState) {}

class OnPiranhasSwimAround : public PiranhasState {
    float timer = 0;
    Leap swimAround;
    Quaternion turnsFrom;

    static Vector3 RandomPointOnCircle(float radius, const Vector3& center) {
        const float turn = gameRandom().range(0.0f, 2 * kPi);
        return center + Vector3{std::cos(turn), 0, std::sin(turn)} * radius;
    }
    void SwimAround() {
        // swimRange serves as the seconds of a stretch as well as the radius. With 2, each stretch
        // takes two seconds whether the next point is near or far across the circle.
        swimAround = {
            Place(), RandomPointOnCircle(Own().swimRange, Own().CachePosition), {}, Own().swimRange};
        turnsFrom = zombie->object().rotation();
    }

    void Enter(Animator&, const StateInfo&, int) override {
        Own().meshRenderer->setActive(false);
        Own().fxWaterSwim->object().setActive(true);
        Own().CanLookAtPlayer = false;
        timer = Own().waitToAttack;
        SwimAround();
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        constexpr float kTurns = 0.5f;  // seconds
        const Quaternion ahead = Quaternion::lookRotation(swimAround.to - swimAround.from);
        // The turn is spread over the first half second of a stretch, so after 0.25 seconds it is
        // half-way round.
        zombie->object().setRotation(slerp(turnsFrom, ahead, swimAround.elapsed / kTurns));
        if (Fly(swimAround, Delta(), Easing::OutQuad)) SwimAround();
        // Runs beside the stretches, so the bubbles may begin in the middle of one.
        if (RunsOut(timer)) animator.setTrigger(kBubble);
    }
    void Leave(Animator&, const StateInfo&, int) override {
        Own().fxWaterSwim->object().setActive(false);
        Own().CanLookAtPlayer = true;
    }
};
DESCRIBE(OnPiranhasSwimAround, ZombieState) {}

class OnPiranhasBubble : public PiranhasState {
    float timer = 0;

    void Enter(Animator&, const StateInfo&, int) override {
        Own().meshRenderer->setActive(false);
        Own().fxWaterPrepare->object().setActive(true);
        timer = Own().bubbleTime;
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        if (RunsOut(timer)) animator.setTrigger(kAttack);
    }
    void Leave(Animator&, const StateInfo&, int) override {
        // Shown on leaving, so the next state finds the body visible.
        Own().meshRenderer->setActive(true);
        Own().fxWaterPrepare->object().setActive(false);
    }
};
DESCRIBE(OnPiranhasBubble, ZombieState) {}

/// Leaps of equal length, up to its reach from the player.
class OnPiranhasMove : public PiranhasState {
    Vector3 jumpDirection;
    float realJumpLength = 0;
    Leap jumpToPlayer;       ///< counts metres in place of seconds
    float untilSplash = -1;  ///< of its take-off

    void Enter(Animator&, const StateInfo&, int) override {
        RovivuPiranhas& fish = Own();
        fish.object().setPosition(Place() + Vector3::down() * kDive);
        jumpDirection = (PlayerController::GetPlayerPostion() - Place()).withY(0);
        const float way = jumpDirection.length() - fish.TargetRadius();
        // Rounds down and then stretches the leaps to fit. A way of 10 with a jumpLength of 3
        // gives 3 leaps of 3.33 each; a way of 2 gives one leap of 2.
        fish.JumpNum = way > fish.jumpLength ? int(way / fish.jumpLength) : 1;
        fish.JumpCount = 0;
        realJumpLength = way / float(fish.JumpNum);
        JumpToPlayer(true);
    }
    void JumpToPlayer(bool isFirst) {
        constexpr float kTakesOff = 0.3f;
        // The run is over, so the bite follows. Update then does nothing more until the animator
        // changes state.
        if (Own().JumpCount >= Own().JumpNum) return zombie->animator->setTrigger(kAttack);
        const Vector3 way =
            jumpDirection.normalized() * realJumpLength + Vector3::down() * (isFirst ? kDive : 0);
        jumpToPlayer = {Place(), Place() + way, Vector3::up() * Own().jumpPower, realJumpLength};
        untilSplash = kTakesOff;
    }
    void Update(Animator&, const StateInfo&, int) override {
        if (Own().JumpCount >= Own().JumpNum) return;
        if (RunsOut(untilSplash)) Splash(EffectID::fishJump2);
        // Progress is measured in metres, so moveSpeed sets how long a leap lasts: 3 metres at a
        // speed of 6 take half a second.
        const float metres = Own().IsPaused() ? 0 : zombie->moveSpeed * clock().deltaTime();
        if (!Fly(jumpToPlayer, metres, Easing::InQuart)) return;
        // Counted before the next leap is planned, because JumpToPlayer compares the count to find
        // out whether any are left.
        ++Own().JumpCount;
        Splash(EffectID::fishJump1);
        JumpToPlayer(false);
    }
    void Splash(EffectID sound) const {
        // The fish itself is below the surface during the run, so the splash is lifted to it.
        Own().Splash(Surface());
        zombie->PlaySound3D(sound, 0, 0, kSplashVolume);
    }
};
DESCRIBE(OnPiranhasMove, ZombieState) {}

/// Straight up into the player's face.
class OnPiranhasAttack : public PiranhasState {
    Leap jumpToPlayer;
    bool hasBitten = false;

    void Enter(Animator&, const StateInfo& state, int) override {
        constexpr float kArc = 1.25f;
        Own().Splash(Place());
        // Without a target it rises to its own height, so only the arc is left of the leap.
        const float height =
            zombie->targetPlayer ? zombie->targetPlayer->gameObject()->position().y : Place().y;
        // Lasts as long as the animation state, so both end together.
        jumpToPlayer = {Place(), Place().withY(height), Vector3::up() * kArc, state.length};
        hasBitten = false;
    }
    void Update(Animator&, const StateInfo&, int) override {
        constexpr float kBites = 0.75f;
        Fly(jumpToPlayer, Delta(), Easing::OutQuad);
        // The bite comes at three quarters of the leap, at 0.75 seconds of a one-second state, and
        // only once.
        if (hasBitten || jumpToPlayer.Share() < kBites) return;
        hasBitten = true;
        if (zombie->isDead()) return;
        zombie->AttackDone();
        zombie->PlaySound3D(EffectID::fishAttack);
    }
};
DESCRIBE(OnPiranhasAttack, ZombieState) {}

/// Falls back one or two leaps towards its resting point.
class OnPiranhasJumpBack : public PiranhasState {
    Leap backToWater;

    void Enter(Animator& animator, const StateInfo&, int) override {
        constexpr float kArc = 1.5f, kSeconds = 0.75f;
        const float leaps = gameRandom().range(1.0f, 2.0f), aside = gameRandom().range(-1.0f, 1.0f);
        // Aims at the resting point without stopping there. With a jumpLength of 3 it covers 3 to
        // 6 metres, so from 2 metres away it lands beyond the point.
        const Vector3 way = (Own().CachePosition - Place()).normalized() * (leaps * Own().jumpLength);
        backToWater = {Place(), Surface() + Vector3{way.x, 0, way.z + aside}, Vector3::up() * kArc, kSeconds};
        animator.resetTrigger(kBubble);  // a shot may have pulled it once too often
    }
    void Update(Animator& animator, const StateInfo&, int) override {
        // Once landed, it must not splash and pull the trigger again while the animator is still
        // changing state.
        if (backToWater.IsOver() || !Fly(backToWater, Delta(), Easing::InQuart)) return;
        Own().meshRenderer->setActive(false);
        Own().Splash(Place());
        zombie->PlaySound3D(EffectID::fishJump1, 0, 0, kSplashVolume);
        animator.setTrigger(kBubble);
    }
};
DESCRIBE(OnPiranhasJumpBack, ZombieState) {}

}  // namespace QProject
