#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class Image;
}  // namespace engine

namespace QProject {

/// A bubble that shows one kind of things, with a background that points at what it explains.
class ToolTipFormat : public Component {
public:
    Handle<engine::Box> _bg;  ///< points to its lower left corner
    Handle<engine::Image> _imgBG;

    /// Opens it to the left or right, downwards or upwards.
    virtual void RefreshPivot(bool showLeft, bool showBottom);

    void enabled() override;
};

}  // namespace QProject
