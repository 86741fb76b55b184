// The buttons of the weapon shop, and how a gun is bought and equipped.

#include <utility>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponSaleIAP.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/BuyQuestion.h"
#include "core/texts/Capitals.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Text.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/ShopIAPButtonCtrl.h"
#include "meta/weapons/ShopSaleCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kClipsWithGun = 10;

std::string Price(int price) {
    return IntExtensions::ConvertNumericOutBattleWithOutDot(price);
}

std::string IconOf(PriceType currency) {
    // Any currency other than PriceTypeGame gets the gold icon.
    return currency == PriceType::PriceTypeGame ? "Icon_Money0" : "Icon_Gold0";
}

bool IsForRealMoney(const ItemConfig& gun) {
    return PriceType(gun.priceTypeUnlock) == PriceType::PriceIAP;
}

// A hidden button keeps its earlier description, so callers may pass empty data for it.
void Init(const Handle<ShopButtonCtrl>& button, bool isShown, const ShopButtonCtrl::Data& data) {
    if (!button) return;
    button->object().setActive(isShown);
    if (isShown) button->Init(data);
}

}  // namespace

// --- The buttons ------------------------------------------------------------------------------------------

void WeaponShopView::SetupButtons() {
    // Hidden up front because SetupBuyButtons is what turns them on again, and it is skipped for
    // an owned gun. Otherwise the tip and the real-money button of the gun selected before would
    // stay on screen.
    if (_tipLbl) _tipLbl->object().setActive(false);
    if (_btnBuyIAP) _btnBuyIAP->object().setActive(false);
    if (IsOwnedCurItem()) {
        SetupEquipButton();
    } else {
        SetupBuyButtons();
    }
    SetupUpgradeButtons();
    SetupGunOnSale();
    SetupBtnSkin();
}

void WeaponShopView::SetupEquipButton() {
    constexpr int kTextEquipped = 101738, kTextEquip = 101739;
    const bool isEquipped = IsCurrentWeaponEquipped();
    // Equipping borrows the secondary button, which offers the unlock while the gun isn't owned;
    // the primary one has no use here.
    Init(_btnBuyPrimary, false, {});
    ShopButtonCtrl::Data equip;
    equip.Background = "btn_blue";
    equip.MainText = Capitals(isEquipped ? kTextEquipped : kTextEquip);
    // A gun that is already equipped keeps the button, grayed out and with the other text.
    equip.Interactable = !isEquipped;
    equip.UseLockCover = false;
    equip.OnClick = [this] { EquipWeapon(); };
    Init(_btnBuySecondary, true, equip);
}

void WeaponShopView::SetupBuyButtons() {
    const ItemConfig& gun = *CurItem();
    // A price of 0 means that the gun isn't offered in that way. With price 5000 and priceUnlock
    // 0, just the blue primary button appears. For a gun sold for real money both are false,
    // whatever its prices say.
    const bool isBought = !IsForRealMoney(gun) && gun.price > 0;
    const bool isUnlocked = !IsForRealMoney(gun) && gun.priceUnlock > 0;
    const auto show = [&](const Handle<ShopButtonCtrl>& button, bool isShown, bool isUnlock) {
        constexpr int kTextBuy = 101720;
        // The price shown comes from the same DealFor that Offer uses, so a running sale is
        // already in it.
        const Deal deal = DealFor(isUnlock);
        ShopButtonCtrl::Data data;
        data.Background = isUnlock ? "btn_green" : "btn_blue";
        data.MainText = Capitals(kTextBuy);
        data.IconName = IconOf(deal.currency);
        data.SubText = Price(deal.price);
        data.Interactable = true;
        data.UseLockCover = false;
        data.OnClick = [this, isUnlock] { isUnlock ? UnlockClick() : OnClickBuyByCash(); };
        Init(button, isShown, data);
    };
    show(_btnBuyPrimary, isBought, false);
    show(_btnBuySecondary, isUnlocked, true);
    if (_btnBuyIAP && IsForRealMoney(gun)) {
        _btnBuyIAP->object().setActive(true);
        _btnBuyIAP->Init(gun.idItem, true);
    }
    // The tip needs room that two buy buttons would take: it appears as soon as one of them is
    // missing, also for guns sold for real money.
    if (!_tipLbl || (isBought && isUnlocked)) return;
    _tipLbl->object().setActive(true);
    _tipLbl->setText(
        format("Get this gun to increase max level to {0}", GunSystem::Instance()->GetNextLevelToUpgrade()));
}

void WeaponShopView::SetupUpgradeButtons() {
    constexpr int kTextUpgrade = 101731, kTextHighest = 101735, kTextMoreGuns = 101736, kTextRankUp = 102218,
                  kTextFree = 8044;
    const GunSystem& guns = *GunSystem::Instance();
    const bool canUpgrade = guns.CanUpgradeGun();
    ShopButtonCtrl::Data upgrade;
    upgrade.Background = "btn_green";
    upgrade.Interactable = canUpgrade;
    upgrade.UseLockCover = false;
    if (canUpgrade) {
        upgrade.MainText = Capitals(kTextUpgrade);
        upgrade.IconName = "Icon_Money0";
        upgrade.SubText = Price(guns.GetGunUpgradePrice());
        upgrade.OnClick = [this] { UpgradeEquipment(); };
        // Fragments turn the upgrade into a promotion. The action and the cash price stay the
        // same; text, background and the added fragment count with the gun's picture tell the
        // player about the extra cost.
        upgrade.Fragment = FragmentsOfPromotion();
        upgrade.IsPromote = upgrade.Fragment > 0;
        if (upgrade.IsPromote) {
            upgrade.FragmentIcon = CurItem()->picName;
            upgrade.MainText = "PROMOTE";
            upgrade.Background = "btn_yellow";
        }
    } else {
        // Without a possible upgrade the button has no price and no action. Its text tells the two
        // reasons apart: the top level is reached, or more guns are needed first.
        upgrade.MainText = Capitals(guns.IsAtTopLevel() ? kTextHighest : kTextMoreGuns);
    }
    _btnUpgrade->Init(upgrade);
    if (_allGunsLabel) _allGunsLabel->setActive(canUpgrade && IsOwnedCurItem());
    if (_gunPowerNoti) {
        _gunPowerNoti->setActive(canUpgrade && IsOwnedCurItem() && guns.HasEnoughMoneyToUpgradeGun());
    }

    if (!_btnUpgradeRank) return;
    const int cost = guns.GetCost_UpgradeNextRank();
    ShopButtonCtrl::Data rank;
    rank.Background = "btn_green";
    rank.MainText = Capitals(kTextRankUp);
    rank.IconName = "Icon_Money0";
    // A cost of 0 reads as free. The button stays touchable whatever the player's cash is, since
    // that isn't checked here.
    rank.SubText = cost > 0 ? Price(cost) : QUtil::GetString(kTextFree);
    rank.Interactable = true;
    rank.UseLockCover = false;
    rank.OnClick = [this] { OnClickUpgradeRank(); };
    _btnUpgradeRank->Init(rank);
}

void WeaponShopView::SetupGunOnSale() {
    if (!_saleCtrl) return;
    const ItemConfig& gun = *CurItem();
    const bool isForDollars =
        ConfigManager::instance().configWeaponSaleIAP()->IsGunSaleByDollars(gun.picName);
    // A gun in the dollar sale doesn't show this banner, even if it is also the gun on sale for
    // gold.
    if (isForDollars || !QSystem::instance()->guns.IsGunSale(gun.idItem)) return _saleCtrl->HideSale();
    // The discount is a share of the unlock price: 200 lowered to 150 gives (200 - 150) / 200 *
    // 100 = 25 percent.
    const float percent = float(gun.priceUnlock - gun.priceSale) / float(gun.priceUnlock) * 100;
    _saleCtrl->ShowSale("Icon_Gold0", percent, gun.priceUnlock, int(User().timeSaleEnd));
}

void WeaponShopView::SetupBtnSkin() {
    if (!_btnSkin) return;
    const auto skins = ConfigManager::instance().configItemSkin();
    _btnSkin->setActive(!skins->GetSkinRecordsForSaleByPicName(CurItem()->picName).empty());
}

void WeaponShopView::OpenSkins() {
    const std::string& picName = CurItem()->picName;
    // A gun without skin data counts as wearing skin 0. The query then reads, for example,
    // "picname=AK47" and "skinid=0".
    const SkinData* skins = User().GunSkinData().find(picName);
    const int worn = skins ? skins->CurrentIndex : 0;
    GameDirector::Events().HandleEvent(GUIActionEvent(
        Query::Create("OpenWeaponSkinView", {"picname=" + picName, "skinid=" + std::to_string(worn)})));
    SoundManager::PlayAudio2D(EffectID::N_Enter_Skin);
}

// --- Buying -----------------------------------------------------------------------------------------------

WeaponShopView::Deal WeaponShopView::DealFor(bool isUnlock) const {
    // The one source of prices for the buttons, the question and the purchase. A sale lowers the
    // unlock price alone and is paid in the unlock currency; buying by cash ignores it.
    const ItemConfig& gun = *CurItem();
    if (!isUnlock) return {gun.price, PriceType(gun.priceType), false, false};
    const bool isSale = QSystem::instance()->guns.IsGunSale(gun.idItem);
    return {isSale ? gun.priceSale : gun.priceUnlock, PriceType(gun.priceTypeUnlock), true, isSale};
}

void WeaponShopView::OnClickBuyByCash() {
    // While the tutorial waits for this purchase, the gun is bought without a question.
    QV2TutorialController::IsWaitingFor(TutorialNodeType::BuyGun) ? PurchaseInTutorial() : Offer(false);
}

void WeaponShopView::UnlockClick() {
    // Ignored while a tutorial node is showing.
    if (!QV2TutorialViewNew::nodeShowing()) Offer(true);
}

/// Asks first. Who can't pay is offered what is missing, and then comes back
/// here.
void WeaponShopView::Offer(bool isUnlock) {
    constexpr int kTextConfirm = 3005;
    const Deal deal = DealFor(isUnlock);
    // Spend is called although the money is short: it gets the callback that resumes the purchase
    // once the player has bought what is missing. The callback calls Offer again, which works out
    // the deal anew, so the price and the selected gun are those of that moment. The handle guards
    // against a shop that is gone by then.
    if (Balance(deal.currency) < deal.price) {
        TradeOptions options;
        options.afterBuyResource = [shop = Handle<WeaponShopView>(this), isUnlock] {
            if (shop) shop->Offer(isUnlock);
        };
        Spend(deal.price, deal.currency, TradeFeature::BuyGun, options);
        return;
    }
    // For the price that the button showed, even if the sale ends before the answer.
    const auto buy = [shop = Handle<WeaponShopView>(this), deal, gun = CurItem()] {
        QMessageBox::Hide();
        if (shop && shop->CurItem() == gun) shop->Purchase(deal);
    };
    // With its close button: that is what the back key presses.
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextConfirm),
                      BuyQuestion(QUtil::GetString(CurItem()->idName), deal.price, deal.currency), buy,
                      [] { QMessageBox::Hide(); });
}

/// False when the money doesn't suffice any more: then nothing has changed.
bool WeaponShopView::Purchase(const Deal& deal, bool isTutorial) {
    QSystem& system = *QSystem::instance();
    const Shared<ItemConfig> gun = CurItem();
    // Counts as success, so callers go on as if the gun had just been bought, but without payment,
    // bullets or rewards.
    if (IsOwnedItem(gun->idItem)) return true;  // nobody pays twice
    // Buying doesn't reset progress: the new gun enters the inventory at the player's present gun
    // level.
    const int level = User().GunLevel();
    if (!deal.isUnlock)
        AppsflyerEventTracking::TrackSubAction("Shop", TRACKING_SUB_ACTION_TYPE::BUY, VIEW_SUB_ACTION::GUN);
    TradeOptions options;
    options.itemId = std::to_string(gun->idItem);
    options.contentIdLevel = deal.isUnlock ? 0 : level;
    const TradeFeature place = deal.isUnlock ? TradeFeature::UnlockGun : TradeFeature::BuyGun;
    // Everything below assumes that the payment went through. Moving a step above this line would
    // let it take effect when Spend fails.
    if (!Spend(deal.price, deal.currency, place, options)) return false;

    if (deal.isSale) system.properties.SetIdGunSale(0);
    // Asked before the gun is unlocked and added, so that neither update can influence the answer.
    // The card itself is shown at the very end.
    const Shared<ConfigCardRecord> card = CheckUnlockCardMastery(gun->idItem);
    if (deal.isUnlock) system.guns.UnlockItem(gun->idItem);
    system.guns.InventoryUpdate(gun->idItem, level, true);
    // Ten full clips come with the gun: a clip of 30 makes 300 bullets.
    system.armour.AddBulletGun(gun->idItem, gun->clipSize() * kClipsWithGun);
    // One save covers the payment, the gun and its bullets, before quests, statistics and screens
    // are told.
    system.SaveGameLocal();
    QuestManager::Counter(QuestType::GunAcquired, gun->idItem);
    AppsflyerEventTracking::TrackEventBuyGun(gun->picName, deal.price, deal.currency, "WeaponShop",
                                             deal.isSale);
    if (IsHandShown()) {
        KeepHand = true;
        ActiveTutorialHand(false);
    }
    // The tutorial leaves out the reward screen because PurchaseInTutorial starts a battle right
    // afterwards.
    if (!isTutorial) {
        RewardReceivedManager::AddWeapon(gun->picName);
        RewardReceivedManager::ShowReward();
    }
    if (card) {
        // Waits until the reward screen has closed, so the two don't cover each other.
        QUtil::DelayAction([card] { GuiManager::ShowUnlockCardView(card); },
                           [] { return !RewardReceivedManager::IsShowing(); });
    }
    return true;
}

/// The first gun that a new player buys goes straight into the next mission.
void WeaponShopView::PurchaseInTutorial() {
    constexpr int kSecondMission = 2, kTutorialStep = 13;
    const int gun = CurItem()->idItem;
    // If the payment fails, the tutorial stays at this step and no battle starts. A gun that is
    // already owned lets it go on.
    if (!Purchase(DealFor(false), true)) return;
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::BuyGun);
    GUIManager::RemoveHistory("Screen_WeaponShopView");
    // The bought gun goes into the second slot without a look at what is there, which leaves the
    // first gun in place.
    QSystem::instance()->guns.EquipedItems(DataPlayerDefault::Default_SlotEqui2, gun);
    QSystem::instance()->SetMissiontype(MissionType::Normal);
    ControlMapHelper::Battle(kSecondMission);
    AppsflyerEventTracking::TrackEventFinishMainTutorial(kTutorialStep);
}

Shared<ConfigCardRecord> WeaponShopView::CheckUnlockCardMastery(int gunId) {
    // Each group ties a card to the guns that can bring it up; gun 12, for example, leads to card
    // 24. No gun is in two groups, so the first match settles the answer, and a gun in none of
    // them, such as 6, yields no card.
    const struct {
        int card;
        List<int> guns;
    } groups[] = {
        {23, {3, 4, 5, 7, 10}}, {24, {8, 11, 12, 13, 14}}, {25, {19, 21, 22, 23}}, {26, {24, 25, 26}}};
    const Shared<ConfigCard> cards = ConfigManager::instance().ConfigCard();
    if (!cards || !CardSystemController::Unlocked()) return nullptr;
    for (const auto& group : groups) {
        if (!group.guns.contains(gunId)) continue;
        const Shared<ConfigCardRecord> card = cards->GetConfigById(group.card);
        // News is a card that has a record, isn't among the active ones and for which IsUnlocked
        // returns something that isn't empty.
        const bool isNews = card && !CardSystemController::DicActiveCard().contains(group.card) &&
                            !CardSystemController::IsUnlocked(card).empty();
        return isNews ? card : nullptr;
    }
    return nullptr;
}

// --- Equipping --------------------------------------------------------------------------------------------

/// Into empty slots. With two guns already, the player chooses which of them
/// goes.
void WeaponShopView::EquipWeapon() {
    QSystem& system = *QSystem::instance();
    const int gun = CurItem()->idItem;
    const auto isEmpty = [&](int slot) { return _data.EquippedItems->get(slot) == 0; };
    // Both slots are tested before either is filled, so a player with two free slots gets the gun
    // into both.
    const bool isFirst = isEmpty(DataPlayerDefault::Default_SlotEqui1);
    const bool isSecond = isEmpty(DataPlayerDefault::Default_SlotEqui2);
    if (!isFirst && !isSecond) {
        // Nothing is equipped yet in this case: the event carries the gun's id to the screen where
        // the player picks the slot, so there is nothing to refresh here.
        GameDirector::Events().HandleEvent(
            GUIActionEvent(Query::Create("ChangeEquipment", {"changeItemId=" + std::to_string(gun)})));
        return;
    }
    if (isFirst) system.guns.EquipedItems(DataPlayerDefault::Default_SlotEqui1, gun);
    if (isSecond) system.guns.EquipedItems(DataPlayerDefault::Default_SlotEqui2, gun);
    // Describes the buttons anew, which turns the equip button into its grayed-out form.
    Refresh();
    ClickInFirstTutorial(_btnBuySecondary);
}

}  // namespace QProject
