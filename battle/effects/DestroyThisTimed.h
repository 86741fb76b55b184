#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"
#include "engine/routine/Subscription.h"

namespace QProject {

/// Sends an effect back to its pool when its time is up, or at once when the thing that it belongs to is
/// hidden or gone. Without a pool the effect is destroyed.
class DestroyThisTimed : public Component, public PoolMember {
public:
    // Authored.
    float destroyTime = 0;          ///< seconds; each activation starts anew from the authored value
    float randomDestoryTimeBy = 0;  ///< at most so much longer
    bool useUnscaledTime = false;   ///< goes on while the game is paused
    bool outControl = false;        ///< only `timeDestroy` counts

    std::int64_t timeDestroy = 0;  ///< on the clock of QUtil::GetNumberOfMiliSecondsFromMilestone
    Handle<Pool> spawnPool;        ///< where it returns to; none: the pool of effects

    void ChangeDestroyTime(float time);  ///< counted from now
    void SetTarget(const Handle<SceneObject>& thing) { target = thing; }
    void DeSpawn();

    void created() override { defaultDestroyTime = destroyTime; }
    void enabled() override;
    void frame() override;
    void setPool(Handle<Pool> pool) override { spawnPool = pool; }

private:
    bool IsTimeUp();

    Handle<SceneObject> target;
    float defaultDestroyTime = 0;
    float startTime = 0;  ///< counted so far
};

/// Destroys its object after so many real seconds, whatever the speed of the battle.
class DestroyIgnoreTimeScale : public Component {
public:
    void SetupTime(float time);
    void created() override;

private:
    Subscription waiting;
};

/// Hides its object a while after each activation.
class InactiveObjTimed : public Component {
public:
    float InactiveObjTime = 0;  ///< seconds; 0: it stays

    void enabled() override { count = InactiveObjTime; }
    void frame() override;

private:
    float count = 0;  ///< seconds left
};

}  // namespace QProject
