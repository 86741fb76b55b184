#pragma once

#include "engine/object/Component.h"

namespace engine {

/// A widget's rectangle. It rules the local position of its object.
class Box : public Component {
public:
    /// The object's local position was written: the anchored position follows.
    void localPositionWritten() {}
    /// The object has a new parent. Anchors, pivot and extra size stay; the anchored position stays too, or
    /// follows the place kept in the world.
    void parentChanged(Keep) {}
    /// A child joined, left or changed its place in the order.
    void orderChanged() {}
};

}  // namespace engine
