/*
 * Fills a panel with one card for every pack record behind the recommended offers.
 * InitRecommendPack clears the panel and walks the offers, InitPack asks PacksOf for the records
 * of one offer and copies the card template for each of them. PacksOf filters by kind and ID, so
 * an offer that doesn't qualify gives an empty list and adds no card.
 */
#include "meta/older/shop/bank/RecommendedPacks.h"

#include <algorithm>

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Purchases.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/offers/piggy/PiggyBankUI.h"
#include "meta/offers/segments/SpecialCondition.h"
#include "meta/older/cards/PackCard.h"

namespace QProject {

RecommendPackMng::PackRows RecommendedPacks::PacksOf(RecommendPackMng::TYPE type, int packID) {
    using enum RecommendPackMng::TYPE;
    constexpr RecommendPackMng::TYPE kListed[] = {
        PERMANENT,        EVENT_TOKEN,       EVENT_SKIN,         SPECIALOFFERS,   SPECIALOFFERSFORM2,
        EVENT_EQUIPMENT,  CHALLENGE,         MONKEY_EVENT_TOKEN, PIGGYBANK,       EVENT_BATTLE_PASS,
        FIREBASE_TRIGGER, TARGET_USER_OFFER, GUN_TRIAL_OFFER,    FIRST_CONVERSION};
    // This kind takes its packs from the purchases data, so it returns before the table lookup and
    // needn't stand in kListed.
    if (type == SPECIAL_JOURNEY) return QSystem::instance()->purchases.GetPromoRecommend(packID, type);
    if (type == PERMANENT && !SpecialCondition::IsShowPackForUnpaidUser(packID)) return {};
    if (type == PIGGYBANK && !PiggyBankUI::IsBuyAble()) return {};
    const bool isListed = std::ranges::find(kListed, type) != std::end(kListed);
    const auto table = isListed ? RecommendPackMng::GetConfigRecommendSet(type).packs : nullptr;
    return table ? table->GetListConfigByType(packID) : RecommendPackMng::PackRows();
}

void RecommendedPacks::InitRecommendPack() {
    packs->destroyChildren();
    for (const RecommendPackID& offer : RecommendPackMng::GetRecommendPack())
        InitPack(offer.type, offer.packID);
    // InitPack does this as well, but with no offers the loop never runs and the notice would keep
    // its old state.
    ShowWhetherEmpty();
}

void RecommendedPacks::InitPack(RecommendPackMng::TYPE type, int packID) {
    for (const Shared<RecommendPackRecord>& pack : PacksOf(type, packID)) {
        const auto card = world().copy(PromoPackTemplate->object(), packs)->component<PackCard>();
        card->location = TradeFeature::Shop;
        card->InitInfo(pack, type, PackCard::OfferOf(*pack, type));
    }
    ShowWhetherEmpty();
}

void RecommendedPacks::ShowWhetherEmpty() {
    constexpr int kTextNone = 5211;
    lbNoPack->setText(QUtil::GetString(kTextNone));
    // Packs under basic count too, so the notice can stay hidden although no offer gave a card.
    lbNoPack->object().setActive(packs->childCount() == 0 && basic->childCount() == 0);
}

DESCRIBE(RecommendedPacks, Component) {
    FIELDS(PromoPackTemplate, packs, basic, lbNoPack);
}

}  // namespace QProject
