/*
 * Works out the value of a tween at a given moment and hands it to the setter. begin() has to come
 * first: it reads the start value, settles the goal and prepares what the chosen way needs, such
 * as the axis of a turn, the number of swings or the measured path. write() then eases the time,
 * has valueAt() find the value, and mixes in the present one where parts are added or left alone.
 * As the value follows from the moment alone, moments can be written backwards or again.
 */
#include "engine/tween/TweenMotion.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/math/Quaternion.h"

namespace engine {

namespace {

TweenParts between(const TweenParts& from, const TweenParts& to, double share) {
    // The very ends are exact, whatever the numbers between round to.
    if (share == 0) return from;
    if (share == 1) return to;
    TweenParts parts;
    for (std::size_t i = 0; i < parts.size(); ++i) parts[i] = from[i] + (to[i] - from[i]) * share;
    return parts;
}

/// A smooth curve through four points, between the middle two.
Vector3 catmullRom(const Vector3& a, const Vector3& b, const Vector3& c, const Vector3& d, float t) {
    const Vector3 bend = 2 * a - 5 * b + 4 * c - d;
    const Vector3 twist = 3 * (b - c) + d - a;
    return b + 0.5f * t * (c - a + t * (bend + t * twist));
}

}  // namespace

// The result is not clamped: a curve that rises above 1 carries a straight motion past its goal,
// while swings and paths stop at their ends.
double TweenMotion::eased(double part) const {
    const float time = static_cast<float>(part);
    return curve.empty() ? ease(easing, time, overshoot) : curve.evaluate(time);
}

void TweenMotion::begin(double seconds) {
    if (!get) return;
    start_ = written_ = from ? *from : get();
    end_ = findGoal ? findGoal() : goal;
    if (way == Way::Turn) {
        const Quaternion first = fromParts<Quaternion>(start_);
        Quaternion turn = fromParts<Quaternion>(end_);
        if (isRelative) {
            end_ = toParts((first * turn).normalized());
        } else {
            // What is left to turn from the start, so that first * turn gives the goal.
            turn = first.inverse() * turn;
        }
        if (turn.w < 0) turn = {-turn.x, -turn.y, -turn.z, -turn.w};  // the same turn on the shorter way
        turnAxis_ = {turn.x, turn.y, turn.z};
        // With w at 0 or above the angle lies between 0 and 180 degrees. A w of -0.5 would have
        // given 240; with the signs changed it gives 120.
        turnAngle_ = 2 * std::atan2(turnAxis_.length(), turn.w) * kDegreesPerRadian;
        return;
    }
    for (std::size_t i = 0; i < end_.size(); ++i) {
        // NaN marks a part to leave alone. It takes the start value as its goal, which keeps NaN
        // out of the sums that follow.
        keeps_[i] = std::isnan(end_[i]);
        if (keeps_[i])
            end_[i] = start_[i];
        else if (isRelative)
            end_[i] += start_[i];
    }
    if (way == Way::Path) layPath();
    constexpr double kShortestSwing = 0.05;  // three frames: shorter ones cannot be seen
    // 0.32 seconds have room for 6 swings, fewer if vibrations + 2 is less. Two are the minimum,
    // one out and one back, and turningPoint() divides by swings_ - 1. Negative vibrations would
    // put the upper bound below the lower one, which std::clamp does not allow.
    swings_ = std::clamp(static_cast<int>(seconds / kShortestSwing), 2, vibrations + 2);
}

void TweenMotion::write(double part, double passes) {
    if (!set) return;
    TweenParts value = valueAt(eased(part), passes);
    const bool readsPresent = isAdding || keeps_ != std::array<bool, 4>{};
    const TweenParts present = readsPresent ? get() : TweenParts{};
    // Keeps the computed value, before the loop below mixes the present one into it.
    const TweenParts before = std::exchange(written_, value);
    for (std::size_t i = 0; i < value.size(); ++i) {
        // Adds just the step since the last write, so that other changes to the same value
        // survive: a computed 2 followed by 5 turns a present 10 into 13.
        if (isAdding) value[i] = present[i] + (value[i] - before[i]);
        if (keeps_[i]) value[i] = present[i];
    }
    set(value);
}

// Sets the start value at once, and begin() later starts from it. NaN parts are filled from the
// present value, so `from` is whole by then. Both get and set are needed here.
void TweenMotion::writeFrom(const TweenParts& value) {
    from = value;
    const TweenParts present = get();
    for (std::size_t i = 0; i < value.size(); ++i) {
        if (std::isnan(value[i])) (*from)[i] = present[i];
    }
    set(*from);
}

TweenParts TweenMotion::valueAt(double share, double passes) const {
    switch (way) {
        case Way::Straight: {
            TweenParts value = between(start_, end_, passes + share);
            // A parabola on y: nothing at both ends, the full height at share 0.5 and three
            // quarters of it at 0.25.
            value[1] += height * 4 * share * (1 - share);
            return value;
        }
        case Way::Turn: {
            if (passes + share == 0 || passes + share == 1) return share == 0 ? start_ : end_;
            // Passes that add keep turning about the same axis: at 90 degrees a pass, the middle
            // of the third stands at 225.
            const float angle = static_cast<float>(turnAngle_ * (passes + share));
            return toParts(fromParts<Quaternion>(start_) * Quaternion::angleAxis(angle, turnAxis_));
        }
        case Way::Kick:
        case Way::Shake:
            return swing(share);
        case Way::Path:
            return pathPoint(share);
    }
    return start_;
}

// --- Kicks and shakes -------------------------------------------------------------------------------------

/// They swing from one turning point to the next; before the first and at the last stands the start value.
TweenParts TweenMotion::swing(double share) const {
    const double place = clamp01(share) * swings_;
    // At share 1 the place equals swings_; the limit keeps it in the last swing with t = 1, which
    // is the final turning point.
    const int number = std::min(static_cast<int>(place), swings_ - 1);
    const double t = place - number;
    // The smooth step has no speed at t = 0 and t = 1, so the motion comes to rest at the turning
    // points.
    TweenParts value = between(turningPoint(number), turningPoint(number + 1), t * t * (3 - 2 * t));
    for (std::size_t i = 0; i < value.size(); ++i) value[i] += start_[i];
    return value;
}

TweenParts TweenMotion::turningPoint(int number) const {
    if (number == 0 || number == swings_) return {};
    TweenParts reach = end_;
    // With 6 swings the points 1 to 5 keep 1, 0.8, 0.6, 0.4 and 0.2 of the strength.
    const double left = fadesOut ? 1 - double(number - 1) / (swings_ - 1) : 1;
    for (double& part : reach) part *= left;

    const bool isFarSide = number % 2 == 0;
    if (way == Way::Kick) {
        // Even points lie on the other side of the start: strength 10, 0.8 left and elasticity 0.5
        // give -4. An elasticity of 0 never crosses the start.
        for (double& part : reach) part *= isFarSide ? -elasticity : 1;
        return reach;
    }
    // Each direction comes from its own number alone, so a shake can be played backwards and again.
    Random random(seed + std::uint64_t(number));
    constexpr float kMiddle = 45;  // both axes take part
    // Drawn before the rise; changing the order would give the same seed other directions.
    const float heading = (kMiddle + random.range(-randomness, randomness)) * kRadiansPerDegree;
    const float rise = random.range(-randomness, randomness) * kRadiansPerDegree;
    const double side = isFarSide ? -1 : 1;
    reach[0] *= side * std::cos(rise) * std::cos(heading);
    reach[1] *= side * std::cos(rise) * std::sin(heading);
    reach[2] *= side * std::sin(rise);
    return reach;
}

// --- Paths ------------------------------------------------------------------------------------------------

void TweenMotion::layPath() {
    std::vector<Vector3> stops{fromParts<Vector3>(start_)};
    stops.insert(stops.end(), points.begin(), points.end());

    path_ = {stops.front()};
    constexpr int kPieces = 10;  // for each stretch of a smooth path
    const int last = static_cast<int>(stops.size()) - 1;
    const auto stop = [&](int number) {  // the path runs straight on beyond its ends
        // Stops at 0 and 10 get -10 and 20 as outer neighbours. stops[1] exists, as the loop below
        // runs only with two stops or more.
        if (number < 0) return 2 * stops[0] - stops[1];
        if (number > last) return 2 * stops[std::size_t(last)] - stops[std::size_t(last) - 1];
        return stops[std::size_t(number)];
    };
    for (int i = 0; i < last; ++i) {
        for (int piece = 1; isSmooth && piece < kPieces; ++piece) {
            path_.push_back(
                catmullRom(stop(i - 1), stop(i), stop(i + 1), stop(i + 2), float(piece) / kPieces));
        }
        // The stop itself is added, not a computed point, so the path meets it exactly.
        path_.push_back(stop(i + 1));
    }
    lengths_ = {0};
    for (std::size_t i = 1; i < path_.size(); ++i) {
        lengths_.push_back(lengths_.back() + distance(path_[i - 1], path_[i]));
    }
}

TweenParts TweenMotion::pathPoint(double share) const {
    if (share >= 1) return toParts(path_.back());
    const float way = static_cast<float>(std::max(share, 0.0)) * lengths_.back();
    // Finds the first length beyond the way, so speed is even along the path. Lengths 0, 3, 5 and
    // share 0.8 give way 4, halfway through the second piece. lengths_ begins with 0, so there is
    // a point before it, and the divisor is above 0 even where stops coincide.
    const auto next = std::ranges::upper_bound(lengths_, way);
    // Reached when the path has no length.
    if (next == lengths_.end()) return toParts(path_.back());
    const std::size_t i = std::size_t(next - lengths_.begin());
    return toParts(mix(path_[i - 1], path_[i], (way - lengths_[i - 1]) / (*next - lengths_[i - 1])));
}

}  // namespace engine
