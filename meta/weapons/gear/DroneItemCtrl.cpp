/*
 * Fills a cell with a drone's name and picture and turns a click on its button into an event that
 * carries the cell's index, which DroneShopView answers.
 */
#include "meta/weapons/gear/DroneItemCtrl.h"

#include "config/drones/ConfigDrone.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void DroneItemCtrl::Init(const DroneConfig& drone, int index) {
    _index = index;
    _droneName->setText(QUtil::GetString(drone.idName));
    GUIManager::LoadSpriteGunOrSkin(_dronePic, drone.picName);
    // Each call adds a handler. DroneShopView::PreRender() fills a cell once and later replaces it
    // with a new copy.
    _itemBtn->clicked.add(this, &DroneItemCtrl::OnClick);
}

void DroneItemCtrl::OnClick() {
    GameDirector::Events().HandleEvent(
        DroneShopUIActionEvent(Query::Create("DroneClick", {format("index={0}", _index)})));
}

DESCRIBE(DroneItemCtrl, Component) {
    FIELDS(_droneName, _dronePic, _selected, _carried, _itemBtn);
}

}  // namespace QProject
