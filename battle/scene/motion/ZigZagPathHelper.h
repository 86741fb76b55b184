#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class NavAgent;
}

namespace QProject {

/// Turns a zombie's way into one that weaves from side to side. A way is kept until it is cleared.
class ZigZagPathHelper : public Component {
public:
    Handle<NavAgent> navMeshAgent;  ///< says on which ground it walks
    Handle<SceneObject> target;     ///< the last one given
    float zigZagAngle = 30;         ///< of each leg against the way
    float zigZagWidth = 2;
    float zigZagSegmentLength = 3;  ///< between its points
    List<Vector3> zigZagPath;
    int indexZigZagPath = 0;

    // From where its object stands. Without a way there it stays empty.
    void GenZigZagPath(const Handle<SceneObject>& newTarget);
    void GenZigZagPath(const Vector3& destination);
    void ForcedGenZigZagPath(const Handle<SceneObject>& newTarget);  ///< in place of the present one
    /// The same as the second, but it ends at the destination whatever was found or left out.
    void GenWholeWay(const Vector3& destination);
    void GenerateZigZagPath(List<Vector3> corners);
    void ClearPath() { zigZagPath.clear(); }

    const List<Vector3>& GetZigZagPath() const { return zigZagPath; }
    Vector3 GetCurZigZagPointByIndex() const { return zigZagPath[indexZigZagPath]; }
    bool IsAtLastPoint() const { return indexZigZagPath + 1 >= zigZagPath.size(); }
    Vector3 GetNextZigZagPoint();  ///< stays at the last

private:
    void Weave(const Vector3& from, const Vector3& to);
    int AgentType() const;
};

}  // namespace QProject
