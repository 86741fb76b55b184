/*
 * Sets up a map on which five made-up live events run with some progress in each, and offers three
 * exhibits on top of it. startLiveEvents stores the events, fetches them, lets frames pass and
 * then writes the player's progress into their data. endAllLiveEvents closes the views and takes
 * the money away again. The exhibits of the single event screens build on the same two functions.
 */
#include "app/LiveEventExhibits.h"

#include "config/events/LiveOpsTables.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapView.h"
#include "flow/unlock/EventFlows.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"
#include "net/RealTimeController.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

/// One event of each kind, in its second day.
EventLiveOpsController::Events oneOfEachKind() {
    struct Kind {
        EventID id;
        const char *name, *bundle;
        int text;
    };
    constexpr Kind kKinds[] = {
        {EventID::EVENT_LUCKY_WHEEL, "Wheel", "ELO_LuckyWheel_1.qvobj", 102605},
        {EventID::EVENT_STEP_UP_PURCHASE, "Steps", "ELO_StepUpPurchase_1.qvobj", 102521},
        {EventID::EVENT_WHEEL_OF_FORTUNE, "Fortune", "ELO_WheelOfFortune_1.qvobj", 102395},
        {EventID::EVENT_GACHA_BOX, "Boxes", "ELO_GachaBox.qvobj", 102635},
        {EventID::EVENT_EXCHANGE_SPIN, "Exchange", "ELO_ExchangeSpin_1.qvobj", 102648}};
    // Times are in seconds. Each event began one day ago and ends in six, so with `now` at
    // 1,000,000 it runs from 913,600 to 1,518,400.
    constexpr std::int64_t kDay = 86400;
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    EventLiveOpsController::Events events;
    for (const Kind& kind : kKinds) {
        // The `name` given here is also how a single event is picked later, through CurEventName,
        // so changing one means changing the callers that ask for it.
        ConfigEventLiveOpsRecord event;
        event.EventName = kind.name;
        event.EventNameDes = kind.text;
        event.EventStartTimeStamp = now - kDay;
        event.EventEndTimeStamp = now + 6 * kDay;
        event.BundleConfigName = kind.bundle;
        event.BundleIntro = "ELO_LuckyWheelIntro_1.qvobj";
        event.EventLiveOpsType = kind.id;
        event.IsLocal = true;
        events.add(EventLiveOpsController::Event::make(event));
    }
    return events;
}

}  // namespace

void startLiveEvents(bool withIntro) {
    constexpr int kMission = 40, kFramesToLoad = 60;
    // This makes 41, one more than the mission handed to CheatMission below.
    EventLiveOpsController::MissionUnlock() = kMission + 1;  // nobody plans more events
    // Marking the introduction as already shown keeps it from the exhibits that didn't ask for it.
    PopUp_ELO_LuckyWheelIntro::IntroShowed() = !withIntro;
    EventLiveOpsController::LocalEventNewUser.Set(oneOfEachKind());
    EventLiveOpsFlow::FirstShow = false;
    ControlMapView::instance()->CheatMission(kMission);
    QSystem::instance()->money.AddPayMoney(2500, TradeFeature::Cheat);
    EventLiveOpsController::FetchEvent();
    // The progress below is written once, to the events present at that time. An event that took
    // longer than these 60 frames to arrive would stay without any.
    Session::current().frames(kFramesToLoad);
    for (const auto& data : EventLiveOpsController::eventLiveOpsData()) {
        data->IsShowed = data->EventLiveOpsType != EventID::EVENT_EXCHANGE_SPIN;
        // as<> gives nothing for data of another class, so each event takes only the branch that
        // fits it.
        if (const auto wheel = data.as<EventLiveOpsLuckyWheelData>()) wheel->ListIDCollected = {2, 4, 10, 6};
        if (const auto steps = data.as<EventLiveOpsStepUpPurchaseData>()) steps->ListIDCollected = {0, 1};
        if (const auto fortune = data.as<EventLiveOpsWheelOfFortuneData>()) {
            fortune->SpinHistory = {0, 4, 1, 5, 0, 1, 0, 2, 1, 3};
            fortune->RemainTicket = 7;
        }
        if (const auto spin = data.as<EventLiveOpsExchangeSpinData>()) {
            spin->SpinCount = 21;
            spin->Crystal = 135;
        }
    }
}

void endAllLiveEvents() {
    // Adds the negative of the whole balance, so the player ends with no pay money, not merely
    // without the 2500 that startLiveEvents gave.
    QSystem::instance()->money.AddPayMoney(-int(User().payMoney), TradeFeature::Cheat);
    GUIManager::CloseAllHistory();
}

namespace {

Handle<SceneObject> openLiveView(std::string_view shell, ViewLayerType layer) {
    // The layer also decides about the introduction: it is a popup, so asking for the topmost
    // layer means that it is wanted.
    startLiveEvents(layer == ViewLayerType::Topmost);
    GUIManager::ShowView(shell);
    // The view is used at once, so ShowView must have put it on the very layer named here.
    return Wrenkit::UI::ViewManager::GetInstance()->GetView(shell, layer)->object();
}

}  // namespace

std::vector<WidgetExhibit> liveEventExhibits() {
    return {
        {"LiveEvents", [] { return openLiveView("Screen_EventLiveOpsView", ViewLayerType::Main); },
         endAllLiveEvents},
        {"LiveEventIntro",
         [] { return openLiveView("Popup_ELO_LuckyWheelIntroView", ViewLayerType::Topmost); },
         endAllLiveEvents},
        {"LiveEventIcon",
         []() -> Handle<SceneObject> {
             // No view is opened for the icon; it is seen on the map itself, whose object is
             // returned.
             startLiveEvents();
             return ControlMapView::instance()->object();
         },
         endAllLiveEvents},
    };
}
