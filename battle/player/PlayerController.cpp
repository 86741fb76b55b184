#include "battle/player/PlayerController.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"

namespace QProject {

bool PlayerController::IsMain() const {
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    return main && main.get() == this;
}

}  // namespace QProject
