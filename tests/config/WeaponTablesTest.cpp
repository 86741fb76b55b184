/*
 * Checks what the weapon table recommends by level, which gun stands in for another, how a skin
 * enlarges the clip, and which offers a player gets. The fixture fills the shared weapon table
 * with five guns whose unlock levels decide the recommendations. The player's data is read at the
 * time of each question, so tests change it between two calls and expect a new answer.
 */
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeaponSaleIAP.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class WeaponTablesTest : public PlayerTest {
protected:
    WeaponTablesTest() {
        ItemConfig guns[] = {Gun(1, "Pistol", true), Gun(2, "Shotgun", false), Gun(18, "Crossbow", false),
                             Gun(3, "Rifle", false), Gun(4, "Minigun", false)};
        // Matched to the guns by position: Crossbow gets -1, Rifle 5 and Minigun 9.
        const std::int16_t levels[] = {1, 1, -1, 5, 9};
        for (int i = 0; i < 5; ++i) guns[i].levelUnlock = levels[i];
        Fill(table, {guns[0], guns[1], guns[2], guns[3], guns[4]});
    }
    // Members are initialised before the constructor's body runs, so the table is already there
    // when the body fills it.
    Shared<ConfigWeapon> table = ConfigManager::instance().configItem();
};

TEST_F(WeaponTablesTest, recommendsTheGunOfTheNextLevelThatHasOne) {
    // From level 3 the next level with a gun is 5, so Rifle is recommended, but level 4 itself
    // unlocks nothing. Past the last unlock, at 12, Minigun is still recommended; level 0 gives no
    // name and id 0.
    const struct {
        int level;
        const char *recommended, *unlocked;
    } cases[] = {
        {0, "", ""}, {3, "Rifle", ""}, {4, "Rifle", "Rifle"}, {5, "Minigun", ""}, {12, "Minigun", ""}};
    for (const auto& one : cases) {
        // Starts at -1 so that a written 0 can be told from an id left untouched.
        int id = -1;
        EXPECT_EQ(table->GetNextNameGunpicGunRecommend(one.level, id), one.recommended);
        EXPECT_EQ(id, one.level == 0 ? 0 : table->GetConfigByName(one.recommended)->idItem);
        EXPECT_EQ(table->GetNextNameGunpicGunUnlock(one.level, id), one.unlocked);
    }
}

TEST_F(WeaponTablesTest, withoutAMatchingLevelAnotherGunAtLevelZeroStandsIn) {
    // An empty upgrade table has no row that could match a level.
    ConfigManager::instance().Store("_configUpgradeItem", Hold(Shared<ConfigUpgradeWeapon>::make()));
    EXPECT_EQ(table->GetAllGunAvailable(true).size(), 3);
    EXPECT_EQ(table->GetAllGunAvailable(false).size(), 2);
    // The second argument is the gun to leave out: with kNoGun, gun 1 itself is found, and without
    // gun 1 it is gun 2.
    EXPECT_EQ(table->GetGunNearGun(1, ConfigWeapon::kNoGun, 1e9f, 0.1f, false, false).first, 1);
    EXPECT_EQ(table->GetGunNearGun(1, 1, 1e9f, 0.1f, false, false).first, 2);
    EXPECT_EQ(table->GetGunNearGun(2, 2, 1e9f, 0.1f, false, false).first, 1);
}

TEST_F(WeaponTablesTest, skinsMakeClipsLarger) {
    const Shared<ItemConfig> rifle = table->GetConfigByName("Rifle");
    rifle->maxCLIP = 30;
    WeaponSkinRecord skin = Skin("Rifle", 2, 0);
    skin.clipSizeExt = 5;
    Fill(ConfigManager::instance().configItemSkin(), {skin});
    EXPECT_EQ(rifle->clipSize(), 30);
    // Until now the player had no skin for the rifle; with index 2 chosen, the skin's 5 is added
    // to 30.
    User().GunSkinData().set("Rifle", SkinData(3));
    User().GunSkinData().at("Rifle").CurrentIndex = 2;
    EXPECT_EQ(rifle->clipSize(), 35);
}

TEST_F(WeaponTablesTest, offersGunsByWhoThePlayerIs) {
    User().Inventory().set(2, 1);
    // The player holds a Shotgun, which also satisfies "Pistol or more". An unknown gun or word
    // fails, ! negates, & needs both sides and | needs one.
    const struct {
        const char* condition;
        bool free, paying;
    } cases[] = {
        {"default", false, false},
        {"paid:true", false, true},
        {"!paid:true", true, false},
        {"havegunormore:Pistol", true, true},
        {"havegunormore:Unknown", false, false},
        {"paid:false&havegunormore:Shotgun", true, false},
        {"paid:true|!havegunormore:Shotgun", false, true},
        {"anything", false, false},
    };
    for (const bool paying : {false, true}) {
        User().purchasedCount = paying;
        for (const auto& one : cases) {
            EXPECT_EQ(ConfigWeaponSaleIAP::PassCondition(one.condition), paying ? one.paying : one.free)
                << one.condition;
        }
    }

    ConfigWeaponSaleIAP sales;
    sales.LoadFromString(
        "id\tname\tprice\tpack\tfor\n2\tShotgun\t9.99\t5\tdefault\n2\tShotgun\t4.99\t6\tpaid:true\n");
    // The loop above ended with a paying player, so the paid row wins, while the original price
    // still comes from the default row. "default" passes no condition itself; it is what remains
    // when no other row fits.
    EXPECT_EQ(sales.GetWeaponIAPSale(2)->packid, 6);
    EXPECT_EQ(sales.GetWeaponIAPSale(2)->OrginalPrice, 9.99f);
    User().purchasedCount = 0;
    EXPECT_FALSE(sales.GetWeaponIAPSale(2)->isSaleOff);
    EXPECT_FALSE(sales.GetWeaponIAPSale(3));
}

}  // namespace
