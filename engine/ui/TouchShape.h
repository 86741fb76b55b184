#pragma once

#include "engine/math/Vector2.h"

namespace engine {

class Graphic;

/// For a component beside a graphic: touches count only where it says so.
class TouchShape {
public:
    /// The point lies in the graphic's rectangle, in the box's own units.
    virtual bool isTouchedAt(const Graphic& graphic, Vector2 point) const = 0;

protected:
    ~TouchShape() = default;
};

}  // namespace engine
