#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class GunController;

/// Tells the gun what the clips of the hands report, and holds parts of the arms at places of their own.
class HandAnimEvent : public Component {
public:
    enum class HandEquipPos : std::int32_t {
        LEFT_ARM = 0,
        LEFT_HAND = 1,
        RIGHT_ARM = 2,
        RIGHT_HAND = 3,
        LEFT_UPPER_ARM = 4,
        RIGHT_UPPER_ARM = 5
    };

    Handle<GunController> gun;
    Handle<SceneObject> handMesh;
    List<Handle<SceneObject>> ortherMeshs;  ///< what else wears the glove
    List<Handle<SceneObject>> equipPos;     ///< those parts, in their order

    // Called by the clips.
    void StartHandAnimationEvt(const Vector2& clipAndSeconds);  ///< that clip ends so much later
    void EndHandAnimationEvt(int animIdx);
    void EnableShoting();

    /// Whatever the clips say, until it is stopped.
    void OverideAnimation(HandEquipPos part, const Vector3& localPosition);
    void StopOverrideAnimation(HandEquipPos part) { overrideAnimDic.remove(part); }
    void StopAllOverrideAnimation() { overrideAnimDic.clear(); }

    /// Dresses the hands in a glove. Its pieces come from its own bundle, if that has arrived.
    void LoadHandSkin(int gloveId);

    void late() override;

private:
    void PutOn(const Handle<SceneObject>& piece);

    OrderedMap<HandEquipPos, Vector3> overrideAnimDic;
};

}  // namespace QProject
