// Who the rivals are, and how their scores will grow.

#include <algorithm>
#include <climits>
#include <optional>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/ValueTypes.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/CompetitionRules.h"

namespace QProject {

namespace {

double PowerAskedBy(int mission) {
    // Missions below 1 are treated as mission 1, and a mission without a battle asks for no power.
    const auto battle =
        Tables().configBattle()->GetConfigByID(std::max(mission, 1), false, MissionType::Normal);
    return battle ? battle->PowerAsked() : 0;
}

/// None when the text isn't a list of changes.
std::optional<List<BulletRushPlayerDataChange>> ReadChanges(const std::string& history) {
    try {
        // An empty list is a valid result and differs from none, which callers take for unreadable
        // text.
        return fromJsonText<List<BulletRushPlayerDataChange>>(history);
    } catch (const FormatError&) {
        return {};
    }
}

}  // namespace

int RollPercent() {
    // The bound is exclusive, so a test for less than 20 holds for exactly 20 of the 100 values,
    // and a test for more than 25 holds for 74.
    return gameRandom().below(100);
}

// --- Who competes -----------------------------------------------------------------------------------------

BulletRushPlayerData BulletRushPlayerData::OfPlayer(int lucky) {
    // The id, score and rank keep their zeros: 0 is the player's place, and CalculateRank sets the
    // rank once the board is filled.
    BulletRushPlayerData player;
    player.name = "Player";
    player.avatarlink = "player_avatar_link";
    player.maxMission = User().battleCompleted.Max();
    player.power = 1000;
    player.lucky = lucky;
    return player;
}

BulletRushPlayerData BulletRushPlayerData::OfRival(int id, int fromMission, int toMission) {
    constexpr int kNames = 1'000'000, kAvatars = 11, kSkins = 20;
    Random& random = gameRandom();
    const List<std::string>& names = PassSystem::randomNames();
    BulletRushPlayerData rival;
    rival.id = id;
    // Ids start at 1 and the list at 0, so rival 1 takes the first name. Rivals beyond the list's
    // end get a random number instead.
    rival.name = id <= names.size() ? names[id - 1] : format("Player_{0}", random.range(1, kNames));
    // The range can start below 1: a player at mission 3 with a reach of 5 makes it start at -2.
    rival.maxMission = std::max(random.range(fromMission, toMission), 1);
    const float firstTries = random.range(0.5f, 0.95f), strength = random.range(0.9f, 2.0f);
    // Strength scales what the rival's mission asks for, so a mission that asks 500 gives a power
    // of about 450 to 1000.
    rival.power = PowerAskedBy(rival.maxMission) * strength;
    rival.avatarlink = format("Avatar_{0}", random.range(1, kAvatars + 1));
    rival.weaponSkin = random.below(kSkins);
    // Stays below INT_MAX, the player's own value, so that a rival can't win a tie against the
    // player.
    rival.lucky = random.below(INT_MAX - 1);
    rival.firsttrywin = toInt(firstTries * float(rival.maxMission));
    return rival;
}

void BoardData::InitBoardData() {
    constexpr int kReach = 5;  // missions around the player's
    const int highest = User().battleCompleted.Max();
    trackingPlayerData = TrackingPlayerData::AtStart();
    boardData.clear();
    boardChangeBotHistory.clear();
    playerChangeHistory.clear();
    // Luck puts the player before all who have no more points than he.
    boardData.set(BulletRushPlayerData::kPlayer, BulletRushPlayerData::OfPlayer(INT_MAX));
    // Needs a row for the highest mission. Ids then run without gaps from 0, which
    // InitBoardChangeData relies on when it counts up to the board's size.
    const int places = Rules().rowOf(highest)->NumOfPlayer;
    for (int id = 1; id < places; ++id)
        boardData.set(id, BulletRushPlayerData::OfRival(id, highest - kReach, highest + kReach));
    CalculateRank();
    // The rivals must be on the board by now, because their seasons are written into their places.
    InitBoardChangeData();
    IsBoardChange() = true;
}

// --- What they aim at -------------------------------------------------------------------------------------

/// The first rival aims at the season's best score, the others at any below it.
void BoardData::InitBoardChangeData() {
    const int usual = LastSeasonScore();
    // The best score lies 5 to 10 percent above or below the usual one, with even odds: 1000 gives
    // about 1050 to 1100, or 900 to 950.
    const int shift = toInt(gameRandom().range(0.05f, 0.1f) * float(usual));
    const int best = RollPercent() < 50 ? usual + shift : usual - shift;
    int idle = 0;
    for (int id = 1; id < boardData.size(); ++id) {
        int target = id == 1 ? best : gameRandom().below(best);
        // Counts the rivals who drew 0. Once more than idleRivals have, each further one draws
        // again from the upper half: with a limit of 1 and a best score of 100, the second idle
        // rival gets at least 50.
        if (target == 0 && ++idle > Rules().idleRivals) target = gameRandom().range(best / 2, best);
        InitBoardChange(id, target, best);
    }
    int most = 0;
    for (const auto& [id, place] : boardData) {
        // On equal totals the lower id keeps the lead. The player's totalscore is 0, so place 0
        // can't become keybot.
        if (place.totalscore <= most) continue;
        most = place.totalscore;
        keybot = id;
    }
    // Each rival's changes were added as a block of their own, and UpdateBoard needs them all in
    // order of time.
    SortChanges();
}

void BoardData::SortChanges() {
    boardChangeBotHistory.sort(
        [](const auto& a, const auto& b) { return a.changingAtTimeBySec < b.changingAtTimeBySec; });
}

// --- How they get there -----------------------------------------------------------------------------------

namespace {

/// A rival's season that nobody has played, match after match.
class InventedSeason {
public:
    InventedSeason(const CompetitionRules& rules, int rival, int seconds)
        : rules(rules), rival(rival), length(seconds) {}

    void Play(int target) {
        constexpr int MIN_TIME_PER_MATCH = 180, MAX_TIME_PER_MATCH = 480, kNight = 8 * 60 * 60;
        // Plays until the target is reached or the season is over. Matches are 3 to 8 minutes
        // apart, and where the rules have pauses a match may be followed by a night of 28800
        // seconds.
        for (int now = 0; now < length && total < target;) {
            now += gameRandom().range(MIN_TIME_PER_MATCH, MAX_TIME_PER_MATCH);
            AddMatch(now);
            if (rules.percentOfPauses > 0 && RollPercent() < rules.percentOfPauses) now += kNight;
        }
        // Must come before matches are added at the end, since it expects the times to rise.
        PullIntoSeason();
        if (total >= target) return;
        // The missing points are spread evenly by integer division, so a few may stay missing: 30
        // points over 4 matches add 7 to each, 28 in all. The lower bound of 1 avoids dividing by
        // zero when no match was played.
        if (!rules.addsMatchesAtTheEnd) return RaiseScores((target - total) / std::max(matches, 1));
        // Further matches fall at random times up to three minutes before the end. They don't come
        // in order, so the caller has to sort afterwards.
        const int last = std::max(length - MIN_TIME_PER_MATCH, MIN_TIME_PER_MATCH);
        while (total < target) AddMatch(gameRandom().range(MIN_TIME_PER_MATCH, last));
    }

    int total = 0;
    List<BulletRushPlayerDataChange> changes;

private:
    void AddMatch(int at) {
        constexpr int kPercentOfRetries = 25;
        // At least one point for each match makes sure that the loops in Play come to an end.
        const int score = std::max(rules.scoreOfMatch(), 1);
        changes.add({rival, at, "score", double(score)});
        changes.add({rival, at, "mission", 1});
        if (RollPercent() > kPercentOfRetries) changes.add({rival, at, "firsttrywin", 1});
        total += score;
        matches += 1;
    }

    void PullIntoSeason() {
        // Goes backwards and stops at the first change inside the season. In a season of 7200
        // seconds, a change at 7350 moves to a minute or two before the end, and a very short
        // season stops at 0.
        for (int i = changes.size() - 1; i >= 0 && changes[i].changingAtTimeBySec > length; --i)
            changes[i].changingAtTimeBySec = std::max(length - gameRandom().range(60, 120), 0);
    }

    void RaiseScores(int by) {
        for (BulletRushPlayerDataChange& change : changes) {
            if (change.type == "score") change.value += by;
        }
        // Works because each match has exactly one change of the score.
        total += by * matches;
    }

    const CompetitionRules& rules;
    const int rival, length;
    int matches = 0;
};

}  // namespace

/// Real seasons come first. Each serves one rival.
void BoardData::InitBoardChange(int userid, int totalscore, int maxscore) {
    // Only the first rival asks for a record close to the best score. One that can't be used
    // leaves the rival with an invented season.
    if (const auto record = FindInHistory(userid == 1, maxscore); record && record->IsUsable()) {
        ApplyHistoryForBot(userid, *record);
        // Taken off the list so that no second rival repeats the same season.
        CompetitionRun::Of(Rules().event).listHistory.remove(record);
        return;
    }
    InventedSeason season(Rules(), userid, SeasonSeconds());
    season.Play(totalscore);
    // Stores what the season really reached, which can lie above the target because the last match
    // may overshoot it, or a little below it.
    boardData.at(userid).totalscore = season.total;
    boardChangeBotHistory.addRange(season.changes);
}

Shared<TrackingPlayerResponseData> BoardData::FindInHistory(bool keybot, int maxscore) const {
    const auto& records = CompetitionRun::Of(Rules().event).listHistory;
    const auto* found = records.find([=](const auto& record) {
        const float score = float(record->Score), best = float(maxscore);
        // For the first rival the score must lie within 10 percent of the best: with 1000, between
        // about 900 and 1100. Other rivals take the first record there is.
        return !keybot || (score > 0.9f * best && score < 1.1f * best);
    });
    return found ? *found : nullptr;
}

void BoardData::ApplyHistoryForBot(int userid, const TrackingPlayerResponseData& data) {
    BulletRushPlayerData* rival = boardData.find(userid);
    if (!rival) return;
    rival->name = data.UserName;
    // Without a picture of its own the rival keeps the one drawn for it.
    if (!data.Avatar.empty()) rival->avatarlink = data.Avatar;
    rival->maxMission = data.CurrentMission;
    rival->weaponSkin = data.OwnedSkin;
    rival->power = data.Power;
    rival->firsttrywin = data.FirstTryWin;
    rival->totalscore = data.Score;
    rival->useridentify = data.UserId;
    auto changes = ReadChanges(data.History);
    // The profile has been taken over by now, so an unreadable history leaves the rival with the
    // new name and values but adds no gains.
    if (!changes) return log::warning(format("The season of {0} can't be read", data.UserId));
    // A recorded change carries the id that its player had, which is 0 on that player's own board.
    // Left as it is, it would raise the score of the player here.
    for (BulletRushPlayerDataChange& change : *changes) change.playerid = userid;
    boardChangeBotHistory.addRange(*changes);
}

void BoardData::ApplyProfileFromServer(int userid, const TrackingPlayerResponseData& data) {
    // The old gains go first, because ApplyHistoryForBot only appends and the rival would
    // otherwise follow two seasons at once.
    boardChangeBotHistory.removeWhere([=](const auto& change) { return change.playerid == userid; });
    ApplyHistoryForBot(userid, data);
    SortChanges();
}

// --- Recorded seasons -------------------------------------------------------------------------------------

TrackingPlayerData TrackingPlayerData::AtStart() {
    const UserData& user = User();
    // The values follow the order of the struct's fields, and the history starts empty.
    // BoardDataChange fills it as the player gains.
    return {user.battleCompleted.Max(),
            user.firstTryWin,
            GunSystem::Instance()->GetFirePowerUI(),
            QSystem::instance()->skins.TotalSkins(),
            {}};
}

std::string TrackingPlayerData::HistoryToString() const {
    return toJsonText(History);
}

bool TrackingPlayerResponseData::IsUsable() const {
    // A zero in one of these fields rules the record out, but a score of 0 doesn't. An empty
    // history passes as long as it can be read as a list.
    return CurrentMission != 0 && Power != 0 && FirstTryWin != 0 && ReadChanges(History);
}

}  // namespace QProject
