#pragma once

namespace engine {

/// Walkable meshes and the agents that move on them.
class Navigation {
public:
    Navigation();
    ~Navigation();
    void advance(float seconds);
};

Navigation& navigation();

}  // namespace engine
