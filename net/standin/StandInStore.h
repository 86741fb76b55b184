#pragma once

#include "core/Game.h"
#include "engine/base/Json.h"
#include "engine/base/KeptFile.h"

namespace QProject {

/// What the stand-in keeps: values by shelf and key, in one file of its own. A change is on the disk, whole,
/// when the call returns. A change that can't be written throws and hasn't happened.
class StandInStore {
public:
    explicit StandInStore(std::string path) : file(std::move(path)) {}

    const Json& Shelf(std::string_view shelf) { return All()[shelf]; }
    /// Absent when there is none. Valid until the next change.
    const Json& Get(std::string_view shelf, std::string_view key) { return Shelf(shelf)[key]; }
    /// An absent value removes the key.
    void Set(const std::string& shelf, const std::string& key, Json value);

private:
    const Json& All();

    KeptFile file;
    Json all;  ///< absent until it has been read
};

}  // namespace QProject
