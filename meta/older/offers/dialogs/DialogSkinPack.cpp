/*
 * Shows the packs of one skin promotion under titles from the recommend table. The titles are set
 * as soon as the dialog is enabled. The cards follow when InitPack hands packid to InitAllPacks,
 * so SetPackId has to be called before that.
 */
#include "meta/older/offers/dialogs/DialogSkinPack.h"

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/cards/PackCard.h"

namespace QProject {

namespace {
constexpr RecommendPackMng::TYPE kSkins = RecommendPackMng::TYPE::EVENT_SKIN;
}

void DialogSkinPack::enabled() {
    constexpr int kOffer = 1;
    countDownTimeLbl->setText("");
    const auto offers = RecommendPackMng::GetConfigRecommendSet(kSkins).recommend;
    // The titles come from row 1 whatever packid says; without that row the labels keep what they
    // had.
    if (const auto offer = offers ? offers->GetConfigById(kOffer) : nullptr) ShowTitles(*offer);
    Begin();
}

void DialogSkinPack::InitAllPacks(int promotion) {
    // The old cards go before the checks, so a promotion below 0 or a missing table leaves the row
    // empty.
    ForgetCards();
    const auto packs = RecommendPackMng::GetConfigRecommendSet(kSkins).packs;
    if (promotion < 0 || !packs) return;
    for (const auto& pack : packs->GetListConfigByType(promotion))
        AddCard(*pack, {0, pack->posY, 0}, TradeFeature::DialogSkinOffer)
            ->InitInfo(pack, kSkins, PackCard::OfferOf(*pack, kSkins));
}

DESCRIBE(DialogSkinPack, PassingDialog) {}

}  // namespace QProject
