/*
 * Closes a season of a timed event and leaves a fresh record in its place. Settle brings the
 * player's standing up to date, works out and reports the prizes from it, then pays, renews and
 * saves. The helpers work on the records that PassSystem holds, so whatever needs the ended season
 * has to run before Renew replaces it. BoardOf and TimedPassOf sort the events into competitions
 * and passes by answering null for the others.
 */
#include "meta/passes/SeasonEnd.h"

#include "config/ConfigManager.h"
#include "config/passes/CompetitionTables.h"
#include "config/passes/ConfigEventDefine.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "meta/passes/EventReminders.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/Competitions.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

BoardData* BoardOf(EventID event) {
    if (event == EventID::BULLET_RUSH) return &PassSystem::bulletRushData();
    return event == EventID::SURVIVAL_CUP ? &PassSystem::survivalCupData() : nullptr;
}

UserTimedPassData* TimedPassOf(EventID event) {
    if (event == EventID::BATTLEPASS_SEASONPASS) return &PassSystem::SeasonPassData();
    return event == EventID::BATTLEPASS_HEADSHOT_MASTER ? &PassSystem::HeadShotMasterData() : nullptr;
}

/// Other players will meet this one's season.
void Submit(EventID event) {
    if (event == EventID::BULLET_RUSH) PassSystem::SubmitPlayerHistoryBulletRush();
    if (event == EventID::SURVIVAL_CUP) PassSystem::SubmitPlayerHistorySurvivalCup();
    if (event == EventID::ULTIMATE_STREAK) PassSystem::SubmitMissionRateUltimateStreak();
}

void Report(const TimedEvent& event, const List<RaidPassReward>& prizes) {
    AppsflyerEventTracking::EndedSeason ended{event.name, event.Data().seasonId, "", 0};
    // These stand outside the branches so that the texts made in them live until the tracking call
    // below.
    std::string name, reward;
    if (const BoardData* board = BoardOf(event.id)) {
        ended.milestone = board->GetPlayerRank();
    } else if (event.id == EventID::ULTIMATE_STREAK) {
        ended.milestone = PassSystem::ultimateStreakData().GetPlayerStreak();
        if (!prizes.empty()) ended.reward = reward = format("gold:{0}", prizes[0].value);
    } else if (event.id == EventID::BATTLEPASS_HEADSHOT_MASTER) {
        ended.milestone = PassSystem::HeadShotMasterData().passTier;
    } else {
        // What is left after the other branches is the season pass. Its number becomes part of the
        // event's name: season 3 is reported as SeasonPassS3.
        const UserSeasonPassData& pass = PassSystem::SeasonPassData();
        ended.event = name = format("SeasonPassS{0}", pass.seasonId);
        ended.milestone = pass.passTier;
        ended.goldChests = pass.goldChestLevel;
        ended.hasPass = pass.HasPass();
    }
    AppsflyerEventTracking::TrackEndHB4Event(ended);
}

void Pay(EventID event, const List<RaidPassReward>& prizes) {
    // A pass grants its unclaimed rewards itself, and `prizes` is then not used. For the other
    // events the list is what gets paid.
    if (UserTimedPassData* pass = TimedPassOf(event)) return void(pass->GiveUnclaimReward());
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    // Without the top bar the rewards are still given, just from the zero position.
    const Vector3 from = bar ? bar->object().position() : Vector3();
    for (const RaidPassReward& prize : prizes)
        PassSystem::GivePassReward(prize.reward, prize.value, prize.itemid, from);
}

/// A fresh record, which remembers how good the rivals have to be.
template <class Competition>
Competition NextOf(const Competition& ended) {
    // Nothing else of the ended season is carried over. A player who came first against a top
    // score of 900 passes on (true, 900); one who came third passes on (false, 900).
    Competition next;
    next.UpdateLastSeasonScore(ended.GetPlayerRank() == 1, ended.GetTop1Score());
    return next;
}

/// A pass that was paid for too late also counts for the next season.
UserSeasonPassData NextSeasonPass(const UserSeasonPassData& ended) {
    UserSeasonPassData next;
    if (ended.isBoughtForNextSeason) next.passPremium_Type = ended.passPremium_Type;
    return next;
}

// The new record has a start time of 0, by which Settle and TimedEvent::Check know that no season
// runs. Any event that isn't named in a case resets the ultimate streak.
void Renew(EventID event) {
    switch (event) {
        case EventID::BATTLEPASS_SEASONPASS:
            return PassSystem::SetSeasonPassData(NextSeasonPass(PassSystem::SeasonPassData()));
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return PassSystem::SetHeadShotMasterData({});
        case EventID::BULLET_RUSH:
            return PassSystem::SetBulletRushData(NextOf(PassSystem::bulletRushData()));
        case EventID::SURVIVAL_CUP:
            return PassSystem::SetSurvivalCupData(NextOf(PassSystem::survivalCupData()));
        default:
            return PassSystem::SetUltimateStreakData({});
    }
}

}  // namespace

void SeasonEnd::CountLastPoints(EventID event) {
    if (UserTimedPassData* pass = TimedPassOf(event)) pass->CountScore();
}

// It changes nothing, so it can be asked before the season is settled. An event without a reward
// list for the player's rank, or a streak that wasn't won, gives an empty list, and Settle takes
// that as a loss.
List<RaidPassReward> SeasonEnd::Prizes(EventID event) {
    if (const UserTimedPassData* pass = TimedPassOf(event)) return pass->GetUnclaimRewards().values();
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    const List<RaidPassReward>* ranked = nullptr;
    switch (event) {
        case EventID::BULLET_RUSH:
            ranked = PassSystem::bulletRushData().GetRewards(PassSystem::bulletRushData().GetPlayerRank());
            break;
        case EventID::SURVIVAL_CUP:
            ranked = Tables().configSurvivalCupRewards()->GetRewards(
                1, PassSystem::survivalCupData().GetPlayerRank());
            break;
        case EventID::ULTIMATE_STREAK:
            if (streak.HasWon()) return {{"Gold", streak.GoldPerWinner(), {}, {}}};
            break;
        default:
            break;
    }
    return ranked ? *ranked : List<RaidPassReward>();
}

bool SeasonEnd::IsChestFull() {
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    // The level is asked for first, so that a chest with a maximum of 0 doesn't count as full at
    // level 0.
    return pass.goldChestLevel > 0 && pass.HasPass() && !pass.claimAllReward &&
           pass.CurrentGoldChestAmount() >= PassSystem::MaxSeasonPassGoldChestAmount();
}

List<RaidPassReward> SeasonEnd::Settle(EventID id) {
    const TimedEvent& event = TimedEvent::Of(id);
    // Copied now, because after Renew event.Data() answers with the new record and its own season
    // number.
    const int season = event.Data().seasonId;
    // Renew leaves the start time at 0, so a repeated call ends here and pays nothing twice.
    if (event.Data().startTimeInTick == 0) return {};
    if (BoardData* board = BoardOf(id)) board->UpdateBoard();  // the rivals' last scores
    // Leftover points may still reach a tier, so they must be counted before Prizes looks for
    // unclaimed rewards.
    CountLastPoints(id);
    Submit(id);
    // A copy of the list, since the record it comes from is gone after Renew, and the caller still
    // needs it.
    const List<RaidPassReward> prizes = Prizes(id);
    Report(event, prizes);

    const auto define = event.Define();
    // In minutes. A pass waits for waitingWin whether or not anything was unclaimed; the others do
    // so only with a prize. With waitingWin 60 and waitingFailed 30, a cup without a prize comes
    // back after 30 minutes, a pass after 60. Without a table entry there is no wait.
    const int wait = !define                              ? 0
                     : TimedPassOf(id) || !prizes.empty() ? define->waitingWin
                                                          : define->waitingFailed;
    {
        const OneSave oneSave;
        Pay(id, prizes);
        Renew(id);
        // This has to follow Renew, which would otherwise wipe the waiting time and the number of
        // the settled season.
        TimedEvent::PrepareNext(event.Data(), season, wait);
        PassSystem::SaveData(id);
        QSystem::instance()->SaveGameLocal();
    }
    // NextEnd stops finding this event, and QueueEnd can queue the popup of the next season's end.
    PassSystem::Run(id).ShowEnd = false;
    PassSystem::RecalculateRemainingTime(id);
    EventReminders::PlanNextStart(id, wait);
    return prizes;
}

}  // namespace QProject
