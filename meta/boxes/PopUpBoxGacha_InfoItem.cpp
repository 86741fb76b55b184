/*
 * Compares one kind of box at two levels by generating its contents for each, showing both and
 * answering whether they differ. A caller can hand that answer to ShowChangeBox to hide a row with
 * nothing new.
 */
#include "meta/boxes/PopUpBoxGacha_InfoItem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

bool PopUpBoxGacha_InfoItem::SetInfo(BoxType boxType, int lowerLevel, int higherLevel) {
    // The kind needs a record in ConfigBoxDetail, because its id and picture drive all that
    // follows.
    const auto row = Tables().ConfigBoxDetail()->GetRecordByBoxType(boxType);
    const auto before = BoxGachaManager::GenerateNewBoxData(row->id, BoxEarnLocation::SHOP, lowerLevel);
    const auto after = BoxGachaManager::GenerateNewBoxData(row->id, BoxEarnLocation::SHOP, higherLevel);
    imgBox->setSprite(CardSystemController::GetSpriteRGBA(row->boxImage));
    lower->Show(*before, lowerLevel);
    higher->Show(*after, higherLevel);
    const auto differs = [&](CardRarity rarity) {
        return before->Guarantee(rarity) != after->Guarantee(rarity);
    };
    // Equal totals are not enough: two levels with 10 cards each still differ if one guarantees 2
    // of a rarity and the other 3.
    return BoxGachaManager::CalculateTotalCard(row->id, lowerLevel) !=
               BoxGachaManager::CalculateTotalCard(row->id, higherLevel) ||
           std::ranges::any_of(BoxItemData::kRarities, differs);
}

void PopUpBoxGacha_InfoItem::ShowChangeBox(bool isBoxChange) {
    object().setActive(isBoxChange);
}

DESCRIBE(PopUpBoxGacha_InfoItem, Component) {
    FIELDS(imgBox, lower, higher);
}

}  // namespace QProject
