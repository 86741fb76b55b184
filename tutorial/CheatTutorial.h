#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
}

namespace QProject {

/// The button in the battle that skips what is left of the first lessons; Tab presses it.
class CheatTutorial : public Component {
public:
    static void StopLessons();  ///< the step tutorial and both first battles

    Handle<CanvasGroup> canvasGroup;  ///< set in the template

    void OnButtonCheatTutorial();

    void frame() override;
};

}  // namespace QProject
