/*
 * Gives the box data its reflection and a few helpers that reach the separate fields of each
 * rarity by its number.
 */
#include "meta/gifts/BoxItemData.h"

#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(BoxEarnLocation, SHOP, RAIDBOSS, EVENTSHORTTIME, PASS, SPINNER, COMBOCARDBOX, SPINMACHINE,
              EST_LUCKYWHEEL, ELO_LUCKYWHEEL, ELO_STEPUPPURCHASE, ELO_WHEELOFFORTUNE, ELO_EXCHANGESPIN,
              ELO_GACHABOX);

DESCRIBE(BoxItemData) {
    FIELDS(boxType, boxPrice, boxId, boxImage, totalCard, guaranteeCommon, guaranteeUncommon, guaranteeRare,
           guaranteeLegendary, commonMax, uncommonMax, rareMax, legendaryMax);
    FIELDS(commonRate, unCommonRate, rareRate, legendaryRate, realPrice, boxName, backGroundImage,
           boxEarnLocation, boxAmount, dicGuarantee, owedAs);
}

// Meant for one call per box: the totals are multiplied in place while boxAmount is overwritten. A
// total of 10 becomes 30 for three boxes, and a further call with 2 would make it 60 with a
// boxAmount of 2.
void BoxItemData::MultipleBox(int amount) {
    boxAmount = amount;
    for (int* count : {&totalCard, &commonMax, &uncommonMax, &rareMax, &legendaryMax}) *count *= amount;
}

CardRarity BoxItemData::GetCardRarity() const {
    for (const auto& [rarity, count] : dicGuarantee) {
        if (count > 0) return rarity;
    }
    return CardRarity::Common;
}

// Writing through this reference does not touch dicGuarantee, so code that fills a box sets both.
// A rarity outside 0 to 3 makes at() throw.
int& BoxItemData::Guarantee(CardRarity rarity) {
    return *std::array{&guaranteeCommon, &guaranteeUncommon, &guaranteeRare, &guaranteeLegendary}.at(
        std::size_t(rarity));
}

float BoxItemData::Rate(CardRarity rarity) const {
    return std::array{commonRate, unCommonRate, rareRate, legendaryRate}.at(std::size_t(rarity));
}

bool BoxItemData::IsFreeKind() const {
    return boxType == BoxType::LOOT || boxType == BoxType::UPPER;
}

}  // namespace QProject
