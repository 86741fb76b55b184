#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/services/Friends.h"

namespace engine {
class Texture;
}

namespace QProject {

/// The calls to the social network; see FacebookEventManager, which the game talks to.
class FacebookManager {
public:
    using Replied = Friends::Replied;

    // --- Start, login and statistics ----------------------------------------------------------------------

    void CallFBInit(std::function<void()> done);
    bool IsInit() const { return isInit; }
    static bool IsLoggedIn();
    static const std::string& GetFacebookAppID();

    static constexpr const char* kPublishPermission = "publish_to_groups";
    static void CallFBLogin(Replied callback);
    static void RequestPublishActionsPermission(Replied callback);
    static void CallFBLogout();

    // Dropped before the start is complete.
    void LogEvent(const std::string& name, const Json& valueToSum, const Json& parameters) const;
    void LogPurchase(float amount, const std::string& currency, const Json& parameters) const;

    // --- Sharing ------------------------------------------------------------------------------------------

    /// A link under one of the game's titles. The network shows the game's own caption, not the description.
    static void CallFBFeed(std::string_view description, const std::string& page, Replied callback);
    static void CallFBFeedAchievement(bool isBoss, std::string_view description, Replied callback);
    static void CallFBShareImage(const Texture& picture, const std::string& caption, Replied callback);
    /// Shares the whole screen as it is drawn next, and tells `callbackTakeScreenshot`. Fails without a
    /// window.
    Routine TakeScreenshot(std::string message);
    static void PostPage(const std::string& message, const std::string& link, Replied callback);

    Replied callbackTakeScreenshot;

    // --- The game's page ----------------------------------------------------------------------------------

    static void isLikedPage(const std::string& pageId, std::function<void(bool)> callback);
    static void OpenFanPage(const std::string& pageId);  ///< in the network's own application, if it is there
    static bool checkPackageAppIsPresent(std::string_view package);

    // --- Invitations --------------------------------------------------------------------------------------

    void OpenAppRequest() const;
    static void appRequestCallback(const Friends::Reply& result);
    /// To ids separated by commas. Throws ArgumentError without any.
    static void CallAppRequestAsDirectRequest(const std::string& title, const std::string& message,
                                              std::string_view recipients, Replied callback);
    void CallAppRequestAsDirectRequest(Replied callback) const {
        CallAppRequestAsDirectRequest(DirectRequestTitle, DirectRequestMessage, DirectRequestTo,
                                      std::move(callback));
    }
    int GetNumInviteFriend() const { return numInvite; }
    static void GetFriendList() {}  ///< the network no longer tells it

    // Of the friends that are ticked in the list: their ids, their cells' names, the ids in their pictures.
    List<std::string> listToInvite, listNameToInvite, listToInviteByUniqueId;
    std::string FriendSelectorData = "{}";
    std::string DirectRequestTitle, DirectRequestMessage = "Herp", DirectRequestTo;
    int numInvite = 0;

    /// A box with the title "notice".
    static void Tell(const std::string& text);

private:
    void OnInitComplete();

    bool isInit = false;
    std::function<void()> fBInitCompleteCallback;
};

}  // namespace QProject
