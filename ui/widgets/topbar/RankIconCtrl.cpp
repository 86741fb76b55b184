/*
 * Moves the badge with tweens started from code instead of the base's groups: MoveAllIn puts it
 * into its starting state, and MoveAllOut runs from there.
 */
#include "ui/widgets/topbar/RankIconCtrl.h"

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void RankIconCtrl::created() {
    // Read before any move, because MoveAllIn needs the place to return to.
    originalPos = goScale->anchoredPosition();
}

void RankIconCtrl::InitIcon(int level) {
    RankIconControl::InitIcon(level);
    // MoveAllOut ends with an alpha of 0, which would keep the new rank invisible.
    canvasGroup->alpha = 1;
}

void RankIconCtrl::MoveAllOut() {
    constexpr float kFade = 0.3f;
    constexpr float kSeconds = QSystem::factorAnimationTutorialSpeed();
    const Handle<SceneObject> badge = goScale->object();
    // Movement and growth last from kSeconds to 2 * kSeconds; the badge then rests until it fades
    // at 3 * kSeconds.
    tweenLocalPosition(badge, goCent->localPosition(), kSeconds).ease(Easing::Linear).delay(kSeconds);
    tweenScale(badge, 1, kSeconds).ease(Easing::Linear).delay(kSeconds);
    tweenAlpha(canvasGroup, 0, kFade).ease(Easing::Linear).delay(3 * kSeconds);
}

void RankIconCtrl::MoveAllIn() {
    constexpr float kSmall = 0.125f;
    canvasGroup->alpha = 1;
    goScale->setAnchoredPosition(originalPos);
    goScale->object().setLocalScale(Vector3::one() * kSmall);
}

DESCRIBE(RankIconCtrl, RankIconControl) {
    FIELDS(goScale, canvasGroup);
    OPERATIONS(MoveAllIn, MoveAllOut);
}

}  // namespace QProject
