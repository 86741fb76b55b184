#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

/// A web server for tests, reachable from this machine only. Each connection brings one request, which is
/// handled on a thread of its own.
class LocalServer {
public:
    /// Sends the next piece of the answer, headers included.
    using Send = std::function<void(std::string_view piece)>;
    using Handler = std::function<void(const std::string& request, const Send& send)>;

    explicit LocalServer(Handler handler);
    ~LocalServer();  ///< waits for the handlers
    LocalServer(const LocalServer&) = delete;

    /// "localhost:1234" and the path.
    std::string address(const std::string& path = "") const;

    /// The headers of an answer, which may then come in pieces.
    static std::string head(std::size_t size, const std::string& status = "200 OK",
                            const std::string& headers = "");
    /// A whole answer.
    static std::string reply(const std::string& body, const std::string& status = "200 OK",
                             const std::string& headers = "");

private:
    void serve();
    void handle(int connection);

    const Handler handler_;
    int socket_;
    int port_ = 0;
    std::atomic<bool> ending_ = false;
    std::vector<std::thread> handlers_;
    std::thread thread_;
};
