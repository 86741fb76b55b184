/*
 * Measures a way through the child objects and finds the point at a given fraction of its length.
 * Questions about it first compare the children and settings with those last used, and rebuild the
 * cached positions and running lengths if they differ. A fraction then becomes a distance, the
 * running lengths turn that into a segment and a share of it, and the curve formula gives the
 * point.
 */
#include "engine/path/Path.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(Path, Component) {
    FIELDS(closed, smooth, tension, hasControlPoints);
}

/// Works the path out again when anything has changed since the last question.
void Path::follow() const {
    const auto children = object().childPointers();
    // The ids reveal children that were swapped, the versions one that moved, and the form a
    // setting that was written directly.
    bool isSame = children.size() == nodes_.size() && form() == form_;
    for (std::size_t i = 0; isSame && i < nodes_.size(); ++i) {
        isSame = nodes_[i] == Node{children[i]->id(), children[i]->placeVersion()};
    }
    if (!isSame) rebuild();
}

void Path::rebuild() const {
    nodes_.clear();
    positions_.clear();
    for (const SceneObject* child : object().childPointers()) {
        nodes_.push_back({child->id(), child->placeVersion()});
        positions_.push_back(child->position());
    }
    // Has to be stored before the measuring below, since `point` and `node` read `form_`, not the
    // public fields.
    form_ = form();

    const int count = static_cast<int>(positions_.size());
    const int steps = count < 2 ? 0 : closed ? count : count - 1;
    // With control points, 7 open nodes give 6 steps and 2 segments that share the node between
    // them. Nodes that do not fill a group of three add nothing: 6 open nodes still give 1
    // segment.
    const int segments = form_.hasControlPoints ? steps / 3 : steps;
    lengths_.assign(1, 0);
    for (int segment = 0; segment < segments; ++segment) {
        Vector3 before = point({segment, 0});
        for (int piece = 1; piece <= kPieces; ++piece) {
            const Vector3 after = point({segment, float(piece) / kPieces});
            lengths_.push_back(lengths_.back() + distance(before, after));
            before = after;
        }
    }
}

int Path::segmentCount() const {
    follow();
    return static_cast<int>(lengths_.size()) / kPieces;
}

float Path::length() const {
    follow();
    return lengths_.back();
}

float Path::segmentShare(int segment) const {
    if (segment < 0 || segment >= segmentCount()) {
        throw IndexError("the path " + object().name() + " has no segment " + std::to_string(segment));
    }
    const auto first = std::size_t(segment * kPieces);
    return lengths_.back() > 0 ? (lengths_[first + kPieces] - lengths_[first]) / lengths_.back() : 0;
}

/// A node by its index, also one before the first or after the last.
Vector3 Path::node(int index) const {
    const int count = static_cast<int>(positions_.size());
    // With 5 closed nodes, -1 becomes 4 and 5 becomes 0. An open path repeats its end node
    // instead, so `directionAt` has a neighbour on both sides there.
    if (form_.closed) return positions_[std::size_t((index + count) % count)];
    return positions_[std::size_t(std::clamp(index, 0, count - 1))];
}

Vector3 Path::point(Place place) const {
    if (form_.hasControlPoints) {
        const int first = 3 * place.segment;
        const float t = place.part, rest = 1 - t;
        return node(first) * (rest * rest * rest) + node(first + 1) * (3 * rest * rest * t) +
               node(first + 2) * (3 * rest * t * t) + node(first + 3) * (t * t * t);
    }
    const Vector3 from = node(place.segment);
    const Vector3 to = node(place.segment + 1);
    if (!form_.smooth) return mix(from, to, place.part);
    // At a tension of 0.5 the span equals the distance of the nodes; at 0 both bends vanish and
    // the points stay on the straight line.
    const float span = distance(from, to) * 2 * form_.tension;
    const Vector3 leaving = directionAt(place.segment) * span;
    const Vector3 arriving = directionAt(place.segment + 1) * span;
    const float t = place.part, t2 = t * t, t3 = t2 * t;
    return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) +
           arriving * (t3 - t2);
}

/// How a smooth path passes a node: from the one before it to the one after. Measured by the way between
/// them, so that it does not swing out where some stand close together.
Vector3 Path::directionAt(int index) const {
    const Vector3 before = node(index - 1), here = node(index), after = node(index + 1);
    const float way = distance(before, here) + distance(here, after);
    return way > 0 ? (after - before) / way : Vector3::zero();
}

Path::Place Path::placeAt(float fraction) const {
    const float inside = form_.closed ? fraction - std::floor(fraction) : clamp01(fraction);
    const float wanted = lengths_.back() * (std::isfinite(inside) ? inside : 0);
    // Finds the first running length beyond the wanted one, which passes over pieces without
    // length. The last entry stays out of the search, so `end` can be read even at the full
    // length. On a single straight segment of length 8, a wanted 4.25 lies before entry 9 with
    // 4.5: that is piece 8, half done, so the part is 8.5 / 16. Callers make sure that the length
    // is above 0.
    const auto end = std::upper_bound(lengths_.begin() + 1, lengths_.end() - 1, wanted);
    const auto piece = static_cast<int>(end - lengths_.begin()) - 1;
    const float before = *(end - 1);
    const float part = *end > before ? clamp01((wanted - before) / (*end - before)) : 1;
    return {piece / kPieces, (float(piece % kPieces) + part) / kPieces};
}

Vector3 Path::positionAt(float fraction) const {
    follow();
    if (positions_.empty()) return object().position();
    return lengths_.back() > 0 ? point(placeAt(fraction)) : positions_.front();
}

Vector3 Path::tangentAt(float fraction) const {
    follow();
    if (!(lengths_.back() > 0)) return object().forward();
    const float here = form_.closed ? fraction : clamp01(fraction);
    // The way over a short stretch, or a longer one where it turns back on itself.
    constexpr float kShortestReach = 0.001f;
    for (float reach = kShortestReach; reach < 1; reach *= 4) {
        // Near the end of an open path `placeAt` holds one of the two points, so the way is taken
        // from one side; on a closed path it goes round.
        const Vector3 way = point(placeAt(here + reach)) - point(placeAt(here - reach));
        if (const Vector3 direction = way.normalized(); direction != Vector3::zero()) return direction;
    }
    return object().forward();
}

Quaternion Path::rotationAt(float fraction) const {
    return Quaternion::lookRotation(tangentAt(fraction));
}

}  // namespace engine
