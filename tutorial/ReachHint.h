#pragma once

#include "tutorial/BattleHint.h"

namespace QProject {

/// Tells a new player who is hit that zombies in reach hurt most. The battle goes on meanwhile.
class ReachHint : public BattleHint {
public:
    Handle<SceneObject> words;  ///< set in the template

    void started() override;

private:
    Routine Run();
};

}  // namespace QProject
