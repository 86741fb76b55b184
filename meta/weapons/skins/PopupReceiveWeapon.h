#pragma once

#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"

namespace engine {
class Button;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class PopupReceiveWeaponItem;
struct GUIActionEvent;

/// Presents the guns and skins that have just arrived: one large, several in a grid. RewardReceivedManager
/// opens it.
class PopupReceiveWeapon : public View {
public:
    using Data = PopupReceiveWeaponData;

    static Handle<PopupReceiveWeapon> Instance();  ///< none while it isn't open

    void Close();
    void HandleEquipBigItem();
    void HandleEquipSmallItem() { RefreshActiveItemStatus(); }
    void RefreshActiveItemStatus();
    void OnEquipmentChange(const GUIActionEvent& action);
    /// It shows one thing only, and is done when the player has chosen where that goes.
    bool HideWhenClosePopupEquipped() const { return _bigItemGroup->isActiveSelf(); }

    void Show() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;

    // Set in the template.
    Handle<engine::CanvasGroup> _panelCanvasGroup;
    Handle<PopupReceiveWeaponItem> _bigItem, _smallItemPrefab;
    Handle<SceneObject> _smallItemContainer, _bigItemGroup, _smallItemGroup;
    List<Handle<engine::Button>> _claimBtns;
    Handle<engine::ParticleSystem> _effect;  ///< bursts when the entrance ends
    Handle<engine::Label> _title, _txtGunSkinName;
    Handle<SceneObject> _line, _titleBG;
    Handle<SceneObject> Overlay;  ///< takes all touches

private:
    void ShowSmallItems();
    void PlayEntrance();

    Data _data;
    List<Handle<PopupReceiveWeaponItem>> _smallItems;
    bool isHUBShowing = false;  ///< the top bar was there before
};

}  // namespace QProject
