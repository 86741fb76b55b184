/*
 * Runs a settings screen whose edits first go into a copy. Enabling the screen calls ShowMe, which
 * fills the copy from the player's data; the click handlers change the copy and redraw the labels
 * from it. Each frame compares the copy with the stored settings to decide whether saving is
 * offered. Accept writes the copy back and, for a new language, stays open until the texts are
 * loaded. Full screen, notifications and, after its first release, the sensitivity slider act at
 * once. A setting added to the copy belongs in TakeCopy, StoreCopy and isOptionChanged alike.
 */
#include "meta/settings/OptionController.h"

#include <cmath>
#include <utility>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/device/FullScreen.h"
#include "core/device/GraphicsController.h"
#include "core/device/OptimizeController.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/texts/LocalizedText_Component.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Queries.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/base/Format.h"
#include "engine/drawing/Pictures.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/settings/LanguagesOptionItem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/BuildInfo.h"
#include "services/platform/LocalNotificationManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopHubActionEvent.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr SubMapState MAP_STATE_OPTION{13};
constexpr std::string_view kBarAboveOptions = "Top_HUDView";

bool AreOptionsOnMap() {
    return QSystem::instance()->state.curSceneID == SceneID::Map;
}

std::string OnOrOff(bool isOn) {
    constexpr int kTextOn = 101662, kTextOff = 101663;
    return Capitals(isOn ? kTextOn : kTextOff);
}

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void OptionController::created() {
    View::created();
    senSlider->changed.add(Handle<Object>(this), [this](float value) { senSliderValue = value; });
    // Connected here and absent from the OPERATIONS below. A second connection would flip the
    // setting twice per click and so leave it as it was.
    btnNotification->clicked.add(Handle<Object>(this), [this] { NotificationOnOffClick(); });
    txtVer->setText(format("Version: {0}", BuildInfo::BuildVersion));
    txtBuiNum->setText(format("Build: {0}", BuildInfo::BuildNumber));
}

void OptionController::enabled() {
    ShowMe();
    SetUsername();
    // Read before the next line hides the bar, or disabled() could only restore it as hidden.
    isHUBShowing = GUIManager::IsHUBActive();
    GUIManager::SetActivePersistent(kBarAboveOptions, false);
}

void OptionController::disabled() {
    // A bar that was already hidden when the screen opened stays hidden. The check covers the case
    // that QSystem is gone before this screen.
    if (QSystem::instance()) GUIManager::SetActivePersistent(kBarAboveOptions, isHUBShowing);
}

void OptionController::frame() {
    ShowSyncButton();
    fullScreenLb->setText(OnOrOff(pictures().isFullScreen));  // also changed by its key
    // Compared each frame and not on clicks, because the graphics choice lives in
    // graphicsController and the language can be set from outside through OnSelectLanguage.
    btnSave->interactable = isOptionChanged();
    btnSaveBlock->setActive(!btnSave->interactable);
}

void OptionController::ShowMe() {
    QSystem& system = *QSystem::instance();
    // HideWhenTextsAreLoaded leaves the flag set. Without this line, a screen shown again after a
    // change of language would ignore Accept and Close.
    isHiding = false;
    // This also resets current_Language, so a language picked last time and then dropped doesn't
    // count as a change now.
    OnSelectLanguage(ResourceStringController::Instance()->language());
    // Takes over an empty state only. If another one is set it stays, and HideMe leaves it alone
    // too, as it compares with MAP_STATE_OPTION.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE) system.SetSubMapState(MAP_STATE_OPTION);
    imgBG->setEnabled(AreOptionsOnMap());
    UpdateGameServiceUI();
    TakeCopy();
    ShowChoices();
    if (AreOptionsOnMap()) {
        goGiftcode->setActive(ServerConfigManager::IsEnableGiftCode() &&
                              !EventShortTimeController::IsInSpecialSpace());
    } else if (system.missiontype() == MissionType::AR) {
        goSensitive->setLocalEulerAngles({0, 90, 0});  // seen from its edge
    }
    goPrivacy->setActive(system.features.isUserConsentRequired);
    GameDirector::Events().HandleEvent(
        TopHubActionEvent(Query::Create("ToggleCashEffect", {"active=False"})));
}

void OptionController::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == MAP_STATE_OPTION) system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    GUIManager::BackHandle(AreOptionsOnMap() ? ViewLayerType::Main : ViewLayerType::Topmost);
}

void OptionController::ShowChoices() {
    // Each damage type has a text for the state and one for the button, both found by adding its
    // number. Type 1 gives 101671 and 101674. The two rows begin 3 apart, so from type 3 on a
    // state would show a button's text.
    constexpr int kFirstTextOfState = 101670, kFirstTextOfButton = 101673;
    musicLb->setText(OnOrOff(isEnableSoundBGSAVE));
    soundLb->setText(OnOrOff(isEnableSoundEffectSAVE));
    notificationLb->setText(OnOrOff(isUseNotificationSAVE));
    goRightHandSelect->setActive(isRightHand);
    goLeftHandSelect->setActive(!isRightHand);
    showDamageCurStt->setText(QUtil::GetString(kFirstTextOfState + int(showDamageType)));
    showDamageNextStt->setText(QUtil::GetString(kFirstTextOfButton + int(showDamageType)));
}

// --- Tabs -------------------------------------------------------------------------------------------------

void OptionController::InitTabs() {
    QSystem::instance()->features.requestSettingTab = SETTING_TAB::SETTING_TAB_GENERAL;
}

// Going from tab 0 to tab 2 fades header 0 out, leaves page 2 as the only active one and fades
// header 2 in. The index must exist in both Tabs and TabHeaders. curTabIndex is written last
// because the old header is found through it.
void OptionController::OnButtonOpenTab(int index) {
    if (index == curTabIndex) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    ShowTabHeader(curTabIndex, false);
    for (int i = 0; i < Tabs.size(); ++i) Tabs[i]->setActive(i == index);
    ShowTabHeader(index, true);
    curTabIndex = index;
}

void OptionController::ShowTabHeader(int index, bool isOpen) {
    constexpr float kSeconds = 0.5f;
    // Asks for real time, since the options also open in the pause.
    tweenAlpha(Handle<Graphic>(TabHeaders[index]), isOpen ? 1 : 0, kSeconds).realTime();
    TabHeaders[index]->object().componentBelow<Label>(Include::Inactive)->color =
        isOpen ? Color::white() : Color{0.5f, 0.5f, 0.5f, 1};
}

// --- The copy ---------------------------------------------------------------------------------------------

void OptionController::TakeCopy() {
    const UserData& user = User();
    senSliderValue = QSystem::instance()->queries.GetValueSliderSen();
    senSlider->setValueSilently(senSliderValue);
    isEnableSoundEffectSAVE = user._isEnableSoundEffect;
    isEnableSoundBGSAVE = user._isEnableSoundBG;
    isEnableAutoBuySAVE = user.isAutoBuyAmmo;
    showDamageType = eShowDamage(user.showDamageType);
    isUseNotificationSAVE = user.isUseNotification;
    isRedBlood = user.isRedBlood;
    isRightHand = user.isControlRightHand;
    isFastAnim = user.isFastAnim;
}

// Writes the whole copy, changed or not. Sensitivity and language are left out: Accept sets the
// first before this call and the second after it. The save comes last so that it includes
// everything assigned above it.
void OptionController::StoreCopy() {
    UserData& user = User();
    user.SetIsEnableSoundEffect(isEnableSoundEffectSAVE);
    user.SetIsEnableSoundBG(isEnableSoundBGSAVE);
    user.isAutoBuyAmmo = isEnableAutoBuySAVE;
    user.showDamageType = int(showDamageType);
    user.isUseNotification = isUseNotificationSAVE;
    user.isControlRightHand = isRightHand;
    user.isRedBlood = isRedBlood;
    user.isFastAnim = isFastAnim;
    OptimizeController::Instance()->SetCurIndexResoulution(graphicsController->indexSave, false);
    SaveOptions(*QSystem::instance());
}

bool OptionController::isOptionChanged() const {
    // A value of 0.5 that comes back as 0.500001 is off by about 1e-6 and counts as unchanged,
    // while a step of 0.01 counts. An exact comparison could offer saving on an untouched screen.
    constexpr float kRounding = 1e-5f;  // on the way from the slider to the sensitivity and back
    const UserData& user = User();
    return std::abs(QSystem::instance()->queries.GetValueSliderSen() - senSliderValue) > kRounding ||
           user._isEnableSoundEffect != isEnableSoundEffectSAVE ||
           user._isEnableSoundBG != isEnableSoundBGSAVE || user.isAutoBuyAmmo != isEnableAutoBuySAVE ||
           user.showDamageType != int(showDamageType) || user.isUseNotification != isUseNotificationSAVE ||
           user.isControlRightHand != isRightHand || user.isRedBlood != isRedBlood ||
           user.isFastAnim != isFastAnim ||
           current_Language != ResourceStringController::Instance()->language() ||
           graphicsController->indexSave != int(OptimizeController::GetCurPerformance());
}

// --- Settings ---------------------------------------------------------------------------------------------

void OptionController::OnButtonSoundClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    isEnableSoundEffectSAVE = !isEnableSoundEffectSAVE;
    ShowChoices();
}

void OptionController::OnButtonMusicClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    isEnableSoundBGSAVE = !isEnableSoundBGSAVE;
    ShowChoices();
}

void OptionController::SenRelease() {
    // The first release in the life of this object only clears the flag; its value stays in
    // senSliderValue, where Accept finds it. From the second release on, the value is stored at
    // once.
    if (std::exchange(fistTimeSetValue, false)) return;
    QSystem::instance()->queries.SetSensitivity(senSlider->value());
    SaveOptions(*QSystem::instance());  // it is no change for Accept any more
}

void OptionController::OnButtonControl1Click() {
    constexpr int kTextRightInTutorial = 10311;
    ChooseHand(true, kTextRightInTutorial);
}

void OptionController::OnButtonControl2Click() {
    constexpr int kTextLeftInTutorial = 10310;
    ChooseHand(false, kTextLeftInTutorial);
}

// During the tutorial the click is answered with a notice, and the copy keeps its hand.
void OptionController::ChooseHand(bool right, int textInTutorial) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (QTutorialManager::isTutorialPlay())
        return QSystem::instance()->ShowNotify(QUtil::GetString(textInTutorial));
    isRightHand = right;
    ShowChoices();
}

void OptionController::OnButtonShowDamageClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    showDamageType = NextShowDamage(showDamageType);
    ShowChoices();
}

/// Acts at once. The copy follows, or Accept would bring the old value back.
void OptionController::NotificationOnOffClick() {
    // Stored value and copy get the same result: from true both become false, so isOptionChanged
    // sees no difference here. Other edits stay in the copy, as StoreCopy isn't called.
    isUseNotificationSAVE = User().isUseNotification = !User().isUseNotification;
    ShowChoices();
    LocalNotificationManager::InitAllNotifications();
    SaveOptions(*QSystem::instance());
}

void OptionController::OnButtonFullScreenClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    FullScreen::Switch();
}

void OptionController::OnSelectLanguage(Language language) {
    current_Language = language;
    for (const Handle<LanguagesOptionItem>& item : languagesOptionItems)
        item->go_BorderSelected->setActive(item->language == language);
}

// --- Leaving ----------------------------------------------------------------------------------------------

void OptionController::OnButtonAcceptClick() {
    // While another language loads, a second click would start a second routine and close the
    // screen twice.
    if (isHiding) return;
    SoundManager::PlayAudio2D(EffectID::ClickOk);
    const bool isChanged = isOptionChanged();  // first, so that a new sensitivity alone is saved too
    QSystem::instance()->queries.SetSensitivity(senSliderValue);
    if (isChanged) StoreCopy();
    // Comes after StoreCopy, so that the music is switched with the new flag already written.
    if (AreOptionsOnMap()) SoundManager::SetEnableSoundBG();

    ResourceStringController& texts = *ResourceStringController::Instance();
    if (current_Language == texts.language()) return HideMe();
    isHiding = true;
    texts.SetLanguage(current_Language);
    texts.LoadBundleData();
    start(HideWhenTextsAreLoaded());
}

// Looks once per frame and doesn't wait if the texts are there already. After HideMe it uses
// nothing of this object, only the bar, which outlasts the screen and has to be told to load its
// texts again.
Routine OptionController::HideWhenTextsAreLoaded() {
    while (!ResourceStringController::Instance()->Loaded) co_await nextFrame();
    HideMe();
    if (const auto bar = TopPersistentHUD::Instance()) {
        for (const auto& text : bar->object().componentsBelow<LocalizedText_Component>()) text->LoadText();
    }
}

void OptionController::OnButtonCloseClick() {
    if (isHiding) return;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    isOptionChanged() ? AskToSave() : Leave();
}

/// Without an answer the screen stays open.
void OptionController::AskToSave() {
    constexpr int kTextNotice = 5178, kTextSave = 104400;
    // Makes the callback for an answer out of the method that leaves the screen. Everything is
    // captured by value, since the answer comes after AskToSave has returned. The box is hidden in
    // any case, but the method runs only if the handle still finds the screen.
    const auto then = [self = Handle<OptionController>(this)](void (OptionController::*leave)()) {
        return [=] {
            QMessageBox::Hide();
            if (self) (self.get()->*leave)();
        };
    };
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextNotice), QUtil::GetString(kTextSave),
                      then(&OptionController::OnButtonAcceptClick), then(&OptionController::Leave));
}

void OptionController::Leave() {
    ControlMapHelper::UpdateCountFrameClick();
    const Handle<TimeScaleManager> speeds = TimeScaleManager::instance();
    if (speeds && speeds->IsAvailableInHomeScene) {
        // A toggle depends on the mode it starts from, so the speed goes back to the default
        // first. One toggle then gives the other mode if isFastAnim asks for it.
        speeds->SetDefaultHomeSceneSpeed();
        if (isFastAnim) speeds->ToggleHomeSceneSpeedMode();
        // The one value of the copy that reaches the player's data on this way out.
        User().isFastAnim = isFastAnim;
    }
    HideMe();
}

DESCRIBE(OptionController, View) {
    FIELDS(TabHeaders, Tabs, imgBG, musicLb, soundLb, txtPlayService, txtUserId, txtUsername, txtBuiNum,
           txtVer, showDamageCurStt, showDamageNextStt, notificationLb, fullScreenLb, senSlider);
    FIELDS(syncBtns, btnPlaySevices, btnPrivacy, btnNotification, btnSave, goSensitive, goRightHandSelect,
           goLeftHandSelect, goGiftcode, goPrivacy, btnSaveBlock);
    FIELDS(languagesOptionItems, graphicsController, sprBtnOrange, sprBtnGreen, SupportEmail, SupportTitle);
    OPERATIONS(InitTabs, OnButtonOpenTab, OnButtonSoundClick, OnButtonMusicClick, SenRelease,
               OnButtonControl1Click, OnButtonControl2Click, OnButtonShowDamageClick, OnButtonAcceptClick,
               OnButtonCloseClick, OnButtonFullScreenClick);
    OPERATIONS(OnButtonGameServiceClick, OnButtonSyncClick, OnSyncSaveClick, OnSyncLoadClick,
               OnOpenGiftCodeClick, OnOpenPrivacyOptions, OnButtonChangeName, OnButtonCopyID,
               DeleteAccountClick, OnOpenCustomerSupport);
}

}  // namespace QProject
