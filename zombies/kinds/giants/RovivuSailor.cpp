/*
 * Drives a boss who moves by leaping between linked places and fights from them. Trigger sets the
 * animator and the state machine together; when a clip ends, EndAnimCallback sends him to Idle,
 * whose Enter reads nextAction and starts the next deed. At first this makes a round: pick up the
 * container, leap nearer, throw, howl, leap back. In rageMode he leaps towards the player and
 * strikes at the nearest place, or throws the anchor from farther off. Broken armour interrupts
 * either pattern through BeHit and chooses what follows. Throws and blows happen at moments that
 * the clips call, so several of these calls first check that he is still in the matching state.
 */
#include "zombies/kinds/giants/RovivuSailor.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/props/BattleStage.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/kinds/giants/JumpPos.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr NameId kHaveContainer = "HaveContainer", kResetAttack = "ResetAttack", kFallReturn = "FallReturn";

/// The numbers of his attacks in the animator.
enum SailorAttack { kFirstAnchorThrow = 1, kLeftFist = 3, kRightFist = 4, kBelly = 5 };

}  // namespace

// --- His life ---------------------------------------------------------------------------------------------

void RovivuSailor::created() {
    ArmouredWalker::created();
    obThrow = container->component<OBThrowByRovivu>();
    obAnchor = anchor->component<OBThrowByRovivu>();
    containerRoot = container->parent();
    containerPos = container->localPosition();
    containerScale = container->localScale();
    obThrow->OnDead = [this](const Handle<OBThrowByRovivu>&) {
        // The handle is kept so that PutContainerBack can stop the wait; otherwise a late end
        // would hide a container he has just picked up again.
        if (object().isActive()) clearing = start(ClearContainerAway());
    };
}

void RovivuSailor::UpdateInit() {
    ArmouredWalker::UpdateInit();
    if (IsInitialized()) PlaceJumpPoints();
    FindTargetPlayer();
}

// Clears what an earlier life may have left behind: the rage, the count of blows, a container
// lying somewhere and a hidden anchor.
void RovivuSailor::BeginLife() {
    rageMode = false;
    rageAttackCount = 0;
    AimableThrowedObjects.clear();
    PutContainerBack();
    anchor->setActive(true);
}

void RovivuSailor::InitStateMachine() {
    ListAsBoss();
    Register(RovivuState::Appear, &RovivuSailor::StateAppear);
    Register(RovivuState::Idle, &RovivuSailor::StateIdle);
    Register(RovivuState::Jump, &RovivuSailor::StateJump);
    Register(RovivuState::BeHit, &RovivuSailor::StateBeHit);
    Register(RovivuState::Attack, &RovivuSailor::StateAttack);
    Register(RovivuState::Howl, &RovivuSailor::StateHowl);
    Register(RovivuState::Dead, &RovivuSailor::StateDead);
}

void RovivuSailor::PlaceJumpPoints() {
    // Copied once and then kept until DoDespawn or destroyed removes it.
    if (!jumpPoints) {
        jumpPoints = world().copy(load<SceneObject>("Prefab/SetUpScene/SailorJumpPoint"));
        // Like the battle's own markers they are laid out for a player at the origin.
        if (const auto stage = world().first<BattleStage>())
            jumpPoints->place(stage->object().position(), stage->object().rotation());
    }
    jumppos = jumpPoints->componentsBelow<JumpPos>();
    // The first place found is where he is taken to stand, so curpos can be used from here on
    // without a test; this relies on the prefab holding at least one JumpPos.
    curpos = nextpos = jumppos.first();
}

bool RovivuSailor::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    Trigger(RovivuState::Appear);
    // Waits until the clip of his entrance ends and Idle reads it.
    nextAction = RovivuState::PickUpItem;
    PutOnArmour();
    // Has to follow PutOnArmour, which makes a new protector; a handler set earlier would stay
    // with the old one.
    protector->OnStateChangeHandler = [this](StateMachine& armour) { OnProtectorStateChanged(armour); };
    InitWeakPoints();
    GoLiving();
    return true;
}

void RovivuSailor::frame() {
    if (!PrepareStep()) return;
    sm->Update(TimeScaleManager::ScaleDeltaTime());
    RovivuBase::frame();
}

void RovivuSailor::DoDespawn() {
    PutContainerBack();
    destroy(jumpPoints);
    ArmouredWalker::DoDespawn();
}

void RovivuSailor::destroyed() {
    destroy(jumpPoints);
    // Once thrown or dropped, the container hangs under another parent and would not go when he
    // does. Under its own root it needs no separate removal.
    if (container && container->parent() != containerRoot) destroy(container);
    ArmouredWalker::destroyed();
}

// --- From one action to the next --------------------------------------------------------------------------

void RovivuSailor::Trigger(RovivuState state) {
    // Death is final here: a clip's late call or a breaking armour cannot bring him out of it.
    if (!animator || IsIn(RovivuState::Dead)) return;
    animator->setInt("State", int(state));
    SwitchTo(state);
}

void RovivuSailor::EndAnimCallback() {
    if (sm) Trigger(RovivuState::Idle);
}

void RovivuSailor::StateAppear(Phase phase) {
    if (phase != Phase::Enter) return;
    PlaceAtStart();
    SoundManager::PlayAudio2D(EffectID::ButcherHowl);
}

void RovivuSailor::StateIdle(Phase phase) {
    // Acts once on entering; he then stays in Idle until something triggers another state, which
    // is why each deed also sets what comes after it.
    if (phase != Phase::Enter) return;
    switch (nextAction) {
        case RovivuState::PickUpItem:
            return PickUpContainer();
        case RovivuState::Jump:
            return LeapOn();
        case RovivuState::Throw:
            Trigger(RovivuState::Throw);
            nextAction = RovivuState::Howl;
            return;
        case RovivuState::Howl:
            Trigger(RovivuState::Howl);
            nextAction = RovivuState::Jump;
            animator->setBool(kHaveContainer, false);
            // This decides where the leap after the howl goes: towards the player in his rage,
            // otherwise back to where he takes up a new container.
            jumpType = rageMode ? SailorJumpType::JumpToPlayer : SailorJumpType::JumpBack;
            return;
        case RovivuState::Attack:
            return FightsHandToHand() ? MeleAttack() : LongRangeAttack();
        default:
            return;
    }
}

void RovivuSailor::StateHowl(Phase phase) {
    if (phase == Phase::Enter) SoundManager::PlayAudio2D(EffectID::ButcherHowl);
}

// --- Leaps ------------------------------------------------------------------------------------------------

void RovivuSailor::LeapOn() {
    // With the container he leaps one place nearer and throws from there. Otherwise he follows the
    // links in his direction, and when they lead no farther he acts where he stands: fists at the
    // near end, the anchor in his rage, or a new container.
    if (jumpType == SailorJumpType::JumpOnContainerForThrow) {
        nextAction = RovivuState::Throw;
        JumpNextPos();
    } else if (!RandomNextJumpPos()) {
        if (jumpType == SailorJumpType::JumpToPlayer) return MeleAttack();
        return rageMode ? LongRangeAttack() : PickUpContainer();
    }
    Trigger(RovivuState::Jump);
}

void RovivuSailor::JumpNextPos() {
    // At the nearest place nextpos is left as it was.
    if (!curpos->nextpos.empty()) nextpos = gameRandom().pick(curpos->nextpos);
}

bool RovivuSailor::RandomNextJumpPos() {
    if (jumpType == SailorJumpType::JumpOnContainerForThrow) return false;
    const bool isBack = jumpType == SailorJumpType::JumpBack;
    const List<Handle<JumpPos>>& ways = isBack ? curpos->prevertpos : curpos->nextpos;
    if (ways.empty()) return false;
    nextpos = gameRandom().pick(ways);
    // With places A, B and C from far to near, a raging leap back from C reaches B. From B the
    // pick would be A, which has nothing behind it, so the answer is false and LeapOn throws the
    // anchor from B. The pick stays in nextpos even then.
    return !(isBack && rageMode && nextpos->prevertpos.empty());  // in his rage he never goes all the way
}

void RovivuSailor::StateJump(Phase phase) {
    if (phase == Phase::Update) Leap(sm->deltaTime);
    if (phase != Phase::Enter) return;
    jumptime = 0;
    jump_landing = false;
}

void RovivuSailor::Leap(float delta) {
    constexpr float kTakesOff = 0.25f, kLands = 1;  // seconds
    // The container can be shot to pieces while he is in the air. The throw is then dropped and he
    // howls after landing.
    if (jumpType == SailorJumpType::JumpOnContainerForThrow && obThrow->isDead) {
        animator->setBool(kHaveContainer, false);
        nextAction = RovivuState::Howl;
    }
    // At speed 0.5 a frame of 0.02 counts as 0.01, while at speed 2 it still counts as 0.02.
    jumptime += delta * std::min(animator->speed, 1.0f);  // slowed, he would land before his clip does
    // The exchange lets the landing happen once per leap, although the time stays above the limit
    // in the frames that follow.
    if (jumptime > kLands && !std::exchange(jump_landing, true)) {
        ShakeGround();
        // Both ends of the lerp below are now the same place, which holds him there until the
        // state ends.
        curpos = nextpos;
    }
    // He stands still for the first quarter of a second, then flies for 0.75: at 0.625 seconds
    // flown is 0.5.
    const float flown = clamp01((jumptime - kTakesOff) / (kLands - kTakesOff));
    const float share = QUtil::easeOutQuad(flown, 0, 1, 1);
    object().setPosition(lerp(curpos->object().position(), nextpos->object().position(), share));
    if (flown > 0 && !jump_landing) RotateTowardsPlayer(delta, true);
}

// --- The container ----------------------------------------------------------------------------------------

void RovivuSailor::PickUpContainer() {
    Trigger(RovivuState::PickUpItem);
    nextAction = RovivuState::Jump;
    animator->setBool(kHaveContainer, true);
    // Read by LeapOn once this clip has ended, and it sends him forward with a throw to follow.
    jumpType = SailorJumpType::JumpOnContainerForThrow;
}

void RovivuSailor::Arm(OBThrowByRovivu& weapon) {
    weapon.Create(this, std::trunc(rightAimBoss), false);
}

void RovivuSailor::PutContainerBack() {
    // Stopped before anything is moved, so that an older ClearContainerAway cannot switch the
    // container off later.
    clearing.stop();
    if (!container) return;
    container->setActive(false);
    container->setParent(containerRoot);
    container->setLocalPlace(containerPos, Quaternion::identity(), containerScale);
}

/// One that has arrived would lie on the player and hide everything from them.
Routine RovivuSailor::ClearContainerAway() {
    constexpr float kTumbles = 3;
    co_await seconds(obThrow->reach ? 0 : kTumbles);
    container->setActive(false);
}

void RovivuSailor::OnPickContainerDone() {
    // A stagger or his death may have cut the clip short, and the container must not come back
    // into his hand then.
    if (!IsIn(RovivuState::PickUpItem)) return;
    PutContainerBack();
    Arm(*obThrow);  // whole, at rest and to be seen
}

void RovivuSailor::OnThrowContainer() {
    ThrowDone();
    if (isDead()) return;
    // The flag is cleared when the container was destroyed during the leap or by a stagger, so
    // there is nothing left to throw.
    if (!animator->getBool(kHaveContainer)) return obThrow->OBDead();
    CloseWeakPoints();
    // Let go of before the flight, or it would go on moving with his hand.
    container->setParent(nullptr);
    Arm(*obThrow);
    // One unit above the target's position, so that it is not aimed at the feet.
    const Vector3 aim = targetPlayer->GetTransform()->position() + Vector3::up();
    obThrow->RovivuThrow(targetPlayer, container->position(), aim);
    AimableThrowedObjects = {obThrow};
}

void RovivuSailor::OnWeaponCancel() {
    // In his rage the next throw starts at once; otherwise he passes through Idle to the howl and
    // leaps back.
    if (rageMode) return LongRangeAttack();
    nextAction = RovivuState::Howl;
    Trigger(RovivuState::Idle);
}

// --- Anchor and fists -------------------------------------------------------------------------------------

bool RovivuSailor::FightsHandToHand() const {
    return rageMode && curpos->nextpos.empty();
}

void RovivuSailor::LongRangeAttack() {
    // Gives 1 or 2, the two anchor throws, and so stays below the numbers of the fists.
    animator->setInt(QAnimParam::AttackTypeParam, kFirstAnchorThrow + gameRandom().below(2));
    // He is in Attack already and the State value does not change, so the animator needs this
    // trigger to begin the clip anew.
    if (IsIn(RovivuState::Attack)) animator->setTrigger(kResetAttack);
    Trigger(RovivuState::Attack);
    if (rageMode) nextAction = RovivuState::Attack;
}

void RovivuSailor::OnThrowAnchor() {
    if (!IsIn(RovivuState::Attack)) return;  // the clip that a stagger or his death cuts short
    obAnchor->RovivuThrow(targetPlayer);
    nextAction = RovivuState::Howl;
}

void RovivuSailor::OnAnchorReachPlayer() {
    if (!IsIn(RovivuState::Attack)) return;
    obAnchor->ReachPlayerAndMakeDamage();
    // Raging, he throws again as soon as the anchor has struck, without waiting for the clip to
    // end; this also replaces the howl that OnThrowAnchor had lined up.
    if (rageMode) LongRangeAttack();
}

void RovivuSailor::MeleAttack() {
    // Counts of 0, 1 and 2 give attacks 3, 4 and 5. At 3 the sum is 6, past the last one, so the
    // count starts over and he leaps back instead.
    if (kLeftFist + rageAttackCount > kBelly) {
        rageAttackCount = 0;
        jumpType = SailorJumpType::JumpBack;
        RandomNextJumpPos();
        nextAction = RovivuState::Jump;
        return Trigger(RovivuState::Jump);
    }
    if (rageAttackCount > 0) animator->setTrigger(kResetAttack);
    // Set before Trigger, because StateAttack reads it on entering to choose the parts that are
    // open.
    meleattacktype = kLeftFist + rageAttackCount++;
    animator->setInt(QAnimParam::AttackTypeParam, meleattacktype);
    Trigger(RovivuState::Attack);
    nextAction = RovivuState::Attack;
    // Each blow begins with full armour, so the player has to break it anew to interrupt him.
    protector->RegenImmediate();
}

void RovivuSailor::AttackDone() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (sm && player && !isDeadAlready) player->BeHit(damage, RovivuModel::Sailor, this, false);
}

void RovivuSailor::StateAttack(Phase phase) {
    constexpr float kOnArm = 20, kOnBelly = 10;
    if (phase == Phase::Exit) CloseWeakPoints();
    if (phase != Phase::Enter) return;
    if (!FightsHandToHand()) {
        // The target's point is taken at his own height, which turns him without tilting him up or
        // down.
        object().lookAt(GetTargetPosition().withY(object().position().y));  // his clip carries the anchor
        Arm(*obAnchor);
    } else if (meleattacktype == kLeftFist) {
        // The arm that strikes is the one that opens; the last blow opens the lower body at half
        // the multiplier.
        weakpoints->SetWeakPoints(kOnArm, {RovivuPart::LeftArmUpper, RovivuPart::LeftArmBelow});
    } else if (meleattacktype == kRightFist) {
        weakpoints->SetWeakPoints(kOnArm, {RovivuPart::RightArmUpper, RovivuPart::RightArmBelow});
    } else {
        weakpoints->SetWeakPoints(kOnBelly, {RovivuPart::BodyBelow});
    }
}

// --- Hits -------------------------------------------------------------------------------------------------

bool RovivuSailor::isImmune() const {
    // He can be hurt while he idles, howls, attacks or kneels; the entrance, leaps and handling of
    // the container shut hits out.
    return IsIn(RovivuState::Appear) || IsIn(RovivuState::Jump) || IsIn(RovivuState::Throw) ||
           IsIn(RovivuState::PickUpItem);
}

void RovivuSailor::BeHitSkill(const SkillDamage& hit) {
    SkillDamage plain = hit;
    plain.powerFirstBullet = false;
    RovivuBase::BeHitSkill(plain);
    // The fraction is kept here, and the weak point is credited from the hit as it came in, not
    // from the copy given to the base.
    RecordOnWeakPoint(hit, false);
}

void RovivuSailor::OnHurt(RovivuPart, double) {
    // With 1000 in total, 500 left is not yet enough but 499 is. Nothing but a new life ends the
    // rage, so healing would not calm him.
    if (curTotalHP() < totalHP / 2) rageMode = true;
}

void RovivuSailor::OnProtectorStateChanged(StateMachine& armour) {
    if (!armour.IsCurrentState(Protector::STATE_BROKEN)) return;
    Trigger(RovivuState::BeHit);
    const bool comesNearer = rageMode && !curpos->nextpos.empty();
    if (comesNearer) jumpType = SailorJumpType::JumpToPlayer;
    // Takes the place of whatever was planned and is read after the stagger. Attack means fists if
    // he is raging at the nearest place, and the anchor anywhere else.
    nextAction = comesNearer ? RovivuState::Jump : RovivuState::Attack;
}

void RovivuSailor::StateBeHit(Phase phase) {
    constexpr float kKneels = 3, kKneelsWhenNear = 0.5f;  // seconds
    if (phase == Phase::Update) {
        timeHurt += sm->deltaTime;
        // How long he kneels depends on where he is: 3 seconds as a rule, but half a second where
        // no nearer place is left.
        if (timeHurt > (curpos->nextpos.empty() ? kKneelsWhenNear : kKneels))
            animator->setTrigger(kFallReturn);
    } else if (phase == Phase::Exit) {
        // The trigger is set again in each frame after the time is up; one left over would end the
        // next stagger as soon as it began.
        animator->resetTrigger(kFallReturn);
    } else {
        timeHurt = 0;
        if (animator->getBool(kHaveContainer)) {
            animator->setBool(kHaveContainer, false);
            // What he was carrying is lost, and with the flag cleared a late OnThrowContainer has
            // nothing to throw.
            obThrow->OBDead();
        }
        obAnchor->OBDead2();
        if (container->parent() == containerRoot) container->setParent(nullptr);
    }
}

void RovivuSailor::OnSpeed() {
    ArmouredWalker::OnSpeed();
    // The container is slowed along with him, in the air as well.
    obThrow->SlowMotion(SpeedShare());
}

void RovivuSailor::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    FreezeBySlowing(from, stuneeff);
}

void RovivuSailor::SetupStunAnchor(const Handle<SceneObject>& fx) {
    fx->setParent(headPart->object());
    fx->setLocalPosition({-1, 0, 0});
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuSailor::StateDead(Phase phase) {
    constexpr float kBlast = 1.5f, kGone = 5;
    if (phase != Phase::Enter) return;
    // A freeze may have left him at a crawl, and his last clip has to keep pace with the delays
    // below, which are fixed.
    SetAnimationSpeed(1);
    LeaveGift();
    DieAsBoss(kBlast, kGone);
    start(EffGold(kBlast));
}

// Wins the battle 1.5 + 2.5 = 4 seconds after his death, if this was the last wave. That has to
// stay below the 5 seconds after which he is gone, since the routine runs on him.
Routine RovivuSailor::EffGold(float delay) {
    constexpr float kUntilWon = 2.5f;
    co_await seconds(delay);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || !battle->IsLastWave()) co_return;
    co_await seconds(kUntilWon);
    // Tested again because the battle may have ended during the wait.
    if (battle) battle->Win();
}

DESCRIBE(JumpPos, Component) {
    FIELDS(nextpos, prevertpos);
}

DESCRIBE(RovivuSailor, ArmouredWalker) {
    FIELDS(container, anchor);
    OPERATIONS(EndAnimCallback, OnPickContainerDone, OnThrowContainer, OnThrowAnchor, OnAnchorReachPlayer);
}

}  // namespace QProject
