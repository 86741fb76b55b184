/*
 * Runs a bank with tabs as a view, and answers purchase events even while it is closed. Opening
 * leads from PreRender through ShowPayment and ReadyShowPayment to ShowTab, and RefreshShowTag
 * then shows the page, fills it and renews the highlight and the badges. The lists of pages,
 * contents and tabs are indexed by the numbers of TabIndex, so their order in the template must
 * match it. OnCloseClick ends the visit that ShowPayment began.
 */
#include "meta/older/shop/bank/PaymentView.h"

#include "config/shop/ShopBankCategoryType.h"
#include "core/GameDirector.h"
#include "core/loading/LoadingManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/bank/GuiPaymentItem.h"
#include "meta/older/shop/bank/RecommendedPacks.h"
#include "meta/older/shop/skins/BankSkinUI.h"

namespace QProject {

void PaymentView::created() {
    View::created();
    GameDirector::Events().AddEventHandler<&PaymentView::Dispatch2>(this);
    LoadingManager::LoadingSceneStart().add(this, &PaymentView::LoadingSceneStart);
    // The number is captured by value, so each button keeps its own tab.
    for (int i = 0; i < Tabs.size(); ++i) Tabs[i]->clicked.add(this, [this, i] { ClickTab(TabIndex(i)); });
}

// Both registrations hold a pointer to this view, so they must go before it does.
void PaymentView::destroyed() {
    LoadingManager::LoadingSceneStart().remove(this, &PaymentView::LoadingSceneStart);
    GameDirector::Events().RemoveEventHandler<&PaymentView::Dispatch2>(this);
}

/// The player leaves the map with the bank open.
void PaymentView::LoadingSceneStart() {
    if (isOpen && QSystem::instance()->state.curSceneID != SceneID::Map) OnCloseClick();
}

void PaymentView::Dispatch2(const PaymentViewActionEvent& event) {
    switch (event.ActionType) {
        case PaymentAction::BuyItemInGame:
            if (event.Data) AskToBuyInGame(*event.Data);
            break;
        case PaymentAction::InitBoostPack:
            Fill(TabIndex::Extra);
            break;
        default:
            // Any other action has the recommended cards made anew, after a short delay.
            StartInitRecommendPackWithDelay();
    }
}

// --- Coming and going -------------------------------------------------------------------------------------

void PaymentView::PreRender() {
    // A view that is already open is only refreshed, so no second visit begins.
    if (isOpen) return RefreshShowTag();
    const auto* tab = Wrenkit::UI::ParameterAs<BankShopTab>(GetData(), 0);
    const int* item = Wrenkit::UI::ParameterAs<int>(GetData(), 1);
    // The item comes second here but is passed on alone, because ReadyShowPayment looks for it in
    // first place.
    ShowPayment(tab ? *tab : BankShopTab::Pack, item ? Wrenkit::UI::With(int(*item)) : Wrenkit::UI::With());
}

void PaymentView::ShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters) {
    isOpen = true;
    object().setActive(true);
    if (!isInitialised) {
        isInitialised = true;
        // Built before the first tab is shown, as RefreshShowTag goes through these rows.
        rows = BuildBasicPacks(posShowItem[int(TabIndex::Pack)]);
    }
    ReadyShowPayment(type, parameters);
    visit.Begin();
}

void PaymentView::ReadyShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters) {
    constexpr int kUnknown = 5;
    // The number is cast to a TabIndex below, where 5 is the skins page, which BankShopTab does
    // not offer.
    if (int(type) < 0 || int(type) == kUnknown || type > BankShopTab::Diamond) return;
    const int* item = Wrenkit::UI::ParameterAs<int>(parameters, 0);
    if (type == BankShopTab::Extra && item && parameters->size() == 1) visit.idItemBuy = *item;
    ShowTab(TabIndex(type));
}

void PaymentView::ShowExtra(int id) {
    visit.idItemBuy = id;
    ShowTab(TabIndex::Extra);
}

void PaymentView::Hide() {
    View::Hide();
    if (isOpen) OnCloseClick();
}

void PaymentView::OnCloseClick() {
    // Cleared before End, which saves and sends events, so that Hide or LoadingSceneStart cannot
    // end the same visit again.
    isOpen = false;
    visit.End();
}

// --- Its pages --------------------------------------------------------------------------------------------

void PaymentView::ClickTab(TabIndex tab) {
    // Counted before the tab is shown, so the badges already use the new number: the fourth click
    // makes it 4, and "New" is gone.
    if (tab == TabIndex::Skin) ++User().numofvisitskinshop;
    if (tab == TabIndex::Drone) VisitDroneShop();
    ShowTab(tab);
    // Must follow ShowTab, which sets this badge again; with a count of 3 it would still say
    // "New".
    if (tab == TabIndex::Skin) ShowBadge(lbNewSkinShop, "");
}

void PaymentView::ShowTab(TabIndex tab) {
    curTagIndex = tab;
    RefreshShowTag();
}

void PaymentView::RefreshShowTag() {
    const int shown = int(curTagIndex);
    for (int i = 0; i < goInven.size(); ++i) goInven[i]->setActive(i == shown);
    for (int i = 0; i < Tabs.size(); ++i) Tabs[i]->interactable = i != shown;
    // The page has to be filled before ShowHighlight, which looks for the item among its children.
    Fill(curTagIndex);
    for (const auto& row : rows) row->RefreshOverYellow(visit.idItemBuy);
    ShowHighlight();
    UpdateLabelSkinShopStatus();
}

void PaymentView::Fill(TabIndex tab) {
    const Handle<SceneObject> page = posShowItem[int(tab)];
    switch (tab) {
        case TabIndex::Pack:
            InitRecommendPack();
            QSystem::instance()->features.showNotiForPromoPack = false;
            return QSystem::instance()->properties.CallCheckPromoNotification();
        case TabIndex::Gold:
            return ShowGoods(page, ShopBankCategoryType::GOLD);
        case TabIndex::Cash:
            return ShowGoods(page, ShopBankCategoryType::CASH);
        case TabIndex::Item:
            return ShowGoods(page, ShopBankCategoryType::CONSUMABLE);
        case TabIndex::Extra:
            return ShowGoods(page, ShopBankCategoryType::BOOST);
        case TabIndex::Skin:
            return bankskin->Init();
        case TabIndex::Diamond:  // no longer in use: what gold buys stands there
            return ShowGoods(page, ShopBankCategoryType::EXCHANGE);
        default:
            return;
    }
}

/// Boosts are numbered from 10 on.
void PaymentView::ShowHighlight() {
    constexpr int kFirstBoost = 10;
    // Hidden first, so the early return below leaves no frame from an earlier item.
    goOverYellow->setActive(false);
    const Handle<SceneObject> page = posShowItem[int(TabIndex::Extra)];
    // Item 12 is the child at place 2, so the page must list the boosts by number without gaps.
    // With no item, 0 gives -10 and nothing is framed.
    const int place = visit.idItemBuy - kFirstBoost;
    if (curTagIndex != TabIndex::Extra || place < 0 || place >= page->childCount()) return;
    after(this, frames(2), [this, item = page->child(place)] {  // the page is laid out by then
        if (!item || !item->isActive()) return;
        goOverYellow->setActive(true);
        goOverYellow->setPosition(item->position());
    });
}

void PaymentView::UpdateLabelSkinShopStatus() {
    const std::string news = SkinShopNews();
    // The sale badge is pointless while the skins page is open; "New" is not held back here.
    const bool isKnown = news == "Sale Off" && curTagIndex == TabIndex::Skin;
    ShowBadge(lbNewSkinShop, isKnown ? "" : news);
    ShowBadge(lbNotiDrone, DroneShopNews());
}

// --- Recommended packs ------------------------------------------------------------------------------------

void PaymentView::StartInitRecommendPackWithDelay() {
    constexpr float kDelay = 0.5f;
    // Several events share one rebuild: with one at 0 and another at 0.3 seconds, the cards are
    // made once, at 0.5.
    if (reinitRecommendPack) return;
    reinitRecommendPack = true;
    after(this, seconds(kDelay), [this] { InitRecommendPack(); });
}

void PaymentView::InitRecommendPack() {
    // Cleared on each rebuild, including the one from opening the first tab, so that later events
    // can schedule another.
    reinitRecommendPack = false;
    recommended->InitRecommendPack();
}

DESCRIBE(PaymentView, View) {
    FIELDS(goInven, posShowItem, Tabs, lbNewSkinShop, lbNotiDrone, goOverYellow, recommended, bankskin);
    OPERATIONS(OnCloseClick);
}

}  // namespace QProject
