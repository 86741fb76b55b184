/*
 * Walks the player from place to place between waves, steps them about a grid, slides loose
 * objects and finds a stand near a raid boss. On a walk, a navigation agent goes ahead, a
 * container is drawn along behind it, and the player hangs in the container as its child.
 * StartNextMove opens each trip after a short wait, UpdatePlayerPos carries it on step by step,
 * and arrival leads through FinishMove and TellRovivus to the next record. UpdatePlayerPos relies
 * on the agent, container and record that MoveToNewPosition has prepared, so it belongs only
 * inside a trip.
 */
#include <functional>

#include "battle/gameplay/Happening.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/PointStandOnScene.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/math/SmoothDamp.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr int kFramesBeforeMove = 5;
constexpr float kGroundReach = 2;    // metres in which a place finds its ground
constexpr float kFollowTime = 0.1f;  // in which the player catches up with the agent
constexpr float kTurnTime = 0.2f;
constexpr float kViewToSide = 60;  // degrees, on the way
constexpr float kNear = 2.5f;      // metres from which the player turns to the new place's heading
constexpr float kArrived = 0.1f;
constexpr float kPositionInterval = 1;  // seconds between two words to the zombies

/// The yaw of a rotation, 0 to 360 degrees.
float YawOf(const Quaternion& rotation) {
    return rotation.eulerAngles().y;
}

}  // namespace

// --- Along the ground, between waves ----------------------------------------------------------------------

void PlayerController::MoveToNewPosition(const List<Shared<PlayerMovingRecord>>& records) {
    // The new list replaces what was still waiting and is not added to it.
    _listMoveRecord = records;
    StartNextMove();
}

// Does nothing on an empty list, so the limit area that the last arrival has switched on stays on.
// Otherwise the area is off until TellRovivus(false) ends the trip.
void PlayerController::StartNextMove() {
    if (_listMoveRecord.empty()) return;
    if (const auto area = RovivuDestinationLimit::instance()) area->object().setActive(false);
    start(NextMove());
}

// The list is tested again after the wait, because it can have been emptied during those frames.
Routine PlayerController::NextMove() {
    co_await frames(kFramesBeforeMove);
    // Who has left the battle is on the way to a scene without such places.
    if (_listMoveRecord.empty() || QSystem::instance()->state.IsExitBattle) co_return;
    // This copy keeps the record alive after the list has let go of it.
    const Shared<PlayerMovingRecord> next = _listMoveRecord.first();
    _listMoveRecord.removeAt(0);
    MoveToNewPosition(next);
}

void PlayerController::MoveToNewPosition(const Shared<PlayerMovingRecord>& record) {
    _targetPos = ConfigManager::instance().configPlayerPos()->GetConfigBySceneId(
        int(QSystem::instance()->state.curSceneID), record->PlayerPos);
    if (!navAgent) InitNavigation();
    // Without a configured place or an agent the trip is skipped, not retried: the area is
    // switched on again, as after an arrival, and the next record gets its turn. Nothing of the
    // new trip has been stored in the player's movement state by then, apart from _targetPos.
    if (!_targetPos || !navAgent) {
        log::error("The player can't go to place " + std::to_string(record->PlayerPos), this);
        FinishMove();
        TellRovivus(false);
        StartNextMove();
        return;
    }
    _curMoveRecord = record;
    currentPlayerState = ePlayerState::Move;
    isMoving = true;
    _moveSpeed = record->Speed;
    rotateSpeed = record->rotateSpeed;
    // Arrival is measured against this point on the ground and not against the configured one,
    // which may lie above or beside the walkable surface.
    _onNavPosition = GetNereastPosOnNav({_targetPos->PosX, _targetPos->PosY, _targetPos->PosZ});

    SceneObject& agent = navAgent->object();
    // For a walk backwards the agent starts with its face away from the player's. FollowAgent
    // turns the container against the agent's heading again, so the player keeps looking the old
    // way.
    const Vector3 way = record->isMoveForward ? object().forward() : -object().forward();
    agent.place(GetNereastPosOnNav(object().position()), Quaternion::lookRotation(way));
    navAgent->speed = _moveSpeed;
    navAgent->acceleration = _moveSpeed * 10;
    navAgent->resume();
    navAgent->setDestination(_onNavPosition);

    lastRotY = YawOf(object().rotation());
    // The container must stand at the agent, with the player's yaw, before the player becomes its
    // child. From then on its movement and turns carry the player along.
    playerContainer->place(agent.position(), Quaternion::euler(0, lastRotY, 0));
    object().setParent(playerContainer);
    // The damping carries its speeds from one step to the next, so those of the last trip have to
    // go or the new one would begin with a jerk.
    velocityDesPos = {};
    velocityDesRot = {};
    isPlayCameraMove = true;
    if (cameraAnim) cameraAnim->PlayCamPlayerMove(_moveSpeed);
    timeupdatepos = TimeScaleManager::ScaledTime() + kPositionInterval;
}

// Runs whenever the agent is missing, not just once. The explorer is put on the ground below the
// player's feet, found by taking PlayerStandHeight off the player's position; without ground
// within a metre it stands at the feet themselves. The container is kept if there is one already.
void PlayerController::InitNavigation() {
    const Vector3 feet = object().position() - Vector3::up() * PlayerStandHeight;
    const Handle<Pool> pool = QSystem::instance()->explorerPool;
    explorer = pool ? pool->take(QSystem::instance()->state.explorer_Player,
                                 navigation().nearestPoint(feet, 1).value_or(feet), object().rotation())
                    : nullptr;
    navAgent = explorer ? explorer->component<NavAgent>() : nullptr;
    // The agent waits here until MoveToNewPosition resumes it and gives it a destination.
    if (navAgent) navAgent->stop();
    if (!playerContainer) playerContainer = create("PlayerMove");
}

// Where there is no ground in reach, the given position comes back unchanged, so a caller can't
// tell from the result whether ground was found.
Vector3 PlayerController::GetNereastPosOnNav(const Vector3& startPosition) {
    return navigation().nearestPoint(startPosition, kGroundReach).value_or(startPosition);
}

void PlayerController::UpdatePlayerPos() {
    // The end of the game breaks off the trip where it is. The waiting records aren't started and
    // the limit area isn't switched on.
    if (QSystem::instance()->IsGameEnd()) {
        FinishMove();
        return;
    }
    const float now = TimeScaleManager::ScaledTime();
    if (now >= timeupdatepos) {
        timeupdatepos = now + kPositionInterval;
        TellRovivus(true);
    }
    const bool isGunIdle = gun && gun->handStatus == TwoHandStatus::Idle;
    // The camera's walking motion runs only while the gun is idle. The flag holds what was last
    // asked for, so the animation is started or stopped on a change and not in every step. A
    // missing gun counts as not idle.
    if (cameraAnim && isGunIdle != isPlayCameraMove) {
        isPlayCameraMove = isGunIdle;
        isGunIdle ? cameraAnim->PlayCamPlayerMove(_moveSpeed) : cameraAnim->StopCamPlayerMove();
    }
    FollowAgent(TimeScaleManager::ScaleDeltaTime());
    // The container is measured, not the agent. The agent gets there first, and ending on its
    // arrival would leave the player short of the place.
    if (distance(playerContainer->position(), _onNavPosition) >= kArrived) return;

    // The place's own view limits replace those that FollowAgent has kept turning with the way.
    // They must be set before TellRovivus, which hands minimumX_ and maximumX_ to the limit area.
    minimumX_ = _targetPos->RotateMinX;
    maximumX_ = _targetPos->RotateMaxX;
    minimumY = _targetPos->RotateMinY;
    maximumY = _targetPos->RotateMaxY;
    const float heading = _targetPos->PlayerY;
    FinishMove();
    if (IsMain()) Happening::Tell(HappeningKind::Ride);
    TellRovivus(false, heading);
    // Switches the area off again if another record waits, so between two trips it is on just for
    // this moment.
    StartNextMove();
}

/// The player is drawn along behind the agent, and the view turns with the way.
void PlayerController::FollowAgent(float delta) {
    SceneObject& container = *playerContainer;
    const SceneObject& agent = navAgent->object();
    container.setPosition(
        smoothDamp(container.position(), agent.position(), velocityDesPos, kFollowTime, delta));
    // Near the goal the container no longer heeds the agent's rotation but closes a share of the
    // remaining angle in each step. With rotateSpeed 3 and a step of 0.02 seconds that is 6
    // percent of what is left, so the turn slows towards its end.
    if (distance(container.position(), _onNavPosition) < kNear) {
        Vector3 angles = container.eulerAngles();
        angles.y = lerpAngle(angles.y, _targetPos->PlayerY, rotateSpeed * delta);
        container.setEulerAngles(angles);
    } else if (_curMoveRecord->isMoveForward) {
        container.setRotation(
            smoothDamp(container.rotation(), agent.rotation(), velocityDesRot, kTurnTime, delta));
    } else {
        container.setForward(-agent.forward());
    }

    const float heading = YawOf(container.rotation());
    // Adding a full turn keeps the lower limit from falling below zero. A heading of 30 gives 330
    // to 450 instead of -30 to 90, while a heading of 60 gives 0 to 120 as it is.
    const float turn = heading < kViewToSide ? 360 : 0;
    minimumX_ = heading - kViewToSide + turn;
    maximumX_ = heading + kViewToSide + turn;
    Vector3 aim = destinationRot.eulerAngles();
    // The aim turns by as much as the container has turned since the last step, so the player
    // keeps looking to the same side of the way. From 90 to 93 degrees it gains 3. Past north,
    // from 359 to 1, it gains -358, which is the same direction as 2 more.
    aim.y += heading - lastRotY;
    destinationRot = Quaternion::euler(aim);
    lastRotY = heading;
}

// Also serves when no trip has begun: each part is tested before it is used, and a state other
// than Move is left alone.
void PlayerController::FinishMove() {
    isMoving = false;
    if (currentPlayerState == ePlayerState::Move) currentPlayerState = ePlayerState::Nomal;
    if (navAgent) navAgent->stop();
    if (playerContainer && object().isChildOf(*playerContainer)) object().setParent(nullptr);
    if (cameraAnim) cameraAnim->StopCamPlayerMove();
}

// With onlyPlayer the area gets the player's new data but stays on or off as it was. A yaw is
// given only on arrival. The zombies' pool is told even in a scene without an area.
void PlayerController::TellRovivus(bool onlyPlayer, std::optional<float> yaw) {
    // Inactive objects are searched too, since StartNextMove has switched the area off.
    if (const auto area = world().first<RovivuDestinationLimit>(Include::Inactive)) {
        if (!onlyPlayer) area->object().setActive(true);
        area->SetData(object(), minimumX_, maximumX_, onlyPlayer, yaw);
    }
    QSystem::instance()->RovivuPool()->PlayerPositionChanged();
}

// --- On a grid of places ----------------------------------------------------------------------------------

Handle<PointStandOnScene> PlayerController::FindPointStandOnScene() const {
    const Handle<SceneObject> places = world().find("PositionCharaterStand");
    return places ? places->component<PointStandOnScene>() : nullptr;
}

void PlayerController::StepFoward() {
    StepTo(lineStand - 1, columStand);
}

void PlayerController::StepBack() {
    StepTo(lineStand + 1, columStand);
}

void PlayerController::StepRight() {
    StepTo(lineStand, columStand + 1);
}

void PlayerController::StepLeft() {
    StepTo(lineStand, columStand - 1);
}

void PlayerController::StepTo(int line, int colum) {
    if (!pointStandOnScene) pointStandOnScene = FindPointStandOnScene();
    if (!pointStandOnScene || line < 0 || line >= pointStandOnScene->maxLine || colum < 0 ||
        colum >= pointStandOnScene->maxColum) {
        return;
    }
    SetDefaultStandPos(line, colum);
    UpdateMainPlayerStand(pointStandOnScene->GetPosStandByIndex(line, colum));
}

void PlayerController::SetDefaultStandPos(int lineD, int columD) {
    lineStand = lineD;
    columStand = columD;
}

void PlayerController::UpdateMainPlayerStand(const Vector3& place) {
    // The step under way is finished before the position is read, so the new one starts where that
    // one ended.
    tweener.finish();
    const Vector3 from = object().position(), to = {place.x, from.y, place.z};
    // The time follows from the distance, which keeps the pace equal for short and long steps: 3
    // metres at speed 2 take 1.5 seconds. The height stays the player's own.
    tweener = tweenPosition(object(), to, distance(from, to) / speedPlayerMove).ease(Easing::Linear);
}

void PlayerController::Replay() {
    Init();
    if (!pointStandOnScene) return;
    pointStandOnScene->Replay();
    // The indices are read last, after Init and the grid's own Replay have run.
    UpdateMainPlayerStand(pointStandOnScene->GetPosStandByIndex(lineStand, columStand));
}

// --- Things that are moved --------------------------------------------------------------------------------

namespace {

/// Calls `place` in each frame with the share of the time that has passed.
Routine Along(float time, std::function<void(float)> place) {
    float progress = 0;
    while (progress < 1) {
        // A time of zero or less gives one call with the full share. The sum may overshoot, say
        // from 0.9 to 1.1, and the clamp then makes the last call land exactly on the end. While
        // scaled time stands still, the share does too.
        progress += time > 0 ? TimeScaleManager::ScaleDeltaTime() / time : 1;
        place(clamp01(progress));
        co_await nextFrame();
    }
}

}  // namespace

Routine PlayerController::MoveObject(Handle<SceneObject> thing, Vector3 from, Vector3 to, float time) {
    // The arguments are captured by value because the routine outlives this call. The object can
    // vanish on the way, so the handle is tested at each call.
    return Along(time, [=](float part) {
        if (thing) thing->setPosition(lerp(from, to, part));
    });
}

Routine PlayerController::RotateObject(Handle<SceneObject> thing, Quaternion from, Quaternion to,
                                       float time) {
    return Along(time, [=](float part) {
        if (thing) thing->setRotation(slerp(from, to, part));
    });
}

Routine PlayerController::MoveAndRotateObject(Handle<SceneObject> thing, Pose from, Pose to, float time) {
    return Along(time, [=](float part) {
        if (thing)
            thing->place(lerp(from.position, to.position, part), slerp(from.rotation, to.rotation, part));
    });
}

// --- Around a raid boss -----------------------------------------------------------------------------------

Vector3 PlayerController::FindNewPos() {
    QSystem& system = *QSystem::instance();
    const Handle<RovivuBase> boss = system.boss();
    if (!boss) return object().position();
    const Vector3 target = boss->object().position();
    // The player's present position is handed back before the positions around the boss are asked
    // for.
    system.RemoveRaidBossPlayerPosition(object().position());
    // Height is left out because the player on this device stands PlayerStandHeight above the
    // others on the same place. The exact comparison works since players are set on the very
    // coordinates that are offered.
    const auto isTaken = [&](const Vector3& place) {
        for (const Handle<PlayerController>& player : system.state.players) {
            if (!player) continue;
            const Vector3 other = player->object().position();
            if (other.x == place.x && other.z == place.z) return true;
        }
        return false;
    };
    for (const Vector3& place : system.GetRaidBossPlayerPositions(target, system.state.players.size())) {
        if (isTaken(place)) continue;
        object().setPosition(IsMain() ? place : place - Vector3::up() * PlayerStandHeight);
        return object().position();
    }
    // No place was free, so the player stays and turns to the boss. Looking at a point at their
    // own height keeps them from tilting.
    object().lookAt({target.x, object().position().y, target.z});
    return object().position();
}

}  // namespace QProject
