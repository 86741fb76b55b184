#pragma once

#include "engine/object/Component.h"

namespace QProject {
using namespace engine;

// Each ends its object at its own time.

/// When the game is back on the world map.
class DestroyOnEndBattle : public Component {
public:
    void created() override;
};

/// After `t` seconds, also while the game is paused.
class DestroyRealTime : public Component {
public:
    float t = 0;
    void started() override;
};

/// At once: for helps that scenes hold for their authors.
class DestroyIfNotEditor : public Component {
public:
    void started() override;
};

}  // namespace QProject
