/*
 * Solves a two-bone limb in closed form: the weight moves the aim from the tip towards the target,
 * the law of cosines places the middle joint, then root and mid are turned to match.
 */
#include "engine/animation/TwoBoneReach.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Quaternion.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace engine {

void TwoBoneReach::late() {
    constexpr float kNothing = 1e-4f;
    if (!root || !mid || !tip || !target || weight <= 0) return;
    const Vector3 start = root->position(), bone = mid->position() - start;
    const Vector3 way =
        tip->position() + (target->position() - tip->position()) * std::min(weight, 1.0f) - start;
    const float upper = bone.length(), lower = (tip->position() - mid->position()).length();
    const float reach = std::min(way.length(), upper + lower);
    if (reach < kNothing) return;

    // The joint lies so far along the way, by the law of cosines, and the rest of its bone aside.
    const Vector3 along = way.normalized();
    // With upper 3, lower 4 and reach 5 this gives (9 - 16 + 25) / 10 = 1.8, and the joint lies
    // sqrt(9 - 3.24) = 2.4 aside. The clamp keeps that root real when the target is too near.
    const float ahead =
        std::clamp((upper * upper - lower * lower + reach * reach) / (2 * reach), -upper, upper);
    Vector3 aside = bone - along * dot(bone, along);
    // A straight limb shows no side to bend to, so the root's right helps to pick one.
    if (aside.length() < kNothing) aside = cross(along, root->right());
    const Vector3 joint = along * ahead + aside.normalized() * std::sqrt(upper * upper - ahead * ahead);

    root->setRotation(Quaternion::fromTo(bone, joint) * root->rotation());
    // Positions are read anew here, because turning the root has moved mid and tip.
    mid->setRotation(Quaternion::fromTo(tip->position() - mid->position(), start + way - mid->position()) *
                     mid->rotation());
}

DESCRIBE(TwoBoneReach, Component) {
    FIELDS(root, mid, tip, target, weight);
}

}  // namespace engine
