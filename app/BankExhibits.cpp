/*
 * Offers the shop's pages and widgets as exhibits, each a name with a function that opens it and
 * one that closes it. An opener first writes the player and fund data that the page needs, then
 * shows the view and returns the scene object to look at. The closer takes the view away and
 * resets that data, so that the next exhibit doesn't inherit it. The state is global, so an
 * exhibit has to be closed before another is opened.
 */
#include "app/BankExhibits.h"

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/PriceType.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/PopupGrowthFund.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankCashGoldPromotion.h"
#include "meta/shop/cells/ShopBankItemCashGold.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "meta/shop/cells/ShopBankItemOffer.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

// Shared by the opener that creates the sheet and the closer that finds it again by this name.
constexpr const char* kBankSheet = "BankSheet";

// Progress is set before the view is shown, and the category is selected after it. What is
// returned is the parent of the view's own object, so the exhibit includes what surrounds the
// view.
Handle<SceneObject> openBank(ShopBankCategoryType category) {
    constexpr int kMissionWithCards = 26;
    User().battleCompleted.Init({1, kMissionWithCards});
    User().HighestMissionWonId() = kMissionWithCards;
    GrowthFundSystem::isShowPopUp_GrowthFund = true;
    GUIManager::ShowView("Screen_ShopBankView");
    ShopBankView::select_ShopBankType() = category;
    return ShopBankView::Instance()->object().parent();
}

// Undoes what any of the openers that use it may have set, including the free cash that only one
// of them gives. The values go back to empty and zero, not to what they were before.
void closeBank() {
    GrowthFundSystem::ResetData();
    User().battleCompleted.Init({});
    User().HighestMissionWonId() = 0;
    User().freeCashShopbankCount = 0;
    GUIManager::BackHandle(ViewLayerType::Main);
}

/// Bought; one reward is claimed and two are due.
Handle<SceneObject> openBoughtFund() {
    GrowthFundSystem::ForceBuy();
    GrowthFundSystem::lst_claim_id_growthfund.Set({1});
    // Purchase, claim and due rewards are all in place before the bank opens, so the page is first
    // shown with them.
    for (const int mission : {10, 15}) GrowthFundSystem::ForceCanClaimReward(mission);
    return openBank(ShopBankCategoryType::GROWTH);
}

// The end is counted from the current server time, so that the time left is the same on whatever
// day this runs: 41.5 hours are 1 day, 17 hours and 30 minutes.
void letFundRunOut() {
    constexpr double kHours = 41.5;
    GrowthFundSystem::growthFund_ExpireTime = ServerConfigManager::Now().addHours(kHours).ticks();
}

Handle<SceneObject> openFundLastChance() {
    letFundRunOut();
    GUIManager::ShowView("Popup_GrowthFundView");
    return world().first<PopupGrowthFund>()->object().parent();
}

// Closes through the popup's own handler, so the popup must still be in the world. The fund is
// reset afterwards, which also removes the expiry time set for it.
void closeFundLastChance() {
    world().first<PopupGrowthFund>()->OnClickClosePopUp();
    GrowthFundSystem::ResetData();
}

// Builds a sheet of its own with copies of single cells, because these are to be seen outside the
// shop's screen. No view is opened, so closing means destroying the sheet.
Handle<SceneObject> openBankWidgets() {
    const Handle<SceneObject> sheet = create(kBankSheet);
    sheet->add<Canvas>()->order = 700;  // over the map
    const Handle<Image> back = create("Back", sheet)->add<Image>();
    back->shape = "screen";
    back->box().stretch();
    // Loads a cell by its short name, copies it into the sheet and places it relative to the
    // middle: "OfferCell" becomes "UI/Screen_ShopBank/OfferCell". The name is taken by value
    // because the path is inserted into it.
    const auto put = [&](std::string name, Vector2 place) {
        const auto made = world().copy(load<SceneObject>(name.insert(0, "UI/Screen_ShopBank/")), sheet);
        made->box()->setAnchor(Anchor::Middle, place);
        return made;
    };
    const auto pack = Tables().configShopBankGoldItem()->GetConfigByIndex(1);
    ShopBankItemData gold(*pack, ShopBankCategoryType::GOLD);
    const auto cell = put("CashGoldCell", {-500, 0})->component<ShopBankItemCashGold>();
    cell->Init(gold);
    cell->SetupBanner();
    cell->_cashGoldPromotion->Init(PriceType::PriceTypePay, ShopBankItemCashGold::OfferType::FirtPurchase);

    // The same data is now filled over for the second cell. What isn't named here still comes from
    // the pack at index 1.
    gold.title = "Supplies";
    gold.desc = "For the long night";
    gold.itemImage = "pack_gold_2;Consumable_Grenade";
    gold.itemReward = "Icon_Money0";
    gold.itemRewardAmount = "5000";
    gold.itemFormatId = 1;
    put("OfferCell", {0, 0})->component<ShopBankItemOffer>()->Init(gold);
    return sheet;
}

}  // namespace

std::vector<WidgetExhibit> bankExhibits() {
    using enum ShopBankCategoryType;
    // This page gets a running fund time too, set before the bank opens; closeBank() resets it
    // with the other fund data.
    const auto exchange = [] {
        letFundRunOut();
        return openBank(EXCHANGE);
    };
    const auto cash = [] {
        User().freeCashShopbankCount = 1;
        return openBank(CASH);
    };
    // The five pages of the bank share one closer. The popup and the sheet aren't opened through
    // openBank() and bring their own.
    return {{"BankCash", cash, closeBank},
            {"BankExchange", exchange, closeBank},
            {"BankFund", openBoughtFund, closeBank},
            {"BankItems", [] { return openBank(BOOST); }, closeBank},
            {"BankBoxes", [] { return openBank(BOX); }, closeBank},
            {"BankFundLastChance", openFundLastChance, closeFundLastChance},
            {"BankWidgets", openBankWidgets, [] { destroy(world().find(kBankSheet)); }}};
}
