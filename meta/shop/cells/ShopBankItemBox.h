#pragma once

#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

class NotificationDot;
struct BoxItemData;

/// A box of cards for gold, or the place of the free boxes and those for ads. It only opens the box's popup,
/// which takes the price.
class ShopBankItemBox : public ShopBankItem {
public:
    // Set in the template.
    Handle<SceneObject> go_GroupBoxPrice, go_GroupBoxFree, go_GroupBoxAds, go_NoServerTime;
    Handle<Label> txt_TotalCardValue, txt_BoxFree, txt_BoxAds, txt_CountDownFree, txt_CountDownAds,
        txt_Ads_limit;
    Handle<Image> img_IconItem_withEffect;
    Handle<NotificationDot> RedNoti;

    Shared<BoxItemData> boxData;

    void Init(const std::optional<ShopBankItemData>& data) override;
    void CheckItemBox() override;
    void OnClickBuy() override;

    void frame() override;

private:
    void ShowFreeSlot();

    bool isFreeSlot = false;
    int shownFreeBoxes = 0;
    float nextTick = 0;  ///< real time at which the countdowns are written again
};

}  // namespace QProject
