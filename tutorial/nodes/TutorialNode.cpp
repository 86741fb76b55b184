/*
 * Leads the player through tables of steps, one node for each button. A node looks up its row by
 * idControl and registers under that row's step. ShowMe() puts an overlay on the button, presses
 * or drags raise useCount, and UpdateByTutorial() calls EndShow() when the row's count is reached,
 * which moves the step on and destroys the node. Subclasses replace Table() to run the same course
 * on the second and the sniper's table. A Course refers to the player's own step counter and the
 * playing flag, so Advance() changes them directly.
 */
#include "tutorial/nodes/TutorialNode.h"

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchArea.h"
#include "flow/map/ControlMapHelper.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/nodes/TutorialNodeOB.h"

namespace QProject {

namespace {

/// How far tip and arrow stand from the target.
struct Distances {
    Vector2 tip = {1.5f, 2};
    float arrow = 2;
};

/// Steps 8 and 9 are about the fight.
bool IsFightStep(int step) {
    return step == 8 || step == 9;
}

// Starts from the usual distances and changes only what the step needs: step 12 gets the tip {1.2,
// 2.4} and keeps the arrow at 2, while step 8 keeps the tip and gets the arrow 1.4.
Distances DistancesOfStep(int step, Distances usual = {}) {
    constexpr int kShopStep = 12;
    if (step == kShopStep) usual.tip = {1.2f, 2.4f};
    if (IsFightStep(step)) usual.arrow = 1.4f;
    return usual;
}

Distances DistancesOfControl(int control, Distances usual) {
    // 0: as usual.
    constexpr struct {
        int control;
        float tipX, tipY, arrow;
    } kOwn[] = {{202, 0, 5.5f, 10}, {203, 0, 0, 11.5f}, {204, 0, 0, 7}, {205, 2, 0, 7}, {208, 0, 5.5f, 3.5f}};
    for (const auto& own : kOwn) {
        // A control listed here replaces the arrow distance in any case, but the tip only where
        // its number is above 0. Control 205 sets the tip's x to 2, keeps the usual y and puts the
        // arrow at 7.
        if (own.control == control)
            return {{own.tipX > 0 ? own.tipX : usual.tip.x, own.tipY > 0 ? own.tipY : usual.tip.y},
                    own.arrow};
    }
    return usual;
}

}  // namespace

// --- Registration -----------------------------------------------------------------------------------------

TutorialNode::Course TutorialNode::Table() const {
    return {Tables().configTutorial(), User().tutorialStep, QTutorialManager::nodes(),
            QTutorialManager::isTutorialPlay()};
}

void TutorialNode::started() {
    // Baseline nodes stay unregistered in the new tutorial, so they don't compete with its nodes
    // for a step.
    if (!QSystem::instance() || (isBaseline && QSystem::IsFirebaseABTesting_NewTutorial())) return;
    if (!QTutorialManager::IsFirstTableOver()) InitNode();
}

void TutorialNode::InitNode() {
    const Course course = Table();
    // The id is narrowed to eight bits, so ids have to stay within 0 to 255. Without a row
    // myconfig stays empty, the node isn't registered, and ShowMe() and EndShow() return at once.
    myconfig = course.rows->GetConfigByIdControl(std::uint8_t(idControl));
    if (myconfig) course.nodes.set(myconfig->step, this);
}

// --- Counting ---------------------------------------------------------------------------------------------

bool TutorialNode::IsStepReached() const {
    return !myconfig || Table().step >= myconfig->step;
}

void TutorialNode::OnClick() {
    // The drag control is left out because OnDrag() counts its movement; a click on it would
    // otherwise pass for a drag.
    if (isShowing && IsStepReached() && idControl != Table().dragControl) useCount += 1;
}

void TutorialNode::OnPress() {
    // Zero means not pressed yet, so the time of the first press since Present() is kept and later
    // presses don't overwrite it.
    if (isShowing && IsStepReached() && idControl != Table().dragControl && useInSecond == 0)
        useInSecond = QUtil::GetNumberOfMiliSecondsFromMilestone();
}

void TutorialNode::OnDrag(Vector2 delta) {
    if (isShowing && IsStepReached() && idControl == Table().dragControl && delta != Vector2()) useCount += 1;
}

// --- Showing ----------------------------------------------------------------------------------------------

void TutorialNode::ShowMe() {
    constexpr int kAttributedStep = 4;
    if (!myconfig) return;
    // Reported before the delay, so the start is the moment the step came up, not the moment its
    // overlay appeared.
    ReportStart(kAttributedStep);
    if (Delays()) return;
    // A fight step that comes up after the battle is won can't be carried out any more, so it is
    // ended without an overlay.
    const bool isTooLate = IsFightStep(myconfig->step) && QSystem::instance()->state.isWin;
    if (QTutorialManager::isTutorialPlay() && isTooLate) return EndShow();
    Present("tutorialNodeOB ");
}

void TutorialNode::ReportStart(int attributedStep) {
    // The flag is touched only while the tutorial plays. A show outside it leaves the flag unset,
    // and the start can still be reported later.
    if (!QTutorialManager::isTutorialPlay() || std::exchange(isSendStartTracking, true)) return;
    TrackingManager::StartTutorial(myconfig->step);
    if (myconfig->step == attributedStep) AppsflyerEventTracking::TrackEventStartTutorial(1);
}

/// Only the first show of a run waits.
bool TutorialNode::Delays() {
    isShowing = true;
    // The delay is cleared in the row itself, which lets the second call through: with a delay of
    // 2, the first ShowMe() starts the wait and returns, and the one 2 seconds later reads 0 and
    // goes on to present.
    const float delay = std::exchange(myconfig->delay, 0);
    // The routine runs on the game system, so it can outlast this node; that is why ShowMeDelay()
    // checks its handle after the wait.
    if (delay > 0) QSystem::instance()->start(ShowMeDelay(this, delay));
    return delay > 0;
}

Routine TutorialNode::ShowMeDelay(Handle<TutorialNode> node, float delay) {
    co_await seconds(delay);
    if (node) node->ShowMe();
}

void TutorialNode::Present(std::string_view name) {
    constexpr float kSlow = 0.01f;
    constexpr int kUntilTouch = 3;  // seconds
    if (!tutorialNodeUI) tutorialNodeUI = QTutorialManager::CreateTutorialNodeOB();
    if (!tutorialNodeUI) return;
    tutorialNodeUI->PlaceAt(object(), format("{0}{1}", name, idControl));
    tutorialNodeUI->tuto = this;
    // Uses from before the overlay appeared don't count towards the row's number.
    useCount = 0;
    useInSecond = 0;
    LayOut();
    if (myconfig->isPause == 1) QTutorialManager::PauseAllRovivu(kSlow);
    tutorialNodeUI->PrepareNext(*myconfig);
    // Shown at second 100, this becomes 103, and UpdateByTutorial() brings up the line about
    // touching once the clock has passed it.
    timeTouchCont = QUtil::GetNumberOfSecondsFromMilestone() + kUntilTouch;
    SetIsTutorialPlay(true);
    PlayerAutoPlay::CheckNewAction();
}

void TutorialNode::LayOut() {
    constexpr int kStartControl = 209, kBesideControl = 205, kBelowControl = 202;
    constexpr Vector2 kInDialog = {492, 73}, kAlone = {472, 90};
    constexpr int kDialogFont = 23, kFont = 35;
    constexpr float kSecondTipY = 2.5f;
    constexpr Vector3 kBeside = {435, 0, 0}, kBelow = {0, -170, 0};
    TutorialNodeOB& overlay = *tutorialNodeUI;
    const bool hasDialog = QTutorialManager::isTutorialPlay2() && idControl != kStartControl;
    overlay.goDialog->setActive(hasDialog);
    overlay.lbTip->setFontSize(hasDialog ? kDialogFont : kFont);
    overlay.lbTip->box().setSize(hasDialog ? kInDialog : kAlone);
    overlay.ShowTexts(*myconfig);
    overlay.spImange->fitToPicture();

    Distances far;
    if (QTutorialManager::isTutorialPlay2()) far.tip.y = kSecondTipY;
    // The more special rule comes last: the table's tip height, then the step, then the control.
    // In the second table control 205 thus gets the tip {2, 2.5} and the arrow 7, unless the step
    // is 12.
    far = DistancesOfControl(idControl, DistancesOfStep(myconfig->step, far));
    overlay.PlaceTipAndArrow(*myconfig, far.tip, {far.arrow, far.arrow});
    if (const std::optional<Rect> hole = TutorialNodeOB::HoleOf(object())) {
        const Vector2 panel = TutorialNodeOB::PanelSize();
        overlay.FrameHole(*hole, {panel.x, panel.x / 2, panel.x}, panel.y);
        overlay.PlayOver(TutorialNodeOB::OverScale(hole->size()));
        overlay.colliderUGUI->setLocalScale(TutorialNodeOB::OverScale(hole->size()));
    }
    overlay.ShrinkTip();
    // This has to follow PlaceTipAndArrow() and ShrinkTip(), since it overrides where the tip
    // stands for these two controls.
    if (overlay.isManualScale && (idControl == kBesideControl || idControl == kBelowControl))
        overlay.lbTip->object().setLocalPosition(idControl == kBesideControl ? kBeside : kBelow);
}

void TutorialNode::UpdateByTutorial() {
    // A row with useCount 0 isn't ended by uses here. isEnd keeps a further call from ending the
    // step twice, which would move the table on by two. The node must have its row before this is
    // called.
    if (myconfig->useCount != 0 && useCount >= myconfig->useCount && !isEnd) {
        isEnd = true;
        EndShow();
    } else if (myconfig->isShowNext == 1 && timeTouchCont < QUtil::GetNumberOfSecondsFromMilestone()) {
        tutorialNodeUI->lbTouchToContinue->object().setActive(true);
    }
}

// --- Its end ----------------------------------------------------------------------------------------------

/// After the first phase the rest of a table is passed over.
bool TutorialNode::Advance(const Course& course) {
    course.step += 1;
    // If the first phase ends at 7 and the table at 12, finishing step 7 gives 8, which is turned
    // into 12, so the table is over. Finishing step 3 simply gives 4.
    if (course.step == course.rows->GetEndTutoPhaseONE() + 1) course.step = course.rows->GetEndTuto();
    const bool isOver = course.step >= course.rows->GetEndTuto();
    if (isOver) course.plays = false;
    return isOver;
}

void TutorialNode::AdvanceFirstTable() {
    // Names the first table outright instead of asking Table(), so it moves tutorialStep whatever
    // table a subclass uses.
    if (Advance({Tables().configTutorial(), User().tutorialStep, QTutorialManager::nodes(),
                 QTutorialManager::isTutorialPlay()}))
        ControlMapHelper::ZoomAfterTutorial();
}

void TutorialNode::FinishStep() {
    if (QSystem::IsFirebaseABTesting_NewTutorial()) {
        TrackingManager::EndTutorialNew(myconfig->step, myconfig->des);
    } else {
        TrackingManager::EndTutorial(QSystem::instance()->features.tutorialStepTracking, "");
    }
    AdvanceFirstTable();
}

void TutorialNode::EndShow() {
    if (!myconfig) return;
    // Comes first because it still needs the row, and because subclasses replace it to move their
    // own table on.
    FinishStep();
    isShowing = false;
    if (myconfig->isPause == 1) QTutorialManager::ResumeAllRovivu();
    // The member is emptied as the overlay is given back, so the node doesn't hold on to one that
    // the pool may hand out again.
    QTutorialManager::FreeTutorialNodeOB(std::exchange(tutorialNodeUI, nullptr));
    // Only the component goes; the button it sat on stays in use.
    destroy(Handle<Component>(this));
}

void TutorialNode::OnSkipTutorial() {
    // Scaled to zero, the aim control can't be seen although its object stays active; other
    // controls return to full size.
    object().setLocalScale(idControl == kAimControl ? Vector3() : Vector3::one());
    stopRoutines();
}

// --- The second table -------------------------------------------------------------------------------------

TutorialNode::Course TutorialNode2::Table() const {
    return {Tables().configTutorial2(), User().tutorialStep2, QTutorialManager::nodes2(),
            QTutorialManager::isTutorialPlay2()};
}

void TutorialNode2::started() {
    // Once the table is over the node doesn't register, but its button still has to lose its touch
    // area if it is marked for that.
    User().tutorialStep2 < Table().rows->GetEndTuto() ? InitNode() : DisableCollider();
}

void TutorialNode2::DisableCollider() {
    if (const auto area = object().component<TouchArea>(); area && DisableColliderWhenDone)
        area->setEnabled(false);
}

void TutorialNode2::UpdateByTutorial() {
    if (QTutorialManager::isActiveTutorial2()) TutorialNode::UpdateByTutorial();
}

void TutorialNode2::FinishStep() {
    constexpr int kFirstRetired = 3, kLastRetired = 4;  // steps that are passed over
    DisableCollider();
    int& step = User().tutorialStep2;
    // Finishing step 2 or 3 sets the counter to 4, and Advance() then makes it 5, or the table's
    // end if the first phase ends at 4. Finishing step 1 gives 2 as usual, and step 4 isn't
    // changed here.
    if (step + 1 >= kFirstRetired && step < kLastRetired) step = kLastRetired;
    Advance(Table());
}

// --- The sniper's table -----------------------------------------------------------------------------------

TutorialNode::Course TutorialNodeSniper::Table() const {
    constexpr int kScopeControl = 211;
    return {Tables().configTutorialSniper(), User().tutorialStep3, QTutorialManager::nodes3(),
            QTutorialManager::isTutorialPlay3(), kScopeControl};
}

void TutorialNodeSniper::started() {
    if (User().tutorialStep3 < Table().rows->GetEndTuto()) InitNode();
}

void TutorialNodeSniper::OnPress() {
    // Adds the presses the base class leaves out: those on the scope, which is the drag control
    // here, and those made before the node shows. Present() sets the latter back to 0. The base
    // call then notes the time of the press.
    if (IsStepReached() && (!isShowing || idControl == Table().dragControl)) useCount += 1;
    TutorialNode::OnPress();
}

void TutorialNodeSniper::ShowMe() {
    if (!myconfig) return;
    // Delays() sets isShowing, so the second call after a wait doesn't report the start again.
    if (!isShowing) TrackingManager::StartTutorial(myconfig->step);
    if (!Delays()) Present("tutorialNodeOB ");
}

void TutorialNodeSniper::LayOut() {
    constexpr float kWider = 1.25f, kLeftLess = 160, kRightLess = 800, kTopHigher = 100;
    constexpr float kScopeNarrower = 4.5f, kScopeHigher = 2.6f, kScopeUp = 130;
    TutorialNodeOB& overlay = *tutorialNodeUI;
    overlay.goDialog->setActive(false);
    overlay.ShowTexts(*myconfig);
    overlay.spImange->fitToPicture();
    const Distances far = DistancesOfStep(myconfig->step);
    overlay.PlaceTipAndArrow(*myconfig, far.tip, {far.arrow, far.arrow});
    // Without a touch area only the texts, the tip and the arrow are laid out.
    if (!object().component<TouchArea>()) return;

    const Rect hole = *TutorialNodeOB::HoleOf(object());
    const float width = kWider * input().screenSize().x, height = input().screenSize().y;
    overlay.FrameHole(hole, {width, width / 2, width}, height);
    // These replace scales that FrameHole() has set, so they must come after it. On a screen 1000
    // wide the width is 1250, which makes the left panel 625 - 160 = 465 and the right one 1250 -
    // 800 = 450.
    overlay.spOverLef->setLocalScale({width / 2 - kLeftLess, height, 1});
    overlay.spOverRig->setLocalScale({width - kRightLess, height, 1});
    overlay.spOverTop->setLocalPosition(overlay.spOverTop->localPosition() + Vector3{0, kTopHigher, 0});
    const Vector3 scale = TutorialNodeOB::OverScale(hole.size());
    const bool isScope = idControl == Table().dragControl;
    // The scope's light is made narrower and taller than its hole: a scale of {9, 1} becomes {2,
    // 2.6}.
    overlay.PlayOver(isScope ? Vector3{scale.x / kScopeNarrower, scale.y * kScopeHigher, 1} : scale);
    if (isScope) overlay.over->object().setLocalPosition({0, kScopeUp, 0});
}

void TutorialNodeSniper::FinishStep() {
    // Moves only the sniper's counter on; unlike in the first table, no end of the step is
    // reported to tracking here.
    if (Advance(Table())) ControlMapHelper::ZoomAfterTutorial();
}

DESCRIBE(TutorialNode, Component) {
    FIELDS(isBaseline, idControl);
    OPERATIONS(OnClick, OnPress, OnRelease, OnDrag);
}
DESCRIBE(TutorialNode2, TutorialNode) {
    FIELDS(DisableColliderWhenDone);
}
DESCRIBE(TutorialNodeSniper, TutorialNode) {}

}  // namespace QProject
