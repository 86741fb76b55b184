/*
 * Slides an achievement's row out of the list or puts it back at once, and tells listeners when it
 * is back in.
 */
#include "meta/older/events/rewards/AchievementItem.h"

#include "config/quests/ConfigAchievement.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void AchievementItem::MoveOut() {
    constexpr float kOutside = 1000;
    // A move still under way is ended first, so that two don't pull at the same row.
    tweener.finish();
    tweener = tweenLocalPosition(object(), {kOutside, kSame, kSame}, timeMove);
}

void AchievementItem::MoveIn() {
    object().setLocalPosition({0, object().localPosition().y, object().localPosition().z});
    OnMoveInFinished();
}

void AchievementItem::OnMoveInFinished() {
    tweener.finish();
    // Without a record there is no id to tell, and listeners hear nothing.
    if (achieRecord) onReceivedAchievement.raise(achieRecord->achievementId);
}

void AchievementItem::Hide() {
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(AchievementItem, Component) {
    FIELDS(lbName, lbDesc, groupCompleted, groupProcess, lbRewardCompleted, lbRewardProcess, progress, goGui,
           timeMove);
}

}  // namespace QProject
