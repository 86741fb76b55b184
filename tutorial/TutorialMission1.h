#pragma once

#include "tutorial/BattleHint.h"

namespace engine {
class CanvasGroup;
}

namespace QProject {

/// Rocks the thumb of the hint for the trigger.
class RightThumbTouch : public Component {
public:
    void PlayAnim();

private:
    Tween t;
};

/// The first battle teaches to aim and to fire.
class TutorialMission1 : public BattleHint {
public:
    static bool IsRunning() { return bool(Running()); }
    static bool IsFading();  ///< the battle stands still for a hint, or is about to
    /// The trigger is pressed. False while it has not been introduced.
    static bool OnFire();
    static void Stop();

    // Set in the template.
    Handle<CanvasGroup> tutorAim, tutorFire;
    Handle<RightThumbTouch> rightThumbTouch;
    float aim = 0;  ///< seconds to look around before a zombie in the crosshair counts

    void started() override;
    void disabled() override;

private:
    struct Slot {
        Handle<TutorialMission1> running;
    };
    static Handle<TutorialMission1>& Running();
    static bool IsDue();

    Routine Run();
    Routine TeachAim();
    Routine FindZombie();
    Routine TeachFire();
    void FadeIn(const Handle<SceneObject>& control);
    void FadeOut();
    void ShowTrigger(bool isShown);

    bool takesFire = false;
    bool fired = false;
};

}  // namespace QProject
