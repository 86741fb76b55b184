#pragma once

#include "core/Game.h"
#include "meta/older/offers/RecommendPackMng.h"

namespace QProject {

struct RecommendPackItemRecord;
struct RecommendPackRecord;

/// A recommended pack as the bank lists it.
struct BankPack {
    Shared<RecommendPackRecord> row;
    List<Shared<RecommendPackItemRecord>> items;
    std::int64_t lifeTime = 0;  ///< ticks; 0: without an end
};

/// The packs of one offer. None of kinds that the bank doesn't list, nor of offers that aren't for the player
/// now.
List<BankPack> BankPacksOf(RecommendPackMng::TYPE type, int packID);

}  // namespace QProject
