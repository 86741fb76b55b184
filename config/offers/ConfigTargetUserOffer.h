#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// Which offer a player gets.

/// The pack for players who fulfil all conditions.
struct TargetUserTriggerRecord {
    int id = 0;
    std::string platform;   ///< all, android or ios
    std::string usertype;   ///< free or paid
    std::string condition;  ///< install_day>=3&average_paid_amout<4.99
    int packid = 0;
};

class ConfigTargetUserOfferTrigger : public GConfigDataTable<TargetUserTriggerRecord> {
public:
    ConfigTargetUserOfferTrigger() : GConfigDataTable("ConfigTargetUserOfferTrigger") {}

    int GetPackidOffer() const;  ///< of the first rule that holds; 0 when none does
    static bool IsValidFlatform(std::string_view platform);
    static bool IsValidUserType(std::string_view usertype);
    static bool IsValidCondition(std::string_view condition);
};

struct TargetUserOfferCampaignRecord {
    int packid = 0;
    std::string packname;
    std::string campaignname;
    float price = 0;
};

class ConfigTargetUserOfferCampaign : public GConfigDataTable<TargetUserOfferCampaignRecord> {
public:
    ConfigTargetUserOfferCampaign() : GConfigDataTable("ConfigTargetUserOfferCampaign") {}
    Shared<Row> GetRecordByPackId(int packid) const { return FirstWith(&Row::packid, packid); }
};

/// The gun for owners of another one.
struct OfferBaseOnGunRecord {
    std::string gunhave;
    std::string gunoffer;
};

class ConfigOfferBaseOnGun : public GConfigDataTable<OfferBaseOnGunRecord> {
public:
    ConfigOfferBaseOnGun() : GConfigDataTable("ConfigOfferBaseOnGun") {}
    /// By the best gun that the player owns; empty when there is nothing for it.
    std::string GetGunOfferBaseOnGunOwned() const;
};

/// The skin that goes with a gun on trial.
struct GunTrialOfferSkinRecord {
    std::string guntrial;
    int offerskinid = 0;
};

class ConfigGunTrialOfferSkin : public GConfigDataTable<GunTrialOfferSkinRecord> {
public:
    ConfigGunTrialOfferSkin() : GConfigDataTable("ConfigGunTrialOfferSkin") {}
    int GetSkinOfferByGun(std::string_view gunimage) const;  ///< 0 when there is none
};

/// Players of a starter promotion, and what follows it.
struct ConfigPromoRuleRecord {
    std::uint8_t promoID = 0;
    std::string gunPicMin, gunPicMax;
    int rankMin = 0, rankMax = 0;
    int nextID_Bought = 0, nextID_Ignored = 0;
};

class ConfigPromoRule : public KeyedTable<ConfigPromoRuleRecord, std::uint8_t> {
public:
    ConfigPromoRule() : KeyedTable("ConfigPromoRule", "promoID") {}
    Shared<Row> GetConfigByPromoID(std::uint8_t promoID) const { return FindByKey(promoID); }
};

/// A pack that missions of a range trigger.
struct TriggerMissionRecord {
    std::uint8_t index = 0;
    std::string namePack;
    int missionMin = 0, missionMax = 0;
    int packID = 0, packIDBackup = 0;
};

class ConfigTriggerMission : public KeyedTable<TriggerMissionRecord, std::uint8_t> {
public:
    ConfigTriggerMission() : KeyedTable("ConfigTriggerMission", "index") {}
    Shared<Row> GetConfigByIndex(std::uint8_t index) const { return FindByKey(index); }
    const RowList& GetListItem() const { return records; }
};

/// A pack that a rank triggers.
struct TriggerRankRecord {
    std::uint8_t index = 0;
    std::string namePack;
    int rank = 0;
    int packID = 0, packIDBackup = 0;
};

class ConfigTriggerRank : public KeyedTable<TriggerRankRecord, std::uint8_t> {
public:
    ConfigTriggerRank() : KeyedTable("ConfigTriggerRank", "index") {}
    Shared<Row> GetConfigByIndex(std::uint8_t index) const { return FindByKey(index); }
    const RowList& GetListItem() const { return records; }
};

}  // namespace QProject
