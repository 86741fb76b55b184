/*
 * Asks the server which events are switched on and keeps the answers for the session, by EventID.
 * A request first takes back the mark that an answer is there; the reply sets it and then turns
 * each of its texts into a switch. An event may be played when it has a switch, the switch is on
 * and this version is new enough.
 */
#include "meta/liveops/EventStatusController.h"

#include "core/util/QUtil.h"
#include "engine/base/Json.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

namespace {

struct EventSwitches {
    OrderedMap<EventID, EventStatus> byEvent;
    bool isAnswered = false;
};

void TakeSwitch(const Json& told) {
    const EventStatus status{told["EventName"].asText(), told["ForceVersion"].asText(),
                             told["Enable"].asFlag()};
    // The server sends a name, not a number, so it is compared with the names of the ids in this
    // range. A name that fits none is dropped, and an id beyond GOLDEN_FORTUNE would not be found.
    for (int id = int(EventID::NONE); id <= int(EventID::GOLDEN_FORTUNE); ++id) {
        if (enumName(EventID(id)) == status.EventName)
            EventStatusController::EventStatusDic().set(EventID(id), status);
    }
}

}  // namespace

bool EventStatus::CanPlay() const {
    return QUtil::CurrentVersion() >= QUtil::VersionToLong(ForceVersion);
}

void EventStatusController::GetEventStatus() {
    sessionState<EventSwitches>().isAnswered = false;
    GetEventStatusCommand().SendCommand([](int, const GetEventStatusResponse& reply) {
        // The reply's first argument is ignored, so whatever it says, the wait for an answer ends.
        sessionState<EventSwitches>().isAnswered = true;
        for (const std::string& text : reply.eventStatus) TakeSwitch(Json::tryParse(text));
    });
}

bool EventStatusController::IsCheckStatusDone() {
    return sessionState<EventSwitches>().isAnswered;
}

bool EventStatusController::IsEnableAndCanPlay(EventID id) {
    const EventStatus* status = EventStatusDic().find(id);
    return status && status->Enable && status->CanPlay();
}

OrderedMap<EventID, EventStatus>& EventStatusController::EventStatusDic() {
    return sessionState<EventSwitches>().byEvent;
}

}  // namespace QProject
