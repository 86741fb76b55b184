/*
 * Applies what is typed into the developer's battle panel and returns to the game. BtnOKOnClick
 * reads the fields, sets health through SetHealth and writes the money itself, both only if
 * IsAllowed() agrees. Closing the panel, showing the main screen and resuming the action phase
 * happen in either case.
 */
#include "tools/GuiPlayerSettingEvent.h"

#include "battle/player/PlayerController.h"
#include "core/definitions/GameState.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/TextField.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/Parameters.h"

namespace QProject {

bool GuiPlayerSettingEvent::IsAllowed() {
    return QSystem::instance()->state.isUseCheat;
}

void GuiPlayerSettingEvent::SetHealth(double health) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !IsAllowed()) return;
    player->SetMaxHP(health);
    player->SetCurHP(health);
}

void GuiPlayerSettingEvent::BtnOKOnClick() {
    QSystem& system = *QSystem::instance();
    // Text that isn't a number becomes 0, and the test for more than 0 then leaves the health
    // alone.
    if (const double health = parseOr(MaxHPInputField->text(), 0.0); health > 0) SetHealth(health);
    if (IsAllowed()) {
        // Here the present amount is the fallback, so unreadable text keeps it, while a typed 0
        // does count.
        User().payMoney = parseOr(PayMoneyInputField->text(), User().payMoney);
        User().GameMoney() = parseOr(GameMoneyInputField->text(), User().GameMoney());
        system.OnChangeAllData();
    }
    GuiManager::Hide(GuiManager::Instance()->uiPlayerSettingController);
    GuiManager::Show(GuiManager::Instance()->mainUIController);
    system.SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
}

void GuiPlayerSettingEvent::BtnImmortal() {
    constexpr int kHealth = 9999999;
    SetHealth(kHealth);
    // The field shows the same number, so that a following OK sets this health again and not an
    // older entry.
    MaxHPInputField->setText(std::to_string(kHealth));
}

void GuiPlayerSettingController::Show(const Parameters& parameters) {
    guiObject->setActive(true);
    GuiController::Show(parameters);
}

void GuiPlayerSettingController::Hide(const Parameters& parameters) {
    if (guiObject) guiObject->setActive(false);
    GuiController::Hide(parameters);
}

DESCRIBE(GuiPlayerSettingEvent, Component) {
    FIELDS(MaxHPInputField, PayMoneyInputField, GameMoneyInputField);
    OPERATIONS(BtnOKOnClick, BtnImmortal);
}
DESCRIBE(GuiPlayerSettingController, GuiController) {}

}  // namespace QProject
