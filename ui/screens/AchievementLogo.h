#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Shows the awards that the game has won.
class AchievementLogo : public Component {
public:
    Handle<SceneObject> go_AchievementLogo1, go_AchievementLogo2;  ///< set in the template

    void created() override;
};

}  // namespace QProject
