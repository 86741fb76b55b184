/*
 * Waits frame by frame for the battle, then disables itself, so that the place is checked once,
 * and hides its object if listed.
 */
#include "battle/scene/props/CustomByPlayerPos.h"

#include "battle/Gameplay.h"
#include "engine/object/Describe.h"

namespace QProject {

void CustomByPlayerPos::frame() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle || !battle->currBattle) return;
    setEnabled(false);
    if (DeactivePos.contains(battle->currBattle->PlayerPos)) object().setActive(false);
}

DESCRIBE(CustomByPlayerPos, Component) {
    FIELDS(DeactivePos);
}

}  // namespace QProject
