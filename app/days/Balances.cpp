/*
 * Compares what the player owns with what the game announced. A snapshot maps names to amounts;
 * the ledger starts from one, adds the announced changes and finally holds its sums against a new
 * snapshot. The names have to be the same in both, as they are the one thing that connects a
 * change with its balance.
 */
#include "app/days/Balances.h"

#include "battle/items/BattleItemManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/object/ClassInfo.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

Balances BalancesNow() {
    const UserData& user = QSystem::instance()->userData;
    Balances now{{"cash", user.gameMoney},
                 {"gold", user.payMoney},
                 {"farm tickets", user.hijackTicket},
                 {"raid tickets", user.raidBossTicket},
                 {"spinner tickets", user.luckySpinnerTicket},
                 {"tokens", user.lazyEventTokens},
                 {"redemption tokens", user.redempTokens},
                 {"event cash", user.EST_gameMoney},
                 {"event wheel tickets", user.EST_WheelTicket},
                 {"event tokens", user.EST_currentToken},
                 {"event coins", user.EST_coin}};
    for (const BoostType type : {BoostType::Toxic, BoostType::Explosive, BoostType::Penetrating})
        now[enumName(type)] = BattleItemManager::GetBoostQuantity(type);
    for (const ConsumableType type :
         {ConsumableType::FragGrenade, ConsumableType::CryoCapsule, ConsumableType::Painkiller})
        now[enumName(type)] = BattleItemManager::GetConsumableQuantity(type);
    return now;
}

Balances BelongingsNow() {
    Balances now = BalancesNow();
    UserData& user = QSystem::instance()->userData;
    // The first += creates the entry at zero. Without active cards there is no "cards" entry, so
    // look it up with care.
    for (const auto& [id, card] : CardSystemController::DicActiveCard()) now["cards"] += card.Quantity;
    now["skins"] = QSystem::instance()->skins.TotalSkins();
    now["guns"] = user.inventory.size();
    now["gun levels"] = user.gunLevel;
    return now;
}

// The starting balances are taken in the first run alone. Later runs go on from the announced
// sums, so an amount lost between two runs shows up as a mistake. The handler is added with every
// call, so call this once for each new system, and keep the ledger alive and in place while the
// system can still announce.
void Ledger::Open() {
    if (!isBegun) expected = BalancesNow();
    isBegun = true;
    QSystem::instance()->changes.Counted.add([this](std::string_view name, std::int64_t change) {
        // Changes with a name that isn't in the snapshot are ignored, since there is no balance to
        // check them against.
        if (const auto balance = expected.find(std::string(name)); balance != expected.end())
            balance->second += change;
    });
}

std::string Ledger::Mistakes() const {
    std::string mistakes;
    // Call Open first: with nothing expected yet, at() throws. Say cash began at 100 and 50 more
    // was announced, but 120 is there: this gives "cash: 120 instead of 150".
    for (const auto& [name, balance] : BalancesNow()) {
        if (balance == expected.at(name)) continue;
        mistakes += format("{0}{1}: {2} instead of {3}", mistakes.empty() ? "" : ", ", name, balance,
                           expected.at(name));
    }
    return mistakes;
}

}  // namespace QProject
