#include "meta/offers/ServerConfigManager.h"

#include "engine/base/Numbers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

struct ServerClock {
    bool isTold = false;
    Date reference = clock().nowUtc().addSeconds(-clock().realTime()).as(DateKind::Local);
    float realTimeThen = 0;  ///< when the reference was told
};

}  // namespace

bool ServerConfigManager::HaveServerTime() {
    return sessionState<ServerClock>().isTold;
}

Date ServerConfigManager::Now() {
    const ServerClock& server = sessionState<ServerClock>();
    return server.reference + Span(toLong(clock().realTime() - server.realTimeThen) * Span::kPerSecond);
}

void ServerConfigManager::SetServerTime(const Date& time) {
    sessionState<ServerClock>() = {true, time, clock().realTime()};
}

}  // namespace QProject
