#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace QProject {

/// Keeps effects that can be used again.
class EffectPoolManager {
public:
    static void InitAllResource() { UNBUILT("EffectPoolManager.InitAllResource"); }
    static void DeSpawnAllArrow() { UNBUILT("EffectPoolManager.DeSpawnAllArrow"); }
    static void DeSpawnEff(const Handle<SceneObject>& /*effect*/) { UNBUILT("EffectPoolManager.DeSpawnEff"); }
    static void EmptyPools() { UNBUILT("EffectPoolManager.EmptyPools"); }
};

}  // namespace QProject
