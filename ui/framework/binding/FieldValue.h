#pragma once

#include "engine/object/ClassInfo.h"
#include "engine/object/ValueType.h"

namespace Wrenkit::UI {

/// Runs `use` with the address of what a field holds; with `write` the field takes over what it changes
/// there.
template <class Use>
void WithValue(const engine::Field& field, void* owner, bool write, Use use) {
    field.type->lend(
        field.in(owner), write, [](void* value, void* with) { (*static_cast<Use*>(with))(value); }, &use);
}

}  // namespace Wrenkit::UI
