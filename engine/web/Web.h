#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Handle.h"
#include "engine/web/WebRequest.h"

namespace engine {

class WebWorker;
struct WebReply;

enum class NetworkKind { None, CarrierData, LocalNetwork };

/// What a stand-in answers in place of a server.
struct LocalReply {
    int status = 200;
    std::string body = {};
    WebHeaders headers = {};
};

/// Requests to servers, any number at once. There are no cookies, no cache and no second tries; certificates
/// are always checked. A headless run answers from its profile unless that lets requests out.
class Web {
public:
    using Answer = std::function<void(const WebCall& call)>;

    Web();
    ~Web();

    /// Starts a request; the answer comes in a later frame. With an owner both end when it is destroyed. When
    /// nobody takes an answer, a failure is logged.
    WebCall send(WebRequest request, Handle<Object> owner = nullptr, Answer answer = {});

    /// A picture from an address; none when it fails or is too large.
    WebCall loadPicture(std::string address, Handle<Object> owner,
                        std::function<void(Handle<Texture>)> answer);

    /// Whether some network is there; cheap enough to ask in every frame, and never older than a second.
    bool isReachable() { return network() != NetworkKind::None; }
    NetworkKind network();
    /// Whether a server can really be reached, within 5 seconds.
    void check(Handle<Object> owner, std::function<void(bool isConnected)> answer);

    /// From now on requests to this domain and the hosts in it stay in the process: `serve` answers them in
    /// the next frame, or after so many seconds. The network then counts as reachable, unless the profile
    /// says no.
    void setStandIn(std::string domain, std::function<LocalReply(const WebRequest&)> serve,
                    float seconds = 0);

private:
    friend class WebCall;

    struct StandIn {
        std::string domain;
        std::function<LocalReply(const WebRequest&)> serve;
        float seconds = 0;
        bool answers(std::string_view address) const;
    };

    void transfer(const std::shared_ptr<WebCall::State>& state, WebRequest request);
    void ended(std::uint64_t work);
    void end(const std::shared_ptr<WebCall::State>& state, WebReply reply);
    void release(WebCall::State& state);
    void watch();

    std::vector<std::shared_ptr<WebCall::State>> running_;  ///< in the order of sending
    StandIn standIn_;
    bool isWatching_ = false;
    NetworkKind network_ = NetworkKind::None;
    double networkReadAt_ = -1;          ///< seconds since start
    std::unique_ptr<WebWorker> worker_;  ///< from the first request on
};

Web& web();

}  // namespace engine
