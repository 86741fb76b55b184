/*
 * Builds the hit capsules of a zombie from its skeleton. AddColliderFast makes sure that the
 * needed bones exist, removes the old markers and colliders, sizes the trunk from the spine, and
 * lets Cover add one capsule for the head, five across the trunk and eight along the limbs. A
 * capsule is stored in the FastCollider of its bone, beside a marker that tells which body part it
 * is and whose. The checks come before the removal, so a zombie with an incomplete skeleton keeps
 * what it had.
 */
#include <algorithm>

#include "battle/shots/FastCollider.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuBone.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

using Bone = BonePartName;
using Part = RovivuPart;

/// One capsule across the bone, that far beside it.
struct TrunkCapsule {
    Bone bone;
    // An offset along the bone's own x axis, the same for both ends of the capsule.
    float beside;
    Part part;
};

constexpr float kTrunkWidth = 0.24f;
// BackCenter stands here twice, which gives that bone two capsules side by side, 0.11 apart.
constexpr TrunkCapsule kTrunk[] = {{Bone::Pelvis, 0, Part::BodyBelow},
                                   {Bone::AbdominalLowCenter, 0, Part::BodyBelow},
                                   {Bone::AbdominalCenter, 0.01f, Part::BodyBelow},
                                   {Bone::BackCenter, 0.01f, Part::BodyUpper},
                                   {Bone::BackCenter, -0.1f, Part::BodyUpper}};

/// One capsule from a bone to the next.
struct LimbCapsule {
    // The capsule hangs on `from` and ends at the local position of `to`, so `to` has to be a
    // direct child of `from` in the skeleton.
    Bone from, to;
    // A pointer to member, so the table can stay constant while the radius is read from the
    // collider that is being built.
    float FastCollider::*radius;
    Part part;
};

constexpr LimbCapsule kLimbs[] = {
    {Bone::UpperArmLeft, Bone::ForeArmLeft, &FastCollider::radiusArm, Part::LeftArmUpper},
    {Bone::ForeArmLeft, Bone::LeftHand, &FastCollider::radiusArm, Part::LeftArmBelow},
    {Bone::UpperArmRight, Bone::ForeArmRight, &FastCollider::radiusArm, Part::RightArmUpper},
    {Bone::ForeArmRight, Bone::RightHand, &FastCollider::radiusArm, Part::RightArmBelow},
    {Bone::ThighLeft, Bone::KneeLeft, &FastCollider::radiusLeg, Part::LeftLegUpper},
    {Bone::KneeLeft, Bone::AnkleLeft, &FastCollider::radiusLeg, Part::LeftLegBelow},
    {Bone::ThighRight, Bone::KneeRight, &FastCollider::radiusLeg, Part::RightLegUpper},
    {Bone::KneeRight, Bone::AnkleRight, &FastCollider::radiusLeg, Part::RightLegBelow}};

// HeadTop gets no capsule; it only serves to measure the head.
constexpr Bone kHeadBones[] = {Bone::Head, Bone::HeadTop};

Handle<SceneObject> BoneOf(const SceneObject& zombie, Bone bone) {
    return zombie.find(RovivuBone::GetNameByBonePartName(bone));
}

/// The path of a bone that the capsules need and the zombie lacks; empty when it has them all.
std::string MissingBone(const SceneObject& zombie) {
    List<Bone> needed(std::begin(kHeadBones), std::end(kHeadBones));
    for (const TrunkCapsule& capsule : kTrunk) needed.add(capsule.bone);
    for (const LimbCapsule& capsule : kLimbs) {
        needed.add(capsule.from);
        needed.add(capsule.to);
    }
    // Gives the first bone that cannot be found, or null when they are all there.
    const Bone* missing = needed.find([&](Bone bone) { return !BoneOf(zombie, bone); });
    return missing ? RovivuBone::GetNameByBonePartName(*missing) : std::string();
}

// Both bones must exist, as nothing is checked here; AddColliderFast asks MissingBone first.
float GetFloatDistance(Bone starBone, Bone endBone, const SceneObject& zombie) {
    return distance(BoneOf(zombie, starBone)->position(), BoneOf(zombie, endBone)->position());
}

template <class Kind>
void RemoveBelow(const SceneObject& rig) {
    for (const Handle<Kind>& old : rig.componentsBelow<Kind>(Include::Inactive)) destroy(old);
}

}  // namespace

void FastCollider::AddColliderFast() {
    if (!object().component<RovivuBase>()) return;
    // Cover reads this to link the markers to their zombie, so it is set before the first capsule.
    rovivuRoot = &object();
    const SceneObject& zombie = object();
    const Handle<SceneObject> rig = BoneOf(zombie, Bone::Root);
    if (!rig) return;
    if (const std::string missing = MissingBone(zombie); !missing.empty()) {
        log::error(zombie.name() + " has no bone " + missing);
        return;
    }
    RemoveBelow<RovivuPartDetectOnHit>(*rig);
    RemoveBelow<FastCollider>(*rig);
    RemoveBelow<BoxCollider>(*rig);
    // Numbering starts again, so a rebuilt skeleton gets the same names from "Node 0" on.
    countNode = 0;

    constexpr float kMargin = 0.01f;
    constexpr Bone kSpine[] = {Bone::Pelvis, Bone::AbdominalLowCenter, Bone::AbdominalCenter,
                               Bone::BackCenter};
    for (int i = 1; i < int(std::size(kSpine)); ++i) {
        // Half the widest gap in the spine lets neighbours meet. Gaps of 0.10, 0.16 and 0.12 give
        // 0.08, or 0.09 with the margin, unless radiusBody was larger to begin with.
        radiusBody = std::max(radiusBody, GetFloatDistance(kSpine[i - 1], kSpine[i], zombie) / 2);
    }
    radiusBody += kMargin;

    const auto across = [&](Bone bone, float beside, float width, float radius, Part part) {
        // The ends mirror each other in z: a width of 0.24 gives 0.12 and -0.12, both at the same
        // x.
        const Vector3 end = {beside, 0, width / 2};
        Cover(BoneOf(zombie, bone), end, {end.x, 0, -end.z}, radius, part);
    };
    constexpr float kBall = 0.0001f;  // next to no width
    // Negative, because the middle of the head lies towards negative x from the head bone.
    const float toMiddleOfHead = -GetFloatDistance(Bone::Head, Bone::HeadTop, zombie) / 2;
    across(Bone::Head, toMiddleOfHead, kBall, radiusHead, Part::Head);
    for (const auto& [bone, beside, part] : kTrunk) across(bone, beside, kTrunkWidth, radiusBody, part);
    for (const auto& [from, to, radius, part] : kLimbs) {
        Cover(BoneOf(zombie, from), {}, BoneOf(zombie, to)->localPosition(), this->*radius, part);
    }
}

/// One more capsule on the bone, which marks that part of the body.
void FastCollider::Cover(const Handle<SceneObject>& bone, const Vector3& first, const Vector3& last,
                         float radius, RovivuPart part) {
    FastColliderNode node;
    node.Init("Node " + std::to_string(countNode++), bone);
    node.firstPt = first;
    node.lastPt = last;
    node.radius = radius;
    // Capsules on one bone share one collider and one marker. The last one written decides the
    // part, so they must all name the same part, as the two on BackCenter do.
    bone->getOrAdd<FastCollider>()->colliderNodes.add(node);
    const auto marker = bone->getOrAdd<RovivuPartDetectOnHit>();
    // With isPart off, the whole body counts as BodyBelow, the head included.
    marker->part = isPart ? part : RovivuPart::BodyBelow;
    marker->rovivuBase = rovivuRoot->component<RovivuBase>();
}

}  // namespace QProject
