/*
 * Turns the tables of the season, raid, quest and tower passes into one form that screens can
 * show. Read walks a table and takes its highest tier, loop reward and next tier, while a callback
 * builds the cells of each row. Raid and quest ladders then go through ShowAsGiven, which looks at
 * the player's claims; season cells come straight from the table. Tower floors are converted one
 * at a time by OfTower.
 */
#include "meta/passes/screens/PassLadder.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigTowerPass.h"
#include "engine/base/Text.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

namespace {

/// What a reward only tells of stands in the row's description.
List<RaidPassReward> RewardOf(UserPassData& pass, const ConfigRaidPassRecord& tier, int index) {
    RaidPassReward reward = pass.RewardOf(tier, index);
    if (reward.reward == "Description") reward.itemid = tier.Description;
    return {reward};
}

/// A skin that the player has already comes as gold; one that he had from this pass stays a skin.
void ShowAsGiven(PassLadder& ladder, const UserPassData& pass) {
    const auto& claimed = pass.list_ClaimedReward;
    for (int i = 0; i < ladder.tiers.size(); ++i) {
        // The claimed list may be shorter than the ladder: with 3 entries, the tiers from index 3
        // on use a default ClaimedTier.
        const auto taken = i < claimed.size() ? claimed[i] : UserPassData::ClaimedTier();
        List<List<RaidPassReward>>& cells = ladder.tiers[i].rewards;
        // RewardOf puts exactly one reward in each cell, so first() has something to read.
        if (!taken.free) cells[0] = {PassGrants::AsGiven(cells[0].first())};
        if (!taken.premium) cells[1] = {PassGrants::AsGiven(cells[1].first())};
    }
}

/// The tower's table has no kind for skins: their key stands there itself.
List<RaidPassReward> TowerReward(const std::string& kind, int value) {
    if (kind.empty()) return {};
    if (equalsIgnoringCase(kind, "gold")) return {{"Gold", value, {}, {}}};
    if (equalsIgnoringCase(kind, "cash")) return {{"Cash", value, {}, {}}};
    // Any other word ends up here as a skin's key; value is ignored and the amount is 1.
    return {{"Skin", 1, kind, {}}};
}

template <class Table, class Rewards>
PassLadder Read(const Shared<Table>& table, EventID pass, Rewards rewardsOf) {
    PassLadder ladder;
    for (const auto& row : table->records)
        ladder.tiers.add({row->level, row->tierCost, row->triggerOffer, rewardsOf(*row)});
    // Without a highest or a next tier, the ladder's fields keep their default of 0.
    if (const auto top = table->GetConfigHighestTier()) ladder.top = top->level;
    ladder.loopReward = Tables().configdPassLoopReward()->GetConfigById(int(pass));
    if (const auto next = table->GetConfigNextTier(pass)) {
        ladder.nextLevel = next->level;
        ladder.nextExp = next->exp;
    }
    return ladder;
}

}  // namespace

PassTier PassTier::OfTower(const ConfigTowerPassRecord& floor) {
    // Each floor gets three cells. An empty reward name leaves its cell empty instead of dropping
    // it, so the others keep their positions.
    return {.level = floor.ID,
            .rewards = {TowerReward(floor.Reward1, floor.Value1), TowerReward(floor.Reward2, floor.Value2),
                        TowerReward(floor.Reward3, floor.Value3)}};
}

PassLadder PassLadder::Of(EventID pass) {
    using Cells = List<List<RaidPassReward>>;
    if (pass == EventID::BATTLEPASS_SEASONPASS) {
        return Read(Tables().configSeasonPass(), pass, [](const ConfigSeasonPassRecord& tier) {
            return Cells{tier.listFreeRewards, tier.listPremiumRewards};
        });
    }
    UserPassData& data = *PassSystem::GetUserPassData(pass);
    const bool isRaid = pass == EventID::BATTLEPASS_RAIDBOSS;
    PassLadder ladder = Read(isRaid ? Tables().configRaidPass() : Tables().configQuestPass(), pass,
                             [&data](const ConfigRaidPassRecord& tier) {
                                 // Reward 1 goes to cell 0 and reward 2 to cell 1, the order that
                                 // ShowAsGiven relies on for free and premium.
                                 return Cells{RewardOf(data, tier, 1), RewardOf(data, tier, 2)};
                             });
    ShowAsGiven(ladder, data);
    return ladder;
}

}  // namespace QProject
