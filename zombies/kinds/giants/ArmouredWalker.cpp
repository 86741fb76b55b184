/*
 * Supplies what the boss giants share: a place in the list of bosses, armour, weak points, a
 * freeze that only slows, and an end in a blast. Subclasses call these pieces from their own
 * start, hit and death code. InitWeakPoints has to come before CloseWeakPoints, which uses the
 * weak points without testing for them.
 */
#include "zombies/kinds/giants/ArmouredWalker.h"

#include <cmath>

#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "zombies/body/Protector.h"
#include "zombies/body/WeakPoints.h"

namespace QProject {

void ArmouredWalker::ListAsBoss() {
    List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    // A second call for the same giant adds no second entry; DoDespawn takes the entry out again.
    if (!bosses.contains(Handle<RovivuBase>(this))) bosses.add(this);
}

void ArmouredWalker::PutOnArmour() {
    // Armour of 300 with a speed of 100 gives a cooldown of 3. A speed of zero or less gives 0 and
    // so avoids the division.
    const float cooldown = speedRegenArmor > 0 ? float(armor / speedRegenArmor) : 0;
    protector = Shared<Protector>::make(this, armor, cooldown, true);
}

void ArmouredWalker::GoLiving() {
    SetMoveSpeed(originalSpeed);
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
}

void ArmouredWalker::DoDespawn() {
    QSystem::instance()->state.listBosses.remove(Handle<RovivuBase>(this));
    StateWalker::DoDespawn();
}

// --- Weak points ------------------------------------------------------------------------------------------

void ArmouredWalker::InitWeakPoints() {
    if (!weakpoints) weakpoints = Shared<WeakPoints>::make();
    CloseWeakPoints();
    weakpoints->SetDisplay(weak_indicator, this);
}

void ArmouredWalker::CloseWeakPoints() {
    // An empty list leaves no part open, and a multiplier of 1 leaves damage as it is.
    weakpoints->SetWeakPoints(1, {});
}

void ArmouredWalker::RecordOnWeakPoint(const SkillDamage& hit, bool wholeNumber) {
    // Hits that are not from a gun, or that come while no part is open, record nothing.
    if (!hit.gunDmg || !weakpoints || !weakpoints->HasWeakPoint()) return;
    // A hit of 12.6 at a multiplier of 8 is 100.8, recorded as 100 when whole numbers are asked
    // for.
    const double recorded = hit.damage * weakpoints->weakPointMulti;
    weakpoints->RecordDmg(weakpoints->GetWeakPart(), wholeNumber ? std::trunc(recorded) : recorded);
}

// --- Frozen -----------------------------------------------------------------------------------------------

void ArmouredWalker::FreezeBySlowing(const std::string& from, const Handle<SceneObject>& stunEffect) {
    constexpr float kCreeps = 0.01f;
    if (CCImmune()) return;
    RovivuBase::FreezeRovivu(from, stunEffect);
    SetSlowMotion(kCreeps);
}

void ArmouredWalker::ThawFromSlowing(const std::string& reason) {
    ResumeSlowMotion();
    RovivuBase::UnfreezeRovivu(reason);
}

// --- Its weight and its end -------------------------------------------------------------------------------

void ArmouredWalker::ShakeGround() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::ButcherRun);
    SoundManager::PlayAudio2D(EffectID::TrollStep);
}

void ArmouredWalker::DieAsBoss(float blastDelay, float goneDelay) {
    if (const Handle<PlayerController> player = QSystem::instance()->state.player) player->CameraBossDead();
    SC_EF_LoadEF_01::BeginOn(object());
    start(PlayBoomEffect(blastDelay));
    // Both delays count from this call, so goneDelay has to be the longer one for the blast to be
    // seen.
    timeDestroying = goneDelay;
    start(DestroyedMe(goneDelay), "DestroyedMe");
}

void ArmouredWalker::LeaveGift() {
    if (CheckMainPlayer() && CheckReward()) start(CreateGift(LastShotPlayer));
}

DESCRIBE(ArmouredWalker, StateWalker) {
    FIELDS(weak_indicator);
}

}  // namespace QProject
