#pragma once

#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

/// The shop's boxes of cards, below the player's box level.
class ShopBankBoxContent : public Component {
public:
    // Set in the template.
    Handle<Label> txt_Level, txt_EXP_Value;
    Handle<Image> img_Progress_Value, img_BG;
    Handle<SceneObject> shopbankItemBox_Prefab, shopBankItem_BoxParent;

    List<Handle<ShopBankItem>> Init();  ///< makes the cells; the first one holds the free boxes
    void SetupInfo();
    void OnClickShowBoxLevelInfo();
};

}  // namespace QProject
