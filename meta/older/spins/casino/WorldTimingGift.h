#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}

namespace QProject {

/// The casino's badge on the world map: how many spins wait, and for how long the others take.
class WorldTimingGift : public Component {
public:
    // Set in the template.
    Handle<SceneObject> videoOb;  ///< a spin for an ad waits
    Handle<Label> numberTxt, timeTxt;

    void SetText(const std::string& text, Color32 color);
    void Clean();
    void StopTextTween();
    void PlayTextTween();

    void started() override;
    void destroyed() override;

private:
    bool isTweenTxt = false;
    Tween tweenTxt, tweenIcon;
};

}  // namespace QProject
