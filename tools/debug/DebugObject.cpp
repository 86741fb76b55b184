/*
 * Watches the position and the rotation of its object and logs a warning when the chosen one
 * changes. Both watches are set up once at the start, and Tell drops the reports that debugType
 * doesn't ask for.
 */
#include "tools/debug/DebugObject.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/routine/Observable.h"

namespace QProject {

void DebugObject::started() {
    watch(
        this, [this] { return object().position(); },
        [this](const Vector3& p) {
            Tell(DebugType::Position, "Position", format("({0:F2}, {1:F2}, {2:F2})", p.x, p.y, p.z));
        });
    watch(
        this, [this] { return object().rotation(); },
        [this](const Quaternion& r) {
            Tell(DebugType::Rotation, "Rotation",
                 format("({0:F5}, {1:F5}, {2:F5}, {3:F5})", r.x, r.y, r.z, r.w));
        });
}

void DebugObject::Tell(DebugType what, std::string_view name, const std::string& value) const {
    // Tested at each change rather than at the start, which lets debugType be switched while
    // running. None matches neither watch and so silences both.
    if (debugType != what) return;
    log::warning(format("{0} of object {1} has been changed to {2}", name, object().name(), value));
}

using DebugType = DebugObject::DebugType;
DESCRIBE_ENUM(DebugType, None, Position, Rotation);
DESCRIBE(DebugObject, Component) {
    FIELDS(debugType);
}

}  // namespace QProject
