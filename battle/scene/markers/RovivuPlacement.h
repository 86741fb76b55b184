#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

/// On a spawn point: how a zombie comes out of it.
class RovivuPlacement : public Component {
public:
    AppearanceType appearanceType = AppearanceType::Normal;
    float rovivuRotate = 0;            ///< where it faces, in degrees
    List<Handle<SceneObject>> Target;  ///< it walks to one of these first
    bool longRangeAttack = false;      ///< attacks from where it enters
    float fallDownHeight = 5;
    float AppearHeight = 0, AppearJumpDistance = 0, AppearJumpRunHeight = 0;
    bool SkipFalldownStep0 = false;

    Handle<SceneObject> GetTargetShouldBeGo() const;  ///< any of the targets that exist
    // Of the ground that its object covers.
    float GetHalfWidth() const;
    float GetHalfLength() const;
};

}  // namespace QProject
