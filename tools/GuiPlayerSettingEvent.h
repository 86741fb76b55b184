#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/dialogs/GuiController.h"
#include "ui/framework/Parameters.h"

namespace engine {
class TextField;
}

namespace QProject {

/// The developer's panel in a battle: sets the player's health and money. Outside of developer mode it
/// changes nothing.
class GuiPlayerSettingEvent : public Component {
public:
    static bool IsAllowed();

    Handle<TextField> MaxHPInputField, PayMoneyInputField, GameMoneyInputField;  ///< set in the template

    void BtnOKOnClick();  ///< fields without a number are left out
    void BtnImmortal();

private:
    static void SetHealth(double health);
};

/// Stands for that panel among the older screens.
class GuiPlayerSettingController : public GuiController {
public:
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
