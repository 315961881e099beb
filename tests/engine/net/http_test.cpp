#include "engine/net/http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/time/wait.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

HttpResponse WaitFor(TestApp& app, const Task<HttpResponse>& task) {
    task.Run();
    for (int i = 0; i < 5000 && !task.IsOver(); ++i) {
        app.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return task.IsDone() ? task.Result() : HttpResponse::NoConnection("the test has given up");
}

TEST(Http, AnswersFromScriptedServersComeOnALaterFrame) {
    TestApp app;
    Http::Serve("https://shop.test/", [](const HttpRequest& request) {
        return HttpResponse{.status = 404, .body = "no " + request.url, .headers = {{"Date", "today"}}};
    });
    Http::Serve(
        "https://shop.test/slow", [](const HttpRequest&) { return HttpResponse(); }, 2);

    const Task<HttpResponse> answer = Http::Send({.url = "https://shop.test/ball"}).Run();
    EXPECT_FALSE(answer.IsOver());
    app.Frame();
    ASSERT_TRUE(answer.IsDone());
    EXPECT_EQ(answer.Result().status, 404);
    EXPECT_EQ(answer.Result().body, "no https://shop.test/ball");
    EXPECT_TRUE(answer.Result().hasConnection) << "an error status is an answer";
    EXPECT_EQ(*answer.Result().Header("dATE"), "today");
    EXPECT_EQ(answer.Result().Header("Dat"), nullptr);
    EXPECT_DOUBLE_EQ(answer.Result().completedAt, Clock::Real());

    const struct {
        const char* name;
        HttpRequest request;
        float seconds;
        const char* problem;
    } cases[] = {
        {"in time", {.url = "https://shop.test/slow", .timeout = 3}, 2, ""},
        {"too slow", {.url = "https://shop.test/slow", .timeout = 1}, 1, "the server took too long"},
        {"unknown", {.url = "https://elsewhere.test/"}, 0, "no server was given for https://elsewhere.test/"},
        {"smuggled", {.url = "https://shop.test/", .headers = {{"A", "b\r\nC: d"}}}, 0, "a header with a line break"},
    };
    for (const auto& [name, request, seconds, problem] : cases) {
        const double start = Clock::Real();
        const HttpResponse response = WaitFor(app, Http::Send(request));
        EXPECT_EQ(response.problem, problem) << name;
        EXPECT_EQ(response.hasConnection, !*problem) << name;
        EXPECT_NEAR(response.completedAt - start, seconds, 0.02) << name;
    }
}

// A server on this machine that answers one request after the other with the same text, and keeps what it was asked.
class TinyServer {
public:
    explicit TinyServer(std::string answer) : _answer(std::move(answer)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        listen(_socket, 8);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
        _thread = std::thread([this] { Serve(); });
    }
    ~TinyServer() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

    std::string url;
    std::string asked;  // to be read when the answer has come

private:
    void Serve() {
        for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) {
            char part[4096];
            std::string request;
            while (!IsComplete(request)) {
                const ssize_t count = recv(client, part, sizeof part, 0);
                if (count <= 0) break;
                request.append(part, std::size_t(count));
            }
            asked += request;
            send(client, _answer.data(), _answer.size(), MSG_NOSIGNAL);
            if (_answer.empty()) recv(client, part, sizeof part, 0);  // silent until the other side gives up
        }
    }
    static bool IsComplete(const std::string& request) {
        const std::size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (end == request.npos) return false;
        return length == request.npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
    }

    std::string _answer;
    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};

class RealHttp : public testing::Test {
protected:
    RealHttp() {
        setenv("no_proxy", "127.0.0.1", 1);
        Http::Serve("http://127.0.0.1", nullptr);
    }
    TestApp app;
};

TEST_F(RealHttp, SendsEveryKindOfRequest) {
    TinyServer server("HTTP/1.1 503 Busy\r\nDate: Tue, 01 Dec 2026 12:00:00 GMT\r\nContent-Length: 5\r\n\r\nlater");
    HttpResponse answer =
        WaitFor(app, Http::Send({.url = server.url + "a", .headers = {{"Cache-Control", "no-cache"}}}));
    EXPECT_TRUE(server.asked.starts_with("GET /a HTTP/1.1\r\n"));
    EXPECT_NE(server.asked.find("\r\nCache-Control: no-cache\r\n"), std::string::npos);
    EXPECT_TRUE(answer.hasConnection) << answer.problem;
    EXPECT_EQ(answer.status, 503);
    EXPECT_EQ(answer.body, "later");
    EXPECT_EQ(*answer.Header("date"), "Tue, 01 Dec 2026 12:00:00 GMT");

    server.asked.clear();
    answer = WaitFor(app, Http::Send({.method = HttpMethod::Head, .url = server.url}));
    EXPECT_TRUE(server.asked.starts_with("HEAD / "));
    EXPECT_EQ(answer.status, 503);
    EXPECT_EQ(answer.body, "");

    server.asked.clear();
    WaitFor(app, Http::Send({.method = HttpMethod::Post, .url = server.url, .body = R"({"a": 1})"}));
    EXPECT_TRUE(server.asked.starts_with("POST / "));
    EXPECT_TRUE(server.asked.ends_with("\r\n\r\n{\"a\": 1}"));
}

TEST_F(RealHttp, TellsAMissingConnectionFromAnAnswer) {
    TinyServer silent("");
    TinyServer toFile("HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n");
    const HttpRequest cases[] = {
        {.url = silent.url, .timeout = 0.1f},
        {.url = toFile.url},
        {.url = "http://127.0.0.1:1/"},
        {.url = "http://127.0.0.1:port/"},
    };
    for (const HttpRequest& request : cases) {
        const HttpResponse answer = WaitFor(app, Http::Send(request));
        EXPECT_FALSE(answer.hasConnection) << request.url;
        EXPECT_NE(answer.problem, "") << request.url;
        EXPECT_EQ(answer.body, "") << request.url;
    }
    Http::Serve("file://", nullptr);
    EXPECT_FALSE(WaitFor(app, Http::Send({.url = "file:///etc/hostname"})).hasConnection);
}

TEST_F(RealHttp, FollowsRedirects) {
    TinyServer last("HTTP/1.1 200 OK\r\nX-Here: yes\r\nContent-Length: 4\r\n\r\nhere");
    TinyServer first("HTTP/1.1 302 Found\r\nX-Here: no\r\nLocation: " + last.url + "\r\nContent-Length: 0\r\n\r\n");
    const HttpResponse answer = WaitFor(app, Http::Send({.url = first.url}));
    EXPECT_EQ(answer.body, "here");
    EXPECT_EQ(*answer.Header("X-Here"), "yes");
}

TEST_F(RealHttp, IsCancelledWithItsTask) {
    TinyServer silent("");
    const Task<HttpResponse> task = Http::Send({.url = silent.url}).Run();
    app.Frame();
    task.End();
    EXPECT_TRUE(task.IsOver());
    app.Frame(3);
    EXPECT_FALSE(task.IsDone());
    // The server's end waits for that of the connection: without the cancelling, this test would last 30 s.
}

}  // namespace
}  // namespace Engine
