/*
 * Checks how skin tables are read and how the shop judges them: sale state and price against the
 * server's clock, the list of skins on offer, skin keys, and skills packed into one cell. The
 * fixture loads four AK47 skins into the shared item table and fixes the clock, so the tests add
 * just the rows they need. Rows are tab-separated text after a first line that stands for the
 * header.
 */
#include "config/offers/ConfigPromotionPacks.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/bundles/BundleUtil.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class SkinTables : public PlayerTest {
protected:
    SkinTables() {
        const auto table = ConfigManager::instance().configItemSkin();
        table->LoadFromString("\n" + SkinRow(0) + SkinRow(1) + SkinRow(2) + SkinRow(3));
        // Noon on 10 July 2024; the dates of the sale cases are chosen around this moment.
        ServerConfigManager::SetServerTime(Date(2024, 7, 10, 12));
    }
    static std::string SkinRow(int index) {
        // Gun and index are filled in; the 24 tabs add as many empty cells, which makes 26
        // columns.
        return "AK47\t" + std::to_string(index) + std::string(24, '\t') + "\n";
    }

    static std::string Sale(int index, const char* group, const char* start, const char* end,
                            const char* available, int pricetype = 1) {
        return format("AK47\t{0}\t1000\t900\t{1}\t{2}\t{3}\t{4}\t{5}\n", index, group, start, end, available,
                      pricetype);
    }
};

TEST_F(SkinTables, aSaleFollowsTheServersClock) {
    using enum GunSkinSaleStatus;
    // Dates are written day first: 11/7 is tomorrow and 1/8 is 1 August. An event that ended on 2
    // January lies more than six months back and lowers 900 to 800; one that ended in May does
    // not, and a skin still waiting keeps 900.
    const struct {
        const char *group, *start, *end, *available;
        GunSkinSaleStatus status;
        int price;
    } cases[] = {
        {"A", "", "", "", Available, 900},
        {"A", "", "", "11/7/2024 08:00", WaitingForAvailable, 900},
        {"C", "", "", "", Comingsoon, 900},
        {"E", "9/7/2024 08:00", "11/7/2024 08:00", "", InEvent, 900},
        {"E", "11/7/2024 08:00", "12/7/2024 08:00", "", NextEvent, 900},
        {"E", "1/5/2024 08:00", "2/5/2024 08:00", "", Available, 900},
        {"E", "1/1/2024 08:00", "2/1/2024 08:00", "", Available, 800},  // six months later
        {"E", "1/1/2024 08:00", "2/1/2024 08:00", "1/8/2024 08:00", WaitingForAvailable, 900},
        {"other", "", "", "", NA, 900},
    };
    for (const auto& one : cases) {
        ConfigSkinForSale sales;
        sales.LoadFromString("\n" + Sale(1, one.group, one.start, one.end, one.available));
        EXPECT_EQ(sales.records[0]->SellStatus(), one.status) << one.group << one.start << one.available;
        EXPECT_EQ(sales.records[0]->SaleOffPrice(), one.price) << one.group << one.start;
    }
}

TEST_F(SkinTables, theShopListsWhatCanBeBoughtOrIsOwned) {
    const auto sales = ConfigManager::instance().configSkinForSale();
    // Skin 2 has price type -1 and is dropped, so four rows count as three. Skin 3 shows only
    // while it is owned, and skin 0 stays out of the list even with a sale row.
    sales->LoadFromString("\n" + Sale(0, "A", "", "", "") + Sale(1, "A", "", "", "") +
                          Sale(2, "A", "", "", "", -1) + Sale(3, "SURVIVALCUP", "", "", ""));
    const auto listed = [] {
        std::string skins;
        for (const auto& skin :
             ConfigManager::instance().configItemSkin()->GetSkinRecordsForSaleByPicName("AK47")) {
            skins += std::to_string(skin->index);
        }
        return skins;
    };
    User().gunSkinData.set("AK47", SkinData::Parse("12;0;3:1:"));
    EXPECT_EQ(listed(), "13");
    EXPECT_EQ(sales->count(), 3) << "the hidden one is gone";
    User().gunSkinData.clear();
    EXPECT_EQ(listed(), "1");
}

TEST(SkinKeys, areTakenApartBeforeTheirNumber) {
    // A key is cut at its last underscore, and only if a number follows: Sniper_AWM_2 gives
    // Sniper_AWM and 2, while AK47_ stays whole.
    const std::tuple<const char*, const char*, std::optional<int>> cases[] = {
        {"AK47_3", "AK47", 3},
        {"Sniper_AWM_2", "Sniper_AWM", 2},
        {"Sniper_AWM", "Sniper_AWM", {}},
        {"AK47", "AK47", {}},
        {"AK47_", "AK47_", {}},
        {"", "", {}}};
    for (const auto& [key, gun, skin] : cases) {
        const SkinKeyParts parts(key);
        EXPECT_EQ(parts.gun, gun);
        EXPECT_EQ(parts.skin, skin) << key;
    }
}

TEST_F(SkinTables, skillsAreReadFromOneCell) {
    ConfigWeaponSkinExtend table;
    // The same table is loaded again on each call, so nothing from an earlier cell may show in the
    // next record.
    const auto read = [&](const std::string& cell) {
        table.LoadFromString("\nAK47\t1\t" + cell + "\n");
        return table.GetSkinRecord("AK47", 1);
    };
    // Skills are split at | and their numbers at :, and empty pieces are passed over. Toxic with a
    // capital is unknown: it is logged, and the 0.3 from toxic stays.
    auto skin = read("||toxic:0.3:5||rose:0.2:1.5:10|Toxic:9:9|bundle:skills_ak|holo:3:20:2");
    EXPECT_TRUE(log::theLog().contains("The skin AK47_1 names an unknown skill: Toxic:9:9"));
    EXPECT_TRUE(skin->hasToxic);
    EXPECT_FLOAT_EQ(skin->toxicDamageRate, 0.3f);
    // Three numbers for rose leave the stun at 3; the next cell adds a fourth number, 4, which
    // replaces it.
    EXPECT_EQ(skin->DeathRoseStunDuration, 3);
    EXPECT_FALSE(skin->HologramNova);
    EXPECT_EQ(BundleUtil::weaponSkinHaveSkillBunlde().get("AK47_1"), "skills_ak");

    skin = read("rose:0.2:1.5:10:4|tornado:1:2:3:4:5|windWall:1:2:3|crystal:1:2:3:4:5:6:7:8:9:10:11");
    EXPECT_EQ(skin->DeathRoseStunDuration, 4);
    EXPECT_EQ(skin->TornadoStrikeDamageOverTimeInterval, 5);
    EXPECT_EQ(skin->TornadoStrikeDuration, 5);
    // windWall gave 1, 2 and 3, so this 5 is a default.
    EXPECT_EQ(skin->WindWallBuffInterval, 5);
    // Seven of the eleven numbers are ratios, and the last one is the duration.
    EXPECT_EQ(skin->CrystalTypeRatio.size(), 7);
    EXPECT_EQ(skin->CrystalExistDur, 11);
    EXPECT_TRUE(BundleUtil::weaponSkinHaveSkillBunlde().empty());

    skin = read("MeteorRain:0.3:2.5:10|RockStar");
    EXPECT_FLOAT_EQ(skin->GetRate(DamageType::MeteorRain), 0.3f);
    EXPECT_EQ(skin->GetDelayMin(DamageType::MeteorRain), 10);
    // Index 3 lies past the three numbers given and reads as 0 instead of failing.
    EXPECT_EQ(skin->GetValue(DamageType::MeteorRain, 3), 0);

    // An unknown name is only logged, but a known skill with too few or too many numbers, or with
    // letters in their place, stops the load.
    for (const char* broken : {"toxic:0.3", "windWall:1:2:3:4", "toxic:a:b", "Sandstorm:1|Sandstorm:1:2"}) {
        EXPECT_THROW(read(broken), Error) << broken;
    }
}

}  // namespace
