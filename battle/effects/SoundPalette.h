#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class SoundClip;
class SoundSource;
}  // namespace engine

namespace QProject {

/// How a sound is played.
struct SoundStyle {
    float pitch = 1;
    bool loop = false;
    float fadeDuration = 0;  ///< seconds until it has its volume
    float volume = 1;
    int priority = 128;
    bool forcePlay = false;  ///< even when too many play
    float delay = 0;
};

/// Plays named clips on a fixed number of channels.
class SoundPalette : public Component {
public:
    void Init(int /*maxChannels*/, int /*maxPlayingSounds*/, const List<Handle<SoundClip>>& /*clips*/) {
        UNBUILT("SoundPalette.Init");
    }
    /// None when all channels are taken.
    Handle<SoundSource> PlaySoundHandler(std::string_view /*name*/, const Vector3& /*position*/,
                                         const SoundStyle& /*style*/) {
        UNBUILT("SoundPalette.PlaySoundHandler");
        return {};
    }
    void StopSoundHandler(std::string_view /*name*/, float /*fadeDuration*/) {
        UNBUILT("SoundPalette.StopSoundHandler");
    }
};

}  // namespace QProject
