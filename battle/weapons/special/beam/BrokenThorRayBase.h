#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Easing.h"
#include "engine/math/Vector3.h"

namespace engine {
class LineRenderer;
class SceneObject;
}  // namespace engine

namespace QProject {

class BrokenThorController;
class PlayerController;
class RovivuBase;
class RovivuPartDetectOnHit;

/// A ray of the beam gun: a jittering curve with a glow at its end. It wanders about, or lies on a zombie and
/// hurts that at the gun's fire rate.
class BrokenThorRayBase {
public:
    /// Its object starts hidden, below the player's gun.
    BrokenThorRayBase(BrokenThorController& owner, const Handle<SceneObject>& effect, float maxDist,
                      const Handle<PlayerController>& player);
    virtual ~BrokenThorRayBase() = default;

    Vector3 CollisionPoint;  ///< where it ended last
    bool IsActive = false;   ///< shown

    void Activate() { SetActive(true); }
    void Deactivate() { SetActive(false); }
    void Destroy();
    void SetRovivu(const Handle<RovivuBase>& zombie) { rovivu = zombie; }
    void SetupDamTime(float offset);  ///< its next harm comes so much later than usual
    void UpdateWidth(float width);
    void StopTransition();

protected:
    /// A free ray runs through the middle to the end.
    struct Points {
        Vector3 middle, end;
    };
    virtual Vector3 TransformFirstDirectionToWorld(const Vector3& direction) const = 0;
    virtual Vector3 TransformSecondDirectionToWorld(const Vector3& direction) const = 0;
    virtual bool CheckRandomizeCond() const { return false; }  ///< it has been left behind
    virtual void Randomize() = 0;                              ///< picks where it wanders next
    virtual Points GetPointData(const Vector3& start) = 0;

    void FreeUpdate(const Vector3& start);
    void UpdateDir(bool forced);
    /// Sets both directions anew; the first by these angles.
    void Aim(float pitch, float yaw);
    static float SignedAngle(float least, float most);  ///< any between them, to either side
    float AnyLength() const;
    static std::optional<Vector3> Probe(const Vector3& from, const Vector3& direction, float length);

    bool CanCauseDmg();  ///< true once at each tick
    Handle<RovivuPartDetectOnHit> PickPart() const;
    /// Answers the part that it lies on, if any.
    Handle<RovivuPartDetectOnHit> RovivuUpdate(const Vector3& origin, bool isDamageFrame);
    void Behit(const Vector3& origin, const Handle<RovivuPartDetectOnHit>& part, bool isFocus,
               bool powerFirstBullet);

    void StartTransition(const Vector3& fromEnd);  ///< to a free end
    float TransitionShare() const;
    void AdvanceTransition();
    void DrawTransition(const Vector3& firstStart, const Vector3& secondStart);
    Vector3 Ahead(const Vector3& start, const Vector3& end) const;  ///< as far as the end, but straight on

    void Draw(const Vector3& origin, const Vector3& middle, const Vector3& end);
    void Draw(const List<Vector3>& path);
    static Vector3 CalMidPoint(const Vector3& origin, const Vector3& end, float height);

    BrokenThorController& brokenThor;
    Handle<PlayerController> player;
    Handle<SceneObject> obj, pointGlow;
    Handle<LineRenderer> lineRenderer;
    Handle<RovivuBase> rovivu;          ///< that it lies on
    float maxDist, dist = 0;            ///< of the first leg: at most, and now
    Vector3 firstDir, firstTargetDir;   ///< of the first leg, and where that turns to
    Vector3 secondDir;                  ///< from the middle on
    std::optional<Vector3> lastOrigin;  ///< since it was aimed last
    bool isTransition = false;          ///< its end slides to another place
    float transitionTime = 0;           ///< 0 to 1; below 0 it waits
    Easing easeAction = Easing::InCirc;

private:
    void SetActive(bool active);
    static Vector3 Jitter(float size);

    float nextTimeCauseDmg = 0;  ///< since the scene was loaded
    Vector3 endPointTransitionStart;
    std::optional<Vector3> endPointTransitionEnd;  ///< found when it is first needed
};

}  // namespace QProject
