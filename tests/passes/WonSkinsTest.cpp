#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "data/economy/Money.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedPasses.h"
#include "tests/passes/PassGame.h"

namespace QProject {

class WonSkins : public PassGame {
protected:
    static bool IsInArmory(std::string_view gun, int skin) {
        return Tables().configItemSkin()->GetSkinRecordsForSaleByPicName(gun).find(
            [skin](const Shared<WeaponSkinRecord>& row) { return row->index == skin; });
    }
};

TEST_F(WonSkins, areListedAndTheSecondTimeComeAsGold) {
    struct Way {
        const char *gun, *name;
        int skin;
        void (*win)(const std::string& key);
    };
    const Way ways[] = {
        {"MP5", "raid pass", 8,
         [](const std::string& key) {
             PassGrants::Give({"Skin", 1, key, {}});
         }},
        {"M1911", "tower pass", 6,
         [](const std::string& key) {
             PassGrants::Give({key, 1, {}, {}});
         }},
        {"M1911", "season pass", 8,
         [](const std::string& key) { PassSystem::GivePassReward("Skin", 1, key, {}); }},
        {"P90", "live events", 4,
         [](const std::string& key) { LiveReward{.Type = ItemType::WEAPON_SKIN, .Val = key}.Grant(); }},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        const std::string key = SkinKey(way.gun, way.skin);
        const int gold = User().payMoney;
        way.win(key);
        EXPECT_TRUE(Game().skins.isOwnedGunSkin(key));
        EXPECT_TRUE(IsInArmory(way.gun, way.skin));
        EXPECT_EQ(User().payMoney, gold);
        way.win(key);
        EXPECT_EQ(User().payMoney,
                  gold + Tables().configSkinForSale()->GetRecordByPicName(way.gun, way.skin)->price);
        EXPECT_GT(User().payMoney, gold);
    }
}

TEST_F(WonSkins, leaveASeasonThatRunsToItsEnd) {
    UserSeasonPassData& season = PassSystem::SeasonPassData();
    season.configName = "SeasonPassEarly";
    TimedEvent::Of(EventID::BATTLEPASS_SEASONPASS).BeginSeason();
    for (const auto& row : Tables().configSeasonPassSkinReward()->records) {
        const std::pair<std::string, int> skins[] = {{row->picname, row->skinindex},
                                                     {row->picname2, row->skinindex2},
                                                     {row->picname3, row->skinindex3},
                                                     {row->picname4, row->skinindex4}};
        for (const auto& [gun, skin] : skins) Game().skins.UnlockGunSkinOnly(gun, skin, false);
    }
    ASSERT_TRUE(UserSeasonPassData::IsOwnedAllSkin());
    UserSeasonPassData::done_CheckDataEvent() = false;  // as a new start has it
    season.CheckDataEvent();
    EXPECT_TRUE(UserSeasonPassData::done_CheckDataEvent());
    EXPECT_GT(PassSystem::RemainTime_SeasonPass(), 0);
}

}  // namespace QProject
