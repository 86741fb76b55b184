#pragma once

#include "core/Game.h"
#include "engine/ui/BackKey.h"

namespace QProject {

/// Lets the back key click the button on its object. While one is enabled the key is not for the screens
/// below, nor for leaving the game; of several the last one has it.
class BackHWMine : public BackKeyHandler {
public:
    bool isNeedBack = true;             ///< off: it takes the key, and nothing happens
    float delayTimeReceiveBackKey = 0;  ///< real seconds for which a new one ignores it

    static Handle<SceneObject> lastBackActive();
    static void AddBack(Handle<SceneObject> object);
    static void SubBack(Handle<SceneObject> object);

    /// In a lesson the key only brings a notice. Answers whether that was so.
    static bool RefusedByTutorial(bool isOtherLesson = false);

    void enabled() override;
    void disabled() override;
    void backKeyReleased() override;

private:
    float timeDelay = 0;  ///< real time from which on the key counts
};

}  // namespace QProject
