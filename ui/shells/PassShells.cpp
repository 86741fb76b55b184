/*
 * Drives the popups and screens of the passes. The daily pass popup draws the rewards up to a tier
 * and leads on to the purchase screen. The season popup takes no parameters: its opener writes the
 * kind and the event into session state through popupType() and eventType(), and InitUI reads them
 * from there, so they must be set before it opens.
 */
#include "ui/shells/PassShells.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/RewardBox.h"
#include "meta/passes/screens/RaidPassView.h"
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

void Popup_QuestPassRewardInfoView::StartView() {
    BaseView::StartView();
    // Without a parameter the tier stays as it was, 1 on a new view.
    if (const int* wanted = Wrenkit::UI::ParameterAs<int>(GetData(), 0)) tier = *wanted;
    constexpr int kTextTier = 5664;
    txtTittle->setText(replaceAll(QUtil::GetString(kTextTier), "{0}", std::to_string(tier)));
    const auto tiers = Tables().configQuestPass()->GetTotalConfigsUpToTier(tier);
    // The last config is that of the wanted tier; with none, curReward is left untouched.
    if (!tiers.empty()) curReward->SetReward(tiers.last());
    // Cells are kept for the next time.
    while (totalRewards.size() < tiers.size()) {
        // The first cell serves as the template, so the list may never be empty. With one cell and
        // three tiers, two copies are added.
        const Handle<SceneObject> cell = world().copy(totalRewards.first()->object(), totalRewardsContainer);
        totalRewards.add(cell->component<RewardBox>());
    }
    for (int i = 0; i < totalRewards.size(); ++i) {
        // Spare cells from a higher tier are switched off, not destroyed: after three tiers, an
        // opening with two hides the third cell.
        totalRewards[i]->object().setActive(i < tiers.size());
        if (i < tiers.size()) totalRewards[i]->SetReward(tiers[i]);
    }
}

void Popup_QuestPassRewardInfoView::OnButtonHidePopup() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The last argument is the one that Shells::Hide sets for HideWay::ByHistory.
    Hide({}, true, true);
}

void Popup_QuestPassRewardInfoView::OnClickGetPremiumPass() {
    OnButtonHidePopup();
    const Handle<QuestPassView> screen = QuestPassView::Instance();
    // The purchase screen's data is set before that screen opens. The callback holds a handle and
    // tests it, as the daily pass screen may be gone by the time it runs.
    GUIManager::UIState()->UpdatePurchasePassViewData(EventID::BATTLEPASS_DAILY, [screen] {
        if (screen) screen->RefreshData();
    });
    GUIManager::ShowView("Screen_PurchasePassView", With());
}

// --- Seasons ----------------------------------------------------------------------------------------------

namespace {
// One instance belongs to the session, and both accessors return references into it, so a value
// written by the opener is what InitUI reads.
struct Season {
    PopupSeasonPassType popupType{};
    EventID eventType = EventID::BATTLEPASS_SEASONPASS;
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
    // An inner view that is saved inactive would otherwise stay hidden when the screen opens.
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
