#pragma once

#include <optional>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {

/// What a tween changes, and on which way it goes from the start value to the goal.
class TweenMotion {
public:
    enum class Way : std::uint8_t {
        Straight,
        Turn,  ///< the parts are a rotation
        Kick,
        Shake,
        Path,  ///< through `points`
    };

    TweenGetter get;  ///< none: there is no value
    TweenSetter set;
    TweenParts goal{};     ///< kSame parts are left alone; the strength of kicks and shakes
    TweenGetter findGoal;  ///< for a goal that is only known at the start
    std::optional<TweenParts> from;
    bool isRelative = false;
    bool isAdding = false;

    Way way = Way::Straight;
    float height = 0;  ///< of a jump
    int vibrations = 0;
    float elasticity = 1;
    float randomness = 0;
    bool fadesOut = true;
    std::uint64_t seed = 0;  ///< of a shake's directions
    std::vector<Vector3> points;
    bool isSmooth = true;

    Easing easing = Easing::OutQuad;
    float overshoot = 0;
    Curve curve;  ///< in place of the easing when it has keys

    /// Reads the start value and works out the goal.
    void begin(double seconds);
    /// Writes the value for a part of the time, 0 to 1. `passes`: how many went before that this one adds to.
    void write(double part, double passes);
    void writeFrom(const TweenParts& value);

private:
    double eased(double part) const;
    TweenParts valueAt(double share, double passes) const;
    TweenParts swing(double share) const;
    TweenParts turningPoint(int number) const;
    void layPath();
    TweenParts pathPoint(double share) const;

    TweenParts start_{}, end_{};
    std::array<bool, 4> keeps_{};  ///< parts that are left alone
    TweenParts written_{};         ///< last value, for adding ones
    Vector3 turnAxis_;
    double turnAngle_ = 0;
    int swings_ = 0;
    std::vector<Vector3> path_;   ///< straight pieces
    std::vector<float> lengths_;  ///< from the start to the end of each piece
};

}  // namespace engine
