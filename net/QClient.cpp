/*
 * Moves the player's progress between User() and the game server. Saving packs the data into text
 * and sends it with BackupDataCommand; loading fetches text with LoadDataCommand, decodes it and
 * unpacks it into User(). The public pair checks its conditions first and boils the outcome down
 * to kSuccess or kFailed, while the Do methods only send and pass the reply on.
 */
#include "net/QClient.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/DataPack.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "net/NetworkInfos.h"
#include "net/commands/ServerCommands.h"
#include "services/platform/GPGSManager.h"

namespace QProject {

std::string QClient::TEST_GOOGLE_ID() {
    return NetworkInfos::Settings().testAccount;
}

void QClient::SaveUserData(const Callback& callback) {
    const QSystem& system = *QSystem::instance();
    // Without an id of the player's own, all such players would share one backup. And a game whose save
    // could not be read has nothing that should replace a backup.
    if (!system.isNetworkAvailable() || User().ggid.empty() || !system.state.isDataLoadOK) {
        return callback(kFailed);
    }
    DoSaveUserData(User().ggid, User().Pack().write(), [callback](int code, const BackupDataResponse& reply) {
        // Two things must hold: the call got an answer, and the server agreed in it.
        if (code != kServerAnswered || reply.retCode != kServerAgrees) return callback(kFailed);
        // The reply can come after the system is gone. The marks on the player's data are then
        // skipped, but the caller still hears of the success.
        if (QSystem::instance()) {
            User().isSynchonized = true;
            User().OnSaveToServerSucceed();
        }
        callback(kSuccess);
    });
}

void QClient::LoadUserData(const Callback& callback) {
    // The editor passes without signing in.
    const bool isKnown = GPGSManager::isSignedIn() || Device::isEditor();
    if (!QSystem::instance()->isNetworkAvailable() || !isKnown) return callback(kFailed);
    DoLoadUserData(User().ggid, [callback](int code, const LoadDataResponse& reply) {
        if (code != kServerAnswered || reply.retCode != kServerAgrees) return callback(kFailed);
        const DataPack pack = DataPack::tryParse(decodeText(reply.userData));
        if (!pack.isObject()) log::warning("The progress that the server keeps can't be read");
        // UnPack is reached only with a readable object, so a damaged backup is turned down before
        // it touches the player's data.
        if (!pack.isObject() || !User().UnPack(pack)) return callback(kFailed);
        User().isSynchonized = true;
        QSystem::instance()->state.IsNewRegisterUser = false;
        callback(kSuccess);
    });
}

void QClient::AskUserDataVisible(const Callback& callback) {
    // Passes on the code of the call alone; the reply and its retCode aren't looked at.
    DoLoadUserData(User().ggid, [callback](int code, const LoadDataResponse&) { callback(code); });
}

void QClient::DoLoadUserData(const std::string& id, const LoadCallback& callback) {
    LoadDataCommand(id).SendCommand(callback);
}

void QClient::DoSaveUserData(const std::string& userId, const std::string& bytesData,
                             const std::function<void(int code, const BackupDataResponse&)>& callback) {
    BackupDataCommand(userId, bytesData).SendCommand(callback);
}

}  // namespace QProject
