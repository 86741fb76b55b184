#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The fragments of guns that a mission has dropped.
class EndBattleFragmentRewardsCtrl : public Component {
public:
    // Set in the template; one of each for a fragment.
    List<Handle<SceneObject>> rewardFragments;
    List<Handle<Image>> rewardFragmentIcons;
    List<Handle<Label>> rewardFragmentAmounts;

    /// Gives them, and shows them after so many seconds. False when there are none.
    bool SetUpFragment(MissionType missionType, float waitingtime);
    void HideFragmentsReward();
};

}  // namespace QProject
