#pragma once

#include "meta/passes/screens/PassRewardUI.h"

namespace QProject {

class PassView;

/// A tier of the raid pass, the daily pass or the season pass. The next one can be bought, but for the
/// season's.
class RaidPassRewardUI : public PassRewardUI {
public:
    // Set in the template; the season's have only the number.
    Handle<SceneObject> go_Highlight;  ///< marks the player's tier
    Handle<SceneObject> groupBuyNextTier;
    Handle<Label> txt_TextTier, txt_TierPrice;

    /// By the player's state in the pass. `place` counts from 0.
    void SetStatus(const PassLadder& ladder, int place);

    void OnClickBuyNextTier();
    void BuyTier();  ///< pays with gold
    void OnButtonDetail();

protected:
    void Claim(int rewardIndex, const Vector3& from) override;

private:
    PassView& Screen() const;
};

}  // namespace QProject
