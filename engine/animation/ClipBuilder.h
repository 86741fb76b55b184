#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"

namespace engine {

/// A value at a time in seconds.
template <class T>
struct ClipKey {
    float time = 0;
    T value{};
};

/// Makes clips in code:
///
///     ClipBuilder nod("Nod");
///     nod.rotation("Spine/Head", {{0, {0, 0, 0}}, {0.2f, {25, 0, 0}}, {0.5f, {0, 0, 0}}});
///     nod.event(0.2f, "OnNod");
///     std::unique_ptr<AnimationClip> clip = nod.make();
///
/// Between keys values go in a straight line, or in a smooth one for curves that are added after `smooth()`.
/// Keys may come in any order; of two at one time the later one is jumped to. A time or value that is no
/// number, or too large, throws ArgumentError.
class ClipBuilder {
public:
    explicit ClipBuilder(std::string name);

    /// Without it a clip lasts up to its last key or event.
    ClipBuilder& length(float seconds);
    ClipBuilder& wrap(WrapMode wrap);
    ClipBuilder& smooth(bool smooth = true);

    // The path leads from the player's object to the one that moves; the empty path means the player's own.
    ClipBuilder& position(std::string path, const std::vector<ClipKey<Vector3>>& keys);
    /// From angles in degrees. They are turned through as written: from 0 to 360 is a whole turn.
    ClipBuilder& rotation(std::string path, const std::vector<ClipKey<Vector3>>& keys);
    /// From quaternions, always in straight lines.
    ClipBuilder& orientation(std::string path, const std::vector<ClipKey<Quaternion>>& keys);
    ClipBuilder& scale(std::string path, const std::vector<ClipKey<Vector3>>& keys);

    /// Flags: "active" for the object itself, "Image.enabled" for one of its components, or any declared
    /// flag.
    ClipBuilder& flag(std::string path, std::string property, const std::vector<ClipKey<bool>>& keys);
    /// A declared field of a component, "Image.color", or one part of it, "Image.color.a". Each value has as
    /// many numbers as the field, up to four.
    ClipBuilder& value(std::string path, std::string property, const std::vector<ClipKey<float>>& keys);
    ClipBuilder& value(std::string path, std::string property,
                       const std::vector<ClipKey<std::vector<float>>>& keys);

    /// How the clip carries its object along, for players with root motion.
    ClipBuilder& travel(const std::vector<ClipKey<Vector3>>& positions);
    ClipBuilder& travelTurn(const std::vector<ClipKey<Vector3>>& angles);
    ClipBuilder& travelOrientation(const std::vector<ClipKey<Quaternion>>& rotations);

    ClipBuilder& event(float time, std::string operation, Value argument = {});
    /// Names the event by which the clip's action ends; see AnimationClip::ending.
    ClipBuilder& ends(std::string operation, Value argument = {});

    std::unique_ptr<AnimationClip> make();

private:
    struct Keys;
    template <class T>
    static Keys keysOf(const std::vector<ClipKey<T>>& keys);
    ClipMotion::Curve angleCurve(const std::vector<ClipKey<Vector3>>& keys);
    ClipMotion::Curve turnCurve(Keys keys);
    ClipMotion::Curve add(Keys keys);
    ClipMotion::Bone& bone(std::string path);
    ClipBuilder& property(std::string path, std::string name, Keys keys, bool steps);

    std::string name_;
    float length_ = -1;  ///< below 0: not given
    float lastTime_ = 0;
    WrapMode wrap_ = WrapMode::Default;
    bool smooth_ = false;
    ClipMotion motion_;
    std::vector<ClipEvent> events_;
    std::unique_ptr<ClipEvent> ending_;
};

}  // namespace engine
