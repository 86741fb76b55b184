#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/Game.h"
#include "net/commands/Replies.h"

namespace google::protobuf {
class MessageLite;
}

namespace engine {
template <class T>
class Task;
}

namespace QProject {

/// One request to the game server or the event server. Nothing is repeated, queued or kept.
class HttpCommands {
public:
    static constexpr float kTimeOut = 15;  ///< seconds of scaled time
    using ReplyData = std::optional<std::string>;

    int cmdId = -1;
    std::shared_ptr<google::protobuf::MessageLite> request;  ///< may be missing

    /// Frames and posts the request; without an address, to the game server. See Fetch for the errors.
    Task<ReplyData> SendCommand(std::string fullUrl = {}) const;
    Task<ReplyData> PostServer(std::string postData, std::string fullUrl) const;
};

/// A request whose reply is a `Reply`. The command need not outlive the sending:
///
///     LoadDataCommand(id).SendCommand([](int code, const LoadDataResponse& reply) { ... });
template <class Reply>
class ServerCommand : public HttpCommands {
public:
    /// Called once, in a later frame, with a ServerCode. A reply that can't be read counts as a failure.
    using Callback = std::function<void(int code, const Reply& reply)>;
    void SendCommand(Callback callback) const;

protected:
    /// Begins the request with the command's number; the derived constructor fills what this answers.
    template <class Message>
    Message& Begin(int id) {
        const auto message = std::make_shared<Message>();
        cmdId = id;
        request = message;
        return *message;
    }
};

}  // namespace QProject
