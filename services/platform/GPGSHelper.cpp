/*
 * Two separate flows run here. The frame loop waits for the logo to go, then makes one sign-in
 * attempt; a success leads on to a question to the server about the account's backup, with a first
 * upload if there is none. The restore offer runs as a routine that looks at the game's state
 * until it can either ask the player or leave a flag for after the tutorial. Both flows meet in
 * QSystem's cloud object, which is handed the server's reply and the two answers to the question.
 */
#include "services/platform/GPGSHelper.h"

#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/CloudSync.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "net/QClient.h"
#include "net/commands/Replies.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- Sign-in ----------------------------------------------------------------------------------------------

void GPGSHelper::frame() {
    constexpr float kSecondsAfterLogo = 1;
    if (delayInitFrameCounter == kDone || QSystem::instance()->state.isGameLogoShowing) return;
    if (delayInitFrameCounter == kNotScheduled) {
        // With the logo gone at 12.0 this stores 13.0, and the first frame later than that signs
        // in. Both marks are negative, so a time counted up from zero can't equal them.
        delayInitFrameCounter = TimeScaleManager::UnScaledTime() + kSecondsAfterLogo;
    } else if (TimeScaleManager::UnScaledTime() > delayInitFrameCounter) {
        // Set before Init, which may return at once without a network: the attempt isn't repeated
        // in later frames.
        delayInitFrameCounter = kDone;
        Init();
    }
}

void GPGSHelper::Init() {
    if (!QSystem::instance()->isNetworkAvailable()) return;
    ignoredLoginCounter = PlayerPrefs::GetInt(GPGSManager::KEY_IGNORE_AUTO_LOGIN);
    // One failure, stored as 1, already meets the limit of 1, and so does the 10 that SignOut
    // stores.
    if (ignoredLoginCounter >= maxIgnoreLoginToCancelAutoLogin) return;
    // The answer may come after this component is gone, so the callback holds a handle and checks
    // it.
    GPGSManager::SignIn([self = Handle<GPGSHelper>(this)](GPGSResult result) {
        if (self) self->SignedIn(result);
    });
}

void GPGSHelper::SignedIn(GPGSResult result) {
    if (result != GPGSResult::SUCCESS) {
        PlayerPrefs::SetInt(GPGSManager::KEY_IGNORE_AUTO_LOGIN, ++ignoredLoginCounter);
        return;
    }
    if (User().isSynchonized) return;
    QClient::DoAskUserDataVisible(User().ggid, [](int code, const LoadDataResponse& reply) {
        if (code != kServerAnswered) return;
        QSystem::instance()->cloud.HandleResponseAskUserData(code, reply);
        // Only on a plain "no record": after anything else there may be a backup that this would replace.
        if (reply.retCode != kServerRefuses || !reply.userData.empty()) return;
        QClient::SaveUserData([](int saved) {
            log::warning(saved == QClient::kSuccess ? "POST: [SUCCESS] Save UserData By Google."
                                                    : "POST: [FAILED] Save UserData By Google.");
        });
    });
}

// --- The offer to restore ---------------------------------------------------------------------------------

void GPGSHelper::CallPopupAskLoadData() {
    constexpr float kSeconds = 0.2f;
    start(AskLoadDataWaiting(kSeconds));
}

Routine GPGSHelper::AskLoadDataWaiting(float wait) {
    constexpr float kSecondsBetweenLooks = 0.5f;
    for (;; wait = kSecondsBetweenLooks) {
        co_await seconds(wait);
        QSystem& system = *QSystem::instance();
        switch (system.gameCurState()) {
            case GameState::GAME_STATE_CHECK_SAVEGAME:
                // This leaves only the switch, so the loop looks again half a second later; the
                // language choice must be over first.
                if (system.state.IsOnLanguageChooseState) break;
                co_return DetectVisibleDataAndAskLoad();
            case GameState::GAME_STATE_LOADING_MAP:
            case GameState::GAME_STATE_LOADING_SENCE:
            case GameState::GAME_STATE_ACTION_PHRASE:
                system.features.askLoadDataWhenDoneTutorial = true;
                co_return;
            default:
                break;
        }
    }
}

void GPGSHelper::DetectVisibleDataAndAskLoad() {
    QSystem& system = *QSystem::instance();
    // The routine has just checked this, but the method is public and may be called in another
    // state; the offer is then put off.
    if (system.gameCurState() != GameState::GAME_STATE_CHECK_SAVEGAME) {
        system.features.askLoadDataWhenDoneTutorial = true;
        return;
    }
    const auto restore = [&system] {
        QMessageBox::Hide();
        system.features.isConfirmedLoadData = true;
        system.cloud.QuickEnterGameByLoadDataFromCloud(false);
    };
    const auto decline = [] {
        PlayerPrefs::SetInt(KEY_IGNORE_ASK_SYNC_DATA, 1);
        QMessageBox::Hide();
    };
    system.cloud.DetectDataOnCloudAndAskUser(restore, decline);
}

DESCRIBE(GPGSHelper, Component) {}

}  // namespace QProject
