#pragma once

#include <optional>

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
    static Shared<BoxItemData> GenerateNewRaidBoss_BoxData() {
        UNBUILT("BoxGachaManager.GenerateNewRaidBoss_BoxData");
        return nullptr;
    }
    /// The same by the tables of the main missions, wherever the player is.
    static Shared<BoxItemData> GenerateNewBoxDataMainMission(int /*box*/) {
        UNBUILT("BoxGachaManager.GenerateNewBoxDataMainMission");
        return nullptr;
    }
    /// Cards in the box, by the tables of the event, of the main missions, or of where the player is.
    static int CalculateTotalCard(int /*box*/, std::optional<bool> /*inEvent*/) {
        UNBUILT("BoxGachaManager.CalculateTotalCard");
        return 0;
    }
    static int CurrentFreeBox() {  ///< boxes that can be opened for free now
        UNBUILT("BoxGachaManager.CurrentFreeBox");
        return 0;
    }
    /// Opens it at once, on a screen of its own.
    static void OnShowBoxGachaPopUp(const Shared<BoxItemData>& /*box*/) {
        UNBUILT("BoxGachaManager.OnShowBoxGachaPopUp");
    }
};

}  // namespace QProject
