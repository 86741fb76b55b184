/*
 * Sends posts in plain HTTP and hands the outcome to callbacks. The JSON posts check the network
 * first, then start a routine that sends the request, waits in Await until the call is done or its
 * time is up, and reports. Text and binary posts measure their time from the shared
 * elapsedTimeDataPOST, which has to be set before their routine starts. Commands from PushCmd
 * queue in poolCmds until frame() takes them out. PostServer goes through Fetch instead.
 */
#include "net/HttpClient.h"

#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/web/Web.h"
#include "net/Fetch.h"
#include "net/QClient.h"
#include "net/commands/ServerCommands.h"
#include "services/analytics/AppsFlyerManager.h"

namespace QProject {

namespace {

/// The caller looks at the outcome itself.
WebCall SendFor(Component& owner, WebRequest request) {
    // The handler is empty because the routines wait for the call with Await and then read its
    // result.
    return web().send(std::move(request), owner, [](const WebCall&) {});
}

}  // namespace

Handle<HttpClient> HttpClient::instance() {
    return single<HttpClient>();
}

bool HttpClient::isInternetReachable() {
    return web().isReachable();
}

// Doesn't tell which of the two ended the wait, so callers ask call.isDone() afterwards. With
// waitTime 15 and began 100 it still waits at 115 and stops in the first frame after that. The
// time is unscaled, so slowing the game down doesn't lengthen the wait.
Routine HttpClient::Await(WebCall call, float began) {
    while (!call.isDone() && TimeScaleManager::UnScaledTime() - began <= waitTime) {
        isRunning = false;
        co_await nextFrame();
    }
}

// --- How players came to the game -------------------------------------------------------------------------

void HttpClient::SendCmdAskConversionData(JsonCallback callback) {
    const std::string id = AppsFlyerManager::GetAppsFlyerId();
    // Without an id nothing is posted and the callback isn't called.
    if (id.empty()) return;
    Json data;
    data.set("fromclient", "yes").set("bundle_id", device().application().id).set("appsflyer_id", id);
    SendCmdPost(data, std::move(callback));
}

void HttpClient::SendCmdCreateConversionData() {
    const std::string id = AppsFlyerManager::GetAppsFlyerId();
    if (id.empty()) return;
    Json data;
    data.set("bundle_id", device().application().id).set("appsflyer_id", id);
    data.set("campaign", "sample_campaign")
        .set("media_source", "sample_source")
        .set("af_siteid", "sample_site");
    data.set("af_cost_value", "1.5").set("country_code", "US");
    SendCmdPost(data, {});
}

void HttpClient::SendHTTPPostMethodJson(const Json& data, JsonCallback callback) {
    // A live build takes this address from EventStatics::Servers, the others from the settings.
    // While it is empty, the post is dropped just as it is without a network.
    if (!isInternetReachable() || NetworkInfos::ServerConversionDataUrl().empty()) {
        return CDebug::Log("Not connect network!");
    }
    // The data is written out as text here, so the routine doesn't depend on the caller's Json,
    // which may be gone before the answer comes.
    start(PostConversionData(data.write(), std::move(callback)));
}

Routine HttpClient::PostConversionData(std::string body, JsonCallback callback) {
    CDebug::Log("_RequestPostJson");
    WebRequest request = WebRequest::post(
        GetRequestAPI(NetworkInfos::ServerConversionDataUrl(), NetworkInfos::ServerConversionDataPort(), ""),
        body);
    request.headers.set("ContentType", "application/json");
    WebCall call = SendFor(*this, std::move(request));
    // Kept in a local variable and not in elapsedTimeDataPOST, so that a text post begun meanwhile
    // doesn't move this one's time limit.
    const float elapsedTimeDataPOSTJson = TimeScaleManager::UnScaledTime();
    co_await Await(call, elapsedTimeDataPOSTJson);

    if (!call.isDone()) {
        CDebug::Log("Timeout!");
        call.release();
    } else if (call.result() != WebResult::Success) {
        CDebug::Log("Error > " + call.error());
    } else {
        CDebug::Log(call.text());
        // A reply that can't be parsed is logged above but not passed on.
        const Json reply = Json::tryParse(call.text());
        if (callback && !reply.isAbsent()) callback(reply);
    }
}

// --- Any server -------------------------------------------------------------------------------------------

void HttpClient::RequestDataPOSTResponseJson(std::string_view host, std::string_view port,
                                             std::string_view api, const WebHeaders& header, std::string body,
                                             JsonResponse response) {
    if (!isInternetReachable()) {
        // Called before this method returns, so the caller must be ready for its answer by then.
        if (response) response(kNoNetwork, {});
        return;
    }
    // PostText measures its time limit from this value, so it is set before the routine starts.
    elapsedTimeDataPOST = TimeScaleManager::UnScaledTime();
    isRequestingDataPOST = true;
    WebRequest request = WebRequest::post(GetRequestAPI(host, port, api), std::move(body));
    // Replaces the headers of the request as a whole; the caller has to supply those that its
    // server needs.
    request.headers = header;
    CDebug::Log(format("RequestJson: {0}:{1}/{2}", host, port, api));
    CDebug::Log("Detail: " + request.address);
    start(PostText(std::move(request), std::move(response)));
}

Routine HttpClient::PostText(WebRequest request, JsonResponse response) {
    isRunning = true;
    WebCall call = SendFor(*this, std::move(request));
    co_await Await(call, elapsedTimeDataPOST);

    const bool isAnswered = call.result() == WebResult::Success;
    CDebug::Log(isAnswered ? call.text() : call.isDone() ? "Error: " + call.error() : "Timeout!");
    // An absent Json stands for every kind of failure: timeout, error, or an answer that isn't
    // JSON. A successful call with the text "hello" therefore ends as kFailed (902), not as
    // kAnswered. The text is read before the call is released.
    const Json reply = isAnswered ? Json::tryParse(call.text()) : Json();
    call.release();
    // Lowered before the response is called: it may start another request, whose flags would
    // otherwise be cleared here.
    isRunning = isRequestingDataPOST = false;
    if (response) response(reply.isAbsent() ? kFailed : kAnswered, reply);
}

void HttpClient::RequestSentEmail(const std::string& /*body*/, const JsonResponse& response) {
    if (!isInternetReachable()) {
        if (response) response(kNoNetwork, {});
        return;
    }
    elapsedTimeDataPOST = TimeScaleManager::UnScaledTime();
    isRequestingDataPOST = true;
}

// --- The older logic server -------------------------------------------------------------------------------

Routine HttpClient::_RequestDataPOSTResponseBinary(int cmdID, std::string data, BytesResponse response,
                                                   bool useBackupServer) {
    isRunning = true;
    // Host and port are chosen together, so that the address of one server never goes with the
    // port of the other.
    const ServerHost server =
        useBackupServer
            ? ServerHost{NetworkInfos::ServerLogicBackupUrl(), NetworkInfos::ServerLogicBackupPort()}
            : ServerHost{NetworkInfos::ServerLogicUrl(), NetworkInfos::ServerLogicPort()};
    WebCall call = SendFor(*this, CommandPost(GetRequestAPI(server.host, server.port, ""), data));
    log::warning(format("POST: Requesting url (POST): {0} port {1}; command ID: {2}", server.host,
                        server.port, cmdID));
    co_await Await(call, elapsedTimeDataPOST);

    isRunning = isRequestingDataPOST = false;
    // Ends the routine with the response, so that it is called once: the lines below serve errors
    // and timeouts only.
    if (call.result() == WebResult::Success) co_return response(kAnswered, call.bytes());
    CDebug::Log(call.isDone() ? "POST: Request Error; Response null"
                              : "POST: Request Timeout; Response null");
    call.release();
    response(kFailed, {});
}

void HttpClient::PushCmd(int cmdId, std::string data, BytesResponse response) {
    poolCmds.add({cmdId, std::move(data), std::move(response)});
}

// Takes at most one command per frame, in the order of PushCmd, and none while isRunning is set.
// SendCmd has an empty body, so a command that is taken out gets no response.
void HttpClient::frame() {
    if (poolCmds.empty() || isRunning) return;
    // A copy and not a reference, since removeAt destroys the element in the list before the
    // command is used.
    const CommandObj command = poolCmds.first();
    poolCmds.removeAt(0);
    SendCmd(command.cmdId, command.data, command.response);
}

// --- For developers ---------------------------------------------------------------------------------------

void HttpClient::PostServer(std::string postData, BytesResponse response) {
    constexpr std::string_view kHost = NetworkInfos::SERVER_LOCALHOST_URL;
    constexpr std::string_view kPort = NetworkInfos::SERVER_LOCALHOST_PORT;
    isRunning = true;
    log::error(format("Requesting url (POST): {0} port {1}; data: {2} bytes", kHost, kPort, postData.size()));
    // Both handlers hold their own copy of the response, because they run after this method has
    // returned.
    const auto answered = [this, response](const WebCall& call) {
        log::error(format("Request Success: {0} bytes", call.bytes().size()));
        isRunning = false;
        response(kAnswered, call.bytes());
    };
    const auto failed = [this, response](const std::exception& error) {
        CDebug::Log(format("Request Error: {0}", error.what()));
        response(kFailed, {});
        isRunning = false;
    };
    // Fetch counts waitTime in the game's scaled time, unlike Await, so this limit stretches when
    // the game is slowed down.
    Fetch(CommandPost(GetRequestAPI(kHost, kPort, ""), std::move(postData)), waitTime)
        .then(this, answered, failed);
}

// Numbers other than the three of the enum do nothing.
void HttpClient::TestServer(int cmdId) {
    enum Test { kTime, kLoad, kBackup };
    if (cmdId == kTime) QSystem::instance()->login.GetServerTimeOnly();
    // Saves under the player's own id, whereas the load below asks for the test account's backup.
    if (cmdId == kBackup) QClient::SaveUserData([](int) {});
    if (cmdId != kLoad) return;
    LoadDataCommand(NetworkInfos::Settings().testAccount)
        .SendCommand([](int code, const LoadDataResponse& reply) {
            // Only logs the decoded backup; the player's data stays as it is.
            if (code == kServerAnswered) log::warning("POST: " + decodeText(reply.userData));
        });
}

DESCRIBE(HttpClient, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
    FIELDS(waitTime);
}

}  // namespace QProject
