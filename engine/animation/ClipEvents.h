#pragma once

#include <memory>
#include <vector>

#include "engine/animation/AnimationClip.h"

namespace engine {

class SceneObject;

/// How far a clip or state has been played. Times count passes: 1.9 lies near the end of the second one.
struct Progress {
    double time = 0;
    double before = 0;   ///< the time when the last step began
    bool begun = false;  ///< some of it was played, so that events at its start are over
    bool ended = false;  ///< the event by which its action ends has come

    void start(double from);
    void advance(double passes);

    /// The place within its pass, 0 to 1.
    float share(bool loops) const;
};

/// True when the event is the one by which an action ends.
bool ends(const ClipEvent& event, const ClipEvent& ending);

/// Events that are due in one step of one player: gathered first, then delivered, so that a receiver may
/// change whatever is playing.
class ClipEvents {
public:
    /// Adds what was passed in the last step: events of a clip, which may be null, and `others`, whose times
    /// are shares of a pass. Once a pass is through without the `ending`, that event is added too.
    void gather(Progress& played, bool loops, const AnimationClip* clip, const AnimationClip::Events& others,
                const std::shared_ptr<const ClipEvent>& ending);

    /// Calls the operations on the object's components, in order of time.
    void deliver(SceneObject& object);
    /// Forgets what is not delivered yet: the object was switched off or destroyed.
    void drop();

private:
    struct Due {
        std::shared_ptr<const ClipEvent> event;
        double moment;  ///< where it lies in the step, 0 to 1
        bool isMissed;  ///< it should have come by now
    };
    void gather(Progress& played, bool loops, const AnimationClip::Events& events, float length,
                const ClipEvent* ending);
    void insert(Due due);

    std::vector<Due> due_;
    bool isDropped_ = false;
};

}  // namespace engine
