/*
 * Describes a tier of the season pass, turns its numbered slots into a free and a premium list,
 * and settles skins by the player's season data. InitListRewards must run before AllRewards, which
 * only joins the two lists, free ones first. The lists keep the state of that run: when the
 * season's skin or its gold changes, they follow only after another one.
 */
#include "config/passes/ConfigSeasonPass.h"

#include <utility>

#include "config/TableClass.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

DESCRIBE(ConfigSeasonPassRecord) {
    FIELDS(ID);
// Both bases have members of the same names, so each must be qualified: RewardSlots<1> holds the
// free slots and RewardSlots<2> the premium ones.
#define SLOT(N)                                                      \
    field("FreeReward" #N, &RewardSlots<1>::reward##N);              \
    field("FreeValue" #N, &RewardSlots<1>::value##N).emptyCell("0"); \
    field("FreeItemId" #N, &RewardSlots<1>::itemid##N);
    EACH_REWARD_SLOT(SLOT)
#undef SLOT
#define SLOT(N)                                                         \
    field("PremiumReward" #N, &RewardSlots<2>::reward##N);              \
    field("PremiumValue" #N, &RewardSlots<2>::value##N).emptyCell("0"); \
    field("PremiumItemId" #N, &RewardSlots<2>::itemid##N);
    EACH_REWARD_SLOT(SLOT)
#undef SLOT
    FIELDS(Description, level, tierCost, exp, triggerOffer);
}
static const RegisterTable<ConfigSeasonPass> kConfigSeasonPass("ConfigSeasonPass");

namespace {

bool IsSkin(const RaidPassReward& reward) {
    return reward.reward == "Skin";
}

/// The amount of a skin is its number in the season.
void SettleSkin(RaidPassReward& reward) {
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    // Number 1 picks the first pair and any other number the second, so callers must let only 1
    // and 2 through. With number 2 and skinRewardToGold2 at 200, the reward becomes 200 gold; at 0
    // it stays a skin and gets the id in skinReward2.
    const auto& [skin, gold] = reward.value == 1 ? std::tie(pass.skinReward, pass.skinRewardToGold)
                                                 : std::tie(pass.skinReward2, pass.skinRewardToGold2);
    if (gold > 0)
        reward = {"Gold", gold, "", reward.orginalreward};
    else
        reward.itemid = skin;
}

}  // namespace

void ConfigSeasonPassRecord::InitListRewards() {
    listFreeRewards = RewardSlots<1>::Filled();
    listPremiumRewards = RewardSlots<2>::Filled();
    // Only the first numbered skin of a tier is settled. This comes before the check for a missing
    // skin below, which relies on the id being filled in by then.
    RaidPassReward* skin = listPremiumRewards.find([](const RaidPassReward& reward) {
        return IsSkin(reward) && (reward.value == 1 || reward.value == 2);
    });
    if (skin) SettleSkin(*skin);

    if (listPremiumRewards.empty() || !IsSkin(listPremiumRewards.last()) ||
        !listPremiumRewards.last().itemid.empty())
        return;
    // The season has no skin for this tier.
    static constexpr std::pair<const char*, int> kInstead[] = {
        {"Gold", 160},          {"CryoCapsule", 5}, {"X2_Cash_Time", 25}, {"Penetrating_Time", 30},
        {"Explosive_Time", 30}, {"Toxic_Time", 30}};
    // Reached only if the last premium reward is still a skin without an id; one turned into gold
    // has returned above. The entry goes before the substitutes are added at the end, so three
    // rewards become 2 + 6 = 8.
    listPremiumRewards.removeAt(listPremiumRewards.size() - 1);
    for (const auto& [reward, value] : kInstead) listPremiumRewards.add({reward, value, "", ""});
}

List<RaidPassReward> ConfigSeasonPassRecord::AllRewards() const {
    List<RaidPassReward> all = listFreeRewards;
    all.addRange(listPremiumRewards);
    return all;
}

}  // namespace QProject
