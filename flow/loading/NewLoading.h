#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The panels of the loading screen.
class NewLoading : public Component {
public:
    void FirstLoading() {}  ///< the splash screen's picture stays
    void LoadInBattle() { UNBUILT("NewLoading.LoadInBattle"); }
    void LoadOutBattle() { UNBUILT("NewLoading.LoadOutBattle"); }
    void Hide() { UNBUILT("NewLoading.Hide"); }
};

}  // namespace QProject
