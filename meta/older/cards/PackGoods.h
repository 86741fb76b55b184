#pragma once

#include "core/Game.h"

namespace QProject {

struct RecommendPackItemRecord;

// What older packs give that aren't sold in the store. Of older boosts and tickets there are none any more.

bool CanGivePackItem(const RecommendPackItemRecord& row);
void GivePackItem(const RecommendPackItemRecord& row);

}  // namespace QProject
