/*
 * Turns a hit on a zombie into what follows from it: burning, skin effects, animation, popups and
 * sounds. ApplySpecialEffect is the entry for skill hits and hands lasting harm on to the harm
 * object, which deals it out over time. The delayed feedback runs as coroutines that first wait in
 * AfterLastShot and then check the game state again, because the battle may have moved on
 * meanwhile. PlayBoomEffect ends a boss after a wait of its own, settling the wave and the win
 * before the death.
 */
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Blaster.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/SceneObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/effects/RovivuSoundPalette.h"

namespace QProject {

namespace {

bool IsBattleOn() {
    return QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE;
}

}  // namespace

// --- What a skill's hit starts on a living zombie ---------------------------------------------------------

void RovivuBase::ApplySpecialEffect(const SkillDamage& hit, bool /*fromGun*/) {
    OnBeHit(hit.part, hit.pointHit, hit.damage);
    if (!beingFrozen && hit.player && hit.player->gun) {
        if (hit.freezeBySkin) {
            FreezeBySkin(hit.player, hit.pointHit);
        } else {
            Burn(hit);
            PlayAnimBehit(hit.part, hit.skill);
            StartSkinEffect(hit);
        }
    }
    BehitSound(hit.blaster);
}

void RovivuBase::Burn(const SkillDamage& hit) {
    if (hit.skillType == Skill_Type::FireMiniGrenade) PlayAnimBehit(RandomPart(), AnimSkill::None);
    // A fire hit burns by the fixed share and time in RovivuHarm, even if it brings burn values of
    // its own. Other hits burn by their own values: damage 200 with a rate of 0.1 and a time of 3
    // starts at 20 per tick for 3 seconds. A mini grenade can both play its animation and burn.
    if (hit.skillType == Skill_Type::FireEnvir || hit.damageType == DamageType::Fire) {
        harm.SetRovivuOnFire(hit.player, hit.damage, RovivuPart::None);
    } else if (hit.burns.time > 0) {
        harm.SetRovivuOnFire(hit.player, hit.burns.rate * hit.damage, hit.burns.time, true, RovivuPart::None);
    }
}

void RovivuBase::StartSkinEffect(const SkillDamage& hit) {
    GunController& gun = *hit.player->gun;
    const bool isByGun = hit.flame || hit.shockWave || hit.skillType == Skill_Type::FireMiniGrenade;
    // Poison goes before the lotus, so a hit starts one of them at most. A toxic gun's hit that
    // fails isByGun can still start the lotus. The trapper below is independent of both.
    if (isByGun && gun.isToxicEffect()) {
        harm.ToxicEffect(hit.player, hit.damage);
    } else if (gun.HasSkinSkill(DamageType::WildLotus)) {
        WildLotusEffect(hit.player, hit.damage, gun.skin.wildLotusExplodeDelay);
    }
    if (hit.damageType == DamageType::Trapper) hit.player->InitTrapperEff(this, hit.damage);
}

// --- Feedback that waits for the sniper's last bullet -----------------------------------------------------

Routine RovivuBase::AfterLastShot() {
    co_await endOfFrame();
    const Handle<Gameplay> battle = Gameplay::instance();
    while (battle && battle->playingLastShotSniperStep == 1) co_await nextFrame();
}

Routine RovivuBase::SoundHeadshotDelay() {
    co_await AfterLastShot();
    if (IsBattleOn()) SoundManager::PlayHeadShotSound();
}

Routine RovivuBase::HeadshotEffectDelay() {
    co_await AfterLastShot();
    // The head is looked up after the wait, since it may be gone by then, and the effect appears
    // where it is now.
    if (IsBattleOn() && headPart) {
        RovivuEffect::PlayEffectHeadShotDead(headPart->object().position(), LastShotPlayer);
    }
}

// The position is handed in by value and kept in the coroutine, so the popup appears at the place
// given at the start, wherever the zombie has moved.
Routine RovivuBase::HeadshotEffectDelay(ePopup popup, Vector3 pos, int gold) {
    co_await AfterLastShot();
    if (IsBattleOn()) ShotPopup::CreateShotEffect(popup, pos, gold);
}

Routine RovivuBase::ShotEffectDelay(ePopup popup) {
    co_await AfterLastShot();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // The display is fetched after the wait, and each link down to the centre of the aim is tested
    // before its position is read.
    if (!IsBattleOn() || !hud || !hud->targetPanel || !hud->targetPanel->Center) co_return;
    ShotPopup::CreateShotEffect(popup, hud->targetPanel->Center->position(), 0);
}

// Does nothing without a last shooter, without a gun in hand or with a gun that isn't a sniper.
void RovivuBase::AddShotEffectForSniper(ePopup popup) {
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    if (gun && gun->IsSniperGun()) start(ShotEffectDelay(popup));
}

// --- The end of a boss ------------------------------------------------------------------------------------

Routine RovivuBase::PlayBoomEffect(float waitingTime) {
    co_await seconds(waitingTime);
    QSystem& system = *QSystem::instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    const bool isPaused = system.gameCurState() == GameState::GAME_STATE_IGM;
    // A pause during the wait must not cancel the boss's death, so that state passes too. In any
    // other state the routine stops before DoDead.
    if (!battle || (!IsBattleOn() && !isPaused)) co_return;
    // Waves still to be spawned are dropped before the win is decided. An outcome already reached
    // is kept, and the win is in place by the time DoDead runs.
    if (IsBoss() && battle->IsWaveBasedBossMission()) battle->SkipAllUnspawnedRovivusCurrentWave();
    if (battle->IsLastWave() && !battle->HasOutcome()) system.SetIsWin(true);
    DoDead();
    // A boss may end without a known shooter; the current player then stands in, so that the
    // closing blast has an owner. It is placed at height 0 below the boss.
    if (!LastShotPlayer) LastShotPlayer = system.state.player;
    if (LastShotPlayer) {
        LastShotPlayer->UseSpAb(LastShotPlayer->spAbFireSpecal, object().position().withY(0), false);
    }
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->RemoveBossHp(this);
}

// --- Sounds -----------------------------------------------------------------------------------------------

void RovivuBase::BehitSound(const Handle<Blaster>& blaster) {
    // Hits without a blaster make no sound here.
    if (!blaster) return;
    const bool isStrong = blaster->currentDmgState == eBlasterDmgState::xDmg;
    SoundManager::PlayAudio2D(isStrong ? EffectID::Blaster_ZB_BehitXDmg : EffectID::Blaster_ZB_BehitNormal);
}

/// Heard where its target is, so that the player never misses it.
Handle<SoundSource> RovivuBase::PlaySound(std::string_view name, const SoundStyle& style) {
    const Handle<SceneObject> listener = GetTarget();
    return SoundCtrl && listener ? SoundCtrl->Playsound(name, listener->position(), style) : nullptr;
}

void RovivuBase::StopSound(std::string_view name, float fadeDuration) {
    if (SoundCtrl) SoundCtrl->StopSound(name, fadeDuration);
}

}  // namespace QProject
