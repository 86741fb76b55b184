#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/List.h"
#include "engine/object/Handle.h"
#include "engine/routine/Routine.h"

namespace engine {

class Bundle;
class Texture;

/// Header lines in the order in which they were set. Names go out as they were written, odd ones too, but are
/// compared ignoring case.
class WebHeaders {
public:
    /// Setting a name again replaces its value. Throws ArgumentError for what would break the line.
    void set(std::string_view name, std::string_view value);
    /// Adds one as it came, also a second of the same name.
    void add(std::string_view name, std::string_view value);
    const std::string* find(std::string_view name) const;  ///< the first; null when missing

    struct Header {
        std::string name;
        std::string value;
    };
    const List<Header>& all() const { return headers_; }

private:
    List<Header> headers_;
};

/// In bytes. More is an error, so that no server can fill the memory.
constexpr std::size_t kLargestReply = 16 * 1024 * 1024;
constexpr std::size_t kLargestBundleReply = 512 * 1024 * 1024;

/// What to ask of a server: made, filled and handed to `web().send`.
struct WebRequest {
    enum class Method : std::uint8_t { Get, Post, Put };

    Method method = Method::Get;
    std::string address;  ///< without a scheme it means http
    WebHeaders headers;   ///< a body goes as `application/octet-stream` unless `content-type` is set here
    std::string body;     ///< any bytes
    float timeLimit = 0;  ///< seconds for the whole request, in real time; 0: none
    std::size_t largestReply = kLargestReply;
    bool mayReadFiles = false;  ///< takes `file:///` too; never for addresses from outside

    static WebRequest get(std::string address) { return {Method::Get, std::move(address), {}, {}}; }
    static WebRequest post(std::string address, std::string body, std::string_view contentType = {});
    static WebRequest put(std::string address, std::string body, std::string_view contentType = {});
    /// Names and values of a form, in this order.
    using Fields = List<std::pair<std::string, std::string>>;
    static WebRequest postForm(std::string address, const Fields& fields);
};

/// A text as part of an address or form: all but letters, digits and `-._~` as `%20`.
std::string escapedForWeb(std::string_view text);
std::string unescapedFromWeb(std::string_view text);  ///< a broken escape stays as it is

enum class WebResult : std::uint8_t {
    Success,
    ConnectionError,  ///< no answer, or not all of it; also when time ran out
    ProtocolError,    ///< the server answered with a status of 400 or above
};

/// A request on its way, and its reply. Copies mean the same one. It changes only between frames, and goes on
/// when nobody holds it; an empty one is done without an answer.
class WebCall {
public:
    bool isDone() const;
    WebResult result() const;          ///< ConnectionError until done
    const std::string& error() const;  ///< in words; empty unless it failed
    int status() const;                ///< of the server's answer; 0 without one
    float progress() const;            ///< 0 to 1; 0 as long as the size is unknown
    std::int64_t bytesReceived() const;
    const std::string& address() const;

    const std::string* header(std::string_view name) const;  ///< of the reply; null when missing

    // The reply's body, empty until done. A protocol error has one, too.
    const std::string& bytes() const;
    std::string text() const;         ///< as UTF-8
    Handle<Texture> texture() const;  ///< none when it is no picture; each call makes a new one
    Handle<Bundle> bundle() const;    ///< opened by the name in the address; none when it is no bundle

    /// For a routine: `co_await call.done()`.
    Wait done() const;

    /// Breaks it off without an answer; it then counts as failed. Harmless at any time.
    void release();

private:
    friend class Web;
    struct State;
    const State& state() const;
    std::shared_ptr<State> state_;
};

}  // namespace engine
