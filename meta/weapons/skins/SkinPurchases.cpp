// How a skin is bought, earned and worn.

#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/rewards/RewardTypes.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/quests/QuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/GunForSkin.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/ads/AdsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void WeaponSkinView::TrackSubAction(TRACKING_SUB_ACTION_TYPE subActionType) {
    AppsflyerEventTracking::TrackSubAction("Shop", subActionType, VIEW_SUB_ACTION::GUN);
}

// The price type decides the way. Kills and time played are thresholds that the player reaches and
// that cost nothing; the other types go the way of a currency. The tutorial hears of the click
// first, even when the shown skin has no sale record and nothing follows.
void WeaponSkinView::BuySkin() {
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::BuySkin);
    if (!_skinForSaleRecord) return;
    switch (PriceType(_skinForSaleRecord->pricetype)) {
        case PriceType::RovivuKill:
            return BuySkinByZbKill();
        case PriceType::TimePlayed:
            return BuySkinByTime();
        default:
            return BuySkinByCurrency(true);
    }
}

// --- Earning ----------------------------------------------------------------------------------------------

void WeaponSkinView::BuySkinByTime() {
    // Here the price is a number of seconds played with the gun: at 3600 the skin is earned after
    // exactly one hour. A null record counts as not earned.
    const Shared<SkinForSaleRecord> sale = _skinForSaleRecord;
    GrantIfEarned(sale &&
                  GunSystem::Instance()->GetTimeGunPlayed(sale->picName).totalSeconds() >= sale->price);
}

void WeaponSkinView::BuySkinByZbKill() {
    // Here the price is a number of kills made with the gun, and reaching it exactly is enough.
    const Shared<SkinForSaleRecord> sale = _skinForSaleRecord;
    GrantIfEarned(sale && GunSystem::Instance()->GetKilledZbGun(sale->picName) >= sale->price);
}

// Common end of both ways of earning. Nothing is deducted, so the counters for time and kills stay
// as they are.
void WeaponSkinView::GrantIfEarned(bool isEarned) {
    if (!isEarned || !_skinForSaleRecord) return;
    AddSkin();
    TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
}

void WeaponSkinView::GetSkinByAds() {
    // The record is copied and handed to the callback. By the time the ad ends, the player may
    // have chosen another skin, and _skinForSaleRecord would then name the wrong one.
    const Shared<SkinForSaleRecord> sale = _skinForSaleRecord;
    if (!sale) return;
    AdsController::WatchForReward(SEGMENT_ID::free_skin_in_weapon_shop,
                                  AdReward{eTypeLuckyGift::WeaponSkin, sale->skinIndex, sale->picName},
                                  [view = Handle<WeaponSkinView>(this), sale] {
                                      if (view) view->AddSkin(sale);
                                  });
}

// --- Paying -----------------------------------------------------------------------------------------------

bool WeaponSkinView::IsSoldForMoney(PriceType way) {
    // Rules out three types: what can't be bought, what is sold through the store's in-app
    // purchases, and what is hidden from the shop.
    return way != PriceType::PriceCanNotBuy && way != PriceType::PriceIAP && way != PriceType::HideFromShop;
}

/// Asks first. Who can't pay is offered what is missing, and then comes back here for the same skin.
void WeaponSkinView::Offer(const Shared<SkinForSaleRecord>& sale, bool goToShopIfNotEnough) {
    constexpr int kTextConfirm = 3005, kTextQuestion = 101915;
    // Checked on each call, also when the popup leads back here, since the skin may have been
    // gained in the meantime.
    if (!sale || sale->IsOwned() || !IsSoldForMoney(PriceType(sale->pricetype))) return;
    const Handle<WeaponSkinView> view(this);
    const auto currency = PriceType(sale->pricetype);
    const int price = sale->SaleOffPrice();
    // At most one of the two flags can be true, because each asks for its own currency. With 300
    // gold and a reduced price of 500, lacksGold is set and the popup is opened for GOLD and 500.
    const bool lacksGold = currency == PriceType::PriceTypePay && User().payMoney < price;
    const bool lacksCash = currency == PriceType::PriceTypeGame && User().GameMoney() < price;
    if (goToShopIfNotEnough && (lacksGold || lacksCash)) {
        if (!EventShortTimeController::IsInSpecialSpace())
            BasicPacksPromotionSystem::CheckActivePack(currency);
        // Holds the sale, not the cell, so the offer that comes back is for the same skin whatever
        // the panel shows then. The price is worked out anew.
        const std::function<void()> again = [view, sale] {
            if (view) view->Offer(sale, true);
        };
        return GUIManager::ShowView("Popup_QuickBuyResourceView",
                                    With(std::string("BuySkin"), lacksGold ? ItemType::GOLD : ItemType::CASH,
                                         price, again, std::function<void()>()));
    }
    // The answer may come after the view is gone, so the handle is tested before the purchase goes
    // on.
    const auto yes = [view, sale] {
        if (view) view->BuySkinYes(sale);
    };
    // With its close button: that is what the back key presses.
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextConfirm), QUtil::GetString(kTextQuestion),
                      yes, [] { QMessageBox::Hide(); });
}

// Runs once the player has said yes. Time has passed since the question, so ownership, price and
// balance are all read again here and not taken over from Offer.
void WeaponSkinView::BuySkinYes(const Shared<SkinForSaleRecord>& asked) {
    const Shared<SkinForSaleRecord> sale = asked;  // the box holds that one, and lets go of it
    QMessageBox::Hide();
    if (sale->IsOwned()) return;  // nobody pays twice
    QSystem& system = *QSystem::instance();
    const bool isCash = PriceType(sale->pricetype) == PriceType::PriceTypeGame;
    const int price = sale->SaleOffPrice();
    // Must be read before the deduction. With 500 in hand and a price of 300, the balance
    // afterwards is 200, and the same test would then call the purchase unpaid.
    const bool isPaid = (isCash ? std::int64_t(User().GameMoney()) : User().payMoney) >= price;
    TradeOptions options;
    options.itemId =
        std::to_string(Tables().configItemSkin()->GetSkinNameResourceId(sale->picName, sale->skinIndex));
    options.contentIdLevel = User().GunLevel();
    // Lives until the end of the method, so it spans both the payment and the grant in AddSkin.
    const OneSave together;
    isCash ? system.money.AddGameMoney(-price, TradeFeature::BuySkin, options)
           : system.money.AddPayMoney(-price, TradeFeature::BuySkin, options);
    if (!isPaid) return;
    TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    AddSkin(sale);
}

// --- Granting ---------------------------------------------------------------------------------------------

void WeaponSkinView::AddSkin(Shared<SkinForSaleRecord> sale) {
    // The common way in for skins that are paid for, earned or won by an ad. An ad that ends after
    // the skin was gained in another way stops here and grants nothing more.
    if (!sale || sale->IsOwned()) return;
    QSystem& system = *QSystem::instance();
    // No popup breaks into a tutorial: there the skin is worn at once.
    const bool isTaught = QV2TutorialController::IsRunning() || !QuickTutorial::currentStream().empty();
    // The last argument decides whether the skin is put on at once. Outside a tutorial it is
    // false, and AskForEquipNewSkin below takes over.
    system.skins.UnlockGunSkinOnly(sale->picName, sale->skinIndex, isTaught);
    system.SaveGameLocal();
    TrackingManager::LogFBSellingSkin(SkinKey(sale->picName, sale->skinIndex), sale->SaleOffPrice(),
                                      "SkinCollection", "GUN-SKIN");
    system.properties.CallSkinSaleOffChange();
    if (const auto shop = WeaponShopView::Instance(); shop->KeepHand && shop->IsHandDone()) {
        HideHand();
        shop->HandTargetBack();
    }
    PromotionSystem::count_CheckSkinCombo() = QDefine::SKIN_COMBO_MISSION_CHECK;
    // Asks the shop for the granted skin, and does so before AskForEquipNewSkin looks at which
    // skin the panel shows.
    InitListGunSkins(sale->picName, sale->skinIndex);
    if (!isTaught) AskForEquipNewSkin(sale->picName, sale->skinIndex);
}

// Puts the new skin into the reward window, but only while the panel is active and shows that very
// skin. Otherwise the window is left out; the skin has been granted by then in either case.
void WeaponSkinView::AskForEquipNewSkin(const std::string& gunpic, int index) {
    const bool isShown =
        _skinForSaleRecord && _skinForSaleRecord->picName == gunpic && _skinForSaleRecord->skinIndex == index;
    if (!isShown || !object().isActive()) return;
    RewardReceivedManager::AddWeaponSkin(SkinKey(gunpic, index));
    RewardReceivedManager::ShowReward();
}

// Goes by _haveskin as the last Refresh left it. What is owned is deleted and the rest is given,
// with cell 0 standing for the gun itself and the others for skins.
void WeaponSkinView::CheatGetSkin() {
    constexpr int kClips = 10;
    QSystem& system = *QSystem::instance();
    const int gun = _gunConfigs->idItem, skin = SkinIndex();
    if (_haveskin) {
        skin > 0 ? system.skins.DeleteSkin(_data.PicName, skin) : system.guns.DeleteGun(gun);
    } else if (skin > 0) {
        system.skins.UnlockGunByEvent(gun, skin, false);
    } else {
        system.guns.InventoryUpdate(gun, User().GunLevel(), true);
        // A gun given this way comes with ten full clips: one with a clip of 30 gets 300 rounds.
        system.armour.AddBulletGun(gun, _gunConfigs->clipSize() * kClips);
        QuestManager::Counter(QuestType::GunAcquired, gun);
    }
    WeaponShopView::Instance()->Refresh();
}

// --- Wearing, and the gun that it takes -------------------------------------------------------------------

/// A gun that is carried second then comes first.
void WeaponSkinView::EquipSkin() {
    constexpr int kFirst = DataPlayerDefault::Default_SlotEqui1,
                  kSecond = DataPlayerDefault::Default_SlotEqui2;
    QSystem& system = *QSystem::instance();
    // Without skin data for this gun nothing is stored, and the steps below still run.
    if (SkinData* skins = User().GunSkinData().find(_data.PicName)) skins->CurrentIndex = SkinIndex();
    system.state.isGameResourceChanged = true;
    const int gun = _gunConfigs->idItem, first = User().EquipedItems().get(kFirst);
    // With A first and B second, wearing a skin of B makes it B first and A second. The slots stay
    // as they are when the first is empty, when the gun is already there, or when it isn't carried
    // second.
    if (first != 0 && first != gun && User().EquipedItems().get(kSecond) == gun) {
        system.guns.EquipedItems(kFirst, gun);
        system.guns.EquipedItems(kSecond, first);
    }
    // Comes after the changes, because Refresh reads the worn skin and the powers anew. The cells
    // and then the shop's list follow.
    Refresh();
    RefreshSkinItems();
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(WeaponShopUIAction::RefreshWeaponItem));
}

void WeaponSkinView::EquipGun() {
    WeaponShopView::Instance()->EquipWeapon();
}

// For a skin whose gun is still lacking: prepares the offer for the gun and says what happens once
// it is bought.
void WeaponSkinView::BuyGunToUnlockSkin() {
    GunForSkin offer;
    offer.gun = _gunConfigs;
    offer.resumes = true;
    // Keeps the gun's name and not the view, so it can run after the panel has gone or moved on to
    // another gun.
    offer.onBought = [picName = _data.PicName](const Shared<ConfigCardRecord>& card) {
        TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
        if (const auto shop = WeaponShopView::Instance()) shop->Refresh();
        RewardReceivedManager::AddWeapon(picName);
        RewardReceivedManager::ShowReward();
        // The card may be null, and then the reward window is all that is shown.
        if (card) GuiManager::ShowUnlockCardView(card);
    };
    offer.Ask();
}

}  // namespace QProject
