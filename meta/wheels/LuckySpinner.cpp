/*
 * Drives a prize wheel that turns for a free spin, a ticket or an ad. Each frame brings the
 * countdown up to date and then the buttons, both from the counts that LuckySpinnerManager stores.
 * The result is settled before anything moves: Spin picks a slot, pays, calls BeginSpin and only
 * then turns the wheel to that slot. When the turning is done, OnSpinCompleted passes the same
 * slot on to EndSpin. Slots, panel, curve and the ad button come from WheelScreen.
 */
#include "meta/wheels/LuckySpinner.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Box.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/BannerRemoveAds.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/platform/LocalNotificationManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

// --- Showing ----------------------------------------------------------------------------------------------

void LuckySpinner::started() {
    for (const Handle<NotificationDot>& dot : notiDots) dot->SetNotiContext<ClaimNotifier>();
}

void LuckySpinner::enabled() {
    WheelScreen::enabled();
    sessionState<Run>().instance = this;
    // Looked up when the screen is enabled, not in each frame, so the notice stays as it is until
    // the next time.
    goNoServerTime->setActive(!ServerConfigManager::HaveServerTime());
}

void LuckySpinner::Init() {
    for (const Handle<LuckySpinnerSlot>& slot : slots) slot->Init();
}

void LuckySpinner::Show() {
    WheelScreen::Show();
    ShowButtons();
    // Without a top bar the counter stays where it is in the panel.
    if (const auto bar = TopPersistentHUD::Instance())
        ticketCounter->setParent(bar->addtionContainer->object(), Keep::Local);
    ticketCounter->setLocalScale(Vector3::one());
    ticketCounter->setActive(false);
    // Rewound first, so that the entrance plays from its beginning at each showing and not from
    // where it ended last time.
    for (const Handle<TweenComponent>& appearing : panel->componentsBelow<TweenComponent>()) {
        appearing->reset();
        appearing->playForward();
    }
}

void LuckySpinner::Hide() {
    // The counter may hang in the top bar, outside of the panel, so it wouldn't go away with this
    // screen. Both ways of hiding fetch it back before the base class does its part.
    TakeBackTicketCounter();
    WheelScreen::Hide();
}

void LuckySpinner::SetupHide() {
    TakeBackTicketCounter();
    WheelScreen::SetupHide();
}

void LuckySpinner::TakeBackTicketCounter() {
    if (ticketCounter) ticketCounter->setParent(panel, Keep::Local);
}

void LuckySpinner::frame() {
    WheelScreen::frame();
    // Comes before ShowButtons, as it may refill the spins; the buttons then show the new counts
    // in the same frame.
    ShowCountdown();
    DrawAttention(ShowButtons()->interactable);
}

void LuckySpinner::ShowCountdown() {
    using Spins = LuckySpinnerManager;
    // Without the server's time no refill can be reckoned, so dashes stand in for the countdown,
    // and only when no free spin is left.
    if (!ServerConfigManager::HaveServerTime()) {
        txtNextFreeSpinAfter->setText("-- : -- : --");
        return txtNextFreeSpinAfter->object().setActive(Spins::RemainFreeSpin() < 1);
    }
    Spins::UpdateFreeSpin();  // the map's point, which does it otherwise, is hidden now
    const Date now = ServerConfigManager::Now();
    const std::optional<Date> refill = Spins::LastTimeRecoverFreeSpin();
    // The label shows while at least one free spin is missing: with 2 per cycle it is there at 1
    // left and gone at 2. The check of `refill` also guards its use below.
    const bool waits = Spins::RemainFreeSpin() < LuckySpinConfig::Current().FreeSpinPerCycle && refill;
    txtNextFreeSpinAfter->object().setActive(waits);
    if (waits)
        txtNextFreeSpinAfter->setText(
            format("Refill in {0}", QUtil::TimeToStringFull((*refill - now).ticks())));

    const std::optional<Date> lastFull = Spins::LastTimeRecoverAdsSpin();
    const bool isFull = Spins::RemainAdsToSpin() >= LuckySpinConfig::Current().AdsSpinPerCycle;
    // While the ad spins are full this time moves along with the clock; once one is spent, it
    // stays at the last moment when they were full. Comparing with `now` spares writing the same
    // time twice.
    if (!lastFull || (isFull && lastFull != now)) Spins::SetLastTimeRecoverAdsSpin(now);
    if (Spins::RemainAdsToSpin() < 0) Spins::SetRemainAdsToSpin(0);
}

// Puts the counts on the labels and leaves one of the three buttons active. Show calls it for the
// first picture, and frame uses the answer to decide whether to draw attention.
Handle<Button> LuckySpinner::ShowButtons() {
    constexpr int kTextSpin = 101715;
    const int free = LuckySpinnerManager::RemainFreeSpin(), ads = LuckySpinnerManager::RemainAdsToSpin();
    const int tickets = LuckySpinnerManager::RemainSpinTicket();
    const std::string spin = Capitals(kTextSpin);
    lbRemainFree->setText(format("{0} ({1}/{2})", spin, free, LuckySpinConfig::Current().FreeSpinPerCycle));
    lbRemainAds->setText(format("{0} ({1}/{2})", spin, ads, LuckySpinConfig::Current().AdsSpinPerCycle));
    lbTickets->setText(toText(tickets));

    // Free spins go first, then tickets, then ads. With 0 free and 2 tickets the ticket button
    // shows, whatever ads are left. The ad button is also the fallback when nothing is left, and
    // then can't be pressed.
    const Handle<Button> shown = free > 0 ? btnFreeSpin : tickets > 0 ? btnTicketSpin : btnRewardedAds;
    for (const Handle<Button>& button : {btnFreeSpin, btnTicketSpin, btnRewardedAds})
        button->object().setActive(button == shown);
    shown->interactable = !IsSpinning() && (shown != btnRewardedAds || ads > 0);
    inactiveBackground->setActive(ads < 1);
    bannerRemoveAds->setActive(shown == btnRewardedAds && !EventShortTimeController::IsInSpecialSpace() &&
                               BannerRemoveAds::IsOnOffer());
    return shown;
}

void LuckySpinner::DrawAttention(bool draws) {
    constexpr float kIdleSeconds = 5, kScale = 1.025f, kBeatSeconds = 0.2f;
    constexpr int kPasses = 10;
    // Called in every frame, so it must do nothing while the state is right. Starting anew each
    // time would never let the idle wait run out.
    if (draws == attention.isActive()) return;
    attention.stop();
    // A stopped beat may leave the group at some scale in between.
    groupButtons->setLocalScale(Vector3::one());
    if (!draws) return;
    const Tween beats = tweenScale(groupButtons, kScale, kBeatSeconds)
                            .ease(Easing::Linear)
                            .loops(kPasses, Loop::BackAndForth);
    // One round is 5 s of rest and 10 passes of 0.2 s, thus 7 s. The number of passes is even, so
    // that each round ends at the normal scale.
    attention = Sequence(this).wait(kIdleSeconds).append(beats).loops(-1);
}

// --- The buttons ------------------------------------------------------------------------------------------

void LuckySpinner::OnButtonFreeSpin() {
    // Spin doesn't look at the counts itself, so the check here is what keeps Pay from going below
    // zero. That a spin is already running is caught in Spin.
    if (LuckySpinnerManager::RemainFreeSpin() > 0) Spin(false, false);
}

void LuckySpinner::OnButtonTicketSpin() {
    if (LuckySpinnerManager::RemainSpinTicket() > 0) Spin(false, true);
}

void LuckySpinner::OnButtonWatchAds() {
    // The ad comes before the spin, so a running spin has to be ruled out here already; Spin would
    // notice it only after the ad.
    if (!IsSpinning() && LuckySpinnerManager::RemainAdsToSpin() > 0) WatchAdFor(PickSlot(false));
}

void LuckySpinner::OnButtonRemoveAds() {
    if (!IsSpinning()) BannerRemoveAds::OnButtonRemoveAds();
}

void LuckySpinner::OnButtonGetTicket() {
    constexpr int kTextNotice = 5178, kTextTickets = 102602;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnlyNoExit, QUtil::GetString(kTextNotice),
                      QUtil::GetString(kTextTickets), QMessageBox::Hide);
}

// --- Spinning ---------------------------------------------------------------------------------------------

int LuckySpinner::PickSlot(bool isFree) const {
    // The number of the coming spin is the key to its fixed result, if the table has one; a
    // negative answer means none, and the slot is drawn instead. Ticket spins use the "Ads" rows
    // and count.
    const int number =
        isFree ? LuckySpinnerManager::SpinCountFree : LuckySpinnerManager::SpinCountRewardedAds;
    int id = Tables().configLuckySpinnerScript()->GetIdBySpinTime(isFree ? "Free" : "Ads", number);
    if (id < 0) id = Tables().configLuckySpinnerReward()->RandomSlot();
    // The tables speak of rows, the wheel of positions, so the row is looked up among the slots.
    // The first slot is the answer if none holds it.
    for (int i = 0; i < slots.size(); ++i) {
        if (slots[i]->rowId == id) return i;
    }
    return 0;
}

// Slot 3 gives 3 * 45 = 135 degrees, up to 19 to either side, and two full turns: between 836 and
// 874. A sector reaches 22.5 degrees from its centre, so the spread must stay below that or the
// wheel could stop on a neighbour.
float LuckySpinner::MapRotation(int slot) const {
    constexpr float kSector = 45, kOffCentre = 19, kFullTurns = 720;
    return kSector * float(slot) + sharedRandom().range(-kOffCentre, kOffCentre) + kFullTurns;
}

void LuckySpinner::Spin(bool fromRewardedAds, bool fromTicket) {
    constexpr float kShortest = 1.1f, kLongest = 1.3f;
    if (IsSpinning()) return;
    const float duration = sharedRandom().range(kShortest, kLongest);
    // Has to come before Pay, which raises the spin number that PickSlot reads.
    const int slot = PickSlot(!fromRewardedAds && !fromTicket);
    currentSpinnerSlot = slots[slot];
    {
        // The block ends the life of `oneSave` before the turning starts: payment and BeginSpin
        // lie within it, the animation doesn't.
        const OneSave oneSave;
        Pay(fromRewardedAds, fromTicket);
        BeginSpin(slot);
    }
    SoundManager::PlayAudio2D(EffectID::Spinning);
    // FullTurns makes the wheel really go through the extra 720 degrees instead of taking the
    // short way to the same angle.
    tweenLocalRotation(wheel, {0, 0, -MapRotation(slot)}, duration, Turning::FullTurns)
        .ease(curve)
        .onComplete([this, slot] { OnSpinCompleted(slot); });

    const WheelPrize& prize = currentSpinnerSlot->prize;
    // Ticket spins are reported as "FreeSpin" as well; prizes other than cash and gold go as
    // OTHER.
    AppsflyerEventTracking::TrackEventLuckyWheel(fromRewardedAds ? "RASpin" : "FreeSpin",
                                                 prize.IsCash()   ? VirtualCurrency::CASH
                                                 : prize.IsGold() ? VirtualCurrency::GOLD
                                                                  : VirtualCurrency::OTHER,
                                                 prize.RewardValue);
}

// Takes one spin from one of the three counts; the ticket wins if both flags are set. The caller
// has made sure that there is one to take.
void LuckySpinner::Pay(bool fromRewardedAds, bool fromTicket) {
    using Spins = LuckySpinnerManager;
    if (fromTicket) {
        Spins::SetRemainSpinTicket(Spins::RemainSpinTicket() - 1);
    } else if (fromRewardedAds) {
        Spins::SetRemainAdsToSpin(Spins::RemainAdsToSpin() - 1);
    } else {
        Spins::SetRemainFreeSpin(Spins::RemainFreeSpin() - 1);
        // The number of free spins has changed, so the notifications are set up again.
        LocalNotificationManager::InitAllNotifications();
    }
    const StoredTwins<int>& count =
        fromTicket || fromRewardedAds ? Spins::SpinCountRewardedAds : Spins::SpinCountFree;
    // `count` is a reference to the stored number, so assigning writes it back. If an ad spin was
    // number 1, the next spin for an ad or a ticket is looked up as number 2.
    count = count + 1;
    DailyQuestManager::Counter(DailyQuestType::Spin);
}

void LuckySpinner::OnSpinCompleted(int slot) {
    SoundManager::StopAudio2D("Sounds/Spinning");
    SoundManager::PlayAudio2D(EffectID::SpinEnd);
    const WheelPrize& prize = slots[slot]->prize;
    // A running total of the gold won here, added to before EndSpin finishes the spin.
    if (prize.IsGold()) LuckySpinnerManager::GoldToday = LuckySpinnerManager::GoldToday + prize.RewardValue;
    EndSpin(slot);
}

DESCRIBE(LuckySpinner, WheelScreen) {
    FIELDS(wheel, groupButtons, btnFreeSpin, btnTicketSpin, lbRemainFree, lbTickets, txtNextFreeSpinAfter,
           inactiveBackground, bannerRemoveAds, goNoServerTime, ticketCounter, notiDots, TutorialNodes);
    OPERATIONS(OnButtonFreeSpin, OnButtonTicketSpin, OnButtonWatchAds, OnButtonRemoveAds, OnButtonGetTicket);
}

}  // namespace QProject
