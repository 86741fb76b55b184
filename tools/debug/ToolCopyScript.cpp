/*
 * Walks the active objects of one tree and looks for each by name in another. Where the name is
 * found, the match gets only the kinds of components it lacks, with their field values. Where it
 * isn't, the object is copied below each target object that bears its parent's name.
 */
#include "tools/debug/ToolCopyScript.h"

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/object/ValueType.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

/// The object and all active ones below it, depth first.
void Collect(SceneObject& object, List<Handle<SceneObject>>& all) {
    // An inactive object hides its whole branch, active children included.
    if (!object.isActive()) return;
    all.add(object);
    for (const Handle<SceneObject>& child : object.children()) Collect(*child, all);
}

List<Handle<SceneObject>> TreeOf(SceneObject& root) {
    List<Handle<SceneObject>> all;
    Collect(root, all);
    return all;
}

void AddMissingComponents(const SceneObject& from, SceneObject& to) {
    // Listed before anything is added, so two components of one kind both come over if the target
    // had none.
    const List<Handle<Component>> present = to.components<Component>();
    for (const Handle<Component>& component : from.components<Component>()) {
        const ClassInfo& kind = component->info();
        if (present.find([&](const Handle<Component>& one) { return &one->info() == &kind; })) continue;
        Component& copy = to.addComponent(kind);
        // A dynamic_cast to void* gives the start of the whole object, so fields on both sides are
        // reached from the same point.
        void* const target = dynamic_cast<void*>(&copy);
        const void* const source = dynamic_cast<const void*>(component.get());
        for (const Field& field : kind.fields) field.type->copy(field.in(target), field.in(source));
    }
}

}  // namespace

void ToolCopyScript::Run(SceneObject& origin, SceneObject& target) {
    // Listed once, so objects copied below don't become targets themselves.
    const List<Handle<SceneObject>> targets = TreeOf(target);
    const auto named = [&](const std::string& name) {
        return [&](const Handle<SceneObject>& object) { return object->name() == name; };
    };
    for (const Handle<SceneObject>& part : TreeOf(origin)) {
        const std::string name = part->name();
        if (const auto* twin = targets.find(named(name))) {
            AddMissingComponents(*part, **twin);
            continue;
        }
        log::error(name);
        if (!part->parent()) continue;
        const std::string above = part->parent()->name();
        for (const Handle<SceneObject>& parent : targets) {
            if (parent->name() == above) world().copy(part, parent)->setName(name);
        }
    }
}

}  // namespace QProject
