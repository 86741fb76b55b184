#pragma once

#include <string>
#include <vector>

#include "engine/navigation/NavGround.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

// For the tools that make content; the game only reads what they saved.

/// Everything solid in the loaded scenes that never moves: colliders that are no triggers and have no body.
/// What carries a NavObstacle is left out, since it cuts the ground while it is switched on.
std::vector<Triangle> solidTriangles();

/// The ground on which one stands with the head towards `up`.
NavGround buildNavGround(int agentType, std::vector<Triangle> solid, const Vector3& up = Vector3::up());

/// Builds the ground of the loaded scenes and saves it with the content: a template of the path
/// "NavMesh/Data/<scene>/<name of the agent type>", whose copies add the mesh. A type for walls gets one
/// more for each of the four sides, and one for ceilings.
void saveNavMesh(const std::string& scene, int agentType);

}  // namespace engine
