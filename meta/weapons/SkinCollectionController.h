#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Bonuses for having all skins of a collection.
class SkinCollectionController {
public:
    static float TotalBonus() {
        UNBUILT("SkinCollectionController.TotalBonus");
        return 0;
    }
    static void CheckCompletedSkinCollection() {
        UNBUILT("SkinCollectionController.CheckCompletedSkinCollection");
    }
};

}  // namespace QProject
