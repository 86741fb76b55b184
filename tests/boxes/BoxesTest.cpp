/*
 * Starts the whole game for a player who already has cards, then opens boxes, spins wheels and
 * claims boosters, partly by touches on the screen and partly by direct calls. Three things are
 * followed throughout: that odds and guarantees are kept, that payments and prizes are booked
 * exactly once, and that free and ad-paid tries come back with the server's clock. Several tests
 * end the game in the middle of an action with KillAndRestart, so they depend on what was saved
 * before the kill. The fixture supplies the player, the touches and the counting of cards, and the
 * tests compare balances before and after.
 */
#include <cmath>
#include <map>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCard.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/GameDirector.h"
#include "core/NewDayController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/boxes/BoxDetailHelper.h"
#include "meta/boxes/BoxDraw.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItemBox.h"
#include "meta/supply/SupplyBox.h"
#include "meta/wheels/LuckySpinner.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "meta/wheels/LuckyWheel.h"
#include "meta/wheels/SpinActionEvent.h"
#include "meta/wheels/SpinRewardItem.h"
#include "net/standin/StandIn.h"
#include "services/StandInScreens.h"
#include "services/ads/AdsCallbacks.h"
#include "tests/outside/Outside.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;
using Boxes = BoxGachaManager;
using Spins = LuckySpinnerManager;

constexpr int kLoot = 1, kUpper = 2, kPremium = 5, kUltra = 7;

/// A player who has come as far as the cards.
class BoxesAndWheels : public Outside {
protected:
    // The progress is saved at the end, because tests that kill the game read it back from
    // storage. The wait comes first so that the intro is gone before the map is cleared and
    // touched.
    void SetUp() override {
        Start();
        Wait(4);  // the intro leaves
        Game().isShowFirstPlay = false;
        User().BattleCompletedVal().Init({1, 26});
        User().HighestMissionWonId() = 26;
        Game().SaveGameLocal();
        ClearTheMap();
    }
    // Fails if the map has no such point. FAIL leaves only this helper, so the calling test goes
    // on and its later expectations fail too.
    void TouchPoint(std::string_view function) {
        for (const auto& point : world().all<ControlPointMap2DCtrl>()) {
            if (point->funcName == function) return Touch(point->object());
        }
        FAIL() << function;
    }
    // The first second lets the ad open; without it the loop could find the panel still closed and
    // end at once. The loop gives up after 60 seconds, and the last wait lets the reward arrive.
    void WatchAd() {
        Wait(1);
        for (int i = 0; i < 60 && world().first<StandInScreens>()->advertPanel->isActive(); ++i) Wait(1);
        Wait(3);
    }
    // Moves the server's clock and not the device's, then gives the game time to notice.
    void Pass(double hours) {
        StandIn::MoveClock(Span::fromHours(hours));
        Wait(4);
    }

    // Counts copies and not kinds: three copies of one card are three.
    static int CardsOwned() {
        int cards = 0;
        for (const auto& [id, card] : CardSystemController::DicActiveCard()) cards += card.Quantity;
        return cards;
    }
    static Handle<PopUpBoxGacha> Popup() { return PopUpBoxGacha::Instance(); }
    void Offer(int id) {
        Boxes::OnShowBoxGachaPopUp(Boxes::GenerateNewBoxData(id, BoxEarnLocation::SHOP),
                                   PopUpGachaBoxUIAction::ShowBoxInfo);
        Wait(1);
    }
    /// Answers how many touches it took.
    int TouchThroughTheCards() {
        int touches = 0;
        // The limit of 100 keeps a popup that never gets done from hanging the test.
        for (; touches < 100 && Popup()->openBoxGacha_CurrentState != OpenBoxGachaState::DONE_SHOW; ++touches)
            Touch(Popup()->btnMain, 3);
        return touches;
    }
    // Opens a box without its popup. The box has to be set first, since StartGacha takes no
    // argument and opens the current one.
    static void OpenUnseen(const Shared<BoxItemData>& box) {
        Boxes::opening().curBoxData = box;
        Boxes::StartGacha();
    }
};

// --- Boxes ------------------------------------------------------------------------------------------------

TEST_F(BoxesAndWheels, aHundredThousandOpeningsMatchTheOddsAndGuarantees) {
    const ConfigCard::RowList cards = Tables().ConfigCard()->GetAllUnlockedCard();
    std::map<int, std::size_t> rarityOf;
    for (const auto& card : cards) rarityOf[card->ID] = std::size_t(card->CardRarity);
    // Shared by all the draws below, so whatever it carries from one opening to the next runs
    // through the whole test.
    BoxDraw::Lifetime lifetime;
    for (const auto& [id, openings] :
         {std::pair{kLoot, 86'000}, {kUpper, 8000}, {kPremium, 5000}, {kUltra, 1000}}) {
        SCOPED_TRACE(id);
        const auto made = Boxes::GenerateNewBoxData(id, BoxEarnLocation::SHOP);
        BoxItemData& box = *made;
        const int total = Boxes::CalculateTotalCard(id, 0);
        ASSERT_EQ(total, box.totalCard);  // which boxes in bundles go by
        ASSERT_FLOAT_EQ(box.commonRate + box.unCommonRate + box.rareRate + box.legendaryRate, 100);
        // Cards left to chance once the guaranteed ones are taken off. Only these can be compared
        // with the rates.
        const int byChance = total - box.guaranteeUncommon - box.guaranteeRare - box.guaranteeLegendary;
        std::array<double, 4> beyondCertain{};
        for (int i = 0; i < openings; ++i) {
            std::array<int, 4> drawn{};
            BoxDraw draw(box, cards, &lifetime);
            for (const auto& [card, count] : draw.Cards(total)) drawn[rarityOf.at(card)] += count;
            ASSERT_EQ(drawn[0] + drawn[1] + drawn[2] + drawn[3], total);
            // Chance adds at most one legendary card, and none at all to a box that guarantees
            // one.
            ASSERT_LE(drawn[3], std::max(box.guaranteeLegendary, 1));
            for (std::size_t rarity = 0; rarity < drawn.size(); ++rarity) {
                ASSERT_GE(drawn[rarity], box.Guarantee(CardRarity(rarity)));
                beyondCertain[rarity] += drawn[rarity] - box.Guarantee(CardRarity(rarity));
            }
        }
        const auto expectShare = [](double count, double tries, double chance) {
            // Allows four standard deviations. For 10,000 tries at one half the deviation is 50,
            // so the count may lie 200 off 5000.
            EXPECT_NEAR(count, tries * chance, 4 * std::sqrt(tries * chance * (1 - chance)));
        };
        for (std::size_t rarity = 0; rarity < 3; ++rarity)
            expectShare(beyondCertain[rarity], openings * byChance, box.Rate(CardRarity(rarity)) / 100);
        // As at most one legendary comes by chance, it is counted for each opening and not for
        // each card. The chance is that of at least one success: at 0.5 percent and 22 cards it is
        // 1 - 0.995^22, about 10.4 percent.
        expectShare(beyondCertain[3], openings, 1 - std::pow(1 - box.legendaryRate / 100, byChance));
    }
}

TEST_F(BoxesAndWheels, noBoxShowsOddsThatItsCertainCardsTakeAway) {
    for (const auto& row : Tables().ConfigBoxDetail()->records) {
        // A certain legendary card rules out a second by chance, so a rate beside it would promise
        // what cannot happen.
        EXPECT_TRUE(row->legendaryBase == 0 || row->legendaryRate == 0) << row->id;
        EXPECT_TRUE(CardSystemController::GetSpriteRGBA(row->boxImage)) << row->boxImage;
    }
}

TEST_F(BoxesAndWheels, theLuckySpinnerHasCardsForWhoKnowsThem) {
    const auto slotsWithCards = [] {
        int count = 0;
        for (const auto& row : Tables().configLuckySpinnerReward()->records) {
            const WheelPrize prize = WheelPrize::Of(*row);
            count += prize.IsCard() || prize.IsBox();
        }
        return count;
    };
    EXPECT_EQ(slotsWithCards(), 2);
    // Takes the progress back to before the cards, so the same table rows must now turn into other
    // prizes.
    User().battleCompleted.Init({1, 8});  // it comes before them
    EXPECT_EQ(slotsWithCards(), 0);
}

TEST_F(BoxesAndWheels, aLevelUpShowsTheBoxesThatHaveChanged) {
    Offer(kLoot);
    const Handle<BoxLevelUpInfo> panel = Popup()->boxLevelUpInfo;
    const auto shownAt = [&](int level) {
        // The panel compares two levels, so the one before has to be set along with the new one.
        Boxes::opening().prev_GachaLevel = level - 1;
        Boxes::SetPlayerGachaLevel(level);
        panel->ShowLevelUp(true);
        Wait(0.1f);
        std::string shown;
        for (const auto& row : panel->rows) {
            // Hidden rows are left out, as they belong to boxes that do not change. At level 3 the
            // smallest box is such a one: it rose from 5 to 6 cards at level 2 and has no row now,
            // which also makes the panel lower.
            if (row->object().isActive())
                shown += row->lower->txtTotalCard->text() + row->higher->txtTotalCard->text() + " ";
        }
        return shown;
    };
    EXPECT_EQ(shownAt(2), "x5x6 x11x12 x22x24 x55x60 ");
    const float height = panel->content->box()->size().y;
    EXPECT_EQ(shownAt(3), "x12x13 x24x26 x60x65 ");
    EXPECT_LT(panel->content->box()->size().y, height) << "no gap is left";
}

TEST_F(BoxesAndWheels, aBoxIsBoughtAndTouchedToItsCards) {
    User().payMoney = 100;
    TouchPoint("Payment");
    Wait(1);
    Touch(ShopBankView::Instance()->group_ButtonShopBankCategory->find("Button_BOX"), 2);
    Touch(world().all<ShopBankItemBox>()[1]->btnBuy_Secondary->object(), 0.1f);
    // Only a tenth of a second has passed since the popup was asked for, so the tap must find
    // nothing to press.
    EXPECT_FALSE(canvases().tap(Popup()->btnOpen->object())) << "the second half of a double click";
    Wait(1);
    EXPECT_EQ(Popup()->infoPage->contents->txtTotalCard->text(), "x22");
    EXPECT_EQ(Popup()->infoPage->lst_ItemCardPercent[3]->txtPercent->text(), "0.5%");
    Touch(Popup()->btnOpen->object());
    // Calls the button directly, past whatever blocks touches, to show that the box is paid for
    // only once: 100 less 90 leaves 10.
    Popup()->btnOpen->click();  // a second touch that gets through
    EXPECT_EQ(User().payMoney, 10);
    EXPECT_EQ(CardsOwned(), 22);
    EXPECT_TRUE(GUIManager::BlockBack());
    // One touch for each entry drawn and one more to finish. Going back is blocked for just as
    // long.
    EXPECT_EQ(TouchThroughTheCards(), Boxes::opening().totalCardGacha.size() + 1);
    EXPECT_FALSE(GUIManager::BlockBack());
    // A card gives one point of experience, so 22 cards show as 22 of the 45 needed.
    EXPECT_EQ(Popup()->groupEXP->txtEXP->text(), "22/45");
    EXPECT_TRUE(ComboCardBoxSystem::OpenedBoxInBankToday);

    input().injectKey(Key::Escape, true);  // as a touch would, it closes the cards
    input().injectKey(Key::Escape, false, 1);
    Wait(1);
    // The 10 gold left do not pay for another box, so the popup closes and nothing is taken or
    // given.
    Touch(Popup()->btnOpen->object());  // without the gold for another
    EXPECT_FALSE(Popup());
    EXPECT_EQ(User().payMoney, 10);
    EXPECT_EQ(CardsOwned(), 22);
}

TEST_F(BoxesAndWheels, aDoubleClickOnSkipShowsAllCards) {
    User().payMoney = 300;
    Offer(kUltra);
    Wait(1);
    Touch(Popup()->btnOpen->object());
    Touch(Popup()->btnMain, 2);
    // The place is worked out once and touched twice, six frames apart. The second touch lands on
    // whatever has taken the button's place by then, and must not close the cards.
    const Vector2 place = canvases().toScreen(Popup()->btnSkip->position().xy());
    for (const int frame : {0, 6}) {
        input().injectTouch(place, 0, frame);
        input().injectLift(0, frame + 1);
    }
    Wait(1);
    EXPECT_TRUE(Popup()->groupAllCards->isActive());
}

TEST_F(BoxesAndWheels, aKillAfterThePaymentLosesNoCard) {
    User().payMoney = 300;
    Offer(kUltra);
    Popup()->btnOpen->click();
    // Right after the click, before a card has been shown. Payment and cards must already be saved
    // together.
    KillAndRestart();
    EXPECT_EQ(User().payMoney, 50);
    EXPECT_EQ(CardsOwned(), 55);
    // The 55 cards bring 55 points: 45 are used up by the step to level 2 and 10 remain.
    EXPECT_EQ(Boxes::PlayerGachaLevel(), 2);
    EXPECT_EQ(Boxes::PlayerGacha_CurrentEXP(), 10);
    EXPECT_FALSE(Popup());
}

TEST_F(BoxesAndWheels, theBoxesOfAPackOutlastAKillAndComeUpOnceEach) {
    ComboCardBoxSystem::SetOpeningBoxes({kLoot, kUpper});
    KillAndRestart();
    ASSERT_TRUE(Popup());
    // The first box of 5 cards is booked as it comes up. The second start must go on with the
    // other box, whose 11 cards make 16, and not repeat the first.
    EXPECT_EQ(CardsOwned(), 5);
    KillAndRestart();
    ASSERT_TRUE(Popup());
    TouchThroughTheCards();
    Touch(Popup()->scrollAllCards->object());
    EXPECT_FALSE(Popup());
    EXPECT_EQ(CardsOwned(), 16);
    EXPECT_EQ(OwedBoxes::Count(), 0);
    // The boxes of a pack do not use up the two free ones.
    EXPECT_EQ(Boxes::CurrentFreeBox(), 2);
}

TEST_F(BoxesAndWheels, aBoxWaitsUntilThePlayerCanHaveCards) {
    // Throws away the session that SetUp prepared and begins again with a player who has no cards
    // yet.
    beforeScene = {};
    session.reset();
    Start();
    Boxes::OnShowBoxGachaPopUp(Boxes::GenerateCardReward(int(CardRarity::Rare), 3, BoxEarnLocation::PASS));
    Wait(4);
    EXPECT_FALSE(Popup());
    // Reaching the cards is enough: the waiting box opens by itself and gives its three.
    User().BattleCompletedVal().Init({1, 26});
    Wait(2);
    EXPECT_EQ(CardsOwned(), 3);
}

TEST_F(BoxesAndWheels, freeBoxesAreSpentFirstAndComeBackByTheServersClock) {
    // Two free boxes and five for ads make seven, so both counts end at zero.
    for (int i = 0; i < 7; ++i) OpenUnseen(Boxes::GenerateFreeBox());
    EXPECT_EQ(Boxes::CurrentFreeBox(), 0);
    EXPECT_EQ(Boxes::CurrentAdsBox(), 0);
    const Date since = *Boxes::DateTime_AdsBoxOpen();
    Pass(5);
    for (int check = 0; check < 2; ++check) {
        Boxes::CheckBoxFree();
        EXPECT_EQ(Boxes::CurrentFreeBox(), 0);
        EXPECT_EQ(Boxes::CurrentAdsBox(), 2);
        // In five hours two ad boxes come back, one for every two hours. The start moves on by
        // four hours and not to the present, so the fifth hour counts towards the next box. The
        // second check shows that asking again gives nothing more.
        EXPECT_EQ(Boxes::DateTime_AdsBoxOpen(), since.addHours(4));
    }
    Pass(14);
    Boxes::CheckBoxFree();
    EXPECT_EQ(Boxes::CurrentFreeBox(), 2);

    List<BoxType> kinds;
    for (int i = 0; i < 5; ++i) {
        // Grants one free box for each round, so that the opened box is a free one.
        Boxes::SetCurrentFreeBox(1);
        kinds.add(Boxes::GenerateFreeBox()->boxType);
        OpenUnseen(Boxes::GenerateFreeBox());
    }
    using enum BoxType;
    EXPECT_EQ(kinds, (List<BoxType>{LOOT, LOOT, LOOT, UPPER, LOOT}));
}

TEST_F(BoxesAndWheels, aBoxOpensForAnAd) {
    Boxes::SetCurrentFreeBox(0);
    Offer(kLoot);
    EXPECT_EQ(Popup()->infoPage->txtAds->text(), "Free 5/5");
    Touch(Popup()->btnOpen->object());
    // The box was started as one for an ad, so the ad count pays for it even though a free box is
    // there when the ad ends.
    Boxes::SetCurrentFreeBox(1);  // it comes back while the ad plays
    WatchAd();
    EXPECT_EQ(CardsOwned(), 5);
    EXPECT_EQ(Boxes::CurrentAdsBox(), 4);
    EXPECT_EQ(Boxes::CurrentFreeBox(), 1);
}

TEST_F(BoxesAndWheels, aBundleHoldsTheCardsOfAllItsBoxesAndLooseCardsGiveNoExperience) {
    const auto bundle = Boxes::GenerateNewBoxData(kPremium, BoxEarnLocation::SPINNER);
    bundle->MultipleBox(3);
    OpenUnseen(bundle);
    // Three boxes of 22 cards each. This bundle from the spinner gives no experience.
    EXPECT_EQ(CardsOwned(), 66);
    EXPECT_EQ(Boxes::PlayerGacha_CurrentEXP(), 0);
    OpenUnseen(Boxes::GenerateFreeBox());
    Boxes::AddTotalCardGachaAmount(1, 4);
    Boxes::AddNewCardForUser();
    Boxes::OnShowBoxGachaPopUp(nullptr, PopUpGachaBoxUIAction::ShowCardImmediately);
    Wait(3);
    TouchThroughTheCards();
    EXPECT_FALSE(Popup()->groupEXP->object().isActive());
    // 66 from the bundle, 5 from the free box and 4 loose ones. The experience stays at the 5 of
    // the free box.
    EXPECT_EQ(CardsOwned(), 75);
    EXPECT_EQ(Boxes::PlayerGacha_CurrentEXP(), 5);
}

TEST_F(BoxesAndWheels, theDaysPackClimbsWhenBoughtAndSinksSlowlyWhenNot) {
    using Combo = ComboCardBoxSystem;
    Combo::CheckActivatePack();
    // No box has been opened in the bank today, and without that no pack appears.
    EXPECT_FALSE(Combo::InitedComboCardBoxToday);
    std::string packs;
    // Each letter is a day, B for one on which the pack is bought. Buying pack 3 brings 4 on the
    // next day. Unbought, pack 4 stays one day, pack 3 two and pack 2 three. Buying pack 1 on the
    // ninth day brings back 3.
    for (const char day : std::string_view("B-------B-")) {
        Combo::OpenedBoxInBankToday = true;
        Combo::CheckActivatePack();
        // Asking twice on one day must not move the pack on.
        Combo::CheckActivatePack();
        packs += Combo::TodayComboCardBoxPack.Get().back();
        Combo::BoughtComboCardBoxPackToday = day == 'B';
        world().first<NewDayController>()->ResetDaily();
    }
    EXPECT_EQ(packs, "3433222113");
}

TEST_F(BoxesAndWheels, theDaysPackHoldsWhatItsTableSaysToday) {
    PromotionSystem::CheckUnlockPromotionPacks();
    const std::string sku = "com.tessaline.promo.box.combo3";
    const auto contents = [&] { return PromotionSystem::GetListPackItems(sku).size(); };
    const int today = contents();
    PromotionSystem::Dic_PromoPacksUnlocked().at(sku)->items.removeAt(0);  // of an earlier version
    PromotionSystem::SavePromoData();
    ASSERT_LT(contents(), today);
    // Setting up the day's pack must replace the stored contents, which now lack an item, with
    // those of the table.
    ComboCardBoxSystem::OpenedBoxInBankToday = true;
    ComboCardBoxSystem::CheckActivatePack();
    EXPECT_EQ(contents(), today);
}

// --- Wheels -----------------------------------------------------------------------------------------------

TEST_F(BoxesAndWheels, theSpinnerStopsAtWhatItGives) {
    User().battleCompleted.Init({1, 8});  // no cards come up between two spins
    const std::int64_t gold = User().payMoney;
    TouchPoint("TimingGift");
    const Handle<LuckySpinner> spinner = LuckySpinner::Instance();
    Touch(spinner->btnFreeSpin->object(), 0.5f);
    // The wheel is still turning, and the gold does not show yet. Going back must not lose the
    // prize.
    EXPECT_EQ(User().payMoney, gold);
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(2);
    EXPECT_EQ(User().payMoney, gold + 2);  // the first one is fixed
    EXPECT_EQ(Spins::RemainFreeSpin(), 0);
    Touch(spinner->panelReward->object());

    Game().tickets.AddLuckySpinnerTicket(12, true);
    for (int spin = 0; spin < 12; ++spin) {
        Wait(0.1f);
        Touch(spinner->btnTicketSpin->object(), 2.5f);
        const auto height = [](const Handle<LuckySpinnerSlot>& slot) {
            return slot->imgReward->object().position().y;
        };
        // The slot that won has to stand highest on the screen, as that is where the wheel points.
        for (const auto& slot : spinner->slots) EXPECT_LE(height(slot), height(spinner->currentSpinnerSlot));
        // Closes the reward panel, so that it does not cover the button for the next spin.
        spinner->OnClosePanelReward();
    }
    Touch(spinner->btnRewardedAds->object());
    WatchAd();
    EXPECT_EQ(Spins::RemainAdsToSpin(), 4);
    EXPECT_EQ(Spins::SpinCountRewardedAds, 14);
    // Eight hours bring back both the free spin and the ad spin just used.
    Pass(8);
    EXPECT_EQ(Spins::RemainFreeSpin(), 1);
    EXPECT_EQ(Spins::RemainAdsToSpin(), 5);
}

TEST_F(BoxesAndWheels, aKillDuringASpinLosesNoPrize) {
    const std::int64_t gold = User().payMoney;
    TouchPoint("TimingGift");
    Touch(LuckySpinner::Instance()->btnFreeSpin->object(), 0.3f);
    // The second restart shows that the prize, paid at the first, is not paid again.
    for (int run = 0; run < 2; ++run) {
        KillAndRestart();
        EXPECT_EQ(User().payMoney, gold + 2);
        EXPECT_EQ(Spins::SpinCountFree, 2);
    }
}

TEST_F(BoxesAndWheels, theEventsWheelGivesTheSlotOfItsFrame) {
    User().battleCompleted.Init({1, 8});  // no cards come up between two spins
    User().EST_WheelTicket = 4;
    GUIManager::ShowView("Screen_EST_Wheel10SlotView");
    Wait(1);
    const Handle<LuckyWheel> wheel = LuckyWheel::instance();
    for (int spin = 0; spin < 4; ++spin) {
        const std::int64_t cash = User().GameMoney(), gold = User().payMoney;
        Touch(wheel->btnSpinTicket->object(), 7);
        const WheelPrize prize = wheel->slots[wheel->curSlotIndex]->prize;
        // The prize of the slot where the wheel stopped must match the change in money. If it is 5
        // gold, gold rises by 5 and cash by nothing; a prize of another kind changes neither.
        EXPECT_EQ(User().GameMoney() - cash, prize.IsCash() ? prize.RewardValue : 0);
        EXPECT_EQ(User().payMoney - gold, prize.IsGold() ? prize.RewardValue : 0);
        wheel->OnClosePanelReward();
    }
    EXPECT_EQ(User().EST_WheelTicket, 0);

    for (int spin = 0; spin < 2; ++spin) {
        // Reports a watched ad directly, without playing one. Two such spins use up what the wheel
        // allows, and two hours later one is back.
        GameDirector::Events().HandleEvent(LuckyWheelActionEvent("SpinAfterAdsWatched"));
        Wait(7);
    }
    EXPECT_FALSE(wheel->btnRewardedAds->interactable);
    Pass(2);
    EXPECT_EQ(LuckyWheel::RemainAdsToSpin(), 1);
}

TEST_F(BoxesAndWheels, prizesAreRoundedDown) {
    User().BattleCompletedVal().Init({1, 2});
    using enum SpinnerRewardType;
    // Cash goes down to full thousands, so 400 becomes nothing. Gold keeps finer steps: 99 stays,
    // 155 loses its last digit and 1234 its last two.
    for (const auto& [kind, amount, value] : {std::tuple{Cash1, 1234, 1000},
                                              {Cash1, 2500, 2000},
                                              {Cash1, 400, 0},
                                              {Gold1, 155, 150},
                                              {Gold1, 1234, 1200},
                                              {Gold1, 99, 99},
                                              {EST_Coin, 7, 1}}) {
        ConfigLuckySpinnerRewardRecord row;
        row.Amount = amount;
        row.RewardType = kind;
        EXPECT_EQ(WheelPrize::Of(row).RewardValue, value);
    }
}

TEST_F(BoxesAndWheels, adsDuringWhichTheGameEndedPayAtTheNextStart) {
    // Leaves things as a game that ended during an ad would: the reward stored and the place
    // marked as pending. Then it runs the check made at the start and returns the message shown
    // for it.
    const auto reclaim = [this](SEGMENT_ID place, const AdReward& reward) {
        AdsCallbacks::CacheReward(reward);
        AdsCallbacks::SetAdsPending(place);
        AdsController::OnReclaimWhenStartGame();
        Wait(1);
        const std::string message = TakeMessage();
        Wait(2);
        return message;
    };
    const std::int64_t gold = User().payMoney;
    reclaim(SEGMENT_ID::reward_spinner_fr, {eTypeLuckyGift::PayMoney, 5});
    EXPECT_EQ(User().payMoney, gold + 5);
    // The spin paid for by the ad is also taken off the count, not just its reward given.
    EXPECT_EQ(Spins::RemainAdsToSpin(), 4);
    EXPECT_TRUE(
        reclaim(SEGMENT_ID::reward_support_fr_cago, {eTypeLuckyGift::BoosterAmmo}).ends_with("Clip size."));
    EXPECT_EQ(User().BoosterManager.DicBooster().at(BoosterType::Ammo).RemainItems, 1);
    const int free = Boxes::CurrentFreeBox(), forAds = Boxes::CurrentAdsBox();
    ASSERT_GT(free, 0);  // it has come back since the ad
    reclaim(SEGMENT_ID::reward_open_box_gacha, {eTypeLuckyGift::BoxGacha});
    EXPECT_EQ(CardsOwned(), 5);
    EXPECT_EQ(Boxes::CurrentFreeBox(), free);
    // The box counts as one for an ad although free ones are there, so only the ad count falls.
    EXPECT_EQ(Boxes::CurrentAdsBox(), forAds - 1);
}

TEST_F(BoxesAndWheels, aMysteryCellKeepsItsIconsProportions) {
    const Handle<SceneObject> parent = create("Wheel");
    parent->setLocalScale({2, 1, 1});
    const auto cell =
        world().copy(load<SceneObject>("Prefab/UI/Spin/SpinRewardItem"))->component<SpinRewardItem>();
    const auto gold = Shared<ConfigMysteryRewardRecord>::make();
    gold->id = 4;
    gold->type = int(MysteryRewardType::PayMoney);
    // Marked as received before SetData, so the cell has to show its mark.
    User().ReceivedMysteryRewards.add(4);
    int selected = 0;
    cell->SetData({gold, 1, {}, parent}, [&](const auto& record) { selected = record->id; });
    cell->Select();
    EXPECT_EQ(selected, 4);
    // The parent is twice as wide as high, so the icon is stretched the other way: 2 times 1
    // across and 1 times 2 upwards are equal.
    EXPECT_EQ(cell->iconSprt->object().localScale(), (Vector3{1, 2, 0}));
    EXPECT_TRUE(cell->receivedObj->isActiveSelf());
    EXPECT_EQ(SpinActionEvent("spindone", {}).UIActionType, SpinAction::SpinDone);
    // Entries without a colour and number, here the empty one, "oops" and "x", are dropped and do
    // not spoil the others.
    EXPECT_EQ(BoxDetailHelper::GetSkinDetail("FF0000:10;;oops;00FF00:8044;x"),
              "[FF0000]BOSS[-]\n[00FF00]Free[-]\n");
}

// --- The supply box ---------------------------------------------------------------------------------------

TEST_F(BoxesAndWheels, aBoosterIsFreeOnceAndRisesWithItsThirdClaim) {
    // Looks the booster up anew at each call, because a reference kept over KillAndRestart would
    // point into the old player data.
    const auto booster = []() -> Booster& {
        return User().BoosterManager.DicBooster().at(BoosterType::Damage);
    };
    TouchPoint("Buff");
    const Handle<SupplyBox> box = SupplyBox::Instance();
    const Handle<BoosterUI> cell = box->boosters[0];
    EXPECT_FALSE(GuiManager::CheckOnWorldMap());
    Touch(cell->btnWatchAds->object());
    EXPECT_EQ(booster().RemainItems, 1);
    EXPECT_EQ(cell->txtRemainAds->text(), "3/3");
    // While one is held, no other can be claimed. This is why the loop below uses it up first and
    // has the box refresh the cell.
    EXPECT_FALSE(cell->btnWatchAds->isEnabled());
    for (int claim = 0; claim < 2; ++claim) {
        booster().RemainItems = 0;  // a battle has used it
        box->UpdateBooster();
        Touch(cell->btnWatchAds->object());
        WatchAd();
    }
    // The first claim was free and left 3 of 3 ads, and the two that follow take one each. The
    // second of these is the third claim in all and raises the level.
    EXPECT_EQ(cell->txtRemainAds->text(), "1/3");
    EXPECT_EQ(box->panelLevelUp->txtBoosterValue[1]->text(), "+12.5%");
    Touch(box->panelLevelUp->btnOK->object());
    Touch(box->panel->find("Panel/Close"));
    EXPECT_TRUE(GuiManager::CheckOnWorldMap());
    KillAndRestart();
    // Level and booster must both have been saved when they were granted.
    EXPECT_EQ(booster().Lv, 2);
    EXPECT_EQ(booster().RemainItems, 1);
}

}  // namespace
