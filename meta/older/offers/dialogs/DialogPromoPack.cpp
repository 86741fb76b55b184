/*
 * Shows a single pack of a promo offer on a card and lets the player put it off. When the wait for
 * the cards is over, InitPack picks one of the recommended packs and hands it to ShowPack, which
 * puts its card in place of the old one. BtnLater closes the popup through HideMe, after a look at
 * what the queue holds next.
 */
#include "meta/older/offers/dialogs/DialogPromoPack.h"

#include <algorithm>
#include <array>
#include <utility>

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/economy/Purchases.h"
#include "engine/object/Describe.h"
#include "meta/older/cards/PackCard.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void DialogPromoPack::InitPack() {
    if (currDisplayPackID < 0) return;  // no offer was ever found
    const QSystem& system = *QSystem::instance();
    const List<Shared<Pack>> packs = system.purchases.GetPromoRecommend(currDisplayPackID, curPackType);
    if (packs.empty()) return HideMe();
    // Reading the wish also resets it, so it holds for one showing. With 3 packs, 2 takes
    // packs[2], while 3 or -1 falls back to the cheapest.
    const int forced = std::exchange(system.features.forcePackIndex, -1);
    const bool isThere = forced >= 0 && forced < packs.size();
    ShowPack(packs[isThere ? forced : RecommendPackMng::GetPackIndexWithLowestPrice(packs)]);
}

void DialogPromoPack::ShowPack(const Shared<Pack>& pack) {
    ForgetCards();
    currDisplayPackIndex = pack->index;
    AddCard(*pack, {0, pack->posY, 0}, TradeFeature::DialogPromoOffer)
        ->InitInfo(pack, curPackType, PackCard::OfferOf(*pack, curPackType));
}

/// When the next one is an offer too, it makes way at once.
void DialogPromoPack::BtnLater() {
    using enum POPUP_NAME;
    constexpr std::array PopupForPromoPack = {STARTERPACK,   SPECIALOFFER,    EVENTPACK,
                                              PROMOTIONPACK, TARGETOFFERPACK, GUNTRIALOFFER};
    const std::optional<POPUP_NAME> next = PopupController::Instance()->NextPopup();
    const bool isOfferNext = next && std::ranges::count(PopupForPromoPack, *next) > 0;
    // With isSkipSpamPromoPack set it shrinks even before another offer, as that one may refuse
    // itself in ShowMe.
    HideMe(!isOfferNext || QSystem::instance()->features.isSkipSpamPromoPack);
}

DESCRIBE(DialogPromoPack, OfferPopup) {}
DESCRIBE(DialogPromoPackController, GuiController) {}

}  // namespace QProject
