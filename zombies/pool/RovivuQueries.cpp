/*
 * Answers questions about the zombies in zombiesSpawned and passes calls on to them. Many methods
 * go through EachLiving, which skips empty handles and zombies in any state but ROVIVU_LIVING;
 * those with a loop of their own accept other states or walk a copy of the list. Answers are
 * worked out anew from the list at each call, and only the lightning chain keeps its result in a
 * member. Questions about the view depend on the main camera or the player's camera. The boss is
 * fetched from QSystem, apart from the list, where danger is summed up and targets are chosen
 * again.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/shots/BulletHit.h"
#include "battle/weapons/GunController.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

namespace {

constexpr float kFarthestSeen = 250;
constexpr float kCrosshairRadius = 0.1f, kCrosshairLength = 25;
constexpr double kDeadly = 10'000'000;  // damage
// What isSafeToReload starts from: it stays the answer when no living zombie is in reach or
// moving, so any shorter reload passes.
constexpr float kNever = 1000;          // seconds

/// How near a zombie must come to hurt. Some need room to reload from, too.
float ReachOf(RovivuModel kind, bool forReload = false) {
    // Distances in world units, taken off the way to a zombie by overwhelmingRatio and
    // isSafeToReload. Only the Crocodile differs for a reload, with 8 in place of 4.
    switch (kind) {
        case RovivuModel::CrawlCeiling:
        case RovivuModel::Dog:
        case RovivuModel::Desmodus:
        case RovivuModel::Police:
            return 3;
        case RovivuModel::Crocodile:
            return forReload ? 8 : 4;
        case RovivuModel::Toad:
            return 5;
        case RovivuModel::Boomer:
            return 7;
        case RovivuModel::Scientist:
            return 20;
        default:
            return 2;
    }
}

// Kinds without a blast get 0, so the distance test in isIncomingDamageDangerous counts them only
// when they stand exactly on the asked position.
float BlastOf(RovivuModel kind) {
    if (kind == RovivuModel::Boomer || kind == RovivuModel::Toad) return 5;
    return kind == RovivuModel::HazmatBurn ? 7 : 0;
}

Vector3 PlaceOf(const Handle<RovivuBase>& zombie) {
    return zombie->object().position();
}

/// Of its head from the middle of the view.
float ViewAngle(const RovivuBase& zombie) {
    const Handle<Camera> camera = mainCamera();
    // Without a camera every zombie counts as being in the very middle, and so passes any angle
    // limit above 0.
    if (!camera) return 0;
    const SceneObject& eye = camera->object();
    // A zombie without a head part is measured at its own origin.
    const SceneObject& head = zombie.headPart ? zombie.headPart->object() : zombie.object();
    return angle(eye.forward(), head.position() - eye.position());
}

// Squared lengths give the same order without the roots. The handles must not be empty, since
// PlaceOf reads through them.
void SortByDistance(RovivuPoolManager::Rovivus& zombies, const Vector3& from) {
    zombies.sort([&](const auto& a, const auto& b) {
        return (PlaceOf(a) - from).squaredLength() < (PlaceOf(b) - from).squaredLength();
    });
}

Handle<SceneObject> PlayersEye() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Null without a player or a player's camera; callers check this before they use the position.
    return player && player->mainCamera ? Handle<SceneObject>(player->mainCamera->object()) : nullptr;
}

}  // namespace

/// By index: a call may take zombies off the list.
template <class Call>
void RovivuPoolManager::EachLiving(Call call) const {
    // The size is read again on each round and the handle is copied, so the call works on its own
    // handle even if the list changes under it. Only livingState is checked here; callers that
    // care about isDead() ask for it themselves.
    for (int i = 0; i < zombiesSpawned.size(); ++i) {
        const Handle<RovivuBase> zombie = zombiesSpawned[i];
        if (zombie && zombie->livingState == RovivuLivingState::ROVIVU_LIVING) call(zombie);
    }
}

// --- How many ---------------------------------------------------------------------------------------------

RovivuPoolManager::Rovivus RovivuPoolManager::GetLivingRovivu() const {
    Rovivus living;
    EachLiving([&](const auto& zombie) {
        // The living state alone isn't enough here: a zombie may still be in it while isDead() is
        // already true. NumOfActiveRovivu doesn't make this check, so its count can be higher than
        // the size of this list.
        if (!zombie->isDead()) living.add(zombie);
    });
    return living;
}

RovivuPoolManager::Rovivus RovivuPoolManager::GetWalkingRovivuOnScene() const {
    Rovivus walkers;
    EachLiving([&](const Handle<RovivuBase>& zombie) {
        // The cast gives null for zombies that aren't walkers, which leaves them out.
        if (zombie.as<RovivuWalkingBase>()) walkers.add(zombie);
    });
    return walkers;
}

int RovivuPoolManager::NumOfActiveRovivu() const {
    int count = 0;
    EachLiving([&](const auto&) { ++count; });
    return count;
}

OrderedMap<int, int> RovivuPoolManager::GetRovivuOnScreen() const {
    OrderedMap<int, int> counts;
    EachLiving([&](const auto& zombie) {
        const int kind = int(zombie->ROVIVU_TYPE());
        // Kinds with no living zombie get no entry at all, rather than a zero.
        counts.set(kind, counts.get(kind) + 1);
    });
    return counts;
}

OrderedMap<int, int> RovivuPoolManager::GetRovivuAttackPlayer() const {
    OrderedMap<int, int> counts;
    EachLiving([&](const auto& zombie) {
        const int kind = int(zombie->ROVIVU_TYPE());
        if (zombie->hasAttackPlayer) counts.set(kind, counts.get(kind) + 1);
    });
    return counts;
}

// --- Which ones are seen ----------------------------------------------------------------------------------

RovivuPoolManager::Rovivus RovivuPoolManager::GetRovivuByState(RovivuLivingState state,
                                                               const Vector3& eye) const {
    Rovivus seen;
    // EachLiving won't do here, as the caller may ask for a state other than the living one.
    for (const Handle<RovivuBase>& zombie : zombiesSpawned) {
        if (zombie && zombie->livingState == state && !zombie->isDead() && !zombie->isBehindWall(eye)) {
            seen.add(zombie);
        }
    }
    return seen;
}

RovivuPoolManager::Rovivus RovivuPoolManager::GetLivingRovivuVisibleTo(const Vector3& eye) const {
    return GetRovivuByState(RovivuLivingState::ROVIVU_LIVING, eye);
}

RovivuPoolManager::Rovivus RovivuPoolManager::GetZbByDistance(const Vector3& eye) const {
    Rovivus zombies = GetLivingRovivuVisibleTo(eye);
    SortByDistance(zombies, eye);
    return zombies;
}

RovivuPoolManager::Rovivus RovivuPoolManager::GetActiveRovivuNearest(int count) const {
    Rovivus zombies;
    const Handle<SceneObject> eye = PlayersEye();
    if (!eye) return zombies;
    EachLiving([&](const auto& zombie) {
        if (!zombie->IsBossType() && !zombie->isBehindWall(eye->position())) zombies.add(zombie);
    });
    // Sight is tested from the camera, but nearness is measured from the player's own position.
    // The player exists here, since PlayersEye has found its camera.
    SortByDistance(zombies, QSystem::instance()->state.player->object().position());
    // The clamp keeps the end inside the list: of 3 zombies, a count of 5 gives all 3 and a count
    // of -1 gives none.
    return {zombies.begin(), std::next(zombies.begin(), std::clamp(count, 0, zombies.size()))};
}

RovivuPoolManager::Rovivus RovivuPoolManager::FindRovivusNearPlayerByAngle(float angle,
                                                                           std::optional<Vector3> eye) const {
    Rovivus zombies;
    EachLiving([&](const auto& zombie) {
        // The limit itself is outside: with 30, a head at 29 degrees counts and one at 30 doesn't.
        if (ViewAngle(*zombie) >= angle || zombie->isDead()) return;
        // Without an eye neither walls nor distance matter. With one, the zombie must be in plain
        // sight and nearer than kFarthestSeen.
        const bool isSeen =
            !eye || (!zombie->isBehindWall(*eye) && distance(PlaceOf(zombie), *eye) < kFarthestSeen);
        if (isSeen) zombies.add(zombie);
    });
    return zombies;
}

Handle<RovivuBase> RovivuPoolManager::GetFarestRovivu(const Vector3& eye, float angle) const {
    Rovivus zombies = FindRovivusNearPlayerByAngle(angle, eye);
    SortByDistance(zombies, eye);
    // The list is sorted from near to far, so the last is the farthest. It was already limited by
    // angle, sight and kFarthestSeen.
    return zombies.empty() ? nullptr : zombies.last();
}

Handle<RovivuBase> RovivuPoolManager::FindRovivuNearPlayerByAngle() const {
    const QSystem& system = *QSystem::instance();
    const GameState state = system.gameCurState();
    // In any other game state there is no answer, even if zombies stand in view.
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return nullptr;
    const Handle<SceneObject> eye = PlayersEye();
    if (eye && system.state.player->gun) {
        const List<RayHit> hits = QUtil::GetRovivuColForGun(
            eye->position(), system.state.player->gun->lastTargetPoint, kCrosshairRadius);
        for (const RayHit& hit : hits) {
            // The first hit whose object carries a zombie component wins; other hits are passed
            // over. If none does, the angle search below decides.
            if (const auto zombie = hit.object->component<RovivuBase>()) return zombie;
        }
    }
    Handle<RovivuBase> nearest;
    // No angle between two directions exceeds 180, so the first living zombie is always taken. On
    // a tie the one that spawned earlier stays.
    float smallest = 360;
    EachLiving([&](const auto& zombie) {
        const float away = ViewAngle(*zombie);
        if (away >= smallest) return;
        smallest = away;
        nearest = zombie;
    });
    return nearest;
}

Handle<RovivuBase> RovivuPoolManager::FindHitRovivu() const {
    const Handle<SceneObject> eye = PlayersEye();
    if (!eye) return nullptr;
    const Vector3 from = eye->position(), to = from + eye->forward() * kCrosshairLength;
    // Two passes: the inner call finds the zombies along the line, the outer one finds which of
    // their parts are hit.
    const List<BulletHit> hits =
        QUtil::GetRovivuPartColForGun(from, to, QUtil::GetRovivuColForGun(from, to, kCrosshairRadius),
                                      kCrosshairRadius, 1, false, false, false);
    // Nothing hit, a hit without an object and an object that is no zombie part all end in null.
    const auto part = hits.empty() || !hits.first().hitObject
                          ? nullptr
                          : hits.first().hitObject->component<RovivuPartDetectOnHit>();
    return part ? part->rovivuBase : nullptr;
}

// --- Which ones are near ----------------------------------------------------------------------------------

void RovivuPoolManager::GetRovivuInRange(const Vector3& pos, float range, Rovivus& result,
                                         std::optional<float> heightLimit) const {
    // Distance is measured in space and must be below the range, while the height limit is
    // inclusive: with range 5 and limit 2, a zombie exactly 2 higher still counts, one exactly 5
    // away doesn't. What `result` held before stays in it.
    EachLiving([&](const auto& zombie) {
        const Vector3 way = PlaceOf(zombie) - pos;
        if (way.length() < range && (!heightLimit || std::abs(way.y) <= *heightLimit)) result.add(zombie);
    });
}

void RovivuPoolManager::GetRovivuInHorizontalRange(const Vector3& pos, float range, Rovivus& result) const {
    const auto isInside = [&](const SceneObject& thing) {
        const Vector3 way = thing.position() - pos;
        // Squares are compared, so no root is needed, and y is left out to make the range an
        // upright cylinder.
        return way.x * way.x + way.z * way.z < range * range;
    };
    EachLiving([&](const auto& zombie) {
        // Unlike GetRovivuInRange, this leaves out zombies that can't be affected at the moment.
        if (!zombie->CanAffect()) return;
        const bool isReached = isInside(zombie->object()) ||
                               (zombie->headPart && isInside(zombie->headPart->object())) ||
                               (zombie->bodyPart && isInside(zombie->bodyPart->object()));
        if (isReached) result.add(zombie);
    });
}

bool RovivuPoolManager::IsRovivuNearThisPos(const Vector3& pos, float range) const {
    // Checking the nearest is enough: if that one is out of range, so are all the others.
    const Handle<RovivuBase> nearest = FindRovivuNearThisPos(pos, nullptr);
    return nearest && distance(PlaceOf(nearest), pos) < range;
}

Handle<RovivuBase> RovivuPoolManager::FindRovivuNearThisPos(const Vector3& pos,
                                                            const Handle<RovivuBase>& notthiszombie) const {
    Handle<RovivuBase> nearest;
    EachLiving([&](const auto& zombie) {
        // An empty handle excludes nobody, which is how IsRovivuNearThisPos asks.
        if (notthiszombie && zombie == notthiszombie) return;
        if (!nearest || distance(PlaceOf(zombie), pos) < distance(PlaceOf(nearest), pos)) nearest = zombie;
    });
    return nearest;
}

const List<Handle<RovivuPartDetectOnHit>>& RovivuPoolManager::GetListColliderLightning(
    const Handle<RovivuPartDetectOnHit>& firstHit, int numberHit, float distance) {
    hitLightning.clear();
    // `lighting` marks zombies already in the chain, so that none is struck twice. Marks stay set
    // after a call, so they must be cleared before the next chain starts.
    for (const Handle<RovivuBase>& zombie : zombiesSpawned) {
        if (zombie) zombie->lighting = false;
    }
    // Stone and surroundings may start a chain without belonging to a zombie. Any other part needs
    // its zombie, or the list comes back empty.
    const bool isScenery = firstHit->part == RovivuPart::Stone || firstHit->part == RovivuPart::Enviroment;
    if (!isScenery && !firstHit->rovivuBase) return hitLightning;
    if (!isScenery) firstHit->rovivuBase->lighting = true;
    hitLightning.add(firstHit);

    Vector3 end = firstHit->object().position();
    // The first hit is link 0, so numberHit 3 allows two jumps. Each jump is measured from the
    // last one struck: with distance 6 and zombies in a row at 0, 4 and 9, a chain that starts at
    // 0 goes to 4 and then to 9, though 9 is out of reach from the start.
    for (int link = 1; link < numberHit; ++link) {
        Handle<RovivuBase> next;
        float shortest = distance;
        for (const Handle<RovivuBase>& zombie : zombiesSpawned) {
            // A body part is required because that is what goes into the list.
            if (!zombie || zombie->lighting || !zombie->bodyPart || !zombie->CanAffect()) continue;
            const float way = (PlaceOf(zombie) - end).length();
            if (way >= shortest) continue;
            shortest = way;
            next = zombie;
        }
        // Nobody unmarked is near enough, so the chain ends early and is shorter than numberHit.
        if (!next) break;
        next->lighting = true;
        hitLightning.add(next->bodyPart);
        end = PlaceOf(next);
    }
    return hitLightning;
}

// --- How dangerous it is ----------------------------------------------------------------------------------

bool RovivuPoolManager::isIncomingDamageDangerous(float playerSafeHP, const Vector3& pos,
                                                  double playerHP) const {
    double damage = 0;
    for (const Handle<RovivuBase>& zombie : zombiesSpawned) {
        if (!zombie) continue;
        const RovivuModel kind = zombie->ROVIVU_TYPE();
        // A dying Boomer still counts, since its blast is yet to be reckoned with; other zombies
        // count only while living.
        const bool isBursting =
            kind == RovivuModel::Boomer && zombie->livingState == RovivuLivingState::ROVIVU_DYING;
        if (zombie->livingState != RovivuLivingState::ROVIVU_LIVING && !isBursting) continue;
        const double strike = zombie->rovivuConfig->damage;
        // The two sums are independent: a zombie that has struck and whose blast also reaches the
        // position adds its damage twice.
        if (distance(PlaceOf(zombie), pos) <= BlastOf(kind)) damage += strike;
        if (zombie->hasAttackPlayer) damage += strike;
    }
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    if (boss && boss->hasAttackPlayer) damage += boss->damage;
    // With 100 hit points and 30 to keep, 70 damage is dangerous and 69 isn't. Without any damage
    // the answer is no, even when the player is already below the limit.
    return damage > 0 && damage >= playerHP - playerSafeHP;
}

float RovivuPoolManager::overwhelmingRatio(const Vector3& pos) const {
    float sum = 0;
    EachLiving([&](const auto& zombie) {
        // Each zombie adds at most 1, because the way left is never taken as less than 1; this
        // also prevents a division by zero. One with reach 2 at distance 6 adds 1/4, one at
        // distance 3 or nearer adds 1.
        sum += 1 / std::max(distance(PlaceOf(zombie), pos) - ReachOf(zombie->ROVIVU_TYPE()), 1.0f);
    });
    return sum;
}

bool RovivuPoolManager::isSafeToReload(const Vector3& pos, float reloadDuration) const {
    float soonest = kNever;
    EachLiving([&](const auto& zombie) {
        const float way = distance(PlaceOf(zombie), pos) - ReachOf(zombie->ROVIVU_TYPE(), true);
        // A zombie already in reach makes the time 0, whether it moves or not, and the minimum
        // below can't raise it again.
        if (way <= 0) soonest = 0;
        // Way left divided by speed: at distance 10 with reach 2 and speed 2 it arrives in 4
        // seconds, so a reload of 3 passes and one of 4 doesn't. A zombie that stands still out of
        // reach is no threat and would divide by zero.
        if (zombie->moveSpeed > 0) soonest = std::min(soonest, std::max(way, 0.0f) / zombie->moveSpeed);
    });
    return reloadDuration < soonest;
}

/// While there is a grenade, a rage waits until twenty seconds of fire would end the fight.
bool RovivuPoolManager::isRageSafe(float gunDPS, bool isPowed, bool isGrenadeAvailable) const {
    // Without a grenade there is nothing to wait for, so neither hit points nor isPowed matter.
    if (!isGrenadeAvailable) return true;
    constexpr double kSeconds = 10;
    double hitPoints = 0;
    EachLiving([&](const auto& zombie) { hitPoints += zombie->CurTotalHP(); });
    // With gunDPS 100 and 1500 hit points, 500 are left after ten seconds, which take 5 more: yes.
    // With 2000, 1000 are left, which take the full 10: no.
    const double left = std::max(hitPoints - kSeconds * gunDPS, 0.0);
    return left / gunDPS < kSeconds && !isPowed;
}

double RovivuPoolManager::incomingDamage() const {
    // The greatest single strike, not the sum, and 0 when no living zombie has struck. The boss
    // isn't asked for here.
    double hardest = 0;
    EachLiving([&](const auto& zombie) {
        if (zombie->hasAttackPlayer) hardest = std::max(hardest, double(zombie->rovivuConfig->damage));
    });
    return hardest;
}

// --- Calls to all -----------------------------------------------------------------------------------------

void RovivuPoolManager::PlayerPositionChanged() {
    EachLiving([](const auto& zombie) { zombie->PlayerPositionChanged(); });
}

/// Of zombies that aren't ready yet, too.
void RovivuPoolManager::ReselectTarget() {
    // Walks a copy of the list, so that zombies added or removed during the calls don't disturb
    // the loop.
    for (const Handle<RovivuBase>& zombie : Rovivus(zombiesSpawned)) {
        if (zombie) zombie->FindAndGoToTarget();
    }
    const Handle<RovivuBase> boss = QSystem::instance()->boss();
    // The boss is told separately, and only if it walks.
    if (boss && boss->IsWalker()) boss->FindAndGoToTarget();
}

void RovivuPoolManager::RovivuHearShot() {
    EachLiving([](const auto& zombie) { zombie->HearShot(); });
}

void RovivuPoolManager::AllRovivusAngry() {
    EachLiving([](const auto& zombie) { zombie->Angry(); });
}

void RovivuPoolManager::KillAllActiveRovivus(const Handle<PlayerController>& player) {
    // A copy again, because a deadly hit can change zombiesSpawned while the loop runs.
    for (const Handle<RovivuBase>& zombie : Rovivus(zombiesSpawned)) {
        // Each zombie names its own state for being on the field, so this isn't limited to
        // ROVIVU_LIVING as EachLiving is.
        if (!zombie || zombie->livingState != zombie->StateOnField()) continue;
        SkillDamage hit;
        hit.player = player;
        hit.skill = AnimSkill::Fire;
        hit.damage = kDeadly;
        hit.pointHit = hit.dir = PlaceOf(zombie);
        // Death comes through the same call as a skill's hit, with the player named in it, rather
        // than by setting a state directly.
        zombie->BeHitSkill(hit);
    }
}

}  // namespace QProject
