/*
 * Fills the card of one promotion pack and keeps it up to date while it is on screen. Init binds
 * the record and the holder, puts the reused widgets back to a known state and hands over to
 * CheckOwnedItem, which can also be called alone to fill the card again. That method sorts the
 * pack's items by kind, passes each group to its own Show method, then starts a countdown and lets
 * special packs override the general result. The deadline is kept in countsDownTo apart from the
 * running routine, so a card filled while inactive can start counting from enabled(). Hiding goes
 * through root, the holder, not the card itself.
 */
#include "meta/offers/packs/PromotionPacksContentFormat.h"

#include <algorithm>
#include <optional>

#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/Game.h"
#include "core/GameDirector.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/ExclusiveDealSelection.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/offers/packs/PromotionPackConverItemGroup.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/passes/PassSystem.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"
#include "ui/widgets/rewards/ItemReward.h"
#include "ui/widgets/scroll/Pager.h"

namespace QProject {

namespace {

// Works on its own parameter, so the caller can filter one list again for the next group. From a
// weapon, gold and a card, the kinds {GOLD, CASH} leave just the gold.
PromotionSystem::Items OfKinds(PromotionSystem::Items items, std::initializer_list<ItemType> kinds) {
    items.removeWhere([&](const auto& item) { return std::ranges::count(kinds, item->itemType) == 0; });
    return items;
}

}  // namespace

// --- Filling ----------------------------------------------------------------------------------------------

void PromotionPacksContentFormat::Init(const Shared<ConfigPromotionPacksRecord>& packRecord,
                                       Handle<PromotionPacksContentItem> holder,
                                       std::optional<bool> showButtonX) {
    // The card comes from a pool and may still show its previous pack, so everything a pack can
    // switch on is put back before the new one is filled in.
    for (const auto& conversion : lst_GameObjectConver) SetShown(conversion, false);
    // An absent option keeps the present setting, and a null holder below keeps the present root,
    // so a repeated Init may pass the record alone.
    showCloseBtn = showButtonX.value_or(showCloseBtn);
    if (holder) root = holder;
    current_PackRecord = packRecord;
    // May find nothing for this sku; CheckOwnedItem tests for that before it reads the end date.
    promoPackData = PromotionSystem::Dic_PromoPacksUnlocked().get(packRecord->sku);
    for (const auto& group : {go_GroupOwned, go_GroupTimeCountDown, go_GroupSaleOff, go_GroupFakePrice})
        SetShown(group, false);
    SetShown(go_GroupBuy, true);
    SetShown(txt_Info, false);
    SetShown(btn_BuySecondary, true);
    SetShown(groupClose, showCloseBtn);

    const auto connect = [this](const Handle<engine::Button>& button,
                                void (PromotionPacksContentFormat::*action)()) {
        if (!button) return;
        // Removing first keeps one subscription per button however often a pooled card is set up;
        // otherwise one tap would run the action several times.
        button->clicked.remove(this, action);
        button->clicked.add(this, action);
    };
    connect(btn_Close, &PromotionPacksContentFormat::CloseButtonClick);
    connect(btn_Video, &PromotionPacksContentFormat::VideoButtonClick);
    connect(btn_Buy, &PromotionPacksContentFormat::BuyButtonClick);
    connect(btn_BuySecondary, &PromotionPacksContentFormat::BuyButtonClick);
    if (exclusiveDealSelection) exclusiveDealSelection->Init();
    CheckOwnedItem();
}

// The deadline in countsDownTo is left alone here, so enabled() can resume the countdown.
void PromotionPacksContentFormat::disabled() {
    SetShown(exclusiveDealSelection, false);
}

// The order matters: old state is cleared, packs with nothing to offer leave early, the general
// fills run, and the special cases come last because they overwrite what the fills have set. Init
// must have set current_PackRecord.
void PromotionPacksContentFormat::CheckOwnedItem() {
    using enum ItemType;
    ConfigPromotionPacksRecord& pack = *current_PackRecord;
    const PromotionPackType kind = pack.packType();
    SetSpriteOf(img_BtnBuy, GUIManager::GetSpriteBase("btn_yellow"));
    imgGunsPicNames.clear();
    skinIdToPreview.clear();
    // The deadline goes together with the routine. If it stayed, enabled() would start counting
    // for the previous contents.
    countsDownTo.reset();
    IECountDownTime.stop();
    SetShown(go_GroupTimeCountDown, false);

    const Items items = PromotionSystem::GetListPackItems(current_PackRecord);
    const bool isOwned = PromotionSystem::OwnedThisPromo(pack.sku);
    // Leaves before any price or picture is set, as the whole holder disappears.
    if (items.empty()) {
        log::info(format("Promotion: {0} hide because null list item", pack.sku));
        return SetShown(root, false);
    }
    // A gun recommendation is on show just while it is the current one and not yet owned; an
    // outdated sku hides its holder.
    if (kind == PromotionPackType::GUN_RECOMMENDATION &&
        (isOwned || pack.sku != PromotionSystem::GetCurrentGunRecPromoSku()))
        return SetShown(root, false);

    ShowPrice();
    ShowGuns(OfKinds(items, {WEAPON, WEAPON_SKIN}));
    ShowPromoItems(OfKinds(items, {PROMO_ITEM, REMOVE_ADS}));
    ShowPiggyBank(OfKinds(items, {PIGGYBANK_ITEM}));
    // The layout has room for one card, so a pack with several shows its first.
    if (const Items cards = OfKinds(items, {CARD}); !cards.empty()) ShowCard(*cards.first());
    ShowCurrencies(OfKinds(items, {GOLD, CASH, WHEEL_TICKET, EST_COIN}));
    ShowBoxes(OfKinds(items, {GACHABOX}));
    ShowBattleItems(items);

    // A season pass layout without a countdown group isn't caught here and falls through to the
    // ordinary limited-time test.
    if (kind == PromotionPackType::SEASONPASS && go_GroupTimeCountDown) {
        SetShown(root, true);
        // The pass gives a remaining span, while the countdown needs a moment to compare with the
        // clock, so the span is added to now.
        CountDownTo(clock().now().addTicks(PassSystem::RemainTime_SeasonPass()));
    } else if (pack.limitedTime > 0 && !isOwned && promoPackData) {
        // An earlier expiry or an empty pack may have hidden the holder, so it is brought back for
        // an offer that still runs.
        SetShown(root, true);
        CountDownTo(promoPackData->date_EndPromo);
    }
    ShowOldPrice();
    // These follow the fills on purpose: the restore pack takes away the buy group, and the two
    // formats below put their own picture in slot 0 whatever was there.
    if (kind == PromotionPackType::REMOVE_ADS) SetupRemoveAdsPack_OwnedState();
    if (IsRestorePurchasePack()) SetupRestorePurchasePack();
    if (pack.packFormat == PromotionPackFormat::FORMAT_13)
        SetSpriteOf(InSlot(imgGuns, 0), GUIManager::GetSpriteBase("Icon_Energy"));
    if (pack.packFormat == PromotionPackFormat::FORMAT_17)
        SetSpriteOf(InSlot(imgGuns, 0), EventShortTimeController::SpecialSprite(
                                            EventShortTimeController::EST_TOKEN_SPRITE_NAME_THEME()));
    // skinIdToPreview was cleared at the top, so it is read after the fills. The button needs both
    // a skin row and a video bundle.
    const Shared<WeaponSkinRecord> skin = PackGun(skinIdToPreview).SkinRow();
    SetShown(btn_Video, skin && !skin->videoBundle.empty());
    SetupPackInfo();
}

// --- Prices and texts -------------------------------------------------------------------------------------

void PromotionPacksContentFormat::ShowPrice() {
    // A gold price is the table's number with separators, any other comes from PaymentController
    // with the table's price passed along. The restore pack gets no price text.
    const ConfigPromotionPacksRecord& pack = *current_PackRecord;
    SetShown(go_GoldPrice, IsGoldPriced(pack.sku));
    if (IsGoldPriced(pack.sku)) {
        SetTextOf(txt_realPrice, QUtil::FormatNumberWithComma(roundEven(pack.priceDisplay)));
    } else if (!IsRestorePurchasePack()) {
        SetTextOf(txt_realPrice,
                  PaymentController::GetLocalizedPricing_SymbolAfter(pack.sku, toText(pack.priceDisplay)));
    }
}

/// In the store's currency it stands to the real one as in the table.
void PromotionPacksContentFormat::ShowOldPrice() {
    const ConfigPromotionPacksRecord& pack = *current_PackRecord;
    // Without a positive old price there is nothing to strike out, and priceDisplay is the divisor
    // further down, so zero must not get past here.
    if (pack.oldPrice <= 0 || pack.priceDisplay <= 0) return;
    SetShown(go_GroupFakePrice, true);
    if (IsRestorePurchasePack()) return;
    // With no sku or a price in gold there is no store price to scale, so the table's old price is
    // shown as it is.
    if (pack.sku.empty() || IsGoldPriced(pack.sku))
        return SetTextOf(txt_fakePrice, QUtil::FormatNumberWithComma(pack.oldPrice));
    // With 5 as the price and 10 as the old price in the table, a local price of 120 gives 120 *
    // 2, shown as 240.00.
    const double fake = PaymentController::GetLocalizedPricingDecimal(pack.sku, pack.priceDisplay) *
                        double(pack.oldPrice / pack.priceDisplay);
    SetTextOf(txt_fakePrice,
              PaymentController::GetLocalizedPricing_SymbolAfter(pack.sku, toText(fake, "F2"), false));
}

// Also runs when a piggy bank's countdown ends, to choose its texts again without refilling the
// card.
void PromotionPacksContentFormat::SetupPackInfo() {
    ConfigPromotionPacksRecord& pack = *current_PackRecord;
    if (!pack.saleOff.empty()) {
        SetShown(go_GroupSaleOff, true);
        SetTextOf(txt_SaleOffPercent, pack.saleOff);
    }
    if (pack.packType() == PromotionPackType::PIGGYBANK) return ShowPiggyTexts();
    SetTextOf(txt_Title, ResourceStringController::GetLocalizedString(pack.title, pack.title));
    const bool isTokenBooster = pack.packFormat == PromotionPackFormat::FORMAT_17;
    // Other formats leave txt_Info as they find it: Init has hidden it, or
    // SetupRestorePurchasePack has just filled it.
    if (!isTokenBooster && pack.packFormat != PromotionPackFormat::FORMAT_13) return;
    SetShown(txt_Info, true);
    SetTextOf(txt_Info, isTokenBooster ? EventShortTimeController::GetTokenBoosterDesString()
                                       : EventShortTimeEnergyController::Instance()->GetBoostDesString());
}

// Picks the texts by where the step stands against the last two showing steps. With steps 5, 10
// and 20, step 9 is still filling, 10 to 19 is nearly full, and from 20 on the expiration time
// decides. The list needs at least two entries.
void PromotionPacksContentFormat::ShowPiggyTexts() {
    const auto tell = [this](int title, int description) {
        SetTextOf(txt_Title, QUtil::GetString(title));
        SetTextOf(txt_PiggyDesc, QUtil::GetString(description));
    };
    constexpr int kFilling = 102001, kHowItFills = 102004, kNearlyFull = 102002, kWorthBreaking = 102008;
    constexpr int kFull = 102003, kBreakItInTime = 102011, kLastChance = 102010, kTimeIsOver = 102009;
    const List<int> steps = PromotionSystem::CurrentPiggyBank()->ShowingSteps;
    const int step = User().piggyBank_CurStep;
    if (step < steps[steps.size() - 2]) return tell(kFilling, kHowItFills);
    if (step < steps.last()) return tell(kNearlyFull, kWorthBreaking);
    if (User().piggyBank_ExpirationTime > clock().now().ticks()) return tell(kFull, kBreakItInTime);
    // A side effect beyond the texts: this flag of ShopBankView is raised once the full bank's
    // time has passed.
    ShopBankView::forceShowPiggyAgain() = true;
    tell(kLastChance, kTimeIsOver);
}

// --- The offer's time -------------------------------------------------------------------------------------

void PromotionPacksContentFormat::CountDownTo(const Date& end) {
    SetShown(go_GroupTimeCountDown, true);
    // Must be set before StartCountDown, which reads the end from here and not from a parameter.
    countsDownTo = end;
    StartCountDown();
}

/// A card that is filled while it is hidden counts once it is shown.
void PromotionPacksContentFormat::StartCountDown() {
    // Stopping first means that a refill followed by enabled() can't leave two routines writing to
    // the same label. With no deadline set, nothing starts.
    IECountDownTime.stop();
    if (countsDownTo && object().isActive()) IECountDownTime = start(IE_CountDownLimitTime(*countsDownTo));
}

// Takes the end by value, so it still has it for the log after countsDownTo is reset. An end that
// has already passed skips the loop and goes on to the expiry.
Routine PromotionPacksContentFormat::IE_CountDownLimitTime(Date endTime) {
    while (clock().now() < endTime) {
        SetTextOf(txt_TimeCountDown, QUtil::TimeToStringFull((endTime - clock().now()).ticks()));
        co_await seconds(1);
    }
    co_await nextFrame();  // it may be on its way to being shown
    // Forgotten before anything is hidden, or the next enabled() would start a finished countdown
    // again.
    countsDownTo.reset();
    SetShown(go_GroupTimeCountDown, false);
    // A piggy bank outlives its countdown: it stays visible and just changes its texts, while
    // other packs are reported as run out and hidden.
    if (current_PackRecord->packType() == PromotionPackType::PIGGYBANK) {
        SetupPackInfo();
        co_return;
    }
    PromotionSystem::OnPackRanOut(current_PackRecord->sku);
    log::info(format("Promotion: {0} hide because this pack time out; endTime = {1}", current_PackRecord->sku,
                     endTime));
    SetShown(root, false);
}

// The holder calls this once the pack is owned or bought. The countdown of the days without ads is
// a separate routine and isn't touched.
void PromotionPacksContentFormat::StopCountDown() {
    countsDownTo.reset();
    IECountDownTime.stop();
    SetShown(root, false);
}

// --- Packs that remove the ads, or restore purchases ------------------------------------------------------

void PromotionPacksContentFormat::ShowOwned() {
    // Nothing in CheckOwnedItem undoes this swap; Init puts the three widgets back.
    SetShown(btn_BuySecondary, false);
    SetShown(go_GroupOwned, true);
    SetShown(go_GroupBuy, false);
}

void PromotionPacksContentFormat::SetupRemoveAdsPack_OwnedState() {
    const std::string& sku = current_PackRecord->sku;
    // The permanent product is tested first, as it outranks any days still running. Its own card
    // reads as owned, and the others go on to be locked.
    if (PromotionSystem::IsSubscriptionAdsForever()) {
        ShowOwned();
        if (sku != PromotionSystem::CurrentForeverAdsSKU()) SetLockedRemoveAdsPack();
    } else if (ServerConfigManager::lServerTime() < User().subscriptionAdsOfferEndTime) {
        if (sku != PromotionSystem::current_ads_sku.Get()) return SetLockedRemoveAdsPack();
        ShowOwned();
        IECountDownRemoveAdsTime.stop();
        if (object().isActive()) IECountDownRemoveAdsTime = start(CountDownRemoveAdsTime());
    }
}

void PromotionPacksContentFormat::SetLockedRemoveAdsPack() {
    // Inside a Pager the page is taken out by hiding its holder. Elsewhere the popup's card reads
    // as owned, and a card without a close button goes through the close action.
    if (object().componentUpwards<Pager>()) return SetShown(root, false);
    showCloseBtn ? ShowOwned() : CloseButtonClick();
}

Routine PromotionPacksContentFormat::CountDownRemoveAdsTime() {
    constexpr int kTextRemaining = 5000216;
    const Handle<Label> line = InSlot(txtGunsName, 0);
    // A placeholder stands in until the server's time is known, since no remaining time can be
    // worked out before that.
    SetTextOf(line, "-- : -- : --");
    SetShown(go_NoServerTime, true);
    while (!ServerConfigManager::HaveServerTime()) co_await nextFrame();
    SetShown(go_NoServerTime, false);
    while (QSystem::instance()->adFree.IsSubscriptionAdsOffer()) {
        // The end is read again on each pass, so days added while the card is open lengthen the
        // countdown at once.
        const Date end = ServerConfigManager::FromFileTime(User().subscriptionAdsOfferEndTime);
        SetTextOf(line,
                  format("<size=32>{0}: <color=#008800>{1}</color></size>", QUtil::GetString(kTextRemaining),
                         QUtil::TimeToStringFull((end - ServerConfigManager::Now()).ticks())));
        co_await seconds(1);
    }
    // When the days run out, the popup closes, while the shop is asked to refresh itself.
    showCloseBtn ? CloseButtonClick()
                 : GameDirector::Events().HandleEvent(ShopBankActionUIEvent(ShopBankUIAction::RefreshView));
}

bool PromotionPacksContentFormat::IsRestorePurchasePack() const {
    // The pack is known by its sku alone, the application's id with a fixed suffix, so the test
    // follows the id of each build.
    return current_PackRecord->sku == device().application().id + ".restorepurchase";
}

// There is nothing to buy here, so an explanation takes the place of the buy group. The holder may
// call this again after its own ownership check.
void PromotionPacksContentFormat::SetupRestorePurchasePack() {
    constexpr int kText = 102230;
    SetShown(go_GroupBuy, false);
    SetShown(txt_Info, true);
    SetTextOf(txt_Info, QUtil::GetString(kText));
}

DESCRIBE(PromotionPacksContentFormat, Component) {
    FIELDS(imgGuns, imgGunsFade, txtGunsName, txtSkinPower, txtSkinGun, gunPreviews, btnToolTips,
           lst_GameObjectConver, imgGun_Main, lstItemRewardCurrency);
    FIELDS(img_ProgressFill, txt_ProgressPercent, txt_PiggyDesc, piggyBankFullText_Color);
    FIELDS(cardUI, lst_ImgBehind, img_BG_Name, txt_CardName, txt_CardName_Rarity, txt_CardAmount,
           txt_upperBoxCount, txt_premiumBoxCount, txt_ultraBoxCount, group_BattleItemChest, group_Boost,
           group_Consumable);
    FIELDS(img_BtnBuy, txt_realPrice, txt_fakePrice, txt_SaleOffPercent, go_GoldPrice, go_GroupFakePrice,
           go_GroupSaleOff, go_GroupBuy, go_GroupOwned, groupClose, btn_Buy, btn_BuySecondary, btn_Video,
           btn_Close, exclusiveDealSelection);
    FIELDS(txt_Title, txt_Info, txt_TimeCountDown, go_GroupTimeCountDown, go_NoServerTime, root,
           showCloseBtn);
    // These two handlers are not connected in Init, unlike the close, video and buy buttons.
    OPERATIONS(OnToolTipBtnPointerDown, ChooseSkinClick);
}

}  // namespace QProject
