#pragma once

#include <functional>
#include <string>

#include "engine/base/Log.h"

namespace QProject {

/// What the game server answers to a login.
struct LoginResponse {
    std::string serverTime;  ///< as "2026/01/31 23:59:59"
    std::string shopBankHideCategories;
    bool enableGiftCode = false;
    int forceUpdate = -1;  ///< whether this version is too old
};

struct GetServerTimeResponse {
    std::string serverTime;  ///< as above
};

/// The player's progress as the server keeps it.
struct LoadDataResponse {
    int retCode = 0;       ///< 1: there is a copy
    std::string userData;  ///< JSON; see DataPack
};

/// How a request to the game server has ended.
enum ServerCode { kServerAnswered = 1, kServerSentNothing = -2, kServerFailed = 902 };

class LoginCommand {
public:
    explicit LoginCommand(std::string_view /*buildVersion*/) {}
    void SendCommand(const std::function<void(int code, const LoginResponse&)>& callback) const {
        UNBUILT("LoginCommand.SendCommand");
        callback(kServerFailed, {});
    }
};

class GetServerTimeCommand {
public:
    void SendCommand(const std::function<void(int code, const GetServerTimeResponse&)>& callback) const {
        UNBUILT("GetServerTimeCommand.SendCommand");
        callback(kServerFailed, {});
    }
};

}  // namespace QProject
