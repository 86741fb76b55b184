#pragma once

#include <optional>

#include "engine/tween/Tween.h"
#include "flow/challenge/ChallengeSwitch.h"

namespace QProject {

/// The challenge mode's switch on the mission screen. It also writes what the battle pays, shown or not.
class BattlePrepareChallangeCtrl : public ChallengeSwitch {
public:
    // Set in the template.
    Handle<Label> cashLbl, txtCashBonusByBooster;
    Handle<SceneObject> showPowerGunTextPos;  ///< may be missing

    int newCash = 0;         ///< where the cash counts down from
    bool useUpAnim = false;  ///< it does so the next time in any case

    void Setup();  ///< takes over whether the mode is in use
    void Hide() override;

private:
    void Reset(const Shared<BattleConfig>& config) override;
    bool MayShow() const override;
    void OnChoice(bool isClick) override;
    bool IsInUse() const override;
    void AnnounceStrongerGun() override;
    void ShowCash(bool mayCountDown);

    std::optional<int> oldCash;  ///< of the last mission that was shown
    Tween cashTween;
};

}  // namespace QProject
