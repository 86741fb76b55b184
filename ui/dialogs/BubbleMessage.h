#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Graphic;
class Label;
}  // namespace engine

namespace QProject {

/// A short text that rises and fades. While one is on its way, others are dropped.
class BubbleMessage : public Component {
public:
    static void Show(const std::string& text);

    // Set in the template.
    Handle<SceneObject> _panel;
    Handle<Label> _txtMessage;

    void created() override;

private:
    void Rise();
    List<Handle<Graphic>> graphics;
    Tween sequence;
};

}  // namespace QProject
