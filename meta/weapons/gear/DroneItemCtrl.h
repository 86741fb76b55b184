#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct DroneConfig;

/// A drone in the drone shop's row. A click on it raises `DroneClick` with its index.
class DroneItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Label> _droneName;
    Handle<Image> _dronePic;
    Handle<SceneObject> _selected, _carried;
    Handle<Button> _itemBtn;

    void Init(const DroneConfig& drone, int index);
    void Refresh(int selectedIndex) { _selected->setActive(selectedIndex == _index); }

private:
    void OnClick();

    int _index = 0;
};

}  // namespace QProject
