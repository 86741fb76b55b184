/*
 * Packs a command's number and serialized message into a Frame, written with the hash key from the
 * settings, and posts it. SendCommand builds the bytes and picks the address, PostServer logs and
 * makes the web request, and PostCommand waits for the reply.
 */
#include "net/commands/HttpCommands.h"

#include <google/protobuf/message_lite.h>

#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "net/Fetch.h"
#include "net/NetworkInfos.h"
#include "net/wire/Frame.h"

namespace QProject {

namespace {

// Owns its request and refers to nothing in the command, which may be gone before the reply comes.
Task<HttpCommands::ReplyData> PostCommand(WebRequest request) {
    constexpr int kNoContent = 204;
    const Task<WebCall> fetch = Fetch(std::move(request), HttpCommands::kTimeOut);
    const WebCall call = co_await fetch;
    // A body of no bytes is a reply: the message whose fields all have their defaults.
    co_return call.status() == kNoContent ? HttpCommands::ReplyData() : call.bytes();
}

}  // namespace

Task<HttpCommands::ReplyData> HttpCommands::SendCommand(std::string fullUrl) const {
    Frame frame{cmdId, {}};
    if (request) frame.message = request->SerializeAsString();
    if (fullUrl.empty()) fullUrl = NetworkInfos::ServerLogicUrlNew();
    return PostServer(frame.Write(NetworkInfos::Settings().hashKey), std::move(fullUrl));
}

Task<HttpCommands::ReplyData> HttpCommands::PostServer(std::string postData, std::string fullUrl) const {
    log::warning(format("POST: Requesting url (POST) command {0}: {1}", cmdId, fullUrl));
    return PostCommand(CommandPost(std::move(fullUrl), std::move(postData)));
}

}  // namespace QProject
