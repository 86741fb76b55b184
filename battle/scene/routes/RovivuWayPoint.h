#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// Where zombies leave their way to jump, climb or attack.
class RovivuWayPoint : public Component {
public:
    int ActionType = 0;  ///< 0 jumps down, 1 jumps a wall, 2 the third kind of jump, 3 attacks at once
};

/// The curve of such a jump. It has four nodes: start, two on the way, landing.
class WayPointPath : public Component {
public:
    enum class MyType : std::int32_t { Jump = 0, WallJump = 1, AttackNow = 2 };
    MyType myType = MyType::Jump;
    Handle<Path> SplineRef;  ///< none where nobody jumps; ask for no positions then

    /// From the start to the landing, over the top of a wall if there is one.
    void AutoGenerateNode(const Vector3& start, const Vector3& landing, const Vector3& topOfWall1,
                          const Vector3& topOfWall2);

    Vector3 GetStartPosition() const { return Node(0); }
    Vector3 GetMid1Position() const { return Node(1); }
    Vector3 GetMid2Position() const { return Node(2); }
    Vector3 GetEndPosition() const { return Node(3); }

    void created() override;

private:
    void InitSpline();
    Vector3 Node(int index) const;
};

}  // namespace QProject
