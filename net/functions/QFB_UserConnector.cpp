/*
 * Reports a player to the cloud service that keeps users. It builds a Post whose form carries both
 * ids together with facts on the device and the build, and hands it to QDatabaseServer for
 * sending. The caller gets nothing back at once: the outcome comes later, through the handlers set
 * on the request.
 */
#include "net/functions/QFB_UserConnector.h"

#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "net/NetworkInfos.h"
#include "net/functions/QDatabaseServer.h"

namespace QProject {

void QFB_UserConnector::RegisterNewUser(const std::string& outsideId, const std::string& localUserId,
                                        const std::function<void()>& onSuccess) {
    QDatabaseServer& server = *QDatabaseServer::GetInstance();
    const auto request = Shared<QRequest>::make(
        MethodType::Post,
        server.GetCloudFunctionURL(WebServices::users, NetworkInfos::Settings().functionsRegion),
        server.FireBaseTokenID);
    const DeviceProfile& facts = device().facts();
    const WebRequest::Fields fields = {
        {"local_user_id", localUserId},     {"firebase_user_id", outsideId},
        {"operating_system", facts.system}, {"device_name", facts.name},
        {"device_model", facts.model},      {"graphics_device_name", facts.graphics},
        {"environment", server.BuildEnv},   {"build_version", server.BuildVersion},
    };
    for (const auto& [name, value] : fields) {
        request->AddField(name, value);
        CDebug::Log("RegisterNewUser " + name + " = " + value);
    }
    CDebug::Log("RegisterNewUser " + request->Url);

    request->OnError = [](const QRequest&) {
        log::error("RegisterNewUser: can't register new user at this time");
    };
    // The id of this very request: a later one may still fail.
    request->OnResponse = [onSuccess, backupggId = outsideId](const QRequest& answered) {
        CDebug::Log(format("RegisterNewUser  requestReturn.State = {0} ; requestReturn.State = {1}",
                           answered.State, answered.Response));
        // Runs before the id is stored, so a callback that reads Registered still finds the
        // earlier value.
        if (onSuccess) onSuccess();
        // With an empty outsideId the callback has run, but the stored id stays as it was.
        if (!backupggId.empty()) Registered = backupggId;
    };
    // Comes last, so that the form and the handlers are complete before the request is handed
    // over.
    server.CreateRequest(request);
}

}  // namespace QProject
