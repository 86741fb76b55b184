#pragma once

#include <cstdint>

#include "core/Game.h"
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
    List<Handle<SceneObject>> equipPos;  ///< those parts, in their order

    // Called by the clips.
    void EndHandAnimationEvt(int animIdx);
    void EnableShoting();

    /// Whatever the clips say, until it is stopped.
    void OverideAnimation(HandEquipPos part, const Vector3& localPosition);
    void StopOverrideAnimation(HandEquipPos part) { overrideAnimDic.remove(part); }
    void StopAllOverrideAnimation() { overrideAnimDic.clear(); }

    void late() override;

private:
    OrderedMap<HandEquipPos, Vector3> overrideAnimDic;
};

}  // namespace QProject
