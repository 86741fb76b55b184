#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

struct ItemConfig;
struct SkinForSaleRecord;

/// A skin in the older skin shop: its price, or why it can't be bought now.
class BankSkinSellPack : public Component {
public:
    // Set in the template.
    Handle<Image> pic;
    Handle<SceneObject> waitfordownload, noconnection;  ///< in place of the picture
    Handle<Label> skinname, skininfo, status;
    Handle<SceneObject> pricegroup, goldIcon, saleoff, saleoff_banner;
    Handle<Label> price, oldprice, saleoff_percent;
    bool popsIn = false;  ///< as in the newer bank

    void Init(const Shared<SkinForSaleRecord>& record);
    void Refresh() { InitStatus(); }
    void OnItemClick();

    void frame() override;

private:
    enum class Picture { There, OnItsWay, Failed };

    void CheckForSkinDownload();
    void ShowPicture(Picture state, const Handle<Sprite>& sprite = nullptr);
    void InitStatus();
    void ShowPrice();
    void ShowTimeLeft(const char* caption);
    void ShowPopupBuySkin();
    void ShowPopupBuyGun(const Shared<ItemConfig>& gun);
    void BuySkin();

    Shared<SkinForSaleRecord> skin;
    Picture picture = Picture::There;
    float timercheckdownload = 0;  ///< real seconds until the picture is asked for again; 0: not at all
};

/// In the newer bank, with another template.
using BankSkinSellPackCtrl = BankSkinSellPack;

}  // namespace QProject
