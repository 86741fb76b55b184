#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}

namespace QProject {

/// Venom on the player's eyes: each hit makes it thicker, and it clears by itself.
class VenomPoisonController : public Component {
public:
    static Handle<VenomPoisonController> Instance();  ///< made when it is first asked for

    Handle<Material> blurMat;  ///< authored
    float speed = 1;           ///< authored: by how much it rises or falls in a second

    float blurAmount = 0, targetBlur = 0;
    bool isUp = false;  ///< it rises

    void Init();
    void Setup(const Vector3& pos);  ///< a hit
    void UpdateBlur();
    void frame() override;
};

}  // namespace QProject
