/*
 * Meshes are gathered into groups by the name of their material, and each group is later baked
 * into a single mesh with one renderer. MeshManager makes a holder object for a new name and
 * passes meshes on to it; combineAll() bakes what has been gathered, destroys the source objects
 * and forgets the groups. The holders stay, and free their baked mesh and material when they are
 * destroyed.
 */
#include "battle/effects/vines/MeshManager.h"

#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"

namespace QProject {

bool MeshGroupRenderer::add(const Handle<SceneObject>& transform, const Handle<Mesh>& mesh,
                            const Handle<Material>& material) {
    if (!meshGroup)
        meshGroup = MeshGroup{material->name(), material->color(), material->color("_ColorEnd"), {}, {}};
    if (!meshGroup->meshes.contains(mesh)) {
        // Both lists grow together, since combineMeshes() pairs them by index.
        meshGroup->meshes.add(mesh);
        meshGroup->transforms.add(transform);
    }
    lastAddedMaterial = material;
    return true;
}

MeshShape MeshGroupRenderer::combineMeshes(const MeshGroup& group) {
    MeshShape all;
    for (int i = 0; i < group.meshes.size(); ++i) {
        const Handle<SceneObject>& place = group.transforms[i];
        // An object or mesh that has gone since it was added is left out.
        if (!place || !group.meshes[i]) continue;
        const MeshShape& shape = group.meshes[i]->shape();
        const auto first = std::uint32_t(all.vertices.size());
        // Indices count from the start of their own mesh: after one with 4 vertices, the next
        // one's index 0 becomes 4.
        for (const std::uint32_t index : shape.indices) all.indices.push_back(first + index);
        for (MeshVertex vertex : shape.vertices) {
            // Vertices are baked in world space, so the holder must not have an offset of its own.
            vertex.position = place->toWorld(vertex.position);
            vertex.normal = place->directionToWorld(vertex.normal);
            all.vertices.push_back(vertex);
        }
    }
    all.parts = {{0, int(all.indices.size())}};
    all.findBounds();
    return all;
}

void MeshGroupRenderer::combineAndRender() {
    // Once baked, a group is closed: a second call changes nothing.
    if (!meshGroup || meshRenderer->mesh) return;
    auto combined = std::make_unique<Mesh>(combineMeshes(*meshGroup));
    meshRenderer->mesh = static_cast<Mesh*>(&assets().keep(std::move(combined), meshGroup->materialName));
    meshRenderer->setMaterial(copyOf(lastAddedMaterial));  // a branch takes its own along
    // Only now, because baking reads these transforms.
    for (const Handle<SceneObject>& place : meshGroup->transforms) destroy(place);
}

void MeshGroupRenderer::destroyed() {
    if (!meshRenderer || !meshRenderer->mesh) return;
    assets().unload(meshRenderer->mesh);
    assets().unload(meshRenderer->sharedMaterial());
}

Handle<MeshManager> MeshManager::Instance() {
    return single<MeshManager>();
}

void MeshManager::addMesh(const Handle<SceneObject>& transform, const Handle<Mesh>& mesh,
                          const Handle<Material>& material) {
    if (!meshParent) meshParent = create("meshParent");
    // Different materials with the same name share a group, which is drawn with a copy of the last
    // one added.
    const std::string& name = material->name();
    if (!meshGroupRenderers.get(name)) {
        const Handle<SceneObject> holder = create(format("meshGroup - {0}", name), meshParent);
        const Handle<MeshGroupRenderer> group =
            meshGroupRenderers.set(name, holder->add<MeshGroupRenderer>());
        group->meshRenderer = holder->add<MeshRenderer>();
        log::info(format("new object:{0}", name));
    }
    meshGroupRenderers.at(name)->add(transform, mesh, material);
}

void MeshManager::combineAll() {
    for (const Handle<MeshGroupRenderer>& group : meshGroupRenderers.values()) {
        if (group) group->combineAndRender();
    }
    // A later mesh of the same material then gets a new holder, instead of joining a group that
    // will not bake again.
    meshGroupRenderers.clear();
    assets().unloadUnused();
}

DESCRIBE(MeshGroupRenderer, Component) {}
DESCRIBE(MeshManager, Component) {}

}  // namespace QProject
