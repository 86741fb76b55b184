#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Finds out where the time of the frames goes: one row for each theme, and for the callbacks of each class
/// of components. Next to nothing happens until it is switched on.
class FrameTimes {
public:
    bool isOn = false;

    void beginFrame() {
        if (isOn) mark(), ++frames_;
    }
    /// What has passed since the last mark belongs to this. The text must live on.
    void spentOn(std::string_view what) {
        if (isOn) add(what);
    }
    /// A window draws only the newest of the frames that are due.
    void countPicture();
    /// The most costly first.
    std::string report() const;

private:
    struct Row {
        std::string_view what;
        std::int64_t nanoseconds = 0;
    };
    void mark();
    void add(std::string_view what);

    std::vector<Row> rows_;  ///< by the text's place in memory
    std::int64_t last_ = 0;
    std::int64_t firstPicture_ = 0, lastPicture_ = 0;
    int frames_ = 0, pictures_ = 0;
};

}  // namespace engine
