#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

/// Base of the components that play clips: Animator, ClipPlayer, SequencePlayer.
class AnimationPlayer : public Component {
public:
    bool unscaledTime = false;  ///< goes on while the game is paused, as screens need it

    void enabled() override;
    void disabled() override;

protected:
    friend class Animation;
    /// One step of animation; 0 seconds advance nothing.
    virtual void advance(float seconds) = 0;
};

/// Runs all players of the session, once in each frame: in the order of their classes' turns, then by age.
class Animation {
public:
    Animation();
    ~Animation();
    void advance();

private:
    friend class AnimationPlayer;
    void settle();

    std::vector<AnimationPlayer*> players_;  ///< null where one was switched off
    std::vector<AnimationPlayer*> added_;    ///< they take part from the next frame on
};

Animation& animation();

}  // namespace engine
