/*
 * Carries the fields of a model into the data context of the item that shows it. SetItem ties the
 * model to an item and a key; BindAll and BindProperty then look up fields by the object's real
 * class and hand each to Bind, which writes the value under key and field name. Before SetItem
 * there is no context, and binding does nothing.
 */
#include "ui/framework/binding/Model.h"

#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "ui/framework/binding/FieldValue.h"

namespace Wrenkit::UI {

using engine::Shared;

namespace {

/// The value as the kind that it is. Any other kind is shown as its text.
template <class... Kinds>
BindValue AsBindValue(const engine::ValueType& type, const void* value,
                      const std::variant<std::monostate, Kinds...>*) {
    BindValue result;
    // The fold stops at the first matching type. The `true` after the comma makes the match count
    // even when the value is 0 or false.
    const bool isOne =
        ((&type == &engine::valueTypeOf<Kinds>() && (result = *static_cast<const Kinds*>(value), true)) ||
         ...);
    return isOne ? result : type.text(value);
}

}  // namespace

void Model::SetItem(engine::Handle<engine::SceneObject> item, std::string itemKey) {
    referenceObject = ViewObject(item);
    dataBindContext = Shared<DataBindContext>::make(item);
    key = std::move(itemKey);
}

void Model::BindAll() {
    for (const engine::Field& field : engine::requireClass(typeid(*this)).fields) Bind(field);
}

void Model::BindProperty(std::string_view name) {
    if (const engine::Field* field = engine::requireClass(typeid(*this)).field(name)) Bind(*field);
}

void Model::Bind(const engine::Field& field) {
    const Shared<DataBindContext> context = dataBindContext;  // what it shows may give the model a new item
    if (!context) return;
    BindValue value;
    // The cast gives the start of the whole object, not of its Model part.
    WithValue(field, dynamic_cast<void*>(this), false, [&](const void* held) {
        value = AsBindValue(field.type->held(), held, static_cast<const BindValue*>(nullptr));
    });
    context->Set(key + "." + std::string(field.name), std::move(value));
}

Shared<Model> FindModelByObject(const engine::List<Shared<Model>>& models, const ViewObject& object) {
    for (const Shared<Model>& model : models) {
        if (model->GetReferenceObject().CompareViewObject(object)) return model;
    }
    return nullptr;
}

DESCRIBE(Model) {}

}  // namespace Wrenkit::UI
