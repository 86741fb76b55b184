/*
 * Grants the contents of a promotion pack row by row and reports them as rewards.
 * ApplyPromoPack_QV2 hands out guns, skins and money first, then ad-free days, the piggy bank,
 * cards and boxes, and finally battle items and event boosts; then it records the pack and saves
 * the game. Cards take a detour: they are stored as a debt in kOwedCards, which a single routine
 * works off when cards are unlocked. Extras that come with gold and cash packs enter through
 * ApplyBattleItemForGoldCashPack.
 */
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/shop/ConfigShopBank.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "data/GrantedReceipts.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using PackRows = ConfigPromotionPacksItems::RowList;
using PackRow = ConfigPromotionPacksItemsRecord;

// --- Guns, skins and money ---

/// False when the player has it already.
bool GrantGun(const std::string& picName) {
    // A new gun comes with ten full clips: with a maxCLIP of 30 that is 300 bullets.
    constexpr int kClips = 10;
    QSystem& system = *QSystem::instance();
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(picName);
    if (system.guns.CheckHaveGun(gun->idItem)) return false;
    system.guns.InventoryUpdate(gun->idItem, User().GunLevel(), true);
    system.armour.AddBulletGun(gun->idItem, gun->maxCLIP * kClips);
    return true;
}

/// The same for a skin, "AK47_3".
bool GrantSkin(const std::string& key) {
    QSystem& system = *QSystem::instance();
    if (system.skins.isOwnedGunSkin(key)) return false;
    // The key is split into the gun and the skin's number. The number is read without a check, so
    // the key must contain one.
    const SkinKeyParts parts(key);
    system.skins.UnlockGunSkinOnly(parts.gun, parts.skin.value(), false);
    return true;
}

/// What the player has already is paid out, in one sum with the pack's own money.
void GrantGunsAndMoney(const PackRows& rows, PaymentController::Rewards& rewards) {
    // The multiplier follows the furthest battle completed, and is used below for the pack's cash
    // rows.
    const auto progress =
        Tables().ConfigShopBankCashProgression()->GetConfigById(User().BattleCompletedVal().Max(), false);
    int gold = 0, cash = 0, tickets = 0, coins = 0;
    for (const Shared<PackRow>& row : rows) {
        const bool isGun = row->itemType == ItemType::WEAPON;
        if (isGun || row->itemType == ItemType::WEAPON_SKIN) {
            if (isGun ? GrantGun(row->gunPic) : GrantSkin(row->gunPic)) {
                rewards.add(
                    {isGun ? PurchaseRewardType::Weapon : PurchaseRewardType::WeaponSkin, 1, row->gunPic});
            } else {
                // With a convertGold of 50, a gun already owned and a gold row of 100 end in one
                // payment of 150. No weapon reward is listed for it.
                gold += row->convertGold;
                cash += row->convertCash;
            }
        }
        if (row->itemType == ItemType::GOLD) gold += row->amount;
        // Only the pack's own cash is scaled by progress; convertCash above is added as it stands
        // in the table.
        if (row->itemType == ItemType::CASH)
            cash += toInt(FloatExtensions::RoundToK(progress->Multiplier * float(row->amount)));
        if (row->itemType == ItemType::WHEEL_TICKET) tickets = row->amount;
        if (row->itemType == ItemType::EST_COIN) coins = row->amount;
    }
    QSystem& system = *QSystem::instance();
    // Sums of zero are skipped, so the rewards hold no empty entries. Tickets and coins below are
    // credited without being listed as rewards.
    if (gold != 0) {
        rewards.add({PurchaseRewardType::Gold, gold});
        system.money.AddPayMoney(gold, TradeFeature::ShopIAP);
    }
    if (cash != 0) {
        rewards.add({PurchaseRewardType::Cash, cash});
        system.money.AddGameMoney(cash, TradeFeature::ShopIAP);
    }
    if (tickets != 0) system.tickets.AddWheelTicket(tickets, false);
    if (coins != 0) system.tickets.AddESTCoin(coins, false);
}

/// What only counts until the short-time event ends.
void GrantToEvent(ItemType kind) {
    // Called for every row of a pack; kinds other than these two pass through without effect.
    if (kind == ItemType::REFILL_ENERGY) EventShortTimeEnergyController::Instance()->OnBoostSuccess();
    if (kind == ItemType::EST_TOKEN_BOOSTER) User().EST_activeTokenBoost = true;
}

// Besides extending the ad-free time this resets the counter of watched video ads, saves that, and
// refills the ad spins of the lucky wheel to a full cycle.
void GrantDaysWithoutAds(int days) {
    QSystem::instance()->adFree.SubscriptionAdsOffer_Extend(days);
    AdsController::ResetVideoAdsWatchAdsCounter();
    AdsController::SaveUserData();
    LuckySpinnerManager::SetRemainAdsToSpin(LuckySpinConfig::Current().AdsSpinPerCycle);
}

void GrantPiggyBank(const std::string& receipt, PaymentController::Rewards& rewards) {
    QSystem& system = *QSystem::instance();
    const int inBank = User().piggyBank_CurGoldAmount();
    // With a receipt, GrantedReceipts settles the amount and is given the current balance; without
    // one the balance itself is paid.
    const int gold = receipt.empty() ? inBank : GrantedReceipts::PiggyGold(receipt, inBank);
    rewards.add({PurchaseRewardType::Gold, gold});
    system.money.AddPayMoney(gold, TradeFeature::ShopIAP);
    // The gold is already credited at this point. What follows is for the battle alone, with the
    // top bar's position, or a default one when there is no bar.
    if (system.gameCurState() != GameState::GAME_STATE_ACTION_PHRASE) return;
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    RewardReceivedManager::AddGold(gold, bar ? bar->object().position() : Vector3(), true);
}

// --- Cards and boxes. They are stored as owed until they can be opened ---

constexpr StoredRecord<List<int>> kOwedCards{"purchase_owed_cards"};  ///< pairs: the draw, and how many

// Adds two numbers at a time, and OpenOwedCards relies on that: a gunPic of "3" with an amount of
// 5 is stored as 3, 5. A gunPic that is no number counts as draw 1.
void OweCards(const PackRow& row) {
    kOwedCards->add(parseOr(row.gunPic, 1));
    kOwedCards->add(row.amount);
    kOwedCards.Save();
}

Routine OpenOwedCards() {
    co_await nextFrame();  // the purchase is saved first
    // The list is read afresh on each turn, so cards owed while the routine is running are opened
    // by it too.
    while (!kOwedCards->empty()) {
        while (!CardSystemController::Unlocked()) co_await nextFrame();
        BoxGachaManager::AddTotalCardGachaAmount((*kOwedCards)[0], (*kOwedCards)[1]);
        BoxGachaManager::AddNewCardForUser();
        // The pair leaves the stored list only after its cards were added, and the shorter list is
        // saved before any popup is shown.
        kOwedCards->removeRange(0, 2);
        kOwedCards.Save();
        // Away from the map the cards are given without a popup, and the next pair follows at
        // once.
        if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP) continue;
        // Whatever lies on the topmost layer is closed first, to make room for the card popup.
        if (Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost) > 0) {
            PopupController::Instance()->Pop();
            GUIManager::BackHandle(ViewLayerType::Topmost);
        }
        BoxGachaManager::OnShowBoxGachaPopUp(nullptr, PopUpGachaBoxUIAction::ShowCardImmediately);
        // Waits at least one frame before looking, then until the popup is no longer the latest
        // view, so that two draws do not show at once.
        do co_await nextFrame();
        while (GUIManager::IsLastestView("Popup_BoxGachaView"));
    }
}

// Boxes go out as one flat list with an entry for each box: a row for box 5 with an amount of 3
// adds 5, 5, 5. The rows of all box kinds are opened together.
void OweBoxes(const PackRows& rows) {
    List<int> boxes;
    for (const Shared<PackRow>& row : rows) {
        for (int i = 0; row->itemType == ItemType::GACHABOX && i < row->amount; ++i)
            boxes.add(parse<int>(row->gunPic));
    }
    ComboCardBoxSystem::OpenComboBox(boxes, BoxEarnLocation::COMBOCARDBOX);
}

}  // namespace

void PaymentController::ApplyBattleItemForGoldCashPack(
    const List<Shared<ConfigShopBankItemExtraRecord>>& itemExtraRecords) {
    for (const auto& row : itemExtraRecords) {
        const ItemType kind = row->itemType;
        // Extra rows of kinds other than these three combos are ignored.
        if (kind == ItemType::BOOST_COMBO || kind == ItemType::TBOOST_COMBO || kind == ItemType::CONSUM_COMBO)
            BattleItemManager::Receive(kind, row->amount, TradeFeature::ShopIAP);
    }
}

// The SKU must be in the promotion table, since the record is used without a check.
PaymentController::Rewards PaymentController::ApplyPromoPack_QV2(std::string_view sku, bool fromIAP,
                                                                 const std::string& receipt) {
    const Shared<ConfigPromotionPacksRecord> pack = Tables().configPromotionPacks()->GetConfigBySku(sku);
    const PackRows rows = PromotionSystem::GetListPackItems(pack);
    // Gives the first row of a kind, or null when the pack has none. Ad-free days and cards are
    // therefore taken from one row only, while boxes, guns and money look through all rows.
    const auto first = [&rows](ItemType kind) {
        return rows.find([kind](const Shared<PackRow>& row) { return row->itemType == kind; });
    };
    Rewards rewards;
    GrantGunsAndMoney(rows, rewards);
    if (const auto* row = first(ItemType::REMOVE_ADS)) GrantDaysWithoutAds((*row)->amount);
    if (first(ItemType::PIGGYBANK_ITEM)) GrantPiggyBank(receipt, rewards);
    if (const auto* row = first(ItemType::CARD)) {
        rewards.add({PurchaseRewardType::Card});
        OweCards(**row);
    }
    if (first(ItemType::GACHABOX)) {
        rewards.add({PurchaseRewardType::Box});
        OweBoxes(rows);
    }
    // Each row passes through both calls, including those granted above.
    for (const Shared<PackRow>& row : rows) {
        BattleItemManager::Receive(row->itemType, row->amount, TradeFeature::ShopIAP);
        GrantToEvent(row->itemType);
    }
    PromotionSystem::RecordPack(pack->sku, fromIAP);
    QSystem& system = *QSystem::instance();
    system.state.isGameResourceChanged = true;
    // Saving comes before the cards are opened, so the grant and its record do not wait for the
    // player to go through the popups.
    system.SaveGame();
    OpenOwedCardsInTurn();
    return rewards;
}

void PaymentController::OpenOwedCardsInTurn() {
    QSystem& system = *QSystem::instance();
    Purchase& run = purchase();
    // Only one routine may run at a time. A second one would read the same first pair and could
    // open it twice.
    if (!kOwedCards->empty() && !run.cardOpening.isRunning()) run.cardOpening = system.start(OpenOwedCards());
}

}  // namespace QProject
