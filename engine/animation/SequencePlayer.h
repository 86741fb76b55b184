#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipEvents.h"
#include "engine/animation/Rig.h"
#include "engine/base/Event.h"
#include "engine/base/List.h"

namespace engine {

/// Shows an object during a stretch of a sequence and hides it otherwise.
struct SequenceSwitch {
    Handle<SceneObject> object;
    float from = 0;  ///< seconds; both ends belong to it
    float to = 0;
};

/// Plays a clip on an object and what hangs below it.
struct SequenceClip {
    Handle<SceneObject> object;
    Handle<AnimationClip> clip;
    float from = 0;       ///< seconds
    float length = 0;     ///< 0: until the clip has been played once
    float clipStart = 0;  ///< seconds into the clip at which it begins
    float speed = 1;
};

/// Calls a named operation. Sounds, particle systems and animators are started by theirs.
struct SequenceCall {
    Handle<SceneObject> object;
    std::string operation;
    Value argument;
    float time = 0;  ///< seconds
};

/// Plays an authored sequence: a cut-scene, the opening of a box.
class SequencePlayer final : public AnimationPlayer {
public:
    List<SequenceSwitch> switches;
    List<SequenceClip> clips;
    List<SequenceCall> calls;
    float length = 0;             ///< seconds; it lasts at least to the end of its last part
    bool playsOnCreation = true;  ///< starts with its object's first frame, unless this was cleared by then
    float speed = 1;

    Event<SequencePlayer&> began;
    /// At the end, or when it is stopped before.
    Event<SequencePlayer&> stopped;

    /// From the start, also while it plays.
    void play();
    /// Leaves everything as it is.
    void stop();
    bool isPlaying() const { return isPlaying_; }
    float time() const { return time_; }  ///< seconds; at the end it stays at the duration
    float duration() const;

    /// Goes back to time 0 with a speed of 1 and looks for all objects anew.
    void rebuild();
    /// Puts everything that it animates back to how it was before the first play.
    void restore();

    void started() override;

protected:
    void advance(float seconds) override;
    void deactivated() override { stop(); }

private:
    /// A clip of the list with the objects that it moves.
    struct Track {
        Handle<SceneObject> object;
        Handle<AnimationClip> clip;
        Rig rig;
        Progress progress;
        std::vector<KeyPlace> places;
        ClipEvents events;
    };
    /// A switched object, as it was before the first play.
    struct Switched {
        Handle<SceneObject> object;
        bool wasActive;
    };

    void bind();
    void showObjects();
    void advanceClip(int number, float before);
    void makeCalls(float before);

    std::vector<std::shared_ptr<Track>> tracks_;  ///< one for each clip; none before the first play
    std::vector<Switched> switched_;
    float time_ = 0;
    bool isPlaying_ = false;
    bool hasBegun_ = false;  ///< some time has passed, so calls at time 0 are over
    int plays_ = 0;
};

}  // namespace engine
