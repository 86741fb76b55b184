#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

struct AchievementRecord;

/// A row of the older achievements.
class AchievementItem : public Component {
public:
    // Set in the template.
    Handle<Label> lbName, lbDesc;
    Handle<SceneObject> groupCompleted, groupProcess;  ///< one of them shows
    Handle<Label> lbRewardCompleted, lbRewardProcess;
    Handle<ProgressBar> progress;
    Handle<SceneObject> goGui;  ///< all that is seen of it
    float timeMove = 0.3f;      ///< seconds for the way out

    Shared<AchievementRecord> achieRecord;
    Event<int> onRewardedAchievement, onReceivedAchievement;  ///< with the achievement's id

    void MoveOut();  ///< to the right
    void MoveIn();
    void OnMoveInFinished();
    void Hide();

    // Rows that can't be seen cost nothing.
    void ShowForPerfomance() { goGui->setActive(true); }
    void HideForPerfomance() { goGui->setActive(false); }

private:
    Tween tweener;
};

}  // namespace QProject
