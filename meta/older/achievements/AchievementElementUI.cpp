/*
 * Fills one row of the achievement list, either with an achievement or with the number of secret
 * ones. Show and ShowHidden first hang the row into its container and then set its contents, while
 * Refresh alone renews a row that is already in place. Rows are used again for other places, so
 * both ways go through SetHiddenLook to undo the look of the former use.
 */
#include "meta/older/achievements/AchievementElementUI.h"

#include "config/quests/ConfigAchievement.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/AchievementV2ItemData.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void AchievementElementUI::PutInto(ContainerData& container) {
    // From here on the container counts as active, and AchievementView gives it no second row.
    container.Item = this;
    object().setParent(container.transform, Keep::Local);
    object().box()->stretch();
    // A row from the pool arrives switched off.
    object().setActive(true);
}

void AchievementElementUI::Show(ContainerData& container, const AchievementV2ItemData* data,
                                const Shared<AchievementV2Record>& achievement, Clicked onClick) {
    PutInto(container);
    clicked = std::move(onClick);
    Refresh(data, achievement);
}

void AchievementElementUI::ShowHidden(ContainerData& container, int value) {
    constexpr int kTextHidden = 10308, kTextHiddenInfo = 10309;
    PutInto(container);
    record = nullptr;
    SetHiddenLook(true);
    hiddenCountLabel->setText(format("+{0}", value));
    nameLabel->setText(QUtil::GetString(kTextHidden));
    descLabel->setText(QUtil::GetString(kTextHiddenInfo));
}

/// Without a reward beside them the texts have more room.
void AchievementElementUI::SetHiddenLook(bool isHidden) {
    constexpr float kRoomForReward = -263, kRoomAlone = -44;
    hiddenCountLabel->object().setActive(isHidden);
    extraPart->setActive(!isHidden);
    // This switches the parents of the skulls, while Refresh switches the skulls themselves by
    // tier, so neither setting overwrites the other.
    for (const Handle<SceneObject>& skull : skulls) skull->parent()->setActive(!isHidden);
    // Only x changes, by 219 units between the two looks; y keeps its value from the template.
    textGroup->setUpperRightOffset({isHidden ? kRoomAlone : kRoomForReward, textGroup->upperRightOffset().y});
}

void AchievementElementUI::Refresh(const AchievementV2ItemData* data,
                                   const Shared<AchievementV2Record>& achievement) {
    constexpr int kTextOfPlayers = 10305;
    // The record is read right away and must not be null here.
    record = achievement;
    SetHiddenLook(false);
    nameLabel->setText(record->GetName());
    descLabel->setText(format(QUtil::GetString(record->descId), record->counter));
    globalStatLabel->setText(toText(record->globalStat) + QUtil::GetString(kTextOfPlayers));
    rewardIcon->setSprite(GUIManager::GetSpriteBase(record->IsGold() ? "Icon_Gold1" : "Icon_Diamond1"));
    rewardLabel->setText(toText(record->rewardValue));
    // Tier 2 lights the skulls 0 and 1 and turns off the rest.
    for (int i = 0; i < skulls.size(); ++i) skulls[i]->setActive(i < record->tier);

    const AchievementV2ItemData progress = data ? *data : AchievementV2ItemData();
    // Exactly one of three states results. With a counter of 10, a count of 4 shows "4/10", a
    // count of 10 without a completion time shows the claim button, and one with a time shows the
    // completed part.
    const bool isReached = progress.objectiveCount >= record->counter;
    const bool isCompleted = isReached && progress.completedTime != 0;
    inProgressLabel->object().setActive(!isReached);
    inProgressLabel->setText(format("{0}/{1}", progress.objectiveCount, record->counter));
    claimButton->setActive(isReached && !isCompleted);
    completedPart->setActive(isCompleted);
    if (!isCompleted) return;
    completedDateLabel->setText(
        ServerConfigManager::FromFileTime(progress.completedTime).write("yyyy/MM/dd"));
    completedCountLabel->setText(toText(progress.objectiveCount));
}

void AchievementElementUI::OnClaimClick() {
    // The handler may be empty, as it is for rows from AchievementView, and calling an empty
    // std::function throws.
    if (clicked) clicked(*this);
}

DESCRIBE(AchievementElementUI, Component) {
    FIELDS(nameLabel, descLabel, globalStatLabel, rewardLabel, rewardIcon, skulls, extraPart, textGroup,
           hiddenCountLabel, inProgressLabel, completedPart, claimButton, completedDateLabel,
           completedCountLabel);
    OPERATIONS(OnClaimClick);
}

}  // namespace QProject
