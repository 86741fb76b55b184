/*
 * Checks that a player's record survives the way to the cloud and back, and that a bad one changes
 * nothing. Pack() gathers the UserData fields, the stored preferences and the purchases kept in
 * system->features into one DataPack; UnPack() checks such a pack and writes it back to these
 * places. The tests pack, alter the pack or the local state, unpack, and look at what came back.
 * They also cover events, receipts, unlock flags and records of earlier versions, where a plain
 * copy of the values would be wrong.
 */
#include "config/boxes/ConfigSupplyBox.h"
#include "config/offers/ConfigSKU.h"
#include "config/tutorial/ConfigTutorial.h"
#include "data/GrantedReceipts.h"
#include "data/Stored.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/services/Purchases.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"
#include "net/QClient.h"
#include "net/RealTimeController.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class CloudSave : public PlayerTest {
protected:
    CloudSave() {
        // Two tutorial steps, so that a tutorialStep of 3 is past the last one.
        Fill(ConfigManager::instance().configTutorial(), {TutorialConfig(), TutorialConfig()});
        UserData& user = User();
        user.ggid = "player7";
        // More than 32 bits can hold, so a narrower number anywhere on the way would show.
        user.gameMoney = 5'000'000'000;
        user.payMoney = 12;
        // The keys are out of order on purpose: the order of the inventory has to survive too.
        user.inventory = {{15, 3}, {12, 1}};
        user.gunSkinData.set("AK47", SkinData::Parse("12;3;3:5:"));
        user.battleCompleted.Init({1, 40});
        user.completeBattle = {3, 1};
        user.dicMission.set(0, {41, 1, 2});
        user.breakChangeDataVersion = 5;
        user.piggyBank_CurStep = 4;
        user.dailyQuestDataMain.add(Shared<DailyQuestData>::make());
        PlayerPrefs::SetInt("player_gacha_level", 4);
        PlayerPrefs::SetString("season_pass_data", R"({"seasonId":3,"list_ClaimedReward":[{"Item1":true}]})");
        PlayerPrefs::SetString("current_forever_ads_sku", "adsfree");
        PlayerPrefs::SetString("player_free_box_open_time", "638000000000000000");
        PlayerPrefs::SetInt("player_current_free_open", 1);
        PlayerPrefs::SetInt("EST_remain_rewarded_ads_to_spinV2", 2);
        // Purchases are kept outside UserData, so they have to be packed and reset separately.
        system->features.prevPurchased = "a;b;";
    }

    /// The same player's record with one member changed.
    DataPack With(std::string name, Json value) {
        DataPack pack = User().Pack();
        pack.set(std::move(name), std::move(value));
        return pack;
    }
    // Clears the three places a record is spread over, then leaves a foreign key and a foreign
    // purchase that unpacking has to remove.
    void BecomeAnother() {
        User() = {};
        PlayerPrefs::DeleteAll();
        PlayerPrefs::SetInt("other", 1);
        system->features.prevPurchased = "z;";
    }
};

TEST_F(CloudSave, bringsEverythingToAFreshDevice) {
    // Goes through text, so that whatever the written form loses is lost here too.
    const DataPack sent = Json::parse(User().Pack().write());
    BecomeAnother();
    ASSERT_TRUE(User().UnPack(sent));

    UserData& user = User();
    EXPECT_EQ(user.ggid, "player7");
    EXPECT_EQ(user.gameMoney, 5'000'000'000);
    EXPECT_EQ(user.inventory.keys(), (List<int>{15, 12}));
    EXPECT_TRUE(user.gunSkinData.at("AK47").IsEnable(3));
    EXPECT_EQ(user.battleCompleted.Max(), 40);
    EXPECT_EQ(user.completeBattle.values(), (List<int>{3, 1}));
    EXPECT_TRUE(user.dicMission.empty()) << "the world map chooses anew";
    EXPECT_EQ(user.dailyQuestDataMain.size(), 1);
    EXPECT_EQ(user.tutorialStep, 3) << "or nothing would ever be saved";

    EXPECT_FALSE(PlayerPrefs::HasKey("other"));
    EXPECT_EQ(PlayerPrefs::GetInt("player_gacha_level"), 4);
    // The default differs from the stored 1, so a missing key can't pass for a restored one.
    EXPECT_EQ(PlayerPrefs::GetInt("player_current_free_open", 2), 1);
    EXPECT_EQ(PlayerPrefs::GetString("player_free_box_open_time"), "638000000000000000");
    EXPECT_EQ(PlayerPrefs::GetString("season_pass_data"),
              R"({"seasonId":3,"list_ClaimedReward":[{"Item1":true}]})");
    EXPECT_EQ(PlayerPrefs::GetString("current_forever_ads_sku"), "adsfree");
    EXPECT_EQ(PlayerPrefs::GetString("prevPurchased"), "a;b;");
    // Packing again compares the members that aren't checked by name above. dicMission is left out
    // because unpacking clears it.
    const DataPack sentAgain = User().Pack();
    for (const auto& [name, value] : sentAgain.members()) {
        if (name == "dicMission" || name.starts_with("EST_")) continue;  // no event is running
        EXPECT_EQ(value.write(), sent[name].write()) << name;
    }
}

TEST_F(CloudSave, aRecordThatCannotBeRightChangesNothing) {
    const struct {
        const char* member;
        // Each case has a value that its member can't hold, such as a null amount, a word for a
        // number or text that isn't a list.
        Json value;
    } cases[] = {{"GameMoney", nullptr},       {"PayMoney", "much"},
                 {"battleCompleted", nullptr}, {"inventory", "everything"},
                 {"Sensitivity", "\x01"},      {"playerGachaLevel", "high"},
                 {"seasonPassData", 5},        {"dateTime_FreeBoxOpen", "soon"}};
    for (const auto& one : cases) {
        // Emptied for each case, so that the member's name found below comes from this refusal.
        log::theLog().clear();
        const DataPack pack = With(one.member, one.value);
        User().gameMoney = 77;
        EXPECT_FALSE(User().UnPack(pack)) << one.member;
        EXPECT_EQ(User().gameMoney, 77) << one.member;
        // Preferences and purchases must be untouched as well, so the pack has to be checked
        // before the first value is written.
        EXPECT_EQ(PlayerPrefs::GetInt("player_gacha_level"), 4) << one.member;
        EXPECT_EQ(system->features.prevPurchased, "a;b;");
        EXPECT_TRUE(log::theLog().contains(one.member));
    }
    // A pack that isn't an object at all is refused in the same way.
    EXPECT_FALSE(User().UnPack(Json()));
    EXPECT_FALSE(User().UnPack(Json::array()));
}

TEST_F(CloudSave, anyRecordIsTakenWholeOrNotAtAll) {
    // A fixed seed damages the same places in every run.
    Random random(5);
    // Packed once before the loop, so a record taken in one round doesn't alter the text of the
    // next.
    const std::string text = User().Pack().write();
    int taken = 0;
    for (int i = 0; i < 1000; ++i) {
        std::string damaged = text;
        for (int changes = random.range(1, 4); changes > 0; --changes) {
            // Characters are replaced, not inserted, and the new ones are mostly those that JSON
            // is built from, so some results still parse and others break.
            damaged[std::size_t(random.below(int(text.size())))] = random.pick(std::string("0a\"{,:n"));
        }
        const DataPack pack = Json::tryParse(damaged);
        // The text was packed with another amount, so -7 is left only if nothing was written.
        User().gameMoney = -7;
        if (User().UnPack(pack)) {
            ++taken;
            // Compared with the damaged pack and not with the fixture's amount, since the damage
            // may have hit the digits and still left a valid number.
            EXPECT_EQ(std::to_string(User().gameMoney), pack["GameMoney"].asText());
        } else {
            EXPECT_EQ(User().gameMoney, -7);
        }
    }
    // Makes sure that both branches have run; otherwise the loop could pass while proving nothing.
    EXPECT_GT(taken, 0);
    EXPECT_LT(taken, 1000);
}

TEST_F(CloudSave, staysUnderThePlayersOwnId) {
    // An empty id in the pack must not replace the one the player has.
    ASSERT_TRUE(User().UnPack(With("Ggid", "")));
    EXPECT_EQ(User().ggid, "player7");
    User().ggid.clear();
    int code = 0;
    QClient::SaveUserData([&](int result) { code = result; });
    // The callback has run before SaveUserData returns, as no frame passes in between.
    EXPECT_EQ(code, QClient::kFailed);
    EXPECT_FALSE(log::theLog().contains("QClient")) << "nothing was sent";
}

TEST_F(CloudSave, turnsOfTheWheelThatNobodyHasUsedComeAlong) {
    sessionState<LuckySpinConfig>().FreeSpinPerCycle = 2;
    // Only the time of the last refill is stored here, no count of turns left. The restored count
    // is then a full cycle of 2.
    PlayerPrefs::SetString("last_time_recover_free_spin", "\"2026-01-05T16:00:00\"");
    ASSERT_TRUE(User().UnPack(User().Pack()));
    EXPECT_EQ(PlayerPrefs::GetInt("remain_free_spin"), 2);
}

TEST_F(CloudSave, countsBeginAnewWithoutTheirDates) {
    PlayerPrefs::SetInt("EST_remain_rewarded_ads_to_spinV2", 0);
    ASSERT_TRUE(User().UnPack(With("dateTime_FreeBoxOpen", nullptr)));
    // The fixture stored 1. Without its date that count means nothing, so reading it gives 2
    // again.
    EXPECT_EQ(PlayerPrefs::GetInt("player_current_free_open", 2), 2);
    EXPECT_EQ(PlayerPrefs::GetInt("EST_remain_rewarded_ads_to_spinV2"), 2);

    // A count of 3 free spins comes back as 1, while 0 stays 0.
    for (const auto& [sent, restored] : {std::pair(3, 1), std::pair(0, 0)}) {
        ASSERT_TRUE(User().UnPack(With("spinCountFree", sent)));
        EXPECT_EQ(PlayerPrefs::GetInt("spin_count_free"), restored);
    }
    // The level is at least 1: a sent 0 is raised and higher ones are kept.
    for (const auto& [sent, restored] : {std::pair(0, 1), std::pair(1, 1), std::pair(5, 5)}) {
        ASSERT_TRUE(User().UnPack(With("piggyBank_PigLevel", sent)));
        EXPECT_EQ(User().piggyBank_PigLevel, restored);
    }
}

TEST_F(CloudSave, aShortListOfFlagsLeavesTheOthersAlone) {
    PlayerPrefs::SetInt("first_time_unlock_bank", 0);
    // Two flags for a longer list: the first two features take them by position and the rest keep
    // what the device had.
    ASSERT_TRUE(User().UnPack(With("FirstTimeUnlockFeature", Json::array().add(false).add(true))));
    EXPECT_EQ(PlayerPrefs::GetInt("first_time_unlock_spinner", 7), 0);
    EXPECT_EQ(PlayerPrefs::GetInt("first_time_unlock_quest", 7), 1);
    // The default 7 can't come from a flag, so it shows that the key wasn't written at all.
    EXPECT_EQ(PlayerPrefs::GetInt("first_time_unlock_supply_box", 7), 7);
    EXPECT_EQ(PlayerPrefs::GetInt("first_time_unlock_bank", 7), 0);
}

TEST_F(CloudSave, newFeaturesAreShownToThoseWhoCanSeeThem) {
    constexpr int kMail = 17, kRaidPass = 19;
    for (const int version : {69, 70}) {
        User().newUserVersion = version;
        // The flag depends on the version the player began with: 70 sets it, 69 doesn't.
        EXPECT_EQ(User().Pack()["FirstTimeUnlockFeature"][kMail].asFlag(), version == 70);
    }
    // Without stored raid pass data there is nothing to collect, so the flag is off.
    EXPECT_FALSE(User().Pack()["FirstTimeUnlockFeature"][kRaidPass].asFlag());
    for (const bool isClaimed : {true, false}) {
        // Item2 stays unclaimed in both rounds, so the difference comes from Item1 alone.
        const Json reward = Json::object().set("Item1", isClaimed).set("Item2", false);
        PlayerPrefs::SetString("raid_pass_data",
                               Json::object().set("list_ClaimedReward", Json::array().add(reward)).write());
        EXPECT_EQ(User().Pack()["FirstTimeUnlockFeature"][kRaidPass].asFlag(), !isClaimed);
    }
}

TEST_F(CloudSave, battlesOfAnotherDevicesEventDontComeBack) {
    User().EST_completeBattle = {5};
    ASSERT_TRUE(User().UnPack(With("EST_battleCompleted", Json::array())));
    // Loads the local save again, where the 5 set above must not turn up as a completed battle;
    // Max() is 0 for an empty set.
    ASSERT_TRUE(system->LoadGameLocal());
    EXPECT_EQ(User().EST_battleCompleted.Max(), 0);
}

TEST_F(CloudSave, sendsTheNormalSpaceWhereverThePlayerIs) {
    EnterSpecialSpace();
    // GameMoney() follows the space the player is in, so this changes the event's money and leaves
    // the field gameMoney at 5,000,000,000.
    User().GameMoney() = 1;
    User().dailyQuestClaimedBigRewardMain = true;
    const DataPack pack = User().Pack();
    EXPECT_EQ(pack["GameMoney"].asText(), "5000000000");
    // Number and order of the members are fixed: adding, dropping or moving one in Pack() has to
    // be matched here.
    EXPECT_EQ(pack.size(), 280);
    EXPECT_EQ(pack.members().entryAt(0).key, "Udid");
    EXPECT_EQ(pack.members().entryAt(246).key, "GoldenFortuneData");
    ASSERT_TRUE(User().UnPack(pack));
    EXPECT_TRUE(User().dailyQuestClaimedBigRewardMain);
    // The normal flag must not spill into the event's, although the player is in the event while
    // unpacking.
    EXPECT_FALSE(User().EST_dailyQuestClaimedBigReward);
}

TEST_F(CloudSave, whatIsStillToBeGivenComesAlong) {
    const std::string prizes = R"([{"RewardType":"Gold","RewardValue":50,"slot":2}])";
    PlayerPrefs::SetString("owed_wheel_prizes", prizes);
    PlayerPrefs::SetString("sweep_owed", "totalCash=5");
    User().newSpinReward = {7, 3};
    const DataPack sent = User().Pack();
    BecomeAnother();
    // Set after the change of player, so it belongs to this device and not to the pack; unpacking
    // has to remove it.
    PlayerPrefs::SetInt("subscriptionAdsOfferInDay", 30);
    ASSERT_TRUE(User().UnPack(sent));
    EXPECT_EQ(PlayerPrefs::GetString("owed_wheel_prizes"), prizes);
    EXPECT_EQ(PlayerPrefs::GetString("sweep_owed"), "totalCash=5");
    EXPECT_FALSE(PlayerPrefs::HasKey("subscriptionAdsOfferInDay")) << "its price came back as well";
    EXPECT_EQ(User().newSpinReward, (List<int>{7, 3}));

    // Copies the pack without two of its members. A member that is absent leaves the local value
    // alone, unlike one that is sent empty, so prizes still owed aren't lost.
    DataPack older = Json::object();  // which doesn't know of all this
    for (const auto& [name, value] : sent.members()) {
        if (name != "owed_wheel_prizes" && name != "newSpinReward") older.set(name, value);
    }
    ASSERT_TRUE(User().UnPack(older));
    EXPECT_EQ(PlayerPrefs::GetString("owed_wheel_prizes"), prizes);
    EXPECT_EQ(User().newSpinReward, (List<int>{7, 3}));
}

TEST_F(CloudSave, saysWhichPaymentsItHolds) {
    const Receipt first{"1", "gold"}, second{"2", "gold"};
    GrantedReceipts::Add(first);
    GrantedReceipts::WriteDown(first);
    PlayerPrefs::DeleteKey(GrantedReceipts::kStoreKey);  // an older save has taken its place
    // Drops the records held in memory; otherwise the first receipt would still be known although
    // its key is gone.
    StoredRecordBase::ForgetAll();
    GrantedReceipts::Add(second);
    GrantedReceipts::WriteDown(second);
    // Holds the second receipt only, since the first was forgotten before packing.
    const DataPack sent = User().Pack();
    GrantedReceipts::Add(first);  // granted again, but the backup doesn't have it
    ASSERT_TRUE(User().UnPack(sent));
    EXPECT_TRUE(GrantedReceipts::Has("2"));
    EXPECT_FALSE(GrantedReceipts::Has("1"));
    // The first was written down as granted but isn't in the restored record, so it counts as
    // lost.
    EXPECT_EQ(GrantedReceipts::Lost().size(), 1);
}

/// Also one that is over: its rewards are still to be collected.
TEST_F(CloudSave, anEventGoesOnElsewhere) {
    for (const bool hasEvent : {true, false}) {
        ConfigEventShortTimeFirstRecord event;
        event.EventName = "Harvest";
        // Ended five minutes ago, and still its money and inventory have to come along.
        event.EventEndTimeStamp = RealTimeController::Instance()->Now().addMinutes(-5);
        // An empty name stands for no event. In that round the money, the stock and the collected
        // count set below must not be restored.
        PlayerPrefs::SetString("EST_event_name", hasEvent ? toJsonText(event) : "");
        PlayerPrefs::SetInt("EST_event_collected", 2);
        User().EST_gameMoney = 70;
        User().EST_inventory = {{12, 4}};
        const DataPack sent = User().Pack();
        BecomeAnother();
        ASSERT_TRUE(User().UnPack(sent));
        EXPECT_EQ(PlayerPrefs::GetString("EST_event_name").empty(), !hasEvent);
        EXPECT_EQ(PlayerPrefs::GetInt("EST_event_collected"), hasEvent ? 2 : 0);
        EXPECT_EQ(User().EST_gameMoney, hasEvent ? 70 : 0);
        EXPECT_EQ(User().EST_inventory.size(), hasEvent ? 1 : 0);
    }
}

TEST_F(CloudSave, recordsOfEarlierVersionsAreBroughtUpToDate) {
    Fill(ConfigManager::instance().configSKU_c0143828(), {{8, "pack.gold"}});
    UserData& user = User();
    // Purchases under numbers: the table names 8 but not 9, so only the three of 8 can be carried
    // over.
    user.boughtSKUIDs_c0143828 = {{8, 3}, {9, 1}};
    user.dicMissionPos = {{1, 1}};

    // Version 0 together with no game entered marks a fresh record: it gets the current version
    // and nothing is converted.
    user.breakChangeDataVersion = 0;
    user.enterGameCounter = 0;
    user.CheckBreakChangeData();
    EXPECT_TRUE(user.boughtSKUIDs.empty()) << "a fresh record has nothing to bring up";
    EXPECT_EQ(user.breakChangeDataVersion, 5);

    // An older record, although the counter is still 0: purchases move to their names, and mission
    // positions and daily quests are emptied.
    user.breakChangeDataVersion = 1;
    user.CheckBreakChangeData();
    EXPECT_EQ(user.boughtSKUIDs, (OrderedMap<std::string, int>{{"pack.gold", 3}}));
    EXPECT_TRUE(user.dicMissionPos.empty());
    EXPECT_TRUE(user.dailyQuestDataMain.empty());
    // The new version is stored too, or the conversion would run again at the next start.
    EXPECT_EQ(PlayerPrefs::GetInt("breakChangeDataVersion"), 5);
}

}  // namespace
