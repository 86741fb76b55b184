#pragma once

#include "meta/passes/SeasonData.h"

namespace QProject {

struct CompetitionRules;

/// One place on a competition's board. Place 0 is the player's.
struct BulletRushPlayerData {
    int id = 0;
    std::string name = {};
    std::string avatarlink = {};  ///< a picture's name or an address
    int maxMission = 0;
    int weaponSkin = 0;  ///< how many skins
    double power = 0;
    int score = 0;
    int firsttrywin = 0;
    int lucky = 0;                  ///< the larger one leads among equal scores
    int rank = 0;                   ///< from 1
    int totalscore = 0;             ///< that a rival will have reached at the season's end
    std::string useridentify = {};  ///< of the player whose season the rival repeats

    static constexpr int kPlayer = 0;
    static BulletRushPlayerData OfPlayer(int lucky);
    /// Somebody made up, whose highest mission lies in that range. The first one has number 1.
    static BulletRushPlayerData OfRival(int id, int fromMission, int toMission);
};

/// Something that a competitor gains at a certain time of the season.
struct BulletRushPlayerDataChange {
    static constexpr std::string_view strTemplate = "At: {0}, Next {1}, Action: {2}, Value: {3}";

    int playerid = 0;
    int changingAtTimeBySec = 0;  ///< since the player joined
    std::string type;             ///< "score", "mission", "firsttrywin", "skin" or "power"
    double value = 0;

    std::string ToLog(int timespend) const;
};

/// The player's own season, for the event server: other players will meet it as a rival.
struct TrackingPlayerData {
    int StartMission = 0;
    int FirstTryWin = 0;
    double Power = 0;
    int OwnedSkin = 0;
    List<BulletRushPlayerDataChange> History;

    static TrackingPlayerData AtStart();  ///< of the player as he is now
    std::string HistoryToString() const;
};

/// Such a season of somebody else, as the event server tells it.
struct TrackingPlayerResponseData {
    int Score = 0;
    int OwnedSkin = 0;
    int FirstTryWin = 0;
    std::string Avatar;
    double Power = 0;
    std::string History;
    std::string UserName;
    std::string UserId;
    int CurrentMission = 0;

    bool IsUsable() const;  ///< for a rival
};

/// A competition against rivals who repeat the recorded or invented season of somebody, so that their scores
/// grow while the player's does. Bullet rush and survival cup differ in their CompetitionRules.
struct BoardData : SeasonData {
    int lastSeasonScore = 0;  ///< what the best rival aims at; 0: not known yet
    int keybot = 0;           ///< the rival who will have the most
    OrderedMap<int, BulletRushPlayerData> boardData;
    List<BulletRushPlayerDataChange> boardChangeBotHistory;  ///< still to come, the next first
    List<BulletRushPlayerDataChange> playerChangeHistory;    ///< always empty
    QProject::TrackingPlayerData trackingPlayerData;

    virtual ~BoardData() = default;
    virtual const CompetitionRules& Rules() const = 0;
    bool& IsBoardChange() const;  ///< since the screens have last shown it

    void CheckStartEvent();  ///< on every visit to the world map
    void JoinEvent();

    // The board and its rivals (RivalHistory.cpp)
    void InitBoardData();
    void InitBoardChange(int userid, int totalscore, int maxscore);
    void ApplyHistoryForBot(int userid, const TrackingPlayerResponseData& data);
    void ApplyProfileFromServer(int userid, const TrackingPlayerResponseData& data);

    int TimeSpend() const;  ///< seconds of the season
    void UpdateBoard();     ///< the rivals gain what is due
    void BoardDataChange(int playerid, std::string_view changetype, double valueincrease, bool bot);
    void CalculateRank();
    List<BulletRushPlayerData> GetSortedBoard() const;
    int GetTop1Score() const;
    int GetPlayerRank() const;

    int LastSeasonScore();
    void UpdateLastSeasonScore(bool iswin, int top1score);
    std::string GetHistoryLog(int playerid) const;  ///< for developers
    void SaveDataPass() const;

protected:
    virtual void InitRewards() = 0;  ///< of the season that begins

private:
    void InitBoardChangeData();
    Shared<TrackingPlayerResponseData> FindInHistory(bool keybot, int maxscore) const;
    void SortChanges();
    int SeasonSeconds() const;
};

}  // namespace QProject
