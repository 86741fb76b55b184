/*
 * Tests how rewards reach the counters of the top bar, and which texts the reward cells show. The
 * player's money is already complete when a reward is announced: AddCash only holds the shown
 * number back until the icons have landed. The tests therefore compare the label, the count of
 * flying icons and the pending amount at chosen frames. The cell tests set an amount and read the
 * text at once.
 */
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/skins/ItemDisplays.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {
namespace {

class RewardFlyIn : public GameScreens {
protected:
    using Rewards = RewardReceivedManager;
    // Fetched before the constructor's body runs but after the base class is built, so the bar has
    // to exist by then.
    Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();

    RewardFlyIn() {
        game->SetGameCurState(GameState::GAME_STATE_MAP);
        game->state.gameNextState = GameState::GAME_STATE_MAP;
        User().GameMoney() = 900;
    }
    int Flying() {
        int icons = 0;
        // Counts the icons whose own flag is on; the container keeps its idle icons switched off.
        for (const auto& icon : bar->PoolEffectContainer->object().children()) icons += icon->isActiveSelf();
        return icons;
    }
};

TEST_F(RewardFlyIn, cashIsHeldBackUntilAskedForAndFliesInTheSixthFrame) {
    int arrived = 0;
    Rewards::Instance()->GamemoneyChange.add([&] { arrived = TextChangeEff::Pending().gamemoney; });
    Rewards::AddCash(100, {});
    Rewards::AddCash(250, {});
    session.frames(20);
    // 900 less the two rewards held back, 100 and 250.
    EXPECT_EQ(bar->lbcash->text(), "550");
    Rewards::ShowReward();
    session.frames(5);
    EXPECT_EQ(Flying(), 0);
    session.frame();
    EXPECT_EQ(Flying(), 5);
    session.frames(45);
    // This is frame 51 after ShowReward; the cash has to land by frame 56, both rewards as one sum
    // of 350.
    EXPECT_EQ(arrived, 0);
    session.frames(5);
    EXPECT_EQ(arrived, 350);
    session.frames(180);
    EXPECT_EQ(bar->lbcash->text(), "900");
    EXPECT_EQ(User().GameMoney(), 900);
}

TEST_F(RewardFlyIn, theLatestScoreCounts) {
    int arrived = 0;
    Rewards::Instance()->SeasonPassScoreChange.add(
        [&] { arrived = TextChangeEff::Pending().seasonPassScore; });
    Rewards::AddSeasonPass(40, {});
    // The last argument shows the score without a call of ShowReward. Unlike cash, scores aren't
    // added up: 60 replaces 40 and doesn't make 100.
    Rewards::AddSeasonPass(60, {}, true);
    session.frames(60);
    EXPECT_EQ(arrived, 60);
}

TEST_F(RewardFlyIn, inTheTutorialTheCounterJumps) {
    QV2TutorialController::IsRunning() = true;
    Rewards::AddCash(100, {}, true);
    session.frames(10);
    EXPECT_EQ(Flying(), 0);
    EXPECT_EQ(bar->lbcash->text(), "900");
}

TEST_F(RewardFlyIn, gunsAndSkinsAreListedAndMarkedAsNew) {
    Rewards::WeaponInfos infos;
    Rewards::Names guns{"pistol"}, skins{"rifle_3"};
    Rewards::CreateWeaponInfos(infos, &guns, &skins);
    // Stops the test here if an entry is missing, since infos[1] is read next.
    ASSERT_EQ(infos.size(), 2);
    EXPECT_EQ(infos[1], std::pair(std::string("rifle"), 3));
    // The call empties the lists it is given, so a caller who still needs the names has to copy
    // them first.
    EXPECT_TRUE(guns.empty() && skins.empty());
    EXPECT_EQ(User().GunAcquiredVisitStatus().at("pistol"), 0);
    EXPECT_EQ(User().GunAcquiredSecondaryVisitStatus().at("rifle_3"), 0);
}

using RewardCellTexts = GameScreens;

TEST_F(RewardCellTexts, eachKindTellsItsAmount) {
    const std::tuple<const char*, int, const char*> cases[] = {
        {"Prefab/UI/Rewards/ItemNormal", 1500, "+1,500"},
        {"Prefab/UI/Rewards/ItemNormal", 0, "0"},
        {"Prefab/UI/Rewards/ItemPercent", 0, "+0%"},
        {"Prefab/UI/Rewards/ItemPerHour", 20, "+20/h"}};
    for (const auto& [path, amount, text] : cases) {
        const auto cell = Put<ItemAmountDisplay>(path);
        // Zero is a case of its own: the normal cell drops the plus sign, while the percent cell
        // keeps it.
        cell->SetItem(0, 0, amount, {}, true);
        EXPECT_EQ(cell->_amount->text(), text);
    }
    const auto buff = Put<ItemDisplayCtrl>("Prefab/UI/Rewards/ItemFirstLightBuff");
    buff->SetItem(0, 0, 6, {}, true);
    EXPECT_EQ(buff->GetTooltipName(), "FIRST LIGHT BUFF LEVEL MAX");
    EXPECT_EQ(buff->GetTooltipId(), 11);
}

}  // namespace
}  // namespace QProject
