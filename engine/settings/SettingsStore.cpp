#include "engine/settings/SettingsStore.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

using std::chrono::steady_clock;
using Bytes = SettingsDatabase::Bytes;
using Contents = SettingsDatabase::Contents;

/// How long changes may wait for the disk.
constexpr std::chrono::seconds kSynchroniseAfter{3};

/// How old the newest copy may get while there are changes.
constexpr std::chrono::seconds kCopyAfter{60};

/// Copies from the newest to the oldest. Each takes in the one before it when it has got so old.
struct Copy {
    const char* ending;
    std::chrono::hours age;
};
constexpr Copy kCopies[] = {{".good", std::chrono::hours(0)},
                            {".good-day", std::chrono::hours(24)},
                            {".good-week", std::chrono::hours(7 * 24)}};

/// A complete file that is about to take the place of a damaged or missing one.
constexpr const char* kReady = ".ready";

/// A run that is ending lets go of the file within this time.
constexpr std::chrono::seconds kLongestEnd{2};

/// Milliseconds for which the file may be held in a frame: only by our own thread, which needs far less.
constexpr int kPatience = 50;

/// None when it is no save. Throws NewerSettings when it is one of a newer game.
std::optional<Contents> readImage(const Bytes& image) {
    try {
        return SettingsDatabase::from(image).read();
    } catch (const DamagedSettings&) {
        return std::nullopt;
    }
}

/// The same, and none when any of its values is damaged.
std::optional<SettingValues> readWholeImage(const Bytes& image) {
    std::optional<Contents> contents = readImage(image);
    if (!contents || !contents->damaged.empty()) return std::nullopt;
    return std::move(contents->values);
}

/// The first name with this ending and a number that is free.
std::string freeName(const std::string& beginning) {
    for (int number = 1;; ++number) {
        std::string name = beginning + std::to_string(number);
        if (!fileExists(name)) return name;
    }
}

void moveIfThere(const std::string& from, const std::string& to) {
    if (fileExists(from)) renameFile(from, to);
}

}  // namespace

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
    database_.reset();
    if (claim_ >= 0) close(claim_);
}

void SettingsStore::claim() {
    const std::string name = path_ + ".lock";
    claim_ = open(name.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0600);
    if (claim_ < 0)
        throw FileError("The saved game can't be opened: " + name + ": " + std::strerror(errno) + ".");
    const Time latest = steady_clock::now() + kLongestEnd;
    // A file system that knows no locks keeps nobody from playing.
    while (flock(claim_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (steady_clock::now() > latest) throw FileError("The game is running already.");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
}

SettingsDatabase& SettingsStore::database() {
    if (!database_) {
        auto opened = std::make_unique<SettingsDatabase>(path_);
        opened->prepare();
        if (!isPatient_) opened->waitAtMost(kPatience);
        database_ = std::move(opened);
    }
    return *database_;
}

// --- Reading, and what helps where that fails -------------------------------------------------------------

SettingValues SettingsStore::read() {
    try {
        return readOrRecover();
    } catch (const NewerSettings&) {
        const std::string folder = std::filesystem::path(path_).parent_path();
        throw NewerSettings(
            "The saved game in " + folder +
            " belongs to a newer version of the game, and stays as it is. Start that version, or "
            "move the folder away to begin a new game.");
    } catch (const FileError& error) {
        throw FileError("The saved game " + path_ + " can't be opened, and stays as it is. " + error.what());
    }
}

SettingValues SettingsStore::readOrRecover() {
    finishReplacing();
    if (!fileExists(path_)) return recover("It is missing");
    try {
        Contents contents = database().read();
        if (!contents.damaged.empty()) repair(contents);
        return std::move(contents.values);
    } catch (const DamagedSettings& damage) {
        return recover(damage.what());
    }
}

/// The newest copy that can be read, with what is damaged there from the next older one. Nothing else comes
/// from that: what the newer one lacks was removed since, and what was paid out would be paid again.
std::optional<Contents> SettingsStore::readCopy(std::size_t newest) const {
    if (newest == std::size(kCopies)) return std::nullopt;
    const std::string path = path_ + kCopies[newest].ending;
    const std::optional<Bytes> image = tryReadBytes(path);
    if (!image) return readCopy(newest + 1);
    std::optional<Contents> copy = readImage(*image);
    if (copy && copy->damaged.empty()) return copy;
    log::warning("The copy " + path + " is damaged.");
    const std::optional<Contents> older = readCopy(newest + 1);
    if (!copy) return older;
    if (!older) return copy;
    SettingsDatabase::from(*image).readUnderAlteredKeys(*copy, older->values);
    for (const std::string& key : copy->damaged) {
        const SettingValue* value = older->values.find(key);
        if (value && !copy->values.contains(key)) copy->values.set(key, *value);
    }
    return copy;
}

/// Takes the values that the disk has altered from the newest copy; the others are newer than that.
void SettingsStore::repair(Contents& contents) {
    auto& [values, damaged] = contents;
    log::error(path_ + ": " + std::to_string(damaged.size()) + " values are damaged.");
    const std::optional<Contents> copy = readCopy();
    for (const std::string& key : damaged) {
        if (!copy) break;  // a game without them is better than none
        const SettingValue* value = copy->values.find(key);
        // If it was the key that was altered, nobody knows what is missing.
        if (values.contains(key) || !(value || copy->damaged.contains(key)))
            throw DamagedSettings("The key of a value is damaged");
        if (value) values.set(key, *value);
    }
    trouble_ = SettingsTrouble::Restored;
    database().write(values, damaged);
}

SettingValues SettingsStore::recover(const std::string& damage) {
    std::optional<Contents> copy = readCopy();
    const auto isThere = [this](const Copy& copy) { return fileExists(path_ + copy.ending); };
    if (fileExists(path_) || std::ranges::any_of(kCopies, isThere)) {  // else it is the first start
        log::error(path_ + ": " + damage + ".");
        trouble_ = copy ? SettingsTrouble::Restored : SettingsTrouble::Lost;
    }
    if (!copy) copy.emplace();
    replaceBy(copy->values);
    return std::move(copy->values);
}

/// Writes a complete new file first. From then on a start goes on here, whenever this is cut off.
void SettingsStore::replaceBy(const SettingValues& values) {
    const Bytes image = SettingsDatabase::from(values).image();
    writeFile(path_ + kReady, image);
    if (readBytes(path_ + kReady) != image) throw FileError("The disk doesn't keep what is written to it.");
    finishReplacing();
}

void SettingsStore::finishReplacing() {
    const std::string ready = path_ + kReady;
    const std::optional<Bytes> image = tryReadBytes(ready);
    if (!image) return;
    if (!readWholeImage(*image)) return removePath(ready);
    const std::lock_guard lock(files_);
    database_.reset();
    const bool isThere = fileExists(path_);
    const std::string aside = freeName(path_ + ".unreadable-");
    // The log goes first: the new file must never meet it.
    moveIfThere(path_ + "-wal", aside + "-wal");
    removePath(path_ + "-shm");
    moveIfThere(path_, aside);
    renameFile(ready, path_);
    if (isThere) log::error("The settings were unreadable and were put aside as " + aside + ".");
}

// --- Writing ----------------------------------------------------------------------------------------------

void SettingsStore::write(const SettingValues& values, const OrderedSet<std::string>& keys) {
    try {
        if (isBroken_ || !fileExists(path_)) throw DamagedSettings("It is damaged or gone");
        database().write(values, keys);
    } catch (const DamagedSettings& damage) {
        log::error(path_ + ": " + damage.what() + ".");
        isBroken_ = true;
        replaceBy(values);
        isBroken_ = false;
    }
    wake(steady_clock::now() + kSynchroniseAfter);
}

void SettingsStore::synchronise() {
    wake(steady_clock::now());
}

void SettingsStore::secure() {
    SettingsDatabase(path_).synchronise();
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
        if (!ending_ && steady_clock::now() < due) {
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
            const std::lock_guard files(files_);
            isBroken_ = isBroken_ || !fileExists(path_);
            if (isBroken_) return;  // the next write begins it anew
            SettingsDatabase file(path_);
            file.synchronise();
            if (!last && steady_clock::now() < nextCopy) return;
            nextCopy = steady_clock::now() + kCopyAfter;
            keepCopy(file.image());
        });
        if (last) return;
        lock.lock();
    }
}

void SettingsStore::keepCopy(const Bytes& image) {
    const std::optional<SettingValues> values = readWholeImage(image);
    if (!values) {
        isBroken_ = true;
        return;
    }
    const std::string newest = path_ + kCopies[0].ending;
    if (const std::optional<Bytes> old = tryReadBytes(newest)) {
        // A game that has lost most of its values, or begun anew, doesn't take the place of the fuller one.
        const std::optional<SettingValues> known = readWholeImage(*old);
        if (!known || values->size() < known->size() / 2) {
            renameFile(newest, freeName(path_ + ".earlier-"));
        } else {
            ageCopies();
        }
    }
    writeFile(newest, image);
}

void SettingsStore::ageCopies() const {
    const auto now = std::filesystem::file_time_type::clock::now();
    for (std::size_t i = std::size(kCopies) - 1; i > 0; --i) {
        const std::string older = path_ + kCopies[i].ending;
        const std::string newer = path_ + kCopies[i - 1].ending;
        std::error_code missing;
        const auto written = std::filesystem::last_write_time(older, missing);
        // A clock that was ahead must not keep it for years.
        const bool isDue = missing || written > now || now - written >= kCopies[i].age;
        if (isDue && fileExists(newer)) writeFile(older, readBytes(newer));
    }
}

void SettingsStore::removeCopies() {
    const std::lock_guard files(files_);
    const std::filesystem::path path(path_);
    const std::string folder = path.parent_path();
    for (const std::string& name : listFiles(folder)) {
        for (const char* kind : {".good", ".earlier-", ".unreadable-"}) {
            if (name.starts_with(path.filename().string() + kind)) removePath(folder + "/" + name);
        }
    }
}

}  // namespace engine
