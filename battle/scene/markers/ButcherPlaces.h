#pragma once

// Where the butcher shows himself. A scene has one of each; a second removes its own object.

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class ButcherMovement : public Component {
public:
    static Handle<ButcherMovement> instance();

    // Where he comes at first and later, hides, and shows again.
    List<Handle<SceneObject>> BeginAppearPos, AppearPos, HidePos, ShowAfterPos;

    void created() override;
};

class ButcherPositionManager : public Component {
public:
    static Handle<ButcherPositionManager> instance();

    Handle<SceneObject> AppearPos;
    List<Handle<SceneObject>> GunAttackPos, MovingCheckPoint;
    Handle<SceneObject> DrewBackDir;
    Handle<SceneObject> Target;  ///< what he throws takes its bearings from it

    bool IsAtPos(const Vector3& position, int index) const;  ///< within a metre of that place to shoot from

    void created() override;
};

}  // namespace QProject
