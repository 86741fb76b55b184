#pragma once

#include "core/Game.h"
#include "engine/base/Json.h"

namespace QProject {

/// What the stand-in keeps: values by shelf and key, in one file of its own. A change is on the disk, whole,
/// when the call returns. Every call throws when the file can't be read or written; nothing has changed then.
class StandInStore {
public:
    explicit StandInStore(std::string path) : path(std::move(path)) {}

    const Json& Shelf(std::string_view shelf) { return All()[shelf]; }
    /// Absent when there is none. Valid until the next change.
    const Json& Get(std::string_view shelf, std::string_view key) { return Shelf(shelf)[key]; }
    /// An absent value removes the key.
    void Set(const std::string& shelf, const std::string& key, Json value);

private:
    const Json& All();

    std::string path;
    Json all;  ///< absent until it has been read
};

}  // namespace QProject
