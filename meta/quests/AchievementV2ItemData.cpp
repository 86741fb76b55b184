/*
 * Turns achievement progress into a short text of numbers split by semicolons, and reads it back.
 */
#include "meta/quests/AchievementV2ItemData.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace QProject {

std::string AchievementV2ItemData::ToString() const {
    // Without objectives the claims and the time are dropped too; Parse turns the empty text back
    // into zeros.
    if (objectiveCount < 1) return {};
    const std::string text = engine::format("{0};{1}", objectiveCount, claimCount);
    // An unfinished group has only two fields, as in 12;1.
    return completedTime > 0 ? engine::format("{0};{1}", text, completedTime) : text;
}

AchievementV2ItemData AchievementV2ItemData::Parse(std::string_view text) {
    const engine::List<std::string> fields = engine::split(text, ';');
    AchievementV2ItemData data;
    if (fields.size() > 0) data.objectiveCount = engine::parseOr(fields[0], 0);
    if (fields.size() > 1) data.claimCount = engine::parseOr(fields[1], 0);
    if (fields.size() > 2) data.completedTime = engine::parseOr(fields[2], std::int64_t(0));
    return data;
}

}  // namespace QProject
