/*
 * Plays the gacha box event from purchase to claim and checks the money, skins, levels and cached
 * rewards that result. The fixture opens the event before a test body runs; tests then press the
 * real buttons or call the controller's static methods directly. A purchase leads to the claim
 * view, where the reward is revealed before it is claimed, and the controller's cache holds it
 * until then. Tests rewrite the loaded config tables in place, so that the outcome is known
 * beforehand.
 */
#include <cmath>

#include "config/events/LiveOpsTables.h"
#include "data/economy/Purchases.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxReward.h"
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"
#include "tests/draws/EventDraws.h"

namespace QProject {

using Boxes = ELOGachaBoxController;

class GachaBox : public EventDraws {
protected:
    void SetUp() override {
        EventDraws::SetUp();
        Open();
    }
    void Open() { OpenEvent(EventID::EVENT_GACHA_BOX); }
    static Handle<ELO_GachaBoxView> Screen() { return ELO_GachaBoxView::Instance(); }
    static Handle<ELO_GachaBoxClaimRewardView> Claims() { return ELO_GachaBoxClaimRewardView::Instance(); }
    static Shared<EventLiveOpsGachaBoxData> Data() {
        return EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    }
    static Shared<ELOConfigGachaBox> Config() {
        return EventLiveOpsController::CurConfig<ELOConfigGachaBox>();
    }

    /// Only this row of the table can come up.
    void Fix(int id) {
        // The argument is an index into records, not the ID field of a row. Four rarities get a
        // rate of 0 at all levels and the one row left becomes Mythical, the rarity not zeroed, so
        // a draw has nowhere else to land. Afterwards the list has a single row, so a second call
        // with another index would be out of range.
        const auto reward = Config()->ConfigELOGachaBoxDetail;
        reward->records = {reward->records[id]};
        for (const auto& level : Config()->ConfigELOGachaBoxRate->records) {
            level->RateCommon = level->RateUncommon = level->RateRare = level->RateLegendary = 0;
        }
        reward->records.first()->Rarity = Rarity::Mythical;
    }
    void Buy(const char* button) {
        Touch(Screen()->object().find(button));
        // The question is answered only if it is showing, since a test that sets IsRemind buys
        // without it.
        if (QMessageBox::isMessageBoxShowing()) QMessageBox::instance()->OnBtnYes();
        Wait(2);
    }
    void Reveal() { Touch(Claims()->btnOpen->object(), 3); }
};

TEST_F(GachaBox, whatComesUpMatchesTheOddsThatAreShown) {
    constexpr int kBoxes = 20'000;
    std::map<int, int> drawn;
    // The level is kept so that the last check can tell that drawing alone doesn't change it.
    const int level = Data()->Level = Config()->ConfigELOGachaBoxRate->GetMaxLevel();
    std::map<int, double> shown;
    // GetItemRate gives a percentage for one row of the rarity, not for the rarity as a whole: the
    // chances of all rows have to add up to 1 below.
    for (const auto& row : Config()->ConfigELOGachaBoxDetail->records)
        shown[row->ID] = double(Boxes::GetItemRate(row->Rarity)) / 100;
    for (int i = 0; i < kBoxes; ++i) ++drawn[Boxes::GetRewardByRarity(Boxes::GetNextRewardRarity())->ID];
    double sum = 0;
    for (const auto& [row, chance] : shown) {
        // The number of times a row comes up is binomial, so the tolerance is 4.5 standard
        // deviations. With a chance of 0.01, 200 boxes are expected and about 63 more or fewer are
        // accepted.
        EXPECT_NEAR(drawn[row], kBoxes * chance, 4.5 * std::sqrt(kBoxes * chance * (1 - chance))) << row;
        sum += chance;
    }
    EXPECT_NEAR(sum, 1, 1e-5);
    EXPECT_EQ(Data()->Level, level);
}

TEST_F(GachaBox, aBoxIsBoughtOpenedAndTaken) {
    Fix(5);  // 25 gold
    Touch(Screen()->object().find("Open1"));
    EXPECT_EQ(User().payMoney, 2000);  // it asks first
    QMessageBox::instance()->ToggleRemind->setOn(true);
    QMessageBox::instance()->OnBtnYes();
    Screen()->OnClickPlay(1);  // a second touch that gets through
    Wait(2);
    // One box costs 50. If the second call had been charged as well, 1900 would be left.
    EXPECT_EQ(User().payMoney, 1950);
    EXPECT_TRUE(Data()->IsRemind);
    // Going back must not close the claim view while its reward is still waiting.
    GUIManager::BackHandle(ViewLayerType::Main);
    EXPECT_TRUE(GUIManager::IsCurrentView(ELO_GachaBoxClaimRewardView::kScreen));
    Reveal();
    EXPECT_EQ(Claims()->txtAmount->text(), "25");
    const Handle<ELO_GachaBoxClaimRewardView> claims = Claims();
    Touch(claims->groupButtons->find("Claim"), 0);
    // Claims a second time before any wait. The 25 gold may be added only once: 1950 + 25 = 1975,
    // not 2000.
    claims->OnButtonClaim();
    Wait(3);
    EXPECT_EQ(User().payMoney, 1975);
    EXPECT_TRUE(GUIManager::IsCurrentView(ELO_GachaBoxView::kScreen));
    EXPECT_EQ(Screen()->txtLevelProgress->text(), "1/10");
    EXPECT_TRUE(Boxes::CachedRewards().empty());
}

TEST_F(GachaBox, aSkinIsThePlayersOnceAndCanBeWorn) {
    Fix(14);
    Buy("Open1");
    const std::string skin = Boxes::shown().PicName;
    // Buying alone doesn't make the skin the player's; revealing it does, before anything is
    // claimed.
    EXPECT_FALSE(Game().skins.isOwnedGunSkin(skin));
    Reveal();
    EXPECT_TRUE(Game().skins.isOwnedGunSkin(skin));
    // The name is a gun and a skin number joined by an underscore: P90_4 would give the gun P90
    // and part 4.
    const List<std::string> parts = split(skin, '_');
    EXPECT_EQ(User().GunSkinData().at(parts[0]).GetPart(parse<int>(parts[1])), 1);
    const auto gun = Game().purchases.GetGunID(parts[0]);
    EXPECT_EQ(Claims()->btnBuyGun->object().isActive(), !Game().guns.CheckHaveGun(gun));
    // The gun is handed over so that its skin can be equipped, and the view is refreshed to pick
    // up the change.
    Game().guns.InventoryUpdate(gun, 1, true);
    GUIManager::RefreshView(ELO_GachaBoxClaimRewardView::kScreen);
    Wait(1);
    Touch(Claims()->btnEquip->object());
    EXPECT_EQ(User().GunSkinData().at(parts[0]).CurrentIndex, parse<int>(parts[1]));
    EXPECT_TRUE(GUIManager::IsCurrentView(ELO_GachaBoxView::kScreen));
}

TEST_F(GachaBox, tenBoxesGiveTheSameWhereverTheGameIsKilled) {
    // Two of the same cards, a box, a skin, money and tickets.
    const auto table = Config()->ConfigELOGachaBoxDetail;
    Boxes::Rewards won;
    for (const int row : {6, 6, 10, 14, 5, 5, 0, 2, 3, 7}) won.add(table->records[row]->Clone());
    won[3]->RewardID = "P90_4";
    // Returns what the player gained from the ten rewards. With 0 nothing is interrupted; with a
    // positive number the game is killed that many half seconds after the claim, and the wait
    // grows by half a second per round (0.5, 1, 1.5 and so on), so that the kills fall at
    // different points of the claim.
    const auto take = [&](int killAfter) {
        const Goods before = Owned();
        {
            Boxes::AddCache(won);
            // Saved at once, so that the first restart finds the whole cache.
            Game().SaveGameLocal();
        }
        for (int seconds = 0;; ++seconds) {
            Open();
            // An empty cache is the sign that all is handed out. Until then the event is opened
            // again and the claim repeated.
            if (Boxes::CachedRewards().empty()) break;
            Reveal();
            Boxes::shown().CurReward ? Claims()->OnButtonClaim()
                                     : Touch(Claims()->btnClaimX10->object(), 0.1f);
            if (killAfter > 0) {
                Wait(0.5f * float(killAfter++));
                KillAndRestart();
            } else {
                // Up to 30 tries, so a claim that gets stuck can't hang this inner loop.
                for (int i = 0; i < 30 && !Boxes::CachedRewards().empty(); ++i) TakeEverything(), Wait(1);
                Wait(2);
            }
        }
        TakeEverything();
        const Goods after = Owned();
        return Goods{after.gold - before.gold,   after.cash - before.cash,   after.cards - before.cards,
                     after.boxes - before.boxes, after.skins - before.skins, after.tickets - before.tickets};
    };
    const Goods whole = take(0);
    // Row 5 is in the list twice, at 25 gold each.
    EXPECT_EQ(whole.gold, 50);
    EXPECT_EQ(whole.cash, Boxes::AmountOf(*won[6]));
    EXPECT_EQ(whole.cards, 20 + 11);
    EXPECT_EQ(whole.skins, 1);
    EXPECT_EQ(whole.tickets, 3);
    // The first round has made P90_4 the player's, so another skin is needed for the second round
    // to gain one again.
    won[3]->RewardID = "MP5_5";
    EXPECT_EQ(take(1), whole);
}

TEST_F(GachaBox, aKillRightAfterThePaymentKeepsTheReward) {
    Fix(5);
    Buy("Open10");
    KillAndRestart();
    // Ten boxes together cost 450, not ten times 50. The payment has survived the kill.
    EXPECT_EQ(User().payMoney, 2000 - 450);
    // With rewards still cached, opening the event leads straight to the claim view.
    Open();
    ASSERT_TRUE(GUIManager::IsCurrentView(ELO_GachaBoxClaimRewardView::kScreen));
    Reveal();
    Touch(Claims()->btnClaimX10->object(), 5);
    // Ten rewards of 25 gold each, paid out once.
    EXPECT_EQ(User().payMoney, 2000 - 450 + 250);
    EXPECT_EQ(Data()->Level, 2);
    EXPECT_EQ(Data()->CountOpenBox, 10);
}

TEST_F(GachaBox, levelsAreGainedByTheTableAndBeyondIt) {
    const auto levels = Config()->ConfigELOGachaBoxRate;
    levels->records[0]->LevelUpPoint = 10;
    levels->records[1]->LevelUpPoint = 12;
    Data()->LevelProgress = 9;
    Boxes::Open(10);
    // 9 + 10 = 19 points; the first level takes 10 of them and 9 remain. The next call again makes
    // 19, of which level 2 takes 12, leaving 7.
    EXPECT_EQ(std::pair(Data()->Level, Data()->LevelProgress), std::pair(2, 9));
    Boxes::Open(10);
    EXPECT_EQ(std::pair(Data()->Level, Data()->LevelProgress), std::pair(3, 7));
    // Beyond the table its last row sets the cost of a level: 17 points at 4 each give four
    // levels, from +3 to +7, with one point over.
    Data()->Level = levels->GetMaxLevel() + 3;
    levels->records.last()->LevelUpPoint = 4;
    Boxes::Open(10);
    EXPECT_EQ(Data()->Level, levels->GetMaxLevel() + 7);  // 17 points
    // A cost of 0 must neither raise the level nor keep the levelling loop from ending.
    levels->records.last()->LevelUpPoint = 0;
    Boxes::Open(10);
    EXPECT_EQ(Data()->Level, levels->GetMaxLevel() + 7);
    Boxes::ClearCache();
}

TEST_F(GachaBox, noGoldIsTakenForWhatCannotBeGiven) {
    errors.expect("The gacha event lacks rewards");
    Data()->IsRemind = true;
    // One row of a type the box can't give is enough to refuse the purchase, though the other rows
    // are unchanged.
    Config()->ConfigELOGachaBoxDetail->records.last()->RewardType = ItemType::WHEEL_TICKET;
    Buy("Open1");
    EXPECT_EQ(User().payMoney, 2000);
    // One gold short of the price: the bank opens and the 49 stay.
    User().payMoney = 49;
    Buy("Open1");
    EXPECT_EQ(User().payMoney, 49);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_ShopBankView"));
}

}  // namespace QProject
