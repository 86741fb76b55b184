/*
 * Turns a web request into a task to wait for. Fetch watches the call and a deadline together and
 * reports failure by throwing; CommandPost builds a request that can be handed to it.
 */
#include "net/Fetch.h"

#include "engine/base/Error.h"
#include "engine/routine/Deadline.h"
#include "engine/web/Web.h"

namespace QProject {

Task<WebCall> Fetch(WebRequest request, float timeOut) {
    WebCall call = web().send(std::move(request), nullptr, [](const WebCall&) {});
    const Deadline deadline(seconds(timeOut));
    const auto isOver = [&] { return call.isDone() || deadline.overdue() >= 0; };
    co_await until(isOver);
    // An answer that arrives in the same frame as the deadline still counts, because only an
    // unfinished call is dropped.
    if (!call.isDone()) {
        call.release();
        throw TimeOut("there was no answer in time");
    }
    if (call.result() != WebResult::Success) throw Error(call.error());
    co_return call;
}

WebRequest CommandPost(std::string address, std::string bytes) {
    WebRequest request = WebRequest::post(std::move(address), std::move(bytes));
    request.headers.set("ContentType", "application/x-www-form-urlencoded");
    request.headers.set("Method", "POST");
    return request;
}

}  // namespace QProject
