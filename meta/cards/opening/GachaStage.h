#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class Camera;
class Texture;
}  // namespace engine

namespace QProject {

/// A small scene in which a box opens, far below the world. Its camera draws a picture of the screen's size,
/// which the opening popup shows.
class GachaStage : public Component {
public:
    // Set in the template.
    Handle<Animator> animator;
    Handle<Camera> myCamera;
    List<Vector2> FoVMaps;  ///< the field of view, y, at two shapes of the screen, x

    Handle<Texture> renderTexture;  ///< for a Picture over the whole screen

    void created() override;  ///< hidden until it plays
    void destroyed() override;

protected:
    void FitToScreen();
};

}  // namespace QProject
