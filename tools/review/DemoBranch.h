#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class MyBranch2;

/// Has vines grow and draw back, to look at them.
class DemoBranch : public Component {
public:
    List<Handle<MyBranch2>> branchs;  ///< set in the scene

    void StartMove();
    void StopMove();
};

}  // namespace QProject
