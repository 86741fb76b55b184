/*
 * Keeps a framed hole, a hand and a tip on a target widget that may move. Follow sets the target;
 * from then on frame() scrolls lists that hide it and moves the highlight after it. SetupHandPos
 * and DoAnimBorder arrange the parts for a new target, while MoveMask takes the dark away until an
 * upgrade is done.
 */
#include "tutorial/QV2TutorialNodeOB.h"

#include <cmath>

#include "engine/object/Describe.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/WeaponShopView.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/widgets/scroll/ScrollRectExtensions.h"

namespace QProject {

void QV2TutorialNodeOB::Follow(const Handle<SceneObject>& target, const Vector3& offset) {
    targetTransform = target;
    OffsetMaskPosition = offset;
    AllGO->object().setPosition(TargetPlace());
}

/// Its middle, wherever its pivot is.
Vector3 QV2TutorialNodeOB::TargetPlace() const {
    const Vector2 middle = targetTransform->box()->rect().center();
    // The offset is added after the change to world space, so the target's own scale and turn
    // don't affect it.
    return targetTransform->toWorld({middle.x, middle.y, 0}) + OffsetMaskPosition;
}

/// A list that was left elsewhere, or slides on after a flick in the hole, comes back: nothing else can be
/// touched.
void QV2TutorialNodeOB::KeepTargetInSight() {
    for (Handle<SceneObject> above = targetTransform->parent(); above; above = above->parent()) {
        const Handle<ScrollView> list = above->component<ScrollView>();
        // The walk goes on to the top, so nested lists are each put right. A target outside a
        // list's content can't be brought back by scrolling it.
        if (!list || !list->content || !targetTransform->isChildOf(list->content->object())) continue;
        const Box& window = list->viewport ? *list->viewport : *above->box();
        const Rect shown = window.rect();
        const Vector3 middle =
            ScrollRectExtensions::TransformBoundsTo(targetTransform->box(), window.object()).center();
        // Only the middle counts: in a window from -200 to 200 a middle at 190 is left alone, even
        // if an edge is cut off, and one at 210 is fetched back.
        const bool isBeside = middle.x < shown.min().x || middle.x > shown.max().x;
        const bool isAboveOrBelow = middle.y < shown.min().y || middle.y > shown.max().y;
        if (isBeside && list->scrollsHorizontally)
            ScrollRectExtensions::ScrollToCenter(*list, targetTransform->box(), 0);
        if (isAboveOrBelow && list->scrollsVertically)
            ScrollRectExtensions::ScrollToCenter(*list, targetTransform->box(), 1);
    }
}

void QV2TutorialNodeOB::SetupHandPos(Anchor anchor, const Vector3& offset, const Vector3& angles) {
    constexpr float kBeyondHand = 150;
    const float side = anchor == Anchor::Right ? 1 : anchor == Anchor::Left ? -1 : 0;
    RectHand->setAnchor(anchor, {offset.x, offset.y});
    RectHand->object().setEulerAngles(angles);
    RectHand->object().setLocalScale({side > 0 ? -1.0f : 1.0f, 1, 1});
    RectTip->setAnchor(anchor);
    RectTip->setPivot({(1 + side) / 2, 0.5f});
    // The plate's pivot lies on its edge near the hole, so it grows outwards with a longer text.
    // An offset of 20 puts it at 170 on the right and at -170 on the left; any other anchor puts
    // it above.
    BGTip->setPivot({(1 - side) / 2, 0.5f});
    BGTip->object().setLocalPosition(side != 0 ? Vector3{side * (std::abs(offset.x) + kBeyondHand), 0, 0}
                                               : Vector3{0, std::abs(offset.y) + kBeyondHand, 0});
}

void QV2TutorialNodeOB::DoAnimBorder(float width, float height, float duration) {
    BlockRayCast::Block(duration);
    // An earlier run must not light the gradient while this one is still moving.
    BorderSquence.stop();
    BorderGradient->setActive(false);
    Border->object().setPosition(object().position());
    Border->setSize(MyCanvas->size());
    BorderSquence = Sequence(this)
                        .append(tweenSize(Border, {width, height}, duration).ease(Easing::Linear))
                        .join(tweenLocalPosition(Border->object(), {}, duration).ease(Easing::Linear))
                        .call([this] { BorderGradient->setActive(true); })
                        .realTime();
}

void QV2TutorialNodeOB::WeaponShopViewMoveMask() {
    IE_MoveMask.stop();
    IE_MoveMask = start(MoveMask());
}

Routine QV2TutorialNodeOB::MoveMask() {
    constexpr float kOutOfView = 5200;
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    if (!shop) co_return;
    Mask->setActive(false);
    img_BlackMask->setLocalPosition(img_BlackMask->localPosition().withX(kOutOfView));
    // A flag left from an earlier upgrade would end the wait at once. If the shop itself goes
    // away, the wait ends too and the dark returns.
    shop->doneUpgrade = false;
    while (shop && !shop->doneUpgrade) co_await nextFrame();
    img_BlackMask->setLocalPosition(img_BlackMask->localPosition().withX(0));
    Mask->setActive(true);
}

void QV2TutorialNodeOB::frame() {
    constexpr float kSlack = 1;
    BGTip->object().setActive(!Tip->text().empty());
    BGSubTip->object().setActive(!SubTip->text().empty());
    if (!SubTip->text().empty() && !SubTipTween.isActive()) RaiseSubTip();
    if (!targetTransform) return;
    KeepTargetInSight();
    if ((AllGO->object().position() - TargetPlace()).length() > kSlack)
        AllGO->object().setPosition(TargetPlace());
}

void QV2TutorialNodeOB::RaiseSubTip() {
    constexpr float kWay = 100, kSeconds = 2;
    SceneObject& plate = BGSubTip->object();
    plate.setLocalPosition(plate.localPosition().withY(BGTip->object().localPosition().y));
    // Clearing the text at the end hides the plate and keeps frame() from starting the rise again.
    SubTipTween = tweenPosition(plate, {kSame, BGTip->object().position().y + kWay, kSame}, kSeconds)
                      .onComplete([this] { SubTip->setText(""); });
}

DESCRIBE(QV2TutorialNodeOB, Component) {
    FIELDS(MyCanvas, AllGO, Mask, TweenMask, img_BlackMask, Colliders, Border, BorderGradient, RectHand, Hand,
           RectTip, BGTip, BGSubTip, Tip, SubTip);
}

}  // namespace QProject
