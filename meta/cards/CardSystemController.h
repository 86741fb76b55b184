#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "meta/cards/CardInfo.h"

namespace QProject {

struct ConfigCardRecord;
enum class CardStat : std::int32_t;

/// The cards that the player takes into battles.
class CardSystemController {
public:
    static void PoolObjectInBattle() { UNBUILT("CardSystemController.PoolObjectInBattle"); }
    static void DespawnAll() { UNBUILT("CardSystemController.DespawnAll"); }
    /// Why the player can't have the card yet; empty when it is unlocked.
    static std::string IsUnlocked(const Shared<ConfigCardRecord>& /*card*/) {
        UNBUILT("CardSystemController.IsUnlocked");
        return {};
    }

    /// The player's cards in the present space, by their numbers.
    static const OrderedMap<int, CardInfo>& DicActiveCard() {
        UNBUILT("CardSystemController.DicActiveCard");
        static const OrderedMap<int, CardInfo> kNone;
        return kNone;
    }
    static bool ContainCard(CardStat /*stat*/) {
        UNBUILT("CardSystemController.ContainCard");
        return false;
    }
    static CardInfo GetCardInfoByID(int /*cardID*/) {
        UNBUILT("CardSystemController.GetCardInfoByID");
        return {};
    }
    /// What all cards add to the player's power.
    static float CardPowerBonusPercent() {
        UNBUILT("CardSystemController.CardPowerBonusPercent");
        return 0;
    }
    /// The effect of the player's cards of that kind on a value; 0 without one.
    static double ActiveCard(CardStat /*stat*/, double /*value*/) {
        UNBUILT("CardSystemController.ActiveCard");
        return 0;
    }
    static double ActiveCardAwaken(CardStat /*stat*/) {
        UNBUILT("CardSystemController.ActiveCardAwaken");
        return 0;
    }
};

}  // namespace QProject
