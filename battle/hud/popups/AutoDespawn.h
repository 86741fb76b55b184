#pragma once

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class ShotPopup;

/// Returns a popup to the pool of ShotPopup after a while.
class AutoDespawn : public Component {
public:
    enum class state : std::int32_t { None = 0, Alive = 1, Dead = 2 };

    float timeAlive = 1;  ///< authored; seconds
    state currentState = state::None;

    void Init(const Handle<ShotPopup>& owner);  ///< its life begins

    void frame() override;

private:
    Handle<ShotPopup> shotPopup;
    float time = 0;  ///< lived
};

}  // namespace QProject
