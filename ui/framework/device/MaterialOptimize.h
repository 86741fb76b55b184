#pragma once

#include "engine/base/List.h"
#include "engine/object/Component.h"
#include "ui/framework/device/LightweightRPSystem.h"

namespace engine {
class Material;
}

namespace Wrenkit {

struct MaterialOverrideInfo {
    engine::Handle<engine::Material> Material;
    GPUPerformance Performance = GPUPerformance::Low;
};

/// In the light way of drawing, gives its renderer another material for the class of the graphics chip.
class MaterialOptimize : public engine::Component {
public:
    engine::Handle<engine::Material> BaseMaterial;  ///< that is replaced
    engine::List<MaterialOverrideInfo> MaterialOverrides;

    void started() override;

private:
    void ReplaceMaterial(int slot) const;
};

/// Feeds a material with a time that runs on while the game is paused.
class TimeUnscaleMaterial : public engine::Component {
public:
    engine::Handle<engine::Material> UnscaleTimeMaterial;

    void InitShader();  ///< called from outside, by a button or a clip; nothing happens before
    void frame() override;

private:
    bool isInitialized = false;
};

}  // namespace Wrenkit
