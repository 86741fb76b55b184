#pragma once

#include "config/offers/ConfigRecommend.h"

namespace QProject {

// The older family of offers: the same rows with fewer columns. No file serves it any more.

struct PromosRecord_ : RecommendRecord {};

class ConfigPromos : public Promotions<PromosRecord_> {
public:
    ConfigPromos() : Promotions("ConfigPromos") {}
};

struct PromoPackRecord_ : RecommendPackRecord {};

class ConfigPromoPack : public KeyedTable<PromoPackRecord_, int> {
public:
    ConfigPromoPack() : KeyedTable("ConfigPromoPack", "index") {}
    Shared<Row> GetConfigByIndex(int index) const { return FindByKey(index); }
    const RowList& GetAllConfig() const { return records; }
    int GetPackIndexByPurchaseID(int purchaseId) const;
    int GetNumOfPack(int type) const;
    /// Of promotion 0, pack 0 is for all countries but Japan and Korea, which see the others.
    RowList GetListConfigByType(int type) const;
};

struct PromoPackItemRecord_ : RecommendPackItemRecord {};

class ConfigPromoPackItem : public KeyedTable<PromoPackItemRecord_, int> {
public:
    ConfigPromoPackItem() : KeyedTable("ConfigPromoPackItem", "index") {}
    Shared<Row> GetConfigByIndex(int index) const { return FindByKey(index); }
    RowList GetListItemByPackID(int packID) const { return AllWith(&Row::packID, packID); }
};

struct ConfigProgressionPacksRecord {
    std::string id;
    float price = 0;
    std::string fakePrice;
    std::uint8_t purchaseId = 0;
    std::string bonus;
    std::string packType;
};

class ConfigProgressionPacks : public GConfigDataTable<ConfigProgressionPacksRecord> {
public:
    ConfigProgressionPacks() : GConfigDataTable("ConfigProgressionPacks") {}
};

}  // namespace QProject
