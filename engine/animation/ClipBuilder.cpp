/*
 * Gathers the keys of a clip's curves and turns them into one motion made of straight pieces. Keys
 * are checked, sorted by time and flattened to plain floats; then they are smoothed if asked,
 * angles are cut finer and made into quaternions, and add() stores the result and returns where it
 * lies. Quaternion keys are neither smoothed nor cut. The order of calls matters: smooth() affects
 * only the curves given after it. make() copies what has been gathered, so curves added later do
 * not reach a finished clip.
 */
#include "engine/animation/ClipBuilder.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"

namespace engine {

namespace {

constexpr float kLongestClip = 3600;  // seconds; anything above is a slip
constexpr float kLargestValue = 1e9f;

// A smooth curve is kept as short straight pieces, so that playing has one kind of curve only.
constexpr float kSmoothPiecesPerSecond = 30;
constexpr int kMostSmoothPieces = 32;

// Rotations are blended the shorter way, so a large turn needs keys on its way.
constexpr float kDegreesPerPiece = 45;
constexpr int kMostTurnPieces = 256;

// The negated comparison lets NaN fail too. Small negative times move to the start: -0.5 gives 0,
// while -4000 throws.
float checkedTime(float time) {
    if (!(std::abs(time) <= kLongestClip)) throw ArgumentError("a time in a clip is no number of seconds");
    return std::max(time, 0.0f);
}

void append(std::vector<float>& values, const Vector3& value) {
    values.insert(values.end(), {value.x, value.y, value.z});
}
void append(std::vector<float>& values, const Quaternion& value) {
    values.insert(values.end(), {value.x, value.y, value.z, value.w});
}
void append(std::vector<float>& values, float value) {
    values.push_back(value);
}
void append(std::vector<float>& values, bool value) {
    values.push_back(value ? 1.0f : 0.0f);
}
void append(std::vector<float>& values, const std::vector<float>& value) {
    values.insert(values.end(), value.begin(), value.end());
}

}  // namespace

/// Keys while a curve is being made: `width` numbers for each time.
struct ClipBuilder::Keys {
    int width = 1;
    std::vector<float> times;
    std::vector<float> values;

    int count() const { return static_cast<int>(times.size()); }
    const float* at(int key) const { return values.data() + key * width; }
    void add(float time, const float* value) {
        times.push_back(time);
        values.insert(values.end(), value, value + width);
    }

    /// The curve through the same keys, cut into `pieces(key)` straight ones after each key. `between` gives
    /// one number on the way from a key to the next.
    template <class Pieces, class Between>
    Keys cut(Pieces pieces, Between between) const {
        // A gap of n pieces gets n - 1 new keys: 4 pieces add keys at 1/4, 1/2 and 3/4 of it. The
        // last key has no gap after it and is added on its own, so there must be at least one key.
        Keys result{width, {}, {}};
        std::vector<float> value(std::size_t(width), 0.0f);
        for (int key = 0; key + 1 < count(); ++key) {
            result.add(times[std::size_t(key)], at(key));
            const int number = pieces(key);
            for (int piece = 1; piece < number; ++piece) {
                const float part = float(piece) / float(number);
                for (int i = 0; i < width; ++i) value[std::size_t(i)] = between(key, i, part);
                result.add(mix(times[std::size_t(key)], times[std::size_t(key) + 1], part), value.data());
            }
        }
        result.add(times.back(), at(count() - 1));
        return result;
    }

    Keys smoothed() const;
    Keys withLargeTurnsCut() const;
};

/// A cubic through the keys. It leaves and reaches the ends at rest, or without a break where they are equal,
/// as in a loop.
ClipBuilder::Keys ClipBuilder::Keys::smoothed() const {
    const bool closed = std::equal(at(0), at(0) + width, at(count() - 1));
    const float whole = times.back() - times.front();
    const auto slope = [&](int key, int i) {
        int before = key - 1, after = key + 1;
        float gap = 0;
        // An end key has a neighbour on one side only. In a loop the other comes from the far end:
        // with keys at 0, 1, 2 and 3 seconds, key 0 uses keys 2 and 1, and 1 - 2 + 3 gives their
        // true distance of 2 seconds. The last key gets the same slope, so the passes join without
        // a break.
        if (before < 0 || after >= count()) {
            if (!closed || count() < 3) return 0.0f;
            before = count() - 2;
            after = 1;
            gap = whole;  // the key before lies in the pass before
        }
        const float span = times[std::size_t(after)] - times[std::size_t(before)] + gap;
        return span > 0 ? (at(after)[i] - at(before)[i]) / span : 0.0f;
    };
    const auto span = [&](int key) { return times[std::size_t(key) + 1] - times[std::size_t(key)]; };
    return cut(
        [&](int key) {
            // A gap of 0.5 seconds gives 15 pieces; one of 2 seconds asks for 60 and gets 32. Two
            // keys at the same time ask for 0 and get 1, so a jump stays a jump.
            const int wanted = static_cast<int>(std::ceil(span(key) * kSmoothPiecesPerSecond));
            return std::clamp(wanted, 1, kMostSmoothPieces);
        },
        [&](int key, int i, float t) {
            const float t2 = t * t, t3 = t2 * t;
            // The slopes are per second while t runs from 0 to 1, hence the factor span(key).
            return at(key)[i] * (2 * t3 - 3 * t2 + 1) + at(key + 1)[i] * (3 * t2 - 2 * t3) +
                   span(key) * (slope(key, i) * (t3 - 2 * t2 + t) + slope(key + 1, i) * (t3 - t2));
        });
}

ClipBuilder::Keys ClipBuilder::Keys::withLargeTurnsCut() const {
    return cut(
        [&](int key) {
            float turn = 0;
            // The angle that changes most decides: 100 degrees give 3 pieces, no change gives 1.
            // Beyond 256 * 45 = 11520 degrees the pieces become larger than 45.
            for (int i = 0; i < width; ++i) turn = std::max(turn, std::abs(at(key + 1)[i] - at(key)[i]));
            return static_cast<int>(
                std::clamp(std::ceil(turn / kDegreesPerPiece), 1.0f, float(kMostTurnPieces)));
        },
        [&](int key, int i, float part) { return mix(at(key)[i], at(key + 1)[i], part); });
}

template <class T>
ClipBuilder::Keys ClipBuilder::keysOf(const std::vector<ClipKey<T>>& keys) {
    if (keys.empty()) throw ArgumentError("a curve without keys");
    std::vector<ClipKey<T>> sorted = keys;
    // Stable, so that keys at one time keep the order in which they were given and can form a
    // jump.
    std::ranges::stable_sort(sorted, {}, [](const ClipKey<T>& key) { return checkedTime(key.time); });
    Keys result;
    for (const ClipKey<T>& key : sorted) {
        result.times.push_back(checkedTime(key.time));
        append(result.values, key.value);
    }
    // Right only if the keys added equally many numbers; for lists, value() checks that
    // beforehand.
    result.width = static_cast<int>(result.values.size() / sorted.size());
    for (const float value : result.values) {
        if (!(std::abs(value) <= kLargestValue)) throw ArgumentError("a value in a curve is no number");
    }
    // A single key is doubled, so that a curve has at least two. The values are copied first
    // because add() inserts into the very vector it would otherwise read from.
    if (sorted.size() == 1) result.add(result.times[0], std::vector(result.values).data());
    return result;
}

ClipMotion::Curve ClipBuilder::add(Keys keys) {
    lastTime_ = std::max(lastTime_, keys.times.back());
    // Curves with equal times share a row. Rows are only appended, so the numbers in earlier
    // curves stay valid. A curve keeps no width; its reader has to know how many numbers belong to
    // a key.
    auto row = std::ranges::find(motion_.times, keys.times);
    if (row == motion_.times.end()) row = motion_.times.insert(row, std::move(keys.times));
    const ClipMotion::Curve curve{static_cast<int>(row - motion_.times.begin()),
                                  static_cast<int>(motion_.values.size())};
    motion_.values.insert(motion_.values.end(), keys.values.begin(), keys.values.end());
    return curve;
}

ClipMotion::Curve ClipBuilder::angleCurve(const std::vector<ClipKey<Vector3>>& keys) {
    Keys angles = keysOf(keys);
    if (smooth_) angles = angles.smoothed();
    // Cut while still in angles: a turn from 0 to 360 degrees becomes 8 pieces of 45, whereas
    // quaternions of its two ends alone would show no turn at all. Smoothing comes first, since
    // its curve can be steeper than the straight way between the keys.
    angles = angles.withLargeTurnsCut();
    Keys turns{4, angles.times, {}};
    for (int key = 0; key < angles.count(); ++key) {
        const float* at = angles.at(key);
        append(turns.values, Quaternion::euler(at[0], at[1], at[2]));
    }
    return turnCurve(std::move(turns));
}

/// Turns the signs of neighbours the same way, so that playing need not look for the shorter one.
ClipMotion::Curve ClipBuilder::turnCurve(Keys keys) {
    constexpr float kRounding = 1e-5f;
    Quaternion before;
    for (int key = 0; key < keys.count(); ++key) {
        float* at = keys.values.data() + key * 4;
        Quaternion turn{at[0], at[1], at[2], at[3]};
        if (std::abs(dot(turn, turn) - 1) > kRounding) turn = turn.normalized();
        // q and -q are the same orientation, so the flip changes only the way a blend takes.
        // `before` then holds the flipped one, which carries the choice on along the curve.
        if (key > 0 && dot(before, turn) < 0) turn = {-turn.x, -turn.y, -turn.z, -turn.w};
        at[0] = turn.x, at[1] = turn.y, at[2] = turn.z, at[3] = turn.w;
        before = turn;
    }
    return add(std::move(keys));
}

// The reference points into a vector and holds only until another bone is added.
ClipMotion::Bone& ClipBuilder::bone(std::string path) {
    const auto found = std::ranges::find(motion_.bones, path, &ClipMotion::Bone::path);
    if (found != motion_.bones.end()) return *found;
    return motion_.bones.emplace_back(ClipMotion::Bone{std::move(path), {}, {}, {}});
}

ClipBuilder::ClipBuilder(std::string name) : name_(std::move(name)) {}

ClipBuilder& ClipBuilder::length(float seconds) {
    length_ = checkedTime(seconds);
    return *this;
}
ClipBuilder& ClipBuilder::wrap(WrapMode wrap) {
    wrap_ = wrap;
    return *this;
}
ClipBuilder& ClipBuilder::smooth(bool smooth) {
    smooth_ = smooth;
    return *this;
}

ClipBuilder& ClipBuilder::position(std::string path, const std::vector<ClipKey<Vector3>>& keys) {
    const Keys made = keysOf(keys);
    bone(std::move(path)).position = add(smooth_ ? made.smoothed() : made);
    return *this;
}
ClipBuilder& ClipBuilder::rotation(std::string path, const std::vector<ClipKey<Vector3>>& keys) {
    bone(std::move(path)).rotation = angleCurve(keys);
    return *this;
}
ClipBuilder& ClipBuilder::orientation(std::string path, const std::vector<ClipKey<Quaternion>>& keys) {
    bone(std::move(path)).rotation = turnCurve(keysOf(keys));
    return *this;
}
ClipBuilder& ClipBuilder::scale(std::string path, const std::vector<ClipKey<Vector3>>& keys) {
    const Keys made = keysOf(keys);
    bone(std::move(path)).scale = add(smooth_ ? made.smoothed() : made);
    return *this;
}

// Steps stay unsmoothed, since a cubic would put numbers between 0 and 1 into a flag. Unlike
// bone(), this adds a new entry even for a path and name already there.
ClipBuilder& ClipBuilder::property(std::string path, std::string name, Keys keys, bool steps) {
    const int width = keys.width;
    const ClipMotion::Curve curve = add(smooth_ && !steps ? keys.smoothed() : std::move(keys));
    motion_.properties.push_back({std::move(path), std::move(name), width, steps, curve});
    return *this;
}
ClipBuilder& ClipBuilder::flag(std::string path, std::string name, const std::vector<ClipKey<bool>>& keys) {
    return property(std::move(path), std::move(name), keysOf(keys), true);
}
ClipBuilder& ClipBuilder::value(std::string path, std::string name, const std::vector<ClipKey<float>>& keys) {
    return property(std::move(path), std::move(name), keysOf(keys), false);
}
ClipBuilder& ClipBuilder::value(std::string path, std::string name,
                                const std::vector<ClipKey<std::vector<float>>>& keys) {
    // Has to come before keysOf(), which only divides: lists of 1 and 3 numbers would pass there
    // as two keys of width 2. Without any keys the loop does nothing, and keysOf() throws.
    const std::size_t width = keys.empty() ? 0 : keys.front().value.size();
    for (const auto& key : keys) {
        if (key.value.size() != width || width < 1 || width > 4) {
            throw ArgumentError("values of " + name + " need one to four numbers, all the same");
        }
    }
    return property(std::move(path), std::move(name), keysOf(keys), false);
}

ClipBuilder& ClipBuilder::travel(const std::vector<ClipKey<Vector3>>& positions) {
    const Keys made = keysOf(positions);
    motion_.travel = add(smooth_ ? made.smoothed() : made);
    return *this;
}
ClipBuilder& ClipBuilder::travelTurn(const std::vector<ClipKey<Vector3>>& angles) {
    motion_.turn = angleCurve(angles);
    return *this;
}
ClipBuilder& ClipBuilder::travelOrientation(const std::vector<ClipKey<Quaternion>>& rotations) {
    motion_.turn = turnCurve(keysOf(rotations));
    return *this;
}

ClipBuilder& ClipBuilder::event(float time, std::string operation, Value argument) {
    events_.push_back({checkedTime(time), std::move(operation), std::move(argument)});
    return *this;
}
ClipBuilder& ClipBuilder::ends(std::string operation, Value argument) {
    // The 0 is only a filler: make() hands on the operation and the argument, not the time. A
    // second call replaces the first.
    ending_ = std::make_unique<ClipEvent>(ClipEvent{0, std::move(operation), std::move(argument)});
    return *this;
}

std::unique_ptr<AnimationClip> ClipBuilder::make() {
    float length = length_;
    // length() never stores less than 0, so a negative value means that none was set. The clip
    // then lasts to its last key or event: keys up to 1.5 and an event at 2 give 2 seconds.
    if (length < 0) {
        length = lastTime_;
        for (const ClipEvent& event : events_) length = std::max(length, event.time);
    }
    auto clip = std::make_unique<AnimationClip>(name_, length, std::make_shared<ClipMotion>(motion_));
    clip->setWrap(wrap_);
    for (const ClipEvent& event : events_) clip->addEvent(event.time, event.operation, event.argument);
    if (ending_) clip->setEnding(ending_->operation, ending_->argument);
    return clip;
}

}  // namespace engine
