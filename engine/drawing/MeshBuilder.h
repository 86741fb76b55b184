#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/drawing/Mesh.h"

namespace engine {

/// The bones that a mesh file names, each `at` a place relative to its parent.
std::vector<MeshBone> readBones(const Json& file);

/// Builds what a mesh file describes: a list of simple shapes, each with place, colour and stuff, merged into
/// one mesh. content/Meshes/README.md tells all that a file can say. What is wrong is logged after `name`.
MeshShape buildMesh(const Json& file, const std::vector<MeshBone>& bones, const std::string& name);

}  // namespace engine
