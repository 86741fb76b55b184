#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

struct ConfigRaidPassRecord;

/// The reward of one tier of the daily pass.
class RewardBox : public Component {
public:
    void SetReward(const Shared<ConfigRaidPassRecord>& /*tier*/) { UNBUILT("RewardBox.SetReward"); }
};

}  // namespace QProject
