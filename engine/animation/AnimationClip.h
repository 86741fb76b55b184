#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/ClipMotion.h"
#include "engine/assets/Asset.h"
#include "engine/object/Value.h"

namespace engine {

/// What follows when a clip has been played once.
enum class WrapMode : std::uint8_t {
    Default,  ///< what the clip says; for a clip itself the same as Once
    Once,
    Loop,
};

/// A call of a named operation at a time of a clip. It reaches the components on the player's own object.
struct ClipEvent {
    float time = 0;  ///< seconds from the start; outside the clip it counts as its nearer end
    std::string operation;
    Value argument;
};

/// Curves over time for bones, flags, colours and numbers below an object, with events. Made by a ClipBuilder
/// or read from a file.
class AnimationClip final : public Asset {
public:
    using Events = std::vector<std::shared_ptr<const ClipEvent>>;

    AnimationClip(std::string name, float length, std::shared_ptr<const ClipMotion> motion);

    /// A clip of its own: events and wrap mode changed on it leave this one alone.
    std::unique_ptr<AnimationClip> copy() const;

    float length() const { return length_; }  ///< seconds
    WrapMode wrap() const { return wrap_; }
    void setWrap(WrapMode wrap) { wrap_ = wrap; }

    /// In order of time. An added one is delivered by every player that shares the clip.
    const Events& events() const { return events_; }
    void addEvent(float time, std::string operation, Value argument = {});

    /// The event by which the clip's action ends. When the clip runs out without it, it is raised all the
    /// same, so that whoever waits for it is never stuck. Null for a clip that nothing waits for.
    const std::shared_ptr<const ClipEvent>& ending() const { return ending_; }
    void setEnding(std::string operation, Value argument = {});

    /// How fast the clip carries its object along, in the object's own axes.
    Vector3 averageSpeed() const;

    const ClipMotion& motion() const { return *motion_; }

private:
    float length_;
    WrapMode wrap_ = WrapMode::Default;
    Events events_;
    std::shared_ptr<const ClipEvent> ending_;
    std::shared_ptr<const ClipMotion> motion_;
};

/// What the content check has to say against a clip; empty when it is sound.
std::vector<std::string> problemsOf(const AnimationClip& clip);

}  // namespace engine
