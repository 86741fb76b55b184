/*
 * Answers ray, sphere and overlap queries, runs the physics step and shares out collision
 * triangles. A query brings the collider tree up to date, lets it propose candidates, tests each
 * one exactly and leaves the result in `met_` or `overlapping_`, from where it is copied out at
 * once. Both lists are reused, so a query overwrites the one before it. A ray is a sphere cast of
 * radius 0, and all casts end in `cast`. The step gathers contacts, which go out only when
 * `deliverContacts` is called.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/drawing/Mesh.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

Physics::Physics()
    : colliders_(std::make_unique<ColliderTree>()),
      dynamics_(std::make_unique<Dynamics>()),
      contacts_(std::make_unique<Contacts>()) {}
Physics::~Physics() = default;

// --- Rays and sphere casts --------------------------------------------------------------------------------

void Physics::cast(const Vector3& from, float radius, const Vector3& direction, float length,
                   LayerMask layers, std::size_t most) {
    // Cleared before the input is checked, so that refused input leaves an empty result and not
    // that of the query before.
    met_.clear();
    const Vector3 way = direction.normalized();
    // Written as `!(length > 0)` so that a length that is not a number is refused too.
    if (most == 0 || way == Vector3::zero() || !(length > 0) || !from.isFinite() || !way.isFinite()) return;
    colliders_->update();
    // Colliders at the same distance are ordered by id, so the result does not depend on the order
    // in which the tree offers them.
    const auto comesBefore = [](const Met& a, const Met& b) {
        if (a.impact.distance != b.impact.distance) return a.impact.distance < b.impact.distance;
        return a.collider->id() < b.collider->id();
    };
    // An infinite length is allowed and is cut to `kUnlimited` here.
    const Ray ray{from, way, std::min(length, kUnlimited)};
    float longest = ray.length;
    // The tree gets back how far hits still matter, which shrinks once enough are found.
    colliders_->along(ray, Vector3::one() * radius, layers, [&](Collider& collider) {
        Met met{&collider, {}};
        if (meet(met.collider->placed(), ray, radius, met.impact) && met.collider->isActiveAndEnabled()) {
            // `met_` stays sorted and never keeps more than `most`. With `most` 2 and hits at 1
            // and 3, a hit at 2 goes between them, the 3 drops out and `longest` becomes 2.001. A
            // hit at 5 would belong at the end of a full list and is not inserted.
            const auto place = std::ranges::upper_bound(met_, met, comesBefore);
            if (met_.size() < most || place != met_.end()) met_.insert(place, met);
            if (met_.size() > most) met_.pop_back();
            // A little more, for those at the same distance.
            if (met_.size() == most) longest = met_.back().impact.distance + 1e-3f;
        }
        return longest;
    });
}

namespace {

RayHit hitOf(Collider& collider, const Impact& impact) {
    return {collider, collider.object(), impact.point, impact.normal, impact.distance};
}

}  // namespace

// Needs room for all of `met_`; the caller ensures this by passing the size of the span to `cast`
// as `most`.
int Physics::give(std::span<RayHit> hits) const {
    for (std::size_t i = 0; i < met_.size(); ++i) hits[i] = hitOf(*met_[i].collider, met_[i].impact);
    return static_cast<int>(met_.size());
}

std::optional<RayHit> Physics::ray(const Vector3& from, const Vector3& direction, float length,
                                   LayerMask layers) {
    return sphereCast(from, 0, direction, length, layers);
}

// Two equal points give length 0, which `cast` refuses, so nothing is hit.
std::optional<RayHit> Physics::line(const Vector3& from, const Vector3& to, LayerMask layers) {
    return ray(from, to - from, distance(from, to), layers);
}

std::optional<RayHit> Physics::sphereCast(const Vector3& from, float radius, const Vector3& direction,
                                          float length, LayerMask layers) {
    // With room for one hit, each nearer one replaces the last and shortens the search.
    cast(from, radius, direction, length, layers, 1);
    if (met_.empty()) return {};
    return hitOf(*met_[0].collider, met_[0].impact);
}

List<RayHit> Physics::rayAll(const Vector3& from, const Vector3& direction, float length, LayerMask layers) {
    return sphereCastAll(from, 0, direction, length, layers);
}

int Physics::rayAll(std::span<RayHit> hits, const Vector3& from, const Vector3& direction, float length,
                    LayerMask layers) {
    return sphereCastAll(hits, from, 0, direction, length, layers);
}

List<RayHit> Physics::sphereCastAll(const Vector3& from, float radius, const Vector3& direction, float length,
                                    LayerMask layers) {
    // The limit is never reached, so the search keeps its full length and every hit is kept,
    // nearest first.
    cast(from, radius, direction, length, layers, std::numeric_limits<std::size_t>::max());
    List<RayHit> hits;
    for (const Met& met : met_) hits.add(hitOf(*met.collider, met.impact));
    return hits;
}

int Physics::sphereCastAll(std::span<RayHit> hits, const Vector3& from, float radius,
                           const Vector3& direction, float length, LayerMask layers) {
    // An empty span makes `most` 0, and `cast` returns before it searches.
    cast(from, radius, direction, length, layers, hits.size());
    return give(hits);
}

// --- Overlaps ---------------------------------------------------------------------------------------------

void Physics::findOverlapping(const Shape& shape, LayerMask layers) {
    overlapping_.clear();
    colliders_->update();
    // The bounds only pick candidates; the exact test of the shapes decides.
    colliders_->overlapping(boundsOf(shape), layers, [&](Collider& collider) {
        if (overlap(shape, collider.placed()) && collider.isActiveAndEnabled()) {
            overlapping_.push_back(&collider);
        }
    });
    // Sorted by id, so that equal scenes give equal lists whatever the order in the tree.
    std::ranges::sort(overlapping_, [](const Collider* a, const Collider* b) { return a->id() < b->id(); });
}

// What does not fit is left out: with 5 found and room for 3, the three lowest ids are written and
// 3 is returned.
int Physics::give(std::span<Handle<Collider>> found) const {
    const std::size_t count = std::min(found.size(), overlapping_.size());
    std::copy_n(overlapping_.begin(), count, found.begin());
    return static_cast<int>(count);
}

List<Handle<Collider>> Physics::overlapSphere(const Vector3& center, float radius, LayerMask layers) {
    findOverlapping(Shape::ball(center, radius), layers);
    return {overlapping_.begin(), overlapping_.end()};
}

int Physics::overlapSphere(std::span<Handle<Collider>> found, const Vector3& center, float radius,
                           LayerMask layers) {
    findOverlapping(Shape::ball(center, radius), layers);
    return give(found);
}

List<Handle<Collider>> Physics::overlapBox(const Vector3& center, const Vector3& halfSize, LayerMask layers) {
    findOverlapping(Shape::box(center, halfSize), layers);
    return {overlapping_.begin(), overlapping_.end()};
}

int Physics::overlapBox(std::span<Handle<Collider>> found, const Vector3& center, const Vector3& halfSize,
                        LayerMask layers) {
    findOverlapping(Shape::box(center, halfSize), layers);
    return give(found);
}

// --- The step ---------------------------------------------------------------------------------------------

void Physics::step(float seconds) {
    // The dynamics need colliders that are up to date, and objects may have moved since the last
    // step.
    colliders_->update();
    dynamics_->step(seconds, gravity, *colliders_);
    // The bodies have moved their objects, so the tree must follow before triggers are looked for;
    // otherwise they would be found at the old places.
    colliders_->update();
    colliders_->keepInShape();
    contacts_->findTriggered(*colliders_);
    dynamics_->reportTouches(*contacts_);
}

void Physics::deliverContacts() {
    contacts_->deliver();
}

// The tree and the dynamics each keep their own record of a collider, so both must be told.
void Physics::forget(Collider& collider) {
    colliders_->remove(collider);
    dynamics_->forget(collider);
}

namespace {

// Takes all vertices, even those that no triangle uses; a hull needs no indices.
std::vector<Vector3> pointsOf(const MeshShape& shape) {
    std::vector<Vector3> points;
    for (const MeshVertex& vertex : shape.vertices) points.push_back(vertex.position);
    return points;
}

std::vector<Triangle> trianglesOfShape(const MeshShape& shape) {
    std::vector<Triangle> triangles;
    // Indices left over at the end are ignored: 7 of them give two triangles. Adding to `i`, not
    // subtracting from the size, keeps an empty list from wrapping around.
    for (std::size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
        const std::uint32_t* corner = &shape.indices[i];
        // A triangle that names a vertex beyond the end is skipped, as reading it would go outside
        // the array.
        if (std::max({corner[0], corner[1], corner[2]}) >= shape.vertices.size()) continue;
        triangles.push_back({shape.vertices[corner[0]].position, shape.vertices[corner[1]].position,
                             shape.vertices[corner[2]].position});
    }
    return triangles;
}

}  // namespace

// Colliders with the same mesh, version and form share one set of triangles. The entries don't
// keep it alive: it goes with its last user, and its entry is erased at the next call. A changed
// version gets a new set, while holders of the old one keep theirs.
std::shared_ptr<const TriangleMesh> Physics::trianglesOf(Handle<Mesh> mesh, bool convex) {
    std::erase_if(meshes_, [](const MeshEntry& entry) { return entry.triangles.expired(); });
    const std::uint32_t version = mesh ? mesh->version() : 0;
    for (const MeshEntry& entry : meshes_) {
        if (entry.mesh == mesh.id() && entry.version == version && entry.convex == convex) {
            return entry.triangles.lock();
        }
    }
    // Without a mesh the triangles are built from this empty shape, so the caller still gets an
    // object and not null.
    const MeshShape none;
    const MeshShape& shape = mesh ? mesh->shape() : none;
    auto triangles = std::make_shared<const TriangleMesh>(convex ? TriangleMesh::hullOf(pointsOf(shape))
                                                                 : TriangleMesh(trianglesOfShape(shape)));
    meshes_.push_back({mesh.id(), version, convex, triangles});
    return triangles;
}

}  // namespace engine
