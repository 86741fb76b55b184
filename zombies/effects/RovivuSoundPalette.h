/*
 * Gives named sounds to its callers through a SoundPalette on the same object; the clips and the
 * mixer group must be set before created() hands them over.
 */
#pragma once

#include "battle/effects/SoundPalette.h"

namespace QProject {

/// The voice of a boss.
class RovivuSoundPalette : public Component {
public:
    List<Handle<SoundClip>> audioClips;  ///< authored
    std::string mixerGroup = "Zombies";

    Handle<SoundSource> Playsound(std::string_view name, const Vector3& position, const SoundStyle& style);
    void StopSound(std::string_view name, float fadeDuration);

    void created() override;

private:
    Handle<SoundPalette> soundPalette;
};

}  // namespace QProject
