#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigCardRecord;

/// One gun or skin that has just arrived, with the button to equip it, or to buy the gun that it needs.
class PopupReceiveWeaponItem : public Component {
public:
    /// Skin 0 is the gun itself.
    void Init(const std::string& picName, int skinIndex, bool showParticle, std::function<void()> onEquip);
    void RefreshStatus();
    void ShowIcon(float duration);  ///< it drops in
    void ShowButtons(float duration);
    void HideButtons();
    void OnBtnEquipClick();
    void BuyGunToUnlockSkin();
    void OnBuyGunSuccess(const Shared<ConfigCardRecord>& card);

    // Set in the template.
    Handle<engine::Image> _iconWeapon;
    Handle<engine::Label> _weaponName;  ///< may be missing
    Handle<engine::Button> _btnEquip, _btnBuyGun;
    Handle<SceneObject> _equippedGO, _equipGroup;
    Handle<engine::CanvasGroup> _groupButton;

private:
    void LoadImage(bool showParticle);

    std::string _picName;
    int _skinIndex = 0;
    std::function<void()> _onEquip;
    Handle<SceneObject> _particleUI;
};

}  // namespace QProject
