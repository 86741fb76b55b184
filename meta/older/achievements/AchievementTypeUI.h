#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct AchievementGroupV2Record;

/// The tab of a group of achievements.
class AchievementTypeUI : public Component {
public:
    using Clicked = std::function<void(const Handle<AchievementTypeUI>&)>;

    // Set in the template.
    Handle<Label> nameLabel, progressLabel;
    Handle<SceneObject> selectedMarker, rewardNotice;

    Shared<AchievementGroupV2Record> record;

    void Init(Shared<AchievementGroupV2Record> group, float percent, bool isActive, bool hasReward,
              Clicked onClick);
    void UpdateProgress(float percent);
    void SetSelected(bool isSelected);
    void UpdateReward(bool hasReward);
    void OnClick();

    /// "12%". Who has begun has at least 1.
    static std::string PercentText(float percent);

private:
    Clicked clicked;
};

}  // namespace QProject
