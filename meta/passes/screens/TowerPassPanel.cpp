/*
 * Fills the track of one tower phase with floors and marks which of their rewards can be claimed.
 * Init builds the floors from the config rows of the phase; until then RefreshData has nothing to
 * show. Progress is the player's floor from TowerInfoView, while owned passes and claimed rewards
 * come from TowerPassController, so RefreshData has to run again when these change.
 */
#include "meta/passes/screens/TowerPassPanel.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigTowerPass.h"
#include "engine/object/Describe.h"
#include "flow/battle/TowerInfoView.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/TowerPassController.h"

namespace QProject {

// --- A floor ----------------------------------------------------------------------------------------------

void TowerPassRewardUI::SetStatus() {
    using Passes = TowerPassController;
    const int floor = GetLevel();
    // The floor that the player stands on does not count yet: with CurTower 5, floors 1 to 4 are
    // cleared.
    const bool isCleared = floor < TowerInfoView::CurTower();
    const bool isPhase1 = floor <= Passes::Phase1.last, isPhase2 = !isPhase1 && floor <= Passes::Phase2.last;
    // Each phase has its own passes, so a floor asks for those of its phase. Past Phase2.last both
    // stay closed.
    const bool has2Stars = isPhase1 ? Passes::Unlock2Stars() : isPhase2 && Passes::Unlock2StarsPhase2();
    const bool has3Stars = isPhase1 ? Passes::Unlock3Stars() : isPhase2 && Passes::Unlock3StarsPhase2();
    // Floors count from 1, the claimed stages from 0.
    const Passes::ClaimedStage claimed = Passes::ClaimedRewards()[floor - 1];
    const auto show = [&](int cell, bool isOpen, bool isClaimed) {
        // Locked is tested first, so a claimed mark shows only on a cleared floor whose pass is
        // open.
        rewards[cell]->SetStatus(!isCleared || !isOpen ? RewardStatus::Locked
                                 : isClaimed           ? RewardStatus::Claimed
                                                       : RewardStatus::Available);
    };
    show(0, true, claimed.free);
    show(1, has2Stars, claimed.twoStars);
    show(2, has3Stars, claimed.threeStars);
}

void TowerPassRewardUI::Claim(int rewardIndex, const Vector3& from) {
    TowerPassController::Claim(GetLevel(), rewardIndex, from);
    // The cell is worked out again from the controller's record instead of being assumed claimed.
    SetStatus();
}

// --- A phase ----------------------------------------------------------------------------------------------

void TowerPassPanel::Init(int phase) {
    const auto range = phase == 1 ? TowerPassController::Phase1 : TowerPassController::Phase2;
    List<PassTier> floors;
    for (const auto& row : Tables().ConfigTowerPass()->GetConfigs(range.first, range.last))
        floors.add(PassTier::OfTower(*row));
    SetTiers(floors);
}

/// The line ends at the floor that the player stands on.
void TowerPassPanel::RefreshData() {
    if (rewards.empty()) return;
    for (const auto& floor : rewards) floor.as<TowerPassRewardUI>()->SetStatus();
    // If the first floor is 1, CurTower 4 gives 3 and a line of 4 floors. CurTower 1 gives 0 and
    // no line, and a phase not reached yet is negative and has none either.
    const int beyondFirst = TowerInfoView::CurTower() - rewards.first()->GetLevel();
    ShowProgress(beyondFirst > 0 ? float(beyondFirst + 1) : 0);
}

void TowerPassPanel::ScrollToClaimableOrCurrentReward() {
    PassTrack::ScrollToClaimableOrCurrentReward(TowerInfoView::CurTower());
}

DESCRIBE(TowerPassRewardUI, PassRewardUI) {}
DESCRIBE(TowerPassPanel, PassTrack) {}

}  // namespace QProject
