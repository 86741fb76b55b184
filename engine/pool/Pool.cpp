/*
 * Reuses copies of template objects through two sorts of record: one per template with a first-in,
 * first-out queue of free copies, and one per copy with its state. Taking pops the template's
 * queue or makes a new copy, then parents and places it; giving back finds the record by id,
 * switches the object off and queues it again. Callbacks run between these steps and may destroy
 * objects or call the pool, so handles are tested anew after them.
 */
#include "engine/pool/Pool.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Box.h"

namespace engine {

DESCRIBE(Pool, Component) {
    FIELDS(poolName, numbersCopies);
}

struct Pool::Copy {
    Handle<SceneObject> object;
    Kind* kind;
    std::uint64_t taken = 0;   ///< counts the takings; 0 while it is free
    bool isListed = false;     ///< among the free ones of its kind
    Copy* nextFree = nullptr;  ///< freed after this one
};

struct Pool::Kind {
    Handle<SceneObject> original;
    Copy* firstFree = nullptr;  ///< for the longest time
    Copy* lastFree = nullptr;
};

struct Pool::Place {
    Vector3 position;
    Quaternion rotation;
};

// Defined here, where Copy and Kind are complete types, as the vectors of unique_ptr need to
// destroy them.
Pool::Pool() = default;
Pool::~Pool() = default;

// --- Names ------------------------------------------------------------------------------------------------

namespace {
struct Pools {
    std::vector<Handle<Pool>> all;
};
}  // namespace

void Pool::created() {
    sessionState<Pools>().all.push_back(this);
}

Handle<Pool> Pool::named(std::string_view name) {
    std::vector<Handle<Pool>>& all = sessionState<Pools>().all;
    // Pools that have been destroyed leave dead handles, which must go before the names are read.
    // Of two pools with one name, the one registered first wins.
    std::erase_if(all, [](const Handle<Pool>& pool) { return !pool; });
    for (const Handle<Pool>& pool : all) {
        if ((pool->poolName.empty() ? pool->object().name() : pool->poolName) == name) return pool;
    }
    return nullptr;
}

// --- Taking -----------------------------------------------------------------------------------------------

Handle<SceneObject> Pool::take(Handle<SceneObject> original, const Vector3& position,
                               const Quaternion& rotation, Handle<SceneObject> parent) {
    const Place place{position, rotation};
    return take(original, parent.get(), &place, true);
}
Handle<SceneObject> Pool::take(Handle<SceneObject> original, Handle<SceneObject> parent) {
    return take(original, parent.get(), nullptr, true);
}
Handle<SceneObject> Pool::takeInactive(Handle<SceneObject> original, Handle<SceneObject> parent) {
    return take(original, parent.get(), nullptr, false);
}

Handle<SceneObject> Pool::take(Handle<SceneObject> original, SceneObject* parent, const Place* place,
                               bool active) {
    if (!original) return nullptr;
    Kind& kind = kindOf(*original);
    Copy* free = takeFree(kind);
    Copy& copy = free ? *free : make(kind);
    // A rising number, by which copiesOut can sort; being above 0, it also marks the copy as out.
    copy.taken = ++lastTaken_;

    const Handle<SceneObject> object = copy.object;  // callbacks may end the record
    object->setParent(parent ? parent : &this->object(), Keep::Local);
    object->setLocalScale(original->localScale());
    if (place) {
        object->place(place->position, place->rotation);
    } else {
        object->setLocalRotation(original->localRotation());
        if (object->box() && original->box()) {
            object->box()->setAnchoredPosition(original->box()->anchoredPosition());
        } else {
            object->setLocalPosition(original->localPosition());
        }
    }
    // Must precede setActive: TimedReturn::enabled reads the pool set here.
    if (const Handle<PoolMember> member = object->component<PoolMember>()) member->setPool(this);
    object->setActive(active);
    return object;
}

Pool::Kind& Pool::kindOf(SceneObject& original) {
    const auto place = std::ranges::lower_bound(kinds_, original.id(), {},
                                                [](const auto& kind) { return kind->original.id(); });
    // Records are held by pointer, so an insertion that shifts the vector leaves references and
    // Copy::kind valid.
    if (place != kinds_.end() && (*place)->original.id() == original.id()) return **place;
    auto kind = std::make_unique<Kind>();
    kind->original = original;
    return **kinds_.insert(place, std::move(kind));
}

/// The copy that has been free longest, at rest; null when there is none.
Pool::Copy* Pool::takeFree(Kind& kind) {
    // Unlinks the record before a callback can run. lastFree may stay behind on an emptied queue;
    // giveBack reads it only when firstFree is set.
    while (Copy* copy = kind.firstFree) {
        kind.firstFree = std::exchange(copy->nextFree, nullptr);
        copy->isListed = false;
        const Handle<SceneObject> object = copy->object;
        if (!object) continue;     // destroyed by somebody else
        object->setActive(false);  // somebody may have shown it again
        if (object) tweens().endLifeOf(*object);
        if (object) return copy;
    }
    return nullptr;
}

Pool::Copy& Pool::make(Kind& kind) {
    // Records of destroyed copies are swept here, except those still queued, because the queue
    // links to them by raw pointer; takeFree unlists them later.
    std::erase_if(copies_, [](const auto& copy) { return !copy->object && !copy->isListed; });
    auto copy = std::make_unique<Copy>();
    copy->object = world().copyInactive(kind.original, &object());
    copy->kind = &kind;
    if (numbersCopies) copy->object->setName(copy->object->name() + std::to_string(++lastNumber_));
    return *copies_.emplace_back(std::move(copy));
}

void Pool::prepare(Handle<SceneObject> original, int count) {
    std::vector<Handle<SceneObject>> copies;
    // Taking and giving back in one loop would hand out the same copy again. With 3 free and a
    // count of 5, two new ones are made.
    for (int i = 0; i < count; ++i) copies.push_back(take(original));
    for (const Handle<SceneObject>& copy : copies) giveBack(copy);
}

// --- Giving back ------------------------------------------------------------------------------------------

Pool::Copy* Pool::find(Handle<SceneObject> copy) const {
    const auto found =
        std::ranges::lower_bound(copies_, copy.id(), {}, [](const auto& one) { return one->object.id(); });
    return found != copies_.end() && (*found)->object.id() == copy.id() ? found->get() : nullptr;
}

bool Pool::giveBack(Handle<SceneObject> object, bool inPlace) {
    if (!object) return true;
    Copy* copy = find(object);
    if (!copy) return false;
    if (copy->taken == 0) return true;
    // Cleared before the callbacks, so that a nested giveBack of the same object returns at once;
    // not being queued yet, it can't be taken either.
    copy->taken = 0;

    object->setActive(false);
    if (!object) return true;  // its last callback has destroyed it, and perhaps the record too
    // This also ends a pending giveBackAfter, whose timer belongs to the copy.
    timers().endLifeOf(*object);
    Kind& kind = *copy->kind;
    if (!kind.original) {
        destroy(object);
        return true;
    }
    if (!inPlace) object->setParent(&this->object(), Keep::Local);
    copy->isListed = true;
    // Appends at the end. The reference is bound to the old last record's link, or to firstFree on
    // an empty queue, before lastFree moves on.
    Copy*& place = kind.firstFree ? kind.lastFree->nextFree : kind.firstFree;
    place = kind.lastFree = copy;
    return true;
}

bool Pool::giveBack(Handle<SceneObject> copy) {
    return giveBack(copy, false);
}
bool Pool::giveBackInPlace(Handle<SceneObject> copy) {
    return giveBack(copy, true);
}

Subscription Pool::giveBackAfter(Handle<SceneObject> copy, float delay, bool realTime) {
    return after(copy, realTime ? realSeconds(delay) : seconds(delay), [pool = Handle<Pool>(this), copy] {
        if (pool) {
            pool->giveBack(copy);
        } else {
            destroy(copy);
        }
    });
}

void Pool::giveBackAll() {
    for (const Handle<SceneObject>& copy : copiesOut()) giveBack(copy);
}

void Pool::destroyCopies() {
    // The queues must let go of records that are about to be freed. With copies_ emptied first, a
    // callback that gives one back finds no record and gets false.
    for (const auto& kind : kinds_) kind->firstFree = nullptr;
    const std::vector<std::unique_ptr<Copy>> copies = std::exchange(copies_, {});
    for (const auto& copy : copies) destroy(copy->object);
}

void Pool::destroyCopies(Handle<SceneObject> original) {
    List<Handle<SceneObject>> copies;  // their last callbacks may take or give back others
    for (const auto& copy : copies_) {
        if (copy->kind->original == original) copies.add(copy->object);
    }
    for (const Handle<SceneObject>& copy : copies) destroy(copy);
}

/// Free copies go with their template.
void Pool::frame() {
    // Counts by index because a callback from destroy may add a kind, which would invalidate
    // iterators.
    for (std::size_t i = 0; i < kinds_.size(); ++i) {
        Kind& kind = *kinds_[i];
        if (kind.original) continue;
        while (const Copy* copy = takeFree(kind)) destroy(copy->object);
    }
}

bool Pool::isOut(Handle<SceneObject> copy) const {
    const Copy* found = copy ? find(copy) : nullptr;
    return found && found->taken > 0;
}

List<Handle<SceneObject>> Pool::copiesOut() const {
    std::vector<const Copy*> out;
    for (const auto& copy : copies_) {
        if (copy->object && copy->taken > 0) out.push_back(copy.get());
    }
    // copies_ is in the order of creation, which differs once copies are reused: numbers 7, 3, 5
    // come out as 3, 5, 7.
    std::ranges::sort(out, {}, &Copy::taken);
    List<Handle<SceneObject>> objects;
    for (const Copy* copy : out) objects.add(copy->object);
    return objects;
}

}  // namespace engine
