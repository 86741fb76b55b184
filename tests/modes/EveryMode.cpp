/*
 * Plays a mode from the map through its battle and back, and checks money, equipment and campaign
 * on the way. The three tests differ in the outcome they pass to Play; the row supplies what is
 * particular to the mode.
 */
#include "tests/modes/EveryMode.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "flow/battle/ControlResult.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void EveryMode::Play(Outcome outcome) {
    const ModeRow& row = GetParam();
    StartAfter(row.missions);
    const List<int> guns = User().EquipedItems().values();
    row.enter(*this);
    WaitForBattle();

    // Read once the battle has loaded, so that a price paid for entering stays out of the sum.
    const auto before = User().GameMoney();
    if (outcome == Outcome::Won) row.win ? row.win(*this) : LetBotWin();
    if (outcome == Outcome::Lost) row.lose ? row.lose(*this) : Die();
    if (outcome == Outcome::Left) LeaveBattle();
    ASSERT_EQ(bool(ControlResult::Instance()), outcome != Outcome::Left);
    EXPECT_EQ(Game().state.isWin, outcome == Outcome::Won);
    const auto after = before + row.cash(outcome);
    EXPECT_EQ(User().GameMoney(), after);
    if (outcome != Outcome::Left) CloseResult();

    WaitForMap();
    EXPECT_TRUE(GUIManager::IsCurrentView(row.screenAfter));
    EXPECT_EQ(User().EquipedItems().values(), guns);
    if (row.check) row.check(*this, outcome);

    // As after a restart.
    ASSERT_TRUE(Game().LoadGameLocal());
    // Money and guns are compared again after loading, which shows that they were saved and not
    // merely held in memory.
    EXPECT_EQ(User().GameMoney(), after);
    EXPECT_EQ(User().EquipedItems().values(), guns);
    EXPECT_EQ(User().BattleCompletedVal().Max(), row.missions) << "the campaign stands where it stood";
}

TEST_P(EveryMode, isWon) {
    Play(Outcome::Won);
}
TEST_P(EveryMode, isLost) {
    Play(Outcome::Lost);
}
TEST_P(EveryMode, isLeft) {
    Play(Outcome::Left);
}

}  // namespace QProject
