/*
 * Maps kinds of things to short texts and pages through them while the battle is halted. Init()
 * collects the texts, raises the session's isShow flag, slows the zombies, sets the time scale to
 * 0 and hands over to the virtual Begin(). Clicks then lead from text to text up to
 * CompleteAllStep(), which has to end in TutorialDone(), since that alone undoes the halt. The
 * variant with the camera shows its first text after the flight there and calls TutorialDone()
 * after the flight back. Its tweens run in real time because the time scale is 0 meanwhile.
 */
#include "tutorial/nodes/SimpleTutorial.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "tutorial/QTutorialManager.h"
#include "ui/widgets/effects/TweenTextMatrix.h"

namespace QProject {

bool& SimpleTutorialNode::isShow() {
    return sessionState<Shown>().isShow;
}

std::string SimpleTutorialNode::TextOf(SimpleTutorial kind) {
    // By kind; the bat has none.
    constexpr int dicTutorialText[] = {8309,  8310,  8311, 8312, 8308, 9000,  9001,  9002,
                                       9003,  10410, 9004, 9005, 0,    10412, 10414, 10415,
                                       10416, 9007,  9008, 9009, 9010, 10570};
    // The table is indexed by the enum's value, so both must keep the same order and length.
    // BatIntroduce is 12 and finds the 0, which gives an empty string.
    const int text = dicTutorialText[int(kind)];
    return text == 0 ? "" : QUtil::GetString(text);
}

// --- Paging -----------------------------------------------------------------------------------------------

void SimpleTutorialNodeOBUI::Init(const Handle<BoxCollider>& target, const List<SimpleTutorial>& kinds) {
    constexpr float kAlmostStill = 0.0001f;
    texts.clear();
    for (const SimpleTutorial kind : kinds) {
        if (std::string text = SimpleTutorialNode::TextOf(kind); !text.empty()) texts.add(std::move(text));
    }
    // Leaving here, before anything is halted, matters: with no text to click through, nothing
    // would call TutorialDone().
    if (texts.empty()) return;
    targetCollider = target;
    curTextIndex = 0;
    completeText = false;
    object().setActive(true);
    tweenText->OnComplete = [this] { completeText = true; };
    SimpleTutorialNode::isShow() = true;
    QTutorialManager::PauseAllRovivu(kAlmostStill);
    TimeScaleManager::SetTimeScale(0);
    object().setLocalPosition({});
    // Hidden first, as the flight of the camera comes before the first text; the plain overlay
    // shows them again at once in Begin().
    ShowParts(false);
    Begin();
}

void SimpleTutorialNodeOBUI::Begin() {
    ShowParts(true);
    object().setPosition(targetCollider->object().position());
    ShowNext();
}

void SimpleTutorialNodeOBUI::ShowParts(bool isShown) {
    for (const Handle<SceneObject>& part :
         {Handle<SceneObject>(lbText->object()), arrow, cover, covercollider})
        part->setActive(isShown);
}

void SimpleTutorialNodeOBUI::ShowNext() {
    completeText = false;
    lbText->setText(texts[curTextIndex]);
    tweenText->PlayEffText(true);
}

void SimpleTutorialNodeOBUI::OnClick() {
    // A click during the effect finishes the text and leaves the page as it is. With two texts, a
    // click on the completed first moves the index to 1 and shows the second; the next one makes
    // it 2, the size of the list, and ends.
    if (!completeText) return tweenText->CompleteEff();
    if (++curTextIndex < texts.size()) return ShowNext();
    ShowParts(false);
    CompleteAllStep();
}

void SimpleTutorialNodeOBUI::TutorialDone() {
    SimpleTutorialNode::isShow() = false;
    QTutorialManager::ResumeAllRovivu();
    // The battle may run at a speed other than 1, so its own scale is put back.
    TimeScaleManager::SetTimeScale(QSystem::instance()->state.battleTimeScale);
    object().setActive(false);
}

// --- The camera's flight ----------------------------------------------------------------------------------

namespace {
constexpr float kFlightSeconds = 0.5f;
}

Vector3 SimpleTutorialNodeOB::TargetPoint() const {
    return targetCollider->object().position() + targetCollider->center();
}

void SimpleTutorialNodeOB::Begin() {
    constexpr float kNearer = 1, kFarthest = 6;
    followTarget = false;
    cameraMain = mainCamera()->object();
    localCamPosition = cameraMain->localPosition();
    camrotate = cameraMain->eulerAngles();
    const Vector3 away = cameraMain->position() - TargetPoint();
    // Stops one unit nearer to the target than the camera is now, but at most 6 from it: from 5
    // away it goes to 4, from 10 to 6, and from 0.5 onto the target itself.
    const float distance = std::clamp(away.length() - kNearer, 0.0f, kFarthest);
    tweenRotate = tweenLookAt(cameraMain, TargetPoint(), kFlightSeconds).realTime();
    tweenPos = tweenPosition(cameraMain, TargetPoint() + away.normalized() * distance, kFlightSeconds)
                   .realTime()
                   .endsWith(this)
                   .onComplete([this] { TweenDone(); });
}

void SimpleTutorialNodeOB::TweenDone() {
    followTarget = true;
    ShowParts(true);
    ShowNext();
}

void SimpleTutorialNodeOB::step() {
    // Keeps the thing in view between the two flights. During them followTarget is false, or this
    // would fight the rotation tween.
    if (followTarget && cameraMain && targetCollider) cameraMain->lookAt(TargetPoint());
}

void SimpleTutorialNodeOB::CompleteAllStep() {
    followTarget = false;
    tweenRotate = tweenRotation(cameraMain, camrotate, kFlightSeconds).realTime();
    tweenPos = tweenLocalPosition(cameraMain, localCamPosition, kFlightSeconds).realTime().endsWith(this);
    tweenPos.onComplete([this] {
        // The two tweens may not end in the same frame, so the rotation is brought to its end
        // before the battle goes on.
        tweenRotate.finish();
        TutorialDone();
        cameraMain->setLocalPosition(localCamPosition);
    });
}

DESCRIBE_ENUM(SimpleTutorial, IncendiaryBullet, CryoBullet, CorrosiveBullet, ElectricBullet, ArmorIntrodure,
              BarrelIntroduce, NitrotankIntroduce, VenomIntroduce, DogIntroduce, RovivuHazmat,
              PoliceIntroduce, PylonIntroduce, BatIntroduce, ParasiteIntroduce, EggIntroduce, SpiderIntroduce,
              AthleteIntroduce, BoomberIntroduce, FrogIntroduce, NurseIntroduce, PatientIntroduce,
              GameSpeedBtn);
DESCRIBE(SimpleTutorialNode, Component) {
    FIELDS(_uiNode, _tutorial, _boxCollider, _timeCheckObjectOnCamera);
}
DESCRIBE(SimpleTutorialNodeOBUI, Component) {
    FIELDS(lbText, tweenText, arrow, cover, covercollider);
    OPERATIONS(OnClick);
}
DESCRIBE(SimpleTutorialNodeOB, SimpleTutorialNodeOBUI) {}

}  // namespace QProject
