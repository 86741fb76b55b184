#include "engine/settings/SettingsStore.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

/// The kind of a value is the kind of its cell: a number, a text, or four bytes for a float, whose bits must
/// not change.
constexpr const char* kLayout = "CREATE TABLE settings(key TEXT PRIMARY KEY, value) WITHOUT ROWID";

/// How long changes may wait for the disk.
constexpr std::chrono::seconds kSynchroniseAfter{3};

/// How old the last good copy may get while there are changes, and the ending of its name.
constexpr std::chrono::seconds kCopyAfter{60};
constexpr const char* kCopyEnding = ".good";

/// A run that is ending lets go of the file within this time.
constexpr std::chrono::seconds kLongestEnd{2};

/// Milliseconds for which the file may be held by something else: at the start by the last run, which is
/// still putting things away; in a frame only by our own thread, which needs far less.
constexpr int kPatienceAtStart = 10'000;
constexpr int kPatience = 50;

/// The file isn't a store, or is one no more.
class Damaged : public Error {
public:
    using Error::Error;
};

void require(int result, sqlite3* database) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    const std::string text = database ? sqlite3_errmsg(database) : sqlite3_errstr(result);
    for (const int damage : {SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_ERROR, SQLITE_CONSTRAINT, SQLITE_TOOBIG}) {
        if ((result & 0xFF) == damage) throw Damaged(text);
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

class SettingsStore::Connection {
public:
    explicit Connection(const std::string& path) {
        sqlite3* database = nullptr;
        const int result =
            sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
        database_.reset(database);
        require(result, database);
        if (sqlite3_db_readonly(database, "main") == 1) require(SQLITE_READONLY, nullptr);
        // Nothing in the file may act by itself.
        sqlite3_db_config(database, SQLITE_DBCONFIG_DEFENSIVE, 1, nullptr);
        sqlite3_db_config(database, SQLITE_DBCONFIG_TRUSTED_SCHEMA, 0, nullptr);
        sqlite3_db_config(database, SQLITE_DBCONFIG_ENABLE_TRIGGER, 0, nullptr);
        sqlite3_db_config(database, SQLITE_DBCONFIG_ENABLE_VIEW, 0, nullptr);
        sqlite3_busy_timeout(database, kPatienceAtStart);
        sqlite3_wal_autocheckpoint(database, 0);
        run("PRAGMA schema_version");  // reads the header, which can forbid changes as well
        if (sqlite3_db_readonly(database, "main") == 1) throw Damaged("It claims to be of a newer kind");
        run("PRAGMA journal_mode = WAL");
    }

    void run(const char* sql) { Statement(*this, sql).run(); }

    /// Makes the table in a new file; any other layout than our own is none of our files.
    void prepare() {
        // The log alone makes each change whole; the other thread sees to the disk.
        run("PRAGMA synchronous = OFF");
        Statement layout(*this, "SELECT sql FROM sqlite_schema");
        if (!layout.step()) return run(kLayout);
        if (layout.text(0) != kLayout || layout.step()) throw Damaged("It has an unknown layout");
        Statement check(*this, "PRAGMA quick_check(1)");
        if (!check.step() || check.text(0) != "ok") throw Damaged(check.text(0));
    }

    /// Moves the log's content into the file itself and empties the log.
    void synchronise() {
        int changes = 0, moved = 0;
        const auto move = [&] {
            return sqlite3_wal_checkpoint_v2(*this, nullptr, SQLITE_CHECKPOINT_PASSIVE, &changes, &moved);
        };
        // This one doesn't wait for its turn when the game writes in the same moment.
        int result = move();
        for (int tries = 0; result == SQLITE_BUSY && tries < kPatienceAtStart; ++tries) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            result = move();
        }
        require(result, *this);
        // Emptying keeps the game from writing, but only for a moment now that there is nothing left to move.
        if (changes == moved) {
            sqlite3_wal_checkpoint_v2(*this, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
        }
    }

    /// Writes all that is committed into a file of its own, which an older one gives way to in one step.
    void copyTo(const std::string& path) {
        const std::string fresh = path + ".new";
        removePath(fresh);
        Statement copy(*this, "VACUUM INTO ?1");
        copy.bind(1, fresh);
        copy.run();
        writeFile(path, readBytes(fresh));
        removePath(fresh);
    }

    operator sqlite3*() const { return database_.get(); }

private:
    struct Close {
        void operator()(sqlite3* database) const { sqlite3_close(database); }
    };
    std::unique_ptr<sqlite3, Close> database_;
};

SettingsStore::SettingsStore(std::string path) : path_(std::move(path)) {}

SettingsStore::~SettingsStore() {
    if (thread_.joinable()) {
        {
            const std::lock_guard lock(mutex_);
            ending_ = true;
        }
        changed_.notify_one();
        thread_.join();
    }
    connection_.reset();
    if (claim_ >= 0) close(claim_);
}

void SettingsStore::claim() {
    const std::string name = path_ + ".lock";
    claim_ = open(name.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600);
    if (claim_ < 0)
        throw FileError("The saved game can't be opened: " + name + ": " + std::strerror(errno) + ".");
    const Time latest = std::chrono::steady_clock::now() + kLongestEnd;
    // A file system that knows no locks keeps nobody from playing.
    while (flock(claim_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (std::chrono::steady_clock::now() > latest) throw FileError("The game is running already.");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
}

SettingsStore::Connection& SettingsStore::connection() {
    if (!connection_) {
        auto opened = std::make_unique<Connection>(path_);
        opened->prepare();
        if (!isPatient_) sqlite3_busy_timeout(*opened, kPatience);
        connection_ = std::move(opened);
    }
    return *connection_;
}

void SettingsStore::putAside() {
    connection_.reset();
    std::string name;
    for (int number = 1; name.empty() || fileExists(name); ++number) {
        name = path_ + ".unreadable-" + std::to_string(number);
    }
    if (std::rename(path_.c_str(), name.c_str()) != 0) {
        throw FileError("The unreadable settings can't be renamed to " + name + ".");
    }
    std::rename((path_ + "-wal").c_str(), (name + "-wal").c_str());
    removePath(path_ + "-shm");
    log::error("The settings are unreadable and were put aside as " + name + ".");
}

SettingValues SettingsStore::readRows() {
    SettingValues values;
    Statement rows(connection(), "SELECT key, value FROM settings");
    while (rows.step()) {
        SettingValue value;
        if (rows.read(1, value)) values.set(rows.text(0), std::move(value));
    }
    return values;
}

/// Makes the last good copy the file; a new one is begun where that doesn't help.
SettingValues SettingsStore::readCopy() {
    if (const auto copy = tryReadBytes(path_ + kCopyEnding); copy && !copy->empty()) {
        writeFile(path_, *copy);
        try {
            trouble_ = SettingsTrouble::Restored;
            return readRows();
        } catch (const Damaged&) {
            putAside();
        }
    }
    trouble_ = SettingsTrouble::Lost;
    return readRows();
}

SettingValues SettingsStore::read() {
    try {
        std::error_code missing;
        if (std::filesystem::file_size(path_, missing) == 0) throw Damaged("It is empty");
        return readRows();
    } catch (const Damaged& damage) {
        log::error(path_ + ": " + damage.what());
        putAside();
        return readCopy();
    } catch (const FileError& error) {
        throw FileError("The saved game " + path_ + " can't be opened, and stays as it is. " + error.what());
    }
}

void SettingsStore::write(const SettingValues& values, const OrderedSet<std::string>& keys) {
    try {
        writeKeys(values, keys);
    } catch (const Damaged& damage) {
        log::error(path_ + ": " + damage.what());
        putAside();
        OrderedSet<std::string> all;
        all.addRange(values.keys());
        writeKeys(values, all);
    }
    wake(std::chrono::steady_clock::now() + kSynchroniseAfter);
}

void SettingsStore::writeKeys(const SettingValues& values, const OrderedSet<std::string>& keys) {
    Connection& store = connection();
    Statement set(store, "REPLACE INTO settings VALUES(?1, ?2)");
    Statement remove(store, "DELETE FROM settings WHERE key = ?1");
    Transaction transaction(store);
    for (const std::string& key : keys) {
        const SettingValue* value = values.find(key);
        Statement& change = value ? set : remove;
        change.bind(1, key);
        if (value) change.bind(2, *value);
        change.run();
    }
    transaction.commit();
}

void SettingsStore::synchronise() {
    wake(std::chrono::steady_clock::now());
}

void SettingsStore::secure() {
    Connection(path_).synchronise();
}

void SettingsStore::wake(Time due) {
    {
        const std::lock_guard lock(mutex_);
        due_ = std::min(due_, due);
    }
    changed_.notify_one();
    if (!thread_.joinable()) thread_ = std::thread([this] { synchroniseWhenDue(); });
}

void SettingsStore::synchroniseWhenDue() {
    Time nextCopy = Time::min();
    std::unique_lock lock(mutex_);
    while (true) {
        const Time due = due_;
        if (!ending_ && std::chrono::steady_clock::now() < due) {
            if (due == Time::max()) {
                changed_.wait(lock);
            } else {
                changed_.wait_until(lock, due);
            }
            continue;
        }
        due_ = Time::max();
        const bool last = ending_;
        lock.unlock();
        guarded("bringing the settings to the disk", [&] {
            Connection file(path_);
            file.synchronise();
            if (!last && std::chrono::steady_clock::now() < nextCopy) return;
            nextCopy = std::chrono::steady_clock::now() + kCopyAfter;
            file.copyTo(path_ + kCopyEnding);
        });
        if (last) return;
        lock.lock();
    }
}

}  // namespace engine
