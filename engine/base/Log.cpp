/*
 * Filters log lines by level and channel, keeps the newest in memory and prints them to stderr.
 * The free functions and caught() go through Log::write() on the one log that theLog() holds. A
 * line that is taken is stored, counted and perhaps printed under the mutex, then handed to the
 * hook after the mutex is released. Colour marks leave only the printed text; stored lines and the
 * hook keep them.
 */
#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>
#include <exception>

#include "engine/base/Error.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

/// Drops marks such as <color=yellow> and </color>, for outputs without colour.
std::string withoutColorMarks(std::string_view text) {
    std::string plain;
    while (true) {
        std::size_t mark = text.find("<color=");
        // npos is the largest size_t, so the minimum is the nearer mark, or npos when neither is
        // left.
        mark = std::min(mark, text.find("</color>"));
        const std::size_t end = mark == text.npos ? text.npos : text.find('>', mark);
        // Ends the loop when no mark is left; a mark without its '>' stays in the text.
        if (end == text.npos) return plain.append(text);
        plain.append(text.substr(0, mark));
        text.remove_prefix(end + 1);
    }
}

/// Where in the scene to look for the cause: " [Map/Gate]".
std::string placeOf(const Object* context) {
    // A cast of null gives null, so a line without context gets no place.
    const auto* component = dynamic_cast<const Component*>(context);
    const auto* object = component ? &component->object() : dynamic_cast<const SceneObject*>(context);
    if (!object) return {};
    std::string path = object->name();
    while ((object = object->parentPointer())) path = object->name() + "/" + path;
    return " [" + path + "]";
}

}  // namespace

bool Log::takes(Level level, Channel channel) const {
    return level >= lowest_ && channels_[int(channel)];
}

void Log::write(Level level, Channel channel, std::string_view text, const Object* context) {
    if (!takes(level, channel)) return;
    const Line line{level, channel, std::string(text)};
    std::unique_lock lock(mutex_);
    lines_.push_back(line);
    // The counts below don't shrink with this: after 2001 lines of one level, 2000 are kept but
    // count() says 2001.
    if (lines_.size() > kKeptLines) lines_.pop_front();
    ++counts_[int(level)];
    if (printing_) {
        // Indexed by Level, so the order must match the enum.
        static constexpr const char* kMarks[] = {"debug: ", "", "warning: ", "error: "};
        constexpr std::string_view kCrashMark = "tq9r: ";
        // A text that brings the mark itself doesn't get it twice.
        const bool needsMark = channel == Channel::Crash && !text.starts_with(kCrashMark);
        const char* channelMark = needsMark ? kCrashMark.data() : "";
        std::fprintf(stderr, "%s%s%s%s\n", kMarks[int(level)], channelMark, withoutColorMarks(text).c_str(),
                     placeOf(context).c_str());
    }
    lock.unlock();  // the hook may write lines of its own
    if (hook) hook(line);
}

std::deque<Log::Line> Log::lines() const {
    const std::lock_guard lock(mutex_);
    return lines_;
}

// Compares with the text as written, colour marks included; lines already dropped aren't found.
bool Log::contains(std::string_view text) const {
    const std::lock_guard lock(mutex_);
    for (const Line& line : lines_) {
        if (line.text.find(text) != std::string::npos) return true;
    }
    return false;
}

int Log::count(Level level) const {
    const std::lock_guard lock(mutex_);
    return counts_[int(level)];
}

void Log::clear() {
    const std::lock_guard lock(mutex_);
    lines_.clear();
    for (int& count : counts_) count = 0;
}

namespace log {

// Built at the first call, so code that runs early can log too.
Log& theLog() {
    static Log instance;
    return instance;
}

namespace {
void layerLine(Log::Level level, std::string_view text, const Object* context) {
    theLog().write(level, Log::Channel::Layer, text, context);
}
}  // namespace

void debug(std::string_view text, const Object* context) {
    layerLine(Log::Level::Debug, text, context);
}
void info(std::string_view text, const Object* context) {
    layerLine(Log::Level::Info, text, context);
}
void warning(std::string_view text, const Object* context) {
    layerLine(Log::Level::Warning, text, context);
}
void error(std::string_view text, const Object* context) {
    layerLine(Log::Level::Error, text, context);
}

// Call it only inside a catch block: the bare throw raises the current exception again to learn
// its type, and without one it ends the process.
void caught(std::string_view where, const Object* context) {
    std::string text(where);
    try {
        throw;
    } catch (const std::exception& exception) {
        text.append(": ").append(exception.what());
    } catch (...) {
        text.append(": an unknown exception");
    }
    error(text, context);
}

}  // namespace log

}  // namespace engine
