#pragma once

#include "battle/effects/SoundPalette.h"
#include "engine/base/OrderedMap.h"

namespace QProject {

/// The voice that all rippers share.
class RovivuRipperSound : public Component {
public:
    List<Handle<SoundClip>> audioClips;  ///< authored: all that a ripper may play
    std::string mixerGroup = "Zombies";

    /// None for a clip that it doesn't know.
    Handle<SoundSource> Playsound(const Handle<SoundClip>& clip, const Vector3& position,
                                  const SoundStyle& style);
    void StopSound(const Handle<SoundSource>& channel, float fadeDuration);
    void StopSound(const Handle<SoundClip>& clip, float fadeDuration);

    void created() override;

private:
    Handle<SoundPalette> soundPalette;
    OrderedMap<const SoundClip*, std::string> nameMap;  ///< by which the palette knows them
};

}  // namespace QProject
