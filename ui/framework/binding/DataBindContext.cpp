/*
 * Keeps the values of one screen or item and passes each change to the widgets below its owner.
 * Set stores a value and raises contextChanged, which the constructors tie to BindChanged, and
 * that binds the widgets concerned. The widgets are searched for anew on every call, so ones added
 * since are found as well.
 */
#include "ui/framework/binding/DataBindContext.h"

#include "ui/framework/View.h"
#include "ui/framework/binding/BindProperty.h"
#include "ui/framework/binding/Bindings.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;

namespace {

// A null model or sprite counts as nothing, but an empty text or an empty list is a value and gets
// through.
bool IsNothing(const BindValue& value) {
    const auto* model = std::get_if<engine::Shared<Model>>(&value);
    const auto* sprite = std::get_if<Handle<engine::Sprite>>(&value);
    return std::holds_alternative<std::monostate>(value) || (model && !*model) || (sprite && !*sprite);
}

template <class Kind>
void FindComponents(const engine::SceneObject& object, List<Handle<Kind>>& found) {
    // The object itself is not searched, only what lies below it, each parent before its children.
    for (const engine::SceneObject* child : object.childPointers()) {
        if (const Handle<Kind> component = child->component<Kind>()) found.add(component);
        // A nested screen's root was still looked at above; the search just doesn't go below it.
        if (!child->component<View>()) FindComponents(*child, found);
    }
}

}  // namespace

DataBindContext::DataBindContext(const engine::Component& owner) : ownerComponent(&owner) {
    // The event keeps the address of this object, which is why copying is deleted.
    dataContext.contextChanged.add(this, &DataBindContext::BindChanged);
}

DataBindContext::DataBindContext(Handle<engine::SceneObject> owner) : ownerObject(owner) {
    dataContext.contextChanged.add(this, &DataBindContext::BindChanged);
}

template <class Kind>
List<Handle<Kind>> DataBindContext::GetComponents() const {
    List<Handle<Kind>> found;
    // An item's object may be gone by now; its handle then gives null and the list stays empty.
    const engine::SceneObject* object = ownerComponent ? &ownerComponent->object() : ownerObject.get();
    if (object) FindComponents(*object, found);
    return found;
}

void DataBindContext::Set(const std::string& key, BindValue value) {
    if (IsNothing(value)) return;
    // Stored before the event is raised, because the widgets read the value back from the context.
    // Setting an equal value raises the event again.
    dataContext.activeBinds.set(key, std::move(value));
    dataContext.contextChanged.raise(key);
}

// What a widget shows or hides may change the tree: all are found first, and some may be gone by their turn.

void DataBindContext::BindChanged(const std::string& key) {
    for (const Handle<Bindable>& bindable : GetComponents<Bindable>()) {
        // The handle is tested at its turn, since an earlier Bind may have destroyed this widget.
        if (bindable && (bindable->key.empty() || bindable->key == key)) bindable->Bind(dataContext);
    }
}

void DataBindContext::BindAll() {
    for (const Handle<Bindable>& bindable : GetComponents<Bindable>()) {
        if (bindable) bindable->Bind(dataContext);
    }
}

void DataBindContext::UpdateBindProperty() {
    for (const Handle<BindProperty>& property : GetComponents<BindProperty>()) {
        if (property) property->UpdateBindProperty();
    }
}

List<std::string> DataBindContext::GetAllKeys() const {
    List<std::string> keys;
    for (const Handle<Bindable>& bindable : GetComponents<Bindable>()) {
        // The handles need no test here, as collecting keys changes nothing in the tree.
        if (!bindable->key.empty()) keys.add(bindable->key);
        keys.addRange(bindable->Keys());
    }
    return keys;
}

}  // namespace Wrenkit::UI
