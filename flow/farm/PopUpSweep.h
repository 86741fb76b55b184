#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

class SweepRewardItem;
struct BoxItemData;

/// The reward of a battle that was not fought, to be claimed. Its data is "totalCash=531&rewardBox=False".
///
/// Who takes the payment for a sweep calls `Owe` in the same save, then `ShowOwed`: what is not claimed is
/// offered again at the next start.
class PopUpSweep : public View {
public:
    static Handle<PopUpSweep> instance();  ///< none while it doesn't exist
    static void Owe(int cash, bool hasBox, int titleText);
    static void ShowOwed();  ///< if there is something

    // Set in the template.
    Handle<Label> txtTittle;
    Handle<SweepRewardItem> sweepRewardItem_1, sweepRewardItem_2;  ///< cash and box

    void SetRewardCash(int amount);
    void SetRewardBox(bool hasBox);  ///< that of the raid boss
    void OnClaimRewardClick();

    void Render() override;
    std::string GetBackWarning() const override;  ///< the only way out is the claim

private:
    static constexpr Stored<std::string> owedReward{"sweep_owed"};
    static constexpr Stored<int> owedTitle{"sweep_owed_title"};

    int rewardCash = 0;
    Shared<BoxItemData> boxItemData;
};

}  // namespace QProject
