#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <span>

#include "engine/base/List.h"
#include "engine/math/Vector3.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"

namespace engine {

class ColliderTree;
class Contacts;
class Dynamics;
class TriangleMesh;

inline constexpr float kUnlimited = std::numeric_limits<float>::max();

/// Colliders, bodies, contacts and queries of the session.
///
/// Queries see everything as it stands at the call, triggers included. Without a mask they leave out the
/// layer that ignores rays. Directions may have any length; one of zero, or no length to go, meets nothing.
/// Rays and sphere casts leave out what their start lies in, meet meshes from the front only, and answer each
/// collider once, the nearest first. Overlaps come in the order of creation.
///
/// The forms with a buffer allocate nothing: they keep the first that fit, answer how many, and leave the
/// rest of the buffer as it was.
class Physics {
public:
    Physics();
    ~Physics();

    Vector3 gravity = {0, -9.81f, 0};

    // --- The nearest --------------------------------------------------------------------------------------

    std::optional<RayHit> ray(const Vector3& from, const Vector3& direction, float length = kUnlimited,
                              LayerMask layers = kDefaultRayLayers);
    std::optional<RayHit> line(const Vector3& from, const Vector3& to, LayerMask layers = kDefaultRayLayers);
    std::optional<RayHit> sphereCast(const Vector3& from, float radius, const Vector3& direction,
                                     float length = kUnlimited, LayerMask layers = kDefaultRayLayers);

    // --- All along the way --------------------------------------------------------------------------------

    List<RayHit> rayAll(const Vector3& from, const Vector3& direction, float length = kUnlimited,
                        LayerMask layers = kDefaultRayLayers);
    int rayAll(std::span<RayHit> hits, const Vector3& from, const Vector3& direction,
               float length = kUnlimited, LayerMask layers = kDefaultRayLayers);
    List<RayHit> sphereCastAll(const Vector3& from, float radius, const Vector3& direction,
                               float length = kUnlimited, LayerMask layers = kDefaultRayLayers);
    int sphereCastAll(std::span<RayHit> hits, const Vector3& from, float radius, const Vector3& direction,
                      float length = kUnlimited, LayerMask layers = kDefaultRayLayers);

    // --- What is there ------------------------------------------------------------------------------------

    List<Handle<Collider>> overlapSphere(const Vector3& center, float radius,
                                         LayerMask layers = kDefaultRayLayers);
    int overlapSphere(std::span<Handle<Collider>> found, const Vector3& center, float radius,
                      LayerMask layers = kDefaultRayLayers);
    /// The box lies along the world's axes.
    List<Handle<Collider>> overlapBox(const Vector3& center, const Vector3& halfSize,
                                      LayerMask layers = kDefaultRayLayers);
    int overlapBox(std::span<Handle<Collider>> found, const Vector3& center, const Vector3& halfSize,
                   LayerMask layers = kDefaultRayLayers);

    // --- For the session and the layer's own components ---------------------------------------------------

    void step(float seconds);
    void deliverContacts();

    ColliderTree& colliders() { return *colliders_; }
    Dynamics& dynamics() { return *dynamics_; }
    void forget(Collider& collider);
    /// Built once for each mesh, or for the skin around it.
    std::shared_ptr<const TriangleMesh> trianglesOf(Handle<Mesh> mesh, bool convex);

private:
    /// Sorted by distance, then by age; no more than `most`.
    void cast(const Vector3& from, float radius, const Vector3& direction, float length, LayerMask layers,
              std::size_t most);
    void findOverlapping(const Shape& shape, LayerMask layers);
    int give(std::span<RayHit> hits) const;
    int give(std::span<Handle<Collider>> found) const;

    std::unique_ptr<ColliderTree> colliders_;
    std::unique_ptr<Dynamics> dynamics_;
    std::unique_ptr<Contacts> contacts_;

    struct Met {
        Collider* collider;
        Impact impact;
    };
    std::vector<Met> met_;
    std::vector<Collider*> overlapping_;

    struct MeshEntry {
        ObjectId mesh;
        std::uint32_t version;
        bool convex;
        std::weak_ptr<const TriangleMesh> triangles;
    };
    std::vector<MeshEntry> meshes_;
};

Physics& physics();

}  // namespace engine
