#pragma once

#include <array>

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// Offers and events that a server once switched on. None does any more, so the older screens find them off.
/// Reached by `ServerConfigManager::Offers()`.
struct OlderServerOffers {
    /// Runs by the device's clock.
    struct Timer {
        Date begin;
        std::int64_t remainTimeInMilliseconds = 0;
        std::int64_t RemainTicks() const;  ///< below 0 when it is over
    };
    struct Period {
        Date start, end;
    };
    struct MiniGame {
        bool isVisible = false;
        int sellingType = -1;
    };

    bool hasSpecialOfferFromServer = false;
    bool hasSpecialOfferForm2FromServer = false;
    bool hasStaticSellingFromServer = false;
    bool IsEnablePopupRating = false;  ///< packs have their ribbons
    std::string countries4StaticSelling;
    Timer specEventSkinPackSaleOff{{}, -1};
    Timer staticSelling, specialOffer, specialOfferForm2;

    Period mysteryEvent, offerCampaign, bossChallengeEvent, legacyCollectionEvent;
    bool isSpecEventValid = false, isSpecEventBackupValid = false;
    bool isMysteryEventValid = false, isMysteryEventBackupValid = false;
    bool isCrossbowEventValid = false, isCrossbowEventBackupValid = false;
    bool isBossChallengeEventValid = false;
    std::array<MiniGame, 4> miniGames;

    std::int64_t GetRemainTicksOfCurrentEventSkinPackOffers() const;  ///< -1 when it was never set
    bool isSpecEventSkinPackSaleOff() const { return GetRemainTicksOfCurrentEventSkinPackOffers() > 0; }
    std::int64_t GetRemainTicksOfCurrentStaticSelling() const { return staticSelling.RemainTicks(); }
    std::int64_t GetRemainTicksOfCurrentSpecialOffers() const { return specialOffer.RemainTicks(); }
    std::int64_t GetRemainTicksOfCurrentSpecialOffersForm2() const { return specialOfferForm2.RemainTicks(); }

    void UpdateBackupEventValue();
    void ValidateStaticSellingFinalRound();               ///< withdraws it outside of its countries
    std::string GetSellingTypeOfCurrentMinigame() const;  ///< of the visible ones, each followed by ";"
};

}  // namespace QProject
