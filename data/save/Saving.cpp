/*
 * Decides when the game may be written to the local store, and writes it. SaveGameLocal and
 * SaveOptions ask IsProgressSaved before they call StoreGame, which checks nothing itself: it
 * walks the table of SavedValues(), adds the daily quests and the test data and ends with
 * PlayerPrefs::Save. SaveGame goes through SaveGameLocal and then sends the data to the server.
 * The savers for steps of the tutorial bypass that check: they set a field of userData and its key
 * together, so both agree even while the rest isn't saved.
 */
#include <algorithm>
#include <iterator>

#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/QClient.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/GPGSManager.h"
#include "services/platform/NotificationManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Who leaves in the tutorial begins it anew, so nothing of it is kept.
bool IsInTutorial(const QSystem& system) {
    // A running controller settles it alone. Otherwise the step decides, and only with
    // isShowFirstPlay: if the tutorial ended at step 10, step 9 would be inside and step 10
    // outside.
    if (QV2TutorialController::IsRunning()) return true;
    return system.isShowFirstPlay &&
           system.userData.tutorialStep < ConfigManager::instance().configTutorial()->GetEndTuto();
}

/// "1:0:" before the quests.
std::string Flags(bool first, bool second = false) {
    // Flags(true) gives "1:0:" and Flags(true, true) gives "1:1:". The last colon parts the flags
    // from the quests that the callers append.
    return std::string(first ? "1:" : "0:") + (second ? "1:" : "0:");
}

}  // namespace

// --- The whole game ---------------------------------------------------------------------------------------

bool IsProgressSaved(const QSystem& system) {
    // The first battles belong to the tutorial. Without one there is nothing to begin anew.
    constexpr int kFirstKeptBattle = 2;
    // With a highest battle of 0 or 1 the player is still at the beginning, with 2 no longer.
    const bool isBeginning =
        system.isShowFirstPlay && system.userData.battleCompleted.Max() < kFirstKeptBattle;
    // Before the data is loaded, the fields don't hold the stored game, and writing them would
    // replace it.
    return !IsInTutorial(system) && !isBeginning && system.state.isDataLoadOK;
}

void QSystem::SaveGameLocal() {
    if (IsProgressSaved(*this)) StoreGame();
}

void SaveOptions(QSystem& system) {
    if (IsProgressSaved(system)) return system.StoreGame();
    // IsProgressSaved is false for several reasons. The tutorial and the first battles still let
    // the options through, but data that wasn't loaded must not overwrite them.
    if (!system.state.isDataLoadOK) return;
    constexpr std::string_view kOptions[] = {"isEnableSoundBG", "isEnableSoundEffect", "sensitivity",
                                             "showDamageType",  "isUseNotification",   "isControlRightHand",
                                             "isRedBlood",      "isFastAnim"};
    for (const SavedValue& value : SavedValues()) {
        // The table's own writers keep an option in the same form as StoreGame does. A key listed
        // above but absent from the table is passed over silently.
        if (std::ranges::find(kOptions, value.key) != std::end(kOptions)) value.write(value.key, system);
    }
    PlayerPrefs::Save();
}

void QSystem::StoreGame() {
    for (const SavedValue& value : SavedValues()) {
        if (value.write) value.write(value.key, *this);
    }
    SaveDailyQuestLocal();
    ABTestManager::SaveData();
    // Comes last, so that it also covers the quests and the test data set just before.
    PlayerPrefs::Save();
}

void QSystem::SaveGame() {
    const bool isStarted = gameCurState() > GameState::GAME_STATE_SPLASH;
    // This return leaves isGameResourceChanged set, so a change made in the tutorial is still
    // waiting when SaveGame is called after it.
    if (!isStarted || !state.isGameResourceChanged || IsInTutorial(*this)) return;
    SaveGameLocal();
    if (userData.isSynchonized && state.isDataLoadOK && GPGSManager::isSignedIn()) {
        QClient::SaveUserData([](int code) {
            if (code == QClient::kSuccess) log::info("[SUCCESS] Save UserData By Google.");
            if (code == QClient::kFailed) log::warning("[FAILED] Save UserData By Google.");
        });
    }
    state.isGameResourceChanged = false;
}

// --- Parts of it ------------------------------------------------------------------------------------------

void QSystem::SaveDailyQuestLocal() {
    const std::string quests = GetDataAsString(userData.dailyQuestDataMain);
    PlayerPrefs::SetString("dailyQuestData", Flags(userData.dailyQuestClaimedBigRewardMain) + quests);
    // Both keys carry the same quests and differ in the first flag, which tells whether that key's
    // own big reward was claimed.
    PlayerPrefs::SetString("dailyQuestData_X2", Flags(userData.dailyQuestClaimedBigRewardX2Main) + quests);
    // Without event quests the text already stored stays as it is, while the reset time below is
    // written either way.
    if (!userData.EST_dailyQuestData.empty()) {
        PlayerPrefs::SetString("EST_dailyQuestData", Flags(userData.EST_dailyQuestClaimedBigReward,
                                                           userData.EST_dailyQuestClaimedBigRewardX2) +
                                                         GetDataAsString(userData.EST_dailyQuestData));
    }
    PlayerPrefs::SetLong("EST_dailyQuestResetTime", userData.EST_dailyQuestResetTime);
}

void QSystem::SaveDicMissionPos() {
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();
    PlayerPrefs::SetString(isEvent ? "EST_dicMissionPos" : "dicMissionPos",
                           GetDataAsString(userData.DicMissionPos()));
}

// --- Steps of the tutorial --------------------------------------------------------------------------------

void QSystem::SaveTutorialCheckPoint(int checkPoint) {
    userData.tutorialCheckPoint = checkPoint;
    PlayerPrefs::SetInt("_tutorialCheckPoint", checkPoint);
}

void QSystem::SaveUserPlayedMission_3(bool isPlayed) {
    userData.playedMission_3 = isPlayed;
    PlayerPrefs::SetInt("_userPlayedMission_3", isPlayed);
}

void QSystem::SaveHasShowedTutorialRage(bool hasShowed) {
    userData.hasShowedTutorialRage = hasShowed;
    PlayerPrefs::SetInt("_hasShowedTutorialRage", hasShowed);
    // Goes out on each call, whatever hasShowed is.
    TrackingManager::EndTutorial(state.curBattleIDSelect, "", -1);
}

void QSystem::SaveHasShowedSneakPeekVenom(bool hasShowed) {
    userData.hasShowedSneakPeekVenom = hasShowed;
    PlayerPrefs::SetInt("_hasShowedSneakPeekVenom", hasShowed);
}

void QSystem::CheckAskPermissionNotificationV2() {
    constexpr int kDaysBetween = 7;
    const Date now = clock().now();
    // Despite its name, lastTimeAskNotification holds the moment until which the player isn't
    // asked again. Asked on the 1st at noon, it is the 8th at noon, and the popup can come only
    // after that.
    if (NotificationManager::UserAllowedPermission() || now.ticks() <= userData.lastTimeAskNotification)
        return;
    // MendTimesAhead allows this key seven days ahead. If kDaysBetween grows, that limit in
    // kDeviceTimes must grow with it, or the longer wait is cut short.
    userData.lastTimeAskNotification = now.ticks() + kDaysBetween * Span::kPerDay;
    PlayerPrefs::SetLong("lastTimeAskNotification", userData.lastTimeAskNotification);
    GUIManager::ShowView("Popup_AllowNotificationView");
}

}  // namespace QProject
