/*
 * Raises a wall that grows from the player's feet, stuns the zombies in its front half and, after
 * holding for a while, sweeps further and hurts them. Init ties the object to the player as a
 * blocker of attacks. Activate, reached from the skin trigger or from an attack through IsHit,
 * clears what the last wall left and starts two routines: one grows the radius, the other begins
 * the sweep later. Meanwhile Update traps zombies at the current radius and drives the gun's buff,
 * which runs whether or not a wall stands.
 */
#include "battle/drones/DroneManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/IRovivuObjectBlocker.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "skills/standing/SkillBuff.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Waits at the player's feet. Raised, it stuns the zombies before it and stops their attacks; then it sweeps
/// on and hits each of them once. Besides it makes the gun faster and deadlier at intervals.
class WindWall : public SkillObject, public IRovivuObjectBlocker {
public:
    // Authored.
    Handle<SceneObject> wall;  ///< one metre wide; it is scaled to the radius
    Handle<SceneObject> view;  ///< shown while a wall stands
    Handle<ParticleSystem> gunFx;
    float moveSpeed = 8;

    void Init(const Handle<GunController>& gun);
    void Setup();  ///< puts it where the player stands
    void StartBuff() { buff.Start(); }
    void Activate(double dmg, const Vector3& targetPos);
    bool IsHit(const Vector3& pos) override;  ///< without a wall, the attack may raise one

private:
    // The wall grows to this and holds there until the sweep.
    static constexpr float Radius = 5;
    static constexpr const char* kStun = "stun";

    void Update(float deltaTime) override;
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override;
    void OnDespawn() override;
    Routine Grow(float dest, bool isLast);
    Routine SweepLater();
    void SetRadius(float value);
    bool IsInFront(const Vector3& place) const;
    void TrapRovivus();
    void Clear();

    SkillBuff buff;
    // The first set also says whose stun has to be ended; the second keeps the sweep, which runs
    // over many frames, from hitting a zombie again.
    OrderedSet<HandleKey<RovivuBase>> lockRovivus, doneRovivus;  ///< stunned; hit
    Vector3 forward;
    bool hasShield = false;  ///< a wall stands
    bool causeDmg = false;   ///< it sweeps
    // Reached so far; both the wall's scale and the reach of the trap follow it.
    float radius = 0;
};

void WindWall::Init(const Handle<GunController>& gun) {
    constexpr Vector3 kFromMuzzle = {0.1f, -0.9f, 0.3f};
    // No damage yet; Activate begins again with the real figure.
    Begin(gun->playerController, 0);
    Setup();
    const auto onBuff = [gun] {
        // A buff of 0.2 makes this factor 0.8, and a damage buff of 0.2 makes the critical one
        // 1.2; onNormal returns both to 1.
        gun->UpdateFireRate(1 - gun->skin.WindWallFireRateBuff);
        gun->UpdateCriticalRate(1 + gun->skin.WindWallDamageBuff);
    };
    const auto onNormal = [gun] {
        gun->UpdateFireRate(1);
        gun->UpdateCriticalRate(1);
    };
    // A new SkillBuff has both timers at zero, so it rests until StartBuff.
    buff = SkillBuff(gun, {gunFx}, kFromMuzzle, gun->skin.WindWallBuffDuration,
                     gun->skin.WindWallBuffInterval, onBuff, onNormal);
    // Registered even while no wall stands, because IsHit may raise one in answer to an attack.
    // OnDespawn takes it out again.
    player->blockDamSkills.add(this);
    hasShield = false;
    view->setActive(false);
}

void WindWall::Setup() {
    constexpr float kBelowPlayer = 1.5f;
    object().setPosition(player->object().position() + Vector3::down() * kBelowPlayer);
}

void WindWall::Activate(double dmg, const Vector3& targetPos) {
    // A standing wall keeps its place, direction and damage; a further trigger changes nothing.
    if (hasShield) return;
    stopRoutines();  // the collapse of the last wall would hide this one
    Clear();
    Setup();  // the player may have walked on
    hasShield = true;
    causeDmg = false;
    Begin(player, dmg);
    // Scales the damage just given to Begin, so it has to follow that call: 100 at a rate of 1.5
    // becomes 150. The drone's rate serves when the skin's own WindWallRate isn't above zero.
    damage *= skin.WindWallRate > 0 ? skin.WindWallDamageRate
                                    : DroneManager::Instance()->DroneSkills.windWallDmgRate;
    SetRadius(0);
    view->setActive(true);
    // Without the height the wall stays upright, even if the target is above or below the player.
    forward = (targetPos - player->object().position()).withY(0).normalized();
    object().setForward(forward);
    SkinShots::ShowName(DamageType::WindWall);
    // Both routines run side by side. At the default speed the wall is full after 5 / 8, about 0.6
    // s, long before the other one starts its own Grow at 5 s.
    start(Grow(Radius, false));
    start(SweepLater());
}

Routine WindWall::SweepLater() {
    constexpr float kHolds = 5, kSweepsTo = 7;
    co_await seconds(kHolds);
    // Set before the growth, so the next trap pass hits the zombies already stunned, and those the
    // sweep reaches are hit in the pass that stuns them. From 5 to 7 takes 2 / 8 = 0.25 s.
    causeDmg = true;
    start(Grow(kSweepsTo, true));
}

Routine WindWall::Grow(float dest, bool isLast) {
    constexpr float kCollapses = 2;
    while (radius < dest) {
        co_await nextFrame();
        SetRadius(radius + TimeScaleManager::ScaleDeltaTime() * moveSpeed);
    }
    if (!isLast) co_return;
    // Blocking and trapping end here, though the view stays for the collapse. A new wall may
    // already be raised in that time.
    causeDmg = hasShield = false;
    for (const Handle<RovivuBase>& zombie : lockRovivus.values()) {  // for a fresh effect
        if (zombie) zombie->UnfreezeRovivu(kStun);
        if (IsAlive(zombie)) zombie->FreezeRovivu(kStun, nullptr);
    }
    // The stuns last through the collapse; Clear ends them after it.
    co_await seconds(kCollapses);
    Clear();
    view->setActive(false);
}

void WindWall::SetRadius(float value) {
    radius = value;
    wall->setLocalScale({radius, wall->localScale().y, radius});
}

void WindWall::Update(float deltaTime) {
    if (hasShield) TrapRovivus();
    buff.Update(deltaTime);
}

bool WindWall::IsInFront(const Vector3& place) const {
    // True for the half circle around `forward`: straight ahead gives 1, exactly sideways 0,
    // behind -1. Height is left out on both sides.
    return dot((place - object().position()).withY(0).normalized(), forward) >= 0;
}

void WindWall::TrapRovivus() {
    constexpr float kBeyond = 1, kForce = 18000;
    // Looks one metre past the wall's edge: at radius 5 it reaches 6.
    for (const Handle<RovivuBase>& zombie : RovivusAround(object().position(), radius + kBeyond)) {
        // add is true only for a zombie that isn't in the set yet, so one that stays in reach
        // isn't frozen anew each frame.
        if (IsInFront(zombie->object().position()) && lockRovivus.add(zombie))
            zombie->FreezeRovivu(kStun, nullptr);
    }
    if (!causeDmg) return;
    // Goes through all that were stunned, even if they are no longer within the radius.
    for (const Handle<RovivuBase>& zombie : lockRovivus.values()) {
        if (!IsAlive(zombie) || !doneRovivus.add(zombie)) continue;
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::WindWall);
        // Outwards and up in equal parts: for a hit point level with the centre, this throws at 45
        // degrees.
        hit.dir = (hit.pointHit - object().position()).normalized() + Vector3::up();
        hit.skillRagdollForce = kForce;
        DealSkillHit(*zombie, hit);
    }
}

/// Its object may be another zombie before the wall falls.
void WindWall::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    if (lockRovivus.remove(zombie)) zombie->UnfreezeRovivu(kStun);
}

void WindWall::Clear() {
    // The set is emptied before the loop, so a death reported during it finds nothing left to
    // remove.
    for (const Handle<RovivuBase>& zombie : std::exchange(lockRovivus, {})) {
        if (zombie) zombie->UnfreezeRovivu(kStun);
    }
    doneRovivus.clear();
}

bool WindWall::IsHit(const Vector3& pos) {
    // Only the front half is covered; an attack from behind passes.
    if (hasShield) return IsInFront(pos);
    if (!gunController->HasSkinSkill(DamageType::WindWall)) return false;
    // The new wall faces `pos`, so the attack that raised it is itself in front and is stopped as
    // well.
    Activate(gunController->damage, pos);
    return true;
}

void WindWall::OnDespawn() {
    hasShield = false;
    // Comes before the test of the player, so the stuns end even if the player is gone.
    Clear();
    if (!player) return;
    buff.Despawn();
    player->blockDamSkills.remove(this);
    // With the handle empty, InitWindWallSkill can make a wall again.
    player->windWallSkill = nullptr;
}

// --- The player's side ------------------------------------------------------------------------------------

void PlayerController::InitWindWallSkill() {
    if (windWallSkill) return;
    const auto copy = gun->PoolSpawn(LoadSkillObject("WindWall", "EF_WindWall"), object().position());
    if (!copy) return;
    windWallSkill = copy->component<WindWall>();
    windWallSkill->Init(gun);
}

void PlayerController::RemoveWindWallSkill() {
    // Goes through a handle of its own, since OnDespawn empties windWallSkill while the call is
    // running.
    if (windWallSkill) Handle(windWallSkill)->Despawn();
}

void PlayerController::StartWindWallBuff() {
    if (windWallSkill) windWallSkill->StartBuff();
}

void PlayerController::SetupWindWallSkill() {
    if (windWallSkill) windWallSkill->Setup();
}

/// By a timer that the gun shares with the drone.
bool HasWindWallSkill(GunController& gun, DamageType) {
    return QUtil::HasSkill(gun.skin.WindWallRate, gun.skin.WindWallDelayMin, gun.windWallTimerCount);
}

void CheckWindWallSkill(const SkinTrigger& hit) {
    if (!hit.target) return;
    hit.player->InitWindWallSkill();
    // Tested again because InitWindWallSkill leaves it empty if no copy could be made.
    if (hit.player->windWallSkill)
        hit.player->windWallSkill->Activate(hit.damage, hit.target->object().position());
}

const SkinSkill kWindWallSkill(DamageType::WindWall, HasWindWallSkill, CheckWindWallSkill);

DESCRIBE(WindWall, SkillObject) {
    FIELDS(wall, view, gunFx, moveSpeed);
}

}  // namespace QProject
