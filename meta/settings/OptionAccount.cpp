/*
 * Handles the options about the player's account: sign-in, syncing, name, privacy choices and mail
 * to support. Most clicks play a sound and hand the work to AccountActions, the cloud or another
 * view. What comes back later refreshes the labels, mainly through Updater, which ends in
 * UpdateGameServiceUI.
 */
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/CloudSync.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/services/Consent.h"
#include "engine/services/Services.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/web/WebRequest.h"
#include "meta/profile/ChangeNameView.h"
#include "meta/settings/AccountActions.h"
#include "meta/settings/OptionController.h"
#include "net/bundles/BuildInfo.h"
#include "services/platform/GPGSManager.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/downloads/DownloadAllController.h"
#include "ui/navigation/GUIManager.h"

// The options that concern the player's account.

namespace QProject {

// --- Game service and cloud -------------------------------------------------------------------------------

bool OptionController::IsSynced() {
    return AccountActions::IsSynced();
}

void OptionController::ShowSyncButton() {
    constexpr int kTextSync = 101677, kTextSynced = 101678;
    // The button is for players who are not synced yet; once they are, it goes dead and its text
    // says so. UpdateGameServiceUI sets the same button by sign-in alone, so whichever ran last
    // decides.
    syncBtns->interactable = !IsSynced();
    syncBtns->object()
        .componentBelow<Label>(Include::Inactive)
        ->setText(QUtil::GetString(IsSynced() ? kTextSynced : kTextSync));
}

void OptionController::UpdateGameServiceUI() {
    const bool isSignedIn = GPGSManager::isSignedIn();
    txtUserId->setText(format("ID: {0}", QSystem::instance()->services.GetUserId()));
    syncBtns->interactable = isSignedIn;
    txtPlayService->setText(AccountActions::GameServiceText(isSignedIn));
    // One name selects both the text style and the shape of the button's image, so each of the two
    // names must exist as both.
    const std::string& look = isSignedIn ? sprBtnOrange : sprBtnGreen;
    txtPlayService->color = style().text(look).color;
    btnPlaySevices->object().component<Image>()->shape = look;
}

OptionController::Action OptionController::Updater() {
    // Holds a handle instead of `this`, because sign-in and sync can answer after the screen is
    // gone; the call then does nothing.
    return [screen = Handle<OptionController>(this)] {
        if (screen) screen->UpdateGameServiceUI();
    };
}

void OptionController::OnButtonGameServiceClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Signed out, the click starts a sign-in; signed in, it asks to sign out, without a close
    // button on the question.
    if (!GPGSManager::isSignedIn()) return OptionSignGGBehavior(Updater());
    AccountActions::AskToSignOut(false, [update = Updater()] {
        update();
        // AskToSignOut has cleared the player's sync flag by now, and this save keeps that change
        // on the device.
        QSystem::instance()->SaveGameLocal();
    });
}

void OptionController::OptionSignGGBehavior(const Action& afterSignInCallback) {
    // The three updaters stand for syncing accepted, syncing declined and sign-in succeeded, in
    // that order. The caller's own callback runs only if the question about syncing isn't asked.
    StartOptionSignGGBehavior(syncBtns, Updater(), Updater(), Updater(), afterSignInCallback);
}

void OptionController::StartOptionSignGGBehavior(Handle<Button> syncBtns,
                                                 const Action& syncDataSuccessCallback,
                                                 const Action& syncDataFailCallback,
                                                 const Action& successCallback,
                                                 const Action& afterSignInCallback) {
    const QSystem& system = *QSystem::instance();
    // Either sign of being on the map is enough. Elsewhere a failed sign-in goes unmentioned, so
    // that no message interrupts.
    const bool isOnMap =
        system.state.curSceneID == SceneID::Map || system.gameCurState() == GameState::GAME_STATE_MAP;
    AccountActions::SignIn(
        bool(syncBtns), isOnMap,
        {syncDataSuccessCallback, syncDataFailCallback, successCallback, afterSignInCallback});
}

void OptionController::ShowDialogAskSyncData(const Action& successCallback, const Action& failCallback) {
    AccountActions::ShowDialogAskSyncData(successCallback, failCallback);
}

void OptionController::OnButtonSyncClick() {
    constexpr int kTextDownloadRuns = 5574;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Syncing is refused while the full download runs; the player gets a notice and the cloud is
    // not called.
    if (DownloadAllController::IsDownloading())
        return AccountActions::Tell(QUtil::GetString(kTextDownloadRuns));
    OnSyncSaveClick();
}

void OptionController::OnSyncSaveClick() {
    QSystem::instance()->cloud.QuickRemindUserSyncData(Updater());
}

// --- The player -------------------------------------------------------------------------------------------

void OptionController::SetUsername() {
    // The label is optional, as a template may lack it.
    if (txtUsername) txtUsername->setText(User().UserName());
}

void OptionController::OnButtonChangeName() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ChangeNameView");
    // Assigning replaces whatever handler was set before. The name is read again however the view
    // closes, so an unchanged name is simply shown once more.
    ChangeNameView::OnHide() = [screen = Handle<OptionController>(this)] {
        if (screen) screen->SetUsername();
    };
}

void OptionController::OnButtonCopyID() {
    constexpr int kTextCopied = 102454;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    device().copy(QSystem::instance()->services.GetUserId());
    BubbleMessage::Show(QUtil::GetString(kTextCopied));
}

void OptionController::OnOpenGiftCodeClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_GiftCodeView");
}

void OptionController::OnOpenPrivacyOptions() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Stays off while the form is up, so that a second click can't open another one.
    btnPrivacy->interactable = false;
    services().consent->showPrivacyOptions(this, [this](const std::string& error) {
        if (!error.empty()) log::error(format("Error showing privacy options form with error: {0}", error));
        // Runs after an error too, so the button comes back whenever privacy options are still
        // required. If they no longer are, it stays off.
        btnPrivacy->interactable = services().consent->privacyOptions() == Consent::PrivacyOptions::Required;
    });
}

void OptionController::DeleteAccountClick() {
    AccountActions::AskToDeleteAccount();
}

// --- Support ----------------------------------------------------------------------------------------------

void OptionController::OnOpenCustomerSupport() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    constexpr int kTextWriteTo = 104506;
    const QSystem& system = *QSystem::instance();
    // The blank lines leave room for the player's own words above the dashes; the facts for
    // support follow below.
    std::string body = "\r\n\r\n\r\n\r\n----------------------\r\n";
    // Appends to `body` by reference, one "name: value" line for each call, so the order of the
    // calls is the order in the mail.
    const auto line = [&body](std::string_view name, std::string_view value) {
        body += format("{0}: {1}\r\n", name, value);
    };
    line("UserID", system.services.GetUserId());
    line("MailID", system.Get3rdId());
    line("Game Version", BuildInfo::BuildVersion);
    line("Device", device().facts().model);
    line("OS version", device().facts().system);
    // The device's language and the game's are listed apart, as the player can choose another one
    // in the game.
    line("Lang", enumName(device().language()));
    line("Game Lang", enumName(ResourceStringController::Instance()->language()));
    line("Country", device().facts().region);
    SendMail(SupportEmail, SupportTitle, body);
    // Shown whether or not a mail program opened, so the player learns the address either way.
    AccountActions::Tell(QUtil::ParseString(kTextWriteTo, SupportEmail));
}

void OptionController::SendMail(const std::string& emailTo, const std::string& subject,
                                const std::string& body) {
    SendMailDefault(emailTo, subject, body);
}

void OptionController::SendMailDefault(const std::string& emailTo, const std::string& subject,
                                       const std::string& body) {
    // In a mailto link a plus is a plain plus and not a space. Where escaping turns "a b" into
    // "a+b", this makes it "a%20b", and the mail shows a space again.
    const auto escaped = [](const std::string& text) { return replaceAll(escapedForWeb(text), "+", "%20"); };
    // Subject and body are escaped because a bare "&" or line break would cut the link short. The
    // address goes in as it is, so it must already be fit for a link.
    device().open(format("mailto:{0}?subject={1}&body={2}", emailTo, escaped(subject), escaped(body)));
}

}  // namespace QProject
