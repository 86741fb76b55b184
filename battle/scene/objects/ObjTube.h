#pragma once

#include "battle/scene/objects/Glass.h"

namespace QProject {

/// A tube full of poison that breaks when a zombie walks into it.
class ObjTube : public Glass {
public:
    Handle<SceneObject> ShowObj;            ///< how it looks afterwards
    Handle<SceneObject> PoisonWaterEffect;  ///< its children are used in turn

    void Broken(const Handle<SceneObject>& zombie, float delay);

private:
    struct Common {
        int curEffectIndex = 0, curWaterEffectIndex = 0;
    };
    Routine BreakLater(Handle<SceneObject> zombie, float delay);
};

}  // namespace QProject
