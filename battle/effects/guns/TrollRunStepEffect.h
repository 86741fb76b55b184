#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// The steps of a running troll.
class TrollRunStepEffect : public Component {
public:
    // For dust at the feet, which isn't shown.
    Handle<ParticleSystem> ParticlesRun;
    Handle<SceneObject> RightFoot, LeftFoot;
    Color parColor = Color::white();

    void setEventNow();  ///< lets the clip "Run" on its object call the next two
    void EmitLeftFoot();
    void EmitRightFoot() { EmitLeftFoot(); }
};

}  // namespace QProject
