#pragma once

#include <concepts>

#include "engine/object/Handle.h"

namespace engine {

class SceneObject;

/// Given in place of an owner: what is made then runs on whatever is destroyed.
struct NoOwner {};
inline constexpr NoOwner kNoOwner;

/// What a timer, subscription, task or tween belongs to: an object or component whose destruction ends it, or
/// `kNoOwner`. A missing owner counts as destroyed.
class Owner {
public:
    Owner(NoOwner) {}
    template <std::convertible_to<Handle<Object>> Thing>
    Owner(const Thing& thing) : thing_(thing), isNeeded_(true), place_(placeOf(thing_)) {}

    bool isGone() const { return isNeeded_ && !thing_; }
    const Handle<Object>& thing() const { return thing_; }

    /// The owner is that object or one of its components.
    bool isOn(const SceneObject& object) const { return place_ == &object && thing_; }
    /// The same for the object and everything below it.
    bool isBelow(const SceneObject& root) const;

private:
    static const SceneObject* placeOf(const Handle<Object>& thing);

    Handle<Object> thing_;
    bool isNeeded_ = false;
    const SceneObject* place_ = nullptr;  ///< only looked at while the owner lives
};

}  // namespace engine
