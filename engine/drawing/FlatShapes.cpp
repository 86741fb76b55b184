/*
 * Turns sprites, lines, trails and particles into textured quads in the world, appended as runs of
 * four corners to the caller's list. addFlatShapes picks the builder by the renderer's actual
 * type: sprites and particles go through addQuad, while lines and trails feed their points in
 * order to a Band, which needs two of them before it adds a quad. The view gives the eye and axes
 * that turn shapes to the viewer, so their corners suit that view alone; a sprite that does not
 * face the camera uses its object's axes instead.
 */
#include "engine/drawing/FlatShapes.h"

#include <cmath>

#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

// `right` and `up` reach from the middle to the edges, so they are half the drawn width and
// height. The corners go round from the lower left, by way of the lower right.
void addQuad(std::vector<FlatVertex>& corners, const Vector3& middle, const Vector3& right, const Vector3& up,
             const Rect& part, const Color& color) {
    const Vector2 low = part.min(), high = part.max();
    corners.push_back({middle - right - up, low, color});
    corners.push_back({middle + right - up, {high.x, low.y}, color});
    corners.push_back({middle + right + up, high, color});
    corners.push_back({middle - right + up, {low.x, high.y}, color});
}

// --- Sprites ----------------------------------------------------------------------------------------------

void addSprite(const SpriteRenderer& renderer, const FlatView& view, std::vector<FlatVertex>& corners) {
    const Sprite* sprite = renderer.sprite.get();
    if (!sprite || !sprite->texture || sprite->pixelsPerUnit <= 0) return;
    const SceneObject& object = renderer.object();
    const Vector3 scale = object.worldScale();
    const Vector3 right = (renderer.facesCamera ? view.right : object.right()) * scale.x;
    const Vector3 up = (renderer.facesCamera ? view.up : object.up()) * scale.y;
    const Vector2 natural = sprite->size() / sprite->pixelsPerUnit;
    const Vector2 size = renderer.isSliced ? renderer.size : natural;
    const float width = float(sprite->texture->width()), height = float(sprite->texture->height());

    // Columns and rows of the picture, and how wide each is drawn: one of each unless borders keep their
    // size.
    const Borders borders = renderer.isSliced ? sprite->borders : Borders();
    const float unit = 1 / sprite->pixelsPerUnit;
    // Borders that need more room than there is shrink in proportion. With 16 pixels per unit,
    // borders of 16 left and right and a width of 1, they need 2, so fitX is 0.5 and x becomes 0,
    // 0.5, 0.5, 1; a width of 4 gives 0, 1, 3, 4. The tiny lower bound avoids a division by zero
    // without borders.
    const float fitX = std::min(1.0f, size.x / std::max(1e-6f, (borders.left + borders.right) * unit));
    const float fitY = std::min(1.0f, size.y / std::max(1e-6f, (borders.bottom + borders.top) * unit));
    const float x[4] = {0, borders.left * unit * fitX, size.x - borders.right * unit * fitX, size.x};
    const float y[4] = {0, borders.bottom * unit * fitY, size.y - borders.top * unit * fitY, size.y};
    const Rect& area = sprite->area;
    // The same cuts in pixels of the sprite's area, but without the fit: a squeezed border still
    // shows its whole picture.
    const float fromX[4] = {0, borders.left, area.width - borders.right, area.width};
    const float fromY[4] = {0, borders.bottom, area.height - borders.top, area.height};
    const Vector2 pivot = scaled(sprite->pivot, size);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Vector2 half{(x[column + 1] - x[column]) * 0.5f, (y[row + 1] - y[row]) * 0.5f};
            // Without borders the outer columns and rows have no width, so just the middle cell is
            // drawn.
            if (half.x <= 0 || half.y <= 0) continue;
            const Rect part{(area.x + fromX[column]) / width, (area.y + fromY[row]) / height,
                            (fromX[column + 1] - fromX[column]) / width,
                            (fromY[row + 1] - fromY[row]) / height};
            const Vector2 middle = Vector2{x[column], y[row]} + half - pivot;
            addQuad(corners, object.position() + right * middle.x + up * middle.y, right * half.x,
                    up * half.y, part, renderer.color);
        }
    }
}

// --- Bands ------------------------------------------------------------------------------------------------

/// A point of a band: where it is, half its width there, and the share of the length behind it.
struct BandPoint {
    Vector3 position;
    float halfWidth;
    float share;
    Color color;
};

/// Joins the last point to a new one by a quad whose sides are shared with its neighbours.
class Band {
public:
    Band(const FlatView& view, std::vector<FlatVertex>& corners) : view_(view), corners_(corners) {}

    void add(const BandPoint& point) {
        if (count_++ > 0) {
            const Vector3 way = point.position - last_.position;
            const Vector3 side = cross(way, view_.eye - point.position).normalized();
            // A quad starts with the side on which the last one ended, so both have the same two
            // corners there and no gap opens at a bend. The first quad has no such side and uses
            // its own at both ends.
            const Vector3 before = count_ == 2 ? side : side_;
            const Vector3 from = before * last_.halfWidth, to = side * point.halfWidth;
            corners_.push_back({last_.position - from, {last_.share, 0}, last_.color});
            corners_.push_back({point.position - to, {point.share, 0}, point.color});
            corners_.push_back({point.position + to, {point.share, 1}, point.color});
            corners_.push_back({last_.position + from, {last_.share, 1}, last_.color});
            side_ = side;
        }
        last_ = point;
    }

private:
    const FlatView& view_;
    std::vector<FlatVertex>& corners_;
    BandPoint last_{};
    Vector3 side_;
    int count_ = 0;
};

void addLine(const LineRenderer& line, const FlatView& view, std::vector<FlatVertex>& corners) {
    // A loop has one piece more, back to the first point: four points give 4 pieces and place(4)
    // is point 0 again, while an open line of four has 3.
    const int count = line.count(), pieces = count - (line.loops ? 0 : 1);
    // Also keeps place() from taking a remainder by a count of 0.
    if (count < 2) return;
    const auto place = [&](int index) {
        const Vector3 point = line.point(index % count);
        return line.inWorld ? point : line.object().toWorld(point);
    };
    float length = 0;
    for (int i = 0; i < pieces; ++i) length += distance(place(i), place(i + 1));
    Band band(view, corners);
    float way = 0;
    for (int i = 0; i <= pieces; ++i) {
        if (i > 0) way += distance(place(i - 1), place(i));
        // Points that all lie on one spot have no length and take the start of the curves.
        const float share = length > 0 ? way / length : 0;
        band.add({place(i), line.width * line.widthCurve.evaluate(share) * 0.5f, share,
                  line.gradient.evaluate(share)});
    }
}

void addTrail(const TrailRenderer& trail, const FlatView& view, std::vector<FlatVertex>& corners) {
    if (trail.points().empty() || trail.time <= 0) return;
    const float now = clock().time();
    Band band(view, corners);
    const auto add = [&](const Vector3& position, float age) {
        // With a time of 2, a point recorded 0.5 seconds ago has a share of 0.25.
        const float share = clamp01(age / trail.time);
        band.add({position, trail.width * trail.widthCurve.evaluate(share) * 0.5f, share,
                  trail.gradient.evaluate(share)});
    };
    for (const TrailRenderer::Point& point : trail.points()) add(point.position, now - point.time);
    // Recorded points lie apart; this one ties the band to where the object is now.
    if (trail.emits) add(trail.object().position(), 0);
}

// --- Particles --------------------------------------------------------------------------------------------

void addParticles(const ParticleSystem& system, const FlatView& view, std::vector<FlatVertex>& corners) {
    const SceneObject& object = system.object();
    const Vector3 scale = object.worldScale();
    const float sizeScale =
        system.inWorld ? 1 : std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    const int columns = std::max(system.sheetColumns, 1), rows = std::max(system.sheetRows, 1);
    for (const Particle& particle : system.particles()) {
        const float share = particle.lifetime > 0 ? clamp01(particle.age / particle.lifetime) : 1;
        const float grown = system.sizeOverLife.empty() ? 1 : system.sizeOverLife.evaluate(share);
        const float half = particle.size * grown * sizeScale * 0.5f;
        const Vector3 place = system.inWorld ? particle.position : object.toWorld(particle.position);
        Vector3 right = view.right * std::cos(particle.rotation) + view.up * std::sin(particle.rotation);
        Vector3 up = view.up * std::cos(particle.rotation) - view.right * std::sin(particle.rotation);
        float length = half;
        if (system.stretch > 0) {
            // A stretched particle points along its flight instead of using its rotation. The half
            // length grows by half the stretch times the speed: at speed 4 and stretch 0.5 by 1,
            // so the quad gets 2 longer.
            const Vector3 flight = system.inWorld ? particle.velocity
                                                  : object.directionToWorld(scaled(particle.velocity, scale));
            up = flight.normalized();
            right = cross(up, view.eye - place).normalized();
            length += flight.length() * system.stretch * 0.5f;
        }
        // Pictures follow one another over the particle's life, row by row from the top of the
        // sheet. With 4 columns and 2 rows a share of 0.6 gives picture 4, the first of the lower
        // row, at x 0 and y 0. A share of 1 would give 8 and is held at 7.
        const int picture = std::min(int(share * float(columns * rows)), columns * rows - 1);
        const float width = 1 / float(columns), height = 1 / float(rows);
        const Rect part{float(picture % columns) * width, 1 - float(picture / columns + 1) * height, width,
                        height};
        addQuad(corners, place, right * half, up * length, part,
                particle.color * system.colorOverLife.evaluate(share));
    }
}

}  // namespace

// Copies the camera's place and axes, so a view made before the camera moves keeps the old ones.
FlatView::FlatView(const Camera& camera)
    : eye(camera.object().position()),
      right(camera.object().right()),
      up(camera.object().up()),
      forward(camera.object().forward()) {}

void addFlatShapes(const Renderer& renderer, const FlatView& view, std::vector<FlatVertex>& corners) {
    if (const auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer)) {
        addSprite(*sprite, view, corners);
    } else if (const auto* line = dynamic_cast<const LineRenderer*>(&renderer)) {
        addLine(*line, view, corners);
    } else if (const auto* trail = dynamic_cast<const TrailRenderer*>(&renderer)) {
        addTrail(*trail, view, corners);
    } else if (const auto* particles = dynamic_cast<const ParticleSystem*>(&renderer)) {
        addParticles(*particles, view, corners);
    }
}

}  // namespace engine
