/*
 * Signs the player in and out of the game service and deletes the account, asking through message
 * boxes before each loss. Deletion runs from AskToDeleteAccount, through the server when the
 * player is signed in, to DeleteAccountLocal, which wipes the device and quits. The shared state
 * is the player's isSynchonized flag and the sign-in itself; signing out, declining to sync and
 * deleting on the server all clear the flag.
 */
#include "meta/settings/AccountActions.h"

#include <utility>
#include <vector>

#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/GrantedReceipts.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/settings/Settings.h"
#include "engine/tween/Tween.h"
#include "net/commands/DeleteDataCommand.h"
#include "services/platform/GPGSManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

// Doesn't close the box after a yes, so each `yes` passed in this file either hides it or shows
// the next message. Without a `no`, declining just hides the question.
void AskAboutAccount(std::string title, std::string caption, QMessageBox::Action yes,
                     QMessageBox::Action no = QMessageBox::Hide, bool showCloseBtn = true) {
    QMessageBox::Content question;
    question.type = QMessageType::Question;
    question.title = std::move(title);
    question.caption = std::move(caption);
    question.yes = std::move(yes);
    question.no = std::move(no);
    question.showCloseBtn = showCloseBtn;
    QMessageBox::Show(std::move(question));
}

/// Whatever the server answers, the player is forgotten here.
void DeleteAccountEverywhere() {
    QMessageBox::Show(QMessageType::Blank, "Notice", "Please wait");
    User().isSynchonized = false;  // no backup may follow the request
    DeleteDataCommand(QSystem::instance()->services.GetUserId())
        .SendCommand([](int code, const DeleteDataResponse& reply) {
            // The reply counts only if the server was reached and agreed. Any other outcome still
            // deletes locally, but passes false, which changes the text the player reads at the
            // end.
            AccountActions::DeleteAccountLocal(code == kServerAnswered && reply.retCode == kServerAgrees);
        });
}

}  // namespace

void AccountActions::Tell(const std::string& caption, const Action& ok) {
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), caption, [ok] {
        // The box closes before `ok` runs, so that `ok` can open a message of its own without
        // having it hidden again.
        QMessageBox::Hide();
        if (ok) ok();
    });
}

// --- Game service -----------------------------------------------------------------------------------------

bool AccountActions::IsSynced() {
    // The flag alone is not enough: it can be set while nobody is signed in, which is the case
    // SignIn looks for once a sign-in succeeds.
    return User().isSynchonized && GPGSManager::isSignedIn();
}

std::string AccountActions::GameServiceText(bool isSignedIn) {
    constexpr int kTextSignOut = 5220, kTextSignIn = 5221;
    return QUtil::GetString(isSignedIn ? kTextSignOut : kTextSignIn);
}

void AccountActions::SignIn(bool mayAskToSync, bool tellsFailure, const SignInCallbacks& callbacks) {
    // The callbacks are captured by value, because the answer may come after the caller's own
    // copies are gone.
    GPGSManager::SignIn([=](GPGSResult result) {
        constexpr int kTextFailed = 5222;
        if (result != GPGSResult::SUCCESS) {
            // A failed sign-in calls none of the callbacks; without tellsFailure it passes in
            // silence.
            if (tellsFailure) Tell(QUtil::GetString(kTextFailed));
            return;
        }
        if (callbacks.success) callbacks.success();
        // The flag is read after `success` has run, so that callback can still affect whether the
        // question is asked. With mayAskToSync true and the flag false, afterSignIn runs instead;
        // the two never both happen.
        if (mayAskToSync && User().isSynchonized) {
            ShowDialogAskSyncData(callbacks.syncDataSuccess, callbacks.syncDataFail);
        } else if (callbacks.afterSignIn) {
            callbacks.afterSignIn();
        }
    });
}

void AccountActions::ShowDialogAskSyncData(const Action& successCallback, const Action& failCallback) {
    constexpr int kTextGoOnSyncing = 5576;
    const auto yes = [successCallback] {
        if (successCallback) successCallback();
        QMessageBox::Hide();
    };
    const auto no = [failCallback] {
        // Cleared before the callback, which therefore already sees the player as not synced.
        User().isSynchonized = false;
        if (failCallback) failCallback();
        QMessageBox::Hide();
    };
    AskAboutAccount(QUtil::GetString(kTextNotice), QUtil::GetString(kTextGoOnSyncing), yes, no);
}

void AccountActions::AskToSignOut(bool showCloseBtn, const Action& signedOut) {
    constexpr int kTextReally = 5657;
    const auto yes = [signedOut] {
        GPGSManager::SignOut();
        User().isSynchonized = false;
        // Called without a check, so callers must pass a real function. It runs after the flag is
        // cleared and can save that new state.
        signedOut();
        QMessageBox::Hide();
    };
    AskAboutAccount("Warning", QUtil::GetString(kTextReally), yes, QMessageBox::Hide, showCloseBtn);
}

// --- Deletion ---------------------------------------------------------------------------------------------

void AccountActions::AskToDeleteAccount() {
    constexpr int kTextReally = 5627, kTextNotSignedIn = 5628;
    AskAboutAccount("Warning", QUtil::GetString(kTextReally), [] {
        // A signed-in player is deleted on the server too. Anyone else gets a second question
        // first, and a yes there deletes only what is on this device.
        if (GPGSManager::isSignedIn()) return DeleteAccountEverywhere();
        AskAboutAccount("Warning", format(QUtil::GetString(kTextNotSignedIn), "Google"), [] {
            QMessageBox::Show(QMessageType::Blank, "Notice", "Please wait");
            DeleteAccountLocal(false);
        });
    });
}

void AccountActions::DeleteAccountLocal(bool isDeleteCloudSuccess) {
    constexpr int kTextDeleted = 5630, kTextCloses = 5631, kTextForGood = 5632, kTextBackupLeft = 918200;
    constexpr float kSecondsToNotice = 2, kSecondsToQuit = 0.2f;
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return;
    // Must be worked out before SignOut below, after which isSignedIn no longer tells how the
    // player came here. Signed in with a refused request gives true and text 918200; not signed in
    // gives false and text 5632, whatever the argument.
    const bool isBackupLeft = GPGSManager::isSignedIn() && !isDeleteCloudSuccess;
    system->state.isDataLoadOK = false;  // nothing is saved from here on
    GPGSManager::SignOut();
    ProcessToDeletePlayerPrefs();
    const auto quit = [system] {
        QMessageBox::Hide();
        ProcessToDeletePlayerPrefs();  // features store some values by themselves
        system->ApplicationQuitWithoutSaveData(kSecondsToQuit);
    };
    // The wait of 2 seconds leaves "Please wait" on screen before the result replaces it.
    callAfter(system, kSecondsToNotice, [quit, isBackupLeft] {
        const std::string caption = format("{0}\n{1}\n\n{2}", QUtil::GetString(kTextDeleted),
                                           QUtil::GetString(isBackupLeft ? kTextBackupLeft : kTextForGood),
                                           QUtil::GetString(kTextCloses));
        QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", caption, quit);
        // Closing the box must end the game just as its button does, since the stored data is
        // already gone and saving is off.
        QMessageBox::instance()->CloseAction = quit;
    }).realTime();
}

void AccountActions::ProcessToDeletePlayerPrefs() {
    constexpr int kAbsent = -1;
    std::vector<std::pair<const char*, int>> kept;
    // Read before DeleteAll, or there would be nothing left to put back.
    for (const char* key : {"BMChangeDate0", "BMChangeDate1", "BMDataVersion"}) {
        kept.emplace_back(key, PlayerPrefs::GetInt(key, kAbsent));
    }
    PlayerPrefs::DeleteAll();
    settings().removeCopies();
    GrantedReceipts::ForgetJournal();
    for (const auto& [key, value] : kept) {
        // Keys that were absent stay absent. If BMDataVersion held 7 and BMChangeDate0 was
        // missing, the list holds 7 and -1, and only the 7 is written again. A stored -1 would
        // count as missing.
        if (value != kAbsent) PlayerPrefs::SetInt(key, value);
    }
}

}  // namespace QProject
