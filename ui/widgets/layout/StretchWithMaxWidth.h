#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps a panel that spans its parent from growing too wide on wide screens.
class StretchWithMaxWidth : public Component {
public:
    // Set in the template, in layout units.
    float maxWidth = 1600;
    int stretch = 0;  ///< room left at both sides while it spans

    void started() override;
};

}  // namespace QProject
