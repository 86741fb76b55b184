/*
 * Saves the player's progress to the server or loads it from there, after showing both sides next
 * to each other. ShowMe sets the direction, SetData fills in the comparison, and the button leads
 * through the network check and sign-in to Send. Failures and finished saves end in Finish, while
 * a finished load goes through Loaded, which hands over to the main menu or restarts the game.
 * Callbacks hold a handle to the screen, since it may be gone when an answer comes.
 */
#include "meta/settings/GuiSyncDataEvent_Obsolete.h"

#include <array>
#include <utility>

#include "core/system/CloudSync.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "data/DataPack.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/settings/AccountActions.h"
#include "net/QClient.h"
#include "services/platform/GPGSHelper.h"
#include "services/platform/GPGSManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// Call it before SetData, which picks its colours by `type`. Until a record has been set, only the
// waiting label shows.
void GuiSyncDataEvent_Obsolete::ShowMe(Handle<GuiController> shownBy, SaveLoadType saveOrLoad,
                                       bool isFromMainMenu) {
    controller = shownBy;
    type = saveOrLoad;
    isMainMenuCalled = isFromMainMenu;
    labelSaveLoad->setText(type == SaveLoadType::SaveData ? "Save" : "Load");
    ShowData(isInitialData);
}

void GuiSyncDataEvent_Obsolete::ShowData(bool isThere) {
    isInitialData = isThere;
    btnGroup->setActive(isThere);
    dataLines->setActive(isThere);
    labelWaiting->setActive(!isThere);
}

void GuiSyncDataEvent_Obsolete::SetData(const std::string& record) {
    constexpr Color kMore{0, 1, 0, 1}, kLess{1, 0, 0, 1};
    const DataPack pack = DataPack::tryParse(record);
    const std::array<std::int64_t, 3> here{User().levelQuestMission, User().gameMoney, User().payMoney};
    const std::array names{"LevelQuestMission", "GameMoney", "PayMoney"};
    const bool keepsCloud = type == SaveLoadType::LoadData;
    // Both label lists need at least three entries, in the order of `names`.
    for (int i = 0; i < std::ssize(here); ++i) {
        // Without a readable record the server's side shows 0, and the numbers stay white because
        // there is nothing to compare.
        const std::int64_t there = pack.isObject() ? pack[names[i]].asInteger() : 0;
        dataLocal[i]->setText(std::to_string(here[i]));
        dataCloud[i]->setText(std::to_string(there));
        dataLocal[i]->color = dataCloud[i]->color = Color::white();
        // Only the side that will be kept is coloured: green if it is the larger, red if the
        // smaller. With 300 here and 500 there, loading paints the cloud's 500 green, and saving
        // paints the local 300 red, as it would replace the 500.
        if (!pack.isObject() || there == here[i]) continue;
        (keepsCloud ? dataCloud : dataLocal)[i]->color = (there > here[i]) == keepsCloud ? kMore : kLess;
    }
    ShowData(true);
}

void GuiSyncDataEvent_Obsolete::HideMe() {
    isMainMenuCalled = isInitialData = false;
    type = SaveLoadType::SaveData;
    GuiManager::Hide(controller);
}

bool GuiSyncDataEvent_Obsolete::ReportsToMainMenu() const {
    // A load started from the tutorial is not reported, even if the main menu opened the screen.
    return isMainMenuCalled && !QTutorialManager::callLoadGameFromTutorial();
}

void GuiSyncDataEvent_Obsolete::Finish(const std::string& message, CheckSaveLoadResult result) {
    AccountActions::Tell(message, [screen = Handle<GuiSyncDataEvent_Obsolete>(this), result] {
        // Has to come before HideMe, which clears isMainMenuCalled and would silence the report.
        if (screen && screen->ReportsToMainMenu()) QSystem::instance()->cloud.OnCheckSaveGameComplete(result);
        if (screen) screen->HideMe();
    });
}

void GuiSyncDataEvent_Obsolete::OnButtonSaveLoadClick() {
    constexpr int kTextNoNetwork = 5230, kTextSignInFailed = 5222;
    if (!QSystem::instance()->isNetworkAvailable())
        return Finish(QUtil::GetString(kTextNoNetwork), CheckSaveLoadResult::FAILED);
    if (GPGSManager::isSignedIn()) return Send();
    QMessageBox::Show(QMessageType::Blank, QUtil::GetString(kTextNotice), "Please wait");
    GPGSManager::SignIn([screen = Handle<GuiSyncDataEvent_Obsolete>(this)](GPGSResult result) {
        // The waiting message is closed even without the screen, or it would stay up with nobody
        // to remove it.
        if (!screen) return QMessageBox::Hide();
        if (result == GPGSResult::SUCCESS) return screen->Send();
        screen->Finish(QUtil::GetString(kTextSignInFailed), CheckSaveLoadResult::FAILED);
    });
}

void GuiSyncDataEvent_Obsolete::Send() {
    const bool saves = type == SaveLoadType::SaveData;
    // `saves` is captured so that the answer is judged by the request that was sent; HideMe resets
    // `type` and could do so in the meantime.
    const auto answered = [screen = Handle<GuiSyncDataEvent_Obsolete>(this), saves](int code) {
        if (!screen) return QMessageBox::Hide();
        if (code != QClient::kSuccess)
            return screen->Finish(saves ? "Failed to save game." : "Failed to load game.",
                                  CheckSaveLoadResult::FAILED);
        saves ? screen->Finish("Game successfully saved.", CheckSaveLoadResult::SUCCESS) : screen->Loaded();
    };
    saves ? QClient::SaveUserData(answered) : QClient::LoadUserData(answered);
}

void GuiSyncDataEvent_Obsolete::Loaded() {
    constexpr int kTextRestored = 5210;
    constexpr float kSecondsToRestart = 0.1f;
    const Handle<QSystem> system = QSystem::instance();
    // Reads and clears the flag in one step. From here on ReportsToMainMenu depends on
    // isMainMenuCalled alone.
    if (std::exchange(QTutorialManager::callLoadGameFromTutorial(), false))
        QTutorialManager::CompleteTutorialToRestartGame();
    // The loaded progress must be on the device before the restart below, which would otherwise
    // begin from the older save.
    system->SaveGameLocal();
    if (ReportsToMainMenu()) {
        QMessageBox::Hide();
        return system->cloud.OnCheckSaveGameComplete(CheckSaveLoadResult::SUCCESS);
    }
    HideMe();
    // Captures the system and not the screen, which is already hidden by now. The restart waits
    // for the player to press the button.
    AccountActions::Tell(QUtil::GetString(kTextRestored),
                         [system] { system->RestartGame(kSecondsToRestart); });
}

void GuiSyncDataEvent_Obsolete::OnButtonCancelClick() {
    // Asks isMainMenuCalled directly, so a cancel is reported even during the tutorial, unlike the
    // results that pass through Finish.
    if (isMainMenuCalled) QSystem::instance()->cloud.OnCheckSaveGameComplete(CheckSaveLoadResult::CANCEL);
    if (QTutorialManager::callLoadGameFromTutorial()) {
        // The tutorial waits for this choice; cancelling ends the wait and completes it. The key
        // is stored in the preferences, so it outlasts this run.
        ControlMapHelper::SetWaitForPopupLoadData(false);
        QTutorialManager::CompleteTutorial(true);
        PlayerPrefs::SetInt(GPGSHelper::KEY_IGNORE_ASK_SYNC_DATA, 1);
    }
    HideMe();
}

DESCRIBE(GuiSyncDataEvent_Obsolete, Component) {
    FIELDS(btnGroup, dataLines, labelWaiting, labelSaveLoad, dataLocal, dataCloud);
    OPERATIONS(OnButtonSaveLoadClick, OnButtonCancelClick);
}

}  // namespace QProject
