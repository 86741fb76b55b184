#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

/// The older, pulsing button of the piggy bank on the world map.
class PiggyBankIconCtrl : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _goIcon, _goIconFull, _goBG, _goBGFull;
    Handle<Label> _amount;
    Handle<engine::Button> _button;

    void Init(std::function<void()> onClick);
    void SetStatus(bool isFull);
    void SetAmount(const std::string& text);
};

}  // namespace QProject
