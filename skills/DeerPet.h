#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// A deer that charges at a zombie.
class DeerPet : public Component {
public:
    /// None while its bundle isn't there.
    static Handle<DeerPet> CreateObject() {
        UNBUILT("DeerPet.CreateObject");
        return {};
    }
    void Init(const Handle<PlayerController>& /*player*/, double /*damage*/,
              const Handle<RovivuBase>& /*target*/) {
        UNBUILT("DeerPet.Init");
    }
};

}  // namespace QProject
