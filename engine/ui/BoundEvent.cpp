/*
 * Runs the calls that templates bind to events, and makes such events readable and writable as
 * fields. One value type serves events of any argument list, because it reaches the bound calls
 * through a function pointer and leaves their reading and writing to the type for lists of
 * BoundCall.
 */
#include "engine/ui/BoundEvent.h"

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(BoundCall) {
    FIELDS(object, call, argument, isOn);
}

void callBound(const List<BoundCall>& calls, const Value& value) {
    // A call may change the list or destroy its owner, so the loop runs over a copy.
    const List<BoundCall> now = calls;
    for (const BoundCall& call : now) {
        // Tested right before each call, since an earlier one may have destroyed the object.
        if (!call.isOn || !call.object) continue;
        // An argument that the template gives replaces the event's value; an empty one lets the
        // event's value through.
        const bool isFixed = !std::holds_alternative<std::monostate>(call.argument);
        call.object->send(call.call, isFixed ? call.argument : value);
    }
}

namespace {

bool hasOperation(const SceneObject& object, std::string_view name) {
    for (const Component* component : object.componentPointers()) {
        if (component->info().operation(name)) return true;
    }
    return false;
}

/// Reads and copies only what a template binds; handlers added by code belong to the one control.
class BoundType final : public ValueType {
public:
    BoundType(List<BoundCall>& (*bound)(void*), void (*copy)(void*, const void*))
        : bound_(bound), copy_(copy) {}

    std::string describe() const override { return "list of bound calls"; }
    void readJson(void* value, const Json& json, ReadContext* context) const override {
        calls().readJson(&bound_(value), json, context);
        // Without a context there is nobody to report to, so the names stay unchecked. A call with
        // an unknown name is reported but kept.
        if (!context) return;
        for (const BoundCall& call : bound_(value)) {
            if (call.object && !hasOperation(*call.object, call.call)) {
                context->report("nothing on \"" + call.object->name() + "\" has the operation \"" +
                                call.call + "\"");
            }
        }
    }
    Json writeJson(const void* value) const override {
        // The accessor takes only a mutable pointer; the event is just read here.
        return calls().writeJson(&bound_(const_cast<void*>(value)));
    }
    void copy(void* to, const void* from) const override { copy_(to, from); }
    void followCopies(void* value, const CopyMap& copies) const override {
        calls().followCopies(&bound_(value), copies);
    }
    bool holdsReferences() const override { return true; }
    std::string text(const void* value) const override { return writeJson(value).write(); }

private:
    static const ValueType& calls() { return valueTypeOf<List<BoundCall>>(); }
    List<BoundCall>& (*bound_)(void*);
    void (*copy_)(void*, const void*);
};

}  // namespace

std::unique_ptr<ValueType> makeBoundType(List<BoundCall>& (*bound)(void* event),
                                         void (*copy)(void* to, const void* from)) {
    return std::make_unique<BoundType>(bound, copy);
}

}  // namespace engine
