#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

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
    bool forcePlay = false;  ///< a loop, even when the same one plays
    float delay = 0;
};

/// Clips that are played as "Name/clip", or any of them as "Name/Random".
struct SoundCategory {
    std::string Name;
    List<Handle<SoundClip>> Sounds;
};

/// Plays named clips on a fixed number of channels, slower and louder as the game slows down. Outside, a
/// channel is known by its source.
class SoundPalette : public Component {
public:
    List<SoundCategory> _categories;  ///< authored

    /// A second call takes the new clips and keeps the channels.
    void Init(int maxChannels, int maxPlayingSounds, const List<Handle<SoundClip>>& clips,
              const std::string& mixerGroup = {});

    // --- Playing: none when there is no such clip or all channels are taken -------------------------------

    /// Minds the player's setting, and what plays already.
    Handle<SoundSource> PlaySoundHandler(std::string_view path, const Vector3& position,
                                         const SoundStyle& style);
    Handle<SoundSource> PlaySound(std::string_view path, const Vector3& position, const SoundStyle& style,
                                  float minDistance = 1);
    Handle<SoundSource> PlaySound(const Handle<SoundClip>& clip, const Vector3& position,
                                  const SoundStyle& style, float minDistance = 1);

    // --- Stopping -----------------------------------------------------------------------------------------

    /// The first channel that plays the clip; with `checkLoop` the first that loops it.
    void StopSoundHandler(std::string_view path, float fadeDuration, bool checkLoop = true);
    void StopSoundHandler(const Handle<SoundSource>& channel, float fadeDuration);
    void FadeOutAllPlayingClips(float fadeDuration);

    // --- Questions: what fades out no longer counts -------------------------------------------------------

    Handle<SoundSource> IsSoundPlaying(std::string_view path, bool checkLoop = false) const;
    Handle<SoundSource> IsLoopSoundPlaying(std::string_view path) const { return IsSoundPlaying(path, true); }
    int GetPlayingClipCount(std::string_view path) const;  ///< without loops
    float GetPitchByTimeScale(float timeScale, float basePitch) const {
        return timeScale / _baseTimeScale * basePitch;
    }

    // --- The game's other sounds --------------------------------------------------------------------------

    /// Silences all other effects, at most for as long as it is enabled. The player's setting stays as it is.
    void TurnOffGlobalSoundHandler(bool off);
    void OnSoundConfigChange();

    void enabled() override;
    void frame() override;
    void disabled() override { TurnOffGlobalSoundHandler(false); }

private:
    struct AudioChannel {
        int Index = 0;
        Handle<SoundSource> Source;
        float BaseVolume = 1, BasePitch = 1;
        Tween fade;
        bool isFadingOut = false;

        bool IsPlaying() const;
        bool IsLoop() const;
        std::string_view ClipName() const;
        void Stop();
    };
    struct SoundPath {
        std::string Category, Clip;
    };

    void Register(const SoundCategory& category);
    std::optional<SoundPath> GetSoundPath(std::string_view path) const;
    static bool Matches(const AudioChannel& channel, const std::optional<SoundPath>& path);
    bool MayBeHeard() const;
    void FadeOut(AudioChannel& channel, float duration);
    void OnTimeScaleChange(float timeScale);

    std::string _mixerGroup;                                 ///< of all channels; empty: none
    OrderedMap<std::string, Handle<SoundClip>> _soundTable;  ///< by path
    OrderedMap<std::string, SoundCategory> _categoryTable;
    bool _isEnableSoundEffect = true;  ///< it could be heard in the last frame
    bool _isTurnOffGlobalSound = false;
    float _lastTimeScale = 1, _baseTimeScale = 1;
    List<AudioChannel> _channels;
    int _maxPlayingSounds = 15;  ///< one more of a clip is refused when more than so many play
    int _maxChannels = 5;
};

}  // namespace QProject
