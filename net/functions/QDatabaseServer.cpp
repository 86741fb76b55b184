/*
 * Keeps the calls to the service's functions in one list and drives them from the frame loop.
 * CreateRequest only queues a request; frame() starts it, notices its end, takes it off the list
 * and then runs the callback that fits the outcome. The object also holds the caller's ids and
 * token, which other code reads when it builds a request, so they have to be set before that.
 */
#include "net/functions/QDatabaseServer.h"

#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/time/Clock.h"
#include "net/NetworkInfos.h"
#include "net/bundles/BuildInfo.h"

namespace QProject {

DESCRIBE_ENUM(HttpType, https, http);
DESCRIBE_ENUM(WebServices, users, inbox, giftcodes, webservices, mailgroup);

DESCRIBE(QDatabaseServer, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
    FIELDS(httpType);
}

Handle<QDatabaseServer> QDatabaseServer::GetInstance() {
    return single<QDatabaseServer>();
}

// Leaves the token and IsLoggedIn untouched; the token arrives separately through
// SetFirebaseToken.
void QDatabaseServer::InitVariables(std::string localUserId, bool isNew, std::string outsideId) {
    LocalProjectUserID = std::move(localUserId);
    isNewUser = isNew;
    FirebaseUID = std::move(outsideId);
    BuildEnv = BuildInfo::BuildFlavor;
    BuildVersion = BuildInfo::BuildVersion;
}

void QDatabaseServer::SetLoginCredential(std::string provider, List<std::string> tokens) {
    loginProvider = std::move(provider);
    loginTokens = std::move(tokens);
}

// The address ends in the service's name with no slash after it, as in "/inbox", so a path that is
// appended must begin with one.
std::string QDatabaseServer::GetCloudFunctionURL(WebServices service, std::string_view region) const {
    const ServerSettings& settings = NetworkInfos::Settings();
    const std::string url = format("{0}://{1}-{2}.{3}.{4}/{5}", httpType, region, settings.functionsProject,
                                   settings.functionsDomain, settings.functionsEnding, service);
    CDebug::Log("GetCloudFunctionURL returnURL = " + url);
    return url;
}

void QDatabaseServer::CreateRequest(const Shared<QRequest>& request) {
    // The header has to be on the request before frame() finds it in the list and sends it.
    SetHeaderOS(*request);
    requests.add(request);
}

void QDatabaseServer::SetHeaderOS(QRequest& request) {
    request.AddHeaderField(std::string(HEADER_FIELD_GAME_OS), std::string(Device::platform()));
}

void QDatabaseServer::SetHeaderOS(WebRequest& request) {
    request.headers.set(HEADER_FIELD_GAME_OS, Device::platform());
}

std::int64_t QDatabaseServer::GetNowSeconds() {
    return clock().now().toReadingSeconds();
}

void QDatabaseServer::frame() {
    List<Shared<QRequest>> finishRequest;
    for (const Shared<QRequest>& request : requests) {
        // The state None is the only mark of a request that hasn't been sent yet.
        if (request->State == RequestState::None) start(request->SendRequest());
        if (request->IsOver()) finishRequest.add(request);
    }
    // Finished requests leave the list before their callbacks run. A callback may thus call
    // CreateRequest without changing a list that is being walked, and no request is told again in
    // the next frame. The copies in finishRequest keep the requests alive until then.
    requests.removeWhere([](const Shared<QRequest>& request) { return request->IsOver(); });
    for (const Shared<QRequest>& request : finishRequest) {
        // Finished leads to OnResponse and Error to OnError; a request that is over in any other
        // state goes to OnHttpError. A callback that wasn't set is skipped.
        const DelegateOnResponse& tell = request->State == RequestState::Finished ? request->OnResponse
                                         : request->State == RequestState::Error  ? request->OnError
                                                                                  : request->OnHttpError;
        if (tell) guarded("the answer of a function", [&] { tell(*request); });
    }
}

}  // namespace QProject
