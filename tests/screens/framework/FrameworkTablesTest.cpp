/*
 * Checks how config tables take in rows, how tab-separated files become typed records, and what
 * build reporters and build settings yield. The table tests open a Session first and then merge
 * rows into tables held by the asset store. The file tests write a small text into a
 * ContentFolder, read it back through the class under test and compare the result. The log is
 * shared state, so it is cleared or hooked before its lines are judged.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "tests/assets/ContentFolder.h"
#include "ui/framework/build/BuildConfig.h"
#include "ui/framework/build/BuildReporter.h"
#include "ui/framework/bundles/BundleSystem.h"
#include "ui/framework/tables/ConfigBatch.h"
#include "ui/framework/tables/ConfigProperty.h"
#include "ui/framework/tables/CvsQuery.h"
#include "ui/framework/tables/DataUtil.h"
#include "ui/framework/tables/SerializableBigInteger.h"
#include "ui/framework/tables/TabTokenizer.h"

namespace Wrenkit {
namespace {

using namespace engine;

// --- Table assets -----------------------------------------------------------------------------------------

/// The keys of a table, for comparing.
std::string keysOf(const ConfigProperty& table) {
    std::string keys;
    // The device number shows which of two rows with the same key is there: after a merge "a1 "
    // has become "a2 ".
    for (const ConfigPropertyData& row : table.dataArray())
        keys += row.Key + std::to_string(row.Device) + " ";
    return keys;
}

// The asset store takes over the table and the tests hold just a handle. The cast down is right
// because the object was made as a ConfigProperty two lines earlier.
Handle<ConfigProperty> made(List<ConfigPropertyData> rows) {
    auto table = std::make_unique<ConfigProperty>();
    table->SetDataArray(std::move(rows));
    return static_cast<ConfigProperty*>(&assets().keep(std::move(table), "Table"));
}

List<AnyRecord> records(const std::string& keys) {
    List<AnyRecord> rows;
    for (const char key : keys) rows.add(AnyRecord::Of(ConfigPropertyData{std::string(1, key), "", 0, 0}));
    return rows;
}

TEST(ConfigTable, putsTheRowsOfAChildInTheirPlace) {
    Session session;
    const Handle<ConfigProperty> table = made({{"a", "", 0, 0}, {"b", "", 0, 0}});
    table->MergeData(records("cd"), "B");
    table->MergeData(records("e"), "C");
    // A second merge for child "B" replaces its rows instead of adding to them: c and d go, x, y
    // and z stand at 2 to 4, and the row of "C" moves from index 4 to 5.
    table->MergeData(records("xyz"), "B");
    EXPECT_EQ(keysOf(*table), "a0 b0 x0 y0 z0 e0 ");
    EXPECT_EQ(table->DataSourceChildIndex[0].Total, 3);
    EXPECT_EQ(table->DataSourceChildIndex[1].Index, 5);
    table->MergeData(records("f"), "C");
    EXPECT_EQ(keysOf(*table), "a0 b0 x0 y0 z0 f0 ");
    EXPECT_TRUE(table->Index_Key.contains("f"));
    // A record of another class is refused with an exception, not skipped.
    EXPECT_THROW(table->SetData({AnyRecord::Of(ChildIndexInfo())}), WrongCast);
}

TEST(ConfigTable, mergesIntoTheOneThatTheGameReads) {
    Session session;
    ConfigBatch batch;
    batch.mode = BatchMode::Singleton;
    batch.configs = {made({{"a", "", 1, 0}, {"b", "", 1, 0}})};
    batch.Load();
    EXPECT_EQ(ConfigProperty::Instance(), batch.configs[0]);
    EXPECT_TRUE(UserContext::Instance().Has("Wrenkit.ConfigProperty"));
    batch.mode = BatchMode::Merge;
    // Rows are matched by key: "a" gets device 2, "b" stays and "c" is added at the end. The
    // result is read through Instance(), since that is where the merged rows must arrive.
    batch.configs = {made({{"a", "", 2, 0}, {"b", "", 1, 0}, {"c", "", 1, 0}})};
    batch.Load();
    EXPECT_EQ(keysOf(*ConfigProperty::Instance()), "a2 b1 c1 ");
}

TEST(ABTestingInfo, refusesDataOfANewerApplication) {
    ContentFolder content;
    // The first file is what the application ships; the folders "old" and "new" are packed into
    // bundles below. The entry leaves out fields such as Parameter, which then print as empty.
    content
        .write("ABTestingInfo.data.json", R"({"class": "ABTestingInfoData", "Info": [
            {"System": "FireBase", "Variants": ["A", "B"], "Configs": ["Shop", "Guns"]}]})")
        .write("old/ABTestingInfo.data.json", R"({"class": "ABTestingInfoData", "Info": []})")
        .write("new/ABTestingInfo.data.json",
               R"({"class": "ABTestingInfoData", "Version": "1.0.1", "Info": []})");
    Session session(content.profile());  // the application has the version 1.0.0
    EXPECT_EQ(BaseConfig::GetABTestingVariants("Guns"), (List<std::string>{"A", "B"}));
    EXPECT_TRUE(BaseConfig::GetABTestingVariants("Zombies").empty());
    const std::string shipped =
        "ABTesting Info v1.0.0:\n---\n+ System: FireBase\n+ DecisionPoint: \n+ Parameter: \n"
        "+ Variants: [A, B]\n+ Configs: [Shop, Guns]\n+ Applied: []";
    EXPECT_EQ(BaseConfig::ABTestingInfo()->ToString(), shipped);

    Systems::Get().Install<BundleSystem>();
    // The order counts: the bundle is put in place, then a reload is asked for, and only then is
    // the info read.
    const auto infoWith = [&](const std::string& bundle) {
        BundleSystem::Instance()->GetBundle("configs").Value =
            bundles().open(bundle, packBundle(FolderFiles(content.path() + "/" + bundle)));
        BaseConfig::NeedToReloadConfig();
        return BaseConfig::ABTestingInfo()->ToString();
    };
    // A bundle goes before the shipped file even if its list is empty. The bundle "new" asks for
    // 1.0.1, which is above the application's 1.0.0, so the shipped info stays in use.
    EXPECT_EQ(infoWith("old"), "empty");
    EXPECT_EQ(infoWith("new"), shipped);
}

TEST(EncodedVersion, needsThreeNumbers) {
    // Each part has three decimal places: 2 * 1000000 + 10 * 1000 + 7 = 2010007.
    EXPECT_EQ(EncodedVersion("2.10.7"), 2010007);
    for (const char* wrong : {"2.10", "2.x.7", ""}) EXPECT_THROW(EncodedVersion(wrong), FormatError) << wrong;
}

// --- Table files ------------------------------------------------------------------------------------------

TEST(TabTokenizer, endsCellsAtTabsAndLines) {
    // Cells come out as one flat list. A final line end opens no further cell, but a tab before a
    // line end leaves an empty one, and so does an empty line. Quotes count only at the start of a
    // cell: there they keep tabs and line ends, a doubled quote stands for one, and an unclosed
    // one runs to the end of the text.
    const struct {
        std::string_view text;
        List<std::string> cells;
    } cases[] = {
        {"a\tb\r\n", {"a", "b"}},
        {"a\tb\t\n\nc", {"a", "b", "", "", "c"}},
        {"\"x\"\"y\"\t\"two\tcells\nand lines\"\nz", {"x\"y", "two\tcells\nand lines", "z"}},
        {"\"open", {"open"}},
        {"it\"s", {"it\"s"}},
        {"", {}},
    };
    for (const auto& [text, cells] : cases) {
        TabTokenizer tokenizer(text);
        List<std::string> read;
        while (const auto cell = tokenizer.Next()) read.add(*cell);
        EXPECT_EQ(read, cells) << text;
    }
}

// The values are single bits, so "Rare,Event" can be held as 2 + 4 = 6, which has no name of its
// own.
enum class Rarity { Common = 1, Rare = 2, Event = 4 };
DESCRIBE_ENUM(Rarity, Common, Rare, Event);

struct Place {
    int x = 0;
    int y = 0;
};
DESCRIBE(Place) {
    FIELDS(x, y);
}

// The defaults 7 and 3 are not zero, so that a cell read as 0 can be told from a field without a
// column.
struct Weapon {
    std::string id;
    int damage = 7;
    float speed = 0;
    bool isNew = false;
    Rarity rarity = Rarity::Common;
    List<int> levels;
    Place place;
    SerializableBigInteger price;
    int untouched = 3;
};
DESCRIBE(Weapon) {
    FIELDS(id, damage, speed, isNew, rarity, levels, place, price, untouched);
}

TEST(CvsQuery, turnsRowsIntoRecords) {
    ContentFolder content;
    // After the comments come the table's name and version, the column names, their types and then
    // the rows. A leading "//" inside the rows is plain data. The column "nowhere" has no field to
    // go to, and the rows may be shorter than the header.
    content.write("Weapons__C.tsv",
                  "//one\n//two\n//three\nWeapons\t2.10.7\n"
                  "id\tprice\tdamage\tspeed\tisNew\trarity\tlevels\tplace\tnowhere\n"
                  "string\t\tint|key\tfloat\tbool\tenum\tint[]\tPlace\tint\n"
                  "axe\t12345678901234567890\t12\t1.5e1\tTRUE\tRare,Event\t1|2;;3\t4;5;6\t9\n"
                  "axe\t1\n"
                  "//bow\t\tmany\t\t\tnone\t1|x|3\n");
    CvsQuery table(content.path() + "/Weapons__C.tsv");
    EXPECT_TRUE(table.IsValid());
    EXPECT_EQ(table.Version(), 2010007);
    EXPECT_EQ(table.Variant(), "C");
    EXPECT_EQ(table.StartLine(), 6);
    // The type cell of "price" is empty and counts as string; "int|key" is split into a type and
    // an extra.
    EXPECT_EQ(table.Headers()[1].Type, "string");
    EXPECT_EQ(table.Headers()[2].Extra, "key");

    const List<Weapon> weapons = table.DeserializeRows<Weapon>();
    // Three lines give two records: the second "axe" line adds none and leaves the price of the
    // first as it was.
    ASSERT_EQ(weapons.size(), 2);
    const Weapon& axe = weapons[0];
    EXPECT_EQ(axe.price.ToString(), "12345678901234567890");
    EXPECT_EQ(axe.damage, 12);
    EXPECT_EQ(axe.speed, 15);
    EXPECT_TRUE(axe.isNew);
    EXPECT_EQ(int(axe.rarity), 6);
    // Both "|" and ";" part a list, and the empty piece in "1|2;;3" is dropped. A piece that is no
    // number keeps its place as 0, as in the levels of the bow.
    EXPECT_EQ(axe.levels, (List<int>{1, 2, 3}));
    EXPECT_EQ(axe.place.y, 5);
    EXPECT_EQ(axe.untouched, 3);
    const Weapon& bow = weapons[1];
    EXPECT_EQ(bow.id, "//bow");
    EXPECT_EQ(bow.damage, 0);
    EXPECT_EQ(bow.levels, (List<int>{1, 0, 3}));
    EXPECT_EQ(table.DeserializeRows(classOf<Weapon>())[0].As<Weapon>().damage, 12);
}

TEST(CvsQuery, readsWhatATableSaysOfItself) {
    // "Child" must be spelled exactly so, and a blank parent falls back to the table's own name.
    // "1.2" has too few parts for a version, so the version stays 1.0.0; "1.x.3" below has three
    // parts and throws.
    const struct {
        std::string identity, parent;
        bool isChild;
        std::int64_t version;
    } cases[] = {
        {"Skins\tChild\tWeapons", "Weapons", true, 1000000}, {"Skins\tChild\t ", "Skins", true, 1000000},
        {"Skins\tchild\tWeapons", "Skins", false, 1000000},  {"Skins\t1.2", "Skins", false, 1000000},
        {"Skins\t1.2.3\tWeapons", "Skins", false, 1002003},
    };
    ContentFolder content;
    for (const auto& [identity, parent, isChild, version] : cases) {
        content.write("Skins.txt", identity + "\nid\nint\n");
        const CvsQuery table(content.path() + "/Skins.txt");
        EXPECT_TRUE(table.IsValid()) << identity;
        EXPECT_EQ(table.Parent(), parent) << identity;
        EXPECT_EQ(table.IsChild(), isChild) << identity;
        EXPECT_EQ(table.Version(), version) << identity;
    }
    // A table that lacks its names or types, or has fewer types than names, is logged and left
    // invalid. A file that isn't there throws instead.
    for (const char* broken : {"", "//only\n", "Skins\n", "Skins\nid\tname\nint\n", "Skins\n//id\n\n"}) {
        content.write("Skins.txt", broken);
        log::theLog().clear();
        EXPECT_FALSE(CvsQuery(content.path() + "/Skins.txt").IsValid()) << broken;
        EXPECT_EQ(log::theLog().lines().back().text, "Assert=Error");
    }
    EXPECT_THROW(CvsQuery("/nowhere.txt"), FileError);
    content.write("Skins.txt", "Skins\t1.x.3\nid\nint\n");
    EXPECT_THROW(CvsQuery(content.path() + "/Skins.txt"), FormatError);
}

TEST(SerializableBigInteger, readsWholeNumbersHoweverTheyAreWritten) {
    // The value counts, not the spelling: 1.50e1 is 15 and 5000e-3 is 5. What is not whole, not a
    // number or has a huge exponent becomes 0.
    const std::pair<const char*, const char*> cases[] = {
        {" -98765432109876543210 ", "-98765432109876543210"},
        {"1.50e1", "15"},
        {"+3E+2", "300"},
        {"2.00", "2"},
        {"1.5", "0"},
        {"abc", "0"},
        {"", "0"},
        {"-", "0"},
        {"1e999999999", "0"},
        {"5000e-3", "5"},
        {"12e", "0"},
    };
    for (const auto& [text, number] : cases) {
        EXPECT_EQ(SerializableBigInteger::Parse(text).ToString(), number) << text;
    }
    const SerializableBigInteger large = SerializableBigInteger::Parse("1e20");
    // This is 10^40 - 10^20 + 1, far beyond 64 bits, so a lost carry or borrow would show.
    EXPECT_EQ((large * large - large + 1).ToString(), "9999999999999999999900000000000000000001");
    EXPECT_EQ(fromJsonText<SerializableBigInteger>(toJsonText(large)), large);
}

// --- Builds -----------------------------------------------------------------------------------------------

TEST(BuildReporter, writesWhatEachServerReads) {
    using Build::Reporters::BuildReporter;
    using Severity = BuildReporter::MessageSeverity;
    Session session;
    std::string written;
    // The level, counted from 1, picks the letter I, W or E, so one string holds the level and
    // order of the lines.
    log::theLog().hook = [&](const Log::Line& line) {
        written += "IWE"[int(line.level) - 1] + line.text + "|";
    };
    // The minimum holds back messages but not the line of success: an Info message below Warning
    // leaves that line alone. TeamCity and VisualStudio write a message twice, once for the log
    // and once in the server's own form.
    const auto log = [&](const char* name, Severity severity, Severity least) {
        written.clear();
        const auto reporter = BuildReporter::CreateReporterByName(name);
        reporter->MinimumSeverity = least;
        reporter->Log("M", severity);
        reporter->IndicateSuccessfulBuild();
        return written;
    };
    EXPECT_EQ(log("Vantor", Severity::Warning, Severity::Debug), "W[wrenkit] M|");
    EXPECT_EQ(log("TeamCity", Severity::Info, Severity::Warning), "ISuccessful build ~0xDEADBEEF|");
    EXPECT_EQ(log("TeamCity", Severity::Error, Severity::Warning),
              "E[wrenkit] M|I##teamcity[message text='M'status='ERROR']|ISuccessful build ~0xDEADBEEF|");
    EXPECT_EQ(log("VisualStudio", Severity::Warning, Severity::Warning),
              "I[wrenkit] ##[warning]M|W[wrenkit] ##vso[task.logissue type=warning]M|"
              "I[wrenkit] ##[info]Successful build ~0xDEADBEEF|");
    // The hook refers to a local string, so it must be gone before the test returns.
    log::theLog().hook = nullptr;
    EXPECT_FALSE(BuildReporter::CreateReporterByName("vantor"));
    EXPECT_THROW(BuildReporter::Current().Log("M", Severity(7)), ArgumentError);
}

/// A store's settings, all there; `extra` stands before them, so that it counts.
std::string store(const std::string& id, const std::string& isDebug) {
    // The spaces around 9 and 10 are there on purpose: the version code is text and keeps them,
    // while the language is a number and loses them.
    return "<store><ID>" + id + "</ID><bundle_identifier>com.x</bundle_identifier><bundle_version>2.0.0" +
           "</bundle_version><bundle_version_code> 9 </bundle_version_code><apk_name>X</apk_name>" +
           "<build_version>001</build_version><device_filter>3</device_filter><is_debug>" + isDebug +
           "</is_debug><time_stamp>1.5</time_stamp><is_goldspin>false</is_goldspin><is_rateinstore>True" +
           "</is_rateinstore><linkrateinstore/><idfanpapefacebook/><is_tapjoy>false</is_tapjoy>" +
           "<defaultlanguage> 10 </defaultlanguage><ischoiselanguage>false</ischoiselanguage></store>";
}

TEST(BuildConfig, readsTheStoresOfAFile) {
    ContentFolder content;
    const std::string path = content.path() + "/build.xml";
    Build::Configuration::BuildConfig config;
    // Nothing has been written to the path yet, so the current store comes from the defaults.
    config.LoadConfig(path);
    EXPECT_EQ(config.currentConfigStore().buildName, "Brackwater");

    content.write("build.xml", "<r><curstore>Steam</curstore>" + store("Steam", "TRUE") + "</r>");
    config.LoadConfig(path);
    EXPECT_EQ(config.dicConfigStore.size(), 3);
    EXPECT_EQ(config.currentConfigStore().bundleVersionCode, " 9 ");
    EXPECT_TRUE(config.currentConfigStore().isDebug);
    EXPECT_EQ(config.currentConfigStore().defaultLanguage, 10);

    // "yes" is no truth value, so reading stops at is_debug. The store keeps what was read up to
    // there, and the time stamp 1.5 behind it never arrives.
    content.write("build.xml", "<r><curstore>Apple</curstore>" + store("Google", "yes") + "</r>");
    log::theLog().clear();
    config.LoadConfig(path);
    EXPECT_EQ(log::theLog().lines().front().text, "Fail to read configuration file: " + path);
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 2);
    EXPECT_EQ(config.currentConfigStore().buildName, "X");    // before the fault
    EXPECT_EQ(config.currentConfigStore().timeStamp, "0.0");  // behind it
}

}  // namespace
}  // namespace Wrenkit
