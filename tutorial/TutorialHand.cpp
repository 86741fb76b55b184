/*
 * Places a pointing hand at the edge of a target and lets it swing there without end. PlayAnimY()
 * and PlayAnimX() only choose the side, the turn and the mirroring; Point() does the rest, and
 * makes the hand a child of the target so that it moves along with it.
 */
#include "tutorial/TutorialHand.h"

#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/math/Quaternion.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

/// Seen from the target's pivot, which may lie at its edge.
Vector3 MiddleOf(const SceneObject& target) {
    // A pivot of (0, 0) in a box of 100 by 40 gives (50, 20); a centred pivot gives zero.
    if (!target.box()) return {};
    const Vector2 size = target.box()->size(), pivot = target.box()->pivot();
    return {size.x * (0.5f - pivot.x), size.y * (0.5f - pivot.y), 0};
}

}  // namespace

Handle<TutorialHand> TutorialHand::Create(SceneObject& parent, std::optional<float> size) {
    const Handle<SceneObject> hand =
        world().copy(load<SceneObject>("Prefab/UI/Tutorial/TutorialHand"), parent);
    if (size) {
        const Handle<Image> picture = hand->componentBelow<Image>(Include::Inactive);
        // Brings the picture to its own size first, so that the factor applies to that: 0.5 makes
        // 200 by 100 into 100 by 50.
        picture->fitToPicture();
        picture->box().setSize(picture->box().size() * *size);
    }
    hand->setActive(false);
    return hand->component<TutorialHand>();
}

void TutorialHand::PlayAnimY(const Handle<SceneObject>& target) {
    if (!target) return;
    const Vector3 place = target->position();
    // A target in the upper half of the screen, or exactly in the middle, gets the hand at its
    // lower edge, where there is more room.
    const bool isAbove = canvases().toScreen({place.x, place.y}).y >= input().screenSize().y / 2;
    const float half = target->box() ? target->box()->height() / 2 : 0;
    Point(target, {0, isAbove ? -half : half, 0}, isAbove ? 0 : 180, Vector3::one());
}

void TutorialHand::PlayAnimX(const Handle<SceneObject>& target, const Handle<SceneObject>& panel,
                             bool forceLeft) {
    if (!target) return;
    // A target at x 300 with its panel at 100 gets the hand on its left, towards the panel's
    // middle. The right side uses the same turn, mirrored by the negative scale.
    const bool isLeft = forceLeft || !panel || target->position().x > panel->position().x;
    const float half = target->box() ? target->box()->width() / 2 : 0;
    Point(target, {isLeft ? -half : half, 0, 0}, 270, {1, isLeft ? 1.0f : -1.0f, 1});
}

/// From a little outside to that side of the target's edge.
void TutorialHand::Point(const Handle<SceneObject>& target, const Vector3& side, float turned,
                         const Vector3& scale) {
    constexpr float kWay = 30;
    constexpr float kSeconds = 0.5f;
    const Vector3 edge = MiddleOf(*target) + side;
    object().setParent(target);
    object().setActive(true);
    // The tween starts from here, so this comes before it. For a centred target 100 wide, the left
    // edge is -50 and the hand swings between -80 and -50.
    object().setLocalPosition(edge + side.normalized() * kWay);
    object().setRotation(Quaternion::euler(0, 0, turned));
    object().setLocalScale(scale);
    moving.stop();
    moving = tweenLocalPosition(object(), edge, kSeconds)
                 .ease(Easing::Linear)
                 .loops(-1, Loop::BackAndForth)
                 .realTime();
}

void TutorialHand::frame() {
    // Nothing here brings the hand back when the narrator goes; the next call of Point() does.
    if (QuickTutorial::IsNarratorShown()) object().setActive(false);
}

DESCRIBE(TutorialHand, Component) {}

}  // namespace QProject
