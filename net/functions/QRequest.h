#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/web/WebRequest.h"

namespace QProject {

class QRequest;

enum class MethodType { Get, Post, Put, GetOctetStream, PutOctetStream };

enum class RequestState {
    None,
    WaitResponse,
    HttpError,  ///< no answer in time, no connection, or any refusal but the next
    Error,      ///< status 500: the body says what went wrong
    Finished
};

using DelegateOnResponse = std::function<void(const QRequest& request)>;

/// One call of a function of the service for users and mails; QDatabaseServer sends it.
class QRequest {
public:
    QRequest(QProject::MethodType method, std::string url, std::string token = {})
        : Url(std::move(url)), MethodType(method), token(std::move(token)) {}

    /// A Post sends its fields as a form, a Put as a JSON object. Each name only once.
    void AddField(std::string name, std::string value) { fields.add(std::move(name), std::move(value)); }
    /// With both, a Post sends this in place of the form.
    void SetPostBody(std::string content, std::string contentType);
    void SetOctetStream(std::string bytes) { octetStream = std::move(bytes); }
    void AddHeaderField(std::string name, std::string value) {
        headerFieldValues.set(std::move(name), std::move(value));
    }

    std::string Method() const;
    bool IsOver() const { return State > RequestState::WaitResponse; }
    Routine SendRequest();  ///< the request must outlive it

    const std::string Url;
    const QProject::MethodType MethodType;
    RequestState State = RequestState::None;
    std::string Response;      ///< the body as text, when Finished or Error
    std::string ResponseData;  ///< and as bytes

    // One of them is called, by the state in which it ends.
    DelegateOnResponse OnResponse;
    DelegateOnResponse OnError;
    DelegateOnResponse OnHttpError;

private:
    WebRequest Build() const;
    WebRequest WithBody() const;

    std::string token;  ///< empty: none is sent
    OrderedMap<std::string, std::string> fields;
    std::string postContent;
    std::string postContentType;
    std::string octetStream;
    OrderedMap<std::string, std::string> headerFieldValues;
};

}  // namespace QProject
