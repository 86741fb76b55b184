#pragma once

#include "flow/challenge/ChallengeSwitch.h"

namespace QProject {

/// The challenge mode's switch on the older mission panel. It writes its hints itself.
class NewChallengeModeComponent : public ChallengeSwitch {
public:
    // Set in the template.
    Handle<SceneObject> BtnEff;  ///< glows when the guns that are carried suffice
    Handle<SceneObject> HintP2CheckedObj;
    Handle<Label> HintDescLbl, HintP2DescLbl;

    NewChallengeModeComponent() { useChallengeValue = true; }

    void CheckShowHint() override;
    void OnCloseHint() { Close(); }

    void enabled() override;

private:
    void Reset(const Shared<BattleConfig>& config) override;
    void OnShown() override;
};

}  // namespace QProject
