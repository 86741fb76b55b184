#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A part of the scene, a trigger, in which zombies stand higher.
class MapHieghtController : public Component {
public:
    float heightPlus = 0;  ///< where they stand

    void triggerEntered(Collider& other) override;
    void triggerStayed(Collider& other) override;
    void triggerLeft(Collider& other) override;
};

}  // namespace QProject
