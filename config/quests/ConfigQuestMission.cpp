/*
 * Registers the mission table and works out levels past its end by adding the loop row's skulls
 * and reward once for each level past.
 */
#include "config/quests/ConfigQuestMission.h"

#include <algorithm>
#include <limits>

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(QuestMissionRecord) {
    FIELDS(missionId, numberOfSkull, totalReward);
}
static const RegisterTable<ConfigQuestMission> kConfigQuestMission("ConfigQuestMission");

void ConfigQuestMission::Grow(QuestMissionRecord& row, const QuestMissionRecord& loop, int past) const {
    // The cap comes before the narrowing cast: 250 skulls plus 2 * 5 make 260, which would wrap to
    // 4 in eight bits.
    constexpr int kMostSkulls = std::numeric_limits<std::uint8_t>::max();
    row.numberOfSkull =
        static_cast<std::uint8_t>(std::min(row.numberOfSkull + past * loop.numberOfSkull, kMostSkulls));
    row.totalReward += past * loop.totalReward;
    if (row.totalReward <= 0) row.totalReward = std::numeric_limits<int>::max();  // it ran over
}

}  // namespace QProject
