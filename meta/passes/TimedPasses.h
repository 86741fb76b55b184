#pragma once

#include <optional>

#include "meta/passes/UserPassData.h"

namespace QProject {

class ConfigSeasonPass;
struct RaidPassReward;
struct TimedEvent;

/// What the season pass and the head-shot master have in common: a season of so many minutes, begun by the
/// game itself, in which points of battles become EXP.
struct UserTimedPassData : UserPassData {
    std::string configName;  ///< of the season's table of tiers
    int Score = 0;           ///< points that the map's icon has not yet turned into EXP

    /// Of the score, from the present EXP towards the next tier.
    struct Step {
        int from, gained, needed;
        bool IsWhole() const { return from + gained >= needed; }
    };

    using UserPassData::CheckDataEvent;
    using UserPassData::IncreaseEXP;
    void IncreaseEXP(int exp) override;
    void ClaimReward(int rewardTier, int rewardIndex, const Vector3& position) override;
    void ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) override;
    void SaveDataPass() override;
    void IncreaseScore(int score);  ///< as long as there is something to reach

    // The score was earned in time, and counts also when the season is over.
    virtual int NeededEXP() const;   ///< for the next tier; 0: there is nothing left to reach
    std::optional<Step> NextStep();  ///< none when no score is left, or nothing to be reached by it
    void Take(const Step& step);
    void CountScore();  ///< all of it

    /// By their kind. Several skins can't share an entry, so what is given doesn't go by it.
    OrderedMap<std::string, RaidPassReward> GetUnclaimRewards() const;
    virtual bool GiveUnclaimReward();  ///< false: there was none

protected:
    virtual void CountEXP(int exp);
    virtual List<RaidPassReward> UnclaimedRewards() const;
    virtual const TimedEvent& Event() const = 0;
    virtual Shared<ConfigSeasonPass> Tiers() const = 0;
    virtual bool IsComplete() const { return IsAtLastTier(); }  ///< more points lead nowhere
    bool IsAtLastTier() const;
    /// The rest of what begins a season, once its fields are set.
    void StartSeason(std::string_view nameForStatistics, bool greets);
};

struct UserSeasonPassData : UserTimedPassData {
    static bool& done_CheckDataEvent();

    int goldChestLevel = 0;  ///< milestones after the last tier
    bool claimAllReward = false;
    // The season's two skins. One that the player had at its start is paid in gold.
    std::string skinReward, skinReward2;  ///< skin keys
    int skinRewardToGold = 0, skinRewardToGold2 = 0;
    bool isBoughtSkinPack = false;

    using UserTimedPassData::CheckDataEvent;
    void CheckDataEvent() override;
    int NeededEXP() const override;

    int CurrentGoldChestAmount() const { return goldChestLevel * GoldChestGoldPerMilestone(); }
    int GoldChestEXPPerMilestone() const;
    int GoldChestTotalMilestone() const;
    int GoldChestGoldPerMilestone() const;
    void FollowsFromTable(int) {}   ///< a stored record may say otherwise of these four
    void CheckGoldCheatIncrease();  ///< one milestone, when there is the EXP for it

    float GetRemainTimeRate() const;  ///< of the season, from 1 to 0
    void InitSkinReward();
    static bool IsOwnedAllSkin();  ///< of all seasons
    int GetNextSeasonId() const;   ///< the next one with a skin that the player lacks
    int GetSeasonIdOK();           ///< the same, and skips the others for good
    bool IsActiveSeasonPassPack() const;
    bool OwnedAllSkinInSeasonPack() const;

    bool GiveUnclaimReward() override;

protected:
    void CountEXP(int exp) override;
    List<RaidPassReward> UnclaimedRewards() const override;
    const TimedEvent& Event() const override;
    Shared<ConfigSeasonPass> Tiers() const override;
    bool IsComplete() const override { return goldChestLevel >= GoldChestTotalMilestone(); }

private:
    void BeginSeason(bool greets);
};

struct UserHeadShotMasterData : UserTimedPassData {
    static bool& done_CheckDataEvent();

    using UserTimedPassData::CheckDataEvent;
    using UserTimedPassData::ClaimReward;
    void CheckDataEvent() override;

    // The map's icon grants the free rewards itself.
    bool IsClaimReward(int tier) const;
    void ClaimReward(int tier);  ///< only marks it

protected:
    const TimedEvent& Event() const override;
    Shared<ConfigSeasonPass> Tiers() const override;
};

}  // namespace QProject
