/*
 * Fits the shared skin screen to guns: finds the player's skin record, lists the skins and picks
 * the button for a missing one by its sale status. ButtonToGet stores the sale record, its status
 * and the countdown label, and the per-frame update and the gold purchase work from what it
 * stored. A skin on sale can be bought only once its gun is owned; until then the unlock button
 * leads to a dialog that sells the gun. That purchase runs from BuyGunToUnlockSkin through
 * PayForGun to BuyGunSuccess, which calls back so that the screen can redraw.
 */
#include "meta/older/equipment/skins/ControlItemSkin.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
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
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "meta/quests/QuestManager.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/QImage.h"

namespace QProject {

bool ControlItemSkin::IsSkinSpecificSize(std::string_view spritename) {
    // Whole names are compared, so "MGL_effect_1" matches but "MGL_effect_2" doesn't.
    constexpr std::array<std::string_view, 4> kNames = {"AC12_effect_1", "MGL_effect_1",
                                                        "Sound Breaker_effect_1", "Sound Breaker_effect_4"};
    return std::ranges::find(kNames, spritename) != kNames.end();
}

// --- The skins --------------------------------------------------------------------------------------------

Shared<ItemConfig> ControlItemSkin::Gun() const {
    return iItemConfig.as<ItemConfig>();
}

// Asking for the record adds one if the gun has none yet. The result is a reference into the
// player's data, so setting CurrentIndex through it changes what is worn.
SkinData& ControlItemSkin::Record() {
    auto& skins = User().GunSkinData();
    const std::string gun = iItemConfig->PicName();
    return skins.contains(gun) ? skins.at(gun) : skins.add(gun, SkinData(iItemConfig->IdItem()));
}

List<Shared<ISkinRecord>> ControlItemSkin::SkinsOfItem() const {
    List<Shared<ISkinRecord>> skins;
    for (const auto& [index, skin] : Tables().configItemSkin()->GetSkinRecords(iItemConfig->PicName())) {
        // Index 0 is the gun's own look, which the screen's list holds as an entry without a
        // record; adding it here would show it twice.
        if (index > 0) skins.add(skin);
    }
    return skins;
}

bool ControlItemSkin::IsComplete(int skin) {
    return Record().IsEnable(skin);
}

Handle<Button> ControlItemSkin::ButtonToGet(const ISkinRecord& skin) {
    // Stored even when null, so that BtnBuy_OnClick_Yes can't sell a skin left over from the look
    // shown before.
    skinForSaleRecord = Tables().configSkinForSale()->GetRecordByPicName(skin.PicName(), skin.Index());
    if (!skinForSaleRecord) return Btn_ComingSoon;
    shownStatus = skinForSaleRecord->SellStatus();
    switch (shownStatus) {
        case GunSkinSaleStatus::Available:
            Btn_Buy->object().find("Price")->component<Label>()->setText(
                QUtil::GetStringFormatNum(skinForSaleRecord->SaleOffPrice()));
            // A skin needs its gun: without it the player gets the unlock button, which offers the
            // gun first.
            return QSystem::instance()->guns.CheckHaveGun(iItemConfig->IdItem()) ? Btn_Buy : Btn_Unlock;
        case GunSkinSaleStatus::InEvent:
            return Btn_Get;
        case GunSkinSaleStatus::NextEvent:
        case GunSkinSaleStatus::WaitingForAvailable:
            Btn_NextEvent->object().find("Label")->component<Label>()->setText(
                shownStatus == GunSkinSaleStatus::NextEvent ? "NEXT EVENT" : "AVAILABLE IN ");
            // The label must be set before ShowTimeLeft, which writes to it.
            timer = Btn_NextEvent->object().find("Timer")->component<Label>();
            ShowTimeLeft();
            return Btn_NextEvent;
        default:
            return Btn_ComingSoon;
    }
}

void ControlItemSkin::ShowTimeLeft() {
    const int left = int(Span(skinForSaleRecord->GetRemainTime()).wholeSeconds());
    // Below one whole second the text is empty, so no zero or negative time appears.
    timer->setText(left < 1 ? "" : QUtil::TimeToStringFull(left));
}

void ControlItemSkin::frame() {
    ControlBaseSkin::frame();
    // The sale record and timer are filled in before ButtonToGet returns this button, so the
    // countdown is left alone while the button is off.
    if (!Btn_NextEvent->object().isActive()) return;
    ShowTimeLeft();
    // The status depends on the time and can change while the screen is open. Drawing the look
    // again then picks the button anew.
    if (skinForSaleRecord->SellStatus() != shownStatus) ShowAgain();
}

void ControlItemSkin::ShowEffects() {
    constexpr int kOverPicture = 1;
    ShowSkinOverlay(*Pic_Effect, iItemConfig->PicName(), ShownIndex());
    // The last look's effect goes first, or effects would pile up with each turn. The gun's own
    // look has no record and leaves the handle null.
    destroy(particleUI);
    particleUI =
        Shown() ? PutSkinEffectOn(*Pic, iItemConfig->PicName(), ShownIndex(), kOverPicture) : nullptr;
}

void ControlItemSkin::BtnBuy_OnClick_Yes() {
    // A copy of its own keeps the price, the unlocked skin and the logged one the same, even if a
    // call on the way replaces the member.
    const Shared<SkinForSaleRecord> sale = skinForSaleRecord;
    QSystem& system = *QSystem::instance();
    // A skin that is already complete isn't charged again, nor is one without a price.
    if (!sale || sale->SaleOffPrice() <= 0 || IsComplete(sale->skinIndex)) return;
    const OneSave together;
    system.money.AddPayMoney(-sale->SaleOffPrice(), TradeFeature::BuyGunInShop, {});
    // The payment reports its outcome through this flag, so it has to be read before anything is
    // handed over.
    if (!system.features.isSpentGoldSuccess) return;
    system.skins.UnlockGunSkinOnly(sale->picName, sale->skinIndex, true);
    TrackingManager::LogFBSellingSkin(SkinKey(sale->picName, sale->skinIndex), sale->SaleOffPrice(),
                                      "SkinCollection", "GUN-SKIN");
    Record().CurrentIndex = sale->skinIndex;
    ShowAgain();
    system.properties.CallSkinSaleOffChange();
    system.SaveGame();
}

// --- The gun ----------------------------------------------------------------------------------------------

void ControlItemSkin::BtnUnlock_OnClick() {
    ControlBaseSkin::BtnUnlock_OnClick();
    // The dialog's answer comes later, when the screen may be gone. The handle is tested then,
    // where a bare pointer could dangle.
    BuyGunToUnlockSkin(Gun(), [screen = Handle<ControlItemSkin>(this)] {
        if (screen) screen->ShowAgain();
    });
}

static void PayForGun(const Shared<ItemConfig>& gun, int price, bool isCash,
                      const std::function<void()>& ActionDone) {
    QSystem& system = *QSystem::instance();
    // Read before paying, since the balance is lower afterwards: with 500 owned and a price of 300
    // the test below must compare 500, not the 200 left.
    const std::int64_t owned = isCash ? std::int64_t(User().GameMoney()) : User().payMoney;
    QMessageBox::Hide();
    // The dialog is hidden by now, so it closes even when nothing is bought. Owning the gun
    // already stops a second payment.
    if (price <= 0 || system.guns.CheckHaveGun(gun->idItem)) return;  // it isn't sold this way
    const OneSave together;
    isCash ? system.money.AddGameMoney(-price, TradeFeature::BuyGunInShop, {})
           : system.money.AddPayMoney(-price, TradeFeature::BuyGunInShop, {});
    if (owned >= price) ControlItemSkin::BuyGunSuccess(*gun, ActionDone);
}

void ControlItemSkin::BuyGunToUnlockSkin(const Shared<ItemConfig>& itemConfig,
                                         std::function<void()> ActionDone) {
    constexpr int kTextCaption = 5638;
    // Called when the gold button is pressed, not when the dialog opens, so a sale that ends in
    // between no longer lowers the price.
    const auto goldPrice = [](const ItemConfig& gun) {
        return QSystem::instance()->guns.IsGunSale(gun.idItem) ? gun.priceSale : gun.priceUnlock;
    };
    QMessageBox::ShowBuyGun(
        "Warning", QUtil::GetString(kTextCaption),
        [=] { PayForGun(itemConfig, itemConfig->price, true, ActionDone); },
        [=] { PayForGun(itemConfig, goldPrice(*itemConfig), false, ActionDone); }, itemConfig);
}

void ControlItemSkin::BuyGunSuccess(const ItemConfig& gun, const std::function<void()>& ActionDone) {
    constexpr int kClips = 10;
    QSystem& system = *QSystem::instance();
    // Buying the gun on sale ends that sale.
    if (system.guns.IsGunSale(gun.idItem)) system.properties.SetIdGunSale(0);
    system.guns.UnlockItem(gun.idItem);
    system.guns.InventoryUpdate(gun.idItem, User().GunLevel(), true);
    // Ten full clips: a clip of 30 gives 300 rounds.
    system.armour.AddBulletGun(gun.idItem, gun.clipSize() * kClips);
    QuestManager::Counter(QuestType::GunAcquired, gun.idItem);
    system.SaveGame();
    // Runs last, when the gun is owned and saved, so a redraw finds it. An empty function would
    // throw if called.
    if (ActionDone) ActionDone();
}

void ControlItemSkin::Btn_Del_Item_Cheat_OnClick() {
    // Back to the own look, so the record doesn't keep wearing a skin of a gun that is gone.
    Record().CurrentIndex = 0;
    QSystem::instance()->guns.RemoveGun(iItemConfig->IdItem());
    ShowAgain();
}

DESCRIBE(ControlItemSkin, ControlBaseSkin) {}

}  // namespace QProject
