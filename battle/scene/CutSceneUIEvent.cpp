/*
 * Draws the layer over a cut-scene and turns a press into its end. Parts are hidden in two ways,
 * by switching them off or by scaling them to zero. A fade runs there and back: OpenTransparent
 * starts a tween whose end calls TransparentDone, which first starts the way back and then, at the
 * second end, hides the layer.
 */
#include "battle/scene/CutSceneUIEvent.h"

#include "battle/hud/Shown.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/TextTyper.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void CutSceneUIEvent::Init() {
    SetShown(txtSkip, QSystem::instance()->missiontype() != MissionType::RaidBoss);
    if (Transparent) Transparent->setLocalScale({});
}

void CutSceneUIEvent::SetCutSceneDes(std::string text) {
    constexpr float kCharactersPerSecond = 20;
    Discription->setText(text);
    Discription->object().getOrAdd<TextTyper>()->StartTyper(text, kCharactersPerSecond);
}

void CutSceneUIEvent::SkipCutScene() {
    CutSceneManager::CutSceneDone();
}

void CutSceneUIEvent::frame() {
    const bool isHalted = QSystem::instance()->gameCurState() == GameState::GAME_STATE_IGM;
    const Handle<CanvasGroup> screen = object().getOrAdd<CanvasGroup>();
    screen->alpha = isHalted ? 0 : 1;  // the menu of the pause lies below
    screen->blocksTouches = !isHalted;
    // A press counts neither during a pause nor while touches are blocked, and the input is then
    // left as it is for others.
    if (isHalted || canvases().areTouchesBlocked() || !input().anythingWentDown()) return;
    SkipCutScene();
    input().clear();  // or the same press would fire
}

void CutSceneUIEvent::ShowBlackBorder() {
    object().setActive(true);
    Black->setLocalScale(Vector3::one());
    SetShown(Discription, false);
}

void CutSceneUIEvent::HideCutSceneUI() {
    object().setActive(false);
    SetShown(Transparent, false);
    SetShown(Discription, false);
    SetShown(txtSkip, false);
    Black->setLocalScale({});
    Skipbtn->setLocalScale({});
}

void CutSceneUIEvent::StartTransparent() {
    if (CutSceneManager::isPlayingCutScene()) OpenTransparent(0, 1, true);
}

// With 0 and 1, forward starts at alpha 0 and goes to 1, and backward starts at 1 and goes to 0.
// The start is set at once, so an old alpha doesn't show.
void CutSceneUIEvent::OpenTransparent(float from, float to, bool forward) {
    if (!Transparent) return;
    Transparent->setActive(true);
    Transparent->setLocalScale(Vector3::one());
    const Handle<CanvasGroup> layer = Transparent->getOrAdd<CanvasGroup>();
    layer->alpha = forward ? from : to;
    isforward = forward;
    // An earlier fade may still be running, and two tweens must not write the same alpha.
    tweenalpha.stop();
    tweenalpha = tweenAlpha(layer, forward ? to : from, 1).onComplete([this] { TransparentDone(); });
}

void CutSceneUIEvent::TransparentDone() {
    // isforward tells which half has ended. The way back runs from 1 to 0, whatever range the
    // first half had.
    if (isforward) return OpenTransparent(0, 1, false);
    Transparent->setLocalScale({});
    tweenalpha.stop();
}

DESCRIBE(CutSceneUIEvent, Component) {
    FIELDS(Black, Skipbtn, Transparent, Discription, txtSkip);
    OPERATIONS(Init, SetCutSceneDes, SkipCutScene, ShowBlackBorder, HideCutSceneUI, StartTransparent,
               TransparentDone);
}

}  // namespace QProject
