/*
 * Splits the running time into rows: each mark gives what has passed since the mark before to one
 * named row, so no time is counted twice. `beginFrame` sets the first mark of a frame, and
 * `report` turns the sums into averages.
 */
#include "engine/session/FrameTimes.h"

#include <algorithm>
#include <chrono>
#include <functional>

#include "engine/base/Format.h"

namespace engine {

namespace {

std::int64_t now() {
    return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::nanoseconds(1);
}

}  // namespace

void FrameTimes::mark() {
    last_ = now();
}

void FrameTimes::add(std::string_view what) {
    // Compares addresses, not letters: equal texts at two addresses get two rows.
    const auto place =
        std::ranges::lower_bound(rows_, what.data(), {}, [](const Row& r) { return r.what.data(); });
    const bool isKnown = place != rows_.end() && place->what.data() == what.data();
    Row& row = isKnown ? *place : *rows_.insert(place, {what});
    const std::int64_t time = now();
    row.nanoseconds += time - last_;
    last_ = time;
}

void FrameTimes::countPicture() {
    if (!isOn) return;
    lastPicture_ = now();
    if (pictures_++ == 0) firstPicture_ = lastPicture_;
}

std::string FrameTimes::report() const {
    if (frames_ == 0) return {};
    constexpr double kWorthARow = 0.001;  // of the whole
    std::vector<Row> rows = rows_;
    std::ranges::sort(rows, std::greater(), &Row::nanoseconds);
    double all = 0;
    for (const Row& row : rows) all += double(row.nanoseconds);

    // Turns nanoseconds into milliseconds per frame in one division: 30,000,000 ns over 2 frames
    // give 30e6 / 2e6 = 15 ms.
    const double perFrame = 1e6 * frames_;  // milliseconds
    std::string text = format("A frame took {0:F3} ms, on average of {1}:\n", all / perFrame, frames_);
    for (const Row& row : rows) {
        const double time = double(row.nanoseconds);
        // The rows are sorted, so no later one is larger.
        if (time < all * kWorthARow) break;
        text += format("{0,6:F1}%  {1:F3} ms  {2}\n", 100 * time / all, time / perFrame, row.what);
    }
    if (pictures_ > 1) {
        const double seconds = double(lastPicture_ - firstPicture_) / 1e9;
        // Counts the gaps between pictures: 61 within one second are 60 a second.
        text += format("{0} pictures were drawn, {1:F1} a second.\n", pictures_, (pictures_ - 1) / seconds);
    }
    return text;
}

}  // namespace engine
