#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOQuestRecord;
struct EventLiveOpsWheelOfFortuneData;

/// A quest of the wheel of fortune. It can be claimed several times, each time for more of the same.
class ELO_WheelOfFortuneQuestComponent : public Component {
public:
    // Set in the template.
    Handle<Image> iconQuest;
    Handle<Label> txtDesc, txtTicket, txtProgress;
    Handle<Button> btnClaim;
    Handle<SceneObject> redNoti;      ///< it can be claimed
    Handle<SceneObject> btnComplete;  ///< for developers

    void SetQuestInfo(const Shared<ConfigELOQuestRecord>& quest);
    void OnButtonClaimReward();
    void OnButtonCompleteQuest();

private:
    /// How the player stands in it.
    struct Standing {
        int& progress;
        int& claims;
        int target;
        bool isOver;  ///< claimed as often as it can be
        bool IsDone() const { return !isOver && progress >= target; }
    };
    Standing Stand(EventLiveOpsWheelOfFortuneData& data) const;

    Shared<ConfigELOQuestRecord> config;
};

}  // namespace QProject
