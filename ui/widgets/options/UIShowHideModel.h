#pragma once

#include <array>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// An older panel that switches parts of a battle's scene and its sounds on and off.
class UIShowHideModel : public Component {
public:
    // Set in the template: the switches, each with a label.
    Handle<SceneObject> btnzombie, btnfence, btngun, btnwall, btnsoundeff, btnsoundbkg;
    // Of the scene, given by its control; each may be missing.
    Handle<SceneObject> goScene, goFence, goGun, goAllRovivu;

    void OnClick();  ///< sent by the widget under the finger, whose name says what to do

    void started() override;

private:
    enum Switch { Zombies, Fence, Gun, Wall, SoundEffects, Music, kSwitches };
    struct SwitchButton {
        const char* name;
        Handle<SceneObject> UIShowHideModel::*button;
    };
    static const std::array<SwitchButton, kSwitches> kButtons;

    void Set(Switch which, bool on);
    void Apply();

    std::array<bool, kSwitches> isOn = {true, true, true, true, true, true};
};

}  // namespace QProject
