/*
 * Checks that rewards left unclaimed when a raid season ends reach the owner of the pass once,
 * whatever happens in between. Time moves by feeding CheckDataEvent server replies whose start
 * lies further back; that call notices the new season and pays. Gold, cash and owed boxes are read
 * before and after, and their difference is compared with the expected gain. The later fixture
 * repeats this across restarts with save folders on a disk, where writes may be cut off or fail.
 */
#include <filesystem>
#include <set>

#include "config/passes/ConfigRaidPass.h"
#include "config/skins/ConfigSkinForSale.h"
#include "core/util/QUtil.h"
#include "data/DataPack.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Files.h"
#include "engine/disk/DiskRecord.h"
#include "engine/settings/SettingsStore.h"
#include "flow/map/ControlMapView.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"
#include "tests/passes/PassGame.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

/// What the end of a season leaves to the owner of the raid pass.
class RaidPassEnd : public PassGame {
protected:
    // A season of 7 days and its pause of 3 make a cycle of 10, so days 1, 11 and 21 each lie one
    // day into seasons 1, 2 and 3.
    static constexpr double kFirst = 1, kSecond = 11, kThird = 21;  ///< days since the start, in each season

    struct Belongings {
        std::int64_t gold = 0, cash = 0;
        int boxes = 0;
        bool operator==(const Belongings&) const = default;
        friend Belongings operator-(const Belongings& a, const Belongings& b) {
            return {a.gold - b.gold, a.cash - b.cash, a.boxes - b.boxes};
        }
        friend void PrintTo(const Belongings& all, std::ostream* out) {
            *out << all.gold << " gold, " << all.cash << " cash, " << all.boxes << " boxes";
        }
    };
    // Boxes are counted while still owed, so a gain shows before the player has opened them.
    static Belongings Owned() { return {User().payMoney, User().gameMoney, OwedBoxes::Count()}; }
    /// Of the first six tiers, which PREMIUM PLUS brings at once: eleven rewards.
    static constexpr Belongings kEleven = {60, 150'000, 4};

    /// The server tells of a day since the same start.
    void Answer(double day) { Raid().CheckDataEvent(ReplyOn(day)); }
    QueryEventResponse ReplyOn(double day) const { return RaidPassSince(day); }

    // The record is emptied first, so every call starts from an unclaimed first season. Buying
    // already marks the premium side of tier 1 as claimed in the raid pass, which is why six tiers
    // with two sides leave eleven rewards and not twelve.
    void BuyPlus() {
        Raid() = {};
        Answer(kFirst);
        PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
    }
};

TEST_F(RaidPassEnd, givesItsOwnerWhatHeHadReachedOnce) {
    constexpr EventID kRaid = EventID::BATTLEPASS_RAIDBOSS;
    const int top = Tables().configRaidPass()->GetConfigHighestTier()->level;
    const int priceOfSkin = Tables().configSkinForSale()->GetRecordByPicName("MP5", 8)->price;
    // Marks both sides of every tier as taken, so a case can isolate what it opens again or adds
    // afterwards.
    const auto claimAll = [] {
        for (auto& tier : Raid().list_ClaimedReward) tier = {true, true};
    };
    struct Case {
        const char* name;
        std::function<void()> play;
        Belongings gain;
    };
    // Each gain counts from after play(), so what a case claims itself is not in it: tier 1
    // claimed by hand leaves 150,000 - 20,000 = 130,000 cash. Without the pass even the free side
    // brings nothing at the end. Two points beyond the last tier bring 20 gold. In the last case
    // tier 10 alone is open, and its skin is already owned, so its price is paid in gold.
    const Case cases[] = {
        {"nothing claimed", [] {}, kEleven},
        {"the first tier claimed", [] { PassSystem::ClaimReward(kRaid, 1, 1, {}); }, {60, 130'000, 4}},
        {"without the pass", [] { Raid().passPremium_Type = 0; }, {}},
        {"two points after the last tier",
         [=] {
             claimAll();
             Raid().passTier = top;
             Raid().currentEXP = 2;
         },
         {20, 0, 0}},
        {"a skin that he has",
         [=] {
             Game().skins.UnlockGunSkinOnly("MP5", 8, false);
             claimAll();
             Raid().passTier = 10;
             Raid().list_ClaimedReward[9].premium = false;
         },
         {priceOfSkin, 0, 0}},
    };
    for (const auto& [name, play, gain] : cases) {
        BuyPlus();
        play();
        const Belongings before = Owned();
        // The same reply twice, a step back into the first season, forward again and on into the
        // third: the gain is measured from one starting point, so a second payment at any step
        // would show as a larger difference.
        for (const double day : {kSecond, kSecond, kFirst, kSecond, kThird}) {
            Answer(day);
            EXPECT_EQ(Owned() - before, gain) << name << ", day " << day;
        }
    }
}

TEST_F(RaidPassEnd, givesNothingOfAPassThatGoesOn) {
    // Day 8 is past the 7 days of play and before day 10, so the pass is bought in the pause and
    // belongs to season 2. Day 11 therefore pays nothing and keeps it, and day 21 ends it and
    // pays.
    constexpr double kPause = 8;
    Answer(kPause);
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
    const Belongings before = Owned();
    Answer(kSecond);
    EXPECT_EQ(Owned(), before);
    EXPECT_TRUE(Raid().HasPremiumPlus());
    Answer(kThird);
    EXPECT_EQ(Owned() - before, kEleven);
}

/// An empty battery sets the clock back by years.
TEST_F(RaidPassEnd, isNoneBeforeTheFirstSeason) {
    constexpr int kSeason = 37;
    // A negative age puts the start 1000 days ahead of the clock. The season number 37 is set by
    // hand to show that such a reply neither ends the running season nor renumbers it.
    const QueryEventResponse reply = RaidPassSince(-1000);
    Raid().CheckDataEvent(reply);
    Raid().seasonId = kSeason;
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
    const Belongings before = Owned();
    Raid().CheckDataEvent(reply);
    EXPECT_EQ(Owned(), before);
    EXPECT_TRUE(Raid().HasPremiumPlus());
    EXPECT_EQ(Raid().seasonId, kSeason);
}

/// The account is as old as the backup then, and its season ends for it.
TEST_F(RaidPassEnd, belongsToTheAccountThatWasRestored) {
    BuyPlus();
    Game().SaveGameLocal();
    const DataPack old = User().Pack();
    const Belongings before = Owned();
    Answer(kSecond);
    const DataPack recent = User().Pack();
    // The older backup holds the pass before its end and has to be paid again, while the recent
    // one already contains the payment and must not be. Both therefore end at the same total,
    // eleven rewards above the start.
    for (const DataPack& backup : {old, recent}) {
        ASSERT_TRUE(User().UnPack(backup));
        Answer(kSecond);
        EXPECT_EQ(Owned() - before, kEleven);
    }
}

TEST_F(RaidPassEnd, isToldBeforeItsBoxesComeUntilItIsRead) {
    User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
    BuyPlus();
    ClearTheMap();
    Answer(kSecond);
    PopupController::Instance()->ClearPopup();  // as a battle does
    Game().state.ShowWorldMap = true;
    ControlMapView::instance()->Show();
    Wait(3);
    // The queue of popups was emptied above, so the message can come only from what the record
    // still keeps as untold.
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    EXPECT_FALSE(GUIManager::IsLastestView(BoxGachaManager::kScreen));
    EXPECT_FALSE(Raid().untoldRewards.empty()) << "the game may end before it was read";
    const std::string message = TakeMessage();
    for (const char* line :
         {"Cash: 150,000", "Gold: 60", "Uncommon box", "Premium box", "Cards (Uncommon): 4"})
        EXPECT_TRUE(contains(message, line)) << message;
    // Taking the message is what clears the record, and the box screen follows after it.
    EXPECT_TRUE(Raid().untoldRewards.empty());
    Wait(3);
    EXPECT_TRUE(GUIManager::IsLastestView(BoxGachaManager::kScreen));
}

/// The same on a disk. Each start of the game asks the server.
class StoredRaidPassEnd : public RaidPassEnd {
protected:
    // The evening folder keeps the save as the owner left it and is not played from again; each
    // start uses the morning folder, which can be rebuilt at will.
    std::string evening = createTemporaryFolder(), morning = createTemporaryFolder();
    Belongings owned;

    /// The owner leaves the game, and his season ends.
    void SetUp() override {
        // Fourteen days are longer than one cycle of 10, so the season in which the pass was
        // bought is over at the next start.
        constexpr int kDaysOfSeason = 14;
        profile.keepsSettings = true;
        profile.saveFolder = evening;
        RaidPassEnd::SetUp();
        PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
        Game().SaveGameLocal();
        owned = Owned();
        session.reset();
        profile.startDate = profile.startDate.addDays(kDaysOfSeason);
        profile.saveFolder = morning;
        // Set after the first start, so it serves the later ones: eight seconds in, it leaves the
        // menu for the game.
        beforeScene = [] { after(kNoOwner, seconds(8), [] { Game().SuperMenuPlay(); }); };
    }
    void TearDown() override {
        // The session ends before its folders are removed, so that the game does not write into
        // them any more.
        session.reset();
        removePath(evening);
        removePath(morning);
    }
    // The old folder goes first, so nothing from an earlier start remains beside the copied files.
    void LeaveAsInTheEvening() const {
        removePath(morning);
        std::filesystem::copy(evening, morning, std::filesystem::copy_options::recursive);
    }
    // Joins the pass record and the three kinds of wealth into one string, read from the disk
    // without starting the game. Keys that are not stored are left out. A state with the pass
    // settled but the gold missing would give a string of its own.
    std::string StoredWealth() const {
        std::string wealth;
        const SettingValues values = SettingsStore(morning + "/settings.db").read();
        for (const char* key : {"raid_pass_data", "payMoney", "gameMoney", "owed_card_boxes"}) {
            if (const SettingValue* value = values.find(key))
                wealth += value->text + toText(value->bits) + " ";
        }
        return wealth;
    }
    /// What he has more once the game has started from there.
    Belongings GainOfStart() {
        // The gain is measured against the evening, not against the last start, so a second start
        // without a new payment still gives eleven rewards and a double one would give more.
        Start();
        const Belongings gain = Owned() - owned;
        session.reset();
        return gain;
    }
};

TEST_F(StoredRaidPassEnd, comesOnceWhateverBecomesOfTheDisk) {
    LeaveAsInTheEvening();
    // Recording begins after the copy, so it holds the writes of the start and not those of the
    // copying.
    DiskRecord record(morning);
    EXPECT_EQ(GainOfStart(), kEleven);
    record.end();

    std::set<std::string> seen;
    int givenAfter = 0;  // so many writes
    // The set is shared by all kinds of outage, so a state already met is not played again. A new
    // state found after zero steps leaves givenAfter at 0, and the next new one sets it.
    for (const Outage outage : kOutages) {
        record.replay(outage, [&](int steps, const DiskRecord::Files& files) {
            removePath(morning);
            writeFiles(files, morning);
            if (!seen.insert(StoredWealth()).second) return;
            if (givenAfter == 0) givenAfter = steps;
            EXPECT_EQ(GainOfStart(), kEleven) << int(outage) << " after " << steps;
        });
    }
    // One state is the evening before payment, the other is everything paid. A third would mean
    // that the values do not reach the disk together.
    EXPECT_EQ(seen.size(), 2) << "some of it is stored without the rest";

    errors.expect("");  // the game tells of the disk
    for (const auto kind : {DiskFault::Kind::Fails, DiskFault::Kind::IsFull}) {
        // Tries the five writes around the one that stored the payment: if that is number 40,
        // writes 38 to 42 go wrong in turn.
        for (int number = givenAfter - 2; number <= givenAfter + 2; ++number) {
            LeaveAsInTheEvening();
            {
                // The fault lasts for this block. What the first start gains is not judged,
                // because it may fail to store it; the second start, on a working disk, has to
                // reach the full amount.
                const DiskFault fault(morning, kind, number);
                GainOfStart();
            }
            EXPECT_EQ(GainOfStart(), kEleven) << int(kind) << " at " << number;
        }
    }
}

}  // namespace
