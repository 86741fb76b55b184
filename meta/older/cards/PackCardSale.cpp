// How an older pack is bought, and how its time ends.

#include <algorithm>

#include "config/offers/ConfigRecommend.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/OlderProducts.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/cards/PackGoods.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/offers/sales/BoostSaleUI.h"
#include "meta/older/shop/dealer/DiamondDealerActionEvent.h"
#include "meta/shop/PaymentViewActionEvent.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- Its end ----------------------------------------------------------------------------------------------

void PackCard::frame() {
    // 0 means there is no countdown. The same test keeps Expire from running again once the time
    // has dropped to 0 or below.
    if (backupLifeTime <= 0) return;
    backupLifeTime -= clock().realDeltaTime();
    lifeTimeText->setText(QUtil::TimeToString(int(backupLifeTime), "00 : 00"));
    if (backupLifeTime <= 0) Expire();
}

void PackCard::Expire() {
    constexpr int kBoostPack = -11;
    const auto tell = [](const char* action) {
        GameDirector::Events().HandleEvent(PaymentViewActionEvent(Query::Create(action)));
    };
    // The card is hidden and the server's flag or the cash pack's history is reset before any
    // event goes out, so whoever handles the event finds the ended offer already withdrawn.
    object().setActive(false);
    if (crtType == TYPE::SPECIALOFFERSFORM2)
        ServerConfigManager::Offers().hasSpecialOfferForm2FromServer = false;
    if (crtType == TYPE::SPEICAL_CASH) QSystem::ResetHistorySpecialCashPack();
    if (crtType == TYPE::SPECIALOFFERS) ServerConfigManager::Offers().hasSpecialOfferFromServer = false;
    if (purchaseIdOfBtn == kBoostPack) tell("InitBoostPack");
    // The packs are asked to be set up anew only while the bank is open.
    if (QSystem::instance()->subMapState() == SubMapState::MAP_STATE_BANK)
        tell(crtType == TYPE::SPEICAL_CASH ? "StartInitCashPackWithDelay"
                                           : "StartInitRecommendPackWithDelay");
}

// --- Its button -------------------------------------------------------------------------------------------

void PackCard::Tell(const std::string& why) const {
    constexpr int kTextNotice = 5178;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), why, QMessageBox::Hide);
}

void PackCard::BtnBuyPack() {
    // The reason in lockstr goes before the pack's state. An Unlock pack passes all three checks
    // and goes on to be handed out or bought.
    if (!lockstr.empty()) return Tell(lockstr);
    if (state.packState == PackState::Claimed) return Tell("You've already claimed this pack");
    if (state.packState == PackState::Lock) return Tell("Get the previous pack to get extra bonus for free");
    if (purchaseIdOfBtn == kNoPrice) return;
    // Has to be caught before the sign is tested below, or -2 would be treated as a pack sold for
    // gold.
    if (purchaseIdOfBtn == kFreeGift) {
        // The event names only the action, so the pack's index is left here before it is sent.
        QSystem::instance()->features.diamondDealerFreePack = cofPack_temp->index;
        return GameDirector::Events().HandleEvent(
            DiamondDealerActionEvent(DiamondDealerBuyAction::GetDiamondDealerFreePack));
    }
    purchaseIdOfBtn < 0 ? BuyInGame() : BuyInStore();
}

void PackCard::BuyInStore() {
    const bool isMainPack = crtType == TYPE::DIAMOND_DEALER;
    if (isMainPack)
        DiamondDealerEventMng::BeginPurchase(cofPack_temp->promoType, OlderProduct(purchaseIdOfBtn));
    // Takes along just the flag and not the card, so the answer may come after the card is gone.
    BuyOlderProduct(purchaseIdOfBtn, [isMainPack] {
        if (isMainPack)
            GameDirector::Events().HandleEvent(
                DiamondDealerActionEvent(DiamondDealerBuyAction::GetDiamondDealerPack));
    });
}

/// The bank asks the player first. A pack of things that are no longer in the game isn't sold.
void PackCard::BuyInGame() {
    const Items& items = cofItemPack_temp;
    PaymentViewActionEvent::BuyItemData item;
    // The sign is turned round for the bank: purchaseIdOfBtn -11 becomes itemID 11. Icon and
    // amount come from the first row alone.
    item.itemID = -purchaseIdOfBtn;
    item.iconName = items.empty() ? "" : items.first()->icon;
    item.amount = items.empty() ? 0 : items.first()->amount;
    item.price = IsSaleOffNoreload() ? BoostSaleUI::SALE_OFF_PRICE_NORELOAD : int(cofPack_temp->price);
    item.nameItem = cofPack_temp->name;
    // The test for an empty list is needed because all_of is true for one, and gold would be taken
    // for nothing.
    const bool isWhole =
        !items.empty() && std::ranges::all_of(items, [](const auto& row) { return CanGivePackItem(*row); });
    if (isWhole && item.price > 0) {
        // The card may be gone when the player answers, hence the test of the handle. The price is
        // copied, so the player pays what the question showed.
        item.yesAction = [card = Handle<PackCard>(this), price = item.price] {
            if (card) card->PayAndGive(price);
        };
    }
    GameDirector::Events().HandleEvent(PaymentViewActionEvent(Query::Create("BuyItemInGame"), item));
}

void PackCard::PayAndGive(int price) {
    QSystem& system = *QSystem::instance();
    const OneSave together;
    system.money.AddPayMoney(-price, TradeFeature::Shop);
    // Tells how the payment just above went, so the two lines belong together. When it failed,
    // nothing is given and SaveGameLocal isn't called.
    if (!system.features.isSpentGoldSuccess) return;
    for (const Shared<RecommendPackItemRecord>& item : cofItemPack_temp) GivePackItem(*item);
    system.SaveGameLocal();
}

}  // namespace QProject
