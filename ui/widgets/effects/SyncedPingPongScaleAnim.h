#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lets a widget grow and shrink, in step with all others of the same duration.
class SyncedPingPongScaleAnim : public Component {
public:
    // Set in the template.
    float duration = 0.3f;  ///< of one way
    float start = 1;
    float end = 1.1f;

    void frame() override;
};

}  // namespace QProject
