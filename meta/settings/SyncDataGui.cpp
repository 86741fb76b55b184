/*
 * Fills a popup with the local and the cloud progress and sends the player's choice to the cloud
 * service. An upload or download first asks for confirmation; once that is given, BeginWaiting
 * locks the buttons and sets a deadline. The wait ends in HideMe, called either by the cloud's
 * answer or by frame() when the deadline passes. currentSyncType and waitingTimeout are the state
 * that ties these together: the first blocks a second request, the second tells a late answer that
 * nobody waits for it now.
 */
#include "meta/settings/SyncDataGui.h"

#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/CloudSync.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// SetButtonStatus has to come first: it switches the cloud button on, and the code below switches
// it off again when the cloud holds no record.
void SyncDataGui::ShowMe() {
    constexpr int kUnknown = -1;
    const auto power = DoubleExtensions::ConvertNumericOutBattleWithOutDot;
    const auto money = [](std::int64_t amount) {
        return amount == kUnknown ? "???" : LongExtensions::ConvertNumericOutBattleWithOutDot(amount);
    };
    SetButtonStatus(SyncType::None);
    GunSystem& guns = *GunSystem::Instance();
    // On the event's map the guns' power for the normal space is shown instead of the current one.
    txtLocalPower->setText(power(EventShortTimeController::IsInSpecialSpace() ? guns.NormalSpaceFirePower
                                                                              : guns.GetFirePowerUI()));
    txtLocalGolds->setText(money(User().payMoney));
    txtLocalCashes->setText(money(User().gameMoney));

    const FeatureState& cloud = QSystem::instance()->features;
    const bool hasRecord = cloud.crtPowerOnCloud != kUnknown || cloud.crtGoldOnCloud != kUnknown ||
                           cloud.crtCashOnCloud != kUnknown;
    const float scale = hasRecord ? 1 : 0;
    cloudGroupInfo->setLocalScale({scale, scale, scale});
    cloudNoDataInfo->setActive(!hasRecord);
    btnCloudAction->object().setActive(hasRecord);
    if (!hasRecord) return;
    txtCloudPower->setText(power(cloud.crtPowerOnCloud));
    txtCloudGolds->setText(money(cloud.crtGoldOnCloud));
    txtCloudCashes->setText(money(cloud.crtCashOnCloud));
}

/// While it waited something else may have opened above it. That must not close in its place, and then the
/// player closes this one himself.
void SyncDataGui::HideMe() {
    // Cleared before anything else, so that an answer still on its way finds kNever and does not
    // call HideMe again.
    waitingTimeout = kNever;
    SetButtonStatus(SyncType::None);
    if (GUIManager::IsLastestView("Popup_SyncDataView")) GUIManager::BackHandle(ViewLayerType::Topmost);
}

// None offers both actions and enables every button. During an upload the local button gives way
// to its waiting sign, while the cloud button stays visible but cannot be pressed; a download
// mirrors this.
void SyncDataGui::SetButtonStatus(SyncType type) {
    currentSyncType = type;
    if (type < SyncType::None || type > SyncType::Download) return;
    btnLocalAction->object().setActive(type != SyncType::Upload);
    btnCloudAction->object().setActive(type != SyncType::Download);
    localWaiting->setActive(type == SyncType::Upload);
    cloudWaiting->setActive(type == SyncType::Download);
    for (const Handle<Button>& button : {btnLocalAction, btnCloudAction, btnCancel})
        button->interactable = type == SyncType::None;
}

// Unscaled time keeps the deadline independent of the game's time scale. A wait begun at 100 is
// given up once the clock passes 117.
void SyncDataGui::BeginWaiting(SyncType type) {
    SetButtonStatus(type);
    waitingTimeout = TimeScaleManager::UnScaledTime() + POPUP_WAITING_TIMEOUT;
}

void SyncDataGui::frame() {
    if (waitingTimeout != kNever && TimeScaleManager::UnScaledTime() > waitingTimeout) HideMe();
}

// An answer that comes after the popup has given up must not close another screen in its place.

void SyncDataGui::OnButtonUploadDataClick() {
    if (currentSyncType != SyncType::None) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The callbacks hold a Handle and test it before use, because the popup may be gone by the
    // time the player confirms or the server answers.
    const auto upload = [popup = Handle<SyncDataGui>(this)] {
        QMessageBox::Hide();
        if (popup) popup->BeginWaiting(SyncType::Upload);
        QSystem::instance()->cloud.QuickSaveGameOnCloud(false, [popup](int) {
            if (popup && popup->waitingTimeout != kNever) popup->HideMe();
        });
    };
    QSystem::instance()->cloud.AskUserToSaveDataToCloud(upload, QMessageBox::Hide);
}

void SyncDataGui::OnButtonDownloadDataClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (currentSyncType != SyncType::None) return;
    const auto download = [popup = Handle<SyncDataGui>(this)] {
        if (popup) popup->BeginWaiting(SyncType::Download);
        QMessageBox::Hide();
        // The answer closes the popup only while the wait is still on, that is until HideMe has
        // reset the deadline.
        QSystem::instance()->cloud.QuickEnterGameByLoadDataFromCloud(true, [popup] {
            if (popup && popup->waitingTimeout != kNever) popup->HideMe();
        });
    };
    QSystem::instance()->cloud.DetectDataOnCloudAndAskUser(download, QMessageBox::Hide);
}

void SyncDataGui::OnButtonCancelClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    HideMe();
}

DESCRIBE(SyncDataGui, Component) {
    FIELDS(txtLocalPower, txtLocalGolds, txtLocalCashes, txtCloudPower, txtCloudGolds, txtCloudCashes);
    FIELDS(cloudGroupInfo, cloudNoDataInfo, localWaiting, cloudWaiting, btnLocalAction, btnCloudAction,
           btnCancel);
    OPERATIONS(OnButtonUploadDataClick, OnButtonDownloadDataClick, OnButtonCancelClick);
}

}  // namespace QProject
