/*
 * Connects the developer's buttons with the HUD by name. Press() looks a name up in a table of
 * handlers and passes along the label below the child of that name, while Do() forwards names
 * directly. The four status texts are written here only when the panel is enabled.
 */
#include "battle/hud/developer/CheatPanel.h"

#include <algorithm>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "tools/FastPlay.h"

namespace QProject {

void CheatPanel::enabled() {
    const auto show = [](const Handle<Label>& text, std::string_view letters, bool isOn) {
        text->setText(format("{0}-{1}", letters, isOn ? "ON" : "OFF"));
    };
    // Needs a main player, for the result is used without a check.
    show(_txtAuto, "A", PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle);
    show(_txtCheatSkill, "S", FastPlay::IsCheatSkin());
    show(_txtCheatSkillDelay, "CSD", FastPlay::IsCheatSkillDelay());
    show(_txtCheatDamage, "CD", FastPlay::IsCheatDamage());
}

void CheatPanel::Press(const std::string& button) {
    struct Switch {
        std::string_view name;
        void (MainUIEvent::*press)(const Handle<Label>& status);
    };
    constexpr Switch kSwitches[] = {{"Auto", &MainUIEvent::BtnAutoOnClick},
                                    {"Skill", &MainUIEvent::BtnCheatSkinOnClick},
                                    {"SkillPercent", &MainUIEvent::BtnCheatSkinPercentOnClick},
                                    {"Delay", &MainUIEvent::BtnCheatSkillDelayOnClick},
                                    {"Damage", &MainUIEvent::BtnCheatMaxDamageOnClick},
                                    {"Ray", &MainUIEvent::BtnCheatRaycastOnClick},
                                    {"Card", &MainUIEvent::BtnCheatCardOnClick},
                                    {"CardPercent", &MainUIEvent::BtnCheatCardPercentOnClick}};
    // An unknown name gives the end of the table, which must be ruled out before the handler is
    // read.
    const Switch* pressed = std::ranges::find(kSwitches, button, &Switch::name);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // The same string is the key in the table and the name of the child, so renaming a button
    // means changing both.
    const Handle<SceneObject> place = object().find(button);
    if (hud && place && pressed != std::end(kSwitches))
        ((*hud).*pressed->press)(place->componentBelow<Label>());
}

void CheatPanel::Do(const std::string& button) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Only "Guns" has a call of its own; any other name goes to OnClick() unchecked.
    if (hud) button == "Guns" ? hud->LoadSelectGunPanel() : hud->OnClick(button);
}

DESCRIBE(CheatPanel, Component) {
    FIELDS(_txtAuto, _txtCheatSkill, _txtCheatSkillDelay, _txtCheatDamage);
    OPERATIONS(Press, Do);
}

}  // namespace QProject
