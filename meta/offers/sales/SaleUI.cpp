/*
 * Puts one gun on sale and keeps the offer on screen. ShowSale writes the gun's id and the end of
 * the sale into the player's data, then fills the dialog with either a reduced price or a trial.
 * From then on frame() compares the stored end with the current time, and the shop button reads
 * the stored id, so neither depends on a copy in the dialog. SaleUIController creates the dialog
 * and hands its parameters on; its Init has to succeed before Show, because Init sets saleUI.
 */
#include "meta/offers/sales/SaleUI.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponSaleIAP.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/layout/ManualScale.h"

namespace QProject {

void SaleUI::enabled() {
    // The controls shrink to 80% in width and height only when ManualScale exists and is switched
    // on; otherwise they keep the template's size.
    const Handle<ManualScale>& shape = GuiManager::Instance()->manualScale;
    if (shape && shape->isScale) object().findDeep("AllControl")->setLocalScale({0.8f, 0.8f, 1});
}

void SaleUI::ShowSale(int id, bool trialbtn) {
    // Showing the same gun again must not restart its hour, so this returns before the end time is
    // written.
    if (id == User().idGunSale) return;
    QSystem& system = *QSystem::instance();
    // The end is an absolute second on the same count that frame() reads. With a length of 3600, a
    // sale begun at 10000 ends at 13600.
    User().timeSaleEnd = QUtil::GetNumberOfSecondsFromMilestone() + DataPlayerDefault::Default_SaleInSeconds;
    system.properties.SetIdGunSale(id);
    system.SaveGameLocal();  // the hour also counts for who starts the game anew
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(id);
    if (!gun) return;
    object().setActiveOfAll(true);
    GUIManager::LoadSpriteGunOrSkin(iconGun, gun->picName);
    namegun->setText(QUtil::GetString(gun->idName));
    Tables().configWeaponSaleIAP()->IsGunSaleByDollars(gun->picName) ? OfferTrial() : OfferSale(*gun);
    // OfferTrial and OfferSale only move this button. Whether it is seen depends on the caller's
    // flag alone, for both kinds of offer.
    btnTry->setActive(trialbtn);
    GuiManager::TrackShowPopup(*this);
}

void SaleUI::OfferTrial() {
    titleLabel->setText("GUN TRIAL");
    for (const Handle<SceneObject>& part : {goBanrollSale, iconGameMoneyOld->parent(), btnShop})
        part->setActive(false);
    // Only OfferSale writes these labels, so here they would show the template's text or an
    // earlier gun's prices.
    for (const Handle<Label>& text : {price, priceOld, percent}) text->object().setActive(false);
    btnTry->setLocalPosition({222, 0, 0});
}

void SaleUI::OfferSale(const ItemConfig& gun) {
    titleLabel->setText("Sale");
    price->setText(std::to_string(gun.priceSale));
    // The unlock price type picks the icon beside the old price: game money or pay money, one of
    // the two. The diamond icon stays off in either case.
    const bool isForCash = gun.priceTypeUnlock == int(PriceType::PriceTypeGame);
    iconGameMoneyOld->setActive(isForCash);
    iconPayMoneyOld->setActive(!isForCash);
    iconDiamondMoneyOld->setActive(false);
    priceOld->setText(std::to_string(gun.priceUnlock));
    // Multiplying before dividing keeps the integer result from dropping to 0: from 2000 to 1500
    // gives 500 * 100 / 2000 = 25. Fractions are cut off, and an unlock price of 0 gives 0 instead
    // of a division by zero.
    const int saved = gun.priceUnlock > 0 ? (gun.priceUnlock - gun.priceSale) * 100 / gun.priceUnlock : 0;
    percent->setText(format("SALE {0}%", saved));
    btnTry->setLocalPosition({-283, -100, 0});
}

void SaleUI::frame() {
    // At exactly 0 the sale still counts as running; the text and the cover over the buttons both
    // change at -1.
    const int left = int(User().timeSaleEnd - QUtil::GetNumberOfSecondsFromMilestone());
    remainTime->setText(left < 0 ? "Time Out."
                                 : "[00FF00]Remaining Time " + QUtil::TimeToString(left, "00 : 00"));
    DisBuyGO->setActiveOfAll(left < 0);
}

// --- Buttons ----------------------------------------------------------------------------------------------

void SaleUI::BtnCloseSlick() {
    object().setActiveOfAll(false);
    PopupController::Instance()->Pop(0.5f);
}

void SaleUI::BtnShopClick() {
    // The gun comes from the player's data, since the dialog doesn't remember which one it shows.
    GuiManager::ShowWeaponShop(User().idGunSale);
    BtnCloseSlick();
}

void SaleUI::BtnTryClick() {
    QSystem::instance()->SetMissiontype(MissionType::Trial);
    BtnCloseSlick();
}

DESCRIBE(SaleUI, Component) {
    FIELDS(titleLabel, namegun, remainTime, price, percent, priceOld, iconGun, goBanrollSale, DisBuyGO,
           iconGameMoneyOld, iconPayMoneyOld, iconDiamondMoneyOld, btnTry, btnShop);
    OPERATIONS(BtnCloseSlick, BtnShopClick, BtnTryClick);
}

// --- Its controller ---------------------------------------------------------------------------------------

Handle<SaleUIController> SaleUIController::Instance() {
    // The holder survives scene changes, so this search finds the same controller again and no
    // second one is made.
    if (const auto made = world().first<SaleUIController>()) return made;
    const Handle<SceneObject> holder = world().create("GunSale");
    world().keepAcrossScenes(*holder);
    return holder->add<SaleUIController>();
}

Handle<SceneObject> SaleUIController::Init() {
    // When the base class reports failure, guiObject is left alone and saleUI stays unset.
    if (!GuiController::Init()) return nullptr;
    saleUI = guiObject->component<SaleUI>();
    GuiManager::Instance()->panelsOverMap.add(guiObject);
    return guiObject;
}

void SaleUIController::Show(const Parameters& parameters) {
    const int* gun = Wrenkit::UI::ParameterAs<int>(parameters, 0);
    const bool* hasTrial = Wrenkit::UI::ParameterAs<bool>(parameters, 1);
    // Without a gun id the dialog keeps its contents, and a missing trial flag counts as false.
    // The base class shows the dialog in either case, also when ShowSale returned early.
    if (gun) saleUI->ShowSale(*gun, hasTrial && *hasTrial);
    GuiController::Show(parameters);
}

DESCRIBE(SaleUIController, GuiController) {}

}  // namespace QProject
