/*
 * Carries out what is tapped on the battle HUD. OnClick looks a button's name up in a table of
 * member functions, opens two older screens by name and hands other names to Cheat. Pausing and
 * special abilities check the state of the game or the player before they act. The three
 * consumables share UseConsumable, which checks the hands and the stock, may send the player to a
 * purchase that calls it again, and then blocks the buttons for a time.
 */
#include <algorithm>
#include <array>

#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "core/CDebug.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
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
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- By name ----------------------------------------------------------------------------------------------

namespace {

// Ties a button's name to the member function that it calls. A further button without arguments
// needs just a row in kButtons.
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
    {"BtnShowHideSetting", &MainUIEvent::BtnPlayerSettingOnClick},
};

/// Shows one of the older screens in place of the HUD. Its own button leads back.
void CoverBattle(const Handle<GuiController>& screen) {
    GuiManager::Show(screen);
    GuiManager::HideMainControls();
    QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
}

}  // namespace

void MainUIEvent::OnClick(const std::string& buttonName) {
    // Compares by the name member and yields the whole row, or the end of the table for a name
    // that isn't in it.
    const auto* button = std::ranges::find(kButtons, buttonName, &NamedButton::name);
    if (button != std::end(kButtons)) {
        if (buttonName.starts_with("SpAb")) CDebug::Log(buttonName);
        (this->*button->action)();
    } else if (buttonName == "BtnSpawnRovivu") {
        CoverBattle(world().first<GuiSpawnRovivuController>());
    } else if (buttonName == "BtnMovingSetting") {
        CoverBattle(world().first<GuiMovingSettingController>());
    } else {
        // An unknown name isn't reported here, so a misspelt button falls through to Cheat.
        Cheat(buttonName);
    }
}

// --- Pause and settings -----------------------------------------------------------------------------------

void MainUIEvent::IGMBtnOnClick() {
    const Handle<QSystem> system = QSystem::instance();
    const SystemState& state = system->state;
    // A pause needs a started game in its action phrase that hasn't ended, and isHoldPauseButton
    // must be unset.
    const bool isPlaying = system->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE &&
                           state.isGameStarted && !system->IsGameEnd() && !state.isHoldPauseButton;
    const bool isMoving = playerCtrl && playerCtrl->isMoving;
    // A moving player and running tutorial steps refuse the pause as well. The tap is then
    // dropped, not kept for later.
    if (!object().isActive() || !isPlaying || isMoving || TutorialMission1::IsFading() ||
        TutorialMission2::IsFading() || TutorialConsumable::IsRunning())
        return;
    CDebug::Warning("--> pause: OnButtonPauseClick");
    GuiManager::HideMainControls();
    GUIManager::ShowView("Popup_PauseGameView");
    system->SwitchState(GameState::GAME_STATE_IGM);
}

void MainUIEvent::BtnPlayerSettingOnClick() {
    if (GuiPlayerSettingEvent::IsAllowed()) CoverBattle(GuiManager::Instance()->uiPlayerSettingController);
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
    // A tap before the ability is ready does nothing. The other two abilities follow the same
    // pattern.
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

// What the player does with a consumable, and the hand animation whose length goes into the
// waiting times.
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

// Gives 0 when the gun has no loader or no such clip, so a missing animation shortens the wait
// instead of stopping the use.
float LengthOf(const GunController& gun, GunAnimIdx clip) {
    const GunAnimData* data = gun.gunLoader ? gun.gunLoader->handAnim.find(clip) : nullptr;
    return data && data->clip ? data->clip->length() : 0;
}

// Any alpha above 0 counts, so consumables are refused until a fade has gone completely. Without a
// transition or its texture the scene counts as uncovered.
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
    // A missing player gives no gun, so the one test of the gun also guards the uses of playerCtrl
    // after it.
    const Handle<GunController> gun = playerCtrl ? playerCtrl->gun : nullptr;
    // A purchase comes back here, and doesn't ask whether the button works.
    if (!gun || playerCtrl->AlreadyDead() || gun->handStatus != TwoHandStatus::Idle || IsSceneCovered() ||
        deactiveConsumableBtnTime.get(type) > 0)
        return;
    if (BattleItemManager::GetConsumableQuantity(type) < 1) {
        // Runs after the purchase view, when the HUD may be gone, hence the handle that is tested
        // first. It starts from the top, so hands, fade and waiting time are checked again, and so
        // is the stock.
        const std::function<void()> again = [self = Handle<MainUIEvent>(this), type] {
            if (self) self->UseConsumable(type);
        };
        GUIManager::ShowView("Popup_QuickBuyConsumableView", Wrenkit::UI::With(int(type), again));
        QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
        PauseGameUI::PauseGameSystem();
        return;
    }
    // The type is used as an index without a range check: the rows of kConsumables must follow the
    // values of ConsumableType, and a new type needs its row.
    const Consumable& item = kConsumables[std::size_t(type)];
    const float clip = LengthOf(*gun, item.clip);
    // The whole sequence: gun down, the item's own clip, gun up. Clips of 0.3, 1.2 and 0.4 make
    // 1.9.
    const float animation =
        LengthOf(*gun, GunAnimIdx::HandChangeGunDown) + LengthOf(*gun, GunAnimIdx::HandChangeGunUp) + clip;
    // A painkiller passes on just its own clip, 1.2 in that example, and the other types the full
    // 1.9. The result becomes the waiting time of the used type; 0 or less ends the call before
    // the player acts or a quest counts.
    const float lasts =
        BattleItemManager::ActivateConsumable(type, type == ConsumableType::Painkiller ? clip : animation);
    if (lasts <= 0) return;  // the last one still works
    ((*playerCtrl).*item.use)();
    // The used type gets its own time, and the others wait at least until the hands are free,
    // without cutting a longer wait short. If lasts is 10 and animation 1.9, a type with 5 left
    // keeps 5 and one with 0 gets 1.9.
    for (auto& [other, left] : deactiveConsumableBtnTime)
        left = other == type ? lasts : std::max(left, animation);
    RefreshConsumableBtns();
    // One use advances two quest counters, the narrow one and the one shared with boosts.
    DailyQuestManager::Counter(DailyQuestType::UseConsumable, 1);
    DailyQuestManager::Counter(DailyQuestType::UseBoostOrConsumable, 1);
}

// A "+" stands for an empty stock, where a tap leads to the purchase view instead of a use.
void MainUIEvent::RefreshConsumableBtns() {
    const auto show = [](const Handle<Label>& label, ConsumableType type) {
        const int count = BattleItemManager::GetConsumableQuantity(type);
        if (label) label->setText(count < 1 ? "+" : std::to_string(count));
    };
    show(consumableGrenade_Quantity, ConsumableType::FragGrenade);
    show(consumableCapsule_Quantity, ConsumableType::CryoCapsule);
    show(consumablePainkiller_Quantity, ConsumableType::Painkiller);
}

}  // namespace QProject
