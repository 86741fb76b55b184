#pragma once

#include "ui/navigation/SettingViewActionEvent.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
class Slider;
}  // namespace engine

namespace QProject {

/// The settings as a popup, without language and graphics; the game's own buttons open OptionController. It
/// edits a record of the settings and sends it to its SettingSubStore with every action.
class SettingView : public View {
public:
    using Data = SettingViewData;

    // Set in the template.
    List<Handle<SceneObject>> Tabs, TabsEnable, TabsDisable;  ///< page, open header and closed header
    Handle<Label> musicLb, soundLb, autoLb, notifyLb, playgameserviceLb, lbBloodColor, lbUserId;
    Handle<Label> buildServerInfo, showDamageCurStt, showDamageNextStt;
    Handle<Slider> sendSlider;
    Handle<Image> notifySP, playgameserviceSP, playgameserviceIcon;
    Handle<SceneObject> syncBtns, syncBtns2InDisable, goSyn, goGiftcode, goShowDamage, goGameService;
    Handle<SceneObject> goNotification, goSensitive, goCustomerSupport, goBloodColor;
    Handle<SceneObject> goRightHandSelect, goLeftHandSelect;
    Handle<Button> btnSound, btnMusic, btnAmmo, btnRedBlood, btnShowDmg, btnNotification, btnSyncSave;
    Handle<Button> btnSyncLoad, btnSupport, btnGiftCode, btnDeleteAccount, btnCopyId, btnGameService;
    Handle<Button> btnTabGeneral, btnTabAccount, btnAccept, btnCancel;

    void Show() override;
    void Render(const Shared<UIState>& state) override;
    bool IsOptionChanged() const;
    void OnClickChangeTab(int index);
    void RightHandClick();
    void LeftHandClick();

    void created() override;
    void frame() override;  ///< follows the sign-in, which ends at any time

private:
    void Raise(SettingAction action, const List<std::string>& parameters = {});
    void Accept();
    void TabChange();
    void OnControlChange();
    void ShowSwitches();
    void ShowAccount();
    void SetOnOffGGIcon(bool isOn);
    void HideEntries();

    Data _data;  ///< as edited; the accepted settings are the store's state
    int curtabindex = 0, lasttabindex = 1;
};

}  // namespace QProject
