#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Object;

/// The run's log. Lines keep their order and exact text; the newest stay in memory, where tests and the crash
/// report read them. Any thread may write.
class Log {
public:
    enum class Level : std::uint8_t { Debug, Info, Warning, Error };
    enum class Channel : std::uint8_t {
        Layer,
        Game,
        Developer,  ///< silent unless switched on
        Crash,      ///< notes for the crash report; printed with their prefix where no service takes them
    };
    struct Line {
        Level level;
        Channel channel;
        std::string text;
    };

    static constexpr std::size_t kKeptLines = 2000;

    void write(Level level, Channel channel, std::string_view text, const Object* context = nullptr);

    /// True when some output takes such a line: test it before building a costly text.
    bool takes(Level level, Channel channel) const;

    void setLowestLevel(Level level) { lowest_ = level; }
    void setChannel(Channel channel, bool on) { channels_[int(channel)] = on; }
    void setPrinting(bool on) { printing_ = on; }  ///< to the terminal

    std::deque<Line> lines() const;              ///< a copy, oldest first
    bool contains(std::string_view text) const;  ///< in any kept line
    int count(Level level) const;                ///< lines of a level since the last clear
    void clear();

    /// Sees every line that is taken, marks included.
    std::function<void(const Line&)> hook;

private:
    mutable std::mutex mutex_;
    std::deque<Line> lines_;
    int counts_[4] = {};
    Level lowest_ = Level::Info;
    bool channels_[4] = {true, true, false, true};
    bool printing_ = true;
};

namespace log {

/// The process has one log, so that errors before and after a session are seen too.
Log& theLog();

void debug(std::string_view text, const Object* context = nullptr);
void info(std::string_view text, const Object* context = nullptr);
void warning(std::string_view text, const Object* context = nullptr);
void error(std::string_view text, const Object* context = nullptr);

/// Logs the exception being handled: "<where>: <message>".
void caught(std::string_view where, const Object* context = nullptr);

}  // namespace log

/// Runs one callback, handler or step; an exception that leaves it is logged and ends just that one.
template <class Call>
void guarded(std::string_view where, Call&& call) {
    try {
        call();
    } catch (...) {
        log::caught(where);
    }
}

}  // namespace engine
