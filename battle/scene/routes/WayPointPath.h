#pragma once

#include <array>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// The curve of a jump from a way point. It has four nodes: start, two on the way, landing.
class WayPointPath : public Component {
public:
    enum class MyType : std::int32_t { Jump = 0, WallJump = 1, AttackNow = 2 };
    MyType myType = MyType::Jump;
    Handle<Path> SplineRef;  ///< none where nobody jumps; ask for no positions then
    float Force = 0;         ///< the speed forward
    float Height = 0;        ///< the drop
    bool Manual = false;     ///< `Calculate` leaves the nodes where they are
    bool Snap = false;       ///< it puts the landing on walkable ground
    bool Run = false;        ///< it is asked for
    float TotalTime = 0;     ///< that the drop takes

    /// From the start to the landing, over the top of a wall if there is one.
    void AutoGenerateNode(const Vector3& start, const Vector3& landing, const Vector3& topOfWall1,
                          const Vector3& topOfWall2);
    void InitSpline();  ///< unless it has one
    void RebuildTotalTime();

    // For those who lay out a scene.
    void SettingsChanged();
    void Calculate();  ///< the nodes from force and height

    Vector3 GetStartPosition() const { return Node(0); }
    Vector3 GetMid1Position() const { return Node(1); }
    Vector3 GetMid2Position() const { return Node(2); }
    Vector3 GetEndPosition() const { return Node(3); }
    float GetLength() const;

    void created() override;

private:
    using Middle = std::array<Vector3, 2>;

    Middle LowJump(const Vector3& landing) const;
    Middle OwnMiddle(const Vector3& landing) const;  ///< where there is no wall
    Vector3 Flown(float shareOfTime) const;          ///< straight ahead
    void ApplyForm();
    Vector3 Node(int index) const;
    void SetNodes(const std::array<Vector3, 4>& nodes);
};

}  // namespace QProject
