#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Covers the screen with a caption until the first touch. There is one in a scene.
class QTouchAction : public Component {
public:
    static constexpr Vector3 showPos = {0, 0, -800}, hidePos = {0, 1000, -800};
    static Handle<QTouchAction> Instance();

    Handle<Label> txt;
    Event<> action;  ///< of the touch

    void Show(const std::string& _txt, std::function<void()> _action);  ///< in place of earlier actions
    void OnTouch();                                                     ///< without an action it stays
    void Hide();

    void created() override { current() = this; }
    void started() override;

private:
    static Handle<QTouchAction>& current();

    bool wasShown = false;
    bool hasAction = false;
};

}  // namespace QProject
