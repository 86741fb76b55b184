/*
 * Shows one pack of gold or cash in the shop and sells it. The unit of the price decides the way:
 * a pack priced in gold is exchanged on the spot after a question, while any other goes to
 * PaymentController::Buy and is granted there. Init has to run first, since the banner, the shown
 * amount and both ways of buying read the data it copies.
 */
#include "meta/shop/ShopBankItemCashGold.h"

#include "core/definitions/EffectID.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/TradeOptions.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/QMessageBox.h"
#include "ui/shells/QuickBuyShells.h"

namespace QProject {

namespace {
constexpr int kTextConfirm = 3005;
constexpr int kTextExchange = 3008;
constexpr std::string_view kForGold = "GOLD";
}  // namespace

void ShopBankItemCashGold::created() {
    btnBuy_Primary->clicked.add(this, &ShopBankItemCashGold::OnClickBuy);
}

/// Cash packs grow with the player's progress.
int ShopBankItemCashGold::ShownValue() const {
    if (data.categoryType == ShopBankCategoryType::GOLD) return data.itemValue;
    // Label and Exchange both take the amount from here, so the cash handed out follows the same
    // scaling and rounding as the number on the card.
    return int(FloatExtensions::RoundToK(FloatExtensions::ScaleByProgress(float(data.itemValue))));
}

void ShopBankItemCashGold::Init(const ShopBankItemData& itemData) {
    data = itemData;
    txt_ItemValue->setText(QUtil::FormatNumberWithComma(ShownValue()));
    const bool isForGold = data.priceUnit == kForGold;
    // The icon is for gold only, as a price in real money has its currency in the text.
    img_PriceIcon->object().setActive(isForGold);
    if (isForGold) img_PriceIcon->setSprite(GUIManager::GetSpriteBase("Icon_Gold1"));
    txt_Price->setText(isForGold ? FloatExtensions::ConvertNumericOutBattle(data.price)
                                 : PaymentController::GetLocalizedPricing(data.sku, data.price));
}

void ShopBankItemCashGold::SetupBanner() {
    go_Banner->setActive(!data.bannerDesc.empty());
    txt_Banner_Value->setText(ResourceStringController::GetLocalizedString(data.bannerDesc, ""));
    img_IconItem->setSprite(GUIManager::GetSpriteBase(data.itemImage));
}

// --- Buying -----------------------------------------------------------------------------------------------

void ShopBankItemCashGold::OnClickBuy() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (data.priceUnit == kForGold) {
        AskExchange();
    } else {
        // Only the position is captured, not the card, so the reward can be shown even if the card
        // is gone when the store answers.
        PaymentController::Buy(
            data.sku, [from = object().position()] { RewardReceivedManager::ShowLastPurchaseReward(from); });
    }
}

void ShopBankItemCashGold::AskExchange() {
    QMessageBox::Show(
        QMessageType::Question, QUtil::GetString(kTextConfirm), QUtil::GetString(kTextExchange),
        [card = Handle<ShopBankItemCashGold>(this)] {
            QMessageBox::Hide();
            // The card may have been destroyed while the question was open; then nothing is
            // exchanged.
            if (card) card->Exchange();
        },
        QMessageBox::Hide);
}

/// Gold for cash. Without enough gold the player is offered some instead.
void ShopBankItemCashGold::Exchange() {
    const Handle<QSystem> system = QSystem::instance();
    // The price is booked as a negative amount, and the result comes back through
    // isSpentGoldSuccess. It must be read before the cash is added, or a player without enough
    // gold would get it for nothing.
    system->AddPayMoney(-int(data.price), TradeFeature::ShopIAP);
    if (!system->features.isSpentGoldSuccess) return;
    const int cash = ShownValue();
    system->AddGameMoney(cash, TradeFeature::ShopIAP);
    // Saved after both bookings, so that the save holds the spent gold together with the cash.
    system->SaveGameLocal();
    // The price is taken from the label, so the message repeats what the player saw on the card.
    Popup_QuickBuyResourceView::TellBought(data.sku, txt_Price->text(), cash);
}

DESCRIBE(ShopBankItemCashGold, Component) {
    FIELDS(txt_ItemValue, txt_Price, txt_Banner_Value, img_IconItem, img_PriceIcon, go_Banner,
           btnBuy_Primary);
}

}  // namespace QProject
