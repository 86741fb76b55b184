#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class ModuleItemDisplayUGUI;
struct ConfigEndlessRewardRecord;

/// What the endless mode pays for a wave: money once, later a box.
class EndlessRewardItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> endlessWave, endlessGoldNum, endlessCashNum, endlessBothGoldNum, endlessBothCashNum;
    Handle<SceneObject> endlessGoldObj, endlessCashObj, endlessBothdObj, endlessBoxObj, groupFragments;
    List<Handle<ModuleItemDisplayUGUI>> _moduleItems;

    /// The waves up to `curBonusWave` have paid their money. `fragments`: guns whose parts come with it.
    void UpdateReward(const ConfigEndlessRewardRecord& reward, int curBonusWave, const List<int>& fragments);
};

}  // namespace QProject
