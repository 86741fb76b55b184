/*
 * Checks that a game survives being saved, restarted and moved to another device. AllStored takes
 * a picture of the stored values, Restart wipes the player in memory and loads again, and
 * StoreGame writes what was loaded; two pictures are then compared key by key. Memory and store
 * are separate here: PlayHalfTheCampaign changes the player and needs StoreGame after it, while
 * ChangeEverything changes the store and needs a restart before anything is stored again. The
 * later tests cover damage, clocks that were ahead, old saves and the conditions for saving at
 * all.
 */
#include <variant>

#include "config/missions/ConfigBattle.h"
#include "config/quests/ConfigDailyQuest.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/SystemState.h"
#include "data/economy/Properties.h"
#include "data/save/SavedValues.h"
#include "data/save/TimesAhead.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/data/PlayerTest.h"
#include "tutorial/QV2TutorialController.h"

namespace {

using namespace QProject;

/// Keys whose values stay on the device.
const List<std::string> kNotInTheCloud = split(
    // the event's space
    "EST_gameMoney EST_inventory EST_ammoInventory EST_unlockinventory EST_equipedItems EST_CompleteBattle "
    "EST_gunSkinInfo "
    "EST_gunSkinData EST_highestMissionWonId EST_NumOfBossKill EST_WheelTicket EST_GunLevel EST_RankLevel "
    "EST_dicMissionPos "
    // the older offer campaign and token boost
    "iOfferCampainBuyStatus firstTimeShowX2Token "
    // the sale of this hour
    "idGunSale timeSaleEnd "
    // settings and accounts
    "isLoginGoogle isSynchonized isRedBlood isNotifyPromoPack langUse2 SkipTracking clearCacheV68 "
    "lastTimeAskNotification hasShow_PopUp_CheckNotification requestLoginFBCounter restoredPurchase "
    // tutorials and what was shown
    "_tutorialStep2 _tutorialStep2Act _tutorialStep3 _tutorialStep3Act TutorialNodeTriggered showGunInShop "
    "numofvisitskinshop autoPlayPreset curMissionSelectCached retryTime hasCountedBattlePlayed questCard "
    "dicMissionPos CutSceneMapPlayed DailyRecallRewardLevel receivedDailyRewards piggyBank_BuyingTime "
    // sessions and counts
    "SessionId totalSession_Count session_TimeStart session_TimeLastOff IsFirstIAPSession Session_PerDay "
    "TimeStartSession_PerDay SupplyBox_Count_PerDay RVTimelifeCounter playingTimeInMin playingTimeInDay "
    "serverTimeStartPlayingGame playingFailed isPurchasedGold timerecordToPlayingGame "
    "sessionPlayingGamePerDay trk_totalGolds trk_totalCashes trk_totalMainMissionPlayedCounter "
    "trk_totalSessionPerDay trk_totalCompletedDailyQuest trk_timeSpanToEnterGame",
    ' ');

class SaveTest : public PlayerTest {
protected:
    // Each of these opens the way to a save: step 3 is past the two tutorials, battles 1 and 2 are
    // won, and the data counts as loaded.
    SaveTest() {
        Fill(ConfigManager::instance().configTutorial(), {TutorialConfig(), TutorialConfig()});
        User().tutorialStep = 3;
        User().battleCompleted.Init({1, 2});
        system->state.isDataLoadOK = true;
    }

    using Value = std::variant<int, float, std::string>;

    // Finds out a value's type by asking for it with fallbacks that no real value may equal: text
    // first, then float. What is neither is read as an int, and so is a key that isn't there.
    static Value Stored(std::string_view key) {
        constexpr const char* kNoText = "\x02";
        constexpr float kNoNumber = -12345;
        if (const std::string text = PlayerPrefs::GetString(key, kNoText); text != kNoText) return text;
        if (const float real = PlayerPrefs::GetFloat(key, kNoNumber); real != kNoNumber) return real;
        return PlayerPrefs::GetInt(key);
    }
    // Writes a value back with the type it had; exactly one of the three branches applies.
    static void Restore(const std::string& key, const Value& value) {
        if (const int* number = std::get_if<int>(&value)) PlayerPrefs::SetInt(key, *number);
        if (const float* number = std::get_if<float>(&value)) PlayerPrefs::SetFloat(key, *number);
        if (const std::string* text = std::get_if<std::string>(&value)) PlayerPrefs::SetString(key, *text);
    }
    static OrderedMap<std::string, Value> AllStored() {
        OrderedMap<std::string, Value> values;
        // Walks the list that saving itself uses, so a newly saved value is covered without a
        // change here. Entries without `write` are left out, and the two daily quest texts are
        // added by name.
        for (const SavedValue& saved : SavedValues()) {
            if (saved.write) values.set(std::string(saved.key), Stored(saved.key));
        }
        for (const char* key : {"dailyQuestData", "dailyQuestData_X2"}) values.set(key, Stored(key));
        return values;
    }

    /// The game is started again.
    void Restart() {
        // Whatever the player has after this can only come from the store or the defaults. The
        // state isn't replaced as a whole, so isDataLoadOK stays set. Defaults must come before
        // loading, which puts the stored values over them.
        User() = {};
        system->features = {};
        system->state.playingSession = 0;
        system->state.playingTimeInMin = 0;
        system->InitDataPlayerDefault();
        ASSERT_TRUE(system->LoadGameLocal());
    }

    // Expects the store to be up to date, as the first picture is taken before anything is saved.
    // A value that isn't loaded comes back as its default and shows up as a difference.
    void ExpectSameAfterRestart() {
        OrderedMap<std::string, Value> before = AllStored();
        Restart();
        system->StoreGame();
        ++std::get<int>(before.at("SessionId"));  // counts the starts
        for (const auto& [key, value] : AllStored()) {
            EXPECT_EQ(testing::PrintToString(value), testing::PrintToString(before.at(key))) << key;
        }
    }

    /// On another device, where the game has never been played.
    void ExpectSameFromTheCloud() {
        OrderedMap<std::string, Value> before = AllStored();
        before.set("_tutorialStep", 3);      // who has a cloud save is through with the tutorial
        before.set("piggyBank_CurStep", 1);  // a restored piggy bank has begun
        // Packed before the wipe, from the player in memory and not from the store. Going through
        // text shows that the pack survives being written as JSON and parsed.
        const DataPack pack = Json::parse(User().Pack().write());
        PlayerPrefs::DeleteAll();
        User() = {};
        system->features = {};
        system->state.playingTimeInMin = 0;
        system->InitDataPlayerDefault();
        // Saves a brand-new player to learn what the keys that stay on the device should hold. The
        // second DeleteAll removes those values again, so they can't stand in for something the
        // pack has failed to bring.
        system->StoreGame();
        const OrderedMap<std::string, Value> newPlayers = AllStored();
        PlayerPrefs::DeleteAll();
        ASSERT_TRUE(User().UnPack(pack));
        system->StoreGame();
        for (const auto& [key, value] : AllStored()) {
            // A newly saved value must travel in the pack or be named in kNotInTheCloud; otherwise
            // it is compared with the old device here and fails.
            const Value& expected = kNotInTheCloud.contains(key) ? newPlayers.at(key) : before.at(key);
            EXPECT_EQ(testing::PrintToString(value), testing::PrintToString(expected)) << key;
        }
    }

    void PlayHalfTheCampaign() {
        UserData& user = User();
        system->properties.SetLevel(9);
        user.enterGameCounter = 31;
        user.breakChangeDataVersion = 5;
        // More than 32 bits hold, so a narrowing on the way would show. Further down, battle 20 is
        // won twice and slot 1 is equipped before slot 0: repeats and order have to survive too.
        user.gameMoney = 5'000'000'123;
        user.payMoney = 45;
        user.purchasedmoney = 4.99f;
        user.battleCompleted.Init({1, 18, 20, 20});
        user.dicMissionFailed = {{19, 2}};
        user.dicTrackMissionFaildedWithPower = {{19, 812.0625}};
        user.dicMissionPos = {{19, 4}, {21, 2}};
        user.inventory.set(15, 4);
        user.unlockinventory.set(15, 7);
        user.equipedItems = {{1, 12}, {0, 15}};
        user.gunSkinData.at("AK47").AddPart(3, 2);
        user.armor = {{3, {2, 12.25}}};
        user.curArmor = 3;
        user.usedGiftCode = {"HELLO"};
    }

    /// Changes every stored value to another one of its kind.
    void ChangeEverything() {
        for (const SavedValue& saved : SavedValues()) {
            if (!saved.write) continue;
            const std::string key(saved.key);
            // A key that isn't stored yet is treated as text and gets the list below.
            const Value value = PlayerPrefs::HasKey(key) ? Stored(key) : "";
            const std::string* text = std::get_if<std::string>(&value);
            std::int64_t number;
            if (std::holds_alternative<float>(value)) {
                PlayerPrefs::SetFloat(key, 0.3f);
            } else if (!text) {
                // 1 becomes 0, and any other number becomes 1.
                PlayerPrefs::SetInt(key, value == Value(1) ? 0 : 1);  // also good for flags
            } else if (tryParse(*text, number)) {
                // A number kept as text stays one but outgrows an int: "0" becomes "5000000000".
                PlayerPrefs::SetLong(key, number + 5'000'000'000);
            } else if (!key.ends_with("SkinData")) {
                PlayerPrefs::SetString(key, "1|5|7|9|");  // reads as text, list and map
            }
        }
        // These need values that loading accepts as they are; a gun level out of range or a pig
        // level of 0, for example, would be repaired and then differ. The two gun levels, 5 and 6,
        // are unequal so that mixing up player and event would show.
        PlayerPrefs::SetString("gunSkinData", "AK47|12;3;0:0:3:5:|Colt|15;0;|");
        PlayerPrefs::SetString("armor", "3|2|40.5|");
        PlayerPrefs::SetInt("piggyBank_PigLevel", 4);
        PlayerPrefs::SetInt("GunLevel", 5);
        PlayerPrefs::SetInt("EST_GunLevel", 6);
        PlayerPrefs::SetInt("breakChangeDataVersion", 5);
        PlayerPrefs::SetString("prevPurchased", "gold;cash;");

        // The quest text below can be loaded only with a table row of its type and counter, 20.
        DailyQuestRecord kills;
        kills.questType = DailyQuestType::KillRovivus;
        kills.counter = 20;
        Fill(ConfigManager::instance().configDailyQuest(), {kills});
        const std::string quest = format("0:0:{0};1;0;20;7;0;100;2;1;0|", int(kills.questType));
        PlayerPrefs::SetString("dailyQuestData", quest);
        // Turns the first flag from 0 to 1, so that the two lists of quests can't be taken for one
        // another.
        PlayerPrefs::SetString("dailyQuestData_X2", "1" + quest.substr(1));
    }
};

TEST_F(SaveTest, everythingComesBackAsItWas) {
    system->StoreGame();
    ExpectSameAfterRestart();
    PlayHalfTheCampaign();
    system->StoreGame();
    ExpectSameAfterRestart();
    ChangeEverything();
    ExpectSameAfterRestart();
    // Looks at the player as well, since the rounds above compare only stored values.
    EXPECT_EQ(User().armor.at(3).durability, 40.5);
    EXPECT_TRUE(User().gunSkinData.at("AK47").IsEnable(3));
    EXPECT_EQ(User().dailyQuestDataMain.size(), 1);
    EXPECT_EQ(User().level, User().levelQuestMission);
}

TEST_F(SaveTest, theCloudBringsBackWhatItCarries) {
    system->StoreGame();
    ExpectSameFromTheCloud();
    PlayHalfTheCampaign();
    system->StoreGame();
    ExpectSameFromTheCloud();
    ChangeEverything();
    // The pack is made from the player, so the changed store has to be loaded first.
    Restart();
    system->StoreGame();
    ExpectSameFromTheCloud();
}

TEST_F(SaveTest, whatAClockStoredThatWasAheadComesBackToThePresent) {
    const Span zone = engine::clock().zone();
    // Results are compared to the tick, so the clock must stand still from here to the last check.
    const Date now = ServerConfigManager::Now().as(DateKind::None), later = now.addDays(30);
    const auto fileTime = [&](const Date& date) { return toText(date.toFileTime(zone)); };
    const auto farm = [](const Date& end) {
        return R"({"tickTime_RestartLimit":)" + toText(end.ticks()) + R"(,"highestDamage":7})";
    };
    const auto booster = [&](const Date& time, std::string_view member = "NewDay") {
        return format("{{\"Ammo\":{{\"Lv\":2,\"{0}\":\"{1}\"}}}}", member, time.toIso(zone));
    };
    const std::string inCity = booster(now.addMinutes(30 * 60), "TimeDisappear");  // as its table says
    const struct {
        const char* key;
        std::string stored, mended;
    } cases[] = {
        {"lastLocalTimePlaying", toText(later.ticks()), toText(now.ticks())},
        {"subadsoffer", fileTime(now.addDays(900)), fileTime(now.addDays(365))},
        {"subadsoffer", fileTime(now.addDays(14)), fileTime(now.addDays(14))},  // paid for twice
        {"player_free_box_open_time", toText(now.addMinutes(5).ticks()), toText(now.addMinutes(5).ticks())},
        {"adIntervalTimes", format("a:0;b:{0};", later.ticks()), format("a:0;b:{0};", now.ticks())},
        {"EST_dailyQuestResetTime", fileTime(later), fileTime(now.addMinutes(15))},
        {"farmmode_data", farm(later), farm(now.date().addDays(1))},
        {"EST_dic_booster", inCity, inCity},
        {"dic_booster", booster(later), booster(now)}};
    // A time further ahead than its key allows is pulled back to now or to that key's limit: 900
    // days of the offer become 365, and a quest reset in 30 days comes in 15 minutes. Nearer
    // times, such as 14 days or 5 minutes, stay. Only the time is replaced: a:0 and highestDamage
    // come through unchanged.
    for (const auto& [key, stored, mended] : cases) {
        PlayerPrefs::SetString(key, stored);
        MendTimesAhead();
        EXPECT_EQ(PlayerPrefs::GetString(key), mended) << key;
    }
    // The player already in memory is mended too, or the next save would bring the wrong time
    // back.
    EXPECT_EQ(User().lastLocalTimePlaying, now.ticks());
}

TEST_F(SaveTest, aDamagedValueCostsOnlyItself) {
    system->StoreGame();
    // Gives each value something other than its default, so that a loss can be seen. Loading and
    // storing once more makes the picture one that a restart reproduces.
    ChangeEverything();
    Restart();
    system->StoreGame();
    const OrderedMap<std::string, Value> whole = AllStored();
    const std::string damage = "\x01?;:|x|";
    for (const auto& [damaged, value] : whole) {
        // Each round starts from the whole save, since the round before has left its damage and
        // what was stored after it.
        for (const auto& [key, good] : whole) Restore(key, good);
        PlayerPrefs::SetString(damaged, damage);
        log::theLog().clear();
        Restart();
        // Damage must be reported or, where the value is plain text, come back as it was. The
        // daily quests are logged by that name and not by their key.
        const bool isLogged = log::theLog().contains(damaged) || log::theLog().contains("daily quests");
        system->StoreGame();
        EXPECT_TRUE(isLogged || PlayerPrefs::GetString(damaged) == damage) << damaged;
        for (const auto& [key, good] : whole) {
            if (key != damaged && key != "SessionId" && !damaged.starts_with("dailyQuestData")) {
                ASSERT_EQ(Stored(key), good) << key << " after damage to " << damaged;
            }
        }
    }
}

TEST_F(SaveTest, aGunLevelOutOfRangeIsRepaired) {
    // The player's level and that of gun 12 repair each other: a good one replaces the bad one, so
    // 99999 and 7 give 7, and 9 and -5 give 9. When both are out of range, the battles won decide.
    const struct {
        int level, ofGun, repaired;
    } cases[] = {{99999, 7, 7}, {-5, 7, 7}, {99999, 99999, 3}, {9, -5, 9}};  // two battles are won
    for (const auto& [level, ofGun, repaired] : cases) {
        User().gunLevel = level;
        User().inventory.set(12, ofGun);
        system->StoreGame();
        Restart();
        EXPECT_EQ(User().gunLevel, repaired) << level;
        EXPECT_EQ(User().inventory.at(12), repaired) << level;
    }
}

TEST_F(SaveTest, savesOfEarlierVersionsAreRead) {
    BattleConfig raidBoss;
    raidBoss.battleInfoID = 7;
    Fill(ConfigManager::instance().configBattleRaidBoss(), {raidBoss});
    PlayerPrefs::DeleteAll();
    PlayerPrefs::SetString("CompleteBattle", "1|2|3|7|");
    PlayerPrefs::SetString("gameMoney", "-5");
    PlayerPrefs::SetInt("level", 6);
    PlayerPrefs::SetInt("AI_viewAdsCount", 9);
    PlayerPrefs::SetInt("piggyBank_PigLevel", 0);
    // Nothing is stored after this, so the new key BattleCompleted below was written by loading
    // alone. 7 is a raid boss battle and drops out of the list, negative money becomes 0, and the
    // first start without a SessionId counts as 0.
    Restart();
    EXPECT_EQ(User().battleCompleted.ListVal(), (List<int>{1, 3}));
    EXPECT_EQ(PlayerPrefs::GetString("BattleCompleted"), "1|3|");
    EXPECT_EQ(User().gameMoney, 0);
    EXPECT_EQ(User().level, 6);
    EXPECT_EQ(User().rewardedVideoAdsTimelifeCounter, 9);
    EXPECT_EQ(User().piggyBank_PigLevel, 1);
    EXPECT_EQ(User().EST_gunLevel, 1);
    EXPECT_EQ(User().sessionId, 0);
}

TEST_F(SaveTest, nothingIsSavedBeforeTheTutorialIsOver) {
    // Deletes one key that a save writes; if it is back afterwards, the save took place.
    const auto saves = [&] {
        PlayerPrefs::DeleteKey("payMoney");
        system->SaveGameLocal();
        return PlayerPrefs::HasKey("payMoney");
    };
    EXPECT_TRUE(saves());

    User().tutorialStep = 2;
    EXPECT_FALSE(saves());
    // Without the first play, an unfinished tutorial doesn't hold saving back, but one that is
    // running does.
    system->isShowFirstPlay = false;
    EXPECT_TRUE(saves());
    QV2TutorialController::IsRunning() = true;
    EXPECT_FALSE(saves());
    // The flag is static and would outlive this test.
    QV2TutorialController::IsRunning() = false;
    User().battleCompleted.Init({1, 1});
    EXPECT_TRUE(saves());
    system->isShowFirstPlay = true;
    // A step far past the end isn't enough by itself: battle 1 won twice doesn't stand for battles
    // 1 and 2.
    User().tutorialStep = 1000;
    EXPECT_FALSE(saves());
    User().battleCompleted.Init({1, 2});
    EXPECT_TRUE(saves());
    system->state.isDataLoadOK = false;
    EXPECT_FALSE(saves());
}

TEST_F(SaveTest, nothingOfAGameThatWasNeverSavedHelpsTheNextOne) {
    PlayerPrefs::DeleteAll();
    // This object isn't replaced by Restart, so its bonus stays in memory until LoadData
    // overwrites it, even when nothing is stored.
    PowerCalculate& power = GunSystem::Instance()->powerCalculate();
    const auto bonusAfterStart = [&] {
        Restart();
        power.LoadData();
        return power.PowerCalculateData()->BaseGunBonusPerOne;
    };
    power.AddGunBonus(0.5);
    EXPECT_EQ(bonusAfterStart(), 0);
    // Starts from 0 again, so 0.5 is saved and not 1.
    power.AddGunBonus(0.5);
    system->StoreGame();
    EXPECT_EQ(bonusAfterStart(), 0.5);
}

TEST_F(SaveTest, savesWhatHasChangedOnce) {
    const auto saves = [&] {
        PlayerPrefs::DeleteKey("payMoney");
        system->SaveGame();
        return PlayerPrefs::HasKey("payMoney");
    };
    system->state.isGameResourceChanged = true;
    // The refused save leaves the mark in place, so the change isn't lost; the first save on the
    // map clears it, and the next call finds nothing to do.
    EXPECT_FALSE(saves()) << "the splash screen is still there";
    EXPECT_TRUE(system->state.isGameResourceChanged);
    system->SetGameCurState(GameState::GAME_STATE_MAP);
    EXPECT_TRUE(saves());
    EXPECT_FALSE(saves());
}

}  // namespace
