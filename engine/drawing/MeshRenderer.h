#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "engine/math/Matrix4.h"

namespace engine {

/// Draws a mesh at the place of its object. Scale 0 hides it.
class MeshRenderer : public Renderer {
public:
    Handle<Mesh> mesh;
};

/// Draws a mesh that follows bones, which are ordinary scene objects.
class SkinnedRenderer : public Renderer {
public:
    Handle<Mesh> mesh;
    /// In the order of the mesh's bones; an empty entry leaves its part of the mesh at the renderer's object.
    /// When none is named, they are found by name around the renderer, and those missing are made as the mesh
    /// was built.
    List<Handle<SceneObject>> bones;

    /// Takes the bones of that skeleton by name, as a piece of clothing does; answers how many were found.
    int bindTo(Handle<SceneObject> skeleton);

    /// For each bone, counted from 1, the way of its corners from the mesh into the world; 0 is the
    /// renderer's own object.
    void findPose(std::vector<Matrix4>& pose) const;
    /// The triangles as they stand now, in the renderer's own space: for rays that shall meet the very skin.
    MeshShape posed() const;

    void created() override;

private:
    void makeBones(Handle<SceneObject> skeleton);
};

}  // namespace engine
