#pragma once

#include "engine/math/Rect.h"
#include "engine/object/Component.h"

namespace Wrenkit::UI {

/// Keeps a widget that fills the screen clear of the cut-out on its left side.
class PinToSafeArea : public engine::Component {
public:
    bool Enable = true;

    void started() override { CheckSafeArea(); }
    void frame() override { CheckSafeArea(); }

private:
    void CheckSafeArea();
    engine::Rect lastArea;
};

}  // namespace Wrenkit::UI
