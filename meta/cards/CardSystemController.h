#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct ConfigCardRecord;

/// The cards that the player takes into battles.
class CardSystemController {
public:
    static void PoolObjectInBattle() { UNBUILT("CardSystemController.PoolObjectInBattle"); }
    static void DespawnAll() { UNBUILT("CardSystemController.DespawnAll"); }
    /// Why the player can't have the card yet; empty when it is unlocked.
    static std::string IsUnlocked(const Shared<ConfigCardRecord>& /*card*/) {
        UNBUILT("CardSystemController.IsUnlocked");
        return {};
    }
};

}  // namespace QProject
