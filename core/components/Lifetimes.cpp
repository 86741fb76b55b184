/*
 * Holds three components that destroy their own object: on a game state, after a delay, or as soon
 * as they start.
 */
#include "core/components/Lifetimes.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"

namespace QProject {

void DestroyOnEndBattle::created() {
    each(this, Moment::Frame, [this] {
        const bool isOnMap = QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP;
        // An object that is itself switched off stays, even on the map, until it is active again
        // in some later check.
        if (isOnMap && object().isActiveSelf()) destroy(Handle<SceneObject>(object()));
    });
}

void DestroyRealTime::started() {
    destroyAfter(object(), t, true);
}

void DestroyIfNotEditor::started() {
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(DestroyOnEndBattle, Component) {}
DESCRIBE(DestroyRealTime, Component) {
    FIELDS(t);
}
DESCRIBE(DestroyIfNotEditor, Component) {}

}  // namespace QProject
