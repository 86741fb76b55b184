/*
 * Plays the city's slot machine with small reward tables made for the test, so that the outcome of
 * a spin is known. The fixture enters the city, leaves one winning pattern and saves five coins;
 * Open then goes to the machine through its point on the map. A spin first changes what the screen
 * shows, and coins and reward are booked together at its end, which is why the tests compare the
 * label, the player's data and the stored value at different moments.
 */
#include <cmath>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/events/SpecialSpaceTables.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shorttime/machine/SpinMachineColumn.h"
#include "meta/shorttime/machine/SpinMachineReward.h"
#include "meta/shorttime/machine/SpinMachineRewardPanel.h"
#include "meta/shorttime/machine/SpinMachineView.h"
#include "tests/eventmap/CityGame.h"
#include "ui/dialogs/GuiManager.h"

namespace {

using namespace QProject;
using enum SpinMachineRewardType;

class SlotMachine : public CityGame {
protected:
    void SetUp() override {
        CityGame::SetUp();
        EnterCity();
        Win("Gold|Gold|Gold\tGold\t2");
        User().EST_coin = 5;  // for two spins
        Game().SaveGameLocal();
    }
    // Parses tab-separated text into a fresh table and stores it under the given name, so it must
    // happen before the machine draws from that table.
    template <class Table>
    static void Lend(const char* name, const std::string& text) {
        const auto table = Shared<Table>::make();
        table->LoadFromString(text);
        Tables().Store(name, Hold(table));
    }
    /// The only pattern, for any number of reels.
    static void Win(const std::string& pattern) {
        // One row for each number of reels from 3 to 5, since levels open further reels. As each
        // number has a single row, its pattern is drawn whatever the rate says.
        std::string text = "ID\tMachineSlot\tRewardPatternStr\tRewardStr\tRewardFactor\tRate\n";
        for (int reels = 3; reels <= 5; ++reels)
            text += toText(reels) + "\t" + toText(reels) + "\t" + pattern + "\t12.3456\n";
        Lend<ConfigESTSpinMachineRewardPattern>("ConfigESTSpinMachineRewardPattern", text);
    }
    static Handle<SpinMachineView> Machine() { return engine::world().first<SpinMachineView>(); }
    // Reads the saved value, which may lag behind the player's coins in memory.
    static int StoredCoins() { return PlayerPrefs::GetInt("EST_coin"); }
    void Open() {
        Touch((*ControlMapView::instance()->MapPoints().find([](const auto& point) {
                  return point->funcName == "TimingGift";
              }))->object());
        ASSERT_TRUE(GUIManager::IsCurrentView("Screen_EST_SpinMachineView"));
    }
};

TEST_F(SlotMachine, aSpinIsPaidWithItsReward) {
    Open();
    const int gold = User().payMoney;
    Touch(Machine()->_spinBtn->object(), 0.5f);
    // Neither a second spin nor a level may start while the reels turn. The screen already shows 5
    // - 2 = 3 coins, but five are still stored.
    Machine()->Spin();  // a second touch that gets through
    Machine()->LevelUp();
    EXPECT_EQ(StoredCoins(), 5);
    EXPECT_EQ(Machine()->_currentCoinText->text(), "3");
    EXPECT_FALSE(Machine()->_showRewardPanelBtn->interactable);
    Wait(8);
    EXPECT_TRUE(Machine()->_spinBtn->interactable);
    EXPECT_EQ(User().EST_coin, 3);
    // The base amount of 3 at level 0 times the pattern's factor of 2.
    EXPECT_EQ(User().payMoney - gold, 6);
    Restart();
    EXPECT_EQ(User().EST_coin, 3);
    EXPECT_EQ(User().payMoney - gold, 6);
}

TEST_F(SlotMachine, whoLeavesOrIsKilledBeforeTheRewardHasPaidNothing) {
    const int gold = User().payMoney;
    Open();
    Touch(Machine()->_spinBtn->object(), 1);
    // Leaving in the middle of the spin cancels both price and reward, even after the time it
    // would have taken.
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(8);
    ClearTheMap();
    EXPECT_EQ(User().EST_coin, 5);
    Open();
    EXPECT_EQ(Machine()->_currentCoinText->text(), "5");
    Touch(Machine()->_spinBtn->object(), 1);
    Restart();
    EXPECT_EQ(User().EST_coin, 5);
    EXPECT_EQ(User().payMoney, gold);
}

TEST_F(SlotMachine, aBoxIsOwedFromItsSpinOnAndWithoutCoinsTheShopOpens) {
    Win("UltraBox\tUltraBox\t1");
    User().EST_coin = 3;
    Open();
    Touch(Machine()->_spinBtn->object(), 8);
    EXPECT_EQ(User().EST_coin, 1);
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_BoxGachaView"));
    EXPECT_EQ(OwedBoxes::Count(), 0);  // its cards are the player's
    // Closes the box, so that the next touch reaches the machine. One coin is less than the price
    // of two, so the shop opens and the coin is kept.
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
    Wait(2);
    Touch(Machine()->_spinBtn->object());
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_ShopBankView"));
    EXPECT_EQ(PromotionSystem::GetListPromoInShop().first()->sku, "com.tessaline.coins.est");
    EXPECT_EQ(User().EST_coin, 1);
}

TEST_F(SlotMachine, levelsOpenReelsAndRaiseTheRewards) {
    Open();
    Touch(Machine()->_levelUpBtn->object());
    // Without tokens the touch must change nothing.
    EXPECT_EQ(User().EST_spinMachineLevel, 0);  // without tokens
    constexpr int kPrices = 40 + 80 + 140 + 220;
    User().EST_currentToken = kPrices + 5;
    // The tokens were set behind the screen's back, so it has to be shown again to take them in.
    Machine()->Show();
    const auto reels = engine::world().all<SpinMachineColumn>();
    ASSERT_EQ(reels.size(), 5);
    EXPECT_EQ(reels[3]->RequireLevel, 2);
    Touch(Machine()->_levelUpBtn->object());
    // The fourth reel needs level 2, so it is still locked at level 1 and opens with the next
    // touch.
    EXPECT_TRUE(reels[3]->IsLocked);
    EXPECT_EQ(SpinMachineReward::AmountOf(Gold, 1), 4);  // 3 * 1.4
    Touch(Machine()->_levelUpBtn->object());
    EXPECT_FALSE(reels[3]->IsLocked);
    // Two of these touches reach level 4, the last. The third must not charge, so of the 485
    // tokens exactly 5 remain after prices of 480.
    for (int i = 0; i < 3; ++i) Touch(Machine()->_levelUpBtn->object());  // one too many
    EXPECT_EQ(User().EST_currentToken, 5);
    EXPECT_EQ(Machine()->_levelUpCost->text(), "<color=yellow>MAX</color>");
    EXPECT_EQ(SpinMachineReward::AmountOf(Gold, 1), 10);  // 10.5
}

/// The way back to the map leads over it, and its tables are already gone.
TEST_F(SlotMachine, theCityCanBeLeftFromAScreenAboveIt) {
    Open();
    GUIManager::ShowView("Screen_EventRankView");
    Wait(1);
    // Leaves the city directly while the ranking covers the machine, so both screens have to go.
    TheEvent().SetMyState(EventShortTimeController::MyState::InNormalSpaceEvent);
    Wait(2);
    EXPECT_TRUE(GuiManager::IsWorldMapActive());
}

TEST_F(SlotMachine, theReelsShowThePatternAndTheDrawFollowsItsRates) {
    Lend<ConfigESTSpinMachineRewardPattern>(
        "ConfigESTSpinMachineRewardPattern",
        "ID\tMachineSlot\tRewardPatternStr\tRewardStr\tRewardFactor\tRate\n"
        "1\t3\tGold|Gold\tGold\t1\t25\n2\t3\tCash\tCash\t1\t75\n");
    Open();
    constexpr int kDraws = 4000;
    int gold = 0;
    for (int i = 0; i < kDraws; ++i) {
        const auto pattern = Machine()->GenerateReward();
        gold += pattern->RewardType == Gold;
        const List<SpinMachineRewardType> shown = Machine()->GetRewardSlot(*pattern);
        ASSERT_EQ(shown.size(), 3);
        // The pattern comes first and the remaining reels are filled up. Gold|Gold shows two golds
        // and something else, while Cash shows one cash and two others. The fillers must differ
        // from the pattern and from each other, or they would look like a longer or a second
        // match.
        ASSERT_EQ(shown[0], pattern->RewardType);
        ASSERT_EQ(shown[1] == pattern->RewardType, pattern->RewardPattern.size() == 2);
        ASSERT_NE(shown[2], pattern->RewardType);
        ASSERT_NE(shown[1], shown[2]);
    }
    // A rate of 25 out of 100 makes 1000 of 4000 draws gold. The margin is four standard
    // deviations, 4 * sqrt(750), or about 110, so chance hardly ever breaks the test.
    EXPECT_NEAR(gold, kDraws / 4, 4 * std::sqrt(kDraws * 3 / 16.0));
    // Rates are rounded to three decimals.
    EXPECT_EQ(SpinMachineRewardRow::FormatRate(12.3456f), "12.346");
}

}  // namespace
