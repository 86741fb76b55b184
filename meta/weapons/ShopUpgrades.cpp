// Levels and ranks for sale, and the hand that leads a new player to them.

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigPromoteWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/StarDisplayCtrl.h"
#include "meta/weapons/WeaponItemCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/WeaponUpgradeEffect.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PromoteSystemShopData.h"

namespace QProject {

namespace {

/// The hand may leave the upgrade button. Holds for the whole run.
bool& tutorialUpgrade1Time() {
    struct Flag {
        bool isOn = false;
    };
    // Starts false, which makes ShallHandJump refuse. LetHandsJump sets it from its argument, and
    // HandTargetUpgrade sets it to true.
    return sessionState<Flag>().isOn;
}

}  // namespace

// --- Money ------------------------------------------------------------------------------------------------

std::int64_t WeaponShopView::Balance(PriceType currency) {
    return currency == PriceType::PriceTypeGame ? User().GameMoney() : User().payMoney;
}

/// False when there is too little: nothing is spent, and the player is offered
/// what is missing.
bool WeaponShopView::Spend(int price, PriceType currency, TradeFeature place, const TradeOptions& options) {
    QSystem& system = *QSystem::instance();
    // Compared before the money call, which changes the balance. That call is made even when the
    // balance is too small, because the offer to the player comes from it.
    const bool isEnough = Balance(currency) >= price;
    if (currency == PriceType::PriceTypeGame) {
        system.money.AddGameMoney(-price, place, options);
    } else {
        system.money.AddPayMoney(-price, place, options);
    }
    return isEnough;
}

// --- Levels -----------------------------------------------------------------------------------------------

/// Some guns cost parts of their plain skin instead of cash.
SkinData* WeaponShopView::PartsThatPay() const {
    const ItemConfig& gun = *CurItem();
    // Null means that the gun is paid for in cash, also when levelUnlock is negative but no skin
    // data is found. Both upgrade methods choose the way of paying by this pointer.
    return gun.levelUnlock < 0 ? User().GunSkinData().find(gun.picName) : nullptr;
}

void WeaponShopView::SetupStar() {
    const int gun = CurItem()->idItem;
    const bool hasPromotions = QSystem::IsGunHavePromoteSystem(gun);
    if (_promoteGroup) _promoteGroup->setActive(hasPromotions);
    // The stars are filled only for guns with promotions; for the others the whole group was just
    // hidden.
    if (!hasPromotions || !_stars) return;
    _stars->RefreshAtLevel(gun, User().GunLevel());
    if (_newUpgradeNoti) _newUpgradeNoti->setActive(QSystem::HaveModuleOrTechBoxFree());
}

void WeaponShopView::GoNewUpgradeShop() {
    GUIManager::UIState()->UpdatePromoteSystemShopData(int(PromoteSystemShopData::Tab::TECH_BOX));
    SoundManager::PlayAudio2D(EffectID::TechClick);
}

int WeaponShopView::FragmentsOfPromotion() const {
    const Shared<ConfigPromoteWeapon> promotions = Tables().configPromoteWeapon();
    const int level = User().GunLevel();
    // 0 unless the present level of an owned gun is one at which it promotes. The upgrade methods
    // can then compare and subtract the result without a case for ordinary levels.
    const bool isPromotion = IsOwnedCurItem() && QSystem::IsGunHavePromoteSystem(CurItem()->idItem) &&
                             promotions->WillPromoteAtLevel(level);
    return isPromotion ? promotions->GetPromoteFragmentByLevel(level) : 0;
}

// Checks whether the next level can be paid and starts the effect, but takes nothing itself on
// success. UpgradeThisItemOK checks again and pays, so a new cost has to go into both methods.
void WeaponShopView::UpgradeEquipment() {
    constexpr int kPlainSkin = 0;
    const GunSystem& guns = *GunSystem::Instance();
    if (!guns.CanUpgradeGun()) return log::warning(" reach max upgrade");
    const int price = guns.GetGunUpgradePrice();
    if (const SkinData* parts = PartsThatPay()) {
        if (parts->GetPart(kPlainSkin) < price) return;
    } else if (const int missing = FragmentsOfPromotion() - theme::Items::GetFragments(CurItem()->idItem);
               missing > 0) {
        return GUIManager::UIState()->UpdatePopupNotEnoughModuleData(CurItem()->idItem, missing);
    } else if (User().GameMoney() < price) {
        // Known to fail: the call is made for the offer that comes with a short balance.
        Spend(price, PriceType::PriceTypeGame, TradeFeature::UpgradeWeapon, {});
        return;
    }
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::Upgrade);
    Celebrate(WeaponShopUIAction::WeaponUpgrade);
    ClickInFirstTutorial(_btnBuyPrimary);
}

/// The first battles' tutorial goes on.
void WeaponShopView::ClickInFirstTutorial(const Handle<ShopButtonCtrl>& button) {
    const auto node =
        QTutorialManager::isTutorialPlay() ? button->object().component<TutorialNode>() : nullptr;
    // Outside the tutorial, or on a button without a node, nothing happens.
    if (node) node->OnClick();
}

/// The effect raises the action, which spends the money, at its start.
void WeaponShopView::Celebrate(WeaponShopUIAction action) {
    AppsflyerEventTracking::TrackSubAction("Shop", TRACKING_SUB_ACTION_TYPE::UPGRADE, VIEW_SUB_ACTION::GUN);
    _upgradeEffect->StartPlayEffectUpgrade(action);
    for (const Handle<WeaponItemCtrl>& item : _weaponItems) {
        // Inactive list items are passed over.
        if (item->object().isActive()) item->PlayParticleUpgrade(action);
    }
}

void WeaponShopView::UpgradeThisItemOK() {
    constexpr int kPlainSkin = 0;
    const GunSystem& guns = *GunSystem::Instance();
    // Level and price are read before InventoryUpdate raises the level. Read afterwards, the price
    // would be that of the following level, and the level + 1 in the quest calls would be one too
    // high.
    const int gun = CurItem()->idItem, level = User().GunLevel(), price = guns.GetGunUpgradePrice();
    if (SkinData* parts = PartsThatPay()) {
        // Parts may have changed since the click. Too few end the upgrade here, before anything is
        // taken.
        if (parts->GetPart(kPlainSkin) < price) return;
        parts->AddPart(kPlainSkin, -price);
    } else {
        const int fragments = FragmentsOfPromotion();
        // Fragments are checked before the cash is spent and taken after it. If either falls
        // short, both stay as they were and the level doesn't rise.
        if (fragments > theme::Items::GetFragments(gun)) return;
        TradeOptions options;
        options.itemId = std::to_string(gun);
        options.contentIdLevel = level;
        if (!Spend(price, PriceType::PriceTypeGame, TradeFeature::UpgradeWeapon, options)) return;
        theme::Items::SubFragment(gun, fragments);
    }
    QSystem::instance()->guns.InventoryUpdate(gun, level + 1, false);
    // Saved after payment and new level are both in place, so the two are stored together.
    QSystem::instance()->SaveGameLocal();
    Refresh();
    // The price just paid may leave too little for another level, or the gun may now be strong
    // enough. The hand then moves to the corner, but a hidden hand isn't brought back for that.
    // Otherwise it goes away once the top level is reached.
    if (isHandJumping && ShallHandJump()) {
        if (IsHandShown()) HandTargetBack();
    } else if (!guns.CanUpgradeGun()) {
        HideHand();
    }
    // The property check takes the level reached, so going from 4 to 5 passes 5; the two counters
    // note one more upgrade.
    QuestManager::CheckProperty(QuestType::UpgradeGunToLevel, gun, level + 1);
    QuestManager::Counter(QuestType::UpgradeFreeGun, gun);
    DailyQuestManager::Counter(DailyQuestType::UpgradeGun, 1);
}

// --- Ranks ------------------------------------------------------------------------------------------------

void WeaponShopView::OnClickUpgradeRank() {
    // Works in two steps like UpgradeEquipment: a short balance leads to the offer, and otherwise
    // the effect starts and UpgradeRankOK pays.
    const int cost = GunSystem::Instance()->GetCost_UpgradeNextRank();
    if (User().GameMoney() < cost) {
        Spend(cost, PriceType::PriceTypeGame, TradeFeature::UpgradeRank, {});
    } else {
        Celebrate(WeaponShopUIAction::UpgradeRank);
    }
}

void WeaponShopView::UpgradeRankOK() {
    TradeOptions options;
    // The trade is recorded with the rank before the step, so this must be read before
    // SetRankLevel.
    options.contentIdLevel = User().RankLevel();
    if (!Spend(GunSystem::Instance()->GetCost_UpgradeNextRank(), PriceType::PriceTypeGame,
               TradeFeature::UpgradeRank, options))
        return;
    User().SetRankLevel(User().RankLevel() + 1);
    QSystem::instance()->SaveGameLocal();
    Refresh();
}

// --- The tutorial's hand ----------------------------------------------------------------------------------

Handle<TutorialHand> WeaponShopView::Hand() {
    // Created on first use and then kept. IsHandShown and HideHand look at the field directly, so
    // that asking about the hand or hiding it doesn't create one.
    if (!_hand) _hand = QProject::TutorialHand::Create(object());
    return _hand;
}

bool WeaponShopView::IsHandShown() const {
    return _hand && _hand->object().isActiveSelf();
}

void WeaponShopView::HideHand() {
    if (_hand) _hand->object().setActive(false);
}

void WeaponShopView::LetHandsJump(bool forceUpgradeOneTime) {
    // True holds the hand at the upgrade button: ShallHandJump then says no, whatever the power or
    // the money, until HandTargetUpgrade has pointed there once.
    tutorialUpgrade1Time() = !forceUpgradeOneTime;
    isHandJumping = true;
    // The skin view's hand follows the same rule as this one. The callback holds a handle and not
    // a bare pointer, and answers false once the shop is gone.
    WeaponSkinView::Instance()->TutorialHand()->JumpEvent = [shop = Handle<WeaponShopView>(this)] {
        return shop && shop->ShallHandJump();
    };
}

void WeaponShopView::ActiveTutorialHand(bool forceUpgradeOneTime) {
    LetHandsJump(forceUpgradeOneTime);
    HandTargetUpgrade();
}

void WeaponShopView::HandTargetUpgrade() {
    if (isHandJumping && ShallHandJump()) {
        HandTargetBack();
    } else {
        Hand()->PlayAnimY(_btnUpgrade->object());
    }
    // Set after the choice above, so a forced stay lasts for one pointing. Set earlier, it could
    // send the hand to the corner at once.
    tutorialUpgrade1Time() = true;
}

void WeaponShopView::HandTargetBack() {
    // Without a corner to point at, the hand stays where it is.
    if (topLeftCorner) Hand()->PlayAnimY(topLeftCorner);
}

/// The player is strong enough for the chosen mission, or can't pay for more.
bool WeaponShopView::ShallHandJump() const {
    if (!tutorialUpgrade1Time()) return false;
    QSystem& system = *QSystem::instance();
    const auto battle = system.missions.GetMainMissionBattleConfigById(system.state.curBattleIDSelect);
    // If no battle is found for the selected id, the money alone decides.
    return (battle && PowerMatch::With(*battle).IsEnough()) ||
           !GunSystem::Instance()->HasEnoughMoneyToUpgradeGun();
}

}  // namespace QProject
