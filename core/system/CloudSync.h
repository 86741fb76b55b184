#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace QProject {

enum class CheckSaveLoadResult : std::int32_t;
struct LoadDataResponse;

namespace theme {

/// Cloud saves, and the questions about them.
class CloudSync : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// What the server keeps, for the screen where the player chooses; see features.crtPowerOnCloud.
    void HandleResponseAskUserData(int code, const LoadDataResponse& reply);
    /// Signs in if need be and opens that screen.
    void QuickRemindUserSyncData(const std::function<void()>& callback = {});
    // Questions, before the download and the upload below.
    void DetectDataOnCloudAndAskUser(const std::function<void()>& yes, const std::function<void()>& no);
    void AskUserToSaveDataToCloud(const std::function<void()>& yes, const std::function<void()>& no);
    /// The outcome waits for the world map, or is shown at once. The callback gets the code of QClient.
    void QuickSaveGameOnCloud(bool onWorldMap, const std::function<void(int code)>& callback);
    /// Replaces the player's data. Out of a running game (`callFromIG`) the game closes afterwards.
    void QuickEnterGameByLoadDataFromCloud(bool callFromIG, const std::function<void()>& callback = {});
    void AskSyncDataAtTutorial();                              ///< when a copy was found at the sign-in
    void OnCheckSaveGameComplete(CheckSaveLoadResult result);  ///< of the older prompts; enters the game
    void SignInGoogle();
    void LoginFBSuccessCB();

private:
    Routine AskSyncDataBeginTutorial(float waitTime);
    void EnterGameAfterDownload();
};

}  // namespace theme
}  // namespace QProject
