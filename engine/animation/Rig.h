#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/ClipMotion.h"
#include "engine/object/Handle.h"

namespace engine {

class Component;
class SceneObject;
struct Field;

/// All that a set of clips animates, each bone and property once, and where each clip's curves go in that
/// list. Players of one controller share it.
struct RigPlan {
    struct Bone {
        std::string path;
        bool moves = false, turns = false, scales = false;
    };
    struct Property {
        std::string path;
        std::string name;
        int width;
    };
    /// For each bone and property of the plan its place in one clip, or -1.
    struct Route {
        std::vector<std::int16_t> bones;
        std::vector<std::int16_t> properties;
    };

    std::vector<Bone> bones;
    std::vector<Property> properties;
    std::vector<Route> routes;  ///< in the order of adding clips

    /// Answers the clip's route.
    int add(const ClipMotion& motion);
};

/// A clip at one moment, as a part of a pose.
struct PosePart {
    const ClipMotion* motion;
    const RigPlan::Route* route;
    const std::vector<KeyPlace>* places;
    float weight;  ///< within its layer
    int layer;     ///< a higher one covers those below
    float layerWeight;
};

/// The bones and properties that one player animates: found once below its object, then written in every
/// frame.
class Rig {
public:
    /// What lies beneath the clips: where they don't reach, or not fully, it shows.
    enum class Ground {
        Rest,     ///< the pose before the first clip
        Present,  ///< what stands there now; untouched bones are left alone
    };

    /// Finds what the plan names. Bones known from an earlier plan keep their rest pose.
    void bind(SceneObject& root, std::shared_ptr<const RigPlan> plan);
    /// Looks again for what was missing or has gone.
    void refresh();
    const RigPlan* plan() const { return plan_.get(); }

    /// Writes the pose that the parts make together. They come in order of their layers.
    void write(std::span<const PosePart> parts, Ground ground);
    void writeRest() { write({}, Ground::Rest); }

private:
    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale;
    };
    struct Bone {
        Handle<SceneObject> object;
        Place rest;
    };
    /// Where the numbers of an animated property are.
    struct Target {
        enum class Kind : std::uint8_t { Missing, Active, Enabled, Flag, Whole, Numbers };

        Kind kind = Kind::Missing;
        int first = 0;  ///< of the field's numbers
        int width = 1;
        Handle<SceneObject> object;
        Handle<Component> component;
        const Field* field = nullptr;
        float rest[4] = {};

        void aimAt(std::string_view member);
        bool isSame(const Target& other) const;
        bool isThere() const { return kind == Kind::Active ? bool(object) : bool(component); }
        void read(float* numbers) const;
        void write(const float* numbers) const;  ///< only what differs, since a write may do work
    };

    Bone findBone(const RigPlan::Bone& wanted) const;
    Target findTarget(const RigPlan::Property& wanted) const;
    static bool pose(std::size_t bone, std::span<const PosePart> parts, Place& place);
    void writeBones(std::span<const PosePart> parts, Ground ground);
    void writeProperties(std::span<const PosePart> parts, Ground ground);

    Handle<SceneObject> root_;
    std::shared_ptr<const RigPlan> plan_;
    std::vector<Bone> bones_;
    std::vector<Target> targets_;
    std::vector<float> numbers_;  ///< of all properties, worked out before the first is written
};

}  // namespace engine
