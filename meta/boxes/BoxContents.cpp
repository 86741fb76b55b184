/*
 * Fills the view of a box from its data and level, packing the guaranteed cards into the first
 * slots and hiding the rest.
 */
#include "meta/boxes/BoxContents.h"

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

void BoxContents::Show(const BoxItemData& box, int level) {
    txtTotalCard->setText(format("x{0}", BoxGachaManager::CalculateTotalCard(box.boxId, level)));
    if (txtEXP) txtEXP->setText(format("EXP +{0}", BoxGachaManager::GetBoxEXP(box.boxId, level)));
    int used = 0;
    for (const auto& [rarity, amount] : box.dicGuarantee) {
        // Amounts of 0, 2 and 1 fill slots 0 and 1. The list must have a slot for each amount of
        // at least 1.
        if (amount >= 1) lst_ItemCardInfo[used++]->Init(rarity, amount);
    }
    groupGuarantee->setActive(used > 0);
    for (int i = 0; i < lst_ItemCardInfo.size(); ++i) lst_ItemCardInfo[i]->object().setActive(i < used);
}

DESCRIBE(BoxContents, Component) {
    FIELDS(txtTotalCard, txtEXP, groupGuarantee, lst_ItemCardInfo);
}

}  // namespace QProject
