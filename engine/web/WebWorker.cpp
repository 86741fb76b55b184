/*
 * Runs all transfers on one thread of its own, through a single curl multi handle. start() and
 * stop() merely queue an order under the mutex and wake that thread, which alone touches the
 * running transfers until the destructor has joined it. Each round takes the orders, lets curl
 * work, ends what is finished or silent for too long, and sleeps. The outcome is written into the
 * transfer's reply before its ended() is called on the worker thread. A transfer that is stopped,
 * or still there when the worker is destroyed, is dropped without that call.
 */
#include "engine/web/WebWorker.h"

#include <curl/curl.h>
#include <signal.h>

#include <algorithm>
#include <chrono>

#include "engine/base/Text.h"

namespace engine {

namespace {

using SteadyClock = std::chrono::steady_clock;

// Counts the headers of the whole transfer, those of redirects included.
constexpr std::size_t kLargestHeaders = 256 * 1024;

struct FreeList {
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

}  // namespace

/// One transfer inside the library.
class WebWorker::Running {
public:
    Running(CURLM* multi, std::shared_ptr<WebTransfer> transfer)
        : multi_(multi), easy_(curl_easy_init()), transfer_(std::move(transfer)) {
        setUp();
        curl_multi_add_handle(multi_, easy_);
    }
    // curl holds the address of this object for its callbacks, so it must not be copied or moved;
    // the worker keeps it behind a unique_ptr.
    Running(const Running&) = delete;
    ~Running() {
        // The handle must leave the multi handle before it is cleaned up. The header list and
        // error buffer that it uses are members, and so outlive both calls.
        curl_multi_remove_handle(multi_, easy_);
        curl_easy_cleanup(easy_);
    }

    CURL* easy() const { return easy_; }
    const std::shared_ptr<WebTransfer>& transfer() const { return transfer_; }

    /// Seconds until the silence has lasted too long.
    double patience() const {
        // With a limit of 30 seconds and the last byte 12 seconds ago, 18 are left; zero or less
        // means that it is over.
        return transfer_->silenceLimit -
               std::chrono::duration<double>(SteadyClock::now() - lastByte_).count();
    }

    void end(CURLcode result) {
        WebReply& reply = transfer_->reply;
        // Asked first, because curl reports a transfer broken off by a callback as a mere write
        // error.
        if (tooLarge_) {
            fail("the reply is too large");
        } else if (result != CURLE_OK) {
            fail(error_[0] ? error_ : curl_easy_strerror(result));
        } else {
            long status = 0;
            curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
            reply.status = static_cast<int>(status);
            // A refusal such as 404 keeps its headers and body. A file has no status, and its 0
            // counts as success.
            const bool isRefused = status >= 400;
            reply.result = isRefused ? WebResult::ProtocolError : WebResult::Success;
            if (isRefused) reply.error = "the server answered with status " + std::to_string(status);
        }
        transfer_->ended();
    }
    void endSilent() {
        fail("nothing came for too long");
        transfer_->ended();
    }

private:
    template <class Value>
    void set(CURLoption option, Value value) {
        // curl reads the value as a variadic argument, so its type must be exactly what the option
        // expects: `1L` rather than `1` or `true`.
        curl_easy_setopt(easy_, option, value);
    }

    void setUp() {
        const WebRequest& request = transfer_->request;
        set(CURLOPT_URL, request.address.c_str());
        set(CURLOPT_PATH_AS_IS, 1L);
        set(CURLOPT_PROTOCOLS_STR, request.mayReadFiles ? "http,https,file" : "http,https");
        set(CURLOPT_SSL_VERIFYPEER, 1L);
        set(CURLOPT_SSL_VERIFYHOST, 2L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // a look-up of a name that hangs must not hold up the game's end
        set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit * 1000));
        if (!transfer_->usesProxy) set(CURLOPT_PROXY, "");

        // Only what names nobody may be sent on to another server.
        if (request.method == WebRequest::Method::Get && request.headers.all().empty()) {
            set(CURLOPT_FOLLOWLOCATION, 1L);
            set(CURLOPT_MAXREDIRS, 5L);
            // What was asked for in safety is never sent on to a plain address.
            const bool isSafe = toLower(request.address).starts_with("https://");
            set(CURLOPT_REDIR_PROTOCOLS_STR, isSafe ? "https" : "http,https");
        }
        // curl does not copy the body but reads it from the request, which transfer_ keeps alive.
        // The size is given because the body may hold zero bytes.
        if (request.method != WebRequest::Method::Get) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            set(CURLOPT_POSTFIELDS, request.body.c_str());
            // POSTFIELDS makes it a POST; this changes just the word in the request line.
            if (request.method == WebRequest::Method::Put) set(CURLOPT_CUSTOMREQUEST, "PUT");
        }
        for (const WebHeaders::Header& header : request.headers.all()) {
            // The library takes a lone name with a semicolon for a header without a value.
            addHeader(header.value.empty() ? header.name + ";" : header.name + ": " + header.value);
        }
        // With this header curl could hold back a larger body until the server agrees to take it.
        addHeader("Expect:");  // left out
        set(CURLOPT_HTTPHEADER, headers_.get());

        set(CURLOPT_ERRORBUFFER, error_);
        set(CURLOPT_WRITEDATA, this);
        set(
            CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t size, std::size_t count, void* self) {
                return static_cast<Running*>(self)->takeBody({data, size * count});
            });
        set(CURLOPT_HEADERDATA, this);
        set(
            CURLOPT_HEADERFUNCTION, +[](char* data, std::size_t size, std::size_t count, void* self) {
                return static_cast<Running*>(self)->takeHeader({data, size * count});
            });
    }
    void addHeader(const std::string& line) {
        curl_slist* longer = curl_slist_append(headers_.get(), line.c_str());
        // Append returns the head of the list, the same one once there is a line. Without
        // release(), reset() would free the list it is about to hold.
        headers_.release();
        headers_.reset(longer);
    }

    std::size_t takeBody(std::string_view data) {
        lastByte_ = SteadyClock::now();
        std::string& body = transfer_->reply.body;
        // The body never grows past the limit, so the subtraction can't wrap. With a limit of 100
        // and 90 bytes there, 10 more fit and 11 don't.
        tooLarge_ = data.size() > transfer_->request.largestReply - body.size();
        if (tooLarge_) return 0;  // ends the transfer
        if (body.empty()) {
            curl_off_t size = 0;
            curl_easy_getinfo(easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
            // curl gives -1 for an unknown size, which becomes 0.
            transfer_->expected = std::max<std::int64_t>(size, 0);
        }
        body.append(data);
        transfer_->received = std::int64_t(body.size());
        return data.size();
    }

    std::size_t takeHeader(std::string_view line) {
        lastByte_ = SteadyClock::now();
        headerSize_ += line.size();
        tooLarge_ = headerSize_ > kLargestHeaders;
        if (tooLarge_) return 0;
        WebHeaders& headers = transfer_->reply.headers;
        // The first colon ends the name, so a value may contain more of them.
        const std::size_t mark = line.find(':');
        if (line.starts_with("HTTP/")) {
            headers = {};  // of an answer before this one
        } else if (mark != line.npos) {
            headers.add(trimmed(line.substr(0, mark)), trimmed(line.substr(mark + 1)));
        }
        return line.size();
    }

    void fail(std::string error) {
        // Drops whatever had arrived, so a failure never carries half a body or a status.
        transfer_->reply = {};
        transfer_->reply.error = std::move(error);
    }

    CURLM* multi_;
    CURL* easy_;
    std::shared_ptr<WebTransfer> transfer_;
    std::unique_ptr<curl_slist, FreeList> headers_;
    char error_[CURL_ERROR_SIZE] = {};
    // Starts with the transfer, so a server that never sends a byte runs out of patience, too.
    SteadyClock::time_point lastByte_ = SteadyClock::now();
    std::size_t headerSize_ = 0;
    bool tooLarge_ = false;
};

WebWorker::WebWorker() {
    // Static, so that curl is set up once in the process, however many workers are made.
    static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    static_cast<void>(isReady);
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { work(); });
}

WebWorker::~WebWorker() {
    // The flag comes before the wake-up, or the thread could go back to sleep without seeing it.
    // The transfers go after the join, as the thread uses them, and before the multi handle they
    // are attached to.
    isEnding_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    running_.clear();
    curl_multi_cleanup(multi_);
}

void WebWorker::start(std::shared_ptr<WebTransfer> transfer) {
    {
        const std::lock_guard lock(mutex_);
        toStart_.push_back(std::move(transfer));
    }
    // Waking is what curl allows from another thread. When the worker isn't asleep yet, its next
    // poll returns at once, so no order is left lying.
    curl_multi_wakeup(multi_);
}

void WebWorker::stop(const std::shared_ptr<WebTransfer>& transfer) {
    {
        const std::lock_guard lock(mutex_);
        // ended() may still be called until the worker has taken this order. If the transfer is
        // over by then, the order does nothing.
        toStop_.push_back(transfer);
    }
    curl_multi_wakeup(multi_);
}

void WebWorker::work() {
    // A server that hangs up must not end the process.
    sigset_t brokenPipe;
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    // Blocks the signal in this thread alone.
    pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

    while (!isEnding_) {
        takeOrders();
        int count = 0;
        curl_multi_perform(multi_, &count);
        endFinished();
        endSilent();
        // Returns early for network traffic, a wake-up or a timer of curl's own.
        curl_multi_poll(multi_, nullptr, 0, waitingTime(), nullptr);
    }
}

void WebWorker::takeOrders() {
    const std::lock_guard lock(mutex_);
    // Starts come before stops, so a transfer started and stopped within one round is dropped. The
    // other way round the stop would find nothing and the transfer would run on.
    for (std::shared_ptr<WebTransfer>& transfer : toStart_) {
        running_.push_back(std::make_unique<Running>(multi_, std::move(transfer)));
    }
    toStart_.clear();
    for (const std::shared_ptr<WebTransfer>& transfer : toStop_) {
        std::erase_if(running_, [&](const auto& running) { return running->transfer() == transfer; });
    }
    toStop_.clear();
}

void WebWorker::endFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        // The message is no longer valid once its handle is removed, which erasing does, so the
        // result is copied first.
        const CURLcode result = message->data.result;
        const auto ended = std::ranges::find(running_, message->easy_handle, &Running::easy);
        (*ended)->end(result);
        running_.erase(ended);
    }
}

void WebWorker::endSilent() {
    // Runs after endFinished(), so a transfer that has just finished isn't taken for a silent one.
    std::erase_if(running_, [](const auto& running) {
        if (running->patience() > 0) return false;
        running->endSilent();
        return true;
    });
}

/// In milliseconds, until somebody's patience ends.
int WebWorker::waitingTime() const {
    double seconds = 60;
    for (const auto& running : running_) seconds = std::min(seconds, running->patience());
    // The extra millisecond makes up for the fraction cut off, so the thread doesn't wake just
    // before the time is up and spin: 0.0004 seconds give 1, and 2.5 give 2501.
    return static_cast<int>(std::max(seconds, 0.0) * 1000) + 1;
}

}  // namespace engine
