#pragma once

#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A door that opens before the player.
class ObjDoor : public engine::Component {
public:
    /// Away from that point, as fast as the player walks.
    void Open(const engine::Vector3& /*from*/, float /*speed*/) { UNBUILT("ObjDoor.Open"); }
};

}  // namespace QProject
