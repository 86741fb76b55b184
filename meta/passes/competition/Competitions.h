#pragma once

#include "config/passes/RaidPassReward.h"
#include "meta/passes/competition/BoardData.h"

namespace QProject {

/// Killed zombies count, and the best player wins.
struct UserBulletRushData : BoardData {
    List<RaidPassReward> listTop1Rewards;  ///< of this season

    static int RandomMultiple();

    const CompetitionRules& Rules() const override;
    const List<RaidPassReward>* GetRewards(int rank) const;  ///< null but for the first

protected:
    void InitRewards() override;
};

/// Won battles count, and many ranks win. The season's skin is paid in gold to who had it at the start.
struct UserSurvivalCupData : BoardData {
    std::string skinReward;  ///< a skin key
    int skinRewardToGold = 0;

    static int RandomScorePerMatch();

    const CompetitionRules& Rules() const override;
    void InitSkinReward();

protected:
    void InitRewards() override;
};

/// Who has won every battle up to the last step shares the gold with all who did the same.
struct UserUltimateData : SeasonData {
    List<int> listMissionWin, listMissionFailed;
    int currentStreak = 0;  ///< steps played
    int totalStreak = 0;    ///< steps in all
    int totalGold = 0;
    bool initplayer = false;                          ///< the screen has placed the players
    int shownStreak = 0;                              ///< the step on which it has shown them last
    OrderedMap<int, BulletRushPlayerData> boardData;  ///< their scores are the steps that they have climbed

    static bool& IsStreakChange();  ///< a step was played that the screens haven't shown

    int RemainingStreak() const { return totalStreak - currentStreak; }
    int RemainingPlayer() const;
    int GoldPerWinner() const;
    int TotalPlayer() const { return boardData.size(); }
    int GetPlayerStreak() const;
    int GetNumOfPlayerInPos(int step) const;
    bool IsPlayerAlive(int playerid) const;
    bool HasWon() const { return startTimeInTick > 0 && RemainingStreak() == 0 && IsPlayerAlive(0); }
    static bool IsPlaying();

    /// One battle; difficulty -1: with a boss; mission -1: one that the player has left.
    void IncreaseStreak(bool isWin, int diffInfo, int mission);
    void CheckStartEvent();
    void JoinEvent();
    void InitBoardData();
    void SaveDataPass() const;
};

}  // namespace QProject
