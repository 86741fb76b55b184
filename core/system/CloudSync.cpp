/*
 * Moves the player's whole record between the device and the server, and asks the player before it
 * does. HandleResponseAskUserData turns the server's reply into a summary in `features`, where -1
 * stands for unknown, and the question before a download is worded by it. The requests answer
 * through callbacks, which show the outcome in a message box and pass control on when the player
 * presses OK. A download replaces the data in memory, so it is stored at once, and then the game
 * either restarts or enters the map. In the tutorial the map is held and the controls are hidden
 * while the question is open, and each way out has to undo that.
 */
#include "core/system/CloudSync.h"

#include <utility>

#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "core/system/OlderCloudPrompts.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/DataPack.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "net/QClient.h"
#include "net/commands/ServerCommands.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/GPGSHelper.h"
#include "services/platform/GPGSManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

// The player's progress can be kept on the server too. Nothing is ever merged: the player says which copy
// replaces the other.

namespace QProject {

namespace {

/// Texts of the message boxes, by their number in the text table.
enum CloudSyncTexts {
    kDownloaded = 5210,
    kAskToDownload = 5213,
    kSignInFailed = 5222,
    kUploadNeedsSignIn = 5227,
    kDownloadNeedsSignIn = 5228,
    kDownloadFailed = 5229,
    kOtherSignInFailed = 5245,  // on the other kind of phone
    kUploadFailed = 5497,
    kUploaded = 5863,
    kAskToUpload = 101920,
    kAskToDownloadThis = 101922,  // with the summary of what the server keeps
};

void Tell(std::string caption, std::function<void()> ok = {}, bool showCloseBtn = true) {
    QMessageBox::Content content;
    content.type = QMessageType::OKBtnOnly;
    content.title = QUtil::GetString(kTextNotice);
    content.caption = std::move(caption);
    // The box is hidden before `ok` runs. The other way round, a box opened by `ok` would be
    // hidden again at once.
    content.yes = [ok = std::move(ok)] {
        QMessageBox::Hide();
        if (ok) ok();
    };
    content.showCloseBtn = showCloseBtn;
    QMessageBox::Show(std::move(content));
}

// Computes the power from the backup alone, without touching the running player's data. Only the
// levels of the cards are filled in; ids that are no numbers all fall on 0, and missing power data
// is replaced by default values.
double PowerOf(const DataPack& pack) {
    OrderedMap<int, CardInfo> cards;
    for (const auto& [id, card] : pack["DicActiveCard"].members()) {
        CardInfo info;
        info.Level = toInt(card["Level"].asNumber());
        cards.set(parseOr(id, 0), info);
    }
    const auto power = fromJsonText<PowerCalculateData>(pack["powerCalculateData"].write());
    return GunSystem::Instance()->GetFirePowerUISync(power.value_or(PowerCalculateData()), cards);
}

}  // namespace

// --- What the server keeps --------------------------------------------------------------------------------

void theme::CloudSync::HandleResponseAskUserData(int code, const LoadDataResponse& reply) {
    // Reset first, so that each early return below leaves the summary unknown and never shows
    // figures from an earlier reply.
    features.crtPowerOnCloud = -1;
    features.crtGoldOnCloud = features.crtCashOnCloud = -1;
    if (code != kServerAnswered) return;
    // Two separate answers: `code` tells whether the server was reached, `retCode` whether it has
    // something to give.
    if (reply.retCode != kServerAgrees) {
        log::warning("POST: Response success; Result: No data on cloud");
        return;
    }
    const std::string text = decodeText(reply.userData);
    const DataPack pack = DataPack::tryParse(text);
    // Covers text that can't be parsed as well as valid JSON of another kind, such as a list.
    if (!pack.isObject()) {
        log::error("POST: Failed to DeserializeObject: it is no JSON object");
        log::error("POST: Data:" + text);
        return;
    }
    // Whoever waits for the summary gets it also when a part of the record is damaged.
    guarded("the power in the backup", [&] { features.crtPowerOnCloud = PowerOf(pack); });
    // Outside the guard, so gold and cash are filled even when the power fails. The power then
    // stays -1, and DetectDataOnCloudAndAskUser asks its plain question.
    features.crtGoldOnCloud = pack["PayMoney"].asInteger();
    features.crtCashOnCloud = pack["GameMoney"].asInteger();
}

void theme::CloudSync::QuickRemindUserSyncData(const std::function<void()>& callback) {
    // The summary is stored before the view opens, so that the view finds the new figures.
    const auto show = [this, callback](int code, const LoadDataResponse& reply) {
        HandleResponseAskUserData(code, reply);
        GUIManager::ShowView("Popup_SyncDataView");
        if (callback) callback();
    };
    if (GPGSManager::isSignedIn()) {
        // Without an answer `show` isn't called, so the summary from before stays as it was.
        QClient::DoAskUserDataVisible(userData.ggid, [show](int code, const LoadDataResponse& reply) {
            code == kServerAnswered ? show(code, reply) : Tell("Could not reach the server.");
        });
        return;
    }
    GPGSManager::SignIn([this, show, callback](GPGSResult result) {
        if (result == GPGSResult::SUCCESS) return QClient::DoAskUserDataVisible(userData.ggid, show);
        // The failure is told only on the map, but the callback runs in any scene, so a caller
        // that waits for it can go on.
        if (state.curSceneID == SceneID::Map) {
            Tell(QUtil::GetString(Device::platform() == "Android" ? kSignInFailed : kOtherSignInFailed));
        }
        if (callback) callback();
    });
}

// --- Questions --------------------------------------------------------------------------------------------

void theme::CloudSync::DetectDataOnCloudAndAskUser(const std::function<void()>& yes,
                                                   const std::function<void()>& no) {
    state.isClickPlay = true;
    // The power decides alone: with -1 the question can't refer to a summary.
    const bool isKnown = features.crtPowerOnCloud != -1;
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextNotice),
                      QUtil::GetString(isKnown ? kAskToDownloadThis : kAskToDownload), yes, no);
}

void theme::CloudSync::AskUserToSaveDataToCloud(const std::function<void()>& yes,
                                                const std::function<void()>& no) {
    state.isClickPlay = true;
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextNotice), QUtil::GetString(kAskToUpload),
                      yes, no);
}

// --- Upload and download ----------------------------------------------------------------------------------

void theme::CloudSync::QuickSaveGameOnCloud(bool onWorldMap, const std::function<void(int code)>& callback) {
    using Name = PopupController::POPUP_NAME;
    QClient::SaveUserData([onWorldMap, callback](int code) {
        Name name = Name::UPLOADSUCCESS;
        int text = kUploaded;
        if (code != QClient::kSuccess) {
            name = Name::UPLOADFAIL;  // also without a sign-in, for the queue drops a LOGINFAIL
            // Being signed out is told apart from other failures, because the player can do
            // something about it.
            text = GPGSManager::isSignedIn() ? kUploadFailed : kUploadNeedsSignIn;
        }
        const auto popups = PopupController::Instance();
        if (!popups) return;
        const auto open = [callback, code, text] {
            // The callback waits for the player's OK and so comes later than the end of the
            // upload.
            const auto ok = [callback, code] {
                if (callback) callback(code);
            };
            Tell(QUtil::GetString(text), ok, code != QClient::kSuccess);
        };
        // The queue waits for all popups to close, and this one waits for the message.
        if (!onWorldMap && GUIManager::IsCurrentView("Popup_SyncDataView")) return open();
        popups->Push(
            open, name, PopupController::POPUP_TYPE::MESSAGEBOX,
            onWorldMap ? PopupController::DISPLAY_TYPE::WORLDMAP : PopupController::DISPLAY_TYPE::ANYWHERE);
    });
}

void theme::CloudSync::QuickEnterGameByLoadDataFromCloud(bool callFromIG,
                                                         const std::function<void()>& callback) {
    // Only downloads at the start of the game are timed; one out of a running game leaves both
    // events out.
    if (!callFromIG) TrackingManager::LogFBGameTimeBeginDownloadGameData();
    QClient::LoadUserData([this, callFromIG, callback](int code) {
        if (!callFromIG) TrackingManager::LogFBGameTimeEndDownloadGameData(code);
        if (code != QClient::kSuccess) {
            // Reads the mark and clears it in one step. Only a download begun by the tutorial's
            // question holds the map, so only then is the hold released.
            if (std::exchange(QTutorialManager::callLoadGameFromTutorial(), false)) {
                ControlMapHelper::SetWaitForPopupLoadData(false);  // the game goes on as it is
            }
            Tell(QUtil::GetString(GPGSManager::isSignedIn() ? kDownloadFailed : kDownloadNeedsSignIn),
                 callback);
            return;
        }
        system.StoreGame();  // also in the tutorial, or the next run would not know that it goes on from a
                             // backup
        if (callFromIG) {
            // Cleared on success too, or a later failed download would be taken for one from the
            // tutorial.
            QTutorialManager::callLoadGameFromTutorial() = false;
            const auto close = [this, callback] {
                constexpr float kSeconds = 0.1f;
                // The callback has to come before the restart, which ends the running game a tenth
                // of a second later.
                if (callback) callback();
                system.RestartGame(kSeconds);
            };
            // No close button here: the running game still works with what it set up from the old
            // data, and OK leads to the restart.
            Tell(QUtil::GetString(kDownloaded), close, false);
        } else {
            // The entry is handed over as a callback, so the map isn't loaded before the policy
            // step is through.
            system.ShowGDPRPolicy([this] { EnterGameAfterDownload(); });
        }
        // The speeds belong to the player.
        QSystem::Events().HandleEvent(TimeScaleEvent(TimeScaleManager::EventAction::Init,
                                                     TimeScaleManager::TimeScaleType::HomeScene, ""));
    });
}

void theme::CloudSync::EnterGameAfterDownload() {
    OlderCloudPrompts::isAskedLoadData = true;
    OlderCloudPrompts::HideButtons();
    // Set before the switch of state. OnCheckSaveGameComplete calls EnterGameTrigger itself
    // instead.
    state._callEnterGameTrigger = true;
    system.SwitchState(GameState::GAME_STATE_LOADING_MAP);
    features.isLoadCloudBefore = true;
}

// --- In the tutorial --------------------------------------------------------------------------------------

void theme::CloudSync::AskSyncDataAtTutorial() {
    constexpr float kSeconds = 0.5f;
    system.start(AskSyncDataBeginTutorial(kSeconds));
}

Routine theme::CloudSync::AskSyncDataBeginTutorial(float waitTime) {
    co_await seconds(waitTime);
    // Looked at after the wait, so a change within that half second still counts. Clearing it
    // makes the question come once.
    if (!features.askLoadDataWhenDoneTutorial) co_return;
    features.askLoadDataWhenDoneTutorial = false;
    // The hold and the hidden controls belong together. `goOn` undoes both; `load` brings back the
    // controls and leaves the hold to QuickEnterGameByLoadDataFromCloud, which releases it if the
    // download fails.
    ControlMapHelper::SetWaitForPopupLoadData(true);
    GuiManager::HideMainControls();
    const auto load = [this] {
        QMessageBox::Hide();
        // Must be set before the download begins, because its callback reads the mark to know
        // where it came from.
        QTutorialManager::callLoadGameFromTutorial() = true;
        QuickEnterGameByLoadDataFromCloud(true);
        GuiManager::ShowBattleControllers();
    };
    const auto goOn = [] {
        // The refusal is written to the store, so it outlasts this run. Closing the box counts as
        // a refusal too.
        PlayerPrefs::SetInt(GPGSHelper::KEY_IGNORE_ASK_SYNC_DATA, 1);
        ControlMapHelper::SetWaitForPopupLoadData(false);
        QMessageBox::Hide();
        GuiManager::ShowBattleControllers();
    };
    DetectDataOnCloudAndAskUser(load, goOn);
    // Can only be set once the box is there, hence after the question has been shown.
    if (const auto box = QMessageBox::instance()) box->CloseAction = goOn;  // the controls must come back
}

// --- Sign-in ----------------------------------------------------------------------------------------------

void theme::CloudSync::SignInGoogle() {
    QMessageBox::Show(QMessageType::Blank, QUtil::GetString(kTextNotice), "Please wait");
    // Any result but SUCCESS gets the failure text, which takes the place of the waiting message.
    GPGSManager::SignIn([](GPGSResult result) {
        Tell(result == GPGSResult::SUCCESS ? "Login Google Play Game successful."
                                           : QUtil::GetString(kSignInFailed));
    });
}

void theme::CloudSync::LoginFBSuccessCB() {
    AppsflyerEventTracking::TrackEventLoginFB();
}

void theme::CloudSync::OnCheckSaveGameComplete(CheckSaveLoadResult result) {
    // Shared by both ways below: the game is entered whatever the result, and a cancelled prompt
    // only puts a message before it.
    const auto enter = [this] {
        if (system.goLangChoose) destroy(system.goLangChoose);
        state.isClickPlay = true;
        system.SwitchState(GameState::GAME_STATE_LOADING_MAP);
        system.EnterGameTrigger();
    };
    if (result != CheckSaveLoadResult::CANCEL) return enter();
    const char* text = features.isConfirmedLoadData ? "Load data was canceled." : "Save data was canceled.";
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), text, [enter] {
        // This box is shown without Tell, so it has to hide itself before the game is entered.
        QMessageBox::Hide();
        enter();
    });
}

}  // namespace QProject
