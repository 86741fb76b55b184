#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
struct MeshShape;
}  // namespace engine

namespace QProject {

/// Meshes of one material.
struct MeshGroup {
    std::string materialName;
    Color color, colorEnd;
    List<Handle<Mesh>> meshes;
    List<Handle<SceneObject>> transforms;  ///< where each of them stands
};

/// Collects a group, and can show it as one mesh.
class MeshGroupRenderer : public Component {
public:
    std::optional<MeshGroup> meshGroup;  ///< from the first mesh on
    Handle<MeshRenderer> meshRenderer;

    /// A mesh that it has already stays where it is.
    bool add(const Handle<SceneObject>& transform, const Handle<Mesh>& mesh,
             const Handle<Material>& material);
    void combineAndRender();  ///< destroys the objects that showed them
    static MeshShape combineMeshes(const MeshGroup& group);

    void destroyed() override;

private:
    Handle<Material> lastAddedMaterial;
};

/// Collects the finished branches of a scene by their material. Lives with that scene.
class MeshManager : public Component {
public:
    static Handle<MeshManager> Instance();

    OrderedMap<std::string, Handle<MeshGroupRenderer>> meshGroupRenderers;  ///< by the material's name

    void addMesh(const Handle<SceneObject>& transform, const Handle<Mesh>& mesh,
                 const Handle<Material>& material);
    void combineAll();

private:
    Handle<SceneObject> meshParent;
};

}  // namespace QProject
