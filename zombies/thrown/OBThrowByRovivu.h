#pragma once

#include <functional>

#include "core/definitions/RovivuModel.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "ui/dialogs/IShowDmgTarget.h"
#include "zombies/HittableObject.h"

namespace engine {
class Body;
}

namespace QProject {

class FastCollider;
class IEnemyTarget;
class RovivuBase;
class WeakpointUI;
enum class DamageType : std::int32_t;

/// Something that a zombie throws: a flask, a stone, a container, an anchor. Shots can break it in its
/// flight.
///
/// Its thrower keeps it and uses it again and again: puts it into a hand, calls `Create`, and at the release
/// `RovivuThrow`. From then on it hangs under the pool of zombies, which destroys it with the battle. What
/// lies around when its thrower is gone hides by itself.
class OBThrowByRovivu : public HittableObject, public IShowDmgTarget {
public:
    enum class ObjectThrowType : std::int32_t { Stone = 1, Poison = 2, Anchor = 3, Container = 4 };
    using Things = List<Handle<OBThrowByRovivu>>;

    static Things& CurActivated();  ///< in flight, for the automatic aim; throwers add theirs
    static Things& obthrows();      ///< all that have been in a hand, for the bot

    // --- Authored -----------------------------------------------------------------------------------------

    ObjectThrowType type = ObjectThrowType::Stone;
    Handle<SceneObject> obThrow;             ///< the body that is seen and hit
    Handle<SceneObject> subObThrow;          ///< inside of it; wobbles
    Handle<SceneObject> posEffect;           ///< where the marker sits and where it breaks
    List<Handle<SceneObject>> resetObjects;  ///< put back whenever it is armed
    std::string nameEffectDestroyed;
    float speed = 1;        ///< metres a second
    float amountY = 0;      ///< height of the arc; throwers set 0 for a flat one
    float amouttYDown = 0;  ///< how far below the aim it ends
    Vector3 vectorOffset_Target;
    bool _useTrueDistance = false;  ///< it also arrives when it comes near its target
    float _minDistanceToReach = 0.5f;
    float forceDrop = 100, forceDrop2 = 500;  ///< the second pushes a container that nothing has hit
    // In place of the arc: a swerve to the side, or one jump.
    bool useXAxis = false, useXLeft = true;
    float xAmountMul = 0.5f;
    Curve xAxisCurve;
    bool useDOJump = false;
    float jumpPower = 0;
    // The wobble.
    static constexpr float kNoWobble = -1;
    float RandomAmplitudeMove = kNoWobble, RandomFrequenMove = 1;
    Curve RandomAffectedCurve;
    // The marker that shows how far it is broken; none without a template.
    Handle<WeakpointUI> _baseWeakpoint;
    Handle<SceneObject> customWeakpointParent;
    float _weakpointScale = 1;

    // --- This throw ---------------------------------------------------------------------------------------

    Handle<RovivuBase> rovivu;  ///< the thrower
    RovivuModel model = RovivuModel::None;
    Handle<IEnemyTarget> player;
    double damage = 100;  ///< to what it reaches
    double health = 0, currentHealth = 0;
    bool isUnbreakable = false;  ///< and twice as fast
    bool HasThrown = false;      ///< it has left the hand
    bool cankill = false;        ///< hits take hit points
    bool isActive = false, isDead = false;
    bool reach = false;      ///< it has arrived
    float speedTweener = 1;  ///< of its own time
    Handle<FastCollider> fast;

    std::function<void(const Handle<OBThrowByRovivu>&)> OnDead, OnHitTarget;
    std::function<void(const Handle<SceneObject>& effect, const Vector3& point)> OnDestroyFxShow;

    void created() override;
    void started() override;
    void frame() override;
    void late() override;
    void destroyed() override;
    void triggerEntered(Collider& other) override;

    // --- In the hand and in the air -----------------------------------------------------------------------

    void PlaceIn(const Handle<SceneObject>& hand);  ///< keeps its size
    void Create(const Handle<RovivuBase>& attacker, double hitPoints, bool unbreakable);
    bool IsHeld() const { return isActive && !HasThrown && !isDropped; }
    void SetDestroyFx(const Handle<SceneObject>& effect) { _baseDestroyFx = effect; }  ///< for one break
    void SetDestroyFx(std::string path) { _baseDestroyFxStr = std::move(path); }
    /// Without a flight: the thrower's clip carries it, and calls `ReachPlayerAndMakeDamage`.
    void RovivuThrow(const Handle<IEnemyTarget>& target);
    void RovivuThrow(const Handle<IEnemyTarget>& target, const Vector3& fromPoint, const Vector3& toPoint);
    void ReachPlayerAndMakeDamage();
    void SlowMotion(float newSpeed);

    // --- Hits ---------------------------------------------------------------------------------------------

    void BeHit() override {}
    /// `target`: over what the number shows; none means itself.
    void Behit(const Vector3& point, double hitDamage, DamageType damageType,
               const Handle<IShowDmgTarget>& target, bool powerFirstBullet);
    Handle<FastCollider> GetThrowCollider() const { return fast; }
    bool Destroyed() const { return currentHealth <= 0; }

    bool BigTarget() const override { return false; }
    double TotalHP() const override { return health; }
    double CurTotalHP() const override { return currentHealth; }
    double OldCurTotalHP() const override { return health; }
    Handle<SceneObject> ShowDmgTrans() const override { return object(); }
    float ScaleRate() const override { return 1; }

    // --- Its ends -----------------------------------------------------------------------------------------

    void OBDead();         ///< breaks in flight; in the hand it cancels the attack
    void OBDead2();        ///< without breaking
    void DeadImmediate();  ///< breaks wherever it is
    void Drop();           ///< falls out of the hand
    void DestroyByPhysic();
    void DestroyMe();

private:
    /// One flight, in seconds of its own time.
    struct Flight {
        bool isOn = false;
        float elapsed = 0;
        float timeThrow = 0;  ///< of a breakable one
        float time1 = 0;      ///< that it really takes
        float timeUp = 0, timeStill = 0, timeDown = 0;
        float height = 0;
        Vector3 aim, desP;  ///< of the whole and of the body
        Vector3 bodyFrom;
        Quaternion bodyRotation;
    };

    void PlanFlight(const Vector3& fromPoint, const Vector3& aim);
    void Fly(float delta);
    float HeightOnArc() const;
    void ShowMarker();
    void BreakMarker();
    void ShowMarkPoint(bool isShown);
    void PlaceMarkPoint();
    void ShowImpact(const Vector3& point);
    void ReachPlayer();
    void HitTarget();
    void Die();
    void Break();
    void ShowBreak();
    void TellDeath();
    void PlayDeathSound() const;
    Handle<Body> Loosen();
    void SetLoose(bool isLoose);
    Handle<Body> RigidBody() const;
    Vector3 EffectPlace() const;

    Flight flight;
    Vector3 cacheFromPoint, cacheToPoint;
    Vector3 cacheStartPos, cacheStartRot;  ///< of the body, as authored
    Vector3 cacheVec;                      ///< the side that it swerves to
    Vector3 originMoveVec;                 ///< how far it wobbles
    List<Vector3> resetObjectPositions;
    bool isInit = false;  ///< the authored places are known
    bool isDropped = false;
    Vector3 lastPointBeHit;      ///< zero: nothing has hit it
    std::int64_t killedIn = -1;  ///< the frame of the deadly hit
    Handle<WeakpointUI> _weakpoint;
    Handle<SceneObject> markpoint, goEff, _baseDestroyFx;
    std::string _baseDestroyFxStr;
};

}  // namespace QProject
