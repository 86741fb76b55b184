#include "ui/shells/BattleShells.h"

#include "battle/items/BattleItemManager.h"
#include "engine/object/Describe.h"
#include "flow/battle/BoostFlows.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void Popup_BoostInfoView::InitUI() {
    BaseView::InitUI();
    // In the order in which boosts are unlocked.
    boosts[0]->setActive(BoostToxicFlow::IsAvailable());
    boosts[2]->setActive(BoostPenetratingFlow::IsAvailable());
    boosts[1]->setActive(BoostExplosiveFlow::IsAvailable());
}

bool Popup_BoostInfoView::OnEvent(const Wrenkit::UI::UIEvent& event) {
    const bool isClose =
        event.type == Wrenkit::UI::UIEventType::ButtonClicked && event.name == "CloseBoostInfo";
    if (isClose) GUIManager::BackHandle(ViewLayerType::Topmost);
    return BaseView::OnEvent(event);
}

void Popup_BoostTimeInfoView::OnClick_Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void Screen_MissionInfoView::OnDispose() {
    BaseView::OnDispose();
    BattleItemManager::ClearActiveBoostsUI();
}

DESCRIBE(Popup_BoostInfoView, BaseView) {
    FIELDS(boosts);
}
DESCRIBE(Popup_BoostTimeInfoView, BaseView) {
    OPERATIONS(OnClick_Close);
}
DESCRIBE(Screen_MissionInfoView, BaseView) {}

}  // namespace QProject
