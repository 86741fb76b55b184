#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The saw blade that lies ready on the chain-saw gun.
class SawBulletAnimation : public engine::Component {
public:
    void Appear() { UNBUILT("SawBulletAnimation.Appear"); }
    void Disappear() { UNBUILT("SawBulletAnimation.Disappear"); }
    void Reload() { UNBUILT("SawBulletAnimation.Reload"); }
};

}  // namespace QProject
