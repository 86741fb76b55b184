#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class AchievementElementUI;
struct AchievementV2ItemData;
struct AchievementV2Record;

/// One place in the list of achievements. Only those that are seen have a row.
struct ContainerData {
    Handle<SceneObject> transform;
    Handle<AchievementElementUI> Item;  ///< the row that is shown in it
    Shared<AchievementV2Record> record;
    int hiddenCount = 0;  ///< above 0 it stands for so many achievements that are still secret

    bool IsActive() const { return bool(Item); }
};

/// A row with one achievement, or with the number of secret ones.
class AchievementElementUI : public Component {
public:
    using Clicked = std::function<void(AchievementElementUI&)>;

    // Set in the template.
    Handle<Label> nameLabel, descLabel, globalStatLabel, rewardLabel;
    Handle<Image> rewardIcon;
    List<Handle<SceneObject>> skulls;
    Handle<SceneObject> extraPart;  ///< reward and state
    Handle<Box> textGroup;
    Handle<Label> hiddenCountLabel, inProgressLabel;
    Handle<SceneObject> completedPart, claimButton;
    Handle<Label> completedDateLabel, completedCountLabel;

    Shared<AchievementV2Record> record;

    /// `data` may be null: no progress yet.
    void Show(ContainerData& container, const AchievementV2ItemData* data,
              const Shared<AchievementV2Record>& achievement, Clicked onClick);
    void ShowHidden(ContainerData& container, int value);
    void Refresh(const AchievementV2ItemData* data, const Shared<AchievementV2Record>& achievement);
    void OnClaimClick();

private:
    void PutInto(ContainerData& container);
    void SetHiddenLook(bool isHidden);

    Clicked clicked;
};

}  // namespace QProject
