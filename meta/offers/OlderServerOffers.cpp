/*
 * Answers questions about older offers from the plain fields of one struct: time left, validity
 * and visible minigames.
 */
#include "meta/offers/OlderServerOffers.h"

#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

std::int64_t OlderServerOffers::Timer::RemainTicks() const {
    // Start plus length minus now, in ticks: begun at 1000 ms with a length of 5000 ms, at 4000 ms
    // it has 2000 ms worth of ticks left.
    return begin.ticks() + remainTimeInMilliseconds * Span::kPerMillisecond - clock().now().ticks();
}

std::int64_t OlderServerOffers::GetRemainTicksOfCurrentEventSkinPackOffers() const {
    const Timer& timer = specEventSkinPackSaleOff;
    return timer.begin.isSet() && timer.remainTimeInMilliseconds > 0 ? timer.RemainTicks() : -1;
}

void OlderServerOffers::UpdateBackupEventValue() {
    isSpecEventValid = isSpecEventBackupValid;
    isMysteryEventValid = isMysteryEventBackupValid;
    isCrossbowEventValid = isCrossbowEventBackupValid;
}

void OlderServerOffers::ValidateStaticSellingFinalRound() {
    // Can turn the offer off but not on; the countries are checked just while it is on.
    hasStaticSellingFromServer =
        hasStaticSellingFromServer && ServerConfigManager::IsValidCountries(countries4StaticSelling);
}

std::string OlderServerOffers::GetSellingTypeOfCurrentMinigame() const {
    std::string types;
    for (const MiniGame& game : miniGames) {
        // The crossbow flag gates every minigame. Two visible games of types 2 and 0 give "2;0;".
        if (isCrossbowEventValid && game.isVisible) types += std::to_string(game.sellingType) + ";";
    }
    return types;
}

}  // namespace QProject
