#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A window that shots and zombies break.
class ObjWindow : public Component {
public:
    void Broken(const Handle<SceneObject>& /*zombie*/) { UNBUILT("ObjWindow.Broken"); }
    /// By a shot.
    void BrokenFrom(const Handle<SceneObject>& /*player*/) { UNBUILT("ObjWindow.BrokenFrom"); }
};

}  // namespace QProject
