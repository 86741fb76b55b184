#pragma once

// Small components that each do one thing to their own object, and that nobody calls.

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// Keeps its object where another is.
class FollowTarget : public Component {
public:
    Handle<SceneObject> Target;

    void step() override;
};

/// Bobs up and down.
class YAnimator : public Component {
public:
    float passedTime = 0;
    float yOffset = 0;  ///< how far
    float speed = 0;    ///< radians a second
    Vector3 normalPosition;

    void started() override { normalPosition = object().position(); }
    void frame() override;
};

/// Flickers the image of its object through random colours.
class RandomizeColor : public Component {
public:
    Handle<engine::Image> me;
    float count = 0;  ///< seconds since the last

    void started() override;
    void frame() override;
};

/// Mirrors its heading a second after it starts.
class InvertYRotationAfterLoad : public Component {
public:
    void started() override { start(Mirror()); }

protected:
    virtual Handle<SceneObject> Model() { return object(); }  ///< whose heading

private:
    Routine Mirror();
};

/// The same with the player's heading.
class MatchAndInvertPlayerYRotation : public InvertYRotationAfterLoad {
    Handle<SceneObject> Model() override;
};

/// Stays as it was created, whatever clips and parents do.
class LockTransformRuntime : public Component {
public:
    Vector3 initialPosition;
    Quaternion initialRotation;
    Vector3 initialScale;

    void created() override;
    void late() override;
};

/// Holds objects at a share of an offset from their parents.
class MoveObjects : public Component {
public:
    List<Handle<SceneObject>> objectsToMove;
    Vector3 offset;
    float offsetTime = 1;  ///< the share, 0 to 1

    void late() override;
};

}  // namespace QProject
