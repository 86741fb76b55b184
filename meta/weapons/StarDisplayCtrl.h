#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class TechSlotDisplay;

/// A star of the strip below. It shines once the guns have its level.
class StarDisplayItemCtrl : public Component {
public:
    Handle<engine::Label> _levelText;  ///< set in the template
    Handle<SceneObject> _cover, _effect;

    void Init(int level);
    void RefreshAtLevel(int level);

private:
    int _level = 0;
};

/// Ten levels of a gun that can be promoted, as stars. Every third one from the first is larger, and may open
/// a place for a tech.
class StarDisplayCtrl : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _starRoot;
    Handle<SceneObject> normalStar, specialStar;  ///< copied; the second with a place for a tech

    void Init();  ///< once
    void RefreshAtLevel(int gunId, int level);

private:
    List<Handle<StarDisplayItemCtrl>> _stars;
    List<Handle<TechSlotDisplay>> _slots;
};

}  // namespace QProject
