// From the tower's screen into a floor, and back.

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/settings/Settings.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/StartBattleNotification.h"
#include "meta/weapons/WeaponShopView.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

// Gathers what is missing for a run of floors: from 5 with 3 to scan, floors 5, 6 and 7. A number
// without a battle is skipped, and a name needed by several floors is listed once.
ModeBundles TowerInfoView::GetSceneToDownload(int curMissionId, int numberScan) {
    QSystem& system = *QSystem::instance();
    ModeBundles missing;
    for (int floor = curMissionId; floor < curMissionId + numberScan; ++floor) {
        const Shared<BattleConfig> battle = system.GetConfigByID(floor, MissionType::Extreme);
        if (!battle) continue;
        missing.AddGun(battle->suggestGun);
        List<std::string> cached;
        const auto waves = Tables().GetConfigMission(battle->SpawnV2);
        for (const std::string& name : system.battleDownloads.GetRovivuBunldeNeedDownload(
                 battle, waves, cached, floor == curMissionId)) {
            if (!missing.zombies.contains(name)) missing.zombies.add(name);
        }
        const std::string scene = ModeBundles::SceneAt(battle->idPosition);
        // The zombie list covers the floors scanned so far. Once it holds a name, the scene of
        // this floor and of later ones is listed even if it is on the device.
        const bool isNeeded = !scene.empty() && (ModeBundles::IsMissing(scene) || !missing.zombies.empty());
        if (isNeeded && !missing.scenes.contains(scene)) missing.scenes.add(scene);
    }
    return missing;
}

// --- The start --------------------------------------------------------------------------------------------

void TowerInfoView::OnButtonStartClick() {
    constexpr int kTextTooWeak = 101883;
    // Only the floor the player has reached can be started, and the flag keeps a second tap from
    // starting it twice.
    if (!CurBattle || CurBattle->battleInfoID != CurTower() || Run().isInBattle) return;
    SoundManager::PlayAudio2D(EffectID::N_Fire_Mission);
    if (downloadCtrl->object().isActiveSelf()) {  // a floor doesn't start without its files
        if (!DownloadSceneUGUICtrl::IsDownloading()) downloadCtrl->OnDownloadClick();
        return;
    }
    if (!User().Inventory().contains(CurBattle->suggestGun)) return OfferSuggestedGun();
    if (const PowerMatch power = PowerMatch::With(*CurBattle); !power.IsEnough()) {
        GUIManager::UIState()->UpdateIncreasePowerData(QUtil::GetString(kTextTooWeak), power.owned,
                                                       power.asked);
        return GUIManager::ShowView("Popup_IncreasePowerTowerView");
    }
    // The checks above have returned by now, so a refused start leaves the mission type, the flags
    // and the equipped guns as they were.
    QSystem& system = *QSystem::instance();
    system.SetMissiontype(MissionType::Extreme);
    system.state.SubMissionType = SubMissionType::None;  // until the battle finds its beacons
    system.battleDownloads.GetAllZbTypeInBattle(CurBattle, Tables().GetConfigMission(CurBattle->SpawnV2),
                                                true);
    // This and the flag below form a pair that WasLeftForBattle resets when the player comes back.
    stackPopup() = 1;
    Run().isInBattle = true;
    EquipSuggestedGun();
    StartBattleNotification::ShowMe();
}

/// Beside it the player keeps a gun of their own.
void TowerInfoView::EquipSuggestedGun() {
    const int suggested = CurBattle->suggestGun;
    // Both slots are remembered before either is changed, for EquipCachedGuns to put back. A slot
    // without an entry reads as kNoGun, which is kept apart from the 0 of an emptied slot.
    const int first = User().EquipedItems().get(0, kNoGun), second = User().EquipedItems().get(1, kNoGun);
    CacheEquip1 = first;
    CacheEquip2 = second;
    QSystem::instance()->guns.EquipedItems(0, suggested);
    const auto isOther = [&](int gun) { return gun > 0 && gun != suggested; };
    // The first gun moves over only if the second slot has no other gun. Slots (A, suggested) and
    // (A, 0) become (suggested, A); (A, B) becomes (suggested, B).
    if (!isOther(second) && isOther(first)) QSystem::instance()->guns.EquipedItems(1, first);
}

bool TowerInfoView::WasLeftForBattle() {
    // Reads and clears the flag in one go, so a return from battle is answered with true once.
    if (!std::exchange(Run().isInBattle, false)) return false;
    stackPopup() = 0;
    return true;
}

void TowerInfoView::EquipCachedGuns() {
    const int first = CacheEquip1, second = CacheEquip2;
    // Nothing is remembered, or it was put back already.
    if (first == kNoGun && second == kNoGun) return;
    QSystem& system = *QSystem::instance();
    SettingsBatch batch;
    if (first > 0) system.guns.EquipedItems(0, first);
    if (second > 0) system.guns.EquipedItems(1, second);
    system.items.FixedWrongEquipWeapon();  // a cloud save may have come between
    // These come after the repair, so that a gun it may have put into the second slot doesn't
    // stay. An entry of 0 and no entry at all are restored as different things.
    if (second == 0) system.guns.EquipedItems(1, 0);
    if (second == kNoGun) User().EquipedItems().remove(1);
    // Forgotten now, or a later call would put these guns over ones chosen since.
    CacheEquip1 = kNoGun;
    CacheEquip2 = kNoGun;
    system.SaveGameLocal();
    batch.commit();
}

// --- A gun that the player lacks --------------------------------------------------------------------------

void TowerInfoView::OfferSuggestedGun() {
    constexpr int kTextTitle = 5262, kTextNeeded = 101887, kPricedInCash = 2;
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(CurBattle->suggestGun);
    if (!gun) return;
    // The box may outlive the screen, so the handle is tested at the tap; the captured gun keeps
    // its record alive until then.
    const auto buyFor = [screen = Handle<TowerInfoView>(this), gun](int price, bool isCash) {
        return [=] {
            if (screen) screen->BuyGun(*gun, price, isCash);
        };
    };
    const int secondPrice =
        QSystem::instance()->guns.IsGunSale(gun->idItem) ? gun->priceSale : gun->priceUnlock;
    const std::string needed = format(QUtil::GetString(kTextNeeded), toUpper(QUtil::GetString(gun->idName)));
    QMessageBox::ShowBuyGun(toUpper(QUtil::GetString(kTextTitle)), needed + " !", buyFor(gun->price, true),
                            buyFor(secondPrice, int(gun->priceTypeUnlock) == kPricedInCash), gun);
}

/// Who can't pay is offered what is missing, by the spend itself.
void TowerInfoView::BuyGun(const ItemConfig& gun, int price, bool isCash) {
    constexpr int kClipsWithGun = 10;
    QSystem& system = *QSystem::instance();
    QMessageBox::Hide();
    // A repeated tap, or a gun gained while the box was open, would otherwise be charged again.
    if (User().Inventory().contains(gun.idItem)) return;
    // Asked before the spend changes the balance: with 500 owned and a price of 300, the 200 left
    // afterwards would look too little.
    const bool canPay = isCash ? User().GameMoney() >= price : User().payMoney >= price;
    TradeOptions options;
    options.itemId = toText(int(gun.idItem));
    options.contentIdLevel = User().GunLevel();
    isCash ? system.money.AddGameMoney(-price, TradeFeature::BuyGun, options)
           : system.money.AddPayMoney(-price, TradeFeature::BuyGun, options);
    if (!canPay) return;

    const auto card = WeaponShopView::CheckUnlockCardMastery(gun.idItem);
    system.guns.InventoryUpdate(gun.idItem, User().GunLevel(), true);
    // A clip of 30 gives 300 rounds.
    system.armour.AddBulletGun(gun.idItem, kClipsWithGun * gun.clipSize());
    system.SaveGameLocal();
    SetPowerUI(*CurBattle);
    // With a card to show, the request to change equipment isn't sent.
    if (card) return GuiManager::ShowUnlockCardView(card);
    GameDirector::Events().HandleEvent(
        GUIActionEvent(Query::Create("ChangeEquipment", {format("changeItemId={0}", int(gun.idItem))})));
}

}  // namespace QProject
