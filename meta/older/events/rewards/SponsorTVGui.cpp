/*
 * Shows a ladder of gifts a page at a time and pays out the step that the player's
 * watchSponsorTVCounter stands on. ShowMe draws the page and holds the buttons back for a moment.
 * Both buttons claim through ClaimNext, which pays, moves the counter and saves; then the dialog
 * closes itself after a short delay. An offer without ads may follow.
 */
#include "meta/older/events/rewards/SponsorTVGui.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/ads/ConfigSponsorTV.h"
#include "core/definitions/TradeFeature.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "services/analytics/TrackingManager.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {

enum SponsorGift { SponsorCash = 0, SponsorGold = 1 };  // types in the table

/// Cash grows with the player.
int AmountOf(const ConfigSponsorTVItem& reward) {
    // A cash value of 100 is worth 700 at level 7; for other types the value stands as it is.
    return reward.type == SponsorCash ? reward.value * User().level : reward.value;
}

}  // namespace

void SponsorGiftItem::Refresh(const std::string& stt, const std::string& rwImgName,
                              const std::string& rwValue, bool isReceived, bool isNeedGray) {
    lbStt->setText(stt);
    sprRwImg->SetSpriteName(rwImgName);
    lbRwValue->setText(rwValue);
    objCheck->setActive(isReceived);
    sprRwImg->color = isNeedGray ? Color{0.5f, 0.5f, 0.5f} : Color::white();
}

// --- Opening and closing ----------------------------------------------------------------------------------

void SponsorTVGui::ShowMe(const Parameters&) {
    cover.Take();
    ControlMapHelper::ToggleMainMenu(false);
    IsShowing() = true;
    RenderContents(User().watchSponsorTVCounter);
    DisableButtons();
    // Must come before the start below, which it would stop as well. A routine left over could
    // free the buttons early or close the dialog.
    stopRoutines();  // those of its last time
    start(EnableButtons());
}

void SponsorTVGui::HideMe() {
    // A second call does nothing, so the cover is given back once for each showing.
    if (!IsShowing()) return;
    IsShowing() = false;
    cover.GiveBack();
    ControlMapHelper::ToggleMainMenu(true);
}

void SponsorTVGui::SetButtons(bool interactable) {
    buttonAdsOffer->interactable = buttonClaim->interactable = interactable;
}

/// Not at once: the player shall see what there is.
Routine SponsorTVGui::EnableButtons() {
    constexpr float kLook = 3;
    co_await seconds(kLook);
    SetButtons(true);
}

Routine SponsorTVGui::DelayHide() {
    constexpr float kSeconds = 0.5f;
    co_await seconds(kSeconds);
    Close();
}

void SponsorTVGui::Close() {
    GuiManager::Hide(OlderController<SponsorTVController>());
}

Routine SponsorTVGui::ShowOfferNoAds() {
    // Waits for the end of the frame, so the offer doesn't open in the middle of the click.
    co_await endOfFrame();
    ControlMapHelper::TryOpenRecommendPackNoAdsOffer();
}

// --- The ladder -------------------------------------------------------------------------------------------

void SponsorTVGui::RenderContents(int crtCounter) {
    const auto ladder = Tables().configSponsorTV();
    const int last = ladder->GetTotalRecords();
    // A counter beyond the ladder shows the last step. The inner max keeps the range valid when
    // the table is empty.
    const int current = std::clamp(crtCounter, 1, std::max(last, 1));
    // Were MAX_REWARDS 5, step 7 would have place 1: the page shows ids 6 to 10 and the bar stands
    // at 2 of 5.
    const int place = (current - 1) % MAX_REWARDS;
    progress->setValue(float(place + 1) / MAX_REWARDS);
    for (int i = 0; i < giftItems.size(); ++i) {
        const int id = current - place + i;
        const auto reward = ladder->GetConfigById(id);
        // Ids past the end of the ladder have no reward, and their items are hidden.
        giftItems[i]->object().setActive(bool(reward));
        if (!reward) continue;
        // The plus says that the ladder goes on after this page, so it is left out on the very
        // last step.
        const bool goesOn = i == MAX_REWARDS - 1 && id != last;
        // Items before the current place are ticked, those after it are grey, and the current one
        // is neither.
        giftItems[i]->Refresh(std::to_string(id) + (goesOn ? "+" : ""), reward->icon,
                              std::to_string(AmountOf(*reward)), i<place, i> place);
    }
}

// False means that nothing was paid: there is no such step, or its type is unknown.
bool SponsorTVGui::ClaimRewards(int claimIdx) {
    const auto reward = Tables().configSponsorTV()->GetConfigById(claimIdx);
    if (!reward) return false;
    QSystem& system = *QSystem::instance();
    switch (reward->type) {
        case SponsorCash:
            system.money.AddGameMoney(AmountOf(*reward), TradeFeature::SponsorTv);
            return true;
        case SponsorGold:
            system.money.AddPayMoney(AmountOf(*reward), TradeFeature::SponsorTv);
            return true;
        default:
            return false;
    }
}

/// The step is taken in the same moment.
bool SponsorTVGui::ClaimNext() {
    const OneSave save;
    // The counter moves only after a payment, so a step that paid nothing is not passed over.
    if (!ClaimRewards(User().watchSponsorTVCounter)) return false;
    ++User().watchSponsorTVCounter;
    QSystem::instance()->SaveGameLocal();
    return true;
}

void SponsorTVGui::OnAwesomeClick() {
    // Read before ClaimNext moves the counter: with pages of 5, step 5 is the last, but the
    // counter is 6 after the claim.
    const bool isLastOfPage = User().watchSponsorTVCounter % MAX_REWARDS == 0;
    const bool hasClaimed = ClaimNext();
    if (hasClaimed) TrackingManager::LogFirebase_SponsorsTV_ClaimRewards();
    // The dialog stays up for half a second more; a second press then would claim the next step.
    DisableButtons();
    start(DelayHide());
    // The offer comes by itself only at the end of a page, and not once OnAdsOfferClick has set
    // offerShowed.
    if (hasClaimed && isLastOfPage && !offerShowed) start(ShowOfferNoAds());
}

void SponsorTVGui::OnAdsOfferClick() {
    offerShowed = true;
    // This button claims the gift too. The offer opens even if there was nothing to claim; only
    // the log depends on it.
    if (ClaimNext()) TrackingManager::LogFirebase_SponsorsTV_ClickNoAdsOffer();
    DisableButtons();
    start(DelayHide());
    start(ShowOfferNoAds());
}

DESCRIBE(SponsorGiftItem, Component) {
    FIELDS(lbStt, sprRwImg, lbRwValue, objCheck);
}
DESCRIBE(SponsorTVGui, Component) {
    FIELDS(progress, giftItems, buttonAdsOffer, buttonClaim);
    OPERATIONS(OnAwesomeClick, OnAdsOfferClick, Close);
}
DESCRIBE(SponsorTVController, GuiController) {}

}  // namespace QProject
