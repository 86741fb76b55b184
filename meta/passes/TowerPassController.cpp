/*
 * Keeps the purchases and claimed rewards of the tower passes in stored records, and pays out a
 * stage's reward at most once per slot. A claim looks up the stage, finds its entry in the padded
 * claimed list, marks the slot, then grants and shows the reward before both the list and the game
 * are saved. Stages count from 1 while list entries count from 0.
 */
#include "meta/passes/TowerPassController.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigTowerPass.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/passes/PassGrants.h"

namespace QProject {

namespace {

constexpr StoredRecord<List<TowerPassController::ClaimedStage>> kClaimedStages{"tower_pass_claimed_reward"};

// Names are compared without regard to case. Any other name that isn't empty is taken for a weapon
// skin, and an empty one shows nothing.
void ShowStageReward(const RaidPassReward& reward, const Vector3& position) {
    if (equalsIgnoringCase(reward.reward, "gold")) {
        RewardReceivedManager::AddGold(reward.value, position, true);
    } else if (equalsIgnoringCase(reward.reward, "cash")) {
        RewardReceivedManager::AddCash(reward.value, position, true);
    } else if (!reward.reward.empty()) {
        RewardReceivedManager::AddWeaponSkin(reward.reward);
        RewardReceivedManager::ShowReward();
    }
}

}  // namespace

// Any phase other than 1 or 2 changes nothing.
void TowerPassController::PurchaseTowerPass2Stars(int phase) {
    if (phase == 1) k2Stars = true;
    if (phase == 2) k2StarsPhase2 = true;
}

void TowerPassController::PurchaseTowerPass3Stars(int phase) {
    if (phase == 1) k3Stars = true;
    if (phase == 2) k3StarsPhase2 = true;
}

List<TowerPassController::ClaimedStage>& TowerPassController::ClaimedRewards() {
    List<ClaimedStage>& claimed = *kClaimedStages;
    const auto stages = Tables().ConfigTowerPass();
    // Pads the list up to the ID of the last stage, so that entry level - 1 exists for each stage
    // up to it. With 100 stages and 40 saved entries, 60 unclaimed ones are added; a longer list
    // is never cut.
    const auto last = stages ? stages->ConfigHighestLevel() : nullptr;
    while (last && claimed.size() < last->ID) claimed.add({});
    return claimed;
}

void TowerPassController::SetClaimedRewards(List<ClaimedStage> claimed) {
    kClaimedStages.Set(std::move(claimed));
}

void TowerPassController::Claim(int level, int rewardIndex, const Vector3& position) {
    const auto stage = Tables().ConfigTowerPass()->GetConfigAtLevel(level);
    if (!stage) return;
    const OneSave oneSave;  // marked and granted together
    ClaimedStage& claimed = ClaimedRewards()[level - 1];
    struct {
        bool* taken = nullptr;
        RaidPassReward reward;
    } chosen;
    // An index outside 1 to 3 leaves taken null, and then nothing is granted.
    if (rewardIndex == 1) chosen = {&claimed.free, {stage->Reward1, stage->Value1, {}, {}}};
    if (rewardIndex == 2) chosen = {&claimed.twoStars, {stage->Reward2, stage->Value2, {}, {}}};
    if (rewardIndex == 3) chosen = {&claimed.threeStars, {stage->Reward3, stage->Value3, {}, {}}};
    if (chosen.taken && !*chosen.taken && PassGrants::CanGive(chosen.reward)) {
        *chosen.taken = true;
        // The converted reward is both granted and shown, so the player sees what was really
        // given.
        const RaidPassReward given = PassGrants::AsGiven(chosen.reward);
        PassGrants::Give(given);
        ShowStageReward(given, position);
    }
    // The flag was changed through a reference into the stored list, so the record has to be saved
    // explicitly.
    kClaimedStages.Save();
    QSystem::instance()->SaveGameLocal();
}

bool TowerPassController::IsRewardTowerPass(int phase, std::string_view picName) {
    // Phase 1 searches stages 1 to 50, phase 2 stages 51 to 100, and any other value 1 to 100.
    const Phase stages = phase == 1 ? Phase1 : phase == 2 ? Phase2 : Phase{Phase1.first, Phase2.last};
    return Tables().ConfigTowerPass()->GetAllSkins(stages.first, stages.last).contains(std::string(picName));
}

using TowerClaimedStage = TowerPassController::ClaimedStage;
DESCRIBE(TowerClaimedStage) {
    field("Item1", &Self::free);
    field("Item2", &Self::twoStars);
    field("Item3", &Self::threeStars);
}

}  // namespace QProject
