/*
 * Checks how boosters are created from the supply table, stored, upgraded, refilled and kept from
 * running out during an ad. The fixture loads a small table, and the tests reach the boosters
 * through dicBooster(), which reads or creates them and refills them on a new server day. That
 * work happens on access, so the helper Damage() looks its booster up afresh each time.
 */
#include "data/BoosterManager.h"

#include "config/boxes/ConfigSupplyBox.h"
#include "engine/base/Json.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class BoosterManagerTest : public PlayerTest {
protected:
    BoosterManagerTest() {
        const auto table = Shared<ConfigSupplyBox>::make();
        // Fields are parted by tabs under a header line. The two Damage rows are its levels 1 and
        // 2, so four rows make three boosters.
        table->LoadFromString(
            "header\n"
            "Damage\t0.1\t0\t3\t2\t600\n"
            "Damage\t0.2\t0\t5\t4\t900\n"
            "Ammo\t0.5\t0\t3\t2\t600\n"
            "Cash\t0.25\t0\t3\t2\t600\n");
        ConfigManager::instance().Store("_configSupplyBox", Hold(table));
    }
    BoosterManager& Boosters() { return User().BoosterManager; }
    Booster& Damage() { return Boosters().dicBooster().at(BoosterType::Damage); }
    static void SetServerTime(int day, int hour) {
        ServerConfigManager::SetServerTime(Date(2025, 3, day, hour));
    }
};

TEST_F(BoosterManagerTest, newOnesAreStoredAtOnce) {
    EXPECT_EQ(Damage().Lv, 1);
    EXPECT_EQ(Damage().RemainAds, 2);
    // The calls above have already created the boosters, and creating them has to write them as
    // well.
    const Json stored = Json::parse(PlayerPrefs::GetString("dic_booster"));
    EXPECT_EQ(stored.size(), 3);
    EXPECT_EQ(stored["Cash"].write(),
              R"({"BoosterType":3,"Lv":1,"Value":0.25,"RemainItems":0,"UpgradeProgress":0,"RemainFree":1,)"
              R"("RemainAds":2,"Duration":600,"TimeDisappear":null,"NewDay":null})");
    EXPECT_EQ(Boosters().ToString(), "Damage 10% Ammo 50% Cash 25% ");
}

TEST_F(BoosterManagerTest, storedOnesFollowTheTable) {
    // At level 1 a progress of 4 is enough for level 2 and is used up, while 3 is not. A level
    // beyond the table stays as it is but takes the last row's value; an unreadable entry starts
    // anew.
    const struct {
        const char* stored;
        int level;
        int progress;
        float value;
    } cases[] = {
        {R"({"Damage":{"BoosterType":1,"Lv":1,"UpgradeProgress":4}})", 2, 0, 0.2f},
        {R"({"Damage":{"BoosterType":1,"Lv":1,"UpgradeProgress":3}})", 1, 3, 0.1f},
        {R"({"Damage":{"BoosterType":1,"Lv":2,"UpgradeProgress":9}})", 2, 9, 0.2f},  // the last level
        {R"({"Damage":{"BoosterType":1,"Lv":7,"UpgradeProgress":9}})", 7, 9, 0.2f},  // of a longer table
        {R"({"Damage":{"BoosterType":1,"Lv":"?"}})", 1, 0, 0.1f},
        {"\x01", 1, 0, 0.1f},
    };
    for (const auto& one : cases) {
        PlayerPrefs::SetString("dic_booster", one.stored);
        // Drops the boosters in memory, so that the next access reads the stored text again.
        Boosters() = {};
        EXPECT_EQ(Damage().Lv, one.level) << one.stored;
        EXPECT_EQ(Damage().UpgradeProgress, one.progress) << one.stored;
        EXPECT_EQ(Damage().Value, one.value) << one.stored;
        // Types that the stored text lacks are added from the table.
        EXPECT_EQ(Boosters().dicBooster().size(), 3);
    }
}

TEST_F(BoosterManagerTest, refillOnceForEachServerDay) {
    Damage().RemainFree = 0;
    EXPECT_EQ(Damage().RemainFree, 0) << "the server's time isn't known";
    SetServerTime(1, 23);
    EXPECT_EQ(Damage().RemainFree, 1);
    Damage().RemainFree = 0;
    Damage().RemainAds = 0;
    // Still the first day, so what was used up stays used up.
    EXPECT_EQ(Damage().RemainFree, 0);
    // One hour later, but a new date: the date decides, not 24 hours gone by.
    SetServerTime(2, 0);
    EXPECT_EQ(Damage().RemainFree, 1);
    EXPECT_EQ(Damage().RemainAds, 2);
}

TEST_F(BoosterManagerTest, standStillWhileAnAdPlays) {
    SetServerTime(1, 12);
    const Date now = ServerConfigManager::Now();
    Damage().TimeDisappear = now.addSeconds(5);
    Boosters().dicBooster().at(BoosterType::Cash).TimeDisappear = now.addSeconds(-5);
    BoosterManager::FreezeBoosterTime();
    // 30 * 60 frames are 30 seconds, so the end moves from 5 to 35 seconds after now.
    session.frames(30 * 60);
    BoosterManager::ExtendBoosterTime();
    EXPECT_EQ(*Damage().TimeDisappear, now.addSeconds(35));
    // It had run out before the ad began, so the ad must not revive it.
    EXPECT_EQ(*Boosters().dicBooster().at(BoosterType::Cash).TimeDisappear, now.addSeconds(-5));
}

TEST_F(BoosterManagerTest, theEventHasItsOwn) {
    Damage().Lv = 2;
    EnterSpecialSpace();
    // DicBooster() follows the space the player is in, while dicBooster() is the normal one: the
    // level 2 set above stays out of the event.
    EXPECT_EQ(Boosters().DicBooster().at(BoosterType::Damage).Lv, 1);
    EXPECT_TRUE(PlayerPrefs::HasKey("EST_dic_booster"));
}

}  // namespace
