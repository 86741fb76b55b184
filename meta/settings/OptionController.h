#pragma once

#include <functional>
#include <string>

#include "core/texts/ResourceStringController.h"
#include "meta/settings/eShowDamage.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
class Slider;
class Sprite;
}  // namespace engine

namespace QProject {

class GraphicsController;
class LanguagesOptionItem;

/// The options, on the world map and in the pause. The player edits a copy of the settings: Accept takes it
/// over, Close drops it.
class OptionController : public View {
public:
    using Action = std::function<void()>;

    // Set in the template.
    List<Handle<Image>> TabHeaders;  ///< each with a text below it
    List<Handle<SceneObject>> Tabs;
    Handle<Image> imgBG;
    Handle<Label> musicLb, soundLb, txtPlayService, txtUserId, txtUsername, txtBuiNum, txtVer;
    Handle<Label> showDamageCurStt, showDamageNextStt;
    Handle<Label> notificationLb, fullScreenLb;
    Handle<Slider> senSlider;
    Handle<Button> syncBtns, btnPlaySevices, btnPrivacy, btnNotification, btnSave;
    Handle<SceneObject> goSensitive, goRightHandSelect, goLeftHandSelect, goGiftcode, goPrivacy, btnSaveBlock;
    List<Handle<LanguagesOptionItem>> languagesOptionItems;
    Handle<GraphicsController> graphicsController;
    std::string sprBtnOrange = "button", sprBtnGreen = "mainButton";  ///< shapes and texts of the style
    std::string SupportEmail, SupportTitle;

    void ShowMe();  ///< takes a new copy of the settings
    void HideMe();
    bool isOptionChanged() const;
    static bool IsSynced();
    void SetUsername();

    // --- Tabs and settings --------------------------------------------------------------------------------

    void InitTabs();
    void OnButtonOpenTab(int index);
    void OnButtonSoundClick();
    void OnButtonMusicClick();
    void SenRelease();
    void OnButtonControl1Click();  ///< the right hand
    void OnButtonControl2Click();  ///< the left hand
    void OnButtonShowDamageClick();
    void NotificationOnOffClick();
    void OnButtonFullScreenClick();  ///< acts at once
    void OnSelectLanguage(Language language);
    void OnButtonAcceptClick();
    void OnButtonCloseClick();

    // --- Account (OptionAccount.cpp) ----------------------------------------------------------------------

    void OnButtonGameServiceClick();
    /// Signs in. Only with a sync button is the player asked whether syncing shall go on.
    static void StartOptionSignGGBehavior(Handle<Button> syncBtns, const Action& syncDataSuccessCallback,
                                          const Action& syncDataFailCallback, const Action& successCallback,
                                          const Action& afterSignInCallback);
    static void ShowDialogAskSyncData(const Action& successCallback, const Action& failCallback);
    void OnButtonSyncClick();
    void OnSyncSaveClick();
    void OnSyncLoadClick() { OnSyncSaveClick(); }
    void OnOpenGiftCodeClick();
    void OnOpenPrivacyOptions();
    void OnButtonChangeName();
    void OnButtonCopyID();
    void DeleteAccountClick();
    void OnOpenCustomerSupport();
    /// Hands the mail to the system's mail program, which is reached by an address.
    static void SendMail(const std::string& emailTo, const std::string& subject, const std::string& body);
    static void SendMailDefault(const std::string& emailTo, const std::string& subject,
                                const std::string& body);

    void created() override;
    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    void TakeCopy();
    void StoreCopy();
    void ChooseHand(bool right, int textInTutorial);
    void ShowChoices();
    void ShowTabHeader(int index, bool isOpen);
    void ShowSyncButton();
    void UpdateGameServiceUI();
    Action Updater();  ///< calls the one above while the screen is there
    void OptionSignGGBehavior(const Action& afterSignInCallback);
    Routine HideWhenTextsAreLoaded();
    void AskToSave();
    void Leave();  ///< the changes are dropped

    // The copy.
    bool isEnableSoundEffectSAVE = false, isEnableSoundBGSAVE = false, isEnableAutoBuySAVE = false;
    bool isUseNotificationSAVE = false, isRedBlood = false, isRightHand = false, isFastAnim = false;
    eShowDamage showDamageType = eShowDamage::Alway;
    float senSliderValue = 0;
    Language current_Language = Language::English;

    int curTabIndex = 0;
    bool isHiding = false;         ///< it waits for the texts of another language
    bool isHUBShowing = false;     ///< the bar along the top was there before
    bool fistTimeSetValue = true;  ///< the slider hasn't been let go yet
};

}  // namespace QProject
