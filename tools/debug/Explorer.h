#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// Marks the invisible walkers that zombies follow. A developer can have them drawn.
class Explorer : public engine::Component {
public:
    static void DrawAll(bool isDrawn);  ///< and those that come later

    void enabled() override;

private:
    void Draw(bool isDrawn);
};

}  // namespace QProject
