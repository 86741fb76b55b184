/*
 * Describes the tiers and loop rewards of the raid and daily passes, and holds the tier logic that
 * the season pass table shares. The next tier follows from comparing the player's passTier with
 * the rows' levels. For skins and totals the rows are asked through AllRewards and PremiumRewards,
 * so each row type decides what counts.
 */
#include "config/passes/ConfigRaidPass.h"

#include "config/TableClass.h"
#include "config/passes/ConfigSeasonPass.h"
#include "engine/object/Describe.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

DESCRIBE(ConfigRaidPassRecord) {
    FIELDS(ID, Reward1, Value1, ItemId1, Reward2, Value2, ItemId2, Description, level, tierCost, exp,
           triggerOffer);
    whenEmpty("0", {"Value1", "Value2"});
}
DESCRIBE(ConfigPassLoopRewardRecord) {
    FIELDS(ID, Reward, Value, ItemID, Description, rewardLimit, exp);
}
static const RegisterTable<ConfigRaidPass> kConfigRaidPass("ConfigRaidPass");
static const RegisterTable<ConfigPassLoopReward> kConfigPassLoopReward("ConfigPassLoopReward");

OrderedMap<std::string, RaidPassReward> SumByKind(const List<RaidPassReward>& rewards) {
    OrderedMap<std::string, RaidPassReward> totals;
    for (const RaidPassReward& reward : rewards) {
        // Amounts add up while kind and item agree: 100 gold and 60 gold, both without an item,
        // become one entry of 160.
        RaidPassReward* total = totals.find(reward.reward);
        if (total && total->itemid == reward.itemid)
            total->value += reward.value;
        else
            totals.set(reward.reward, {reward.reward, reward.value, reward.itemid, {}});
    }
    return totals;
}

template <class Row>
Shared<Row> TierTable<Row>::GetConfigNextTier(EventID event) const {
    int reached = 0;
    switch (event) {
        case EventID::BATTLEPASS_RAIDBOSS:
        case EventID::BATTLEPASS_DAILY:
            // These two passes have their tiers in ConfigRaidPassRecord, so a table of any other
            // row type answers none before it reads the player's data.
            if constexpr (!std::is_same_v<Row, ConfigRaidPassRecord>) return nullptr;
            reached = PassSystem::GetUserPassData(event)->passTier;
            break;
        case EventID::BATTLEPASS_SEASONPASS:
            reached = PassSystem::SeasonPassData().passTier;
            break;
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            reached = PassSystem::HeadShotMasterData().passTier;
            break;
        default:
            return nullptr;
    }
    const int first = event == EventID::BATTLEPASS_HEADSHOT_MASTER ? 0 : 1;
    // The first higher level is the next one only while rows are sorted by level. With levels 1,
    // 2, 3 and passTier 0, a start at index 1 gives level 2, and passTier 3 gives none.
    for (int i = first; i < this->count(); ++i) {
        if (this->records[i]->level > reached) return this->records[i];
    }
    return nullptr;
}

template <class Row>
int TierTable<Row>::GetPremiumPassSkinOrder(int id) const {
    int order = 0;
    for (const Shared<Row>& row : this->records) {
        for (const RaidPassReward& reward : row->AllRewards()) {
            if (reward.reward != "Skin") continue;
            // Compared only once a skin is found, so a tier without one ends at -1. If tiers 3, 7
            // and 9 have a skin each, ID 7 gives 1.
            if (row->ID == id) return order;
            order += 1;
        }
    }
    return -1;
}

template <class Row>
OrderedMap<std::string, RaidPassReward> TierTable<Row>::GetPremiumPassReward() const {
    List<RaidPassReward> rewards;
    for (const Shared<Row>& row : this->records) rewards.addRange(row->PremiumRewards());
    return SumByKind(rewards);
}

// The template bodies above are visible in this file alone, so each row type needs its
// instantiation here, or calls to them won't link.
template class TierTable<ConfigRaidPassRecord>;
template class TierTable<ConfigSeasonPassRecord>;

}  // namespace QProject
