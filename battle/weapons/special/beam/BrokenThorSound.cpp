/*
 * Plays the gun's own sound on one source and the crackles of hit zombies on a pool of others.
 * `isIdleSound` records that a loop is wanted, and `KeepHumming` starts it whenever the source has
 * fallen silent. `PlayHitSource` either prolongs a zombie's crackle or takes a free source and
 * hands back a routine, which later returns that source to the pool. Pool and crackles are held
 * through a shared pointer, so a routine can finish after this object is gone.
 */
#include "battle/weapons/special/beam/BrokenThorSound.h"

#include "core/definitions/EffectID.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

bool AreEffectsOn() {
    return QSystem::instance()->userData.isEnableSoundEffect();
}

Handle<SoundClip> ClipOf(EffectID effect) {
    return loadFrom<SoundClip>("BrokenThor", QUtil::GetPathEffByID(effect));
}

}  // namespace

BrokenThorSound::BrokenThorSound(const Handle<SceneObject>& gunObject) : hitSourceRoot(gunObject) {
    constexpr int kHitSources = 3;
    // Without a gun object there are no sources, and the playing methods return at their null
    // checks.
    if (!gunObject) return;
    gunAudioSource = gunObject->getOrAdd<SoundSource>();
    for (int i = 0; i < kHitSources; ++i) crackles->hitAudioSource.add(gunObject->add<SoundSource>());
}

// --- The gun ----------------------------------------------------------------------------------------------

void BrokenThorSound::PlaySound(EffectID effect) {
    // Cleared before the early return, so `KeepHumming` can't start a loop over the single sound,
    // even with effects turned off.
    isIdleSound = false;
    if (!gunAudioSource || !AreEffectsOn()) return;
    gunAudioSource->stop();
    gunAudioSource->loops = false;
    gunAudioSource->setClip(ClipOf(effect));
    gunAudioSource->play();
}

void BrokenThorSound::PlaySoundLoop(EffectID effect) {
    if (!gunAudioSource) return;
    gunAudioSource->stop();
    gunAudioSource->setClip(ClipOf(effect));
    gunAudioSource->loops = true;
    // With effects off the loop isn't recorded, so turning them on later doesn't start it through
    // `KeepHumming` alone.
    isIdleSound = AreEffectsOn();
    KeepHumming();
}

void BrokenThorSound::PlaySoundIdle() {
    PlaySoundLoop(EffectID::BrokenThorIdle);
}

void BrokenThorSound::PlaySoundFocus() {
    PlaySoundLoop(EffectID::BrokenThorFocusFireLoop);
}

void BrokenThorSound::KeepHumming() {
    if (!isIdleSound || isPaused || !gunAudioSource || gunAudioSource->isPlaying()) return;
    if (gunAudioSource->isActiveAndEnabled() && AreEffectsOn()) gunAudioSource->play();
}

void BrokenThorSound::StopSound() {
    // Doesn't cut the crackles off: each routine ends at its next look, within 0.3 seconds, unless
    // its zombie is hit again first.
    for (const Shared<Crackle>& crackle : crackles->playedSound) crackle->isHitAgain = false;
    if (gunAudioSource) gunAudioSource->stop();
    isIdleSound = isPaused = false;
}

/// The crackles too: their routines stand still in a pause.
void BrokenThorSound::PauseGunSound() {
    if (!gunAudioSource) return;
    // Set only if the source was really playing, so a silent gun isn't held back by `KeepHumming`
    // afterwards.
    isPaused = gunAudioSource->isPlaying();
    gunAudioSource->pause();
    for (const Shared<Crackle>& crackle : crackles->playedSound) crackle->source->pause();
}

void BrokenThorSound::UnpauseSound() {
    isPaused = false;
    if (!gunAudioSource || !AreEffectsOn()) return;
    // If no loop was recorded, the idle hum starts in place of whatever was paused.
    isIdleSound ? gunAudioSource->resume() : PlaySoundIdle();
    for (const Shared<Crackle>& crackle : crackles->playedSound) crackle->source->resume();
}

// --- Hits -------------------------------------------------------------------------------------------------

Routine BrokenThorSound::PlayHitSource(Handle<RovivuBase> zombie, bool isFocus) {
    constexpr float kIdleVolume = 0.25f, kLatestStart = 2;
    if (!hitSourceRoot || !AreEffectsOn()) return {};
    for (const Shared<Crackle>& crackle : crackles->playedSound) {
        if (crackle->zombie != zombie) continue;
        // One crackle per zombie: a further hit only prolongs it and leaves its volume as it was,
        // whatever `isFocus` says now.
        crackle->isHitAgain = true;
        return {};
    }
    List<Handle<SoundSource>>& free = crackles->hitAudioSource;
    // The pool grows when more zombies are hit than sources are free, so a running crackle never
    // loses its source.
    if (free.empty()) free.add(hitSourceRoot->add<SoundSource>());
    const auto crackle = Shared<Crackle>::make();
    crackle->zombie = zombie;
    crackle->source = free.first();
    free.removeAt(0);
    crackles->playedSound.add(crackle);
    crackle->source->setClip(ClipOf(EffectID::BrokenThorHit));
    crackle->source->loops = true;
    crackle->source->setVolume(isFocus ? 1 : kIdleVolume);
    // A random start keeps crackles that begin together from sounding in step.
    crackle->source->playFrom(sharedRandom().range(0.0f, kLatestStart));
    return Run(crackles, crackle);
}

// Looks at the flag and clears it at intervals of 0.3 seconds. A last hit at 0.1 is seen at 0.3,
// and the crackle ends at 0.6. The flag starts out true, so an untouched crackle lasts one
// interval.
Routine BrokenThorSound::Run(Shared<Crackles> all, Shared<Crackle> one) {
    constexpr float hitCheckInterval = 0.3f;
    while (std::exchange(one->isHitAgain, false)) co_await seconds(hitCheckInterval);
    // Done before the source is checked, so the zombie's entry goes even if the source no longer
    // exists.
    all->playedSound.remove(one);
    if (!one->source) co_return;
    one->source->stop();
    all->hitAudioSource.add(one->source);
}

}  // namespace QProject
