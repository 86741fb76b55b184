/*
 * Passes sounds asked for by name to a SoundPalette on the same object, which created() finds or
 * adds and sets up with the clips, the mixer group and the two channel numbers. Until then playing
 * yields no source and stopping does nothing.
 */
#include "zombies/effects/RovivuSoundPalette.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"

namespace QProject {

void RovivuSoundPalette::created() {
    constexpr int kChannels = 40, kPlaying = 30;
    soundPalette = object().getOrAdd<SoundPalette>();
    soundPalette->Init(kChannels, kPlaying, audioClips, mixerGroup);
}

Handle<SoundSource> RovivuSoundPalette::Playsound(std::string_view name, const Vector3& position,
                                                  const SoundStyle& style) {
    return soundPalette ? soundPalette->PlaySoundHandler(name, position, style) : nullptr;
}

void RovivuSoundPalette::StopSound(std::string_view name, float fadeDuration) {
    if (soundPalette) soundPalette->StopSoundHandler(name, fadeDuration);
}

DESCRIBE(RovivuSoundPalette, Component) {
    FIELDS(audioClips, mixerGroup);
}

}  // namespace QProject
