/*
 * Buys and upgrades armour and drones through the armoury screens and checks the money, the labels
 * and what is saved. A test first wins missions to unlock the item, sets the exact money, opens
 * the shop and then touches its controls, with purchases confirmed in the message box. The drone
 * shop reads its figures from the upgrade row of the player's gun level, so level and row are set
 * before it opens.
 */
#include "battle/drones/DroneManager.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "data/MissionList.h"
#include "data/weapons/OwnedDrones.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/gear/ArmourCard.h"
#include "meta/weapons/gear/DroneShopView.h"
#include "meta/weapons/gear/DronesButton.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// What the player finds in the armoury besides guns.
class Gear : public BankGame {
protected:
    void OpenArmoury() {
        ClearTheMap();
        GuiManager::ShowWeaponShop();
        Wait(2);
    }
    void Yes() {
        // The assertion leaves only this helper, not the test that called it, but the test is
        // still marked as failed.
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        QMessageBox::instance()->OnBtnYes();
        Wait(1);
    }
};

TEST_F(Gear, theTenthVictoryBringsArmourAndALevelMakesItNew) {
    constexpr int kPrice = 13'900;
    WinUpTo(8);
    // Victory 9 alone brings no armour, which pins the gift to the tenth.
    Game().missions.RemoveMissionById(9);
    EXPECT_TRUE(User().armor.empty());
    Game().missions.RemoveMissionById(10);
    ASSERT_EQ(User().armor.size(), 1);
    InfoArmor& worn = User().armor.at(User().curArmor);
    EXPECT_EQ(worn.durability, 100);

    // The label rounds up: 12.4 is shown as 13.
    worn.durability = 12.4;
    // Exactly the price, so a balance of 0 shows that the upgrade was paid once. Level 2 holds 120
    // and starts full.
    User().GameMoney() = kPrice;
    OpenArmoury();
    const auto card = world().first<ArmourCard>();
    EXPECT_EQ(card->left->text(), "Level 1: 13/100");
    Touch(Handle<SceneObject>(card->upgrade->object()));
    Yes();
    EXPECT_EQ(User().GameMoney(), 0);
    EXPECT_EQ(card->left->text(), "Level 2: 120/120");
}

TEST_F(Gear, aDroneIsPaidOnceAndComesAlongAfterARestartToo) {
    const Shared<DroneConfig> watchdog = Tables().configDrone()->GetConfigByID(1);
    WinUpTo(38);
    OpenArmoury();
    const auto way = world().first<DronesButton>();
    EXPECT_FALSE(way->button->interactable);
    WinUpTo(39);
    // The button decides whether it can be pressed when it is enabled, so that is repeated by hand
    // after the new victory.
    way->enabled();
    // The 7 left over would show a second payment.
    User().GameMoney() = watchdog->price + 7;
    Touch(Handle<SceneObject>(way->object()));
    const auto shop = GUIManager::GetCurrentView().as<DroneShopView>();
    ASSERT_TRUE(shop);
    const Handle<SceneObject> use = shop->_btnEquip->object();
    // The same button buys and equips at first, then takes the drone off, then equips it again
    // without asking for money.
    Touch(use);
    Yes();
    EXPECT_EQ(User().GameMoney(), 7);
    EXPECT_EQ(User().equippedDrone, watchdog->idItem);
    Touch(use);
    EXPECT_EQ(User().equippedDrone, DroneManager::kNoDrone);
    Touch(use);
    Game().SaveGameLocal();

    KillAndRestart();
    EXPECT_EQ(User().equippedDrone, watchdog->idItem);
    EXPECT_TRUE(OwnedDrones::Has(*watchdog));
    EXPECT_EQ(User().GameMoney(), 7);
}

TEST_F(Gear, theDroneShopReadsTheBarsOfTheLevel) {
    User().GunLevel() = 2;
    // The figures are what is reached, what the next level adds and what remains: 3, 1 and 2 fill
    // 3/6 now and 4/6 after the upgrade. 5:0:0 has nothing left to gain, and the bar without
    // figures counts as full too.
    Tables().configUpgradeDrone()->GetConfigByIdLevel(1, 2)->progressShow = "3:1:2;5:0:0";
    ClearTheMap();
    DroneShopView::Open();
    Wait(3);
    const auto shop = GUIManager::GetCurrentView().as<DroneShopView>();
    EXPECT_NEAR(shop->_progressDmg->_base->fillAmount(), 3.0f / 6, 0.01f);
    EXPECT_NEAR(shop->_progressDmg->_upgradeFx->fillAmount(), 4.0f / 6, 0.01f);
    for (const auto& full : {shop->_progressDelayTime, shop->_progressDeployTime})
        EXPECT_TRUE(full->_max->object().isActive());
    Touch(shop->_droneItemHolder->child(1));
    EXPECT_EQ(shop->_droneName->text(), "Mastiff");

    const Shared<DroneConfig> first = Tables().configDrone()->GetConfigByID(1);
    EXPECT_EQ(DroneShopView::GetCur(*first, DroneShopView::ResourceType::Money), 10'000);
    EXPECT_EQ(DroneShopView::GetNext(*first, DroneShopView::ResourceType::Normal), 3);
}

}  // namespace

}  // namespace QProject
