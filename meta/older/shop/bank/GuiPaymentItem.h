#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct PackConfig;

/// A basic pack in an older bank.
class GuiPaymentItem : public Component {
public:
    enum class PaymentBoughtStatus : std::int32_t { None, SoldOut, InUse };

    // Set in the template.
    Handle<Label> lbPrice, lbAmount, lbSpecNote;
    Handle<Image> icon;
    Handle<SceneObject> spYellow;                ///< frames the item that the player came for
    Handle<SceneObject> iconGoldEx, iconCashEx;  ///< of a price in the game's own money
    Handle<Label> tooltip1, tooltip2;            ///< the usual amount, the usual price
    Handle<SceneObject> linePrice1;              ///< crosses out the former
    Handle<SceneObject> bonusGO;
    Handle<Label> lbNameBonus, lbBonus;
    Handle<Label> TimeSaleOff;

    static bool IsForSale(const PackConfig& pack);

    void SetUp(const Shared<PackConfig>& pack);
    void CheckSoldOut();
    void RefreshOverYellow(int item);
    void OnClick();

    void frame() override;

private:
    enum PaymentType : std::int32_t { kPlain, kLimited, kDaily };

    void ShowBonus();
    void ShowPrice();
    void ShowUsualValue();
    void ShowNote();
    void CheckSaleOffNoReload();
    bool IsSaleOffNoreload() const;
    float Price() const;
    void BuyForMoney();
    void Buy(int price);

    Shared<PackConfig> config;
    PaymentBoughtStatus boughtStatus = PaymentBoughtStatus::None;
};

}  // namespace QProject
