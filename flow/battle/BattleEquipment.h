#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

struct ItemConfig;

/// The two guns that the player takes into the next battle.
class BattleEquipment : public Component {
public:
    List<Handle<Image>> imgGuns;  ///< set in the template, as the next
    Handle<SceneObject> imgLine;  ///< between them

    void SetGunData();
    void OnChangeGunClick();  ///< to the shop, where the best gun left at home is chosen
    void OnSwapGunClick();

    /// The last gun of the table that the player owns and doesn't carry; else the last one owned.
    static Shared<ItemConfig> GetGunPowerful();

private:
    void SetGunSprite(int slot);

    float swapDelay = 0;  ///< time of the last click that led to the shop
};

}  // namespace QProject
