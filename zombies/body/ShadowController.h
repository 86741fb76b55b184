#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class MeshRenderer;
}

namespace QProject {

/// Lays a zombie's blob shadow on the ground below its feet. It looks for the ground now and then and glides
/// in between.
class ShadowController : public Component {
public:
    Handle<MeshRenderer> MeshRendererRef;
    List<Handle<SceneObject>> Transforms;  ///< whose middle it follows: the feet
    float offsetY = 0.01f;                 ///< above the ground
    float high = 2;                        ///< from which a body still has a shadow
    float interval = 0.1f;                 ///< seconds between two looks; 0: it never glides
    bool IsShow = false;                   ///< there was ground

    void EnableShadow(bool showShadow);
    /// While the body is in the air: in every frame instead of now and then.
    void ForedUpdateShadow(bool val);

    void created() override;
    void late() override;

private:
    Vector3 MiddleOfFeet() const;
    void FindGround();
    void SetLocalScale(const Vector3& val);
    void JumpToGoal();  ///< no gliding from where it was

    Vector3 beginScale, desposition, currentVelocityup, currentVelocityposition;
    Vector3 desup = Vector3::up();
    float counter = 0;
    bool foredUpdate = false;
};

}  // namespace QProject
