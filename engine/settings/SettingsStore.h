#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "engine/settings/SettingsDatabase.h"

namespace engine {

/// What has gone wrong with the stored settings; the player should know.
enum class SettingsTrouble : std::uint8_t {
    None,
    Restored,  ///< the file or a part of it was damaged, and a copy has taken its place
    Lost,      ///< it was damaged, and there was no copy
    NotSaved,  ///< changes can't be written
};

/// The file behind the stored settings, and its copies. What `write` has written survives the end of the
/// process, however it comes; a thread of its own brings it to the disk within seconds, so that the game
/// never waits for that.
class SettingsStore {
public:
    explicit SettingsStore(std::string path);
    /// A write waits as long as it takes, and not only for a moment: for runs that nobody watches.
    void bePatient() { isPatient_ = true; }
    ~SettingsStore();
    SettingsStore(const SettingsStore&) = delete;

    /// Keeps all other runs from the file while this store lives. Throws FileError when one has it.
    void claim();

    /// All values. A single damaged one comes back from a copy. A damaged or missing file is put aside under
    /// another name, and gives way to the newest copy; a new one is begun only where there is none. Throws
    /// FileError when it can't be opened, and NewerSettings when it belongs to a newer game, and leaves it
    /// alone then.
    SettingValues read();
    SettingsTrouble troubleOfRead() const { return trouble_; }

    /// Brings the file in line with the values of some keys, all of them or none. Throws FileError,
    /// FileBusy among them.
    void write(const SettingValues& values, const OrderedSet<std::string>& keys);
    /// The file was found damaged or gone while in use. The next write begins it anew, with all values.
    bool isBroken() const { return isBroken_; }

    /// Brings to the disk what was written, at once but without waiting for it.
    void synchronise();
    /// The same, and waits for it. Throws FileError.
    void secure();

    void removeCopies();  ///< and whatever was put aside

private:
    using Time = std::chrono::steady_clock::time_point;

    SettingsDatabase& database();
    SettingValues readOrRecover();
    std::optional<SettingsDatabase::Contents> readCopy(std::size_t newest = 0) const;
    void repair(SettingsDatabase::Contents& contents);
    SettingValues recover(const std::string& damage);
    void replaceBy(const SettingValues& values);
    void finishReplacing();
    void keepCopy(const SettingsDatabase::Bytes& image);
    void ageCopies() const;
    void synchroniseWhenDue();
    void wake(Time due);

    const std::string path_;
    std::unique_ptr<SettingsDatabase> database_;
    bool isPatient_ = false;
    int claim_ = -1;  ///< descriptor of the locked file
    SettingsTrouble trouble_ = SettingsTrouble::None;

    std::atomic<bool> isBroken_ = false;
    std::mutex files_;  ///< held while files are exchanged, and while the thread uses them

    std::thread thread_;
    std::mutex mutex_;  ///< guards what follows
    std::condition_variable changed_;
    Time due_ = Time::max();  ///< when the thread synchronises next
    bool ending_ = false;
};

}  // namespace engine
