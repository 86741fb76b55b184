#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// Every family of offers has three tables: the promotions, their packs, and what each pack holds.

struct RecommendRecord {
    int id = 0;
    bool lifeTime_change = false;  ///< the time of this repeat was worked out
};

class ConfigRecommend : public GConfigDataTable<RecommendRecord> {
public:
    ConfigRecommend() : GConfigDataTable("ConfigRecommend") {}

    Shared<RecommendRecord> GetConfigById(int id) const;
    /// The promotions' times are worked out again when they are next read.
    void ResetLifeTime();
};

struct RecommendPackRecord {
    std::uint8_t index = 0;
    std::uint8_t promoType = 0;  ///< id of the promotion
};

class ConfigRecommendPack : public GConfigDataTable<RecommendPackRecord> {
public:
    ConfigRecommendPack() : GConfigDataTable("ConfigRecommendPack") {}

    RowList GetListConfigByType(int type) const;
};

struct RecommendPackItemRecord {
    std::uint8_t packID = 0;  ///< index of the pack
    std::string item;         ///< picture name of the gun
    std::string type;         ///< GUN, SKIN, EQUIPMENT, NONE ...
    std::string icon;         ///< of a skin; ends with its index: skin_ak_3
};

class ConfigRecommendPackItem : public GConfigDataTable<RecommendPackItemRecord> {
public:
    ConfigRecommendPackItem() : GConfigDataTable("ConfigRecommendPackItem") {}
};

}  // namespace QProject
