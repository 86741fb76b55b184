/*
 * Drives the weapon shop through its click handlers and compares the player's money, guns, slots
 * and levels, and the labels of the shop, with what should follow. The fixture sets up pools and
 * money first; a test then changes the player's data, opens the shop and clicks. A purchase waits
 * for a message box, which a helper confirms, so data can change between question and answer.
 * Labels and scrolling need frames to settle, which is why tests let time pass before they read
 * them. The last tests enter from other places, such as the popup that suggests more power and the
 * mission screen.
 */
#include "meta/weapons/WeaponShopView.h"

#include "config/ConfigManager.h"
#include "config/progression/ConfigRankUp.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GameState.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/ShopSaleCtrl.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/WeaponToolTip.h"
#include "meta/weapons/skins/GunSkinItemCtrl.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "tests/screens/GameScreens.h"
#include "tests/screens/ShopPools.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/UIState.h"

namespace QProject {
namespace {

class WeaponShopTest : public GameScreens {
protected:
    // These are ids, not places in the list: index 0 holds the gun with id 2.
    static constexpr int kPistol = 2, kSteady = 1,
                         kLast = 25;  // the first two guns in the list, and the last
    static constexpr int kCash = 10'000'000;

    WeaponShopTest() {
        AddShopPools(*GameDirector::Instance());
        user.GameMoney() = kCash;
        user.payMoney = 500;
    }

    // The view is fetched anew after the frames have run, so a test that opens the shop several
    // times, as the loop over levels does, never works with the handle of an earlier showing.
    void Open(int gun) {
        GuiManager::ShowWeaponShop(gun);
        session.frames(3);
        shop = WeaponShopView::Instance();
        ASSERT_TRUE(shop);
    }
    // The assertion stops before the box is touched if none is open, which also proves that the
    // click before it did ask.
    void Yes() {
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        QMessageBox::instance()->OnBtnYes();
        session.frames(1);
    }
    bool Has(int gun) const { return user.Inventory().contains(gun); }
    // Brings the shared level to its cap, the number of guns times the upgrades per gun, so that
    // no level is left to buy. The guns must come first, because the cap is computed from the
    // inventory's size: 3 guns with 5 upgrades each would give 15.
    void OwnAllGuns() {
        for (const auto& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
            user.Inventory().set(gun->idItem, 1);
        }
        user.GunLevel() = user.Inventory().size() * GunSystem::Instance()->NumberGunUpgradeAvailablePerGun();
    }

    // A reference to the game's own data, so the shop sees what a test writes here. It is bound
    // before the constructor's body runs, which already writes through it.
    UserData& user = game->userData;
    Handle<WeaponShopView> shop;
};

TEST_F(WeaponShopTest, sellsTheGunThatItShowsForItsPrice) {
    Open(kSteady);
    // Taken before the purchase, so that the sum expected below doesn't depend on what the shop
    // shows afterwards.
    const int price = shop->CurItem()->price;
    shop->OnClickBuyByCash();
    EXPECT_EQ(user.GameMoney(), kCash) << "it asks first";
    Yes();
    EXPECT_EQ(user.GameMoney(), kCash - price);
    EXPECT_TRUE(Has(kSteady));
    EXPECT_EQ(shop->CurItem()->idItem, kSteady);
    EXPECT_FALSE(shop->_btnBuyPrimary->object().isActive());
    // Ten full clips come with the gun: a clip of 8, for instance, makes 80 bullets.
    EXPECT_EQ(user.ammoInventory.get(kSteady), shop->CurItem()->clipSize() * 10);

    // The gun is owned by now, so even a confirmed question must take nothing: the money stays one
    // price below the start, not two.
    shop->OnClickBuyByCash();  // as after an offer that held the gun, too
    Yes();
    EXPECT_EQ(user.GameMoney(), kCash - price);
}

TEST_F(WeaponShopTest, offersCashToWhoHasTooLittle) {
    user.GameMoney() = 100;
    Open(kSteady);
    shop->OnClickBuyByCash();
    session.frames(2);
    // With 100 in hand the question is skipped and the popup for more cash comes in its place, so
    // there is nothing to confirm here.
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_QuickBuyResourceView"));
    EXPECT_FALSE(Has(kSteady));
    EXPECT_EQ(user.GameMoney(), 100);
}

TEST_F(WeaponShopTest, aSaleEndsWithThePurchaseAndNotBefore) {
    user.idGunSale = kSteady;
    user.timeSaleEnd = QUtil::GetNumberOfSecondsFromMilestone() + 1000;
    Open(kSteady);
    ASSERT_TRUE(shop->IsActive());
    // The offer shows priceUnlock as the regular price, while priceSale is what the purchase takes
    // below.
    EXPECT_EQ(shop->_saleCtrl->_regularPrice->text(), std::to_string(shop->CurItem()->priceUnlock));
    shop->UnlockClick();
    user.payMoney = 0;  // spent elsewhere while the question stood there
    Yes();
    // The answer looks at the funds again: with 0 left no gun changes hands, and the sale must
    // stay open for another try.
    EXPECT_FALSE(Has(kSteady));
    EXPECT_EQ(user.idGunSale, kSteady);

    user.payMoney = 500;
    shop->UnlockClick();
    user.timeSaleEnd = 0;  // the time runs out while the player thinks
    Yes();
    // The offer made with the question holds even though the sale has run out by the time of the
    // answer: 500 falls by priceSale, and the purchase sets the gun on sale to 0.
    EXPECT_TRUE(Has(kSteady));
    EXPECT_EQ(user.payMoney, 500 - shop->CurItem()->priceSale);
    EXPECT_EQ(user.idGunSale, 0);
}

TEST_F(WeaponShopTest, anUpgradeIsForAllGunsAndEndsWithTheirNumber) {
    const GunSystem& guns = *GunSystem::Instance();
    Open(kPistol);
    // Read before the upgrade, because the call takes no level and answers for the current one;
    // afterwards it could name the price of the next.
    const int price = guns.GetGunUpgradePrice();
    shop->UpgradeEquipment();
    EXPECT_EQ(user.GunLevel(), 2);
    EXPECT_EQ(user.GameMoney(), kCash - price);
    EXPECT_EQ(shop->_progress->text(), guns.GetGunUpgradeProgress());
    // Caught right after the upgrade, while the label is still on its way to the new power. Read
    // after the thirty frames, it would be compared with itself.
    const std::string before = shop->_gunPower->text();
    session.frames(30);
    EXPECT_NE(shop->_gunPower->text(), before) << "the power counts up";

    // At the cap a further click must be free of charge, so the money still shows a single price
    // paid.
    user.GunLevel() = user.Inventory().size() * guns.NumberGunUpgradeAvailablePerGun();
    shop->UpgradeEquipment();
    EXPECT_EQ(user.GameMoney(), kCash - price);
}

TEST_F(WeaponShopTest, ranksFollowTheLastLevel) {
    OwnAllGuns();
    user.SetRankLevel(3);  // of a save from another phone, which has explained ranks already
    // Hides the fixture's smaller sum within this test; the check after the rank-up counts from
    // this one.
    constexpr int kCash = 100'000'000;
    user.GameMoney() = kCash;
    Open(kPistol);
    EXPECT_TRUE(shop->_toggleGroup->isActive());
    EXPECT_TRUE(shop->_btnUpgrade->object().isActive());
    EXPECT_EQ(user.RankLevel(), 3);

    EXPECT_FALSE(shop->_nextPower->object().isActive()) << "no level is left";
    // The label keeps its text while hidden, so the gain of a level can be held against the gain
    // of a rank once the toggle has switched over.
    const std::string gainOfLevel = shop->_nextPower->text();
    shop->OnClickToggleLevelRank();
    EXPECT_TRUE(shop->_nextPower->object().isActive());
    EXPECT_NE(shop->_nextPower->text(), gainOfLevel) << "what the next rank adds";
    // Asked before the click, since it answers for the next rank: once rank 4 is reached, that
    // would be another one.
    const int cost = GunSystem::Instance()->GetCost_UpgradeNextRank();
    EXPECT_GT(cost, 0);
    shop->OnClickUpgradeRank();
    EXPECT_EQ(user.RankLevel(), 4);
    EXPECT_EQ(user.GameMoney(), kCash - cost);
    EXPECT_TRUE(shop->_btnUpgradeRank->object().isActive());
    // After the toggle this label shows the rank alone, no longer the progress of the level.
    EXPECT_EQ(shop->_progress->text(), "4");
}

TEST_F(WeaponShopTest, equipsIntoEmptySlots) {
    user.Inventory().set(kSteady, 1);
    user.EquipedItems().set(0, kPistol);
    // A slot with 0 is empty. The gun must go there and leave the pistol in slot 0 alone, although
    // no slot is named in the call.
    user.EquipedItems().set(1, 0);
    Open(kSteady);
    EXPECT_FALSE(shop->IsCurrentWeaponEquipped());
    shop->EquipWeapon();
    EXPECT_EQ(user.EquipedItems().get(0), kPistol);
    EXPECT_EQ(user.EquipedItems().get(1), kSteady);
    EXPECT_TRUE(shop->IsCurrentWeaponEquipped());
}

TEST_F(WeaponShopTest, scrollsToTheChosenGun) {
    Open(kLast);
    session.frames(30);
    // The position runs from 1 at the top of the list to 0 at its end, so the last gun belongs to
    // 0 and the first to 1. The thirty frames let the scrolling come to rest.
    EXPECT_NEAR(shop->_scroll->verticalPosition(), 0, 0.01f);
    // Sends the click as an event whose text carries the place in the list, not the id of the gun.
    const auto click = [&](int index) {
        GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(
            WeaponShopUIAction::WeaponClick, "WeaponClick?index=" + std::to_string(index)));
        session.frames(30);
    };
    click(0);
    EXPECT_EQ(shop->CurItem()->idItem, kPistol);
    EXPECT_NEAR(shop->_scroll->verticalPosition(), 1, 0.01f);
    QMessageBox::Show(QMessageType::OKBtnOnly, "", "");
    click(3);
    EXPECT_EQ(shop->CurItem()->idItem, kPistol) << "a message covers the list";
}

TEST(WeaponShopStatistics, areReadFromTheLevelsText) {
    const auto row = Shared<UpgradeWeaponRecord>::make();
    const auto read = [&](const char* text, WeaponShopView::GunAttribute attribute) {
        row->progressShow = text;
        return WeaponShopView::GetItemStatsData(attribute, row);
    };
    using enum WeaponShopView::GunAttribute;
    // Semicolons part the attributes and colons the three numbers of one. Damage takes the first
    // group, 10, 5, 5, and the clip the second, 4, 0, 0; the rate finds no group here and falls
    // back to 1, 0, 0.
    EXPECT_EQ(read("10:5:5;4:0:0", Dmg), (List<int>{10, 5, 5}));
    EXPECT_EQ(read("10:5:5;4:0:0", ClipSize), (List<int>{4, 0, 0}));
    EXPECT_EQ(read("10:5:5;4:0:0", Rate), (List<int>{1, 0, 0}));
    // A group of two numbers is as good as none and gives the fallback. If a number in the middle
    // can't be read, the first one counts and the rest stay 0, so the 5 behind the x is lost.
    EXPECT_EQ(read("10:5", Dmg), (List<int>{1, 0, 0}));
    EXPECT_EQ(read("10:x:5", Dmg), (List<int>{10, 0, 0}));
    EXPECT_EQ(WeaponShopView::GetItemStatsData(Dmg, nullptr), (List<int>{1, 0, 0}));
}

TEST_F(WeaponShopTest, theLightOfABarRunsOverItsFilledPartOnly) {
    const Handle<WeaponStatsCtrl> bar = Put<WeaponStatsCtrl>("UI/Screen_WeaponShop/StatBar");
    bar->Init("DAMAGE", {2, 1, 7}, 0, 13, 0, 0);
    // The light comes and goes, so its greatest width is gathered over 120 frames, leaving out
    // those in which it is hidden and its scale means nothing.
    float widest = 0;
    for (int frame = 0; frame < 120; ++frame) {
        session.frame();
        const SceneObject& light = bar->_lightFx->object();
        if (light.isActive()) widest = std::max(widest, light.localScale().x);
    }
    EXPECT_FLOAT_EQ(widest, 0.2f);
}

TEST_F(WeaponShopTest, theBubbleOfThePowerFollowsTheSkin) {
    Open(kPistol);
    const Handle<WeaponSkinView> skins = WeaponSkinView::Instance();
    const auto isGuns = [&] { return shop->_powerToolTip->object().isActive(); };
    const auto isSkins = [&] { return skins->GunPWToolTip->object().isActive(); };
    // The call works as a switch: it opens the bubble of the gun, the change of skin hands over to
    // the bubble of the skin, and the second call closes whichever is open.
    shop->ShowGunPower();
    EXPECT_TRUE(isGuns() && !isSkins());
    skins->NextSkin();
    session.frames(2);
    EXPECT_TRUE(!isGuns() && isSkins());
    shop->ShowGunPower();
    EXPECT_FALSE(isGuns() || isSkins());
}

TEST_F(WeaponShopTest, tellsOfClipsAndStock) {
    Open(kPistol);
    user.ammoInventory = {{kPistol, 100}, {4, 5}};
    // First the clip, then the rest: of 100 bullets 8 are loaded and 92 remain, while 5 bullets
    // can't fill a clip of 50 and leave 0.
    EXPECT_EQ(shop->GetCurrentBulletText(kPistol, 8), "8/92");
    EXPECT_EQ(shop->GetCurrentBulletText(4, 50), "5/0");
    // This gun has no entry in the stock, so ten clips are assumed: 24 x 10 = 240, less the 24
    // loaded, leaves 216.
    EXPECT_EQ(shop->GetCurrentBulletText(kLast, 24), "24/216") << "a gun comes with ten clips";
}

TEST_F(WeaponShopTest, whoHasAllGunsIsShownTheNextLevelOrWithoutCashASkin) {
    for (const auto& gun : Tables().configItem()->GetAllConfig()) user.Inventory().set(gun->idItem, 1);
    user.GunLevel() = 1;
    user.EquipedItems().set(0, kPistol);
    // Enough for the next level, so the shop opens on the equipped pistol with no skin chosen.
    // Without money, below, the cheapest skin is chosen instead.
    user.GameMoney() = 1'000'000;
    PopupIncreasePower::GoShopToUpgradeWeapon();
    session.frames(5);
    EXPECT_EQ(WeaponShopView::Instance()->CurItem()->idItem, kPistol);
    EXPECT_EQ(WeaponSkinView::Instance()->SkinIndex(), 0);

    user.GameMoney() = 0;
    PopupIncreasePower::GoShopToUpgradeWeapon();
    session.frames(5);
    const WeaponSkinView& skins = *WeaponSkinView::Instance();
    // This is a place in the list of skins, so it must be turned into the id of its skin before
    // the two are compared.
    const int cell = skins.GetIndexCheapestSkin(WeaponShopView::Instance()->CurItem()->picName);
    EXPECT_EQ(skins.SkinIndex(), skins._gunSkinItems[cell]->_skinId);
}

TEST_F(WeaponShopTest, aSkinIsSuggestedOnlyForGunsThatHaveOneToBuy) {
    constexpr int kWithSkins = 1, kSkinsOfIt = 12;
    user.Inventory().clear();
    for (const auto& gun : Tables().configItem()->GetAllConfig()) {
        if (gun->idItem == kWithSkins ||
            Tables().configSkinForSale()->GetRecordsByPicName(gun->picName).empty())
            user.Inventory().set(gun->idItem, 1);
    }
    // With more than ten guns owned, a random pick that ignored the skins would hardly name the
    // same gun thirty times in a row.
    ASSERT_GT(user.Inventory().size(), 10);
    for (int i = 0; i < 30; ++i) EXPECT_EQ(PopupIncreasePower::GetRandomOwnedGunIDWithSkin(), kWithSkins);
    // Reads the button while the popup is open, then closes it and lets frames pass, so that the
    // next call starts with a fresh popup.
    const auto isOffered = [&] {
        GUIManager::ShowView("Popup_IncreasePowerView");
        session.frames(2);
        const bool isShown = world().first<PopupIncreasePower>()->btnBuySkin->isActiveSelf();
        GUIManager::BackHandle(ViewLayerType::Topmost);
        session.frames(2);
        return isShown;
    };
    EXPECT_TRUE(isOffered());
    const std::string gun = Tables().configItem()->GetConfigByID(kWithSkins)->picName;
    // With skins 1 to 12 unlocked the one gun that had something to sell has nothing left, and the
    // other owned guns never had, so the button must go.
    for (int skin = 1; skin <= kSkinsOfIt; ++skin)
        QSystem::instance()->skins.UnlockGunSkinOnly(gun, skin, true);
    EXPECT_FALSE(isOffered());
}

TEST_F(WeaponShopTest, theMissionScreenShowsTheSamePower) {
    for (int level = 1; level <= 4; ++level) {
        user.GunLevel() = level;
        Open(kPistol);
        // The power counts up in its label, so it is read after a second's worth of frames or so,
        // not at once.
        session.frames(60);
        const std::string power = shop->_gunPower->text();
        GUIManager::UIState()->UpdateMissionInfoData(MissionType::Normal, 1);
        GUIManager::ShowView("Screen_MissionInfoView");
        session.frames(60);
        // The label ends with the power inside a colour tag. The bracket in front belongs to the
        // comparison: with a power of 120 it keeps 1120 from passing.
        EXPECT_TRUE(MissionInfoView::instance()->currentPower->text().ends_with(">" + power + "</color>"))
            << power;
        // Leaves the mission screen and then the shop, so that each level starts from the same
        // place.
        for (int screen = 0; screen < 2; ++screen) {
            GUIManager::BackHandle(ViewLayerType::Main);
            session.frames(60);
        }
    }
}

}  // namespace
}  // namespace QProject
