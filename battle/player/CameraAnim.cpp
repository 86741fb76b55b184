/*
 * Plays the camera's clips on an animator and decides which request may interrupt which. A clip
 * that has to play through is remembered by name and holds off the smooth or plain requests until
 * it is nearly over, while requests with a start time pass it by. The guns' clips go into a copy
 * of the controller that belongs to this component, so created has to run before they can be
 * exchanged. Walking blends its own clip by speed and lets the frame step time the footsteps.
 */
#include "battle/player/CameraAnim.h"

#include <algorithm>
#include <iterator>

#include "battle/player/camera/CameraWalkMotion.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

namespace {

/// Of each PosCamAnim.
constexpr NameId kClips[] = {"Center",
                             "Left",
                             "Right",
                             "BossCenter",
                             "BossLeft",
                             "BossRight",
                             "BossDead",
                             "GrenadesExplosion",
                             "PlayerLose",
                             "phatTest",
                             "Venom",
                             "TrollHowl",
                             "TrollAttack",
                             "TrollPowAttack",
                             "ButcherRun",
                             "PlayerMove",
                             "Stand",
                             "AttackRangedRight",
                             "AttackRangedLeft",
                             "AttackRangedFront",
                             "AttackRangedTopdown",
                             "Roar",
                             "AttackMeleeTopdown",
                             "AttackMeleeLeft",
                             "AttackMeleeRight",
                             "SailorAppearCam",
                             "Revive",
                             "DrillHit"};
// The table is indexed by the enum's value, and this compares only the lengths. The order has to
// be kept by hand: BossDead is 6, so it must stay the seventh name.
static_assert(std::size(kClips) == std::size_t(CameraAnim::PosCamAnim::DrillHit) + 1);

constexpr NameId kIdle = "Idle", kWalk = "PlayerWalk", kLoop = "Loop", kWalkParam = "WalkParam";
constexpr NameId kOfGun[] = {"AnimCamShot", "AnimCamShotEnd", "AnimCamShotStart"};

/// A player can do without the moves.
bool IsOn() {
    const Handle<QSystem> system = QSystem::instance();
    // Without a system there is no setting to ask, and the moves stay on.
    return !system || system->features.cameraAnim;
}

}  // namespace

void CameraAnim::created() {
    if (!_anim) _anim = object().component<Animator>();
    if (!_anim || !_anim->controller()) return;
    // Exchanging clips changes the controller itself. On the shared one, the clips of this
    // player's gun would reach whatever else uses it.
    ownController = copyOf(_anim->controller());
    _anim->setController(ownController);
}

void CameraAnim::destroyed() {
    if (ownController) assets().unload(ownController);
}

// --- Clips ------------------------------------------------------------------------------------------------

void CameraAnim::PlayCamAnim(PosCamAnim clip) {
    PlayCamAnim(kClips[std::size_t(clip)], false, true);
}

void CameraAnim::PlayCamAnim(NameId clip, bool smooth, bool playComplete) {
    constexpr float kThrough = 0.99f;
    constexpr float kFade = 0.2f;  // of the present clip's length
    if (!_anim) return;
    // The name is noted before the present state is tested, which lets one such clip replace
    // another. With Roar half through, a request for Left overwrites the name, the test no longer
    // matches and Left starts at once. A second Roar matches and returns, so it doesn't start
    // over. Stop matches too and is ignored until Roar has reached 0.99.
    if (playComplete) playCompleteAnim = clip;
    const StateInfo now = _anim->state();
    if (playCompleteAnim != NameId() && now.is(playCompleteAnim)) {
        if (now.time < kThrough) return;
        playCompleteAnim = {};
    }
    Play(clip);
    smooth ? _anim->crossFade(clip, kFade) : _anim->play(clip);
}

void CameraAnim::PlayCamAnim(NameId clip, float normalizedTime) {
    // Unlike the overload above, this one doesn't look at playCompleteAnim and can cut into a clip
    // that was meant to play through.
    if (!_anim || !IsOn()) return;
    Play(clip);
    _anim->play(clip, 0, normalizedTime);
}

void CameraAnim::Play(NameId clip) {
    _anim->setEnabled(true);
    const auto isIt = [&](const std::string& name) { return clip == name; };
    // Set anew for each clip, or a looping one would leave the parameter on for the next. The
    // names come from UpdateGunCamAnim.
    _anim->setBool(kLoop, listLoopAnim.findIndex(isIt) >= 0);
    lastPlayState = clip;
}

void CameraAnim::PlayGunAnim(NameId clip, float normalizedTime) {
    constexpr float kNearlyThrough = 0.8f;
    if (!_anim) return;
    // A clip of the gun may always follow another one, so fast shots restart it. Over other clips
    // it needs the idle state or more than 0.8 of their length: Left at 0.5 keeps the view, at
    // 0.85 it loses it.
    const bool isGuns = std::find(std::begin(kOfGun), std::end(kOfGun), lastPlayState) != std::end(kOfGun);
    if (isGuns || !IsPlayingAnim() || _anim->state().time > kNearlyThrough) PlayCamAnim(clip, normalizedTime);
}

void CameraAnim::Stop(bool smooth) {
    PlayCamAnim(kIdle, smooth, false);
}

void CameraAnim::UpdateSpeed(float speed) {
    if (_anim && IsOn()) _anim->speed = speed;
}

bool CameraAnim::IsPlayingAnim() const {
    // Only the idle state counts as standing still, so the walk is playing too.
    return _anim && !_anim->state().is(kIdle);
}
bool CameraAnim::IsPlayingAnim(NameId clip) const {
    return _anim && _anim->state().is(clip);
}

void CameraAnim::UpdateGunCamAnim(const std::string& name, const Handle<AnimationClip>& clip,
                                  WrapMode wrapMode) {
    if (!ownController || !clip) return;
    clip->setWrap(wrapMode);
    if (wrapMode == WrapMode::Loop && !listLoopAnim.contains(name)) listLoopAnim.add(name);
    // The clip to be replaced bears the state's name with "Clip" behind it: for AnimCamShot it is
    // AnimCamShotClip.
    ownController->exchangeClips({{name + "Clip", clip}});
}

// --- Walking ----------------------------------------------------------------------------------------------

void CameraAnim::PlayCamPlayerMove(float moveSpeed) {
    movingSpd = moveSpeed;
    PlayCamAnim(kWalk, true, false);
    if (_anim)
        _anim->setFloat(kWalkParam, std::clamp((moveSpeed - minspeed) / (maxspeed - minspeed), 0.0f, 1.0f));
    if (_camWalkMotion) _camWalkMotion->Play(moveSpeed);
}

void CameraAnim::StopCamPlayerMove() {
    // Cleared first, so the footsteps end even when Stop has to wait for a clip.
    movingSpd = 0;
    if (_camWalkMotion) _camWalkMotion->Stop();
    Stop(true);
}

void CameraAnim::frame() {
    constexpr float kStep = 2;  // metres between two footsteps
    // This also keeps the division below from a speed of zero.
    if (movingSpd <= 0) return;
    counter += TimeScaleManager::ScaleDeltaTime();
    // At a speed of 4 a step sounds every 0.5 seconds. The time is scaled, so slow motion spreads
    // the steps out as well.
    if (counter < kStep / movingSpd) return;
    counter = 0;
    SoundManager::PlayAudio2D(EffectID::FootStep, 0, 1, sharedRandom().range(-0.5f, 2.0f) / 10);
}

DESCRIBE(CameraAnim, Component) {
    FIELDS(_anim, _camWalkMotion, minspeed, maxspeed);
}

}  // namespace QProject
