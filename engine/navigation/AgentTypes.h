#pragma once

#include <span>
#include <string_view>

namespace engine {

/// Kinds of ground. A mask of areas has one bit for each number.
enum NavArea : int {
    kAreaWalkable = 0,
    kAreaWall = 1,  ///< for what crawls on walls
};
inline constexpr int kLastArea = 15;
inline constexpr int kAllAreas = -1;

/// -1 when unknown; as a mask that means all areas, which callers rely on.
int areaNamed(std::string_view name);

/// What a walkable mesh is built for. Its number is its place in the list: 0 walks, 5 is for walls.
struct AgentType {
    std::string_view name;  ///< part of the path of its meshes
    float radius;           ///< how far its middle keeps from walls
    float height;           ///< the lowest passage
    float climb;            ///< the highest step
    float slope;            ///< the steepest ground in degrees
    int area = kAreaWalkable;
};

std::span<const AgentType> agentTypes();
/// An unknown number is that of the first type.
const AgentType& agentType(int number);

}  // namespace engine
