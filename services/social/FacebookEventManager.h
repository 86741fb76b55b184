#pragma once

#include <functional>
#include <optional>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/base/Json.h"

namespace engine {
class Texture;
}

namespace QProject {

class FacebookManager;

/// Names of the events for the social network.
struct FBEvent {
    static constexpr std::string_view START_EVENT = "Start game";
    static constexpr std::string_view STOP_EVENT = "Stop game";
    // Reserved for purchases.
    static constexpr std::string_view FIRST_PAYMENT_EVENT = "First payment";
    static constexpr std::string_view SECOND_PAYMENT = "Second payment";
    static constexpr std::string_view THIRD_PAYMENT = "Third payment";
    static constexpr std::string_view PAYMENT_EVENT = "Payment";
    static constexpr std::string_view PAYMENT_RAW_DATA = "Payment raw";
};

/// The game's way to the social network: its events and purchases, the login, and the player's profile.
class FacebookEventManager : public empty::OfFacebookEventManager {
public:
    /// What is known of the network and the player there.
    struct State {
        bool isFBLogin = false;             ///< the network has started, whether anybody is logged in or not
        bool isUsedLogAsDebugging = false;  ///< events are marked as those of a tester
        bool USE_PERMISSION_FACEBOOK = false;  ///< publishing needs the player's permission
        bool isGrantedFacebookPublishActions = false;
        std::string myFBAvatarUrl, myDisplayName;
        bool IsReqLoadMyInfo = true, IsReqLoadMyAvatarUrl = true;  ///< still to be asked for
        bool IsCompletedGetUserAvatar = false, IsCompletedLoadMyDisplayName = false;
    };
    static State& state();
    static FacebookManager& facebookManager();

    // --- Statistics ---------------------------------------------------------------------------------------

    static void Init();
    static void LogEvent(std::string_view name, std::optional<float> valueToSum = {},
                         const Json& parameters = {});
    /// What ads earn is added up, across runs, until it is worth a report.
    static void LogPurchase(std::string_view price, const std::string& currency, const std::string& productId,
                            bool isAdRevenue);
    static constexpr float ADREV_MAXVALUE_ACCEPT = 0.2f;
    static constexpr std::string_view KEY_ADREV_SUM_VALUE = "_adrevsumvalue";

    // --- Login and permissions ----------------------------------------------------------------------------

    static void CallQuickLogin();  ///< silent when it fails or is cancelled
    static bool isPublishPermissionGranted() { return state().isGrantedFacebookPublishActions; }
    static void UpdatePublishPermission(bool isGranted) {
        state().isGrantedFacebookPublishActions = isGranted;
    }
    static void checkPublishPermissionGranted();  ///< by what the player has granted at the login
    /// The network's answers no longer say so.
    static bool isDeclinedPublishActionsPermission(std::string_view /*answer*/) { return false; }
    static void DoPublishAction(const std::function<void()>& action);  ///< asks for permission if need be
    static void OnLoginFacebookFail();
    static void OnPermissionFail();

    // --- The profile. A read that fails calls nobody back -------------------------------------------------

    using Pictured = std::function<void(Handle<Texture> picture, const std::string& id)>;
    static void UpdateLoadMyInfos();  ///< name and picture, once each
    static void LoadMyAvatarUrl();
    static bool isCompleteGetUserInfos() {
        return state().IsCompletedGetUserAvatar && state().IsCompletedLoadMyDisplayName;
    }
    static void LoadPictureUrlAPI(const std::string& path,
                                  std::function<void(const std::string& url)> callback);
    static void LoadPictureAPI(const std::string& path, const std::string& id, Pictured callback);
    static void LoadPictureWithUrl(const std::string& url, const std::string& id, Pictured callback);

    // --- Sharing and inviting. All of it goes through a gate that is shut ---------------------------------

    static void FeedScoreAchievement(int totalScore);
    static void FeedAchievement(int achievementId, const std::string& description);
    static void FeedBattleEndlessResults(int wave, int killed);
    static void OpenFanpage();
    static void OpenAppRequest();
    static void AddFriendRefactor();
    static void DoActionFeedAchievement(bool isBoss, const std::string& description);
};

}  // namespace QProject
