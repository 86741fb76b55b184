#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class RovivuBase;

/// The marker of one weak part.
class WeakpointUI : public Component {
public:
    enum class State : std::int32_t { Green = 0, Yellow = 1, Red = 2 };

    void Init(const Handle<RovivuBase>&, RovivuPart, const Handle<Pool>&) { UNBUILT("WeakpointUI.Init"); }
    void SetState(State) { UNBUILT("WeakpointUI.SetState"); }
    void SetBreak(int /*index*/) { UNBUILT("WeakpointUI.SetBreak"); }
    void SetStartColor(float /*time*/) { UNBUILT("WeakpointUI.SetStartColor"); }
    void Break() { UNBUILT("WeakpointUI.Break"); }
};

}  // namespace QProject
