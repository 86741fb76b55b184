#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace engine {
class SceneObject;
}

namespace QProject {

// Icons of the competitive events on the world map. None while the event doesn't run.

struct SeasonPassIcon {
    static Handle<SceneObject> Instance() {
        UNBUILT("SeasonPassIcon.Instance");
        return nullptr;
    }
};
struct HeadShotMasterIcon {
    static Handle<SceneObject> Instance() {
        UNBUILT("HeadShotMasterIcon.Instance");
        return nullptr;
    }
};
struct BulletRushIcon {
    static Handle<SceneObject> Instance() {
        UNBUILT("BulletRushIcon.Instance");
        return nullptr;
    }
};
struct SurvivalCupIcon {
    static Handle<SceneObject> Instance() {
        UNBUILT("SurvivalCupIcon.Instance");
        return nullptr;
    }
};

}  // namespace QProject
