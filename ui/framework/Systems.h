#pragma once

#include "engine/base/Log.h"

namespace Wrenkit::UI {

class LocalizationSystem;

/// The long-lived services of the framework.
class Systems {
public:
    static Systems Get() { return {}; }
    template <class System>
    Systems& Install() {
        UNBUILT("Systems.Install");
        return *this;
    }
    void Setup() { UNBUILT("Systems.Setup"); }
};

}  // namespace Wrenkit::UI
