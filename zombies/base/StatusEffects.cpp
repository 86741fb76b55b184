/*
 * Slows, freezes, stuns, locks and roots a zombie by changing its speeds and a few flags. Slow,
 * frozen and locked are separate states that may overlap, so ending one has to respect the others:
 * beingSlow and beingFrozen decide which speed may be put back, and Pace() is zero while the
 * zombie is frozen or locked. Slows with a duration end through a delayed routine, while a lock
 * ends when CheckUnlock finds that lockTime has passed. The main player's rage holds back the end
 * of a lock and of a forced slow.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/effects/DestroyThisTimed.h"
#include "battle/items/BattleItemManager.h"
#include "battle/items/ToxicBulletEffect.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "engine/object/SceneObject.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

namespace {

constexpr const char* kStunEffect = "Effects/FX_Stun";

// With no main player the answer is no, so releases go ahead.
bool IsMainInRage() {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    return main && main->pow;
}

}  // namespace

// beingRoot isn't asked here: a rooted zombie may still change state.
bool RovivuBase::IsSafeToChangeState() const {
    return !beingFrozen && !beingSlow && !beLocked && !QTutorialManager::isSlowMotion();
}

// The condition covers both flags, so a locked zombie has no pace even though animSpeed keeps its
// value for later.
float RovivuBase::Pace() const {
    return beingFrozen || beLocked ? 0 : animSpeed;
}

float RovivuBase::OwnDeltaTime() const {
    return TimeScaleManager::ScaleDeltaTime() * Pace();
}

// --- Slow. The last call rules; `slowRateEffect` is the speed that comes back ------------------------------

void RovivuBase::SetAnimationSpeed(float animSp) {
    // One factor drives walking, attacking and animation together. With originalSpeed 2, an
    // equipment bonus of 0.4 and animSp 0.5, moveSpeed becomes 1.2. It is worked out from
    // originalSpeed each time, so repeated calls don't add up.
    animSpeed = animSp;
    moveSpeed = (originalSpeed + speedBonusByEquipment) * animSp;
    SetMoveSpeed(moveSpeed);
    SetAttackSpeed(animSpeed);
    if (_stateManager) _stateManager->SetAnimationSpeed(animSp);
}

// Touches the animation alone; animSpeed and moveSpeed keep their values.
void RovivuBase::ResetAnimationSpeed() {
    if (_stateManager) _stateManager->SetAnimationSpeed(1);
}

void RovivuBase::SetSlowMotion(float animSp) {
    if (CCImmune() || !object().isActive()) return;
    // A forced slow sets isNotLockSlowState around its call, so it changes the speed without
    // marking the zombie as slow.
    if (!isNotLockSlowState) beingSlow = true;
    SetAnimationSpeed(animSp);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!isDestroying || !battle) return;
    // A body already on its way out gets its removal timed anew, with the battle's timePow added.
    // The running routine is stopped first so that two of them don't remove it.
    stopRoutine("DestroyedMe");
    start(DestroyedMe(timeDestroying + battle->timePow), "DestroyedMe");
}

void RovivuBase::ResumeSlowMotion() {
    // A frozen zombie keeps its frozen speed; only the slow mark is dropped.
    if (!beingFrozen) SetAnimationSpeed(slowRateEffect);
    beingSlow = false;
}

void RovivuBase::SlowRovivu(float slowRate, float duration) {
    SetSlowMotion(slowRate);
    // A negative duration starts no timer, so the slow lasts until something else ends it.
    if (duration >= 0) start(After(duration, [this] { UnSlowRovivu(); }));
}

void RovivuBase::UnSlowRovivu() {
    // Without this check a late timer would overwrite the speed of a zombie whose slow has already
    // ended.
    if (!beingSlow) return;
    beingSlow = false;
    SetAnimationSpeed(slowRateEffect);
}

void RovivuBase::ForceSlowRovivu(float slowRate, float duration) {
    // Becomes the speed that ordinary slows return to. After a forced 0.5, a SlowRovivu of 0.2 for
    // two seconds ends at 0.5 and not at 1.
    slowRateEffect = slowRate;
    isNotLockSlowState = true;
    SetSlowMotion(slowRate);
    isNotLockSlowState = false;
    if (duration < 0) return;
    // The newest forced slow owns the timer; an older one left running would end it too early.
    autoResetSpeedCoroutine.stop();
    autoResetSpeedCoroutine = start(After(duration, [this] { ForceUnSlowRovivu(); }));
}

void RovivuBase::ForceUnSlowRovivu() {
    // Reset even during rage, so that a slow ending later returns to full speed.
    slowRateEffect = 1;
    if (IsMainInRage()) return;
    beingSlow = false;
    SetAnimationSpeed(1);
}

/// It walks on as it did, only slower.
void RovivuBase::SlowNotChangeMoveType(float slowRate, float duration) {
    slowRateEffect = attackSpdModifier = slowRate;
    moveSpeed *= slowRate;
    if (_stateManager) _stateManager->SetAnimationSpeed(slowRate);
    // Stopped even when no new timer follows, or the earlier slow would cut short one that has no
    // end.
    _slowRovivuNotChangeMoveTypeIE.stop();
    if (duration < 0) return;
    _slowRovivuNotChangeMoveTypeIE = start(After(duration, [this] {
        slowRateEffect = attackSpdModifier = 1;
        moveSpeed = originalSpeed;
        ResetAnimationSpeed();
    }));
}

void RovivuBase::SlowDown(float rate) {
    SetMoveSpeed(originalSpeed * rate);
}

void RovivuBase::SlowRovivuActionSpeed(float slowRate) {
    constexpr float kSlowest = 0.01f;
    // A zombie standing still isn't set in motion. The lower bound matters from a rate of 1
    // upwards: the factor would be zero or negative, and a hundredth of originalSpeed is used
    // instead.
    if (moveSpeed > 0) SlowDown(std::max(1 - slowRate, kSlowest));
    // Walking and this modifier move in opposite directions: a slowRate of 0.3 gives 0.7 of the
    // walking speed and a modifier of 1.3.
    attackSpdModifier = 1 + slowRate;
}

void RovivuBase::RestoreRovivuActionSpeed() {
    if (moveSpeed > 0) ResumeMove();
    attackSpdModifier = 1;
}

// --- Frozen and stunned. Only what froze it can renew or end that ------------------------------------------

void RovivuBase::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    constexpr float kHardlyMoves = 0.001f;
    // The first reason owns the freeze. Another reason is turned away while it lasts, and the same
    // one may come again.
    if (CCImmune() || IsRovivuActivatedParasite() || (beingFrozen && freezeReason != from)) return;
    // A slowed zombie keeps its slow speed here; Pace() still returns zero through beingFrozen.
    if (!beingSlow) SetAnimationSpeed(kHardlyMoves);
    freezeReason = from;
    beingFrozen = cacheFrozen = true;
    // One effect hangs at a time, so a renewed stun keeps the one it has. The caller's effect is
    // preferred to one from the pool.
    if (from == "stun" && !stune_eff) {
        stune_eff = stuneeff ? stuneeff : EffectPoolManager::SpawnEff(kStunEffect);
        if (stune_eff) SetupStunAnchor(stune_eff);
    }
    rushAttack = false;
}

void RovivuBase::UnfreezeRovivu(const std::string& reason) {
    if (!beingFrozen || reason != freezeReason) return;
    beingFrozen = false;
    freezeReason.clear();
    // The field is emptied before the effect goes back, so no handle to a pooled object stays
    // behind.
    if (stune_eff) EffectPoolManager::DeSpawnEff(std::exchange(stune_eff, nullptr));
    // While a slow still runs, the speed is left for the end of that slow to restore.
    if (!beingSlow) SetAnimationSpeed(1);
    if (rovivuSbApEffControl) rovivuSbApEffControl->StopFx();
    CheckRushAttack();
}

// Unlike UnfreezeRovivu it asks for no reason and ends slow and freeze together.
void RovivuBase::ResetFreezeState() {
    if (CCImmune() || IsRovivuActivatedParasite()) return;
    SetAnimationSpeed(1);
    beingSlow = beingFrozen = false;
    freezeReason.clear();
    if (rovivuSbApEffControl) rovivuSbApEffControl->StopFx();
}

void RovivuBase::DoFreezeSkill(const Handle<PlayerController>& player, float durTime) {
    const Shared<SkillSpAbConfig> skill = QSystem::instance()->queries.GetTotalIceSkill();
    if (CCImmune() || beingFrozen || !rovivuSbApEffControl || !skill) return;
    AbilityStart ice;
    ice.player = player;
    ice.config = Shared<SkillSpAbConfig>::make(*skill);  // the player's own keeps its damage
    ice.config->totalDam = 0;
    ice.config->damPerSecond = 0;
    ice.pointHit = Vector3::up();
    ice.skillType = Skill_Type::Ice;
    ice.isRagdoll = true;
    ice.freezeTime = durTime;
    rovivuSbApEffControl->InitializeSpAb(ice);
}

void RovivuBase::SetupStunAnchor(const Handle<SceneObject>& fx) {
    constexpr Vector3 kAboveHead = {0, 0.35f, 0};
    // headTop wins when it is set. The bone is searched for only when there is a headPart without
    // a headTop; with neither, the anchor is null.
    const Handle<SceneObject> anchor =
        headTop || !headPart ? headTop : headPart->object().find("Bip001 HeadNub");
    fx->setLocalScale(Vector3::one());
    if (anchor) {
        fx->setParent(anchor);
        fx->setLocalPlace({}, Quaternion::identity(), Vector3::one());
    } else if (headPart) {
        // With no anchor the effect is placed once in the world and does not follow the head.
        fx->setPosition(headPart->object().position() + kAboveHead);
    }
}

void RovivuBase::AddStunEffect(const Handle<SceneObject>& effect) {
    if (stunEff) return;
    stunEff = effect ? effect : EffectPoolManager::SpawnEff(kStunEffect);
    if (stunEff) SetupStunAnchor(stunEff);
}

void RovivuBase::RemoveStunEffect() {
    // Taking the handle out first makes a second call harmless, and AddStunEffect can hang a new
    // effect again.
    const Handle<SceneObject> effect = std::exchange(stunEff, nullptr);
    if (!effect) return;
    // An effect with its own timer is put away through that timer's component, the others straight
    // through the pool.
    if (const auto timed = effect->component<DestroyThisTimed>()) return timed->DeSpawn();
    EffectPoolManager::DeSpawnEff(effect);
}

// --- Locked and rooted: it stays where it is ---------------------------------------------------------------

void RovivuBase::LockRovivu(bool withStunFx, const Handle<SceneObject>& stunFX) {
    constexpr float kUntilReleased = 1000;
    if (CCImmune() || isDead()) return;
    // A lock without a duration is simply a very long one, so CheckUnlock needs no special case.
    lockTime = TimeScaleManager::ScaledTime() + kUntilReleased;
    StopMove();
    beLocked = true;
    useStunFx = useStunFx || withStunFx;  // an earlier lock may have left its stars
    if (withStunFx) AddStunEffect(stunFX);
}

void RovivuBase::LockRovivuInDuration(float timeSecond,
                                      std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                                      bool withStunFx, const Handle<SceneObject>& stunFX) {
    // Asked here as well as in LockRovivu, because a refused lock must not replace the callback of
    // one that is running.
    if (CCImmune() || isDead()) return;
    callback = std::move(atTheEnd);
    LockRovivu(withStunFx, stunFX);
    // Must follow LockRovivu, which has just written its own far-off time.
    lockTime = TimeScaleManager::ScaledTime() + timeSecond;
}

void RovivuBase::CheckUnlock() {
    if (!beLocked || TimeScaleManager::ScaledTime() <= lockTime) return;
    if (const auto atTheEnd = callback) atTheEnd(this);  // a copy: it may lock anew
    UnlockRovivu();  // during the player's rage it stays locked, and comes here again
}

void RovivuBase::UnlockRovivu() {
    if (IsMainInRage()) {
        lockTime = 0;  // its time is up, so that it opens when the rage is over
        return;
    }
    beLocked = false;
    callback = nullptr;
    if (useStunFx) RemoveStunEffect();
    // The dead lose the lock but are not sent walking again.
    if (!isDead()) ResumeMove();
}

void RovivuBase::DeactiveRootEffect() {
    beingRoot = false;
    SetMoveSpeed(originalSpeed);
    CheckRushAttack();
}

// --- Burning and poisoned ----------------------------------------------------------------------------------

void RovivuBase::HandleFireDamage(double dmg, const List<RovivuPart>& /*parts*/) {
    // The burnt parts make no difference: the damage is taken once, whatever their number.
    LoseHP(dmg);
}

}  // namespace QProject
