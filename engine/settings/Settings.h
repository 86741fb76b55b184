#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/settings/SettingsStore.h"

namespace engine {

/// The player's stored settings: whole numbers, floats and texts of any size, each under a text key. All are
/// kept in memory, so a change counts at once and reading costs nothing. The changes of a frame reach the
/// file together at its end, and from then on survive whatever happens to the process.
class Settings {
public:
    explicit Settings(class Device& device);
    ~Settings();

    // A missing key gives the fallback, and so does one that holds another kind of value.
    int integer(std::string_view key, int fallback = 0) const;
    float real(std::string_view key, float fallback = 0) const;
    std::string text(std::string_view key, std::string fallback = {}) const;
    bool has(std::string_view key) const { return values_.contains(key); }  ///< whatever its kind

    // One key holds one value, of the kind last written.
    void setInteger(std::string_view key, int value);
    void setReal(std::string_view key, float value);
    void setText(std::string_view key, std::optional<std::string_view> text);  ///< none counts as empty
    void remove(std::string_view key);                                         ///< a missing one is fine
    void removeAll();
    void removeCopies();  ///< of earlier states too: for a player who wants nothing to be left

    /// Commits now what would wait for the end of the frame.
    void flush();
    /// Commits, and starts bringing it all to the disk: for the moments after which the game may be ended.
    void synchronise();
    /// Commits, and waits until all is on the disk: for what must not be lost even when the power fails, such
    /// as the goods of a purchase. False when that can't be done now; it may be tried again.
    bool secure();

    /// What has gone wrong since this was last asked; each trouble is told once.
    SettingsTrouble takeTrouble() { return std::exchange(trouble_, SettingsTrouble::None); }

    void endFrame();

    const SettingValues& values() const { return values_; }
    std::function<void()> secured;    ///< after each `secure` that went well
    std::function<void()> committed;  ///< after each commit; for those who try what outlasts a kill

private:
    friend class SettingsBatch;
    void change(std::string_view key, std::optional<SettingValue> value);
    void noteFailure(const class Error& error, bool isBusy);

    SettingValues values_;
    OrderedSet<std::string> changed_;                              ///< keys not yet committed
    std::unique_ptr<SettingsStore> store_;                         ///< none in headless runs
    OrderedMap<std::string, std::optional<SettingValue>> before_;  ///< what the open batch has changed
    SettingsTrouble trouble_ = SettingsTrouble::None;
    bool inBatch_ = false;
    bool hasFailed_ = false;  ///< the last commit; one line in the log is enough
    int busyCommits_ = 0;     ///< one after the other
};

Settings& settings();

/// Changes that are only good together, such as the restoring of a whole saved game. While it lives nothing
/// is committed. Left without `commit()`, as by an exception, it puts all old values back. One at a time, and
/// within one frame.
class SettingsBatch {
public:
    SettingsBatch();
    SettingsBatch(const SettingsBatch&) = delete;
    ~SettingsBatch();
    void commit();

    static bool isOpen() { return settings().inBatch_; }
};

}  // namespace engine
