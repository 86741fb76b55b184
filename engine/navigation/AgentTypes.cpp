/*
 * Holds the fixed table of agent types, looked up by place in the list, and turns the names of
 * areas into their numbers.
 */
#include "engine/navigation/AgentTypes.h"

namespace engine {

namespace {

constexpr AgentType kTypes[] = {
    {"Walker", 0.3f, 2.0f, 0.4f, 45}, {"Crawler", 0.3f, 0.6f, 0.4f, 50},
    {"Animal", 0.4f, 1.0f, 0.5f, 50}, {"Heavy", 0.75f, 3.0f, 0.5f, 45},
    {"Giant", 1.5f, 5.0f, 0.75f, 45}, {"Beetle", 0.3f, 0.5f, 0.4f, 50, kAreaWall},
};

}  // namespace

int areaNamed(std::string_view name) {
    if (name == "Walkable") return kAreaWalkable;
    if (name == "Wall") return kAreaWall;
    return -1;
}

std::span<const AgentType> agentTypes() {
    return kTypes;
}

const AgentType& agentType(int number) {
    // The sign is tested before the cast, which would turn -1 into a huge size.
    return kTypes[number >= 0 && std::size_t(number) < std::size(kTypes) ? number : 0];
}

}  // namespace engine
