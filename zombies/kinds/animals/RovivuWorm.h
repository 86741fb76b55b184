#pragma once

#include "engine/base/Log.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The worm, which strikes from below the ground.
class RovivuWorm : public RovivuNormalNew {
public:
    void RandomNewPos() { UNBUILT("RovivuWorm.RandomNewPos"); }
    void CreateObj() { UNBUILT("RovivuWorm.CreateObj"); }  ///< readies its poison
    void OnHideEnded() override { RandomNewPos(); }
    void OnAttackPrepared() override { CreateObj(); }
};

}  // namespace QProject
