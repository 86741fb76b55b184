/*
 * Drives the event's wheel, where a lit border runs from slot to slot, for a ticket or for an ad.
 * Each frame first refills the ad spins by the server's clock and then sets the buttons. Spin
 * pays, draws a number of steps and tells BeginSpin where they lead; RunFrame then walks just as
 * many steps and calls EndSpin there. A spin for an ad starts through Dispatch, once the event for
 * a watched ad arrives.
 */
#include "meta/wheels/LuckyWheel.h"

#include <algorithm>

#include "config/shop/ShopBankCategoryType.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/wheels/StoredTime.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

DESCRIBE_ENUM(LuckWheelAction, SpinAfterAdsWatched);

LuckyWheelActionEvent::LuckyWheelActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<LuckWheelAction>(QueryStr)) {}

namespace {

constexpr Stored<int> EST_remainAdsToSpin{"EST_remain_rewarded_ads_to_spinV2"};
constexpr Stored<std::string> EST_lastTimeRecoverAdsSpin{"EST_last_time_recover_ads_spinV2"};

}  // namespace

int LuckyWheel::RemainAdsToSpin() {
    // Capped on reading as well, since a larger stored number would never equal MAX_ADS in
    // RefillAdsSpins.
    return std::min(EST_remainAdsToSpin.Get(), MAX_ADS);
}
void LuckyWheel::SetRemainAdsToSpin(int spins) {
    EST_remainAdsToSpin = std::clamp(spins, 0, MAX_ADS);
}
std::optional<Date> LuckyWheel::LastTimeRecoverAdsSpin() {
    return StoredTime::Read(EST_lastTimeRecoverAdsSpin);
}
void LuckyWheel::SetLastTimeRecoverAdsSpin(const std::optional<Date>& time) {
    StoredTime::Write(EST_lastTimeRecoverAdsSpin, time);
}

// --- Showing ----------------------------------------------------------------------------------------------

void LuckyWheel::created() {
    WheelScreen::created();
    sessionState<Run>().instance = this;
}

void LuckyWheel::started() {
    constexpr float kScale = 1.05f, kBeatSeconds = 0.5f;
    notiDot->SetNotiContext<DefaultNotifier>();
    GameDirector::Events().AddEventHandler<&LuckyWheel::Dispatch>(this);
    // Runs without end and only changes `beat`; ShowButtons takes the scale of both buttons from
    // it, so they pulse in step.
    tweenValue(Handle<LuckyWheel>(this), &LuckyWheel::beat, kScale, kBeatSeconds)
        .loops(-1, Loop::BackAndForth);
}

void LuckyWheel::destroyed() {
    WheelScreen::destroyed();
    // When the game shuts down, QSystem may be gone before the wheel, and the events are then left
    // alone.
    if (QSystem::instance()) GameDirector::Events().RemoveEventHandler<&LuckyWheel::Dispatch>(this);
}

void LuckyWheel::frame() {
    WheelScreen::frame();
    RefillAdsSpins();
    ShowButtons();
}

void LuckyWheel::RefillAdsSpins() {
    constexpr int kTextNextSpin = 101716;
    const Date now = ServerConfigManager::Now();
    const std::optional<Date> since = LastTimeRecoverAdsSpin();
    // Without a stored time the count becomes full, which leads into the next branch; `since` is
    // thus never dereferenced while empty.
    if (!since) SetRemainAdsToSpin(MAX_ADS);
    if (RemainAdsToSpin() == MAX_ADS) {
        // While the spins are full the time follows the clock, so the interval begins when the
        // first one is spent.
        if (since != now) SetLastTimeRecoverAdsSpin(now);
    } else if (const Date next = since->addMinutes(AdsSpinInterval); next < now) {
        // Goes on from `next`, not from now, so that time beyond the interval isn't lost. With an
        // interval of 60 minutes and 150 gone by, two frames give a spin each, and 30 minutes
        // already count for the third.
        SetLastTimeRecoverAdsSpin(next);
        SetRemainAdsToSpin(RemainAdsToSpin() + 1);
    } else {
        const Span left = next - now;
        txtNextAdsSpinAfter->setText(format("{0}: {1}h{2}m{3}s", QUtil::GetString(kTextNextSpin),
                                            left.hours(), left.minutes(), left.seconds()));
    }
    txtNextAdsSpinAfter->object().setActive(RemainAdsToSpin() < 1);
}

void LuckyWheel::ShowButtons() {
    const bool hasTicket = User().EST_WheelTicket > 0;
    textTicketAmount->setText(format("{0}/1", User().EST_WheelTicket));
    notiDot->object().setActive(hasTicket);
    // Can be pressed without a ticket too, since OnButtonTicket then leads to the shop.
    btnSpinTicket->interactable = !IsSpinning();
    btnSpinTicket->object().setLocalScale(Vector3::one() * (hasTicket && !IsSpinning() ? beat : 1));
    lbRemainAds->setText(format("{0}/{1}", RemainAdsToSpin(), MAX_ADS));
    btnRewardedAds->interactable = !IsSpinning() && RemainAdsToSpin() > 0;
    btnRewardedAds->object().setLocalScale(Vector3::one() * (btnRewardedAds->interactable ? beat : 1));
}

// --- Spinning ---------------------------------------------------------------------------------------------

void LuckyWheel::OnButtonWatchAds() {
    if (!IsSpinning() && RemainAdsToSpin() > 0) WatchAdFor(sharedRandom().below(slots.size()));
}

void LuckyWheel::OnButtonTicket() {
    constexpr int kTextWhoBringsTickets = 102577;
    if (User().EST_WheelTicket > 0) return Spin(false);
    // Chosen before the shop is shown, so that it opens on the offers.
    ShopBankView::select_ShopBankType() = ShopBankCategoryType::OFFER;
    GUIManager::ShowView("Screen_ShopBankView");
    BubbleMessage::Show(QUtil::GetString(kTextWhoBringsTickets));
}

void LuckyWheel::Dispatch(const LuckyWheelActionEvent& event) {
    if (event.ActionType == LuckWheelAction::SpinAfterAdsWatched) Spin(true);
}

void LuckyWheel::Spin(bool fromRewardedAds) {
    constexpr int kFewestSteps = 30;
    if (IsSpinning()) return;
    const OneSave oneSave;
    fromRewardedAds ? SetRemainAdsToSpin(RemainAdsToSpin() - 1)
                    : QSystem::instance()->tickets.AddWheelTicket(-1, false);
    // With 8 slots this gives 30 to 37 steps: at least 30 for the show, and each slot is equally
    // likely to be the last.
    const int steps = kFewestSteps + sharedRandom().below(slots.size());
    // From slot 2, 33 steps lead to 35 % 8 = 3. RunFrame starts from the same index, so nothing
    // else may move `curSlotIndex` until it is done.
    BeginSpin((curSlotIndex + steps) % slots.size());
    QSystem::instance()->start(RunFrame(this, steps));  // goes on under a popup, too
}

// Static and with a handle, because QSystem runs it and the wheel can vanish during any wait. The
// handle is checked again after each one before it is used.
Routine LuckyWheel::RunFrame(Handle<LuckyWheel> wheel, int total) {
    constexpr float kPunch = 1.1f, kPunchSeconds = 0.1f;
    constexpr int kPunchPasses = 6, kMillisecondsToPrize = 250;
    for (int step = 1; step <= total && wheel; ++step) {
        wheel->MoveFrame();
        // The curve gives the pause after a step in seconds, by the share of steps done: 0.05
        // becomes 50 ms.
        co_await milliseconds(toInt(roundEven(wheel->curve.evaluate(float(step) / float(total)) * 1000)));
    }
    if (!wheel) co_return;
    tweenScale(wheel->slots[wheel->curSlotIndex]->border, kPunch, kPunchSeconds)
        .loops(kPunchPasses, Loop::BackAndForth);
    SoundManager::PlayAudio2D(EffectID::Mystery_Win);
    // The border beats for 6 * 0.1 = 0.6 s, so the prize comes while it is still moving.
    co_await milliseconds(kMillisecondsToPrize);
    if (wheel) wheel->EndSpin(wheel->curSlotIndex);
}

void LuckyWheel::MoveFrame() {
    // A negative index means that no slot has been lit yet; the first step then lights slot 0.
    if (curSlotIndex >= 0) slots[curSlotIndex]->border->setActive(false);
    curSlotIndex = (curSlotIndex + 1) % slots.size();
    slots[curSlotIndex]->border->setActive(true);
    SoundManager::PlayAudio2D(EffectID::Spin);
}

DESCRIBE(LuckyWheel, WheelScreen) {
    FIELDS(txtNextAdsSpinAfter, btnSpinTicket, textTicketAmount, notiDot);
    OPERATIONS(OnButtonWatchAds, OnButtonTicket);
}

}  // namespace QProject
