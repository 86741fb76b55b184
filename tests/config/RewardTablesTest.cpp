/*
 * Checks the reward, event, spin and shop tables. Most draw or look up one row, and the tests make
 * the outcome certain by giving a weight to a single row or by accepting each possible result.
 * Much of the rest is about rows that don't fit: depending on the table, a missing key gives null,
 * the nearest row or a placeholder, and an unknown name throws or falls back to a default. Callers
 * can't carry the behaviour of one table over to another.
 */
#include <gtest/gtest.h>

#include "config/boxes/ConfigBoxDetail.h"
#include "config/events/LiveOpsTables.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/rewards/ConfigLootBox.h"
#include "config/rewards/ConfigMysteryReward.h"
#include "config/rewards/ConfigResourceConvertToGold.h"
#include "config/shop/ConfigShopBank.h"
#include "engine/base/Error.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

TEST(ConfigGiftReward, drawsByWeight) {
    Session session;
    ConfigGiftReward gifts;
    EXPECT_FALSE(gifts.GetRadomReward());
    // Weights needn't add up to 100: the sum is 30, and only reward 2 can be drawn.
    gifts.LoadFromString("\n1\t0\t5\t0\n2\t1\t6\t30\n3\t2\t7\t0\n");
    EXPECT_EQ(gifts.sumPercent, 30);
    for (int i = 0; i < 50; ++i) ASSERT_EQ(gifts.GetRadomReward()->ID, 2);

    int calls = 0;
    const auto count = [&](const auto&, bool isDrawn, const auto& last) {
        calls += isDrawn && last ? 10 : 1;
    };
    // Each full 100 is a sure gift and the remaining 0.5 a small chance of a third. The division
    // lets both 2 and 3 pass.
    EXPECT_EQ(gifts.GetRadomRovivuGiftReward(nullptr, 200.5f, count).size() / 2, 1);  // two, rarely three
    EXPECT_TRUE(gifts.GetRadomRovivuGiftReward(nullptr, 0, count).empty());
    // This fits one callback with a drawn gift and a last value, worth 10, and one without, worth
    // 1.
    EXPECT_EQ(calls, 11);

    int tokens = 0;
    for (const auto& gift : ConfigGiftReward::GetEventRewardBossClover()) tokens += gift->value;
    EXPECT_EQ(tokens, 20);
}

TEST(ConfigGiftRewardLimit, isNoneWhenItIsNotClear) {
    ConfigGiftRewardLimit limits;
    // "Hard" is listed twice, and the lookup then gives nothing rather than choosing one of the
    // two.
    limits.LoadFromString("\n1\tHard\t1\t1\t1\n2\tHard\t2\t2\t2\n3\tBoss\t3\t3\t3\n");
    EXPECT_FALSE(limits.GetConfig("Hard"));
    EXPECT_EQ(limits.GetConfig("Boss")->Cash, 3);
}

TEST(ConfigEndlessRewardRandom, offersOneBonusOfEachOption) {
    ConfigEndlessRewardRandom bonuses;
    // The second column is the option and the sixth the gun. Gun 7 gets its own row a, gun 9 gets
    // b and gun 3 falls to c, each followed by d for option 2. Row 1 is for option 2 as well, yet
    // d is the one offered.
    bonuses.LoadFromString(
        "\n1\t2\t50\t0\tskipped\t0\t1\n2\t1\t50\t0\ta\t7\t1\n3\t1\t50\t0\tb\t4\t1\n4\t1\t50\t0\tc\t0\t1\n"
        "5\t2\t50\t0\td\t0\t1\n");
    const auto names = [&](int gun) {
        std::string text;
        for (const auto& bonus : bonuses.GetRewardRandomByGunId(gun)) text += bonus->ItemName;
        return text;
    };
    EXPECT_EQ(names(7), "ad");
    EXPECT_EQ(names(9), "bd");
    EXPECT_EQ(names(3), "cd");
}

TEST(ConfigMysteryReward, numbersItsSlotsWithinTheirSpin) {
    ConfigMysteryReward slots;
    std::string text = "\n";
    // The hundreds are the spin and the rest is the slot: 102 is slot 2 of spin 1. The record's id
    // becomes 2, but it is still looked up by 102.
    for (const char* id : {"101", "102", "201"}) text += std::string(id) + "\t1\t\t\t\t\t5\t\t\t\t1\t1\t\t\n";
    slots.LoadFromString(text);
    EXPECT_EQ(slots.GetRecordsBySpinId(1).size(), 2);
    EXPECT_EQ(slots.GetConfigById(102)->id, 2);
    EXPECT_FALSE(slots.GetConfigById(2));
    EXPECT_EQ(slots.GetConfigById(201)->num, 1);

    ConfigSpin spins;
    // Conditions are name and value pairs separated by a bar; the unknown foo is passed over.
    spins.LoadFromString("\n1\ta\t0\t\t\t\tmission:12|foo:3\n2\tb\t1\t\t\t\t\n");
    EXPECT_EQ(spins.GetConfigById(1)->unlockmission, 12);
    EXPECT_EQ(spins.GetConfigById(2)->unlockmission, 0);
}

TEST(ConfigLootBox, readsItsRewards) {
    ConfigLootBox boxes;
    // The cash column holds a minimum and a maximum, and the boost column a rate followed by a
    // minimum and a maximum. The second text below has a single cash number and stops the load.
    boxes.LoadFromString("\n1\t5\t60\t10\t100;200\t\t30;1;2\t\t\n");
    const auto box = boxes.GetConfigById(1);
    EXPECT_EQ(box->MaxCash, 200);
    EXPECT_EQ(box->RateBoost, 30);
    EXPECT_EQ(box->MaxBoost, 2);
    EXPECT_THROW(boxes.LoadFromString("\n1\t5\t60\t10\t100\t\t\t\t\n"), Error);
}

TEST(ConfigResourceConvertToGold, tellsSomeKindsApartByTheirIcons) {
    ConfigResourceConvertToGold table;
    // CASH is found whatever the icon, while the two SKIN rows can only be told apart by theirs,
    // so an unknown icon finds neither.
    table.LoadFromString("\n1\tCASH\ta\t1\t1\n2\tSKIN\ta\t1\t2\n3\tSKIN\tb\t1\t3\n");
    EXPECT_EQ(table.GetResourceDetail("CASH", "any")->id, 1);
    EXPECT_EQ(table.GetResourceDetail("SKIN", "b")->id, 3);
    EXPECT_FALSE(table.GetResourceDetail("SKIN", "c"));
}

TEST(ConfigLuckySpinner, stopsAtSlotsWithAWeight) {
    Session session;
    ConfigLuckySpinnerReward slots;
    EXPECT_EQ(slots.RandomSlot(), 0);
    // Only slot 6 has a weight, so the wheel always stops there. The name gold2 is read regardless
    // of capitals, and an unknown name becomes Gold1 instead of an error.
    slots.LoadFromString("\n5\t1\tgold2\t1\t0\t0\n6\t2\tnonsense\t1\t1\t40\n7\t3\tCash1\t1\t0\t0\n");
    EXPECT_EQ(slots.RandomSlot(), 6);
    EXPECT_EQ(slots.GetConfigByID(5)->RewardType, SpinnerRewardType::Gold2);
    EXPECT_EQ(slots.GetConfigByID(6)->RewardType, SpinnerRewardType::Gold1);

    using enum SpinnerRewardType;
    ConfigLuckySpin spins;
    EXPECT_FALSE(spins.GetConfigBySpinIndex(1));
    // The first number picks gold and the second cash, so 3 and 0 give Gold3 and Cash1. The 5 is
    // out of range and gives Gold1. A first number of 0 gives Cash3 in row 1, the same as its
    // second reward.
    spins.LoadFromString("\n1\t0\t3\n2\t3\t0\n3\t1\t1\n4\t5\t2\n");
    const std::pair<SpinnerRewardType, SpinnerRewardType> rewards[] = {
        {Cash3, Cash3}, {Gold3, Cash1}, {Gold1, Cash1}, {Gold1, Cash2}};
    // The four rows repeat, so spin 5 is row 1 again. By the same count 0 lands on row 4, but a
    // negative spin has no row.
    for (int spin = 1; spin <= 8; ++spin) {
        const auto row = spins.GetConfigBySpinIndex(spin);
        EXPECT_EQ(std::pair(row->RewardID1, row->RewardID2), rewards[(spin - 1) % 4]) << spin;
    }
    EXPECT_EQ(spins.GetConfigBySpinIndex(0)->SpinIndex, 4);
    EXPECT_FALSE(spins.GetConfigBySpinIndex(-1));
}

TEST(LiveOpsTables, answerBeyondTheirEnds) {
    Session session;
    ConfigELOGachaBoxRate levels;
    // Level 3 is a gap and has no row, whereas a level past the end gets the last one.
    levels.LoadFromString("\n1\t5\t1\t0\t0\t0\t0\n2\t5\t2\t0\t0\t0\t0\n4\t5\t4\t0\t0\t0\t0\n");
    EXPECT_EQ(levels.GetConfigByLevel(2)->RateCommon, 2);
    EXPECT_FALSE(levels.GetConfigByLevel(3));
    EXPECT_EQ(levels.GetConfigByLevel(9)->RateCommon, 4);

    ConfigELOWheelOfFortuneDetail wheel;
    std::string text = "\n";
    for (const char* capacity : {"1", "1", "3", "1"})
        text += std::string("1\tgold\tx\t1\t") + capacity + "\trare\t1\n";
    wheel.LoadFromString(text);
    // The numbers are what has been won from each slot. Slot 1 is used up, slot 2 is untouched and
    // slot 3 has one of its 3 left; slot 4 has no number and isn't returned. Capacity stays the
    // written 3, not what remains.
    const auto left = wheel.GetConfigRemainRewards({1, 0, 2});
    ASSERT_EQ(left.size(), 2);
    EXPECT_EQ(left[1]->Capacity, 3);
    EXPECT_THROW(wheel.LoadFromString("\n1\tsilver\tx\t1\t1\trare\t1\n"), Error);
}

TEST(ConfigShopBank, findsTheLastShownRowOfACategory) {
    Session session;
    const auto row = [](int id, const char* type, int isShow, const char* bundles) {
        return std::to_string(id) + "\t" + type + "\t\t" + std::to_string(isShow) + "\t2\t1\t\t\t\t\t0\t0\t" +
               bundles + "\t0\t0\t0\t0\t0\t0\t0\t0\t0\n";
    };
    ConfigShopBankView view;
    // The three spellings are one category. Row 3 is hidden, so the last shown row is 2, but its
    // bundle c is still required.
    view.LoadFromString("\n" + row(1, "CASH", 1, "a;;b") + row(2, "cash", 1, "") + row(3, "Cash", 0, "c"));
    EXPECT_EQ(view.GetRecordByType(ShopBankCategoryType::CASH)->id, 2);
    EXPECT_EQ(view.GetRequiredBundleNames(ShopBankCategoryType::CASH), (List<std::string>{"a", "b", "c"}));
    // A category without rows gets a record with rowNum 0 here, not null.
    EXPECT_EQ(view.GetRecordByType(ShopBankCategoryType::GROWTH)->rowNum, 0);

    ConfigShopBankCashProgression progress;
    progress.LoadFromString("\n0\t1\n10\t2\n20\t3\n");
    // A mission takes the last row it has reached, 12 that of 10 and 25 that of 20; one before the
    // first row gets the first.
    for (const auto& [mission, factor] : {std::pair(12, 2), {25, 3}, {-5, 1}}) {
        EXPECT_EQ(progress.GetConfigById(mission, true)->Multiplier, factor) << mission;
    }
}

TEST(ConfigRaidboss, rewardsAndHealthGoOnPastTheTables) {
    Session session;
    ConfigRaidbossReward rewards;
    // Boss 9004's own row has 0 in the fifth column, so the row with boss 0 is used instead. Boss
    // 9001 has a row with 100 and gets that one.
    rewards.LoadFromString("\n1\t2\ta\t1\t100\t0\n2\t2\tb\t1\t0\t9004\n3\t2\tc\t1\t100\t9001\n");
    EXPECT_EQ(rewards.GetRewards(2, 9004).first()->gift, "a");
    EXPECT_EQ(rewards.GetReward(2, 9004)->gift, "a");
    EXPECT_EQ(rewards.GetReward(2, 9001)->gift, "c");
    EXPECT_FALSE(rewards.GetReward(5, 9001));

    ConfigRaidBossHPScale health;
    health.LoadFromString("\n1\t10\t2.0\n2\t11\t2.5\n");
    EXPECT_EQ(health.GetBiasHP(10), 2);
    // Past the last row the factor grows by 9 percent: 2.5 * 1.09, with 1.09 held as a float,
    // which accounts for the trailing digits.
    EXPECT_DOUBLE_EQ(health.GetBiasHP(12), 2.7250000834465027);

    ConfigRaidbossBoss bosses;
    // The rows differ only in id and boss number, so IsCommingSoon goes by these and not by a flag
    // in the row.
    bosses.LoadFromString("\n1\t0\t\t\t9001\t\n2\t0\t\t\t9002\t\n");
    EXPECT_FALSE(bosses.records[0]->IsCommingSoon());
    EXPECT_TRUE(bosses.records[1]->IsCommingSoon());
}

TEST(ConfigBoxDetail, laterRowsReplaceEarlierOnes) {
    ConfigBoxDetail boxes;
    const auto box = [](const char* name) {
        return std::string("5\t0\tpremium\t") + name + "\t\t\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\n";
    };
    // Both rows have the same id and type, and the later one wins in either lookup.
    boxes.LoadFromString("\n" + box("old") + box("new"));
    EXPECT_EQ(boxes.GetRecordById(5)->boxName, "new");
    EXPECT_EQ(boxes.GetRecordByBoxType(BoxType::PREMIUM)->boxName, "new");
}

}  // namespace
