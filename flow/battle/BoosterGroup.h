#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class BuffDependedUI;

/// A row of boosters. Those that last come first, and the row is as wide as their number needs.
class BoosterGroup : public Component {
public:
    // Set in the template.
    List<Handle<BuffDependedUI>> displayedBoosters;
    bool sizeFilter = false;         ///< its width follows them
    Handle<SceneObject> placeTaken;  ///< hidden while one of them is shown; may be missing

    void frame() override;

private:
    void Arrange();

    std::vector<bool> shown;  ///< for which it was arranged
};

}  // namespace QProject
