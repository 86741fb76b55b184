#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/List.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Handle.h"

namespace engine {

class Box;
class Component;
class Scene;
class World;

/// Whether a search also looks at objects that are not active in the scene.
enum class Include { ActiveOnly, Inactive };

/// In whose axes a move or turn is meant.
enum class Axes { Own, World };

/// Whether a new parent leaves the object where it stands in the world, or its local placement as it is.
enum class Keep { World, Local };

/// A thing in a scene: a name, a place, ordered children, and components that give it behaviour. A template
/// is such a tree outside every scene, made to be copied. Made by `World::create` and the copy operations,
/// ended by `destroy`.
///
/// Axes: x right, y up, z forward. Angles in degrees; a positive turn about y goes from forward to right,
/// about x from forward to down. Every write can be read back in the next statement, through all children.
class SceneObject final : public Object {
public:
    // --- Name, tag, layer ---------------------------------------------------------------------------------

    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }

    const std::string& tag() const { return *tag_; }
    void setTag(std::string_view tag);

    int layer() const { return layer_; }  ///< 0 to 31
    void setLayer(int layer);
    void setLayerOfAll(int layer);  ///< of this object and every descendant, inactive ones included

    // --- Activity -----------------------------------------------------------------------------------------

    bool isActiveSelf() const { return activeSelf_; }  ///< the object's own flag
    bool isActive() const { return activeInScene_; }   ///< own flag and those of all ancestors
    void setActive(bool active);       ///< takes effect inside the call, for the whole tree below
    void setActiveOfAll(bool active);  ///< sets the own flag of every descendant too

    // --- Tree ---------------------------------------------------------------------------------------------

    Handle<SceneObject> parent() const { return parent_; }
    Handle<SceneObject> root() const;
    /// No parent means the scene's root. Setting the present parent changes nothing, order included.
    void setParent(Handle<SceneObject> parent, Keep keep = Keep::World);
    bool isChildOf(const SceneObject& other) const;  ///< also true for the object itself

    int childCount() const { return static_cast<int>(children_.size()); }
    Handle<SceneObject> child(int index) const;
    List<Handle<SceneObject>> children() const;  ///< a copy: the walk may destroy or move children
    void destroyChildren();

    int siblingIndex() const;
    void setSiblingIndex(int index);  ///< past the end means last
    void moveToFront() { setSiblingIndex(0); }
    void moveToBack();

    /// Direct child by name, or deeper by a path of names joined by "/". Inactive children are found.
    Handle<SceneObject> find(std::string_view path) const;
    /// The object itself or its first descendant of that name, depth first, inactive ones included.
    Handle<SceneObject> findDeep(std::string_view name) const;

    // --- Place --------------------------------------------------------------------------------------------

    Vector3 position() const;
    Quaternion rotation() const;
    Vector3 eulerAngles() const { return rotation().eulerAngles(); }
    Vector3 worldScale() const;  ///< product up the tree, axis by axis
    void setPosition(const Vector3& position);
    void setRotation(const Quaternion& rotation);
    void setEulerAngles(const Vector3& angles) { setRotation(Quaternion::euler(angles)); }
    void place(const Vector3& position, const Quaternion& rotation);

    const Vector3& localPosition() const { return localPosition_; }
    const Quaternion& localRotation() const { return localRotation_; }
    Vector3 localEulerAngles() const { return localRotation_.eulerAngles(); }
    const Vector3& localScale() const { return localScale_; }
    void setLocalPosition(const Vector3& position);
    void setLocalRotation(const Quaternion& rotation);
    void setLocalEulerAngles(const Vector3& angles) { setLocalRotation(Quaternion::euler(angles)); }
    void setLocalScale(const Vector3& scale);
    /// All three at once, as animation does for every bone in every frame.
    void setLocalPlace(const Vector3& position, const Quaternion& rotation, const Vector3& scale);

    Vector3 forward() const { return rotation() * Vector3::forward(); }
    Vector3 up() const { return rotation() * Vector3::up(); }
    Vector3 right() const { return rotation() * Vector3::right(); }
    void setForward(const Vector3& direction);  ///< a zero direction leaves the rotation alone
    void setUp(const Vector3& direction);
    void lookAt(const Vector3& point, const Vector3& up = Vector3::up());

    void move(const Vector3& way, Axes axes = Axes::Own);
    void turn(const Vector3& angles, Axes axes = Axes::Own);

    Vector3 toWorld(const Vector3& localPoint) const;
    Vector3 toLocal(const Vector3& worldPoint) const;
    Vector3 directionToWorld(const Vector3& localDirection) const { return rotation() * localDirection; }
    Vector3 directionToLocal(const Vector3& worldDirection) const {
        return rotation().inverse() * worldDirection;
    }

    // --- Components ---------------------------------------------------------------------------------------

    /// First component, in order of adding, that is of the class, derives from it or offers the interface.
    template <class Kind>
    Handle<Kind> component() const {
        return static_cast<Kind*>(findOn(castKey<Kind>()));
    }
    template <class Kind>
    List<Handle<Kind>> components() const {
        return collect<Kind>(&SceneObject::collectOn, Include::Inactive);
    }
    /// The object itself first, then each ancestor.
    template <class Kind>
    Handle<Kind> componentUpwards() const {
        return static_cast<Kind*>(findUpwards(castKey<Kind>()));
    }
    /// The object itself first, then depth first in child order.
    template <class Kind>
    Handle<Kind> componentBelow(Include include = Include::ActiveOnly) const {
        return static_cast<Kind*>(findBelow(castKey<Kind>(), include));
    }
    template <class Kind>
    List<Handle<Kind>> componentsBelow(Include include = Include::ActiveOnly) const {
        return collect<Kind>(&SceneObject::collectBelow, include);
    }

    /// On an active object `created` and `enabled` have run when the call returns; `started` comes later.
    template <class Kind>
    Handle<Kind> add() {
        return static_cast<Kind*>(&addComponent(classOf<Kind>()));
    }
    template <class Kind>
    Handle<Kind> getOrAdd() {
        const Handle<Kind> present = component<Kind>();
        return present ? present : add<Kind>();
    }
    Component& addComponent(const ClassInfo& kind);

    /// Calls the operation of that name on every component that has it, in component order. Nobody has it:
    /// nothing happens.
    void send(std::string_view operation, const Value& argument = {});

    // --- For the layer itself -----------------------------------------------------------------------------

    bool isTemplate() const { return scene_ == nullptr; }
    Scene* scene() const { return scene_; }
    SceneObject* parentPointer() const { return parent_; }
    std::span<SceneObject* const> childPointers() const { return children_; }
    std::span<Component* const> componentPointers() const { return components_; }

    Box* box() const { return box_; }  ///< the widget's rectangle, which then rules the local position
    void setBox(Box* box) { box_ = box; }

    /// The object then appears in `World::takeMoved` after each change of its place in the world.
    void reportMoves(bool report);
    /// Changes whenever the place in the world may have changed; for readers that keep a copy.
    std::uint32_t placeVersion() const;

    ~SceneObject() override;

private:
    friend class World;

    explicit SceneObject(std::string name);

    void updateWorldPlace() const;
    void placeChanged();  ///< the local place was written
    void worldPlaceIs(const Vector3& position, const Quaternion& rotation);
    void markStale();
    void reportMove();
    void* findOn(int key) const;
    void* findUpwards(int key) const;
    void* findBelow(int key, Include include) const;
    void collectOn(int key, Include include, std::vector<void*>& found) const;
    void collectBelow(int key, Include include, std::vector<void*>& found) const;

    template <class Kind>
    List<Handle<Kind>> collect(void (SceneObject::*search)(int, Include, std::vector<void*>&) const,
                               Include include) const {
        std::vector<void*> found;
        (this->*search)(castKey<Kind>(), include, found);
        List<Handle<Kind>> handles;
        for (void* thing : found) handles.add(static_cast<Kind*>(thing));
        return handles;
    }

    std::string name_;
    const std::string* tag_;  ///< one shared text for each tag in use
    Scene* scene_ = nullptr;
    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;
    Box* box_ = nullptr;

    Vector3 localPosition_;
    Quaternion localRotation_;
    Vector3 localScale_ = Vector3::one();
    mutable Vector3 worldPosition_;
    mutable Quaternion worldRotation_;
    mutable Vector3 worldScale_ = Vector3::one();
    mutable std::uint32_t placeVersion_ = 0;

    std::uint8_t layer_ = 0;
    bool activeSelf_ = true;
    bool activeInScene_ = false;
    mutable bool worldPlaceStale_ = false;
    bool reportsMoves_ = false;
    bool listedAsMoved_ = false;
    bool ending_ = false;  ///< its last callbacks are running
};

}  // namespace engine
