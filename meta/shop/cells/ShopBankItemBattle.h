#pragma once

#include "meta/shop/cells/ShopBankItem.h"

namespace QProject {

enum class TradeFeature : std::int32_t;

/// A few of one thing for battles, for gold. The data's `id` says which.
class ShopBankItemBattle : public ShopBankItem {
public:
    Handle<Label> txt_Owner;  ///< set in the template

    void Init(const std::optional<ShopBankItemData>& data) override;
    void OnClickBuy() override;

private:
    virtual int Owned() const = 0;
    virtual void Grant() const = 0;
    // For analytics.
    virtual std::string ItemName() const = 0;
    virtual TradeFeature Place() const = 0;

    void ShowOwned();
    void Purchase();
};

class ShopBankItemBoost : public ShopBankItemBattle {
    int Owned() const override;
    void Grant() const override;
    std::string ItemName() const override;
    TradeFeature Place() const override;
};

class ShopBankItemConsumable : public ShopBankItemBattle {
    int Owned() const override;
    void Grant() const override;
    std::string ItemName() const override;
    TradeFeature Place() const override;
};

}  // namespace QProject
