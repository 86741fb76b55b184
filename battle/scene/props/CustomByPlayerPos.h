#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Hides its object in battles that begin at certain places of the scene.
class CustomByPlayerPos : public Component {
public:
    List<int> DeactivePos;

    void started() override { frame(); }
    void frame() override;  ///< until the battle is known
};

}  // namespace QProject
