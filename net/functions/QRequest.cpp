/*
 * Turns the data gathered in a QRequest into a web call and keeps its outcome. SendRequest has
 * Build make the call, waits for it frame by frame and then sets State. It calls none of the
 * handlers itself.
 */
#include "net/functions/QRequest.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"

namespace QProject {

DESCRIBE_ENUM(MethodType, Get, Post, Put, GetOctetStream, PutOctetStream);
DESCRIBE_ENUM(RequestState, None, WaitResponse, HttpError, Error, Finished);

void QRequest::SetPostBody(std::string content, std::string contentType) {
    postContent = std::move(content);
    postContentType = std::move(contentType);
}

std::string QRequest::Method() const {
    return enumName(MethodType);
}

WebRequest QRequest::WithBody() const {
    switch (MethodType) {
        // Before :: only types and namespaces are looked up, so this names the enum, although
        // MethodType alone is the member here.
        case MethodType::Post: {
            if (!postContent.empty() && !postContentType.empty()) {
                return WebRequest::post(Url, postContent, postContentType);
            }
            WebRequest::Fields form;
            for (const auto& [name, value] : fields) form.add({name, value});
            return WebRequest::postForm(Url, form);
        }
        case MethodType::Put: {
            // Fields hold only text, so a number such as 5 goes out as the JSON string "5".
            Json object = Json::object();
            for (const auto& [name, value] : fields) object.set(name, value);
            return WebRequest::put(Url, object.write(), "application/json");
        }
        case MethodType::PutOctetStream:
            return WebRequest::put(Url, octetStream, "application/octet-stream");
        // Get and GetOctetStream both end here. Added fields are not sent with them.
        default:
            return WebRequest::get(Url);
    }
}

WebRequest QRequest::Build() const {
    WebRequest request = WithBody();
    if (!token.empty()) request.headers.set("auth-token", token);
    for (const auto& [name, value] : headerFieldValues) request.headers.set(name, value);
    return request;
}

Routine QRequest::SendRequest() {
    constexpr float kTimeOut = 30;  // seconds, whatever the time scale
    constexpr int kServiceError = 500;

    State = RequestState::WaitResponse;
    WebCall call;  // stays an empty, failed one when a header can't be sent
    guarded("a request to a function", [&] { call = web().send(Build(), nullptr, [](const WebCall&) {}); });
    co_await endOfFrame();
    // The sum uses real frame times, so a paused game still runs into the limit: at 60 frames a
    // second, after about 1800 rounds.
    for (float elapsed = 0; !call.isDone() && elapsed < kTimeOut; elapsed += clock().realDeltaTime()) {
        co_await endOfFrame();
    }
    call.release();

    if (call.result() == WebResult::Success) {
        State = RequestState::Finished;
    } else {
        State = call.status() == kServiceError ? RequestState::Error : RequestState::HttpError;
    }
    // A 404 or a timeout leaves Response and ResponseData untouched; a 500 goes on, since its body
    // explains the error.
    if (State == RequestState::HttpError) co_return;
    Response = call.text();
    ResponseData = call.bytes();
}

}  // namespace QProject
