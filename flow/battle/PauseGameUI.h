#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
}

namespace QProject {

/// The pause of a battle, and the way out of it. Time stands still by the game state, which whoever opens it
/// changes.
class PauseGameUI : public Component {
public:
    // Set in the template.
    Handle<Label> txtVersionNumber, txtBuildNumber;
    Handle<Label> txtScene, txtDifficulty;  ///< which battle it is
    Handle<SceneObject> objBtnExit, objBtnSetting;
    Handle<SceneObject> objBtnAim;  ///< how the mouse turns the view

    /// The pause screen has been shown, or is gone.
    static Event<bool>& OnShowUI() { return sessionState<Shown>().told; }
    static void PauseGameSystem();   ///< the battle falls silent
    static void ResumeGameSystem();  ///< the battle goes on

    void OnButtonResumeClick();
    void OnButtonSettingClick();
    void OnButtonAimClick();
    void OnButtonExitClick();
    /// Gives the battle up. It counts as lost.
    static void Exit();

    void enabled() override;
    void started() override;
    void destroyed() override;

private:
    struct Shown {
        Event<bool> told;
    };
    void SetupUI();
    void Close();
};

}  // namespace QProject
