/*
 * Holds the lasting state of the promotion packs: which are unlocked, which are owned, and how far
 * the piggy bank has come. Unlocked packs live in memory beside their saved text and are read
 * again when the stored text differs. Changes made to them directly must therefore be followed by
 * a store, for which callers use SavePromoData. RecordPack takes in a purchase and marks it in the
 * way that suits the kind of pack. Counters and cooldowns sit in run(), apart from the saved
 * packs.
 */
#include "meta/offers/PromotionSystem.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/economy/Purchases.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/battle/FarmModeManager.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PopupHijackMembership.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/StoredTwins.h"

namespace QProject {

DESCRIBE(PromoPacksData) {
    FIELDS(sku, limitShow, priorityPopUp, orderInShop, pacingMission, date_EndPromo, waitPacingMission,
           items);
}

// A pack without an end date runs on without limit. One with a date is over at that very moment,
// not after it.
bool PromoPacksData::IsRunning() const {
    return !date_EndPromo.isSet() || clock().now() < date_EndPromo;
}

// --- What is saved ----------------------------------------------------------------------------------------

namespace {

// The short-time event sells packs of its own, which come and go with it.
constexpr StoredTwins<std::string> kUnlockedPacks{Stored<std::string>("dic_promo_unlocked"),
                                                  Stored<std::string>("EST_dic_promo_unlocked")};
// Two lists, so that a purchase inside the short-time event doesn't count as owned outside it, nor
// the other way round.
constexpr StoredRecord<List<std::string>> kOwnedPacksNormal{"list_promo_owned"},
    kOwnedPacksOfEvent{"EST_list_promo_owned"};

// Chosen at each call, because the player can enter or leave the event in between. Don't keep the
// reference across such a change.
const StoredRecord<List<std::string>>& OwnedPacks() {
    return EventShortTimeController::IsInSpecialSpace() ? kOwnedPacksOfEvent : kOwnedPacksNormal;
}
// Kept as text, which ShowBannerDoubleReward and its setter turn to and from a bool.
constexpr Stored<std::string> kDoubleRewardQueued{"show_banner_double_reward", "False"};

/// The unlocked packs in memory, beside the text that they were read from or written as.
struct HeldPacks {
    PromotionSystem::UnlockedPacks packs;
    std::string text;
};

/// An item's kind is no column of its table, and yet it is saved.
Json ToSavedPack(const PromoPacksData& data) {
    Json items = Json::array();
    for (const auto& item : data.items)
        items.add(Json::parse(toJsonText(*item)).set("itemType", item->itemType));
    return Json::parse(toJsonText(data)).set("items", items);
}

Shared<PromoPacksData> FromSavedPack(const Json& saved) {
    const auto data =
        Shared<PromoPacksData>::make(fromJsonText<PromoPacksData>(saved.write()).value_or(PromoPacksData()));
    for (int i = 0; i < data->items.size(); ++i)
        data->items[i]->itemType = ItemType(saved["items"][i]["itemType"].asInteger());
    return data;
}

void StoreUnlockedPacks() {
    HeldPacks& held = sessionState<HeldPacks>();
    Json saved = Json::object();
    for (const auto& [sku, data] : held.packs) saved.set(sku, ToSavedPack(*data));
    // The text is remembered as well as stored. The next read then finds the two equal and keeps
    // the present objects instead of building new ones.
    held.text = saved.write();
    kUnlockedPacks = held.text;
}

}  // namespace

PromotionSystem::Run& PromotionSystem::run() {
    return sessionState<Run>();
}

/// Read anew when a cloud save has replaced the text. Packs that can't be offered any more are left out.
PromotionSystem::UnlockedPacks& PromotionSystem::Dic_PromoPacksUnlocked() {
    HeldPacks& held = sessionState<HeldPacks>();
    const std::string text = kUnlockedPacks;
    // As long as the text is the same, callers get the same objects, so what they change in a pack
    // is seen by the next caller even before it is saved.
    if (text == held.text) return held.packs;
    held = {{}, text};
    const Json all = Json::tryParse(text);
    for (const auto& [sku, saved] : all.members()) {
        const Shared<PromoPacksData> data = FromSavedPack(saved);
        // Without saved items the table supplies them, and a sku that it doesn't know is dropped.
        // A pack that brings its own items is kept even without a table row.
        if (data->items.empty()) {
            if (!PackOf(sku)) {
                log::info(format("Promotion: cannot find config {0} -> remove", sku));
                continue;
            }
            data->items = Tables().configPromotionPacksItems()->GetItemsBySku(sku);
        }
        // A gun or skin row that names no gun makes the whole pack unfit to be offered.
        if (!HasBlankGun(data->items)) held.packs.add(sku, data);
    }
    return held.packs;
}

bool PromotionSystem::HasBlankGun(const Items& items) {
    // The picture name counts only for guns and skins. Items of other types may carry "0" there.
    return items.find([](const auto& item) { return IsGunOrSkin(item->itemType) && item->gunPic == "0"; });
}

void PromotionSystem::SetDicPromoPacksUnlocked(UnlockedPacks packs) {
    sessionState<HeldPacks>().packs = std::move(packs);
    StoreUnlockedPacks();
}

// Order is changed by building a new dictionary in the wanted order, lowest priorityPopUp first.
// The pack records are shared and not copied, so pointers to them stay good, while a reference to
// an entry of the old dictionary does not.
void PromotionSystem::SortUnlocked() {
    const UnlockedPacks& packs = Dic_PromoPacksUnlocked();
    List<std::string> skus = packs.keys();
    skus.sort([&](const auto& a, const auto& b) {
        return packs.at(a)->priorityPopUp < packs.at(b)->priorityPopUp;
    });
    UnlockedPacks sorted;
    for (const std::string& sku : skus) sorted.add(sku, packs.at(sku));
    SetDicPromoPacksUnlocked(std::move(sorted));
}

// Gives the list itself for changes in place. Those reach storage through SavePromoData, unlike
// Setlst_PromoSkuOwned, which goes through Set.
List<std::string>& PromotionSystem::Lst_PromoSkuOwned() {
    return *OwnedPacks();
}

void PromotionSystem::Setlst_PromoSkuOwned(List<std::string> skus) {
    OwnedPacks().Set(std::move(skus));
}

std::string PromotionSystem::CurrentForeverAdsSKU() {
    // Until another sku has been stored, FOREVER_ADS_SKU_20 is the current one.
    return PlayerPrefs::GetString("current_forever_ads_sku", std::string(FOREVER_ADS_SKU_20));
}

bool PromotionSystem::ShowBannerDoubleReward() {
    return isTrue(kDoubleRewardQueued.Get());
}

void PromotionSystem::SetShowBannerDoubleReward(bool wasQueued) {
    kDoubleRewardQueued = toText(wasQueued);
}

void PromotionSystem::SavePromoData() {
    if (!Dic_PromoPacksUnlocked().empty()) StoreUnlockedPacks();
    if (!OwnedPacks()->empty()) OwnedPacks().Save();
    QSystem::instance()->SaveGame();
}

// --- Purchases --------------------------------------------------------------------------------------------

PromotionSystem::Pack PromotionSystem::PackOf(std::string_view sku) {
    // Callers use the result as a test of whether the table still knows the sku, so check it
    // before reading from it.
    return Tables().configPromotionPacks()->GetConfigBySku(sku);
}

void PromotionSystem::RecordPack(const std::string& sku, bool fromIAP) {
    // The sku must be in the table, since its row is read without a check.
    const PromotionPackType type = PackOf(sku)->packType();
    if (type == PromotionPackType::REMOVE_ADS) current_ads_sku = sku;
    // A piggy bank moves on to the next level instead of being listed as owned, so it can be
    // bought again and again.
    if (type == PromotionPackType::PIGGYBANK) {
        OnPurchasePiggyBankComplete();
    } else if (sku == PopupHijackMembership::SKU_MEMBERSHIP_HIJACK) {
        // An exclusive deal skips this branch and leaves no mark of ownership, so the player can
        // buy it again with another skin.
        FarmModeManager::EnrollMembership();
    } else if (type != PromotionPackType::EXCLUSIVE) {
        if (PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(sku)) {
            PassSystem::DailyPassData().boughtLastSeasonEndSeasonSkinPack = true;
            PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
        } else if (ComboCardBoxSystem::IsComboCardBoxSku(sku)) {
            // Like the season flag above, this is read by IsBoughtForNow and takes the pack out of
            // the shop without a lasting entry.
            ComboCardBoxSystem::BoughtComboCardBoxPackToday = true;
        } else if (fromIAP && !OwnedThisPromo(sku) && !IsSeasonPassSkinPackSku(sku)) {
            Lst_PromoSkuOwned().add(sku);
        }
    }
    const auto trigger = Tables().configPromotionPacksTrigger()->GetRecordBySku(sku);
    // A pack whose trigger has a cooldown starts it with the purchase, whatever branch was taken
    // above.
    if (trigger && trigger->CooldownInSecond > 0) StartCooldown(*trigger);
    SavePromoData();
}

void PromotionSystem::StartCooldown(const ConfigPromotionPacksTriggerRecord& trigger) {
    // A pack is either delayed or cooling down, so the delay goes first. The end is stored as a
    // moment: 3600 seconds set at 10:00 give 11:00. A cooldown that is already noted is
    // overwritten, so callers that mustn't extend it have to check.
    run().dic_PromoPacksDelayTime.remove(trigger.Sku);
    run().dic_PromoPacksCooldownTime.set(trigger.Sku,
                                         ServerConfigManager::Now().addSeconds(trigger.CooldownInSecond));
}

void PromotionSystem::OnPurchasePromoPacksComplete(const std::string& sku,
                                                   const std::function<void()>& callBack) {
    RecordPack(sku, true);
    // Runs after the purchase has been recorded and saved, so the callback already sees the new
    // state. It may be empty.
    if (callBack) callBack();
}

bool PromotionSystem::UserOwnedSkinOrWeapon(const std::string& sku) {
    constexpr std::string_view arr_SKU_NotNeedCheckOwned[] = {"com.tessaline.promo.destruction",
                                                              "com.tessaline.promo.exclusivedeal"};
    constexpr float kEnoughSkins = 0.6f;  // of all its guns and skins
    // Both skus always count as not owned, whatever their items are.
    if (std::ranges::count(arr_SKU_NotNeedCheckOwned, sku) > 0) return false;
    const Items items = PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(sku)
                            ? PassSystem::GetCurrentDailyPassEndSeasonSkinPackItems()
                            : Tables().configPromotionPacksItems()->GetItemsBySku(sku);
    // A pack with nothing in it counts as owned, which keeps it from popping up.
    if (items.empty()) return true;
    int all = 0, ownedSkins = 0;
    for (const auto& item : items) {
        if (!IsGunOrSkin(item->itemType)) continue;
        const PackGun gun(item->gunPic);
        all += 1;
        // One owned gun settles it, while skins are weighed together at the end.
        if (item->itemType == ItemType::WEAPON && gun.HasGun()) return true;
        if (item->itemType == ItemType::WEAPON_SKIN && gun.HasSkin()) ownedSkins += 1;
    }
    // 3 owned skins among 5 rows give 0.6 and are enough, 2 among 4 give 0.5 and are not. Guns
    // that aren't owned still count in the total. The first test also avoids dividing by zero when
    // the pack has no gun or skin.
    return ownedSkins > 0 && float(ownedSkins) / float(all) >= kEnoughSkins;
}

bool PromotionSystem::IsSubscriptionAdsForever() {
    const std::string sku = CurrentForeverAdsSKU();
    // Either record is enough: the list of owned packs, which differs inside the event, or the
    // player's purchases.
    return OwnedThisPromo(sku) || QSystem::instance()->purchases.UserBoughThisSKU(sku);
}

bool PromotionSystem::HasCardItems(const std::string& sku) {
    return Tables().configPromotionPacksItems()->GetItemsBySku(sku).findIndex(
               [](const auto& item) { return item->itemType == ItemType::CARD; }) >= 0;
}

PromotionSystem::Pack PromotionSystem::IsPackGunRecommend(std::string_view sku) {
    return Tables().configPromotionPacks()->GetGunReccomendPacksBySku(sku);
}

Date PromotionSystem::MondayNextWeek() {
    constexpr int kWeek = 7;
    const Date today = clock().now().date();
    // Adding a week before the remainder keeps it from going negative, however Sunday is numbered.
    // Wednesday gives 2 and so 5 days ahead. Monday gives 0 and so a full 7 days, never the same
    // day.
    const int sinceMonday = (int(today.weekday()) - int(Weekday::Monday) + kWeek) % kWeek;
    return today.addDays(kWeek - sinceMonday);
}

// --- The piggy bank ---------------------------------------------------------------------------------------

Shared<ConfigPiggyBankRecord> PromotionSystem::CurrentPiggyBank() {
    return Tables().configPiggyBankInfo()->GetPiggyBankInfoByLevel(User().piggyBank_PigLevel);
}

bool PromotionSystem::UnlockPiggyBank() {
    return User().newUserVersion >= 0;
}

bool PromotionSystem::IsPiggyBankFull() {
    return User().piggyBank_CurStep >= CurrentPiggyBank()->ShowingSteps.size();
}

void PromotionSystem::SetPiggyBankCountDown() {
    User().piggyBank_ExpirationTime =
        clock().now().ticks() + CurrentPiggyBank()->ExpirationTime * Span::kPerSecond;
    QSystem::instance()->SaveGameLocal();
}

void PromotionSystem::OnPurchasePiggyBankComplete() {
    User().piggyBank_PigLevel =
        std::min(User().piggyBank_PigLevel + 1, Tables().configPiggyBankInfo()->count());
    ResetPiggyBank_Progress();
}

void PromotionSystem::ResetPiggyBank_Progress() {
    // Progress starts at 1, not 0. The cleared flag lets PacePiggyBank restart the battle counter
    // when the new bank is full.
    User().piggyBank_CurStep = 1;
    User().piggyBank_ExpirationTime = 0;
    User().piggyBank_ResetPacingMissionWhenFull = false;
    QSystem::instance()->SaveGameLocal();
}

// --- For developers ---------------------------------------------------------------------------------------

void PromotionSystem::ClearOwnedSku() {
    Lst_PromoSkuOwned().clear();
    QSystem::instance()->adFree.SubscriptionAdsOffer_UnRegister();
    SavePromoData();
}

void PromotionSystem::ClearOwnedSku(const std::string& sku) {
    current_ads_sku = "";
    Lst_PromoSkuOwned().remove(sku);
}

void PromotionSystem::ClearUnlockedPromo() {
    Dic_PromoPacksUnlocked().clear();
    SavePromoData();
}

void PromotionSystem::ClearAllRemoveAdsPurchase() {
    const auto removesAds = [](const std::string& sku) {
        return sku == FOREVER_ADS_SKU_20 || sku == LIMITDAY_ADS_SKU_7D;
    };
    Lst_PromoSkuOwned().removeWhere(removesAds);
    std::string& purchased = QSystem::instance()->features.prevPurchased;
    List<std::string> skus = split(purchased, ';');
    skus.removeWhere(removesAds);
    // The text is rebuilt with the same separator it was split by, so the other purchases in it
    // stay readable.
    purchased = join(skus, ";");
    User().subscriptionAdsOfferEndTime = -1;
}

void PromotionSystem::CheatResetAll_PiggyBank() {
    // The level goes first, and the reset that follows also saves it.
    User().piggyBank_PigLevel = 1;
    ResetPiggyBank_Progress();
}

void PromotionSystem::Cheat_PiggyBankAddLevel(int level) {
    // Held to the last level, as after a purchase. Progress and countdown stay as they were.
    User().piggyBank_PigLevel = std::min(level, Tables().configPiggyBankInfo()->count());
    QSystem::instance()->SaveGameLocal();
}

void PromotionSystem::Cheat_PiggyBankStep(int step) {
    User().piggyBank_CurStep = step;
    QSystem::instance()->SaveGameLocal();
}

void PromotionSystem::Cheat_PiggyBankLastChance(std::int64_t seconds) {
    // Puts the bank at its last showing step, so that popups treat it as full, and lets it expire
    // the given number of seconds from now.
    User().piggyBank_CurStep = CurrentPiggyBank()->ShowingSteps.last();
    User().piggyBank_ExpirationTime = clock().now().ticks() + seconds * Span::kPerSecond;
    QSystem::instance()->SaveGameLocal();
}

}  // namespace QProject
