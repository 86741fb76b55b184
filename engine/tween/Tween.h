#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>

#include "engine/base/Easing.h"
#include "engine/base/List.h"
#include "engine/math/Vector3.h"
#include "engine/routine/Owner.h"

namespace engine {

class Curve;
class SceneObject;
class TweenRun;

/// A part of a goal that is left alone: `tweenPosition(door, {kSame, 3, kSame}, 1)` moves along y only.
inline constexpr float kSame = __builtin_nanf("");

/// How the passes of a tween follow one another.
enum class Loop : std::int32_t {
    Restart,
    BackAndForth,  ///< an even number of passes ends on the start value
    Add,           ///< each pass goes on where the last one ended
};

/// A tweened value from inside: up to four numbers, whatever its type.
using TweenParts = std::array<double, 4>;

/// A running change of a value, a delayed call or a sequence. A handle stays with its tween: after the end it
/// answers false and its commands do nothing.
///
///     tweenPosition(cart, station, 2).delay(0.5f).ease(Easing::InOutSine).onComplete([this] { Unload(); });
///
/// A tween starts by itself, in the tween step of the same frame. Time counts from the frame in which it was
/// made, so a routine that waits as long finds it ended. Without another word it eases with `OutQuad` and
/// follows the scaled time. It runs on while its target is hidden, and ends without any callback when that is
/// destroyed.
class Tween {
public:
    Tween() = default;

    // --- How it runs: each answers the tween itself -------------------------------------------------------

    Tween ease(Easing easing, float overshoot = 1.70158f) const;  ///< `overshoot` is for the Back kinds
    Tween ease(Curve curve) const;
    Tween delay(float seconds) const;  ///< before it nothing changes, nor is the start value read
    Tween loops(int passes, Loop type = Loop::Restart) const;  ///< -1: without end
    Tween relative() const;                                    ///< the goal counts from the start value
    /// Adds its change to what else moves the value instead of writing over it.
    Tween adding() const;
    Tween realTime() const;                    ///< goes on at time scale 0
    Tween speed(float factor) const;           ///< of this tween alone; can be changed at any time
    Tween endsWith(const Owner& owner) const;  ///< as with its target

    /// The start value. Written at once, whatever the delay.
    template <class T>
    Tween from(const T& value) const;

    /// A parabola of that height on top of the straight move.
    Tween jump(float height) const;
    /// Swings out by the goal and back to the start value instead of going there.
    Tween kick(int vibrations = 10, float elasticity = 1) const;
    /// The same in random directions: each swing may miss the far side by `randomness` degrees.
    Tween shake(int vibrations = 10, float randomness = 90, bool fadesOut = true) const;

    // --- Callbacks: one of each kind ----------------------------------------------------------------------
    // They may do anything to any tween, this one included, and to its target.

    Tween onStart(std::function<void()> call) const;     ///< after the delay
    Tween onStep(std::function<void()> call) const;      ///< after each written value
    Tween onPass(std::function<void()> call) const;      ///< at the end of each pass
    Tween onComplete(std::function<void()> call) const;  ///< after the last pass
    Tween onEnd(std::function<void()> call) const;       ///< after completion or stop; no longer active then

    // --- Control ------------------------------------------------------------------------------------------

    void stop() const;    ///< the value stays where it is
    void finish() const;  ///< jumps to the end and completes; an endless tween runs on
    void finishOrStop() const;
    Tween pause() const;
    void resume() const;
    void toggle() const;
    void rewind() const;  ///< back to the start, delay included, and pauses
    void restart() const;

    bool isActive() const;                       ///< not over: also during delay, pause and completion
    bool isPlaying() const;                      ///< active and not paused
    bool isOver() const { return !isActive(); }  ///< for `co_await`

    // For the layer itself.
    explicit Tween(std::uint64_t number) : number_(number) {}
    std::uint64_t number() const { return number_; }
    TweenRun* run() const;  ///< null when it is over

private:
    Tween from(const TweenParts& value, bool isAngles) const;
    Tween on(int callback, std::function<void()> call) const;
    template <class Change>
    Tween change(Change change) const;

    std::uint64_t number_ = 0;  ///< never given twice
};

// --- Anything that has a value ----------------------------------------------------------------------------
// Numbers, vectors, colours. Whole numbers are rounded to the nearest. The first parameter is the target: an
// object or component, whose destruction ends the tween, or `kNoOwner`.

/// From the value that the getter gives when the tween starts:
/// `tweenValue(lamp, [=] { return lamp->power; }, [=](float power) { lamp->power = power; }, 0, 0.3f)`
template <class Get, class Set, class T = std::remove_cvref_t<std::invoke_result_t<Get&>>>
Tween tweenValue(const Owner& target, Get get, Set set, const std::type_identity_t<T>& to, float seconds);

/// By a getter and a setter of the target: `tweenValue(image, &Image::alpha, &Image::setAlpha, 0, 0.3f)`
template <class Kind, class Base, class Got, class Result, class Taken>
Tween tweenValue(Handle<Kind> target, Got (Base::*get)() const, Result (Base::*set)(Taken),
                 const std::type_identity_t<std::remove_cvref_t<Got>>& to, float seconds);

/// By a public member of the target: `tweenValue(camera, &Camera::fieldOfView, 40, 0.2f)`
template <class Kind, class Base, class T, class = std::enable_if_t<std::is_object_v<T>>>
Tween tweenValue(Handle<Kind> target, T Base::*member, const std::type_identity_t<T>& to, float seconds);

/// From one value to another, each handed to `step`.
template <class T, class Step>
Tween tweenBetween(const Owner& target, T from, std::type_identity_t<T> to, float seconds, Step step);

/// A tween without a value: calls once after so many seconds.
Tween callAfter(const Owner& target, float seconds, std::function<void()> call);

/// Types a text letter by letter into `show`; marks in brackets take no time and are never cut.
Tween tweenText(const Owner& target, std::string text, float seconds,
                std::function<void(const std::string&)> show);
/// How long that takes at so many letters per second.
float typingTime(const std::string& text, float lettersPerSecond);

// --- Scene objects ----------------------------------------------------------------------------------------

Tween tweenPosition(Handle<SceneObject> object, const Vector3& to, float seconds);
Tween tweenLocalPosition(Handle<SceneObject> object, const Vector3& to, float seconds);
Tween tweenScale(Handle<SceneObject> object, const Vector3& to, float seconds);
Tween tweenScale(Handle<SceneObject> object, float to, float seconds);

enum class Turning {
    ShortestWay,
    FullTurns,  ///< runs through all the angles, also beyond 360 degrees
};
Tween tweenRotation(Handle<SceneObject> object, const Vector3& angles, float seconds,
                    Turning turning = Turning::ShortestWay);
Tween tweenLocalRotation(Handle<SceneObject> object, const Vector3& angles, float seconds,
                         Turning turning = Turning::ShortestWay);
/// Turns the forward axis to a point; `upright` turns about the vertical axis only.
Tween tweenLookAt(Handle<SceneObject> object, const Vector3& point, float seconds, bool upright = false);

/// From the present position through all points at an even pace; the facing stays. With fewer than three
/// points it goes straight to the last.
Tween tweenPath(Handle<SceneObject> object, const List<Vector3>& points, float seconds, bool smooth = true);

// Of the local values; see Tween::kick and Tween::shake.
Tween kickPosition(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                   float elasticity = 1);
Tween kickRotation(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                   float elasticity = 1);
Tween kickScale(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                float elasticity = 1);
Tween shakePosition(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                    float randomness = 90, bool fadesOut = true);
Tween shakeRotation(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                    float randomness = 90, bool fadesOut = true);
Tween shakeScale(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations = 10,
                 float randomness = 90, bool fadesOut = true);

// --- Many tweens at once ----------------------------------------------------------------------------------

/// The tweens whose target is a component, or a scene object with all its components. Steps of sequences
/// belong to their sequence.
class TweensOf {
public:
    explicit TweensOf(Handle<Object> target) : target_(target) {}
    bool any() const;
    void stop() const;
    void finish() const;
    void finishOrStop() const;
    void pause() const;
    void resume() const;
    void rewind() const;

private:
    void command(void (TweenRun::*command)()) const;
    Handle<Object> target_;
};
inline TweensOf tweensOf(Handle<Object> target) {
    return TweensOf(target);
}

/// Every tween and delayed call there is; tween components run on.
void stopAllTweens();

// --- How it works -----------------------------------------------------------------------------------------

using TweenGetter = std::function<TweenParts()>;
using TweenSetter = std::function<void(const TweenParts&)>;
Tween makeTween(const Owner& target, TweenGetter get, TweenSetter set, const TweenParts& to, float seconds);

/// Vectors, colours and rotations are rows of floats.
template <class T>
TweenParts toParts(const T& value) {
    TweenParts parts{};
    if constexpr (std::is_arithmetic_v<T>) {
        parts[0] = static_cast<double>(value);
    } else {
        const auto floats = std::bit_cast<std::array<float, sizeof(T) / sizeof(float)>>(value);
        for (std::size_t i = 0; i < floats.size(); ++i) parts[i] = floats[i];
    }
    return parts;
}

template <class T>
T fromParts(const TweenParts& parts) {
    if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(parts[0] < 0 ? parts[0] - 0.5 : parts[0] + 0.5);
    } else if constexpr (std::is_arithmetic_v<T>) {
        return static_cast<T>(parts[0]);
    } else {
        std::array<float, sizeof(T) / sizeof(float)> floats;
        for (std::size_t i = 0; i < floats.size(); ++i) floats[i] = static_cast<float>(parts[i]);
        return std::bit_cast<T>(floats);
    }
}

template <class Get, class Set, class T>
Tween tweenValue(const Owner& target, Get get, Set set, const std::type_identity_t<T>& to, float seconds) {
    return makeTween(
        target, [get] { return toParts<T>(get()); },
        [set](const TweenParts& parts) mutable { set(fromParts<T>(parts)); }, toParts<T>(to), seconds);
}

template <class Kind, class Base, class Got, class Result, class Taken>
Tween tweenValue(Handle<Kind> target, Got (Base::*get)() const, Result (Base::*set)(Taken),
                 const std::type_identity_t<std::remove_cvref_t<Got>>& to, float seconds) {
    Kind* thing = target.get();
    return tweenValue(
        target, [=] { return (thing->*get)(); },
        [=](const std::remove_cvref_t<Got>& value) { (thing->*set)(value); }, to, seconds);
}

template <class Kind, class Base, class T, class>
Tween tweenValue(Handle<Kind> target, T Base::*member, const std::type_identity_t<T>& to, float seconds) {
    Kind* thing = target.get();
    return tweenValue(
        target, [=] { return thing->*member; }, [=](const T& value) { thing->*member = value; }, to, seconds);
}

template <class T, class Step>
Tween tweenBetween(const Owner& target, T from, std::type_identity_t<T> to, float seconds, Step step) {
    return tweenValue(
        target, [from] { return from; }, step, to, seconds);
}

template <class T>
Tween Tween::from(const T& value) const {
    return from(toParts(value), std::is_same_v<T, Vector3>);
}

}  // namespace engine
