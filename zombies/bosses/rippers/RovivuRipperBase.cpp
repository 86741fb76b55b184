/*
 * Gives the laser-eyed walkers their common ground: it builds a laser for each eye, aims the
 * beams, lets them hurt other zombies, sorts hits by place and plays sounds. A kind calls
 * SweepLaser for a beam that fires; the laser writes what it meets into a buffer shared by all
 * rippers, and CheckRovivuLaserHit reads it back at once, before another sweep can overwrite it.
 * GetHitType turns a hit into the number that picks the animator's reaction and, in the small
 * rippers, the eye to put out. BuildUpdateInit has to run before lasers or sounds are used.
 */
#include "zombies/bosses/rippers/RovivuRipperBase.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/bosses/rippers/RovivuRipperSound.h"

namespace QProject {

RovivuRipperBase::Family& RovivuRipperBase::family() {
    return sessionState<Family>();
}

Handle<PlayerController> RovivuRipperBase::player() {
    return QSystem::instance()->state.player;
}

Vector3 RovivuRipperBase::PlayersEyes() {
    return player()->mainCamera->object().position();
}

bool RovivuRipperBase::HasBattleEnded() {
    const SystemState& state = QSystem::instance()->state;
    return state.endBattle || state.isGameEnded;
}

void RovivuRipperBase::SetAllActive(const List<Handle<SceneObject>>& objects, bool isActive) {
    for (const Handle<SceneObject>& one : objects) one->setActive(isActive);
}

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuRipperBase::ListDetectExplosion() {
    // Bones that the skeleton lacks are skipped, so one list of names serves differently built
    // rippers.
    for (const char* name : {"Bip001 Head", "Bip002 Head", "Bip001 Spine", "Bip002 Footsteps"}) {
        if (const Handle<SceneObject> bone = object().findDeep(name)) listDetectExplosion.add(bone);
    }
}

void RovivuRipperBase::BuildUpdateInit() {
    RovivuWalkMinion::BuildUpdateInit();
    // The first ripper makes the sound control; later ones find it in the shared state.
    if (!family().SoundCtrl) family().SoundCtrl = world().copy(soundPrefab)->component<RovivuRipperSound>();
    SetIsInAttack(false);
    // Only the numbers are compared, so lasers are reused in the next life unless the count of
    // eyes has changed.
    if (lasers.size() != GetAvailableFireTrans().size()) MakeLasers();
    for (const Shared<RipperLaser>& laser : lasers) laser->Hide();
    SetAllActive(deadFXs, false);
}

void RovivuRipperBase::MakeLasers() {
    // The member is emptied before the loop, so it is ready for the copies that MakeForEye adds
    // below. The lasers go too, since they refer to the destroyed objects.
    for (const Handle<SceneObject>& old : std::exchange(madeForEyes, {})) destroy(old);
    lasers.clear();
    for (const Handle<SceneObject>& eye : GetAvailableFireTrans()) {
        const auto disabledFx = MakeForEye(disabledEyeFxPrefab, eye)->component<ParticleSystem>();
        // The size is the index of the eye being made: 0 gives right, 1 left, 2 right, 3 left, as
        // `fireTFs` is ordered.
        const bool isLeft = lasers.size() % 2 == 1;
        lasers.add(
            Shared<RipperLaser>::make(*this, MakeForEye(laserPrefab, object()), disabledFx, eye, isLeft));
    }
}

Handle<SceneObject> RovivuRipperBase::MakeForEye(const Handle<SceneObject>& original,
                                                 const Handle<SceneObject>& parent) {
    const Handle<SceneObject> copy = madeForEyes.add(world().copy(original, parent));
    copy->setLocalPosition({});
    return copy;
}

void RovivuRipperBase::RovivuUpdate() {
    if (HasBattleEnded()) {
        family().cachedRovivuHits.clear();
        family().bulletHits.clear();
        return;
    }
    // Both run on below zero. A spark may show at exactly 0, but RovivuRipperMinion::PlayAnimBehit
    // waits until its counter is less than 0.
    behitTimeCounter -= TimeScaleManager::ScaleDeltaTime();
    behitFxTimer -= TimeScaleManager::ScaleDeltaTime();
}

// --- States and animator ----------------------------------------------------------------------------------

void RovivuRipperBase::StartAnim(AnimAppearType animType) {
    RovivuWalkMinion::StartAnim(animType);
    if (animType == AnimAppearType::FallDown) start(Falldown());
}

void RovivuRipperBase::StateIdle(Phase phase) {
    if (phase == Phase::Enter) RemoveDisabledFxs();
    RovivuWalkMinion::StateIdle(phase);
}

void RovivuRipperBase::StateMove(Phase phase) {
    constexpr float kSetsOutAfter = 0.05f;  // seconds
    RovivuWalkMinion::StateMove(phase);
    if (phase == Phase::Exit) ResetMove();
    if (phase != Phase::Enter) return;
    // Set after the inherited StateMove, so that this value stands. RovivuRipperMinion replaces it
    // in the same way with 0.1.
    moveDelay = kSetsOutAfter;
    RemoveDisabledFxs();
}

void RovivuRipperBase::StateDead(Phase phase) {
    if (phase != Phase::Enter) return;
    PlayClip(deathSound);
    // The effects stay on until BuildUpdateInit puts them off for the next life.
    if (!AutoDetectCountry::IsKR()) SetAllActive(deadFXs, true);
}

void RovivuRipperBase::TriggerDead() {
    RovivuWalkMinion::TriggerDead();
    animator->setBool(QAnimParam::DeadParam, true);
}

void RovivuRipperBase::TriggerBehit() {
    RovivuWalkMinion::TriggerBehit();
    if (!behitSounds.empty()) PlayClip(gameRandom().pick(behitSounds));
}

// This is a flag and not a single trigger: it stays up until StateMove lowers it on leaving.
void RovivuRipperBase::TriggerMove() {
    animator->setBool(QAnimParam::MoveParam, true);
}

void RovivuRipperBase::ResetMove() {
    animator->setBool(QAnimParam::MoveParam, false);
}

void RovivuRipperBase::SetIsInAttack(bool value) {
    // Member and animator parameter are written together, so that code and animation agree on
    // whether it attacks.
    animator->setBool(IsInAtkParam, isInAttack = value);
}

bool RovivuRipperBase::HasPlayedThrough() const {
    // During a blend the answer is no, so LeaveFlinch waits until the animator has settled in one
    // state.
    return animator->state().time > 1 && !animator->isInTransition();
}

AnimAttackType RovivuRipperBase::GetAttackType() {
    // The bound is one past RightHandUp so that it can be drawn too. The values between the two
    // names must be consecutive.
    return AnimAttackType(
        gameRandom().range(int(AnimAttackType::LeftHandDown), int(AnimAttackType::RightHandUp) + 1));
}

void RovivuRipperBase::LookAt(const Vector3& pos) {
    constexpr float kTurnRate = 1.5f;
    const Quaternion facing = Quaternion::lookRotation((pos - object().position()).withY(0));
    // Each step covers a share of the angle that is left, so the turn slows towards its end: with
    // 0.02 s and 60 degrees to go, 3 percent or 1.8 degrees.
    object().setRotation(slerp(object().rotation(), facing, kTurnRate * TimeScaleManager::ScaleDeltaTime()));
}

// --- Lasers -----------------------------------------------------------------------------------------------

Handle<IEnemyTarget> RovivuRipperBase::Foe() const {
    return player();
}

Vector3 RovivuRipperBase::GetLaserAimPos() const {
    return Foe()->IsMain() ? PlayersEyes() : Foe()->GetTransform()->position();
}

// Only fences, ground and consumables block the view; other zombies don't. The cast ends at the
// foe, so what stands behind it doesn't count.
bool RovivuRipperBase::CheckEye(const Vector3& eyePos) const {
    constexpr float kThickness = 0.1f;
    constexpr LayerMask kBlocks = maskOf({kLayerFence, kLayerGround, kLayerConsumable});
    const Vector3 way = Foe()->GetTransform()->position() - eyePos;
    return !physics().sphereCast(eyePos, kThickness, way, way.length(), kBlocks);
}

// One covered eye is enough for a no. Without eyes the answer is yes.
bool RovivuRipperBase::CheckEyes() const {
    return std::ranges::all_of(fireTFs, [this](const auto& eye) { return CheckEye(eye->position()); });
}

void RovivuRipperBase::RemoveDisabledFxs() {
    for (const Shared<RipperLaser>& laser : lasers) laser->RemoveDisabledFx();
}

void RovivuRipperBase::HitFoe(double dam) {
    hasAttackPlayer = true;
    Foe()->BeHit(dam, ROVIVU_TYPE(), this, false);
}

void RovivuRipperBase::SweepLaser(RipperLaser& laser, double dam) {
    constexpr int kMostHits = 20;
    // The buffer must have its full size before Update gets it as a span. The size also limits how
    // many hits one look can return.
    family().cachedRovivuHits.resize(kMostHits);
    const Vector3 aimPos = GetLaserAimPos();
    CheckRovivuLaserHit(laser, colliderZb, dam, aimPos, laser.Update(aimPos, family().cachedRovivuHits));
}

void RovivuRipperBase::CheckRovivuLaserHit(RipperLaser& laser, const Handle<Collider>& collider, double dam,
                                           const Vector3& aimPos, int hitCount) {
    for (const RayHit& met : std::span(family().cachedRovivuHits).first(hitCount)) {
        // CanCauseDmg comes last so that it isn't asked about empty entries or the ripper's own
        // collider.
        if (!met.collider || met.collider == collider || !laser.CanCauseDmg(met.collider)) continue;
        const Handle<RovivuBase> zombie = met.object->component<RovivuBase>();
        // The two boss kinds are spared by any ripper's beam; small rippers and elites are not.
        const RovivuModel kind = zombie ? zombie->ROVIVU_TYPE() : RovivuModel::None;
        if (!zombie || kind == RovivuModel::RipperBoss || kind == RovivuModel::RipperBoss2023) continue;

        // Emptied for each zombie, so that hits on the one before don't count for this one.
        family().bulletHits.clear();
        int passed = 0;
        bool isBlocked = false;
        if (!zombie->IsBulletHit(laser.position(), aimPos, 0, family().bulletHits, 1, false, passed,
                                 isBlocked, false))
            continue;
        BulletDamage hit;
        // With `dam` 0, a zombie that has 120 health left takes 120; with `dam` 500 it takes 500.
        hit.damage = dam > 0 ? dam : zombie->curTotalHP();
        hit.beHitPart = RovivuPart::BodyUpper;
        hit.pointHit = zombie->object().position();
        hit.dir = (hit.pointHit - collider->object().position()).normalized();
        zombie->BeHit(hit);
    }
}

// --- Hits -------------------------------------------------------------------------------------------------

RovivuRipperBase::HitType RovivuRipperBase::GetHitType(RovivuPart part, const Vector3& hitPos,
                                                       RovivuState state) const {
    using enum HitType;
    const bool isHead = part == RovivuPart::Head || part == RovivuPart::Hat;
    // Outside an attack the side and the eye don't matter, only head or body.
    if (state != RovivuState::Attack) return isHead ? HeadIdle : BodyIdle;

    // Its own left is to the right of the player's line of sight.
    const Vector3 viewer = player()->object().position(), sight = object().position() - viewer;
    // With the player at the origin and the ripper at (0, 0, 10) the axis is (10, 0, 0). A hit at
    // x = 0.5 gives 5, its left; x = -0.5 gives -5, its right. Exactly on the line counts as
    // right.
    const bool isLeft = dot(hitPos - viewer, Vector3{sight.z, 0, -sight.x}) > 0;
    if (isHead) return isLeft ? LeftEyeAttack : RightEyeAttack;
    switch (part) {
        case RovivuPart::Special:
            // The elite's buds are both upper ones, so height is compared only for other kinds.
            if (ROVIVU_TYPE() == RovivuModel::RipperElite || hitPos.y > headPart->object().position().y)
                return isLeft ? LeftUpAttack : RightUpAttack;
            return isLeft ? LeftDownAttack : RightDownAttack;
        // These parts already name side and height, so the position isn't used.
        case RovivuPart::RipperBossBud_LU:
            return LeftUpAttack;
        case RovivuPart::RipperBossBud_LD:
            return LeftDownAttack;
        case RovivuPart::RipperBossBud_RU:
            return RightUpAttack;
        case RovivuPart::RipperBossBud_RD:
            return RightDownAttack;
        default:
            return BodyAttack;
    }
}

void RovivuRipperBase::CheckHitType(RovivuPart part, const Vector3& hitPos) {
    // Takes the state at this moment, so it must be called before a flinch is triggered.
    animator->setInt(QAnimParam::BeHitTypeParam, int(GetHitType(part, hitPos, RovivuState(sm->cur_state))));
}

void RovivuRipperBase::PlayHitFx(const Vector3& pos, RovivuPart part) {
    constexpr float kBetweenSparks = 0.1f;  // seconds
    if (behitFxTimer > 0) return;
    // Starts even when no spark follows, for want of an effect or of a gun to supply it.
    behitFxTimer = kBetweenSparks;
    const Handle<SceneObject> spark = HitFxOn(part);
    if (spark && player()->gun) player()->gun->PoolSpawn(spark, pos);
}

// --- Sounds -----------------------------------------------------------------------------------------------

Handle<SoundSource> RovivuRipperBase::PlayClip(const Handle<SoundClip>& clip, SoundStyle style) {
    // Overrides whatever priority the caller's style had.
    style.priority = 0;
    return family().SoundCtrl ? family().SoundCtrl->Playsound(clip, PlayersEyes(), style) : nullptr;
}

void RovivuRipperBase::StopChannel(Handle<SoundSource>& channel, float fadeDuration) {
    if (channel && family().SoundCtrl) family().SoundCtrl->StopSound(channel, fadeDuration);
    // Forgotten even if there was nothing to stop, so a second call does nothing.
    channel = nullptr;
}

void RovivuRipperBase::PlayAppearSound() {
    // The clip's event is ignored once the ripper has left this state.
    if (IsIn(RovivuState::Appear)) PlayClip(appearSound);
}

DESCRIBE(RovivuRipperBase, RovivuWalkMinion) {
    FIELDS(laserPrefab, disabledEyeFxPrefab, soundPrefab, behitFx, fireTFs, deadFXs, behitSounds, appearSound,
           attackSound, chargingSound, deathSound, playerBehitPrefab, playerBehitPrefab2);
    OPERATIONS(PlayLeftFootSound, PlayRightFootSound, PlayAppearSound);
}

}  // namespace QProject
