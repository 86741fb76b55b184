/*
 * Sells the gun that a skin needs and helps screens present it. Ask() shows a box with two prices,
 * whose buttons run Buy() on copies of this object; Buy() pays, hands over the gun with bullets,
 * calls onBought and saves. If money is missing and resumes is set, the trade's callbacks lead
 * back to Buy() or Ask().
 */
#include "meta/weapons/skins/GunForSkin.h"

#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/weapons/WeaponShopView.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

void GunForSkin::Ask() const {
    constexpr int kTextTitle = 5262, kTextCaption = 5638;
    const auto second = PriceType(gun->priceTypeUnlock);
    // For PriceIAP the second price is 0, which Buy() turns away.
    const int secondPrice = second == PriceType::PriceIAP                      ? 0
                            : QSystem::instance()->guns.IsGunSale(gun->idItem) ? gun->priceSale
                                                                               : gun->priceUnlock;
    QMessageBox::ShowBuyGun(
        QUtil::GetString(kTextTitle), QUtil::GetString(kTextCaption),
        [offer = *this] { offer.Buy(offer.gun->price, true); },
        [offer = *this, secondPrice, second] { offer.Buy(secondPrice, second == PriceType::PriceTypeGame); },
        gun);
}

void GunForSkin::Buy(int price, bool isCash) const {
    constexpr int kClips = 10;
    const GunForSkin offer = *this;  // the box holds this one, and lets go of it
    QSystem& system = *QSystem::instance();
    const int id = gun->idItem, level = User().GunLevel();
    // Hide() can destroy the callback that holds this object, so from here on the code uses the
    // copy and the locals, no members.
    QMessageBox::Hide();
    if (price <= 0 || system.guns.CheckHaveGun(id)) return;  // it isn't sold this way, or came with an offer

    const auto canPay = [=] {
        return (isCash ? std::int64_t(User().GameMoney()) : User().payMoney) >= price;
    };
    // Taken before the trade changes the balance: with 500 and a price of 500 it is true, while a
    // test afterwards would see 0.
    const bool isPaid = canPay();
    TradeOptions options;
    options.itemId = std::to_string(id);
    options.contentIdLevel = level;
    if (offer.resumes) {
        // The balance is read anew here, and Buy() runs again from the top, with its test for a
        // gun owned by now.
        options.afterBuyResource = [=] { canPay() ? offer.Buy(price, isCash) : offer.Ask(); };
        options.afterCancelResource = [=] { offer.Ask(); };
    }
    // Lives to the end of the function, so it spans payment, gun, bullets and SaveGame().
    const OneSave together;
    isCash ? system.money.AddGameMoney(-price, TradeFeature::BuyGun, options)
           : system.money.AddPayMoney(-price, TradeFeature::BuyGun, options);
    if (!isPaid) return;
    const Shared<ConfigCardRecord> card = WeaponShopView::CheckUnlockCardMastery(id);
    system.guns.InventoryUpdate(id, level, true);
    system.armour.AddBulletGun(id, offer.gun->clipSize() * kClips);
    // Must be set, since calling an empty std::function throws.
    offer.onBought(card);
    system.state.isGameResourceChanged = true;
    system.SaveGame();
}

void EquipNewGun(int gun) {
    QSystem& system = *QSystem::instance();
    bool hasPlace = false;
    for (const int slot : {DataPlayerDefault::Default_SlotEqui1, DataPlayerDefault::Default_SlotEqui2}) {
        // 0 means an empty slot. The loop goes on after a hit, so with both slots empty the gun
        // lands in both.
        if (User().EquipedItems().get(slot) != 0) continue;
        system.guns.EquipedItems(slot, gun);
        hasPlace = true;
    }
    if (hasPlace) return;
    GameDirector::Events().HandleEvent(
        GUIActionEvent(Query::Create("ChangeEquipment", {format("changeItemId={0}", gun)})));
}

void ShowSkinAsNews(const std::string& picName, int skin) {
    constexpr int kNew = 0;
    const std::string key = SkinKey(picName, skin);
    User().GunAcquiredSecondaryVisitStatus().remove(key);
    User().GunAcquiredSecondaryVisitStatus().remove(picName);
    User().GunAcquiredVisitStatus().set(key, kNew);
}

void ShowCardOfGun(const Shared<ConfigCardRecord>& card) {
    // The second function is the condition to wait for; PopupReceiveWeapon::Hide() clears the flag
    // it reads.
    QUtil::DelayAction([card] { GuiManager::ShowUnlockCardView(card); },
                       [] { return !RewardReceivedManager::IsShowing(); });
}

}  // namespace QProject
