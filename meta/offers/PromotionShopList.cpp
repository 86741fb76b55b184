// Which of the unlocked packs are on offer now, and what is in them.

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "meta/boxes/ComboCardBoxSystem.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/ExclusiveDealSelection.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {

/// Each of the two has its half of the season.
bool IsSeasonSkinPackDue(const std::string& sku) {
    constexpr float kHalf = 0.5f;
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    if (pass.isBoughtSkinPack || !pass.IsActiveSeasonPassPack() || pass.OwnedAllSkinInSeasonPack())
        return false;
    const float remaining = pass.GetRemainTimeRate();
    // The rate runs down to the end of the season: the week 1 pack is due from the start until
    // half is left, the other one from then on.
    return PromotionSystem::IsSeasonPassSkinPackWeek1Sku(sku) ? remaining >= kHalf : remaining <= kHalf;
}

bool HasUnlockedKind(PromotionPackType kind) {
    return std::ranges::any_of(PromotionSystem::Dic_PromoPacksUnlocked(), [kind](const auto& entry) {
        // An unlocked sku may have no row in the table, and such an entry is passed over.
        const PromotionSystem::Pack pack = PromotionSystem::PackOf(entry.key);
        return pack && pack->packType() == kind;
    });
}

/// The pack's first row is the pattern for the one skin that the player has chosen. What he has paid for may
/// be granted before the events are known, whose skins he could choose from.
PromotionSystem::Items ItemsOfExclusiveDeal(const ConfigPromotionPacksRecord& pack) {
    const List<std::string> skins = ExclusiveDealSelection::Candidates();
    std::string selected = ExclusiveDealSelection::ChosenSkin();
    // A choice that is no longer among the candidates gives way to the first of them. Without
    // candidates the stored choice stands, so a paid deal can still be granted.
    if (!skins.empty() && !skins.contains(selected)) selected = skins.first();
    if (selected.empty()) return {};
    if (const auto chooser = ExclusiveDealSelection::Instance()) chooser->SetSkin(selected);
    PromotionSystem::Items items = pack.items;
    // The copied list still shares its rows with the config table. Row 0 is cloned before it is
    // changed, or the chosen skin would be written into the table for everyone who reads it.
    items[0] = Shared<ConfigPromotionPacksItemsRecord>::make(*pack.items.first());
    items[0]->gunPic = selected;
    return items;
}

}  // namespace

// --- The list ---------------------------------------------------------------------------------------------

PromotionSystem::Packs PromotionSystem::GetListPromoInShop() {
    // The call does more than read: it reorders and stores the unlocked packs, and the expiry
    // check below can start cooldowns.
    SortUnlocked();
    Packs packs;
    const auto table = Tables().configPromotionPacks();
    for (const Pack& pack : table->records) {
        // An order of 0 or less keeps a pack out of the shop. That also keeps it from popping up
        // by pacing, since those popups are picked from this list.
        if (pack->orderInShop > 0 && IsListed(*pack)) packs.add(pack);
    }
    const auto place = [](const Pack& pack) {
        // False sorts before true, so of packs with the same order those whose content the player
        // already owns come last.
        return std::pair(pack->orderInShop, UserOwnedSkinOrWeapon(pack->sku));
    };
    packs.sort([&](const Pack& a, const Pack& b) { return place(a) < place(b); });
    CheckExpirePromotionPacks(packs);
    // The short-time event has packs of its own, and the rules about starter packs are not applied
    // to them.
    return EventShortTimeController::IsInSpecialSpace() ? packs : ApplySomeFilter(packs);
}

bool PromotionSystem::IsListed(ConfigPromotionPacksRecord& pack) {
    const Shared<PromoPacksData> data = Dic_PromoPacksUnlocked().get(pack.sku);
    const PromotionPackType kind = pack.packType();
    // For other packs the waiting flag means not offered yet. The piggy bank uses it to mark that
    // its full state has been shown, so there it must not hide the pack.
    if (!data || (data->waitPacingMission && kind != PromotionPackType::PIGGYBANK)) return false;

    // One with an end stays until then, whatever the player buys meanwhile.
    const bool isForOthers = pack.userType == (User().purchasedCount > 0 ? "free" : "paid");
    // A pack without a time limit is judged by the player's kind, one with a limit by its end date
    // alone.
    if (pack.limitedTime < 1 ? isForOthers : clock().now() >= data->date_EndPromo) return false;
    const int mission = User().HighestMissionWonId();
    // The range takes in its start but not its end: unlock 5 and expire 20 list the pack for
    // missions 5 to 19.
    if (mission < pack.missionUnlock || mission >= pack.missionExpire ||
        QSystem::instance()->segments.PlayedDay() < pack.playingDate)
        return false;

    if (kind == PromotionPackType::EXCLUSIVE && ExclusiveDealSelection::Candidates().empty()) return false;
    const bool isOwned = OwnedThisPromo(pack.sku);
    if (kind == PromotionPackType::REMOVE_ADS) {
        if (!isOwned && pack.sku == CurrentForeverAdsSKU()) return false;
    } else if (IsSeasonPassSkinPackSku(pack.sku) ? !IsSeasonSkinPackDue(pack.sku) : isOwned) {
        // Season pass skin packs go by their pass data, because RecordPack doesn't put them in the
        // owned list. Other packs drop out once they are owned.
        return false;
    }
    return IsItsTurn(pack) && HaveRequiredBundle(pack.sku);
}

/// Of the packs of a series only one is on offer at a time.
bool PromotionSystem::IsItsTurn(ConfigPromotionPacksRecord& pack) {
    // This comes first because a pack that is otherwise the current one must still vanish after it
    // has been bought.
    if (IsBoughtForNow(pack.sku)) return false;
    if (PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(pack.sku))
        return pack.sku == PassSystem::GetCurrentDailyPassEndSeasonSkinPackSKU();
    // The pack also has to wait for the card atlas and for today's draw. Until both are there, no
    // combo card box is listed.
    if (ComboCardBoxSystem::IsComboCardBoxSku(pack.sku))
        return CardSystemController::IsRGBAAtlasLoaded() && ComboCardBoxSystem::InitedComboCardBoxToday &&
               pack.sku == ComboCardBoxSystem::TodayComboCardBoxPack.Get();
    if (pack.packType() == PromotionPackType::GUN_RECOMMENDATION)
        return pack.sku == GetCurrentGunRecPromoSku();
    if (pack.packType() != PromotionPackType::PIGGYBANK) return true;
    // Each piggy bank pack belongs to one level, so only the one for the player's present level
    // passes. A sku without piggy bank data is refused.
    const auto piggy = Tables().configPiggyBankInfo()->GetPiggyBankInfoBySku(pack.sku);
    return piggy && piggy->PigLevel == User().piggyBank_PigLevel;
}

// These two kinds come back with a new season or day. Their purchase is therefore kept in flags of
// their own, which RecordPack sets, and not in the lasting list of owned packs.
bool PromotionSystem::IsBoughtForNow(const std::string& sku) {
    if (PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(sku))
        return PassSystem::DailyPassData().boughtLastSeasonEndSeasonSkinPack;
    return ComboCardBoxSystem::IsComboCardBoxSku(sku) && ComboCardBoxSystem::BoughtComboCardBoxPackToday;
}

void PromotionSystem::CheckExpirePromotionPacks(Packs& lst_PromoInShop) {
    // Runs over a copy, because packs are removed from the list itself on the way.
    for (const Pack& pack : Packs(lst_PromoInShop)) {
        const auto trigger = Tables().configPromotionPacksTrigger()->GetRecordBySku(pack->sku);
        // The order matters: the parameter is read as a gun name only once the trigger is known to
        // be a gun unlock, whose first parameter has to be text. Packs whose gun the player lacks
        // stay listed.
        if (!trigger || trigger->ExpireTrigger() != PromotionTrigger::GUN_UNLOCK ||
            !PackGun(std::get<std::string>(trigger->ExpireParams()->first())).HasGun())
            continue;
        lst_PromoInShop.remove(pack);
        run().dic_PromoPacksDelayTime.remove(pack->sku);
        // This runs each time the list is made. Starting a cooldown only where none is noted keeps
        // repeated calls from pushing its end back.
        if (trigger->CooldownInSecond > 0 && !run().dic_PromoPacksCooldownTime.contains(pack->sku))
            StartCooldown(*trigger);
    }
}

PromotionSystem::Packs PromotionSystem::ApplySomeFilter(Packs lstPromoInShop) {
    // One owned starter pack, of whichever kind, takes all the others off the list.
    if (IsFilterStarterPack())
        lstPromoInShop.removeWhere([](const Pack& pack) { return IsSKUStarterPack(pack->sku); });
    const bool offersStarterGun = lstPromoInShop.find([](const Pack& pack) {
        const Shared<PromoPacksData> data = Dic_PromoPacksUnlocked().get(pack->sku);
        return IsSKUStarterPackGun(pack->sku) && data && data->IsRunning();
    });
    // While a starter pack with a gun is running, recommended guns would compete with it, so they
    // are left out.
    if (offersStarterGun)
        lstPromoInShop.removeWhere(
            [](const Pack& pack) { return pack->packType() == PromotionPackType::GUN_RECOMMENDATION; });
    return lstPromoInShop;
}

// The whole list of owned packs is searched, so the answer lasts beyond the session of the
// purchase.
bool PromotionSystem::IsFilterStarterPack() {
    return Lst_PromoSkuOwned().find(IsSKUStarterPack);
}

bool PromotionSystem::IsSKUStarterPack(std::string_view sku) {
    return IsSKUStarterPackGun(sku) || contains(sku, "startergold") || contains(sku, "daily.day");
}

bool PromotionSystem::IsSKUStarterPackGun(std::string_view sku) {
    return contains(sku, "starterpack");
}

// Picks the unlocked recommendation whose gun stands furthest down the item table. With places 4,
// -1 and 9 the pack at 9 wins. A pack that recommends no gun gets -1 and can't win, and if none
// qualifies the text is empty.
std::string PromotionSystem::GetCurrentGunRecPromoSku() {
    std::string best;
    int bestPlace = -1;
    for (const std::string& sku : Dic_PromoPacksUnlocked().keys()) {
        const Pack pack = IsPackGunRecommend(sku);
        const int place =
            pack ? Tables().configItem()->GetAllConfig().indexOf(PackGun(pack->gunReccomend).GunRow()) : -1;
        if (place <= bestPlace) continue;
        best = sku;
        bestPlace = place;
    }
    return best;
}

bool PromotionSystem::HasPiggyBankPack() {
    return UnlockPiggyBank() && HasUnlockedKind(PromotionPackType::PIGGYBANK);
}

bool PromotionSystem::HasUnlockedRemoveAdsPack() {
    return HasUnlockedKind(PromotionPackType::REMOVE_ADS);
}

// --- What is in a pack ------------------------------------------------------------------------------------

PromotionSystem::Items PromotionSystem::GetListPackItems(const Pack& config) {
    try {
        // The special kinds are settled first, because their content comes from the current season
        // or the player's choice and not from what was saved at unlocking.
        if (PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(config->sku))
            return PassSystem::GetCurrentDailyPassEndSeasonSkinPackItems();
        if (config->packType() == PromotionPackType::EXCLUSIVE) return ItemsOfExclusiveDeal(*config);
        if (config->packType() == PromotionPackType::SEASONPASS)
            return Tables().configPromotionPacksItems()->GetItemsBySku(config->sku);
        const Shared<PromoPacksData> data = Dic_PromoPacksUnlocked().get(config->sku);
        // Items saved with the unlocked pack go before those of the table, so an offer keeps its
        // content for a player who has it. An empty saved list falls back to the table.
        const Items& items = data && !data->items.empty() ? data->items : config->items;
        // Thrown to the handler below, which logs the sku. Callers get an empty list instead of an
        // exception and have to cope with one.
        if (HasBlankGun(items)) throw ArgumentError(format("Invalid item of pack: {0}", config->sku));
        return items;
    } catch (const ArgumentError& error) {
        log::error(error.what());
    } catch (const Error&) {
        log::error("Something seems off about the data for the promotion packs.");
    }
    return {};
}

bool PromotionSystem::HaveRequiredBundle(const std::string& sku) {
    return std::ranges::all_of(
        Tables().configPromotionPacksItems()->GetItemsBySku(sku), [](const auto& item) {
            // Item types without an entry need no download. One missing bundle is enough to hold
            // the whole pack back, and a pack without items passes.
            const char* bundle = QDefine::dic_Promotion_RequiredBundle.find(item->itemType);
            return !bundle || DownloadManager::IsBundleCached(bundle);
        });
}

}  // namespace QProject
