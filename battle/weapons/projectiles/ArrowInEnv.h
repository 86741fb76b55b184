#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace QProject {

/// An arrow that sticks in what it has hit, for a while.
class ArrowInEnv : public Component, public PoolMember {
public:
    // Authored.
    float lifeTime = 5;           ///< seconds
    Handle<SceneObject> effects;  ///< of its hit
    Handle<Renderer> arrowMainMesh;

    void Init(bool showEffects, const Vector3& scale, const Handle<Material>& mythMat);
    void GoBack();  ///< into its pool, unless it is there

    void created() override;
    void frame() override;
    void setPool(Handle<Pool> from) override { pool = from; }

private:
    float tempLifeTime = 0;  ///< as authored
    float currentTime = 0;   ///< seconds left
    Handle<Material> plainMaterial;
    Handle<Pool> pool;
};

}  // namespace QProject
