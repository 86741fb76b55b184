/*
 * Declares the cut-scene that steps through a scenario with the player's camera. Its methods share
 * the current scenario and step, the camera with its saved poses, and handles to the movement in
 * progress. Init has to run before StartCutScene, which fills in the camera and the poses that
 * Undo needs.
 */
#pragma once

#include "battle/scene/cutscenes/ICutScene.h"
#include "engine/routine/Routine.h"

namespace engine {
class TweenComponent;
}  // namespace engine

namespace QProject {

class CutSceneAction;
class CutSceneElemBase;
class CutSceneElemRoute;
class CutSceneElemRouteAnim;
class CutSceneElemSimple;
class CutSceneItem;
class CutSceneObjAction;
class CutSceneSound;
class MovingOnQRoute;
class QRoute;
class RovivuCutscene;

/// Plays one of the manager's scenarios step by step with the player's own camera.
class CutSceneV1 : public ICutScene {
public:
    // Taken from the manager.
    List<Handle<QRoute>> Path;
    List<Handle<CutSceneAction>> RovivuActions;
    List<Handle<CutSceneItem>> Scenarios;
    List<Handle<CutSceneObjAction>> ObjectAction;
    List<Handle<CutSceneSound>> Sounds;

    // Made hidden by Init; Undo hands them over to be destroyed.
    List<Handle<RovivuCutscene>> RovivuInCutscene;
    // Indices into Scenarios and into the steps of that scenario, both from 0.
    int CurrentScenario = 0, CurrentElemt = 0;

    bool Init(CutSceneManager& manager) override;
    void StartCutScene() override;
    void PlayCutScene(int scenario, int element);
    void NextCutSceneElemt();

private:
    void Undo() override;
    void PutPlayerBack();
    void PlayCutSceneSimple(const CutSceneElemSimple& step);
    void PlayCutSceneRoute(const CutSceneElemRoute& step);
    void PlayCutSceneRouteAnim(const CutSceneElemRouteAnim& step);
    void FinishedMove();
    void FinishedRot();
    void EndStepWhenStill();
    void MovingOnQRouteFinished() { NextCutSceneElemt(); }
    Routine NextCutSceneElemtDelay(float time);
    Routine PlaySoundWithDelay(float delay, int soundId);
    Routine DismissActors(List<Handle<RovivuCutscene>> actors);

    Handle<SceneObject> camera;
    Vector3 camorgpos;  ///< as they stood before, each in its parent
    Quaternion camorgrot, handorgrot;
    // Kept so that Undo can disable a movement that is still under way.
    Handle<TweenComponent> tweenpos, tweenrot;
    Handle<MovingOnQRoute> moveonroute;
    // Which halves of a simple step are still running; the step is over when both are false.
    bool isInMoving = false, isInRotate = false;
};

}  // namespace QProject
