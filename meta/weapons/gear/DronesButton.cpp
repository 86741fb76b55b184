/*
 * Decides whether the armoury's button leads to the drone shop and what it says; a press goes on
 * to DroneShopView::Open().
 */
#include "meta/weapons/gear/DronesButton.h"

#include "core/definitions/DataPlayerDefault.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedDrones.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/gear/DroneShopView.h"

namespace QProject {

// The state is read here alone, so a shop that opens while the button is showing appears at the
// next enabling.
void DronesButton::enabled() {
    constexpr int kTextDrones = 7610, kTextOpens = 104103;
    // The event's cash buys nothing that stays.
    button->interactable = OwnedDrones::IsShopOpen() && !EventShortTimeController::IsInSpecialSpace();
    // The text depends on the shop alone: in the event's space an open shop keeps its name, though
    // the button is off.
    text->setText(OwnedDrones::IsShopOpen()
                      ? Capitals(kTextDrones)
                      : format(QUtil::GetString(kTextOpens), DataPlayerDefault::Default_MissionGetDrone));
}

void DronesButton::Open() {
    DroneShopView::Open();
}

DESCRIBE(DronesButton, Component) {
    FIELDS(button, text);
    OPERATIONS(Open);
}

}  // namespace QProject
