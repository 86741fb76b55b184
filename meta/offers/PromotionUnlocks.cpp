// Which packs open for the player, and which a trigger takes away again.

#include <optional>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

namespace {

// A userType shuts out only its opposite: with purchasedCount above 0 the player fails "free"
// packs, with 0 "paid" ones, and any other value lets both in. The limits that follow are all
// inclusive minimums.
bool MeetsConditions(const ConfigPromotionPacksRecord& pack) {
    UserData& user = User();
    if (pack.userType == (user.purchasedCount > 0 ? "free" : "paid")) return false;
    return QSystem::instance()->segments.PlayedDay() >= pack.playingDate &&
           user.newUserVersion >= pack.fromVersion && user.purchasedmoney >= float(pack.purchaseProfile) &&
           user.HighestMissionWonId() >= pack.missionUnlock;
}

/// The player has it, and not from the start.
bool IsEarnedGun(const Shared<ItemConfig>& gun) {
    // The null test comes first, so a caller may pass the row of a gun that wasn't found.
    return gun && !Tables().configItem()->GetAllConfigDefault().contains(gun) &&
           QSystem::instance()->guns.CheckHaveGun(gun->idItem);
}

/// It follows the last of the player's earned guns in the table.
bool IsNextGun(const std::string& picName) {
    const auto table = Tables().configItem();
    const auto& guns = table->GetAllConfig();
    // Going backwards, the first earned gun met decides. With five rows and earned guns at 1 and
    // 3, only the picName of row 4 matches; if row 4 is earned too, nothing follows it and the
    // answer is false. Row 0 is not looked at.
    for (int i = guns.size() - 1; i >= 1; --i) {
        if (IsEarnedGun(guns[i])) return i + 1 < guns.size() && guns[i + 1]->picName == picName;
    }
    return false;
}

int MinutesOfSeasonSkinPack(const ConfigPromotionPacksRecord& pack) {
    // The saved cheat value counts only while cheats are on, and falls back to the row's own limit
    // when none is saved.
    if (!QSystem::instance()->state.isUseCheat) return pack.limitedTime;
    return PlayerPrefs::GetInt(UserDailyPassData::PREF_CHEAT_END_SEASON_SKIN_PACKS_LIMITED_TIME,
                               pack.limitedTime);
}

void LogSkinCombo(const ConfigPromotionPacksRecord& pack) {
    std::string kinds;
    for (const auto& item : pack.items) kinds += format("{0}; ", item->itemType);
    log::info(format("Promotion: Unlock promotion pack: {0}| list item = {1}", pack.sku, kinds));
}

/// The rule of the pack's kind. Answers when the offer would end, which may be never; none: it stays locked.
std::optional<Date> EndOfNewOffer(ConfigPromotionPacksRecord& pack) {
    constexpr int kFirstVersionWithSkinCombos = 61;
    const Date end = clock().now().addMinutes(pack.limitedTime);
    switch (pack.packType()) {
        case PromotionPackType::PROMO:
        case PromotionPackType::REMOVE_ADS:
            // An unset Date still fills the optional, so the pack opens without an end, while the
            // empty braces further down leave it locked. A limitedTime of 30 ends half an hour
            // from now, 0 gives no end.
            return pack.limitedTime >= 1 ? end : Date();
        case PromotionPackType::PIGGYBANK:
        case PromotionPackType::EXCLUSIVE:
        case PromotionPackType::SEASONPASS:
            return Date();
        case PromotionPackType::BATTLE_PASS:
            return {};
        case PromotionPackType::GUN_RECOMMENDATION:
            // Both must hold at the moment of asking: the battle counter stands at 0, and the
            // pack's gun is the very next one after the player's last earned gun.
            if (PromotionSystem::count_CheckGunRecommend() != 0 || !IsNextGun(pack.gunReccomend)) return {};
            return end;
        case PromotionPackType::SKIN_COMBO:
            if (PromotionSystem::count_CheckSkinCombo() != 0 ||
                User().newUserVersion < kFirstVersionWithSkinCombos)
                return {};
            // A gun owned from the start doesn't open its skins, nor does a name without a row.
            if (!IsEarnedGun(PackGun(pack.gunReccomend).GunRow())) return {};
            LogSkinCombo(pack);
            return end;
        case PromotionPackType::GUN_COMBO:
            // Of these packs only the one of the current season can open, and not once its
            // purchase is noted in the daily pass data.
            if (pack.sku != PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU() ||
                PassSystem::DailyPassData().boughtLastSeasonEndSeasonSkinPack)
                return {};
            return clock().now().addMinutes(MinutesOfSeasonSkinPack(pack));
        default:
            log::error("Exception packType");
            return {};
    }
}

// Callers check first that the sku isn't unlocked yet. The values are taken from the row now, so
// later reads of the entry don't go back to the table for them.
void UnlockPack(const ConfigPromotionPacksRecord& pack, const Date& end, bool limitShow) {
    const PromoPacksData data{pack.sku, limitShow, pack.priorityPopUp, pack.orderInShop, pack.pacingMission,
                              end,      false,     pack.items};
    PromotionSystem::Dic_PromoPacksUnlocked().add(pack.sku, Shared<PromoPacksData>::make(data));
}

bool WasBought(const std::string& sku) {
    return User().boughtSKUIDs.contains(sku);
}

// Needs the entry to be still among the unlocked packs; once it is removed the answer is false.
// The test of limitedTime keeps out packs without a time limit, whose end date may be unset.
bool RanOutUnbought(const std::string& sku) {
    const Shared<PromoPacksData> data = PromotionSystem::Dic_PromoPacksUnlocked().get(sku);
    const PromotionSystem::Pack pack = PromotionSystem::PackOf(sku);
    return !WasBought(sku) && data && pack && pack->limitedTime > 0 && data->date_EndPromo <= clock().now();
}

// For purchases and expiries one matching sku among the parameters is enough, while a gun trigger
// reads the first parameter only. These parameters must hold strings, or std::get throws. Any
// other trigger counts as fired and so holds nothing back.
bool HasFired(ConfigPromotionPacksTriggerRecord& trigger) {
    const auto isAny = [&](bool (*test)(const std::string& sku)) {
        return trigger.UnlockParams()->find(
            [&](const auto& sku) { return test(std::get<std::string>(sku)); });
    };
    switch (trigger.UnlockTrigger()) {
        case PromotionTrigger::GUN_UNLOCK: {
            const PackGun gun(std::get<std::string>(trigger.UnlockParams()->first()));
            // A parameter that names no known gun counts as fired, so it can't lock the pack for
            // good.
            return !gun.GunRow() || gun.HasGun();
        }
        case PromotionTrigger::IAP_PURCHASE:
            return isAny(WasBought);
        case PromotionTrigger::IAP_EXPIRED:
            return isAny(RanOutUnbought);
        default:
            return true;
    }
}

}  // namespace

void PromotionSystem::RestartSeasonSkinPack(const std::string& sku) {
    const Shared<PromoPacksData> data = Dic_PromoPacksUnlocked().get(sku);
    const Pack pack = PackOf(sku);
    // The end is counted afresh from now, whatever was left of the old one. A pack that isn't
    // unlocked stays so.
    if (data && pack) data->date_EndPromo = clock().now().addMinutes(MinutesOfSeasonSkinPack(*pack));
}

void PromotionSystem::CheckUnlockPromotionPacks() {
    const auto table = Tables().configPromotionPacks();
    for (const Pack& pack : table->records) {
        const bool isUnlocked = Dic_PromoPacksUnlocked().contains(pack->sku);
        // This case comes before the general conditions, so a player without ads gets these packs
        // entered whatever their userType or mission. The season pass skin packs are not marked as
        // owned, as that would bar them from being unlocked later.
        if (pack->packType() == PromotionPackType::REMOVE_ADS && IsSubscriptionAdsForever()) {
            if (!OwnedThisPromo(pack->sku) && !IsSeasonPassSkinPackSku(pack->sku))
                Lst_PromoSkuOwned().add(pack->sku);
            // With limitShow set from the start, the entry exists without ever popping up.
            if (!isUnlocked) UnlockPack(*pack, Date(), true);
        } else if (!isUnlocked && !OwnedThisPromo(pack->sku) && MeetsConditions(*pack)) {
            // Tests whether there is an answer, not whether the date is set: an unset date unlocks
            // too. Packs already unlocked don't get here, so repeated checks don't prolong their
            // time.
            if (const std::optional<Date> end = EndOfNewOffer(*pack)) UnlockPack(*pack, *end, false);
        }
    }
    // Triggers are applied after unlocking, so a pack whose trigger hasn't fired is added and
    // removed within one call. Its time therefore starts anew at the next check, and runs on only
    // from the check that leaves it in. Sorting and saving come last, to work on what remains.
    CheckTriggerPromotionPacks();
    SortUnlocked();
    SavePromoData();
}

void PromotionSystem::CheckTriggerPromotionPacks() {
    for (const std::string& sku : Dic_PromoPacksUnlocked().keys()) {
        const auto trigger = Tables().configPromotionPacksTrigger()->GetRecordBySku(sku);
        // The delay is asked about only once the trigger has fired, so it can't start earlier.
        // Entries are removed during the loop, which needs keys() to be a list apart from the
        // dictionary.
        if (trigger && (!HasFired(*trigger) || IsHeldBack(*trigger))) Dic_PromoPacksUnlocked().remove(sku);
    }
}

/// By its delay, which begins when it is first asked about, and after that by its cool-down.
bool PromotionSystem::IsHeldBack(const ConfigPromotionPacksTriggerRecord& trigger) {
    // Without a delay the cool-down isn't consulted either.
    if (trigger.DelayInSecond <= 0) return false;
    const Date now = ServerConfigManager::Now();
    // With a delay of 60 noted at 12:00:00, the pack is held back at 12:00:59; from 12:01:00 on
    // only a later cool-down still holds it.
    if (const Date* delayed = run().dic_PromoPacksDelayTime.find(trigger.Sku))
        return now < *delayed || now < run().dic_PromoPacksCooldownTime.get(trigger.Sku);
    run().dic_PromoPacksDelayTime.add(trigger.Sku, now.addSeconds(trigger.DelayInSecond));
    return false;
}

}  // namespace QProject
