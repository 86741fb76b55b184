#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Keeps zombies that can be used again.
class RovivuPoolManager : public Component {
public:
    void ClearPool();
    void ClearRovivuBoss();
    /// Loads the templates of all kinds that the battle can bring, then lets the loading go on.
    void LoadRovivuPrefabs();
};

}  // namespace QProject
