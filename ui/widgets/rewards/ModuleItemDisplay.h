#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// So many modules of a gun.
class ModuleItemDisplayNGUI : public Component {
public:
    // Set in the template.
    Handle<Image> _iconGun;
    Handle<Label> _amount;

    void SetItem(const std::string& picName, int amount);

protected:
    std::string _picname;  ///< of the gun; empty before it shows one
};

/// One that explains what modules are for.
class ModuleItemDisplayUGUI : public ModuleItemDisplayNGUI {
public:
    void ShowInfo();
};

}  // namespace QProject
