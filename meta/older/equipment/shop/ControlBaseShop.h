#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The parts of the older weapon shop that move when the screen has an unusual shape.
class ControlBaseShop : public Component {
public:
    // Set in the template.
    Handle<SceneObject> bs_Left, bs_Left_Control_StarLevel, bs_Left_Control_Name, bs_LeftControl, bs_Right,
        bs_RightControl, bs_RightControl_ButtonAmmo, bs_RightControl_ButtonCoolDown,
        bs_RightControl_BulletInfo, bs_RightControl_ButtonSkin, bs_RightControl_Sale_BackSale,
        bs_RightControl_Sale_SaleText1, bs_RightControl_Sale_SaleText2, bs_RightControl_Sale_Price,
        bs_Info_1InfoTop, bs_UpgradeEffect, bs_Skin_Skin, bs_BtnExit, bs_Skin_Name, bs_Skin_Hint,
        bs_Skin_Detail, bs_Skin_Arrow_Left, bs_Skin_Arrow_Right, bs_Skin_Button_Use, bs_Skin_Button_Get,
        bs_Skin_Button_Buy, bs_Skin_Button_Unlock, bs_Skin_Button_NextEvent, bs_Skin_Button_ComingSoon;

    void Close();
    void ComputeIphoneX();  ///< for a very wide screen with a notch
    void ComputeUI34();     ///< for a screen of 3:4
};

class ControlShop : public ControlBaseShop {};       ///< for guns
class ControlDroneShop : public ControlBaseShop {};  ///< for drones

// Mark the panels of those shops.
class ControlItemShop : public Component {};
class ControlInfoItemShop : public Component {};
class ControlDroneItemShop : public Component {};

}  // namespace QProject
