#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/dialogs/GuiController.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ItemConfig;

/// Puts one gun on sale for an hour. A gun that is sold for real money is offered for a trial instead.
class SaleUI : public Component {
public:
    // Set in the template.
    Handle<Label> titleLabel, namegun, remainTime, price, percent, priceOld;
    Handle<Image> iconGun;
    Handle<SceneObject> goBanrollSale;
    Handle<SceneObject> DisBuyGO;  ///< covers the buttons once the sale is over
    Handle<SceneObject> iconGameMoneyOld, iconPayMoneyOld, iconDiamondMoneyOld;
    Handle<SceneObject> btnTry, btnShop;

    void ShowSale(int id, bool trialbtn);  ///< nothing for the gun that is on sale already

    void BtnCloseSlick();
    void BtnShopClick();
    void BtnTryClick();

    void enabled() override;
    void frame() override;

private:
    void OfferTrial();
    void OfferSale(const ItemConfig& gun);
};

/// Shown with the gun's id, and whether it can be tried.
class SaleUIController : public GuiController {
public:
    Handle<SaleUI> saleUI;

    static Handle<SaleUIController> Instance();  ///< made when it is first asked for

    SaleUIController() { PrefabName = "Older/Offers/GunSale"; }
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
};

}  // namespace QProject
