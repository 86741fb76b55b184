/*
 * Decides whether a weak player is worth warning, and leads him to the purchase that helps.
 * BestWay compares what cash can buy, and ShallAsk builds on it. The buttons of the question close
 * it first and then open the shop; those for upgrades end in ShowWhatHelps, which picks between a
 * new gun, the carried gun and a skin. Whatever has to act on the skin list goes through
 * OnceShopIsShown, because that view is looked up after the shop was asked for.
 */
#include "meta/weapons/PopupIncreasePower.h"

#include <algorithm>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/MissionsAtHome.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupIncreasePowerData.h"

namespace QProject {

namespace {

void ShowGun(const Shared<ItemConfig>& gun) {
    gun ? GuiManager::ShowWeaponShop(gun->idItem) : GuiManager::ShowWeaponShop();
}

// The view is looked up after the two frames, not before, so the action gets the one that exists
// then. If there is none, the action is dropped silently.
void OnceShopIsShown(std::function<void(WeaponSkinView&)> action) {
    constexpr int kFrames = 2;
    QUtil::DelayAction(
        [action] {
            if (const auto skins = WeaponSkinView::Instance()) action(*skins);
        },
        kFrames);
}

/// The player's guns for which there is a skin to buy.
List<int> GunsWithSkinToBuy() {
    // Works on a list of the ids, so the inventory itself stays whole. An id without a config
    // record is dropped, and one skin that can be bought is enough to keep a gun.
    List<int> guns = User().Inventory().keys();
    guns.removeWhere([](int id) {
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(id);
        return !gun || !std::ranges::any_of(Tables().configSkinForSale()->GetRecordsByPicName(gun->picName),
                                            &SkinForSaleRecord::CanBeBought);
    });
    return guns;
}

void ShowCheapestSkin(bool withHand) {
    // Picked once and captured for the later step: a second random pick could name another gun
    // than the one the shop was opened with. If the id has no record, the shop opens without a gun
    // and cell 0 is clicked.
    const Shared<ItemConfig> gun =
        Tables().configItem()->GetConfigByID(PopupIncreasePower::GetRandomOwnedGunIDWithSkin());
    ShowGun(gun);
    OnceShopIsShown([gun, withHand](WeaponSkinView& skins) {
        const int cell = gun ? skins.GetIndexCheapestSkin(gun->picName) : 0;
        skins.SelecteSkinHandler(GunSkinsUIAction::SkinClick, format("SkinClick?index={0}", cell));
        if (withHand) skins.HandTargetBuySkin();
    });
}

}  // namespace

// --- When, and what helps ---------------------------------------------------------------------------------

bool PopupIncreasePower::ShallAsk(double power, double suggestedPower) {
    constexpr int kWarnedUntil = 49;  // missions won
    // Equal power counts as enough. With 49 missions won the player is still warned, with 50 no
    // longer.
    if (power >= suggestedPower || MissionsWonAtHome() > kWarnedUntil) return false;
    return !PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission && CanRaisePower();
}

auto PopupIncreasePower::BestWay() -> Way {
    GunSystem& guns = *GunSystem::Instance();
    const Shared<ItemConfig> gun = GetCheapestGun();
    const bool hasCashForGun = gun && User().GameMoney() >= gun->price;
    // Level and gun compete only when the cash covers either of them; if it covers just one, that
    // one wins without a comparison. A rank is considered last, when neither is within reach.
    if (guns.CanUpgradeGun() && guns.HasEnoughMoneyToUpgradeGun()) {
        if (!hasCashForGun) return Way::Level;
        const PowerCalculate& power = guns.powerCalculate();
        const double ofLevel = guns.GetGunPowerNext() / guns.GetGunPowerCurrent() - 1;
        const double ofGun =
            power.GetItemPowerGun(float(guns.GetAllDmgBonus(gun->idItem, 0).second)) / power.GetFinalPower();
        // Compares gain per price by cross-multiplying, which saves dividing by the prices. A
        // level that lifts 100 to 110 gains 0.10; a gun that adds 30 to a final power of 200 gains
        // 0.15. At prices of 1000 and 2000 this is 0.15 * 1000 = 150 against 0.10 * 2000 = 200, so
        // the level wins. A tie goes to the level as well.
        return ofGun * guns.GetGunUpgradePrice() > ofLevel * gun->price ? Way::Gun : Way::Level;
    }
    if (hasCashForGun) return Way::Gun;
    return guns.CanUpgradeRank() && User().GameMoney() >= guns.GetCost_UpgradeNextRank() ? Way::Rank
                                                                                         : Way::None;
}

Shared<ItemConfig> PopupIncreasePower::GetCheapestGun() {
    Shared<ItemConfig> cheapest;
    for (const Shared<ItemConfig>& gun : ConfigManager::instance().configItem()->GetAllConfig()) {
        if (User().Inventory().contains(gun->idItem)) continue;
        // Of several guns at the same lowest price, the last one in the config is taken.
        if (!cheapest || gun->price <= cheapest->price) cheapest = gun;
    }
    return cheapest;
}

void PopupIncreasePower::GoShopToUpgradeWeapon() {
    AppsflyerEventTracking::TrackSubAction("Battle", TRACKING_SUB_ACTION_TYPE::UPGRADE,
                                           VIEW_SUB_ACTION::MISSION);
    ShowWhatHelps(QuickTutorial::CheckPlayExtraTutorial(nullptr));
}

int PopupIncreasePower::GetRandomOwnedGunID() {
    return sharedRandom().pick(User().Inventory().keys());
}

int PopupIncreasePower::GetRandomOwnedGunIDWithSkin() {
    const List<int> guns = GunsWithSkinToBuy();
    return guns.empty() ? GetRandomOwnedGunID() : sharedRandom().pick(guns);
}

void PopupIncreasePower::ShowWhatHelps(bool showTutorialHand) {
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
    const Shared<ItemConfig> next = GetCheapestGun();
    // Order matters here: this case takes the player who owns every gun and can pay for nothing,
    // so the steps below can rely on a gun to buy or on something affordable.
    if (!next && !CanRaisePower()) return ShowCheapestSkin(false);
    // The gun is shown even if the cash doesn't cover it, because no further level is possible
    // without it.
    if (next && !GunSystem::Instance()->CanUpgradeGun()) {
        ShowGun(next);
        if (showTutorialHand) OnceShopIsShown(&WeaponSkinView::HandTargetBuyGun);
        return;
    }

    // A level can be bought, or there is no gun left to buy, so the shop opens at the gun carried
    // in the first slot. ShowGun copes with a missing record by opening the shop without a gun.
    const int carried = User().EquipedItems().get(DataPlayerDefault::Default_SlotEqui1);
    ShowGun(ConfigManager::instance().configItem()->GetConfigByID(carried));
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    if (!showTutorialHand || !shop) return;
    shop->KeepHand = true;
    constexpr bool kAtLeastOnce = true;
    shop->ActiveTutorialHand(kAtLeastOnce);
}

// --- The question -----------------------------------------------------------------------------------------

void PopupIncreasePower::PreRender() {
    // Undoes the KeepHand that ShowWhatHelps may have set on an earlier trip to the shop.
    if (const auto shop = WeaponShopView::Instance()) shop->KeepHand = false;
    if (const auto skins = WeaponSkinView::Instance()) skins->KeepHand = false;
    const PopupIncreasePowerData& data = *GUIManager::UIState()->PopupIncreasePowerData;
    const auto power = DoubleExtensions::ConvertNumericOutBattleWithOutDot;
    txtPowerPlayer->setText(power(data.PowerPlayer));
    txtPowerRequire->setText(power(data.PowerRequire));
    // The message is itself a pattern: {0} stands for the required power and {1} for a line break.
    txtRequire->setText(format(data.Message, power(data.PowerRequire), "\n"));
    // Both buttons depend on what is left to buy, not on whether the cash is enough for it.
    SetShown(btnBuyGun, bool(GetCheapestGun()));
    SetShown(btnBuySkin, !GunsWithSkinToBuy().empty());
}

void PopupIncreasePower::OnButtonExit() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void PopupIncreasePower::OnButtonForceStart() {
    OnButtonExit();
    if (const auto mission = MissionInfoView::instance()) mission->OnButtonForceStart();
}

void PopupIncreasePower::OnButtonBuyGun() {
    OnButtonExit();
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
    ShowGun(GetCheapestGun());
    OnceShopIsShown(&WeaponSkinView::HandTargetBuyGun);
}

void PopupIncreasePower::OnButtonBuySkin() {
    OnButtonExit();
    ShowCheapestSkin(true);
}

void PopupIncreasePower::OnButtonUpgrade() {
    OnButtonExit();
    GoShopToUpgradeWeapon();
}

void PopupIncreasePower::UpgradeWithHand(bool showTutorialHand) {
    // Goes to ShowWhatHelps directly, which leaves out the tracking and the tutorial check of
    // GoShopToUpgradeWeapon.
    OnButtonExit();
    ShowWhatHelps(showTutorialHand);
}

DESCRIBE(PopupIncreasePower, View) {
    FIELDS(txtRequire, txtPowerPlayer, txtPowerRequire, btnBuyGun, btnBuySkin);
    OPERATIONS(OnButtonExit, OnButtonForceStart, OnButtonBuyGun, OnButtonBuySkin, OnButtonUpgrade,
               UpgradeWithHand);
}

}  // namespace QProject
