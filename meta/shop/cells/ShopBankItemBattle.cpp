/*
 * Sells battle items for gold. The base class runs the whole sale, and its two derived classes
 * supply only the owned count, the grant and the names for analytics. A click compares the price
 * with the player's gold and asks for confirmation; a yes leads to Purchase, which pays, grants,
 * saves and rewrites the owned count, in that order.
 */
#include "meta/shop/cells/ShopBankItemBattle.h"

#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/BuyQuestion.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// The base goes first, since everything below reads itemData, including ShowOwned, whose count is
// looked up by the row's id.
void ShopBankItemBattle::Init(const std::optional<ShopBankItemData>& data) {
    ShopBankItem::Init(data);
    img_IconItem->setSprite(GUIManager::GetSpriteRGBA(itemData.itemImage));
    txt_Title->setText(itemData.title);
    txt_Desc->setText(itemData.desc);
    txt_ItemValue->setText(format("+{0}", itemData.itemValue));
    txt_Price->setText(toText(itemData.price));
    ShowOwned();
}

void ShopBankItemBattle::ShowOwned() {
    constexpr int kTextOwned = 5000028;
    txt_Owner->setText(format(QUtil::GetString(kTextOwned), Owned()));
}

void ShopBankItemBattle::OnClickBuy() {
    constexpr int kTextConfirm = 3005;
    ShopBankItem::OnClickBuy();
    // Gold equal to the price is enough. With less, the player is taken to the gold packs and no
    // question is asked.
    if (itemData.price > float(User().payMoney)) return ShopBankView::JumpToGold();
    QMessageBox::Content question;
    question.type = QMessageType::Question;
    question.title = QUtil::GetString(kTextConfirm);
    question.caption =
        BuyQuestion(itemData.title, itemData.itemValue, itemData.price, PriceType::PriceTypePay);
    // The question may outlive the cell, so it holds a handle and tests it instead of keeping a
    // bare pointer. The box closes either way.
    question.yes = [cell = Handle<ShopBankItemBattle>(this)] {
        QMessageBox::Hide();
        if (cell) cell->Purchase();
    };
    question.no = QMessageBox::Hide;
    question.showCloseBtn = false;
    QMessageBox::Show(question);
}

/// The gold first: it may be gone since the question was asked.
void ShopBankItemBattle::Purchase() {
    QSystem& system = *QSystem::instance();
    // A price of 0 skips both the payment and its check, so a free row is granted at once.
    if (const int price = toInt(itemData.price); price > 0) {
        system.money.AddPayMoney(-price, Place(),
                                 {.itemId = ItemName(), .contentIdLevel = User().GunLevel()});
        // The flag is shared by the whole game, so it is read right after the payment it has to
        // speak for. A failed payment ends here, with nothing granted or tracked.
        if (!system.features.isSpentGoldSuccess) return;
    }
    // Granting comes before saving, so that the save is made with both the payment and the items
    // in place.
    Grant();
    system.SaveGameLocal();
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    ShowOwned();
}

// --- Boosts ---

int ShopBankItemBoost::Owned() const {
    // The row's id is cast straight to the enum, so the ids in the table must equal the values of
    // BoostType.
    return BattleItemManager::GetBoostQuantity(BoostType(itemData.id));
}
void ShopBankItemBoost::Grant() const {
    BattleItemManager::UpdateBoostQuantity(BoostType(itemData.id), itemData.itemValue, TradeFeature::Shop,
                                           true);
}
std::string ShopBankItemBoost::ItemName() const {
    return enumName(BoostType(itemData.id));
}
// The payment is booked under this feature, while Grant books the items under Shop.
TradeFeature ShopBankItemBoost::Place() const {
    return TradeFeature::BuyBoost;
}

// --- Consumables ---

int ShopBankItemConsumable::Owned() const {
    // Here the id is read as a ConsumableType, so the same number means another item than it does
    // in the boost cell.
    return BattleItemManager::GetConsumableQuantity(ConsumableType(itemData.id));
}
void ShopBankItemConsumable::Grant() const {
    BattleItemManager::UpdateConsumableQuantity(ConsumableType(itemData.id), itemData.itemValue,
                                                TradeFeature::Shop, true);
}
std::string ShopBankItemConsumable::ItemName() const {
    return enumName(ConsumableType(itemData.id));
}
TradeFeature ShopBankItemConsumable::Place() const {
    return TradeFeature::BuyConsumable;
}

DESCRIBE(ShopBankItemBattle, ShopBankItem) {
    FIELDS(txt_Owner);
}
DESCRIBE(ShopBankItemBoost, ShopBankItemBattle) {}
DESCRIBE(ShopBankItemConsumable, ShopBankItemBattle) {}

}  // namespace QProject
