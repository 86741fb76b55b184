// Which of the older offers a player gets.

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/offers/ConfigTargetUserOffer.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/Segments.h"
#include "data/economy/Purchases.h"
#include "meta/offers/recommended/CustomOfferMng.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/offers/recommended/SaleOffOfferManager.h"

namespace QProject {

namespace {

using Offers = RecommendPackMng::Packs;
using Kind = RecommendPackMng::TYPE;

constexpr int kNoProduct = -100;

/// Offers that have one pack name it by the lowest byte of their own id.
constexpr int PackOf(const RecommendRecord& offer) {
    // An offer with id 515 (0x0203) has pack 3. The result lies between 0 and 255, so a pack with
    // a higher index can't be named this way.
    return offer.id & 0xFF;
}

// The kind must have an offer table: `recommend` is read without a check, and
// GetConfigRecommendSet gives an empty set for a kind it has no case for.
Offers AllOf(Kind kind) {
    Offers offers;
    for (const auto& offer : RecommendPackMng::GetConfigRecommendSet(kind).recommend->GetAllConfig())
        offers.add({offer->id, 0, kind});
    return offers;
}

/// Starter offers go by their places in the table.
Offers PlacesOf(const Shared<ConfigRecommend>& table, Kind kind, const List<int>& without = {}) {
    // Here packID holds a place and not an id, so reordering the table changes which offer an
    // entry means.
    Offers offers;
    for (int place = 0; place < table->count(); ++place) {
        if (!without.contains(place)) offers.add({place, 0, kind});
    }
    return offers;
}

}  // namespace

// --- By the player ----------------------------------------------------------------------------------------

int RecommendPackMng::CurTargetUserOfferPackId() {
    // A reference into the session's state, so what is assigned to `chosen` below is what later
    // calls in the run get back. A 0 is remembered too, and the trigger table isn't asked again.
    std::optional<int>& chosen = sessionState<Run>().targetUserOffer;
    if (chosen) return *chosen;
    chosen = QSystem::IsFirebaseTargetUserOffer_Y()
                 ? Tables().configTargetUserOfferTrigger()->GetPackidOffer()
                 : 0;
    if (*chosen < 1) return *chosen;
    // An offer of the gun that suits the player's own ones needs such a gun.
    const auto items = Tables().configTargetUserPackItem()->GetListItemByPackID(*chosen);
    const bool namesBestGun = std::ranges::any_of(
        items, [](const auto& item) { return item->type == "GUN" && item->item == "BestOffer"; });
    // Writes 0 over the remembered offer, so the player has none for the rest of the run, even
    // after getting a suitable gun.
    if (namesBestGun && Tables().configOfferBaseOnGun()->GetGunOfferBaseOnGunOwned().empty()) chosen = 0;
    return *chosen;
}

Offers RecommendPackMng::GetTargetUserOfferPack() {
    const int offer = CurTargetUserOfferPackId();
    // An id below 1 is not looked up at all. One that the trigger table names but the offer table
    // doesn't know gives an empty list.
    if (offer <= 0 ||
        QSystem::instance()->purchases.IsBoughtAnyPackInPromoType(offer, Kind::TARGET_USER_OFFER) ||
        !Tables().configTargetUser()->GetConfigById(offer))
        return {};
    return {{offer, 0, Kind::TARGET_USER_OFFER}};
}

// The entry carries the pack's index, whereas GetPermanentPack gives the offer's id. The pack's
// promoType is what links it to the timed offers of CustomOfferMng.
Offers RecommendPackMng::GetFirstConversionOfferPack() {
    Offers offers;
    for (const auto& offer : Tables().configFirstConversion()->GetAllConfig()) {
        const auto pack = Tables().configFirstConversionPack()->GetConfigByIndex(PackOf(*offer));
        if (pack && QSystem::instance()->segments.IsFreeUser() &&
            CustomOfferMng::IsOfferRunning(pack->promoType))
            offers.add({pack->index, 0, Kind::FIRST_CONVERSION});
    }
    return offers;
}

Offers RecommendPackMng::GetPermanentPack() {
    Offers offers;
    for (const auto& offer : Tables().configRecommend_Permanent()->GetAllConfig()) {
        const auto pack = Tables().configRecommendPack_Permanent()->GetConfigByIndex(PackOf(*offer));
        // The pack is found by the lowest byte, but the purchase is checked with the whole id:
        // offer 258 (0x0102) uses pack 2 and is listed as 258. The null test must stay first.
        if (pack && pack->purchaseId != kNoProduct &&
            std::ranges::count(QDefine::s_skipPacksByPurchaseId, pack->purchaseId) == 0 &&
            !QSystem::instance()->purchases.IsBoughtRecommendPack(offer->id, Kind::PERMANENT))
            offers.add({offer->id, 0, Kind::PERMANENT});
    }
    return offers;
}

// The player's install day goes into InstallDayMin, where a rule keeps its minimum, because
// SaleOffOfferSegment::IsValidOffer compares these two fields.
SaleOffOfferSegment RecommendPackMng::GetUserSegment(SaleOffType saleOffType) {
    const QSystem& system = *QSystem::instance();
    return {saleOffType, system.services.isPaidUser() ? USER_TYPE::paid : USER_TYPE::free,
            system.segments.InstallDay()};
}

// A purchase in a special offer isn't recorded under its promotion type here; the resource flag
// and the save follow in both cases.
void RecommendPackMng::OnPurchased(int packID, int packIndex, TYPE type, bool isForSpecialOffer) {
    if (!isForSpecialOffer) QSystem::SetBoughtPackInPromoType(packID, packIndex, type);
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->SaveGame();
}

Offers RecommendPackMng::GetRecommendPack() {
    return {};
}
Offers RecommendPackMng::GetStarterAndSpeicalOffer() {
    return {};
}
Offers RecommendPackMng::GetStarterPackFromUserData() {
    return {};
}
Offers RecommendPackMng::GetBattlePassPacks() {
    return {};
}
Offers RecommendPackMng::GetBattlePassX2TokenPacks() {
    return {};
}
Offers RecommendPackMng::GetSegmentOfferPacks() {
    return {};
}
Offers RecommendPackMng::GetSpecialJourneyPacks() {
    return {};
}
Offers RecommendPackMng::GetGunTrialOfferPack() {
    return {};
}
Offers RecommendPackMng::GetFreeOfferPack() {
    return {};
}
Offers RecommendPackMng::GetTechOfferPackId() {
    return {};
}

// --- Battle passes, by the kind of their ids --------------------------------------------------------------

List<int> RecommendPackMng::GetInvalidBattlePack35Ids(int battlePassIdType) {
    constexpr std::array AllBattlePassPack35Ids = {200, 210, 213};
    constexpr int kOlderPass = 3;  // shares the first pack's id
    // Type 1 gives 200 and 213; type 3 is treated as 0 and gives 210 and 213. A type outside 0 to
    // 3 matches no entry, so all three ids come back.
    const int own = battlePassIdType == kOlderPass ? 0 : battlePassIdType;
    List<int> others;
    for (int type = 0; type < int(AllBattlePassPack35Ids.size()); ++type) {
        if (type != own) others.add(AllBattlePassPack35Ids[std::size_t(type)]);
    }
    return others;
}

List<int> RecommendPackMng::GetInvalidBattlePackPlusIds(int battlePassIdType) {
    static constexpr std::pair<int, int> AllBattlePassPlusIds[] = {{0, 1}, {10, 11}, {13, 14}, {471, 472}};
    List<int> others;
    int type = 0;
    for (const auto& [first, second] : AllBattlePassPlusIds) {
        // The type is the place of a pair, so the count must go up for the skipped pair too. Type
        // 1 leaves out 10 and 11. Unlike above, type 3 has a pair of its own, 471 and 472.
        if (type++ != battlePassIdType) others.addRange(List<int>{first, second});
    }
    return others;
}

// --- For the developer ------------------------------------------------------------------------------------

Offers RecommendPackMng::GetRecommendPackForCheat(int packtype) {
    // The numbers run on from 3, so kGunTrial is 12. There is no 13; like 1 and 2 it ends in the
    // default with an empty list.
    enum List {
        kStarterOfFree = 3,
        kStarterOfPaying,
        kPermanent,
        kTargetUser,
        kChallenge,
        kTrigger,
        kSpecialOffers,
        kScheduled,
        kSegment,
        kGunTrial,
        kTech = 14
    };
    switch (packtype) {
        case kStarterOfFree:
            return PlacesOf(Tables().configRecommend_Starter_FUser(), Kind::STARTER);
        case kStarterOfPaying:
            return PlacesOf(Tables().configRecommend_Starter_PUser(), Kind::STARTER);
        case kPermanent:
            return AllOf(Kind::PERMANENT);
        case kTargetUser:
            return AllOf(Kind::TARGET_USER_OFFER);
        case kChallenge:
            return AllOf(Kind::CHALLENGE);
        case kTrigger:
            return AllOf(Kind::TRIGGER);
        case kSpecialOffers: {
            Offers all;
            // Relies on the values from SPECIALOFFERS00 to SPECIALOFFERSPAID, 13 to 20, being
            // consecutive and each having tables. A kind put between them needs a case in
            // GetConfigRecommendSet.
            for (int kind = int(Kind::SPECIALOFFERS00); kind <= int(Kind::SPECIALOFFERSPAID); ++kind)
                all.addRange(AllOf(Kind(kind)));
            return all;
        }
        case kScheduled:
            return AllOf(Kind::SCHEDULEEVENT);
        case kSegment:
            return AllOf(Kind::SEGMENT_OFFER);
        case kGunTrial:
            return AllOf(Kind::GUN_TRIAL_OFFER);
        case kTech:
            return AllOf(Kind::TECHOFFER);
        default:
            return {};
    }
}

Offers RecommendPackMng::GetStarterPackFullForCheat() {
    Offers all = PlacesOf(Tables().configRecommend_Starter_FUser(), Kind::STARTER);
    // Places repeat between the two tables, so the kind tells the entries apart. With eight rows
    // in this table, places 3, 4, 5 and 7 are added.
    all.addRange(PlacesOf(Tables().configRecommend_Starter_PUser(), Kind::STARTER_PAYUSER, {0, 1, 2, 6}));
    return all;
}

}  // namespace QProject
