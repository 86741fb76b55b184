#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Graphic;
}

namespace QProject {

/// Marks around the aim that change their colour together and flash at hits.
class AutoAimPanel : public Component {
public:
    List<Handle<Graphic>> listTarget;  ///< authored

    void SetColor(const Color& color);
    /// Shows it for so many seconds: it shrinks and fades.
    void Flash(const Color& color, float seconds);
    void Pulse(float seconds);  ///< only shrinks, in the colour that it has

private:
    void Show(float seconds, std::function<void(float size)> step);
    Tween flash;
};

}  // namespace QProject
