#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuBase;

/// The portals that swallow zombies and set them free elsewhere.
class TeleportBlocker : public Component {
public:
    void Init(const List<std::string>& /*fields*/) { UNBUILT("TeleportBlocker.Init"); }
    bool IsProtectedZb(const Handle<RovivuBase>& /*zombie*/) const {  ///< an open portal holds it
        UNBUILT("TeleportBlocker.IsProtectedZb");
        return false;
    }
    void ActivePortal() { UNBUILT("TeleportBlocker.ActivePortal"); }  ///< each wave opens them anew
};

}  // namespace QProject
