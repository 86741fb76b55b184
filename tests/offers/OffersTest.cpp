/*
 * Plays the map's offers as a player meets them, by touches, passing time and stored state, and
 * checks the rules behind them directly. The fixture starts a game and wins missions; VisitMap
 * then lets a greeting come up by itself, while Unlock just works out which packs are open and
 * redraws their icons. Tests read the outcome from the popup's pages, the shop's list and the
 * icons. The promotion state, the greetings of a visit, the player's data and the clocks are
 * shared, so the order of steps inside a test matters.
 */
#include "tests/bank/BankGame.h"

#include <array>
#include <utility>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/RaidPassReward.h"
#include "config/rewards/RewardTypes.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Assets.h"
#include "engine/base/Date.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/math/Color.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/MapGreetings.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/CampaignLTVRule.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PopupHijackMembership.h"
#include "meta/offers/packs/PopupOneTimeOffer.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionIconUI.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/offers/piggy/PiggyBankEndBattle.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/offers/sales/GunSales.h"
#include "meta/offers/sales/SaleUI.h"
#include "meta/offers/segments/MonkeyEventSegment.h"
#include "meta/offers/segments/SpecialCondition.h"
#include "meta/offers/segments/SpecialPopupRules.h"
#include "meta/offers/segments/SpecialPopupSignal.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/QMessageBoxCortana.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/scroll/Pager.h"

namespace {

using namespace QProject;
using Skus = List<std::string>;

// Builds the full sku that tables and saves use. With an empty name it gives the bare prefix,
// which the helpers below cut off again.
std::string Promo(std::string_view name) {
    return format("com.tessaline.promo.{0}", name);
}

class OffersOnMap : public BankGame {
protected:
    // The order counts: the game must have begun before its data can be changed, and the
    // first-play flag is cleared once the intro has gone, so that tests start on a quiet map.
    void SetUp() override {
        Begin();
        Wait(2);  // the intro leaves
        Game().isShowFirstPlay = false;
        User().countLastDayGift = DailyBonusManager::Instance().dayGetRealTime;  // or its gift comes first
    }
    /// As after a battle.
    void VisitMap(int missionsWon) {
        WinUpTo(missionsWon);
        // The battle is counted and a new visit begun before the map is switched off and on,
        // because the map picks its greeting as it comes up. The wait gives the popup time to
        // open.
        PromotionSystem::CalculatePacingMission();
        MapGreetings::BeginVisit();
        SceneObject& map = ControlMapView::instance()->object();
        map.setActive(false);
        map.setActive(true);
        Wait(2);
    }
    // Begins no visit and leaves the map as it is, so tests can open a pack by themselves. The
    // icons are refreshed after the packs, and one frame lets them settle before a touch.
    void Unlock(int missionsWon) {
        WinUpTo(missionsWon);
        PromotionSystem::CheckUnlockPromotionPacks();
        PromotionIconController::RefreshShown();
        session->frame();
    }
    void Touch(const Handle<SceneObject>& widget) {
        // A failed ASSERT leaves just this helper, not the test that called it, so later
        // expectations may fail in its wake. The first failure is the one to read.
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(1.5f);
    }
    // Keeps the order of the shop, so comparing with a whole list also checks which pack comes
    // first.
    static Skus InShop() {
        Skus skus;
        for (const auto& pack : PromotionSystem::GetListPromoInShop())
            skus.add(replaceFirst(pack->sku, Promo(""), ""));
        return skus;
    }
    static bool IsPopupOpen() { return GUIManager::IsLastestView(PopupPromotionPacks::kShell); }
    static Skus Pages() {
        Skus skus;
        // Without the popup in front there are no pages, so an empty list also tells that it is
        // closed.
        if (!IsPopupOpen()) return skus;
        for (const auto& page : PopupPromotionPacks::Instance()->lstPromotionContentItems)
            skus.add(replaceFirst(page->Current_SKU(), Promo(""), ""));
        return skus;
    }
    // The card of the page in the centre, so the popup must be open. Ask again after a swipe,
    // since a reference taken earlier still belongs to the former page.
    static PromotionPacksContentFormat& Card() {
        const auto popup = PopupPromotionPacks::Instance();
        return *popup->lstPromotionContentItems[popup->scrollSnap->CenteredPanel()]->currentFormat;
    }
    static Handle<SceneObject> IconOf(std::string_view name) {
        for (const auto& icon : PromotionIconController::Instance()->iconList) {
            // Icons in the list may be switched off, so a hidden one counts as missing and gives
            // an empty handle.
            if (icon->object().isActive() && icon->packsRecord->sku == Promo(name)) return icon->object();
        }
        return nullptr;
    }
    static void Give(std::string_view gun) {
        Game().guns.InventoryUpdate(PackGun(gun).GunRow()->idItem, 1, true);
    }
    // Moves the end of an offer that is already unlocked. Negative seconds put it in the past, so
    // it is over at once.
    static void EndOffer(std::string_view name, double inSeconds) {
        PromotionSystem::Dic_PromoPacksUnlocked().at(Promo(name))->date_EndPromo =
            engine::clock().now().addSeconds(inSeconds);
    }
};

// --- By touches -------------------------------------------------------------------------------------------

TEST_F(OffersOnMap, aPackIsBoughtFromItsPopupAndTheOthersStay) {
    VisitMap(9);
    ASSERT_EQ(Pages(), (Skus{"01starterpack", "adsfree.7d"}));
    EXPECT_EQ(Card().txt_realPrice->text(), "$1.99");
    EXPECT_EQ(Card().txt_fakePrice->text(), "$4.99");
    Touch(PopupPromotionPacks::Instance()->RightIcon->object());
    EXPECT_EQ(Card().current_PackRecord->sku, Promo("adsfree.7d"));
    // Back to the starter pack, because the buy button used below is that of the centred card.
    Touch(PopupPromotionPacks::Instance()->LeftIcon->object());

    const std::int64_t gold = User().payMoney;
    // A refused payment must change nothing: both pages stay and a message appears. It is taken
    // away before the second try, which the store accepts.
    AnswerStore(false);
    Touch(Card().btn_Buy->object());
    EXPECT_EQ(Pages().size(), 2);
    TakeMessage();
    AnswerStore(true);
    Touch(Card().btn_Buy->object());
    EXPECT_EQ(User().payMoney, gold + 250);
    EXPECT_TRUE(PackGun("Magnum").HasGun());
    // Ownership is stored under the full sku, apart from the gold and the gun that the pack
    // brings.
    EXPECT_EQ(PlayerPrefs::GetString("list_promo_owned"), R"(["com.tessaline.promo.01starterpack"])");
    EXPECT_EQ(Pages(), Skus{"adsfree.7d"});
    EXPECT_FALSE(IconOf("01starterpack"));

    ASSERT_TRUE(PopupReceiveWeapon::Instance());
    EXPECT_FALSE(canvases().tap(Card().btn_Close->object())) << "the popup makes way for the new gun";
    Wait(3);
    // The new gun has to be claimed first; until then the popup's close button can't be reached.
    Touch(PopupReceiveWeapon::Instance()->_claimBtns.first()->object());
    Touch(Card().btn_Close->object());
    Wait(2);
    EXPECT_FALSE(IsPopupOpen()) << "one greeting is enough";

    // Forced open while it can't be bought: the button says OK in place of a price, and touching
    // it brings a message. Closing must then leave no popup waiting in the queue.
    PromotionSystem::ForceShowPopUp(Promo("piggy1"));
    Wait(2);
    EXPECT_EQ(Card().txt_realPrice->text(), "OK");
    Touch(Card().btn_Buy->object());
    EXPECT_EQ(TakeMessage(), QUtil::GetString(102004));
    Wait(1);
    Touch(Card().btn_Close->object());
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

TEST_F(OffersOnMap, pagesAreDraggedAndTheBackKeyClosesThem) {
    VisitMap(9);
    const Vector2 middle = {float(device().screenWidth()) / 2, float(device().screenHeight()) / 2};
    // Twenty small moves to the left, from 1.3 to 0.54 of the middle; on a screen 1000 wide that
    // is from 650 to 270. The rising step keeps them in order, and the lift at 20 comes after the
    // last.
    for (int step = 0; step < 20; ++step)
        input().injectTouch({middle.x * (1.3f - 0.04f * float(step)), middle.y}, 0, step);
    input().injectLift(0, 20);
    Wait(2);
    EXPECT_EQ(Card().current_PackRecord->sku, Promo("adsfree.7d"));
    // The key is pressed and let go one step later, like a real stroke.
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
    Wait(2.5f);
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

TEST_F(OffersOnMap, aPopupThatIsCoveredWhileItCollapsesCanStillBeClosed) {
    Unlock(6);
    Touch(IconOf("01starterpack"));
    // Called directly and without a wait, so that the next view covers the popup while it is still
    // collapsing. Touch would let the collapse finish first.
    Card().CloseButtonClick();
    GUIManager::ShowView("Popup_BuyHijackMembershipView");
    Wait(1.5f);
    const Handle<PopupHijackMembership> cover = world().first<PopupHijackMembership>();
    Touch(cover->btnPurchase->object());
    // The purchase counts at once, and the button goes dead so that it can't be made twice.
    EXPECT_TRUE(FarmModeManager::MembershipRemainTime());
    EXPECT_FALSE(cover->btnPurchase->interactable);
    TakeMessage();
    cover->OnExitClick();
    Wait(2);
    // With the cover gone the popup is back, and its close button must work in spite of the
    // collapse that was cut off.
    Touch(Card().btn_Close->object());
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

/// As when the player has gone to the festival's city meanwhile, which sells others.
TEST_F(OffersOnMap, aPopupForAPackThatIsNotSoldHereClosesByItself) {
    // No table has this sku, so the popup finds nothing to show. It must also leave the queue, or
    // later popups would wait behind it.
    PromotionSystem::ForceShowPopUp(Promo("of.another.place"));
    Wait(2);
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

TEST_F(OffersOnMap, aPackOfBoxesShowsOnlyTheKindsThatItHolds) {
    Unlock(20);
    Wait(1);
    PromotionSystem::ForceShowPopUp(Promo("box.combo2"));
    Wait(2);
    // Looks the slot up by name below the card; the slots of kinds that the pack lacks are there
    // but switched off.
    const auto isSeen = [](const char* slot) { return Card().object().findDeep(slot)->isActive(); };
    EXPECT_TRUE(isSeen("UpperSlot"));
    EXPECT_TRUE(isSeen("PremiumSlot"));
    EXPECT_FALSE(isSeen("UltraSlot"));
}

TEST_F(OffersOnMap, boughtCardsAreShownAndTheMapIsFreeAgain) {
    Unlock(20);
    Wait(1);
    PromotionSystem::ForceShowPopUp(Promo("dealoftheweek"));
    Wait(2);
    Touch(Card().btn_Buy->object());
    Wait(2);
    // The cards are the player's as soon as the purchase is granted, before their boxes have been
    // opened on the screen.
    EXPECT_EQ(CardSystemController::GetCardInfoByID(5).Quantity, 10);
    ASSERT_TRUE(PopUpBoxGacha::Instance());
    // Touches near the edge lead through the opening of the boxes. Six is just the limit: the loop
    // ends once the screen has gone, and one that hangs fails the test below instead of running
    // forever.
    for (int touch = 0; touch < 6 && PopUpBoxGacha::Instance(); ++touch) {
        input().injectTouch({float(device().screenWidth()) / 2, 20});
        input().injectLift(0, 1);
        Wait(2);
    }
    EXPECT_FALSE(PopUpBoxGacha::Instance());
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

TEST_F(OffersOnMap, theDaysBoxesComeUpOnceTheirPopupHasLeft) {
    Unlock(20);
    Wait(1);
    CardSystemController::Unlock();
    Wait(1);  // the cards' pictures open
    // The pack of the day needs a box opened in the bank today. It is activated first and unlocked
    // after that; only then can its popup be shown by its sku.
    ComboCardBoxSystem::OpenedBoxInBankToday = true;
    ComboCardBoxSystem::CheckActivatePack();
    PromotionSystem::CheckUnlockPromotionPacks();
    const std::string sku = ComboCardBoxSystem::TodayComboCardBoxPack.Get();
    GUIManager::ShowView(PopupPromotionPacks::kShell, Wrenkit::UI::With(sku, Vector3()));
    Wait(2);
    Touch(Card().btn_Buy->object());
    Wait(2);
    // The purchase closes the popup before the boxes appear, and the pack of the day is sold once,
    // so it leaves the shop.
    EXPECT_TRUE(PopUpBoxGacha::Instance());
    EXPECT_FALSE(InShop().contains(replaceFirst(sku, Promo(""), "")));
}

/// The lessons that wait for the map at home outlast a visit to the event's city.
TEST_F(OffersOnMap, aTouchedPackStaysOpenWhileALessonWaits) {
    Unlock(6);
    // Lessons are switched on just while this one is pushed. Its condition is never met, so it
    // goes on waiting for the rest of the test.
    Tutorials::areOn() = true;
    QuickTutorial::Push(QuickTutorial::WaitForPlayer([] { return false; }), TutorialPriority::Default);
    Tutorials::areOn() = false;
    Touch(IconOf("01starterpack"));
    EXPECT_EQ(Pages(), Skus{"01starterpack"});
}

TEST_F(OffersOnMap, aPopupWhoseLastPackRunsOutClosesAndACheaperPackFollows) {
    Unlock(6);
    // The touch takes 1.5 seconds, so the pack is still on sale when the pages are read. The wait
    // of 4 seconds then carries the clock past its end with the popup open.
    EndOffer("01starterpack", 3);
    Touch(IconOf("01starterpack"));
    ASSERT_EQ(Pages(), Skus{"01starterpack"});
    Wait(4);
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
    // The cheaper pack doesn't come by itself; it is found when the packs are checked again after
    // the first has run out.
    Unlock(6);
    EXPECT_EQ(InShop(), Skus{"001startergold"});
}

TEST_F(OffersOnMap, thePiggyBankIsBoughtFromItsIconAndGrowsByOneLevel) {
    User().piggyBank_CurStep = 4;
    // At step 4 the bank isn't offered yet; at step 7 it is.
    Unlock(8);
    EXPECT_FALSE(IconOf("piggy1"));
    User().piggyBank_CurStep = 7;
    Unlock(8);
    const std::int64_t gold = User().payMoney;
    Touch(IconOf("piggy1"));
    EXPECT_EQ(Card().txt_ProgressPercent->text(), "70%");
    Touch(Card().btn_Buy->object());
    // A step of the first level is worth 40 gold: 7 of 10 steps show 70% and pay 280. Buying
    // raises the level and starts the next bank at step 1, under its own sku.
    EXPECT_EQ(User().payMoney, gold + 280);
    EXPECT_EQ(PlayerPrefs::GetInt("piggyBank_PigLevel"), 2);
    EXPECT_EQ(User().piggyBank_CurStep, 1);
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_TRUE(InShop().contains("piggy2"));
}

TEST_F(OffersOnMap, aPiggyBankBeyondItsTimeIsEmptiedOnlyWhenThePlayerAgrees) {
    // Leaves a full bank whose last chance has passed, so its icon has no time left to show.
    PromotionSystem::Cheat_PiggyBankLastChance(-1);
    Unlock(8);
    EXPECT_FALSE(IconOf("piggy1")->component<PromotionIconUI>()->objTime->isActive());
    Touch(IconOf("piggy1"));
    EXPECT_EQ(Card().txt_Title->text(), QUtil::GetString(102010));
    Touch(Card().btn_Close->object());
    // Closing asks whether to give the bank up. No must leave both the ten steps and the popup, so
    // that the question can come again; Yes empties the bank to step 1 and removes its icon.
    QMessageBox::instance()->OnBtnNo();
    Wait(1);
    EXPECT_EQ(User().piggyBank_CurStep, 10);
    Touch(Card().btn_Close->object());
    QMessageBox::instance()->OnBtnYes();
    Wait(1);
    EXPECT_FALSE(IsPopupOpen());
    EXPECT_EQ(User().piggyBank_CurStep, 1);
    EXPECT_FALSE(IconOf("piggy1"));
}

TEST_F(OffersOnMap, theResultFillsThePiggyBankAndSellsIt) {
    Unlock(8);
    // The panel gets a canvas of its own with a high order, so that touches reach it and not the
    // map below.
    const Handle<SceneObject> canvas = create("Canvas");
    canvas->add<Canvas>()->order = 900;
    const auto panel = world()
                           .copy(load<SceneObject>("Prefab/UI/PiggyBank/PiggyBankEndBattle"), canvas)
                           ->component<PiggyBankEndBattle>();
    struct {
        int before, after;
        const char *gold, *progress;
        bool countsDown;
    } const battles[] = {
        {2, 3, "120", "30%", false}, {9, 10, "400", "FULL", true}, {10, 10, "400", "FULL", true}};
    for (const auto& battle : battles) {
        User().piggyBank_CurStep = battle.before;
        panel->CheckPiggyBank();
        Wait(2);
        EXPECT_EQ(User().piggyBank_CurStep, battle.after);
        EXPECT_EQ(panel->txt_RewardAmount->text(), battle.gold);
        EXPECT_EQ(panel->txt_PiggyBank_Progress->text(), battle.progress);
        EXPECT_EQ(User().piggyBank_ExpirationTime > 0, battle.countsDown);
    }
    const std::int64_t gold = User().payMoney;
    // Breaking the bank on the result sells it for the 400 gold shown, raises the level and hides
    // the panel.
    Touch(panel->object().findDeep("Break"));
    EXPECT_EQ(User().payMoney, gold + 400);
    EXPECT_EQ(User().piggyBank_PigLevel, 2);
    EXPECT_FALSE(panel->go_GroupMain->isActive());

    // A battle of this type adds no step: the new bank stays at 1.
    Game().state.missionType = MissionType::RaidBoss_QV2;
    panel->CheckPiggyBank();
    EXPECT_EQ(User().piggyBank_CurStep, 1);
}

TEST_F(OffersOnMap, anOfferWaitsForAVisitWithoutOtherGreetings) {
    Unlock(6);
    const auto popsUp = [](int otherGreetings) {
        PromotionSystem::CalculatePacingMission();
        MapGreetings::BeginVisit();
        // Each Take uses up one greeting of the visit, as another popup would. The queue is
        // emptied before returning so that the next call starts afresh.
        for (int i = 0; i < otherGreetings; ++i) MapGreetings::Take();
        PromotionSystem::CheckShowPromotionPacks();
        const bool isQueued = PopupController::Instance()->HavePopup(POPUP_NAME::PROMOTION);
        PopupController::Instance()->ClearPopup();
        return isQueued;
    };
    // The order matters: the refused attempt must not use up the pack's turn, and the successful
    // one must.
    EXPECT_FALSE(popsUp(1));
    EXPECT_TRUE(popsUp(0));
    EXPECT_FALSE(popsUp(0)) << "it had its turn";
}

TEST_F(OffersOnMap, theNextGunIsOnSaleNowAndThen) {
    User().battleCompleted.Init({1, 9});
    // As if the last sale were long ago, so that the next is due at once.
    PlayerPrefs::SetLong("gun_sale_last_time", 0);
    ClearTheMap();
    const auto popsUp = [&] {
        MapGreetings::BeginVisit();
        GunSales::Check();
        Wait(2);
        const Handle<SaleUI> popup = world().first<SaleUI>();
        return popup && popup->object().isActive();
    };
    ASSERT_TRUE(popsUp());
    const int gun = User().idGunSale;
    // Loads the saved game over the running one, so the sale must have been written as it began
    // and not just held in memory.
    ASSERT_TRUE(Game().LoadGameLocal());
    EXPECT_TRUE(Game().guns.IsGunSale(gun)) << "also after a new start";
    EXPECT_FALSE(world().first<SaleUI>()->btnTry->isActiveSelf());

    constexpr int kHour = 60 * 60;
    world().first<SaleUI>()->BtnCloseSlick();
    // A sale lasts an hour, so moving its end back by an hour and a second puts it in the past.
    // The next check must clear the gun and open no popup.
    User().timeSaleEnd -= kHour + 1;
    EXPECT_FALSE(popsUp());
    EXPECT_EQ(User().idGunSale, 0) << "the map's sign would stay";
    PlayerPrefs::SetLong("gun_sale_last_time", 0);
    ASSERT_TRUE(popsUp());
    EXPECT_TRUE(Game().guns.IsGunSale(gun)) << "for another hour";
    Touch(world().first<SaleUI>()->btnShop);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WeaponShopView"));
    // This time the last sale's time isn't reset, so its interval holds the next one back.
    EXPECT_FALSE(popsUp()) << "the next one comes in days";
}

/// What he could choose from may not be known yet when his payment is granted.
TEST_F(OffersOnMap, theExclusiveDealSellsTheChosenSkinOfAPastEvent) {
    const std::string sku = Promo("exclusivedeal");
    Unlock(35);
    const auto isOnOffer = [&] {
        return PromotionSystem::GetListPromoInShop().contains(PromotionSystem::PackOf(sku));
    };
    // Without skins to choose from the deal isn't on offer, though its missions are won. Filling
    // the list is enough, with no new check of the packs.
    EXPECT_FALSE(isOnOffer());
    EventLiveOpsController::ExclusiveSkins() = {"AK47_3", "P90_4"};
    EXPECT_TRUE(isOnOffer());
    // The choice is stored apart from the list, and the pack's item follows it: P90_4 stands for
    // skin 4 of the gun P90.
    Stored<std::string>("exclusive_skin_selected") = "P90_4";
    EXPECT_EQ(PromotionSystem::GetListPackItems(PromotionSystem::PackOf(sku))[0]->gunPic, "P90_4");

    // The list is emptied before the payment is granted, so the skin can come from the stored
    // choice alone.
    EventLiveOpsController::ExclusiveSkins().clear();
    PaymentController::ApplyPurchase(sku);
    EXPECT_TRUE(Game().skins.isOwnedGunSkin("P90", 4));
    EXPECT_FALSE(Game().skins.isOwnedGunSkin("AK47", 3));
}

TEST_F(OffersOnMap, anOfferOfTheDayComesUpAloneOnTheNextVisit) {
    Unlock(20);
    // Begins no visit itself, unlike the check in other tests. The first pack therefore uses up
    // the greeting, and the offer of the day has to wait until a battle and a new visit.
    const auto popsUp = [] {
        PromotionSystem::CheckShowPromotionPacks();
        const bool isQueued = PopupController::Instance()->HavePopup(POPUP_NAME::PROMOTION);
        PopupController::Instance()->ClearPopup();
        return isQueued;
    };
    EXPECT_TRUE(popsUp());
    CardSystemController::Unlock();
    Wait(1);  // the cards' pictures open
    ComboCardBoxSystem::OpenedBoxInBankToday = true;
    ComboCardBoxSystem::CheckActivatePack();
    EXPECT_FALSE(popsUp()) << "this visit has had its greeting";
    PromotionSystem::CalculatePacingMission();  // a battle
    MapGreetings::BeginVisit();
    EXPECT_TRUE(popsUp());
    // The other packs that are open must not share its popup.
    EXPECT_EQ(PromotionSystem::lst_PromoPackAvailable(),
              List<std::string>{ComboCardBoxSystem::TodayComboCardBoxPack});
}

TEST_F(OffersOnMap, theOneTimeOfferComesOnceAndPaysWhatItShows) {
    const auto comesUp = [this] {
        // Showing the map again is what makes the offer look at its conditions; the wait lets it
        // open.
        GUIManager::ShowView("Screen_WorldMapView");
        Wait(2);
        return GUIManager::IsLastestView(PopupOneTimeOffer::kShell);
    };
    User().battleCompleted.Init({1, 20});  // cash has grown by half
    // Sets both counts to 2, so that just the missing payment keeps the offer away at first.
    User().session_Perday = User().playBattleTimePerSession = 2;
    EXPECT_FALSE(comesUp()) << "never paid";
    User().purchasedCount = 1;
    // A purchase is noted in two places, as a count and as a list of skus, so the test fills both.
    Game().features.prevPurchased = "com.tessaline.010paymoney;";
    ASSERT_TRUE(comesUp());
    const auto popup = PopupOneTimeOffer::Instance();
    EXPECT_EQ(popup->txtPackPrice1->text(), "$7.99");
    EXPECT_EQ(popup->txtPackValue1->text(), IntExtensions::ConvertNumericOutBattle(8'400'000));
    Touch(popup->object().findDeep("Close"));
    // Closing asks first, and this answer keeps the offer open, so that it can be bought below.
    Touch(QMessageBoxCortana::instance()->object().findDeep("Yes"));

    const std::int64_t cash = User().GameMoney();
    Touch(popup->object().findDeep("Buy1"));
    // The amount paid must be the one shown, with the growth in it. Showing the map once more must
    // not bring the offer back.
    EXPECT_EQ(User().GameMoney(), cash + 8'400'000);
    TakeMessage();
    EXPECT_FALSE(comesUp());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());
}

TEST_F(OffersOnMap, aPackForGoldTakesItsPriceAndStaysOnOffer) {
    constexpr int kPrice = 45;
    Unlock(17);
    GUIManager::ShowView(PopupPromotionPacks::kShell, With(std::string("gold.fieldkit")));
    Wait(1);
    const int boosts = BattleItemManager::GetBoostQuantity(BoostType::Toxic);
    // First one gold too few, then just enough. With 44 nothing changes: 44 % 45 = 44 and 44 / 45
    // * 2 = 0. With 45 the gold falls to 0 and two boosts are added.
    for (const int gold : {kPrice - 1, kPrice}) {
        User().payMoney = gold;
        Touch(Card().btn_Buy->object());
        QMessageBox::instance()->OnBtnYes();
        Wait(1);
        EXPECT_EQ(User().payMoney, gold % kPrice);
        EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Toxic), boosts + gold / kPrice * 2);
    }
    // Packs for gold can be bought again, unlike the starter pack, which leaves once it is owned.
    EXPECT_TRUE(InShop().contains("gold.fieldkit"));
}

TEST_F(OffersOnMap, theShopSellsAPackAndDropsItsCard) {
    Unlock(6);
    Touch(ControlMapView::instance()->GetShopBankPoint()->object());
    Wait(1);
    const auto card = ShopBankView::Instance()->object().componentBelow<PromotionPacksContentFormat>();
    // The tooltip of the first item only has to open without trouble; nothing is expected of it.
    card->OnToolTipBtnPointerDown(0);  // a plain gun
    Touch(card->btn_Buy->object());
    EXPECT_TRUE(PromotionSystem::OwnedThisPromo(Promo("01starterpack")));
    EXPECT_FALSE(ShopBankView::Instance()->object().componentBelow<PromotionPacksContentFormat>());
}

TEST_F(OffersOnMap, theWeekWithoutAdsRunsOnItsCardWhichThenSellsTheNext) {
    Unlock(10);
    const Date start = ServerConfigManager::Now();
    // Finds the card anew each time, because the shop may have been closed and opened in between.
    // It throws if the card is gone, which ends the test instead of touching nothing.
    const auto buttonOfWeek = [] {
        const SceneObject& shop = ShopBankView::Instance()->object();
        for (const auto& page : shop.componentsBelow<PromotionPacksContentItem>()) {
            if (page->Current_SKU() == PromotionSystem::LIMITDAY_ADS_SKU_7D)
                return Handle<SceneObject>(page->currentFormat->btn_Buy->object());
        }
        throw Error("the shop lacks the card");
    };
    // Days count from the start of the test, not from the last call, so the time can also go back.
    // The wait lets an open card notice the change.
    const auto isSoldAfter = [&](int days) {
        ServerConfigManager::SetServerTime(start.addDays(days));
        Wait(2);
        return buttonOfWeek()->isActive();
    };
    const auto openShop = [this] { Touch(ControlMapView::instance()->GetShopBankPoint()->object()); };
    openShop();
    EXPECT_TRUE(isSoldAfter(0));
    Touch(buttonOfWeek());
    // Bought on day 0, the week still runs on day 6 and hides the button; by day 8 it is over and
    // the card sells the next.
    EXPECT_FALSE(isSoldAfter(6));
    EXPECT_TRUE(isSoldAfter(8));
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(2);
    // Opens the shop again, so that the state must hold for a card shown anew and not just for one
    // that was open as the week ended.
    openShop();
    EXPECT_TRUE(isSoldAfter(8));
    GUIManager::BackHandle(ViewLayerType::Main);
    ServerConfigManager::SetServerTime(start.addDays(1));  // the clock was ahead
    Wait(2);
    openShop();
    EXPECT_FALSE(isSoldAfter(1));
}

// --- The rules --------------------------------------------------------------------------------------------

TEST_F(OffersOnMap, packsFollowThePlayersMissionsAndGuns) {
    const auto& guns = Tables().configItem()->GetAllConfig();
    // The deal is looked up as that of the gun after the Magnum in the table, so the test follows
    // when guns are added or moved.
    const int magnum = guns.findIndex([](const auto& gun) { return gun->picName == "Magnum"; });
    const std::string& next = guns[magnum + 1]->picName;
    const auto pack = Tables().configPromotionPacks()->GetGunReccomendPacksByGunName(next);
    ASSERT_TRUE(pack) << next << " needs a deal in GUN_DEALS (content/Config/make_offers.py)";
    const std::string deal = replaceFirst(pack->sku, Promo(""), "");

    Unlock(5);
    EXPECT_EQ(InShop(), Skus{});
    Give("Magnum");
    Unlock(10);
    EXPECT_FALSE(PromotionSystem::Dic_PromoPacksUnlocked().contains(Promo(deal))) << "the gun is still new";
    // A count of battles keeps the deal away after a new gun. Setting it to 0 skips the wait, and
    // the next check unlocks the deal.
    PromotionSystem::count_CheckGunRecommend() = 0;
    Unlock(10);
    // The deal is unlocked by now, but it stays out of the shop while the starter pack, which has
    // a gun too, is on sale. Once that ends, the deal takes its place at the front.
    EXPECT_EQ(InShop(), (Skus{"01starterpack", "adsfree.7d", "piggy1"})) << "no gun beside the starter's";
    EndOffer("01starterpack", -1);
    EXPECT_EQ(InShop(), (Skus{deal, "adsfree.7d", "piggy1"}));
    // A gun that the player owns isn't sold again: its deal leaves at once, without a new check.
    Give(next);
    EXPECT_EQ(InShop(), (Skus{"adsfree.7d", "piggy1"}));
}

TEST_F(OffersOnMap, aPackComesBackAfterItsBattlesFromTheSecondSessionOn) {
    Unlock(6);
    const auto popsUp = [] {
        PromotionSystem::CheckShowPromotionPacks();
        const bool isQueued = PopupController::Instance()->HaveAnyPopup();
        PopupController::Instance()->ClearPopup();
        return isQueued;
    };
    EXPECT_TRUE(popsUp());
    EXPECT_FALSE(popsUp()) << "in the same visit";
    for (int battle = 1; battle <= 13; ++battle) {
        // Battles 1 to 6 belong to the first session and the rest to the second. The pack returns
        // at battle 12, the sixth of the second session, and having had its turn stays away at 13.
        Game().state.playingSession = battle <= 6 ? 1 : 2;
        PromotionSystem::CalculatePacingMission();
        MapGreetings::BeginVisit();
        EXPECT_EQ(popsUp(), battle == 12) << battle;
    }
}

TEST_F(OffersOnMap, aDelayAndACoolDownKeepAPackAway) {
    const auto trigger = Tables().configPromotionPacksTrigger()->GetRecordBySku(Promo("001startergold"));
    // Changes the loaded row itself, so that short, known times apply and no other condition can
    // keep the pack away.
    trigger->AdvUnlockLogic = "NONE";
    trigger->DelayInSecond = 60;
    trigger->CooldownInSecond = 600;
    const auto isThereAfter = [this](int passed) {
        // The seconds add up from call to call: 59 is still inside the delay and one more makes
        // 60. After the pack is recorded the same goes for the cooldown, with 599 and 600.
        ServerConfigManager::SetServerTime(ServerConfigManager::Now().addSeconds(passed));
        Unlock(6);
        return InShop().contains("001startergold");
    };
    EXPECT_TRUE(isThereAfter(0));
    EXPECT_FALSE(isThereAfter(59));
    EXPECT_TRUE(isThereAfter(1));
    PromotionSystem::RecordPack(trigger->Sku, false);
    EXPECT_TRUE(isThereAfter(0)) << "the delay begins anew";
    EXPECT_FALSE(isThereAfter(599));
    EXPECT_TRUE(isThereAfter(1));
}

TEST_F(OffersOnMap, storedPacksReadBackAndAreRepaired) {
    Unlock(6);
    const Date end = PromotionSystem::Dic_PromoPacksUnlocked().at(Promo("01starterpack"))->date_EndPromo;
    Json saved = Json::parse(PlayerPrefs::GetString("dic_promo_unlocked"));
    // Three kinds of damage: a sku that no table has, a pack stored without its content, and one
    // below with a broken item.
    saved.set("gone", Json::object()).set(Promo("piggy1"), Json::object());
    saved.set(Promo("gundeal1"), Json::parse(R"({"items": [{"itemType": 1, "gunPic": "0"}]})"));
    PlayerPrefs::SetString("dic_promo_unlocked", saved.write());
    const auto& packs = PromotionSystem::Dic_PromoPacksUnlocked();
    // The unknown sku and the pack with the broken item are dropped. The empty one is kept and
    // gets its item from the tables, while the end of the whole one must survive to the tick.
    ASSERT_EQ(packs.keys(), (Skus{Promo("01starterpack"), Promo("piggy1")}));
    EXPECT_EQ(packs.at(Promo("01starterpack"))->date_EndPromo, end);
    EXPECT_EQ(packs.at(Promo("01starterpack"))->items[1]->itemType, ItemType::GOLD);
    EXPECT_EQ(packs.at(Promo("piggy1"))->items.size(), 1);
}

TEST_F(OffersOnMap, noCardIsSoldBeforeTheCardsOpen) {
    const auto table = Tables().configPromotionPacksItems();
    for (const auto& item : table->records) {
        // Boxes hold cards as well, so both kinds are bound to the mission that opens the card
        // system.
        if (item->itemType != ItemType::CARD && item->itemType != ItemType::GACHABOX) continue;
        EXPECT_GE(PromotionSystem::PackOf(item->sku)->missionUnlock,
                  ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem"));
    }
}

TEST(PacksOnOffer, combosCountForEachOfTheirKinds) {
    PromotionSystem::Items items;
    for (const auto& [kind, amount] :
         {std::pair{ItemType::BOOST_TOXIC, 5}, {ItemType::BOOST_COMBO, 3}, {ItemType::TBOOST_COMBO, 2}})
        items.add(Shared<ConfigPromotionPacksItemsRecord>::make(
            ConfigPromotionPacksItemsRecord{0, "", "", amount, "", 0, 0, kind}));
    std::string shown;
    for (const RaidPassReward& reward : PromotionPacksContentFormat::BattleItemsOf(items))
        shown += format("{0} {1};", reward.reward, reward.value);
    // The combo of 3 adds to the 5 single toxic ones, which gives 8, and brings 3 of the other two
    // boosts. The timed combo is counted apart, with 2 of each kind.
    EXPECT_EQ(shown, "Explosive 3;Penetrating 3;Toxic_Time 2;Explosive_Time 2;Penetrating_Time 2;Toxic 8;");
}

// --- The older offers -------------------------------------------------------------------------------------

TEST_F(OffersOnMap, segmentsTellWhoASaleIsFor) {
    // The player in all six lines has paid 5, lives in the US and last played four days ago. A
    // country after ALL is shut out, the end of the range is already outside it, 5 days away are
    // more than his 4, and a line without its last field isn't valid.
    ServerConfigManager::SetServerTime(Date(2024, 6, 10));
    User().purchasedmoney = 5;
    Game().features.lastplayinglocaltime = Date(2024, 6, 6).ticks();
    Game().features.countryAutoDetect = "US";
    const std::pair<const char*, bool> lines[] = {
        {"1/6/2024;30/6/2024;2;1;ALL;ALL,VN;PAID;NO;3;_b", true},
        {"1/6/2024;30/6/2024;2;1;ALL;ALL,VN,US;PAID;NO;3;_b", false},
        {"1/6/2024;10/6/2024;2;1;ALL;US;PAID;NO;3;_b", false},
        {"1/6/2024;30/6/2024;2;1;ALL;US;FREE;NO;3;_b", false},
        {"1/6/2024;30/6/2024;2;1;ALL;US;;NO;5;_b", false},
        {"1/6/2024;30/6/2024;2;1;ALL;ALL;PAID;NO;3", false}};
    for (const auto& [line, isValid] : lines)
        EXPECT_EQ(MonkeyEventSegment(line).IsSegmentValid(), isValid) << line;
    EXPECT_EQ(MonkeyEventSegment("1/6/2024;2/6/2024;2;1;;;;;;event_default").suffix_bundle, "");
    // A date that can't be read throws, so a mistyped line isn't taken for a sale that is merely
    // over.
    EXPECT_THROW(MonkeyEventSegment("June;2/6/2024;2;1;;;;;;"), FormatError);

    User().purchasedmoney = 0;
    // The two sides of the limit: a player who hasn't paid sees the pack from the 24th full hour
    // on, not at 23.
    for (const int hours : {23, 24}) {
        PlayerPrefs::SetLong("FirstStartTime", engine::clock().now().addHours(-hours).ticks());
        EXPECT_EQ(SpecialCondition::IsShowPackForUnpaidUser(12), hours == 24);
    }
    SpecialPopupSignal signal;
    signal.popupIndex = 2;
    EXPECT_EQ(signal.GetCountryCode4Popup(), "PopupImage2.qvobj");
}

TEST(OfferRules, readTheirTexts) {
    const CampaignLTVRule rules(
        R"({"root": [{"src": "a", "cpnId": "1", "cpnNa": "spring", "evt": "one", "timelife": 3}, {"src": "a", "evt": "any"}]})");
    // The id 9 doesn't fit the first rule, but the campaign's name contains "spring", and that is
    // enough.
    EXPECT_EQ(rules.GetIngameEventName("a", "9", "big spring sale")->timelifeInHour, 3);
    // With neither id nor name fitting, the rule that has none of them takes over, though just for
    // its own source: "b" finds nothing.
    EXPECT_EQ(rules.GetIngameEventName("a", "9", "autumn")->ToStr(), "( a ;  + any )");
    EXPECT_FALSE(rules.GetIngameEventName("b", "1", "spring"));
    // Broken text leaves an empty set of rules and doesn't throw.
    EXPECT_EQ(CampaignLTVRule("{").ToStr(), "nullorempty");

    const SpecialPopupRules popup(Json::parse(
        R"({"BANNER_XYWH": "1;2;3;4", "DES_STRING_XYWH": "1;2;3", "DES_STRING_COLOR": "#FF0000"})"));
    EXPECT_EQ(popup.bannerInfo, (std::array{1, 2, 3, 4}));
    // Four numbers are needed; with three the whole field counts as absent, and the others are
    // still read.
    EXPECT_FALSE(popup.desStringInfo);
    EXPECT_EQ(popup.desStringColor, (Color{1, 0, 0}));
}

TEST_F(OffersOnMap, theMapNotesAStarterRequestAtMostTwiceAMinute) {
    ControlMapView& map = *ControlMapView::instance();
    // Far enough in the past that the first request can't come too early.
    map.lasttimepromoopen = -100;
    // The waits add up: a request at once is noted, one after 10 seconds isn't, and one after 31
    // is. The refused request must not move the noted time, or the last would be just 21 seconds
    // after it.
    for (const auto& [passed, isNoted] : {std::pair{0.f, true}, {10.f, false}, {21.f, true}}) {
        Wait(passed);
        map.TryOpenPromoPackDialog(RecommendPackMng::TYPE::STARTER, 0, -1, POPUP_NAME::STARTERPACK);
        // No frame passes between the request and this line, so a request noted just now has
        // exactly the current time.
        EXPECT_EQ(map.lasttimepromoopen == engine::clock().realTime(), isNoted);
    }
}

}  // namespace
