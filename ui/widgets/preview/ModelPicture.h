#pragma once

#include "core/Game.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Camera;
}

namespace QProject {

/// Shows a thing in three dimensions inside a screen: a gun, a zombie. It stands in a small lit room of its
/// own, far away from the scene, and a camera there draws this picture. In a template:
///
///     "ModelPicture": {"model": "Prefabs/Walker", "facing": 180}
class ModelPicture : public Picture, public DragHandler {
public:
    // Set in the template.
    std::string room = "UI/Common/ModelRoom";  ///< template with a camera, lights and a "Stand"
    std::string model;                         ///< template to show from the start; may be empty
    float facing = 0;                          ///< angle at which a model is first seen; at 0 it looks away
    bool turnsWithFinger = true;               ///< a drag turns the model

    /// A copy of that template takes the place of what stood there; none empties the room.
    Handle<SceneObject> Show(const Handle<SceneObject>& original);
    /// Where models stand. What hangs below is seen after `Frame`.
    Handle<SceneObject> Stand();
    /// Puts everything on the stand into the middle of the picture, as large as it fits at every angle.
    void Frame();
    void Turn(float degrees);  ///< to the right
    /// Where a place in the room is seen, in the picture's own space.
    Vector3 PlaceOf(const Vector3& point) const;
    Vector3 PlaceIn(const SceneObject& widget, const Vector3& point) const;  ///< the same in that one's space
    /// Stretches a box between two places of its parent, as the line from a note to the model.
    static void PlaceLine(Box& line, const Vector3& from, const Vector3& to);

    void drag(const PointerEvent& event) override;
    bool takesDrags() const override { return turnsWithFinger; }

    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;
    void late() override;

private:
    void MakeRoom();
    void PlaceEye();
    int FreePlace() const;
    void FitTexture();

    Handle<SceneObject> ownRoom;
    Handle<SceneObject> stand;
    Handle<Camera> eye;
    int place = -1;          ///< of the room, among those of all pictures
    bool poseIsNew = false;  ///< the model was put there, and no clip has moved it yet
};

}  // namespace QProject
