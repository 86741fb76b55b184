#include <algorithm>
#include <array>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/developer/GunHUD.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "core/CDebug.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/PauseGameUI.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/social/GetSocialManager.h"
#include "tools/GuiPlayerSettingEvent.h"
#include "tutorial/TutorialConsumable.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/TutorialMission2.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/GuiManager.h"

namespace QProject {

// --- By name ----------------------------------------------------------------------------------------------

namespace {

struct NamedButton {
    std::string_view name;
    void (MainUIEvent::*action)();
};

constexpr NamedButton kButtons[] = {
    {"IGMBtn", &MainUIEvent::IGMBtnOnClick},
    {"ReloadBtn", &MainUIEvent::ReloadBtnOnClick},
    {"BtnBullet", &MainUIEvent::BtnBulletOnClick},
    {"BtnChangeGun", &MainUIEvent::BtnChangeGunOnClick},
    {"SwitchBtn", &MainUIEvent::SwitchBtnOnClick},
    {"SpAbFireBtn", &MainUIEvent::UseFireSpAb},
    {"SpAbIceBtn", &MainUIEvent::UseNovaSpAb},
    {"SpAbLightningBtn", &MainUIEvent::UseLightningSpAb},
    {"BtnCapture", &MainUIEvent::BtnCaptureOnClick},
    {"BtnMovingSetting", &MainUIEvent::BtnPlayerSettingOnClick},
    {"BtnShowHideSetting", &MainUIEvent::BtnPlayerSettingOnClick},
};

}  // namespace

void MainUIEvent::OnClick(const std::string& buttonName) {
    const auto* button = std::ranges::find(kButtons, buttonName, &NamedButton::name);
    if (button != std::end(kButtons)) {
        (this->*button->action)();
    } else {
        Cheat(buttonName);
    }
}

/// Developer actions. False for everybody else.
bool MainUIEvent::Cheat(std::string_view buttonName) {
    const Handle<QSystem> system = QSystem::instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!system->state.isUseCheat || !battle || !playerCtrl) return false;
    if (buttonName == "BtnCheatWin") {
        battle->WinMarked();
    } else if (buttonName == "BtnCheatLose") {
        battle->Lose();
    } else if (buttonName == "BtnEndlessNextWave") {
        battle->CheatEndCurrentWave();
    } else if (buttonName == "BtnMinus") {
        battle->RemoveRovivu();
    } else if (buttonName == "BtnOffBullet") {
        tatBullet = !tatBullet;
    } else if (buttonName == "LeftBtn") {
        playerCtrl->StepLeft();
    } else if (buttonName == "RightBtn") {
        playerCtrl->StepRight();
    } else if (buttonName == "UpBtn") {
        playerCtrl->StepFoward();
    } else if (buttonName == "DownBtn") {
        playerCtrl->StepBack();
    } else {
        return false;
    }
    return true;
}

void MainUIEvent::LoadSelectGunPanel() {
    if (!gunHUD) {
        const Handle<SceneObject> place = cheatPanel ? cheatPanel->parent() : Handle<SceneObject>(object());
        gunHUD = world().copy(load<SceneObject>("Prefab/UI/CheatGunPanel"), place)->component<GunHUD>();
    }
    gunHUD->Show();
}

// --- Pause and settings -----------------------------------------------------------------------------------

void MainUIEvent::IGMBtnOnClick() {
    const Handle<QSystem> system = QSystem::instance();
    const SystemState& state = system->state;
    const bool isPlaying = system->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE &&
                           state.isGameStarted && !system->IsGameEnd() && !state.isHoldPauseButton;
    const bool isMoving = playerCtrl && playerCtrl->isMoving;
    if (!object().isActive() || !isPlaying || isMoving || TutorialMission1::IsFading() ||
        TutorialMission2::IsFading() || TutorialConsumable::IsRunning())
        return;
    CDebug::Warning("--> pause: OnButtonPauseClick");
    GuiManager::HideMainControls();
    GUIManager::ShowView("Popup_PauseGameView");
    system->SwitchState(GameState::GAME_STATE_IGM);
}

void MainUIEvent::BtnPlayerSettingOnClick() {
    if (!GuiPlayerSettingEvent::IsAllowed()) return;
    GuiManager::Show(GuiManager::Instance()->uiPlayerSettingController);
    GuiManager::HideMainControls();
    QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
}

void MainUIEvent::BtnAutoOnClick() {
    bool& isOn = PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle;
    isOn = !isOn;
    if (!isOn) StopGunAnimation();
}

/// The service that shared pictures is gone.
void MainUIEvent::BtnCaptureOnClick() {
    if (!QSystem::instance()->IsGameEnd()) GetSocialManager::TakeScreenshotAndShowReview();
}

/// Nothing zooms in on zombies any more.
void MainUIEvent::OnClickStopZoomIn() {}

void MainUIEvent::BtnHologramOnClick() {
    if (playerCtrl) playerCtrl->ActivateHologramEffect();
}

void MainUIEvent::UseFireSpAb() {
    if (playerCtrl && playerCtrl->IsFireSpAbReady()) playerCtrl->UseFireSpAb();
}
void MainUIEvent::UseNovaSpAb() {
    if (playerCtrl && playerCtrl->IsNovaSpAbReady()) playerCtrl->UseNovaSpAb();
}
void MainUIEvent::UseLightningSpAb() {
    if (playerCtrl && playerCtrl->IsLightningSpAbReady()) playerCtrl->UseLightningSpAb();
}

// --- Consumables ------------------------------------------------------------------------------------------

namespace {

struct Consumable {
    void (PlayerController::*use)();
    GunAnimIdx clip;  ///< of the hands
};

// By type.
constexpr std::array<Consumable, 3> kConsumables = {{
    {&PlayerController::ThrowGrenades, GunAnimIdx::HandThrowGrenadeStart},
    {&PlayerController::ThrowCapsule, GunAnimIdx::HandThrowCapsule},
    {&PlayerController::UsePainkiller, GunAnimIdx::HandUsePainkiller},
}};

float LengthOf(const GunController& gun, GunAnimIdx clip) {
    const GunAnimData* data = gun.gunLoader ? gun.gunLoader->handAnim.find(clip) : nullptr;
    return data && data->clip ? data->clip->length() : 0;
}

bool IsSceneCovered() {
    const Handle<TransitionManager> transition = TransitionManager::Instance();
    return transition && transition->fadingTexture && transition->fadingTexture->alpha() > 0;
}

}  // namespace

void MainUIEvent::OnClick_Grenade() {
    UseConsumable(ConsumableType::FragGrenade);
}
void MainUIEvent::OnClick_Capsule() {
    UseConsumable(ConsumableType::CryoCapsule);
}
void MainUIEvent::OnClick_Painkiller() {
    UseConsumable(ConsumableType::Painkiller);
}

void MainUIEvent::UseConsumable(ConsumableType type) {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    // A purchase comes back here, and doesn't ask whether the button works.
    if (!gun || playerCtrl->AlreadyDead() || gun->handStatus != TwoHandStatus::Idle || IsSceneCovered() ||
        deactiveConsumableBtnTime.get(type) > 0)
        return;
    if (BattleItemManager::GetConsumableQuantity(type) < 1) {
        const std::function<void()> again = [self = Handle<MainUIEvent>(this), type] {
            if (self) self->UseConsumable(type);
        };
        GUIManager::ShowView("Popup_QuickBuyConsumableView", Wrenkit::UI::With(int(type), again));
        QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
        PauseGameUI::PauseGameSystem();
        return;
    }
    const Consumable& item = kConsumables[std::size_t(type)];
    const float clip = LengthOf(*gun, item.clip);
    const float animation =
        LengthOf(*gun, GunAnimIdx::HandChangeGunDown) + LengthOf(*gun, GunAnimIdx::HandChangeGunUp) + clip;
    const float lasts =
        BattleItemManager::ActivateConsumable(type, type == ConsumableType::Painkiller ? clip : animation);
    if (lasts <= 0) return;  // the last one still works
    ((*playerCtrl).*item.use)();
    for (auto& [other, left] : deactiveConsumableBtnTime)
        left = other == type ? lasts : std::max(left, animation);
    RefreshConsumableBtns();
    DailyQuestManager::Counter(DailyQuestType::UseConsumable, 1);
    DailyQuestManager::Counter(DailyQuestType::UseBoostOrConsumable, 1);
}

void MainUIEvent::RefreshConsumableBtns() {
    const auto show = [](const Handle<Label>& label, ConsumableType type) {
        const int count = BattleItemManager::GetConsumableQuantity(type);
        if (label) label->setText(count < 1 ? "+" : std::to_string(count));
    };
    show(consumableGrenade_Quantity, ConsumableType::FragGrenade);
    show(consumableCapsule_Quantity, ConsumableType::CryoCapsule);
    show(consumablePainkiller_Quantity, ConsumableType::Painkiller);
}

// --- The rage of some skins -------------------------------------------------------------------------------

namespace {
constexpr float HowlTimeCoolDown = 40;  // seconds
constexpr float HowlTimeDuration = 10;
}  // namespace

void MainUIEvent::ActiveHowlSkillGroup(bool active) {
    SetShown(howlGroup, active);
}

float MainUIEvent::HowlTimeNeeded() const {
    return HowlTimeCoolDown *
           (1 - (playerCtrl && playerCtrl->gun ? playerCtrl->gun->skin.howlReduceRate : 0));
}

void MainUIEvent::RenewHowl() {
    if (!hasHowlDamage) {
        _howlCooldownStart = false;
        _howlCooldown = 0;
        return;
    }
    const float share = _howlCooldownStart && _affectedCooldown > 0 ? _howlCooldown / _affectedCooldown : 0;
    _howlCooldownStart = true;
    _affectedCooldown = HowlTimeNeeded();
    _howlCooldown = share * _affectedCooldown;
}

void MainUIEvent::UpdateHowl(float delta) {
    if (_howlStart) {
        _howlActiveCurrentTime += delta;
        const float left = std::max(HowlTimeDuration - _howlActiveCurrentTime, 0.0f);
        if (txt_HowlTime) txt_HowlTime->setText(FloatExtensions::ConvertSecAndMiliSec(left));
        if (left <= 0) StopHowlSkill();
        return;
    }
    if (!hasHowlDamage || _activeHowlState) return;
    if (!_howlCooldownStart) RenewHowl();
    _howlCooldown += delta;
    const float share = _affectedCooldown > 0 ? _howlCooldown / _affectedCooldown : 1;
    if (HowlProgressBar) HowlProgressBar->setFillAmount(share);
    if (share < 1) return;
    _activeHowlState = true;
    if (HowlButton) HowlButton->interactable = true;
    SetShown(HowlButton, true);
    SetShown(HowlEffect, true);
}

void MainUIEvent::BtnHowlOnClick() {
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    if (!gun || !_activeHowlState || _howlStart || !_changeGunDone) return;
    _howlStart = true;
    _howlActiveCurrentTime = 0;
    gun->GunHowl();
    gun->PlayGunHowlEffect();
    SetShown(txt_HowlTime, true);
    SetShown(HowlButton, false);
    SetShown(HowlEffect, false);
    if (HowlProgressBar) HowlProgressBar->setFillAmount(0);
    if (btnChangeGun && btnChangeGun->component<Button>())
        btnChangeGun->component<Button>()->interactable = false;
}

/// Then it charges from the beginning.
void MainUIEvent::StopHowlSkill() {
    if (_howlStart && playerCtrl && playerCtrl->gun) playerCtrl->gun->GunUnHowl();
    _howlStart = _howlCooldownStart = _activeHowlState = false;
    _howlActiveCurrentTime = _howlCooldown = 0;
    SetShown(txt_HowlTime, false);
    SetShown(HowlEffect, false);
    SetShown(HowlButton, true);
    if (HowlButton) HowlButton->interactable = false;
    if (HowlProgressBar) HowlProgressBar->setFillAmount(0);
    if (btnChangeGun && btnChangeGun->component<Button>())
        btnChangeGun->component<Button>()->interactable = true;
}

void MainUIEvent::StopHowl() {
    StopHowlSkill();
    ActiveHowlSkillGroup(false);
}

}  // namespace QProject
