#pragma once

#include <optional>

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

namespace QProject {

enum class PromotionPackType : std::int32_t {
    UNDEFINED = 0,
    PROMO = 1,
    GUN_RECOMMENDATION = 2,
    REMOVE_ADS = 3,
    SKIN_COMBO = 4,
    PIGGYBANK = 5,
    BATTLE_PASS = 6,
    GUN_COMBO = 7,
    EXCLUSIVE = 8,
    SEASONPASS = 9
};

/// Look of a pack's card; FORMAT_1 is 0.
enum class PromotionPackFormat : std::int32_t {
    FORMAT_1,
    FORMAT_2,
    FORMAT_3,
    FORMAT_4,
    FORMAT_5,
    FORMAT_6,
    FORMAT_7,
    FORMAT_8,
    FORMAT_9,
    FORMAT_10,
    FORMAT_11,
    FORMAT_12,
    FORMAT_13,
    FORMAT_14,
    FORMAT_15,
    FORMAT_16,
    FORMAT_17,
    FORMAT_18
};

/// Something that a pack holds.
struct ConfigPromotionPacksItemsRecord {
    int id = 0;
    std::string sku;  ///< of the pack
    std::string str_itemType;
    int amount = 0;
    std::string gunPic;                    ///< gun or skin key; see ParseData
    int convertGold = 0, convertCash = 0;  ///< what it is worth

    ItemType itemType = ItemType::NONE;
    /// The coming season's skins stand in the table as SeasonPassSkin3 and SeasonPassSkin4.
    void ParseData();
};

class ConfigPromotionPacksItems : public KeyedTable<ConfigPromotionPacksItemsRecord, int> {
public:
    ConfigPromotionPacksItems() : KeyedTable("ConfigPromotionPacksItems", "id") {}
    RowList GetItemsBySku(std::string_view sku) const { return AllWith(&Row::sku, sku); }
};

/// A pack on limited offer. Most columns are conditions that the offer logic applies.
struct ConfigPromotionPacksRecord {
    int id = 0;
    std::string sku;  ///< store product
    std::string title, des;
    int limitedTime = 0;  ///< minutes from its unlocking
    float priceDisplay = 0, oldPrice = 0;
    std::string saleOff;  ///< text of the discount's badge
    int missionUnlock = 0, missionExpire = 0;
    int priorityPopUp = 0;
    int layer = 0;
    int sessionPlayed = 0;
    int pacingMission = 0;
    int orderInShop = 0;      ///< 0 or less: not in the shop
    std::string userType;     ///< free, paid, or anything else for all
    int purchaseProfile = 0;  ///< least amount spent
    int playingDate = 0;      ///< least days played
    std::string strPackFormat;
    bool limitShow = false;
    std::string strPackType;
    std::string gunReccomend;  ///< the gun that it is about
    bool triggerPopUp = false;
    int fromVersion = 0;

    PromotionPackFormat packFormat = PromotionPackFormat::FORMAT_1;
    ConfigPromotionPacksItems::RowList items;
    void ParseData();
    PromotionPackType packType();  ///< throws when its text names none

private:
    PromotionPackType _packType = PromotionPackType::UNDEFINED;
};

class ConfigPromotionPacks : public KeyedTable<ConfigPromotionPacksRecord, int> {
public:
    ConfigPromotionPacks() : KeyedTable("ConfigPromotionPacks", "id") {}

    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    Shared<Row> GetConfigBySku(std::string_view sku) const { return FirstWith(&Row::sku, sku); }
    // The first pack of a kind, by its product or by the gun that it is about.
    Shared<Row> GetConfigPromoPacksBySku(std::string_view sku) const {
        return FirstOf(PromotionPackType::PROMO, &Row::sku, sku);
    }
    Shared<Row> GetConfigPromoPigguBankBySku(std::string_view sku) const {
        return FirstOf(PromotionPackType::PIGGYBANK, &Row::sku, sku);
    }
    Shared<Row> GetGunReccomendPacksBySku(std::string_view sku) const {
        return FirstOf(PromotionPackType::GUN_RECOMMENDATION, &Row::sku, sku);
    }
    Shared<Row> GetRemoveAdsRecordBySku(std::string_view sku) const {
        return FirstOf(PromotionPackType::REMOVE_ADS, &Row::sku, sku);
    }
    Shared<Row> GetSkinComboByGunName(std::string_view gunName) const {
        return FirstOf(PromotionPackType::SKIN_COMBO, &Row::gunReccomend, gunName);
    }
    Shared<Row> GetGunReccomendPacksByGunName(std::string_view gunName) const {
        return FirstOf(PromotionPackType::GUN_RECOMMENDATION, &Row::gunReccomend, gunName);
    }
    Shared<Row> GetSkinExclusiveRecord() const {
        return FirstWhere([](Row& pack) { return pack.packType() == PromotionPackType::EXCLUSIVE; });
    }

    RowList GetAllGunReccomendationRecord() const { return AllOf(PromotionPackType::GUN_RECOMMENDATION); }
    RowList GetAllPromoRecord() const;  ///< also those that remove ads or hold a pass
    RowList GetAllPiggyPromoRecord() const { return AllOf(PromotionPackType::PIGGYBANK); }
    RowList GetAllSkinComboRecord() const { return AllOf(PromotionPackType::SKIN_COMBO); }
    RowList GetAllGunComboRecords() const { return AllOf(PromotionPackType::GUN_COMBO); }
    RowList GetAvailablePromoPack() const { return {}; }

private:
    Shared<Row> FirstOf(PromotionPackType type, std::string Row::*field, std::string_view text) const {
        return FirstWhere([&](Row& pack) { return pack.*field == text && pack.packType() == type; });
    }
    RowList AllOf(PromotionPackType type) const {
        return AllWhere([&](Row& pack) { return pack.packType() == type; });
    }
};

/// What makes a pack appear or end.
enum class PromotionTrigger : std::int32_t {
    UNKNOWN = -1,
    NONE = 0,
    IAP_PURCHASE = 1,
    IAP_EXPIRED = 2,
    IV_COUNT = 3,  ///< ads watched
    N_DAY_FROM_LAST_PURCHASE = 4,
    CONSECUTIVE__MISSION_FAIL_COUNT_RESET = 5,
    GUN_UNLOCK = 6,
    SEASONPASS_N_DAY = 7,
    SEASONPASS_START = 8,
    SEASONPASS_END = 9
};

/// Parameters of a trigger: one number, or names of products or a gun.
using TriggerParams = List<std::variant<int, std::string>>;

struct ConfigPromotionPacksTriggerRecord {
    std::string Sku;
    std::string AdvUnlockLogic, AdvUnlockParams, AdvUnlockParamsDes;
    int DelayInSecond = 0;  ///< from the trigger to the popup
    std::string AdvExpireLogic, AdvExpireParams, AdvExpireParamsDes;
    int CooldownInSecond = 0;  ///< from its end until it can come again

    // Read from their texts once, at the first question.
    PromotionTrigger UnlockTrigger() { return ReadOnce(unlockTrigger, AdvUnlockLogic); }
    PromotionTrigger ExpireTrigger() { return ReadOnce(expireTrigger, AdvExpireLogic); }
    // None when a number was expected and isn't there.
    const std::optional<TriggerParams>& UnlockParams() {
        return ReadOnce(unlockParams, UnlockTrigger(), AdvUnlockParams);
    }
    const std::optional<TriggerParams>& ExpireParams() {
        return ReadOnce(expireParams, ExpireTrigger(), AdvExpireParams);
    }

    static std::optional<TriggerParams> ParseParams(PromotionTrigger trigger, const std::string& data);

private:
    static PromotionTrigger ReadOnce(PromotionTrigger& trigger, std::string_view logic);
    static const std::optional<TriggerParams>& ReadOnce(std::optional<TriggerParams>& params,
                                                        PromotionTrigger trigger, const std::string& data);

    PromotionTrigger unlockTrigger = PromotionTrigger::UNKNOWN, expireTrigger = PromotionTrigger::UNKNOWN;
    std::optional<TriggerParams> unlockParams, expireParams;
};

class ConfigPromotionPacksTrigger : public KeyedTable<ConfigPromotionPacksTriggerRecord, std::string> {
public:
    ConfigPromotionPacksTrigger() : KeyedTable("ConfigPromotionPacksTrigger", "Sku") {}
    Shared<Row> GetRecordBySku(std::string_view sku) const { return isEmpty() ? nullptr : FindByKey(sku); }
};

/// A pack that has an icon on the world map.
struct ConfigPromotionPacksOnWMRecord {
    std::string sku;
    int group_priority = 0;  ///< the icon's group
    int item_priority = 0;   ///< order within it
    std::string icon;
};

class ConfigPromotionPacksOnWM : public KeyedTable<ConfigPromotionPacksOnWMRecord, std::string> {
public:
    ConfigPromotionPacksOnWM() : KeyedTable("ConfigPromotionPacksOnWM", "sku") {}
    Shared<Row> GetRecordBySKU(std::string_view sku) const { return isEmpty() ? nullptr : FindByKey(sku); }
    RowList GetRecordByGroupPriority(int priority) const { return AllWith(&Row::group_priority, priority); }
    std::pair<int, int> GetMinMaxGroupPriority() const;  ///< zeros for an empty table
};

/// A pack that the result screen can offer.
struct ConfigPromotionPacksEndBattleRecord {
    std::string Sku;
    int Order = 0;                       ///< of equal weights the lower comes first
    int MinMisison = 0, MaxMisison = 0;  ///< both included
    std::string MissionResult;           ///< Win, Lose or All
    int Weight = 0;                      ///< the highest is chosen
};

class ConfigPromotionPacksEndBattle : public GConfigDataTable<ConfigPromotionPacksEndBattleRecord> {
public:
    ConfigPromotionPacksEndBattle() : GConfigDataTable("ConfigPromotionPacksEndBattle") {}
    Shared<Row> GetRecordBySku(std::string_view sku) const { return FirstWith(&Row::Sku, sku); }
    /// The pack to offer after a mission: one that the player has not bought yet.
    Shared<Row> GetRecordByMission(int mission, bool result) const;
};

}  // namespace QProject
