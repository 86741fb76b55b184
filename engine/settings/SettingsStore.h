#pragma once

#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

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

/// The file behind the stored settings. What `write` has written survives the end of the process, however it
/// comes; a thread of its own brings it to the disk within seconds, so that the game never waits for that.
class SettingsStore {
public:
    explicit SettingsStore(std::string path);
    ~SettingsStore();
    SettingsStore(const SettingsStore&) = delete;

    /// All values. An unreadable file is put aside under another name, and a new one begun.
    SettingValues read();

    /// Brings the file in line with the values of some keys, all of them or none. Throws FileError.
    void write(const SettingValues& values, const OrderedSet<std::string>& keys);

    /// Brings to the disk what was written, at once but without waiting for it.
    void synchronise();

private:
    class Connection;
    using Time = std::chrono::steady_clock::time_point;

    Connection& connection();
    void writeKeys(const SettingValues& values, const OrderedSet<std::string>& keys);
    void putAside();
    void synchroniseWhenDue();
    void wake(Time due);

    const std::string path_;
    std::unique_ptr<Connection> connection_;

    std::thread thread_;
    std::mutex mutex_;  ///< guards what follows
    std::condition_variable changed_;
    Time due_ = Time::max();  ///< when the thread synchronises next
    bool ending_ = false;
};

}  // namespace engine
