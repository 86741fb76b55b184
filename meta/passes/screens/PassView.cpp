/*
 * Runs the screen that the passes share: it builds the tiers from the ladder, then brings tiers,
 * points, progress and badge in line with the player's saved state. PreRender has to come before
 * Show, because RefreshData walks the tiers that it made. RefreshData can be repeated after a
 * claim or a purchase, and ends in a hook for derived screens.
 */
#include "meta/passes/screens/PassView.h"

#include <limits>

#include "config/passes/ConfigRaidPass.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/screens/PassLastReward.h"
#include "meta/passes/screens/PassTrack.h"
#include "meta/passes/screens/RaidPassRewardUI.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

// --- Opening ----------------------------------------------------------------------------------------------

void PassView::PreRender() {
    NoteOpening();
    const PassLadder ladder = PassLadder::Of(eventId);
    track->SetTiers(ladder.tiers);
    SetShown(lastReward, bool(ladder.loopReward));
    if (lastReward && ladder.loopReward) lastReward->Setup(ladder, eventId);
}

void PassView::NoteOpening() {
    UserPassData& pass = Data();
    pass.hasOpenedPass = true;
    const Date now = clock().now();
    // A full day is counted from the last tracked opening, not from midnight: 23 hours later
    // nothing is sent.
    if (now.ticks() - pass.lastTimeOpenPass < Span::kPerDay) return;
    AppsflyerEventTracking::TrackEventEnterPass(eventId, pass.seasonId);
    pass.lastTimeOpenPass = now.ticks();
    pass.SaveDataPass();
}

void PassView::Show() {
    View::Show();
    // Before the scrolling, which picks its target by what the cells can claim now.
    RefreshData();
    track->ScrollToClaimableOrCurrentReward(Data().passTier);
}

void PassView::Hide() {
    View::Hide();
    if (const auto toolTip = ToolTip::Instance()) toolTip->Hide();
}

void PassView::Leave() {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    // Until these conditions hold the call does nothing, so the caller has to ask again, as
    // RaidPassView does from its frame.
    if (!IsActive() || GUIManager::BlockBack() || views->GetViewCount(ViewLayerType::Topmost) > 0) return;
    CanvasGroup()->interactable = false;  // once
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

// --- The player's state -----------------------------------------------------------------------------------

PassView::Points PassView::PointsAfterTiers(const PassLadder& ladder) const {
    // Without a loop reward the need is 0, which RefreshData shows as all reached, with a full
    // bar.
    return {Data().currentEXP, ladder.loopReward ? ladder.loopReward->exp : 0};
}

void PassView::RefreshData() {
    constexpr int kTextAllReached = 101737;
    const UserPassData& pass = Data();
    const PassLadder ladder = PassLadder::Of(eventId);
    // The index serves both as the place in the ladder and in the list of claimed rewards, so the
    // order of the tiers must stay the same. The tier template has to carry a RaidPassRewardUI.
    for (int i = 0; i < track->rewards.size(); ++i)
        track->rewards[i].as<RaidPassRewardUI>()->SetStatus(ladder, i);

    const bool isAtTop = ladder.nextLevel == 0;
    const Points points = isAtTop ? PointsAfterTiers(ladder) : Points{pass.currentEXP, ladder.nextExp};
    // 30 of 120 points give 0.25, and 130 of 120 stay at 1. A need of 0 skips the division.
    const float share = points.need > 0 ? clamp01(float(points.have) / float(points.need)) : 1;
    txt_CurrentEXP->setText(points.need > 0 ? format("{0}/{1}", points.have, points.need)
                                            : QUtil::GetString(kTextAllReached));
    img_EXP_ProgressValue->setFillAmount(share);
    txt_next_tier->object().parent()->setActive(!isAtTop);
    txt_next_tier->setText(std::to_string(ladder.nextLevel));
    // Tier 3 with a share of 0.25 gives 3.25, a quarter of the way from the middle of the third
    // tier to that of the fourth. At the top the largest float is cut to the full length of the
    // line.
    track->ShowProgress(isAtTop ? std::numeric_limits<float>::max() : float(pass.passTier) + share);
    if (lastReward) lastReward->UpdateInfo();

    go_GroupLock_Pass->setActive(!pass.HasPass());
    go_GroupUnlock->setActive(pass.HasPass());
    // Without a pass this falls back to the premium badge.
    const auto level = pass.HasPremiumPlus() ? PassPremiumType::Premium_Plus : PassPremiumType::Premium;
    img_CurrentPass->setSprite(GUIManager::GetSpriteRGBA(PassProduct::Of(eventId, level).badge));
    Refreshed(ladder);
}

void PassView::OnClick_OpenPurchasePassView() {
    // The screen may be gone by the time the purchase succeeds, so the action holds a handle and
    // tests it.
    const Handle<PassView> view = this;
    GUIManager::UIState()->UpdatePurchasePassViewData(eventId, [view] {
        if (view) view->RefreshData();
    });
    GUIManager::ShowView("Screen_PurchasePassView");
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

DESCRIBE(PassView, View) {
    FIELDS(eventId, track, txt_CurrentEXP, txt_next_tier, img_EXP_ProgressValue, go_GroupLock_Pass,
           go_GroupUnlock, img_CurrentPass, txt_remaining_time, lastReward);
    OPERATIONS(OnClick_OpenPurchasePassView);
}

}  // namespace QProject
