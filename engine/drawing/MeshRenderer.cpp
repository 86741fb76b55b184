/*
 * Ties a mesh to the scene objects that act as its bones and works out where they carry its
 * corners. A renderer created without listed bones finds them by name and makes the missing ones
 * as the mesh was built. Mesh, list and matrices share one order that has to stay in step: bone i
 * of the mesh is entry i of the list and matrix i + 1.
 */
#include "engine/drawing/MeshRenderer.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace engine {

DESCRIBE(MeshRenderer, Renderer) {
    FIELDS(mesh);
}

DESCRIBE(SkinnedRenderer, Renderer) {
    FIELDS(mesh, bones);
}

int SkinnedRenderer::bindTo(Handle<SceneObject> skeleton) {
    bones.clear();
    if (!mesh || !skeleton) return 0;
    int found = 0;
    for (const MeshBone& bone : mesh->bones()) {
        // A name that is not found still takes up an entry, since entry i has to mean bone i of
        // the mesh.
        found += bones.add(skeleton->findDeep(bone.name)) ? 1 : 0;
    }
    return found;
}

void SkinnedRenderer::created() {
    if (!bones.empty() || !mesh) return;
    SceneObject* above = object().parentPointer();
    makeBones(above ? *above : object());
}

void SkinnedRenderer::makeBones(Handle<SceneObject> skeleton) {
    bindTo(skeleton);
    const std::vector<MeshBone>& built = mesh->bones();
    // Parents have to come before their children in the mesh, because a new bone is hung on
    // bones[bone.parent].
    for (int i = 0; i < bones.size(); ++i) {
        if (bones[i]) continue;
        const MeshBone& bone = built[std::size_t(i)];
        const MeshBone root;
        const MeshBone& above = bone.parent >= 0 ? built[std::size_t(bone.parent)] : root;
        const Handle<SceneObject> made = create(bone.name, bone.parent >= 0 ? bones[bone.parent] : skeleton);
        const Quaternion turnBack = above.rotation.inverse();
        // Built places are in mesh space: with an unturned parent at height 1 and a bone at 1.5,
        // the local height is 0.5.
        made->setLocalPosition(turnBack * (bone.position - above.position));
        made->setLocalRotation(turnBack * bone.rotation);
        bones[i] = made;
    }
}

void SkinnedRenderer::findPose(std::vector<Matrix4>& pose) const {
    const auto placeOf = [](const SceneObject& object) {
        return Matrix4::placement(object.position(), object.rotation(), object.worldScale());
    };
    pose.assign(1, placeOf(object()));
    if (!mesh) return;
    const std::vector<MeshBone>& built = mesh->bones();
    for (int i = 0; i < std::min(int(built.size()), kMostBones); ++i) {
        const SceneObject* bone = i < bones.size() ? bones[i].get() : nullptr;
        const MeshBone& rest = built[std::size_t(i)];
        // The inverse brings a corner from the mesh into the bone's own space; the bone's present
        // place takes it on into the world.
        pose.push_back(bone ? placeOf(*bone) *
                                  Matrix4::placement(rest.position, rest.rotation, Vector3::one()).inverse()
                            : pose.front());
    }
}

MeshShape SkinnedRenderer::posed() const {
    if (!mesh) return {};
    MeshShape shape = mesh->shape();
    std::vector<Matrix4> pose;
    findPose(pose);
    const Matrix4 toOwn = pose.front().inverse();
    for (Matrix4& place : pose) place = toOwn * place;
    for (MeshVertex& vertex : shape.vertices) {
        Vector3 position, normal;
        for (int i = 0; i < 4; ++i) {
            // Weights are bytes, so 204 and 51 count as 0.8 and 0.2; the sum is not evened out
            // afterwards.
            const float weight = float(vertex.weights[i]) / 255;
            if (weight <= 0 || vertex.bones[i] >= pose.size()) continue;
            position += pose[vertex.bones[i]].point(vertex.position) * weight;
            normal += pose[vertex.bones[i]].direction(vertex.normal) * weight;
        }
        vertex.position = position;
        vertex.normal = normal.normalized();
    }
    shape.findBounds();
    return shape;
}

}  // namespace engine
