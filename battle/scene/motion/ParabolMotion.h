#pragma once

#include <limits>
#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Carries its object along a chain of parabolas, each through three of the objects below a root.
class ParabolMotion : public Component {
public:
    /// y = a x² + b x + c.
    struct Parabola2D {
        Parabola2D() = default;
        Parabola2D(float a, float b, float c, float length);
        Parabola2D(Vector2 first, Vector2 second, Vector2 third);  ///< through them

        float a = 0, b = 0, c = 0;
        Vector2 E;         ///< the vertex; that of a straight line is at x = 0
        float Length = 0;  ///< from the first point to the third

        float f(float x) const { return a * x * x + b * x + c; }
        void setMetadata();  ///< the vertex anew
    };

    /// From A over B to C.
    struct Parabola3D {
        float Length = 0;  ///< of the straight ways between them
        Vector3 A, B, C;
        Parabola2D parabola2D;  ///< its profile
        Vector3 h;              ///< whither and how far it rises
        bool tooClose = false;  ///< they stand above each other: it rises and falls on the spot

        void Set(const Vector3& start, const Vector3& over, const Vector3& end);
        Vector3 GetPositionAtLength(float length) const;
        Vector3 getHighestPoint() const;
    };

    /// The whole chain.
    struct ParabolaFly {
        /// The points are taken in the order of their names. Throws unless their number is odd.
        explicit ParabolaFly(const SceneObject& root);

        List<Handle<SceneObject>> Points;
        List<Parabola3D> parabolas;
        List<float> partDuration;  ///< seconds for each
        float completeDuration = 0;

        struct Moment {
            int index = 0;   ///< of the parabola
            float time = 0;  ///< inside it
        };
        void RefreshTransforms(float speed);  ///< from where the points stand now
        Moment GetParabolaIndexAtTime(float time) const;
        Vector3 GetPositionAtTime(float time) const;
        float GetDuration() const { return completeDuration; }
        Vector3 getHighestPoint(int index) const { return parabolas[index].getHighestPoint(); }
    };

    float Speed = 1;  ///< metres a second
    Handle<SceneObject> ParabolaRoot;
    bool Autostart = true;
    bool Animation = true;     ///< it is on its way
    bool nextParbola = false;  ///< for one frame, when it has come into the next parabola
    float animationTime = kOver;
    std::optional<ParabolaFly> parabolaFly;

    void FollowParabola();  ///< from the first point
    void StopFollow() { animationTime = kOver; }

    void RefreshTransforms(float speed) { parabolaFly.value().RefreshTransforms(speed); }
    Vector3 GetPositionAtTime(float time) const { return parabolaFly.value().GetPositionAtTime(time); }
    float GetDuration() const { return parabolaFly.value().GetDuration(); }
    Vector3 getHighestPoint(int index) const { return parabolaFly.value().getHighestPoint(index); }
    const List<Handle<SceneObject>>& getPoints() const { return parabolaFly.value().Points; }

    // The direction has a length of 1.
    static float DistanceToLine(const Vector3& origin, const Vector3& direction, const Vector3& point);
    static Vector3 ClosestPointInLine(const Vector3& origin, const Vector3& direction, const Vector3& point);

    void started() override;
    void frame() override;

private:
    static constexpr float kOver = std::numeric_limits<float>::max();
};

}  // namespace QProject
