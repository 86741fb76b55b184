/*
 * Builds an exhibit of the world map for battle 4 and one for battle 38. Opening one writes
 * progress into the shared user data and unlocks what follows from it; closing it empties that
 * progress, so the next exhibit starts from nothing.
 */
#include "app/MapExhibits.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PromotionIconController.h"

using namespace QProject;

namespace {

/// As if all battles up to this one were won.
Handle<SceneObject> openMapAfter(int battle) {
    const Handle<ControlMapView> map = ControlMapView::instance();
    ControlMapHelper::SetWaitForPopupLoadData(true);  // what opens by itself would cover it
    map->CheatMission(battle);
    // Has to follow the cheat, so that the packs are checked against the new progress; the icons
    // come after the packs for the same reason.
    PromotionSystem::CheckUnlockPromotionPacks();
    PromotionIconController::RefreshShown();
    return map->object();
}

void closeMapExhibit() {
    UserData& user = QSystem::instance()->userData;
    user.BattleCompletedVal().Clear();
    user.HighestMissionWonId() = 0;
    PromotionSystem::SetDicPromoPacksUnlocked({});
    PromotionIconController::RefreshShown();
    ControlMapHelper::SetWaitForPopupLoadData(false);
    // Comes last, so that the map is refreshed with the emptied progress.
    ControlMapView::instance()->Refresh();
}

}  // namespace

std::vector<WidgetExhibit> mapExhibits() {
    std::vector<WidgetExhibit> exhibits;
    for (const int battle : {4, 38}) {
        exhibits.push_back({engine::format("MapAfterBattle{0}", battle),
                            [battle] { return openMapAfter(battle); }, closeMapExhibit});
    }
    return exhibits;
}
