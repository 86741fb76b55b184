#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A bolt on a gun's model, between the local places of two objects.
struct EfForSoundBreakerGun {
    Handle<SceneObject> mainLightingObj;  ///< carries the LighttingEffect
    Handle<SceneObject> StartPos, EndPos;
};

/// The bolt that flickers on the sound gun.
class EF_GunSoundBreakerLighting_01 : public Component {
public:
    float speed = 0.1f;                        ///< seconds between two shapes
    List<EfForSoundBreakerGun> efLigtingList;  ///< only the first one is shown

    void frame() override;

private:
    float tempTime = 0;  ///< seconds since the last shape
};

}  // namespace QProject
