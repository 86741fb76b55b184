#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lets buttons and clips change the scene, by its number.
class SceneManager : public Component {
public:
    void LoadScene(int scene);             ///< at once
    void LoadSceneWithLoading(int scene);  ///< behind the loading screen
    int GetCurrentScene() const;
};

}  // namespace QProject
