#include "engine/web/Web.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include <algorithm>
#include <cfloat>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Deliveries.h"
#include "engine/drawing/Jpeg.h"
#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/web/WebWorker.h"

namespace engine {

// Shared by the calls, the list of running transfers and the waiting deliveries, so it lasts as
// long as one of them needs it.
struct WebCall::State {
    std::string address;
    Handle<Object> owner;
    Web::Answer answer;
    WebReply reply;
    bool isDone = false;
    std::int64_t received = 0;
    float progress = 0;

    // While another thread carries it out.
    std::shared_ptr<WebTransfer> transfer;
    // Ties the transfer to its delivery; ended() finds the state by this number.
    Deliveries::Work work = 0;

    // An id of 0 means that no owner was given, and the call is wanted regardless. An owner that
    // has gone keeps its id but tests false.
    bool isWanted() const { return owner.id() == 0 || owner; }
};

namespace {

constexpr float kCheckSeconds = 5;
constexpr double kNetworkSeconds = 0.9;  ///< for which the machine's word is good
constexpr std::size_t kLargestPicture = 8 * 1024 * 1024;
constexpr int kLargestPictureSide = 4096;

bool isFile(std::string_view address) {
    return toLower(address.substr(0, 5)) == "file:";
}

/// The address as it goes out: with its scheme, and without what no address may hold. Escapes stay as they
/// are.
std::string fullAddress(std::string_view address) {
    std::string full = contains(address, "://") ? "" : "http://";
    // Names of files may hold the two marks that end a path elsewhere.
    const std::string_view unfit = isFile(address) ? " \"<>\\^`{|}?#" : " \"<>\\^`{|}";
    for (const char byte : address) {
        // Bytes beyond ASCII fail one of the comparisons whether char is signed or not, so each
        // byte of a UTF-8 character is escaped. '%' counts as fit, which keeps existing escapes
        // from being escaped twice.
        const bool isFit = byte > ' ' && byte < '\x7F' && unfit.find(byte) == unfit.npos;
        full += isFit ? std::string(1, byte) : escapedForWeb({&byte, 1});
    }
    return full;
}

/// The profile's reply with the longest fitting address; null when there is none.
const CannedReply* cannedReply(const std::string& address) {
    const CannedReply* best = nullptr;
    for (const CannedReply& reply : Session::current().profile().network.replies) {
        const bool isLonger = !best || reply.address.size() > best->address.size();
        // The profile's address takes the same form as the request's before they are compared, so
        // it may lack a scheme. Of two that are equally long the first stays.
        if (isLonger && address.starts_with(fullAddress(reply.address))) best = &reply;
    }
    return best;
}

WebReply asReply(const LocalReply& local) {
    // A refusal still carries the status, headers and body, so the caller can read what the server
    // said.
    const bool isRefused = local.status >= 400;
    return {isRefused ? WebResult::ProtocolError : WebResult::Success,
            isRefused ? "the server answered with status " + std::to_string(local.status) : "", local.status,
            local.headers, local.body};
}

WebReply failure(std::string error) {
    WebReply reply;
    reply.error = std::move(error);
    return reply;
}

/// Some interface other than the machine's own loop has an address.
bool machineHasNetwork() {
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0) return false;
    bool found = false;
    for (const ifaddrs* entry = list; entry; entry = entry->ifa_next) {
        const bool isUp = (entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK);
        // getifaddrs may list an interface without an address, so the pointer is tested before the
        // family is read.
        const int family = entry->ifa_addr ? entry->ifa_addr->sa_family : AF_UNSPEC;
        found = found || (isUp && (family == AF_INET || family == AF_INET6));
    }
    freeifaddrs(list);
    return found;
}

}  // namespace

// --- The call, as the game sees it ------------------------------------------------------------------------

const WebCall::State& WebCall::state() const {
    // A call that was never sent counts as done, with an empty reply, so waiting for it ends at
    // once.
    static const State kNone = [] {
        State none;
        none.isDone = true;
        return none;
    }();
    return state_ ? *state_ : kNone;
}

bool WebCall::isDone() const {
    return state().isDone;
}
WebResult WebCall::result() const {
    return state().reply.result;
}
const std::string& WebCall::error() const {
    return state().reply.error;
}
int WebCall::status() const {
    return state().reply.status;
}
float WebCall::progress() const {
    return state().progress;
}
std::int64_t WebCall::bytesReceived() const {
    return state().received;
}
const std::string& WebCall::address() const {
    return state().address;
}
const std::string* WebCall::header(std::string_view name) const {
    return state().reply.headers.find(name);
}
const std::string& WebCall::bytes() const {
    return state().reply.body;
}
std::string WebCall::text() const {
    return decodeText(bytes());
}

// Each call decodes the bytes again and gives the assets another texture. What isn't a JPEG is
// tried as a PNG, and a format error gives null.
Handle<Texture> WebCall::texture() const {
    auto texture = std::make_unique<Texture>();
    try {
        if (isJpeg(bytes())) {
            setJpeg(*texture, bytes());
        } else {
            texture->setPng({bytes().begin(), bytes().end()});
        }
    } catch (const FormatError&) {
        return nullptr;
    }
    return static_cast<Texture*>(&assets().keep(std::move(texture), address()));
}

Handle<Bundle> WebCall::bundle() const {
    return bytes().empty() ? nullptr
                           : bundles().open(bundleNameIn(address()), {bytes().begin(), bytes().end()});
}

Wait WebCall::done() const {
    // The lambda holds a copy of the call, which keeps the state alive while somebody waits.
    return until([call = *this] { return call.isDone(); });
}

void WebCall::release() {
    if (state_ && !state_->isDone) web().release(*state_);
}

// --- Sending ----------------------------------------------------------------------------------------------

Web::Web() = default;
// Stops the transfers while the worker still exists, as members go only after this body. release()
// takes each one off the list, which ends the loop, and no answers are called.
Web::~Web() {
    while (!running_.empty()) release(*running_.back());
}

WebCall Web::send(WebRequest request, Handle<Object> owner, Answer answer) {
    const RunProfile& profile = Session::current().profile();
    WebCall call;
    call.state_ = std::make_shared<WebCall::State>();
    call.state_->address = request.address;
    call.state_->owner = owner;
    call.state_->answer = std::move(answer);
    request.address = fullAddress(request.address);

    const CannedReply* canned = cannedReply(request.address);
    const bool mayLeave = profile.network.isReal || !profile.headless;
    // The setting has three states: only an explicit false cuts the run off, while an unset one
    // doesn't. Addresses of files are carried out even then.
    const bool isCutOff = !mayLeave || profile.network.isReachable == false;
    if (!canned && standIn_.answers(request.address) && isReachable()) {
        const float patience =
            std::min(request.timeLimit > 0 ? request.timeLimit : FLT_MAX, profile.network.silenceLimit);
        const bool isInTime = standIn_.seconds <= patience;
        const auto serve = [this, state = call.state_, request, isInTime] {
            WebReply reply = failure(isInTime ? "the stand-in has failed" : "no answer came in time");
            if (isInTime) guarded("the stand-in", [&] { reply = asReply(standIn_.serve(request)); });
            end(state, std::move(reply));
        };
        // No owner is given to the delivery, because end() tests the call's owner itself; the call
        // is thus marked done even when the owner has gone.
        deliveries().answer(nullptr, serve, std::min(standIn_.seconds, patience));
    } else if (canned || (isCutOff && !isFile(request.address))) {
        WebReply reply = canned ? asReply({canned->status, canned->body}) : failure("there is no network");
        deliveries().answer(nullptr, [this, state = call.state_, reply] { end(state, reply); });
    } else {
        transfer(call.state_, std::move(request));
    }
    return call;
}

void Web::setStandIn(std::string domain, std::function<LocalReply(const WebRequest&)> serve, float seconds) {
    standIn_ = {std::move(domain), std::move(serve), seconds};
}

bool Web::StandIn::answers(std::string_view address) const {
    // Needs an address with a scheme, as fullAddress() makes it. The host ends at the port, path
    // or question mark. For the domain "test", "api.test" fits but "mytest" doesn't, thanks to the
    // dot.
    address.remove_prefix(address.find("://") + 3);
    const std::string_view host = address.substr(0, address.find_first_of(":/?"));
    return serve && (host == domain || host.ends_with("." + domain));
}

void Web::transfer(const std::shared_ptr<WebCall::State>& state, WebRequest request) {
    const bool hasBody = request.method != WebRequest::Method::Get;
    if (hasBody && !request.headers.find("content-type")) {
        request.headers.set("content-type", "application/octet-stream");
    }
    const RunProfile& profile = Session::current().profile();
    // What begins here must be closed once: by finish() when the transfer ends, or by abandon() in
    // release().
    state->work = deliveries().begin();
    state->transfer = std::make_shared<WebTransfer>();
    state->transfer->request = std::move(request);
    state->transfer->silenceLimit = profile.network.silenceLimit;
    state->transfer->usesProxy = !profile.headless;
    // Holds the number and not the state: the state owns the transfer, which owns this function,
    // so holding the state would close a circle. The deliveries are looked up here and taken along
    // by reference.
    state->transfer->ended = [this, &deliveries = deliveries(), work = state->work] {
        deliveries.finish(work, [this, work] { ended(work); });
    };
    // Listed before the start, so that ended() can find it however soon the transfer is over.
    running_.push_back(state);
    if (!worker_) worker_ = std::make_unique<WebWorker>();
    worker_->start(state->transfer);
    watch();
}

void Web::ended(std::uint64_t work) {
    // The number must still be listed. release() keeps to this by abandoning the work of a call
    // that it takes off the list.
    const auto found = std::ranges::find(running_, work, [](const auto& state) { return state->work; });
    const std::shared_ptr<WebCall::State> state = *found;
    running_.erase(found);
    // The reply is moved into end()'s own parameter before end() lets go of the transfer that held
    // it.
    end(state, std::move(state->transfer->reply));
}

/// Follows what is running, frame by frame.
void Web::watch() {
    // At most one round is waiting at a time. The rounds stop when the list is empty, and the next
    // transfer starts them again.
    if (isWatching_ || running_.empty()) return;
    isWatching_ = true;
    deliveries().answer(nullptr, [this] {
        isWatching_ = false;
        // Backwards, because release() erases the entry at i, which leaves the places below it as
        // they were.
        for (std::size_t i = running_.size(); i-- > 0;) {
            WebCall::State& state = *running_[i];
            state.received = state.transfer->received;
            const std::int64_t expected = state.transfer->expected;
            // Without a known length the progress stays as it is until the end. With one, 50 of
            // 200 bytes give 0.25.
            if (expected > 0) state.progress = std::min(float(state.received) / float(expected), 1.0f);
            if (!state.isWanted()) release(state);
        }
        watch();
    });
}

void Web::release(WebCall::State& state) {
    state.isDone = true;
    state.reply = failure("released");
    state.answer = nullptr;
    if (!state.transfer) return;
    worker_->stop(state.transfer);
    state.transfer.reset();
    deliveries().abandon(state.work);
    // Comes last, because the list may hold the last pointer to the state, which then goes with
    // its entry.
    std::erase_if(running_, [&](const auto& running) { return running.get() == &state; });
}

void Web::end(const std::shared_ptr<WebCall::State>& state, WebReply reply) {
    // The first ending counts; whatever arrives after it, or after a release, changes nothing.
    if (state->isDone) return;
    state->isDone = true;
    state->transfer.reset();
    state->reply = std::move(reply);
    state->received = std::int64_t(state->reply.body.size());
    // A refusal also counts as fully received. Only a connection error leaves the progress where
    // it stopped.
    if (state->reply.result != WebResult::ConnectionError) state->progress = 1;

    WebCall call;
    call.state_ = state;
    // Taken out of the state before it runs, so that an answer which holds the call itself doesn't
    // keep the state alive for good.
    const Answer answer = std::exchange(state->answer, nullptr);
    if (answer && state->isWanted()) {
        answer(call);
    } else if (!answer && call.result() != WebResult::Success) {
        // What follows the question mark may be a secret.
        log::warning(call.address().substr(0, call.address().find('?')) + ": " + call.error());
    }
}

WebCall Web::loadPicture(std::string address, Handle<Object> owner,
                         std::function<void(Handle<Texture>)> answer) {
    WebRequest request = WebRequest::get(std::move(address));
    request.largestReply = kLargestPicture;
    return send(std::move(request), owner, [answer = std::move(answer)](const WebCall& call) {
        Handle<Texture> picture;
        if (call.result() == WebResult::Success) picture = call.texture();
        // The limit on bytes can't catch this, since a small file may unpack into a huge picture.
        // Such a picture is unloaded again before the answer.
        if (picture && std::max(picture->width(), picture->height()) > kLargestPictureSide) {
            assets().unload(picture);
        }
        // Called after a failure too, then with null.
        if (answer) answer(picture.get());
    });
}

// --- The network ------------------------------------------------------------------------------------------

NetworkKind Web::network() {
    const RunProfile& profile = Session::current().profile();
    if (profile.headless || profile.network.isReachable || standIn_.serve) {
        return profile.network.isReachable.value_or(bool(standIn_.serve)) ? NetworkKind::LocalNetwork
                                                                          : NetworkKind::None;
    }
    const double now = clock().runningSeconds();
    // A negative time forces a reading. Otherwise the last one is reused for a short while, as
    // listing the interfaces in every frame would be waste.
    if (networkReadAt_ < 0 || now - networkReadAt_ > kNetworkSeconds) {
        network_ = machineHasNetwork() ? NetworkKind::LocalNetwork : NetworkKind::None;
        networkReadAt_ = now;
    }
    return network_;
}

void Web::check(Handle<Object> owner, std::function<void(bool isConnected)> answer) {
    const std::string& address = Session::current().profile().network.checkAddress;
    if (address.empty()) {
        // With no address to try, the answer is isReachable() at the time of delivery. The owner
        // is handed over here because end() isn't involved.
        deliveries().answer(owner, [this, answer = std::move(answer)] {
            if (answer) answer(isReachable());
        });
        return;
    }
    WebRequest request = WebRequest::get(address);
    request.timeLimit = kCheckSeconds;
    send(std::move(request), owner, [answer = std::move(answer)](const WebCall& call) {
        // A refusal counts as connected: a server that answers with 404 has been reached.
        if (answer) answer(call.result() != WebResult::ConnectionError);
    });
}

}  // namespace engine
