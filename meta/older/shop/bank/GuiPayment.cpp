/*
 * Runs the bank window with its two tabs, gold and cash. The first ShowPayment builds the rows and
 * goods, and later ones reuse them; each then picks the tab, begins a visit and renews the badges
 * of the skin and drone shops. OnCloseClick ends the visit and only switches the window off, so it
 * can be shown again. While the window exists it also listens for scene loads, which close it
 * outside the map.
 */
#include "meta/older/shop/bank/GuiPayment.h"

#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/EffectID.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/bank/GuiPaymentItem.h"
#include "meta/older/shop/bank/RecommendedPacks.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

Handle<GuiPayment> GuiPayment::Instance() {
    // Closing leaves the window inactive, so a search among active objects alone would miss it.
    return world().first<GuiPayment>(Include::Inactive);
}

void GuiPayment::created() {
    LoadingManager::LoadingSceneStart().add(this, &GuiPayment::LoadingSceneStart);
}
void GuiPayment::destroyed() {
    // Has to match the add in created: otherwise the signal would go on calling a window that is
    // gone.
    LoadingManager::LoadingSceneStart().remove(this, &GuiPayment::LoadingSceneStart);
}
void GuiPayment::LoadingSceneStart() {
    // Without the check of isShown, each load would end a visit that had not begun.
    if (isShown && QSystem::instance()->state.curSceneID != SceneID::Map) OnCloseClick();
}

void GuiPayment::ShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters) {
    object().setActive(true);
    GuiManager::TrackShowPopup(*this);
    // Must come before ReadyShowPayment, which goes through rows to renew their marks.
    if (!isInitialised) {
        isInitialised = true;
        rows = BuildBasicPacks(packs);
        recommended->InitRecommendPack();
        ShowGoods(gold, ShopBankCategoryType::GOLD);
        ShowGoods(cash, ShopBankCategoryType::CASH);
    }
    const bool isForGold = type == BankShopTab::Pack || type == BankShopTab::PayMoney;
    // Pack and PayMoney pass as they are, and any other type becomes GameMoney. An Extra type with
    // its item therefore has an effect only when ReadyShowPayment is called directly.
    ReadyShowPayment(isForGold ? type : BankShopTab::GameMoney, parameters);
    isShown = true;
    visit.Begin();
    ShowBadge(lbNewSkinShop, SkinShopNews());
    ShowBadge(lbNotiDrone, DroneShopNews());
}

void GuiPayment::ReadyShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters) {
    constexpr int kUnknown = 5;
    // Returns before anything is changed, so the marks and the open tab stay as they were.
    if (int(type) == kUnknown || type > BankShopTab::Diamond) return;
    const int* item = Wrenkit::UI::ParameterAs<int>(parameters, 0);
    if (type == BankShopTab::Extra && item) visit.idItemBuy = *item;
    // Runs for every type, not only Extra, so an item wanted earlier in the visit keeps its mark.
    for (const auto& row : rows) row->RefreshOverYellow(visit.idItemBuy);
    ShowTab(type == BankShopTab::GameMoney ? TabIndex::Cash : TabIndex::Gold);
}

void GuiPayment::ShowTab(TabIndex tab) {
    curTagIndex = tab;
    const bool isCash = tab == TabIndex::Cash;
    gold->setActive(!isCash);
    cash->setActive(isCash);
    // The button of the open tab is switched off and the other one on, so only a change of tab can
    // be clicked.
    goldTab->interactable = isCash;
    cashTab->interactable = !isCash;
}

void GuiPayment::TagGoldClick_PlaySound() {
    SoundManager::PlayAudio2D(EffectID::N_Select_Tab_InShop);
    TagGoldClick();
}
void GuiPayment::TagCashClick_PlaySound() {
    SoundManager::PlayAudio2D(EffectID::N_Select_Tab_InShop);
    TagCashClick();
}
void GuiPayment::TagSkinClick() {
    ++User().numofvisitskinshop;
    // Cleared outright, while the drone badge is worked out again from its news.
    ShowBadge(lbNewSkinShop, "");
    TagGoldClick();
}
void GuiPayment::TagDroneClick() {
    // The visit is made before the news is asked for, so that the badge can take it into account.
    VisitDroneShop();
    ShowBadge(lbNotiDrone, DroneShopNews());
    TagGoldClick();
}

void GuiPayment::OnCloseClick() {
    visit.End();
    // Cleared so that a scene load after this doesn't close the window a second time.
    isShown = false;
    object().setActive(false);
}

DESCRIBE(GuiPayment, Component) {
    FIELDS(packs, gold, cash, recommended, goldTab, cashTab, lbNewSkinShop, lbNotiDrone);
    OPERATIONS(TagGoldClick_PlaySound, TagCashClick_PlaySound, TagSkinClick, TagDroneClick, OnCloseClick);
}

}  // namespace QProject
