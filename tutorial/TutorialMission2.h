#pragma once

#include "tutorial/BattleHint.h"

namespace QProject {

/// The second battle teaches to change guns.
class TutorialMission2 : public BattleHint {
public:
    // Both: its hint is up, and the battle stands still.
    static bool IsRunning();
    static bool IsFading() { return IsRunning(); }
    static void Stop();

    Handle<SceneObject> tutorChangeGun;  ///< set in the template

    void OnChangeGun() { changedGun = true; }

    void started() override;
    void disabled() override;

private:
    Routine Run();

    Handle<SceneObject> btnChangeGun;  ///< once it has been taken away
    bool changedGun = false;
};

}  // namespace QProject
