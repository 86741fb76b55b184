#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Json.h"
#include "engine/object/Component.h"
#include "engine/web/WebRequest.h"
#include "net/NetworkInfos.h"

namespace QProject {

/// Where a server listens.
struct ServerHost {
    std::string host;
    std::string port;
};

/// Posts in plain HTTP, to servers that don't speak the game server's protocol.
class HttpClient : public Component {
public:
    /// With the last two the reply is empty.
    enum Code { kAnswered = 1, kNoNetwork = 901, kFailed = 902 };
    using JsonCallback = std::function<void(const Json& reply)>;
    using JsonResponse = std::function<void(int code, const Json& reply)>;
    using BytesResponse = std::function<void(int code, const std::string& reply)>;

    /// A command that waits for its turn.
    struct CommandObj {
        int cmdId;
        std::string data;
        BytesResponse response;
    };

    static Handle<HttpClient> instance();
    static bool isInternetReachable();
    static std::string GetRequestAPI(std::string_view host, std::string_view port, std::string_view api) {
        return NetworkInfos::GetRequestAPI(host, port, api);
    }

    float waitTime = 15;                ///< seconds that a request may take
    bool isRequestingDataPOST = false;  ///< of text or bytes
    bool isRunning = false;             ///< holds the commands up
    float elapsedTimeDataPOST = 0;      ///< when the last such post began, in unscaled time
    List<CommandObj> poolCmds;

    // --- The server that knows how players came to the game. Callbacks come on success only. --------------

    void SendCmdAskConversionData(JsonCallback callback);
    void SendCmdCreateConversionData();  ///< a sample, for developers
    void SendCmdPost(const Json& data, JsonCallback callback) {
        SendHTTPPostMethodJson(data, std::move(callback));
    }
    void SendHTTPPostMethodJson(const Json& data, JsonCallback callback);

    // --- Any server ---------------------------------------------------------------------------------------

    void RequestDataPOSTResponseJson(std::string_view host, std::string_view port, std::string_view api,
                                     const WebHeaders& header, std::string body, JsonResponse response);
    /// There is no server for mails: it answers only when there is no network.
    void RequestSentEmail(const std::string& body, const JsonResponse& response);

    // --- The older logic server ---------------------------------------------------------------------------

    /// Who starts it sets `elapsedTimeDataPOST` first.
    Routine _RequestDataPOSTResponseBinary(int cmdID, std::string data, BytesResponse response,
                                           bool useBackupServer);
    void PushCmd(int cmdId, std::string data, BytesResponse response);
    /// That server takes no commands any more.
    void SendCmd(int, const std::string&, const BytesResponse&, bool /*useBackupServer*/ = false) {}

    // --- For developers -----------------------------------------------------------------------------------

    void PostServer(std::string postData, BytesResponse response);  ///< to the developer's own machine
    void TestServer(int cmdId);  ///< 0 asks for the time, 1 for the test account's backup, 2 makes a backup

    void frame() override;

private:
    Routine PostConversionData(std::string body, JsonCallback callback);
    Routine PostText(WebRequest request, JsonResponse response);
    /// Waits for the call, but no longer than `waitTime` from `began`.
    Routine Await(WebCall call, float began);
};

}  // namespace QProject
