/*
 * Decides what the next spin of a board costs and which row it wins, then books the result. The
 * constructor sorts the prices and works out the rows' own weights once. What has been won is not
 * kept here but read from MysteryEventController on demand, so the chances and the price follow
 * the saved progress. Buy ties it together: price, draw, payment, prize, progress, save.
 */
#include "meta/older/spins/mystery/MysteryDraw.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/SystemState.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Random.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "meta/older/spins/mystery/MysteryPrize.h"

namespace QProject {

MysteryDraw::MysteryDraw(int spin, Rule isOpen)
    : configs(Tables().ConfigMystery()->GetRecordsBySpinId(spin)), spin(spin), isOpen(isOpen) {
    for (const Shared<Row>& row : configs) {
        pricesList.add(row->price);
        idTotalWeight.set(row->id, row->typeWeight * row->weight);
    }
    pricesList.sort([](int a, int b) { return a < b; });
}

MysteryEventData& MysteryDraw::Data() const {
    return MysteryEventController::Instance().DataOf(spin);
}

Shared<MysteryDraw::Row> MysteryDraw::Find(int id) const {
    const Shared<Row>* row = configs.find([id](const Shared<Row>& row) { return row->id == id; });
    return row ? *row : nullptr;
}

bool MysteryDraw::IsReceived(const Row& row) const {
    return Data().ReceivedMysteryRewards.contains(row.id);
}

std::optional<int> MysteryDraw::GetPrice() const {
    const int rank = Data().MysteryReceivedRank;
    // The number of wins is the index: with prices 10, 20 and 50 and one win the next spin costs
    // 20, and after three wins there is no price.
    return rank < pricesList.size() ? std::optional(pricesList[rank]) : std::nullopt;
}

MysteryDraw::Rows MysteryDraw::GetAvailableListRewards() const {
    const int wins = Data().ReceivedMysteryRewards.size();
    Rows available;
    for (const Shared<Row>& row : configs) {
        if (!IsReceived(*row) && isOpen(*row, wins) && MysteryPrize::CanBeGiven(*row)) available.add(row);
    }
    return available;
}

int MysteryDraw::GetTypeWeightBonus(const std::string& rarity) const {
    int left = 0, won = 0;
    for (const Shared<Row>& row : configs) {
        if (row->rarity != rarity) continue;
        // The won weight is shared among the unwon rows of the rarity in whole numbers: 50 won
        // with 3 left adds 16 to each. Rows that can't come up yet count among those left as well.
        IsReceived(*row) ? won += idTotalWeight.at(row->id) : ++left;
    }
    return left > 0 ? won / left : 0;
}

int MysteryDraw::GenerateRewardID() const {
    const Rows available = GetAvailableListRewards();
    if (available.size() < 2) return available.empty() ? -1 : available.first()->id;
    const int drawn = sharedRandom().weighted(available, [this](const Shared<Row>& row) {
        return GetTypeWeightBonus(row->rarity) + idTotalWeight.at(row->id);
    });
    // A negative index means that the weights chose nothing; a row is then picked regardless of
    // them.
    return drawn < 0 ? sharedRandom().pick(available)->id : available[drawn]->id;
}

Shared<MysteryDraw::Row> MysteryDraw::Buy() const {
    const std::optional<int> price = GetPrice();
    const Shared<Row> row = Find(GenerateRewardID());
    if (!price || !row) return nullptr;
    // Has to be read before the payment changes the gold.
    const bool isAffordable = User().payMoney >= *price;
    const OneSave oneSave;
    QSystem& system = *QSystem::instance();
    system.money.AddPayMoney(-*price, TradeFeature::EventMystery);  // or offers to buy what is missing
    if (!isAffordable) return nullptr;

    MysteryPrize::Give(*row);
    MysteryEventData& data = Data();
    data.ReceivedMysteryRewards.add(row->id);
    data.ReceivedMysteryRewardsType.add(row->type);
    // The rank must rise together with the list of wins: GetPrice goes by the rank, the opening
    // rule by the size of the list.
    ++data.MysteryReceivedRank;
    if (data.SpinCount == 0) {
        data.SpinCount = 1;
        data.SpinDate = ServerConfigManager::lServerTime();
    }
    MysteryEventController::Instance().Save();
    system.state.isGameResourceChanged = true;
    system.SaveGameLocal();
    return row;
}

}  // namespace QProject
