#include "meta/offers/ServerConfigManager.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "net/ServerCommands.h"

namespace QProject {

namespace {

struct ServerClock {
    bool isTold = false;
    Date reference = clock().nowUtc().addSeconds(-clock().realTime()).as(DateKind::Local);
    float realTimeThen = 0;  ///< when the reference was told
};

struct Login {
    bool isOver = false;
    bool enablesGiftCode = false;
    int forceUpdate = -1;
};

struct MailBox {
    bool isEnabled = false;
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

bool ServerConfigManager::GetServerTimeOnly(std::string_view data) {
    // Some servers send it with its quotes.
    while (data.starts_with('"')) data.remove_prefix(1);
    while (data.ends_with('"')) data.remove_suffix(1);
    Date time;
    if (!Date::tryParse(data, time, clock().zone()) || !time.isSet()) {
        log::warning("A server has told a time that can't be read");
        return false;
    }
    SetServerTime(time);
    return true;
}

Date ServerConfigManager::currentServerTime() {
    return HaveServerTime() ? sessionState<ServerClock>().reference : Date();
}

bool ServerConfigManager::IsLogged() {
    return sessionState<Login>().isOver;
}
bool ServerConfigManager::IsEnableGiftCode() {
    return sessionState<Login>().enablesGiftCode;
}
bool& ServerConfigManager::IsEnableMailBox() {
    return sessionState<MailBox>().isEnabled;
}
int ServerConfigManager::StatusForceUpdate() {
    return sessionState<Login>().forceUpdate;
}

bool ServerConfigManager::InitLoginDataFromServer(const LoginResponse& reply) {
    sessionState<Login>() = {true, reply.enableGiftCode, reply.forceUpdate};
    return GetServerTimeOnly(reply.serverTime);
}

void ServerConfigManager::LoginDataFail() {
    Login& login = sessionState<Login>();
    login.isOver = true;
    login.forceUpdate = -1;
}

}  // namespace QProject
