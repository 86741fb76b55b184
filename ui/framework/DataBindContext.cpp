#include "ui/framework/DataBindContext.h"

#include "ui/framework/View.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;

namespace {

void FindComponents(const engine::SceneObject& object, List<Handle<Bindable>>& found) {
    for (const engine::SceneObject* child : object.childPointers()) {
        if (const Handle<Bindable> bindable = child->component<Bindable>()) found.add(bindable);
        if (!child->component<View>()) FindComponents(*child, found);
    }
}

}  // namespace

void DataBindContext::Set(const std::string& key, BindValue value) {
    if (std::holds_alternative<std::monostate>(value)) return;
    activeBinds.set(key, value);
    // All are found first: what one of them shows or hides may change the tree.
    List<Handle<Bindable>> bindables;
    FindComponents(ownerComponent.object(), bindables);
    for (const Handle<Bindable>& bindable : bindables) {
        if (bindable && bindable->key == key) bindable->Bind(value);
    }
}

}  // namespace Wrenkit::UI
