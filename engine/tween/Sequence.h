#pragma once

#include "engine/tween/Tween.h"

namespace engine {

/// A tween made of tweens, waits and calls. They no longer run by themselves, on their own clock or speed,
/// but as the sequence does:
///
///     Sequence(this)
///         .append(tweenScale(icon, 1.2f, 0.2f))
///         .join(tweenValue(icon, &Image::alpha, &Image::setAlpha, 1, 0.2f))
///         .wait(0.5f)
///         .call([this] { ShowNext(); });
///
/// All lie in order on one line of time: a long frame brings each to its exact end before the next begins.
/// Parts can be added until the sequence is over, also from its completion callback.
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(const Owner& target);

    Sequence append(Tween part) const;            ///< after all that is there
    Sequence join(Tween part) const;              ///< together with what was appended last
    Sequence insert(float at, Tween part) const;  ///< so many seconds after the beginning
    Sequence wait(float seconds) const;
    Sequence call(std::function<void()> action) const;
    Sequence callAt(float at, std::function<void()> action) const;

private:
    enum class Place { End, Beside, Fixed };
    Sequence add(Tween part, Place place, double at = 0) const;
    Tween plainPart(float seconds, std::function<void()> action) const;
};

}  // namespace engine
