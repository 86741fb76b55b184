/*
 * Turns a Shot into projectiles and effects in the scene. Most methods take one path: Launch
 * spawns a pooled effect at the muzzle, the method fetches the component that flies it, and Init
 * hands over what LoadShot has packed. Trails, smoke and the saw are copied through PoolSpawn from
 * an object that the gun holds. LoadGunEffect writes the names of the shock wave and arrow
 * effects, so it has to run first for a skin's variant to be launched. A spawn can yield nothing,
 * and the shot then goes on without that effect.
 */
#include "battle/effects/WeaponEffects.h"
#include "battle/effects/guns/EF_GunSoundRing_01.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/Shot.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SawBulletAnimation.h"
#include "battle/weapons/projectiles/Arrow.h"
#include "battle/weapons/projectiles/ArrowFX.h"
#include "battle/weapons/projectiles/Flame.h"
#include "battle/weapons/projectiles/LaserBullet.h"
#include "battle/weapons/projectiles/MyTrail.h"
#include "battle/weapons/projectiles/RocketLauncherBullet.h"
#include "battle/weapons/projectiles/SawBullet.h"
#include "battle/weapons/projectiles/ShockWave.h"
#include "battle/weapons/projectiles/SmokeTrail.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/pool/Pool.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BundleUtil.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

// --- What all of them share -------------------------------------------------------------------------------

/// Each projectile has a roll of its own.
Payload GunController::LoadShot(const Shot& shot) {
    Payload load{.gun = this, .freezeBySkin = shot.freezeBySkin, .powerFirstBullet = shot.powerFirstBullet};
    load.damage = GetDamage(load.damType);
    return load;
}

/// From the muzzle of the firing side, the way that this points.
Handle<SceneObject> GunController::Launch(std::string_view effect) {
    // Null stands both for a gun without a muzzle and for an effect that could not be spawned, so
    // callers test the result alone.
    const Handle<SceneObject> muzzle = OBFire();
    const Handle<SceneObject> projectile = muzzle ? EffectPoolManager::SpawnEff(effect) : nullptr;
    if (projectile) projectile->place(muzzle->position(), muzzle->rotation());
    return projectile;
}

// Supplies this gun's own spawnPool, so that a projectile needs to know only its gun to be given
// back.
void GunController::Despawn(const Handle<SceneObject>& projectile, bool assignParent) {
    QUtil::Despawn(spawnPool, projectile, assignParent);
}

// --- Projectiles ------------------------------------------------------------------------------------------

void GunController::AutoAimEffectMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                      const Vector3& des) {
    const Handle<SceneObject> muzzle = OBFire();
    if (myTrail.empty() || !muzzle) return;
    // With one trail no random number is drawn. With 4 trails the index is one of 0 to 3, which
    // gives the shots their mixed colours.
    const Handle<MyTrail> original =
        myTrail.size() > 1 ? myTrail[gameRandom().below(myTrail.size())] : myTrail.first();
    const Handle<SceneObject> trail = original ? PoolSpawn(original->object(), muzzle->position()) : nullptr;
    // The damage is rolled where it arrives.
    const Payload load{
        .gun = this, .freezeBySkin = shot.freezeBySkin, .powerFirstBullet = shot.powerFirstBullet};
    // The component needs no test here, because the copied object was itself reached through its
    // MyTrail.
    if (trail) trail->component<MyTrail>()->Init(load, part, des);
}

void GunController::RocketLauncherBulletMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                             const Vector3& des, float delay, int index) {
    const Handle<SceneObject> rocket = Launch("Effects/EF_RocketLauncherBullet");
    const auto flight = rocket ? rocket->component<RocketLauncherBullet>() : nullptr;
    // Leaving here also skips the launch animation, so the gun doesn't act out a rocket that isn't
    // there.
    if (!flight) return;
    if (gunAnim) gunAnim->playeffRocketLaunch();
    // For a player other than the main one, the camera's place and rotation replace those of the
    // muzzle that Launch has set.
    if (!IsMains() && playerController->mainCamera) {
        const SceneObject& eye = playerController->mainCamera->object();
        rocket->place(eye.position(), eye.rotation());
    }
    // Has to follow the placing above, which would overwrite the rotation. With a part to hit, the
    // rocket keeps its rotation and Init gets the part instead.
    if (!part) rocket->lookAt(des);
    flight->Init(LoadShot(shot), part, delay, index);
}

void GunController::LaserBulletMove(const Shot& shot, float angle) {
    const Handle<SceneObject> ray = Launch("Effects/EF_Laser_Bullet");
    const auto flight = ray ? ray->component<LaserBullet>() : nullptr;
    if (!flight) return;
    ray->lookAt(shot.toPoint);
    // The turn comes after lookAt, which sets the rotation anew and would wipe it out. An angle of
    // 0 leaves the ray pointing at toPoint; other angles swing it to the side, so several calls
    // can spread rays from one shot.
    ray->turn({0, angle, 0});
    flight->Init(LoadShot(shot));
}

void GunController::ShockWaveEffectMove(const Shot& shot) {
    const Handle<SceneObject> wave = Launch(strEffectShockWave);
    const auto flight = wave ? wave->component<ShockWave>() : nullptr;
    if (flight) flight->Init(LoadShot(shot), shot.toPoint);
    // Doesn't depend on the wave: the rings play even if no wave could be spawned.
    if (rings) rings->testPlay = true;
}

void GunController::BulletBurstEffect(const Vector3& des) {
    // Index 0 and below mean that the gun wears no skin, and only skins have a burst.
    if (skinIndex <= 0) return;
    const std::string picName = ConfigManager::instance().configItem()->GetPicNameFromID(gunID);
    const std::string effect = EventStatics::BulletEffectInfo(picName, skinIndex);
    // An empty name means that this skin has no burst. The effect is for show: Init gets the
    // target point but no Payload, so no damage is rolled.
    const Handle<SceneObject> burst = effect.empty() ? nullptr : Launch(effect);
    if (const auto flight = burst ? burst->component<Eff_BulletBurst_Skin>() : nullptr) flight->Init(des);
}

void GunController::SawMove(const Shot& shot) {
    const GameState state = QSystem::instance()->gameCurState();
    // In any other state no saw is launched, and whatever the gun's pool has handed out is called
    // back.
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) {
        if (spawnPool) spawnPool->giveBackAll();
        return;
    }
    // Loaded at the first shot and kept for the later ones.
    if (!sawBase) sawBase = BundleUtil::LoadSkillGameObject("ChainSaw", "Guns/ChainSaw/EF_Saw_Bullet2");
    const Handle<SceneObject> saw = PoolSpawn(sawBase, OBFire()->position());
    const auto flight = saw ? saw->component<SawBullet>() : nullptr;
    if (!flight) return;
    saw->lookAt(shot.toPoint);
    // The difference isn't normalized: from (0, 0, 2) to (0, 0, 12) it is (0, 0, 10), so it
    // carries the distance as well as the direction.
    flight->Init(LoadShot(shot), shot.toPoint - shot.fromPoint);
    // The blade on the gun vanishes only now that its flying copy exists. If the spawn fails, the
    // blade and spawnSawbullet stay as they were.
    if (gunAnim && gunAnim->sawBullet) gunAnim->sawBullet->Disappear();
    spawnSawbullet = false;
    InitChainsawMuzzle();
}

void GunController::InitChainsawMuzzle() {
    // An offset in the muzzle's own space. toWorld converts it, so the sparks sit in front of the
    // muzzle whichever way it points.
    constexpr Vector3 kBeforeMuzzle = {0, 0, 0.1f};
    const Handle<SceneObject> muzzle = OBFire();
    const auto sparks =
        EffectPoolManager::SpawnFx(EffectID::ChainsawMuzzel, muzzle, muzzle->toWorld(kBeforeMuzzle));
    if (sparks) sparks->setForward(muzzle->forward());
}

void GunController::FlameEffectMove(const Shot& shot) {
    const Handle<SceneObject> flame = Launch(strEffectFlame);
    const auto flight = flame ? flame->component<Flame>() : nullptr;
    if (flight) flight->Init(LoadShot(shot), shot.toPoint);
}

// Smoke gets the gun itself and no Payload, so unlike the projectiles it rolls no damage here.
void GunController::SmokeTrailEffectMove(const Vector3& des) {
    const Handle<SceneObject> trail =
        smokeTrail ? PoolSpawn(smokeTrail->object(), OBFire()->position()) : nullptr;
    if (trail) trail->component<SmokeTrail>()->Init(this, des);
}

// --- Arrows -----------------------------------------------------------------------------------------------

Handle<Arrow> GunController::CreateArrow(const Shot& shot, int orbitIndex, bool hasMystic,
                                         const Handle<Material>& mythMat) {
    const Handle<SceneObject> arrow = Launch(strEffectArrow);
    const auto flight = arrow ? arrow->component<Arrow>() : nullptr;
    if (!flight) return nullptr;
    const Payload load = LoadShot(shot);
    // Only the main arrow plays the animation, so a skill shot of five arrows plays it once.
    if (orbitIndex == Arrow::kMainLine && gunAnim) gunAnim->playArrowBullet();
    flight->Init(load, orbitIndex, hasMystic, mythMat);
    return flight;
}

Handle<Arrow> GunController::ArrowEffectMove(const Shot& shot) {
    return CreateArrow(shot, Arrow::kMainLine, false, nullptr);
}

// Returns one arrow, or five with the active skill: the main one first, then orbits 0 to 3. Each
// comes from its own CreateArrow call and so has its own damage. An entry is null if its arrow
// could not be spawned, so callers have to test each one.
List<Handle<Arrow>> GunController::ArrowEffectMoveSkill(const Shot& shot, bool activeSkill) {
    constexpr int kOrbits = 4;
    const Handle<Material> material = gunAnim ? gunAnim->getMainMatFromGun() : nullptr;
    List<Handle<Arrow>> arrows;
    arrows.add(CreateArrow(shot, Arrow::kMainLine, true, material));
    if (!activeSkill) return arrows;
    CreateMysticEff();
    for (int orbit = 0; orbit < kOrbits; ++orbit) arrows.add(CreateArrow(shot, orbit, true, material));
    return arrows;
}

void GunController::CreateMysticEff() {
    const Handle<SceneObject> muzzle = OBFire();
    if (const auto light = EffectPoolManager::SpawnFx(EffectID::Mystic_Bow_Hit, muzzle, muzzle->position()))
        light->setLocalScale(Vector3::one());
}

Handle<ArrowFX> GunController::InitMysticEf(const Vector3& position) {
    const Handle<SceneObject> light = BaseArrow ? PoolSpawn(BaseArrow->object(), position) : nullptr;
    return light ? light->component<ArrowFX>() : nullptr;
}

// Not a plain getter: it also switches the orbit line on. The main line is dealt with first, so
// its index never reaches the list. With 4 orbit lines, index 3 gives the last and index 4 gives
// null.
Handle<SceneObject> GunController::GetOrbitCrossBow(int index) {
    if (index == Arrow::kMainLine) return directionLineForCrossbow;
    if (index >= DirectionOrbitLineForCrossbow.size()) return nullptr;
    DirectionOrbitLineForCrossbow[index]->setActive(true);
    return DirectionOrbitLineForCrossbow[index];
}

}  // namespace QProject
