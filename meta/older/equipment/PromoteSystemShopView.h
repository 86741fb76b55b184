/*
 * Declares a shop screen whose contents depend on the curTab of its shared data. The template
 * fills the handles, PreRender fetches the data, and the token button methods move between tabs
 * through GoTo.
 */
#pragma once

#include "meta/inventory/UIActionEvents.h"
#include "meta/older/equipment/MapPanelView.h"
#include "ui/navigation/state/PromoteSystemShopData.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class ModuleBoxCtrl;
class ModuleShopCtrl;
class TechShopCtrl;
struct WeaponShopUIActionEvent;

/// The shop for what promotes guns: modules and techs, each by the piece and in boxes.
class PromoteSystemShopView : public MapPanelView {
public:
    using Tab = PromoteSystemShopData::Tab;

    // Set in the template.
    List<Handle<Button>> _tabs;
    // Both lists run parallel to _tabs: one index stands for the same tab in all three.
    List<Handle<SceneObject>> _tabsSelect, _tabsContens;
    Handle<SceneObject> _groupModuleToken, _groupTechToken;
    Handle<Label> _lbToken, _lbTechToken;
    // Their click handlers are replaced in Refresh, so a handler added elsewhere would be lost.
    Handle<Button> _btnModuleTokenButton, _btnTechTokenButton;
    Handle<Label> _lbModuleTokenButton, _lbTechTokenButton;
    Handle<SceneObject> _btnRecycle, _notiModuleBox, _notiTechBox;
    Handle<ModuleShopCtrl> _moduleShopCtrl;
    Handle<ModuleBoxCtrl> _moduleBoxCtrl;
    Handle<TechShopCtrl> _techShopCtrl;

    PromoteSystemShopView() : MapPanelView(SubMapState::MAP_STATE_PROMOTE_SYSTEM_SHOP) {}

    void OnTabChange(int tab);
    void Refresh();

    // The buttons beside the tokens.
    void UseModuleToken() { GoTo(Tab::MODULE_SHOP); }
    // Refresh stores pointers to these methods as click handlers, so they must keep taking no
    // arguments.
    void GetMoreModuleToken() { GoTo(Tab::MODULE_BOX); }
    void UseTechToken() { GoTo(Tab::TECH_SHOP); }
    void GetMoreTechToken() { GoTo(Tab::TECH_BOX); }
    void MoreToken();
    void GunTokenInfo();
    void TechTokenInfo();

    void PreRender() override;
    void started() override;
    void destroyed() override;

private:
    void Dispatch(const TechSlotUIActionEvent& event);
    void DispatchModule(const WeaponShopUIActionEvent& event);
    // Does not compare with the current tab; OnTabChange does that for touches on the tabs.
    void GoTo(Tab tab);
    void ShowNews();
    void ShowRecycle();

    // Empty until the first PreRender.
    Shared<PromoteSystemShopData> _data;
};

}  // namespace QProject
