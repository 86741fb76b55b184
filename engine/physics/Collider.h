#pragma once

#include <memory>
#include <optional>

#include "engine/object/Component.h"
#include "engine/object/Layers.h"
#include "engine/physics/Shape.h"

namespace engine {

class Body;
class Collider;
class Mesh;
struct Fixture;

/// What a ray or a moving sphere met.
struct RayHit {
    Handle<Collider> collider;
    Handle<SceneObject> object;
    Vector3 point;   ///< on the surface
    Vector3 normal;  ///< of the surface
    float distance = 0;
};

/// Two solid colliders that touch, as one of them is told.
struct Contact {
    Collider& other;
    Vector3 point;             ///< zero when the contact has ended
    Vector3 normal;            ///< away from the other collider
    Vector3 relativeVelocity;  ///< of the other one, before the touch was resolved
};

/// The volume that physics knows an object by. Centre and sizes are in the object's own axes and follow its
/// scale. An object can carry several. Switched off, or on an inactive object, it is found by nothing.
class Collider : public Component {
public:
    /// A trigger reports what overlaps it and stops nothing.
    bool isTrigger() const { return isTrigger_; }
    void setTrigger(bool isTrigger);
    /// Layers on which a trigger looks for nothing: a crowd has far more neighbours than members. A trigger
    /// on such a layer that does look for this one still meets it, and both are told.
    LayerMask overlookedLayers = 0;

    const Vector3& center() const { return center_; }
    void setCenter(const Vector3& center);

    /// The body that carries it: on its object or the nearest one above.
    Handle<Body> body() const;

    Bounds bounds() const;  ///< in the world
    Vector3 worldCenter() const { return bounds().center(); }
    /// The point itself when it lies inside; the collider's position for a mesh that isn't convex.
    Vector3 closestPoint(const Vector3& point) const;
    bool contains(const Vector3& point) const;
    /// A ray that sees this collider alone.
    std::optional<RayHit> ray(const Vector3& from, const Vector3& direction, float length) const;

    // For physics itself.
    virtual Shape shape() const = 0;                 ///< at the present place of the object
    const Shape& placed() const { return placed_; }  ///< where it was last seen

    void enabled() override;
    void disabled() override;

protected:
    void parentChanged() override;
    /// Writes a size or place of the form. What is no number is ignored, with a word in the log.
    template <class Value>
    void change(Value& field, const Value& value);
    /// To be called after each other change of the form.
    void changed();

    Vector3 center_;

private:
    friend class Body;
    friend class ColliderTree;
    friend class Contacts;
    friend class Dynamics;

    void findBody();

    Shape placed_;                  ///< shape at its last known place
    BoxTree::Leaf leaf_ = nullptr;  ///< none while nothing may find it
    Body* body_ = nullptr;
    Fixture* fixture_ = nullptr;    ///< stands for it where moving bodies are near
    LayerMask layer_ = 0;           ///< as a mask
    std::uint32_t activation_ = 0;  ///< counts how often it was switched on
    bool isOn_ = false;             ///< active and enabled, and told so
    bool isTrigger_ = false;
    bool isInTriggers_ = false;  ///< of the tree
    bool isListed_ = false;      ///< among those whose change is yet to be seen
};

class BoxCollider : public Collider {
public:
    const Vector3& size() const { return size_; }
    void setSize(const Vector3& size);
    Shape shape() const override;

private:
    Vector3 size_ = Vector3::one();
};

class SphereCollider : public Collider {
public:
    float radius() const { return radius_; }
    void setRadius(float radius);  ///< follows the largest of the three scales
    Shape shape() const override;

private:
    float radius_ = 0.5f;
};

enum class CapsuleAxis { X, Y, Z };

class CapsuleCollider : public Collider {
public:
    float radius() const { return radius_; }
    void setRadius(float radius);
    /// From end to end; below two radii it is a ball.
    float height() const { return height_; }
    void setHeight(float height);
    CapsuleAxis axis() const { return axis_; }
    void setAxis(CapsuleAxis axis);
    Shape shape() const override;

private:
    float radius_ = 0.5f;
    float height_ = 1;
    CapsuleAxis axis_ = CapsuleAxis::Y;
};

/// The triangles of a mesh, met from their front only; or the convex skin around them, which has an inside.
class MeshCollider : public Collider {
public:
    Handle<Mesh> mesh() const { return mesh_; }
    void setMesh(Handle<Mesh> mesh);
    bool isConvex() const { return isConvex_; }
    void setConvex(bool isConvex);
    Shape shape() const override;

private:
    Handle<Mesh> mesh_;
    bool isConvex_ = false;
    mutable std::shared_ptr<const TriangleMesh> triangles_;
};

}  // namespace engine
