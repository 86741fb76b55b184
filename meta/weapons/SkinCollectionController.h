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
    /// One is complete, and its bonus was not switched on yet.
    static bool HaveCompletedSkinCollection() {
        UNBUILT("SkinCollectionController.HaveCompletedSkinCollection");
        return false;
    }
    static void CheckCompletedSkinCollection() {
        UNBUILT("SkinCollectionController.CheckCompletedSkinCollection");
    }
};

}  // namespace QProject
