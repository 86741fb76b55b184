/*
 * Exercises the player's data on the PlayerTest fixture, from money and skins to losses, offers
 * and the starting guns. Values go in through setters, raw fields or tables and come back through
 * the accessors, which shows the copy an accessor picks. What has to outlive a start is looked up
 * in PlayerPrefs.
 */
#include "data/UserData.h"

#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigRecommend.h"
#include "core/GameDirector.h"
#include "core/sound/SoundEvents.h"
#include "data/MainQuestHelper.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

using UserDataTest = PlayerTest;

TEST_F(UserDataTest, eachSpaceHasItsOwnCopies) {
    User().rankLevel = 3;
    User().GameMoney() = 100;
    EnterSpecialSpace();
    // GameMoney() hands out a reference to the copy of the current space, so this assignment lands
    // in EST_gameMoney and leaves the 100 alone.
    User().GameMoney() = 7;
    User().SetRankLevel(5);
    EXPECT_EQ(User().gameMoney, 100);
    EXPECT_EQ(User().EST_gameMoney, 7);
    EXPECT_EQ(User().RankLevel(), 0);
    EXPECT_EQ(User().EST_rankLevel, 5);

    // An emptied special copy is filled with the default skins on the next access, and index 3
    // then goes to that copy alone.
    User().EST_gunSkinData.clear();
    EXPECT_EQ(User().GunSkinData().at("AK47").GunID, 12) << "begins with the default skins";
    User().GunSkinData().at("AK47").CurrentIndex = 3;
    EXPECT_EQ(User().gunSkinData.at("AK47").CurrentIndex, 0);

    EventShortTimeController::ForceNormalSpace() = true;
    EXPECT_EQ(User().GameMoney(), 100);
    EXPECT_EQ(User().RankLevel(), 3);
}

TEST_F(UserDataTest, soundSwitchesAnnounceChangesOnly) {
    struct Listener {
        std::string heard;
        void OnSound(SoundChangeEvent& event) {
            heard += std::string(event.SoundBg ? "music " : "") + (event.SoundEffect ? "effects" : "") + ";";
        }
    } listener;
    GameDirector::Events().AddEventHandler<&Listener::OnSound>(&listener);
    // Music is already on, so this call stays silent. Switching music off then reports "effects;",
    // and switching effects off reports a bare ";".
    User().SetIsEnableSoundBG(true);
    User().SetIsEnableSoundBG(false);
    User().SetIsEnableSoundEffect(false);
    EXPECT_EQ(listener.heard, "effects;;");
}

TEST_F(UserDataTest, nameAndPictureAreNeverMissing) {
    // The first read makes up the name and stores it, so the second must give the same one.
    const std::string name = User().UserName();
    EXPECT_TRUE(name.starts_with("Player_"));
    EXPECT_EQ(PlayerPrefs::GetString("username"), name);
    EXPECT_EQ(User().UserName(), name);
    EXPECT_TRUE(User().AvatarLink().starts_with("Avatar_"));
}

TEST_F(UserDataTest, remembersLossesUntilTheMissionIsWon) {
    for (int i = 0; i < 3; ++i) User().TrackMissionDone(12, false);
    User().TrackDoneMission(12, false, 100);
    EXPECT_EQ(User().GetRetryCount(12), 3);
    // The last loss was at power 100. 100.9 still counts as no stronger, while 101 ends the boost.
    EXPECT_TRUE(User().NeedBoostForThisBattle(12, 100.9));
    EXPECT_FALSE(User().NeedBoostForThisBattle(12, 101));
    User().TrackMissionDone(12, true);
    User().TrackDoneMission(12, true, 0);
    EXPECT_EQ(User().GetRetryCount(12), 0);
    EXPECT_FALSE(User().NeedBoostForThisBattle(12, 0));
}

TEST_F(UserDataTest, offersFollowTheirTables) {
    RecommendRecord promotion;
    promotion.lifeTime_change = true;
    Fill(ConfigManager::instance().configRecommend_Starter(), {promotion, promotion, promotion, promotion});
    Fill(ConfigManager::instance().configPiggyBankInfo(), {{1, 100, 500, "1", 0, 0, "", "", {}}});
    // 9 is past the four records and ends at the last index, 3.
    User().SetCurPromo(9);
    EXPECT_EQ(User().curPromo(), 3);
    User().SetCurPromoRepeat(1);
    EXPECT_FALSE(ConfigManager::instance().configRecommend_Starter()->records[1]->lifeTime_change);
    User().piggyBank_CurStep = 7;
    EXPECT_EQ(User().piggyBank_CurGoldAmount(), 500);
}

TEST_F(UserDataTest, findsTheMissionOfABattle) {
    User().dicMission.set(0, {5, 1, 2});
    User().backupList.set(0, {{6, 3, 4}});
    // Battle 6 is found in the backup list; 7 is in neither list and falls back to the entry of
    // dicMission.
    EXPECT_EQ(User().GetDicByBattleId(6).idPosition, 4);
    EXPECT_EQ(User().GetDicByBattleId(7).battleInfoID, 1);
}

TEST_F(UserDataTest, newPlayersOwnTheDefaultGuns) {
    User().inventory.set(15, 1);
    system->InitDataPlayerDefault();
    EXPECT_EQ(User().gameMoney, 50000);
    EXPECT_EQ(User().inventory.keys(), (List<int>{12}));
    EXPECT_EQ(User().equipedItems.get(0), 12);
    EXPECT_EQ(User().ammoInventory.get(12), 90);
    EXPECT_EQ(User().gunSkinData.size(), 2);
}

TEST_F(UserDataTest, mainQuestsRememberFailuresAcrossStarts) {
    PlayerPrefs::SetString("mqlistmissionfail", "4;?;5;");
    MainQuestHelper& quests = MainQuestHelper::Instance();
    // The list is read here, so the text must be stored before. The entry "?" is dropped, and
    // pushing 5 again adds no second 5.
    quests.LoadTriggerLocal();
    quests.PushMissionFail(5);
    quests.PushMissionFail(6);
    quests.PushGunHeadKill(12);
    quests.PushGunHeadKill(12);
    EXPECT_TRUE(quests.IsAlreadyFailBefore(4));
    EXPECT_EQ(PlayerPrefs::GetString("mqlistmissionfail"), "4;5;6;");
    EXPECT_EQ(PlayerPrefs::GetString("mqlistgunheadkill"), "12;");
}

}  // namespace
