#pragma once

#include <array>

#include "core/Game.h"

namespace QProject {

enum class BoxType : std::int32_t;
enum class CardRarity : std::int32_t;

/// Where a box came from. Only those of the shop and of combo packs raise the player's box level.
enum class BoxEarnLocation : std::int32_t {
    SHOP = 1,
    RAIDBOSS,
    EVENTSHORTTIME,
    PASS,
    SPINNER,
    COMBOCARDBOX,
    SPINMACHINE,
    EST_LUCKYWHEEL,
    ELO_LUCKYWHEEL,
    ELO_STEPUPPURCHASE,
    ELO_WHEELOFFORTUNE,
    ELO_EXCHANGESPIN,
    ELO_GACHABOX
};

/// A box of cards that is shown or opened.
struct BoxItemData {
    BoxType boxType{};
    float boxPrice = 0;  ///< in gold
    int boxId = 0;       ///< 0: it has no row in the table
    std::string boxImage;
    int totalCard = 0;
    // By rarity: cards that are certain, the most that can be drawn, and the weights of the draw.
    int guaranteeCommon = 0, guaranteeUncommon = 0, guaranteeRare = 0, guaranteeLegendary = 0;
    int commonMax = 0, uncommonMax = 0, rareMax = 0, legendaryMax = 0;
    float commonRate = 0, unCommonRate = 0, rareRate = 0, legendaryRate = 0;
    float realPrice = 0;  ///< below 0: not for gold
    std::string boxName, backGroundImage;
    BoxEarnLocation boxEarnLocation = BoxEarnLocation::SHOP;
    int boxAmount = 1;                         ///< boxes that it stands for
    OrderedMap<CardRarity, int> dicGuarantee;  ///< certain cards, from common to legendary
    int owedAs = 0;                            ///< its number among the OwedBoxes; 0: it is none of them

    static constexpr std::array kRarities = {CardRarity(0), CardRarity(1), CardRarity(2),
                                             CardRarity(3)};  ///< that cards have

    /// Makes it stand for so many boxes. The certain cards stay those of one.
    void MultipleBox(int amount);
    CardRarity GetCardRarity() const;  ///< the first of which a card is certain; else common
    int& Guarantee(CardRarity rarity);
    float Rate(CardRarity rarity) const;
    bool IsFreeKind() const;  ///< the shop gives it for free or for an ad
};

}  // namespace QProject
