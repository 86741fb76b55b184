/*
 * Works out where an object stands in the world from local values and the parent chain, and
 * searches the tree and its components. Setters write local values and mark the object and its
 * subtree stale; getters refresh on demand, climbing to the first ancestor that is still up to
 * date. An up-to-date object therefore has up-to-date ancestors, and several steps below read
 * parent fields directly because of that. World setters convert into the parent's space first,
 * then store the exact world values they were given.
 */
#include "engine/object/SceneObject.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"

namespace engine {

namespace {

/// Tags are few and compared often: each text is kept once.
const std::string* sharedTag(std::string_view tag) {
    // Set nodes stay where they are and no entry is ever erased, so the returned pointers hold for
    // the rest of the run. The transparent comparison looks up a string_view without building a
    // string first.
    static std::set<std::string, std::less<>> tags;
    auto found = tags.find(tag);
    if (found == tags.end()) found = tags.emplace(tag).first;
    return &*found;
}

bool isFinite(const Vector3& a) {
    return std::isfinite(a.x) && std::isfinite(a.y) && std::isfinite(a.z);
}
bool isFinite(const Quaternion& a) {
    return std::isfinite(a.x) && std::isfinite(a.y) && std::isfinite(a.z) && std::isfinite(a.w);
}

// Guards the setters before their first write. One NaN or infinity in a parent would spread
// through the products in updateWorldPlace to its whole subtree.
template <class T>
bool accept(const SceneObject& object, const char* what, const T& value) {
    if (isFinite(value)) return true;
    log::warning(object.name() + ": a " + what + " that is no number was ignored", &object);
    return false;
}

/// Takes a scale out again. An axis of scale 0 has lost its coordinate: `kept` stands in.
Vector3 unscaled(const Vector3& a, const Vector3& scale, const Vector3& kept) {
    // With scale 2 a coordinate of 6 becomes 3. With scale 0 the division would give infinity or
    // NaN, so that axis takes its value from `kept`.
    return {scale.x != 0 ? a.x / scale.x : kept.x, scale.y != 0 ? a.y / scale.y : kept.y,
            scale.z != 0 ? a.z / scale.z : kept.z};
}

}  // namespace

// tag() dereferences tag_ without a check, so it must point to a shared text from the start.
SceneObject::SceneObject(std::string name) : name_(std::move(name)), tag_(sharedTag("")) {}

// Children and components are held as raw pointers, so this releases neither of them.
SceneObject::~SceneObject() = default;

void SceneObject::setTag(std::string_view tag) {
    tag_ = sharedTag(tag);
}

void SceneObject::setLayer(int layer) {
    if (layer < 0 || layer > 31)
        throw ArgumentError("layer " + std::to_string(layer) + " is not from 0 to 31");
    // Returning early keeps an unchanged layer from putting the object on the list of moved ones.
    if (layer_ == layer) return;
    layer_ = static_cast<std::uint8_t>(layer);
    // Only the report is made: the world place stays valid and placeVersion does not change.
    reportMove();  // physics sorts its colliders by layer
}

void SceneObject::setLayerOfAll(int layer) {
    // A layer out of range throws here, before any object of the tree has changed.
    setLayer(layer);
    for (SceneObject* child : children_) child->setLayerOfAll(layer);
}

// --- Tree -------------------------------------------------------------------------------------------------

Handle<SceneObject> SceneObject::root() const {
    const SceneObject* top = this;
    while (top->parent_) top = top->parent_;
    return const_cast<SceneObject*>(top);
}

bool SceneObject::isChildOf(const SceneObject& other) const {
    for (const SceneObject* above = this; above; above = above->parent_) {
        if (above == &other) return true;
    }
    return false;
}

Handle<SceneObject> SceneObject::child(int index) const {
    if (index < 0 || index >= childCount()) {
        throw IndexError(name_ + " has no child " + std::to_string(index));
    }
    return children_[std::size_t(index)];
}

List<Handle<SceneObject>> SceneObject::children() const {
    return {children_.begin(), children_.end()};
}

void SceneObject::destroyChildren() {
    // children() returns a copy, so the loop stays valid whatever `destroy` does to children_.
    for (const Handle<SceneObject>& child : children()) destroy(child);
}

// Takes one name per round: "Arm/Hand" first looks for "Arm" among the direct children, then for
// "Hand" below it. Of several children with the same name the first is followed, and the search
// does not come back to try the others.
Handle<SceneObject> SceneObject::find(std::string_view path) const {
    const SceneObject* place = this;
    while (true) {
        const std::size_t end = path.find('/');
        // Without a slash `end` is npos, and substr then gives the whole rest as the last name.
        const std::string_view name = path.substr(0, end);
        const auto found = std::ranges::find(place->children_, name, &SceneObject::name_);
        if (found == place->children_.end()) return nullptr;
        if (end == std::string_view::npos) return *found;
        place = *found;
        path.remove_prefix(end + 1);
    }
}

Handle<SceneObject> SceneObject::findDeep(std::string_view name) const {
    // Testing the object before its children makes a match higher on the same branch win over a
    // deeper one.
    if (name_ == name) return const_cast<SceneObject*>(this);
    for (const SceneObject* child : children_) {
        if (const Handle<SceneObject> found = child->findDeep(name)) return found;
    }
    return nullptr;
}

// --- Place ------------------------------------------------------------------------------------------------

void SceneObject::updateWorldPlace() const {
    if (!worldPlaceStale_) return;
    worldPlaceStale_ = false;
    // Counts refreshes, not writes: several local writes with no read in between raise it once.
    ++placeVersion_;
    if (!parent_) {
        worldPosition_ = localPosition_;
        worldRotation_ = localRotation_;
        worldScale_ = localScale_;
        return;
    }
    // The parent's world fields are read directly below, so they must be fresh first. The
    // recursion stops at the first ancestor that is not stale.
    parent_->updateWorldPlace();
    // The parent's scale applies before its rotation. An unrotated parent at x 10 with scale 2
    // puts a child with local x 3 at 10 + 2 * 3 = 16.
    worldPosition_ =
        parent_->worldPosition_ + parent_->worldRotation_ * scaled(parent_->worldScale_, localPosition_);
    worldRotation_ = parent_->worldRotation_ * localRotation_;
    worldScale_ = scaled(parent_->worldScale_, localScale_);
}

void SceneObject::reportMoves(bool report) {
    updateWorldPlace();  // only an object that is up to date notices its next move
    reportsMoves_ = report;
}

void SceneObject::reportMove() {
    // The second flag keeps an object that moves many times from being listed more than once while
    // it is set.
    if (!reportsMoves_ || listedAsMoved_) return;
    listedAsMoved_ = true;
    world().noteMoved(*this);
}

/// Below a stale object everything is stale already, so the walk ends there.
void SceneObject::markStale() {
    if (worldPlaceStale_) return;
    worldPlaceStale_ = true;
    // Runs only on the change from up to date to stale, so further writes before the next read
    // report nothing new.
    reportMove();
    for (SceneObject* child : children_) child->markStale();
}

void SceneObject::placeChanged() {
    markStale();
    if (box_) box_->localPositionWritten();
}

/// Keeps what was written as it is: worked out anew from the local values it could differ in the last bit.
void SceneObject::worldPlaceIs(const Vector3& position, const Quaternion& rotation) {
    // The order matters: marking stale makes the children follow, the refresh renews scale and
    // version and clears the flag, and only then may the exact values be stored. A later refresh
    // would overwrite them.
    placeChanged();
    updateWorldPlace();
    worldPosition_ = position;
    worldRotation_ = rotation;
}

std::uint32_t SceneObject::placeVersion() const {
    // The number rises only during a refresh, so without this call a stale object would still show
    // its old version.
    updateWorldPlace();
    return placeVersion_;
}

Vector3 SceneObject::position() const {
    updateWorldPlace();
    return worldPosition_;
}

Quaternion SceneObject::rotation() const {
    updateWorldPlace();
    return worldRotation_;
}

Vector3 SceneObject::worldScale() const {
    updateWorldPlace();
    return worldScale_;
}

void SceneObject::setPosition(const Vector3& position) {
    if (!accept(*this, "position", position)) return;
    // This read also refreshes the parent, which is why the parent's world fields can be used
    // directly below.
    const Quaternion rotation = this->rotation();
    if (parent_) {
        // Undoes the parent's steps in reverse: offset, rotation, scale. With an unrotated parent
        // at x 10 and scale 2, a world x of 14 gives 4, then local x 2. On an axis of scale 0 the
        // old local coordinate stays.
        const Vector3 way = parent_->worldRotation_.inverse() * (position - parent_->worldPosition_);
        localPosition_ = unscaled(way, parent_->worldScale_, localPosition_);
    } else {
        localPosition_ = position;
    }
    worldPlaceIs(position, rotation);
}

void SceneObject::setRotation(const Quaternion& rotation) {
    if (!accept(*this, "rotation", rotation)) return;
    const Vector3 position = this->position();
    // World rotation is parent times local, so the parent's inverse goes on the left. Under a
    // parent turned 30 degrees about y, a wanted 90 becomes a local 60.
    localRotation_ = parent_ ? parent_->rotation().inverse() * rotation : rotation;
    worldPlaceIs(position, rotation);
}

void SceneObject::place(const Vector3& position, const Quaternion& rotation) {
    // Each setter checks its own value, so a rejected rotation still lets the position through.
    setRotation(rotation);
    setPosition(position);
}

void SceneObject::setLocalPosition(const Vector3& position) {
    if (!accept(*this, "position", position)) return;
    localPosition_ = position;
    placeChanged();
}

void SceneObject::setLocalRotation(const Quaternion& rotation) {
    if (!accept(*this, "rotation", rotation)) return;
    localRotation_ = rotation;
    placeChanged();
}

void SceneObject::setLocalScale(const Vector3& scale) {
    if (!accept(*this, "scale", scale)) return;
    localScale_ = scale;
    placeChanged();
}

void SceneObject::setLocalPlace(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    // Everything is checked before the first write, so one bad value leaves all three as they
    // were. A single placeChanged then serves all of them.
    if (!accept(*this, "position", position) || !accept(*this, "rotation", rotation) ||
        !accept(*this, "scale", scale)) {
        return;
    }
    localPosition_ = position;
    localRotation_ = rotation;
    localScale_ = scale;
    placeChanged();
}

void SceneObject::setForward(const Vector3& direction) {
    if (direction.normalized() == Vector3::zero()) return;
    setRotation(Quaternion::lookRotation(direction));
}

void SceneObject::setUp(const Vector3& direction) {
    if (direction.normalized() == Vector3::zero()) return;
    // Takes the shortest way from world up to the direction; the object's earlier heading plays no
    // part.
    setRotation(Quaternion::fromTo(Vector3::up(), direction));
}

void SceneObject::lookAt(const Vector3& point, const Vector3& up) {
    const Vector3 direction = point - position();
    // A point at the object's own position gives no direction, and the rotation stays.
    if (direction.normalized() == Vector3::zero()) return;
    setRotation(Quaternion::lookRotation(direction, up));
}

void SceneObject::move(const Vector3& way, Axes axes) {
    // Own axes use the rotation but not the scale: after a quarter turn about y, a way of 2 along
    // z moves the object 2 along world x.
    setPosition(position() + (axes == Axes::Own ? rotation() * way : way));
}

void SceneObject::turn(const Vector3& angles, Axes axes) {
    const Quaternion turn = Quaternion::euler(angles);
    if (axes == Axes::Own) {
        // A factor on the right turns about the object's own axes, one on the left about the
        // world's. Normalizing keeps rounding errors from building up over many small turns.
        setLocalRotation((localRotation_ * turn).normalized());
    } else {
        setRotation((turn * rotation()).normalized());
    }
}

Vector3 SceneObject::toWorld(const Vector3& localPoint) const {
    updateWorldPlace();
    return worldPosition_ + worldRotation_ * scaled(worldScale_, localPoint);
}

Vector3 SceneObject::toLocal(const Vector3& worldPoint) const {
    updateWorldPlace();
    // An axis of scale 0 cannot be recovered and comes out as 0.
    return unscaled(worldRotation_.inverse() * (worldPoint - worldPosition_), worldScale_, Vector3::zero());
}

// --- Components -------------------------------------------------------------------------------------------

void* SceneObject::findOn(int key) const {
    for (Component* component : components_) {
        // The cast returns the address of the part that matches the key, which can differ from the
        // component's own address. The caller must cast it to the class that the key was made
        // from.
        if (void* found = component->info().cast(component, key)) return found;
    }
    return nullptr;
}

void* SceneObject::findUpwards(int key) const {
    for (const SceneObject* place = this; place; place = place->parent_) {
        if (void* found = place->findOn(key)) return found;
    }
    return nullptr;
}

namespace {

/// Outside every scene nothing is active; there the own flags decide, from the root down.
bool countsAsActive(const SceneObject& object) {
    if (!object.isTemplate()) return object.isActive();
    // The climb ends at the first object whose flag is off; running past the root means that all
    // flags were on.
    const SceneObject* place = &object;
    while (place && place->isActiveSelf()) place = place->parentPointer();
    return !place;
}

}  // namespace

void* SceneObject::findBelow(int key, Include include) const {
    // An inactive object ends the search for its whole subtree, not just for itself.
    if (include == Include::ActiveOnly && !countsAsActive(*this)) return nullptr;
    if (void* found = findOn(key)) return found;
    for (const SceneObject* child : children_) {
        if (void* found = child->findBelow(key, include)) return found;
    }
    return nullptr;
}

// The unused Include gives this the same signature as collectBelow, so that `collect` can take
// either one. Activity is not tested here.
void SceneObject::collectOn(int key, Include, std::vector<void*>& found) const {
    for (Component* component : components_) {
        if (void* match = component->info().cast(component, key)) found.push_back(match);
    }
}

void SceneObject::collectBelow(int key, Include include, std::vector<void*>& found) const {
    if (include == Include::ActiveOnly && !countsAsActive(*this)) return;
    collectOn(key, include, found);
    for (const SceneObject* child : children_) child->collectBelow(key, include, found);
}

void SceneObject::send(std::string_view operation, const Value& argument) {
    // A receiver may add or remove components. Copying the usual few takes no memory.
    std::array<Component*, 16> few;
    std::vector<Component*> many;
    // Up to 16 components fit the array; from 17 on the vector takes over.
    if (components_.size() > few.size()) many.resize(components_.size());
    Component** const receivers = many.empty() ? few.data() : many.data();
    std::ranges::copy(components_, receivers);
    // The length is fixed before the first call, so components added by a receiver are not called
    // in this round.
    for (Component* component : std::span(receivers, components_.size())) {
        // An earlier receiver may have destroyed this one; it is then skipped.
        if (!component->isAlive()) continue;
        if (const Operation* found = component->info().operation(operation)) {
            guarded(operation, [&] { found->call(*found, component, argument); });
        }
    }
}

}  // namespace engine
