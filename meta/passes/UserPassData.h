#pragma once

#include "config/passes/RaidPassReward.h"
#include "engine/math/Vector3.h"
#include "meta/passes/SeasonData.h"

namespace QProject {

struct ConfigPassLoopRewardRecord;
struct ConfigRaidPassRecord;
struct QueryEventResponse;

/// How much of a pass the player has bought.
enum class PassPremiumType : std::int32_t { None = 0, Premium = 1, Premium_Plus = 2 };

/// A player's state in a pass. Who changes it calls SaveDataPass.
struct UserPassData : SeasonData {
    /// Which rewards of a tier were taken.
    struct ClaimedTier {
        bool free = false;
        bool premium = false;
    };

    int passTier = 1;
    int passPremium_Type = 0;  ///< a PassPremiumType
    int currentEXP = 0;
    int lastRewardClaimedCount = 0;        ///< of the one that repeats after the last tier
    List<ClaimedTier> list_ClaimedReward;  ///< the first tier first
    int startSeasonGachaBoxLevel = 0;      ///< rewards of cards grow with it
    bool isBoughtForNextSeason = false;    ///< the pass was paid for when this season was over

    virtual ~UserPassData() = default;

    // Whether a season begins or ends; the raid pass goes by what the server told.
    virtual void CheckDataEvent(const QueryEventResponse& /*response*/) {}
    virtual void CheckDataEvent() {}

    void IncreaseEXP() { IncreaseEXP(1); }
    virtual void IncreaseEXP(int exp) { currentEXP += exp; }
    /// Tiers count from 1; reward 1 is the free one, 2 the premium one. It flies in from there. Who calls it
    /// has tested that the reward is due.
    virtual void ClaimReward(int /*rewardTier*/, int /*rewardIndex*/, const Vector3& /*position*/) {}
    virtual void ClaimLoopReward(std::string_view /*rewardType*/, int /*amount*/, int /*itemId*/, int exp) {
        currentEXP -= exp;
        lastRewardClaimedCount += 1;
    }
    virtual void SaveDataPass() {}

    /// What a tier of the raid pass or the daily pass gives in the present season; reward 1 is the free one.
    virtual RaidPassReward RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex);

    bool HasPass() const { return passPremium_Type != int(PassPremiumType::None); }
    bool HasPremiumPlus() const { return passPremium_Type == int(PassPremiumType::Premium_Plus); }
    int GetMultipliedCardCount(int card) const;
    /// Nothing is claimed any more; there are so many tiers.
    void ClearClaimedRewards(int tiers) { list_ClaimedReward = List<ClaimedTier>::filled(tiers); }

protected:
    static constexpr int kFree = 1, kPremium = 2;  ///< rewards of a tier
    /// Where it is noted that a reward was taken; null without such a reward.
    bool* Taken(int rewardTier, int rewardIndex);
    /// One tier at most, however much it is. `needed` leads to the next one; 0 after the last.
    void GainEXP(int exp, int needed);
};

/// The raid pass. Its seasons are the server's; battles with the raid's boss bring its EXP.
struct UserRaidPassData : UserPassData {
    /// What its last season has left to an owner of the pass, until he has read of it: see RaidPassLeftovers.
    List<RaidPassReward> untoldRewards;

    static bool& done_CheckDataEvent();  ///< the server has told of it in this run, or couldn't
    /// In ticks. Each season is followed by a pause, which still belongs to it.
    std::int64_t EndOfSeason() const;

    using UserPassData::IncreaseEXP;
    void CheckDataEvent(const QueryEventResponse& response) override;
    void IncreaseEXP(int exp) override;
    void ClaimReward(int rewardTier, int rewardIndex, const Vector3& position) override;
    void ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) override;
    void SaveDataPass() override;
    RaidPassReward RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) override;
    /// How often the reward after the last tier can be claimed now.
    int DueLoopRewards(const ConfigPassLoopRewardRecord& reward) const;

private:
    RaidPassReward LoopReward(std::string_view kind, int amount, int itemId) const;
    List<RaidPassReward> UnclaimedRewards();  ///< that an owner of the pass has reached
};

/// The daily pass, which screens call the quest pass. Its seasons follow each other without a pause, but it
/// is switched off: no time is ever left, and no EXP counts.
struct UserDailyPassData : UserPassData {
    static constexpr int SEASON_DURATION_TIME_DAY = 14;
    /// Stands for a skin where there is none left; the gold follows.
    static constexpr std::string_view LOOP_SEASON_CONVERT_GOLD_PIC_NAME = "convertgold_";
    static constexpr std::string_view PREF_CHEAT_END_SEASON_SKIN_PACKS_LIMITED_TIME =
        "cheatEndSeaonSkinPacksLimitedTime";
    static int FINAL_CUSTOM_SEASON();  ///< the last one whose skins stand in a table

    float CashScale = 1;  ///< of its rewards; fixed when the season starts
    // The last season's skins, by their keys, are sold in a pack once it is over.
    List<std::string> LastSeasonPremiumPassSkin, LastSeasonNotOwnedPremiumPassSkin, PastPremiumPassSkin;
    bool boughtLastSeasonEndSeasonSkinPack = false;
    bool initedLastSeasonEndSeasonSkinPack = false;  ///< always false
    List<std::string> CurrentLoopSeasonPremiumPassSkin;
    int CurrentEndSeasonSkinPackSeason = 0;  ///< -1: no pack waits

    using UserPassData::CheckDataEvent;
    void CheckDataEvent() override;
    void IncreaseEXP(int exp) override;
    void ClaimReward(int rewardTier, int rewardIndex, const Vector3& position) override;
    void SaveDataPass() override;
    RaidPassReward RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) override;

    void CheckNewSeason();
    List<std::string> GetAllSkinsOfSeason(int season);
    List<std::string> GetAllSkinsOfCurrentSeason() { return GetAllSkinsOfSeason(seasonId); }
    List<std::string> GetNotOwnedSkinsOfSeason(int season);
    std::string GetGunSkinOfSeasonAtSlot(int season, int rewardId, int rewardIndex);  ///< empty: none
    std::string GetCurrentSeasonGunSkin(int rewardId, int rewardIndex) {
        return GetGunSkinOfSeasonAtSlot(seasonId, rewardId, rewardIndex);
    }
    List<std::string> FindLoopSkins() const;
    bool IsGunSkinAppeared(std::string_view picName);
    bool IsGunSkinOfCurrentSeason(std::string_view picName);

private:
    void BeginSeason(int season);
};

}  // namespace QProject
