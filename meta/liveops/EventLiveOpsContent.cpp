/*
 * Fills one card of the live event list and opens the event's screen when it is tapped. Init looks
 * up the event's config and saved data by name, takes the art and the way to measure progress from
 * a table of kinds, and from then on only the clock is refreshed. A tap marks the event as seen,
 * makes it the current one and shows the screen named in the same table.
 */
#include "meta/liveops/EventLiveOpsContent.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "battle/hud/Shown.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/LiveOps.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

DESCRIBE(EventLiveOpsContent, Component) {
    FIELDS(BG, Picture, Title, Time, Percent, groupTime, Progress, New, rewardContainer, imgReward, dummy);
    field("Handle", &Self::Handle_);
    OPERATIONS(OnClickMe);
}

namespace {

/// How much of an event is done.
struct Done {
    int count = 0, of = 0;
    // An empty table gives 0 instead of a division by zero, and a count above the total stays at
    // 1. For example, 3 of 12 is 0.25.
    float Share() const { return of > 0 ? std::clamp(float(count) / float(of), 0.0f, 1.0f) : 0; }
};

// The casts here and in the functions below are unchecked. They hold because kCardKinds pairs each
// function with the event kind whose config and data it expects.
Done OfWheel(const ELOConfig& config, const EventLiveOpsSingleData& data) {
    return {static_cast<const EventLiveOpsLuckyWheelData&>(data).ListIDCollected.size(),
            static_cast<const ELOConfigLuckyWheel&>(config).ConfigELOLuckyWheelDetail->count()};
}
Done OfSteps(const ELOConfig& config, const EventLiveOpsSingleData& data) {
    return {static_cast<const EventLiveOpsStepUpPurchaseData&>(data).ListIDCollected.size(),
            static_cast<const ELOConfigStepUpPurchase&>(config).ConfigELOStepUpPurchaseItems->count()};
}
// Counts single prizes, not slots: wins of 2, 0 and 1 on capacities of 5, 1 and 4 are 3 of 10.
Done OfWheelOfFortune(const ELOConfig& config, const EventLiveOpsSingleData& data) {
    const List<int>& wins = static_cast<const EventLiveOpsWheelOfFortuneData&>(data).SpinHistory;
    Done done{std::accumulate(wins.begin(), wins.end(), 0)};
    const auto slots = static_cast<const ELOConfigWheelOfFortune&>(config).ConfigELOWheelOfFortuneDetail;
    for (const auto& slot : *slots) done.of += slot->Capacity;
    return done;
}
Done OfExchangeSpin(const ELOConfig& config, const EventLiveOpsSingleData& data) {
    const int spins = static_cast<const EventLiveOpsExchangeSpinData&>(data).SpinCount;
    const auto milestones = static_cast<const ELOConfigExchangeSpin&>(config).ConfigELOExchangeSpinMilestones;
    // Stops at the first milestone that isn't reached, so the table has to be in rising order of
    // SpinRequire. With milestones at 10, 30 and 50, 30 spins make 2 of 3.
    Done done{0, milestones->count()};
    while (done.count < done.of && milestones->records[done.count]->SpinRequire <= spins) ++done.count;
    return done;
}

/// What tells the kinds apart on their cards.
struct CardKind {
    EventID kind;
    const char *background, *picture;  ///< among the events' pictures
    std::string_view screen;
    void (*trackEnter)();
    Done (*done)(const ELOConfig& config, const EventLiveOpsSingleData& data);  ///< none: it has no progress
};
// A new kind of event needs a row here before a card can be made for it.
constexpr std::array kCardKinds = {
    CardKind{EventID::EVENT_LUCKY_WHEEL, "lw_bg_bronze", "elo_kind_lucky_wheel", "Screen_ELO_LuckyWheelView",
             AppsflyerEventTracking::TrackEnterEventSpin, OfWheel},
    CardKind{EventID::EVENT_STEP_UP_PURCHASE, "lw_bg_olive_green", "elo_kind_step_up",
             "Screen_ELO_StepUpPurchaseView", AppsflyerEventTracking::TrackEnterEventSUP, OfSteps},
    CardKind{EventID::EVENT_WHEEL_OF_FORTUNE, "lw_bg_purple", "elo_kind_wheel_of_fortune",
             "Screen_ELO_WheelOfFortuneView", AppsflyerEventTracking::TrackEnterEventWheelOfFortune,
             OfWheelOfFortune},
    CardKind{EventID::EVENT_GACHA_BOX, "lw_bg_muted_blue", "elo_kind_gacha_box", "Screen_ELO_GachaBoxView",
             AppsflyerEventTracking::TrackEnterEventGachaBox, nullptr},
    CardKind{EventID::EVENT_EXCHANGE_SPIN, "lw_bg_turquoise", "elo_kind_exchange_spin",
             "Screen_ELO_ExchangeSpinView", AppsflyerEventTracking::TrackEnterEventExchangeSpin,
             OfExchangeSpin}};

// The result of the search is used unchecked, so the kind must have a row in the table.
const CardKind& KindOf(EventID kind) {
    return *std::ranges::find(kCardKinds, kind, &CardKind::kind);
}

}  // namespace

void EventLiveOpsContent::Init(const LiveEvent& event) {
    constexpr float kPercent = 100;
    configEventLiveOpsRecord = event;
    const auto config = EventLiveOpsController::GetELOConfig(event->EventName);
    const auto data = EventLiveOpsController::GetEventLiveOpsSingleData(event->EventName);
    // A card without config or data hides itself, and the rest of Init, which needs both, is
    // skipped.
    object().setActive(config && data);
    if (!config || !data) return;

    const CardKind& kind = KindOf(event->EventLiveOpsType);
    Title->setText(QUtil::GetString(event->EventNameDes));
    BG->setSprite(EventLiveOpsController::GetSpriteRGBA(kind.background));
    Picture->setSprite(EventLiveOpsController::GetSpriteRGBA(kind.picture));
    // The cast gives null for the other kinds, so the skins appear on lucky wheels alone.
    const auto wheel = config.as<ELOConfigLuckyWheel>();
    rewardContainer->setActive(bool(wheel));
    if (wheel) ShowSkins(wheel->ConfigELOLuckyWheelDetail->GetListSkins());

    // A kind without a progress function hides the time group, the bar and the percentage
    // together.
    const float share = kind.done ? kind.done(*config, *data).Share() : 0;
    groupTime->setActive(kind.done != nullptr);
    Progress->object().setActive(kind.done != nullptr);
    Progress->setValue(share);
    // At zero progress the end piece is hidden, as there is no filled part for it to close.
    SetShown(Handle_, share > 0);
    Percent->object().setActive(kind.done != nullptr);
    Percent->setText(format("{0:N0}%", share * kPercent));
    New->setActive(!data->IsShowed);
    ShowTime();
}

// The template sets how many images there are: surplus images are switched off, and surplus skins
// aren't shown.
void EventLiveOpsContent::ShowSkins(const List<std::string>& skins) {
    for (int i = 0; i < imgReward.size(); ++i) {
        imgReward[i]->object().setActive(i < skins.size());
        if (i < skins.size()) GUIManager::LoadSpriteGunOrSkin(imgReward[i], skins[i]);
    }
}

void EventLiveOpsContent::frame() {
    // The clock has whole seconds, so the text is built again only when the second has changed.
    // Before Init there is no event to show.
    if (configEventLiveOpsRecord && CacheTimeSec != LiveOps::Now()) ShowTime();
}

void EventLiveOpsContent::ShowTime() {
    CacheTimeSec = LiveOps::Now();
    Time->setText(
        QUtil::GetFormatClockFromSeconds(configEventLiveOpsRecord->EventEndTimeStamp - CacheTimeSec));
}

void EventLiveOpsContent::OnClickMe() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const ConfigEventLiveOpsRecord& event = *configEventLiveOpsRecord;
    const auto data = EventLiveOpsController::GetEventLiveOpsSingleData(event.EventName);
    // This must be read before the next line sets IsShowed, or no visit would ever count as the
    // first.
    ELO_StepUpPurchaseView::IsFirstTime() = !data->IsShowed;
    data->IsShowed = true;
    EventLiveOpsController::Save();
    // The current event is set before the screen is opened, since the live event code finds its
    // config and data through this name.
    EventLiveOpsController::CurEventName() = event.EventName;
    // The event may have run out while its card was still in the list. It is checked at the tap,
    // after the visit has been saved.
    if (!event.IsActivated(LiveOps::Now())) return TellThatEventIsOver();
    const CardKind& kind = KindOf(event.EventLiveOpsType);
    kind.trackEnter();
    GUIManager::ShowView(kind.screen);
}

void EventLiveOpsContent::PlayAppearAnim(float delay) {
    constexpr float kFrom = 2000, kSeconds = 0.25f;
    const Vector3 place = dummy->localPosition();
    // The content is moved aside at once, so it waits out of place during the delay and then
    // slides to x = 0. Cards given growing delays come in one after another.
    dummy->setLocalPosition({kFrom, place.y, place.z});
    tweenLocalPosition(dummy, {0, place.y, place.z}, kSeconds).delay(delay);
}

}  // namespace QProject
