/*
 * Copies one described field into another, converting where the types differ. UpdateBind looks
 * both fields up by name on each call, borrows their values and hands them to CopyValue; if either
 * field is missing, nothing is written.
 */
#include "ui/framework/binding/BindProperty.h"

#include "engine/object/Describe.h"
#include "ui/framework/binding/FieldValue.h"

namespace Wrenkit::UI {

namespace {

struct FoundProperty {
    // May be another component than the one asked for, so the field must be read through this
    // owner.
    engine::Component* owner = nullptr;
    const engine::Field* field = nullptr;  ///< null: there is none of that name
};

FoundProperty FindProperty(const engine::Handle<engine::Component>& component, const std::string& name) {
    if (!component || name.empty()) return {};
    // The named component wins; only if it lacks the field are the others on its object tried, in
    // their order.
    if (const engine::Field* field = component->info().field(name)) return {component.get(), field};
    for (engine::Component* other : component->object().componentPointers()) {
        if (const engine::Field* field = other->info().field(name)) return {other, field};
    }
    return {};
}

void CopyValue(const engine::ValueType& from, const void* value, const engine::ValueType& to, void* target) {
    // Types are compared by address. This test comes first so that text to text is a plain copy.
    if (&from == &to) {
        to.copy(target, value);
    } else if (&to == &engine::valueTypeOf<std::string>()) {
        *static_cast<std::string*>(target) = from.text(value);
    } else {
        to.readJson(target, from.writeJson(value), nullptr);  // another kind of number
    }
}

}  // namespace

void BindProperty::UpdateBind() {
    const FoundProperty from = FindProperty(source, sourceProperty);
    const FoundProperty to = FindProperty(destination, destinationProperty);
    if (!from.field || !to.field) return;
    // The calls are nested so that the source value is still on loan while the target, lent for
    // writing, is filled.
    WithValue(*from.field, from.owner, false, [&](const void* value) {
        WithValue(*to.field, to.owner, true, [&](void* target) {
            CopyValue(from.field->type->held(), value, to.field->type->held(), target);
        });
    });
}

using BindUpdateMethod = BindProperty::UpdateMethod;
DESCRIBE_ENUM(BindUpdateMethod, OnCallBind, OnUpdate, OnLateUpdate, OnFixedUpdate);
DESCRIBE(BindProperty, engine::Component) {
    FIELDS(source, sourceProperty, destination, destinationProperty, updateMethod);
    OPERATIONS(UpdateBindProperty);
}

}  // namespace Wrenkit::UI
