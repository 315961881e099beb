/*
 * Decides who answers a request: a server given by Serve, the real net, or nobody. Send makes the
 * choice at once, and one of three coroutines then delivers the response on a later frame.
 * Failures take the same way as answers, as a response without a connection, so callers have one
 * result to look at.
 */
#include "engine/net/http.h"

#include <algorithm>
#include <ranges>

#include "engine/base/app_settings.h"
#include "engine/base/at_start.h"
#include "engine/net/http_transfer.h"
#include "engine/text/format.h"
#include "engine/text/letters.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Engine {
namespace {

struct Served {
    std::string prefix;
    Http::Server server;
    float seconds;
};
std::vector<Served> served;
const AtStart reset([] { served.clear(); });

// The result points into the list and holds until that changes. Send therefore copies what it
// needs before any waiting begins.
const Served* FindServer(const std::string& url) {
    const auto found = std::ranges::find_if(std::views::reverse(served),
                                            [&](const Served& one) { return url.starts_with(one.prefix); });
    return found == served.rend() ? nullptr : &*found;
}

// Whoever fills in a header must not be able to add another one.
bool HasLineBreak(const HttpHeader& header) {
    return (header.name + header.value).find_first_of("\r\n") != std::string::npos;
}

// Takes its parameters by value: they must live on in the coroutine while it waits, when the
// caller's are long gone.
Task<HttpResponse> AnswerFrom(Http::Server server, float seconds, HttpRequest request) {
    // Waits for whichever ends first: a server of 40 seconds against a timeout of 30 fails after
    // 30, and its function isn't called.
    co_await RealSeconds(std::min(seconds, request.timeout));
    HttpResponse response =
        seconds > request.timeout ? HttpResponse::NoConnection("the server took too long") : server(request);
    response.completedAt = Clock::Real();
    co_return response;
}

Task<HttpResponse> Refuse(std::string problem) {
    // Keeps the promise that an answer comes on a later frame, even when the refusal is known at
    // once.
    co_await NextFrame();
    HttpResponse response = HttpResponse::NoConnection(std::move(problem));
    response.completedAt = Clock::Real();
    co_return response;
}

// Looks for the answer in each frame: whoever waits for the clock ends with the app.
Task<HttpResponse> AskTheNet(HttpRequest request) {
    // Lives in the coroutine, so ending that early destroys the transfer too and thereby cancels
    // the request.
    const HttpTransfer transfer(std::move(request));
    const Task<HttpResponse> answer = transfer.Answer();
    co_await Until([&answer] { return answer.IsOver(); });
    co_return answer.Result();
}

}  // namespace

HttpResponse HttpResponse::NoConnection(std::string problem) {
    return {.status = 0, .hasConnection = false, .problem = std::move(problem)};
}

std::string HttpResponse::Failure() const {
    return hasConnection ? Format("the server answers with status {0}", status) : problem;
}

const std::string* HttpResponse::Header(std::string_view name) const {
    for (const HttpHeader& header : headers) {
        if (IsSameWord(header.name, name)) return &header.value;
    }
    return nullptr;
}

Task<HttpResponse> Http::Send(HttpRequest request) {
    if (std::ranges::any_of(request.headers, HasLineBreak)) return Refuse("a header with a line break");
    const Served* found = FindServer(request.url);
    // An entry without a function falls through both checks to the real net, even when there is no
    // window.
    if (found && found->server) return AnswerFrom(found->server, found->seconds, std::move(request));
    if (!found && !AppSettings::Current().hasWindow) return Refuse("no server was given for " + request.url);
    return AskTheNet(std::move(request));
}

void Http::Serve(std::string prefix, Server server, float seconds) {
    served.push_back({std::move(prefix), std::move(server), seconds});
}

}  // namespace Engine
