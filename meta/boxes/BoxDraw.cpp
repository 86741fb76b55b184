/*
 * Draws the cards of one box slot by slot. Each slot gets a rarity, a guaranteed one while any is
 * left and a weighted random one after that, and then a card of that rarity. With a lifetime, a
 * config row may fix the card by the player's running count, and the caps can take a rarity out of
 * the later random draws. All of this changes the object's own copy of the box. Loading and
 * storing the lifetime is left to the caller.
 */
#include "meta/boxes/BoxDraw.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "data/Stored.h"
#include "engine/base/Random.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {

// The order has to match the values of CardRarity, because cards is indexed by them.
constexpr std::array kLifetimeCards = {
    Stored<int>("player_total_common_card"), Stored<int>("player_total_uncommon_card"),
    Stored<int>("player_total_rare_card"), Stored<int>("player_total_legendary_card")};

}  // namespace

BoxDraw::Lifetime BoxDraw::Lifetime::Load() {
    Lifetime lifetime;
    for (std::size_t i = 0; i < kLifetimeCards.size(); ++i) lifetime.cards[i] = kLifetimeCards[i];
    return lifetime;
}

void BoxDraw::Lifetime::Store() const {
    for (std::size_t i = 0; i < kLifetimeCards.size(); ++i) kLifetimeCards[i] = cards[i];
}

// The result adds up in drawn, so a second call on the same object returns both draws together.
const OrderedMap<int, int>& BoxDraw::Cards(int count) {
    for (int slot = 0; slot < count; ++slot) GetCardGacha(NextRarity());
    return drawn;
}

CardRarity BoxDraw::NextRarity() {
    for (auto rarity = BoxItemData::kRarities.rbegin(); rarity != BoxItemData::kRarities.rend(); ++rarity) {
        if (box.Guarantee(*rarity) > 0) return *rarity;
    }
    return RandomRarity();
}

CardRarity BoxDraw::RandomRarity() const {
    // Caps that have run out can leave every rate at 0, and then there is nothing to weigh.
    if (box.commonRate + box.unCommonRate + box.rareRate + box.legendaryRate <= 0) return CardRarity::Common;
    return CardRarity(sharedRandom().weighted(BoxItemData::kRarities,
                                              [this](CardRarity rarity) { return box.Rate(rarity); }));
}

void BoxDraw::GetCardGacha(CardRarity rarity) {
    Shared<ConfigCardRecord> card;
    if (lifetime) {
        card = FixedCard(rarity);
        CountAgainstCaps(rarity);
    }
    // Without this the same guaranteed rarity would come up for every slot.
    if (box.Guarantee(rarity) > 0) --box.Guarantee(rarity);
    if (!card) card = ConfigCard::GetRandomCardRecordByRarity(rarity, unlocked);
    AddTotalCardGacha(card->ID);
}

Shared<ConfigCardRecord> BoxDraw::FixedCard(CardRarity rarity) const {
    const auto row =
        Tables().configBoxGachaGuarantee()->GetRecordByCardCount(lifetime->cards[std::size_t(rarity)] + 1);
    if (!row) return nullptr;
    const std::array ids = {row->commonCardId, row->unCommonCardId, row->rareCardId, row->legendaryCardId};
    return Tables().ConfigCard()->GetConfigById(ids[std::size_t(rarity)]);
}

/// A cap of 0, as all boxes have it, holds back only legendary cards: chance gives none after the first.
void BoxDraw::CountAgainstCaps(CardRarity rarity) {
    constexpr int kNoCap = -1;
    if (rarity == CardRarity::Legendary && box.legendaryMax == kNoCap) return;
    ++lifetime->cards[std::size_t(rarity)];
    // A cap of 2 goes to 1 and then to 0, which ends the random draws of this rarity. A cap of 0
    // goes to -1 and reads as no cap from then on.
    if (rarity == CardRarity::Uncommon && box.uncommonMax != kNoCap && --box.uncommonMax == 0)
        box.unCommonRate = 0;
    if (rarity == CardRarity::Rare && box.rareMax != kNoCap && --box.rareMax == 0) box.rareRate = 0;
    if (rarity == CardRarity::Legendary && --box.legendaryMax <= 0) box.legendaryRate = 0;
}

}  // namespace QProject
