#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct BoxItemData;

/// Boxes with cards: what is in them, and their opening.
class BoxGachaManager {
public:
    static Shared<BoxItemData> GenerateCardReward(int /*card*/, int /*amount*/) {
        UNBUILT("BoxGachaManager.GenerateCardReward");
        return nullptr;
    }
    static Shared<BoxItemData> GenerateNewBoxData(int /*box*/) {
        UNBUILT("BoxGachaManager.GenerateNewBoxData");
        return nullptr;
    }
    /// Opens it at once, on a screen of its own.
    static void OnShowBoxGachaPopUp(const Shared<BoxItemData>& /*box*/) {
        UNBUILT("BoxGachaManager.OnShowBoxGachaPopUp");
    }
};

}  // namespace QProject
