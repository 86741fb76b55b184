/*
 * Checks the rules by which the pass tables answer, then the tables that ship with the game. The
 * first tests set the user's pass data or build rows by hand, because the answers depend on that
 * state: the season's skins, the tier reached, the name of the table in use. The later ones walk
 * the shipped tables and compare them with each other, so that a gap in the tiers or a skin
 * without a price shows up here.
 */
#include <algorithm>

#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/passes/PassTables.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "engine/base/Format.h"
#include "tests/passes/PassGame.h"

namespace {

using namespace QProject;

class PassTables : public PassGame {};

// Joins the rewards into one string, so that a whole list is compared at once. The space before
// the semicolon stays where a reward has no item, as in "Cash 0 ;".
std::string Kinds(const List<RaidPassReward>& rewards) {
    std::string kinds;
    for (const RaidPassReward& reward : rewards)
        kinds += format("{0} {1} {2};", reward.reward, reward.value, reward.itemid);
    return kinds;
}

TEST_F(PassTables, aTiersSkinFollowsTheSeason) {
    UserSeasonPassData& pass = PassSystem::SeasonPassData();
    const auto premium = [](List<int> skins) {
        // The row has two groups of slots made from one template, and the casts say which is
        // meant. The free rewards come from the first group, the premium ones from the second.
        ConfigSeasonPassRecord row;
        static_cast<RewardSlots<1>&>(row).reward3 = "Cash";
        auto& slots = static_cast<RewardSlots<2>&>(row);
        slots.reward1 = "Skin";
        slots.value1 = skins.first();
        if (skins.size() > 1) slots.reward2 = "Skin", slots.value2 = skins.last();
        row.InitListRewards();
        EXPECT_EQ(Kinds(row.listFreeRewards), "Cash 0 ;");
        return Kinds(row.listPremiumRewards);
    };
    const std::string instead =
        "Gold 160 ;CryoCapsule 5 ;X2_Cash_Time 25 ;Penetrating_Time 30 ;Explosive_Time 30 ;Toxic_Time 30 ;";
    pass.skinReward = "AK47_7";
    pass.skinReward2 = "";
    EXPECT_EQ(premium({1}), "Skin 1 AK47_7;");
    EXPECT_EQ(premium({2}), instead);
    EXPECT_EQ(premium({1, 2}), "Skin 1 AK47_7;" + instead) << "only the first one is settled";
    // Gold now goes before the skin, though skinReward still names AK47_7.
    pass.skinRewardToGold = 300;
    EXPECT_EQ(premium({1}), "Gold 300 ;");
}

TEST_F(PassTables, seasonsBeyondTheTableRepeatItsLoop) {
    ConfigSeasonPassSkinReward seasons;
    for (int season = 1; season <= 10; ++season) {
        const auto row = Shared<SeasonPassSkinRewardRecord>::make();
        row->season = season;
        // The loop starts at 7 and runs to the last row, so it is 4 seasons long: season 15 is 8
        // past the start, 8 % 4 = 0, which gives row 7 again.
        row->loop = season == 7;
        seasons.records.add(row);
    }
    seasons.RebuildIndexField<int>("season");
    for (const auto& [season, row] : {std::pair(3, 3), {10, 10}, {11, 7}, {14, 10}, {15, 7}})
        EXPECT_EQ(seasons.GetRecord(season)->season, row);
}

TEST_F(PassTables, theNextTierIsCountedFromWhereThePassBegins) {
    // Both passes stand at tier 0, yet the raid pass goes on to level 2 and the other one to level
    // 1.
    PassSystem::RaidPassData().passTier = PassSystem::HeadShotMasterData().passTier = 0;
    PassSystem::HeadShotMasterData().configName = "HeadShotMasterEarly";
    EXPECT_EQ(Tables().configRaidPass()->GetConfigNextTier(EventID::BATTLEPASS_RAIDBOSS)->level, 2);
    EXPECT_EQ(Tables().configHeadShotMaster()->GetConfigNextTier(EventID::BATTLEPASS_HEADSHOT_MASTER)->level,
              1);
    PassSystem::RaidPassData().passTier = Tables().configRaidPass()->count();
    EXPECT_FALSE(Tables().configRaidPass()->GetConfigNextTier(EventID::BATTLEPASS_RAIDBOSS));
}

// --- What ships -------------------------------------------------------------------------------------------

template <class Table>
void ExpectLadder(const Shared<Table>& tiers) {
    ASSERT_GT(tiers->count(), 0);
    for (int i = 0; i < tiers->count(); ++i) {
        EXPECT_EQ(tiers->records[i]->level, i + 1);
        if (i > 0) {
            EXPECT_GT(tiers->records[i]->exp, 0);
        }
    }
    EXPECT_EQ(tiers->GetConfigHighestTier()->level, tiers->count());
}

TEST_F(PassTables, everyPassIsALadderWithoutGaps) {
    ExpectLadder(Tables().configRaidPass());
    ExpectLadder(Tables().configQuestPass());
    for (const char* name : {"SeasonPassEarly", "SeasonPassLate", "ConfigSeasonPass"}) {
        PassSystem::SeasonPassData().configName = name;
        // The table held under this key is emptied after the change of name, so that the check
        // runs on the ladder of the new name and not on that of the last round.
        Tables().Empty("_configSeasonPass");
        ExpectLadder(Tables().configSeasonPass());
    }
    for (const char* name : {"HeadShotMasterEarly", "HeadShotMasterLate", "ConfigSeasonPass"}) {
        PassSystem::HeadShotMasterData().configName = name;
        Tables().Empty("_configHeadShotMaster");
        ExpectLadder(Tables().configHeadShotMaster());
    }
}

TEST_F(PassTables, everySkinOfAPassIsThereAndHasAPrice) {
    List<std::string> skins = Tables().configQuestPassGunSkin()->GetAllSkins();
    skins.addRange(Tables().ConfigTowerPass()->GetAllSkins(1, 100));
    for (const auto& tier : Tables().configRaidPass()->records) {
        if (tier->Reward2 == "Skin") skins.add(tier->ItemId2);
    }
    for (const auto& season : Tables().configSeasonPassSkinReward()->records) {
        skins.add(SkinKey(season->picname, season->skinindex));
        skins.add(SkinKey(season->picname2, season->skinindex2));
        skins.add(SkinKey(season->picname3, season->skinindex3));
        skins.add(SkinKey(season->picname4, season->skinindex4));
    }
    // Keeps the loop below from passing just because the lists came back nearly empty.
    EXPECT_GT(skins.size(), 30);
    for (const std::string& skin : skins) {
        EXPECT_EQ(std::ranges::count(skin, '_'), 1) << skin;
        const auto row = Tables().configItemSkin()->dicRecords.get(skin);
        // The search for the sale reads this row, so a missing one has to end the test here.
        ASSERT_TRUE(row) << skin;
        const auto isSale = [&](const auto& sale) {
            return sale->picName == row->picName && sale->skinIndex == row->index && sale->price > 0;
        };
        EXPECT_TRUE(Tables().configSkinForSale()->records.find(isSale)) << skin;
    }
}

}  // namespace
