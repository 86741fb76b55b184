/*
 * Brings stored times back when they lie further ahead than they ever could, as happens after a
 * clock ran ahead and was put right. MendTimesAhead hands MendAll two tables, one measured by the
 * server's clock and one by the device's. For each entry Mended rewrites the text under the key,
 * and if it changed, MendAll stores it and has the matching SavedValues read it again. Only if
 * some text changed does MendTimesAhead go on to renew what may still rest on the old times:
 * records, boosters, ads and the new player's events.
 */
#include "data/save/TimesAhead.h"

#include <span>

#include "config/events/LiveOpsTables.h"
#include "core/system/QSystem.h"
#include "core/util/DateTimeExtensions.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "services/ads/AdsController.h"

namespace QProject {

namespace {

// Tells Mended which characters make up a time and how to compare it. Ticks and FileTime are plain
// numbers that count from different starts, so the limit is converted to the stored form before
// the two are compared.
enum class TimeForm : std::uint8_t {
    Ticks,     ///< 639,000,000,000,000,000 of them, also several in one text
    FileTime,  ///< since 1601
    Iso,
};

constexpr Span kPassed;  ///< a moment that lies behind the player
constexpr Span kDay(Span::kPerDay);
// A mark and not a length: LatestOf compares with it and never adds it to a time.
constexpr Span kTonight(-1);                     ///< an end that comes with the next midnight
constexpr Span kPaidWeeks(365 * Span::kPerDay);  ///< they follow each other, and nobody pays for more of them

// One place in the store where a time is kept, and the limit for it. A key may occur several
// times, even in both tables: daily_pass_data has its start and end by the server's clock and
// lastTimeOpenPass by the device's.
struct TimeInStore {
    std::string_view key;
    std::string_view member = {};  ///< of the record under that key, at any depth
    TimeForm form = TimeForm::Ticks;
    Span ahead = kPassed;  ///< how far it can lie ahead at most
};

/// By the server's clock.
constexpr TimeInStore kServerTimes[] = {
    {"lastLocalTimePlaying"},
    {"EST_afkStartTime", "", TimeForm::FileTime},
    {"EST_dailyQuestResetTime", "", TimeForm::FileTime, Span(15 * Span::kPerMinute)},
    {"TimeDetectUserViewAds", "", TimeForm::FileTime},
    {"adIntervalTimes"},
    {"intersIntervalTime"},
    {"subadsoffer", "", TimeForm::FileTime, kPaidWeeks},
    {"boostTime", "", TimeForm::Ticks, kDay},
    {"dic_booster", "TimeDisappear", TimeForm::Iso, kDay},
    {"dic_booster", "NewDay", TimeForm::Iso},
    {"EST_dic_booster", "TimeDisappear", TimeForm::Iso, Span(30 * Span::kPerHour)},
    {"EST_dic_booster", "NewDay", TimeForm::Iso},
    {"player_free_box_open_time"},
    {"player_ads_box_open_time"},
    {"EST_player_free_box_open_time"},
    {"EST_player_ads_box_open_time"},
    {"last_time_recover_free_spin", "", TimeForm::Iso, kDay},
    {"last_time_recover_ads_spin", "", TimeForm::Iso},
    {"EST_last_time_recover_free_spin", "", TimeForm::Iso, kDay},
    {"EST_last_time_recover_ads_spin", "", TimeForm::Iso},
    {"EST_last_time_recover_ads_spinV2", "", TimeForm::Iso},
    {"farmmode_data", "tickTime_RestartLimit", TimeForm::Ticks, kTonight},
    {"farmmode_data", "timeStartMembership", TimeForm::Iso},
    {"raidBoss_SaveData_QV2", "raidBoss_StartTimeTicks"},
    {"raidBoss_SaveData_QV2", "timeGenerateNewBoss", TimeForm::Ticks, kTonight},
    {"cash_pack_promotion_EndTime", "", TimeForm::FileTime, kTonight},
    {"gold_pack_promotion_EndTime", "", TimeForm::FileTime, kTonight},
    {"growth_fund_expire_time", "", TimeForm::Ticks, Span(3 * Span::kPerDay)},
    {"GoldenFortuneData", "StartTimeInTick"},
    {"daily_pass_data", "startTimeInTick"},
    {"daily_pass_data", "endTimeInTick", TimeForm::Ticks, Span(14 * Span::kPerDay)},
    {"season_pass_data", "startTimeInTick"},
    {"season_pass_data", "endTimeInTick", TimeForm::Ticks, Span(14 * Span::kPerDay)},
    {"season_pass_data", "nextStartInTick", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"headshot_master_data", "startTimeInTick"},
    {"headshot_master_data", "endTimeInTick", TimeForm::Ticks, Span(5 * Span::kPerDay)},
    {"headshot_master_data", "nextStartInTick", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"bullet_rush_data", "startTimeInTick"},
    {"bullet_rush_data", "endTimeInTick", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"bullet_rush_data", "nextStartInTick", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"survival_cup_data", "startTimeInTick"},
    {"survival_cup_data", "endTimeInTick", TimeForm::Ticks, Span(4 * Span::kPerDay)},
    {"survival_cup_data", "nextStartInTick", TimeForm::Ticks, Span(3 * Span::kPerDay)},
    {"ultimate_streak_data", "startTimeInTick"},
    {"ultimate_streak_data", "endTimeInTick", TimeForm::Ticks, kDay},
    {"ultimate_streak_data", "nextStartInTick", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"date_unlock_elo", "", TimeForm::Iso},
};

/// By the device's clock.
constexpr TimeInStore kDeviceTimes[] = {
    {"FirstStartTime"},
    {"TimeStartSession_PerDay"},
    {"trk_timeSpanToEnterGame"},
    {"lastTimeAskNotification", "", TimeForm::Ticks, Span(7 * Span::kPerDay)},
    {"piggyBank_ExpirationTime", "", TimeForm::Ticks, Span(2 * Span::kPerDay)},
    {"dic_promo_unlocked", "date_EndPromo", TimeForm::Iso, Span(7 * Span::kPerDay)},
    {"EST_dic_promo_unlocked", "date_EndPromo", TimeForm::Iso, Span(7 * Span::kPerDay)},
    {"gun_sale_last_time"},
    {"pref_lastTimeBuffLoseGrace"},
    {"lasttimechallengev2"},
    {"last_time_no_ads_and_free_reward", "", TimeForm::Iso},
    {"quest_pass_max_milestone", "", TimeForm::Iso},
    {"raid_pass_max_milestone", "", TimeForm::Iso},
    {"daily_pass_data", "lastTimeOpenPass"},
    {"raid_pass_data", "lastTimeOpenPass"},
    {"season_pass_data", "lastTimeOpenPass"},
};

/// Clocks are set right by minutes all the time.
constexpr Span kHarmless(Span::kPerHour);

// The furthest moment a stored time may reach, with kHarmless granted on top. boostTime may lie a
// day ahead: 24 hours 30 minutes is left alone, but 26 hours is moved back to 24, not to 25.
struct Latest {
    Date time;
    bool IsBefore(const Date& stored) const { return stored > time + kHarmless; }
};

// At 15:00 kTonight gives 00:00 of the next day, nine hours ahead. Other spans are simply added to
// now.
Latest LatestOf(const TimeInStore& time, const Date& now) {
    return {time.ahead == kTonight ? now.date() + kDay : now + time.ahead};
}

/// Ticks and file times are the only numbers with so many digits.
constexpr std::size_t kDigitsOfTicks = 18;

/// The same text, with each time that lies later than the latest moved there.
std::string Mended(std::string_view text, TimeForm form, const Latest& latest) {
    const Span zone = clock().zone();
    std::string mended;
    while (!text.empty()) {
        // An ISO time has to be taken whole, with its signs and letters. For numbers the digits
        // are enough, so whatever separates several of them in one text is copied unchanged.
        const char* kNumber = form == TimeForm::Iso ? "0123456789-:.TZ+" : "0123456789";
        // When no digit is left, find_first_of gives npos; min turns that into the length, so the
        // rest is copied and the loop ends.
        const std::size_t start = std::min(text.find_first_of("0123456789"), text.size());
        mended += text.substr(0, start);
        text.remove_prefix(start);
        const std::string_view piece = text.substr(0, text.find_first_not_of(kNumber));
        text.remove_prefix(piece.size());
        Date date;
        std::int64_t ticks = 0;
        if (form == TimeForm::Iso) {
            // A piece that can't be read as a date stays as it was. A moved one is written in the
            // kind the stored date had.
            const bool isLate = Date::tryParseIso(piece, date, zone) && latest.IsBefore(date);
            mended += isLate ? latest.time.as(date.kind()).toIso(zone) : std::string(piece);
        } else {
            const std::int64_t most =
                form == TimeForm::Ticks ? latest.time.ticks() : latest.time.toFileTime(zone);
            // Numbers of another length, such as counts between the times, pass through, and 18
            // digits always fit into 64 bits. The distance from the limit is put onto latest.time
            // so that IsBefore grants the same hour here: 30 minutes beyond the limit stays, two
            // hours is late.
            const bool isLate = piece.size() == kDigitsOfTicks && tryParse(piece, ticks) &&
                                latest.IsBefore(latest.time + Span(ticks - most));
            mended += isLate ? toText(most) : std::string(piece);
        }
    }
    return mended;
}

std::string Mended(std::string_view text, const TimeInStore& time, const Date& now) {
    const Latest latest = LatestOf(time, now);
    if (time.member.empty()) return Mended(text, time.form, latest);
    // The quotes and the colon make the whole name match, so a longer name that merely ends the
    // same way isn't taken for it.
    const std::string name = format("\"{0}\":", time.member);
    std::string mended;
    for (std::size_t found; (found = text.find(name)) != text.npos;) {
        const std::size_t value = found + name.size();
        mended += text.substr(0, value);
        text.remove_prefix(value);
        // The value ends at the next comma or closing brace, which keeps the numbers of other
        // members out of reach. An ISO value brings its quotes along, and the inner Mended copies
        // them.
        const std::string_view piece = text.substr(0, text.find_first_of(",}"));
        text.remove_prefix(piece.size());
        mended += Mended(piece, time.form, latest);
    }
    return mended + std::string(text);
}

bool MendAll(std::span<const TimeInStore> times, const Date& now) {
    bool isAny = false;
    for (const TimeInStore& time : times) {
        // Read from the store anew for each entry, because entries with the same key build on each
        // other: the second one for dic_booster must see what the first one changed. An empty text
        // comes back empty and is skipped.
        const std::string text = PlayerPrefs::GetString(time.key), mended = Mended(text, time, now);
        if (mended == text) continue;
        isAny = true;
        PlayerPrefs::SetString(time.key, mended);
        // The field in memory still has the old time, and the next StoreGame would write it back
        // over the mended one.
        for (const SavedValue& value : SavedValues()) {
            if (value.key == time.key) value.read(value.key, *QSystem::instance());
        }
    }
    return isAny;
}

}  // namespace

void MendTimesAhead() {
    // Kept in a variable so that both tables are worked through. Joined directly by ||, a change
    // in the first would skip the second.
    const bool isServerAny = MendAll(kServerTimes, ServerConfigManager::Now());
    if (!MendAll(kDeviceTimes, clock().now()) && !isServerAny) return;
    log::warning("The clock was ahead before; what was stored then is brought back to the present.");
    // These steps need the mended store, so they come after both tables. Done earlier, they could
    // pick up the old times again.
    StoredRecordBase::ForgetAll();
    QSystem::instance()->userData.BoosterManager = {};
    AdsController::LoadUserData();
    // The new player's events that were planned then are planned anew. The endless one comes only once.
    const std::int64_t now = DateTimeExtensions::ToUnixTimeStamp(ServerConfigManager::Now());
    // There is no spare hour here: any start later than now counts. The endless event is moved to
    // now and kept, and a start that already passed stays, thanks to min. Other events with a
    // later start are removed.
    EventLiveOpsController::LocalEventNewUser->removeWhere([now](const auto& event) {
        const bool isEndless = event->EventLiveOpsType == EventID::EVENT_GACHA_BOX;
        if (isEndless) event->EventStartTimeStamp = std::min(event->EventStartTimeStamp, now);
        return !isEndless && event->EventStartTimeStamp > now;
    });
    EventLiveOpsController::LocalEventNewUser.Save();
}

}  // namespace QProject
