#pragma once

#include "battle/player/PlayerController.h"
#include "engine/base/Random.h"

namespace engine {
class Pool;
}

namespace QProject {

/// Shows from which side the player was hit, and with what: that side of the screen flashes, and the claws,
/// teeth or knives leave their mark there.
class PlayerBehit : public Component {
public:
    // Authored. A side's tweens play at each hit; marks lie below it.
    Handle<SceneObject> transBottom, transLeft, transRight, transTop, transCenter;
    Handle<Pool> pool;
    std::string mark;      ///< template of one
    float ParSize = 1.2f;  ///< its size

    /// Nothing happens outside of a battle.
    static void CreateBehitEffect(ePlayerBehit behit, AnimAttackType animAttack);
    static void StopAll();  ///< no mark stays

    void started() override;

private:
    Handle<SceneObject> SideOf(ePlayerBehit behit) const;
    void Show(const Handle<SceneObject>& side, AnimAttackType animAttack);

    Random random{1};  ///< its own, for where marks land is no part of the battle
};

}  // namespace QProject
