/*
 * Plays through the weapon shop as a user would, with taps on real widgets and frames in between,
 * and checks what is then owned, worn and paid. The fixture builds the game system, the texts, the
 * views and the shop's pools, and settles on the world map. Open() shows a gun's skins and stores
 * the view that TouchPrimary() and Primary() work on, so it comes first unless a test sets that
 * view itself. Several tests change the sale records in place to reach a case. The last two tests
 * need no shop: they check the list of skin effects and the parsing of UI actions.
 */
#include <gtest/gtest.h>

#include <utility>
#include "data/economy/Purchases.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "flow/unlock/SkinFlows.h"
#include "meta/weapons/collection/SkinCollectionItem.h"
#include "tests/core/GameSystem.h"
#include "tests/screens/ShopPools.h"
#include "tests/support/ErrorWatch.h"
#include "tests/ui/Widgets.h"
#include "ui/framework/ViewManager.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/events/EventStatics.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/PopupEquipped.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/StarDisplayCtrl.h"
#include "meta/weapons/TechSlotDisplay.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/collection/PopupSkillSet.h"
#include "meta/weapons/collection/SkillSetButton.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "meta/weapons/collection/SkinCollectionView.h"
#include "meta/weapons/skins/GunSkinItemCtrl.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "meta/weapons/skins/PopupReceiveWeaponItem.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "skills/SkillManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"
#include "ui/widgets/badges/FeatureNews.h"

namespace {

using namespace QProject;

/// A player in the weapon shop, who has the pistol and 1000 gold.
class SkinShop : public testing::Test {
protected:
    // kSecond is a number of frames. kRifle is a gun's id; the others are skin indexes, kRust and
    // kMeteors of the AK47 and kFree of the M1911.
    static constexpr int kSecond = 60, kRifle = 10, kRust = 1, kMeteors = 2, kFree = 7;

    // Declared ahead of the session, so it is built earlier and destroyed later and spans the
    // session's whole life.
    ErrorWatch errors;
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<WeaponSkinView> skins;

    SkinShop() {
        User().payMoney = 1000;
        create("Texts")->add<ResourceStringController>();
        game->SetLanguage(Language::English);
        create("Views")->add<Wrenkit::UI::ViewManager>();
        const Handle<SceneObject> director = create("GameDirector");
        const Handle<GUIManager> screens = director->add<GUIManager>();
        screens->AtlasGunShop = load<SpriteAtlas>("UAtlas/AtlasGunShop");
        const Handle<GameDirector> parts = director->add<GameDirector>();
        parts->_guiManager = screens;
        // The pools have to be in place before the map state is set below, after which screens may
        // be opened.
        AddShopPools(*parts);
        session.frames(3);
        GameDirector::SetState(CoreGameState::WorldMap);
        game->SetGameCurState(GameState::GAME_STATE_MAP);
        game->state.gameNextState = GameState::GAME_STATE_MAP;
        session.frames(kSecond);
    }

    // The view is fetched only after a second of frames; until then the member is empty or holds
    // the view of an earlier call.
    void Open(const std::string& gun, int skin) {
        WeaponSkinView::InitListGunSkins(gun, skin);
        session.frames(kSecond);
        skins = WeaponSkinView::Instance();
    }
    void OwnRifle() { game->guns.InventoryUpdate(kRifle, 1, true); }
    // The middle of the widget's box goes from local to world to screen coordinates, so the tap
    // takes the same way as a finger and can be caught by whatever lies on top. The two seconds
    // let screens open or close. A failed ASSERT_TRUE leaves only this helper; the test that
    // called it goes on.
    void Touch(const Handle<SceneObject>& widget) {
        ASSERT_TRUE(widget && widget->isActive());
        const Vector2 middle = widget->box()->rect().center();
        const Vector3 place = widget->toWorld({middle.x, middle.y, 0});
        tapAt(session, canvases().toScreen({place.x, place.y}));
        session.frames(2 * kSecond);
    }
    void TouchPrimary() { Touch(skins->_btnBuyPrimary->object()); }
    std::string Primary() const { return skins->_btnBuyPrimary->_mainLbl->text(); }
    // The record is shared with the tables, so a change made through it is what the shop reads
    // next.
    static Shared<SkinForSaleRecord> Sale(int skin) {
        return Tables().configSkinForSale()->GetRecordByPicName("AK47", skin);
    }
    // The screen takes its items from UIState, so they are stored there before the view is shown.
    static void Present(List<std::pair<std::string, int>> items) {
        *GUIManager::UIState()->PopupReceiveWeaponData = {std::move(items), true};
        GUIManager::ShowView("Screen_ReceiveWeaponView");
    }
};

TEST_F(SkinShop, everySkinThatCostsGoldIsListedForItsGun) {
    int guns = 0;
    std::string last;
    for (const auto& sale : List(Tables().configSkinForSale()->records)) {
        // Only group "A" counts, and in it only the skins that are paid for in gold.
        if (sale->group != "A" || PriceType(sale->pricetype) != PriceType::PriceTypePay) continue;
        const std::string key = SkinKey(sale->picName, sale->skinIndex);
        EXPECT_TRUE(Tables().configItem()->GetConfigByName(sale->picName)) << key;
        EXPECT_TRUE(game->skins.ShowInGunShop(key)) << key;
        EXPECT_FALSE(game->skins.isOwnedGunSkin(key)) << key;
        game->skins.UnlockGunSkinOnly(sale->picName, sale->skinIndex, false);
        EXPECT_TRUE(game->skins.isOwnedGunSkin(key)) << key;
        // The exchange stores the current name and returns the one before, so a gun is counted
        // whenever the name changes: AK47, AK47, M1911 adds 1, 0 and 1. The records of a gun must
        // lie together for the count to be right.
        guns += std::exchange(last, sale->picName) != sale->picName;
    }
    EXPECT_GE(guns, 11);
}

TEST_F(SkinShop, aSkinIsLookedAtBoughtWornAndSeenInItsCollectionByTouch) {
    OwnRifle();
    Open("AK47", 0);
    EXPECT_EQ(Primary(), "WORN");
    // While no skin but the plain one is owned, the cells follow the skin indexes, so cell 2 shows
    // kMeteors. Once bought, it moves up to cell 1 and kRust slips to cell 2.
    Touch(skins->_gunSkinItems[2]->object());
    ASSERT_EQ(skins->SkinIndex(), kMeteors);
    EXPECT_TRUE(skins->_skinPic->sprite());
    EXPECT_EQ(skins->_skinProperties->text().find('{'), std::string::npos) << "its numbers are filled in";
    TouchPrimary();
    Touch(QMessageBox::instance()->object().findDeep("BtnYes"));
    EXPECT_EQ(User().payMoney, 1000 - 110);

    ASSERT_TRUE(PopupReceiveWeapon::Instance());
    // Equipping does two things at once: it closes the popup of the received skin and makes that
    // skin the worn one.
    Touch(PopupReceiveWeapon::Instance()->_bigItem->_btnEquip->object());
    EXPECT_FALSE(PopupReceiveWeapon::Instance() || RewardReceivedManager::IsShowing());
    EXPECT_EQ(GunSkinManager::GetCurSkinIndex(kRifle), kMeteors);
    EXPECT_EQ(skins->_gunSkinItems[1]->_skinId, kMeteors) << "owned ones come first";
    EXPECT_EQ(Primary(), "WORN");

    // Each cell stands for the skin that it shows, in the new order too.
    Touch(skins->_gunSkinItems[2]->object());
    EXPECT_EQ(skins->SkinIndex(), kRust);

    Touch(skins->QV2TutorialNode->object());
    // The collections are sorted with the fullest at the front, so the single skin bought above
    // puts its collection first, with a count of 1.
    const Handle<SkinCollectionItem> fullest = SkinCollectionView::Instance()->ListSkinCombo.first();
    EXPECT_EQ(fullest->CountActivated, 1);
    EXPECT_TRUE(fullest->ListSkinItem.first()->Activated->isActive());
    // A touch on a skin in the collection leads back to the shop with that skin chosen.
    Touch(fullest->ListSkinItem.first()->object());
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WeaponShopView"));
    EXPECT_EQ(skins->SkinIndex(), kMeteors);
}

TEST_F(SkinShop, theChoiceOutlastsARedrawAndTheAnswerIsForTheSkinThatWasAskedAbout) {
    OwnRifle();
    Open("AK47", 0);
    skins->NextSkin();
    WeaponShopView::Instance()->Refresh();
    ASSERT_EQ(skins->SkinIndex(), kRust);
    // The question is asked about kRust, and the choice moves on to kMeteors while it is open. The
    // answer must still buy kRust, for 90 and not for the 110 that kMeteors costs.
    skins->BuySkin();
    skins->NextSkin();
    QMessageBox::instance()->OnBtnYes();
    EXPECT_TRUE(game->skins.isOwnedGunSkin("AK47", kRust));
    EXPECT_FALSE(game->skins.isOwnedGunSkin("AK47", kMeteors));
    EXPECT_EQ(User().payMoney, 1000 - 90) << "the reduced price";
}

TEST_F(SkinShop, whoCannotPayIsOfferedGoldAndGetsNothing) {
    OwnRifle();
    // One less than the 90 that the skin costs.
    User().payMoney = 89;
    Open("AK47", kRust);
    TouchPrimary();
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_QuickBuyResourceView"));
    // Calls the step behind the "yes" directly, without the question, to show that the money is
    // checked there as well and not only when the button is pressed.
    skins->BuySkinYes(skins->_skinForSaleRecord);
    EXPECT_FALSE(game->skins.isOwnedGunSkin("AK47", kRust));
    EXPECT_EQ(User().payMoney, 89);
}

TEST_F(SkinShop, theButtonFollowsTheWayToTheSkin) {
    OwnRifle();
    Open("AK47", kRust);
    // Each row sets a way to get the skin and names the text and the state that the primary button
    // must then have.
    const struct {
        PriceType way;
        const char* text;
        bool isInteractable;
    } cases[] = {{PriceType::PriceTypeGame, "BUY", true},
                 {PriceType::PriceCanNotBuy, "COMING SOON", false},
                 {PriceType::PriceIAP, "COMING SOON", false},
                 {PriceType::ELO_WheelOfFortune, "GO TO THE EVENT", false},
                 {PriceType::Season_Pass, "EXCLUSIVE SEASON PASS REWARD", true},
                 {PriceType::RovivuKill, "CLAIM", false}};
    for (const auto& one : cases) {
        Sale(kRust)->pricetype = int(one.way);
        // The view does not watch the record, so it is told to read the changed way again.
        skins->Refresh();
        EXPECT_EQ(Primary(), one.text);
        EXPECT_EQ(skins->_btnBuyPrimary->_button->interactable, one.isInteractable) << one.text;
    }
    EXPECT_TRUE(skins->_btnBuySecondary->_mainLbl->text().ends_with(": 120"));
    // The loop ends on RovivuKill, and the rest of the test stays with it. The record's price is
    // now a number of kills: while they are missing BuySkin() gives nothing, and once they are
    // reached the skin is handed over without taking gold.
    skins->BuySkin();
    EXPECT_FALSE(game->skins.isOwnedGunSkin("AK47", kRust));
    Sale(kRust)->price = 0;  // as many kills as the player has
    skins->Refresh();
    EXPECT_TRUE(skins->notiDot->isActive());
    TouchPrimary();
    EXPECT_TRUE(game->skins.isOwnedGunSkin("AK47", kRust));
    EXPECT_EQ(User().payMoney, 1000);
}

TEST_F(SkinShop, aSkinForTimeWaitsForThatTimeAndCostsNothing) {
    OwnRifle();
    // Set before Open(), so that the view comes up with this way already in force.
    Sale(kRust)->pricetype = int(PriceType::TimePlayed);
    Sale(kRust)->price = 1;
    Open("AK47", kRust);
    TouchPrimary();
    EXPECT_FALSE(game->skins.isOwnedGunSkin("AK47", kRust));
    Sale(kRust)->price = 0;  // as long as the player has carried it
    // No Refresh() stands between the change and the touch: the press itself reads the record's
    // price again.
    TouchPrimary();
    EXPECT_TRUE(game->skins.isOwnedGunSkin("AK47", kRust));
    EXPECT_EQ(User().payMoney, 1000);
}

TEST_F(SkinShop, aCompleteCollectionPromisesNothing) {
    OwnRifle();
    game->skins.UnlockGunSkinOnly("AK47", kRust, false);
    // The check runs after the skin is unlocked, and although the collection is now complete it
    // must not announce any news.
    SkinCollectionController::CheckCompletedSkinCollection();
    EXPECT_FALSE(FeatureNews::OfSkinCollections());
    Open("AK47", 0);
    Touch(skins->QV2TutorialNode->object());
    const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
    const Handle<SkinCollectionItem> complete = view->ListSkinCombo.first();
    // The complete collection counts as enabled, yet it shows no claim button, no total and no
    // bonus labels.
    EXPECT_EQ(complete->myState, SkinCollectionItem::MyState::Enable);
    EXPECT_FALSE(complete->BtnClaim->object().isActive() || view->TotalVal->object().isActive());
    for (const Handle<Label>& bonus : complete->Values) EXPECT_FALSE(bonus->object().isActive());
}

TEST_F(SkinShop, aSkinOfAnotherGunOffersTheGunFirst) {
    const int price = Tables().configItem()->GetConfigByID(kRifle)->price;
    // A gun is paid from GameMoney(), not from the gold in payMoney. With 5 more than the price,
    // exactly 5 must be left.
    User().GameMoney() = price + 5;
    Open("AK47", kMeteors);
    TouchPrimary();
    QMessageBox::instance()->OnBtnYes();
    EXPECT_TRUE(game->guns.CheckHaveGun(kRifle));
    EXPECT_EQ(User().GameMoney(), 5);
    // The answer bought the gun alone, so the button now offers the skin that was asked for.
    EXPECT_EQ(Primary(), "BUY");
}

TEST_F(SkinShop, wearingASkinMakesItsGunTheFirst) {
    OwnRifle();
    const int pistol = game->purchases.GetGunID("M1911");
    // The rifle starts in the second slot. Wearing its skin has to swap the two guns, not put the
    // rifle over the pistol and lose it.
    game->guns.EquipedItems(0, pistol);
    game->guns.EquipedItems(1, kRifle);
    game->skins.UnlockGunSkinOnly("AK47", kRust, false);
    Open("AK47", kRust);
    TouchPrimary();
    EXPECT_EQ(GunSkinManager::GetCurSkinIndex(kRifle), kRust);
    EXPECT_EQ(User().EquipedItems().get(0), kRifle);
    EXPECT_EQ(User().EquipedItems().get(1), pistol);
}

TEST_F(SkinShop, aFreeSkinIsHiddenUntilItsMissionAndMarkedOnce) {
    Open("M1911", 0);
    // One step for each cell, so that the choice goes through the whole list and a hidden skin
    // would turn up.
    for (int i = 0; i < skins->_gunSkinItems.size(); ++i) {
        skins->NextSkin();
        EXPECT_NE(skins->SkinIndex(), kFree);
    }
    // The second click must not add a second entry, and kRust is not a free skin, so it adds none.
    // An entry is the gun, '_', the skin index and a closing '|'.
    for (int i = 0; i < 2; ++i) WeaponSkinView::ClickOnWeaponSkin("M1911", kFree);
    WeaponSkinView::ClickOnWeaponSkin("AK47", kRust);
    EXPECT_EQ(PlayerPrefs::GetString("key_data_clicked_free_weaponskin"), "M1911_7|");
    WeaponSkinView::ResetWeaponSkinClicked();
    EXPECT_FALSE(WeaponSkinView::IsClickedWeaponSkin("M1911", kFree));
}

TEST_F(SkinShop, theTutorialOfAFreeSkinLeadsToItsCell) {
    Tutorials::areOn() = true;
    Tables().ConfigFreeSkin()->records.first()->Mission =
        3;  // before the other features introduce themselves
    const auto flow = world().first<ClaimFreeSkinFlow>();
    // Two battles stay below the mission of 3: the flow already knows its next skin but has not
    // started its tutorial. Three more battles make five, and it starts.
    User().BattleCompletedVal().Add(2);
    session.frames(3);
    EXPECT_FALSE(ClaimFreeSkinFlow::DicTutorialGetFreeSkin->get("M1911_7"));
    ASSERT_TRUE(flow->nextFreeSkin);
    User().BattleCompletedVal().Add(3);
    session.frames(2 * kSecond);
    EXPECT_TRUE(ClaimFreeSkinFlow::DicTutorialGetFreeSkin->get("M1911_7"));
    Touch(flow->object().component<ControlPointMap2DCtrl>()->pic->object());
    // The map's button opened the shop here instead of Open(), so the view has to be fetched by
    // hand.
    skins = WeaponSkinView::Instance();
    ASSERT_TRUE(skins);
    ASSERT_EQ(skins->SkinIndex(), kFree);
    // The cell is looked up by its skin, because its place depends on which skins are owned.
    Touch((*skins->_gunSkinItems.find([](const auto& cell) { return cell->_skinId == kFree; }))->object());
    // An empty stream name means that no tutorial is running any more, so the list can be scrolled
    // again.
    EXPECT_EQ(QuickTutorial::currentStream(), "");
    EXPECT_TRUE(skins->ScrollRectRef->isEnabled() && skins->_btnBuyPrimary->_ads->isActive());
}

TEST_F(SkinShop, theHandLeavesTheGunsOnceThePlayerCanDoNoMore) {
    // Without money the player can buy no gun, and what remains is to be pointed at the upgrade.
    User().GameMoney() = 0;
    Open("AK47", 0);
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    shop->LetHandsJump(true);
    skins->HandTargetBuyGun();
    // The object's own flag is read, so a hidden parent cannot make the hand look switched off.
    EXPECT_TRUE(skins->TutorialHand()->object().isActiveSelf()) << "no hand has pointed at the upgrade yet";
    shop->HandTargetUpgrade();
    skins->HandTargetBuyGun();
    EXPECT_FALSE(skins->TutorialHand()->object().isActiveSelf());
}

TEST_F(SkinShop, thePromotionsStarsShineUpToTheGunsLevelAndOnlyShowWithAPromotion) {
    Open("AK47", 0);
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    EXPECT_FALSE(shop->_promoteGroup->isActiveSelf());
    // At level 4 the stars 0 to 3 are uncovered and 4 to 9 stay covered. The tech slots follow the
    // same level: the one at star 3 is open, the one at star 6 is not.
    shop->_stars->RefreshAtLevel(kRifle, 4);
    const List<Handle<SceneObject>> stars = shop->_stars->_starRoot->children();
    ASSERT_EQ(stars.size(), 10);
    for (int i = 0; i < stars.size(); ++i)
        EXPECT_EQ(stars[i]->component<StarDisplayItemCtrl>()->_cover->isActiveSelf(), i >= 4) << i;
    EXPECT_TRUE(stars[3]->find("Star/techslot")->component<TechSlotDisplay>()->IsUnlock());
    EXPECT_FALSE(stars[6]->find("Star/techslot")->component<TechSlotDisplay>()->IsUnlock());
}

TEST_F(SkinShop, theTutorialOfAGunsSkinLeadsFromTheMapToItsCollection) {
    Tutorials::areOn() = true;
    OwnRifle();
    // With zero kills asked for, the skin can be claimed at once, so the tutorial can run to its
    // end without gold or a battle.
    Sale(kRust)->pricetype = int(PriceType::RovivuKill);
    Sale(kRust)->price = 0;
    const auto flow = world().first<SkinCollectionFlow>();
    // Pushed by hand, so the test does not depend on what would otherwise start this tutorial.
    QuickTutorial::Push(flow->SetupTutorialUnlockSkinFirst("AK47"), TutorialPriority::SkinCollection);
    session.frames(10 * kSecond);
    Touch(QuickTutorial::Instance()->btnNextMessage->object());
    Touch(flow->object().component<ControlPointMap2DCtrl>()->pic->object());
    skins = WeaponSkinView::Instance();
    ASSERT_TRUE(skins);
    Touch(skins->_gunSkinItems[1]->object());
    TouchPrimary();
    EXPECT_EQ(GunSkinManager::GetCurSkinIndex(kRifle), kRust) << "it is worn without a popup";
    Touch(skins->QV2TutorialNode->object());
    EXPECT_TRUE(SkinCollectionView::Instance());
}

TEST_F(SkinShop, aNewGunTakesAFullSlotAndItsScreenClosesWithTheChoice) {
    OwnRifle();
    // Both slots are filled, so the new gun finds no free one and the player must choose which gun
    // gives way.
    for (const int slot : {0, 1}) game->guns.EquipedItems(slot, game->purchases.GetGunID("M1911"));
    Present({{"AK47", 0}});
    session.frames(2 * kSecond);
    Touch(PopupReceiveWeapon::Instance()->_bigItem->_btnEquip->object());
    // The receiving screen has to stay open behind the question. It closes only with the choice,
    // and "Second" stands for slot 1.
    ASSERT_TRUE(PopupReceiveWeapon::Instance());
    Touch(world().first<PopupEquipped>()->object().findDeep("Second")->find("Change"));
    EXPECT_FALSE(world().first<PopupEquipped>());
    EXPECT_EQ(User().EquipedItems().get(1), kRifle);
    EXPECT_FALSE(PopupReceiveWeapon::Instance());
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(SkinShop, anAdHeadsTheCollectionsWhileThereIsOne) {
    constexpr float kAdWithGap = 142;
    OwnRifle();
    Open("AK47", 0);
    Touch(skins->QV2TutorialNode->object());
    const Handle<SkinCollectionView> view = SkinCollectionView::Instance();
    const SceneObject& first = view->ListSkinCombo.first()->object();
    // Measured while no ad is shown. Positions fall towards the bottom, so the difference is how
    // far the list was pushed down.
    const float before = first.localPosition().y;
    // The ad comes first and then goes, which shows that the list also moves back to where it was.
    for (const bool hasAd : {true, false}) {
        view->NativeAdsDisplay->IsInvisible.set(!hasAd);
        session.frames(3);
        EXPECT_EQ(before - first.localPosition().y, hasAd ? kAdWithGap : 0);
    }
}

TEST_F(SkinShop, aCollectionIsCompleteOnlyWithItsGuns) {
    // The skin is owned but its gun is not, so the collection does not count as complete until
    // OwnRifle().
    game->skins.UnlockGunSkinOnly("AK47", kRust, false);
    EXPECT_FALSE(SkinCollectionController::HaveCompletedSkinCollection());
    OwnRifle();
    EXPECT_TRUE(SkinCollectionController::HaveCompletedSkinCollection());
    // The list is cut at '|'. Parts that are no number, or blank like the one after the last '|',
    // neither throw nor spoil the sum.
    EXPECT_FLOAT_EQ(SkinCollectionController::GetTotalBonus("1|x|0|99|"), 0.05f);
    // A complete collection adds nothing to the total by itself.
    EXPECT_EQ(SkinCollectionController::TotalBonus(), 0);
}

TEST_F(SkinShop, aSetOpensWithItsThirdSkin) {
    constexpr DamageType kSkill = DamageType::MeteorRain;
    // One skill is spread over three skins of two guns, so the count has to reach beyond the gun
    // that is open. Two skins unlocked give 2/3, and the pistol's skin makes it 3/3 in another
    // colour.
    SkillManager::sets().gunSkillSet.set("AK47", {{kRust, kSkill}, {kMeteors, kSkill}});
    SkillManager::sets().gunSkillSet.set("M1911", {{kFree, kSkill}});
    for (const int skin : {kRust, kMeteors}) game->skins.UnlockGunSkinOnly("AK47", skin, false);
    Open("AK47", kRust);
    const Handle<SkillSetButton> badge = skins->_btnSkillSet;
    EXPECT_EQ(badge->amountTxt->text(), "<color=#FFFFFF>2</color>/3");
    game->skins.UnlockGunSkinOnly("M1911", kFree, false);
    skins->Refresh();
    EXPECT_EQ(badge->amountTxt->text(), "<color=#FBB42B>3</color>/3");
    // Skin 0 is in no set, so its badge is hidden.
    badge->Check("AK47", 0);
    EXPECT_FALSE(badge->object().isActiveSelf());
    // The text is read in pairs of a number of skins and a text's id: 3 with 5178, then 5 with
    // 3005. A number left without its partner makes the whole description empty.
    EXPECT_EQ(PopupSkillSet::DescriptionOf("3;5178;5;3005"),
              "<b><color=#E9D869>(3) </color></b>Notice\n<b><color=#E9D869>(5) </color></b>Confirm");
    EXPECT_EQ(PopupSkillSet::DescriptionOf("3;5178;5"), "");
}

TEST(SkinEffectList, namesTheSkinInWhoseBundleAnEffectLies) {
    Session session;
    // Answered from the list that is loaded by default. The list loaded next has no bullet
    // effects, so the same question gives an empty string further down.
    EXPECT_EQ(EventStatics::BulletEffectInfo("Sound Breaker", 2), "Effects/EF_Bullet_SoundBreaker_Skin_2");
    // Two kinds of list are mixed here. For the light and the body effects an entry's place is the
    // skin's number; for the flame and trail bullets the entries are themselves skin numbers,
    // written as a number or as text.
    EventStatics::DoLoadAffectResourceConfig(R"({
        "MATERIAL_PATHINFOS": [], "CUBE_BULLET_INFOS": [], "CIFI_EFFECT_INFOS": [], "RING_MATERIAL_INFOS": [],
        "BULLET_EFFECT_INFOS": [], "FLAME_BULLET_INFOS": [{"key": "Blaster", "value": [3]}],
        "TRAIL_BULLET_INFOS": [{"key": "AC12", "value": [5, "6"]}],
        "SOUNDBREAKER_LIGHT": [{"key": "Sound Breaker", "value": ["empty", "A/Ray;1:2:3"]}],
        "BODY_EFFECT_INFOS": [{"key": "MGL", "value": ["Plain", "empty", "Guns/{0}/Snow;2&MGL"]}]})");
    // An asset is matched by the last part of its path: "Ray" comes from "A/Ray;1:2:3" at place 1.
    // The two trail entries differ: a letter after the number 5 gives no skin, while a letter
    // after the text "6" still gives AC12_6.
    const std::pair<const char*, const char*> cases[] = {{"MyTrail_AC12_5", "AC12_5"},
                                                         {"MyTrail_AC12_5b", ""},
                                                         {"MyTrail_AC12_6c", "AC12_6"},
                                                         {"EF_Blaster_3", ""},
                                                         {"Ray", "Sound Breaker_1"},
                                                         {"Snow;2", "MGL_2"},
                                                         {"Plain", ""}};
    for (const auto& [asset, skin] : cases) EXPECT_EQ(EventStatics::skinEffectDataInfo(asset), skin) << asset;
    EXPECT_TRUE(EventStatics::FlameBulletInfo("Blaster", 3));
    // {0} is filled with MGL and the part from '&' on is dropped, while ";2" stays in the path.
    EXPECT_EQ(EventStatics::BodyEffectInfo("MGL", 2), "Guns/MGL/Snow;2");
    EXPECT_EQ(EventStatics::BulletEffectInfo("Sound Breaker", 2), "");
    // A list without its sections throws and leaves the loaded one in force, as the next line
    // shows.
    EXPECT_ANY_THROW(EventStatics::DoLoadAffectResourceConfig("{}"));
    EXPECT_TRUE(EventStatics::TrailBulletInfo("AC12", 6));
}

TEST(ActionPayloads, areReadFromTheirQueryInAnyLetterCase) {
    // Only the letter case may differ from the action's name, and nothing has to follow the '?'. A
    // name that the event does not accept throws.
    EXPECT_EQ(WeaponShopUIActionEvent("upgraderank?").ActionType, WeaponShopUIAction::UpgradeRank);
    EXPECT_EQ(MedalSystemUIActionEvent("RefrestMedal?index=3").ActionType, MedalSystemUIAction::RefrestMedal);
    EXPECT_ANY_THROW(GunSkinsUIActionEvent("GloveClick?index=3"));
}

}  // namespace
