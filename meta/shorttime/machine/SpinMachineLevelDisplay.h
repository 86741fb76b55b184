#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// A level as a row of lights.
class SpinMachineLevelDisplay : public Component {
public:
    // Set in the template.
    Handle<SceneObject> pip;  ///< the original of the lights
    Handle<SceneObject> _levelContainer;
    std::string _fillSprite, _emptySprite;  ///< shapes of the style

    void InitEmptyElement(int maxLevel);  ///< keeps so many, unlit ones too
    void SetLevel(int level);

private:
    void Light(int index, const std::string& shape);

    List<Handle<Image>> _levels;
    int _maxLevel = -1;  ///< unlit lights are shown up to here
};

}  // namespace QProject
