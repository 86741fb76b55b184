/*
 * Keeps the trees of scene objects and drives the life of their components, from making and
 * copying through callbacks to freeing. New or changed objects go through activityChanged, which
 * compares their flags with the state in force and calls wake or sleep. wake collects objects in
 * State::built, and the outermost endBuilding runs created and then enabled on their components;
 * runEnabled enters them in the phases and in the list for started. Ending has two halves: end
 * gives the last callbacks and clears the look-ups, then discard unhooks the tree and hands its
 * memory to State::discarded until releaseDestroyed. Callbacks may add, switch or end anything, so
 * the loops around them check flags again or work on lists taken out beforehand.
 */
#include "engine/object/World.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/ValueType.h"
#include "engine/session/FrameTimes.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"

namespace engine {

namespace {

/// Whose turn comes first within a phase: by the order number of the class, then by age.
bool comesFirst(const Component* a, const Component* b) {
    // A lower order number wins whatever the age: order -5 with id 40 comes before order 0 with id
    // 3. The id only settles ties, which gives sorting and merging one definite order. Both
    // pointers must be non-null.
    if (a->info().order != b->info().order) return a->info().order < b->info().order;
    return a->id() < b->id();
}

/// Runs one callback, guarded. Its name for the log is only put together when it fails.
template <class Call>
void callBack(const Component& component, const char* callback, Call call) {
    // An exception stops here, so one failing component does not keep the callbacks of the others
    // from running.
    try {
        call();
    } catch (...) {
        log::caught(component.info().name + "." + callback, &component);
    }
}

/// A list for the length of one call, in memory that the next call uses again.
template <class T>
class WorkList : public std::vector<T> {
public:
    // Takes the buffer out of `memory` and leaves that empty. A nested call using the same memory
    // therefore starts with an empty vector of its own instead of overwriting this one; clear
    // keeps the capacity.
    explicit WorkList(std::vector<T>& memory) : std::vector<T>(std::exchange(memory, {})), memory_(memory) {
        this->clear();
    }
    // Gives the grown buffer back. Whatever a nested list left in the memory meanwhile is freed
    // with this object, so the memory must outlive the list.
    ~WorkList() { this->swap(memory_); }

private:
    std::vector<T>& memory_;
};

}  // namespace

/// Components of one per-frame callback, in their order. They stay listed while inactive; their turn is then
/// skipped.
struct Phase {
    std::vector<Component*> listed;  ///< null where a component has ended
    // Newcomers wait here unsorted until the next settle, so that `listed` does not grow or move
    // while a run walks it.
    std::vector<Component*> added;
    bool hasGaps = false;

    /// Fixes the list for one run.
    void settle() {
        // Gaps must go before anything is compared, since comesFirst reads through the pointers.
        if (hasGaps) std::erase(listed, nullptr);
        hasGaps = false;
        if (added.empty()) return;
        std::ranges::sort(added, comesFirst);
        // insert answers the place of the first newcomer in the possibly moved vector, which
        // splits it into two sorted halves.
        const auto middle = listed.insert(listed.end(), added.begin(), added.end());
        added.clear();
        // Merging is needed only if the first newcomer belongs before the last old entry. With
        // orders 0 and 10 listed, a newcomer of 5 is merged to 0, 5, 10, while one of 20 already
        // stands right.
        if (middle != listed.begin() && comesFirst(*middle, *std::prev(middle))) {
            std::inplace_merge(listed.begin(), middle, listed.end(), comesFirst);
        }
    }
    void remove(Component* component) {
        // A component sits in one of the two lists. Nobody walks `added` during callbacks, so it
        // can be erased there at once.
        if (std::erase(added, component)) return;
        const auto found = std::ranges::find(listed, component);
        if (found == listed.end()) return;
        *found = nullptr;
        // In `listed` only the pointer is cleared: erasing would shift later components under the
        // index of a run in progress, and one would miss its turn.
        hasGaps = true;
    }
};

struct World::State {
    // Owns the scenes. The persistent one is not among them, so code that means every scene has to
    // visit it separately.
    std::vector<std::unique_ptr<Scene>> scenes;
    Scene persistent{"Persistent", -1, true};
    std::vector<SceneObject*> templates;  ///< roots of the trees outside every scene

    // Living components by class, in order of creation, and for each search key the classes that match it.
    std::vector<std::vector<Component*>> byClass;
    // Holds each class index once and is only appended to; Matches::checked counts on that to look
    // at new entries alone.
    std::vector<int> usedClasses;
    struct Matches {
        std::vector<int> classes;
        std::vector<int> unjudged;  ///< classes none of which lives at present
        std::size_t checked = 0;    ///< how many of usedClasses were looked at
    };
    // Indexed by search key and grown on demand in classesFor.
    std::vector<Matches> matches;

    Phase steps, frames, lates;
    // runEnabled stores this number in runningSince_, and run compares it to pass over components
    // enabled during the very run in progress.
    std::uint32_t turn = 1;  ///< counts the runs of phases
    // Can name a component twice if it was switched off and on before its start; runStarted sorts
    // that out by wasStarted_.
    std::vector<Component*> waitingToStart;

    // Depth of nested beginBuilding calls; created and enabled are held back until it is 0 again.
    int building = 0;
    std::vector<SceneObject*> built;
    std::vector<SceneObject*> objectMemory;  ///< of work lists
    std::vector<Component*> componentMemory;

    // Does not own its objects; releaseDestroyed drops the dead ones before their memory goes.
    std::vector<SceneObject*> moved;
    std::vector<SceneObject*> taken;                 ///< the last answer of takeMoved
    std::vector<std::unique_ptr<Object>> discarded;  ///< freed at the end of the frame
    // While true, makeSingle makes nothing, so last callbacks cannot bring new single objects to
    // life.
    bool ending = false;

    /// What `search` finds first below the roots, scene by scene, and below the lasting ones at the end.
    template <class Search>
    SceneObject* firstBelowRoots(const Search& search) const {
        const auto inScene = [&](const Scene& scene) -> SceneObject* {
            for (SceneObject* root : scene.roots_) {
                // The search gets itself as its first argument, because a lambda has no name by
                // which it could call itself for the children.
                if (SceneObject* match = search(search, *root)) return match;
            }
            return nullptr;
        };
        for (const auto& scene : scenes) {
            if (SceneObject* match = inScene(*scene)) return match;
        }
        return inScene(persistent);
    }

    // Goes by the class's callback bits alone, so end finds a component in the same phases to
    // which runEnabled added it.
    std::vector<Phase*> phasesOf(const Component& component) {
        std::vector<Phase*> phases;
        if (component.info().callbacks & kHasStep) phases.push_back(&steps);
        if (component.info().callbacks & kHasFrame) phases.push_back(&frames);
        if (component.info().callbacks & kHasLate) phases.push_back(&lates);
        return phases;
    }

    /// The classes whose components answer a search. A class is judged by its first component.
    const std::vector<int>& classesFor(int key) {
        // The answer refers into `matches`, which a later call with a greater key may move. Use it
        // at once and do not keep it across another search.
        if (std::size_t(key) >= matches.size()) matches.resize(std::size_t(key) + 1);
        Matches& match = matches[std::size_t(key)];
        while (match.checked < usedClasses.size()) match.unjudged.push_back(usedClasses[match.checked++]);
        // The cast needs a living instance, so a class without one stays unjudged and is tried
        // again at the next search. Once judged it leaves this list for good, whether it matched
        // or not. With classes 4 and 7 in use and none of 7 alive, 4 is decided now and 7 later.
        std::erase_if(match.unjudged, [&](int index) {
            const std::vector<Component*>& some = byClass[std::size_t(index)];
            if (some.empty()) return false;
            if (some.front()->info().cast(some.front(), key)) match.classes.push_back(index);
            return true;
        });
        return match.classes;
    }

    /// True for the second instance of a class that bears only one.
    bool isUnwanted(const Component& component) const {
        // Must be asked before wasCreated_ is set on the component itself, or it would count as
        // its own rival. An earlier instance whose object is inactive does not count.
        const ClassInfo& kind = component.info();
        return kind.secondInstance == SecondInstance::DestroysItsObject &&
               std::ranges::any_of(byClass[std::size_t(kind.index)], [](const Component* other) {
                   return other->wasCreated_ && other->object_->activeInScene_;
               });
    }

    template <class Callback>
    void run(Phase& phase, const char* where, Callback callback) {
        phase.settle();
        // Raised before the first callback, so a component enabled between two runs has a smaller
        // number and gets its turn in the next one.
        const std::uint32_t now = ++turn;
        // During the walk new components go to `added` and ended ones become null, so count and
        // index stay valid.
        const std::size_t count = phase.listed.size();
        FrameTimes& times = sessionState<FrameTimes>();
        for (std::size_t i = 0; i < count; ++i) {
            Component* component = phase.listed[i];
            // A listed component may be switched on by one before it in the same run. If this is
            // turn 8, its runningSince_ is 8 too and it is passed over until the next run.
            if (!component || !component->running_ || !component->wasStarted_ ||
                component->runningSince_ == now) {
                continue;
            }
            const ClassInfo& info = component->info();
            try {
                callback(*component);
            } catch (...) {
                log::caught(info.name + "." + where, component);
            }
            // Reached after a failed callback as well, so its time is still booked to the class.
            times.spentOn(info.name);
        }
    }
};

World::World() : state_(std::make_unique<State>()) {
    // A nameless scene is there from the start, so create has somewhere to put roots before any
    // other scene is added.
    activeScene_ = &addScene("", -1);
}

World::~World() {
    // Set before anything is released, since destructors may run code that asks for a single
    // object.
    state_->ending = true;
    while (!state_->templates.empty()) release(*state_->templates.front());
    // Has to happen here, while state_ still exists, because freed objects can add more to
    // `discarded`.
    releaseDestroyed();
}

// --- Making -----------------------------------------------------------------------------------------------

SceneObject& World::make(std::string name, SceneObject* parent, Scene* scene) {
    // The tree holds its objects by plain pointers; ownership passes to a unique_ptr only in
    // discard. No activity is worked out here, so callers that want the object to run call
    // activityChanged once it is set up.
    auto* object = new SceneObject(std::move(name));
    object->scene_ = scene;
    object->parent_ = parent;
    if (parent) {
        parent->children_.push_back(object);
        object->markStale();
    } else {
        // Without a parent the list depends on scene_, which is why that is set first: the roots
        // of the scene, or the templates when it is null.
        siblingsOf(*object).push_back(object);
    }
    return *object;
}

Handle<SceneObject> World::create(std::string name, Handle<SceneObject> parent) {
    SceneObject* above = parent.get();
    SceneObject& object = make(std::move(name), above, above ? above->scene_ : activeScene_);
    // Wakes the object unless the parent is inactive. It has no components yet; those added later
    // are run by addComponent.
    activityChanged(object);
    return object;
}

SceneObject& World::createTemplate(std::string name) {
    // A null scene keeps the tree out of activityChanged and its components out of the look-ups,
    // so they get no created or enabled.
    return make(std::move(name), nullptr, nullptr);
}

SceneObject& World::createTemplateChild(std::string name, SceneObject& parent) {
    return make(std::move(name), &parent, parent.scene_);
}

void World::release(SceneObject& templateRoot) {
    // Goes straight to discard without end, as template components have had no callbacks that
    // would need a counterpart.
    discard(templateRoot);
}

void World::beginBuilding() {
    ++state_->building;
}

void World::endBuilding() {
    // Only the outermost call does the work: at depth 2 this leaves 1 and returns, and the objects
    // stay in `built`.
    if (--state_->building > 0) return;
    WorkList<SceneObject*> built(state_->objectMemory);
    // Taken out before any callback runs, so objects woken by a callback collect in a fresh list
    // and are handled by their own wake.
    built.swap(state_->built);
    WorkList<Component*> components(state_->componentMemory);
    for (SceneObject* object : built) {
        // An object may have been destroyed or switched off again since it was woken.
        if (!object->isAlive() || !object->activeInScene_) continue;
        components.insert(components.end(), object->components_.begin(), object->components_.end());
    }
    // Two passes, so that created has had its turn on the whole batch before the first enabled,
    // which may then rely on its neighbours being set up.
    for (Component* component : components) runCreated(*component);
    for (Component* component : components) runEnabled(*component);
}

SceneObject& World::copyTree(const SceneObject& original, SceneObject* parent, Scene* scene,
                             CopyMap& copies) {
    // Runs no created or enabled and leaves references pointing at the originals; finishCopy must
    // follow to mend both. Every pair goes into `copies` for that purpose.
    SceneObject& copy = make(original.name_, parent, scene);
    copies.add(original, copy);
    copy.tag_ = original.tag_;
    copy.layer_ = original.layer_;
    copy.activeSelf_ = original.activeSelf_;
    copy.localPosition_ = original.localPosition_;
    copy.localRotation_ = original.localRotation_;
    copy.localScale_ = original.localScale_;
    // The local place was written directly into the members, so the derived world place has to be
    // marked out of date by hand.
    copy.markStale();
    for (const Component* component : original.components_) {
        // The twin starts as a freshly made component, and its attached call comes before the
        // fields are copied. Members that are not described as fields keep their initial values.
        Component& twin = attach(copy, component->info());
        copies.add(*component, twin);
        twin.enabledSelf_ = component->enabledSelf_;
        for (const Field& field : component->info().fields)
            field.type->copy(field.in(&twin), field.in(component));
    }
    for (const SceneObject* child : original.children_) copyTree(*child, &copy, scene, copies);
    return copy;
}

namespace {

// Needs the complete copy: a field on the root may refer to a child that had no counterpart yet
// when the root was copied.
void followCopies(SceneObject& copy, const CopyMap& copies) {
    for (Component* component : copy.componentPointers()) {
        for (const Field& field : component->info().fields) {
            if (field.type->holdsReferences()) field.type->followCopies(field.in(component), copies);
        }
    }
    for (SceneObject* child : copy.childPointers()) followCopies(*child, copies);
}

SceneObject* parentFor(const SceneObject& original, const Handle<SceneObject>& parent) {
    // A copy hung inside its original would be added to the very children that copyTree still
    // walks, and the copying would not end.
    if (parent && parent->isChildOf(original))
        throw ArgumentError(original.name() + " cannot be copied under itself");
    return parent.get();
}

}  // namespace

Handle<SceneObject> World::finishCopy(SceneObject& copy, CopyMap& copies) {
    // The order matters: the pairs are sorted before references are followed, and activity comes
    // last, so that created already sees references into the copy and the final name. Only the top
    // object gets the suffix.
    copies.sort();
    followCopies(copy, copies);
    copy.name_ += "(Clone)";
    activityChanged(copy);
    return copy;
}

Handle<SceneObject> World::copy(Handle<SceneObject> original, const Vector3& position,
                                const Quaternion& rotation, Handle<SceneObject> parent) {
    if (!original) return nullptr;
    SceneObject* above = parentFor(*original, parent);
    CopyMap copies;
    SceneObject& copy = copyTree(*original, above, above ? above->scene_ : activeScene_, copies);
    // Placed before finishCopy wakes the copy, so created finds it at its final position.
    copy.place(position, rotation);
    return finishCopy(copy, copies);
}

Handle<SceneObject> World::copy(Handle<SceneObject> original, Handle<SceneObject> parent) {
    if (!original) return nullptr;
    SceneObject* above = parentFor(*original, parent);
    CopyMap copies;
    SceneObject& copy = copyTree(*original, above, above ? above->scene_ : activeScene_, copies);
    return finishCopy(copy, copies);
}

Handle<SceneObject> World::copyInactive(Handle<SceneObject> original, Handle<SceneObject> parent) {
    if (!original) return nullptr;
    SceneObject* above = parentFor(*original, parent);
    CopyMap copies;
    SceneObject& copy = copyTree(*original, above, above ? above->scene_ : activeScene_, copies);
    // Cleared after copying but before finishCopy, so activityChanged finds nothing to wake. The
    // callbacks come when the copy is first made active.
    copy.activeSelf_ = false;
    return finishCopy(copy, copies);
}

Component& World::attach(SceneObject& object, const ClassInfo& kind) {
    if (!kind.makeComponent) throw ArgumentError(kind.name + " is no component class that can be made");
    // From here the object's list holds the component by plain pointer, until its end puts it into
    // `discarded`.
    Component* component = kind.makeComponent().release();
    component->object_ = &object;
    component->info_ = &kind;
    object.components_.push_back(component);
    // Components of templates are left out of byClass, so searches do not find them and end must
    // not be called for them.
    if (object.scene_) {
        auto& byClass = state_->byClass;
        if (std::size_t(kind.index) >= byClass.size()) byClass.resize(std::size_t(kind.index) + 1);
        std::vector<Component*>& ofClass = byClass[std::size_t(kind.index)];
        if (std::ranges::find(state_->usedClasses, kind.index) == state_->usedClasses.end()) {
            state_->usedClasses.push_back(kind.index);
        }
        // Appending keeps the class in order of creation, which lets firstOf stop early.
        ofClass.push_back(component);
    }
    // Comes last, when object_, info_ and the look-ups are already in place for the component to
    // use.
    component->attached();
    return *component;
}

Component& SceneObject::addComponent(const ClassInfo& kind) {
    Component& component = world().attach(*this, kind);
    if (!isAlive()) {  // whoever destroys and then sets up gets something to write to
        std::vector<Component*> one{&component};
        // Such a component was not created, so end gives it no callbacks and merely takes it out
        // of the look-ups again.
        if (!isTemplate()) world().end(one);
        component.markDestroyed();
        auto& discarded = world().state_->discarded;
        discarded.emplace(discarded.begin(), &component);  // freed before the object, which it may look at
    }
    // Between beginBuilding and endBuilding nothing runs here; endBuilding gathers the components
    // of the objects in `built`.
    if (activeInScene_ && world().state_->building == 0) {
        world().runCreated(component);
        world().runEnabled(component);
    }
    return component;
}

// --- Activity ---------------------------------------------------------------------------------------------

void SceneObject::setActive(bool active) {
    if (activeSelf_ == active) return;
    activeSelf_ = active;
    world().activityChanged(*this);
}

void SceneObject::setActiveOfAll(bool active) {
    // Children go first: below an inactive object their flags change without effect, and switching
    // on the top then wakes the whole tree in one batch. The handle is checked because a callback
    // may have destroyed a later child.
    for (const Handle<SceneObject>& child : children()) {
        if (child) child->setActiveOfAll(active);
    }
    setActive(active);
}

/// Brings a tree in line with the flags above and in it.
void World::activityChanged(SceneObject& object) {
    // An ending tree is not switched any more, so last callbacks cannot revive it.
    if (object.isTemplate() || object.ending_) return;
    // An object runs only if its own flag is set and its parent is active. Setting the flag below
    // an inactive parent gives false as before, and nothing happens until the parent wakes.
    const bool active = object.activeSelf_ && (!object.parent_ || object.parent_->activeInScene_);
    if (active == object.activeInScene_) return;
    if (active) {
        wake(object);
    } else {
        sleep(object);
    }
}

void World::wake(SceneObject& top) {
    // The whole tree is marked before any callback, so callbacks see it fully active. A child with
    // its own flag off stays asleep with everything below it.
    const auto mark = [&](const auto& self, SceneObject& object) -> void {
        object.activeInScene_ = true;
        state_->built.push_back(&object);
        for (SceneObject* child : object.children_) {
            if (child->activeSelf_ && !child->ending_) self(self, *child);
        }
    };
    mark(mark, top);
    // The pair runs the batch at once when nobody else is building. Inside an outer building the
    // depth goes from 1 to 2 and back to 1, and the batch waits.
    beginBuilding();
    endBuilding();
}

void World::runCreated(Component& component) {
    // Checked anew for each component, as the callback of an earlier one may have destroyed it or
    // switched its object off.
    if (component.wasCreated_ || component.ending_ || !component.isAlive() ||
        !component.object_->activeInScene_) {
        return;
    }
    // A surplus instance takes its whole object with it and gets no created.
    if (state_->isUnwanted(component)) return destroy(Handle<SceneObject>(component.object()));
    component.wasCreated_ = true;
    // Holds runEnabled back if created itself switches the object off and on. It also makes end
    // leave out the destroyed callback when the component is ended from within created.
    component.inCreated_ = true;
    callBack(component, "created", [&] { component.created(); });
    component.inCreated_ = false;
}

void World::runEnabled(Component& component) {
    if (component.running_ || !component.wasCreated_ || component.inCreated_ || component.ending_ ||
        !component.isAlive() || !component.isActiveAndEnabled()) {
        return;
    }
    component.running_ = true;
    component.runningSince_ = state_->turn;
    if (!component.wasStarted_) state_->waitingToStart.push_back(&component);
    // Entered in the phases once for its whole life, because sleeping does not remove it; a second
    // entry would give it two turns in a run.
    if (!component.isListed_) {
        component.isListed_ = true;
        for (Phase* phase : state_->phasesOf(component)) phase->added.push_back(&component);
    }
    // The flags are set before the call, so a component that switches itself off in enabled gets a
    // matching disabled.
    callBack(component, "enabled", [&] { component.enabled(); });
}

void World::sleep(SceneObject& top) {
    WorkList<Component*> components(state_->componentMemory);
    // Marks the tree and collects its components first; the callbacks may change the tree, which
    // must not be walked meanwhile.
    const auto mark = [&](const auto& self, SceneObject& object) -> void {
        object.activeInScene_ = false;
        components.insert(components.end(), object.components_.begin(), object.components_.end());
        for (SceneObject* child : object.children_) {
            if (child->activeInScene_) self(self, *child);
        }
    };
    mark(mark, top);
    // Work stops on all of them before the first disabled callback runs.
    for (Component* component : components) component->stopWork();
    for (Component* component : components) {
        // An earlier callback has switched this object on again, so it is not told that it went to
        // sleep.
        if (component->object_->activeInScene_) continue;
        runDisabled(*component);
        component->deactivated();
    }
}

void World::runDisabled(Component& component) {
    if (!component.running_) return;
    // Cleared before the call, so that a nested switch-off does not tell it twice.
    component.running_ = false;
    callBack(component, "disabled", [&] { component.disabled(); });
}

// --- Tree -------------------------------------------------------------------------------------------------

std::vector<SceneObject*>& World::siblingsOf(const SceneObject& object) const {
    // Goes by the present parent_ and scene_. To move an object, erase it from this list before
    // changing either, then ask again for the new list.
    if (object.parent_) return object.parent_->children_;
    return object.scene_ ? object.scene_->roots_ : state_->templates;
}

void World::setScene(SceneObject& object, Scene* scene) {
    object.scene_ = scene;
    for (SceneObject* child : object.children_) setScene(*child, scene);
}

/// Tells the components from here down that there is another parent above them.
void World::tellParentChanged(SceneObject& object) {
    for (Component* component : object.components_) component->parentChanged();
    for (SceneObject* child : object.children_) tellParentChanged(*child);
}

void World::setParent(SceneObject& object, SceneObject* parent, Keep keep) {
    if (object.parent_ == parent || object.ending_) return;
    if (parent && parent->isChildOf(object)) throw ArgumentError(object.name_ + " cannot hang under itself");
    // Both must be templates or neither, and a template's child cannot be made a root. Template
    // components are missing from byClass, so a move across would leave the look-ups wrong.
    if (parent ? parent->isTemplate() != object.isTemplate() : object.isTemplate()) {
        throw ArgumentError(object.name_ + " cannot move between a template and a scene");
    }
    // Read before the move, since afterwards they would be worked out under the new parent.
    const Vector3 position = object.position();
    const Quaternion rotation = object.rotation();
    const Vector3 scale = object.worldScale();

    std::erase(siblingsOf(object), &object);
    object.parent_ = parent;
    // With no parent the scene stays as it was, and the object becomes one of its roots.
    if (parent && parent->scene_ != object.scene_) setScene(object, parent->scene_);
    siblingsOf(object).push_back(&object);

    object.markStale();
    if (keep == Keep::World) {
        const Vector3 above = parent ? parent->worldScale() : Vector3::one();
        // A world scale of 6 under a parent of scale 3 gives a local 2. Under a scale of 0 no
        // local value could restore it, so the object's own is kept.
        const auto inside = [](float whole, float outer, float kept) {
            return outer != 0 ? whole / outer : kept;
        };
        const Vector3& own = object.localScale_;
        object.localScale_ = {inside(scale.x, above.x, own.x), inside(scale.y, above.y, own.y),
                              inside(scale.z, above.z, own.z)};
        object.place(position, rotation);
    }
    if (object.box_) object.box_->parentChanged(keep);
    tellParentChanged(object);
    // Last, because it may run callbacks, which should find the tree, place and box already
    // settled.
    activityChanged(object);
}

void SceneObject::setParent(Handle<SceneObject> parent, Keep keep) {
    world().setParent(*this, parent.get(), keep);
}

int SceneObject::siblingIndex() const {
    const std::vector<SceneObject*>& siblings = world().siblingsOf(*this);
    // An object no longer in the list gives the number of siblings.
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::setSiblingIndex(int index) {
    std::vector<SceneObject*>& siblings = world().siblingsOf(*this);
    // Taken out first, so the index counts places among the others: from A, B, C, moving A to 1
    // gives B, A, C, and to 9 gives B, C, A. An object that was not in the list is not put in.
    if (std::erase(siblings, this) == 0) return;
    const int last = static_cast<int>(siblings.size());
    siblings.insert(siblings.begin() + std::clamp(index, 0, last), this);
    if (box_) box_->orderChanged();
}

void SceneObject::moveToBack() {
    // The count is one past the last place and is clamped to it.
    setSiblingIndex(static_cast<int>(world().siblingsOf(*this).size()));
}

// --- Ending -----------------------------------------------------------------------------------------------

/// The last callbacks of components that lose their object, and their end in all look-ups.
void World::end(std::vector<Component*>& components) {
    // Works in three passes: disabled for all, then destroyed for all, then removal from the
    // look-ups. Components thus stay registered while the others have their last callbacks. They
    // must belong to a scene, as byClass is indexed without a check.
    for (Component* component : components) {
        // A callback above may have ended what was only about to be switched off.
        if (component->isAlive()) runDisabled(*component);
    }
    for (Component* component : components) {
        // Told once, though these callbacks may end others, and what they hang under.
        const bool tell = std::exchange(component->wasCreated_, false) && !component->inCreated_;
        if (tell && component->isAlive()) callBack(*component, "destroyed", [&] { component->destroyed(); });
    }
    for (Component* component : components) {
        // A callback in the passes above may have ended this one already through a nested call.
        if (!component->isAlive()) continue;
        component->stopWork();
        component->markDestroyed();
        std::erase(state_->byClass[std::size_t(component->info().index)], component);
        std::erase(state_->waitingToStart, component);
        if (component->isListed_) {
            for (Phase* phase : state_->phasesOf(*component)) phase->remove(component);
        }
    }
}

void World::destroy(Handle<SceneObject> handle) {
    // A second call for a tree that is already ending does nothing, so callbacks may destroy their
    // own object again without harm.
    if (!handle || handle->ending_) return;
    SceneObject& object = *handle;
    if (object.isTemplate())
        throw ArgumentError("the template " + object.name() + " is released, not destroyed");

    std::vector<Component*> components;
    const auto gather = [&](const auto& self, SceneObject& place) -> void {
        // Set on the whole tree before any callback, which bars it from being woken, moved or
        // destroyed a second time.
        place.ending_ = true;
        // Taking only living components lets the loop below finish: those just ended are passed
        // over, and an empty list means that callbacks added no more.
        std::ranges::copy_if(place.components_, std::back_inserter(components), &Component::isAlive);
        for (SceneObject* child : place.children_) self(self, *child);
    };
    gather(gather, object);
    // Gives disabled to the tree as a whole; end then finds these components no longer running and
    // does not repeat it.
    if (object.activeInScene_) sleep(object);
    while (!components.empty()) {
        end(components);
        components.clear();
        gather(gather, object);  // what the last callbacks have added
    }
    if (object.isAlive()) discard(object);  // else they have ended something above
}

/// Takes a tree out of its place. The memory stays until the end of the frame, so that whoever destroyed
/// itself runs on safely.
void World::discard(SceneObject& object) {
    // Must come before the tree is marked and handed over, while parent and scene still lead to
    // the right list.
    std::erase(siblingsOf(object), &object);
    if (object.parent_ && object.parent_->box_) object.parent_->box_->orderChanged();
    const auto release = [&](const auto& self, SceneObject& place) -> void {
        // Each object is handed over after its components and children. Ownership begins here, so
        // a tree may pass through only once.
        for (Component* component : place.components_) {
            component->markDestroyed();
            state_->discarded.emplace_back(component);
        }
        for (SceneObject* child : place.children_) self(self, *child);
        place.markDestroyed();
        state_->discarded.emplace_back(&place);
    };
    release(release, object);
}

void World::destroy(Handle<Component> handle) {
    // A component of an ending object is left to the end of that object.
    if (!handle || handle->ending_ || handle->object_->ending_) return;
    Component& component = *handle;
    component.ending_ = true;
    component.enabledSelf_ = false;  // so that whoever looks around during its last callbacks passes it by
    component.stopWork();
    std::vector<Component*> one{&component};
    if (!component.object_->isTemplate()) end(one);
    if (!component.object_->isAlive()) return;  // ended by the last callbacks, and this with it
    // Out of the object's list before it is handed over, or a later discard of the object would
    // take ownership of it again.
    std::erase(component.object_->components_, &component);
    component.markDestroyed();
    state_->discarded.emplace_back(&component);
}

void World::freeLater(std::unique_ptr<Object> ended) {
    state_->discarded.push_back(std::move(ended));
}

void World::releaseDestroyed() {
    // What is freed may hold the last handle to more that ends now.
    while (!state_->discarded.empty()) {
        // Taken out first, so destructors can add to `discarded` without disturbing the list being
        // freed; the loop then takes the new ones.
        const std::vector<std::unique_ptr<Object>> ended = std::exchange(state_->discarded, {});
        // `ended` is freed only when the loop body closes, so the dead objects can still be asked
        // here whether they live.
        std::erase_if(state_->moved, [](const SceneObject* object) { return !object->isAlive(); });
        std::erase_if(state_->built, [](const SceneObject* object) { return !object->isAlive(); });
    }
}

void World::quit() {
    state_->ending = true;
    // Held as handles, since one component's callback may destroy others further on.
    const List<Handle<Component>> everyone = all<Component>(Include::Inactive);
    for (const Handle<Component>& component : everyone) {
        if (component && component->wasCreated_)
            guarded("applicationQuits", [&] { component->applicationQuits(); });
    }
    while (!state_->scenes.empty()) removeScene(*state_->scenes.front());
    // The persistent scene goes last and only loses its objects, as it is not in the list of
    // scenes.
    removeScene(state_->persistent);
}

// --- Finding ----------------------------------------------------------------------------------------------

Handle<SceneObject> World::find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    SceneObject* inactive = nullptr;
    const auto search = [&](const auto& self, SceneObject& object) -> SceneObject* {
        // For "Arm/Hand" the first part may match anywhere in a tree, and the rest is looked up
        // below it. An "Arm" without a "Hand" does not end the search.
        if (object.name_ == name) {
            SceneObject* match =
                slash == std::string_view::npos ? &object : object.find(path.substr(slash + 1)).get();
            if (match && match->activeInScene_) return match;
            // The first inactive match is remembered and answered only if no active one turns up
            // anywhere.
            if (match && !inactive) inactive = match;
        }
        for (SceneObject* child : object.children_) {
            if (SceneObject* match = self(self, *child)) return match;
        }
        return nullptr;
    };
    SceneObject* match = state_->firstBelowRoots(search);
    return match ? match : inactive;
}

Handle<SceneObject> World::findByTag(std::string_view tag) const {
    const auto search = [&](const auto& self, SceneObject& object) -> SceneObject* {
        // Everything below an inactive object is inactive too, so the whole branch can be left
        // out.
        if (!object.activeInScene_) return nullptr;
        if (object.tag() == tag) return &object;
        for (SceneObject* child : object.children_) {
            if (SceneObject* match = self(self, *child)) return match;
        }
        return nullptr;
    };
    return state_->firstBelowRoots(search);
}

void* World::firstOf(int key, Include include) const {
    Component* first = nullptr;
    for (int index : state_->classesFor(key)) {
        for (Component* component : state_->byClass[std::size_t(index)]) {
            // Ids rise within a class, so the rest of it is younger as well. With id 12 in hand, a
            // class holding 20 and 30 is left at 20.
            if (first && first->id() < component->id()) break;
            if (include == Include::ActiveOnly && !component->object_->activeInScene_) continue;
            first = component;
            break;
        }
    }
    return first ? first->info().cast(first, key) : nullptr;
}

void World::collectAll(int key, Include include, std::vector<void*>& found) const {
    std::vector<Component*> matches;
    for (int index : state_->classesFor(key)) {
        for (Component* component : state_->byClass[std::size_t(index)]) {
            if (include == Include::Inactive || component->object_->activeInScene_)
                matches.push_back(component);
        }
    }
    // The classes were visited one after the other; sorting by id brings their components into one
    // order of age.
    std::ranges::sort(matches, {}, [](const Component* component) { return component->id(); });
    found.reserve(matches.size());
    for (Component* component : matches) found.push_back(component->info().cast(component, key));
}

Component* World::makeSingle(const ClassInfo& kind) {
    if (state_->ending) return nullptr;
    const Handle<SceneObject> object = create("[@" + kind.name + "]");
    // Moved before the component is added, so its created already runs in the persistent scene.
    if (kind.singleLife == SingleLife::Persistent) keepAcrossScenes(*object);
    return &object->addComponent(kind);
}

// --- Scenes -----------------------------------------------------------------------------------------------

List<Handle<SceneObject>> Scene::roots() const {
    return {roots_.begin(), roots_.end()};
}

Scene& World::addScene(std::string name, int number) {
    // Scenes are allocated singly, so the reference and the objects' scene_ pointers stay valid
    // when the list grows.
    return *state_->scenes.emplace_back(std::make_unique<Scene>(std::move(name), number, false));
}

void World::removeScene(Scene& scene) {
    // The former value is put back afterwards, because quit calls this with the flag already set
    // and it must stay so.
    const bool wasEnding = std::exchange(state_->ending, true);
    while (!scene.roots_.empty()) destroy(scene.roots_.front());
    state_->ending = wasEnding;
    // Redirected before the scene is freed below; create goes on working, with new roots in the
    // persistent scene.
    if (activeScene_ == &scene) activeScene_ = &state_->persistent;
    std::erase_if(state_->scenes, [&](const auto& one) { return one.get() == &scene; });
}

std::vector<Scene*> World::scenes() const {
    std::vector<Scene*> scenes;
    for (const auto& scene : state_->scenes) scenes.push_back(scene.get());
    return scenes;
}

Scene& World::persistentScene() const {
    return state_->persistent;
}

void World::keepAcrossScenes(SceneObject& root) {
    // A child belongs to the scene of its parent, so only a root can move by itself.
    if (root.parent_) {
        log::warning(root.name() + " has a parent and cannot be kept across scenes", &root);
        return;
    }
    moveToScene(root, state_->persistent);
}

void World::moveToScene(SceneObject& root, Scene& scene) {
    if (root.parent_ || root.scene_ == &scene || root.ending_) return;
    // Must precede setScene, which changes the list that siblingsOf answers. The move leaves
    // activity alone and runs no callbacks.
    std::erase(siblingsOf(root), &root);
    setScene(root, &scene);
    scene.roots_.push_back(&root);
}

// --- Phases -----------------------------------------------------------------------------------------------

void World::runStarted() {
    if (state_->waitingToStart.empty()) return;
    // Taken out as a whole, so components enabled by a started callback wait for the next call.
    std::vector<Component*> waiting = std::exchange(state_->waitingToStart, {});
    std::ranges::sort(waiting, comesFirst);
    for (Component* component : waiting) {
        // One that was switched off again waits anew at its next activation.
        if (!component->isAlive() || !component->running_ || component->wasStarted_) continue;
        // Set before the call, so a second entry for the same component in this list is passed
        // over.
        component->wasStarted_ = true;
        guarded(component->info().name + ".started", [&] { component->started(); });
    }
}

void World::runSteps() {
    state_->run(state_->steps, "step", [](Component& component) { component.step(); });
}
void World::runFrames() {
    state_->run(state_->frames, "frame", [](Component& component) { component.frame(); });
}
void World::runLate() {
    state_->run(state_->lates, "late", [](Component& component) { component.late(); });
}

void World::tellPaused(bool paused) {
    for (const Handle<Component>& component : all<Component>()) {
        // The handle is asked again at its turn, as an earlier callback may have destroyed the
        // component.
        if (component) guarded("applicationPaused", [&] { component->applicationPaused(paused); });
    }
}

void World::tellFocused(bool focused) {
    for (const Handle<Component>& component : all<Component>()) {
        if (component) guarded("applicationFocused", [&] { component->applicationFocused(focused); });
    }
}

const std::vector<SceneObject*>& World::takeMoved() {
    // The answer of the previous call becomes invalid here. Its emptied buffer is swapped in to
    // collect the next moves.
    state_->taken.clear();
    std::swap(state_->taken, state_->moved);
    for (SceneObject* object : state_->taken) {
        // Cleared so that the object can be listed again when it next moves.
        object->listedAsMoved_ = false;
        object->updateWorldPlace();  // only an object that is up to date reports its next move
    }
    return state_->taken;
}

void World::noteMoved(SceneObject& object) {
    // Does not look for duplicates; listedAsMoved_ is the mark that tells whether an object is in
    // the list.
    state_->moved.push_back(&object);
}

// --- The everyday calls -----------------------------------------------------------------------------------

Handle<SceneObject> create(std::string name, Handle<SceneObject> parent) {
    return world().create(std::move(name), parent);
}
void destroy(Handle<SceneObject> object) {
    world().destroy(object);
}
void destroy(Handle<Component> component) {
    world().destroy(component);
}

}  // namespace engine
