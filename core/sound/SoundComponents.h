#pragma once

#include "core/sound/SoundEvents.h"
#include "engine/object/Component.h"

namespace engine {
class SoundSource;
}

namespace QProject {

enum class EffectID : std::int32_t;
enum class AudioType : std::int32_t { Bg = 0, Effect = 1 };

// For sound sources that stand in scenes.

/// Keeps its source as the player's switches say, and silent while the battle is paused.
class SoundItemComponent : public Component {
public:
    AudioType _type = AudioType::Bg;

    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;

    void Dispatch(SoundChangeEvent& evt);
    void DispatchStopSound(StopSoundEvent& evt);

private:
    Handle<SoundSource> _audio;
};

/// Has its source on only while the player wants sound effects; it asks whenever it is shown.
class SoundFxController : public Component {
public:
    Handle<SoundSource> audioSource;  ///< that of its own object unless set

    void enabled() override;
};

/// Plays one sound when a clip or a button tells it to.
class SoundTrigger : public Component {
public:
    EffectID effectID{};

    void PlaySound();
};

}  // namespace QProject
