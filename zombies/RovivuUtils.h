#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/tween/Tween.h"

namespace engine {
class Animator;
class Curve;
}  // namespace engine

namespace QProject {

class FastCollider;
class IEnemyTarget;
class OBThrowByRovivu;
class RovivuBase;

/// Helpers that kinds of zombies, skills and weapons share.
class RovivuUtils {
public:
    /// Where to aim: head, else hips, else upper body. None for a dead zombie.
    static Handle<FastCollider> GetAimCollider(const Handle<RovivuBase>& targetZb);
    /// The same as a place that also a dead one has; without parts the zombie itself.
    static Handle<SceneObject> GetTranformOnRovivu(const Handle<RovivuBase>& zb);
    static void SortRovivuByDistance(List<Handle<RovivuBase>>& list, const Handle<SceneObject>& eye,
                                     bool closestFirst);

    static Tween ChangeAnimSpeedInDur(const Handle<Animator>& anim, float target, float duration,
                                      float delay = 0);
    static Tween ChangeAnimSpeedInDurWithUpdate(const Handle<Animator>& anim, float target, float duration,
                                                float delay, std::function<void()> onUpdate) {
        return ChangeAnimSpeedInDur(anim, target, duration, delay).onStep(std::move(onUpdate));
    }
    /// Straight to the target, lifted by the curve; it runs from 0 to 1.
    static Tween JumpToPoint(const Handle<SceneObject>& jumper, const Vector3& target, float height,
                             const Curve& heightCurve, float duration, float delay,
                             std::function<void()> onComplete = {});
    static Tween JumpToPoint(const Handle<SceneObject>& jumper, const Vector3& target, float power,
                             float duration, float delay, std::function<void()> onComplete = {});

    // --- Flasks of those who throw poison; an index that isn't there does nothing --------------------------

    using Poisons = List<Handle<OBThrowByRovivu>>;
    /// Puts one into the hand, ready to be thrown.
    static void PreparePoison(const Poisons& listPoison, int indexPoison, const Handle<SceneObject>& parent,
                              const Handle<RovivuBase>& srcRovivu, double hp,
                              const Handle<SceneObject>& fxDestroyed = nullptr);
    static void ShootPoison(const Poisons& listPoison, int indexPoison, const Handle<SceneObject>& tranTarget,
                            const Handle<IEnemyTarget>& target, double dmg);
    static void SetSlowMotion(const Poisons& listPoison, int indexPoison, float speed);  ///< of all of them
    static void ResumeSlowMotion(const Poisons& listPoison, int indexPoison) {
        SetSlowMotion(listPoison, indexPoison, 1);
    }
};

}  // namespace QProject
