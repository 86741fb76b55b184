#pragma once

#include "battle/weapons/special/beam/BrokenThorSub.h"

namespace QProject {

/// A ray that starts at the muzzle.
class BrokenThorRayMain : public BrokenThorRayBase {
public:
    /// Where all rays meet in this frame.
    struct Focus {
        Vector3 origin, des;
        Handle<RovivuPartDetectOnHit> part;  ///< that lies there, if any
        bool powerFirstBullet = false;
        bool mayTransition = false;  ///< the focus has just begun
    };

    BrokenThorRayMain(BrokenThorController& owner, const Handle<SceneObject>& effect, float maxDist,
                      const Handle<PlayerController>& player);

    BrokenThorSub sub;

    void Reset();
    void Update(const Vector3& origin);  ///< while the gun is idle
    void Update(const Focus& focus, const List<Vector3>& slidePath, int index);
    void UpdateSub(const Vector3& firePoint, const Vector3& reflectPoint);
    void Reflect(bool mayTransition, const Vector3& normal);
    void RemoveReflect(bool immediately);
    // It lets go: from where its reflection ended, or from where it ended itself.
    void SetupTransition();
    void SetupTransitionFromRovivu();

private:
    Vector3 TransformFirstDirectionToWorld(const Vector3& direction) const override;
    Vector3 TransformSecondDirectionToWorld(const Vector3& direction) const override;
    bool CheckRandomizeCond() const override;
    void Randomize() override;
    Points GetPointData(const Vector3& start) override;
    Points Legs();
    bool CheckDist() const;  ///< a wall is close ahead
    void DrawStraight(const Focus& focus, int index);
};

}  // namespace QProject
