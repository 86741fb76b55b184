// The clocks and scores of the events that come again in seasons.

#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

/// An event, and how the console speaks of it.
struct Season {
    // Objects of this type are passed to the templates below as reference arguments. That works
    // because they are constexpr at namespace scope and so have static storage; a local Season
    // could not be used.
    EventID event;
    const char* skipped;  ///< is followed by the time
    // The reply of SkipTime when no number was given.
    const char* notSkipped;
    // Stands in the middle of a sentence, "Next ... ready", hence the small letters and no closing
    // space.
    const char* ready;
    const char* failed;  ///< to change its score or season
};
constexpr Season kSeasonPass{EventID::BATTLEPASS_SEASONPASS, "Increase season pass skip ",
                             "Cheat Season Pass Failed!!! ", "season pass", "Cheat Season Pass Failed!!! "};
constexpr Season kHeadshots{EventID::BATTLEPASS_HEADSHOT_MASTER, "Headshot master skip ",
                            "Cheat Headshot master Failed!!! ", "headshot master",
                            "Cheat Headshot master Failed!!! "};
constexpr Season kSurvival{EventID::SURVIVAL_CUP, "survival cup skip ", "Cheat survival cup failed!!! ",
                           "survival cup", "Cheat survival cup Failed!!! "};
// The last text is empty because no streak command goes through ChangeSeason; PlayStreak has its
// own replies.
constexpr Season kStreak{EventID::ULTIMATE_STREAK, "Ultimate streak skip ",
                         "Cheat ultimate streak failed!!! ", "ultimate streak", ""};
constexpr Season kBullets{EventID::BULLET_RUSH, "Bullet rush skip ", "Cheat bullet rush failed!!! ",
                          "bullet rush", "Cheat bullet rush Failed!!! "};

// A length of time and the word printed right behind the count. The word has no effect on the
// reckoning.
struct Unit {
    std::int64_t ticks;
    const char* name;
};
constexpr Unit kDay{Span::kPerDay, "day"}, kHour{Span::kPerHour, "hour"}, kMinute{Span::kPerMinute, "min"};
// The same lengths as kDay and kHour, with plural words for the streak commands. A count of 2 is
// reported as "2days" there and as "2day" for the other events.
constexpr Unit kDays{Span::kPerDay, "days"}, kHours{Span::kPerHour, "hours"};

// --- Clocks -----------------------------------------------------------------------------------------------

/// Brings the end nearer by so many units.
template <const Season& kSeason, const Unit& kUnit>
std::string SkipTime(const ConsoleWords& words) {
    const std::optional<int> count = Required(words, 1);
    if (!count) return kSeason.notSkipped;
    // With "-spass_skip_hour 3" the end moves 3 * Span::kPerHour ticks towards the present. A
    // negative count moves it away again. The ticks are 64-bit, so the product is reckoned in 64
    // bits even though the count is an int.
    PassSystem::GetSeasonData(kSeason.event)->endTimeInTick -= *count * kUnit.ticks;
    // Must come after the subtraction, so that the remaining time is worked out from the new end,
    // and before the save, so that the save follows both changes.
    PassSystem::RecalculateRemainingTime(kSeason.event);
    PassSystem::SaveData(kSeason.event);
    // The season pass is the one event here whose change also refreshes the promotion icons. The
    // event is a template argument, so the test has a fixed outcome in each instance.
    if (kSeason.event == EventID::BATTLEPASS_SEASONPASS) PromotionIconController::RefreshShown();
    return format("{0}{1}{2}", kSeason.skipped, *count, kUnit.name);
}

// Ends the pause before the next season by setting its start to tick 0, which lies before any
// present time. Nothing is recalculated here, just saved, and the reply asks for a restart.
template <const Season& kSeason>
std::string SkipWaiting(const ConsoleWords&) {
    PassSystem::GetSeasonData(kSeason.event)->nextStartInTick = 0;
    PassSystem::SaveData(kSeason.event);
    return format("Next {0} ready, restart game :(", kSeason.ready);
}

// --- Scores and seasons -----------------------------------------------------------------------------------

/// Does something with the number behind the command, and saves the event.
template <const Season& kSeason>
std::string ChangeSeason(const ConsoleWords& words, const char* done, void (*change)(int number)) {
    // Without a number the function leaves before the change and the save, so a mistyped line does
    // not touch the event.
    const std::optional<int> number = Required(words, 1);
    if (!number) return kSeason.failed;
    // A plain function pointer, so the lambdas given by the callers cannot capture anything; what
    // they need must come through the number or from PassSystem. The save follows the change, so
    // callers need not save for themselves.
    change(*number);
    PassSystem::SaveData(kSeason.event);
    return done + std::to_string(*number);
}

// Raises the tier field directly and leaves the score as it is, whereas AddPassScore goes through
// IncreaseScore. A negative number lowers the tier.
std::string AddPassTiers(const ConsoleWords& words) {
    return ChangeSeason<kSeasonPass>(words, "Increase season pass tier ",
                                     [](int tiers) { PassSystem::SeasonPassData().passTier += tiers; });
}
std::string AddPassScore(const ConsoleWords& words) {
    return ChangeSeason<kSeasonPass>(words, "Increase season pass score ",
                                     [](int score) { PassSystem::SeasonPassData().IncreaseScore(score); });
}
std::string SetPassSeason(const ConsoleWords& words) {
    return ChangeSeason<kSeasonPass>(words, "Force season pass season = ", [](int season) {
        PassSystem::SeasonPassData().seasonId = season;
        // The last season is kept one behind the present one: forcing season 5 stores 5 and 4.
        PassSystem::SeasonPassData().lastSeasonId = season - 1;
    });
}
std::string AddHeadshotScore(const ConsoleWords& words) {
    return ChangeSeason<kHeadshots>(words, "Increase headshot master score ",
                                    [](int score) { PassSystem::HeadShotMasterData().IncreaseScore(score); });
}
// Sets the season number alone; the cup's board and clock stay as they were.
std::string SetCupSeason(const ConsoleWords& words) {
    return ChangeSeason<kSurvival>(words, "Force survival cup season = ", [](int season) {
        PassSystem::survivalCupData().seasonId = season;
    });
}

// Shared by the survival cup and bullet rush, whose data both serve as a BoardData. The score goes
// to the player's own entry, found by kPlayer, and the board is then flagged as changed. Saving is
// left to ChangeSeason, which calls this through the lambdas below.
void AddToBoard(BoardData& board, int score) {
    board.BoardDataChange(BulletRushPlayerData::kPlayer, "score", score, false);
    board.IsBoardChange() = true;
}
std::string AddCupScore(const ConsoleWords& words) {
    return ChangeSeason<kSurvival>(words, "Increase survival cup score ",
                                   [](int score) { AddToBoard(PassSystem::survivalCupData(), score); });
}
std::string AddRushScore(const ConsoleWords& words) {
    return ChangeSeason<kBullets>(words, "Increase bullet rush score ",
                                  [](int score) { AddToBoard(PassSystem::bulletRushData(), score); });
}

// Plays one game of the streak without a battle. It takes no number, so it does not pass through
// ChangeSeason. Win or loss is a template argument, which gives the table two plain functions to
// point at.
template <bool kIsWon>
std::string PlayStreak(const ConsoleWords&) {
    constexpr int kDifficulty = 3, kNoMission = -1;
    PassSystem::ultimateStreakData().IncreaseStreak(kIsWon, kDifficulty, kNoMission);
    // IsStreakChange() returns a reference, so this assignment raises the shared flag after the
    // streak has been updated.
    UserUltimateData::IsStreakChange() = true;
    return kIsWon ? "You win in this streak!" : "You lose in this streak!";
}

// Naming an instance here is what creates it, so a new skip command needs a line in this table and
// no new function. The prefixes tell the events apart: spass, hspass, sc, us and br. Bullet rush
// has minutes as its one unit, and the streak takes the plural day and hour units.
const RegisterCommands kPassCommands = {{"-spass_skip_day", SkipTime<kSeasonPass, kDay>},
                                        {"-spass_skip_hour", SkipTime<kSeasonPass, kHour>},
                                        {"-spass_skip_min", SkipTime<kSeasonPass, kMinute>},
                                        {"-spass_skip_waiting", SkipWaiting<kSeasonPass>},
                                        {"-spass_tier", AddPassTiers},
                                        {"-spass_score", AddPassScore},
                                        {"-spass_season", SetPassSeason},
                                        {"-hspass_skip_day", SkipTime<kHeadshots, kDay>},
                                        {"-hspass_skip_hour", SkipTime<kHeadshots, kHour>},
                                        {"-hspass_skip_min", SkipTime<kHeadshots, kMinute>},
                                        {"-hspass_skip_waiting", SkipWaiting<kHeadshots>},
                                        {"-hspass_score", AddHeadshotScore},
                                        {"-sc_skip_day", SkipTime<kSurvival, kDay>},
                                        {"-sc_skip_hour", SkipTime<kSurvival, kHour>},
                                        {"-sc_skip_min", SkipTime<kSurvival, kMinute>},
                                        {"-sc_skip_waiting", SkipWaiting<kSurvival>},
                                        {"-sc_score", AddCupScore},
                                        {"-sc_season", SetCupSeason},
                                        {"-us_skip_day", SkipTime<kStreak, kDays>},
                                        {"-us_skip_hour", SkipTime<kStreak, kHours>},
                                        {"-us_skip_min", SkipTime<kStreak, kMinute>},
                                        {"-us_skip_waiting", SkipWaiting<kStreak>},
                                        {"-us_wingame", PlayStreak<true>},
                                        {"-us_losegame", PlayStreak<false>},
                                        {"-br_skip_min", SkipTime<kBullets, kMinute>},
                                        {"-br_skip_waiting", SkipWaiting<kBullets>},
                                        {"-br_score", AddRushScore}};

}  // namespace

}  // namespace QProject
