/*
 * Shows what a card box holds: its guaranteed cards by rarity, its picture, its name and the total
 * number of cards. `Refresh` has the box data generated and passes them to `ShowBox`, which keeps
 * its rows from call to call and adds copies of the template when they run short.
 */
#include "ui/widgets/tooltips/GachaBoxToolTip.h"

#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/ItemCardInfo.h"

namespace QProject {

void GachaBoxToolTip::Refresh(int boxId, std::optional<bool> inEvent) {
    // Only an explicit false means the main missions; true and no value both take the general way.
    const bool isOfMainMissions = inEvent && !*inEvent;
    const auto box = isOfMainMissions
                         ? BoxGachaManager::GenerateNewBoxDataMainMission(boxId, BoxEarnLocation::SHOP)
                         : BoxGachaManager::GenerateNewBoxData(boxId, BoxEarnLocation::SHOP);
    // Without box data the tooltip keeps what it showed before.
    if (box) ShowBox(*box, BoxGachaManager::CalculateTotalCard(boxId, 0, inEvent));
}

void GachaBoxToolTip::ShowBox(const BoxItemData& box, int totalCards) {
    int shown = 0;
    for (const auto& [rarity, count] : box.dicGuarantee) {
        if (shown == lst_ItemCardInfo.size()) {
            const auto row = world().copy(cardInfoTemplate->object(), groupCardContain_Trans);
            lst_ItemCardInfo.add(row->component<ItemCardInfo>());
        }
        const Handle<ItemCardInfo>& row = lst_ItemCardInfo[shown++];
        // An entry with count 0 takes up a row but hides it: counts of 3, 0 and 1 use three rows,
        // the middle one switched off.
        row->object().setActive(count > 0);
        if (count > 0) row->Init(rarity, count);
    }
    for (int i = shown; i < lst_ItemCardInfo.size(); ++i) lst_ItemCardInfo[i]->object().setActive(false);
    img_boxIcon->setSprite(CardSystemController::GetSpriteRGBA(box.boxImage));
    txt_TotalCardAmount->setText("x" + std::to_string(totalCards));
    txt_BoxName->setText(toUpper(ResourceStringController::GetLocalizedString(box.boxName, box.boxName)));
}

DESCRIBE(GachaBoxToolTip, ToolTipFormat) {
    FIELDS(txt_BoxName, img_boxIcon, cardInfoTemplate, groupCardContain_Trans, txt_TotalCardAmount);
}

}  // namespace QProject
