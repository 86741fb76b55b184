/*
 * Checks the key-value store from the bottom up: the lists of key names it keeps by type, its
 * export to XML, an entry that can be edited before it is saved, and the typed wrappers over
 * single keys. PlayerPrefs is reached through static calls, so each test opens a Session of its
 * own first. What one layer writes is read back through another, which pins down the stored form
 * as well as the value.
 */
#include "data/PlayerPrefs.h"

#include <gtest/gtest.h>

#include "engine/object/ValueTypes.h"

#include "data/PlayerPrefsEntry.h"
#include "data/Stored.h"
#include "engine/base/Files.h"
#include "engine/base/Xml.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"

namespace {

using namespace QProject;

// A key set with two types is listed under both, as "name" is. The lists are sorted, and a deleted
// key leaves its list. SaveListKeys is what puts them into the settings.
TEST(PlayerPrefs, remembersTheNamesOfAllKeys) {
    Session session;
    PlayerPrefs::SetString("name", "Ann");
    PlayerPrefs::SetInt("level", 3);
    PlayerPrefs::SetFloat("aim", 0.5f);
    PlayerPrefs::SetInt("name", 1);
    PlayerPrefs::SetInt("gone", 1);
    PlayerPrefs::DeleteKey("gone");
    PlayerPrefs::SaveListKeys();
    EXPECT_EQ(settings().text("list_keys_player_prefs_string"), R"(["name"])");
    EXPECT_EQ(settings().text("list_keys_player_prefs_int"), R"(["level","name"])");
    EXPECT_EQ(settings().text("list_keys_player_prefs_float"), R"(["aim"])");
}

// Of a readable list only the entries that aren't text are lost, here the 5. A list that is null
// or can't be parsed counts as empty and must not throw.
TEST(PlayerPrefs, takesUpStoredNamesAndLeavesOutDamage) {
    Session session;
    settings().setText("list_keys_player_prefs_string", R"(["old",5])");
    settings().setText("list_keys_player_prefs_int", "null");
    settings().setText("list_keys_player_prefs_float", "\x01{");
    EXPECT_EQ(PlayerPrefs::KeysString(), (OrderedSet<std::string>{"old"}));
    EXPECT_TRUE(PlayerPrefs::KeysInt().empty());
    EXPECT_TRUE(PlayerPrefs::KeysFloat().empty());
}

TEST(PlayerPrefs, exportsAllSettings) {
    Session session;
    const std::string folder = createTemporaryFolder();
    PlayerPrefs::SetFloat("aim", 0.25f);
    PlayerPrefs::SetInt("level", -3);
    PlayerPrefs::SetString("name", "<Ann & Bob>");
    PlayerPrefs::ExportPlayerPrefs(folder + "/all");
    // A name without an extension gets .ppe; one that has an extension keeps it.
    PlayerPrefs::ExportPlayerPrefs(folder + "/other.ppe.txt");
    EXPECT_EQ(listFiles(folder), (List<std::string>{"all.ppe", "other.ppe.txt"}));

    const XmlElement list = parseXml(readText(folder + "/all.ppe"));
    std::string shown;
    for (const XmlElement& entry : list.child("dict").children) shown += entry.name + "=" + entry.text + " ";
    // Texts come first, then floats, then integers, whatever the order in which they were set. The
    // angle brackets and the ampersand survive only if the export escapes them.
    EXPECT_EQ(shown, "key=name string=<Ann & Bob> key=aim real=0.25 key=level integer=-3 ");
    removePath(folder);
}

TEST(PlayerPrefsEntry, findsEditsAndRenamesASetting) {
    Session session;
    PlayerPrefs::SetInt("level", 3);
    PlayerPrefsEntry entry("level");
    EXPECT_EQ(entry.Type(), PlayerPrefsEntry::ValueType::Integer);

    entry.SetKey("rank");
    entry.SetValue(4);
    EXPECT_TRUE(entry.HasChanged());
    entry.RevertChanges();
    EXPECT_EQ(entry.Key(), "level");
    EXPECT_EQ(entry.Value(), PlayerPrefsEntry::Setting(3));

    // Until SaveChanges the new name exists in the entry alone. Saving moves the value, 3, to
    // "rank" and removes "level".
    entry.SetKey("rank");
    entry.SaveChanges();
    EXPECT_FALSE(PlayerPrefs::HasKey("level"));
    EXPECT_EQ(PlayerPrefs::GetInt("rank"), 3);
    EXPECT_FALSE(entry.HasChanged());
}

TEST(Stored, livesInTheStoreAlone) {
    Session session;
    // Constant objects can be assigned to, since the value isn't in them: a bool is stored as the
    // integer 0 or 1, a 64-bit number as text, because 5'000'000'000 doesn't fit an int.
    constexpr Stored<bool> isNew("shown", true);
    constexpr Stored<std::int64_t> time("time");
    EXPECT_TRUE(isNew);
    isNew = false;
    time = 5'000'000'000;
    EXPECT_EQ(PlayerPrefs::GetInt("shown", 7), 0);
    EXPECT_EQ(PlayerPrefs::GetString("time"), "5000000000");
    PlayerPrefs::DeleteAll();
    EXPECT_TRUE(isNew);
    EXPECT_EQ(time, 0);
}

TEST(Stored, recordsOutliveDamageInOneOfTheirParts) {
    Session session;
    // "x" is no key and "?" no value, so those two pairs are dropped and 1 and 5 stay.
    PlayerPrefs::SetString("boxes", R"({"1":4,"x":2,"3":"?","5":6})");
    constexpr StoredRecord<OrderedMap<int, int>> boxes("boxes");
    EXPECT_EQ(boxes->get(1), 4);
    EXPECT_EQ(boxes->get(5), 6);

    boxes->set(7, 8);
    boxes.Save();
    PlayerPrefs::SetString("boxes", "{}");
    EXPECT_EQ(boxes->get(7), 8) << "held in memory";
    PlayerPrefs::DeleteAll();
    EXPECT_TRUE(boxes->empty());
}

}  // namespace
