#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Something that a skin hangs on the gun, and that swings.
class SkinAttachment : public Component {
public:
    void AddRandomForce() { UNBUILT("SkinAttachment.AddRandomForce"); }
    void SetActive(bool /*active*/) { UNBUILT("SkinAttachment.SetActive"); }
};

}  // namespace QProject
