/*
 * Plays a scenario by moving the player's own camera. Init prepares routes and actors;
 * StartCutScene saves the poses of camera and hand, sets actors, props and sounds going and picks
 * a scenario. From then on a finished tween, a finished ride or a delay leads to
 * NextCutSceneElemt, until the steps run out. Undo stops what still runs and restores the player
 * from the saved poses.
 */
#include "battle/scene/cutscenes/CutSceneV1.h"

#include <utility>

#include "battle/hud/Shown.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/cutscenes/CutSceneAction.h"
#include "battle/scene/cutscenes/CutSceneItem.h"
#include "battle/scene/cutscenes/CutSceneObjAction.h"
#include "battle/scene/routes/MovingOnQRoute.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/AnimationClip.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

// Works in the camera's local space, so callers convert world positions and rotations first. The
// tween is returned so that the caller can listen for its end and Undo can disable it.
Handle<TweenComponent> TweenCamera(SceneObject& camera, TweenedProperty property, const Vector3& from,
                                   const Vector3& to, float delay, float duration) {
    const Handle<TweenComponent> tween = tweenComponent(camera, property);
    tween->from = {from.x, from.y, from.z, 0};
    tween->to = {to.x, to.y, to.z, 0};
    tween->isScaled = true;
    tween->style = TweenStyle::Once;
    tween->delay = delay;
    tween->duration = duration;
    tween->playForward();
    tween->reset();
    return tween;
}

}  // namespace

bool CutSceneV1::Init(CutSceneManager& manager) {
    Path = manager.Path;
    RovivuActions = manager.RovivuActions;
    Scenarios = manager.Scenarios;
    ObjectAction = manager.ObjectAction;
    Sounds = manager.Sounds;
    // The segments are worked out here, before a step rides along its route.
    for (const auto& step : object().componentsBelow<CutSceneElemRoute>()) step->Route->CalculateSegments();
    for (const Handle<QRoute>& route : Path) route->CalculateSegments();
    RovivuInCutscene = RovivuCutscene::Cast(RovivuActions);
    return true;
}

void CutSceneV1::StartCutScene() {
    constexpr float kOutOfSight = 10;
    // Without scenarios nothing is touched and the playing flag stays as it was.
    if (Scenarios.empty()) return;
    CutSceneManager::isPlayingCutScene() = true;
    PlayerController& player = *QSystem::instance()->state.player;
    player.object().setEulerAngles({0, -180, 0});
    camera = &player.mainCamera->object();
    // Saved before the first step moves the camera, since PutPlayerBack relies on these local
    // poses.
    camorgpos = camera->localPosition();
    camorgrot = camera->localRotation();
    handorgrot = player.gun->object().parent()->localRotation();
    // Lowers the gun by 10 so that the camera doesn't show it; PutPlayerBack sets its local
    // position to zero again.
    player.gun->object().move(Vector3::up() * -kOutOfSight);
    SetShown(player.gun->directionLineForCrossbow, false);

    for (const Handle<RovivuCutscene>& actor : RovivuInCutscene) actor->Action();
    for (const Handle<CutSceneObjAction>& prop : ObjectAction) {
        prop->object().setActive(true);
        prop->Action();
    }
    for (const Handle<CutSceneSound>& sound : Sounds) {
        if (sound) start(PlaySoundWithDelay(sound->time, sound->soundid));
    }
    // The draw runs from 0 to one less than the number of scenarios, so it is a valid index.
    PlayCutScene(sharedRandom().below(Scenarios.size()), 0);
}

Routine CutSceneV1::PlaySoundWithDelay(float delay, int soundId) {
    co_await seconds(delay);
    // The cut-scene may have ended during the delay; then the sound is dropped.
    if (CutSceneManager::isPlayingCutScene()) SoundManager::PlayAudio2D(EffectID(soundId));
}

// --- From step to step ------------------------------------------------------------------------------------

void CutSceneV1::PlayCutScene(int scenario, int element) {
    CurrentScenario = scenario;
    CurrentElemt = element;
    const List<Handle<CutSceneElemBase>>& steps = Scenarios[scenario]->Elements;
    const Handle<CutSceneElemBase> step = element < steps.size() ? steps[element] : nullptr;
    // The kinds of step are siblings, so at most one of these casts succeeds.
    if (const auto simple = step.as<CutSceneElemSimple>()) PlayCutSceneSimple(*simple);
    if (const auto ride = step.as<CutSceneElemRoute>()) PlayCutSceneRoute(*ride);
    if (const auto wait = step.as<CutSceneElemRouteAnim>()) PlayCutSceneRouteAnim(*wait);
}

void CutSceneV1::NextCutSceneElemt() {
    // A delay or a tween that ends late must not start another step once the cut-scene is over.
    if (!CutSceneManager::isPlayingCutScene()) return;
    if (CurrentElemt + 1 >= Scenarios[CurrentScenario]->Elements.size())
        return CutSceneManager::CutSceneDone();
    PlayCutScene(CurrentScenario, CurrentElemt + 1);
}

Routine CutSceneV1::NextCutSceneElemtDelay(float time) {
    co_await seconds(time);
    NextCutSceneElemt();
}

// Puts the camera at the start point, then moves and turns it with two separate tweens. Each has
// its own delay and duration, and the step ends when both are through.
void CutSceneV1::PlayCutSceneSimple(const CutSceneElemSimple& step) {
    constexpr float kLeastWay = 0.1f, kLeastTurn = 0.5f;
    const SceneObject &from = *step.From, &to = *step.To, &holder = *camera->parent();
    camera->place(from.position(), from.rotation());
    const float way = distance(from.position(), to.position());
    const float turn = angle(from.rotation(), to.rotation());
    // Both flags are set before either tween starts, so that the first one to finish finds the
    // other still pending. A tiny way or turn, or a speed of 0, gets no tween, which also keeps
    // the divisions below from dividing by zero.
    isInMoving = way > kLeastWay && step.MoveSpeed > 0;
    isInRotate = turn > kLeastTurn && step.RotSpeed > 0;
    if (isInMoving) {
        // The points are in world space but the tween is local, hence the conversion through the
        // parent. A way of 6 at a speed of 2 takes 3 seconds.
        tweenpos = TweenCamera(*camera, TweenedProperty::Position, holder.toLocal(from.position()),
                               holder.toLocal(to.position()), step.MoveDelay, way / step.MoveSpeed);
        tweenpos->finished.add(this, &CutSceneV1::FinishedMove);
    }
    if (isInRotate) {
        const Vector3 first = camera->localEulerAngles();
        // The target rotation as seen from the camera's parent, to match the local angles it
        // starts from.
        const Vector3 last = (holder.rotation().inverse() * to.rotation()).eulerAngles();
        const auto end = [&](float Vector3::*axis) {
            const float forced = step.ForceRotate.*axis;
            // Takes the short way round on each axis: from 350 to 10 degrees the difference is 20,
            // so the tween ends at 370 instead of turning back through 340. A forced angle is used
            // as it is, and 0 means not forced.
            return forced != 0 ? forced : first.*axis + deltaAngle(first.*axis, last.*axis);
        };
        tweenrot = TweenCamera(*camera, TweenedProperty::Rotation, first,
                               {end(&Vector3::x), end(&Vector3::y), end(&Vector3::z)}, step.RotateDelay,
                               turn / step.RotSpeed);
        tweenrot->finished.add(this, &CutSceneV1::FinishedRot);
    }
    // With no tween there is no finished event, so the delay alone has to lead on to the next
    // step.
    if (!isInMoving && !isInRotate) start(NextCutSceneElemtDelay(step.EndSceneDelay));
}

void CutSceneV1::FinishedMove() {
    isInMoving = false;
    EndStepWhenStill();
}

void CutSceneV1::FinishedRot() {
    isInRotate = false;
    EndStepWhenStill();
}

// Called as each tween finishes. With both running, the first call returns here and the second
// goes on. CurrentElemt still points to this step, so the delay read is its own.
void CutSceneV1::EndStepWhenStill() {
    if (isInMoving || isInRotate) return;
    const float delay = Scenarios[CurrentScenario]->Elements[CurrentElemt]->EndSceneDelay;
    if (delay <= 0) return NextCutSceneElemt();
    start(NextCutSceneElemtDelay(delay));
}

// Puts a mover on the camera and lets it ride. The limits follow from the step's speed: a speed of
// 5 gives an acceleration of 10 and a minimum of 1. The next step begins as soon as the ride
// reports its end.
void CutSceneV1::PlayCutSceneRoute(const CutSceneElemRoute& step) {
    moveonroute = camera->add<MovingOnQRoute>();
    moveonroute->Route = step.Route;
    moveonroute->Speed = step.Speed;
    moveonroute->Accelerate = 2 * step.Speed;
    moveonroute->MinSpeed = step.Speed / 5;
    moveonroute->Rotate = step.Rotate;
    moveonroute->AutoBrake = step.AutoBrake;
    moveonroute->OnFinishedQRoute.add(this, &CutSceneV1::MovingOnQRouteFinished);
}

void CutSceneV1::PlayCutSceneRouteAnim(const CutSceneElemRouteAnim& step) {
    // A clip of 2.5 seconds with an end delay of 0.5 leads on after 3 seconds; a step without a
    // clip waits for its delay alone.
    start(NextCutSceneElemtDelay((step.Anim ? step.Anim->length() : 0) + step.EndSceneDelay));
}

// --- Its end ----------------------------------------------------------------------------------------------

void CutSceneV1::Undo() {
    // Must come before DismissActors is started, or that routine would be stopped along with the
    // pending steps and sounds.
    stopRoutines();
    if (tweenpos) tweenpos->setEnabled(false);
    if (tweenrot) tweenrot->setEnabled(false);
    if (moveonroute) moveonroute->setEnabled(false);
    // The list moves into the routine and leaves the member empty, so nothing else here reaches
    // actors that are about to be destroyed.
    start(DismissActors(std::exchange(RovivuInCutscene, {})));
    for (const Handle<CutSceneObjAction>& prop : ObjectAction) {
        prop->Done();
        prop->object().setActive(false);
    }
    // The camera is known only after StartCutScene has saved the poses; before that there is
    // nothing to restore.
    if (camera) PutPlayerBack();
}

// Reverses what StartCutScene and the steps did to the player: the body's heading, the camera's
// pose, the hand's rotation and the lowered gun.
void CutSceneV1::PutPlayerBack() {
    PlayerController& player = *QSystem::instance()->state.player;
    player.object().setEulerAngles({0, player.PlayerRotationDefaltY, 0});
    player.cameraAnim->object().setLocalPlace({}, Quaternion(), Vector3::one());
    camera->setLocalPosition(camorgpos);
    camera->setLocalRotation(camorgrot);
    GunController& gun = *player.gun;
    gun.object().parent()->setLocalPlace({}, handorgrot, Vector3::one());
    gun.object().setLocalPosition({});
    // The aiming line was hidden for any gun, but it comes back only for the crossbow.
    SetShown(gun.directionLineForCrossbow, gun.gunID == GUNID::Crossbow001);
}

/// One by one, so that no frame has to destroy them all.
Routine CutSceneV1::DismissActors(List<Handle<RovivuCutscene>> actors) {
    // All vanish at once, then go one every half second, so six actors take about 3 seconds. The
    // list is passed by value because the routine outlives the call that started it.
    for (const Handle<RovivuCutscene>& actor : actors) SetShown(actor, false);
    for (const Handle<RovivuCutscene>& actor : actors) {
        // An actor may be gone by the time its turn comes.
        if (actor) destroy(&actor->object());
        co_await seconds(0.5f);
    }
}

DESCRIBE(CutSceneV1, ICutScene) {}

}  // namespace QProject
