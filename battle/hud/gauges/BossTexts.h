#pragma once

#include <string>

namespace QProject {

struct RovivuRecord;

/// What the player is told of a boss. The texts go by its kind.
struct BossTexts {
    static std::string Name(const RovivuRecord& zombie);    ///< that of its row, for one who is no boss
    static std::string Advice(const RovivuRecord& zombie);  ///< empty for one who is no boss
};

}  // namespace QProject
