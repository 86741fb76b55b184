/*
 * Shows the season pass and, past its last tier, the chest of gold that further points fill.
 * PassView does the common work; the overrides here supply the chest's points, refresh the chest
 * and watch in frame for a season that is over or a chest that is full. Season data is read from
 * PassSystem whenever it is needed, so no copy here can go stale.
 */
#include "meta/passes/screens/SeasonPassView.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/screens/SeasonPassLastReward.h"
#include "meta/passes/screens/TimeLeft.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"

namespace QProject {

namespace {

// The popup takes its type and event from shared state, not from ShowView, so both must be set
// before it opens.
void OpenSeasonPopup(PopupSeasonPassType type) {
    Popup_SeasonPassView::popupType() = type;
    Popup_SeasonPassView::eventType() = EventID::BATTLEPASS_SEASONPASS;
    GUIManager::ShowView("Popup_SeasonPassView");
}

bool IsSeasonRunning() {
    return PassSystem::SeasonPassData().startTimeInTick != 0 && PassSystem::RemainTime_SeasonPass() > 0;
}

}  // namespace

Handle<SeasonPassView> SeasonPassView::Instance() {
    return world().first<SeasonPassView>();
}

void SeasonPassView::Show() {
    // Without a season PassView::Show is skipped; once active, frame finds no running season and
    // calls Leave.
    if (PassSystem::SeasonPassData().startTimeInTick == 0) return SetActive(true);  // and leaves at once
    PassView::Show();
    ShowLook();
}

void SeasonPassView::ShowLook() {
    // Without a second skin reward the name is hidden and the background keeps the sprite it has.
    const bool hasLook = !PassSystem::SeasonPassData().skinReward2.empty();
    img_Name->object().setActive(hasLook);
    if (!hasLook) return;
    img_BG->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_VIEW_BG_SPRITE));
    img_Name->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_NAME_SPRITE));
}

void SeasonPassView::frame() {
    if (!IsSeasonRunning()) return Leave();
    ShowTimeLeft(*txt_remaining_time, eventId);
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    if (hasToldEnd || !SeasonEnd::IsChestFull() || views->GetViewCount(ViewLayerType::Topmost) > 0) return;
    // Set before the popup opens, because the chest stays full and the next frame would open it
    // again. While a topmost view is up, the check simply waits for a later frame.
    hasToldEnd = true;
    OpenSeasonPopup(PopupSeasonPassType::End);
}

PassView::Points SeasonPassView::PointsAfterTiers(const PassLadder&) const {
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    const int need = pass.GoldChestEXPPerMilestone();
    // With a need of 100 and 5 milestones, level 3 with 40 points gives {40, 100}. At level 5 it
    // gives {100, 100}, a full bar whatever currentEXP holds.
    return {pass.goldChestLevel < pass.GoldChestTotalMilestone() ? pass.currentEXP : need, need};
}

void SeasonPassView::Refreshed(const PassLadder& ladder) {
    const bool isAtTop = ladder.nextLevel == 0;
    go_gold_chest_milestone_reward->setActive(isAtTop);
    txt_gold_chest_milestone_reward->setText(
        std::to_string(PassSystem::SeasonPassData().GoldChestGoldPerMilestone()));
    goldChest->UpdateInfo(isAtTop);
}

void SeasonPassView::OnHelpClick() {
    OpenSeasonPopup(PopupSeasonPassType::Info);
}

void SeasonPassView::OnClick_OpenPurchasePassView() {
    GUIManager::ShowView("Popup_BuySeasonPassView");
}

DESCRIBE(SeasonPassView, PassView) {
    FIELDS(goldChest, go_gold_chest_milestone_reward, txt_gold_chest_milestone_reward, img_BG, img_Name);
    OPERATIONS(OnHelpClick);
}

}  // namespace QProject
