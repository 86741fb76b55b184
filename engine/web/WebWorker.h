#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/web/WebRequest.h"

namespace engine {

/// How a request ended.
struct WebReply {
    WebResult result = WebResult::ConnectionError;
    std::string error;
    int status = 0;
    WebHeaders headers;
    std::string body;
};

/// One request in the hands of the worker.
struct WebTransfer {
    WebRequest request;
    float silenceLimit = 0;       ///< seconds without a byte after which it has failed
    bool usesProxy = true;        ///< the one that the machine names
    std::function<void()> ended;  ///< called on the worker's thread when `reply` is there

    std::atomic<std::int64_t> received = 0;  ///< bytes of the body so far
    std::atomic<std::int64_t> expected = 0;  ///< 0: unknown
    WebReply reply;
};

/// Carries requests out on a thread of its own.
class WebWorker {
public:
    WebWorker();
    ~WebWorker();  ///< breaks off what is running
    WebWorker(const WebWorker&) = delete;

    void start(std::shared_ptr<WebTransfer> transfer);
    void stop(const std::shared_ptr<WebTransfer>& transfer);  ///< `ended` may still come

private:
    class Running;
    void work();
    void takeOrders();
    void endFinished();
    void endSilent();
    int waitingTime() const;

    void* multi_;  ///< the library's set of transfers
    std::vector<std::unique_ptr<Running>> running_;

    std::mutex mutex_;  ///< guards what follows
    std::vector<std::shared_ptr<WebTransfer>> toStart_;
    std::vector<std::shared_ptr<WebTransfer>> toStop_;

    std::atomic<bool> isEnding_ = false;
    std::thread thread_;
};

}  // namespace engine
