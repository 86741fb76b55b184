/*
 * Keeps a clock that starts from a web server's date and runs on with the game's running time. In
 * the state Detect, frame() starts a round of requests; the first usable date goes through Accept,
 * which sets the clock and the state Detected. From then on frame() only advances it. The
 * developer's offset is kept apart and added when the time is read.
 */
#include "net/RealTimeController.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/NetworkInfos.h"

namespace QProject {

// GMT is literal text here, so a date that names another zone isn't accepted.
static constexpr std::string_view kWebDate = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";

Handle<RealTimeController> RealTimeController::Instance() {
    return single<RealTimeController>();
}

void RealTimeController::created() {
    if (ReadData) cheatRealTimeStampSec = PREF_CHEATTIME;
}

void RealTimeController::frame() {
    if (MyStateRef == MyState::Detected) {
        // Adds the time since the last advance: with deltaTime at 100 and the game at 100.5
        // seconds, half of Span::kPerSecond. SetRealTimeTicks then moves deltaTime up, so no
        // stretch is counted twice.
        SetRealTimeTicks(realTimestampTick +
                         toLong((clock().runningSeconds() - deltaTime) * Span::kPerSecond));
    } else if (MyStateRef == MyState::Detect && QSystem::instance() &&
               QSystem::instance()->isNetworkAvailable()) {
        start(CoroutineGetDateTime());
    }
}

void RealTimeController::SetRealTimeTicks(std::int64_t ticks) {
    realTimestampTick = ticks;
    realTimestampSec = ticks / Span::kPerSecond;
    deltaTime = clock().runningSeconds();
}

Routine RealTimeController::CoroutineGetDateTime() {
    constexpr float kSecondsBetweenRounds = 5;
    // Leaves Detect at once, so that frame() doesn't start a second round while this one waits for
    // answers.
    MyStateRef = MyState::Detecting;
    if (QSystem::instance()->state.isUseCheat &&
        PlayerPrefs::GetString(ServerConfigManager::PREF_USE_DEVICE_TIME, "1") == "1") {
        // The device's time is written out and parsed like a server's date, so both set the clock
        // in the same way.
        Accept(clock().nowUtc().write(kWebDate));
        co_return;
    }
    // A copy, so that the game server's address doesn't end up in the urls field.
    List<std::string> addresses = urls;
    if (addresses.empty()) addresses.add(NetworkInfos::ServerLogicUrlNew());
    for (const std::string& address : addresses) {
        const WebCall call = web().send(WebRequest::get(address), *this, [](const WebCall&) {});
        const Wait done = call.done();
        co_await done;
        const std::string* date = call.header("date");
        // An error, a missing header or an unreadable date all lead on to the next address.
        if (call.result() == WebResult::Success && date && Accept(*date)) co_return;
    }
    co_await realSeconds(kSecondsBetweenRounds);
    // Only now may frame() begin the next round; the pause keeps failed rounds five seconds apart.
    MyStateRef = MyState::Detect;
}

bool RealTimeController::Accept(std::string_view text) {
    Date date;
    if (!Date::tryParseExact(text, kWebDate, date)) return false;
    DateTimeDetected = date;
    SetRealTimeTicks(date.toReadingSeconds() * Span::kPerSecond);
    MyStateRef = MyState::Detected;
    return true;
}

void RealTimeController::SetCheatTime(std::int64_t seconds) {
    // Calls add up: 3600 twice gives 7200, and a negative number goes back. The sum is stored for
    // created() to read in the next run, and the events are told once it has changed.
    cheatRealTimeStampSec = seconds == 0 ? 0 : cheatRealTimeStampSec + seconds;
    PREF_CHEATTIME = cheatRealTimeStampSec;
    if (const auto event = EventShortTimeController::Instance()) event->OnCheatTime();
    EventLiveOpsController::OnCheatTime();
}

DESCRIBE(RealTimeController, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
    FIELDS(urls, ReadData);
}

}  // namespace QProject
