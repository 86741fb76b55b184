/*
 * Turns the curves of clips into a pose on a tree of objects. A plan merges the bones and
 * properties of its clips into one list and gives each clip a route from that list back to its own
 * curves. Binding looks the entries up below a root object and keeps the values found there as the
 * rest. Writing starts from the rest or the present values, mixes the clips of a layer by weight,
 * lays layer over layer and stores the result, bones before properties. Plan, routes and bound
 * objects share their indices, so the parts of a write need routes from the bound plan.
 */
#include "engine/animation/Rig.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector4.h"
#include "engine/object/Component.h"
#include "engine/object/ValueTypes.h"

namespace engine {

namespace {

/// Between two near keys the length has hardly changed, and one step of Newton's method sets it right.
inline Quaternion normalized(const Quaternion& a) {
    const float excess = dot(a, a) - 1;
    // Beyond a thousandth the single step would be too coarse, so the full root is taken.
    if (excess < -0.001f || excess > 0.001f) return a.normalized();
    // For a squared length of 1.0008 the scale is 0.9996, which brings it back to 1 within about a
    // millionth.
    const float scale = 1 - 0.5f * excess;
    return {a.x * scale, a.y * scale, a.z * scale, a.w * scale};
}

/// Mixes one value of all clips in a layer, then lays it over what the layers below have made.
struct VectorMix {
    Vector3 sum;
    // Sum of the shares of those clips that animate this value; it stays below 1 when some clips
    // of the layer don't.
    float weight = 0;

    void add(const Vector3& value, float share) {
        sum = sum + value * share;
        weight += share;
    }
    void layOver(Vector3& below, float layerWeight) const {
        // No clip of the layer has a curve for this value, so what lies below shows unchanged;
        // this also keeps the division from a zero weight.
        if (weight <= 0) return;
        // If only a clip with share 0.25 moves the bone, the sum divided by 0.25 is that clip's
        // full value, and the bone goes a quarter of the way to it from what lies below.
        const float cover = std::min(weight, 1.0f) * layerWeight;
        below = mix(below, weight == 1 ? sum : sum / weight, cover);
    }
};

struct QuaternionMix {
    // All zero, not the identity: the first rotation then meets a dot product of 0 and goes in
    // with its own sign.
    Quaternion sum{0, 0, 0, 0};
    float weight = 0;

    void add(const Quaternion& value, float share) {
        // A quaternion and its negative are the same rotation. Added with opposite signs they
        // would cancel out, so each one is turned to the side of the sum so far.
        const float part = dot(sum, value) < 0 ? -share : share;  // the shorter way
        sum = {sum.x + value.x * part, sum.y + value.y * part, sum.z + value.z * part,
               sum.w + value.w * part};
        // Counts the share itself, not the signed part, since a turned sign makes the clip no less
        // present.
        weight += share;
    }
    void layOver(Quaternion& below, float layerWeight) const {
        if (weight <= 0) return;
        const float cover = std::min(weight, 1.0f) * layerWeight;
        // The sum needs no division by the weight, because normalizing takes away its length
        // anyway.
        below = cover >= 1 ? normalized(sum) : lerp(below, normalized(sum), cover);
    }
};

/// Runs `visit` over the parts layer by layer; `close` ends each layer with its weight.
template <class Visit, class Close>
void forLayers(std::span<const PosePart> parts, Visit visit, Close close) {
    // Parts of one layer must stand next to each other: a layer ends where the next part has
    // another number, and its weight is taken from its last part. Without parts neither function
    // is called, so the ground is written as it is.
    for (std::size_t i = 0; i < parts.size(); ++i) {
        visit(parts[i]);
        if (i + 1 == parts.size() || parts[i + 1].layer != parts[i].layer) close(parts[i].layerWeight);
    }
}

// Paths are relative to the root, and an empty one means the root itself. Null when nothing is
// found.
SceneObject* follow(SceneObject& root, const std::string& path) {
    return path.empty() ? &root : root.find(path).get();
}

template <class T, class Wanted>
int placeOf(const std::vector<T>& list, Wanted isWanted) {
    const auto found = std::ranges::find_if(list, isWanted);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

/// How many floats a field of that type holds; 0 when it holds something else.
int floatsOf(const ValueType& type) {
    // Types are told apart by the address of their description.
    if (&type == &valueTypeOf<float>()) return 1;
    if (&type == &valueTypeOf<Vector2>()) return 2;
    if (&type == &valueTypeOf<Vector3>()) return 3;
    if (&type == &valueTypeOf<Vector4>() || &type == &valueTypeOf<Color>()) return 4;
    return 0;
}

/// The number that a letter behind a field's name stands for: "Image.color.a".
int partNumber(std::string_view part) {
    if (part.size() != 1) return -1;
    // The letter's place in its group is the number: "a" isn't in the first group and is at 3 in
    // the second, so "color.a" means the fourth float.
    for (const std::string_view letters : {"xyzw", "rgba"}) {
        if (const std::size_t at = letters.find(part); at != letters.npos) return static_cast<int>(at);
    }
    return -1;
}

}  // namespace

// Extends the plan by one clip. Places already given never move, so earlier routes stay valid and
// are only lengthened.
int RigPlan::add(const ClipMotion& motion) {
    // Starts with -1 for everything known so far; what this clip animates is filled in below, and
    // the route grows along with the lists.
    Route route{std::vector<std::int16_t>(bones.size(), -1),
                std::vector<std::int16_t>(properties.size(), -1)};
    for (std::size_t i = 0; i < motion.bones.size(); ++i) {
        const ClipMotion::Bone& curves = motion.bones[i];
        int place = placeOf(bones, [&](const Bone& bone) { return bone.path == curves.path; });
        if (place < 0) {
            place = static_cast<int>(bones.size());
            bones.push_back({curves.path});
            route.bones.push_back(-1);
        }
        Bone& bone = bones[std::size_t(place)];
        // The flags gather over all clips: if one clip moves a bone and another turns it, the plan
        // does both.
        bone.moves = bone.moves || curves.position;
        bone.turns = bone.turns || curves.rotation;
        bone.scales = bone.scales || curves.scale;
        route.bones[std::size_t(place)] = static_cast<std::int16_t>(i);
    }
    for (std::size_t i = 0; i < motion.properties.size(); ++i) {
        const ClipMotion::Property& curve = motion.properties[i];
        int place = placeOf(properties, [&](const Property& property) {
            // The width belongs to the identity, because a key's numbers are later read with the
            // target's width.
            return property.path == curve.path && property.name == curve.name &&
                   property.width == curve.width;
        });
        if (place < 0) {
            place = static_cast<int>(properties.size());
            properties.push_back({curve.path, curve.name, curve.width});
            route.properties.push_back(-1);
        }
        route.properties[std::size_t(place)] = static_cast<std::int16_t>(i);
    }
    routes.push_back(std::move(route));
    // Clips added before have no curves for the entries that this one brought in. Every route must
    // be as long as the lists, since writing looks into it with the plan's index.
    for (Route& earlier : routes) {
        earlier.bones.resize(bones.size(), -1);
        earlier.properties.resize(properties.size(), -1);
    }
    return static_cast<int>(routes.size()) - 1;
}

// --- Finding ----------------------------------------------------------------------------------------------

void Rig::bind(SceneObject& root, std::shared_ptr<const RigPlan> plan) {
    root_ = root;
    plan_ = std::move(plan);
    // The new lists are built aside because the finders search the old ones for rest values to
    // take over. Filling the members directly would lose those and take an animated pose for the
    // rest.
    std::vector<Bone> bones;
    for (const RigPlan::Bone& wanted : plan_->bones) bones.push_back(findBone(wanted));
    std::vector<Target> targets;
    for (const RigPlan::Property& wanted : plan_->properties) targets.push_back(findTarget(wanted));
    bones_ = std::move(bones);
    targets_ = std::move(targets);
}

void Rig::refresh() {
    // An entry whose object is gone is replaced in place, so the indices still match the plan.
    for (std::size_t i = 0; i < bones_.size(); ++i) {
        if (!bones_[i].object) bones_[i] = findBone(plan_->bones[i]);
    }
    for (std::size_t i = 0; i < targets_.size(); ++i) {
        // A component that was found but lacks the named member counts as there. It isn't searched
        // again, and its warning isn't repeated.
        if (!targets_[i].isThere()) targets_[i] = findTarget(plan_->properties[i]);
    }
}

Rig::Bone Rig::findBone(const RigPlan::Bone& wanted) const {
    SceneObject* object = follow(*root_, wanted.path);
    if (!object) return {};
    for (const Bone& known : bones_) {
        // The object may stand in the middle of an animation by now, so its earlier rest is handed
        // on rather than read again.
        if (known.object.get() == object) return known;
    }
    // Seen for the first time: its present place becomes the rest.
    return {object, {object->localPosition(), object->localRotation(), object->localScale()}};
}

// Resolves a name such as "Image.color.a": the part before the first dot is the component's class,
// the remainder its member. The name "active" alone means the object itself.
Rig::Target Rig::findTarget(const RigPlan::Property& wanted) const {
    Target target;
    target.width = wanted.width;
    SceneObject* object = follow(*root_, wanted.path);
    if (!object) return target;
    target.object = object;
    if (wanted.name == "active") {
        target.kind = Target::Kind::Active;
    } else {
        const std::string_view name = wanted.name;
        // Without a dot the whole name is the class and the member comes out empty.
        const std::size_t dot = std::min(name.find('.'), name.size());
        const ClassInfo* kind = ClassInfo::find(name.substr(0, dot));
        const auto components = object->componentPointers();
        // The first component of the class or of one derived from it is taken. An unknown class
        // matches none.
        const auto component = std::ranges::find_if(
            components, [&](const Component* one) { return kind && one->info().isOrDerivesFrom(*kind); });
        // No warning here: the target stays without a component, so a later refresh looks for it
        // again.
        if (component == components.end()) return target;
        target.component = *component;
        target.aimAt(name.substr(std::min(dot + 1, name.size())));
    }
    // Flags and whole numbers are single values, so a curve with more numbers can't drive them.
    if (target.width != 1 && target.kind != Target::Kind::Numbers) target.kind = Target::Kind::Missing;
    if (target.kind == Target::Kind::Missing) {
        log::warning(object->name() + " has no " + wanted.name + " that a clip could animate", object);
        return target;
    }
    const auto known = std::ranges::find_if(targets_, [&](const Target& one) { return one.isSame(target); });
    if (known != targets_.end()) return *known;
    // Has to come last, when kind, field and first number are settled, since reading depends on
    // them.
    target.read(target.rest);
    return target;
}

/// Finds a member of the component: "enabled", a field, or a part of one as in "color.a".
void Rig::Target::aimAt(std::string_view member) {
    const std::size_t dot = std::min(member.find('.'), member.size());
    const std::string_view part = member.substr(std::min(dot + 1, member.size()));
    if (member == "enabled") {
        kind = Kind::Enabled;
        return;
    }
    // The field is looked up by the part before the dot; if there is none, the kind stays Missing.
    field = component->info().field(member.substr(0, dot));
    if (!field) return;
    const ValueType& type = field->type->held();
    const int floats = floatsOf(type);
    const int place = part.empty() ? 0 : partNumber(part);
    if (&type == &valueTypeOf<bool>()) {
        kind = Kind::Flag;
    } else if (&type == &valueTypeOf<int>()) {
        // A whole field needs a curve with as many numbers as it has floats, a part of one exactly
        // one number. "color.a" fits with place 3 below 4; a "z" on a Vector2 fails, as 2 isn't
        // below 2.
        kind = Kind::Whole;
    } else if (place >= 0 && (part.empty() ? width == floats : width == 1 && place < floats)) {
        kind = Kind::Numbers;
        first = place;
    }
}

bool Rig::Target::isSame(const Target& other) const {
    return kind == other.kind && object == other.object && component == other.component &&
           field == other.field && first == other.first && width == other.width;
}

// --- Writing ----------------------------------------------------------------------------------------------

void Rig::Target::read(float* numbers) const {
    // The function given to the field's type captures nothing, so target and numbers travel
    // through its untyped pointer.
    struct Reading {
        const Target& target;
        float* numbers;
    } reading{*this, numbers};
    switch (kind) {
        case Kind::Missing:
            return;
        case Kind::Active:
            *numbers = object->isActiveSelf();
            return;
        case Kind::Enabled:
            *numbers = component->isEnabled();
            return;
        default:
            field->type->lend(
                field->in(&*component), false,
                [](void* value, void* with) {
                    const auto& [target, numbers] = *static_cast<Reading*>(with);
                    if (target.kind == Kind::Flag) {
                        *numbers = *static_cast<bool*>(value);
                    } else if (target.kind == Kind::Whole) {
                        *numbers = float(*static_cast<int*>(value));
                    } else {
                        // Relies on the field's value being a plain row of floats, which holds for
                        // the types that floatsOf accepts.
                        std::copy_n(static_cast<float*>(value) + target.first, target.width, numbers);
                    }
                },
                &reading);
    }
}

void Rig::Target::write(const float* numbers) const {
    struct Writing {
        const Target& target;
        const float* numbers;
    } writing{*this, numbers};
    const bool flag = *numbers >= 0.5f;  // flags change halfway through a blend
    // The present value is read first, so that a field which wouldn't change isn't lent for
    // writing.
    float present[4] = {};
    read(present);
    switch (kind) {
        case Kind::Missing:
            return;
        case Kind::Active:
            object->setActive(flag);
            return;
        case Kind::Enabled:
            component->setEnabled(flag);
            return;
        case Kind::Flag:
            if (flag == (*present != 0)) return;
            break;
        case Kind::Whole:
            // Compares after rounding: while a blend from 1 to 3 is at 1.4, the field keeps its 1
            // and isn't written.
            if (std::nearbyint(*numbers) == *present) return;
            break;
        case Kind::Numbers:
            if (std::equal(numbers, numbers + width, present)) return;
            break;
    }
    field->type->lend(
        field->in(&*component), true,
        [](void* value, void* with) {
            const auto& [target, numbers] = *static_cast<Writing*>(with);
            if (target.kind == Kind::Flag) {
                *static_cast<bool*>(value) = *numbers >= 0.5f;
            } else if (target.kind == Kind::Whole) {
                *static_cast<int*>(value) = toInt(std::nearbyint(*numbers));
            } else {
                std::copy_n(numbers, target.width, static_cast<float*>(value) + target.first);
            }
        },
        &writing);
}

// Bones come first, because callbacks of the properties may bind the rig to another plan, which
// the routes of these parts would no longer fit.
void Rig::write(std::span<const PosePart> parts, Ground ground) {
    writeBones(parts, ground);
    writeProperties(parts, ground);
}

/// Lays the parts over a bone's place. False when none of them knows the bone.
bool Rig::pose(std::size_t bone, std::span<const PosePart> parts, Place& place) {
    // A single part at full weight covers the ground wholly, so its values are taken without
    // mixing. What it has no curve for keeps the value that came in.
    if (parts.size() == 1 && parts[0].weight == 1 && parts[0].layerWeight == 1) {  // as most bodies do
        const PosePart& part = parts[0];
        const int known = part.route->bones[bone];
        if (known < 0) return false;
        const ClipMotion::Bone& curves = part.motion->bones[std::size_t(known)];
        if (curves.position) place.position = part.motion->vector(curves.position, *part.places);
        if (curves.rotation)
            place.rotation = normalized(part.motion->rotation(curves.rotation, *part.places));
        if (curves.scale) place.scale = part.motion->vector(curves.scale, *part.places);
        return true;
    }
    bool isKnown = false;
    VectorMix positions, scales;
    QuaternionMix rotations;
    forLayers(
        parts,
        [&](const PosePart& part) {
            const int known = part.route->bones[bone];
            if (known < 0) return;
            isKnown = true;
            const ClipMotion::Bone& curves = part.motion->bones[std::size_t(known)];
            if (curves.position)
                positions.add(part.motion->vector(curves.position, *part.places), part.weight);
            if (curves.rotation)
                rotations.add(part.motion->rotation(curves.rotation, *part.places), part.weight);
            if (curves.scale) scales.add(part.motion->vector(curves.scale, *part.places), part.weight);
        },
        [&](float layerWeight) {
            positions.layOver(place.position, layerWeight);
            rotations.layOver(place.rotation, layerWeight);
            scales.layOver(place.scale, layerWeight);
            // The sums must start empty for the next layer, or this layer's clips would count in
            // it again.
            positions = scales = {};
            rotations = {};
        });
    return isKnown;
}

void Rig::writeBones(std::span<const PosePart> parts, Ground ground) {
    const bool fromRest = ground == Ground::Rest;
    for (std::size_t i = 0; i < bones_.size(); ++i) {
        const Bone& bone = bones_[i];
        SceneObject* object = bone.object.get();
        if (!object) continue;
        const RigPlan::Bone& animated = plan_->bones[i];
        // Only what the plan animates goes back to the rest. The other values are read from the
        // object, so what game code sets there is kept.
        Place place{fromRest && animated.moves ? bone.rest.position : object->localPosition(),
                    fromRest && animated.turns ? bone.rest.rotation : object->localRotation(),
                    fromRest && animated.scales ? bone.rest.scale : object->localScale()};
        // Over the rest, a bone that no part knows is still written; that is how it returns when
        // its clip has ended.
        if (!pose(i, parts, place) && !fromRest) continue;
        // For bones that only turn, position and scale aren't written at all.
        if (!animated.moves && !animated.scales) {
            object->setLocalRotation(place.rotation);
        } else if (!object->box()) {
            object->setLocalPlace(place.position, place.rotation, place.scale);
        } else {  // a widget's layout takes every written position as a change of its own
            if (animated.moves) object->setLocalPosition(place.position);
            if (animated.turns) object->setLocalRotation(place.rotation);
            if (animated.scales) object->setLocalScale(place.scale);
        }
    }
}

void Rig::writeProperties(std::span<const PosePart> parts, Ground ground) {
    if (targets_.empty()) return;
    constexpr int kWidth = 4;
    // Each target has four numbers whatever its width, so target 3 starts at number 12.
    numbers_.resize(targets_.size() * kWidth);
    for (std::size_t i = 0; i < targets_.size(); ++i) {
        const Target& target = targets_[i];
        if (!target.isThere()) continue;
        float* numbers = numbers_.data() + i * kWidth;
        if (ground == Ground::Rest) {
            std::copy_n(target.rest, kWidth, numbers);
        } else {
            target.read(numbers);
        }
        float sum[kWidth] = {};
        float weight = 0;
        forLayers(
            parts,
            [&](const PosePart& part) {
                const int place = part.route->properties[i];
                if (place < 0) return;
                const ClipMotion::Property& property = part.motion->properties[std::size_t(place)];
                KeyPlace at = (*part.places)[std::size_t(property.curve.row)];
                // Rounding the share down holds the earlier key until the next one is reached.
                if (property.steps) at.part = std::floor(at.part);
                const float* key = part.motion->key(property.curve, property.width, at);
                // The next key's numbers follow directly: with a width of 3, y is mixed from
                // numbers 1 and 4.
                for (int n = 0; n < target.width; ++n)
                    sum[n] += mix(key[n], key[target.width + n], at.part) * part.weight;
                weight += part.weight;
            },
            [&](float layerWeight) {
                // As with bones, a property without a curve in this layer keeps what lies below. A
                // flag that is 1 in a clip with share 0.7 and 0 in one with 0.3 becomes 0.7 here
                // and is later written as true.
                if (weight <= 0) return;
                const float cover = std::min(weight, 1.0f) * layerWeight;
                for (int n = 0; n < target.width; ++n) numbers[n] = mix(numbers[n], sum[n] / weight, cover);
                std::fill_n(sum, kWidth, 0.0f);
                weight = 0;
            });
    }
    // Writing may switch objects on and off, and their callbacks may do anything, even bind this rig anew.
    const std::shared_ptr<const RigPlan> plan = plan_;
    // Stops once a callback has bound another plan, as the numbers belong to the old one. Holding
    // the old plan keeps its address from being used for a new one, which would make the
    // comparison wrong.
    for (std::size_t i = 0; plan_ == plan && i < targets_.size(); ++i) {
        // A copy, since binding within the write replaces the list.
        const Target target = targets_[i];
        if (target.isThere()) target.write(numbers_.data() + i * kWidth);
    }
}

}  // namespace engine
