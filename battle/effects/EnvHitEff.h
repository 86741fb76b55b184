#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// An effect that stands ready in the scene; who needs it moves it to its place and plays it.
class EnvHitEff : public engine::Component {
public:
    virtual void Emit() {}
    virtual void Play() {}
    virtual void Play(float /*scaleMain*/, float /*scaleSub*/) {}
    virtual void SetSizeEff(float /*size*/) {}
};

}  // namespace QProject
