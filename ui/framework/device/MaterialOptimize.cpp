/*
 * Swaps materials for the class of the graphics chip, and feeds a shader with real time. The swap
 * happens once, when the component starts, and only while the light way of drawing is on, so the
 * system's fields must be filled before that. The time is written anew in each frame once
 * InitShader has succeeded.
 */
#include "ui/framework/device/MaterialOptimize.h"

#include <cmath>

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"

namespace Wrenkit {

using engine::Component;
using engine::Handle;
using engine::Material;
using engine::Renderer;

void MaterialOptimize::started() {
    const Handle<LightweightRPSystem> system = LightweightRPSystem::Instance();
    const Handle<Renderer> renderer = object().component<Renderer>();
    if (!system || !system->isLightweightRP || !renderer) return;
    for (int slot = 0; slot < renderer->sharedMaterials().size(); ++slot) {
        if (renderer->sharedMaterial(slot) == BaseMaterial) ReplaceMaterial(slot);
    }
}

void MaterialOptimize::ReplaceMaterial(int slot) const {
    // Used without a check, because started has already made sure of the system and the renderer.
    const GPUPerformance performance = LightweightRPSystem::Instance()->gpuPerformance;
    for (const MaterialOverrideInfo& info : MaterialOverrides) {
        // The first entry that has a material and fits the class wins; when none fits, the slot
        // keeps its base material.
        if (!info.Material || info.Performance != performance) continue;
        object().component<Renderer>()->setMaterial(info.Material, slot);
        return;
    }
}

void TimeUnscaleMaterial::InitShader() {
    // Without a material the flag stays off, so the call has to be repeated once one is set.
    if (UnscaleTimeMaterial) isInitialized = true;
}

void TimeUnscaleMaterial::frame() {
    constexpr float kSlowness = 20, kLargest = 4;  // it starts again after 80 seconds
    if (!isInitialized || !UnscaleTimeMaterial) return;
    // After 30 seconds the value is 1.5; after 85 it has wrapped round to 0.25.
    UnscaleTimeMaterial->set("_TimeUnscale", std::fmod(engine::clock().realTime() / kSlowness, kLargest));
}

DESCRIBE(MaterialOverrideInfo) {
    FIELDS(Material, Performance);
}
DESCRIBE(MaterialOptimize, Component) {
    FIELDS(BaseMaterial, MaterialOverrides);
}
DESCRIBE(TimeUnscaleMaterial, Component) {
    FIELDS(UnscaleTimeMaterial);
    OPERATIONS(InitShader);
}

}  // namespace Wrenkit
