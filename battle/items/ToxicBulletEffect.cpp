/*
 * Hangs a toxic cloud on a zombie and gives it back to the effect pool afterwards. SetTarget
 * starts the particles and the sound and places the cloud by the zombie's kind, frame watches for
 * the zombie's death, and DeSpawn ends the effect. They share the rovivu handle: once DeSpawn has
 * cleared it, frame does nothing more.
 */
#include "battle/items/ToxicBulletEffect.h"

#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/definitions/RovivuModel.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// Where the cloud hangs on zombies of another build.
struct Place {
    RovivuModel kind;
    Vector3 position;
    Vector3 scale;
};

constexpr Place kPlaces[] = {
    {RovivuModel::Dog, {0.05f, 0.6f, 0.6f}, {0.8f, 0.8f, 0.8f}},
    {RovivuModel::Toad, {-0.12f, -0.02f, 0}, {0.75f, 0.75f, 0.75f}},
    {RovivuModel::Piranhas, {-0.025f, 0, 0}, {0.8f, 0.8f, 0.8f}},
    {RovivuModel::Worm, {-0.8f, -0.03f, 0.05f}, {1, 1.5f, 1}},
    {RovivuModel::Desmodus, {-0.5f, -0.25f, 0}, {0.8f, 0.8f, 0.8f}},
    {RovivuModel::Brute, {-1.2f, 0.4f, -0.1f}, {2, 2, 2}},
    {RovivuModel::Snail, {-0.8f, 0.15f, 0}, {0.7f, 0.7f, 0.7f}},
    {RovivuModel::Sailor2022, {-0.3f, 0, 0}, {3, 3, 3}},
    {RovivuModel::Humvee_1, {0, 1.2f, 0}, {3, 2, 4}},
};
constexpr Vector3 kUsualPlace = {-0.3f, 0, 0};

}  // namespace

void ToxicBulletEffect::SetTarget(const Handle<RovivuBase>& zombie) {
    rovivu = zombie;
    for (const Handle<ParticleSystem>& system : toxicEfx) {
        if (!system) continue;
        // DeSpawn switches looping off, so a cloud that is used again needs it back on.
        system->loops = true;
        system->play();
    }
    SoundManager::RovivuBeingToxic(zombie);
    Vector3 position = kUsualPlace, scale = Vector3::one();
    for (const Place& place : kPlaces) {
        if (!zombie || zombie->GetRovivuType() != place.kind) continue;
        position = place.position;
        scale = place.scale;
    }
    object().setLocalPlace(position, Quaternion::identity(), scale);
}

void ToxicBulletEffect::frame() {
    if (rovivu && rovivu->isDead()) DeSpawn();
}

void ToxicBulletEffect::DeSpawn() {
    constexpr float kFades = 1;
    // Has to be read before rovivu is cleared below. A dead or missing zombie sends the cloud back
    // at once, a living one lets it fade.
    const bool isGone = !rovivu || rovivu->isDead();
    SoundManager::RovivuStopToxic(rovivu);
    rovivu = nullptr;
    if (isGone) return EffectPoolManager::DeSpawnEff(object());
    for (const Handle<ParticleSystem>& system : toxicEfx) {
        if (system) system->loops = false;
    }
    // With an effectDuration of 3 the object goes back after 4 seconds.
    const float lasts = ConfigManager::instance().ConfigBoostToxic()->GetConfig()->effectDuration;
    EffectPoolManager::DeSpawnEffByTime(object(), lasts + kFades);
}

void ToxicBulletEffect::OverwriteEffect(const Vector3& size, float emission) {
    for (const Handle<ParticleSystem>& system : toxicEfx) {
        if (!system) continue;
        Vector3& shape = system->shapeScale;
        // The factors apply to the present values, so calls add up: a rate of 10 with an emission
        // of 2 becomes 20, then 40.
        shape = {shape.x * size.x, shape.y * size.y, shape.z * size.z};
        system->rate = system->rate * emission;
    }
}

void ToxicBulletEffect::TriggerCrawlEffect() {
    // Has to come after SetTarget, which sets the whole local place again.
    object().setLocalPosition({0, -0.75f, 0.5f});
}

DESCRIBE(ToxicBulletEffect, Component) {
    FIELDS(toxicEfx);
}

}  // namespace QProject
