/*
 * Plays and stops clips through one SoundPalette on its own object. The palette is addressed by
 * name while callers hold clips, so created() notes each clip's name under its address and the
 * later calls look it up there.
 */
#include "zombies/bosses/rippers/RovivuRipperSound.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundClip.h"

namespace QProject {

void RovivuRipperSound::created() {
    constexpr int kChannels = 40, kPlaying = 30;
    soundPalette = object().getOrAdd<SoundPalette>();
    soundPalette->Init(kChannels, kPlaying, audioClips, mixerGroup);
    for (const Handle<SoundClip>& clip : audioClips) {
        // Empty slots of the authored list are passed over, as they have no name to read.
        if (clip) nameMap.set(clip.get(), clip->name());
    }
}

Handle<SoundSource> RovivuRipperSound::Playsound(const Handle<SoundClip>& clip, const Vector3& position,
                                                 const SoundStyle& style) {
    const std::string* name = nameMap.find(clip.get());
    // The name is read only after both tests, so an unknown clip ends in nullptr.
    return soundPalette && name ? soundPalette->PlaySoundHandler(*name, position, style) : nullptr;
}

void RovivuRipperSound::StopSound(const Handle<SoundSource>& channel, float fadeDuration) {
    if (soundPalette) soundPalette->StopSoundHandler(channel, fadeDuration);
}

void RovivuRipperSound::StopSound(const Handle<SoundClip>& clip, float fadeDuration) {
    const std::string* name = nameMap.find(clip.get());
    if (soundPalette && name) soundPalette->StopSoundHandler(*name, fadeDuration);
}

DESCRIBE(RovivuRipperSound, Component) {
    FIELDS(audioClips, mixerGroup);
}

}  // namespace QProject
