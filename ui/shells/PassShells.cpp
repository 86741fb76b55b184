#include "ui/shells/PassShells.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/RewardBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

// --- The extreme pass -------------------------------------------------------------------------------------

bool Popup_ExtremePassRuleView::OnEvent(const Wrenkit::UI::UIEvent& event) {
    const bool isClose =
        event.type == Wrenkit::UI::UIEventType::ButtonClicked && event.name == "CloseExtremePassRule";
    if (isClose) GUIManager::BackHandle(ViewLayerType::Topmost);
    return BaseView::OnEvent(event);
}

// --- The daily pass ---------------------------------------------------------------------------------------

namespace {

using Tiers = List<Shared<ConfigRaidPassRecord>>;

/// Of the daily pass, up to that one.
Tiers GetTotalConfigsUpToTier(int /*tier*/) {
    UNBUILT("ConfigRaidPass.GetTotalConfigsUpToTier");
    return {};
}

}  // namespace

void Popup_QuestPassRewardInfoView::StartView() {
    BaseView::StartView();
    if (const int* wanted = Wrenkit::UI::ParameterAs<int>(GetData(), 0)) tier = *wanted;
    constexpr int kTextTier = 5664;
    txtTittle->setText(replaceAll(QUtil::GetString(kTextTier), "{0}", std::to_string(tier)));
    const Tiers tiers = GetTotalConfigsUpToTier(tier);
    if (!tiers.empty()) curReward->SetReward(tiers.last());
    // Cells are kept for the next time.
    while (totalRewards.size() < tiers.size()) {
        const Handle<SceneObject> cell = world().copy(totalRewards.first()->object(), totalRewardsContainer);
        totalRewards.add(cell->component<RewardBox>());
    }
    for (int i = 0; i < totalRewards.size(); ++i) {
        totalRewards[i]->object().setActive(i < tiers.size());
        if (i < tiers.size()) totalRewards[i]->SetReward(tiers[i]);
    }
}

void Popup_QuestPassRewardInfoView::OnButtonHidePopup() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    Hide({}, true, true);
}

void Popup_QuestPassRewardInfoView::OnClickGetPremiumPass() {
    constexpr EventID kDailyPass{2};
    OnButtonHidePopup();
    // The pass's screen draws anew once it is bought.
    const Handle<QProject::View> passes = GUIManager::GetCurrentView();
    GUIManager::UIState()->UpdatePurchasePassViewData(kDailyPass, [passes] {
        if (passes) passes->Show();
    });
    GUIManager::ShowView("Screen_PurchasePassView", With());
}

// --- Seasons ----------------------------------------------------------------------------------------------

namespace {
struct Season {
    PopupSeasonPassType popupType{};
    EventID eventType{};
};
}  // namespace

PopupSeasonPassType& Popup_SeasonPassView::popupType() {
    return sessionState<Season>().popupType;
}

EventID& Popup_SeasonPassView::eventType() {
    return sessionState<Season>().eventType;
}

void Popup_SeasonPassView::InitUI() {
    BaseView::InitUI();
    popupSeasonPass->ShowPopup(popupType(), eventType());
}

void Screen_SeasonPassView::InitUI() {
    BaseView::InitUI();
    if (!seasonPassView->object().isActive()) seasonPassView->object().setActive(true);
}

DESCRIBE(Popup_ExtremePassRuleView, BaseView) {}
DESCRIBE(Popup_QuestPassRewardInfoView, BaseView) {
    FIELDS(txtTittle, curReward, totalRewardsContainer, totalRewards);
    OPERATIONS(OnButtonHidePopup, OnClickGetPremiumPass);
}
DESCRIBE(Popup_SeasonPassView, BaseView) {
    FIELDS(popupSeasonPass);
}
DESCRIBE(Screen_SeasonPassView, BaseView) {
    FIELDS(seasonPassView);
}

}  // namespace QProject
