/*
 * Rebinds the skin on its own object to another skeleton, finding its bones by path.
 */
#include "zombies/body/SkinnedMeshPart.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void SkinnedMeshPart::started() {
    if (autoMapBones) MapMeshToParentBones(object().parent());
}

void SkinnedMeshPart::MapMeshToParentBones(const Handle<SceneObject>& root) {
    const Handle<SkinnedRenderer> skin = object().component<SkinnedRenderer>();
    if (!skin || !root || bonesName.empty()) return;
    // Every path adds one entry in turn, since the mesh refers to its bones by index.
    skin->bones.clear();
    for (const std::string& path : bonesName) skin->bones.add(root->find(path));
}

DESCRIBE(SkinnedMeshPart, Component) {
    FIELDS(bonesName, autoMapBones);
}

}  // namespace QProject
