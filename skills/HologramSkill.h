#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace QProject {

class PlayerController;

/// Sends a decoy of the player into the battle.
class HologramSkill : public Component {
public:
    bool IsActivated = false;
    Handle<PlayerController> bot;  ///< the decoy

    /// The decoys on the field.
    static List<Handle<PlayerController>>& bots() { return sessionState<List<Handle<PlayerController>>>(); }
    /// The player that a decoy stands for; none for others.
    static Handle<PlayerController> OwnerOf(const PlayerController& /*decoy*/) {
        UNBUILT("HologramSkill.ownerMap");
        return {};
    }
    void Init(const Handle<PlayerController>& /*player*/, float /*cooldown*/, float /*activeTime*/,
              bool /*cryoNova*/) {
        UNBUILT("HologramSkill.Init");
    }
    void Reset() { UNBUILT("HologramSkill.Reset"); }
};

}  // namespace QProject
