/*
 * Finds the three tables that belong to a kind of offer, and reads from them which guns and boosts
 * an offer's packs hold. Both searches go the same way: the kind selects the tables, the offer's
 * id selects its packs, and a small reader turns each item of those packs into an id or rejects
 * it. The tables stay with the config manager and nothing is stored here, so a call gives what the
 * tables hold at that moment. Choosing the cheapest pack and building a pack's unique text need no
 * tables.
 */
#include "meta/offers/recommended/RecommendPackMng.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostItems.h"
#include "core/definitions/QDefine.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

using TYPE = RecommendPackMng::TYPE;

// GetUniqueID puts the name of a kind into its text, so renaming a kind changes the unique ids of
// its packs.
DESCRIBE_ENUM(TYPE, NONE, OTHER, STARTER, TRIGGER, PERMANENT, EVENT_TOKEN, EVENT_SKIN, SPECIALOFFERS,
              SPEICAL_CASH, SPECIALOFFERSFORM2, EVENT_EQUIPMENT, CHALLENGE, EVENT_SKIN_SALEOFF,
              STARTER_PAYUSER, SPECIALOFFERS00, SPECIALOFFERS01, SPECIALOFFERS02, SPECIALOFFERS03,
              SPECIALOFFERS04, SPECIALOFFERS05, SPECIALOFFERSFREE, SPECIALOFFERSPAID, MONKEY_EVENT_TOKEN,
              STATIC_SELLING, PIGGYBANK, SCHEDULEEVENT, DIAMOND, EVENT_BATTLE_PASS, SPECIAL_JOURNEY,
              FIREBASE_TRIGGER, TARGET_USER_OFFER, SEGMENT_OFFER, GUN_TRIAL_OFFER, LEGACY_SPIN_OFFER,
              FREE_OFFER, FIRST_CONVERSION, GOLDPACK, CASHPACK, TECHOFFER, DRONES, DIAMOND_DEALER,
              FREE_DIAMOND_DEALER_PACK, EVENT_PACK_2);

// --- Tables -----------------------------------------------------------------------------------------------

RecommendPackMng::TableSet RecommendPackMng::GetConfigRecommendSet(TYPE type) {
    ConfigManager& tables = Tables();
    // The server's schedule fills these; until then there are none.
    const auto scheduled = [&tables](const std::string& form) -> TableSet {
        // The form completes all three names, so "SpecialOffers" asks for
        // configRecommend_SpecialOffers, configRecommendPack_SpecialOffers and
        // configRecommendPackItem_SpecialOffers. Whoever uses such a set must expect null tables.
        return {tables.Held<ConfigRecommend>("configRecommend_" + form),
                tables.Held<ConfigRecommendPack>("configRecommendPack_" + form),
                tables.Held<ConfigRecommendPackItem>("configRecommendPackItem_" + form)};
    };
// Pastes the name onto the three usual accessor prefixes. Kind and name are given separately
// because they can differ: SPECIAL_JOURNEY reads the Event_NewHero tables. The expansion ends in a
// return, so a case can't fall through into the next.
#define FAMILY(kind, name)                                                        \
    case TYPE::kind:                                                              \
        return {                                                                  \
            tables.configRecommend_##name(), tables.configRecommendPack_##name(), \
                tables.configRecommendPackItem_##name()                           \
        }
// For tables whose accessors don't follow the usual prefixes; all three are written out, in the
// order of the fields of TableSet.
#define TRIO(kind, offers, packs, items)                    \
    case TYPE::kind:                                        \
        return {                                            \
            tables.offers(), tables.packs(), tables.items() \
        }
    switch (type) {
        FAMILY(STARTER, Starter);
        FAMILY(TRIGGER, Trigger);
        FAMILY(PERMANENT, Permanent);
        FAMILY(EVENT_TOKEN, Event);
        case TYPE::EVENT_SKIN:
            // During the sale the caller gets the sale's tables though it asked for EVENT_SKIN.
            // The call goes only one level deep, as EVENT_SKIN_SALEOFF has a plain case of its
            // own.
            if (ServerConfigManager::Offers().isSpecEventSkinPackSaleOff())
                return GetConfigRecommendSet(TYPE::EVENT_SKIN_SALEOFF);
            return {tables.configRecommend_EventSkin(), tables.configRecommendPack_EventSkin(),
                    tables.configRecommendPackItem_EventSkin()};
        case TYPE::SPECIALOFFERS:
            return scheduled("SpecialOffers");
        case TYPE::SPECIALOFFERSFORM2:
            return scheduled("SpecialOffersForm2");
            TRIO(EVENT_EQUIPMENT, configEventEquipments, configEventEquipmentPack,
                 configEventEquipmentPackItems);
            FAMILY(CHALLENGE, Challenge);
            FAMILY(EVENT_SKIN_SALEOFF, EventSkinSaleOff);
            FAMILY(STARTER_PAYUSER, Starter_PUser);
            FAMILY(SPECIALOFFERS00, SpecialOffers00);
            FAMILY(SPECIALOFFERS01, SpecialOffers01);
            FAMILY(SPECIALOFFERS02, SpecialOffers02);
            FAMILY(SPECIALOFFERS03, SpecialOffers03);
            FAMILY(SPECIALOFFERS04, SpecialOffers04);
            FAMILY(SPECIALOFFERS05, SpecialOffers05);
            FAMILY(SPECIALOFFERSFREE, SpecialOffersFree);
            FAMILY(SPECIALOFFERSPAID, SpecialOffersPaid);
            FAMILY(MONKEY_EVENT_TOKEN, MonkeyEvent);
            TRIO(PIGGYBANK, configPiggyBank, configPiggyBankPack, configPiggyBankPackItem);
            TRIO(SCHEDULEEVENT, configScheduleEvent, configScheduleEventPack, configScheduleEventPackItem);
            FAMILY(EVENT_BATTLE_PASS, Event_BattlePass);
            FAMILY(SPECIAL_JOURNEY, Event_NewHero);
            FAMILY(FIREBASE_TRIGGER, FirebaseTrigger);
            TRIO(TARGET_USER_OFFER, configTargetUser, configTargetUserPack, configTargetUserPackItem);
            TRIO(SEGMENT_OFFER, configSegmentOffer, configSegmentOfferPack, configSegmentOfferPackItem);
            TRIO(GUN_TRIAL_OFFER, configGunTrialOffer, configGunTrialOfferPack, configGunTrialOfferPackItems);
            TRIO(LEGACY_SPIN_OFFER, configLegacySpinOffer, configLegacySpinOfferPack,
                 configLegacySpinOfferPackItems);
            TRIO(FREE_OFFER, configFreeOffer, configFreeOfferPack, configFreeOfferItems);
            TRIO(FIRST_CONVERSION, configFirstConversion, configFirstConversionPack,
                 configFirstConversionPackItem);
            TRIO(GOLDPACK, configGold, configGoldPack, configGoldPackItem);
            TRIO(CASHPACK, configGameMoney, configGameMoneyPack, configGameMoneyPackItem);
            TRIO(TECHOFFER, configTechOffer, configTechOfferPack, configTechOfferItems);
            TRIO(DRONES, configDroneShop, configDroneShopPack, configDroneShopPackItems);
        // Kinds without a case, such as DIAMOND or STATIC_SELLING, get three null pointers, so a
        // caller must know its kind or check before reading.
        default:
            return {};
    }
#undef TRIO
#undef FAMILY
}

// --- What is in a pack ------------------------------------------------------------------------------------

namespace {

// Must be negative: InPacks keeps ids from 0 up and drops the rest.
constexpr int kNothing = -1;

int GunOf(const RecommendPackItemRecord& item) {
    // The item table is only asked for entries of type GUN. A name it doesn't know counts as no
    // gun.
    const Shared<ItemConfig> gun =
        item.type == "GUN" ? Tables().configItem()->GetConfigByName(item.item) : nullptr;
    return gun ? gun->idItem : kNothing;
}

int BoostOf(const RecommendPackItemRecord& item) {
    static constexpr std::pair<std::string_view, BoostItems> kBoosts[] = {
        {"NOLIMITBULLET", BoostItems::NoLimitBullet},
        {"NEVERRELOAD", BoostItems::NeverReload},
        {"DOUBLECASH", BoostItems::DoubleGold},
        {"NEVERREPAIR", BoostItems::NeverRepair}};
    const auto* boost =
        std::ranges::find(kBoosts, item.item, &std::pair<std::string_view, BoostItems>::first);
    // The type is compared as well as the name, so an item called DOUBLECASH of another type isn't
    // a boost. The end test must come before `boost` is read.
    return item.type == "BOOST" && boost != std::end(kBoosts) ? int(boost->second) : kNothing;
}

/// Items name a permanent pack by its index, the others by their place in the table.
List<int> PacksOf(int offer, TYPE type, const ConfigRecommendPack& packs, bool withSkipped) {
    const auto isSkipped = [&](const RecommendPackRecord& pack) {
        return !withSkipped && std::ranges::count(QDefine::s_skipPacksByPurchaseId, pack.purchaseId) > 0;
    };
    List<int> keys;
    for (int place = 0; place < packs.count(); ++place) {
        const RecommendPackRecord& pack = *packs.records[place];
        // An offer's packs are the rows whose promoType is the offer's id. If two such rows stand
        // at places 4 and 5 with indexes 40 and 41, a permanent offer gives 40 and 41, a trigger
        // offer 4 and 5. Only permanent packs are checked against the skip list.
        if (pack.promoType != offer) continue;
        if (type != TYPE::PERMANENT) {
            keys.add(place);
        } else if (!isSkipped(pack)) {
            keys.add(pack.index);
        }
    }
    return keys;
}

List<int> InPacks(const List<int>& packs, const ConfigRecommendPackItem& items,
                  int (*read)(const RecommendPackItemRecord&)) {
    List<int> found;
    for (const int pack : packs) {
        for (const auto& item : items.GetListItemByPackID(pack)) {
            // Id 0 counts as found. Nothing is merged, so a gun that lies in two packs of the
            // offer appears twice.
            if (const int id = read(*item); id >= 0) found.add(id);
        }
    }
    return found;
}

// Both searches below ask this before they fetch tables, because they read the packs and items
// without a null check. A kind added here must have both tables.
constexpr bool HasListedContents(TYPE type) {
    return type == TYPE::STARTER || type == TYPE::TRIGGER || type == TYPE::PERMANENT;
}

}  // namespace

List<int> RecommendPackMng::GetGunIDFromPack(int packID, TYPE type) {
    // Starter offer 0 is reported as having no guns; the search for boosts makes no such
    // exception.
    if (!HasListedContents(type) || (type == TYPE::STARTER && packID == 0)) return {};
    const TableSet set = GetConfigRecommendSet(type);
    // Permanent packs on the skip list are left out here, while GetBoostIDFromPack counts them.
    return InPacks(PacksOf(packID, type, *set.packs, false), *set.items, GunOf);
}

List<int> RecommendPackMng::GetBoostIDFromPack(int packID, TYPE type) {
    if (!HasListedContents(type)) return {};
    const TableSet set = GetConfigRecommendSet(type);
    return InPacks(PacksOf(packID, type, *set.packs, true), *set.items, BoostOf);
}

// The comparison is strict, so the earliest of equal prices wins: prices 5, 3, 3 give place 1. An
// empty list gives 0 as well, which is no place in it, so the caller must check for that first.
int RecommendPackMng::GetPackIndexWithLowestPrice(const PackRows& packs) {
    int cheapest = 0;
    for (int place = 1; place < packs.size(); ++place) {
        if (packs[place]->price < packs[cheapest]->price) cheapest = place;
    }
    return cheapest;
}

// Starter pack 5 with index 2 becomes "STARTER+10051002". Adding 1000 gives both numbers four
// digits as long as they lie between 0 and 8999, so they can stand together without a separator
// and still be told apart.
std::string RecommendPackMng::GetUniqueID(TYPE type, int packId, int packIndex) {
    constexpr int kFirst = 1000;
    return format("{0}+{1}{2}", enumName(type), packId + kFirst, packIndex + kFirst);
}

}  // namespace QProject
