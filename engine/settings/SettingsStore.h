#pragma once

#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "engine/base/Error.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"

namespace engine {

struct SettingValue {
    enum class Kind : std::uint8_t { Integer, Real, Text };
    Kind kind;
    std::int32_t bits = 0;  ///< the integer, or the bit pattern of the real
    std::string text;

    bool operator==(const SettingValue&) const = default;
};
using SettingValues = OrderedMap<std::string, SettingValue>;

/// What has gone wrong with the stored settings; the player should know.
enum class SettingsTrouble : std::uint8_t {
    None,
    Restored,  ///< the file was damaged, and its last good copy has taken its place
    Lost,      ///< it was damaged, and there was no copy
    NotSaved,  ///< changes can't be written
};

/// Something else holds the file for a moment. The next write may succeed.
class FileBusy : public FileError {
public:
    using FileError::FileError;
};

/// The file behind the stored settings. What `write` has written survives the end of the process, however it
/// comes; a thread of its own brings it to the disk within seconds, so that the game never waits for that.
class SettingsStore {
public:
    explicit SettingsStore(std::string path);
    /// A write waits as long as it takes, and not only for a moment: for runs that nobody watches.
    void bePatient() { isPatient_ = true; }
    ~SettingsStore();
    SettingsStore(const SettingsStore&) = delete;

    /// Keeps all other runs from the file while this store lives. Throws FileError when one has it.
    void claim();

    /// All values. A damaged file is put aside under another name, and gives way to the last good copy or to
    /// a new one. Throws FileError when it can't be opened, and leaves it alone then.
    SettingValues read();
    SettingsTrouble troubleOfRead() const { return trouble_; }

    /// Brings the file in line with the values of some keys, all of them or none. Throws FileError,
    /// FileBusy among them.
    void write(const SettingValues& values, const OrderedSet<std::string>& keys);

    /// Brings to the disk what was written, at once but without waiting for it.
    void synchronise();
    /// The same, and waits for it. Throws FileError.
    void secure();

private:
    class Connection;
    using Time = std::chrono::steady_clock::time_point;

    Connection& connection();
    void writeKeys(const SettingValues& values, const OrderedSet<std::string>& keys);
    SettingValues readRows();
    SettingValues readCopy();
    void putAside();
    void synchroniseWhenDue();
    void wake(Time due);

    const std::string path_;
    std::unique_ptr<Connection> connection_;
    bool isPatient_ = false;
    int claim_ = -1;  ///< descriptor of the locked file
    SettingsTrouble trouble_ = SettingsTrouble::None;

    std::thread thread_;
    std::mutex mutex_;  ///< guards what follows
    std::condition_variable changed_;
    Time due_ = Time::max();  ///< when the thread synchronises next
    bool ending_ = false;
};

}  // namespace engine
