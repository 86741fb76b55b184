#include "battle/hud/developer/CheatPanel.h"

#include "battle/bot/PlayerAutoPlay.h"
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
    show(_txtAuto, "A", PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle);
    show(_txtCheatSkill, "S", FastPlay::IsCheatSkin());
    show(_txtCheatSkillDelay, "CSD", FastPlay::IsCheatSkillDelay());
    show(_txtCheatDamage, "CD", FastPlay::IsCheatDamage());
}

DESCRIBE(CheatPanel, Component) {
    FIELDS(_txtAuto, _txtCheatSkill, _txtCheatSkillDelay, _txtCheatDamage);
}

}  // namespace QProject
