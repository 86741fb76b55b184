#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The round button of the hologram: two rings and the time until it works again. The skill drives it.
class SkillButtonUI : public Component {
public:
    // Authored.
    Handle<Image> outerRing, innerRing;
    Handle<Label> timeLb;
    Handle<SceneObject> effect;  ///< shines while the skill is ready

    void SetActive(bool active) { object().setActive(active); }
    void SetEffectActive(bool active) { effect->setActive(active); }
    // From 0 to 1.
    void SetOutterRing(float fill);
    void SetInnerRing(float fill);
    void SetTime(int seconds);
    void Reset();  ///< ready
};

}  // namespace QProject
