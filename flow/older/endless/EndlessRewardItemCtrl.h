#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;
struct ConfigEndlessRewardRecord;

/// Parts of a gun as a reward.
class EndlessFragmentItem : public Component {
public:
    // Set in the template.
    Handle<QImage> _iconGun;
    Handle<Label> _amount;

    void SetItem(const std::string& picName, int amount);
};

/// What the endless mode pays for a wave: money once, later a box.
class EndlessRewardItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> endlessWave, endlessGoldNum, endlessCashNum, endlessBothGoldNum, endlessBothCashNum;
    Handle<SceneObject> endlessGoldObj, endlessCashObj, endlessBothdObj, endlessBoxObj, groupFragments;
    List<Handle<EndlessFragmentItem>> _moduleItems;

    /// The waves up to `curBonusWave` have paid their money. `fragments`: guns whose parts come with it.
    void UpdateReward(const ConfigEndlessRewardRecord& reward, int curBonusWave, const List<int>& fragments);
};

}  // namespace QProject
