/*
 * Turns each address asked for into a web request, and the answer into a Reply holding either
 * bytes or an error. Calls under way are kept by address, so stop() and progress() can find them.
 * The destructor releases them because their answers use this object. The list of facts is
 * separate and has no say in what can be fetched.
 */
#include "engine/web/WebBundleServer.h"

#include "engine/assets/BundleCache.h"
#include "engine/base/Text.h"
#include "engine/web/Web.h"

namespace engine {

WebBundleServer::WebBundleServer(std::string folder, OrderedMap<std::string, BundleFacts> list)
    : folder_(std::move(folder)) {
    setList(std::move(list));
}

void WebBundleServer::setList(OrderedMap<std::string, BundleFacts> list) {
    list_.clear();
    // facts() puts its argument through the same plainBundleName(), so both sides use one form of
    // the name.
    for (auto& [name, facts] : list) list_.set(plainBundleName(name), std::move(facts));
}

WebBundleServer::~WebBundleServer() {
    for (auto& [address, call] : running_) call.release();
}

void WebBundleServer::fetch(const std::string& address, std::function<void(Reply)> done) {
    // With the folder `packs`, `level1` becomes `packs/level1`; an address with a scheme is taken
    // as it is.
    const std::string whole = contains(address, "://") ? address : folder_ + "/" + address;
    WebRequest request = WebRequest::get(whole);
    request.largestReply = kLargestBundleReply;
    request.mayReadFiles = whole.starts_with("file://") && whole.starts_with(folder_);
    const WebCall call =
        web().send(std::move(request), nullptr, [this, address, done = std::move(done)](const WebCall& call) {
            running_.remove(address);
            constexpr int kNoAnswer = -1;
            Reply reply;
            if (call.result() == WebResult::Success) {
                reply.bytes.assign(call.bytes().begin(), call.bytes().end());
            } else {
                // A refusal passes on its status, such as 404. Without an answer status() is 0, so
                // -1 keeps the error code from being 0.
                reply.errorCode = call.status() != 0 ? call.status() : kNoAnswer;
                reply.error = call.error();
            }
            done(std::move(reply));
        });
    running_.set(address, call);
}

void WebBundleServer::stop(const std::string& address) {
    WebCall* call = running_.find(address);
    if (!call) return;
    call->release();
    running_.remove(address);
}

float WebBundleServer::progress(const std::string& address) const {
    const WebCall* call = running_.find(address);
    return call ? call->progress() : 0;
}

const BundleFacts* WebBundleServer::facts(std::string_view bundle) const {
    return list_.find(plainBundleName(bundle));
}

}  // namespace engine
