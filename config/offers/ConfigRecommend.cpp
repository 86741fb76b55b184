#include "config/offers/ConfigRecommend.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigRecommend> kConfigRecommend("ConfigRecommend");
static const RegisterTable<ConfigRecommendPack> kConfigRecommendPack("ConfigRecommendPack");
static const RegisterTable<ConfigRecommendPackItem> kConfigRecommendPackItem("ConfigRecommendPackItem");

Shared<RecommendRecord> ConfigRecommend::GetConfigById(int id) const {
    const auto* row = records.find([&](const auto& promotion) { return promotion->id == id; });
    return row ? *row : nullptr;
}

void ConfigRecommend::ResetLifeTime() {
    for (const Shared<RecommendRecord>& promotion : records) promotion->lifeTime_change = false;
}

ConfigRecommendPack::RowList ConfigRecommendPack::GetListConfigByType(int type) const {
    RowList packs;
    for (const Shared<RecommendPackRecord>& pack : records) {
        if (pack->promoType == type) packs.add(pack);
    }
    return packs;
}

}  // namespace QProject
