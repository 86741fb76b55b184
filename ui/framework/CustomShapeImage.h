#pragma once

#include "engine/object/Component.h"
#include "engine/ui/TouchShape.h"

namespace Wrenkit::UI {

/// Lets touches pass where the image beside it is transparent: for round and odd buttons that lie close.
class CustomShapeImage : public engine::Component, public engine::TouchShape {
public:
    bool isTouchedAt(const engine::Graphic& graphic, engine::Vector2 point) const override;
};

}  // namespace Wrenkit::UI
