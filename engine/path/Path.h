#pragma once

#include <cstdint>
#include <vector>

#include "engine/object/Component.h"

namespace engine {

/// A way through the child objects in their order, in the world. Places on it are given as fractions of its
/// length: 0 is the first node, 1 the end. Beyond that an open path holds its end and a closed one goes
/// round.
///
/// Moved, added and removed nodes count from the next question on. Several nodes may stand at one point.
class Path final : public Component {
public:
    bool closed = false;   ///< goes on from the last node to the first
    bool smooth = true;    ///< bends through the nodes; else straight from one to the next
    float tension = 0.5f;  ///< how wide it bends through them; at 0 it goes straight
    /// A smooth path meets only every third node; the two between pull it towards them.
    bool hasControlPoints = false;

    Vector3 positionAt(float fraction) const;
    Vector3 tangentAt(float fraction) const;  ///< the direction of travel, with a length of 1
    /// Looks along the path, upright.
    Quaternion rotationAt(float fraction) const;

    float length() const;
    int nodeCount() const { return object().childCount(); }
    Vector3 nodePosition(int node) const { return object().child(node)->position(); }
    int segmentCount() const;
    float segmentShare(int segment) const;  ///< of the whole length

    /// Works the path out anew. Never needed, since questions do it themselves.
    void rebuild() const;

private:
    static constexpr int kPieces = 16;  ///< straight ones by which a segment is measured

    /// What the path was worked out from.
    struct Node {
        ObjectId object;
        std::uint32_t version;
        bool operator==(const Node&) const = default;
    };
    struct Form {
        bool closed = false, smooth = false, hasControlPoints = false;
        float tension = 0;
        bool operator==(const Form&) const = default;
    };
    /// A place by its segment and the share of it that lies behind.
    struct Place {
        int segment = 0;
        float part = 0;
    };

    Form form() const { return {closed, smooth, smooth && hasControlPoints && nodeCount() > 3, tension}; }
    void follow() const;
    Vector3 node(int index) const;
    Vector3 directionAt(int index) const;
    Vector3 point(Place place) const;
    Place placeAt(float fraction) const;

    mutable std::vector<Node> nodes_;
    mutable std::vector<Vector3> positions_;
    mutable std::vector<float> lengths_;  ///< from the start to the end of each piece; begins with 0
    mutable Form form_;
};

}  // namespace engine
