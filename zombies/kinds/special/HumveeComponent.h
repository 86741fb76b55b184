#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A piece of the armoured vehicle.
class HumveeComponent : public engine::Component {
public:
    virtual void SetPhaseBehit() { UNBUILT("HumveeComponent.SetPhaseBehit"); }  ///< it was hit
};

}  // namespace QProject
