#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuBase;

/// Lets a dead zombie fade away before it leaves the field.
class RovivuDissolve : public Component {
public:
    Handle<RovivuBase> rovivuRoot;     ///< authored
    float m_fDestruktionSpeed = 0.4f;  ///< share of the body per second

    void Dissolve();
    void frame() override;

private:
    float m_fTime = 0;  ///< share that is gone
    bool isNeedUpdate = false;
};

}  // namespace QProject
