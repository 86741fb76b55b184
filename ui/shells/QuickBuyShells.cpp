/*
 * Sells battle items for gold, and packs of cash or gold to those who have too little. In
 * QuickBuyView, InitUI has the subclass describe the item through FindGoods, and a click on buy
 * leads over Confirm to Purchase, which takes the gold, grants the item and saves. When gold is
 * short, Popup_QuickBuyResourceView opens with Confirm as its done action, so the sale goes on
 * where it stopped. That popup reads its parameters, chooses packs, draws a card for each, and
 * closes through BuyDone once one of them is bought.
 */
#include "ui/shells/QuickBuyShells.h"

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "battle/items/BoostItemUI.h"
#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "core/GameDirector.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/BuyQuestion.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/PauseGameUI.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/shop/cells/ShopBankItemCashGold.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using Wrenkit::UI::ParameterAs;
using Next = std::function<void()>;

namespace {

constexpr int kTextConfirm = 3005;
constexpr int kTextNotEnough = 5000024;
// Goes into bannerDesc as it stands; unlike the other texts it isn't looked up here.
constexpr const char* kTextBestValue = "5000025";

// A missing action comes back as an empty function, so it must be tested before it is called.
Next ActionIn(const Wrenkit::UI::Parameters& parameters, int index) {
    const Next* action = ParameterAs<Next>(parameters, index);
    return action ? *action : Next();
}

}  // namespace

// --- Battle items -----------------------------------------------------------------------------------------

void QuickBuyView::InitUI() {
    BaseView::InitUI();
    const int* type = ParameterAs<int>(GetData(), 0);
    // With no kind given, or none found in the table, goods.row stays empty. The labels are then
    // left alone and StartView closes the popup.
    goods = type ? FindGoods(*type) : Goods();
    if (!goods.row) return;
    icon->setSprite(GUIManager::GetSpriteRGBA(goods.row->icon));
    bname->setText(QUtil::GetString(goods.row->nameId));
    des->setText(QUtil::GetString(goods.row->desId));
    num->setText(format("+{0}", goods.row->quantity));
    cost->setText(toText(goods.row->cost));
}

void QuickBuyView::StartView() {
    BaseView::StartView();
    if (!goods.row) OnCloseClick();
}

void QuickBuyView::OnBuyClick() {
    const int price = goods.row->cost;
    // A balance equal to the price is enough. Nothing is paid yet; that waits for the answer to
    // the question.
    if (QSystem::instance()->userData.payMoney >= price) return Confirm();
    if (!EventShortTimeController::IsInSpecialSpace()) {
        BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypePay);
    }
    // The handle is tested when the action runs, since this popup may be gone by then; a bare this
    // would dangle.
    const Next confirm = [popup = Handle<QuickBuyView>(this)] {
        if (popup) popup->Confirm();
    };
    // The order must match ReadParameters. The price is the full one, not the missing part,
    // because ChoosePacks subtracts the balance itself. The empty last action means that closing
    // the popup without buying does nothing further.
    GUIManager::ShowView("Popup_QuickBuyResourceView",
                         With(enumName(goods.place), ItemType::GOLD, price, confirm, Next()));
}

void QuickBuyView::Confirm() {
    QMessageBox::Content question;
    question.type = QMessageType::Question;
    question.title = QUtil::GetString(kTextConfirm);
    question.caption = BuyQuestion(QUtil::GetString(goods.row->nameId), goods.row->quantity, goods.row->cost,
                                   PriceType::PriceTypePay);
    // The question is hidden first. Purchase can lead back to Confirm, and hiding afterwards would
    // take away the new question.
    question.yes = [popup = Handle<QuickBuyView>(this)] {
        QMessageBox::Hide();
        if (popup) popup->Purchase();
    };
    question.no = QMessageBox::Hide;
    question.showCloseBtn = false;
    QMessageBox::Show(question);
}

/// Whoever can't pay any more gets nothing, and is offered the missing gold.
void QuickBuyView::Purchase() {
    const Handle<QSystem> system = QSystem::instance();
    const int price = goods.row->cost;
    // A free item skips the payment, and with it the check of the payment's result.
    if (price > 0) {
        TradeOptions options;
        options.itemId = goods.name;
        options.contentIdLevel = system->userData.GunLevel();
        // Brings the question back after gold was bought, so the player confirms again before
        // anything is taken.
        options.afterBuyResource = [popup = Handle<QuickBuyView>(this)] {
            if (popup) popup->Confirm();
        };
        system->money.AddPayMoney(-price, goods.place, options);
        // The result lies in shared feature state, so it is read right after the payment, before
        // another trade can change it. Leaving here keeps the popup open with nothing granted.
        if (!system->features.isSpentGoldSuccess) return;
    }
    // The order matters: the save comes after payment and grant, so it holds both. The interrupted
    // action runs before the close, because closing the consumable popup resumes the battle.
    goods.grant();
    system->SaveGameLocal();
    if (goods.afterwards) goods.afterwards();
    OnCloseClick();
}

QuickBuyView::Goods Popup_QuickBuyBoostView::FindGoods(int type) {
    const auto boost = BoostType(type);
    const auto* button = ParameterAs<Handle<BoostItemUI>>(GetData(), 1);
    // Holds its own copy of the handle and tests it when it runs, as the button may be missing
    // from the parameters or gone by then.
    const auto select = [button = button ? *button : nullptr] {
        if (!button) return;
        // The stock has just grown, so the button is refreshed before it is clicked for the
        // player.
        button->Refresh();
        button->OnClick_UseBoost();
    };
    const auto table = ConfigManager::instance().ConfigShopBankBoostItem();
    Goods found;
    found.row = table->GetConfigByType(boost);
    found.place = TradeFeature::BuyBoost;
    found.name = enumName(boost);
    // The row is captured as a shared pointer, which keeps it alive as long as the action. The
    // gold is booked under BuyBoost, the item itself under InBattle.
    found.grant = [boost, row = found.row] {
        BattleItemManager::UpdateBoostQuantity(boost, row->quantity, TradeFeature::InBattle);
    };
    found.afterwards = select;
    return found;
}

QuickBuyView::Goods Popup_QuickBuyConsumableView::FindGoods(int type) {
    const auto consumable = ConsumableType(type);
    const auto table = ConfigManager::instance().ConfigShopBankConsumableItem();
    Goods found;
    found.row = table->GetConfigByType(consumable);
    found.place = TradeFeature::BuyConsumable;
    found.name = enumName(consumable);
    found.grant = [consumable, row = found.row] {
        BattleItemManager::UpdateConsumableQuantity(consumable, row->quantity, TradeFeature::InBattle);
    };
    // Here the second parameter is an action, while the boost popup expects a button in that
    // place.
    found.afterwards = ActionIn(GetData(), 1);
    return found;
}

/// It was never in the queue of popups, so it ends none of them.
void Popup_QuickBuyBoostView::OnCloseClick() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void Popup_QuickBuyConsumableView::OnCloseClick() {
    BaseView::OnCloseClick();
    // Runs after a purchase, after a close without one, and when there was nothing to sell, so the
    // battle isn't left waiting.
    PauseGameUI::ResumeGameSystem();
}

// --- Cash and gold ----------------------------------------------------------------------------------------

void Popup_QuickBuyResourceView::InitUI() {
    BaseView::InitUI();
    // Must come first: the title and FindPacks use the type and price read here, and ShowPacks
    // needs the packs found.
    ReadParameters();
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(WeaponShopUIAction::CheckDisableTutorialHand));
    title->setText(format(QUtil::GetString(kTextNotEnough), enumName(itemType)));
    FindPacks();
    ShowPacks();
}

void Popup_QuickBuyResourceView::StartView() {
    BaseView::StartView();
    // This is the popup's own OnCloseClick, so with no pack to offer cancelAction runs as if the
    // player had closed it.
    if (finalPacks.empty()) OnCloseClick();
}

void Popup_QuickBuyResourceView::ReadParameters() {
    const auto& parameters = GetData();
    const auto* place = ParameterAs<std::string>(parameters, 0);
    const auto* type = ParameterAs<ItemType>(parameters, 1);
    const int* price = ParameterAs<int>(parameters, 2);
    placement = place ? *place : std::string();
    // NONE has no packs, so an opening without a type ends in StartView.
    itemType = type ? *type : ItemType::NONE;
    itemPrice = price ? *price : 0;
    doneAction = ActionIn(parameters, 3);
    cancelAction = ActionIn(parameters, 4);
}

void Popup_QuickBuyResourceView::FindPacks() {
    // Cleared before the early returns, or packs from an earlier opening would stay on offer.
    finalPacks.clear();
    const bool isCash = itemType == ItemType::CASH;
    if (!isCash && itemType != ItemType::GOLD) return;
    ConfigManager& tables = ConfigManager::instance();
    const auto packs = isCash ? tables.configShopBankCashItem() : tables.configShopBankGoldItem();
    if (!packs) return;
    UserData& player = QSystem::instance()->userData;
    float multiplier = 1;
    if (isCash) {
        const auto progression = tables.ConfigShopBankCashProgression();
        // Only cash grows with the player's progress; for gold the factor stays 1.
        multiplier = progression->GetConfigById(player.battleCompleted.Max(), false)->Multiplier;
    }
    List<Candidate> candidates;
    for (const Pack& pack : packs->list_ConfigShopbankGoldCashItemRecord) {
        // BuyDone recognises a pack by its sku, so those without one are left out. The scaled
        // amount is cut to a whole number: 333 with a factor of 1.5 gives 499.
        if (!pack->sku.empty()) candidates.add({pack, std::int64_t(float(pack->itemValue) * multiplier)});
    }
    finalPacks = ChoosePacks(candidates, isCash ? player.GameMoney() : player.payMoney, itemPrice);
}

// Take amounts of 100, 500, 1200 and 5000 and a price of 700. With a balance of 300 the missing
// 400 is covered by 500, the whole price by 1200, and the largest is 5000, which makes three
// cards. With a balance of 0 the first two are both 1200, so the next larger one, 5000, takes the
// second place; being the largest too, it is added once, which makes two cards.
List<Popup_QuickBuyResourceView::Pack> Popup_QuickBuyResourceView::ChoosePacks(List<Candidate> candidates,
                                                                               std::int64_t balance,
                                                                               int price) {
    if (candidates.empty()) return {};
    // Sorting makes the first match in firstFrom the smallest one; being stable, it keeps the
    // table's order among equal amounts. The pointers taken below stay valid because the list
    // doesn't change after this.
    std::ranges::stable_sort(candidates, {}, &Candidate::amount);
    const auto firstFrom = [&](std::int64_t amount) {
        return candidates.find([amount](const Candidate& one) { return one.amount >= amount; });
    };
    // Zero or negative when the balance already covers the price; the smallest pack is then found.
    const Candidate* together = firstFrom(price - balance);
    const Candidate* alone = firstFrom(price);
    const Candidate* largest = &candidates.last();
    // One failed search is enough. With a price of 9000 and a balance of 6000, a pack of 5000
    // would cover the rest, but none covers 9000 alone, so only the largest is offered.
    if (!together || !alone) return {largest->pack};

    List<Pack> chosen;
    const auto choose = [&chosen](const Candidate* one) {
        if (one && !chosen.contains(one->pack)) chosen.add(one->pack);
    };
    choose(together);
    // Nothing larger may exist; the search then gives null, which choose skips.
    choose(together == alone ? firstFrom(alone->amount + 1) : alone);
    choose(largest);
    return chosen;
}

// Cards of an earlier opening go first. The loop ends only because destroy takes the child out of
// its parent at once.
void Popup_QuickBuyResourceView::ShowPacks() {
    while (packContainer->object().childCount() > 0) destroy(packContainer->object().child(0));
    const auto category =
        itemType == ItemType::CASH ? ShopBankCategoryType::CASH : ShopBankCategoryType::GOLD;
    // The most units for the price win: 1200 for 10 beats 500 for 5, at 120 against 100. The cash
    // factor can be left out, as it is the same for each pack. With no packs this is the end
    // iterator, which is read only inside the loop.
    const auto best = std::ranges::max_element(
        finalPacks, {}, [](const Pack& pack) { return float(pack->itemValue) / float(pack->price); });
    for (int i = 0; i < finalPacks.size(); ++i) {
        ShopBankItemData data(*finalPacks[i], category);
        data.itemFormatId = 2;
        data.backGroundImage = "BG_GRAY_SHORT";
        data.bannerDesc = finalPacks[i] == *best ? kTextBestValue : "";
        data.itemStatus = ShopBankItemStatus::NORMAL;
        // Only the first card carries the offer header, so it alone gets offerRoot.
        data.showOfferHeader = i == 0;
        if (i == 0) data.offerParrent = offerRoot;
        const auto card =
            world().copy(shopBank_ItemCashGold, packContainer->object())->component<ShopBankItemCashGold>();
        card->Init(data);
        card->SetupBanner();
    }

    constexpr float kNarrow = 0.85f;  // for one or two cards
    Box& panel = *packContainer->object().parent()->box();
    // Measured once, with 0 meaning not yet. Measuring at each opening would shrink the panel
    // again and again: 800, 680, 578.
    if (fullWidth == 0) fullWidth = panel.width();
    panel.setWidth(finalPacks.size() <= 2 ? fullWidth * kNarrow : fullWidth);
}

void Popup_QuickBuyResourceView::TellBought(const std::string& sku, const std::string& localPrice,
                                            int amount) {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    const auto open = views ? views->GetView("Popup_QuickBuyResourceView", ViewLayerType::Topmost) : nullptr;
    const auto popup = open ? open->object().component<Popup_QuickBuyResourceView>() : nullptr;
    if (popup) popup->BuyDone(sku, localPrice, amount);
}

void Popup_QuickBuyResourceView::BuyDone(const std::string& sku, const std::string& skuLocalPrice,
                                         int resourceQuantity) {
    const int index = finalPacks.findIndex([&](const Pack& pack) { return pack->sku == sku; });
    // A pack that isn't offered here leaves the popup open and its actions unused.
    if (index < 0) return;
    // The card's position is reported counting from 1.
    AppsflyerEventTracking::TrackEventPurchaseResourceSuggest(
        {itemPrice, sku, skuLocalPrice, toText(finalPacks[index]->price), resourceQuantity, index + 1,
         finalPacks.size(), placement});
    // Copied first, since closing may destroy this popup along with its members. The base class's
    // close is called on purpose: the popup's own would run cancelAction after a successful
    // purchase.
    const Next done = doneAction;
    BaseView::OnCloseClick();
    if (done) done();
}

void Popup_QuickBuyResourceView::OnCloseClick() {
    // Copied before the close for the same reason as in BuyDone.
    const Next cancel = cancelAction;
    BaseView::OnCloseClick();
    if (cancel) cancel();
}

DESCRIBE(QuickBuyView, BaseView) {
    FIELDS(icon, bname, des, num, cost);
    OPERATIONS(OnBuyClick);
}
DESCRIBE(Popup_QuickBuyBoostView, QuickBuyView) {}
DESCRIBE(Popup_QuickBuyConsumableView, QuickBuyView) {}
DESCRIBE(Popup_QuickBuyResourceView, BaseView) {
    FIELDS(title, offerRoot, packContainer, shopBank_ItemCashGold);
}

}  // namespace QProject
