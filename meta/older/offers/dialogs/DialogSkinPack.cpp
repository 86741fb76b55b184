#include "meta/older/offers/dialogs/DialogSkinPack.h"

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/offers/RecommendPackMng.h"
#include "meta/older/offers/cards/PromoPackObject.h"

namespace QProject {

namespace {
constexpr RecommendPackMng::TYPE kSkins = RecommendPackMng::TYPE::EVENT_SKIN;
}

void DialogSkinPack::enabled() {
    constexpr int kOffer = 1;
    countDownTimeLbl->setText("");
    const auto offers = RecommendPackMng::GetConfigRecommendSet(kSkins).recommend;
    if (const auto offer = offers ? offers->GetConfigById(kOffer) : nullptr) ShowTitles(*offer);
    Begin();
}

void DialogSkinPack::InitAllPacks(int promotion) {
    constexpr int kUsualProduct = -2;  // the reduced one follows it by two
    ForgetCards();
    const auto packs = RecommendPackMng::GetConfigRecommendSet(kSkins).packs;
    if (promotion < 0 || !packs) return;
    const OlderServerOffers& server = ServerConfigManager::Offers();
    const bool isReduced = server.isSpecEventSkinPackSaleOff();
    for (const auto& pack : packs->GetListConfigByType(promotion)) {
        AddCard(*pack, {0, pack->posY, 0}, TradeFeature::DialogSkinOffer)
            ->InitInfo(*pack, kSkins, isReduced ? server.GetRemainTicksOfCurrentEventSkinPackOffers() : 0,
                       isReduced ? pack->purchaseId + kUsualProduct : -1);
    }
}

DESCRIBE(DialogSkinPack, PassingDialog) {}

}  // namespace QProject
