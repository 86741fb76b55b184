#pragma once

#include <array>

#include "config/cards/ConfigCard.h"
#include "core/Game.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// Draws the cards of one box: the certain ones from the rarest down, then the others by the box's rates. It
/// gives and stores nothing.
class BoxDraw {
public:
    /// Cards that the player has ever drawn in the normal game, by rarity. Certain ones of them are fixed.
    struct Lifetime {
        std::array<int, BoxItemData::kRarities.size()> cards{};
        static Lifetime Load();
        void Store() const;
    };

    /// Without a lifetime, as in the short-time event, no card is fixed and no rarity runs out.
    BoxDraw(BoxItemData box, const ConfigCard::RowList& unlocked, Lifetime* lifetime)
        : box(std::move(box)), unlocked(unlocked), lifetime(lifetime) {}

    const OrderedMap<int, int>& Cards(int count);  ///< how many of each card, in the order of their coming

private:
    CardRarity NextRarity();
    CardRarity RandomRarity() const;
    void GetCardGacha(CardRarity rarity);
    Shared<ConfigCardRecord> FixedCard(CardRarity rarity) const;
    void CountAgainstCaps(CardRarity rarity);
    void AddTotalCardGacha(int cardId) { drawn.set(cardId, drawn.get(cardId) + 1); }

    BoxItemData box;  ///< what is still in it
    const ConfigCard::RowList& unlocked;
    Lifetime* lifetime;
    OrderedMap<int, int> drawn;
};

}  // namespace QProject
