/*
 * Fills the table at the end of a raid with one row for each ranked player: damage, kills and
 * total. ControlPlayerBattleStat asks RaidBossController for the ranking and hands the players to
 * its rows in that order. RaidbossEndBattleUI holds the table and fits it to the screen in Init.
 */
#include "battle/hud/raid/RaidbossEndBattleUI.h"

#include "battle/player/RaidbossPlayerInfo.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/widgets/layout/ManualScale.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void PlayerBattleStatElement::Show(const RaidbossPlayerInfo& player) {
    nameTxt->setText(player.name);
    dmgToBossTxt->setText(QUtil::GetRaidbossPointFormat(player.bossDam));
    dmgToRovivuTxt->setText(QUtil::GetRaidbossPointFormat(player.servantDam));
    rovivuKillTxt->setText(QUtil::GetRaidbossPointFormat(player.killPoint));
    totalPointTxt->setText(QUtil::GetRaidbossPointFormat(player.TotalPoint()));
}

void PlayerBattleStatElement::SetActive(bool active) {
    object().setActive(active);
}

void ControlPlayerBattleStat::Show() {
    const List<Shared<RaidbossPlayerInfo>> players = RaidBossController::GetRankedPlayers(true);
    for (int i = 0; i < elements.size(); ++i) {
        // The number of rows is fixed by the template. With 4 rows and 3 players the last row is
        // switched off; players beyond the last row aren't shown.
        elements[i]->SetActive(i < players.size());
        if (i < players.size()) elements[i]->Show(*players[i]);
    }
}

void RaidbossEndBattleUI::Init() {
    constexpr float kOnNarrowScreens = 0.8f;
    constexpr Vector3 kPlaceThere = {-325, 137, 0};
    const Handle<GuiManager> gui = GuiManager::Instance();
    // The table keeps its authored size and place unless the manual scale exists and is in use.
    // The handles are tested from the outside in, so none is followed while null.
    if (!gui || !gui->manualScale || !gui->manualScale->isScale) return;
    // Scale and position are set outright, not multiplied or added to, so a second Init gives the
    // same layout.
    raidbossStat->object().setLocalScale(Vector3::one() * kOnNarrowScreens);
    raidbossStat->object().setLocalPosition(kPlaceThere);
}

void RaidbossEndBattleUI::Hide() {
    object().setActive(false);
}

DESCRIBE(PlayerBattleStatElement, Component) {
    FIELDS(nameTxt, dmgToBossTxt, dmgToRovivuTxt, rovivuKillTxt, totalPointTxt);
}
DESCRIBE(ControlPlayerBattleStat, Component) {
    FIELDS(elements);
}
DESCRIBE(RaidbossEndBattleUI, Component) {
    FIELDS(glowObject, titleWin, titleFailed, titleLose, raidbossGachaBtn, raidbossStat);
    OPERATIONS(Hide);
}

}  // namespace QProject
