/*
 * Runs a dog on the agent and, at level 2, gives it one long leap at the player. The leap is
 * offered by a flag set in StartAction and a longer reach set in Init; the special attack state
 * takes both away again. That state moves the body with tweens through crouch, flight and drop,
 * and asks the dog while it crouches whether it has been hurt enough to give up. The move state
 * steers the agent and notices a dog that gets nowhere near its target.
 */
#include "zombies/kinds/humanoids/RovivuDogNew.h"

#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "zombies/animation/ZombieState.h"

namespace QProject {

void RovivuDogNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    constexpr float kLeap = 5;  // metres
    if (!InitWalker(zombieid, biasHealth, egg, wave)) return;
    animator->rootMotion = false;
    // Added to the usual reach in IsTargetReached, so the leap can begin from farther away: a
    // reach of 2 becomes 7.
    additionalAttackRange = Leaps() ? kLeap : 0;
}

/// After the start, which puts the usual skin back.
void RovivuDogNew::ShowLevel() {
    const int look = Leaps() ? 1 : 0;
    if (!mainMesh) return;
    // A list that is too short leaves the skin as it is instead of reading past its end.
    if (look < MainTexs.size()) mainMesh->ownMaterial()->set("_MainTex", MainTexs[look]);
    if (look < BumpMaps.size()) mainMesh->ownMaterial()->set("_BumpMap", BumpMaps[look]);
}

bool RovivuDogNew::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    RovivuNormalNew::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    // Set after the base start, which resets the animator and would wipe the flag.
    animator->setBool(QAnimParam::HaveSpecialAttack, Leaps());
    ShowLevel();
    return true;
}

void RovivuDogNew::frame() {
    RovivuNormalNew::frame();
    if (!beLocked) animator->setBool(QAnimParam::IsLock, false);
}

/// Its animator stops without leaving the leap, which would carry the body on to the player.
void RovivuDogNew::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    if (animator->getBool(QAnimParam::IsInSpecialAttack)) tweensOf(object()).stop();
    RovivuNormalNew::Dead(part, skill, strength, skillType);
}

void RovivuDogNew::SetMoveSpeed(float newSpeed) {
    RovivuNormalNew::SetMoveSpeed(newSpeed);
    // Comes after the base call, so that it reads animSpeed as the new speed has left it.
    animator->setFloat(QAnimParam::AnimMoveMultiplier, HalvedWhenSlow(animSpeed));
}

void RovivuDogNew::SetAgentSpeed() {
    NewAgent->speed = moveSpeed;
    animator->rootMotion = false;
}

void RovivuDogNew::UpdateDestination() {
    if (!NewAgent->isEnabled() || !NewAgent->isOnMesh()) return;
    // A standing agent has no direction to face, so the last one is kept.
    if (NewAgent->velocity != Vector3()) desRot = Quaternion::lookRotation(NewAgent->velocity);
    // Set only when it differs, which spares the agent a new search for a path in each update.
    if (NewAgent->destination() != GetDestination()) NewAgent->setDestination(GetDestination());
}

// Turns towards the middle of the destination area, not towards the target itself. Without an
// area, or right on its spot, desRot stays unchanged.
void RovivuDogNew::UpdateLookAtTarget(bool /*isAttackObjectInteraction*/, float counter, bool /*skipY*/) {
    const Handle<RovivuDestinationLimit> area = RovivuDestinationLimit::instance();
    const Vector3 way = area ? area->object().position() - object().position() : Vector3();
    if (way != Vector3()) desRot = slerp(desRot, Quaternion::lookRotation(way), counter);
}

bool RovivuDogNew::IsTargetReached(bool /*raycast*/) {
    return curDistanceToTarget < GetAttackRange() + additionalAttackRange;
}

// Compares the share lost since the crouch began with the limit: from 0.9 down to 0.6 is 0.3,
// above 0.25, and calls the leap off. A loss of exactly 0.25 doesn't. Clearing InBlockStep is what
// tells the attack state, and without the extra range the dog must come close to attack.
void RovivuDogNew::CheckCancleSpecialAttack() {
    if (hpRateAtStartSpecialAttack - curTotalHP() / totalHP <= hpRateLoseCancleSpecialAttack) return;
    animator->setBool(QAnimParam::InBlockStep, false);
    animator->setBool(QAnimParam::IsLock, false);
    additionalAttackRange = 0;
}

DESCRIBE(RovivuDogNew, RovivuNormalNew) {
    FIELDS(MainTexs, BumpMaps, hpRateLoseCancleSpecialAttack);
}

// --- The states of its animator ---------------------------------------------------------------------------

/// Runs. Near its target, one that treads on the spot shall stand and wait.
class OnDogMove : public ZombieState {
public:
    float averageSpeedz = 1;  ///< of the clip

private:
    float lastTime = 0;  ///< passes played at the last look at its way
    Vector3 lastPlace;

    void FitClip(Animator& animator) const {
        if (zombie->bodyState != BodyState::Full) return;
        // With root motion the clip's own speed has to be scaled: 3 metres a second with a clip of
        // 1.5 plays at 2. averageSpeedz must therefore not be zero. Otherwise animSpeed is used as
        // it stands.
        const float speed = animator.rootMotion ? zombie->moveSpeed / averageSpeedz : zombie->animSpeed;
        animator.setFloat(QAnimParam::AnimMoveMultiplier, speed);
    }

    void Enter(Animator& animator, const StateInfo&, int) override {
        zombie->SetAgentEnable(true);
        zombie->SetAgentIsStopped(false);
        FitClip(animator);
        // State time starts anew with each entry, so the mark and the place must too; an old mark
        // would put off the first look.
        lastTime = 0;
        lastPlace = animator.object().position();
        SoundManager::RovivuBeginMove(zombie, zombie->rovivuModel);
    }
    void Update(Animator& animator, const StateInfo& state, int layer) override {
        constexpr float kPasses = 2, kLeastWay = 0.1f, kNear = 7;
        if (!animator.isInTransition(layer)) {
            zombie->SetAgentSpeed();
            zombie->UpdateDestination();
            if (!animator.rootMotion) FitClip(animator);
        }
        // Looks at its way only after two more passes of the clip, so that a short stop isn't
        // taken for treading.
        if (state.time < lastTime + kPasses) return;
        const Vector3 place = animator.object().position();
        // Treading means no way-point path, less than 7 metres to the target and less than 0.1
        // metres covered since the last look. The flag is written either way, so one that makes
        // headway may move again.
        const bool treads = !zombie->WayPointPath && zombie->curDistanceToTarget < kNear &&
                            distance(place, lastPlace) < kLeastWay;
        animator.setBool(QAnimParam::IsCanMove, !treads);
        lastTime = state.time;
        lastPlace = place;
    }
    void Leave(Animator&, const StateInfo&, int) override {
        zombie->SetAgentIsStopped(true);
        SoundManager::RovivuStopMove(zombie);
    }
};
DESCRIBE(OnDogMove, ZombieState) {
    FIELDS(averageSpeedz);
}

/// Crouches, leaps at the player, bites, and drops back to the ground.
class OnDogSpecialAttack : public ZombieState {
public:
    float counterStep1 = 0, counterStep2 = 0;  ///< shares of the clip: the leap, and the bite

private:
    enum class Step { Crouches, Flies, HasBitten };
    Step step = Step::Crouches;
    Vector3 landing;

    RovivuDogNew& Dog() const { return *zombie.as<RovivuDogNew>(); }
    void Bark(EffectID id) const { zombie->PlaySound3D(id, RovivuNormalNew::RandomPitch(-1, 1)); }
    void MoveTo(const Vector3& place, float seconds) const {
        // Ends the tween that is still running, or two of them would pull at the same body.
        tweensOf(zombie->object()).finish();
        tweenPosition(zombie->object(), place, seconds).ease(Easing::OutCubic);
    }

    // Works on the line from a point below the player back to the dog. From 6 metres away on level
    // ground, it flies to 1.75 metres from that point and is to land at 2. The landing place is
    // moved to the nearest walkable ground within 5 metres, and stays as reckoned if there is
    // none.
    void TakeOff(const PlayerController& player) {
        constexpr float kEyeHeight = 1.7f, kBitesFrom = 1.75f, kLandsAt = 2, kGroundWithin = 5;  // metres
        constexpr float kSeconds = 0.48f;
        step = Step::Flies;
        const Vector3 aim = player.object().position() + Vector3::down() * kEyeHeight;
        const Vector3 away = (zombie->object().position() - aim).normalized();
        landing = aim + away * kLandsAt;
        landing = navigation().nearestPoint(landing, kGroundWithin).value_or(landing);
        MoveTo(aim + away * kBitesFrom, kSeconds);
    }
    // Drops to the place worked out at the take-off, so a player who moves in the meantime doesn't
    // shift it.
    void Bite(const PlayerController& player) {
        constexpr float kSeconds = 0.34f;
        step = Step::HasBitten;
        zombie->AttackFirstDone();
        if (player.cameraAnim) player.cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::BossCenter);
        MoveTo(landing, kSeconds);
        Bark(EffectID::DogAttackSpecial);
    }

    void Enter(Animator& animator, const StateInfo&, int) override {
        // Notes the share of hit points from which CheckCancleSpecialAttack measures the loss, so
        // it has to be taken before the first update.
        Dog().CheckHPRateWhenStartSpecialAttack();
        SetFlags(animator, {QAnimParam::IsInSpecialAttack, QAnimParam::InBlockStep}, true);
        // Used up on entry, even if the leap is then called off: the flag isn't raised again
        // before the next StartAction.
        animator.setBool(QAnimParam::HaveSpecialAttack, false);
        tweensOf(zombie->object()).finish();
        Bark(EffectID::DogGrowl);
        step = Step::Crouches;
    }
    void Update(Animator& animator, const StateInfo& state, int) override {
        zombie->ForedUpdateShadow(true);
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        if (!player) return;
        if (step == Step::Crouches) {
            Dog().CheckCancleSpecialAttack();
            // Read after the check, which reports only through this flag. Once the dog is called
            // off the flag stays down while it crouches, so later updates don't launch it either.
            // In the air the check is no longer made.
            const bool isCalledOff = !animator.getBool(QAnimParam::InBlockStep);
            if (!isCalledOff && state.time >= counterStep1) TakeOff(*player);
        } else if (step == Step::Flies && state.time >= counterStep2) {
            Bite(*player);
        }
    }
    void Leave(Animator& animator, const StateInfo&, int) override {
        SetFlags(animator, {QAnimParam::IsInSpecialAttack, QAnimParam::InBlockStep}, false);
        zombie->ForedUpdateShadow(false);
        // Takes the longer reach away after a leap that was carried out, too; otherwise the dog
        // would count its target as reached from 5 metres too far.
        Dog().additionalAttackRange = 0;
        tweensOf(zombie->object()).finish();
    }
};
DESCRIBE(OnDogSpecialAttack, ZombieState) {
    FIELDS(counterStep1, counterStep2);
}

}  // namespace QProject
