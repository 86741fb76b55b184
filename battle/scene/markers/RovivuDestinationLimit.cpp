/*
 * Works out where zombies may go around the player's current stand. SetData moves the object to
 * the hero, fixes the two ends of the arc, then samples the navigation mesh along it for walkers
 * and casts rays for wall crawlers. The results stay in two lists, from which the shuffled getters
 * pick until the next stand, so SetData has to come first.
 */
#include "battle/scene/markers/RovivuDestinationLimit.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/math/Quaternion.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"

namespace QProject {

namespace {

constexpr float kFullTurn = 360;
// Pulls both ends inward, so that limits of -60 and 60 give ends at -55 and 55.
constexpr float kInsideLimit = 5;  // degrees
constexpr float kStep = 10;        // degrees between two places
constexpr int kMostSteps = 101;

constexpr int kWalks = 0, kCrawlsOnWalls = 5;  // types of agents

}  // namespace

void RovivuDestinationLimit::SetData(const Handle<SceneObject>& hero, float minimumX, float maximumX,
                                     bool onlyPlayer, std::optional<float> yaw) {
    constexpr float kGroundWithin = 3;
    object().setPosition(hero->position());
    // Snaps to the ground near the hero; without any within reach the hero's own position stays.
    if (const auto ground = navigation().nearestPoint(hero->position(), kGroundWithin)) {
        object().setPosition(*ground);
    }
    // Limits of -180 and 180 span a full turn and count as none; the marks are then hidden and the
    // old ends kept.
    const bool isLimited = maximumX - minimumX < kFullTurn;
    ShowMarks(isLimited);
    if (isLimited) {
        object().setEulerAngles({0, yaw.value_or(hero->localEulerAngles().y), 0});
        const float yaws[] = {minimumX + kInsideLimit, maximumX - kInsideLimit};
        for (int i : {0, 1}) {
            // Measured from the world's forward direction, not from the yaw just given to the
            // object.
            const Quaternion turn = Quaternion::euler(0, yaws[i], 0);
            ends[std::size_t(i)] = turn * Vector3::forward();
            if (const Handle<SceneObject>& mark = i == 0 ? Trans01 : Trans02) mark->setRotation(turn);
        }
    }
    if (onlyPlayer) {
        ListPossibleDes = {object().position()};
    } else {
        CaculatePos();
    }
}

void RovivuDestinationLimit::ShowMarks(bool isShown) {
    for (const Handle<SceneObject>& mark : {Trans01, Trans02}) {
        if (mark) mark->setActive(isShown);
    }
}

void RovivuDestinationLimit::CaculatePos() {
    ListPossibleDes.clear();
    // Points from Dummy through the object, so Dummy's place decides the middle of the arc.
    const Vector3 ahead = Dummy ? object().position() - Dummy->position() : object().forward();
    Sample(ahead);
    Sweep(ahead, -kStep, ends[0]);
    Sweep(ahead, kStep, ends[1]);
    if (ListPossibleDes.empty()) {
        // Keeps at least one destination in the list when no ground was found.
        ListPossibleDes.add(object().position());
        log::error("GD CHECK NAVMESH !!!!!!!!!!!!!!!!!!!", this);
    }
    ListBeetlePossibleDes.clear();
    for (const Vector3& end : ends) FindWalls(end);
}

void RovivuDestinationLimit::Sweep(Vector3 way, float step, const Vector3& end) {
    // The count is bounded because a direction tilted by Dummy's height may never come close
    // enough to a level end.
    for (int i = 0; i < kMostSteps; ++i) {
        way = Quaternion::euler(0, step, 0) * way;
        // Stops short of the end: from 0 towards 55 it samples 10, 20, 30 and 40, and returns at
        // 50.
        if (angle(way, end) < kStep) return;
        Sample(way);
    }
}

void RovivuDestinationLimit::Sample(const Vector3& way) {
    constexpr float kGroundWithin = 1;
    const Vector3 place = object().position() + way.normalized() * Radius;
    const auto ground = navigation().nearestPoint(place, kGroundWithin, 1 << kAreaWalkable, kWalks);
    // Directions without walkable ground nearby add nothing, so the list may be shorter than the
    // number of samples.
    if (ground) ListPossibleDes.add(*ground);
}

/// Above the end of the arc, as far as a beetle strikes.
void RovivuDestinationLimit::FindWalls(const Vector3& end) {
    constexpr float kBeetlesReach = 2, kWallWithin = 0.1f;
    const Vector3 side = Quaternion::lookRotation(end) * Vector3::right();
    // Eleven rays, each 5 degrees steeper than the last.
    for (float tilt = 5; tilt <= 55; tilt += 5) {
        // The negative angle turns the direction upwards.
        const Vector3 way = Quaternion::angleAxis(-tilt, side) * end;
        const auto hit = physics().ray(object().position(), way, kBeetlesReach);
        if (!hit) continue;
        const auto wall = navigation().nearestPoint(hit->point, kWallWithin, 1 << kAreaWall, kCrawlsOnWalls);
        if (wall) ListBeetlePossibleDes.add(*wall);
    }
}

Vector3 RovivuDestinationLimit::ShuffledDestination() const {
    return ListPossibleDes.empty() ? object().position() : gameRandom().pick(ListPossibleDes);
}

Vector3 RovivuDestinationLimit::ShuffledBeetleDestination(const NavAgent& agent) {
    // Works on a copy, since refused places are removed while the full list must last for the next
    // caller.
    untried = ListBeetlePossibleDes;
    while (!untried.empty()) {
        const int index = gameRandom().below(untried.size());
        const Vector3 place = untried[index];
        const NavPath path =
            navigation().path(agent.object().position(), place, agent.areaMask, agent.agentType);
        // A partial path does not count; the place is dropped, so the loop ends after trying each
        // wall place at most once.
        if (path.status == NavPath::Status::Complete) return place;
        untried.removeAt(index);
    }
    return ShuffledDestination();
}

DESCRIBE(RovivuDestinationLimit, Component) {
    FIELDS(Dummy, Trans01, Trans02, Radius);
}

}  // namespace QProject
