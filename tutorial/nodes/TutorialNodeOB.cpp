/*
 * Draws the overlay of a tutorial step and keeps it on its target until the step ends. A layout
 * starts from PlaceAt, which clears what an earlier use has left, and then measures the target
 * with HoleOf to set the dark panels, blocker and light around it. From then on frame() follows
 * the target, holds the overlay back while the narrator has not released it, lets the node update
 * itself and ends it when its time is up. Clicks and the time limit end a node through its
 * EndShow; an overlay shown by a trigger has no node, so NextClick advances the table and destroys
 * it.
 */
#include "tutorial/nodes/TutorialNodeOB.h"

#include <algorithm>

#include "config/tutorial/ConfigTutorial.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/UiTweens.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/nodes/TutorialNode.h"
#include "tutorial/nodes/TutorialNodeTrigger.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Of a widget that reaches out to that side.
Vector2 OffsetOfMiddle(Box& widget, std::string_view side) {
    // With the pivot on the opposite edge, the centre lies half a widget away: 100 wide and
    // reaching to "L", it is at x = -50. The pivot goes back to the middle, so that the position
    // set afterwards is that of the centre.
    widget.movePivot(TutorialNodeOB::SetPivot(side));
    const Vector2 middle = widget.rect().center();
    widget.movePivot(Anchor::Middle);
    return middle;
}

}  // namespace

Anchor TutorialNodeOB::SetPivot(std::string_view side) {
    constexpr std::string_view kSides[] = {"BR", "B", "BL", "R", "", "L", "TR", "T", "TL"};  // by pivot
    // The index found is the value of the Anchor, so the order of the table is bound to that enum.
    // An unknown side falls back to the middle and gives no offset.
    const auto* found = std::ranges::find(kSides, side);
    return found == std::end(kSides) ? Anchor::Middle : Anchor(found - kSides);
}

std::string_view TutorialNodeOB::GetTutorialDirection(TutorialArrowDirection direction) {
    constexpr std::string_view kSides[] = {"B", "T", "R", "L"};
    return kSides[int(direction)];
}

float TutorialNodeOB::GetTutorialRotation(TutorialArrowDirection direction) {
    // Indexed by the enum, like the sides above; both tables must keep its order.
    constexpr float kDegrees[] = {0, 180, 90, -90};
    return kDegrees[int(direction)];
}

std::optional<Rect> TutorialNodeOB::HoleOf(const SceneObject& target) {
    constexpr Vector2 kUsualButton = {246, 81};
    const auto around = [](Vector2 middle, Vector2 size) {
        return Rect::fromCorners(middle - size / 2, middle + size / 2);
    };
    // A touch area with a size of its own goes before the box, as it tells where touches really
    // land. A box without width yields the usual button around the origin, from (-123, -40.5) to
    // (123, 40.5).
    if (const auto area = target.component<TouchArea>(); area && !area->followsBox)
        return around(area->center, area->size);
    if (!target.box()) return {};
    return target.box()->width() == 0 ? around({}, kUsualButton) : target.box()->rect();
}

Vector2 TutorialNodeOB::PanelSize() {
    constexpr Vector2 kSmallScreen = {1280, 720}, kUsual = {1.25f, 1};
    const Vector2 screen = input().screenSize();
    // Both sides must be small for the doubling: 1280 x 720 gives 3200 x 1440, while 1920 x 1080
    // gives 2400 x 1080.
    const float times = screen.x <= kSmallScreen.x && screen.y <= kSmallScreen.y ? 2 : 1;
    return Vector2{kUsual.x * screen.x, kUsual.y * screen.y} * times;
}

Vector3 TutorialNodeOB::OverScale(Vector2 hole) {
    constexpr Vector2 kPerUnit = {700.0f / 160 / 9, 300.0f / 60 / 10};
    return {hole.x * kPerUnit.x, hole.y * kPerUnit.y, 1};
}

// --- Layout -----------------------------------------------------------------------------------------------

void TutorialNodeOB::PlaceAt(const SceneObject& target, std::string name) {
    if (const auto screens = GuiManager::Instance()) object().setParent(screens->_UIcamera, Keep::Local);
    object().setLocalScale(Vector3::one());
    object().setName(std::move(name));
    // The position is set after the change of parent, which keeps only the local values.
    object().setPosition(target.position().withZ(posZ));
    btnNext->object().setLocalScale({});
    lbTip->object().setLocalScale(Vector3::one());
    forceStopAfterSecond = false;
}

void TutorialNodeOB::ShowTexts(const TutorialConfig& row) {
    // Undoes AutoHideFinger of an earlier use. A row without an image hides the picture by its
    // alpha instead, and the object stays active.
    spImange->object().setActive(true);
    spImange->setAlpha(row.image.empty() ? 0 : 1);
    if (const auto sprite = row.image.empty() ? nullptr : GUIManager::GetSpriteBase(row.image))
        spImange->setSprite(sprite);
    lbTip->setText(row.stringTip);
}

void TutorialNodeOB::PlaceTipAndArrow(const TutorialConfig& row, Vector2 tipFactor, Vector2 arrowFactor) {
    constexpr float kTipZ = -0.02f, kArrowZ = -0.01f;
    const Vector2 tip = OffsetOfMiddle(lbTip->box(), row.sideText);
    lbTip->object().setLocalPosition({tip.x * tipFactor.x, tip.y * tipFactor.y, kTipZ});
    const Vector2 offset = OffsetOfMiddle(spImange->box(), row.sideFinger);
    const Vector2 arrow = {offset.x * arrowFactor.x, offset.y * arrowFactor.y};
    // The turn is measured from straight down, and x gives its sign: an arrow at the right gets
    // 90, at the left -90, above 180, as in GetTutorialRotation.
    const float degrees = angle(Vector2{0, -1}, arrow);
    goImange->setLocalPosition({arrow.x, arrow.y, kArrowZ});
    goImange->setLocalEulerAngles({0, 0, arrow.x > 0 ? degrees : -degrees});
    spImange->object().setLocalPosition({});
}

void TutorialNodeOB::FrameHole(const Rect& hole, const Vector3& widths, float height) {
    const auto put = [&](const Handle<SceneObject>& panel, float width, float x, float y) {
        panel->setLocalScale({width, height, 1});
        panel->setLocalPosition({x, y, 0});
    };
    // Each panel is one unit large, so its scale is its size, and half of that puts its edge on
    // the hole. With the hole's top at 40.5 and a height of 1080, the upper panel is centred at
    // 580.5.
    put(spOverTop, widths.x, 0, hole.max().y + height / 2);
    put(spOverBot, widths.x, 0, hole.min().y - height / 2);
    put(spOverLef, widths.y, hole.min().x - widths.y / 2, 0);
    put(spOverRig, widths.z, hole.max().x + widths.z / 2, 0);
}

void TutorialNodeOB::PlayOver(const Vector3& scale) {
    over->object().setLocalPosition({});
    over->to = {scale.x, scale.y, scale.z, 0};
    over->reset();
    over->playForward();
}

void TutorialNodeOB::PulseOver() {
    constexpr float kSeconds = 1.5f;
    over->finished.add(over.get(), &TweenComponent::reset);
    over->duration = kSeconds;
    over->reset();
    over->playForward();
}

void TutorialNodeOB::LayOutByRow(const TutorialConfig& row, const SceneObject& target) {
    constexpr int kCircle = 1, kRectangle = 2;
    constexpr float kFadeSeconds = 0.3f, kPerLetter = 10, kWidestTip = 400, kBackground = 30, kOutline = 80;
    constexpr float kTipHigher = 1.2f, kWider = 1.5f, kBlocker = 0.625f;
    forceStopAfterSecond = row.showInSecond != 0;
    playHideEffect = false;
    timeStop = clock().time() + row.showInSecond;
    tweenAlpha(allGo, 1, kFadeSeconds).from(0.0f);
    goDialog->setActive(false);
    goTouch->setActive(row.isShowFinger == 1);
    spOutlineCircle->object().setActive(row.outline == kCircle);
    spOutlineRect->object().setActive(row.outline == kRectangle);
    // Takes back the place that TutorialNodeNew gives this outline in one of its steps.
    spOutlineRect->object().setLocalPosition({});
    for (const Handle<Box>& outline : {spOutlineCircle, spOutlineRect})
        outline->setSize({float(row.outlineSizeX), float(row.outlineSizeY)});

    ShowTexts(row);
    lbTip->object().setActive(!row.stringTip.empty());
    if (textBG && textBGOutline) {
        // Must precede PlaceTipAndArrow, which measures the tip by its box. A text of 25 gives
        // widths of 250, 280 and 580; from 40 on they stay at 400, 430 and 880.
        const float width = std::min(kPerLetter * float(row.stringTip.size()), kWidestTip);
        lbTip->box().setWidth(width);
        textBG->setWidth(width + kBackground);
        textBGOutline->setWidth(2 * width + kOutline);
    }
    PlaceTipAndArrow(row, {row.textPosXScale, row.textPosYScale * kTipHigher},
                     {row.arrowPosXScale, row.arrowPosYScale});
    if (const std::optional<Rect> hole = HoleOf(target)) {
        const Vector2 panel = PanelSize();
        FrameHole(*hole, {kWider * panel.x, panel.x / 2, panel.x}, panel.y);
        colliderUGUI->setLocalScale(OverScale(hole->size()) * kBlocker);
    }
}

void TutorialNodeOB::PrepareNext(const TutorialConfig& row) {
    constexpr float kNextZ = -0.02f;
    lbTouchToContinue->object().setActive(false);
    if (row.isShowNext != 1) return;
    const auto way = [&](char less, char more) {
        const auto has = [&](char side) { return row.sideBtnNext.find(side) != std::string::npos; };
        // The first side wins if both are named, and neither means the middle.
        return has(less) ? -1.0f : has(more) ? 1.0f : 0.0f;
    };
    // Half the screen less half the button, so the button ends at the screen's edge. At 1920 x
    // 1080 a button of 200 x 80 with "BR" is centred at (1820, 40).
    const Vector2 screen = input().screenSize(), reach = (screen - btnNext->size()) / 2;
    const Vector2 posShowBtnNext =
        canvases().fromScreen(screen / 2 + Vector2{way('L', 'R') * reach.x, way('B', 'T') * reach.y});
    SceneObject& marker = btnNext->object();
    marker.setPosition({posShowBtnNext.x, posShowBtnNext.y, 0});
    // Only after the world position, which would overwrite the local depth.
    marker.setLocalPosition(marker.localPosition().withZ(kNextZ));
    lbTouchToContinue->object().setPosition(marker.position());
    if (User().tutorialStep != 1) start(AutoHideFinger());
}

/// It is only hidden, for the overlay may be used again.
Routine TutorialNodeOB::AutoHideFinger() {
    constexpr float kSeconds = 4;
    co_await realSeconds(kSeconds);
    spImange->object().setActive(false);
}

void TutorialNodeOB::ShrinkTip() {
    constexpr float kSmaller = 0.8f;
    // Sets the scale rather than multiplying it, so repeated calls do not shrink the tip further.
    if (isManualScale) lbTip->object().setLocalScale(Vector3::one() * kSmaller);
}

// --- Every frame ------------------------------------------------------------------------------------------

void TutorialNodeOB::frame() {
    if (!tuto) return tutotrigged ? Follow(tutotrigged->object()) : object().setActive(false);
    Follow(tuto->object());
    WaitForNarrator();
    // The update may end the node and destroy this overlay with it. The handle on the stack can
    // still be asked then, while members may be read only if it holds.
    const Handle<TutorialNodeOB> self = this;
    if (tuto) tuto->UpdateByTutorial();
    if (self && tuto && forceStopAfterSecond) EndInTime();
}

void TutorialNodeOB::Follow(const SceneObject& target) {
    object().setLocalScale(QSystem::instance()->state.isGamePaused ? Vector3() : Vector3::one());
    object().setPosition(target.position().withZ(posZ));
    colliderUGUI->setLocalPosition({});
}

void TutorialNodeOB::WaitForNarrator() {
    const bool waits = tuto->myconfig->isWaitSignalNPC == 1;
    const bool isHeld = waits && !QTutorialManager::stepNPCCanShow().contains(tuto->myconfig->idControl);
    // Goes on only when the overlay's state is wrong: shown though held, or hidden though
    // released. A released one stays hidden while its control is inactive, and is tried again in
    // the next frame.
    if (isHeld != allGo->object().isActiveSelf() || (!isHeld && !tuto->object().isActive())) return;
    allGo->object().setActive(!isHeld);
    allCollider->setActive(!isHeld);
    if (waits && !isHeld) tuto->ShowMe();
}

void TutorialNodeOB::EndInTime() {
    constexpr float kFadeSeconds = 1;
    // The exchange starts the fade just once. With 5 seconds from time 20, it begins after 24 and
    // the node ends after 25.
    if (clock().time() > timeStop - kFadeSeconds && !std::exchange(playHideEffect, true))
        tweenAlpha(allGo, 0, kFadeSeconds).from(1.0f);
    if (clock().time() <= timeStop) return;
    // Cleared before NextClick, so that an overlay that outlives the call is not ended again in
    // the next frame, and nothing is written here after it may be gone.
    forceStopAfterSecond = false;
    NextClick();
}

void TutorialNodeOB::NextClick() {
    if (tuto) return tuto->EndShow();
    TutorialNode::AdvanceFirstTable();
    destroy(Handle<SceneObject>(object()));
}

void TutorialNodeOB::OnClick() {
    const Handle<SceneObject> touched = canvases().touchedWidget;
    const bool isPanel = touched && touched->component<TutorialDimmingPanel>();
    // A dark panel ends the step only while the label that invites the touch is visible; before
    // that, the touch has no effect here.
    if (isPanel && lbTouchToContinue->object().isActive() && tuto) tuto->EndShow();
}

DESCRIBE(TutorialNodeOB, Component) {
    // The node and the trigger are not listed, as they depend on who shows the overlay and not on
    // the template.
    FIELDS(lbTip, lbTouchToContinue, textBG, textBGOutline, goDialog, goTouch, spImange, goImange,
           spOutlineCircle, spOutlineRect, spOverTop, spOverBot, spOverLef, spOverRig, allGo, allCollider,
           colliderUGUI, btnNext, over, isManualScale);
    OPERATIONS(NextClick, OnSkipTutorial);
}
DESCRIBE(TutorialDimmingPanel, Component) {
    OPERATIONS(OnClick);
}

}  // namespace QProject
