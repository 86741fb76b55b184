#pragma once

#include "meta/passes/screens/PassRewardUI.h"
#include "meta/passes/screens/PassTrack.h"

namespace QProject {

/// A floor of the tower, with its free reward and those of the two passes.
class TowerPassRewardUI : public PassRewardUI {
public:
    void SetStatus();

protected:
    void Claim(int rewardIndex, const Vector3& from) override;
};

/// The rewards of one phase of the tower.
class TowerPassPanel : public PassTrack {
public:
    void Init(int phase);  ///< 1 or 2
    void RefreshData();
    void ScrollToClaimableOrCurrentReward();
};

}  // namespace QProject
