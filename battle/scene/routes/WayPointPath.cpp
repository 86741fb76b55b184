/*
 * Lays out the four-node curve of a jump, climb or attack. AutoGenerateNode works from a given
 * start and landing: it makes the path if needed, derives Height, TotalTime and Force in that
 * order, then takes the middle nodes from a wall's top or from OwnMiddle. Calculate works the
 * other way, placing nodes from the stored Force and the height between the outer ones. Flown
 * reads Force and TotalTime, so both have to be set before nodes are placed with it.
 */
#include "battle/scene/routes/WayPointPath.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/scene/motion/SplineRiders.h"
#include "battle/scene/routes/RovivuWayPoint.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/physics/Physics.h"

namespace QProject {

void WayPointPath::created() {
    if (!SplineRef) SplineRef = object().component<Path>();
    RebuildTotalTime();
}

void WayPointPath::RebuildTotalTime() {
    // The time of a free fall: a Height of 4.9 under gravity of -9.8 takes 1 second. Gravity has
    // to point down, or the root has no real value.
    TotalTime = std::sqrt(2 * std::abs(Height) / -physics().gravity.y);
}

void WayPointPath::InitSpline() {
    if (SplineRef) return;
    if (const auto point = object().component<RovivuWayPoint>()) {
        constexpr int kAttacks = 3;
        if (point->ActionType == 0) myType = MyType::Jump;
        if (point->ActionType == 1) myType = MyType::WallJump;
        if (point->ActionType == kAttacks) myType = MyType::AttackNow;
    }
    // An AttackNow point gets no path here, so SplineRef can still be null afterwards and callers
    // have to check it.
    if (myType != MyType::Jump && myType != MyType::WallJump) return;
    SplineRef = object().add<Path>();
    ApplyForm();
    Manual = myType == MyType::WallJump;
    Force = Manual ? 0 : 1.5f;
    Snap = true;
    for (const char* name : {"0000", "0001", "0002", "0003"}) {
        const Handle<SceneObject> node = create(name, object());
        node->add<SplineControlNode>();
        // Spreads the nodes one unit apart along the local z axis, at 0, 1, 2 and 3.
        if (Manual) node->setLocalPosition({0, 0, float(node->siblingIndex())});
    }
}

/// A jump is pulled towards its middle nodes; a climb goes straight through them.
void WayPointPath::ApplyForm() {
    SplineRef->hasControlPoints = myType != MyType::WallJump;
    SplineRef->tension = 0;
}

void WayPointPath::AutoGenerateNode(const Vector3& start, const Vector3& landing, const Vector3& topOfWall1,
                                    const Vector3& topOfWall2) {
    constexpr float kLowestDrop = 2;
    constexpr float kAboveStart = 0.3f;  // that the top of a wall lies at least
    InitSpline();
    if (!SplineRef) return;
    // The lower limit also keeps TotalTime above zero, by which the next step divides.
    Height = std::max(std::abs(start.y - landing.y), kLowestDrop);
    RebuildTotalTime();
    // For a landing 5 ahead and 2 below, adding Height cancels the drop; 5 / 0.64 less the unit
    // direction gives a Force of about 6.9.
    Force =
        ((landing + Vector3::up() * Height - start) / TotalTime - (landing - start).normalized()).length();
    Manual = true;
    Snap = false;
    ApplyForm();

    Middle middle = {topOfWall1, topOfWall2};
    // A zero vector stands for no wall.
    if (topOfWall1 == Vector3() || myType == MyType::AttackNow) {
        middle = OwnMiddle(landing);
    } else if (myType == MyType::WallJump) {
        for (Vector3& top : middle) top.y = std::max(top.y, start.y + kAboveStart);
    }
    SetNodes({start, middle[0], middle[1], landing});
}

WayPointPath::Middle WayPointPath::OwnMiddle(const Vector3& landing) const {
    constexpr float kHighJump = 2.1f;  // from this drop on
    const Vector3 up = object().up();
    if (myType == MyType::AttackNow) {
        const float rise = Height * 0.2f;
        return {Flown(0.3f).withY(object().position().y + rise), Flown(0.8f).withY(landing.y + rise)};
    }
    // A climb without a wall's top keeps its present middle nodes.
    if (myType != MyType::Jump) return {Node(1), Node(2)};
    if (Height < kHighJump) return LowJump(landing);
    // After a drop of 10, the second node lies 4 below the height of the object.
    return {Flown(0.4f) + up * 1.5f, Flown(0.85f) - up * (Height * 0.4f)};
}

/// A hop at eye level, flatter the less it drops.
WayPointPath::Middle WayPointPath::LowJump(const Vector3& landing) const {
    constexpr float kLevelLanding = 0.5f;  // below this drop the jump is a mere hop
    const Vector3 from = object().position(), forward = object().forward();
    const float drop = std::abs(from.y - landing.y);
    const float way = distance(from, landing.withY(from.y));
    const bool isHop = drop < kLevelLanding;
    const Vector3 first = from + forward * (way * (isHop ? 0.35f : 0.4f));
    // A drop of 1 over a way of 4 puts the first node 1.6 ahead and this one 3.2. The drop moves
    // it farther only from about 1.8 on.
    const Vector3 second = from + forward * (way * (isHop ? 0.75f : std::max(drop * 0.45f, 0.8f)));
    return {first.withY(std::max(from.y, landing.y) + (isHop ? 0.7f : 0.5f)),
            second.withY(landing.y + (isHop ? 0.7f : std::max(drop * 0.5f, 0.5f)))};
}

Vector3 WayPointPath::Flown(float shareOfTime) const {
    return object().position() + object().forward() * (Force * TotalTime * shareOfTime);
}

void WayPointPath::SettingsChanged() {
    RebuildTotalTime();
    if (SplineRef) ApplyForm();
    InitSpline();
    Calculate();
}

void WayPointPath::Calculate() {
    // Clears the request even when there is no path to work on.
    if (!std::exchange(Run, false) || !SplineRef) return;
    // Snapping comes before Height is measured, so that the height counts to the snapped landing.
    if (Snap) RovivuWayPoint::SnapToGround(*SplineRef->object().child(3));
    if (Manual) return;
    Height = std::abs(Node(0).y - Node(3).y);
    const Vector3 drop = object().up() * -Height;
    // drop points down, so subtracting it raises a node: with Height 5 the four lie at 0, +1, -2
    // and -5 along the object's up axis.
    SetNodes({Flown(0), Flown(0.3f) - drop * 0.2f, Flown(1) + drop * 0.4f, Flown(1) + drop});
}

float WayPointPath::GetLength() const {
    return SplineRef->length();
}

Vector3 WayPointPath::Node(int index) const {
    return SplineRef->nodePosition(index);
}

// Relies on the path's object having the four nodes as its first children, in order from start to
// landing.
void WayPointPath::SetNodes(const std::array<Vector3, 4>& nodes) {
    for (std::size_t i = 0; i < nodes.size(); ++i) SplineRef->object().child(int(i))->setPosition(nodes[i]);
}

using MyType = WayPointPath::MyType;
DESCRIBE_ENUM(MyType, Jump, WallJump, AttackNow);

DESCRIBE(WayPointPath, Component) {
    FIELDS(myType, SplineRef, Force, Height, Manual, Snap, Run);
    OPERATIONS(SettingsChanged, Calculate);
}

}  // namespace QProject
