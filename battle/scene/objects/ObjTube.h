#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A tube that breaks when a zombie walks into it.
class ObjTube : public Component {
public:
    void Broken(const Handle<SceneObject>& /*zombie*/, float /*delay*/) { UNBUILT("ObjTube.Broken"); }
};

}  // namespace QProject
