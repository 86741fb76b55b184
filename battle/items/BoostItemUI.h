#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The button of one boost on the screen before a battle.
class BoostItemUI : public Component {
public:
    void Refresh();
    void OnClick_UseBoost();  ///< takes the boost into the next battle
};

}  // namespace QProject
