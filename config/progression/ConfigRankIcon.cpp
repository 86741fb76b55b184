/*
 * Describes and registers the tables of rank emblems, rank test variants and avatar levels, and
 * picks the emblem for a rank.
 */
#include "config/progression/ConfigRankIcon.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(RankIconConfig) {
    FIELDS(ID, back1, back2, icon1, icon2, icon3, icon4, icon5, obIndexNeo, adjustY);
    // Empty cells in these two number columns are read as 0.
    whenEmpty("0", {"obIndexNeo", "adjustY"});
}
DESCRIBE(ABTestRankSystemRecord) {
    FIELDS(Type, EndlessRank, ChallengeRank, DailyQuestRank, MaxGunLevel, UpgradeGunPopup);
}
DESCRIBE(PlayerAvatarLevelRecord) {
    FIELDS(avatarId, level, descId, upgradeId);
}
static const RegisterTable<ConfigRankIcon> kConfigRankIcon("ConfigRankIcon");
static const RegisterTable<ConfigABTestRankSystem> kConfigABTestRankSystem("ConfigABTestRankSystem");
static const RegisterTable<ConfigPlayerAvatarLevel> kConfigPlayerAvatarLevel("ConfigPlayerAvatarLevel");

Shared<RankIconConfig> ConfigRankIcon::GetConfigByLevel(std::uint8_t id) const {
    const Shared<RankIconConfig> rank = FindByKey(id);
    // The row count serves as the id of the last rank, so ids must run from 1 without gaps: with
    // 20 rows, rank 25 gets emblem 20.
    return rank ? rank : FindByKey(static_cast<std::uint8_t>(count()));
}

}  // namespace QProject
