/*
 * Turns the text columns of the limited offers into enums, lists and skin keys, and picks which
 * packs to show. Items and packs are converted in ParseData, where a pack also gathers its items
 * from their own table through ConfigManager. Pack types and triggers are converted only when
 * first asked for and then kept in the row, so asking can change it. The choice after a battle
 * joins the offers with the pack table and the player's purchases.
 */
#include "config/offers/ConfigPromotionPacks.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

DESCRIBE_ENUM(PromotionPackType, UNDEFINED, PROMO, GUN_RECOMMENDATION, REMOVE_ADS, SKIN_COMBO, PIGGYBANK,
              BATTLE_PASS, GUN_COMBO, EXCLUSIVE, SEASONPASS);
DESCRIBE_ENUM(PromotionPackFormat, FORMAT_1, FORMAT_2, FORMAT_3, FORMAT_4, FORMAT_5, FORMAT_6, FORMAT_7,
              FORMAT_8, FORMAT_9, FORMAT_10, FORMAT_11, FORMAT_12, FORMAT_13, FORMAT_14, FORMAT_15, FORMAT_16,
              FORMAT_17, FORMAT_18);
DESCRIBE_ENUM(PromotionTrigger, UNKNOWN, NONE, IAP_PURCHASE, IAP_EXPIRED, IV_COUNT, N_DAY_FROM_LAST_PURCHASE,
              CONSECUTIVE__MISSION_FAIL_COUNT_RESET, GUN_UNLOCK, SEASONPASS_N_DAY, SEASONPASS_START,
              SEASONPASS_END);

DESCRIBE(ConfigPromotionPacksItemsRecord) {
    FIELDS(id, sku, str_itemType, amount, gunPic, convertGold, convertCash);
}
// packFormat and items are not columns; ParseData derives them from strPackFormat and sku.
DESCRIBE(ConfigPromotionPacksRecord) {
    FIELDS(id, sku, title, des, limitedTime, priceDisplay, oldPrice, saleOff, missionUnlock, missionExpire,
           priorityPopUp, layer, sessionPlayed, pacingMission, orderInShop, userType, purchaseProfile,
           playingDate, strPackFormat, limitShow, strPackType, gunReccomend, triggerPopUp, fromVersion);
    whenEmpty("0", {"limitedTime", "oldPrice", "sessionPlayed", "playingDate", "fromVersion"});
    // An empty cell here stands for a very high number, not for 0 as above.
    whenEmpty("999999999", {"missionExpire", "pacingMission"});
}
DESCRIBE(ConfigPromotionPacksTriggerRecord) {
    FIELDS(Sku, AdvUnlockLogic, AdvUnlockParams, AdvUnlockParamsDes, DelayInSecond, AdvExpireLogic,
           AdvExpireParams, AdvExpireParamsDes, CooldownInSecond);
    whenEmpty("0", {"DelayInSecond", "CooldownInSecond"});
}
DESCRIBE(ConfigPromotionPacksOnWMRecord) {
    FIELDS(sku, group_priority, item_priority, icon);
}
DESCRIBE(ConfigPromotionPacksEndBattleRecord) {
    FIELDS(Sku, Order, MinMisison, MaxMisison, MissionResult, Weight);
}
static const RegisterTable<ConfigPromotionPacksItems> kItems("ConfigPromotionPacksItems");
static const RegisterTable<ConfigPromotionPacks> kPacks("ConfigPromotionPacks");
static const RegisterTable<ConfigPromotionPacksTrigger> kTrigger("ConfigPromotionPacksTrigger");
static const RegisterTable<ConfigPromotionPacksOnWM> kOnWM("ConfigPromotionPacksOnWM");
static const RegisterTable<ConfigPromotionPacksEndBattle> kEndBattle("ConfigPromotionPacksEndBattle");

// --- Packs and their items --------------------------------------------------------------------------------

void ConfigPromotionPacksItemsRecord::ParseData() {
    itemType = Query::ToEnum<ItemType>(str_itemType);
    const bool isThird = gunPic == "SeasonPassSkin3";
    // An ordinary key stays as it is; the season table is asked only for the two placeholders.
    if (!isThird && gunPic != "SeasonPassSkin4") return;
    // The coming season follows the last one in the player's pass data: with lastSeasonId 6,
    // record 7 is asked for, and the table has to hold it.
    const auto season = ConfigManager::instance().configSeasonPassSkinReward()->GetRecord(
        PassSystem::SeasonPassData().lastSeasonId + 1);
    // The placeholder is overwritten, so whoever reads the item later sees a plain skin key.
    gunPic = isThird ? SkinKey(season->picname3, season->skinindex3)
                     : SkinKey(season->picname4, season->skinindex4);
}

void ConfigPromotionPacksRecord::ParseData() {
    packFormat = Query::ToEnum<PromotionPackFormat>(strPackFormat);
    // Matched by sku, the column that both tables share; the pack keeps the resulting list.
    items = ConfigManager::instance().configPromotionPacksItems()->GetItemsBySku(sku);
}

PromotionPackType ConfigPromotionPacksRecord::packType() {
    // UNDEFINED marks a type that was not read yet. A text that names no type throws here, when
    // the type is asked for, and not in ParseData.
    if (_packType == PromotionPackType::UNDEFINED) _packType = Query::ToEnum<PromotionPackType>(strPackType);
    return _packType;
}

ConfigPromotionPacks::RowList ConfigPromotionPacks::GetAllPromoRecord() const {
    // Each row is asked for its type, so a single row with an unknown strPackType makes the whole
    // query throw. The row is not const because packType() stores its result.
    return AllWhere([](Row& pack) {
        const PromotionPackType type = pack.packType();
        return type == PromotionPackType::PROMO || type == PromotionPackType::REMOVE_ADS ||
               type == PromotionPackType::BATTLE_PASS;
    });
}

// --- Triggers ---------------------------------------------------------------------------------------------

PromotionTrigger ConfigPromotionPacksTriggerRecord::ReadOnce(PromotionTrigger& trigger,
                                                             std::string_view logic) {
    // UNKNOWN means not read yet. A text that names no trigger becomes NONE, so it isn't read
    // again either. Upper and lower case must match.
    if (trigger == PromotionTrigger::UNKNOWN)
        trigger = readEnum(logic, PromotionTrigger::NONE, /*ignoreCase=*/false);
    return trigger;
}

const std::optional<TriggerParams>& ConfigPromotionPacksTriggerRecord::ReadOnce(
    std::optional<TriggerParams>& params, PromotionTrigger trigger, const std::string& data) {
    // Empty means both not read yet and failed, so a bad number is tried again at the next call
    // and gives none again. The reference points into the row and lives no longer than it.
    if (!params) params = ParseParams(trigger, data);
    return params;
}

std::optional<TriggerParams> ConfigPromotionPacksTriggerRecord::ParseParams(PromotionTrigger trigger,
                                                                            const std::string& data) {
    TriggerParams params;
    switch (trigger) {
        case PromotionTrigger::IV_COUNT:
        case PromotionTrigger::N_DAY_FROM_LAST_PURCHASE:
        case PromotionTrigger::CONSECUTIVE__MISSION_FAIL_COUNT_RESET:
        case PromotionTrigger::SEASONPASS_N_DAY: {
            int number;
            // None tells a bad number apart from a trigger without parameters, which gets an empty
            // list.
            if (!tryParse(data, number)) return std::nullopt;
            params.add(number);
            break;
        }
        case PromotionTrigger::IAP_PURCHASE:
        case PromotionTrigger::IAP_EXPIRED:
            // Empty pieces are dropped: "a;;b;" gives a and b, and an empty text gives an empty
            // list.
            for (const std::string& sku : split(data, ';', EmptyPieces::Drop)) params.add(sku);
            break;
        case PromotionTrigger::GUN_UNLOCK:
            // Taken whole: a semicolon would stay part of the name.
            params.add(data);
            break;
        default:
            // The season's start and end and NONE take no parameters, so their text is ignored.
            break;
    }
    return params;
}

// --- Where packs are shown --------------------------------------------------------------------------------

std::pair<int, int> ConfigPromotionPacksOnWM::GetMinMaxGroupPriority() const {
    // On an empty range minmax_element returns the end twice, which must not be dereferenced
    // below.
    if (isEmpty()) return {0, 0};
    const auto [least, most] = std::minmax_element(
        begin(), end(), [](const auto& a, const auto& b) { return a->group_priority < b->group_priority; });
    return {(*least)->group_priority, (*most)->group_priority};
}

Shared<ConfigPromotionPacksEndBattleRecord> ConfigPromotionPacksEndBattle::GetRecordByMission(
    int mission, bool result) const {
    const Shared<ConfigPromotionPacks> packs = ConfigManager::instance().configPromotionPacks();
    const auto& bought = QSystem::instance()->userData.boughtSKUIDs;
    RowList offers = AllWhere([&](const Row& offer) {
        // An offer for missions 10 to 20 fits at 10 and at 20. After a win the rows with Win and
        // All pass, after a defeat those with Lose and All. Purchases count only for products in
        // the pack table: one that has no pack there passes even if it was bought.
        return offer.MinMisison <= mission && mission <= offer.MaxMisison &&
               (offer.MissionResult == (result ? "Win" : "Lose") || offer.MissionResult == "All") &&
               (!packs->GetConfigBySku(offer.Sku) || !bought.contains(offer.Sku));
    });
    offers.sort([](const auto& a, const auto& b) {
        // Of (weight 5, order 2), (5, 1) and (9, 7) the last comes first, then (5, 1).
        return a->Weight != b->Weight ? a->Weight > b->Weight : a->Order < b->Order;
    });
    // Null when no offer fits, so callers have to check for it.
    return offers.empty() ? nullptr : offers.first();
}

}  // namespace QProject
