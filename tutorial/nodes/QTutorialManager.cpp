/*
 * Answers where the player stands in the tutorials and carries out what the nodes share: making
 * and freeing overlays, and slowing the zombies. The state lives in the session, so these
 * functions need no manager object. PauseAllRovivu and ResumeAllRovivu belong together, as the
 * slow-motion flag they set also decides whether the camera stops.
 */
#include "tutorial/QTutorialManager.h"

#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "tutorial/nodes/TutorialNode.h"
#include "tutorial/nodes/TutorialNodeOB.h"
#include "tutorial/nodes/TutorialNodeTrigger.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

QTutorialManager::State& QTutorialManager::Running() {
    return sessionState<State>();
}

QTutorialManager::TutorialType QTutorialManager::GetTutorialType() {
    return QSystem::IsFirebaseABTesting_NewTutorial() ? TutorialType::FirstGameNew
                                                      : TutorialType::FirstGameOld;
}

bool QTutorialManager::IsFirstTableOver() {
    return User().tutorialStep >= Tables().configTutorial()->GetEndTuto();
}

bool QTutorialManager::IsStopCameraInTutorial() {
    const bool isNew = GetTutorialType() == TutorialType::FirstGameNew;
    // The first half holds only in the new tutorial, during slow motion and while moveAtStep1 is
    // unset; a trigger that is showing stops the camera regardless of all that.
    return (isTutorialPlay() && isNew && isSlowMotion() && !moveAtStep1()) || TutorialNodeTrigger::isShow();
}

bool QTutorialManager::IsShowTutorialNode() {
    const Handle<TutorialNode> node = nodes().get(User().tutorialStep);
    return node && node->isShowDone;
}

/// The pool belongs to the battle; elsewhere overlays are made and destroyed.
Handle<TutorialNodeOB> QTutorialManager::CreateTutorialNodeOB() {
    // The new look is for the first table alone: once that is over, players of the new tutorial
    // get the older overlay, too.
    const bool isNew = GetTutorialType() == TutorialType::FirstGameNew && !IsFirstTableOver();
    const auto tutorialNodePrefab = load<SceneObject>(isNew ? "Prefab/UI/Tutorial/TutorialNodeOBNew"
                                                            : "Prefab/UI/Tutorial/TutorialNodeOB");
    if (!tutorialNodePrefab) return nullptr;
    const Handle<Pool> spawnPool = Pool::named("TrailEffect");
    Running().overlay = spawnPool ? spawnPool->take(tutorialNodePrefab) : world().copy(tutorialNodePrefab);
    return goCurNode()->component<TutorialNodeOB>();
}

void QTutorialManager::FreeTutorialNodeOB(const Handle<TutorialNodeOB>& overlay) {
    if (!overlay) return;
    const Handle<SceneObject> copy = overlay->object();
    const Handle<Pool> spawnPool = Pool::named("TrailEffect");
    // The pool takes back only what it has handed out. A copy made while there was no pool is
    // destroyed, even if a pool exists by now.
    spawnPool && spawnPool->isOut(copy) ? void(spawnPool->giveBack(copy)) : destroy(copy);
}

void QTutorialManager::PauseAllRovivu(float rate) {
    // The flag is set even without a pool, so IsStopCameraInTutorial() doesn't depend on there
    // being zombies.
    isSlowMotion() = true;
    if (const auto pool = QSystem::instance()->RovivuPool()) {
        for (const Handle<RovivuBase>& zombie : pool->GetRovivus()) zombie->SetSlowMotion(rate);
    }
}

void QTutorialManager::ResumeAllRovivu() {
    isSlowMotion() = false;
    if (const auto pool = QSystem::instance()->RovivuPool()) {
        for (const Handle<RovivuBase>& zombie : pool->GetRovivus()) zombie->ResumeSlowMotion();
    }
}

}  // namespace QProject
