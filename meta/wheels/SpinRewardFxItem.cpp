/*
 * Switches a slot's frame and its flash, where the flash goes out by a timer and the frame stays.
 */
#include "meta/wheels/SpinRewardFxItem.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"

namespace QProject {

void SpinRewardFxItem::ActiveHighlightEff(bool isActive) {
    HighlightPos->setActive(isActive);
    EffSprite->object().setActive(isActive);
    // The timer of an earlier flash has left alpha at 0, so a new one has to restore it.
    if (isActive) EffSprite->setAlpha(1);
    after(this, seconds(DurationEff), [this] { DisableEff(); });
}

void SpinRewardFxItem::FakeSelectEff(bool isActive) {
    HighlightPos->setActive(isActive);
}

DESCRIBE(SpinRewardFxItem, Component) {
    FIELDS(HighlightPos, EffSprite, DurationEff);
}

}  // namespace QProject
