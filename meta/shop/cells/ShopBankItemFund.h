#pragma once

#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

class ShopBankItemFundContent;

/// Sells the growth fund, and lists its rewards.
class ShopBankItemFund : public ShopBankItem {
public:
    // Set in the template.
    Handle<SceneObject> itemContent, transformContent;  ///< template of a reward, and their parent
    Handle<SceneObject> go_BtnBuy, go_BtnPurchased, go_ExpireTime;
    Handle<Label> txt_Time;

    List<Handle<ShopBankItemFundContent>> lst_ShopBankItemFundContent;

    void Init(const std::optional<ShopBankItemData>& data) override;
    void Setup();
    void OnClickBuy() override;

    void enabled() override;
    void frame() override;

private:
    void WriteTexts();
};

}  // namespace QProject
