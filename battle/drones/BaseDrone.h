#pragma once

#include <array>
#include <functional>
#include <string>

#include "battle/IDealDamage.h"
#include "core/StateMachine.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class Renderer;
}  // namespace engine

namespace QProject {

class PlayerController;
enum class GunType : std::int32_t;
struct DroneConfig;
struct UpgradeDroneRecord;

/// A small flying gun beside a player. It waits out of sight; deployed, it comes in from behind, patrols
/// between two points in front of the player and shoots, until its time is up and it goes to rest. The kinds
/// say how it finds and attacks its targets.
class BaseDrone : public Component, public IDealDamage {
public:
    // States of the body, and of the gun: idle, attack, cool-down.
    static constexpr int STATE_IDLE = 0, STATE_MOVE = 1, STATE_ATTACK = 2, STATE_COOLDOWN = 3,
                         STATE_APPEAR = 4, STATE_HIDE = 5;
    // States of its deployment.
    static constexpr int STATE_DRONE_COOLDOWN = 6, STATE_DRONE_CAN_ACTIVATE = 7, STATE_DRONE_ACTIVATED = 8;

    static constexpr float MAX_FIRE_ANGLE = 30;  ///< off its nose, within which the gun follows a target
    static constexpr int kPellets = 5;           ///< of a shot, where it has a shotgun
    static constexpr Vector3 HIDDEN_PLACE = {999, 999, 999};

    // --- Authored -----------------------------------------------------------------------------------------

    Handle<SceneObject> smoke;  ///< while the gun cools down
    Handle<Animator> AnimController;
    List<Handle<Renderer>> meshes;  ///< that a skin changes
    float Accleration = 3;
    std::string deploySound, shotSound;

    // --- From its rows ------------------------------------------------------------------------------------

    Handle<PlayerController> player;
    Shared<DroneConfig> configDrone;
    int skinIndex = 0;
    GunType shotType{};
    double dmg = 10;        ///< of one shot
    double fullDmg = 10;    ///< the same, not lessened for a slow gun, whose bullets are heavy
    float LockRange = 15;   ///< around the player, in which it looks for targets
    float AttackRange = 3;  ///< of its gun
    float MoveSpeed = 5;
    // In seconds.
    float IdleTime = 1;
    float MoveTime = 2;  ///< it hovers so long before it looks for targets again
    float delayPerShot = 0;
    float droneCooldownTime = 0, droneActiveTime = 0;

    // --- What it is doing ---------------------------------------------------------------------------------

    StateMachine smStatus{this}, smBody{this}, smGun{this};
    float droneTimer = 0;    ///< seconds in the present state of its deployment
    float timerGun = 0;      ///< seconds since the last shot
    bool canAttack = false;  ///< it is deployed
    Vector3 targetPos;       ///< where it flies to
    Vector3 velocity;
    Vector3 lookDir;  ///< it turns to face this way
    std::array<Vector3, 2> patrolPos;
    int currentPatrolIndexPos = 0;

    /// As its deployment enters each state.
    std::function<void()> OnDroneCanCooldown, OnDroneCanActivate, OnDroneActivated;

    /// Once. Its damage follows the gun that the player holds now.
    void Init(const Handle<PlayerController>& owner, const UpgradeDroneRecord& rec);
    void UnlockAttack();  ///< deploys it
    void ActivateDrone() { UnlockAttack(); }
    void LockAttack() { canAttack = false; }
    virtual void Deactive();  ///< sends it away

    void PrepairPatrolPos();
    Vector3 GetReadyPosition() const;  ///< somewhere in front of the player
    void SetReadyPosition() { object().setPosition(GetReadyPosition()); }
    /// The scene has one trail for the bullets of all drones.
    static void AttachTrail(const Handle<SceneObject>& muzzle);

    double DroneDamage() const { return dmg; }
    double GetDamage(DamageType& damageType) override;
    double GetDamage(int itemId, DamageType& damageType) const;  ///< items give it none
    bool IsForcedDead(RovivuPart /*part*/) override { return false; }
    void CheckSpecialSkill(const Handle<RovivuBase>& /*zom*/, double /*damage*/) override {}

    void started() override;
    void frame() override;
    void triggerEntered(Collider& other) override;  ///< turns to the other patrol point

    // --- What the kinds say -------------------------------------------------------------------------------

    virtual void FindTargets(bool /*force*/) {}
    virtual bool HasTargets() const = 0;
    virtual void RemoveTarget() = 0;

protected:
    virtual void Init() {}
    virtual int BulletsPerShot() const;
    virtual void UpdateSkin();
    virtual void UpdateMovement();  ///< one step of its flight
    virtual bool IsTargetsInvalid() const { return false; }
    virtual void CheckDroneOutOfSign() {}   ///< it has left the player's view
    virtual void CheckRovivuOutOfSign() {}  ///< its target has
    virtual Vector3 AppearPos() const;
    virtual void AttachTrailEffect() = 0;
    virtual void AttackState(StateMachine& machine) = 0;        ///< each frame of the attack
    virtual float PATROL_ROUTE_HEIGHT() const { return 1.3f; }  ///< above the player's eyes
    virtual float PATROL_ROUTE_LEN() const { return 4; }        ///< in front of them

    void RegisterState();
    void Fly(float delta);  ///< by its velocity, leaning into it

private:
    static constexpr float APPEAR_TIME_MOVE = 2;        ///< seconds
    static constexpr float PATROL_ANGLE = 30;           ///< to each side of the view
    static constexpr float PATROL_UPDATE_INTERVAL = 3;  ///< seconds
    static constexpr float PATROL_RANDOM_OFFSET = 0.5f;
    static constexpr float PATROL_MOVE_TIME = 2;  ///< seconds towards one point, at least

    void BodyIdle(Phase phase);
    void BodyMove(Phase phase);
    void BodyAppear(Phase phase);
    void BodyHide(Phase phase);
    void GunIdle(Phase phase);
    void GunAttack(Phase phase);
    void GunCooldown(Phase phase);
    void DroneCooldown(Phase phase);
    void DroneCanActivate(Phase phase);
    void DroneActivated(Phase phase);
    void HeadForPatrolPoint();  ///< either one

    float timer = 0;  ///< seconds in the body's present state
    float countPatrolTime = PATROL_MOVE_TIME;
    float countIntervalPatrol = 0;  ///< scaled time at which the patrol points are renewed
    bool isAway = false;            ///< at the hidden place
};

}  // namespace QProject
