/*
 * Shows and hides older screens over the map and tells the map's helpers about it.
 */
#include "meta/older/MapScreen.h"

#include "engine/object/SceneObject.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/MapCover.h"

namespace QProject {

void ShowOverMap(const Handle<SceneObject>& screen, SubMapState own) {
    MapCover(own).Take();
    screen->setActive(true);
    screen->setLocalScale(Vector3::one());
}

void HideFromMap(const Handle<SceneObject>& screen, SubMapState own) {
    screen->setLocalScale({});
    // This new MapCover gives back MAP_STATE_NONE. That fits, as without a ground Take acts only
    // in that state.
    MapCover(own).GiveBack();
}

void TellMapOfOffer(bool isOpen) {
    ControlMapHelper::SetIsOpenningPromoPack(isOpen);
    ControlMapHelper::SetIsOpenningRecommendPack(isOpen);
    ControlMapHelper::ToggleMainMenu(!isOpen);
}

}  // namespace QProject
