#pragma once

#include "battle/player/PlayerController.h"
#include "engine/base/Random.h"

namespace engine {
class ParticleSystem;
class Pool;
}  // namespace engine

namespace QProject {

/// Shows from which side the player was hit, and with what: that side of the screen flashes, and the claws,
/// teeth or knives leave their mark there. A side shows its latest mark only, or claws would weave a grid.
class PlayerBehit : public Component {
public:
    // Authored. A side's tweens play at each hit; marks lie below it.
    Handle<SceneObject> transBottom, transLeft, transRight, transTop, transCenter;
    Handle<Pool> pool;
    std::string mark;      ///< template of one
    float ParSize = 1.2f;  ///< its size

    /// Nothing happens outside of a battle.
    static void CreateBehitEffect(ePlayerBehit behit, AnimAttackType animAttack);
    static void StopAll();                                            ///< no mark stays
    static void CreateCustomFx(const Handle<ParticleSystem>& burst);  ///< plays a copy in the middle
    float GetBehitDuration() const { return duration; }

    void started() override;

private:
    Handle<SceneObject> SideOf(ePlayerBehit behit) const;
    void Show(const Handle<SceneObject>& side, AnimAttackType animAttack);

    OrderedMap<ObjectId, Handle<SceneObject>> latestMarks;  ///< by side
    float duration = 0;                                     ///< seconds that the last hit is seen
    Random random{1};  ///< its own, for where marks land is no part of the battle
};

}  // namespace QProject
