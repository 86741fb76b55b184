/*
 * Turns a ".navmesh" file into an asset, and keeps its ground in the navigation while the
 * component is enabled.
 */
#include "engine/navigation/NavMeshData.h"

#include "engine/assets/AssetLoader.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"

namespace engine {

namespace {

std::unique_ptr<NavMeshAsset> readNavMesh(const AssetFile& file) {
    return std::make_unique<NavMeshAsset>(NavGround::read(file.bytes()));
}
const AssetLoader kNavMeshFiles({".navmesh"}, readNavMesh);

}  // namespace

DESCRIBE(NavMeshData, Component) {
    FIELDS(mesh, up);
}

void NavMeshData::enabled() {
    if (mesh) added_ = &navigation().add(mesh->ground, up);
}

void NavMeshData::disabled() {
    // Null when enabled() found no mesh to add, so there is nothing to take out.
    if (added_) navigation().remove(*added_);
    added_ = nullptr;
}

}  // namespace engine
