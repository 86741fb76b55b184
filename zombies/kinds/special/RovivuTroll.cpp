/*
 * Drives the fight as a loop of rounds: Act looks at the present state, moves the troll along its
 * route and asks the state manager for the next state. Progress is measured by routeFactor, which
 * decides when it howls, stops and starts over, while BeginRound restores the armour and the flags
 * of one round. A broken weak point cuts the charge short and sends it backing away. Death works
 * through two steps, Die arming a countdown and CountDownToWin ending the battle. SetOff has to
 * come before Act, because several states use _weakpoint directly.
 */
#include "zombies/kinds/special/RovivuTroll.h"

#include "battle/Gameplay.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/routes/TrollRouteManager.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuTroll::CacheStateManager() {
    SetStateManager<RovivuTrollStateManager>();
}

// Clears what must not outlast a life, then leaves the state of a single round to BeginRound. The
// contains check keeps the troll from being listed twice among the bosses; DoDespawn takes it out
// again.
void RovivuTroll::BeginLife() {
    playedAnimDead = beBoom = doneSoundIncrease = false;
    currentTimeBoom = timeResetRoute = timeIncrease = 0;
    trollIncrease = nullptr;
    BeginRound();
    List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    if (!bosses.contains(this)) bosses.add(this);
}

void RovivuTroll::UpdateInit() {
    RovivuOnRoute::UpdateInit();
    if (IsInitialized()) FindTargetPlayer();
    SetRoute(0);
}

// The handler holds a bare `this`, so the weak points must not call it once the troll is gone.
void RovivuTroll::SetOff() {
    _weakpoint = Shared<WeakPointsV2>::make(this, _baseUIWeakpoint, 1.0f);
    _weakpoint->AllWeakpointBreakHandler = [this] { OnBreakWeakPoint(); };
}

// Without a route manager the number is still kept, but route becomes null.
void RovivuTroll::SetRoute(int number) {
    const Handle<TrollRouteManager> routes = TrollRouteManager::instance();
    currentRoute = number;
    route = routes ? routes->GetRoute(number) : nullptr;
}

// Act calls this on each frame spent dead. Only the sound is stopped each time; the exchange lets
// the rest run once, so the countdown and the removal are not started again.
void RovivuTroll::Die() {
    constexpr float kLies = 8;  // seconds
    if (trollIncrease) trollIncrease->stop();
    if (std::exchange(playedAnimDead, true)) return;
    if (const Handle<PlayerController> player = QSystem::instance()->state.player) player->CameraBossDead();
    if (animDead) animDead->batAanim = true;
    beBoom = true;
    _stateManager->Dead(RovivuPart::BodyUpper, AnimSkill::None,
                        AnimStrength::Normal);  // if nothing named a cause
    _stateManager->nextState = RovivuState::Dead;
    SetAnimationSpeed(1);
    start(DestroyedMe(kLies));
}

// Adds up scaled time, so slow motion delays the win as well. With TimeBoom at 3.5 the win comes
// well within the 8 seconds that Die leaves the body lying. Clearing beBoom makes it happen once
// for each death.
void RovivuTroll::CountDownToWin() {
    if (!beBoom || (currentTimeBoom += TimeScaleManager::ScaleDeltaTime()) < TimeBoom) return;
    QSystem& game = *QSystem::instance();
    if (game.state.player) game.state.player->UseFireSpecial(object().position().withY(0));
    currentTimeBoom = 0;
    beBoom = false;
    game.SetIsWin(true);
    WinBattleAfter(0);  // whoever of his servants is left
}

void RovivuTroll::DoDespawn() {
    EndChargeSound();
    if (_weakpoint) _weakpoint->Deactive(false);
    QSystem::instance()->state.listBosses.remove(this);
    RovivuBase::DoDespawn();
}

// --- A round ----------------------------------------------------------------------------------------------

void RovivuTroll::Act(RovivuState state) {
    constexpr float kStaggering = -2;  // times its speed
    RovivuStateManager& states = *_stateManager;
    CountDownToWin();
    DrainArmour();
    // Death overrides whatever state was passed in and is written back to the manager, so a troll
    // killed in the middle of a charge or a walk still reaches Die.
    if (isDead()) state = states.currentState = RovivuState::Dead;
    if (armourPlates) armourPlates->setActive(currentArmor > 0 && state != RovivuState::Dead);
    // Covers each way out of the charge, whether by power hit, failure, stagger or death, so none
    // of them has to stop the effect itself.
    if (state != RovivuState::Increase) StopEffectIncrease();
    switch (state) {
        case RovivuState::Idle:
            _weakpoint->Deactive(false);
            // targetReached stays set after the run until BeginRound clears it, so each later
            // return to Idle goes to OnPlayerReached instead of walking again.
            targetReached ? OnPlayerReached() : Move();
            break;
        case RovivuState::Move:
            WalkUp();
            break;
        case RovivuState::Howl:
            states.Run();
            break;
        case RovivuState::Run:
            if (!isAnimPause) Travel(kRunning);
            if (routeFactor >= 1) states.WaitingToAttack();
            break;
        case RovivuState::WaitingToAttack:
            targetReached = true;
            Idle();
            break;
        case RovivuState::Increase:
            Charge();
            break;
        case RovivuState::PowFail:
        case RovivuState::HowlBack:
            states.MoveBack();
            break;
        case RovivuState::MoveBack:
            BackAway();
            break;
        case RovivuState::BeHit:
            // A stagger throws away the strength gathered so far: a charge broken off after 3
            // seconds needs the full 4 again.
            timeIncrease = 0;
            if (!isAnimPause) Travel(kStaggering);
            break;
        case RovivuState::Dead:
            Die();
            break;
        default:
            break;
    }
    const SystemState& game = QSystem::instance()->state;
    if (trollIncrease && (game.endBattle || game.isGameEnded)) trollIncrease->stop();
}

// Also run from BeginLife, so the first round starts under the same conditions as later ones.
// HaveArmor and a full currentArmor must be set together, since hits are absorbed only in that
// state.
void RovivuTroll::BeginRound() {
    targetReached = hasHowled_ = howlBack = playSoundIncrease = playEffectIncrease = false;
    currentBossState = eBossState::HaveArmor;
    currentArmor = armor;
    reducedamage = 0;
}

// Alternates the routes: from 0 it goes to (0 + 1) % 2 = 1, and from 1 back to (1 + 1) % 2 = 0.
void RovivuTroll::ResetRoute() {
    constexpr int kRoutes = 2;
    BeginRound();
    SetRoute((currentRoute + 1) % kRoutes);
}

// Walks at plain speed until routeFactor reaches 0.4, then asks for the howl, from which Act goes
// on to the run. hasHowled_ limits the call for servants to one on each way in, even if this place
// is passed in Move again.
void RovivuTroll::WalkUp() {
    if (isAnimPause) return;
    Travel(1);
    if (routeFactor < kHowlPlace) return;
    _stateManager->Howl();
    if (!std::exchange(hasHowled_, true)) HowlForServants();
}

void RovivuTroll::HowlForServants() {
    constexpr float kVolume = 0.5f;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::TrollHowl);
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->TrollCallServant();
    SoundManager::PlayAudio2D(EffectID::TrollHowl, 0, kVolume);
}

// Runs the route backwards at three times the speed, howling once on the way, then rests at the
// start before a new round. Clearing timeIncrease and doneSoundIncrease here readies the next
// charge and its sound.
void RovivuTroll::BackAway() {
    constexpr float kRest = 3;  // seconds between two rounds
    _weakpoint->Deactive(false);
    timeIncrease = 0;
    if (isAnimPause) return;
    doneSoundIncrease = false;
    Travel(-kRunning);
    if (routeFactor > 0) {
        _stateManager->MoveBack();
        // The order of the two tests matters, for the exchange sets howlBack only once the howling
        // place is reached. At 0.5 the flag is untouched; at 0.39 it is still false, so the troll
        // howls; at 0.3 it is true and the troll just moves on. Act turns HowlBack into MoveBack
        // again.
        if (routeFactor > kHowlPlace || std::exchange(howlBack, true)) return;
        _stateManager->HowlBack();
        return HowlForServants();
    }
    if ((timeResetRoute += TimeScaleManager::ScaleDeltaTime()) < kRest) return;
    timeResetRoute = 0;
    ResetRoute();
    _stateManager->ResetRoute();
}

// --- Its blows --------------------------------------------------------------------------------------------

void RovivuTroll::AttackDone() {
    _stateManager->attackType = AnimAttackType::RightHandUp;  // tells the player's camera which blow it was
    RovivuBase::AttackDone();
    ShowBlow(false);
}

// Deals twice the usual damage on top of what the base does, so a damage of 50 hits for 100.
// Without a target, or once the troll is dead, there is neither damage nor effect nor sound.
void RovivuTroll::PowHitDone() {
    RovivuBase::PowHitDone();
    if (!targetPlayer || isDead()) return;
    _stateManager->attackType = AnimAttackType::RightHandDown;
    targetPlayer->BeHit(2 * damage, RovivuModel::None, this, false);
    ShowBlow(true);
}

void RovivuTroll::ShowBlow(bool isPowerHit) {
    if (const auto effects = ParticleEffects::instance(); effects && positionBossTrollAttack) {
        const Vector3 place = positionBossTrollAttack->position();
        isPowerHit ? effects->BossTrollPowAttack(place) : effects->BossTrollAttack(place);
    }
    SoundManager::PlayAudio2D(isPowerHit ? EffectID::TrollPowAttackFinish : EffectID::TrollAttackFinish);
}

// Runs once a frame while strength is gathered. The weak points get a tenth of totalHP, 500 of
// 5000 for instance. After 4 seconds it asks for the power hit; timeIncrease is not cleared here
// but in BackAway or by a stagger.
void RovivuTroll::Charge() {
    constexpr double kWeakPointShare = 0.1;  // of its hit points
    rightAimBoss = totalHP * kWeakPointShare;
    _weakpoint->SetWeakPoints(rightAimBoss, weakPointParts);
    timeIncrease += TimeScaleManager::ScaleDeltaTime();
    if (timeIncrease < kChargeTime) return SoundCharge();
    _stateManager->PowHit();
    EndChargeSound();
}

// Creates the looping source when first needed and keeps it for later charges. playSoundIncrease
// means that it has been started for this round, so one that has stopped is not restarted on each
// frame. The menu clears that flag along with stopping the sound, which lets it start again once
// the menu is closed.
void RovivuTroll::SoundCharge() {
    QSystem& game = *QSystem::instance();
    const bool isInMenu = game.gameCurState() == GameState::GAME_STATE_IGM;
    const bool mayPlay = User().isEnableSoundBG() && !doneSoundIncrease;
    if (!trollIncrease && mayPlay && !isInMenu) {
        trollIncrease =
            SoundManager::PlayAudio2DHaveControl(QUtil::GetPathEffByID(EffectID::TrollIncrease), true);
        playSoundIncrease = true;
    }
    if (!trollIncrease) return;
    if (isInMenu && trollIncrease->isPlaying()) {
        playSoundIncrease = false;
        return trollIncrease->stop();
    }
    trollIncrease->loops = true;
    if (trollIncrease->isPlaying() || !mayPlay || playSoundIncrease || game.state.isGamePaused) return;
    trollIncrease->play();
    playSoundIncrease = true;
}

// Setting doneSoundIncrease before stopping keeps SoundCharge from starting the sound again until
// BackAway clears the flag.
void RovivuTroll::EndChargeSound() {
    if (!trollIncrease) return;
    doneSoundIncrease = true;
    trollIncrease->stop();
}

// Counts only during the charge; weak points broken in another state change nothing here. Act
// turns PowFail into MoveBack, so a foiled charge ends the round.
void RovivuTroll::OnBreakWeakPoint() {
    if (_stateManager->currentState != RovivuState::Increase) return;
    SoundManager::PlayAudio2D(EffectID::TrollBehit);
    _stateManager->PowFail();
    EndChargeSound();
}

void RovivuTroll::PlayEffectIncrease() {
    if (!effectIncrease || effectIncrease->isEmitting()) return;
    playEffectIncrease = true;
    effectIncrease->play();
    if (effectIncreaseEnd) effectIncreaseEnd->stop();
}

// Act calls this on each frame outside the charge. The isEmitting check makes those calls harmless
// and lets the closing effect play once, when the effect is really cut off.
void RovivuTroll::StopEffectIncrease() {
    if (!effectIncrease || !effectIncrease->isEmitting()) return;
    effectIncrease->stop();
    if (effectIncreaseEnd) effectIncreaseEnd->play();
}

// --- Turning and standing still ---------------------------------------------------------------------------

void RovivuTroll::RotateTowardsPlayer(float deltaTime, bool /*useRigidbody*/) {
    constexpr float kLeastAngle = 15, kTurnSpeed = 10;
    const Vector3 way = GetTargetPosition() - object().position();
    if (angle(object().forward(), way) <= kLeastAngle) return;
    const Quaternion turned =
        slerp(object().rotation(), Quaternion::lookRotation(way), deltaTime * kTurnSpeed);
    object().setRotation(turned);  // its body is kinematic, and goes along
}

// An immune troll ignores the lock altogether, and atTheEnd is then not called from here.
// Otherwise isAnimPause holds its travel along the route while the animation all but stands still.
void RovivuTroll::LockRovivuInDuration(float timeSecond,
                                       std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                                       bool withStunFx, const Handle<SceneObject>& stunFX) {
    constexpr float kStandingStill = 0.001f;
    if (CCImmune()) return;
    isAnimPause = true;
    SetAnimationSpeed(kStandingStill);
    RovivuBase::LockRovivuInDuration(timeSecond, std::move(atTheEnd), withStunFx, stunFX);
}

void RovivuTroll::UnlockRovivu() {
    isAnimPause = false;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !player->pow) ResumeSlowMotion();
    RovivuBase::UnlockRovivu();
}

// The fields are the ones the header marks as authored; values that change during a life, such as
// currentArmor, are left out.
DESCRIBE(RovivuTroll, RovivuOnRoute) {
    FIELDS(_baseUIWeakpoint, weakPointParts, positionBossTrollAttack, animDead, effectIncrease,
           effectIncreaseEnd, armourPlates, TimeBoom);
    OPERATIONS(PlayEffectIncrease, StopEffectIncrease);
}

}  // namespace QProject
