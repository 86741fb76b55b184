/*
 * Builds requests with their headers and bodies, and escapes text for addresses and forms. post(),
 * put() and postForm() all end in withBody(), which sets the content type through the checked
 * WebHeaders::set(). Escaping and unescaping work on single bytes, so UTF-8 text passes through
 * both unchanged.
 */
#include "engine/web/WebRequest.h"

#include <charconv>

#include "engine/base/Error.h"
#include "engine/base/Text.h"

namespace engine {

void WebHeaders::set(std::string_view name, std::string_view value) {
    const auto breaksLine = [](std::string_view text) {
        // The length is given because the text would otherwise end at its zero byte. A line break
        // in a value would start a header line of its own.
        return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
    };
    if (name.empty() || name.find(':') != name.npos || breaksLine(name) || breaksLine(value)) {
        throw ArgumentError("The header \"" + std::string(name) + "\" can't be sent.");
    }
    Header* present =
        headers_.find([&](const Header& header) { return equalsIgnoringCase(header.name, name); });
    if (present) {
        present->value = value;
    } else {
        add(name, value);
    }
}

// Unlike set(), this checks nothing and keeps repeated names; find() then gives the first, and
// set() replaces the value of that one alone.
void WebHeaders::add(std::string_view name, std::string_view value) {
    headers_.add({std::string(name), std::string(value)});
}

const std::string* WebHeaders::find(std::string_view name) const {
    const Header* found =
        headers_.find([&](const Header& header) { return equalsIgnoringCase(header.name, name); });
    return found ? &found->value : nullptr;
}

namespace {

WebRequest withBody(WebRequest::Method method, std::string address, std::string body,
                    std::string_view contentType) {
    WebRequest request{method, std::move(address), {}, std::move(body)};
    if (!contentType.empty()) request.headers.set("content-type", contentType);
    return request;
}

}  // namespace

WebRequest WebRequest::post(std::string address, std::string body, std::string_view contentType) {
    return withBody(Method::Post, std::move(address), std::move(body), contentType);
}

WebRequest WebRequest::put(std::string address, std::string body, std::string_view contentType) {
    return withBody(Method::Put, std::move(address), std::move(body), contentType);
}

WebRequest WebRequest::postForm(std::string address, const Fields& fields) {
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        // Escaping keeps `&` and `=` inside a value from being read as separators: the pairs (q, a
        // b) and (x, 1&2) give `q=a%20b&x=1%262`.
        body += escapedForWeb(name) + "=" + escapedForWeb(value);
    }
    return post(std::move(address), std::move(body), "application/x-www-form-urlencoded");
}

std::string escapedForWeb(std::string_view text) {
    std::string escaped;
    for (const char byte : text) {
        const bool isPlain = (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') ||
                             (byte >= '0' && byte <= '9') || std::string_view("-._~").find(byte) != text.npos;
        if (isPlain) {
            escaped += byte;
        } else {
            constexpr const char* kDigits = "0123456789ABCDEF";
            // A char may be negative, which would index before the digits. As unsigned, 0xC3 gives
            // 12 and 3, hence `%C3`.
            const auto value = static_cast<unsigned char>(byte);
            escaped.append({'%', kDigits[value >> 4], kDigits[value & 15]});
        }
    }
    return escaped;
}

std::string unescapedFromWeb(std::string_view text) {
    std::string plain;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char* digits = text.data() + at + 1;
        unsigned char byte = 0;
        // Two characters must follow, and both must be hex digits: `%41` becomes `A`, while `%4`
        // at the end and `%4G` stay. A `+` is not turned into a space.
        const bool isEscape = text[at] == '%' && at + 2 < text.size() &&
                              std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        plain += isEscape ? char(byte) : text[at];
        if (isEscape) at += 2;
    }
    return plain;
}

}  // namespace engine
