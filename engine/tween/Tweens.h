#pragma once

#include <memory>
#include <vector>

#include "engine/base/Random.h"
#include "engine/object/Handle.h"

namespace engine {

class Owner;
class SceneObject;
class TweenRun;

/// All running tweens and delayed calls, in the order of their creation.
class Tweens {
public:
    Tweens();
    ~Tweens();

    /// The tween step of the frame. What is made in it first runs in the next one, so nothing can hang a
    /// frame.
    void advance();

    // For the handles; see Tween.h.
    TweenRun& make(const Owner& target, float seconds);
    TweenRun* find(std::uint64_t number) const;    ///< null when it is over
    TweenRun* record(std::uint64_t number) const;  ///< until the end of the next step it stays after that
    std::uint64_t newShake() { return std::uint64_t(shakes_.nonNegative()) << 16; }

    /// Gives a command to the tweens of a component, or of a scene object and its components; no target: to
    /// all.
    void command(const Object* target, void (TweenRun::*command)()) const;
    bool any(const Object& target) const;

    /// A pool hands the object out again: nothing from its last life may act on it.
    void endLifeOf(const SceneObject& root);

private:
    void forgetEnded();

    using List = std::vector<std::unique_ptr<TweenRun>>;
    List runs_;           ///< by number
    List ended_, spare_;  ///< used again, so that tweens cost no memory of their own
    std::uint64_t lastNumber_ = 0;
    Random shakes_;  ///< never the game's
};

Tweens& tweens();

}  // namespace engine
