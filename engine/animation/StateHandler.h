#pragma once

#include "engine/animation/NameId.h"
#include "engine/object/Object.h"

namespace engine {

class Animator;

/// A state at the moment of a question or a call.
struct StateInfo {
    NameId name;
    NameId path;       ///< of "Layer.State"
    float time = 0;    ///< played so far: 1 is one full pass; grows past 1, also when the state doesn't loop
    float length = 0;  ///< of its clip in seconds, without any speed factor
    bool loops = false;

    bool is(NameId asked) const { return asked == name || asked == path; }
};

/// Game code that belongs to one state of a controller. Every animator has its own instance, with the fields
/// that the controller's file gives; what it keeps lives on until the animator gets another controller.
///
/// A class of handlers has a DESCRIBE block and derives from this one first.
class StateHandler : public Object {
public:
    /// A transition to the state has begun, or the animator starts in it.
    virtual void entered(Animator&, const StateInfo&, int /*layer*/) {}
    /// Every frame, also while the state is blended in or out.
    virtual void updated(Animator&, const StateInfo&, int /*layer*/) {}
    /// The state has been blended out. Not told when the object is switched off.
    virtual void exited(Animator&, const StateInfo&, int /*layer*/) {}
};

}  // namespace engine
