/*
 * Keeps three numbers, the session count, its start and the moment the player last left, and
 * decides from them whether a return opens a new session. Leaving stores the time through
 * SetOffPlay, and coming back runs CheckTimeOn, which compares that time with now.
 */
#include "services/analytics/TrackingSessionClient.h"

#include "core/CDebug.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

/// A number that stands both in the store and in the player's data.
struct Mirrored {
    std::string_view key;
    int UserData::*mirror;
    int absent = 0;

    // The store only tells whether the number was ever set; the value itself comes from the
    // player's data. Without the key the result is `absent`, whatever the player's data holds.
    int Get() const { return PlayerPrefs::HasKey(key) ? User().*mirror : absent; }
    // The assignment runs first and its result goes to the store, so both places get the same
    // number.
    void Set(int value) const { PlayerPrefs::SetInt(key, User().*mirror = value); }
};

// Absent counts as 1, so the first new session is stored as 2.
constexpr Mirrored kSessionCount{"totalSession_Count", &UserData::totalSession_Count, 1};
constexpr Mirrored kSessionStart{"session_TimeStart", &UserData::session_TimeStart};
constexpr Mirrored kSessionLeft{"session_TimeLastOff", &UserData::session_TimeLastOff};

}  // namespace

int TrackingSessionClient::countNumSession() {
    return kSessionCount.Get();
}

int TrackingSessionClient::timeStartSession() {
    return kSessionStart.Get();
}

int TrackingSessionClient::timeLastOffSession() {
    return kSessionLeft.Get();
}

int TrackingSessionClient::curTime() {
    return int(clock().nowUtc().toReadingSeconds());
}

void TrackingSessionClient::SetOffPlay() {
    kSessionLeft.Set(curTime());
}

void TrackingSessionClient::started() {
    // The start is written before the leaving time, so the session's length can't come out
    // negative in the check that follows. That check finds the player away for about 0 s and
    // counts nothing.
    kSessionStart.Set(curTime());
    SetOffPlay();
    CheckTimeOn();
}

void TrackingSessionClient::applicationPaused(bool paused) {
    CDebug::Log(format("TrackingSessionClient paused {0}", paused));
    paused ? SetOffPlay() : CheckTimeOn();
}

void TrackingSessionClient::CheckTimeOn() {
    const int away = curTime() - timeLastOffSession();
    const int length = timeLastOffSession() - timeStartSession();
    CDebug::Log(format("CheckTimeOn durationSession {0}", length));
    if (length < 0) return SetOffPlay();  // the clock was set back
    // Start 400, left 1000, back at 3000: the length is 600 and the time away 2000, more than
    // 1800, so the count rises by one and the start becomes 3000. Away for exactly 1800 still
    // continues the old session.
    if (away <= secIn30Minute) return;
    CDebug::Log(format("Away for {0} s after session {1} of {2} s", away, countNumSession(), length));
    QSystem::instance()->state.sessionTimeCount = 0;
    kSessionCount.Set(countNumSession() + 1);
    kSessionStart.Set(curTime());
}

DESCRIBE(TrackingSessionClient, Component) {
    FIELDS(secIn30Minute);
}

}  // namespace QProject
