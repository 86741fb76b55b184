/*
 * Puts the settings through changes, restarts, damage, locks, outages and kills, and checks which
 * values come back and which trouble is reported. The fixture gives each test a folder, and a
 * restart ends one run and begins the next on the same files. The store is an SQLite database,
 * with copies beside it whose names add an ending such as ".good" or ".good-day". Tests reach it
 * from above through the session's settings, directly through a SettingsStore, or from outside
 * with SQLite and plain file writes. Outside changes mostly happen between runs, so the session
 * has to be closed before them.
 */
#include "engine/settings/Settings.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <unistd.h>

#include <bit>
#include <fstream>
#include <limits>
#include <optional>
#include <thread>

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/disk/DiskRecord.h"
#include "engine/session/Session.h"
#include "tests/settings/KilledRuns.h"

namespace engine {
namespace {

class StoredSettings : public testing::Test {
protected:
    std::string folder_ = createTemporaryFolder();
    // Built from the folder, so it has to be declared after it.
    std::string file_ = folder_ + "/settings.db";
    std::optional<Session> session_;

    ~StoredSettings() override {
        // The run lets go of its files before the folder is removed under it.
        session_.reset();
        removePath(folder_);
    }

    RunProfile played() const {
        RunProfile profile;
        // A headless run leaves the saved files alone, so nothing would be left for the next run
        // to find.
        profile.headless = false;
        profile.saveFolder = folder_;
        return profile;
    }
    /// Ends the run, if there is one, and begins the next.
    Settings& restart() {
        // The last run has to give up the store first, because a second claim on it is refused.
        // Settings taken from that run are gone afterwards, which is why some tests hold a pointer
        // and set it anew.
        session_.reset();
        session_.emplace(played());
        return settings();
    }
};

std::string readRaw(const std::string& path) {
    const std::vector<std::uint8_t> bytes = readBytes(path);
    // Iterators can't turn into characters, so the braces pick the constructor for a range and
    // copy the bytes as they are, zeros included.
    return {bytes.begin(), bytes.end()};
}

TEST(Settings, OneKeyHoldsOneValueOfOneKind) {
    Session session;
    Settings& all = settings();
    EXPECT_EQ(all.integer("a", 7), 7);
    EXPECT_EQ(all.text("a"), "");

    // A stored 0 is a value and must win over the fallback.
    all.setInteger("a", 0);
    EXPECT_EQ(all.integer("a", 7), 0);
    // Reading as another kind converts nothing; it gives the fallback, as if the key weren't
    // there.
    EXPECT_EQ(all.text("a", "none"), "none");
    EXPECT_EQ(all.real("a", -1), -1);

    // No text is stored as an empty one. The key stays, and its integer is gone, since a key holds
    // one value only.
    all.setText("a", std::nullopt);
    EXPECT_TRUE(all.has("a"));
    EXPECT_EQ(all.text("a", "none"), "");
    EXPECT_EQ(all.integer("a", 7), 7);

    all.remove("a");
    // Removing a key that is already gone is allowed.
    all.remove("a");
    EXPECT_FALSE(all.has("a"));
}

TEST_F(StoredSettings, ComeBackAsTheyWere) {
    // The length is given because of the zero byte, which would otherwise end the text after "k".
    // The 7 bytes are k, 0, FF, a space, two quotes and a line feed.
    const std::string odd("k\0\xFF '\"\n", 7);
    const std::string table(100'000, 'x');
    // Values that a detour through decimal text or a plain comparison could spoil unseen: minus
    // zero equals zero, and a NaN doesn't even equal itself. That is why their bits are compared
    // below.
    const float reals[] = {0.1f, -0.0f, std::numeric_limits<float>::infinity(),
                           std::bit_cast<float>(0x7FC12345), std::numeric_limits<float>::denorm_min()};

    Settings* all = &restart();
    all->setText(odd, odd);
    all->setText("table", table);
    all->setText("", "");
    all->setInteger("least", std::numeric_limits<int>::min());
    for (int i = 0; i < 5; ++i) all->setReal("real" + std::to_string(i), reals[i]);

    all = &restart();
    EXPECT_EQ(all->text(odd), odd);
    EXPECT_EQ(all->text("table"), table);
    EXPECT_TRUE(all->has(""));
    EXPECT_EQ(all->integer("least"), std::numeric_limits<int>::min());
    for (int i = 0; i < 5; ++i) {
        const float back = all->real("real" + std::to_string(i));
        EXPECT_EQ(std::bit_cast<int>(back), std::bit_cast<int>(reals[i])) << reals[i];
    }

    // What is set after the clearing has to survive it, though both happen in the same run.
    all->removeAll();
    all->setInteger("new", 1);
    all = &restart();
    EXPECT_FALSE(all->has("table"));
    EXPECT_EQ(all->integer("new"), 1);
}

TEST_F(StoredSettings, ABatchHappensAsAWholeOrNotAtAll) {
    Settings* all = &restart();
    all->setInteger("kept", 1);
    all->setInteger("lost", 1);
    try {
        SettingsBatch batch;
        all->removeAll();
        all->setText("kept", "other");
        all->setInteger("more", 1);
        // A flush within a batch must not make half of it permanent.
        all->flush();
        // Batches can't be nested; the attempt throws and leaves the outer one open.
        EXPECT_THROW(SettingsBatch(), Error);
        // Leaves the block without a commit, so the batch takes everything back. The checks after
        // it run without a restart and show that the values in memory are restored too.
        throw Error("the answer was broken");
    } catch (const Error&) {
    }
    EXPECT_EQ(all->integer("kept"), 1);
    EXPECT_EQ(all->integer("lost"), 1);
    EXPECT_FALSE(all->has("more"));
    {
        SettingsBatch batch;
        all->remove("lost");
        all->setInteger("more", 2);
        batch.commit();
    }
    all = &restart();
    EXPECT_EQ(all->integer("kept"), 1);
    EXPECT_FALSE(all->has("lost"));
    EXPECT_EQ(all->integer("more"), 2);
}

TEST_F(StoredSettings, AnUnreadableStoreIsPutAside) {
    restart().setInteger("a", 1);
    session_.reset();
    const std::string good = readText(file_);
    std::string torn = good;
    // Overwrites 200 bytes in the middle, so that the start of the file still looks like a proper
    // store.
    torn.replace(good.size() / 2, 200, 200, '\x55');
    const struct {
        const char* what;
        std::string content;
    } cases[] = {{"no store at all", std::string(5000, 'x')},
                 {"cut off", good.substr(0, good.size() / 2)},
                 {"damaged inside", torn}};
    for (const auto& [what, content] : cases) {
        writeFile(file_, content);
        // With the copy in place the store would be restored from it and not be lost.
        removePath(file_ + ".good");
        Settings& all = restart();
        EXPECT_FALSE(all.has("a")) << what;
        EXPECT_EQ(all.takeTrouble(), SettingsTrouble::Lost) << what;
        all.setInteger("b", 2);
        EXPECT_EQ(restart().integer("b"), 2) << what;
        // The run has to end before the next case writes over its file.
        session_.reset();
    }
    // Each unreadable store is kept under the next free number: the first case is -1 and the third
    // is -3, so none replaces another.
    EXPECT_EQ(readText(file_ + ".unreadable-1"), cases[0].content);
    EXPECT_TRUE(fileExists(file_ + ".unreadable-3"));
}

TEST_F(StoredSettings, ADamagedOrMissingStoreGivesWayToItsLastGoodCopy) {
    int progress = 0;
    // The three cases are a file of rubbish, an empty file and no file at all.
    for (const std::optional<std::string>& content :
         {std::optional(std::string(5000, 'x')), std::optional(std::string()),
          std::optional<std::string>()}) {
        // The number grows with each round, so that a copy left from an earlier round can't pass
        // for the latest.
        restart().setInteger("a", ++progress);
        session_.reset();
        removePath(file_);
        if (content) writeFile(file_, *content);
        EXPECT_EQ(restart().integer("a"), progress);
        EXPECT_EQ(settings().takeTrouble(), SettingsTrouble::Restored);
        // The restored store has been written back, so the next start reads it without trouble.
        EXPECT_EQ(restart().integer("a"), progress);
        EXPECT_EQ(settings().takeTrouble(), SettingsTrouble::None);
    }
}

TEST_F(StoredSettings, AnAlteredBitChangesNoValue) {
    Settings& all = restart();
    all.setInteger("cash", 889'499);
    all.setReal("speed", 1.5f);
    for (int i = 0; i < 100; ++i) all.setText("gun" + std::to_string(i), "level " + std::to_string(i));
    session_.reset();
    // Read after the run has ended, as the measure for each altered file that follows.
    const SettingValues values = SettingsStore(file_).read();
    const std::string whole = readRaw(file_), copy = readRaw(file_ + ".good");
    log::theLog().setPrinting(false);
    // 41 leaves 1 when divided by 8, so the places 0, 41 and 82 get bits 0, 1 and 2 flipped, and
    // each of the eight bits has its turn.
    constexpr std::size_t kStep = 41;  // each with another bit
    int repairs = 0;
    for (std::size_t place = 0; place < whole.size(); place += kStep) {
        std::string altered = whole;
        altered[place] = char(altered[place] ^ (1 << place % 8));
        writeFile(file_, altered);
        SettingsStore store(file_);
        const SettingValues found = store.read();
        // With equal sizes and each known value found, there can be no extra key either.
        EXPECT_EQ(found.size(), values.size()) << place;
        for (const auto& [key, value] : values) {
            ASSERT_TRUE(found.contains(key) && found.at(key) == value) << key << " after byte " << place;
        }
        repairs += store.troubleOfRead() == SettingsTrouble::Restored;
    }
    log::theLog().setPrinting(true);
    // A flip may hit a byte that matters to no value and needs no repair, so there is only a lower
    // bound. It shows that the copy was really needed.
    EXPECT_GT(repairs, 50);
    // No reading of a damaged store may touch the copy that the repairs come from.
    EXPECT_EQ(readRaw(file_ + ".good"), copy);
}

/// As a flipped bit does.
void damage(const std::string& path, const std::string& key, const std::string& what = "sum = sum + 1") {
    sqlite3* file = nullptr;
    ASSERT_EQ(sqlite3_open(path.c_str(), &file), SQLITE_OK);
    // The key goes into the statement as it is, so it must not contain a quote. By default the row
    // keeps its value and gets a sum that no longer fits.
    const std::string change = "UPDATE settings SET " + what + " WHERE key = '" + key + "'";
    ASSERT_EQ(sqlite3_exec(file, change.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
    // If no row had that key, nothing would be damaged and the test would prove nothing.
    EXPECT_EQ(sqlite3_changes(file), 1);
    sqlite3_close(file);
}

TEST_F(StoredSettings, AValueThatIsDamagedInTheNewestCopyTooCostsNoOther) {
    const auto text = [](const char* value) { return SettingValue{SettingValue::Kind::Text, 0, value}; };
    // The older save differs in each value it shares, has "owed", which was removed since, and
    // knows neither "skins" nor "pass".
    const SettingValues earlier = {{"mission", text("3")}, {"gold", text("10")}, {"owed", text("500")}};
    const SettingValues present = {
        {"mission", text("41")}, {"gold", text("90")}, {"skins", text("a|b")}, {"pass", text("bought")}};
    log::theLog().setPrinting(false);
    for (const bool isSaveThere : {true, false}) {
        for (const std::string& key : present.keys()) {
            SCOPED_TRACE(key + (isSaveThere ? "" : ", without the save itself"));
            // Starts each round with an empty folder, as copies from the round before could help
            // out.
            removePath(folder_);
            createFolder(folder_);
            writeFile(file_ + ".good-day", SettingsDatabase::from(earlier).image());
            for (const char* ending : {"", ".good"}) {
                writeFile(file_ + ending, SettingsDatabase::from(present).image());
                // The same key is damaged in the store and in its newest copy, so that only the
                // older copy can still have it.
                damage(file_ + ending, key);
            }
            if (!isSaveThere) removePath(file_);

            SettingValues expected = present;
            expected.remove(key);
            // Only the damaged key may go back in time: a damaged "gold" becomes "10" again while
            // "mission" stays "41". A damaged "skins" is lost, as the older save never had it, and
            // "owed" must not return.
            if (const SettingValue* old = earlier.find(key)) expected.set(key, *old);
            // The first reading repairs and says so; the second finds the same values and no
            // trouble.
            for (const SettingsTrouble trouble : {SettingsTrouble::Restored, SettingsTrouble::None}) {
                SettingsStore store(file_);
                EXPECT_EQ(store.read(), expected);
                EXPECT_EQ(store.troubleOfRead(), trouble);
            }
        }
    }
    log::theLog().setPrinting(true);
}

TEST_F(StoredSettings, AKeyThatIsAlteredInTheNewestCopyLosesNoValue) {
    const auto text = [](const char* value) { return SettingValue{SettingValue::Kind::Text, 0, value}; };
    const SettingValues earlier = {
        {"missions", text("1|2|3")}, {"gold", text("10")}, {"owed", text("500")}, {"pass", text("none")}};
    const SettingValues present = {{"missions", text("1|2|3|4")}, {"gold", text("90")}};
    log::theLog().setPrinting(false);
    // "missionr" is one bit away from "missions".
    for (const char* altered : {"missionr", "pass"}) {  // one like no other, and one that was removed since
        writeFile(file_, "damaged");
        writeFile(file_ + ".good-day", SettingsDatabase::from(earlier).image());
        writeFile(file_ + ".good", SettingsDatabase::from(present).image());
        // The value is intact but stands under a wrong key. It has to return to "missions" as
        // "1|2|3|4", not as the older "1|2|3", and "pass" must not come back to life.
        damage(file_ + ".good", "missions", std::string("key = '") + altered + "'");
        EXPECT_EQ(SettingsStore(file_).read(), present) << altered;
    }
    log::theLog().setPrinting(true);
}

TEST_F(StoredSettings, ANewerGamesStoreStaysAsItIs) {
    restart().setInteger("a", 1);
    session_.reset();
    sqlite3* newer = nullptr;
    ASSERT_EQ(sqlite3_open(file_.c_str(), &newer), SQLITE_OK);
    // The number is 2 * 65'536 + 2. The added column gives the table a form this game doesn't
    // write.
    const char* change = "ALTER TABLE settings ADD COLUMN more; PRAGMA user_version = 131074";  // 2, twice
    ASSERT_EQ(sqlite3_exec(newer, change, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(newer);
    const std::string content = readRaw(file_), copy = readRaw(file_ + ".good");
    const auto expectRefusal = [this] {
        try {
            // The start itself has to throw, so no session remains. Any other error would escape
            // and fail the test.
            restart();
            ADD_FAILURE() << "the game has begun";
        } catch (const NewerSettings& error) {
            EXPECT_NE(std::string(error.what()).find(folder_ + " belongs to a newer version"),
                      std::string::npos);
        }
    };
    expectRefusal();
    // The refusal must come before anything is written, so both files are compared byte by byte.
    EXPECT_EQ(readRaw(file_), content);
    EXPECT_EQ(readRaw(file_ + ".good"), copy);

    // Nor does its copy give way when its file is damaged.
    writeFile(file_ + ".good", content);
    // Now the copy alone is from the newer game. It must neither be used nor be replaced by a
    // fresh one.
    writeFile(file_, "damaged");
    expectRefusal();
    EXPECT_EQ(readRaw(file_ + ".good"), content);
}

TEST_F(StoredSettings, AnEarlierGamesStoreIsRead) {
    sqlite3* earlier = nullptr;
    ASSERT_EQ(sqlite3_open(file_.c_str(), &earlier), SQLITE_OK);
    // This table has no column for sums, and keeps a real as four bytes, the lowest first:
    // 0000C03F is 0x3FC00000, which is 1.5.
    const char* content =
        "PRAGMA journal_mode = WAL; CREATE TABLE settings(key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
        "INSERT INTO settings VALUES('a', 1), ('b', 'text'), ('c', x'0000C03F')";
    ASSERT_EQ(sqlite3_exec(earlier, content, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(earlier);
    // The second start reads what the first one left, so the old values have to survive that as
    // well.
    for (int start = 1; start <= 2; ++start) {
        const Settings& all = restart();
        EXPECT_EQ(all.integer("a"), 1);
        EXPECT_EQ(all.text("b"), "text");
        EXPECT_EQ(all.real("c"), 1.5f);
        EXPECT_EQ(settings().takeTrouble(), SettingsTrouble::None);
    }
    EXPECT_FALSE(fileExists(file_ + ".unreadable-1"));
}

TEST_F(StoredSettings, ANewGameLeavesTheCopyOfAFullerOne) {
    Settings& all = restart();
    for (int i = 0; i < 10; ++i) all.setInteger(std::to_string(i), i);
    session_.reset();
    const std::string fuller = readRaw(file_ + ".good");
    // The new game holds one value where the old one had ten. The fuller copy is moved to
    // ".earlier-1" before ".good" is replaced.
    restart().removeAll();
    settings().setInteger("new", 1);
    session_.reset();
    EXPECT_EQ(readRaw(file_ + ".earlier-1"), fuller);
    EXPECT_NE(readRaw(file_ + ".good"), fuller);

    // On request the copies go as well, so nothing of the earlier game stays behind.
    restart().removeCopies();
    EXPECT_FALSE(fileExists(file_ + ".earlier-1"));
}

TEST_F(StoredSettings, AStoreThatVanishesWhileInUseIsWrittenAnew) {
    restart().setInteger("a", 1);
    // Brings "a" into the file before that is removed. A new file with the later change alone
    // would then lose it.
    session_->frame();
    removePath(file_);
    settings().setInteger("b", 2);
    session_->frame();
    EXPECT_EQ(restart().integer("a"), 1);
    EXPECT_EQ(settings().integer("b"), 2);
}

TEST_F(StoredSettings, AStoreThatCannotBeOpenedStopsTheStartAndStays) {
    restart().setInteger("a", 1);
    session_.reset();
    createFolder(file_ + "-wal");  // its log can't be opened, whoever runs the test
    // Failing to open is not the same as being damaged: the start stops, and the store is neither
    // put aside nor replaced.
    EXPECT_THROW(restart(), FileError);
    EXPECT_FALSE(fileExists(file_ + ".unreadable-1"));
    removePath(file_ + "-wal");
    // Once the obstacle is gone the value is there again.
    EXPECT_EQ(restart().integer("a"), 1);
}

TEST_F(StoredSettings, ASecondGameIsRefused) {
    restart();
    EXPECT_THROW(SettingsStore(file_).claim(), FileError);
    session_.reset();
    // The claim ends with the run, so the next one can have the store.
    EXPECT_NO_THROW(SettingsStore(file_).claim());
}

TEST_F(StoredSettings, AFailedCommitIsTriedAgain) {
    Settings* all = &restart();
    all->setInteger("a", 1);
    // Commits the first value, so that only the second meets the lock.
    session_->frame();
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open(file_.c_str(), &other), SQLITE_OK);
    // Takes the write lock at once, so the commits of the game find the store busy.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    log::theLog().clear();
    all->setInteger("a", 2);
    // Two failed frames give one warning, not two, and no trouble to report yet.
    session_->frames(2);
    EXPECT_EQ(log::theLog().count(Log::Level::Warning), 1);
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 0);
    EXPECT_EQ(all->takeTrouble(), SettingsTrouble::None) << "it may pass";
    // After this many more frames it counts as an error, again logged once, and the player can be
    // told.
    session_->frames(20);
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 1);
    EXPECT_EQ(all->takeTrouble(), SettingsTrouble::NotSaved);
    // Closing takes back the open transaction and frees the lock, so the next frame can commit the
    // value that was kept.
    sqlite3_close(other);
    session_->frame();
    EXPECT_EQ(restart().integer("a"), 2);
}

TEST_F(StoredSettings, TheStartWaitsForTheLastRunToPutThingsAway) {
    restart().setInteger("a", 1);
    session_.reset();
    sqlite3* lastRun = nullptr;
    ASSERT_EQ(sqlite3_open(file_.c_str(), &lastRun), SQLITE_OK);
    const auto run = [&](const char* sql) {
        EXPECT_EQ(sqlite3_exec(lastRun, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sql;
    };
    // Keeps the file locked against others until the connection closes, as a run that is still
    // ending might.
    run("PRAGMA locking_mode = EXCLUSIVE");
    run("BEGIN IMMEDIATE");
    run("DELETE FROM settings");
    std::thread end([&] {
        // The start below runs into the lock for 0.3 seconds. If it gave up it would throw, and if
        // it read too early it would still find "a".
        usleep(300'000);
        run("COMMIT");
        sqlite3_close(lastRun);
    });
    EXPECT_FALSE(restart().has("a"));
    end.join();
}

TEST_F(StoredSettings, AStoreThatBreaksWhileInUseIsWrittenAnew) {
    Settings* all = &restart();
    all->setInteger("a", 1);
    session_->frame();
    for (const char* part : {"", "-wal", "-shm"}) {
        // Opened for reading and writing, the file keeps its length and only its first 3000 bytes
        // change. The game has all three files in use meanwhile.
        std::fstream file(file_ + part, std::ios::in | std::ios::out | std::ios::binary);
        file << std::string(3000, 'x');
    }
    all->setInteger("b", 2);
    // This one frame has to notice the damage and write a whole store, with the older value as
    // well as the new one.
    session_->frame();
    all = &restart();
    EXPECT_EQ(all->integer("a"), 1);
    EXPECT_EQ(all->integer("b"), 2);
}

TEST_F(StoredSettings, AHeadlessRunStartsFromAFileAndLeavesItAlone) {
    restart().setInteger("a", 1);
    session_.reset();
    const std::string before = readText(file_);
    RunProfile profile;
    profile.settingsFile = file_;
    session_.emplace(profile);
    EXPECT_EQ(settings().integer("a"), 1);
    // Changes the value for this run only.
    settings().setInteger("a", 2);
    // The run ends before the comparison, so that a write at its end would show too.
    session_.reset();
    EXPECT_EQ(readText(file_), before);
}

TEST_F(StoredSettings, NoOutageMixesOldChangesWithNewOnes) {
    constexpr int kKeys = 8, kChanges = 60, kSecuredEvery = 7;
    SettingValues values;
    OrderedSet<std::string> keys;
    for (int key = 0; key < kKeys; ++key) keys.add(std::to_string(key));
    // Begins before the store exists, so that its creation is among the recorded steps.
    DiskRecord record(folder_);
    std::vector<std::pair<int, int>> secured;  // after so many steps, this change was on the disk
    {
        SettingsStore store(file_);
        store.read();
        for (int change = 1; change <= kChanges; ++change) {
            for (const std::string& key : keys) {
                // Each seventh change makes the values 2000 bytes longer and the next one shrinks
                // them again, so the size of the data keeps changing.
                const std::string text(change % kSecuredEvery == 0 ? 2000 : 0, 'x');
                values.set(key, {SettingValue::Kind::Text, 0, std::to_string(change) + " " + text});
            }
            store.write(values, keys);
            if (change % kSecuredEvery != 0) continue;
            store.secure();
            // With 60 changes this notes 8 of them, 7 to 56, each with the number of steps after
            // which it must be safe.
            secured.emplace_back(record.count(), change);
        }
    }
    record.end();
    const std::string target = createTemporaryFolder();
    for (const Outage outage : kOutages) {
        // Rebuilds the folder as an outage after so many steps would leave it, and reads the store
        // from there.
        record.replay(outage, target, [&](int steps) {
            int least = 0;
            // Finds the last change secured by then. If 7 was secured after 40 steps and 14 after
            // 90, an outage after 60 steps may not fall behind 7.
            for (const auto& [after, change] : secured) least = after <= steps ? change : least;
            SettingsStore store(target + "/settings.db");
            const SettingValues found = store.read();
            const auto changeOf = [&](const std::string& key) {
                const SettingValue* value = found.find(key);
                // Reads the number before the space. A key that isn't there counts as 0, as it
                // does before the first change.
                return value ? std::stoi(value->text) : 0;
            };
            EXPECT_EQ(store.troubleOfRead(), SettingsTrouble::None) << int(outage) << " after " << steps;
            // Changes since the last securing may be lost, so a later one is welcome but not
            // required.
            EXPECT_GE(changeOf("0"), least) << int(outage) << " after " << steps;
            // All eight keys were written together, so they must show the same change.
            for (const std::string& key : keys) EXPECT_EQ(changeOf(key), changeOf("0")) << steps;
        });
    }
    removePath(target);
}

/// Changes eight keys together, in each frame to the next number, and tells each number that is safe.
[[noreturn]] void writeUntilKilled(const RunProfile& profile, int pipe) {
    Session session(profile);
    // Made after the session, since it hooks into that session's settings.
    SafeNumbers safe(pipe);
    // Goes on from the number the last run left, so the numbers never repeat across runs.
    for (int number = settings().integer("0") + 1;; ++number) {
        for (int key = 0; key < 8; ++key) {
            settings().setInteger(std::to_string(key), number);
            // The length follows from the number, so a text from another change gives itself away:
            // 4999 makes 4999 characters and 5000 makes none.
            settings().setText("text" + std::to_string(key), std::string(std::size_t(number % 5000), 'x'));
        }
        session.frame();
        if (number % 50 == 0) settings().synchronise();
        // Waits until the change is committed and only then tells its number, so at most one
        // change is ever ahead of what was told.
        safe.tell(number);
    }
}

TEST_F(StoredSettings, NoKillLosesACommittedChangeOrLeavesHalfOfOne) {
    KilledRuns runs;
    int safe = 0;
    for (int run = 0; run < 200; ++run) {
        // No session is open here while the child works, so the child can claim the store.
        runs.next(safe, [this](int pipe) { writeUntilKilled(played(), pipe); });
        Settings& all = restart();
        const int found = all.integer("0");
        // The child can die between committing and telling, so one number more than the last told
        // is right as well. Anything lower is a lost change.
        ASSERT_TRUE(found == safe || found == safe + 1) << found << " after " << safe << " in run " << run;
        for (int key = 0; key < 8; ++key) {
            ASSERT_EQ(all.integer(std::to_string(key)), found);
            // The length must belong to the number found, or half of another change has slipped
            // in.
            ASSERT_EQ(all.text("text" + std::to_string(key)).size(), std::size_t(found % 5000));
        }
        // A run may die before it tells a number. If 10 was told and 11 found, the next run could
        // commit 12 in silence, which is too far from 10 but right after 11.
        safe = found;
        session_.reset();
    }
}

}  // namespace
}  // namespace engine
