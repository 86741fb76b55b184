/*
 * Fills the ticket shop's fixed set of pack widgets from the current event's config each time the
 * view is prepared, and closes the popup again.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneShopTicketView.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneTicketPack.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ELO_WheelOfFortuneShopTicketView::PreRender() {
    InitTicketPack();
}

void ELO_WheelOfFortuneShopTicketView::InitTicketPack() {
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    // Without a config the count is 0, which hides the packs and also keeps the loop from touching
    // the missing config. With two rows and three widgets the third is hidden; rows beyond the
    // widgets are not shown, as no copies are made here.
    const int count = config ? config->ConfigELOEventTicketPack->count() : 0;
    for (int i = 0; i < packs.size(); ++i) {
        packs[i]->object().setActive(i < count);
        if (i < count) packs[i]->InitPackData(config->ConfigELOEventTicketPack->records[i]);
    }
}

void ELO_WheelOfFortuneShopTicketView::OnButtonClose() {
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(ELO_WheelOfFortuneShopTicketView, View) {
    FIELDS(packs);
    OPERATIONS(OnButtonClose);
}

}  // namespace QProject
