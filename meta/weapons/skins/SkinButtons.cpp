// What the buttons under a skin say and do: that follows from how the skin is to be had.

#include <utility>

#include "battle/hud/Shown.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Shared by the lucky wheel and the other live event buttons, hence not local to one function.
constexpr int kTextToEvent = 102499;

void TellOfSkin(const std::string& caption) {
    constexpr int kTextNotice = 5178;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), caption,
                      [] { QMessageBox::Hide(); });
}

/// A skin of a pass or cup is that one's reward, whatever its row says.
PriceType EffectivePriceType(const SkinForSaleRecord& sale) {
    const auto listed = PriceType(sale.pricetype);
    // In the special space the row's own type stands, and the pass and cup rules below are passed
    // over.
    if (EventShortTimeController::IsInSpecialSpace()) return listed;
    const std::string key = SkinKey(sale.picName, sale.skinIndex);
    const UserSeasonPassData& season = PassSystem::SeasonPassData();
    // The season's main reward counts even if its row is in another group. A row of the SEASONPASS
    // group that is neither of the two rewards belongs to the exclusive pack instead.
    if (sale.group == "SEASONPASS" || key == season.skinReward) {
        const bool isReward = key == season.skinReward || key == season.skinReward2;
        return isReward ? PriceType::Season_Pass : PriceType::Season_Pass_Exclusive_Pack;
    }
    if (sale.group != "SURVIVALCUP") return listed;
    const UserSurvivalCupData& cup = PassSystem::survivalCupData();
    // The cup counts as running only with at least 1 left on its clock and a start time that has
    // been set.
    const bool runs = PassSystem::RemainTime_SurvivalCup() >= 1 && cup.startTimeInTick >= 1;
    // A cup skin that isn't the running cup's reward becomes PriceTypePay, which DescribeSale
    // handles in its default branch.
    return runs && key == cup.skinReward ? PriceType::Survival_Cup : PriceType::PriceTypePay;
}

// --- Where a skin is handed out ---

void OpenLiveEvent() {
    constexpr int kTextDownloading = 102455;
    // The event can't be opened while its bundle is still awaited, so the player gets a message
    // instead.
    if (EventLiveOpsController::IsWaitingForBundle()) return TellOfSkin(QUtil::GetString(kTextDownloading));
    GuiManager::ShowEventLiveOps();
}

void OpenExclusiveDeal() {
    QSystem::instance()->features.shopbank_ItemSKU = "com.tessaline.promo.exclusivedeal";
    GuiManager::ShowShopBank();
}

// The time is checked at the click, not when the button is set up, so a season that ends while the
// skin is on view gives the message instead of a dead screen.
void OpenInSeason(std::string_view screen) {
    if (PassSystem::RemainTime_SeasonPass() > 0) return GUIManager::ShowView(screen);
    TellOfSkin("Season Pass has ended! Please wait for the next season.");
}

void OpenSurvivalCup() {
    if (PassSystem::RemainTime_SurvivalCup() > 0) return GUIManager::ShowView("Screen_SurvivalCupView");
    TellOfSkin("Survival Cup has ended! Please wait for the next event.");
}

/// Of the packs with that skin, the first that is reduced the most.
void OpenBestOffer(const std::string& skinKey) {
    std::string sku;
    float best = -1;
    for (const auto& pack : PromotionSystem::GetListPromoInShop()) {
        const auto items = PromotionSystem::GetListPackItems(pack);
        const auto* item = items.find([&](const auto& one) {
            return one->itemType == ItemType::WEAPON_SKIN && one->gunPic == skinKey;
        });
        // The old price over the present one: a pack down from 10 to 5 gives 2 and beats one still
        // at 9 of 9, which gives 1.
        const float worth = pack->oldPrice / pack->priceDisplay;
        // The comparison is strict, so of two equal packs the earlier one stays. Written this way
        // round it also passes over a ratio that is not a number.
        if (!item || !(worth > best)) continue;
        best = worth;
        sku = (*item)->sku;
    }
    // Without a matching pack nothing opens, and the SKU stored before stays as it was.
    if (sku.empty()) return;
    QSystem::instance()->features.shopbank_ItemSKU = sku;  // the store reads it as it opens
    GUIManager::ShowView("Screen_ShopBankView");
}

/// A button without a price.
void Say(ShopButtonCtrl::Data& button, std::string text, std::function<void()> action) {
    button.IconName = button.SubText = "";
    button.MainText = std::move(text);
    button.OnClick = std::move(action);
}

void DescribeLuckyWheel(ShopButtonCtrl::Data& button, const std::string& skinKey) {
    constexpr int kTextToDeal = 102500;
    using enum EventLiveOpsController::LuckyWheelRewardState;
    // A wheel that is over leads to the deal in the store, the current one to its event. The next
    // one shows the event text but can't be pressed.
    switch (EventLiveOpsController::GetLuckyWheelRewardState(skinKey)) {
        case PassedLuckyWheel:
            return Say(button, QUtil::GetString(kTextToDeal), OpenExclusiveDeal);
        case CurLuckyWheel:
            return Say(button, QUtil::GetString(kTextToEvent), OpenLiveEvent);
        case NextLuckyWheel:
            button.Interactable = false;  // its event isn't there yet
            return Say(button, QUtil::GetString(kTextToEvent), {});
    }
}

void DescribeComingSoon(ShopButtonCtrl::Data& button) {
    Say(button, "COMING SOON", {});
    button.Interactable = false;
}

}  // namespace

// SetupPrimaryButtonStatus also sets whether _btnEquipGun is shown, from the ownership of the gun,
// so whichever of the two runs last decides.
void WeaponSkinView::ShowButtons(bool isShown, bool canEquip) {
    _buttonHolder->setActive(isShown);
    SetShown(_btnEquipGun, canEquip);
}

// Builds the data for three buttons from scratch, lets one Describe method adapt it to the state
// of the skin, and hands it over at the end. The dot is switched off first because only the kill
// reward branch of DescribeSale may switch it on again.
void WeaponSkinView::SetupPrimaryButtonStatus() {
    constexpr int kTextCarried = 101743, kTextCarry = 101744;
    SetShown(notiDot, false);
    ButtonData primary, secondary;
    primary.Interactable = true;
    primary.Background = "btn_blue";
    primary.LockIcon = "ic_lock_unlock";

    // Copied before the Describe methods change primary, so this button keeps the blue background
    // and the common lock icon whatever happens to the skin's button.
    ButtonData equipGun = primary;
    equipGun.Interactable = !WeaponShopView::Instance()->IsCurrentWeaponEquipped();
    equipGun.MainText = Capitals(equipGun.Interactable ? kTextCarry : kTextCarried);
    if (equipGun.Interactable) equipGun.OnClick = [this] { EquipGun(); };

    for (const Handle<SceneObject>& part : {_buffStat, _equipEffectHeader, _equipEffectContent})
        SetShown(part, true);
    if (_equipEffectBG) _equipEffectBG->setEnabled(true);

    // The gun is asked about first: without it even a skin already owned shows as locked. After
    // that ownership goes before the sale, so an owned skin is never offered again here.
    const bool hasGun = QSystem::instance()->guns.CheckHaveGun(_gunConfigs->idItem);
    if (!hasGun) {
        secondary.MainText = KillsToGo();
        DescribeLocked(primary);
    } else if (_haveskin) {
        DescribeOwned(primary);
    } else if (_skinForSaleRecord && _skinForSaleRecord->SellStatus() == GunSkinSaleStatus::Available) {
        DescribeSale(primary, secondary);
    } else {
        DescribeComingSoon(primary);
    }

    _btnBuyPrimary->Init(primary);
    // An empty text hides the button. KillsToGo returns one for skins that aren't earned by kills,
    // so it can be assigned without a check.
    SetShown(_btnBuySecondary, !secondary.Background.empty() || !secondary.MainText.empty());
    _btnBuySecondary->Init(secondary);
    _btnEquipGun->Init(equipGun);
    SetShown(_btnEquipGun, hasGun);
}

// A skin already worn gets neither a press nor a click handler.
void WeaponSkinView::DescribeOwned(ButtonData& primary) {
    constexpr int kTextWorn = 101745, kTextWear = 101746;
    primary.Interactable = !_isequiped;
    primary.MainText = Capitals(_isequiped ? kTextWorn : kTextWear);
    if (!_isequiped) primary.OnClick = [this] { EquipSkin(); };
}

// The click buys the gun, not the skin, which is why the button stays usable although it is marked
// as locked.
void WeaponSkinView::DescribeLocked(ButtonData& primary) {
    constexpr int kTextGunFirst = 5589;
    primary.IsLock = true;
    primary.UseLockCover = false;
    primary.Background = "btn_green";
    primary.LockText = Capitals(kTextGunFirst);
    primary.OnClick = [this] { BuyGunToUnlockSkin(); };
}

std::string WeaponSkinView::KillsToGo() const {
    constexpr int kTextKills = 101749;
    if (!_skinForSaleRecord || PriceType(_skinForSaleRecord->pricetype) != PriceType::RovivuKill) return {};
    // For this price type the price is a number of kills. With a price of 1500 and 300 kills, 1200
    // remain and are shown as 1,200. Exactly 0 is still shown; below that the text is empty.
    const int remaining = _skinForSaleRecord->price - GunSystem::Instance()->GetKilledZbGun(_data.PicName);
    return remaining >= 0 ? format(QUtil::GetString(kTextKills), format("{0:#,#}", remaining)) : "";
}

// Fills the button as a sale for gold first, and each case then changes only what differs. Cases
// that call Say lose the icon and the price again. Requires _skinForSaleRecord, which the caller
// has checked.
void WeaponSkinView::DescribeSale(ButtonData& primary, ButtonData& secondary) {
    constexpr int kTextBuy = 101747, kTextClaim = 101751, kTextToOffer = 5000108;
    const SkinForSaleRecord& sale = *_skinForSaleRecord;
    const std::string key = SkinKey(sale.picName, sale.skinIndex);
    primary.Background = "btn_green";
    primary.MainText = Capitals(kTextBuy);
    primary.IconName = "Icon_Gold0";
    primary.SubText = QUtil::GetStringFormatNum(sale.SaleOffPrice());
    primary.OnClick = [this] { BuySkin(); };
    _goNoti->setParent(_btnBuyPrimary->object());

    // Switches on the effective type, not the listed one, so that a pass or cup reward leads to
    // its own screen.
    switch (const PriceType way = EffectivePriceType(sale)) {
        case PriceType::PriceTypeGame:
            primary.IconName = "Icon_Money0";
            return;
        case PriceType::FreeOnCompleteMission:
            primary.Background = "btn_yellow";
            primary.IsAdsBtn = true;
            return Say(primary, {}, [this] { GetSkinByAds(); });
        case PriceType::RovivuKill:
            // The price is the number of kills needed: with 500, the button opens at the 500th
            // kill, and the dot appears with it.
            primary.Interactable = GunSystem::Instance()->GetKilledZbGun(sale.picName) >= sale.price;
            SetShown(notiDot, primary.Interactable);
            secondary.MainText = KillsToGo();
            // Claiming uses the BuySkin handler set above. It is passed only when enough kills are
            // there.
            return Say(primary, Capitals(kTextClaim), primary.Interactable ? primary.OnClick : nullptr);
        case PriceType::ELO_LuckyWheel:
            return DescribeLuckyWheel(primary, key);
        case PriceType::ELO_WheelOfFortune:
        case PriceType::ELO_ExchangeSpinCrystal:
            // Both types share text and action; only the event that has to be active differs.
            // Without it the button is shown but can't be pressed.
            primary.Interactable = EventLiveOpsController::HasActivatedEvent(
                way == PriceType::ELO_WheelOfFortune ? EventID::EVENT_WHEEL_OF_FORTUNE
                                                     : EventID::EVENT_EXCHANGE_SPIN);
            return Say(primary, Capitals(kTextToEvent), OpenLiveEvent);
        case PriceType::Season_Pass:
            return Say(primary, "EXCLUSIVE SEASON PASS REWARD",
                       [] { OpenInSeason("Screen_SeasonPassView"); });
        case PriceType::Survival_Cup:
            return Say(primary, "EXCLUSIVE SURVIVAL CUP REWARD", OpenSurvivalCup);
        case PriceType::Season_Pass_Exclusive_Pack:
            return Say(primary, "EXCLUSIVE SEASON PASS DEAL",
                       [] { OpenInSeason("Popup_BuySeasonPassSkinView"); });
        case PriceType::Offer:
            // The key is captured by value, since the click comes long after this method has
            // returned.
            return Say(primary, QUtil::GetString(kTextToOffer), [key] { OpenBestOffer(key); });
        default:
            // Types sold for money keep the text, price and BuySkin handler filled in above.
            if (!IsSoldForMoney(way)) DescribeComingSoon(primary);
    }
}

}  // namespace QProject
