/*
 * Keeps the settings in memory and writes changed ones to a store. Getters read memory alone;
 * setters go through `change`, which marks the key, and `flush` writes what is marked, at the
 * latest at the end of the frame. While a `SettingsBatch` is open nothing is written: it either
 * commits as a whole or puts the former values back.
 */
#include "engine/settings/Settings.h"

#include <bit>

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

using Kind = SettingValue::Kind;

/// Reads a store that belongs to somebody else, through a copy, since opening one already writes to it.
SettingValues readForeign(const std::string& path) {
    const std::string folder = createTemporaryFolder();
    const std::string copy = folder + "/settings";
    writeFile(copy, readBytes(path));
    // The latest commits may still be in this log alone. It is found by its name, so its copy must
    // be named after the copied store.
    if (const auto log = tryReadBytes(path + "-wal")) writeFile(copy + "-wal", *log);
    // The store is a temporary that ends with this line, before its folder is removed.
    SettingValues values = SettingsStore(copy).read();
    removePath(folder);
    return values;
}

}  // namespace

Settings::Settings(Device& device) {
    const RunProfile& profile = Session::current().profile();
    if (profile.headless && !profile.keepsSettings) {
        if (!profile.settingsFile.empty()) values_ = readForeign(profile.settingsFile);
        // Without a store the values live in memory only: `change` marks nothing, so `flush` has
        // nothing to write.
        return;
    }
    store_ = std::make_unique<SettingsStore>(device.saveFolder() + "/settings.db");
    if (profile.headless) store_->bePatient();
    store_->claim();
    values_ = store_->read();  // going on without them would soon write over the player's progress
    trouble_ = store_->troubleOfRead();
}

Settings::~Settings() {
    flush();
}

int Settings::integer(std::string_view key, int fallback) const {
    const SettingValue* value = values_.find(key);
    // A value of another kind isn't converted: the fallback comes back as if the key were unknown.
    return value && value->kind == Kind::Integer ? value->bits : fallback;
}

float Settings::real(std::string_view key, float fallback) const {
    const SettingValue* value = values_.find(key);
    return value && value->kind == Kind::Real ? std::bit_cast<float>(value->bits) : fallback;
}

std::string Settings::text(std::string_view key, std::string fallback) const {
    const SettingValue* value = values_.find(key);
    return value && value->kind == Kind::Text ? value->text : std::move(fallback);
}

void Settings::setInteger(std::string_view key, int value) {
    change(key, SettingValue{Kind::Integer, value, {}});
}

void Settings::setReal(std::string_view key, float value) {
    // Keeps the bits, not a rounded number, so that the value comes back exact: 1.0 is held as
    // 1065353216.
    change(key, SettingValue{Kind::Real, std::bit_cast<std::int32_t>(value), {}});
}

void Settings::setText(std::string_view key, std::optional<std::string_view> text) {
    // No text becomes an empty one: the key is present afterwards, unlike after `remove`.
    change(key, SettingValue{Kind::Text, 0, std::string(text.value_or(""))});
}

void Settings::remove(std::string_view key) {
    change(key, std::nullopt);
}

void Settings::removeAll() {
    for (const std::string& key : values_.keys()) remove(key);
}

void Settings::change(std::string_view key, std::optional<SettingValue> value) {
    const SettingValue* present = values_.find(key);
    if (present ? value == *present : !value) return;
    // Only a key's first change in a batch is noted: when 5 becomes 7 and then 9, the 5 is kept.
    // An empty option says that the key was absent. This has to happen before the value is
    // replaced below.
    if (inBatch_ && !before_.contains(key)) {
        before_.add(std::string(key), present ? std::optional(*present) : std::nullopt);
    }
    if (store_) changed_.add(std::string(key));
    if (value) {
        values_.set(std::string(key), *std::move(value));
    } else {
        values_.remove(key);
    }
}

void Settings::flush() {
    if (inBatch_ || (changed_.empty() && !(store_ && store_->isBroken()))) return;
    try {
        store_->write(values_, changed_);
        changed_.clear();
        hasFailed_ = false;
        busyCommits_ = 0;
        if (trouble_ == SettingsTrouble::NotSaved) trouble_ = SettingsTrouble::None;  // it has passed
        if (committed) committed();
    } catch (const FileBusy& error) {
        noteFailure(error, true);
    } catch (const Error& error) {
        noteFailure(error, false);
    }
}

/// The keys stay marked, so each later commit tries again.
void Settings::noteFailure(const Error& error, bool isBusy) {
    constexpr int kMostBusyCommits = 20;  // a second or more: each has waited
    // Busy commits 1 to 20 pass with a single warning, at the first; the 21st counts as a failure
    // like other errors. A successful write starts the count again.
    if (isBusy && busyCommits_++ < kMostBusyCommits) {
        if (busyCommits_ == 1) log::warning(error.what());
        return;
    }
    if (hasFailed_) return;
    log::error(error.what());
    trouble_ = SettingsTrouble::NotSaved;
    hasFailed_ = true;
}

void Settings::synchronise() {
    flush();
    if (store_) store_->synchronise();
}

bool Settings::secure() {
    flush();
    if (!store_) return true;
    // Keys that are still marked mean that the write failed or a batch is open.
    if (!changed_.empty()) return false;
    try {
        store_->secure();
        if (secured) secured();
        return true;
    } catch (const Error& error) {
        log::warning(error.what());
        return false;
    }
}

void Settings::removeCopies() {
    if (store_) store_->removeCopies();
}

void Settings::endFrame() {
    flush();
}

SettingsBatch::SettingsBatch() {
    if (settings().inBatch_) throw Error("The settings take one batch at a time.");
    settings().inBatch_ = true;
}

SettingsBatch::~SettingsBatch() {
    Settings& all = settings();
    if (!all.inBatch_) return;
    all.inBatch_ = false;
    // With a store the keys stay marked, so the next flush writes the restored values.
    for (auto& [key, value] : all.before_) all.change(key, std::move(value));
    all.before_.clear();
}

void SettingsBatch::commit() {
    // Comes first, or `flush` would return without writing; the destructor then finds nothing to
    // undo.
    settings().inBatch_ = false;
    settings().before_.clear();
    settings().flush();
}

}  // namespace engine
