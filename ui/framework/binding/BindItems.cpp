/*
 * Fills an object with copies of a template, one for each model, and lets each model bind its own
 * copy. BindList remembers the models shown and rebuilds only for a different list, while
 * BindModel rebuilds on every call.
 */
#include "ui/framework/binding/BindItems.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "ui/framework/binding/Model.h"

namespace Wrenkit::UI {

void BindItems::AddItem(const engine::Shared<Model>& model) {
    const engine::Handle<engine::SceneObject> item = engine::world().copy(itemTemplate, object());
    item->setLocalScale(engine::Vector3::one());
    // Hidden labels count too, and a BindText already there is kept. This comes before BindAll, so
    // the item's label keys can be found by then.
    for (const auto& label : item->componentsBelow<engine::Label>(engine::Include::Inactive)) {
        label->object().getOrAdd<BindText>();
    }
    model->SetItem(item, itemKey);
    model->BindAll();
}

void BindList::Show(const BindValue& value) {
    const auto* models = std::get_if<engine::List<engine::Shared<Model>>>(&value);
    if (!models) return;
    const engine::List<engine::Shared<Model>> wanted = *models;  // an item may set the list anew
    if (wanted == data) {
        for (const engine::Shared<Model>& model : wanted) model->BindAll();
        return;
    }
    // Stored before any item is made, so a nested call with the same list only binds again instead
    // of destroying items under construction.
    data = wanted;
    object().destroyChildren();
    for (const engine::Shared<Model>& model : wanted) AddItem(model);
}

void BindModel::Show(const BindValue& value) {
    const auto* model = std::get_if<engine::Shared<Model>>(&value);
    const engine::Shared<Model> wanted = model ? *model : nullptr;
    object().destroyChildren();
    if (wanted) AddItem(wanted);
}

DESCRIBE(BindItems, Bindable) {
    FIELDS(itemKey, itemTemplate);
}
DESCRIBE(BindList, BindItems) {}
DESCRIBE(BindModel, BindItems) {}

}  // namespace Wrenkit::UI
