#pragma once

#include "config/events/ConfigEventLiveOpsLocal.h"
#include "engine/base/OrderedSet.h"
#include "engine/drawing/Sprite.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "net/RealTimeController.h"

namespace QProject {

using LiveEvent = EventLiveOpsController::Event;
using LiveEvents = EventLiveOpsController::Events;

/// What the game knows of the live events in this run. For the controller's own sources.
struct LiveOps {
    using Controller = EventLiveOpsController;

    Handle<Controller> Instance;
    Handle<EventLiveOpsIconController> EventIcon;
    Controller::MyState CurMyState = Controller::MyState::None;
    int MissionUnlock = 32;
    std::int64_t Remainingtime = 0;

    LiveEvents ListAllEventLiveOps;        ///< that the last look has found, the player's own first
    LiveEvents ListEventLiveOpsActivated;  ///< those that run, sorted
    LiveEvents ListEventLuckyWheelActivated;
    LiveEvent EventLiveOpsCounting;  ///< whose end, or start, the icon counts down to

    std::string CurEventName;
    OrderedMap<std::string, Shared<ELOConfig>> DicELOConfig;  ///< by the events' names

    // The schedule of new players, out of the first bundle.
    Shared<ConfigEventLiveOpsLocal> configEventLiveOpsLocal;
    Handle<ConfigEventLiveOpsExcludeOnLocal> configEventLiveOpsExcludeOnLocal;

    /// Of all events that were ever known, with what they share.
    OrderedSet<std::string> BUNDLES{Controller::BUNDLEDATA, "CardSystem.qvobj", "CardAwakenSystem.qvobj"};
    Handle<SpriteAtlas> Event_RGBA_Atlas, Event_RGB_Atlas;

    // Skins by their keys, as in "AK47_3".
    OrderedSet<std::string> AllEventSkins;                     ///< of every known event
    OrderedSet<std::string> CurEventSkins;                     ///< of those that run
    List<std::string> ExclusiveSkins;                          ///< of lucky wheels and steps that are over
    OrderedMap<std::string, std::int64_t> NextExclusiveSkins;  ///< and when the others join them

    Controller::Intro intro;

    // How the player stands in them.
    List<Shared<EventLiveOpsSingleData>> eventLiveOpsData;
    bool initData = false;

    static LiveOps& Run() { return sessionState<LiveOps>(); }
    static std::int64_t Now() { return RealTimeController::Instance()->RealTimestampSec(); }
};

}  // namespace QProject
