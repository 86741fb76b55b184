/*
 * Ties sound sources placed in scenes to the sound switches. SoundItemComponent reads the switches
 * when enabled and then follows the events of GameDirector until disabled. SoundFxController only
 * reads them when enabled, and SoundTrigger just starts a sound.
 */
#include "core/sound/SoundComponents.h"

#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundState.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(AudioType, Bg, Effect);

void SoundItemComponent::created() {
    _audio = object().component<SoundSource>();
}

void SoundItemComponent::enabled() {
    // Changes made while it was disabled were missed, so the mute is worked out anew.
    if (_audio) _audio->isMuted = !(_type == AudioType::Effect ? IsSoundEffectOn() : IsSoundBGOn());
    GameDirector::Events().AddEventHandler<&SoundItemComponent::Dispatch>(this);
    GameDirector::Events().AddEventHandler<&SoundItemComponent::DispatchStopSound>(this);
}

void SoundItemComponent::disabled() {
    GameDirector::Events().RemoveEventHandler<&SoundItemComponent::Dispatch>(this);
    GameDirector::Events().RemoveEventHandler<&SoundItemComponent::DispatchStopSound>(this);
}

void SoundItemComponent::destroyed() {
    log::info(object().name());
}

void SoundItemComponent::Dispatch(SoundChangeEvent& evt) {
    const bool isOn = _type == AudioType::Effect ? evt.SoundEffect : evt.SoundBg;
    // A resume with this kind off changes nothing. The same event without `Resume` mutes the
    // source.
    if (!_audio || (evt.Resume && !isOn)) return;
    _audio->isMuted = !isOn;
    if (isOn) _audio->play();
}

void SoundItemComponent::DispatchStopSound(StopSoundEvent& /*evt*/) {
    // Both kinds fall silent, and stay so until a later change event or the next enabling.
    if (_audio) _audio->isMuted = true;
}

void SoundFxController::enabled() {
    if (!audioSource) audioSource = object().component<SoundSource>();
    if (audioSource) audioSource->setEnabled(IsSoundEffectOn());
}

void SoundTrigger::PlaySound() {
    SoundManager::PlayAudio2D(effectID);
}

DESCRIBE(SoundItemComponent, Component) {
    FIELDS(_type);
}
DESCRIBE(SoundFxController, Component) {
    FIELDS(audioSource);
}
DESCRIBE(SoundTrigger, Component) {
    FIELDS(effectID);
    OPERATIONS(PlaySound);
}

}  // namespace QProject
