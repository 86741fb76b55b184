/*
 * Builds the highlight for a node and fits it to that node's size, place and scale. ShowNode loads
 * the overlay if there is none, then sets the tip, lets FitTo size hole, frame and touch area, and
 * last chooses the side of the hand, which needs the results of both. HideNode destroys the
 * overlay, so the next showing starts from the template again. The view that showed last is kept
 * in the session, where ShownNode finds it.
 */
#include "tutorial/QV2TutorialViewNew.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QV2TutorialNodeOB.h"

namespace QProject {

namespace {

/// Degrees; unturned it points down.
float HandTurn(Anchor side) {
    return side == Anchor::Left ? 90 : side == Anchor::Right ? -90 : side == Anchor::Bottom ? 180 : 0;
}

/// The opposite side where hand and tip would leave the screen.
Anchor SideWithRoom(Anchor side, const QV2TutorialNodeOB& overlay) {
    // On a canvas 1920 wide a hole of 200 leaves 860 on each side of the centre. With its middle
    // at 700 there are 160 left to the right: enough for the hand's 150, but a tip of 300 needs
    // 450 and sends both to the left. Upwards and downwards the tip isn't counted.
    constexpr float kHand = 150;
    const float needed = kHand + (overlay.Tip->text().empty() ? 0 : overlay.BGTip->width());
    const Vector3 middle = overlay.AllGO->object().localPosition();
    const Vector2 room = (overlay.MyCanvas->size() - overlay.AllGO->size()) / 2;
    if (side == Anchor::Right && middle.x > 0 && room.x - middle.x < needed) return Anchor::Left;
    if (side == Anchor::Left && middle.x < 0 && room.x + middle.x < needed) return Anchor::Right;
    if (side == Anchor::Top && room.y - middle.y < kHand) return Anchor::Bottom;
    if (side == Anchor::Bottom && room.y + middle.y < kHand) return Anchor::Top;
    return side;
}

}  // namespace

Handle<QV2TutorialViewNew> QV2TutorialViewNew::Create(std::string name) {
    const auto original = load<SceneObject>("Prefab/UI/Tutorial/QV2TutorialViewNew");
    if (!original) {
        log::error("Null prefab: TutorialView");
        return nullptr;
    }
    const Handle<SceneObject> view = world().copy(original);
    view->setName(std::move(name));
    world().keepAcrossScenes(*view);
    return view->component<QV2TutorialViewNew>();
}

Handle<QV2TutorialNode> QV2TutorialViewNew::ShownNode() {
    const Handle<QV2TutorialViewNew> view = sessionState<Showing>().view;
    // The view's currentNode stays set after HideNode, so the overlay's handle has to tell whether
    // it is still shown.
    return view && view->tutorialNodeUI ? view->currentNode : nullptr;
}

void QV2TutorialViewNew::ShowNode(const Handle<QV2TutorialNode>& node, const std::string& tip,
                                  Anchor handAnchor, float maskWidth, float maskHeight, float handWidth,
                                  float handHeight) {
    currentNode = node;
    useCount = 0;
    if (!tutorialNodeUI) {
        const auto original = load<SceneObject>("Prefab/UI/Tutorial/QV2TutorialNodeOB");
        if (!original) return;
        tutorialNodeUI = world().copy(original)->component<QV2TutorialNodeOB>();
        world().keepAcrossScenes(tutorialNodeUI->object());
    }
    sessionState<Showing>().view = this;
    tutorialNodeUI->Tip->setText(tip);
    if (const Box* target = node->object().box()) FitTo(*target, {maskWidth, maskHeight});
    // One given size makes the other count as well, even if that is 0.
    if (handWidth != 0 || handHeight != 0) tutorialNodeUI->SetupHandScale(handWidth, handHeight);
    if (handAnchor == Anchor::Stretch) return;
    const Anchor side = SideWithRoom(handAnchor, *tutorialNodeUI);
    tutorialNodeUI->SetupHandPos(side, node->offsetRectHandPosition, {0, 0, HandTurn(side)});
}

void QV2TutorialViewNew::FitTo(const Box& target, Vector2 hole) {
    constexpr float kFrameSeconds = 0.3f;
    QV2TutorialNodeOB& overlay = *tutorialNodeUI;
    if (const auto canvas = target.object().root()->component<Canvas>())
        overlay.MyCanvas->setScale(canvas->scale());
    // The layout has to be settled before places and sizes are read from it.
    canvases().layOut();
    overlay.Follow(target.object(), currentNode->offsetMaskPosition);

    const Vector3 theirs = target.object().worldScale(), ours = overlay.object().worldScale();
    // The target's size in the overlay's units: 200 wide at world scale 0.5 becomes 100 under an
    // overlay at scale 1.
    const Vector2 size = {target.width() * theirs.x / ours.x, target.height() * theirs.y / ours.y};
    if (hole.x == 0) hole.x = size.x;
    if (hole.y == 0) hole.y = size.y;
    const Vector2 frame = hole + currentNode->offsetBorder;
    // With a hole of 100, a border of 20 and a mask offset of 40 the frame is 120, and the bright
    // part is cut from 140 to 120.
    Vector2 bright = hole + currentNode->offsetMaskSize;
    bright = {std::min(bright.x, frame.x), std::min(bright.y, frame.y)};  // none outside the frame
    overlay.AllGO->setSize(hole);
    overlay.TweenMask->from = {size.x, size.y, 1, 0};
    overlay.TweenMask->to = {bright.x, bright.y, 1, 0};
    overlay.TweenMask->reset();
    overlay.TweenMask->playForward();
    overlay.DoAnimBorder(frame.x, frame.y, kFrameSeconds);
    overlay.Colliders->setSize(hole);
    // What is shown may stand beside the widget, but all of that can be touched.
    overlay.Colliders->object().setPosition(overlay.AllGO->object().position() -
                                            currentNode->offsetMaskPosition);
}

void QV2TutorialViewNew::HideNode() {
    if (tutorialNodeUI) destroy(Handle<SceneObject>(tutorialNodeUI->object()));
}

void QV2TutorialViewNew::FadeMaskColor() {
    if (tutorialNodeUI) tutorialNodeUI->WeaponShopViewMoveMask();
}

DESCRIBE(QV2TutorialViewNew, Component) {
    OPERATIONS(OnClick);
}

}  // namespace QProject
