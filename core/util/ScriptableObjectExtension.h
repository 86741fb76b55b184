#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/ClassInfo.h"

namespace QProject {

/// For data assets that somebody changes: the authored one is shared by all.
struct ScriptableObjectExtension {
    /// A copy of the same name. Of nothing: an error line, and an asset with its default values.
    template <class Kind>
    static Handle<Kind> Clone(const Handle<Kind>& asset) {
        if (asset) return copyOf(asset);

        const std::string& name = classOf<Kind>().name;
        log::error("There is no " + name + " to clone");
        return static_cast<Kind*>(&assets().keep(std::make_unique<Kind>(), name));
    }
};

}  // namespace QProject
