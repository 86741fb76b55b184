#include "battle/scene/routes/RovivuWayPoint.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/physics/Physics.h"

namespace QProject {

namespace {

constexpr float kLowestDrop = 2;
constexpr float kHighJump = 2.1f;      // from this drop on
constexpr float kAboveWall = 0.3f;     // that the top of a wall lies at least above the start
constexpr float kLevelLanding = 0.5f;  // below this drop the jump is a mere hop

/// A hop at eye level, flatter the less it drops. `forward` is where the jumper faces.
std::array<Vector3, 2> LowJump(const Vector3& from, const Vector3& forward, const Vector3& landing) {
    const float drop = std::abs(from.y - landing.y);
    const float way = distance(from, landing.withY(from.y));
    const bool isHop = drop < kLevelLanding;
    const Vector3 first = from + forward * (way * (isHop ? 0.35f : 0.4f));
    const Vector3 second = from + forward * (way * (isHop ? 0.75f : std::max(drop * 0.45f, 0.8f)));
    return {first.withY(std::max(from.y, landing.y) + (isHop ? 0.7f : 0.5f)),
            second.withY(landing.y + (isHop ? 0.7f : std::max(drop * 0.5f, 0.5f)))};
}

Vector3 AboveStart(const Vector3& topOfWall, const Vector3& start) {
    return topOfWall.withY(std::max(topOfWall.y, start.y + kAboveWall));
}

}  // namespace

void WayPointPath::created() {
    if (!SplineRef) SplineRef = object().component<Path>();
}

void WayPointPath::InitSpline() {
    if (SplineRef) return;
    if (const auto point = object().component<RovivuWayPoint>()) {
        constexpr int kAttacks = 3;
        if (point->ActionType == 0) myType = MyType::Jump;
        if (point->ActionType == 1) myType = MyType::WallJump;
        if (point->ActionType == kAttacks) myType = MyType::AttackNow;
    }
    if (myType == MyType::AttackNow) return;
    SplineRef = object().add<Path>();
    for (const char* node : {"0000", "0001", "0002", "0003"}) create(node, object());
}

void WayPointPath::AutoGenerateNode(const Vector3& start, const Vector3& landing, const Vector3& topOfWall1,
                                    const Vector3& topOfWall2) {
    InitSpline();
    if (!SplineRef) return;
    const Vector3 from = object().position();
    const Vector3 forward = object().forward();
    const float height = std::max(std::abs(start.y - landing.y), kLowestDrop);
    const bool hasWall = topOfWall1 != Vector3();

    std::array<Vector3, 2> middle = {SplineRef->nodePosition(1), SplineRef->nodePosition(2)};
    if (hasWall) {
        middle = {topOfWall1, topOfWall2};
        if (myType == MyType::WallJump)
            middle = {AboveStart(topOfWall1, start), AboveStart(topOfWall2, start)};
    } else if (myType == MyType::Jump && height < kHighJump) {
        middle = LowJump(from, forward, landing);
    } else if (myType == MyType::Jump) {
        const float time = std::sqrt(2 * height / -physics().gravity.y);
        const Vector3 way = landing + Vector3::up() * height - start;
        const float speed = (way / time - (landing - start).normalized()).length();
        middle = {from + forward * (speed * time * 0.4f) + object().up() * 1.5f,
                  from + forward * (speed * time * 0.85f) - object().up() * (height * 0.4f)};
    }
    const std::array nodes = {start, middle[0], middle[1], landing};
    for (int i = 0; i < int(nodes.size()); ++i) {
        SplineRef->object().child(i)->setPosition(nodes[std::size_t(i)]);
    }
}

Vector3 WayPointPath::Node(int index) const {
    return SplineRef->nodePosition(index);
}

using MyType = WayPointPath::MyType;
DESCRIBE_ENUM(MyType, Jump, WallJump, AttackNow);

DESCRIBE(RovivuWayPoint, Component) {
    FIELDS(ActionType);
}
DESCRIBE(WayPointPath, Component) {
    FIELDS(myType, SplineRef);
}

}  // namespace QProject
