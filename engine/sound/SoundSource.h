#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Component.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/// Plays one clip at a time, at the place of its object or everywhere the same. Time runs on whatever the
/// time scale is, and also while nothing can be heard.
class SoundSource : public Component {
public:
    /// Another clip ends what is playing.
    void setClip(Handle<SoundClip> clip);
    Handle<SoundClip> clip() const { return clip_; }
    void setVolume(float volume);  ///< above 1 counts as 1
    float volume() const { return volume_; }
    void setPitch(float pitch);  ///< speed of playing; 0 stands still
    float pitch() const { return pitch_; }

    bool loops = false;
    bool isMuted = false;
    bool isSpatial = false;     ///< else it sounds the same everywhere
    float nearDistance = 1;     ///< up to here a spatial sound has its full volume ...
    float farDistance = 500;    ///< ... and from here on there is silence
    std::string group;          ///< of sounds that are turned up and down together
    bool playsAtStart = false;  ///< whenever it is enabled

    /// From the beginning, also when it plays already; a paused one goes on.
    void play();
    void playFrom(float time);  ///< in seconds; beyond the clip's end it begins anew
    /// It counts as playing while it waits. A second request replaces the first.
    void playAfter(float seconds);
    /// A clip over whatever is playing, as often as you like.
    void playOnce(Handle<SoundClip> clip, float volume = 1);

    // Harmless at any time.
    void pause();
    void resume();
    void stop();

    bool isPlaying() const { return isOn_ && !isPaused_; }
    float time() const { return time_; }  ///< in the clip, in seconds
    void setTime(float time);             ///< jumps there

    void enabled() override;
    void disabled() override;

private:
    friend class Sounds;
    void begin(float time, float delay);
    bool advance(std::int64_t ticks);  ///< false at the end

    Handle<SoundClip> clip_;
    float volume_ = 1;
    float pitch_ = 1;
    bool isOn_ = false;  ///< playing, waiting to, or paused in it
    bool isPaused_ = false;
    bool isNew_ = false;       ///< begun in this frame
    std::int64_t delay_ = 0;   ///< ticks until it starts
    float time_ = 0;           ///< in the clip
    std::uint64_t voice_ = 0;  ///< its present number; a jump gives another
};

/// The ears. Of several the one enabled last counts; without any there is silence.
class SoundListener : public Component {
public:
    void enabled() override;
    void disabled() override;
};

}  // namespace engine
