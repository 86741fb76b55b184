/*
 * Collects the packs of one offer for the bank. A constant table ties each kind of offer to the
 * ConfigManager getters for its packs and their items, and for some to a timer. BankPacksOf finds
 * the entry for a type, turns away offers that aren't for the player now, and only then fetches
 * the tables and joins each pack to its items. A further kind needs just another entry, unless it
 * has a condition of its own.
 */
#include "meta/older/shop/bank/BankPackLists.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/piggy/PiggyBankUI.h"
#include "meta/offers/segments/SpecialCondition.h"

namespace QProject {

namespace {

using Manager = ConfigManager;

/// Where the packs of a kind stand, and what they hold.
struct BankList {
    int kind;  ///< a RecommendPackMng::TYPE
    // Pointers to getters, not tables: the list can be constant, and the tables are asked for at
    // each call.
    Shared<ConfigRecommendPack> (Manager::*packs)();
    Shared<ConfigRecommendPackItem> (Manager::*items)();
    std::int64_t (OlderServerOffers::*timeLeft)() const = nullptr;  ///< none: without an end
};

// Named because BankPacksOf treats these kinds specially; the other kinds need nothing but their
// entry.
constexpr int kPermanent = 3, kEventSkin = 5, kPiggy = 23;
// Special offers had the tables that a server chose; without it they have none.
constexpr auto kBankLists = std::to_array<BankList>({
    {kPermanent, &Manager::configRecommendPack_Permanent, &Manager::configRecommendPackItem_Permanent},
    {4, &Manager::configRecommendPack_Event, &Manager::configRecommendPackItem_Event},
    {kEventSkin, &Manager::configRecommendPack_EventSkin, &Manager::configRecommendPackItem_EventSkin},
    {9, &Manager::configEventEquipmentPack, &Manager::configEventEquipmentPackItems},
    {10, &Manager::configRecommendPack_Challenge, &Manager::configRecommendPackItem_Challenge},
    {21, &Manager::configRecommendPack_MonkeyEvent, &Manager::configRecommendPackItem_MonkeyEvent},
    {kPiggy, &Manager::configPiggyBankPack, &Manager::configPiggyBankPackItem},
    {26, &Manager::configRecommendPack_Event_BattlePass, &Manager::configRecommendPackItem_Event_BattlePass},
    {28, &Manager::configRecommendPack_FirebaseTrigger, &Manager::configRecommendPackItem_FirebaseTrigger,
     &OlderServerOffers::GetRemainTicksOfCurrentStaticSelling},
    {29, &Manager::configTargetUserPack, &Manager::configTargetUserPackItem},
    {31, &Manager::configGunTrialOfferPack, &Manager::configGunTrialOfferPackItems},
    {34, &Manager::configFirstConversionPack, &Manager::configFirstConversionPackItem},
});
// Stands outside kBankLists because it shares its kind with the usual event skins, and a search by
// kind would stop at the first of the two. Packs, items and timer change together, so reduced
// packs are never joined to the items of the usual ones.
constexpr BankList kReducedEventSkins = {kEventSkin, &Manager::configRecommendPack_EventSkinSaleOff,
                                         &Manager::configRecommendPackItem_EventSkinSaleOff,
                                         &OlderServerOffers::GetRemainTicksOfCurrentEventSkinPackOffers};

}  // namespace

List<BankPack> BankPacksOf(RecommendPackMng::TYPE type, int packID) {
    const OlderServerOffers& server = ServerConfigManager::Offers();
    const auto* list = std::ranges::find(kBankLists, int(type), &BankList::kind);
    // A kind without an entry yields an empty list, just like an offer that is turned away, so
    // callers can't tell the two apart.
    if (list == kBankLists.end()) return {};
    // This condition depends on the pack asked for; the one for kPiggy holds for the whole kind.
    if (list->kind == kPermanent && !SpecialCondition::IsShowPackForUnpaidUser(packID)) return {};
    if (list->kind == kPiggy && !PiggyBankUI::IsBuyAble()) return {};
    // From here on list may point outside kBankLists, so it must not be compared with its end any
    // more.
    if (list->kind == kEventSkin && server.isSpecEventSkinPackSaleOff()) list = &kReducedEventSkins;
    const auto packs = (Tables().*list->packs)();
    const auto items = (Tables().*list->items)();
    List<BankPack> found;
    for (const auto& row : packs->GetListConfigByType(packID)) {
        // Items are matched by the row's index, not by packID, which may cover several rows. An
        // entry without a timer gives 0, which BankPack takes as having no end.
        found.add({row, items->GetListItemByPackID(row->index),
                   list->timeLeft ? std::max<std::int64_t>((server.*list->timeLeft)(), 0) : 0});
    }
    return found;
}

}  // namespace QProject
