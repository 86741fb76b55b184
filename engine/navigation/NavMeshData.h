#pragma once

#include "engine/assets/Asset.h"
#include "engine/navigation/NavGround.h"
#include "engine/object/Component.h"

namespace engine {

class NavMesh;

/// The walkable ground of a scene for one agent type, from a ".navmesh" file.
class NavMeshAsset : public Asset {
public:
    explicit NavMeshAsset(NavGround ground) : ground(std::move(ground)) {}
    const NavGround ground;
};

/// Adds a walkable mesh while its object is active in the scene.
class NavMeshData : public Component {
public:
    Handle<NavMeshAsset> mesh;
    Vector3 up = Vector3::up();  ///< for which it was built

    void enabled() override;
    void disabled() override;

private:
    NavMesh* added_ = nullptr;
};

}  // namespace engine
