#pragma once

#include "config/shop/ShopBankCategoryType.h"
#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;
class ShopBankView;

struct ShopBankButtonCategoryData {
    ShopBankCategoryType categoryType = ShopBankCategoryType::NONE;
    int idCategoryName = 0;  ///< text number
    std::string iconName;
    Handle<ShopBankView> shopBankView;
};

/// A button in the shop's bar; it scrolls to its category.
class ShopBankButtonCategory : public Component {
public:
    // Set in the template.
    Handle<Image> img_Icon;
    Handle<Label> txt_ButtonCategoryName;
    Color defaultColor, selectedColor;
    Handle<SceneObject> selectedContainer;  ///< takes the shop's marker
    Handle<NotificationDot> RedNoti;        ///< may be none

    void Init(ShopBankButtonCategoryData data);
    ShopBankCategoryType buttonCategoryType() const { return buttonCategoryData.categoryType; }
    void SetSelectedColor(bool isSelected);
    void OnClickCategory();

    void enabled() override;

private:
    void WriteName();

    ShopBankButtonCategoryData buttonCategoryData;
};

}  // namespace QProject
