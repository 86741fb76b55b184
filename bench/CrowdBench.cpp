// A wave of walkers: each has an agent, a trigger around it, and 14 capsules on the bones of a skeleton of 60
// that moves in every frame. Three rays for each walker look for somebody to hit. Beside it the same work
// done by hand: the same agents in Detour's own crowd, the same shapes in a Bullet world, the same bones in
// plain arrays.

#include <DetourCrowd.h>
#include <DetourNavMesh.h>
#include <benchmark/benchmark.h>
#include <btBulletCollisionCommon.h>

#include <array>
#include <atomic>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <new>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMeshBuilder.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace {
// Counts calls of the global operator new in the whole program; crowd() takes the difference of
// two readings. Relaxed order is enough, because no other data depends on the number.
std::atomic<long> allocations = 0;
}

// Not inlined: the compiler would take malloc and free for a wrong pair.
[[gnu::noinline]] void* operator new(std::size_t size) {
    allocations.fetch_add(1, std::memory_order_relaxed);
    // malloc(0) may return null, which would pass for a lack of memory, so an empty request takes
    // one byte. Memory that code takes straight from malloc is not counted.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
// Both forms of delete must end in free(), since the memory comes from malloc. The compiler may
// choose the one with a size.
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

namespace {

using namespace engine;

constexpr int kBones = 60;
constexpr int kCapsules = 14;
constexpr int kRaysEach = 3;
constexpr float kSide = 50;  ///< of the square ground
constexpr float kFrame = 1 / 60.0f;
constexpr float kRadius = 0.3f;
constexpr float kSpeed = 1.5f;
constexpr float kRayLength = 30;

/// The skeleton: chains of limbs from a spine, as figures have.
int parentOf(int bone) {
    // Every sixth bone belongs to the spine: 13 hangs on 12, 12 on 6, 6 on 0. A parent's number is
    // lower than its child's, so one pass upwards finds each parent ready. Bone 0 gives itself, so
    // callers treat it apart.
    return bone % 6 == 0 ? std::max(0, bone - 6) : bone - 1;
}
Vector3 placeOf(int bone) {
    return bone % 6 == 0 ? Vector3{0, 0.15f, 0} : Vector3{bone % 12 < 6 ? 0.1f : -0.1f, 0, 0.02f};
}
bool hasCapsule(int bone) {
    // Picks bones 1, 5, 9 and so on to 53, which makes 14. Bone 57 fits the pattern, but 57 / 4 =
    // 14 is past the limit.
    return bone % 4 == 1 && bone / 4 < kCapsules;
}
Quaternion poseOf(int bone, float time) {
    // The turn grows by 0.1 within each second and then jumps back, with a fixed 0.01 more for
    // each further bone.
    const float turn = 0.1f * (time - std::floor(time)) + 0.01f * float(bone);
    return Quaternion{turn, 0, turn * 0.5f, 1}.normalized();
}

// Stays 2 away from the edges, so both coordinates lie between -23 and 23. Height 0 is the top of
// the ground box, which is 1 high and centred at -0.5.
Vector3 spot(Random& random) {
    const float half = kSide / 2 - 2;
    return {random.range(-half, half), 0, random.range(-half, half)};
}
struct Shot {
    Vector3 from;
    Vector3 way;
};
// Both ends lie 1 above the ground, so the ray runs level through the crowd.
Shot shot(Random& random) {
    const Vector3 from = spot(random) + Vector3::up();
    return {from, (spot(random) + Vector3::up() - from).normalized()};
}

/// Stands in for the animator, and for the mind of a zombie.
class Marcher : public Component {
public:
    std::vector<SceneObject*> bones;
    Handle<NavAgent> agent;

    void frame() override {
        // Offsets in tenths of a second keep the walkers from all holding the same pose.
        const float time = engine::clock().time() + 0.1f * float(number() % 10);
        for (int i = 0; i < kBones; ++i) bones[std::size_t(i)]->setLocalRotation(poseOf(i, time));
        // A search may last more than one frame; without the second test a waiting agent would be
        // given a new goal in each of them.
        if (!agent->hasPath() && !agent->isPathPending()) agent->setDestination(spot(gameRandom()));
    }
};
DESCRIBE(Marcher, Component) {}

struct LayerCrowd {
    explicit LayerCrowd(int count) {
        const Handle<SceneObject> ground = create("ground");
        ground->setLayer(kLayerGround);
        ground->setPosition({0, -0.5f, 0});
        ground->add<BoxCollider>()->setSize({kSide, 1, kSide});
        // The ground must stand before its triangles are gathered, and the mesh must be there
        // before the walkers bring their agents.
        navigation().add(buildNavGround(0, solidTriangles()));
        engine::clock().setStepLength(kFrame);  // one physics step in each frame
        for (int i = 0; i < count; ++i) addWalker();
    }

    void addWalker() {
        const Handle<SceneObject> root = create("walker");
        root->setLayer(kLayerRovivu);
        root->setPosition(spot(random));
        root->add<Body>()->setKinematic(true);
        const Handle<SphereCollider> around = root->add<SphereCollider>();
        around->setTrigger(true);
        around->setCenter({0, 1, 0});
        const Handle<NavAgent> agent = root->add<NavAgent>();
        agent->radius = kRadius;
        agent->speed = kSpeed;
        const Handle<Marcher> marcher = root->add<Marcher>();
        marcher->agent = agent;
        for (int i = 0; i < kBones; ++i) {
            SceneObject* parent = i == 0 ? root.get() : marcher->bones[std::size_t(parentOf(i))];
            const Handle<SceneObject> bone = create("bone", parent);
            bone->setLayer(kLayerRovivu);
            bone->setLocalPosition(placeOf(i));
            // The index in this list is the bone's number. The parent lookup above relies on it,
            // and Marcher::frame() reads all 60, so no frame may run before the loop is done.
            marcher->bones.push_back(bone.get());
            if (!hasCapsule(i)) continue;
            const Handle<CapsuleCollider> capsule = bone->add<CapsuleCollider>();
            capsule->setRadius(0.08f);
            capsule->setHeight(0.3f);
        }
    }

    int frame(int walkers) {
        session.frame();
        int hits = 0;
        for (int i = 0; i < walkers * kRaysEach; ++i) {
            const Shot next = shot(random);
            // Adds 0 or 1, so the result counts rays that hit something, not the walkers they hit.
            hits += physics().ray(next.from, next.way, kRayLength, maskOf({kLayerRovivu})).has_value();
        }
        return hits;
    }

    Session session;
    // The fixed seed repeats the start places in each run. Goals come from gameRandom() instead,
    // so this one serves start places and rays.
    Random random{5};
};

/// The shapes in Bullet's ready world.
class BulletShapes {
public:
    // The count is not needed here; DirectCrowd passes it to either kind of shapes.
    explicit BulletShapes(int) {
        world.getPairCache()->setOverlapFilterCallback(&filter);
        // Bullet now refreshes only the boxes of active objects. add() forbids its objects to fall
        // asleep, so moved ones are still refreshed.
        world.setForceUpdateAllAabbs(false);
    }
    ~BulletShapes() {
        // The world keeps plain pointers, and the objects are destroyed before it, so they must
        // leave it first.
        for (const auto& object : objects) world.removeCollisionObject(object.get());
    }

    void add(int walker, bool isAround) {
        btCollisionObject& object = *objects.emplace_back(std::make_unique<btCollisionObject>());
        object.setCollisionShape(isAround ? static_cast<btCollisionShape*>(&ball) : &capsule);
        object.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT |
                                 btCollisionObject::CF_NO_CONTACT_RESPONSE);
        object.setActivationState(DISABLE_DEACTIVATION);
        // The filter reads both indices, and adding an object can already ask it about pairs, so
        // they are set before addCollisionObject().
        object.setUserIndex(walker);
        object.setUserIndex2(isAround);
        world.addCollisionObject(&object);
    }
    // The index is the order of add(): 15 shapes for each walker, so those of walker 2 start at
    // 30. Only the transform changes here; the boxes follow in findOverlaps(), which must
    // therefore run before isHit().
    void move(std::size_t index, const Vector3& at, const Quaternion& turn) {
        objects[index]->setWorldTransform(
            btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), {at.x, at.y, at.z}));
    }
    void findOverlaps() { world.performDiscreteCollisionDetection(); }
    bool isHit(const Shot& shot) {
        const Vector3 end = shot.from + shot.way * kRayLength;
        const btVector3 from{shot.from.x, shot.from.y, shot.from.z};
        const btVector3 to{end.x, end.y, end.z};
        btCollisionWorld::ClosestRayResultCallback hit(from, to);
        world.rayTest(from, to, hit);
        return hit.hasHit();
    }

private:
    /// Only what surrounds a walker looks for others.
    struct Filter : btOverlapFilterCallback {
        // The ball of walker 3 pairs with a capsule or ball of walker 5, but not with its own
        // capsules. Two capsules never pair, which spares most of the work.
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
            const auto* one = static_cast<btCollisionObject*>(a->m_clientObject);
            const auto* other = static_cast<btCollisionObject*>(b->m_clientObject);
            return one->getUserIndex() != other->getUserIndex() &&
                   (one->getUserIndex2() | other->getUserIndex2());
        }
    };
    // The order matters: the dispatcher points at the configuration, and the world at the three
    // before it. Being last, the objects go first.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    Filter filter;
    btCollisionWorld world{&dispatcher, &broadphase, &configuration};
    btSphereShape ball{0.5f};
    // Bullet counts the height without the round ends: 0.14 + 2 * 0.08 = 0.3, the height set in
    // LayerCrowd.
    btCapsuleShape capsule{0.08f, 0.14f};
    std::vector<std::unique_ptr<btCollisionObject>> objects;
};

/// The shapes in nothing but Bullet's tree, with the exact tests of the layer: the least that it can cost.
class BareShapes {
public:
    // The tree keeps the address of each entry, so the vector must never move. Room for 15 shapes
    // a walker, 3000 for 200, is taken at once, and add() must not be called more often than that.
    explicit BareShapes(int walkers) { shapes.reserve(std::size_t(walkers) * (kCapsules + 1)); }

    void add(int walker, bool isAround) {
        Entry& entry =
            shapes.emplace_back(Entry{Shape::ball({}, isAround ? 0.5f : 0.08f), nullptr, walker, isAround});
        // The leaf can be made only now, because it needs the entry's final address.
        entry.leaf = tree.add(boundsOf(entry.shape), &entry);
    }
    void move(std::size_t index, const Vector3& at, const Quaternion& turn) {
        Entry& entry = shapes[index];
        entry.shape.center = at;
        // Half of the capsule's straight part of 0.14, turned with the bone. What surrounds a
        // walker stays a ball and needs no axis.
        if (!entry.isAround) entry.shape.axis = turn * Vector3{0, 0.07f, 0};
        tree.move(entry.leaf, boundsOf(entry.shape), 0.2f);
    }
    void findOverlaps() {
        for (const Entry& entry : shapes) {
            if (!entry.isAround) continue;
            tree.overlapping(boundsOf(entry.shape), [&](void* thing) {
                const Entry& other = *static_cast<Entry*>(thing);
                // The tree only compares boxes, so the exact test follows. Two surrounding balls
                // that meet are counted twice, once from each side.
                if (other.walker != entry.walker) overlaps += overlap(entry.shape, other.shape);
            });
        }
    }
    bool isHit(const Shot& shot) {
        const Ray ray{shot.from, shot.way, kRayLength};
        float nearest = kRayLength;
        tree.along(ray, {}, [&](void* thing) {
            Impact impact;
            if (meet(static_cast<Entry*>(thing)->shape, ray, 0, impact))
                nearest = std::min(nearest, impact.distance);
            // Hands the nearest distance so far back to the tree: after hits at 12 and 7 it is 7.
            // With no hit it stays at the full length, which isHit() reports as a miss.
            return nearest;
        });
        return nearest < kRayLength;
    }

private:
    struct Entry {
        Shape shape;
        BoxTree::Leaf leaf;
        int walker;
        bool isAround;
    };
    BoxTree tree;
    std::vector<Entry> shapes;
    long overlaps = 0;
};

/// The same crowd by hand: Detour's own, and bones in plain arrays.
template <class Shapes>
struct DirectCrowd {
    // localPlace is set once in addWalker(); the other three are worked out anew in every frame.
    struct Bone {
        Vector3 place, localPlace;
        Quaternion turn, localTurn;
    };
    struct Walker {
        int agent;
        std::array<Bone, kBones> bones;
    };

    explicit DirectCrowd(int count) : shapes(count) {
        const Handle<SceneObject> ground = create("ground");
        ground->setPosition({0, -0.5f, 0});
        ground->add<BoxCollider>()->setSize({kSide, 1, kSide});
        mesh = &navigation().add(buildNavGround(0, solidTriangles()));
        // Room for exactly count agents of a radius up to 1. The cast is needed because Detour's
        // crowd asks for a mesh that is not const.
        crowd.init(count, 1, const_cast<dtNavMesh*>(mesh->query().getAttachedNavMesh()));
        // Agents get avoidance type 0 from their zeroed parameters, so set 0 is the one they steer
        // by. It is copied, changed and written back, which keeps its other values.
        dtObstacleAvoidanceParams choice = *crowd.getObstacleAvoidanceParams(0);
        choice.horizTime = 1;
        choice.adaptiveDivs = 5;
        choice.adaptiveRings = 2;
        choice.adaptiveDepth = 2;
        crowd.setObstacleAvoidanceParams(0, &choice);
        for (int i = 0; i < count; ++i) addWalker(i);
    }

    void addWalker(int number) {
        dtCrowdAgentParams params{};
        params.radius = kRadius;
        params.height = 2;
        params.maxAcceleration = 8;
        params.maxSpeed = kSpeed;
        params.collisionQueryRange = kRadius * 2 + kSpeed;
        params.pathOptimizationRange = kRadius * 30;
        params.updateFlags = DT_CROWD_OBSTACLE_AVOIDANCE;
        const Vector3 start = spot(random);
        Walker& walker = walkers.emplace_back();
        // Detour reads three floats from this address, so x, y and z must lie side by side in
        // Vector3.
        walker.agent = crowd.addAgent(&start.x, &params);
        for (int i = 0; i < kBones; ++i) walker.bones[std::size_t(i)].localPlace = placeOf(i);
        // The ball comes first and then the capsules in the order of their bones; frame() counts
        // through the shapes in the same order.
        shapes.add(number, true);
        for (int i = 0; i < kCapsules; ++i) shapes.add(number, false);
    }

    int frame(int) {
        time += kFrame;
        crowd.update(kFrame, nullptr);
        std::size_t next = 0;
        for (Walker& walker : walkers) {
            const dtCrowdAgent& agent = *crowd.getAgent(walker.agent);
            const Vector3 at{agent.npos[0], agent.npos[1], agent.npos[2]};
            // Chooses a new goal when there is none or the walker is within 0.1 of it. Taking the
            // height from the walker itself leaves only the distance along the ground.
            if (agent.targetState == DT_CROWDAGENT_TARGET_NONE ||
                distance(at, {agent.targetPos[0], at.y, agent.targetPos[2]}) < 0.1f) {
                const NavSpot goal = mesh->nearest(spot(random), 2, kAllAreas);
                crowd.requestMoveTarget(walker.agent, goal.polygon, &goal.point.x);
            }
            const Quaternion heading = Quaternion::lookRotation({agent.vel[0], 0, agent.vel[2]});
            shapes.move(next++, at + Vector3::up(), heading);
            for (int i = 0; i < kBones; ++i) {
                Bone& bone = walker.bones[std::size_t(i)];
                const Bone& parent = walker.bones[std::size_t(parentOf(i))];
                bone.localTurn = poseOf(i, time);
                // Each bone builds on its parent's place and turn of this same frame, which the
                // lower number guarantees; bone 0 builds on the walker's own.
                const Quaternion above = i == 0 ? heading : parent.turn;
                bone.place = (i == 0 ? at : parent.place) + above * bone.localPlace;
                bone.turn = above * bone.localTurn;
                // Only bones with a capsule move the counter on, so it advances by 15 for each
                // walker. One step too many would move another walker's shapes.
                if (hasCapsule(i)) shapes.move(next++, bone.place, bone.turn);
            }
        }
        shapes.findOverlaps();
        int hits = 0;
        for (std::size_t i = 0; i < walkers.size() * kRaysEach; ++i) hits += shapes.isHit(shot(random));
        return hits;
    }

    // Declared first, so it outlives the crowd that points at the mesh.
    Session session;
    // The same seed as in LayerCrowd gives the same start places. Goals are drawn from it too, so
    // the later rays differ.
    Random random{5};
    NavMesh* mesh;
    dtCrowd crowd;
    Shapes shapes;
    std::vector<Walker> walkers;
    float time = 0;
};

// Five seconds at 60 frames, for paths to be found and work lists to reach their size.
constexpr int kWarmUp = 300;

template <class Crowd>
void crowd(benchmark::State& state) {
    const int count = static_cast<int>(state.range(0));
    Crowd crowd(count);
    for (int i = 0; i < kWarmUp; ++i) crowd.frame(count);
    // Read after the warm-up, so that building the crowd does not count.
    const long before = allocations;
    long hits = 0;
    for (auto _ : state) hits += crowd.frame(count);
    const auto frames = static_cast<double>(state.iterations());
    // The mean over the timed frames: 5 allocations in 100 frames give 0.05 and pass, 20 give 0.2
    // and fail the benchmark.
    const double perFrame = static_cast<double>(allocations - before) / frames;
    state.counters["hits"] = static_cast<double>(hits) / frames;
    state.counters["allocations"] = perFrame;
    // A work list may still grow once; a warm frame needs no memory.
    if (perFrame > 0.1) state.SkipWithError("frames allocate");
}
// With 20 walkers a frame handles 300 shapes and 60 rays, with 200 it is 3000 and 600.
BENCHMARK(crowd<LayerCrowd>)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);
BENCHMARK(crowd<DirectCrowd<BareShapes>>)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);
BENCHMARK(crowd<DirectCrowd<BulletShapes>>)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
