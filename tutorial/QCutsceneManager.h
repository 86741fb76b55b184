#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Sends a new player from the world map straight into the first battle.
class QCutsceneManager : public Component {
public:
    void started() override;
    void destroyed() override;

private:
    void LoadingSceneEnd();
};

}  // namespace QProject
