#include "engine/settings/SettingsDatabase.h"

#include <sqlite3.h>

#include <chrono>
#include <cstring>
#include <thread>

namespace engine {

namespace {

/// The kind of a value is the kind of its cell: a number, a text, or four bytes for a float, whose bits must
/// not change. `sum` belongs to both, so a value that the disk has altered doesn't pass for another one.
constexpr const char* kLayout = "CREATE TABLE settings(key TEXT PRIMARY KEY, value, sum) WITHOUT ROWID";
constexpr const char* kLayoutWithoutSums = "CREATE TABLE settings(key TEXT PRIMARY KEY, value) WITHOUT ROWID";

/// Rises with every change after which older games can't use the file. The first games wrote none.
constexpr int kFormat = 1;
/// The number stands in the file twice, or one altered bit would make it a newer game's.
constexpr int kTwice = 0x10001;

/// Milliseconds for which the file may be held by something else: at the start by the last run, which is
/// still putting things away.
constexpr int kPatienceAtStart = 10'000;

/// Where the header says how the file is written: as a log ahead of it, or without one.
constexpr std::size_t kWriteVersion = 18, kReadVersion = 19, kHeaderSize = 100;

void require(int result, sqlite3* database) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    const std::string text = database ? sqlite3_errmsg(database) : sqlite3_errstr(result);
    for (const int damage : {SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_ERROR, SQLITE_CONSTRAINT, SQLITE_TOOBIG}) {
        if ((result & 0xFF) == damage) throw DamagedSettings(text);
    }
    const std::string failure = "The settings can't be read or stored: " + text + ".";
    if ((result & 0xFF) == SQLITE_BUSY) throw FileBusy(failure);
    throw FileError(failure);
}

class Statement {
public:
    Statement(sqlite3* database, const char* sql) : database_(database) {
        require(sqlite3_prepare_v2(database, sql, -1, &statement_, nullptr), database);
    }
    Statement(const Statement&) = delete;
    ~Statement() { sqlite3_finalize(statement_); }

    bool step() {
        const int result = sqlite3_step(statement_);
        require(result, database_);
        return result == SQLITE_ROW;
    }
    void run() {
        while (step()) {
        }
        sqlite3_reset(statement_);
    }

    void bind(int place, std::string_view text) {
        // A null pointer would mean no value at all.
        const char* data = text.data() ? text.data() : "";
        require(sqlite3_bind_text64(statement_, place, data, text.size(), SQLITE_STATIC, SQLITE_UTF8),
                database_);
    }
    void bind(int place, const SettingValue& value) {
        switch (value.kind) {
            case SettingValue::Kind::Integer:
                return require(sqlite3_bind_int(statement_, place, value.bits), database_);
            case SettingValue::Kind::Real:
                return require(
                    sqlite3_bind_blob(statement_, place, &value.bits, sizeof(value.bits), SQLITE_STATIC),
                    database_);
            case SettingValue::Kind::Text:
                return bind(place, value.text);
        }
    }

    int integer(int column) { return sqlite3_column_int(statement_, column); }
    std::string text(int column) {
        const void* data = sqlite3_column_blob(statement_, column);
        return {static_cast<const char*>(data), std::size_t(sqlite3_column_bytes(statement_, column))};
    }
    /// False when the cell holds none of the three kinds.
    bool read(int column, SettingValue& value) {
        switch (sqlite3_column_type(statement_, column)) {
            case SQLITE_INTEGER: {
                const std::int64_t number = sqlite3_column_int64(statement_, column);
                value = {SettingValue::Kind::Integer, static_cast<std::int32_t>(number), {}};
                return value.bits == number;
            }
            case SQLITE_TEXT:
                value = {SettingValue::Kind::Text, 0, text(column)};
                return true;
            case SQLITE_BLOB: {
                value = {SettingValue::Kind::Real, 0, {}};
                const std::string bytes = text(column);
                if (bytes.size() != sizeof(value.bits)) return false;
                std::memcpy(&value.bits, bytes.data(), sizeof(value.bits));
                return true;
            }
            default:
                return false;
        }
    }

private:
    sqlite3* database_;
    sqlite3_stmt* statement_ = nullptr;
};

/// FNV-1a over the key, the kind of the value and the value: no change of a single byte goes unnoticed.
void sum(sqlite3_context* context, int /*count*/, sqlite3_value** cells) {
    std::uint64_t sum = 14695981039346656037u;
    const auto take = [&sum](const void* data, int size) {
        for (int i = 0; i < size; ++i)
            sum = (sum ^ static_cast<const unsigned char*>(data)[i]) * 1099511628211u;
    };
    for (sqlite3_value* cell : {cells[0], cells[1]}) {
        const auto kind = static_cast<unsigned char>(sqlite3_value_type(cell));
        take(&kind, 1);
        if (kind == SQLITE_INTEGER) {
            const std::int64_t number = sqlite3_value_int64(cell);
            take(&number, sizeof(number));
        } else {
            const void* data = sqlite3_value_blob(cell);
            take(data, sqlite3_value_bytes(cell));
        }
    }
    sqlite3_result_int64(context, static_cast<std::int64_t>(sum));
}

/// All or nothing: what isn't committed when it goes is taken back.
class Transaction {
public:
    explicit Transaction(sqlite3* database) : database_(database) { run("BEGIN IMMEDIATE"); }
    Transaction(const Transaction&) = delete;
    ~Transaction() {
        if (!sqlite3_get_autocommit(database_))
            sqlite3_exec(database_, "ROLLBACK", nullptr, nullptr, nullptr);
    }
    void commit() { run("COMMIT"); }

private:
    void run(const char* sql) { Statement(database_, sql).run(); }
    sqlite3* database_;
};

}  // namespace

void SettingsDatabase::Close::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

SettingsDatabase::SettingsDatabase(const std::string& path, int flags) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE | flags, nullptr);
    database_.reset(database);
    require(result, database);
    // Nothing in the file may act by itself.
    sqlite3_db_config(database, SQLITE_DBCONFIG_DEFENSIVE, 1, nullptr);
    sqlite3_db_config(database, SQLITE_DBCONFIG_TRUSTED_SCHEMA, 0, nullptr);
    sqlite3_db_config(database, SQLITE_DBCONFIG_ENABLE_TRIGGER, 0, nullptr);
    sqlite3_db_config(database, SQLITE_DBCONFIG_ENABLE_VIEW, 0, nullptr);
    constexpr int kCells = 2;
    require(sqlite3_create_function(database, "sum_of", kCells, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr,
                                    sum, nullptr, nullptr),
            database);
}

SettingsDatabase::SettingsDatabase(const std::string& path) : SettingsDatabase(path, 0) {
    sqlite3* database = database_.get();
    if (sqlite3_db_readonly(database, "main") == 1) require(SQLITE_READONLY, nullptr);
    sqlite3_busy_timeout(database, kPatienceAtStart);
    sqlite3_wal_autocheckpoint(database, 0);
    // Reads the header, which can forbid changes as well. Until it is known, the log stays as it is.
    sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    readFormat();
    if (sqlite3_db_readonly(database, "main") == 1) throw DamagedSettings("It claims to be of a newer kind");
    sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
    run("PRAGMA journal_mode = WAL");
}

SettingsDatabase SettingsDatabase::from(const SettingValues& values) {
    SettingsDatabase made(":memory:", SQLITE_OPEN_CREATE);
    made.run(kLayout);
    made.run(("PRAGMA user_version = " + std::to_string(kFormat * kTwice)).c_str());
    OrderedSet<std::string> all;
    all.addRange(values.keys());
    made.write(values, all);
    return made;
}

SettingsDatabase SettingsDatabase::from(const Bytes& image) {
    SettingsDatabase made(":memory:", SQLITE_OPEN_CREATE);
    if (image.size() < kHeaderSize) throw DamagedSettings("It is too short");
    auto* data = static_cast<unsigned char*>(sqlite3_malloc64(image.size()));
    if (!data) throw FileError("There is no memory for the settings.");
    std::memcpy(data, image.data(), image.size());
    data[kWriteVersion] = data[kReadVersion] = 1;  // memory has no log
    const auto size = static_cast<std::int64_t>(image.size());
    require(sqlite3_deserialize(made.database_.get(), "main", data, size, size,
                                SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE),
            made.database_.get());
    made.readFormat();
    made.prepare();
    return made;
}

SettingsDatabase::Bytes SettingsDatabase::image() const {
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, void (*)(void*)> data(
        sqlite3_serialize(database_.get(), "main", &size, 0), sqlite3_free);
    if (!data) throw FileError("The settings can't be copied.");
    Bytes bytes(data.get(), data.get() + size);
    // With a log from its first use on: the journal of the change to one could come back without power.
    bytes.at(kWriteVersion) = bytes.at(kReadVersion) = 2;
    return bytes;
}

void SettingsDatabase::run(const char* sql) {
    Statement(database_.get(), sql).run();
}

void SettingsDatabase::readFormat() {
    Statement version(database_.get(), "PRAGMA user_version");
    version.step();
    const int twice = version.integer(0);
    format_ = twice & 0xFFFF;
    if (twice != format_ * kTwice) throw DamagedSettings("Its format is unknown");
    if (format_ > kFormat) throw NewerSettings("It belongs to a newer version of the game");
}

void SettingsDatabase::prepare() {
    // The log alone makes each change whole; another thread sees to the disk. Only a log that begins anew
    // waits for it, or without power old changes in it could come back among the new ones.
    run("PRAGMA synchronous = NORMAL");
    {
        Statement layout(database_.get(), "SELECT sql FROM sqlite_schema");
        const char* expected = format_ == 0 ? kLayoutWithoutSums : kLayout;
        if (!layout.step() || layout.text(0) != expected || layout.step())
            throw DamagedSettings("It has an unknown layout");
        Statement check(database_.get(), "PRAGMA quick_check(1)");
        if (!check.step() || check.text(0) != "ok") throw DamagedSettings(check.text(0));
    }
    if (format_ == 0) addSums();
}

void SettingsDatabase::addSums() {
    Transaction transaction(database_.get());
    run("ALTER TABLE settings ADD COLUMN sum");
    run("UPDATE settings SET sum = sum_of(key, value)");
    run(("PRAGMA user_version = " + std::to_string(kFormat * kTwice)).c_str());
    transaction.commit();
    format_ = kFormat;
}

void SettingsDatabase::waitAtMost(int milliseconds) {
    sqlite3_busy_timeout(database_.get(), milliseconds);
}

SettingsDatabase::Contents SettingsDatabase::read() const {
    Contents contents;
    Statement rows(database_.get(), "SELECT key, value, sum IS sum_of(key, value) FROM settings");
    while (rows.step()) {
        SettingValue value;
        if (rows.integer(2) != 0 && rows.read(1, value)) {
            contents.values.set(rows.text(0), std::move(value));
        } else {
            contents.damaged.add(rows.text(0));
        }
    }
    return contents;
}

void SettingsDatabase::readUnderAlteredKeys(Contents& contents, const SettingValues& known) const {
    for (const std::string& key : known.keys()) {
        if (contents.values.contains(key)) continue;
        Statement row(database_.get(), "SELECT key, value FROM settings WHERE sum IS sum_of(?1, value)");
        row.bind(1, key);
        SettingValue value;
        if (!row.step() || !row.read(1, value)) continue;
        contents.values.set(key, std::move(value));
        contents.damaged.remove(row.text(0));
    }
}

void SettingsDatabase::write(const SettingValues& values, const OrderedSet<std::string>& keys) {
    Statement set(database_.get(), "REPLACE INTO settings VALUES(?1, ?2, sum_of(?1, ?2))");
    Statement remove(database_.get(), "DELETE FROM settings WHERE key = ?1");
    Transaction transaction(database_.get());
    for (const std::string& key : keys) {
        const SettingValue* value = values.find(key);
        Statement& change = value ? set : remove;
        change.bind(1, key);
        if (value) change.bind(2, *value);
        change.run();
    }
    transaction.commit();
}

void SettingsDatabase::synchronise() {
    sqlite3* database = database_.get();
    int changes = 0, moved = 0;
    const auto move = [&] {
        return sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_PASSIVE, &changes, &moved);
    };
    // This one doesn't wait for its turn when the game writes in the same moment.
    int result = move();
    for (int tries = 0; result == SQLITE_BUSY && tries < kPatienceAtStart; ++tries) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        result = move();
    }
    require(result, database);
    // Emptying keeps the game from writing, but only for a moment now that there is nothing left to move.
    if (changes == moved) {
        sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    }
}

}  // namespace engine
