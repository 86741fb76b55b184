#pragma once

#include "engine/object/Component.h"
#include "net/functions/QRequest.h"

namespace QProject {

enum class HttpType { https, http };

/// Groups of functions; their names end the address.
enum class WebServices { users, inbox, giftcodes, webservices, mailgroup };

/// Calls the functions of the service for users and mails. Where they are stands in ServerSettings.
class QDatabaseServer : public Component {
public:
    static constexpr std::string_view HEADER_FIELD_GAME_OS = "x-game-os";

    static Handle<QDatabaseServer> GetInstance();

    HttpType httpType = HttpType::https;

    // Who calls.
    std::string FirebaseUID;  ///< the player's id outside of the game
    std::string LocalProjectUserID;
    std::string FireBaseTokenID;  ///< goes with the calls that change something
    std::string BuildEnv;
    std::string BuildVersion;
    bool IsLoggedIn = false;
    bool isNewUser = false;

    void InitVariables(std::string localUserId, bool isNew, std::string outsideId);
    void SetFirebaseToken(std::string token) { FireBaseTokenID = std::move(token); }
    void SetLoginCredential(std::string provider, List<std::string> tokens);
    void AddActionAfterInit(std::function<void()> action) { actionsAfterInit.add(std::move(action)); }

    std::string GetCloudFunctionURL(WebServices service, std::string_view region) const;
    /// It is sent in the next frame, and told of its end once.
    void CreateRequest(const Shared<QRequest>& request);
    static void SetHeaderOS(QRequest& request);
    static void SetHeaderOS(WebRequest& request);
    static std::int64_t GetNowSeconds();  ///< from the start of 1970 to what the local clock reads

    void frame() override;

private:
    List<Shared<QRequest>> requests;  ///< waiting and running, oldest first
    std::string loginProvider;
    List<std::string> loginTokens;
    List<std::function<void()>> actionsAfterInit;
};

}  // namespace QProject
