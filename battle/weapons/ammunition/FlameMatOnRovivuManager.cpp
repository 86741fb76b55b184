/*
 * Dresses burning zombies in a dissolving skin and, within a limit set by the device, a pooled
 * fire. AddRovivu ignites a zombie or rekindles one that is already listed. Update then moves each
 * fire along, counts its seconds down, fades the skin near the end, and puts it out and drops it
 * at zero. The zombie's own material is remembered on ignition and given back when it is put out.
 * Once the game has ended Update does no more than clear the mesh cache, and OnBattleEnd returns
 * the fires that still show.
 */
#include "battle/weapons/ammunition/FlameMatOnRovivuManager.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/settings/ConfigParam.h"
#include "core/TimeScaleManager.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/pool/Pool.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr float kBurntThrough = 0.35f;  // share of the skin

Handle<GunController> GunOfMainPlayer() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player ? player->gun : nullptr;
}

Vector3 ChestOf(const RovivuBase& zombie) {
    return (zombie.bodyPart ? zombie.bodyPart->object() : zombie.object()).position();
}

template <class Value>
Tween ChangeSkin(const Handle<SkinnedRenderer>& mesh, PropertyId name, Value from, Value to, float seconds) {
    const auto write = [mesh, name](const Value& value) { mesh->values.set(name, value); };
    return tweenBetween(mesh, from, to, seconds, write).ease(Easing::InOutSine);
}

// Without an own material or a flame material the mesh stays as it is. The textures of the own
// material are carried over so that the zombie remains recognisable under the flames.
void PutOnBurntSkin(SkinnedRenderer& mesh, const Handle<Material>& flameMat) {
    const Handle<Material> own = mesh.sharedMaterial();
    if (!own || !flameMat) return;
    mesh.setMaterial(flameMat);
    const Color cloth = own->has("_ColorCloth") ? own->color("_ColorCloth") : Color::clear();
    // The cloth colour wins if the own material has one that isn't clear; otherwise the flame
    // material's colour is used.
    mesh.ownMaterial()->setColor(cloth == Color::clear() ? flameMat->color() : cloth);
    for (const char* name : {"_BumpMap", "_MainTex"}) {
        if (const Handle<Texture> texture = own->texture(name)) mesh.values.set(name, texture);
    }
}

}  // namespace

// --- Catching fire ----------------------------------------------------------------------------------------

void FlameMatOnRovivuManager::AddRovivu(const Handle<RovivuBase>& zombie, const Handle<Material>& flameMat,
                                        const Handle<ParticleSystem>& firePrefab, const Color& burningColor,
                                        const Color& burnEndColor) {
    constexpr float kBurns = 5, kSpreads = 1.5f;  // seconds
    beginColor = burningColor;
    endColor = burnEndColor;
    // Comes before Ignite, which checks the fire limit and spawns from this template.
    SetupParticleByDevice(firePrefab);
    const auto known = std::ranges::find(burning, zombie, &Burning::zombie);
    const bool isNew = known == burning.end();
    Burning& one = isNew ? Ignite(zombie, flameMat, firePrefab) : *known;
    one.secondsLeft = kBurns;
    if (one.fire) one.fire->play();
    // A fade under way must stop, or it would go on drawing the holes shut. With the flag cleared,
    // Update can fade this zombie again later.
    if (std::exchange(one.isFading, false)) std::ranges::for_each(one.changes, &Tween::stop);
    if (!one.mesh) return;
    one.mesh->values.set("_NoiseColor", beginColor);
    // A new flame starts whole and opens its holes over 1.5 seconds; a rekindled one is set
    // straight to the burnt state.
    one.mesh->values.set("_Dissolve", isNew ? 0 : kBurntThrough);
    if (isNew) one.changes[0] = ChangeSkin(one.mesh, "_Dissolve", 0.0f, kBurntThrough, kSpreads);
}

FlameMatOnRovivuManager::Burning& FlameMatOnRovivuManager::Ignite(const Handle<RovivuBase>& zombie,
                                                                  const Handle<Material>& flameMat,
                                                                  const Handle<ParticleSystem>& firePrefab) {
    Burning one;
    one.zombie = zombie;
    one.mesh = GetSkinnedMeshRenderer(zombie);
    if (one.mesh) {
        // Read before the skin is swapped, since PutOut needs the material from before the fire.
        one.ownMaterial = one.mesh->sharedMaterial();
        PutOnBurntSkin(*one.mesh, flameMat);
    }
    const Handle<GunController> gun = GunOfMainPlayer();
    // A limit below 1 means no limit. With a limit of 5, a sixth zombie gets no fire while five
    // entries still hold one.
    const bool canAddEffect = gun && firePrefab && (FIRE_EFF_LIMIT < 1 || FireCount() < FIRE_EFF_LIMIT);
    if (const auto fire = canAddEffect ? gun->PoolSpawn(firePrefab->object(), ChestOf(*zombie)) : nullptr) {
        fire->setLocalScale(Vector3::one());
        one.fire = fire->component<ParticleSystem>();
    }
    return burning.add(one);
}

int FlameMatOnRovivuManager::FireCount() const {
    return int(std::ranges::count_if(burning, [](const Burning& one) { return bool(one.fire); }));
}

// On other performance levels the limits stay as they were. The particle limit is written into the
// template itself, inactive children included: on LOW each of its particle systems may hold 3.
void FlameMatOnRovivuManager::SetupParticleByDevice(const Handle<ParticleSystem>& firePrefab) {
    const PerformanceType device = OptimizeController::GetCurPerformance();
    if (device == PerformanceType::LOW) FIRE_EFF_LIMIT = 5, MAX_PARTICLE_LIMIT = 3;
    if (device == PerformanceType::MEDIUM) FIRE_EFF_LIMIT = MAX_PARTICLE_LIMIT = 10;
    if (device == PerformanceType::HIGH) FIRE_EFF_LIMIT = MAX_PARTICLE_LIMIT = 20;
    if (!firePrefab) return;
    for (const auto& part : firePrefab->object().componentsBelow<ParticleSystem>(Include::Inactive))
        part->maxCount = MAX_PARTICLE_LIMIT;
}

// Looks in the cache, then among the direct children, then at mainMesh. Only a mesh that was found
// is cached, so a failed search is made again on the next call. The result may be null.
Handle<SkinnedRenderer> FlameMatOnRovivuManager::GetSkinnedMeshRenderer(const Handle<RovivuBase>& zombie) {
    Handle<SkinnedRenderer> mesh = dicCacheSkinnedMesh.get(zombie->id());
    for (int i = 0; !mesh && i < zombie->object().childCount(); ++i)
        mesh = zombie->object().child(i)->component<SkinnedRenderer>();
    if (!mesh) mesh = zombie->mainMesh;
    mesh ? void(dicCacheSkinnedMesh.set(zombie->id(), mesh))
         : log::error("Rovivu has no skinned mesh renderer");
    return mesh;
}

// --- Burning down -----------------------------------------------------------------------------------------

void FlameMatOnRovivuManager::Update() {
    constexpr float kFades = 0.5f, kOnCorpse = 3;  // seconds
    if (QSystem::instance()->IsGameEnd()) return dicCacheSkinnedMesh.clear();
    for (Burning& one : burning) {
        if (!one.zombie || one.zombie->isDespawned) {  // its next life begins unburnt
            one.secondsLeft = 0;
        } else {
            PlaceFire(one);
            // A corpse with less than a second left is set back to 3 seconds, say from 0.9, and
            // again each time it gets that low, so it goes on burning until it despawns.
            const bool burnsOn = one.zombie->isDead() && one.secondsLeft < 1;
            one.secondsLeft = burnsOn ? kOnCorpse : one.secondsLeft - TimeScaleManager::ScaleDeltaTime();
        }
        if (one.secondsLeft <= 0) {
            PutOut(one);
        } else if (one.secondsLeft <= kFades && !one.isFading) {
            Fade(one);
        }
    }
    // Removed after the loop, so that the list doesn't change while it is walked. The condition
    // matches the one for PutOut, so what leaves the list has been put out.
    burning.removeWhere([](const Burning& one) { return one.secondsLeft <= 0; });
}

// The zombie must still exist; Update checks that first.
void FlameMatOnRovivuManager::PlaceFire(const Burning& one) {
    if (!one.fire) return;
    RovivuBase& zombie = *one.zombie;
    SceneObject& fire = one.fire->object();
    const bool isTall = zombie.IsBoss() || zombie.GetRovivuType() == RovivuModel::Deer;
    const Vector3 chest = ChestOf(zombie);
    fire.lookAt(Vector3::up());
    // Bosses and deer burn at the chest. For others the fire stands below the chest, at the height
    // of the zombie's own position.
    fire.setPosition(isTall ? chest : chest.withY(zombie.object().position().y));
    fire.setLocalScale(zombie.object().localScale());
}

void FlameMatOnRovivuManager::Fade(Burning& one) const {
    // As long as kFades in Update, so the holes close just as the time runs out.
    constexpr float kSeconds = 0.5f;
    // Set even without a mesh, so that Update asks for the fade only once.
    one.isFading = true;
    if (!one.mesh) return;
    one.changes = {ChangeSkin(one.mesh, "_Dissolve", kBurntThrough, 0.0f, kSeconds),
                   ChangeSkin(one.mesh, "_NoiseColor", beginColor, endColor, kSeconds)};
}

void FlameMatOnRovivuManager::PutOut(const Burning& one) {
    constexpr float kDiesDown = 1;  // seconds
    const Handle<GunController> gun = GunOfMainPlayer();
    if (one.fire) one.fire->stop();
    // The delay lets particles that are already in the air die out before the pool gets the fire
    // back.
    if (one.fire && gun && gun->spawnPool) gun->spawnPool->giveBackAfter(one.fire->object(), kDiesDown);
    // A tween still running would write over the values that are reset below.
    std::ranges::for_each(one.changes, &Tween::stop);
    if (!one.mesh) return;
    one.mesh->values.set("_Dissolve", 0);
    one.mesh->setMaterial(one.ownMaterial);
}

void FlameMatOnRovivuManager::OnBattleEnd() {
    const Handle<GunController> gun = GunOfMainPlayer();
    for (const Burning& one : burning) {
        // This runs in every frame after the battle and the list isn't emptied, so the test for an
        // active fire keeps one from being despawned twice.
        if (gun && one.fire && one.fire->object().isActive()) gun->Despawn(one.fire->object(), false);
    }
}

}  // namespace QProject
