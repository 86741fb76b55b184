#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"

struct sqlite3;

namespace engine {

struct SettingValue {
    enum class Kind : std::uint8_t { Integer, Real, Text };
    Kind kind;
    std::int32_t bits = 0;  ///< the integer, or the bit pattern of the real
    std::string text;

    bool operator==(const SettingValue&) const = default;
};
using SettingValues = OrderedMap<std::string, SettingValue>;

/// Something else holds the file for a moment. The next write may succeed.
class FileBusy : public FileError {
public:
    using FileError::FileError;
};
/// The file isn't a store of settings, or is one no more.
class DamagedSettings : public Error {
public:
    using Error::Error;
};
/// Only a newer game can read it.
class NewerSettings : public FileError {
public:
    using FileError::FileError;
};

/// The stored settings as a database: an open file, or one in memory that is read from or becomes a copy.
class SettingsDatabase {
public:
    using Bytes = std::vector<std::uint8_t>;

    /// Opens a file, which must be there. Throws NewerSettings and leaves it alone when it is one's.
    explicit SettingsDatabase(const std::string& path);
    static SettingsDatabase from(const SettingValues& values);
    static SettingsDatabase from(const Bytes& image);
    Bytes image() const;  ///< as the whole file, with all that is committed

    /// Before the first use: looks whether it is whole, and brings the file of an earlier game up to date.
    void prepare();
    void waitAtMost(int milliseconds);  ///< for others who hold the file

    struct Contents {
        SettingValues values;
        OrderedSet<std::string> damaged;  ///< keys of values that the disk has altered, and that are left out
    };
    Contents read() const;
    /// Adds the values whose keys are what the disk has altered: those that some known key fits by their sum.
    void readUnderAlteredKeys(Contents& contents, const SettingValues& known) const;
    void write(const SettingValues& values, const OrderedSet<std::string>& keys);  ///< all of them or none
    /// Brings all that is committed to the disk: moves the log into the file itself, and empties it.
    void synchronise();

private:
    SettingsDatabase(const std::string& path, int flags);
    void run(const char* sql);
    void readFormat();
    void addSums();

    struct Close {
        void operator()(sqlite3* database) const;
    };
    std::unique_ptr<sqlite3, Close> database_;
    int format_ = 0;
};

}  // namespace engine
