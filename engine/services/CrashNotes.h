#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"

namespace engine {

/// Notes on what the game was doing, for the case that it crashes. A played game keeps them in a file that
/// only a clean end removes; the next start finds it and turns it into the report. So every kind of death is
/// covered.
class CrashNotes {
public:
    CrashNotes();
    ~CrashNotes();
    CrashNotes(const CrashNotes&) = delete;

    void note(std::string_view text);
    void set(const std::string& key, std::string_view value);  ///< replaces the key's last value

    /// The last lines, then the keys, as the report will have them.
    std::string report() const;

private:
    void readLastRun(const std::string& folder);
    void keep(std::string line);
    void append(const std::string& text);

    static constexpr std::size_t kLines = 200;
    std::deque<std::string> lines_;
    OrderedMap<std::string, std::string> values_;
    std::string path_;  ///< of the notes; empty in headless runs
    int file_ = -1;
    int written_ = 0;  ///< lines in the file
};

}  // namespace engine
