/*
 * Checks how armour is upgraded, repaired and shown, and how special bullets are taken from the
 * stock and priced. The fixture fills the armour tables and gives the player piece 1; the tests
 * then set money or durability, call system->armour and read the result back from the player's
 * record. A piece's full durability is its own armor plus the valueArmor of its level, and most of
 * the expected numbers follow from that sum.
 */
#include "config/progression/ConfigPlayerArmor.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/SystemState.h"
#include "data/weapons/Armour.h"
#include "engine/math/Color.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class ArmourTest : public PlayerTest {
protected:
    ArmourTest() {
        ConfigPlayerArmorRecord vest;
        vest.ID = 1;
        vest.armor = 20;
        Fill(ConfigManager::instance().configPlayerArmor(), {vest});
        const auto level = [](int number, std::uint8_t priceType) {
            ConfigUpgradeArmorRecord row;
            row.level = number;
            row.valueArmor = float(10 * number);
            row.priceType = priceType;
            row.price = 300;
            return row;
        };
        // Level n adds 10 * n to the vest's 20. The second number says what is paid with: 0 takes
        // gameMoney, 1 takes payMoney.
        Fill(ConfigManager::instance().configUpgradeArmor(), {level(1, 0), level(2, 1), level(3, 1)});
        User().curArmor = 1;
        // Level 1 with 15 points left of 20 + 10 = 30.
        User().armor.set(1, {1, 15});
    }
    InfoArmor& Armor() { return User().armor.at(1); }
};

TEST_F(ArmourTest, isUpgradedOnlyWhenItWasPaid) {
    PriceType type;
    EXPECT_EQ(system->armour.GetCurArmorPriceUpgrade(type), 300);
    EXPECT_EQ(type, PriceType::PriceTypeGame);

    // One short: the ample payMoney must not step in.
    User().gameMoney = 299;
    User().payMoney = 1000;
    system->armour.UpgradeCurrentArmorOK();
    EXPECT_EQ(Armor().level, 1);
    EXPECT_EQ(User().gameMoney, 299);

    User().gameMoney = 300;
    // Cleared first, so that a true afterwards can only come from the upgrade.
    system->state.isGameResourceChanged = false;
    system->armour.UpgradeCurrentArmorOK();
    EXPECT_EQ(Armor().level, 2);
    EXPECT_EQ(Armor().durability, 40) << "and it is whole again";
    EXPECT_EQ(User().gameMoney, 0);
    EXPECT_TRUE(system->state.isGameResourceChanged) << "or it would be lost";

    // The price stands in the row of the level being left, here level 2, which asks for payMoney:
    // 1000 - 300 = 700.
    system->armour.UpgradeCurrentArmorOK();
    EXPECT_EQ(Armor().level, 3);
    EXPECT_EQ(User().payMoney, 700) << "this level costs gold";
}

TEST_F(ArmourTest, isABetterPieceFromItsFifthLevelOn) {
    ConfigPlayerArmorRecord jacket, vest;
    jacket.ID = 1;
    vest.ID = 2;
    vest.armor = 60;
    Fill(ConfigManager::instance().configPlayerArmor(), {jacket, vest});
    ConfigUpgradeArmorRecord free[3];
    for (int i = 0; i < 3; ++i) {
        free[i].level = 4 + i;
        free[i].valueArmor = float(100 * free[i].level);
    }
    Fill(ConfigManager::instance().configUpgradeArmor(), {free[0], free[1], free[2]});
    // The first upgrade reaches level 5 and moves the player to piece 2 with 60 + 500 = 560
    // points; the second reaches level 6, with 60 + 600.
    Armor().level = 4;
    for (const double points : {560, 660}) {
        system->armour.UpgradeCurrentArmorOK();
        EXPECT_EQ(User().curArmor, 2);
        EXPECT_EQ(User().armor.at(2).durability, points);
    }
}

TEST_F(ArmourTest, turnsRedAsItWearsDown) {
    std::string text;
    const Color32 half = system->armour.GetColorArmor(text);
    EXPECT_EQ(text, "15/30");
    // Green fades with the durability: 255 * 15 / 30 = 127.5, cut to 127.
    EXPECT_EQ(int(half.g), 127);
    Armor().durability = 99;
    // Asking for the price also changes the record: durability above the maximum is brought down
    // to 30.
    EXPECT_EQ(system->armour.GetCurArmorPriceRepair(), 0);
    EXPECT_EQ(Armor().durability, 30);
    // The player has no piece 7, so the text is emptied and green stays full.
    User().curArmor = 7;
    EXPECT_EQ(int(system->armour.GetColorArmor(text).g), 255);
    EXPECT_EQ(text, "");
}

TEST_F(ArmourTest, specialBulletsLeaveTheStock) {
    User().ammoInventory.clear();
    system->armour.AddBulletGun(12, 5);
    int left = 0;
    // The callback gets what the stock couldn't cover, 12 - 5 = 7, and the stock stops at 0.
    system->armour.RemoveSpecialBullet(12, 12, [&](int bullets) { left = bullets; });
    EXPECT_EQ(left, 7);
    EXPECT_EQ(system->armour.GetCurBulletGun(12), 0);

    const auto gun = Shared<UpgradeWeaponRecord>::make();
    gun->ammoPrice = 300;
    gun->ammoPriceType = 2;
    User().gameMoney = 299;
    User().payMoney = 1000;
    EXPECT_FALSE(system->armour.CheckCanBuySomeBullet(gun));
    User().gameMoney = 300;
    EXPECT_TRUE(system->armour.CheckCanBuySomeBullet(gun));
}

}  // namespace
