#include "net/QClient.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "net/ServerCommands.h"

namespace QProject {

void QClient::SaveUserData(const std::function<void(int code)>& callback) {
    // Without an id of the player's own, all such players would share one backup.
    if (!QSystem::instance()->userData.ggid.empty()) UNBUILT("QClient.SaveUserData");
    callback(kFailed);
}

void QClient::LoadUserData(const std::function<void(int code)>& callback) {
    UNBUILT("QClient.LoadUserData");
    callback(kFailed);
}

void QClient::DoAskUserDataVisible(const std::string& /*id*/,
                                   const std::function<void(int code, const LoadDataResponse&)>& callback) {
    UNBUILT("QClient.DoAskUserDataVisible");
    callback(kFailed, {});
}

}  // namespace QProject
