#pragma once

#include <optional>
#include <string>

#include "config/rewards/ConfigMysteryReward.h"
#include "core/Game.h"

namespace QProject {

struct MysteryEventData;

/// Prices and chances of one board of the mystery spins. Each of its rewards can be won once. The n-th spin
/// costs the n-th lowest price of its rows, and what was won leaves its weight to its rarity.
class MysteryDraw {
public:
    using Row = ConfigMysteryRewardRecord;
    using Rows = List<Shared<Row>>;
    using Rule = bool (*)(const Row& row, int wins);  ///< the row may come up after so many wins

    MysteryDraw() = default;
    MysteryDraw(int spin, Rule isOpen);

    Rows configs;                        ///< in the table's order
    List<int> pricesList;                ///< ascending, in gold
    OrderedMap<int, int> idTotalWeight;  ///< of a row alone

    Shared<Row> Find(int id) const;
    bool IsReceived(const Row& row) const;
    std::optional<int> GetPrice() const;  ///< of the next spin; none after the last
    bool CanSpin() const { return GetPrice() && !GetAvailableListRewards().empty(); }
    Rows GetAvailableListRewards() const;
    int GetTypeWeightBonus(const std::string& rarity) const;
    int GenerateRewardID() const;  ///< -1 when nothing is left

    /// Takes the price, draws, and makes the reward the player's, all in one save. None when there is nothing
    /// left, or too little gold: the player is then offered some. LiveReward::Settle shows what was won.
    Shared<Row> Buy() const;

private:
    MysteryEventData& Data() const;

    int spin = 0;
    Rule isOpen = nullptr;
};

}  // namespace QProject
