/*
 * Holds three ways for an object to end by time: back to a pool, destroyed after real seconds, or
 * hidden. DestroyThisTimed counts from each activation and checks every frame whether its time is
 * up or its target is gone. DeSpawn then prefers the pool and falls back to destroying.
 */
#include "battle/effects/DestroyThisTimed.h"

#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"

namespace QProject {

// --- Back to a pool ---------------------------------------------------------------------------------------

void DestroyThisTimed::enabled() {
    // Starts from the value saved in created, so neither the random extra nor ChangeDestroyTime
    // carries over into the next use.
    destroyTime = defaultDestroyTime + sharedRandom().range(0.0f, randomDestoryTimeBy);
    startTime = 0;
}

void DestroyThisTimed::ChangeDestroyTime(float time) {
    destroyTime = time;
    startTime = 0;
}

void DestroyThisTimed::frame() {
    // An id of 0 means that no target was set; a set target counts as gone when its handle is
    // empty or its object inactive.
    const bool isTargetGone = target.id() != 0 && !(target && target->isActive());
    if (IsTimeUp() || isTargetGone) DeSpawn();
}

bool DestroyThisTimed::IsTimeUp() {
    if (outControl) return QUtil::GetNumberOfMiliSecondsFromMilestone() > timeDestroy;
    startTime += useUnscaledTime ? TimeScaleManager::UnScaleDeltaTime() : TimeScaleManager::ScaleDeltaTime();
    return startTime > destroyTime;
}

void DestroyThisTimed::DeSpawn() {
    // Otherwise the next use from the pool could end at once because of the old target.
    target = nullptr;
    if (!spawnPool) spawnPool = Pool::named("EffectPoolManager");
    if (!spawnPool || !spawnPool->giveBack(&object())) destroy(&object());
}

// --- Other ends -------------------------------------------------------------------------------------------

void DestroyIgnoreTimeScale::created() {
    constexpr float kAtMost = 10;  // when nobody says how long
    SetupTime(kAtMost);
}

void DestroyIgnoreTimeScale::SetupTime(float time) {
    // Drops the timer that created started, which would otherwise still destroy the object at 10
    // seconds.
    waiting.dispose();
    waiting = after(this, realSeconds(time), [this] { destroy(&object()); });
}

void InactiveObjTimed::frame() {
    // Also keeps a finished count from hiding the object again before enabled refills it.
    if (count <= 0) return;
    count -= TimeScaleManager::ScaleDeltaTime();
    if (count < 0) object().setActive(false);
}

DESCRIBE(DestroyThisTimed, Component) {
    FIELDS(destroyTime, randomDestoryTimeBy, useUnscaledTime, outControl);
    OPERATIONS(DeSpawn);
}
DESCRIBE(DestroyIgnoreTimeScale, Component) {}
DESCRIBE(InactiveObjTimed, Component) {
    FIELDS(InactiveObjTime);
}

}  // namespace QProject
