// The daily pass and the raid pass, and what the game server says of events.

#include <cmath>

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/commands/ServerCommands.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

constexpr EventID kDaily = EventID::BATTLEPASS_DAILY, kRaid = EventID::BATTLEPASS_RAIDBOSS;
constexpr const char* kNotBegun = "Daily pass not inited";

// --- Experience -------------------------------------------------------------------------------------------

template <EventID kEvent>
std::string AddPassEXP(const ConsoleWords& words) {
    // The name is just for the replies; the event itself is the template argument, which also
    // selects the data to change and to save. Anything other than the daily event is called
    // RaidPass.
    const char* name = kEvent == kDaily ? "QuestPass" : "RaidPass";
    const std::optional<int> exp = Required(words, 1);
    if (!exp) return format("Add EXP {0} Failed!!! ", name);
    PassSystem::GetUserPassData(kEvent)->IncreaseEXP(*exp);
    PassSystem::SaveData(kEvent);
    return format("Add EXP {0}: {1}", name, *exp);
}

std::string ResetDailyPass(const ConsoleWords&) {
    // The empty braces replace the whole pass with a freshly initialised one, so experience,
    // season and clock go together.
    PassSystem::SetDailyPassData({});
    return {};
}
std::string ResetRaidPass(const ConsoleWords&) {
    PassSystem::SetRaidPassData({});
    return {};
}

// --- The daily pass's clock -------------------------------------------------------------------------------

void DelayDailyEnd(std::int64_t ticks) {
    // The end is kept in two forms, as remaining time and as a date in ticks. Both must move by
    // the same amount or they would disagree. Negative ticks bring the end nearer. Saving is left
    // to the caller.
    PassSystem::SetRemainTime(kDaily, PassSystem::RemainTime_DailyPass() + ticks);
    PassSystem::DailyPassData().endTimeInTick += ticks;
}

/// So many seconds until the season's end; below 1 takes back what was last changed.
std::string SetDailyRemain(const ConsoleWords& words) {
    // Holds the last shift in ticks, so that it can be taken back later, even after a restart.
    constexpr std::string_view kAdded = "cheat_daily_pass_additional_remaining_time";
    const std::optional<int> time = Required(words, 1);
    if (!time) return {};
    if (*time < 1) {
        // Without the key there is no shift to undo, and the command just reports that the cheat
        // is off.
        if (PlayerPrefs::HasKey(kAdded)) {
            const std::int64_t added = PlayerPrefs::GetLong(kAdded);
            const std::optional<std::int64_t> left = PassSystem::GetRemainTimeEvent(kDaily);
            // The remaining time is corrected if there is one, while the end date is put back in
            // either case.
            if (left) PassSystem::SetRemainTime(kDaily, *left - added);
            PassSystem::DailyPassData().endTimeInTick -= added;
            PassSystem::SaveData(kDaily);
            // Removed once the shift is undone; otherwise a second "0" would subtract it again.
            PlayerPrefs::DeleteKey(kAdded);
        }
        return "Turn off cheat daily pass remaining time";
    }
    // A start of 0 marks a pass that has not begun, so there is no end to move.
    if (PassSystem::DailyPassData().startTimeInTick == 0) return kNotBegun;
    // What is kept is the difference and not the wanted time. With 100 seconds left, typing 60
    // gives a shift of -40 seconds, so the end comes 40 seconds sooner.
    const std::int64_t added = *time * Span::kPerSecond - PassSystem::RemainTime_DailyPass();
    DelayDailyEnd(added);
    PassSystem::SaveData(kDaily);
    // Overwrites the shift of an earlier call. Going from 100 seconds to 60 and then to 90 leaves
    // +30 here, so taking it back returns to 60, less the time gone by, and not to 100.
    PlayerPrefs::SetLong(kAdded, added);
    return format("Cheat daily pass remaining time: {0} second", *time);
}

/// The present season ends in a second, and that one follows.
std::string SetDailySeason(const ConsoleWords& words) {
    if (words.size() < 2) return {};
    UserDailyPassData& pass = PassSystem::DailyPassData();
    if (pass.startTimeInTick == 0) return kNotBegun;
    const int season = Strict(words, 1);
    // The present season is refused too: in season 5 the lowest number accepted is 6.
    if (pass.seasonId >= season) return "Only cheat future season";
    // Stored one below the wanted season, because the coming change of season adds the last step:
    // 8 stores 7.
    pass.seasonId = season - 1;
    // The shift is one second minus what is left, so 100 remaining seconds give -99. It is not
    // noted under the key of SetDailyRemain, so that command cannot take it back.
    DelayDailyEnd(Span::kPerSecond - PassSystem::RemainTime_DailyPass());
    return format("Cheat daily pass season {0}", season);
}

std::string SetLastSaleTime(const ConsoleWords& words) {
    constexpr std::string_view kMinutes = UserDailyPassData::PREF_CHEAT_END_SEASON_SKIN_PACKS_LIMITED_TIME;
    const int minutes = Strict(words, 1);
    // As with the card box pack, -1 removes the key, and other numbers, 0 included, are stored
    // unchanged.
    if (minutes == -1) {
        PlayerPrefs::DeleteKey(kMinutes);
        return "Remove cheat daily pass last sale pack time";
    }
    PlayerPrefs::SetInt(kMinutes, minutes);
    return format("Daily pass last sale pack time: {0} minutes", minutes);
}

// --- The raid pass's schedule -----------------------------------------------------------------------------

std::string ReckonRaidRemain(const ConsoleWords&) {
    UserRaidPassData& pass = PassSystem::RaidPassData();
    // Without a start there is nothing to reckon from, so the pass is left alone and the reply is
    // empty.
    if (pass.startTimeInTick < 1) return {};
    const Date now = ServerConfigManager::Now(), start(pass.startTimeInTick);
    const std::int64_t pause = Span::fromDays(pass.interValTime).ticks();
    // A full season is its duration followed by the pause.
    const std::int64_t season = Span::fromDays(pass.durationTime).ticks() + pause;
    // Seasons count from 1. A season of 0 would put the end before the start, so it is raised, and
    // the raised number stays in the pass.
    pass.seasonId = std::max(pass.seasonId, 1);
    // Gives the end of the present season's playing days, counted from the start. With 5 days of
    // play and a pause of 2, season 3 ends at 3 * 7 - 2 = 19 days; if 16 have passed, 3 remain.
    // Past that end the result is negative.
    const Span next(pass.seasonId * season - pause), passed = now - start;
    PassSystem::SetRemainTime(kRaid, (next - passed).ticks());
    return format("Update Remain time:\n + Start time: {0}\n + Duration: {1}\n + Interval: {2}", start,
                  pass.durationTime, pass.interValTime) +
           format("\n + Current time: {0}\n + Delta time: {1}\n + Season: {2}", now, passed.totalDays(),
                  pass.seasonId) +
           format("\n + Next Season time: {0}\n + Remain time: {1}", next.totalDays(),
                  Span(PassSystem::RemainTime_RaidPass()).totalDays());
}

constexpr const char* kWrongFormat = "Wrong format !!! ";

std::string SetRaidSetting(const std::string& name, const std::string& value) {
    // The setting's full name is a fixed prefix and the given name. The handler returns an empty
    // reply at once, and the outcome is shown by ShowReply when the server answers.
    SetConfigCommand("ConfigRaidPassAndroid." + name, value)
        .SendCommand([](int code, const SetConfigResponse& reply) {
            // Two things must hold: the server answered, and its answer agrees. Either failure
            // shows the same message.
            const bool isSet = code == kServerAnswered && reply.retCode == kServerAgrees;
            FastPlay::ShowReply(isSet ? "---> Set config successfully"
                                      : "---> Failed Get RaidPass Event From Server!!!!");
        });
    return {};
}

/// "2026/03/01 10:00:00"
std::string SetRaidStart(const ConsoleWords& words) {
    // The console splits at the space, so date and time arrive as two words and are joined again.
    // Parsing is just a check; the server gets the text as typed.
    const std::string time = words[1] + " " + words[2];
    Date read;
    return Date::tryParse(time, read, clock().zone()) ? SetRaidSetting("StartTime", time) : kWrongFormat;
}
std::string SetRaidInterval(const ConsoleWords& words) {
    // Tests whether a number is there and not its value, so 0 passes. The word itself is sent, not
    // the parsed float.
    return Required<float>(words, 1) ? SetRaidSetting("IntervalDays", words[1]) : kWrongFormat;
}
std::string SetRaidDuration(const ConsoleWords& words) {
    return Required<float>(words, 1) ? SetRaidSetting("DurationDays", words[1]) : kWrongFormat;
}
/// The end follows from the others, so there is nothing to set.
std::string SetRaidEnd(const ConsoleWords& words) {
    // A readable date gives an empty reply and nothing is sent; an unreadable one is still
    // reported.
    Date read;
    return Date::tryParse(words[1], read, clock().zone()) ? "" : kWrongFormat;
}

// --- What the server says ---------------------------------------------------------------------------------

std::string DescribeRaid(const QueryEventResponse& reply) {
    const UserRaidPassData& pass = PassSystem::RaidPassData();
    // The period comes from the pass held by the game, while the duration and interval printed
    // below come from the server's reply, so the two can be compared.
    const double period = pass.durationTime + pass.interValTime;
    Date start;
    Date::tryParse(reply.startTime, start, clock().zone());
    // The present time is brought into the zone that the start was read with, since a difference
    // between two zones would be off by their offset.
    const double passed = (ServerConfigManager::Now().toLocal(clock().zone()) - start).totalDays();
    return format("Server config:\n + Start time: {0}\n + Duration: {1}\n + Interval: {2}", reply.startTime,
                  reply.durationDays, reply.intervalDays) +
           format("\n + Season ID: {0}\n + Remain time: {1}\n",
                  period > 0 ? toInt(std::ceil(passed / period)) : 0,
                  Span(PassSystem::RemainTime_RaidPass()).totalDays());
}

std::string DescribeShortTime(const QueryEventResponse& reply) {
    return format("Server config:\n + Event name: {0}\n + Start time: {1}\n + End time: {2}", reply.eventName,
                  reply.startTime, reply.endTime) +
           format("\n + Bundle: {0}\n + Theme: {1}\n", reply.useBundle, reply.eventTheme);
}

std::string AskForEvent(EventID event, const char* failed,
                        std::string (*describe)(const QueryEventResponse&)) {
    // The event is asked for by the name of its enumerator, so renaming that would change the
    // request. The callback runs after this function has returned, hence the capture by copy. The
    // failure text is copied as a pointer, so it must be a literal or live as long.
    QueryEventCommand(enumName(event)).SendCommand([=](int code, const QueryEventResponse& reply) {
        const bool isTold = code == kServerAnswered && reply.retCode == kServerAgrees;
        FastPlay::ShowReply(isTold ? describe(reply) : failed);
    });
    return {};
}
std::string TellRaidSchedule(const ConsoleWords&) {
    return AskForEvent(kRaid, "--->Failed Get RaidPass Event From Server!!!!", DescribeRaid);
}
std::string TellShortTimeSchedule(const ConsoleWords&) {
    return AskForEvent(EventID::EVENT_SHORT_TIME, "--->Failed Get Event Short Time From Server!!!!",
                       DescribeShortTime);
}

// --- Scores for the short-time event's board --------------------------------------------------------------

constexpr const char* kWrongUser = "Input user data error";

// Needs both a controller and a named event. SendScore uses the controller without looking, so its
// callers ask here first.
bool HasShortTimeEvent() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    return event && !event->CurEvent.EventName.empty();
}

void SendScore(const std::string& user, float score, const std::string& country, bool isPaying) {
    // Paying players are sent as 1 and others as 0. The reply is dropped, so a refused score is
    // not reported on the console.
    UpdateScoreCommand("ANDROID", device().application().version, user, "", isPaying ? 1 : 0,
                       EventShortTimeController::Instance()->CurEvent, score, country,
                       Tables().ConfigESTLeaderboard()->GetListRankMarks())
        .SendCommand([](int, const UpdateScoreResponse&) {});
}

/// "USER SCORE COUNTRY pay|free"
std::string InsertScore(const ConsoleWords& words) {
    if (!HasShortTimeEvent()) return {};
    const std::string user(trimmed(words[1])), country(trimmed(words[3]));
    const auto score = parse<float>(words[2]);
    const std::string& kind = words[4];
    // Written as a negation so that a score which is not a number is refused as well; "score <= 0"
    // would let it through.
    if (!(score > 0) || user.empty() || country.empty() || (kind != "pay" && kind != "free"))
        return kWrongUser;
    SendScore(user, score, country, kind == "pay");
    return {};
}

/// "COUNT PREFIX MIN-MAX COUNTRY pay|free"
std::string InsertScores(const ConsoleWords& words) {
    constexpr float kPerSecond = 12.5f;
    if (!HasShortTimeEvent()) return {};
    const int count = Strict(words, 1);
    const std::string prefix(trimmed(words[2])), country(trimmed(words[4]));
    // "100-500" splits into 100 and 500. As the dash is the separator, a negative bound cannot be
    // written.
    const ConsoleWords range = split(words[3], '-');
    const int least = Strict(range, 0), most = Strict(range, 1);
    const std::string& kind = words[5];
    // At least two scores are wanted; InsertScore is there for one. The lower bound must be below
    // the upper, which keeps the width given to the random draw at 1 or more.
    const bool isGood = count > 1 && least > 0 && least < most && !prefix.empty() && !country.empty();
    if (!isGood || (kind != "pay" && kind != "free")) return kWrongUser;
    for (int i = 1; i <= count; ++i) {
        // For 100-500 this is 100 plus a draw with 400 as its limit. It is drawn now and not when
        // the timer fires.
        const float score = float(least + sharedRandom().below(most - least));
        // Spreads the requests out at 12.5 a second: the first goes after 0.08 seconds, the 25th
        // after 2. Users are named with the prefix and their number, such as "bot_1". The words
        // are gone when a timer fires, but capturing by copy also copies the string that kind
        // refers to.
        after(kNoOwner, seconds(float(i) / kPerSecond), [=, user = format("{0}_{1}", prefix, i)] {
            // Asked again because the event can end while the scores wait; 50 of them take 4
            // seconds.
            if (HasShortTimeEvent()) SendScore(user, score, country, kind == "pay");
        });
    }
    return {};
}

// The daily and the raid pass share AddPassEXP through its template argument; their other commands
// have separate handlers because their clocks are kept in different ways.
const RegisterCommands kRaidPassCommands = {
    {"-qpass_exp", AddPassEXP<kDaily>},       {"-rpass_exp", AddPassEXP<kRaid>},
    {"-qpass_reset", ResetDailyPass},         {"-rpass_reset", ResetRaidPass},
    {"-qpass_remain", SetDailyRemain},        {"-qpass_season", SetDailySeason},
    {"-qpasslastsale_time", SetLastSaleTime}, {"-rpass_update_remain", ReckonRaidRemain},
    {"-rpass_set_start", SetRaidStart},       {"-rpass_set_interval", SetRaidInterval},
    {"-rpass_set_duration", SetRaidDuration}, {"-rpass_set_end", SetRaidEnd},
    {"-rpass_log_config", TellRaidSchedule},  {"-eshorttime_log_config", TellShortTimeSchedule},
    {"-insert_leaderboard", InsertScore},     {"-addrange_leaderboard", InsertScores}};

}  // namespace

}  // namespace QProject
