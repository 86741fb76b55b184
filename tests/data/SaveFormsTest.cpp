/*
 * Pins down the texts in which lists, maps, skins and quests are saved. A bar closes each field or
 * record, with semicolons and colons inside the richer ones. The tests write a text under one key,
 * load it with the function for its type, and often turn it back into text to compare. Reading is
 * forgiving: a damaged part is dropped while its neighbours stay, and a map with nothing readable
 * in it is told apart from an empty one.
 */
#include "data/SaveForms.h"

#include "config/quests/ConfigDailyQuest.h"
#include "engine/base/Random.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

class SaveForms : public PlayerTest {
protected:
    /// Stores a text and answers its name.
    static std::string_view As(std::string_view text) {
        // All texts share this one key, so a call replaces the text of the call before.
        PlayerPrefs::SetString("value", text);
        return "value";
    }
};

TEST_F(SaveForms, writeWhatTheyRead) {
    const List<int> list{3, 7, -12};
    // 205 stands before 101 on purpose: maps keep the order of insertion, and the comparison of
    // keys below checks that it survives.
    const OrderedMap<int, int> levels{{205, 1}, {101, 2}};
    const OrderedMap<int, double> powers{{1, 0.1}, {2, 1e15}};
    const OrderedMap<int, std::int64_t> times{{4, 5'000'000'000}};
    const OrderedMap<std::string, int> marks{{"AK47", 1}};
    EXPECT_EQ(GetDataAsString(list), "3|7|-12|");
    EXPECT_EQ(GetDataAsString(levels), "205|1|101|2|");
    EXPECT_EQ(LoadListInt(As(GetDataAsString(list))), list);
    EXPECT_EQ(LoadDictionaryIntInt(As(GetDataAsString(levels)))->keys(), levels.keys());
    EXPECT_EQ(LoadDictionaryIntDouble(As(GetDataAsString(powers))), powers);
    EXPECT_EQ(LoadDictionaryIntLong(As(GetDataAsString(times))), times);
    EXPECT_EQ(LoadDictionaryStringInt(As(GetDataAsString(marks))), marks);

    // A bar would shift everything behind it.
    EXPECT_EQ(GetDataAsString(List<std::string>{"a|b", "c"}), "ab|c|");
}

TEST_F(SaveForms, tellAMissingMapFromAnEmptyOne) {
    EXPECT_FALSE(LoadDictionaryIntInt("missing"));
    EXPECT_TRUE(LoadDictionaryStringLong("missing").empty());
    EXPECT_TRUE(LoadListInt("missing").empty());
    // A field counts only when a bar closes it. In "101|2|205|1" the last 1 might be the start of
    // a longer number, so it is dropped, and 205, left without a value, goes with it. An empty
    // text is still a map.
    const struct {
        const char* text;
        OrderedMap<int, int> map;
    } cases[] = {
        {"", {}}, {"5|1|", {{5, 1}}}, {"5|1", {}}, {"101|2|205|1", {{101, 2}}}, {"101|2|205|", {{101, 2}}}};
    for (const auto& one : cases) {
        ASSERT_TRUE(LoadDictionaryIntInt(As(one.text))) << one.text;
        EXPECT_EQ(*LoadDictionaryIntInt(As(one.text)), one.map) << one.text;
    }
}

TEST_F(SaveForms, damageCostsOnlyWhatIsDamaged) {
    EXPECT_EQ(LoadListInt(As("3|x||7|")), (List<int>{3, 7}));
    // Pairs are read two fields at a time even when one is damaged: x|3 and 4|\xff go as wholes,
    // so 5|6 isn't shifted. For a key that comes twice the later value wins.
    EXPECT_EQ(LoadDictionaryIntInt(As("1|2|x|3|4|\xff|5|6|")), (OrderedMap<int, int>{{1, 2}, {5, 6}}));
    EXPECT_EQ(LoadDictionaryIntInt(As("1|2|1|3|")), (OrderedMap<int, int>{{1, 3}}));
    // Without one good pair there is no map at all, and one warning for the text rather than one
    // for each field. The third has a key too large for an int.
    for (const char* rubbish : {"\x07\xfe", "a|b|", "99999999999|1|", "|||"}) {
        log::theLog().clear();
        EXPECT_FALSE(LoadDictionaryIntInt(As(rubbish))) << rubbish;
        EXPECT_EQ(log::theLog().count(Log::Level::Warning), 1) << rubbish;
    }
    // A number stored under the key is no map either.
    PlayerPrefs::SetInt("value", 5);
    EXPECT_FALSE(LoadDictionaryIntInt("value"));
    // The text must be a number to its end, or the fallback is returned.
    EXPECT_EQ(PlayerPrefs::GetLong(As("12x"), 50), 50);
    EXPECT_EQ(PlayerPrefs::GetLong(As("-12"), 50), -12);
}

TEST_F(SaveForms, skinsStandOverTheDefaults) {
    // The second 1 replaces 3 parts by 4 but keeps its first position, and the 9, without a
    // partner, is dropped.
    SkinData skins = SkinData::Parse("12;2;1:3:3:5:1:4:9");
    EXPECT_EQ(skins.ToString(), "12;2;1:4:3:5:");
    EXPECT_TRUE(skins.IsEnable(3));
    // Takes one part of five away: the skin is still owned but can't be used.
    skins.AddPart(3, -1);
    EXPECT_FALSE(skins.IsEnable(3));
    EXPECT_TRUE(skins.isOwnSkin(3));
    EXPECT_EQ(SkinData::Parse("12;0;").ToString(), "12;0;");
    // Parse itself throws when the second field isn't closed; the loader for whole maps, below,
    // has to cope with damage.
    EXPECT_THROW(SkinData::Parse("12;0"), FormatError);

    const auto guns = LoadDictionaryStringSkinData(As("AK47|12;3;3:5:|Colt|15;?|"));
    EXPECT_EQ(guns.at("AK47").ToString(), "12;3;3:5:");
    EXPECT_EQ(guns.at("Colt").ToString(), "15;0;");
    // With nothing stored, the gun gets an entry from the tables, with each of its skins at zero
    // parts.
    EXPECT_EQ(LoadDictionaryStringSkinData("missing").at("AK47").ToString(), "12;0;0:0:3:0:");
}

TEST_F(SaveForms, dailyQuestsComeBackWithTheirTableRow) {
    DailyQuestRecord kills;
    kills.questType = DailyQuestType::KillRovivus;
    kills.counter = 30;
    kills.questId = "kills";
    Fill(ConfigManager::instance().configDailyQuest(), {kills});

    // The first field is the quest's type and the fourth its counter; together they lead to the
    // table row.
    const std::string record = "47;5012;0;30;12;0;2000;5;0;0|";
    // The head, 1:0:, holds flags, the first being the claimed big reward. Of the records, the
    // second asks for 31, which no row does, and the third is too short, so one quest is left.
    PlayerPrefs::SetString("quests", "1:0:" + record + "47;1;0;31;0;0;0;0;0;0|47;1|");
    PlayerPrefs::SetString("quests_X2", "0:0:");
    const auto quests = LoadDailyQuestData("quests", User());
    ASSERT_EQ(quests.size(), 1);
    EXPECT_EQ(quests[0]->questId, "kills");
    EXPECT_EQ(GetDataAsString(quests), record);
    EXPECT_TRUE(User().dailyQuestClaimedBigRewardMain);
    EXPECT_FALSE(User().dailyQuestClaimedBigRewardX2Main);
    EXPECT_TRUE(LoadDailyQuestData("missing", User()).empty());
}

TEST_F(SaveForms, readWhatEarlierVersionsWrote) {
    // Armour comes in threes: number, level, durability. The x spoils only the armour numbered 2.
    const auto armours = LoadDictionaryIntInfoArmor(As("1|3|80|2|x|5|3|1|0.5|"));
    ASSERT_TRUE(armours);
    EXPECT_EQ(armours->at(1).level, 3);
    EXPECT_EQ(armours->at(3).durability, 0.5);
    EXPECT_EQ(armours->size(), 2);
    EXPECT_EQ(GetDataAsString(*armours), "1|3|80|3|1|0.5|");

    const auto quests = LoadQuestMissionData(As("4:9;12;10;3;0;0;500;TRUE;0|bad|"));
    ASSERT_EQ(quests.size(), 1);
    EXPECT_EQ(quests.at(4).questType, QuestType::KillRovivus);
    EXPECT_TRUE(quests.at(4).rewarded);

    const auto passQuests = LoadDailyBattlePassQuestData(As("47;1;0;30;2;3;4;1;q7|"));
    ASSERT_EQ(passQuests.size(), 1);
    EXPECT_EQ(passQuests[0]->questId, "q7");
    EXPECT_EQ(passQuests[0]->status, DailyQuestStatus::DONE);
}

/// Whatever a stored text holds, the game must start with it.
TEST_F(SaveForms, survivesAnyBytes) {
    // A fixed seed gives the same texts in every run, so a failure can be repeated.
    Random random(3);
    const List<std::string> written{"101|2|205|1|",
                                    "AK47|12;3;3:5:|Colt|15;0;|",
                                    "1:0:47;5012;0;30;12;0;2000;5;0;0|",
                                    "4:9;12;10;3;0;0;500;True;0|",
                                    "47;1;0;30;2;3;4;1;q7|",
                                    "1|3|80|"};
    for (int i = 0; i < 3000; ++i) {
        std::string text = random.pick(written);
        for (int changes = random.range(1, 6); changes > 0; --changes) {
            // The length is given because the text holds a zero byte, which would otherwise end
            // it. Ten takes in the closing zero as well. Bytes are replaced, not inserted, so the
            // text keeps its length.
            text[std::size_t(random.below(int(text.size())))] = random.pick(std::string("|;:-.x7\0\xff", 10));
        }
        As(text);
        // The results don't matter here: the test fails if one of these calls throws.
        LoadListInt("value");
        LoadListString("value");
        LoadDictionaryIntInt("value");
        LoadDictionaryIntDouble("value");
        LoadDictionaryStringInt("value");
        LoadDictionaryIntInfoArmor("value");
        LoadQuestMissionData("value");
        LoadDailyBattlePassQuestData("value");
        LoadDailyQuestData("value", User());
        // The gun's number holds even when its record is damaged or its name is gone.
        EXPECT_EQ(LoadDictionaryStringSkinData("value").at("Colt").GunID, 15) << text;
    }
}

}  // namespace
