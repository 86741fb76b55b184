#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A target that comes up to be shot at.
class TargetObject : public Component {
public:
    enum class Status : std::int32_t { InActive = 0, Appear = 1, Active = 2, Hit = 3, Hide = 4, Done = 5 };
    Status status = Status::InActive;
    float startfrom = 0;  ///< seconds until it comes up

    bool IsOnShow() const { return status == Status::Appear || status == Status::Active; }
    void Active() { UNBUILT("TargetObject.Active"); }
    void ForceHide() { UNBUILT("TargetObject.ForceHide"); }
};

}  // namespace QProject
