/*
 * A touch on a switch only changes its remembered state and its label's colour. The scene and the
 * sound settings follow when the confirming button is touched, which also shows the main
 * controller, hides this panel and switches the game state. The table of buttons and the array of
 * states share the indices of `Switch`, so all three must keep the same order.
 */
#include "ui/widgets/options/UIShowHideModel.h"

#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

/// In the order of `Switch`.
const std::array<UIShowHideModel::SwitchButton, UIShowHideModel::kSwitches> UIShowHideModel::kButtons = {
    {{"RovivuOKBtn", &UIShowHideModel::btnzombie},
     {"FenceOKBtn", &UIShowHideModel::btnfence},
     {"GunOKBtn", &UIShowHideModel::btngun},
     {"WallOKBtn", &UIShowHideModel::btnwall},
     {"SoundEffOKBtn", &UIShowHideModel::btnsoundeff},
     {"SoundBkgOKBtn", &UIShowHideModel::btnsoundbkg}}};

void UIShowHideModel::started() {
    UserData& user = QSystem::instance()->userData;
    // Only the two sounds come from the user's data; the scene switches begin as on.
    Set(Music, user.isEnableSoundBG());
    Set(SoundEffects, user.isEnableSoundEffect());
}

void UIShowHideModel::Set(Switch which, bool on) {
    // Stored before the button is looked up, so a switch without a button still has a state to
    // apply.
    isOn[which] = on;
    const Handle<SceneObject>& button = this->*kButtons[which].button;
    if (!button) return;
    const Color off = Color::gray();
    if (const auto label = button->componentBelow<Label>()) label->color = on ? Color::white() : off;
}

void UIShowHideModel::OnClick() {
    const Handle<SceneObject> touched = canvases().touchedWidget;
    if (!touched) return;
    for (int i = 0; i < kSwitches; ++i) {
        if (touched->name() != kButtons[std::size_t(i)].name) continue;
        const Switch which = Switch(i);
        Set(which, !isOn[which]);
        log::info(touched->name() + (isOn[which] ? " on" : " off"));
    }
    // Switch names also get here and leave, so just the confirming button goes on to apply the
    // states.
    if (touched->name() != "OptionOKBtn") return;
    Apply();
    GuiManager::Show(GuiManager::Instance()->mainUIController);
    object().setActiveOfAll(false);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
}

void UIShowHideModel::Apply() {
    const auto show = [](const Handle<SceneObject>& part, bool on) {
        // The scene may lack a part, and its switch then has no effect.
        if (part) part->setActiveOfAll(on);
    };
    show(goAllRovivu, isOn[Zombies]);
    show(goFence, isOn[Fence]);
    show(goGun, isOn[Gun]);
    show(goScene, isOn[Wall]);
    UserData& user = QSystem::instance()->userData;
    user.SetIsEnableSoundBG(isOn[Music]);
    // This call is given no value, so the new setting is stored before it.
    SoundManager::SetEnableSoundBG();
    user.SetIsEnableSoundEffect(isOn[SoundEffects]);
}

DESCRIBE(UIShowHideModel, Component) {
    FIELDS(btnzombie, btnfence, btngun, btnwall, btnsoundeff, btnsoundbkg);
    OPERATIONS(OnClick);
}

}  // namespace QProject
