#pragma once

#include <array>
#include <optional>

#include "config/events/LiveOpsRates.h"
#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

struct ELOConfigGachaBox;
struct EventLiveOpsGachaBoxData;
struct LiveReward;

/// The boxes of the gacha event: what they cost, their odds, and what they have brought. A reward is the
/// player's from the payment on: it is stored, and granted when he takes it, also after a restart.
class ELOGachaBoxController {
public:
    using Reward = Shared<ConfigELOGachaBoxDetailRecord>;
    using Rewards = ConfigELOGachaBoxDetail::RowList;

    static constexpr int price = 50;  ///< of a box, in gold

    /// The rewards that are being shown: a single one, or those of several boxes.
    struct Shown {
        Reward CurReward;
        std::string PicName;  ///< its picture; of a gun or skin its name
        Rewards CurRewardsX10;
    };
    static Shown& shown() { return sessionState<Shown>(); }
    static void SetReward(const Reward& reward);
    static void SetReward(const Rewards& rewards);

    // --- Boxes (BoxOdds.cpp)
    // --------------------------------------------------------------------------------

    static bool HasEvent() { return config() && data(); }  ///< the current one is of this kind, and loaded
    static int GetPrice(int boxes, float discount);
    static int GetBoxLevel();
    static bool CanDraw();  ///< whatever comes up can be given
    /// Opens them: they count towards the next box level, by whose odds the rewards are drawn and stored.
    static Rewards Open(int boxes);

    static Rarity GetNextRewardRarity();
    static Reward GetRewardByRarity(Rarity rarity);
    static Rewards GetPoolReward(std::optional<Rarity> rarity = {});
    /// Of a gun or skin that the player lacks, if there is one.
    static std::string GetRewardSkin(const List<std::string>& excludedSkin = {});

    // In per cent.
    static float GetRarityRate(Rarity rarity,
                               std::optional<int> level = {});  ///< without a level at the present one
    static float GetItemRate(Rarity rarity);                    ///< of each reward of that rarity

    // --- What the player still has to take (BoxClaims.cpp) ------------------------------------------------

    static Rewards CachedRewards();
    static void AddCache(const Rewards& rewards);
    static bool RemoveCache(const ConfigELOGachaBoxDetailRecord& reward);  ///< one of its kind; false: none
    static void ClearCache();

    /// What the player gets of it: cash grows with him.
    static LiveReward GoodsOf(const ConfigELOGachaBoxDetailRecord& reward);
    /// Takes it out of the cache and gives it; false when it was taken before.
    static bool Claim(const ConfigELOGachaBoxDetailRecord& reward);
    static void ClaimReward();                                         ///< the single one
    static void ClaimAllOf(ItemType kind);                             ///< money or tickets, at once
    static int AmountOf(const ConfigELOGachaBoxDetailRecord& reward);  ///< cash grows with the player

    // --- Odds of a developer ------------------------------------------------------------------------------

    static bool& IsCheatRate() { return sessionState<OwnRates>().isOn; }
    static std::array<float, 5>& CheatRateGachaBox() {  ///< from common to mythical
        return sessionState<OwnRates>().rates;
    }

private:
    struct OwnRates {
        bool isOn = false;
        std::array<float, 5> rates{};
    };
    static Shared<ELOConfigGachaBox> config();
    static Shared<EventLiveOpsGachaBoxData> data();
};

}  // namespace QProject
