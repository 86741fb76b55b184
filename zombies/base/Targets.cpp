/*
 * Chooses whom a zombie attacks and where it walks, and answers whether it can be seen and how it
 * reacts to shots and shouts. The choice is kept in targetPlayer, which may hold a player, a decoy
 * or a beacon, and the movement code reads it from there. UpdateDistanceToTarget stores the
 * distance that IsTargetReached compares, so it has to run first.
 */
#include <algorithm>

#include "battle/hud/feedback/ShowDamageController.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/beacons/BeaconController.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/markers/TargetPositionRovivu.h"
#include "battle/scene/objects/BeaconManager.h"
#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "skills/HologramSkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr float kLostTarget = 250;  // metres from which a zombie looks for another one
constexpr float kSameHeight = 3;
constexpr float kPersonalSpace = 0.9f;  // of the reach; a zombie never stands nearer
constexpr float kStepBackSpeed = 2;
constexpr int kDrawsForAnother = 20;
constexpr float kSightRadius = 0.1f, kExposureRadius = 0.25f;
constexpr LayerMask kBlocksSight = maskOf({kLayerFence, kLayerGround, kLayerConsumable});

bool IsRaid() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss;
}

/// One that is still on its way to its place, or put away, is paused.
Handle<PlayerController> NearestDecoy(const Vector3& place) {
    Handle<PlayerController> nearest;
    for (const Handle<PlayerController>& decoy : HologramSkill::bots()) {
        if (!decoy || decoy->isDead() || decoy->isPaused) continue;
        // The first usable decoy is taken as it is, later ones only when strictly nearer.
        if (!nearest ||
            distance(decoy->object().position(), place) < distance(nearest->object().position(), place))
            nearest = decoy;
    }
    return nearest;
}

}  // namespace

// --- Whom it attacks --------------------------------------------------------------------------------------

bool RovivuBase::FindTargetPlayer() {
    // The main player is the fallback and stays the target when no beacon or decoy is found. In
    // beacon mode ordinary zombies look for beacons alone, while a boss can still be drawn by a
    // decoy.
    targetPlayer = QSystem::instance()->state.player;
    if (QSystem::instance()->IsBeaconMode() && !IsBoss()) {
        FindBeacon();
    } else if (const auto decoy = NearestDecoy(object().position()); decoy && IsAffectedByHologram()) {
        targetPlayer = decoy;
    }
    return true;
}

bool RovivuBase::FindBeacon() {
    // With no beacon the target is left as it was. The result is false either way and says nothing
    // about success.
    if (const auto beacon = BeaconManager::FindNearest(object().position())) targetPlayer = beacon;
    return false;
}

void RovivuBase::FindAndGoToTarget() {
    const Handle<IEnemyTarget> before = targetPlayer;
    FindTargetPlayer();
    // A new destination is chosen only when the target has really changed, so calling this often
    // doesn't keep sending the zombie elsewhere.
    if (targetPlayer == before) return;
    ChooseDestination();
    PlayerPositionChanged();
}

/// Decoys draw all zombies away from the players.
List<Handle<PlayerController>> RovivuBase::FindAlivePlayers() {
    List<Handle<PlayerController>> alive;
    const auto addLiving = [&](const List<Handle<PlayerController>>& players) {
        for (const Handle<PlayerController>& player : players) {
            if (player && !player->isDead()) alive.add(player);
        }
    };
    if (IsAffectedByHologram()) addLiving(HologramSkill::bots());
    // Real players are listed only when no living decoy was found, so the two never mix in one
    // list.
    if (alive.empty()) addLiving(QSystem::instance()->state.players);
    return alive;
}

// Order 0 is the nearest player, 1 the next. An order past the end gives the farthest: with three
// players, order 5 becomes index 2. Outside a raid, or with nobody alive, the result is null.
Handle<PlayerController> RovivuBase::FindNearestTarget(int order) {
    if (!IsRaid()) return nullptr;
    List<Handle<PlayerController>> players = FindAlivePlayers();
    if (players.empty()) return nullptr;
    const Vector3 from = object().position();
    const auto wayTo = [&](const Handle<PlayerController>& player) {
        // Squared lengths are enough, since only their order matters.
        return (player->object().position() - from).squaredLength();
    };
    players.sort([&](const auto& a, const auto& b) { return wayTo(a) < wayTo(b); });
    return players[std::min(order, players.size() - 1)];
}

bool RovivuBase::FindRandomTargetPlayer() {
    targetPlayer = QSystem::instance()->state.player;
    if (IsRaid()) {
        const List<Handle<PlayerController>> players = FindAlivePlayers();
        // Draws again while the pick equals the previous target, so attacks move from one player
        // to another. The limit keeps the loop finite; if each draw hits the same one, the last
        // draw stands. With nobody alive the main player remains.
        for (int draw = 0; draw < kDrawsForAnother && !players.empty(); ++draw) {
            targetPlayer = gameRandom().pick(players);
            if (targetPlayer != lastTargetPlayer || players.size() == 1) break;
        }
    }
    if (targetPlayer) lastTargetPlayer = targetPlayer;
    return true;
}

bool RovivuBase::CheckRefreshTarget() {
    if (QSystem::instance()->IsGameEnd()) return false;
    const bool isNear =
        !targetPlayer || distance(object().position(), targetPlayer->gameObject()->position()) <= kLostTarget;
    const bool isAlive = targetPlayer && !targetPlayer->isDead();
    if (isNear && (!IsRaid() || isAlive)) return false;
    FindTargetPlayer();
    // True means that a search was made, not that the target is a different one.
    return true;
}

// --- Where it goes ----------------------------------------------------------------------------------------

Handle<SceneObject> RovivuBase::GetTarget() {
    // Zombies that simply follow the player share one marker as their goal. In a raid, or when
    // decoys can draw them, they walk to their own target, and after the end of the game all use
    // the marker again.
    const bool followsPlayer = !IsRaid() && !IsAffectedByHologram();
    if (followsPlayer || !targetPlayer || QSystem::instance()->IsGameEnd()) {
        return TargetPositionRovivu::getTarget();
    }
    return targetPlayer->gameObject();
}

Vector3 RovivuBase::GetTargetPosition() {
    return GetTarget()->position();
}

Vector3 RovivuBase::ShuffledDestination() {
    FindTargetPlayer();
    const Handle<PlayerController> player = targetPlayer.as<PlayerController>();
    // A PlayerController counts here only if it is a decoy; any other target only if it carries a
    // beacon component.
    if (player ? player->isHologram
               : targetPlayer && targetPlayer->gameObject()->component<BeaconController>()) {
        // On its own side of the beacon or decoy, within reach.
        constexpr float kWidestTurn = 70;
        const Vector3 place = targetPlayer->gameObject()->position();
        const Quaternion turn = Quaternion::euler(0, gameRandom().range(-kWidestTurn, kWidestTurn), 0);
        // The direction from the zombie to the target is turned by up to 70 degrees either way and
        // then subtracted, which leaves a point on the zombie's side. With an AttackRange of 2
        // that point is 1 metre from the target.
        return place - turn * GetHorizontalDir(place) * (rovivuConfig->AttackRange / 2);
    }
    const Handle<RovivuDestinationLimit> area = RovivuDestinationLimit::instance();
    // For a real player the goal is drawn from the destination area; without such an area it is
    // the target's own position.
    return area ? area->ShuffledDestination() : GetTargetPosition();
}

void RovivuBase::RefreshNavigationDest() {
    CurTargetPos = GetTargetPosition();
    curTargetPosRadius = GetAttackRange();
}

float RovivuBase::GetAttackRange() {
    return rovivuConfig->AttackRange;
}

void RovivuBase::UpdateDistanceToTarget() {
    const Handle<SceneObject> target = GetTarget();
    // With no target the distance is the largest float, so IsTargetReached answers no.
    curDistanceToTarget =
        target ? distance(object().position(), target->position()) : std::numeric_limits<float>::max();
}

bool RovivuBase::IsTargetReached(bool /*raycast*/) {
    // Uses the stored distance, which is as old as the last update. Exactly at the range is not
    // yet reached.
    return curDistanceToTarget < GetAttackRange();
}

bool RovivuBase::IsStandingOnSameHeightWithTarget() {
    // The caller must make sure that there is a target; it isn't checked here.
    return std::abs(targetPlayer->gameObject()->position().y - object().position().y) < kSameHeight;
}

Vector3 RovivuBase::GetHorizontalDir(const Vector3& target) const {
    const Vector3 way = target - object().position();
    // Height is dropped before normalizing, so a target on a ledge doesn't shorten the horizontal
    // direction.
    return Vector3{way.x, 0, way.z}.normalized();
}

Vector3 RovivuBase::GetExtimatePositionByTime(float /*seconds*/) {
    // The time is ignored: the answer is where the zombie stands now.
    return object().position();
}

void RovivuBase::CheckNearTarget() {
    const QSystem& system = *QSystem::instance();
    const GameState state = system.gameCurState();
    const bool isBattle = state == GameState::GAME_STATE_ACTION_PHRASE || state == GameState::GAME_STATE_IGM;
    if (!isBattle || !targetPlayer || system.IsGameEnd() || isDead() || IsBoss()) return;
    const Vector3 target = targetPlayer->gameObject()->position();
    if (distance(object().position(), target) > kPersonalSpace * GetAttackRange()) return;
    // The negative speed turns the direction towards the target into a step away from it. With a
    // range of 2 this begins at 1.8 metres, and a frame of 0.02 s moves the zombie back 0.04
    // metres.
    OnNearTargetOffset(GetHorizontalDir(target) * (-kStepBackSpeed * TimeScaleManager::ScaleDeltaTime()));
}

void RovivuBase::OnNearTargetOffset(const Vector3& offset) {
    object().setPosition(object().position() + offset);
}

// --- Whether it can be seen -------------------------------------------------------------------------------

bool RovivuBase::isBehindWall(const Vector3& eye) {
    // This model always counts as visible, and no ray is cast for it.
    if (ROVIVU_TYPE() == RovivuModel::Humvee_1) return isbehindwall = false;
    return isBehindWallAutoplay(kSightRadius, eye);
}

bool RovivuBase::isBehindWallAutoplay(float radius, const Vector3& eye) {
    // Without a head collider there is nothing to aim at, so the last answer stands.
    if (!headCollider) return isbehindwall;
    const Vector3 way = headCollider->object().position() - eye;
    // The sphere travels from the eye just as far as the head, so obstacles behind the zombie
    // don't count. A larger radius touches edges sooner and needs a wider gap.
    isbehindwall = physics().sphereCast(eye, radius, way, way.length(), kBlocksSight).has_value();
    return isbehindwall;
}

bool RovivuBase::isExposed() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Once seen, it counts as exposed from then on and the cast is saved. Without a player or
    // camera the answer stays as it was.
    if (onceExposed || !player || !player->mainCamera) return onceExposed;
    onceExposed = !isBehindWallAutoplay(kExposureRadius, player->mainCamera->object().position());
    return onceExposed;
}

// --- What it hears ----------------------------------------------------------------------------------------

void RovivuBase::HearShot() {
    // Shots are counted even when no behavior waits for them, so a trigger that becomes active
    // later sees the full number.
    ++hearShotCount;
    if (listActionId.empty() || !HaveBehaviorTrigger(TriggerBehavior::PlayerShot)) return;
    // The threshold is a minimum: with a parameter of 3, the third shot and each later one qualify
    // while the trigger is still there.
    if (GetConditionParam(TriggerBehavior::PlayerShot) <= float(hearShotCount)) ApplyNextBehavior();
}

void RovivuBase::Shouted(BuffType buffType, float buffRate) {
    if (buffType == BuffType::Speed) {
        // The speed buff works once, since it multiplies originalSpeed and would grow with each
        // shout. A rate of 0.2 makes 2 into 2.4. The attack buff below is a flat sum and adds up.
        if (lstBuff.contains(BuffType::Speed)) return;
        lstBuff.add(BuffType::Speed);
        SetOriginalSpeed(originalSpeed * (1 + buffRate));
        // A rushing zombie keeps its current speed; only its base has changed.
        if (!rushAttack) SetMoveSpeed(originalSpeed);
    } else if (buffType == BuffType::Atk) {
        damage += buffRate;
    } else {
        return;
    }
    ShowDamageController::ShowRovivuBuff(int(moveSpeed), buffType, object().position(), this);
}

}  // namespace QProject
