#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace engine {
class Sprite;
}

namespace QProject {

/// The tokens that fall from zombies, with their number.
class ShowTokenDropController {
public:
    static void ShowTokenDrop(int /*amount*/, const Handle<Sprite>& /*sprite*/, const Vector3& /*position*/) {
        UNBUILT("ShowTokenDropController.ShowTokenDrop");
    }
};

}  // namespace QProject
