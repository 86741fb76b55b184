#pragma once

#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"

namespace engine {

/// Draws a band along points, turned towards the viewer.
class LineRenderer : public Renderer {
public:
    bool inWorld = true;  ///< the points are in the world, else in the object's own space
    bool loops = false;   ///< the last point joins the first
    float width = 1;      ///< factor for `widthCurve`
    Curve widthCurve = Curve::constant(0.1f);  ///< over the share of the length
    Gradient gradient;                         ///< over the share of the length, start to end

    int count() const { return static_cast<int>(points_.size()); }
    void setCount(int count);  ///< points that were there stay; 0 empties the line
    Vector3 point(int index) const;
    void setPoint(int index, const Vector3& point);  ///< an index beyond the count is left alone
    const List<Vector3>& points() const { return points_; }
    void setPoints(List<Vector3> points) { points_ = std::move(points); }

    Color startColor() const { return gradient.evaluate(0); }
    Color endColor() const { return gradient.evaluate(1); }
    void setStartColor(const Color& color) { setColors(color, endColor()); }
    void setEndColor(const Color& color) { setColors(startColor(), color); }
    void setColors(const Color& start, const Color& end);

private:
    List<Vector3> points_;
};

/// Draws the way that its object has come in the last seconds.
class TrailRenderer : public Renderer {
public:
    bool emits = true;
    float time = 1;  ///< how long a point stays; 0 keeps it empty
    float width = 1;
    Curve widthCurve = Curve::constant(0.1f);  ///< from the object to the end
    Gradient gradient;
    float pointDistance = 0.1f;  ///< a new point after this way

    /// Drops all points: before the object is used at another place, else a streak crosses the scene.
    void clear() { points_.clear(); }

    struct Point {
        Vector3 position;
        float time;
    };
    const std::vector<Point>& points() const { return points_; }  ///< oldest first

    void enabled() override;
    void disabled() override;

private:
    friend class Drawing;
    void record();  ///< once per frame, when everything has moved
    std::vector<Point> points_;
};

}  // namespace engine
