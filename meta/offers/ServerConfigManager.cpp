/*
 * Keeps the last time told by a server and moves it forward by the device's running seconds, not
 * by its calendar clock. A login reply first stores its switches, then configures the native ads,
 * and at last passes its time text through parsing and range checks to the clock. Until a time is
 * accepted, the clock starts from the device's own UTC time. All of this lives in session state,
 * which the getters read back.
 */
#include "meta/offers/ServerConfigManager.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/OlderServerOffers.h"
#include "net/commands/Replies.h"
#include "services/ads/native/NativeAdsManager.h"

namespace QProject {

namespace {

// The default reference is the moment when runningSeconds was 0, which fits a runningThen of 0. If
// 40 seconds have run at 12:00:40, it is 12:00:00, and at 100 seconds Now gives 12:01:40.
struct ServerClock {
    bool isTold = false;
    Date reference =
        Date::fromReadingSeconds(clock().nowUtc().addSeconds(-clock().runningSeconds()).toReadingSeconds())
            .as(DateKind::Local);
    double runningThen = 0;  ///< when the reference was told
};

struct ToldTime {
    std::string text;
};

/// Later times, from the year 3169 on, have more digits than `MendTimesAhead` looks for.
constexpr std::int64_t kEndOfTicks = 1'000'000'000'000'000'000;

struct Login {
    bool isOver = false;
    bool enablesGiftCode = false;
    int forceUpdate = -1;
};

struct MailBox {
    bool isEnabled = true;
};

}  // namespace

bool ServerConfigManager::HaveServerTime() {
    return sessionState<ServerClock>().isTold;
}

Date ServerConfigManager::Now() {
    const ServerClock& server = sessionState<ServerClock>();
    const Span passed = Span::fromSeconds(clock().runningSeconds() - server.runningThen);
    // Fractions are dropped: told 12:00:00 at 10.0 running seconds and asked at 15.9, it answers
    // 12:00:05.
    return server.reference + Span(passed.wholeSeconds() * Span::kPerSecond);
}

void ServerConfigManager::SetServerTime(const Date& time) {
    // The time and the running seconds are replaced together, since Now measures one from the
    // other.
    sessionState<ServerClock>() = {true, time, clock().runningSeconds()};
}

bool ServerConfigManager::GetServerTimeOnly(std::string_view data, std::string_view format) {
    std::string& told = sessionState<ToldTime>().text;
    const Handle<QSystem> system = QSystem::instance();
    try {
        // The system may not exist yet when a time arrives; the text of the server is then used.
        if (system && system->state.isUseCheat && PlayerPrefs::GetString(PREF_USE_DEVICE_TIME) == "1") {
            told = clock().nowUtc().write(dateTimeFormat);
        } else {
            // Only whether a format was given matters, not what it says. Without one the text is
            // rewritten into dateTimeFormat, so that the parsing below can read it.
            told =
                format.empty() ? Date::parse(data, clock().zone()).write(dateTimeFormat) : std::string(data);
        }
        const Date time = ParseDateTime(stripped(told, "\""));  // some servers send it with its quotes
        // Thrown into the catch below, so a readable date out of range is treated like an
        // unreadable one: the clock isn't touched, though the told text has already been replaced.
        if (time < Date::fromReadingSeconds(0)) throw FormatError("it lies before 1970");
        if (time.ticks() >= kEndOfTicks) throw FormatError("it lies beyond all that can be brought back");
        SetServerTime(time);
        return true;
    } catch (const FormatError& error) {
        log::warning(std::string("A server has told a time that can't be read: ") + error.what());
        return false;
    }
}

Date ServerConfigManager::ParseDateTime(std::string_view dateTimeStr) {
    if (Date time; Date::tryParseExact(dateTimeStr, dateTimeFormat, time)) return time;
    // Slashes were tried above, so one dash is enough to pick the pattern: "2024-05-06 07:08:09"
    // takes the first, "2024.05.06 07:08:09" the second. Text that fits neither throws here.
    return Date::parseExact(dateTimeStr,
                            contains(dateTimeStr, "-") ? "yyyy-MM-dd HH:mm:ss" : "yyyy.MM.dd HH:mm:ss");
}

const std::string& ServerConfigManager::servertime() {
    return sessionState<ToldTime>().text;
}

std::int64_t ServerConfigManager::lServerTime() {
    return Now().as(DateKind::Local).toFileTime(clock().zone());
}

Date ServerConfigManager::FromFileTime(std::int64_t fileTime) {
    // Must use the same zone as lServerTime, or times written by one would come back shifted.
    return Date::fromFileTime(fileTime, clock().zone());
}

Date ServerConfigManager::currentServerTime() {
    // The reference has a value from the device even before any server spoke, hence the test. It
    // stands still between two tellings, unlike Now.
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
    // Stored before the time is read, so the login counts as over even if this returns false.
    sessionState<Login>() = {true, reply.enableGiftCode, reply.forceUpdate};
    NativeAdsManager::ApplyRemoteConfig(reply.configNativeAds);
    return GetServerTimeOnly(reply.serverTime, dateTimeFormat);
}

void ServerConfigManager::LoginDataFail() {
    // Changes two fields only; a gift code switch from an earlier reply stays as it was.
    Login& login = sessionState<Login>();
    login.isOver = true;
    login.forceUpdate = -1;
}

OlderServerOffers& ServerConfigManager::Offers() {
    return sessionState<OlderServerOffers>();
}

}  // namespace QProject
