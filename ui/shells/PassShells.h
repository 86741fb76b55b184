#pragma once

#include "ui/navigation/BaseView.h"

namespace engine {
class Label;
}

namespace QProject {

class PopupSeasonPass;
class RewardBox;
enum class EventID : std::int32_t;
enum class PopupSeasonPassType : std::int32_t;

/// The rules of the extreme pass.
class Popup_ExtremePassRuleView : public BaseView {
public:
    bool OnEvent(const Wrenkit::UI::UIEvent& event) override;
};

/// What a tier of the daily pass brings, alone and with all tiers before it. Opened with the tier.
class Popup_QuestPassRewardInfoView : public BaseView {
public:
    Handle<Label> txtTittle;
    Handle<RewardBox> curReward;
    Handle<SceneObject> totalRewardsContainer;
    List<Handle<RewardBox>> totalRewards;  ///< the children of the container, at least one
    int tier = 1;

    void StartView() override;
    void OnButtonHidePopup();
    void OnClickGetPremiumPass();
};

/// A season, at its start, at its end, or in between. The opener first says which.
class Popup_SeasonPassView : public BaseView {
public:
    static PopupSeasonPassType& popupType();
    static EventID& eventType();

    Handle<PopupSeasonPass> popupSeasonPass;

    void InitUI() override;
};

class Screen_SeasonPassView : public BaseView {
public:
    Handle<QProject::View> seasonPassView;

    void InitUI() override;
};

}  // namespace QProject
