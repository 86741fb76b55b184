#pragma once

#include "core/Game.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

class CutSceneUIEvent;
class Gift;
class GuiMovingSettingEvent;
class GuiSpawnRovivuEvent;
class GuiWaveCompletedEvent;
class PauseGameUI;
class PlayerBehit;
class Rada;
class ShotPopup;
class UIBattleCountdown;

// What stands for the battle's small screens among the older ones. Each keeps the main part of its screen.

/// What they share.
class BattleScreenController : public GuiController {
protected:
    /// Makes the screen, and finds that part on it.
    template <class Screen>
    Handle<SceneObject> InitWith(Handle<Screen>& screen) {
        if (GuiController::Init()) screen = guiObject->template component<Screen>();
        return guiObject;
    }
};

class ShotPopupController : public BattleScreenController {
public:
    Handle<ShotPopup> shotPopup;
    Handle<SceneObject> Init() override;
};

class RadaController : public BattleScreenController {
public:
    Handle<Rada> rada;
    Handle<SceneObject> Init() override;
};

class PlayerBehitController : public BattleScreenController {
public:
    Handle<PlayerBehit> playerBehit;
    Handle<SceneObject> Init() override;
};

class GiftController : public BattleScreenController {
public:
    Handle<Gift> gift;
    Handle<SceneObject> Init() override;
};

class GuiSpawnRovivuController : public BattleScreenController {
public:
    Handle<GuiSpawnRovivuEvent> guiEvent;
    Handle<SceneObject> Init() override;
};

class GuiMovingSettingController : public BattleScreenController {
public:
    Handle<GuiMovingSettingEvent> guiEvent;
    Handle<SceneObject> Init() override;
};

/// Shown with the number of the wave.
class GuiWaveCompletedController : public BattleScreenController {
public:
    Handle<GuiWaveCompletedEvent> guiEvent;
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
};

class CutSceneUIController : public BattleScreenController {
public:
    Handle<CutSceneUIEvent> cutsceneUIEvent;
    Handle<SceneObject> Init() override;
};

class UIBattleCountdownController : public BattleScreenController {
public:
    Handle<UIBattleCountdown> raidbossCountdown;
    bool IsActive = false;
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

/// The pause is one of the newer screens; this opens and closes it for the older ones.
class PauseGameUIController : public GuiController {
public:
    Handle<PauseGameUI> pauseGameUI() const;  ///< none while it is closed
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
