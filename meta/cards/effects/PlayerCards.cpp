/*
 * Carries out cards that act around the player: a push, a slowed revival and a shield that strikes
 * back. The push does all its work in Init. The revival locks the controls in Init, drives the
 * time scale in frame and returns both in GiveControlBack, at the end of its curve or on Despawn;
 * `scalesTime` says whether that is still owed. The shield enters itself at the player in Init,
 * answers strikes in Behit and signs off in Despawn.
 */
#include "meta/cards/effects/PlayerCards.h"

#include <algorithm>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SetStatusEvent.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "meta/cards/effects/CardTargets.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDamage.h"

namespace QProject {

DESCRIBE(CardActivity_BodyShield, CardActivity) {}
DESCRIBE(CardActivity_Dodged, CardActivity) {}
DESCRIBE(CardActivity_HealHP, CardActivity) {}

// --- Push -------------------------------------------------------------------------------------------------

void CardActivity_PushNearByRovivuAway::Init(const Handle<PlayerController>& player,
                                             const Handle<RovivuBase>& zombie) {
    constexpr float kForceOfMetre = 100;
    CardActivity::Init(player, zombie);
    for (const Handle<RovivuBase>& each : CardTargets::Spawned()) {
        const Vector3 away = CardTargets::Level(each->object().position() - player->object().position());
        // The push grows towards the player: with `Output0` at 5, a zombie at distance 2 gets (5 -
        // 2) * 100 = 300, and one at 5 or farther gets nothing. The cast drops fractions of the
        // force.
        if (Output0 > away.length())
            CardTargets::Push(*each, away, float(int((Output0 - away.length()) * kForceOfMetre)));
    }
}

DESCRIBE(CardActivity_PushNearByRovivuAway, CardActivity) {}

// --- Revival ----------------------------------------------------------------------------------------------

void CardActivity_Revival::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) {
    player = owner;
    CardActivity::Init(owner, zombie);
    if (Owner) {
        Owner->setParent(player->mainCamera->object());
        Owner->setLocalPosition(Vector3::forward());
    }
    player->ShowGrayScaleEffect(true);
    counter = 0;
    if (player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::Revive);
    // From here on frame may change the time scale, and Despawn knows that it has something to
    // undo.
    scalesTime = true;
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->SetControlEnable(false);
}

void CardActivity_Revival::frame() {
    constexpr float kPace = 0.33f, kReach = 5, kForce = 300;
    CardActivity::frame();
    // Outside the action phase the counter stands still and the time scale is left alone; the
    // curve goes on from the same point later.
    if (!scalesTime || QSystem::instance()->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE) return;
    // Real time is needed, as scaled time would hardly move while the scale is near 0. At 0.33 a
    // second the curve takes about 3 seconds.
    counter += clock().realDeltaTime() * kPace;
    TimeScaleManager::SetTimeScale(std::clamp(Curve.evaluate(counter), 0.0f, 1.0f));
    if (counter < 1) return;
    // Unlike the push card, this gives every zombie within reach the same force, whatever its
    // distance.
    for (const Handle<RovivuBase>& zombie : CardTargets::Spawned()) {
        const Vector3 away = CardTargets::Level(zombie->object().position() - player->object().position());
        if (away.length() < kReach) CardTargets::Push(*zombie, away.normalized(), kForce);
    }
    if (player->gun) player->gun->SetStatusAndPlayAni({TwoHandStatus::Revive});
    GiveControlBack();
}

// Clearing the flag stops frame and keeps Despawn from doing this a second time.
void CardActivity_Revival::GiveControlBack() {
    scalesTime = false;
    // Goes back to the speed the battle runs at, which need not be 1.
    TimeScaleManager::SetTimeScale(TimeScaleManager::CurrentSpeedInBattle());
    if (player) player->ShowGrayScaleEffect(false);
    if (const Handle<MainUIEvent> screen = MainUIEvent::instance()) screen->SetControlEnable(true);
}

void CardActivity_Revival::Despawn() {
    if (scalesTime) GiveControlBack();  // the battle has ended meanwhile
    CardActivity::Despawn();
}

DESCRIBE(CardActivity_Revival, CardActivity) {
    FIELDS(Curve);
}

// --- Shield -----------------------------------------------------------------------------------------------

void CardActivity_ShieldUp::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>&) {
    player = owner;
    TimeLive = CurTimeLive = kEndlessCardLife;
    StandAt(player);
    player->CardActivityShieldUp = this;
    if (Owner && player->mainCamera) {
        Owner->setParent(player->mainCamera->object());
        // Resets the local place, because the new parent alone would not put the shield at the
        // camera's origin.
        Owner->setLocalPlace({}, Quaternion::identity(), Vector3::one());
        Owner->setActive(true);
    }
    Flash();
    isStunUsed = false;
}

void CardActivity_ShieldUp::Flash() {
    constexpr float kPause = 2.5f;  // seconds
    // Flashing and the pause start together, so strikes in the first 2.5 seconds after Init show
    // no new flash.
    timeDelay = kPause;
    if (particleSystem) particleSystem->play();
}

void CardActivity_ShieldUp::MyUpdate(float seconds) {
    FollowSoundSetting();
    // May run far below 0; Behit asks only whether it is 0 or less.
    timeDelay -= seconds;
}

void CardActivity_ShieldUp::Behit(double shield, const Handle<RovivuBase>& attacker) {
    if (shield > 0 && timeDelay <= 0) Flash();
    // A standing shield answers every strike, a broken one just once. The first call with shield
    // at 0 sets the flag and goes on, the next returns here. The flag is used up even if the
    // attacker is then passed over, as a boss is.
    if (shield <= 0 && std::exchange(isStunUsed, true)) return;
    if (!attacker || attacker->GetLivingState() != RovivuLivingState::ROVIVU_LIVING || attacker->isDead() ||
        attacker->IsBoss())
        return;
    BulletDamage blow;
    blow.player = player;
    blow.beHitPart = RovivuPart::BodyUpper;
    blow.pointHit = CardTargets::PartCentre(*attacker, blow.beHitPart);
    attacker->BeHit(blow);
    CardTargets::Hold(*attacker, Output1);
}

void CardActivity_ShieldUp::Despawn() {
    // A newer shield may have taken this place in its own Init, and must not be removed by the
    // older one.
    if (player && player->CardActivityShieldUp.get() == this) player->CardActivityShieldUp = nullptr;
    CardActivity::Despawn();
}

DESCRIBE(CardActivity_ShieldUp, CardActivity) {
    FIELDS(particleSystem);
}

}  // namespace QProject
