/*
 * Fills the button of one category and passes its clicks on to the shop's view, which does the
 * scrolling. Init keeps the data with the view in it and starts in the default colour. A click
 * doesn't change the colour; that is left to whoever calls SetSelectedColor.
 */
#include "meta/shop/layout/ShopBankButtonCategory.h"

#include <utility>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shop/ShopBankView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"

namespace QProject {

void ShopBankButtonCategory::Init(ShopBankButtonCategoryData data) {
    buttonCategoryData = std::move(data);
    img_Icon->setSprite(GUIManager::GetSpriteBase(buttonCategoryData.iconName));
    WriteName();
    SetSelectedColor(false);
}

/// The language may have changed, and so may the server's mind.
void ShopBankButtonCategory::enabled() {
    // The view comes in with Init, so without it there is neither a name to write nor a category
    // to ask about.
    if (!buttonCategoryData.shopBankView) return;
    WriteName();
    // This only switches the button off. A category that is shown again needs its button activated
    // from elsewhere.
    if (ShopBankView::IsHidden(buttonCategoryType())) object().setActive(false);
}

void ShopBankButtonCategory::WriteName() {
    txt_ButtonCategoryName->setText(toUpper(QUtil::GetString(buttonCategoryData.idCategoryName)));
}

void ShopBankButtonCategory::SetSelectedColor(bool isSelected) {
    img_Icon->color = txt_ButtonCategoryName->color = isSelected ? selectedColor : defaultColor;
}

void ShopBankButtonCategory::OnClickCategory() {
    constexpr float kSeconds = 0.25f;
    buttonCategoryData.shopBankView->JumpToCategory(buttonCategoryType(), kSeconds);
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

DESCRIBE(ShopBankButtonCategory, Component) {
    FIELDS(img_Icon, txt_ButtonCategoryName, defaultColor, selectedColor, selectedContainer, RedNoti);
    OPERATIONS(OnClickCategory);
}

}  // namespace QProject
