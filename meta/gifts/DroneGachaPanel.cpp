/*
 * Lists kinds of raid boss boxes and opens them one after another, with the panel shown again at
 * the end.
 */
#include "meta/gifts/DroneGachaPanel.h"

#include <functional>

#include "core/system/QSystem.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void DroneGachaPanel::Init() {
    constexpr float kOnNarrowScreens = 0.8f;
    if (GUIManager::IsIpadScreen()) centerPanel->setLocalScale(Vector3::one() * kOnNarrowScreens);
}

void DroneGachaPanel::Show() {
    GuiManager::TrackShowPopup(*this);
    object().setActive(true);
}

void DroneGachaPanel::BtnCancel() {
    GuiManager::RemoveTrackShowPopup(*this);
    GuiManager::HideHide();
    object().setActive(false);
}

void DroneGachaPanel::BuyBox(RaidBossGachaBox kind) {
    // A new kind starts with 0, which OpenBox refuses; a kind already listed keeps its count.
    if (!raidbossBox.contains(kind)) raidbossBox.add(kind, 0);
}

void DroneGachaPanel::OpenBox(RaidBossGachaBox kind) {
    if (raidbossBox.contains(kind) && raidbossBox.at(kind) > 0) OpenNext(kind, 1);
}

// Runs once for each box through the callback of OpenGacha: 1 takes a box off and opens it, then 0
// shows the panel. The quantity must not be negative, as only 0 ends the chain.
void DroneGachaPanel::OpenNext(RaidBossGachaBox kind, int quantity) {
    if (quantity == 0) return Show();
    QSystem::AddRaidboxBoxAmount(kind, -1);
    RaidBossController::OpenGacha(false, kind, [panel = Handle<DroneGachaPanel>(this), kind, quantity] {
        panel->OpenNext(kind, quantity - 1);
    });
}

DESCRIBE(DroneGachaPanel, Component) {
    FIELDS(cancelBtn, centerPanel);
    OPERATIONS(Show, BtnCancel, BuyNormalBox, BuyHighBox, BuyVipBox);
}

}  // namespace QProject
