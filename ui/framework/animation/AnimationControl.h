#pragma once

#include <cstdint>

#include "engine/base/Event.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"

namespace Wrenkit::UI {

/// Something whose end can be waited for.
class IAnimationWait {
public:
    virtual ~IAnimationWait() = default;
    virtual bool IsStop() const = 0;
    virtual bool IsPlaying() const = 0;
    virtual bool IsFinish() const = 0;
};

/// An animation of the screens. All of them run on real time, whatever the game's time scale.
class IAnimationControl : public IAnimationWait {
public:
    engine::Event<IAnimationControl&> OnPlay;
    engine::Event<IAnimationControl&> OnFinish;

    virtual void Play() = 0;
    virtual void Stop() = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    virtual void SetInverseMode(bool inverse) = 0;  ///< from the end to the start
    virtual void SetLoopMode(bool loop) = 0;
    virtual bool IsInverseSupport() const = 0;
    virtual bool IsPauseSupport() const = 0;
    virtual bool IsLoopSupport() const = 0;
    virtual void Update() = 0;  ///< every frame
};

/// Plays a group of animations, and says when all of them are over.
///
/// `OnFinish` runs in every frame in which the group is at its end: who wants to hear it once removes itself.
class AnimationControl : public engine::Component, public IAnimationControl {
public:
    using Child = engine::Shared<IAnimationControl>;

    /// It takes over inverse and loop mode.
    Child Add(Child animation, bool play = false);
    void Remove(const Child& animation) { listAnimation.remove(animation); }

    /// `OnPlay` comes first, in which authored animations are added.
    void Play() override;
    void Stop() override;
    void Pause() override;
    void Resume() override;
    void SetInverseMode(bool inverse) override;
    void SetLoopMode(bool loop) override;
    /// Drops all animations and whoever waits for their end. Those who wait for a running one are told first:
    /// they may hold the input.
    void ResetAll();

    bool IsStop() const override { return !IsPlaying(); }
    bool IsPlaying() const override;  ///< any of them does
    bool IsFinish() const override;   ///< all of them have
    bool IsInverseSupport() const override { return true; }
    bool IsPauseSupport() const override { return true; }
    bool IsLoopSupport() const override { return true; }
    void Update() override;

    void frame() override { Update(); }

private:
    engine::List<Child> listAnimation;
    bool inverseMode = false;
    bool loopMode = false;
};

enum class AnimationWaitState : std::int32_t { Stop = 0, Playing = 1, Finish = 2 };

/// A wait that its owner moves on by hand.
class AnimationWait : public IAnimationWait {
public:
    void SetState(AnimationWaitState value) { state = value; }
    bool IsStop() const override { return state == AnimationWaitState::Stop; }
    bool IsPlaying() const override { return state == AnimationWaitState::Playing; }
    bool IsFinish() const override { return state == AnimationWaitState::Finish; }

private:
    AnimationWaitState state = AnimationWaitState::Stop;
};

/// Several waits as one.
class MultiAnimationWait : public IAnimationWait {
public:
    void Add(engine::Shared<IAnimationWait> wait);  ///< none is ignored
    void Clear() { listAnimation.clear(); }
    bool IsStop() const override;     ///< all of them
    bool IsPlaying() const override;  ///< any of them
    bool IsFinish() const override;   ///< all of them

private:
    engine::List<engine::Shared<IAnimationWait>> listAnimation;
};

}  // namespace Wrenkit::UI
