/*
 * Checks the tools that record the writes to a folder and replay them up to an outage into a
 * second folder. They are tried on whole-file writes and on an SQLite database, and DiskFault
 * makes writes fail on purpose. A DiskRecord has to exist before the writes it is to see.
 */
#include "engine/disk/DiskRecord.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <set>

#include "engine/base/Error.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

class WatchedDisk : public testing::Test {
protected:
    const std::string folder_ = createTemporaryFolder();
    const std::string target_ = createTemporaryFolder();
    ~WatchedDisk() override {
        removePath(folder_);
        removePath(target_);
    }
    // A lost file reads as "missing", so it would show up as a third text in the set of outcomes.
    std::string textIn(const std::string& folder, const std::string& name) {
        return tryReadText(folder + "/" + name).value_or("missing");
    }
};

TEST_F(WatchedDisk, AWholeFileIsTheOldOrTheNewOneAfterAnyOutage) {
    const std::string name = "notes.txt";
    writeFile(folder_ + "/" + name, "old");
    int written = 0;
    {
        DiskRecord record(folder_);
        writeFile(folder_ + "/" + name, "new");
        // After this many steps the first write has returned, so an outage may no longer bring
        // back the old text. The write to other.txt adds later steps to try.
        written = record.count();
        writeFile(folder_ + "/other.txt", "more");
        for (const Outage outage : kOutages) {
            std::set<std::string> seen;
            record.replay(outage, target_, [&](int steps) {
                const std::string text = textIn(target_, name);
                seen.insert(text);
                if (steps >= written) {
                    EXPECT_EQ(text, "new") << steps;
                }
            });
            // Both texts must turn up, or the replay would not have stopped on either side of the
            // change.
            EXPECT_EQ(seen, (std::set<std::string>{"new", "old"}));
        }
    }
    EXPECT_EQ(textIn(folder_, name), "new");
}

TEST_F(WatchedDisk, WhatIsNotSynchronisedIsGoneWithoutPower) {
    sqlite3* database = nullptr;
    DiskRecord record(folder_);
    ASSERT_EQ(sqlite3_open((folder_ + "/a.db").c_str(), &database), SQLITE_OK);
    const auto run = [&](const char* sql) {
        EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sql;
    };
    const auto rowsAtTheEnd = [&](Outage outage) {
        record.replay(outage, target_, [](int) {});
        sqlite3* left = nullptr;
        sqlite3_stmt* rows = nullptr;
        EXPECT_EQ(sqlite3_open((target_ + "/a.db").c_str(), &left), SQLITE_OK);
        EXPECT_EQ(sqlite3_prepare_v2(left, "SELECT count(*) FROM t", -1, &rows, nullptr), SQLITE_OK);
        EXPECT_EQ(sqlite3_step(rows), SQLITE_ROW);
        const int count = sqlite3_column_int(rows, 0);
        sqlite3_finalize(rows);
        sqlite3_close(left);
        return count;
    };
    run("PRAGMA synchronous = EXTRA; PRAGMA journal_mode = WAL; CREATE TABLE t(a); INSERT INTO t VALUES(1)");
    // In WAL mode FULL synchronises the log after each commit and OFF does not. So a power cut
    // keeps rows 1 and 2, while a killed process leaves row 3 with the system.
    run("PRAGMA synchronous = FULL; INSERT INTO t VALUES(2)");
    run("PRAGMA synchronous = OFF; INSERT INTO t VALUES(3)");
    EXPECT_EQ(rowsAtTheEnd(Outage::Kill), 3);
    EXPECT_EQ(rowsAtTheEnd(Outage::PowerCut), 2);
    sqlite3_close(database);
}

TEST_F(WatchedDisk, AFullDiskKeepsTheOldFile) {
    const std::string file = folder_ + "/notes.txt";
    writeFile(file, "old");
    for (const auto kind : {DiskFault::Kind::Fails, DiskFault::Kind::IsFull}) {
        // The fault ends with each round of the loop, so the write after the loop succeeds.
        const DiskFault fault(folder_, kind, 2);
        EXPECT_THROW(writeFile(file, "new"), FileError);
        EXPECT_EQ(readText(file), "old");
    }
    writeFile(file, "new");
    EXPECT_EQ(readText(file), "new");
}

}  // namespace
}  // namespace engine
