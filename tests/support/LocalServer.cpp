/*
 * Answers HTTP requests on a loopback port for tests. The constructor opens the port and starts a
 * thread that accepts connections in serve; handle then reads one request on a thread of its own,
 * passes it to the handler and closes the connection. The destructor joins the accepting thread
 * first, so that the list of handler threads no longer grows while it is joined.
 */
#include "tests/support/LocalServer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>

LocalServer::LocalServer(Handler handler)
    : handler_(std::move(handler)), socket_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    // The port stays zero, which lets the system pick a free one; getsockname reads it back after
    // the bind.
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    if (bind(socket_, plain, size) != 0 || listen(socket_, 100) != 0 ||
        getsockname(socket_, plain, &size) != 0) {
        throw std::runtime_error("no port for the test server");
    }
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { serve(); });
}

LocalServer::~LocalServer() {
    ending_ = true;
    // Wakes the thread that waits in accept4. The flag is set before, or the loop would go on.
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    for (std::thread& handler : handlers_) handler.join();
    close(socket_);
}

std::string LocalServer::address(const std::string& path) const {
    return "localhost:" + std::to_string(port_) + path;
}

std::string LocalServer::head(std::size_t size, const std::string& status, const std::string& headers) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(size) +
           "\r\n" + headers + "\r\n";
}

std::string LocalServer::reply(const std::string& body, const std::string& status,
                               const std::string& headers) {
    return head(body.size(), status, headers) + body;
}

void LocalServer::serve() {
    while (!ending_) {
        const int connection = accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC);
        if (connection >= 0) handlers_.emplace_back([this, connection] { handle(connection); });
    }
}

void LocalServer::handle(int connection) {
    std::string request;
    std::size_t size = std::string::npos;  // of the whole request, once its headers are there
    char buffer[4096];
    while (request.size() < size) {
        const ssize_t count = recv(connection, buffer, sizeof(buffer), 0);
        if (count <= 0) break;
        request.append(buffer, std::size_t(count));
        const std::size_t end = request.find("\r\n\r\n");
        if (end == std::string::npos) continue;
        // Counts only when it stands before the end of the headers. With that end at 80 and a
        // length of 5 the request is 80 + 4 + 5 = 89 bytes; the 16 skips the name of the header.
        const std::size_t length = request.find("Content-Length: ");
        size = end + 4 + (length < end ? std::strtoul(request.c_str() + length + 16, nullptr, 10) : 0);
    }
    // False when the client stopped early, and then the handler is not called.
    if (request.size() >= size) {
        handler_(request, [connection](std::string_view piece) {
            while (!piece.empty()) {
                // May take only a part of the piece, hence the loop. The flag keeps a client that
                // has hung up from ending the process with a signal.
                const ssize_t count = send(connection, piece.data(), piece.size(), MSG_NOSIGNAL);
                if (count <= 0) return;
                piece.remove_prefix(std::size_t(count));
            }
        });
    }
    close(connection);
}
