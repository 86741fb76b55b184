/*
 * Checks how guns are ordered, equipped, unlocked and upgraded, and how the player's power becomes
 * the damage of a gun. Most tests work on small tables that the fixture fills, so the expected
 * numbers can be worked out by hand from its constructor. All guns share one level,
 * User().gunLevel; together with the bonuses of skins it gives the power, from which the damage of
 * each gun is derived. The last test leaves the fixture aside and runs through the shipped tables,
 * looking only for values that can't be right.
 */
#include <cmath>

#include "config/cards/ConfigCard.h"
#include "config/progression/ConfigPowerCalculate.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/ChangeEvents.h"
#include "core/system/SystemState.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunOrder.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "data/weapons/PowerCalculate.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

constexpr int kWeak = 2, kStrong = 10, kSniper = 17, kCrossbow = 18;

/// Guns in the order of the shop, each at the levels 0 to 3, and a player who owns the weak and the strong
/// one.
class GunsTest : public PlayerTest {
protected:
    GunsTest() {
        ConfigManager& tables = ConfigManager::instance();
        ItemConfig strong = Gun(kStrong, "Strong", false);
        strong.timeReload = 2000;
        // Makes a clip of 10 bullets 12.5 before rounding. The two buffs of -1 below add no entry
        // to the list of buffs, whereas the zeros of the weak gun do.
        strong.buffClipSize = 0.25f;
        strong.buffFireRate = -1;
        strong.buffReloadSpeed = -1;
        ItemConfig weak = Gun(kWeak, "Weak", true);
        weak.buffClipSize = weak.buffFireRate = weak.buffReloadSpeed = 0;
        // The sniper stands between the weak and the strong gun on purpose: it gets no place in
        // the shop, so the strong gun is at 1 and not at 2.
        Fill(tables.configItem(),
             {weak, Gun(kSniper, "Sniper", false), strong, Gun(kCrossbow, "Crossbow", false)});
        WeaponSkinRecord plain = Skin("Strong", 0, 0), golden = Skin("Strong", 3, 5);
        // More than the pool of 0.1 in the power test can take, so that something is left over
        // there.
        plain.bonusDPSPercentage = 0.12f;
        // Has a fourth decimal, which shows how sums are rounded: 0.0625 counts as 0.062.
        golden.bonusDPSPercentage = 0.0625f;
        golden.cashBonus = 0.5f;
        Fill(tables.configItemSkin(), {Skin("Weak", 0, 0), plain, golden});

        const auto levels = tables.configUpgradeItem();
        // The old rows go first, so that a lookup by gun and level can only find the sixteen made
        // here.
        levels->records.clear();
        levels->BeginLoadAppend();
        for (const int gun : {kWeak, kSniper, kStrong, kCrossbow}) {
            for (int level = 0; level <= 3; ++level) {
                UpgradeWeaponRecord row;
                row.idItem = std::uint8_t(gun);
                row.level = level;
                row.maxClip = 10;
                // Milliseconds between two shots. A clip of 10 has nine such gaps, which makes 4.5
                // s.
                row.fireRate = 500;
                row.dps = 2;
                row.bulletCount = 1;
                levels->records.add(Shared<UpgradeWeaponRecord>::make(row));
            }
        }
        levels->EndLoadAppend();
        // The power at each level before bonuses. There is no row above level 3, which the search
        // for a level relies on.
        Fill(tables.configUpgradeDPS(), {Power(1, 100), Power(2, 200), Power(3, 400)});

        User().gunLevel = 1;
        User().gunSkinData = QSystem::InitDefaultGunSkin();
        User().inventory = {{kWeak, 1}, {kStrong, 1}};
        User().equipedItems = {{0, kWeak}, {1, kStrong}};
        // Fetched last, when the tables and the player's data are in place, so that nothing it
        // reads is left from before.
        guns = GunSystem::Instance();
    }

    static UpgradeDPSRecord Power(int level, double dps) { return {level, dps, level * 1000}; }
    static ConfigPowerCalculateRecord Pool(const char* name, float size) { return {name, size}; }

    Handle<GunSystem> guns;
};

// --- Strength and places ----------------------------------------------------------------------------------

TEST_F(GunsTest, areComparedByTheirPlaceInTheShop) {
    EXPECT_EQ(system->gunOrder.GetIndexInshopFromId(kWeak), 0);
    EXPECT_EQ(system->gunOrder.GetIndexInshopFromId(kSniper), 0) << "has no place";
    EXPECT_EQ(system->gunOrder.GetIndexInshopFromId(kStrong), 1);
    EXPECT_EQ(system->gunOrder.GetGunIdFromIndexInShop(1), kStrong);
    EXPECT_EQ(system->gunOrder.GetGunIdFromIndexInShop(9), kStrong) << "the last gun that is no crossbow";
    EXPECT_EQ(system->gunOrder.GetStrongerGun()->idItem, kStrong);
    EXPECT_EQ(system->gunOrder.GetStrongestGunInventory()->idItem, kStrong);
    // The list names the guns to leave out. With both owned guns in it nothing remains, and the
    // answer is 1, an id that none of the four guns has.
    EXPECT_EQ(system->gunOrder.GetStrongestGunIdInStock({kStrong}), kWeak);
    EXPECT_EQ(system->gunOrder.GetStrongestGunIdInStock({kStrong, kWeak}), 1);

    User().inventory.set(kCrossbow, 1);
    // The crossbow is the last in the shop and so counts as the stronger one. GetStrongerGunCMv2
    // passes over it as long as the other slot holds a gun.
    User().equipedItems.set(1, kCrossbow);
    EXPECT_EQ(system->gunOrder.GetStrongerGun()->idItem, kCrossbow);
    EXPECT_EQ(system->gunOrder.GetStrongerGunCMv2()->idItem, kWeak);
    User().equipedItems.remove(0);
    EXPECT_EQ(system->gunOrder.GetStrongerGunCMv2()->idItem, kCrossbow) << "there is no other";
}

TEST_F(GunsTest, aNewFirstGunReplacesTheWeakerOne) {
    // The new gun takes slot 0 and the stronger of the two old ones goes to slot 1 or stays there,
    // whichever slot it was in before.
    system->guns.CheckEquipIfNeed(kCrossbow);
    EXPECT_EQ(User().equipedItems, (OrderedMap<int, int>{{0, kCrossbow}, {1, kStrong}}));
    User().equipedItems = {{0, kStrong}, {1, kWeak}};
    system->guns.CheckEquipIfNeed(kCrossbow);
    EXPECT_EQ(User().equipedItems, (OrderedMap<int, int>{{0, kCrossbow}, {1, kStrong}}));
    // The gun is already in slot 1, so the two change places; it must not end up in both slots.
    system->guns.CheckEquipIfNeed(kStrong);
    EXPECT_EQ(User().equipedItems, (OrderedMap<int, int>{{0, kStrong}, {1, kCrossbow}}));
}

// --- Getting guns and skins -------------------------------------------------------------------------------

TEST_F(GunsTest, aSkinDoesNotBringItsGunAlong) {
    User().inventory.remove(kStrong);
    system->state.isGameResourceChanged = false;
    // The gun is now unlocked but not owned, yet its golden skin already counts: the cash factor
    // is 1 + 0.5.
    system->skins.UnlockGunByEvent("Strong", 3);
    EXPECT_FALSE(system->guns.CheckHaveGun(kStrong));
    EXPECT_TRUE(User().unlockinventory.contains(kStrong));
    EXPECT_TRUE(system->skins.HaveSkin("Strong", 3));
    EXPECT_TRUE(system->skins.isOwnedGunSkin("Strong_3"));
    EXPECT_TRUE(system->state.isGameResourceChanged);
    EXPECT_EQ(system->skins.GetCashBuffBySkin(), 1.5f);

    // With skin 0, the plain one, the same method does hand over the gun.
    system->skins.UnlockGunByEvent(kStrong, 0, false);
    EXPECT_TRUE(system->guns.CheckHaveGun(kStrong));

    // The skin is being worn when it is deleted, so the index has to return to 0; otherwise it
    // would point to a skin that the player no longer has.
    User().gunSkinData.at("Strong").CurrentIndex = 3;
    system->skins.DeleteSkin("Strong", 3);
    EXPECT_FALSE(system->skins.isOwnedGunSkin("Strong", 3));
    EXPECT_EQ(User().gunSkinData.at("Strong").CurrentIndex, 0);
}

TEST_F(GunsTest, theShopHidesFreeSkinsUntilTheirMissionIsWon) {
    ConfigManager& tables = ConfigManager::instance();
    SkinForSaleRecord sold, free;
    sold.picName = free.picName = "Strong";
    sold.skinIndex = 4;
    free.skinIndex = 3;
    free.pricetype = int(PriceType::FreeOnCompleteMission);
    Fill(tables.configSkinForSale(), {sold, free});
    // Ties the free skin 3 to mission 7, so winning mission 6 isn't enough.
    Fill(tables.ConfigFreeSkin(), {{7, "Strong_3", 0}});

    EXPECT_TRUE(system->skins.ShowInGunShop("Strong_4"));
    User().BattleCompletedVal().Add(6);
    EXPECT_FALSE(system->skins.ShowInGunShop("Strong_3"));
    User().gunSkinData.at("Strong").SetPart(3, 1);
    EXPECT_TRUE(system->skins.ShowInGunShop("Strong_3")) << "a part of it is owned";
    // Takes the part away again, so that only the mission can make the skin visible in the next
    // check.
    User().gunSkinData.at("Strong").SetPart(3, 0);
    User().BattleCompletedVal().Add(7);
    EXPECT_TRUE(system->skins.ShowInGunShop("Strong_3"));

    // With a part of skin 0 owned, a name whose index can't be read would be shown if it were
    // taken for 0.
    User().gunSkinData.at("Strong").SetPart(0, 1);
    EXPECT_FALSE(system->skins.ShowInGunShop("Strong_x")) << "is not the plain gun";
}

TEST_F(GunsTest, anUpgradeRaisesAllGuns) {
    system->guns.InventoryUpdate(kStrong, 2, false);
    EXPECT_EQ(User().gunLevel, 2);
    EXPECT_EQ(system->gunOrder.GetStrongerGun()->level, 2);
    // The crossbow isn't owned and the call doesn't hand it over, but the common level rises to 3
    // all the same.
    system->guns.InventoryUpdate(kCrossbow, 3, false);
    EXPECT_FALSE(system->guns.CheckHaveGun(kCrossbow));
    EXPECT_EQ(User().gunLevel, 3);
}

// --- Levels -----------------------------------------------------------------------------------------------

TEST_F(GunsTest, levelsHaveNoEnd) {
    ConfigManager& tables = ConfigManager::instance();
    const auto levels = tables.configUpgradeItem();
    // The lookup returns the table's own record, so these writes change the table. They have to
    // come before level 6 is first asked for, because a level made from this row is kept and not
    // worked out again.
    levels->GetConfigByIdLevel(kStrong, 3)->damage = 50;
    levels->GetConfigByIdLevel(kStrong, 3)->price = 1000;
    UpgradeWeaponLoopInfiRecord loop;
    loop.idItem = kStrong;
    loop.price = 100;
    loop.damage = 2.5;
    loop.GiaSuaSungOH100 = -1;
    Fill(tables.configUpgradeWeaponLoopInfi(), {loop});

    // Three levels above the last row, so three increments are added to it: 1000 + 3 * 100 = 1300
    // for the price and 50 + 3 * 2.5 = 57.5 for the damage.
    const auto above = levels->GetConfigByIdLevel(kStrong, 6);
    EXPECT_EQ(above->level, 6);
    EXPECT_EQ(above->price, 1300);
    EXPECT_EQ(above->damage, 57.5);
    EXPECT_EQ(above->GiaSuaSungOH100, 2147483647u);
    EXPECT_TRUE(levels->GetConfigByIdLevel(kStrong, 6) == above) << "the same object each time";
    // 1000 + 29,999,997 * 100 is about 3 billion, more than an int holds, so the price stays at
    // the largest int.
    EXPECT_EQ(levels->GetConfigByIdLevel(kStrong, 30'000'000)->price, 2147483647) << "ran over";
    EXPECT_FALSE(levels->GetConfigByIdLevel(kWeak, 4)) << "has no increments";
    EXPECT_FALSE(levels->GetConfigByIdLevel(99, 1));
    EXPECT_FALSE(levels->GetConfigByIdLevel(0, 0));
}

TEST_F(GunsTest, ownedGunsMakeClipsLarger) {
    EXPECT_EQ(guns->GetBuffFromOwnGun().size(), 3);
    // 10 bullets and a quarter more are 12.5.
    EXPECT_EQ(system->gunOrder.GetStrongerGun()->clipSize(), 12) << "half a bullet goes to the even number";
    User().inventory.remove(kWeak);
    EXPECT_EQ(guns->GetBuffFromOwnGun().size(), 1);
}

// --- Power ------------------------------------------------------------------------------------------------

TEST_F(GunsTest, damageFollowsFromThePlayersPower) {
    // The plain skin's 0.12 fills the Gun pool with 0.1, and the other 0.02 becomes a factor of
    // its own: 100 * 1.1 * 1.02 = 112.2. For the damage, the clip counts with the 10 bullets of
    // its row and not with the 12 that the buffs make of it.
    Fill(ConfigManager::instance().ConfigPowerCalculate(), {Pool("Gun", 0.1f), Pool("Skin", 0)});
    EXPECT_NEAR(guns->GetFirePowerUI(), 100 * 1.1 * 1.02, 1e-4) << "a full pool of 0.1, and 0.02 more";
    // 10 bullets in 4.5 s and a reload of 2 s.
    EXPECT_NEAR(guns->GetGunDamage(kStrong), 112.2 * 6.5 / 2 / 10, 1e-4);

    system->skins.UnlockGunSkinOnly("Strong", 3, false);
    EXPECT_NEAR(guns->GetFirePowerUI(), 112.2 * 1.062, 1e-4) << "sums keep three decimals, halves go to even";
    // Deleting has to take the bonus out again, or the second unlocking would add it twice.
    system->skins.DeleteSkin("Strong", 3);
    system->skins.UnlockGunSkinOnly("Strong", 3, false);
    EXPECT_NEAR(guns->GetFirePowerUI(), 112.2 * 1.062, 1e-4) << "counted once";

    const double power = guns->GetFirePowerUI();
    // Replaces the values in memory by the stored ones. The power must come back exactly, without
    // a loss in the text it is stored as.
    guns->powerCalculate().LoadData();
    EXPECT_EQ(guns->powerCalculate().GetFinalPower(), power) << "it was stored";
}

TEST_F(GunsTest, theSearchForALevelEndsWithTheTable) {
    // No level comes near this power, so the search must stop at the last row, level 3. The result
    // is above that row's 400 because bonuses are added. The search leaves the player at the level
    // it found.
    EXPECT_GT(guns->ForcePowerNear(1e12), 400);
    EXPECT_EQ(User().gunLevel, 3);
    guns->ForcePowerNear(0);
    EXPECT_EQ(User().gunLevel, 1);
}

TEST_F(GunsTest, aDamagedPowerRecordIsMadeAnew) {
    const double power = guns->GetFirePowerUI();
    // One text is valid JSON but no object, and another breaks off within a key. Neither may
    // change the power, since it can be worked out again from the level and the skins.
    for (const char* text : {"", "null", "{\"BaseRank"}) {
        PlayerPrefs::SetString("PowerCalculateNew", text);
        guns->ReCalculatePower();
        EXPECT_EQ(guns->GetFirePowerUI(), power) << text;
    }
}

TEST_F(GunsTest, upgradesNeedMoreGuns) {
    // With two guns owned, 20 is the highest level and 30 the next limit.
    User().gunLevel = 20;
    EXPECT_FALSE(guns->CanUpgradeGun());
    EXPECT_EQ(guns->GetGunUpgradeProgress(), "20/20");
    EXPECT_EQ(guns->GetNextLevelToUpgrade(), 30);
}

// --- Log of the battle ------------------------------------------------------------------------------------

TEST_F(GunsTest, theBattleLogAddsUpByGun) {
    system->damageLog.LogDamageGun(5);  // before any gun was held
    for (const double damage : {50.0, 30.0}) system->damageLog.LogDamageGun(kWeak, damage);
    EXPECT_EQ(system->damageLog.TotalDmgFromGun(kWeak), 80);
    EXPECT_EQ(system->damageLog.TotalDmgFromGun(kStrong), 0);

    std::string gun;
    int level = 0;
    // The query looks at the entries of LogDamage, so the 80 from LogDamageGun don't count.
    // Without entries it names the strong gun, and with 100 for each the weak one.
    system->damageLog.QueryMostDamageGun(gun, level);
    EXPECT_EQ(gun, "Strong") << "neither has an entry";
    system->damageLog.LogDamage(kWeak, 100);
    system->damageLog.LogDamage(kStrong, 100);
    system->damageLog.QueryMostDamageGun(gun, level);
    EXPECT_EQ(gun, "Weak");
    // Clears the sums of LogDamageGun as well.
    system->damageLog.ClearLogDmg();
    EXPECT_EQ(system->damageLog.TotalDmgFromGun(kWeak), 0);
}

// --- The shipped tables -----------------------------------------------------------------------------------

TEST(ShippedGuns, allDoDamageAndAllCardsAreWorthSomething) {
    // Declared first so that it outlives the system and the handles below.
    Session session;
    const Handle<QSystem> system = create("QSystem")->add<QSystem>();
    system->InitDataPlayerDefault();
    const Handle<GunSystem> guns = GunSystem::Instance();
    ConfigManager& tables = ConfigManager::instance();
    for (const int level : {1, 30}) {
        system->userData.gunLevel = level;
        // The level was written directly, so the power is asked for once before the damages that
        // follow from it.
        guns->GetFirePowerUI();
        for (const Shared<ItemConfig>& gun : tables.configItem()->GetAllConfig()) {
            const double damage = guns->GetGunDamage(gun->idItem);
            EXPECT_TRUE(std::isfinite(damage) && damage > 0) << gun->picName << " at level " << level;
        }
    }

    // With a base of 100 and one card at a time, the result shows what that card does: it may not
    // lower the power, nor raise it tenfold.
    PowerCalculateData player;
    player.BaseRankPower = 100;
    for (const Shared<ConfigCardRecord>& card : tables.ConfigCard()->records) {
        const double power = guns->GetFirePowerUISync(player, {{card->ID, {false, false, 5, 0}}});
        EXPECT_TRUE(std::isfinite(power) && power >= 100 && power < 1000) << card->Name << " " << power;
    }
    // Without cards the base comes back unchanged, so the bounds above measure the card alone.
    EXPECT_EQ(guns->GetFirePowerUISync(player, {}), 100);
}

}  // namespace
