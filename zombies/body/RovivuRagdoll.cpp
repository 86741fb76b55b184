/*
 * Turns a zombie's skeleton into a limp body of colliders, masses and joints, and takes them off
 * again. The constructor only looks up the bones by name and lists them, parents before children,
 * with the limits and density of each. CreateRagdoll then builds on that list: colliders first,
 * next the bodies, each with its joint to the parent's body. Effects push the root's body alone,
 * so nothing moves before CreateRagdoll has run. Bones that were not found are marked by -1, and
 * the building steps skip them.
 */
#include "zombies/body/RovivuRagdoll.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>
#include <string>

#include "engine/math/Bounds.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RagdollEffect.h"

namespace QProject {

namespace {

constexpr float kTotalMass = 20;  // whatever its size, so that equal pushes throw all alike

/// The names of a skeleton's bones; those of the left side. Some skeletons have neither knees nor elbows.
struct Skeleton {
    const char *root, *chest, *head;
    const char *hips, *arm;
    const char *rightHips, *rightArm;  ///< null: as on the left, with an R
    const char *foot = nullptr, *hand = nullptr;
};
constexpr const char *kThigh = "Bip001 L Thigh", *kUpperArm = "Bip001 L UpperArm";
// Indexed by RagdollBoneType, so the rows must stay in the order of that enum; the assert below
// checks their number only. A row without a foot marks a skeleton without knees, which FindBones
// builds in a shorter way.
constexpr Skeleton kSkeletons[] = {
    {"Bip001", "Bip001 Spine2", "Bip001 Head", kThigh, kUpperArm, nullptr, nullptr, "Bip001 L Foot",
     "Bip001 L Hand"},
    {"ZM_0003_BoneRoot", "Bone029", "Bone002", "Bone017", "Bone035", "Bone017(mirrored)",
     "Bone035(mirrored)"},
    {"Bip001", "Bip001 Spine2", "Bip001 Head", kThigh, kUpperArm, nullptr, nullptr, "Bip001 L Toe0",
     "Bip001 L Finger0Nub"},
    {"Bone001", "Bone004", "Bone007_delete", "Bone019", "Bone021", "Bone032", "Bone034"},
    {"Bone_ALL", "Bone064_Spine2", "Bone066_Head", kThigh, "Bone018", "Bip001 R Thigh", "Bone031"},
    {"Bip001", "Bip001 Spine2", "Bip001 Head", kThigh, kUpperArm, nullptr, nullptr, "Bip001 L Toe0",
     "Bip001 L Finger0Nub"},
    {"Bip001", "Bip001 Spine", "Bip001 Head", kThigh, kUpperArm, nullptr, nullptr, "Bip001 L Toe0",
     "Bip001 L Finger01"},
    {"Bip001", "Bip001 Spine", "Bip001 Head", kThigh, kUpperArm, nullptr, nullptr, "Bip001 L Toe0",
     "Bip001 L Finger01"},
};
// The value of None is taken as the number of rows, so None would index past the end; the
// constructor keeps it away from FindBones.
static_assert(std::size(kSkeletons) == std::size_t(RagdollBoneType::None));

// "Bip001 L Thigh" becomes "Bip001 R Thigh": the letter stands one place after the blank that find
// returns. A name without an L between blanks comes back as it was.
std::string ToRight(std::string name) {
    const std::size_t side = name.find(" L ");
    if (side != std::string::npos) name[side + 1] = 'R';
    return name;
}

// --- Axes -------------------------------------------------------------------------------------------------

float& At(Vector3& vector, int axis) {
    return axis == 0 ? vector.x : axis == 1 ? vector.y : vector.z;
}

// Compares magnitudes, so (3, -5, 4) gives 1. On a tie the earlier axis wins, and a zero vector
// gives 0.
int LongestAxis(const Vector3& vector) {
    const float x = std::abs(vector.x), y = std::abs(vector.y), z = std::abs(vector.z);
    const int longest = y > x ? 1 : 0;
    return z > std::max(x, y) ? 2 : longest;
}

int ShortestAxis(const Vector3& size) {
    const int shortest = size.y < size.x ? 1 : 0;
    return size.z < std::min(size.x, size.y) ? 2 : shortest;
}

/// The axis of the bone that runs that way most nearly.
Vector3 NearestAxis(const SceneObject& bone, const Vector3& worldDirection) {
    // A local direction of (0.1, -0.9, 0.3) snaps to (0, -1, 0). The sign is kept, since turning
    // the axis round would mirror the low and high limits.
    Vector3 direction = bone.directionToLocal(worldDirection);
    const int axis = LongestAxis(direction);
    Vector3 nearest;
    At(nearest, axis) = At(direction, axis) > 0 ? 1 : -1;
    return nearest;
}

using Socket = RovivuRagdoll::Socket;
struct Sockets {
    Socket hip, knee, end, spine, arm, elbow, skull;  ///< end: of a hand or foot
};

// The axes are the root's world directions at the time of this call, while AddJoint turns them
// into bone axes by the pose it finds later. A body that turned in between could get other axes.
Sockets SocketsOf(const SceneObject& root, RagdollBoneType boneType, bool hasKnees) {
    const Vector3 right = root.right(), up = root.up(), forward = root.forward();
    const bool isHuman = boneType == RagdollBoneType::HumanBone;
    Sockets sockets;
    sockets.hip = {.twistAxis = right,
                   .swingAxis = forward,
                   .lowTwist = -20,
                   .highTwist = 70,
                   .swing = 30,
                   .thickness = hasKnees ? 0.3f : 0.1f,
                   .density = 1.5f};
    // The high limit stays at 0, so a knee bends one way only, by up to 80 degrees; the ends and
    // the elbow work likewise.
    sockets.knee = {.twistAxis = right,
                    .swingAxis = forward,
                    .lowTwist = -80,
                    .thickness = 0.25f,
                    .density = 1.5f,
                    .isKnee = true};
    sockets.end = {.twistAxis = right, .swingAxis = forward, .lowTwist = -90, .density = 1.5f};
    sockets.spine = {.twistAxis = right,
                     .swingAxis = forward,
                     .lowTwist = -20,
                     .highTwist = 20,
                     .swing = 10,
                     .density = hasKnees ? 2.5f : 0.5f};
    sockets.arm = {.twistAxis = up,
                   .swingAxis = forward,
                   .lowTwist = -70,
                   .highTwist = 10,
                   .swing = 50,
                   .thickness = 0.25f};
    sockets.elbow = {.twistAxis = isHuman ? up : forward,
                     .swingAxis = isHuman ? forward : up,
                     .lowTwist = -90,
                     .thickness = 0.2f};
    sockets.skull = {.twistAxis = right, .swingAxis = forward, .lowTwist = -40, .highTwist = 25, .swing = 25};
    return sockets;
}

}  // namespace

// --- The bones --------------------------------------------------------------------------------------------

RovivuRagdoll::RovivuRagdoll(const RovivuBase& zombie, RagdollBoneType boneType) {
    // With None the list stays empty, and each later call finds nothing to do.
    if (boneType != RagdollBoneType::None) FindBones(zombie, boneType);
}

void RovivuRagdoll::FindBones(const RovivuBase& zombie, RagdollBoneType boneType) {
    const Skeleton& names = kSkeletons[int(boneType)];
    isFlyingHead = boneType == RagdollBoneType::FlyHead;
    const Handle<SceneObject> root = zombie.object().findDeep(names.root);
    if (!root) return;
    Bone first;
    first.anchor = root;
    first.socket.density = 2.5f;
    bones.push_back(first);

    // A bone that the model lacks is left out, with all that would hang on it.
    const auto add = [&](const std::string& name, int parent, const Socket& socket) {
        Bone bone;
        bone.anchor = root->findDeep(name);
        bone.socket = socket;
        // The -1 passes down the chain: without a shin the foot is given parent -1 and fails here
        // too.
        if (!bone.anchor || parent < 0) return -1;
        bone.parent = parent;
        const int place = int(bones.size());
        // This reference is used before push_back, which may move the list and leave it dangling.
        Bone& above = bones[std::size_t(parent)];
        // Only a sole child can be the heir: the first sets its place, a second or later one sets
        // -1 again. AddCapsule needs a single bone to point at.
        above.heir = above.children++ == 0 ? place : -1;
        bones.push_back(bone);
        return place;
    };
    const bool hasKnees = names.foot != nullptr;
    const Sockets sockets = SocketsOf(*root, boneType, hasKnees);
    chest = add(names.chest, 0, sockets.spine);
    head = add(names.head, hasKnees ? chest : 0, sockets.skull);
    for (const int side : {0, 1}) {
        const auto name = [&](const char* left, const char* other = nullptr) {
            return side == 0 ? std::string(left) : other ? std::string(other) : ToRight(left);
        };
        hips[side] = add(name(names.hips, names.rightHips), 0, sockets.hip);
        if (!hasKnees) {
            // These arms get no body; their places are kept only to measure the chest and head.
            shoulders[side] = root->findDeep(name(names.arm, names.rightArm));
            continue;
        }
        const int shin = add(name("Bip001 L Calf"), hips[side], sockets.knee);
        add(name(names.foot), shin, sockets.end);
        const int upperArm = add(name(names.arm, names.rightArm), chest, sockets.arm);
        if (upperArm >= 0) shoulders[side] = bones[std::size_t(upperArm)].anchor;
        const int foreArm = add(name("Bip001 L Forearm"), upperArm, sockets.elbow);
        if (add(name(names.hand), foreArm, sockets.end) >= 0) continue;
        // The named hand was not added, so the last step of the zombie's own hand path is tried.
        // Without a slash, npos + 1 is 0 and the whole string is kept.
        const std::string path = side == 0 ? zombie.GetLeftHandPath() : zombie.GetRightHandPath();
        add(path.substr(path.rfind('/') + 1), foreArm, sockets.end);
    }
}

// --- Bodies and joints ------------------------------------------------------------------------------------

void RovivuRagdoll::CreateRagdoll() {
    // Takes off what an earlier call built, so that bodies and colliders do not pile up on the
    // bones.
    Cleanup();
    for (Bone& bone : bones) AddCapsule(bone);
    AddPelvis();
    if (!isFlyingHead) AddChest();
    AddHead();

    float densities = 0;
    for (const Bone& bone : bones) densities += bone.socket.density;
    for (Bone& bone : bones) {
        bone.body = bone.anchor->add<Body>();
        // Shares the total by density. A complete skeleton with knees adds up to 22, so its root
        // of density 2.5 weighs 20 * 2.5 / 22, about 2.3.
        bone.body->mass = kTotalMass * bone.socket.density / densities;
        // Parents come first in the list, so the body to connect to exists by now.
        if (bone.parent >= 0) AddJoint(bone);
    }
}

void RovivuRagdoll::SetCollider(Bone& bone, const Handle<Collider>& collider) {
    bone.collider = collider;
    bone.anchor->setLayer(kLayerRagdoll);
}

void RovivuRagdoll::AddCapsule(Bone& bone) {
    constexpr float kShortest = 0.1f, kInstead = 0.3f, kOfShin = 1.3f;
    // A capsule needs a bone to reach to. The root, chest, head and ends have no thickness and get
    // none here.
    if (bone.socket.thickness == 0 || bone.heir < 0) return;
    Vector3 way = bone.anchor->toLocal(bones[std::size_t(bone.heir)].anchor->position());
    const int axis = LongestAxis(way);
    // Keeps its sign, so that the centre falls on the heir's side. A shin of 0.4 grows to 0.52,
    // with its centre at 0.26 and a radius of 0.13; a tiny -0.05 becomes -0.3.
    float length = At(way, axis);
    if (length == 0) return;
    if (bone.socket.isKnee) length *= kOfShin;  // down to the sole
    if (std::abs(length) < kShortest) length = std::copysign(kInstead, length);

    const Handle<CapsuleCollider> capsule = bone.anchor->add<CapsuleCollider>();
    Vector3 center;
    At(center, axis) = length / 2;
    capsule->setAxis(CapsuleAxis(axis));
    capsule->setCenter(center);
    capsule->setHeight(std::abs(length));
    capsule->setRadius(std::abs(length) * bone.socket.thickness);
    SetCollider(bone, capsule);
}

/// Without it a lying body would sink into the ground up to its thighs.
void RovivuRagdoll::AddPelvis() {
    constexpr float kOfHips = 0.6f;
    if (bones.empty() || bones[0].collider || hips[0] < 0 || hips[1] < 0) return;
    Bone& bone = bones[0];
    const Vector3 left = bone.anchor->toLocal(bones[std::size_t(hips[0])].anchor->position());
    const Vector3 right = bone.anchor->toLocal(bones[std::size_t(hips[1])].anchor->position());
    const Handle<SphereCollider> sphere = bone.anchor->add<SphereCollider>();
    sphere->setCenter((left + right) / 2);
    // Hips 0.3 apart give a radius of 0.18, so the sphere reaches a little beyond them.
    sphere->setRadius(distance(left, right) * kOfHips);
    SetCollider(bone, sphere);
}

/// A box from the chest's bone up to the shoulders, as broad as they and the hips are.
void RovivuRagdoll::AddChest() {
    if (chest < 0) return;
    Bone& bone = bones[std::size_t(chest)];
    Vector3 low, high;
    const auto include = [&](const Handle<SceneObject>& other) {
        if (!other) return;
        const Vector3 place = bone.anchor->toLocal(other->position());
        low = min(low, place);
        high = max(high, place);
    };
    for (const int side : {0, 1}) {
        if (hips[side] >= 0) include(bones[std::size_t(hips[side])].anchor);
        include(shoulders[side]);
    }
    Vector3 size = high - low;
    const int longest = LongestAxis(size), thinnest = ShortestAxis(size);
    // The bones tell little of the body's depth, so the thinnest side becomes half the longest,
    // about the same middle. Sizes 0.4, 0.6 and 0.05 turn into 0.4, 0.6 and 0.3.
    const float middle = (At(low, thinnest) + At(high, thinnest)) / 2;
    const float depth = At(size, longest) / 2;
    At(low, thinnest) = middle - depth / 2;
    At(high, thinnest) = middle + depth / 2;

    // The bone's axis may run up or down the body, so the world decides which end is lower. That
    // end is cut at the bone's origin: upright, a span from -0.3 to 0.4 becomes 0 to 0.4.
    const Vector3 up = bones[0].anchor->up();
    const bool isUpright = dot(bone.anchor->toWorld(high) - bone.anchor->toWorld(low), up) > 0;
    At(isUpright ? low : high, longest) = 0;

    const Handle<BoxCollider> box = bone.anchor->add<BoxCollider>();
    box->setCenter((low + high) / 2);
    box->setSize(high - low);
    SetCollider(bone, box);
}

void RovivuRagdoll::AddHead() {
    constexpr float kOfShoulders = 0.25f, kOfFlyingHead = 1.2f;
    if (head < 0 || !shoulders[0] || !shoulders[1]) return;
    Bone& bone = bones[std::size_t(head)];
    const float breadth = distance(bone.anchor->toLocal(shoulders[0]->position()),
                                   bone.anchor->toLocal(shoulders[1]->position()));
    // Shoulders 0.4 apart give a skull of radius 0.1; a flying head, which has no chest box, gets
    // 0.48.
    const float radius = breadth * (isFlyingHead ? kOfFlyingHead : kOfShoulders);
    Vector3 toRoot = bone.anchor->toLocal(bones[0].anchor->position());
    const int axis = LongestAxis(toRoot);
    Vector3 center;
    // Moves the sphere away from the root by its own radius, so that it touches the bone's origin
    // instead of being centred on it.
    At(center, axis) = At(toRoot, axis) > 0 ? -radius : radius;
    const Handle<SphereCollider> skull = bone.anchor->add<SphereCollider>();
    skull->setCenter(center);
    skull->setRadius(radius);
    SetCollider(bone, skull);
}

void RovivuRagdoll::AddJoint(Bone& bone) {
    bone.joint = bone.anchor->add<Joint>();
    bone.joint->connected = bones[std::size_t(bone.parent)].body;
    bone.joint->axis = NearestAxis(*bone.anchor, bone.socket.twistAxis);
    bone.joint->swingAxis = NearestAxis(*bone.anchor, bone.socket.swingAxis);
    bone.joint->lowTwist = bone.socket.lowTwist;
    bone.joint->highTwist = bone.socket.highTwist;
    bone.joint->swing = bone.socket.swing;
    bone.joint->otherSwing = 0;
}

void RovivuRagdoll::Cleanup() {
    for (Bone& bone : bones) {
        // The joint goes before the body on the same bone. AddPelvis looks at the collider handle
        // when the ragdoll is built again, so destroyed handles must read as empty by then.
        if (bone.joint) destroy(bone.joint);
        if (bone.body) destroy(bone.body);
        if (!bone.collider) continue;
        destroy(bone.collider);
        bone.anchor->setLayer(kLayerRovivu);
    }
}

// --- Its motion -------------------------------------------------------------------------------------------

void RovivuRagdoll::ApplyRagdollEffect(const RagdollEffect& effect) {
    const Handle<Body> root = bones.empty() ? nullptr : bones[0].body;
    if (!root) return;
    if (effect.type == RagdollEffectType::Force || effect.type == RagdollEffectType::Mix) {
        root->pushAt(effect.force, effect.forcePoint);
    } else if (effect.type == RagdollEffectType::Explosion) {
        root->explode(effect.explosionForce, effect.explosionPoint, effect.explosionRadius);
    }
}

void RovivuRagdoll::RemoveForce() {
    const Handle<Body> root = bones.empty() ? nullptr : bones[0].body;
    // Stops the root alone; the limbs keep their own speed until the joints hold them back.
    if (root) root->velocity = root->spin = {};
}

// Zero limits leave the joints no room to bend, and the huge mass and drag leave pushes and spin
// almost no effect. Only a new CreateRagdoll gives back the limits and masses.
void RovivuRagdoll::FreezeRagdoll() {
    constexpr float kNoSpin = 10000;
    for (Bone& bone : bones) {
        if (bone.joint) {
            bone.joint->lowTwist = bone.joint->highTwist = bone.joint->swing = bone.joint->otherSwing = 0;
        }
        if (!bone.body) continue;
        bone.body->mass = std::numeric_limits<float>::max();
        bone.body->angularDrag = kNoSpin;
    }
}

// Looks below each bone instead of using the stored handles, so colliders that the ragdoll did not
// make are switched too. One may be met through several bones, each time with the same value.
void RovivuRagdoll::SetColliders(bool isOn) {
    for (const Bone& bone : bones) {
        for (const Handle<Collider>& collider : bone.anchor->componentsBelow<Collider>())
            collider->setEnabled(isOn);
    }
}

// With gravity at -9.81 and gr at 0.25 the lift is 7.36, which leaves 2.45 downward; 1 lifts
// nothing and 0 cancels the whole weight. As an acceleration it works alike on light and heavy
// bones.
void RovivuRagdoll::BalanceGraviy(float gr) {
    const Vector3 lift = {0, -(1 - gr) * physics().gravity.y, 0};
    for (Bone& bone : bones) {
        if (bone.body) bone.body->push(lift, Push::Acceleration);
    }
}

}  // namespace QProject
