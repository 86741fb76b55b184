/*
 * Moves particles and trails on once a frame and finds the settings that hold for the active
 * scene.
 */
#include "engine/drawing/Drawing.h"

#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

constexpr std::uint64_t kLooksSeed = 0x51EE7;  ///< the same smoke in every run

}  // namespace

Drawing::Drawing() : usualSettings_(std::make_unique<SceneSettings>()), random_(kLooksSeed) {}
// Stands here because `SceneSettings` is only declared in the header, and `unique_ptr` needs the
// whole type to delete it.
Drawing::~Drawing() = default;

void Drawing::advance() {
    const float scaled = clock().deltaTime(), real = clock().realDeltaTime();
    for (ParticleSystem* system : particles_) {
        system->advance(system->unscaledTime ? real : scaled, movesParticles_);
    }
    if (!movesParticles_) return;
    for (TrailRenderer* trail : trails_) trail->record();
}

SceneSettings& sceneSettings() {
    Drawing& all = drawing();
    // The first match in order of creation wins.
    for (SceneSettings* settings : all.settings_) {
        if (settings->object().scene() == &world().activeScene()) return *settings;
    }
    return *all.usualSettings_;
}

}  // namespace engine
