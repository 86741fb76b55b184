// Skins, by each way in which a player gets them.

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "data/economy/Purchases.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/ui/TextField.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "meta/gifts/GiftCodeEvent.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/steps/ResourceContain.h"
#include "meta/liveops/wheels/ELO_LuckyWheelContent.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/screens/PassLadder.h"
#include "meta/shop/PaymentController.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/StandInScreens.h"
#include "tests/liveops/LiveGame.h"
#include "tests/passes/PassGame.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using Live = EventLiveOpsController;
using Spins = ELOExchangeSpinController;
using Boxes = ELOGachaBoxController;

class SkinHunter;

// One row of the list of ways below. The test plays go twice, for a player without the skin and
// for one who has it, and compares the two gains with gold.
struct Way {
    // The name becomes the end of the test's name, so it has to be unique and made of letters,
    // digits or underscores. The skin is a key of gun and index, such as AK47_2.
    std::string name, skin;
    // A plain function pointer: free functions and lambdas without captures fit, so whatever a way
    // needs has to come through these two parameters.
    void (*go)(SkinHunter& game, const std::string& skin);  ///< all that the player does for it
    int gold;  ///< by how much better off who has the skin already is; 0: he can't get it again
};

// GoogleTest finds this by its name and argument type, and prints the way's name in place of the
// raw bytes of the struct.
void PrintTo(const Way& way, std::ostream* out) {
    *out << way.name;
}

/// A player whom all ways are open to, with gold enough.
class SkinHunter : public LiveGame, public testing::WithParamInterface<Way> {
public:
    using LiveGame::Run;
    using Outside::Wait;

    static constexpr const char* kCode = "TRAPPER";

    // Shows the armoury's skins of one gun and hands back the view for the next press. The key
    // must carry a skin index, because it is dereferenced here.
    static WeaponSkinView& LookAt(SkinHunter& game, const std::string& skin) {
        const SkinKeyParts key(skin);
        WeaponSkinView::InitListGunSkins(key.gun, *key.skin);
        game.Wait(1);
        return *WeaponSkinView::Instance();
    }
    /// What is drawn is the player's at once, and given when the screen has shown it.
    template <class Screen>
    static Screen& Open(SkinHunter& game) {
        GUIManager::ShowView(Screen::kShell);
        game.Wait(0.5f);
        return *Screen::Instance();
    }

protected:
    void SetUp() override {
        // Assigned before Begin, so that the first run already finds the gift code. It stays in
        // place for the second Begin of the test, which does not pass through SetUp.
        beforeEveryRun = [this] {
            Json content = Json::parse(readText(profile.contentFolder + "/standin.json"));
            // For a gun skin the amount holds the index: P90 with 8 is the key P90_8 of the
            // GiftCode row.
            const Json gift =
                Json().set("type", int(GiftCodeType::GUNSKIN)).set("amount", 8).set("name", "P90");
            Json gifts = Json::array(), codes = Json::array();
            codes.add(Json().set("code", kCode).set("rewards", gifts.add(gift)));
            StandIn::Install(content.set("codes", codes));
        };
        Begin();
    }
    // Apart from SetUp, so that the test can start a second player in its middle with the same
    // store and the same gold.
    void Begin() {
        LiveGame::SetUp();
        // The store sheet says yes at once, as there is nobody to confirm a purchase.
        localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
        User().payMoney = 5000;
        Game().SaveGameLocal();
    }
    // Plays the way, gives it a second to pay, and returns the change in gold. The result is
    // negative where the way costs gold.
    std::int64_t GoldFrom(const Way& way) {
        const std::int64_t before = User().payMoney;
        way.go(*this, way.skin);
        Wait(1);
        return User().payMoney - before;
    }

    /// What the armoury lists for the skin's gun, and what all skins bring.
    static std::string Standing(const Way& way) {
        // Puts all that a skin may change into one string, so that a single comparison notices a
        // skin that is listed but brings no bonus, or one that is counted twice.
        std::string listed;
        for (const auto& row :
             Tables().configItemSkin()->GetSkinRecordsForSaleByPicName(SkinKeyParts(way.skin).gun))
            listed += format(" {0}", SkinKey(row->picName, row->index));
        return format("{0}; {1} skins, {2} more gold a day, power {3:0.000}", listed,
                      Game().skins.TotalSkins(), User().goldBonusByGunSkin,
                      GunSystem::Instance()->GetFirePowerUI());
    }
};

TEST_P(SkinHunter, getsItForGoodAndTheSecondTimeItsWorth) {
    const Way& way = GetParam();
    const std::string poor = Standing(way);
    const std::int64_t first = GoldFrom(way);
    // The rest compares the standing of an owner, so it has no meaning if the way has not given
    // the skin.
    ASSERT_TRUE(Game().skins.isOwnedGunSkin(way.skin));
    const std::string rich = Standing(way);
    EXPECT_NE(rich, poor);
    EXPECT_NE(rich.find(" " + way.skin), std::string::npos) << rich;
    // What was won has to be in the saved game, not just in memory.
    KillAndRestart();
    EXPECT_EQ(Standing(way), rich);

    // The first player's session and scene hook go before the second one begins, so that nothing
    // won above counts for him.
    session.reset();
    beforeScene = nullptr;
    Begin();
    const SkinKeyParts key(way.skin);
    // The second player gets the skin directly, without the way and without its gold. His standing
    // must still equal that of the first, who won it.
    Game().skins.UnlockGunSkinOnly(key.gun, *key.skin, false);
    Game().SaveGameLocal();
    EXPECT_EQ(Standing(way), rich);
    // Taking the first gain away cancels what both visits have in common. In the armoury the first
    // visit costs 110 and the second nothing: 0 - (-110) = 110. A way that pays gold for a skin he
    // has shows that gold here.
    EXPECT_EQ(GoldFrom(way) - first, way.gold);
    // The second time may bring gold, but the same skin must not add its bonus or its power again.
    EXPECT_EQ(Standing(way), rich);
    KillAndRestart();
    EXPECT_EQ(Standing(way), rich);
}

// Says yes only if a question is up, so it can also follow a press that asked nothing.
void Answer() {
    if (QMessageBox::isMessageBoxShowing()) QMessageBox::instance()->OnBtnYes();
}

void BuyInArmoury(SkinHunter& game, const std::string& skin) {
    const SkinKeyParts key(skin);
    constexpr int kKills = 5000;
    // This function serves both the Armoury and the Kills rows. The kills are set before the view
    // opens, so that a skin that asks for them is open to the player too.
    User().GunKillZb.set(QSystem::instance()->purchases.GetGunID(key.gun), kKills);
    SkinHunter::LookAt(game, skin).BuySkin();
    Answer();
}

void WatchAdInArmoury(SkinHunter& game, const std::string& skin) {
    constexpr int kLongestAd = 60;
    SkinHunter::LookAt(game, skin).GetSkinByAds();
    game.Wait(1);
    // Waits as long as the advert's panel is up, but for 60 rounds at most, so that an advert that
    // does not close fails the test and does not hang it.
    for (int i = 0; i < kLongestAd && world().first<StandInScreens>()->advertPanel->isActive(); ++i)
        game.Wait(1);
}

void BuyPack(const std::string& sku) {
    PaymentController::Buy(sku);
}

void BuyExclusiveDeal(SkinHunter&, const std::string& skin) {
    // The product's name tells nothing of the skin, so the skin has to be both on offer and
    // selected before the purchase.
    Live::ExclusiveSkins() = {skin};
    Stored<std::string>("exclusive_skin_selected") = skin;
    BuyPack("com.tessaline.promo.exclusivedeal");
}

void ClaimInRaidPass(SkinHunter&, const std::string&) {
    // Rewards of a tier are counted from 1: the first is the free one, the second belongs to the
    // pass.
    constexpr int kTier = 10, kPremium = 2;
    PassSystem::RaidPassData().ClearClaimedRewards(kTier);  // a season begins
    PassSystem::ClaimReward(EventID::BATTLEPASS_RAIDBOSS, kTier, kPremium, {});
}

void ClaimInSeasonPass(SkinHunter&, const std::string&) {
    constexpr int kTier = 10, kPremium = 2;
    UserSeasonPassData& season = PassSystem::SeasonPassData();
    season.configName = "SeasonPassEarly";
    season.seasonId = 1;
    season.ClearClaimedRewards(kTier);
    // The rows of the season pass take their skin from the user's pass data when their lists are
    // built. So the name and the season come first, then the season's skins, and the table is
    // emptied last, before the claim reads it.
    season.InitSkinReward();
    Tables().Empty("_configSeasonPass");
    PassSystem::ClaimReward(EventID::BATTLEPASS_SEASONPASS, kTier, kPremium, {});
}

void ClaimInTowerPass(SkinHunter&, const std::string&) {
    constexpr int kFloor = 25, kSmallerPass = 2;
    TowerPassController::Claim(kFloor, kSmallerPass, {});
}

void WinSurvivalCup(SkinHunter&, const std::string&) {
    // The cup is joined before it is settled, so that the player takes part in the season that
    // ends here.
    PassSystem::survivalCupData().JoinEvent();
    SeasonEnd::Settle(EventID::SURVIVAL_CUP);
}

void SpinLuckyWheel(SkinHunter& game, const std::string& skin) {
    game.Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    const auto state = Live::CurData<EventLiveOpsLuckyWheelData>();
    for (const auto& slot : Live::CurConfig<ELOConfigLuckyWheel>()->ConfigELOLuckyWheelDetail->records) {
        // Every slot but the one with the skin counts as collected already, which leaves the draw
        // a single outcome.
        if (slot->Val != skin) state->ListIDCollected.add(slot->ID);
    }
    state->IsRemind = true;
    SkinHunter::Open<ELO_LuckyWheelView>(game).OnSpinClick();
    LiveReward::Settle({});
}

void SpinWheelOfFortune(SkinHunter& game, const std::string& skin) {
    game.Run(EventID::EVENT_WHEEL_OF_FORTUNE, "ELO_WheelOfFortune_1.qvobj");
    const auto state = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    // The history has one number for each slot, in the order of the rows. Old entries would shift
    // the new ones to the wrong slots.
    state->SpinHistory.clear();
    for (const auto& slot :
         Live::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail->records)
        state->SpinHistory.add(slot->Val == skin ? 0 : slot->Capacity);
    // One ticket for one spin. The other slots have been drawn as often as their capacity allows,
    // so the spin can stop only at the skin.
    state->RemainTicket = 1;
    SkinHunter::Open<ELO_WheelOfFortuneView>(game).OnButtonSpin();
    LiveReward::Settle({});
}

void BuyStep(SkinHunter& game, const std::string& skin) {
    game.Run(EventID::EVENT_STEP_UP_PURCHASE, "ELO_StepUpPurchase_1.qvobj");
    const auto tables = Live::CurConfig<ELOConfigStepUpPurchase>();
    // The skin leads to the product in two steps: the detail row with this skin gives the ID of
    // its step, and the step's row gives the name under which the store sells it.
    const auto content = tables->ConfigELOStepUpPurchaseItemDetail->records.find(
        [&](const auto& row) { return row->Val == skin; });
    BuyPack(tables->ConfigELOStepUpPurchaseItems->GetConfigById((*content)->ID)->Val);
}

void ExchangeCrystals(SkinHunter& game, const std::string&) {
    game.Run(EventID::EVENT_EXCHANGE_SPIN, "ELO_ExchangeSpin_1.qvobj");
    // The crystals are set after the event runs, because they belong to that event's data.
    Spins::Data()->Crystal = 1000;
    Spins::Exchange(Spins::Config()->ConfigELOExchangeSpinExchangeRewards->GetConfigById(0), 1);
}

void SpinForCrystals(SkinHunter& game, const std::string& skin) {
    game.Run(EventID::EVENT_EXCHANGE_SPIN, "ELO_ExchangeSpin_1.qvobj");
    // With a rate of 1 for the skin and 0 for the other rewards, chance has no part in the spin.
    for (const auto& row : Spins::Config()->ConfigELOExchangeSpinRewards->records)
        row->Rate = row->RewardID == skin ? 1 : 0;
    // Where no spin is possible the way ends without a gain, which agrees with the 0 in its row. A
    // first player stopped here would fail the check that he owns the skin.
    if (!Spins::CanSpin(1)) return;
    Spins::Spin(1, 0);
    Spins::ClaimReward(0);
}

void OpenArmourersBox(SkinHunter& game, const std::string& skin) {
    game.Run(EventID::EVENT_GACHA_BOX, "ELO_GachaBox.qvobj");
    const auto tables = Live::CurConfig<ELOConfigGachaBox>();
    // Whatever kind of reward the box draws is now a weapon skin, and the list of skins is cut
    // down to the one wanted. In that list picName holds the whole key, such as M1911_4, and not
    // just the gun.
    for (const auto& row : tables->ConfigELOGachaBoxDetail->records) row->RewardType = ItemType::WEAPON_SKIN;
    tables->ConfigELOGachaBoxRateSkin->records.removeWhere(
        [&](const auto& row) { return row->picName != skin; });
    Boxes::SetReward(Boxes::Open(1));
    Boxes::ClaimReward();
}

void PullGoldenFortune(SkinHunter& game, const std::string& skin) {
    const auto event = Tables().ConfigEventGoldenFortune()->records.first();
    // The event is made current before its data is taken by reference, so the changes below reach
    // the data that the view will use.
    GoldenFortuneManager::SetCurrentData({event->ID, event->Duration, event->Waiting, 32});
    GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    for (const auto& slot : fortune.ConfigGoldenFortuneDetail()->records) {
        if (slot->Val != skin) fortune.ListIDCollected.add(slot->ID);
    }
    fortune.IsRemind = true;
    SkinHunter::Open<GoldenFortuneView>(game).OnSpinClick();
    LiveReward::Settle({});
}

void TypeGiftCode(SkinHunter& game, const std::string&) {
    GUIManager::ShowView("Popup_GiftCodeView");
    game.Wait(0.5f);
    GiftCodeEvent::Instance()->inputField->setText(SkinHunter::kCode);
    GiftCodeEvent::Instance()->BtnOKClick();
    // Leaves time for the code to be answered and for the list of rewards to come up, which is
    // then closed.
    game.Wait(1);
    QMessageBoxRewardList::instance()->Hide();
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(, SkinHunter, testing::ValuesIn(std::vector<Way>{
    {"Armoury", "AK47_2", BuyInArmoury, 110},  // which he keeps
    {"Kills", "M1911_9", BuyInArmoury, 0},
    {"Ad", "M1911_7", WatchAdInArmoury, 0},
    {"Pack", "M249_3", [](SkinHunter&, const std::string&) { BuyPack("com.tessaline.promo.skindeal.m249"); }, 120},
    {"ExclusiveDeal", "P90_4", BuyExclusiveDeal, 150},
    {"RaidPass", "MP5_8", ClaimInRaidPass, 200},
    {"SeasonPass", "M1911_8", ClaimInSeasonPass, 180},
    {"TowerPass", "M1911_6", ClaimInTowerPass, 140},
    {"SurvivalCup", "AK47_6", WinSurvivalCup, 190},
    {"LuckyWheel", "AK47_5", SpinLuckyWheel, 170},
    {"WheelOfFortune", "AK47_4", SpinWheelOfFortune, 100},
    {"Step", "M1911_5", BuyStep, 120},
    {"Exchange", "Crossbow001_4", ExchangeCrystals, 0},
    {"ExchangeSpin", "Minigun_5", SpinForCrystals, 0},
    {"ArmourersBox", "M1911_4", OpenArmourersBox, 100},
    {"GoldenFortune", "AK47_8", PullGoldenFortune, 180},
    {"GiftCode", "P90_8", TypeGiftCode, 50},
}), [](const auto& way) { return way.param.name; });
// clang-format on

/// Before he pays, the player sees the gold that he will get for a skin that he has.
class SkinsInHand : public LiveGame {
protected:
    // Gives the skin without any of the ways above, so no gold moves.
    static void Own(const std::string& skin) {
        const SkinKeyParts key(skin);
        Game().skins.UnlockGunSkinOnly(key.gun, *key.skin, false);
    }
};

TEST_F(SkinsInHand, areShownAsGoldOnLuckyWheels) {
    Own("AK47_5");
    Run(EventID::EVENT_LUCKY_WHEEL, "ELO_LuckyWheel_1.qvobj");
    const auto wheel = Live::CurData<EventLiveOpsLuckyWheelData>();
    GUIManager::ShowView(ELO_LuckyWheelView::kShell);
    Wait(1);
    const auto& slots = ELO_LuckyWheelView::Instance()->ListContent;
    EXPECT_EQ(slots[0]->Des->text(), "170");
    EXPECT_EQ(slots[4]->prize.Type, ItemType::WEAPON_SKIN);
    // This skin becomes his while the event runs, unlike the one he brought along. The collected
    // IDs 1 and 5 are the slots at 0 and 4: the first keeps showing gold, the other keeps showing
    // its skin.
    Own(slots[4]->prize.Val);  // he has won it here
    wheel->ListIDCollected = {1, 5};
    ELO_LuckyWheelView::Instance()->Refresh();
    EXPECT_EQ(slots[0]->Des->text(), "170");
    EXPECT_EQ(slots[4]->prize.Type, ItemType::WEAPON_SKIN);
}

TEST_F(SkinsInHand, areShownAsGoldInSteps) {
    constexpr int kStepWithSkin = 3;
    // Owned before the event starts, so the card shows 120, the same sum that the Step row above
    // expects to be paid.
    Own("M1911_5");
    RunSteps();
    GUIManager::ShowView("Screen_ELO_StepUpPurchaseView");
    Wait(1);
    const auto& card = *ELO_StepUpPurchaseView::Instance()->ListELO_StepUpPurchaseContent[kStepWithSkin];
    EXPECT_FALSE(card.SkinContain->isActive());
    EXPECT_EQ(card.resourceContains[0]->val->text(), "120");
}

TEST_F(SkinsInHand, areShownAsGoldInTheRaidPassUntilClaimed) {
    constexpr int kTier = 10;
    // Reads the ladder anew at each call, so that it follows a change of ownership or of claims.
    // The index 1 picks the premium rewards of the tier.
    const auto shown = [] {
        const RaidPassReward reward =
            PassLadder::Of(EventID::BATTLEPASS_RAIDBOSS).tiers[kTier - 1].rewards[1].first();
        return format("{0} {1}", reward.reward, reward.value);
    };
    PassSystem::RaidPassData().ClearClaimedRewards(kTier);
    EXPECT_EQ(shown(), "Skin 1");
    Own("MP5_8");
    EXPECT_EQ(shown(), "Gold 200");
    // Once claimed, the reward is shown as the skin again, though he owns it. Clearing the claims
    // for 10 tiers above has made the entry at index 9 that is written here.
    PassSystem::RaidPassData().list_ClaimedReward[kTier - 1].premium = true;
    EXPECT_EQ(shown(), "Skin 1");
}

using AllSkins = PassGame;

TEST_F(AllSkins, leaveASeasonThatRunsToItsEnd) {
    UserSeasonPassData& season = PassSystem::SeasonPassData();
    season.configName = "SeasonPassEarly";
    TimedEvent::Of(EventID::BATTLEPASS_SEASONPASS).BeginSeason();
    // Takes the four skins of each season in the table, not just of the current one, so that
    // whichever season runs has nothing left to win.
    for (const auto& row : Tables().configSeasonPassSkinReward()->records) {
        const std::pair<std::string, int> skins[] = {{row->picname, row->skinindex},
                                                     {row->picname2, row->skinindex2},
                                                     {row->picname3, row->skinindex3},
                                                     {row->picname4, row->skinindex4}};
        for (const auto& [gun, skin] : skins) Game().skins.UnlockGunSkinOnly(gun, skin, false);
    }
    ASSERT_TRUE(UserSeasonPassData::IsOwnedAllSkin());
    UserSeasonPassData::done_CheckDataEvent() = false;  // as a new start has it
    season.CheckDataEvent();
    EXPECT_TRUE(UserSeasonPassData::done_CheckDataEvent());
    // Owning all the skins does not cut the season short: after the check it still has time left.
    EXPECT_GT(PassSystem::RemainTime_SeasonPass(), 0);
}

}  // namespace

}  // namespace QProject
