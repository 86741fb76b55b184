#include "app/LiveWheelExhibits.h"

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "meta/liveops/panels/ELO_GeneralBoxInfo.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr const char* kPanelSheet = "Panels of rewards";

/// A player in the middle of the campaign.
void beginLiveEvents() {
    User().BattleCompletedVal().Init({1, 40});
    User().payMoney = 2500;
    Session::current().frames(30);  // the cards' pictures open
}

void endLiveEvents() {
    User().BattleCompletedVal().Init({1, 0});
    User().payMoney = 0;
    GUIManager::CloseAllHistory();
    destroy(world().find(kPanelSheet));
}

Handle<SceneObject> openInfoPanels() {
    struct Place {
        float x, y;
        ItemType type;
        const char* val;
        int amount;
    };
    constexpr Place kPlaces[] = {
        {-610, 230, ItemType::WEAPON_SKIN, "AK47_1", 1},
        {0, 230, ItemType::WEAPON, "M1911", 1},
        {610, 230, ItemType::GACHABOX, "PREMIUM", 1},
        {-610, -180, ItemType::GACHABOX, "UPPER", 3},
        {0, -180, ItemType::CARD, "Rare", 25},
        {610, -180, ItemType::HIJACK_TICKET, "ic_hijack_ticket", 5},
    };
    beginLiveEvents();
    const Handle<SceneObject> sheet = create(kPanelSheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    for (const Place& place : kPlaces) {
        const auto panels = world()
                                .copy(load<SceneObject>("Prefab/UI/LiveOps/RewardInfoPanels"), sheet)
                                ->component<RewardInfoPanels>();
        panels->object().box()->setAnchoredPosition({place.x, place.y});
        panels->object().setLocalScale(Vector3::one() * 0.82f);
        panels->Show(place.type, place.val, place.amount);
        if (place.amount == 3) panels->ELO_BoxInfo->OnQuestionClick();
    }
    return sheet;
}

}  // namespace

std::vector<WidgetExhibit> liveWheelExhibits() {
    return {{"RewardInfoPanels", openInfoPanels, endLiveEvents}};
}
