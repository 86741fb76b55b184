#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/math/Vector3.h"
#include "engine/object/Handle.h"

namespace engine {

class SceneObject;
class SoundClip;
class SoundListener;
class SoundSource;

/// What can be heard in a frame: all that a sound device needs to know. A device starts a voice of a new
/// number at its time, and ends one that is no longer listed, unless it has `ended`.
struct SoundVoice {
    std::uint64_t number;
    const SoundClip* clip;
    float time;         ///< in the clip, in seconds
    float volume;       ///< above 0, all things considered
    float pitch;        ///< above 0
    Vector3 direction;  ///< from the listener, in its own axes; zero: from everywhere
    bool loops;
};

struct SoundOptions {
    float volume = 1;
    float delay = 0;        ///< in seconds
    float pitchOffset = 0;  ///< added to the normal pitch of 1
    bool loops = false;
};

/// How the sound card plays.
struct SoundOutput {
    int rate = 0;  ///< samples in a second; 0: as the card likes it
};

class Sounds;

/// What makes the sounds heard: the sound card, or nothing.
class Speaker {
public:
    virtual ~Speaker() = default;
    /// Called in every frame, whether it is drawn or not: the start of a sound is often all of it.
    virtual void follow(const Sounds& sounds) = 0;
};

/// All sounds of the run. It keeps their time itself, so "is it still playing" has the same answer with and
/// without a sound card.
class Sounds {
public:
    Sounds();
    ~Sounds();

    /// Fire and forget; the answer serves to change or stop it, and is none when there is no such sound.
    Handle<SoundSource> play(std::string_view path, const SoundOptions& options = {});
    Handle<SoundSource> play(Handle<SoundClip> clip, const SoundOptions& options = {});
    /// The same at an object, which it follows. When the object goes, the sound finishes at its last place; a
    /// loop ends.
    Handle<SoundSource> playAt(Handle<SceneObject> object, std::string_view path,
                               const SoundOptions& options = {});

    /// Turns all sources of a group up or down, in decibels; 0 leaves them as they are.
    void setGroupVolume(std::string group, float decibels) { groups_.set(std::move(group), decibels); }
    float groupVolume(std::string_view group) const { return groups_.get(group); }

    const std::vector<SoundVoice>& voices() const { return voices_; }
    /// Numbers of those that came to their own end in this frame. A device plays them to the end: it may be
    /// behind, since several frames are counted within a moment.
    const std::vector<std::uint64_t>& ended() const { return ended_; }
    void setSpeaker(Speaker* speaker) { speaker_ = speaker; }

    const SoundOutput& output() const { return output_; }
    /// Ends all sounds, and has the card begin anew: one that was taken away by something else comes back.
    void reset(const SoundOutput& output);
    int resets() const { return resets_; }  ///< so far, for a sound device

    void advance();

private:
    friend class SoundSource;
    friend class SoundListener;

    /// A source that nobody needs to look after.
    struct Loose {
        Handle<SoundSource> source;
        Handle<SceneObject> object;  ///< that it follows
    };

    Handle<SoundSource> start(Handle<SoundClip> clip, Handle<SceneObject> object,
                              const SoundOptions& options);
    void followObjects();
    void listen(const SoundSource& source);

    std::vector<SoundSource*> playing_;  ///< in the order of starting
    std::vector<Loose> loose_;
    std::vector<SoundListener*> listeners_;  ///< the last one counts
    std::vector<SoundVoice> voices_;
    std::vector<std::uint64_t> ended_;
    Speaker* speaker_ = nullptr;
    OrderedMap<std::string, float> groups_;
    Handle<SceneObject> root_;  ///< of the loose ones
    std::int64_t ticks_ = 0;    ///< the clock's, up to which all has played
    std::uint64_t lastVoice_ = 0;
    SoundOutput output_;
    int resets_ = 0;
};

Sounds& sounds();

}  // namespace engine
