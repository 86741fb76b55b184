#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// What the player's power is made of.
class WeaponViewBonusStats : public Component {
public:
    bool isShowing() const;
    void OnClickShowBonusStats();  ///< opens or closes it
    void Show();
    void Hide();
    void SetupInfo();

    // Set in the template. Each value stands in a row of its own.
    Handle<SceneObject> go_InfoPanel;
    Handle<engine::Label> txt_BasePower_Value, txt_RankBonus_Value, txt_GunBonus_Value, txt_SkinBonus_Value;
};

}  // namespace QProject
