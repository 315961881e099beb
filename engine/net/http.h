#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/task.h"

namespace Engine {

struct HttpHeader {
    std::string name, value;
};

enum class HttpMethod { Get, Head, Post };

struct HttpRequest {
    HttpMethod method = HttpMethod::Get;
    std::string url;  // http or https
    std::vector<HttpHeader> headers = {};
    std::string body = {};             // of a Post
    float timeout = 30;                // seconds for everything
    std::size_t mostBytes = 16 << 20;  // of the answer, unpacked: a longer one counts as none
};

// What a server has answered; an error status is an answer too. Without a connection there is only `problem`, which
// never names the address.
struct HttpResponse {
    int status = 200;
    std::string body = {};
    std::vector<HttpHeader> headers = {};
    bool hasConnection = true;
    std::string problem = {};
    double completedAt = 0;  // Clock::Real() at the end of the answer

    static HttpResponse NoConnection(std::string problem);
    bool IsSuccess() const { return hasConnection && status >= 200 && status < 300; }
    std::string Failure() const;  // why it is no success, for the log
    const std::string* Header(std::string_view name) const;  // ignores case; null when there is none
};

// Talks to servers:
//     const Task<HttpResponse> request = Http::Send({.url = address, .timeout = 10});
//     const HttpResponse answer = co_await request;
// (in two steps: g++ 12 destroys a request twice that a co_await fills by braces). The answer always comes on a later
// frame. Ending the task cancels the request.
class Http {
public:
    static Task<HttpResponse> Send(HttpRequest request);

    // For tests: answers all requests whose address begins with `prefix`, after some seconds of real time; the server
    // that was added last comes first. Without a window nothing else is reached; a server without a function stands for
    // the real one.
    using Server = std::function<HttpResponse(const HttpRequest&)>;
    static void Serve(std::string prefix, Server server, float seconds = 0);
};

}  // namespace Engine
