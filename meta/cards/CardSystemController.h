#pragma once

#include "core/Game.h"
#include "data/weapons/CardInfo.h"
#include "engine/base/Log.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class Sprite;
}

namespace QProject {

class CardActivity;
class PlayerController;
class RovivuBase;
struct ConfigCardRecord;
enum class CardRarity : std::int32_t;
enum class CardStat : std::int32_t;

/// The cards that the player takes into battles.
class CardSystemController {
public:
    static void PoolObjectInBattle() { UNBUILT("CardSystemController.PoolObjectInBattle"); }
    static void DespawnAll() { UNBUILT("CardSystemController.DespawnAll"); }
    static bool Unlocked() {  ///< the player has come far enough for cards
        UNBUILT("CardSystemController.Unlocked");
        return false;
    }
    static Handle<Sprite> GetSpriteRGBA(std::string_view /*name*/) {  ///< of the cards' own pictures
        UNBUILT("CardSystemController.GetSpriteRGBA");
        return nullptr;
    }
    static void GetNewCard(int, int) { UNBUILT("CardSystemController.GetNewCard"); }
    static std::string GetCardRarity_Localized(CardRarity) {
        UNBUILT("CardSystemController.GetCardRarity_Localized");
        return {};
    }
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
    static double GetDamageMultiply() {  ///< the damage of cards, by the player's power
        UNBUILT("CardSystemController.GetDamageMultiply");
        return 0;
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
    /// Starts the player's card of that kind, when it is its turn; none otherwise.
    static Shared<CardActivity> ActiveCard(CardStat /*stat*/, const Handle<PlayerController>& /*player*/,
                                           const Handle<RovivuBase>& /*zombie*/ = nullptr) {
        UNBUILT("CardSystemController.ActiveCard");
        return nullptr;
    }
    /// The same for its awakened form.
    static Shared<CardActivity> ActiveCardAwaken(CardStat, const Handle<PlayerController>&,
                                                 const Handle<RovivuBase>& = nullptr) {
        UNBUILT("CardSystemController.ActiveCardAwaken");
        return {};
    }
    static Shared<CardActivity> ActiveCardImmediate(CardStat,
                                                    const Handle<PlayerController>&) {  ///< in any case
        UNBUILT("CardSystemController.ActiveCardImmediate");
        return {};
    }
    static bool GetCardActivated(CardStat /*stat*/) { return false; }
    static double ActiveCardAwaken(CardStat /*stat*/) {
        UNBUILT("CardSystemController.ActiveCardAwaken");
        return 0;
    }
};

}  // namespace QProject
