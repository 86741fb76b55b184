/*
 * Lays out the packs of a custom offer as cards and, for the FIRST_CONVERSION type, counts down to
 * its end. InitPack places each card by its row and hands the pack to CountDownFor, which leaves
 * the end time in endOfOffer. frame compares that with the clock, writes the time left and closes
 * the dialog once it has run out.
 */
#include "meta/older/offers/dialogs/DialogCustomOffer.h"

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "meta/offers/recommended/CustomOfferMng.h"
#include "meta/older/cards/PackCard.h"

namespace QProject {

void DialogCustomOffer::InitPack() {
    if (currDisplayPackID < 0) return;  // no offer was ever found
    const auto packs = tables.packs->GetListConfigByType(currDisplayPackID);
    if (packs.empty()) return HideMe();
    for (const Shared<Pack>& pack : packs) {
        AddCard(*pack, {pack->posX, pack->posY, 0}, TradeFeature::DialogCustomOffer)
            ->InitInfo(pack, curPackType);
        CountDownFor(*pack);
    }
}

void DialogCustomOffer::CountDownFor(const Pack& pack) {
    // Starts from zero for each pack, so the last one laid out decides.
    endOfOffer = 0;
    if (curPackType == TYPE::FIRST_CONVERSION)
        endOfOffer =
            std::max<std::int64_t>(CustomOfferMng::Instance().GetTimelifePackOffer(pack.promoType), 0);
    if (endOfOffer == 0) countDownTimeLbl->setText("");
}

void DialogCustomOffer::frame() {
    OfferPopup::frame();
    if (endOfOffer == 0 || !IsShown()) return;
    const std::int64_t left = endOfOffer - clock().now().ticks();
    countDownTimeLbl->setText(left > 0 ? QUtil::TimeToString(left) : "");
    if (left > 0) return;
    // Cleared before closing, so later frames return early and don't close it again.
    endOfOffer = 0;
    HideMe();
}

DESCRIBE(DialogCustomOffer, OfferPopup) {}
DESCRIBE(DialogCustomOfferController, GuiController) {}

}  // namespace QProject
