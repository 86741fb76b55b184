/*
 * Keeps the latest notes and key values in memory and, unless the run is headless, also in a file
 * that is written at once. The constructor turns a file left by the last run into a report before
 * it empties the file for this run. The destructor removes it, so a file found at the start means
 * that the last run never got that far. Both note() and set() change the memory first and then
 * append, because a rewrite of the file is built from memory.
 */
#include "engine/services/CrashNotes.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

// What a line of the file begins with.
constexpr char kNote = '-';
constexpr char kValue = '=';

std::string onOneLine(std::string_view text) {
    return join(splitLines(text), " ");
}

}  // namespace

CrashNotes::CrashNotes() {
    if (Session::current().profile().headless) return;
    const std::string& folder = device().saveFolder();
    path_ = folder + "/crash-notes";
    // Must come before open(), which empties the file. As file_ is still -1, set() fills only the
    // memory here, and that is cleared again below.
    guarded("the notes of the last run", [&] { readLastRun(folder); });
    lines_.clear();
    values_.clear();
    file_ = open(path_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
}

void CrashNotes::readLastRun(const std::string& folder) {
    const std::optional<std::string> left = tryReadText(path_);
    if (!left) return;
    for (const std::string& line : splitLines(*left, EmptyPieces::Drop)) {
        // The search from 1 skips the leading mark: "=level=3" gives end 6, key "level" and value
        // "3".
        const std::size_t end = line.find(kValue, 1);
        if (line[0] == kNote) keep(line.substr(1));
        if (line[0] == kValue && end != line.npos) set(line.substr(1, end - 1), line.substr(end + 1));
    }
    writeFile(folder + "/crash-report.txt", report());
    log::warning("The last run did not end well; see " + folder + "/crash-report.txt.");
}

CrashNotes::~CrashNotes() {
    if (file_ < 0) return;
    close(file_);
    unlink(path_.c_str());
}

void CrashNotes::note(std::string_view text) {
    log::theLog().write(Log::Level::Info, Log::Channel::Crash, text);
    keep(onOneLine(text));
    append(kNote + lines_.back() + "\n");
}

void CrashNotes::keep(std::string line) {
    lines_.push_back(std::move(line));
    if (lines_.size() > kLines) lines_.pop_front();
}

void CrashNotes::set(const std::string& key, std::string_view value) {
    values_.set(onOneLine(key), onOneLine(value));
    append(kValue + onOneLine(key) + kValue + onOneLine(value) + "\n");
}

void CrashNotes::append(const std::string& text) {
    if (file_ < 0) return;
    std::string whole = text;
    // The 10,001st append since the last rewrite (50 * 200) replaces the file by what is in
    // memory, which has the new text already.
    if (++written_ > 50 * int(kLines)) {
        whole.clear();
        for (const std::string& line : lines_) whole += kNote + line + "\n";
        for (const auto& [key, value] : values_) whole += kValue + key + kValue + value + "\n";
        written_ = 0;
        if (ftruncate(file_, 0) != 0) return;
    }
    if (write(file_, whole.data(), whole.size()) < 0) return;  // notes must never fail the game
}

std::string CrashNotes::report() const {
    std::string text;
    for (const std::string& line : lines_) text += line + "\n";
    for (const auto& [key, value] : values_) text += key + " = " + value + "\n";
    return text;
}

}  // namespace engine
