#pragma once

#include "meta/passes/PassViewItemData.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A reward on the card of a pass: its picture, for skins larger and with their name.
class PurchasePassViewRewardItem : public Component {
public:
    // Set in the template.
    Handle<Image> img_Reward;
    Handle<Label> txt_Name;

    /// By the kind of the reward; `value` says which box, card or skin.
    void SetupReward(const std::string& type, const std::string& value);
};

/// The card of a pass on sale: premium, or premium plus.
class PassViewItem : public Component {
public:
    // Set in the template.
    Handle<Image> img_Pass_Icon;
    Handle<Button> btn_Buy;
    Handle<Label> txt_realPrice;
    List<Handle<PurchasePassViewRewardItem>> lst_Reward_First, lst_Reward_Second;
    List<Handle<Label>> lst_TextBenefit;

    void Setup(PassViewItemData data);
    void OnBuyPass();

private:
    void ShowRewards(const List<Handle<PurchasePassViewRewardItem>>& cells, int row);

    PassViewItemData passViewItemData;
};

/// Sells the raid pass or the daily pass. The opener has said which, and what follows a purchase.
class PurchasePassview : public View {
public:
    // Set in the template.
    Handle<PassViewItem> pass_Premium, pass_Premium_Plus;
    Handle<Label> txt_remaining_time;

    void OnClickShowRule();

    using View::Render;
    void PreRender() override;
    void Render() override;
    void frame() override;

private:
    bool isSeasonRunning = false;
};

}  // namespace QProject
