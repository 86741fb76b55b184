/*
 * Fills the shop's box section: a row of cells made from the box table, and above them the
 * player's box level with its progress bar. Init builds the cells and hands them back to the
 * caller, while SetupInfo only reads the current level and experience, so it can be called again
 * whenever those change. The two share no state beyond the handles set in the template.
 */
#include "meta/shop/cells/ShopBankBoxContent.h"

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemBox.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

// Each call copies a new set of cells under the parent, as earlier ones are neither remembered nor
// removed here. The cells have only had their own Init; the box itself is filled in by
// CheckItemBox, which is not called here.
List<Handle<ShopBankItem>> ShopBankBoxContent::Init() {
    List<Handle<ShopBankItem>> cells;
    for (const auto& row : Tables().configShopBankBoxItem()->records) {
        const auto cell =
            world().copy(shopbankItemBox_Prefab, shopBankItem_BoxParent)->component<ShopBankItemBox>();
        cell->Init(ShopBankItemData(*row, ShopBankCategoryType::BOX));
        // The list is empty only during the first row, because the cell is added at the end of the
        // loop. So just the first cell shows the dot and gets its notifier.
        cell->RedNoti->object().setActive(cells.empty());
        if (cells.empty()) cell->RedNoti->SetNotiContext<FreeBoxNotifier>();
        cells.add(cell);
    }
    return cells;
}

void ShopBankBoxContent::SetupInfo() {
    constexpr int kTextLevel = 102207;
    const int level = BoxGachaManager::PlayerGachaLevel();
    const int experience = BoxGachaManager::PlayerGacha_CurrentEXP(),
              needed = BoxGachaManager::GetNextLevelEXP(level);
    if (const auto back = CardSystemController::GetSpriteRGBA("Box_Exp_BG")) img_BG->setSprite(back);
    txt_Level->setText(format("{0} {1}", QUtil::GetString(kTextLevel), level));
    txt_EXP_Value->setText(format("{0}/{1}", experience, needed));
    // 30 of 120 gives 0.25. The casts prevent whole-number division, and a need of 0 shows a full
    // bar instead of dividing by zero.
    img_Progress_Value->setFillAmount(needed > 0 ? float(experience) / float(needed) : 1);
}

void ShopBankBoxContent::OnClickShowBoxLevelInfo() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_BoxGacha_InfoNextLevelView");
}

DESCRIBE(ShopBankBoxContent, Component) {
    FIELDS(txt_Level, txt_EXP_Value, img_Progress_Value, img_BG, shopbankItemBox_Prefab,
           shopBankItem_BoxParent);
    OPERATIONS(OnClickShowBoxLevelInfo);
}

}  // namespace QProject
