#pragma once

#include "core/Game.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/Curve.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/wheels/LuckySpinnerSlot.h"
#include "ui/navigation/View.h"

namespace QProject {

/// What the lucky spinner and the event's wheel have in common. The prize of a spin is chosen and stored with
/// its payment; it is given when the spin ends.
class WheelScreen : public View {
public:
    // Set in the template.
    List<Handle<LuckySpinnerSlot>> slots;  ///< in the order in which they come by
    Curve curve;
    Handle<Button> btnRewardedAds;
    Handle<Label> lbRemainAds;
    Handle<engine::CanvasGroup> panelReward;
    Handle<SceneObject> rewardContent;
    Handle<Image> imgCurrency;
    Handle<Label> txtValueReward;
    Handle<ParticleSystem> fxReward;
    List<std::string> strCurrency;  ///< pictures of cash and of gold

    bool IsSpinning() const { return _isSpinning; }
    void OnClosePanelReward();

    std::string GetBackWarning() const override { return std::string(_isSpinning ? CAN_NOT_BACK : ""); }
    void enabled() override;
    void frame() override;
    void destroyed() override;

protected:
    /// If the game ends during the ad, that slot's prize is given at the next start.
    void WatchAdFor(int slot) const;
    void BeginSpin(int winner);  ///< stores its prize and saves
    void EndSpin(int winner);

private:
    void ShowRewardPanel(const WheelPrize& prize);
    void HideUnderBank();
    void SetSpinning(bool isSpinning);

    bool _isSpinning = false;
    bool isBankOpen = false;  ///< an older one, which lies above; the wheel can't be seen meanwhile
    bool blockClosePanelReward = false;
};

}  // namespace QProject
