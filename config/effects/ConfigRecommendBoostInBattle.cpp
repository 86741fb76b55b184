/*
 * Turns the text list of recommended boosts into boost types, in the order of the text.
 */
#include "config/effects/ConfigRecommendBoostInBattle.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigRecommendBoostInBattleRecord) {
    FIELDS(battleInfoID, missionID, recommendBoosts);
    // Rows without a battle or mission are found by the number 0.
    whenEmpty("0", {"battleInfoID", "missionID"});
}
static const RegisterTable<ConfigRecommendBoostInBattle> kConfigRecommendBoostInBattle(
    "ConfigRecommendBoostInBattle");

List<BoostType> ConfigRecommendBoostInBattleRecord::BoostList() const {
    List<BoostType> boosts;
    // Spaces go first, so "Toxic; X2Cash" matches too.
    for (const std::string& name : split(replaceAll(recommendBoosts, " ", ""), ';')) {
        std::int64_t value;
        // Letter case counts: "toxic" isn't Toxic and is passed over.
        if (!enumOf<BoostType>().read(name, value, /*ignoreCase=*/false)) continue;
        if (!boosts.contains(BoostType(value))) boosts.add(BoostType(value));
    }
    return boosts;
}

}  // namespace QProject
