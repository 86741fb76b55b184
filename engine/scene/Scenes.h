#pragma once

namespace engine {

/// Loads and switches scenes.
class Scenes {
public:
    Scenes();
    ~Scenes();
    void switchReady();
};

Scenes& scenes();

}  // namespace engine
