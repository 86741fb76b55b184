/*
 * Runs the tab of one achievement group. Init stores the group and the click handler, then sets
 * the look through the same small methods that can later change one part of it alone.
 */
#include "meta/older/achievements/AchievementTypeUI.h"

#include <algorithm>

#include "config/quests/ConfigAchievement.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace QProject {

std::string AchievementTypeUI::PercentText(float percent) {
    // A share of 0.2 is raised to "1%", while 0 and negative values give "0%".
    return format("{0:0}%", percent > 0 ? std::max(percent, 1.0f) : 0);
}

void AchievementTypeUI::Init(Shared<AchievementGroupV2Record> group, float percent, bool isActive,
                             bool hasReward, Clicked onClick) {
    // The name below is read from the stored record, so the group must not be null.
    record = std::move(group);
    clicked = std::move(onClick);
    nameLabel->setText(QUtil::GetString(record->nameId));
    UpdateProgress(percent);
    SetSelected(isActive);
    UpdateReward(hasReward);
}

void AchievementTypeUI::UpdateProgress(float percent) {
    progressLabel->setText(PercentText(percent));
}
void AchievementTypeUI::SetSelected(bool isSelected) {
    selectedMarker->setActive(isSelected);
}
void AchievementTypeUI::UpdateReward(bool hasReward) {
    rewardNotice->setActive(hasReward);
}

void AchievementTypeUI::OnClick() {
    // The tab hands itself over, so one handler can serve all tabs.
    if (clicked) clicked(this);
}

DESCRIBE(AchievementTypeUI, Component) {
    FIELDS(nameLabel, progressLabel, selectedMarker, rewardNotice);
    OPERATIONS(OnClick);
}

}  // namespace QProject
