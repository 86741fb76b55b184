#pragma once

#include "meta/passes/screens/PassView.h"

namespace QProject {

class SeasonPassLastReward;

/// The season pass. After its last tier points fill a chest of gold.
class SeasonPassView : public PassView {
public:
    static Handle<SeasonPassView> Instance();  ///< none while it is closed

    // Set in the template.
    Handle<SeasonPassLastReward> goldChest;
    Handle<SceneObject> go_gold_chest_milestone_reward;  ///< the gold that the next points bring
    Handle<Label> txt_gold_chest_milestone_reward;
    Handle<Image> img_BG, img_Name;  ///< of the season

    void OnClick_OpenPurchasePassView() override;
    void OnHelpClick();

    void Show() override;
    void frame() override;

protected:
    Points PointsAfterTiers(const PassLadder& ladder) const override;
    void Refreshed(const PassLadder& ladder) override;

private:
    void ShowLook();

    bool hasToldEnd = false;  ///< the player may look around before he takes everything
};

}  // namespace QProject
