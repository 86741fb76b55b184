#pragma once

#include <optional>
#include <utility>

#include "config/offers/ConfigOneTimeOffer.h"
#include "core/Game.h"

namespace QProject {

class ConfigOneTimeOffer;

/// Two packs of cash for a player who has paid before, priced by what that was. They are offered once in a
/// run of the game.
class OneTimeOfferController {
public:
    using Offer = ConfigOneTimeOfferRecord;

    static Handle<ConfigOneTimeOffer> Config();
    static Offer& PendingOffer() { return run().pending; }  ///< whose button was pressed last
    static bool& IsShowed() { return run().isShowed; }

    static void CheckShowOneTimeOffer();  ///< whenever the map is shown
    static void TriggerPopup();
    static std::pair<Offer, Offer> GetOfferRecord();

    static List<Offer> AllOffers();
    static std::optional<Offer> FindOffer(std::string_view sku);
    static int CashOf(const Offer& offer);                 ///< grows with the player's progress
    static void OnPurchaseComplete(std::string_view sku);  ///< grants it

private:
    struct Run {
        Offer pending;
        bool isShowed = false;
    };
    static Run& run();
};

}  // namespace QProject
