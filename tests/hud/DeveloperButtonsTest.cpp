/*
 * Presses the developer buttons twice, first with cheating forbidden by the system state, when
 * nothing may happen, and then with it allowed, when the cheats, their captions and the won battle
 * must follow.
 */
#include "battle/hud/developer/CheatPanel.h"
#include "engine/ui/Label.h"
#include "tests/hud/HudBattle.h"
#include "tools/FastPlay.h"

namespace QProject {

class DeveloperButtons : public HudBattle {
protected:
    // The members of the base class are built first, so hud is already set here.
    Handle<CheatPanel> panel = hud->cheatPanel->component<CheatPanel>();
    std::string TextOf(const char* button) const {
        return panel->object().find(button)->componentBelow<Label>(Include::Inactive)->text();
    }
};

TEST_F(DeveloperButtons, workForDevelopersAlone) {
    // The panel is shown by hand, so what stops the presses below is the cheat flag and not a
    // hidden panel.
    panel->object().setActive(true);
    panel->Press("Damage");
    panel->Do("BtnCheatWin");
    EXPECT_FALSE(FastPlay::IsCheatDamage());
    EXPECT_FALSE(Gameplay::instance()->HasOutcome());

    system->state.isUseCheat = true;
    panel->Press("Damage");
    EXPECT_TRUE(FastPlay::IsCheatDamage());
    EXPECT_EQ(TextOf("Damage"), "CD-ON");
    panel->Press("SkillPercent");  // behind 100 comes 0 again
    EXPECT_EQ(FastPlay::CheatSkinPercent(), 0);
    EXPECT_EQ(TextOf("SkillPercent"), "0%");
    panel->Do("BtnCheatWin");
    EXPECT_TRUE(Gameplay::instance()->showwingame);
}

}  // namespace QProject
