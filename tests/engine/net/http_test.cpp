/*
 * Tests Http first with scripted servers that answer inside the program, then over real
 * connections to a LoopbackServer on this machine. Requests are tasks that move on only while the
 * app runs frames, so the tests drive frames until a task is over. The rest covers redirects,
 * limits on length, and what becomes of a request when its task or the whole app ends.
 */
#include "engine/net/http.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/time/wait.h"
#include "tests/loopback_server.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Runs frames until the task is over, with a pause of 1 ms each so that real connections get time
// to answer. After 5000 frames, at least 5 s, it gives up with a problem text, so a stuck request
// fails the test instead of hanging it.
HttpResponse WaitFor(TestApp& app, const Task<HttpResponse>& task) {
    task.Run();
    for (int i = 0; i < 5000 && !task.IsOver(); ++i) {
        app.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // A task that was ended is over but not done and has no result to read.
    return task.IsDone() ? task.Result() : HttpResponse::NoConnection("the test has given up");
}

TEST(Http, AnswersFromScriptedServersComeOnALaterFrame) {
    TestApp app;
    Http::Serve("https://shop.test/", [](const HttpRequest& request) {
        return HttpResponse{.status = 404, .body = "no " + request.url, .headers = {{"Date", "today"}}};
    });
    // The address for all of shop.test fits this one too; the cases below expect this server to
    // answer, after its 2 seconds.
    Http::Serve(
        "https://shop.test/slow", [](const HttpRequest&) { return HttpResponse(); }, 2);

    const Task<HttpResponse> answer = Http::Send({.url = "https://shop.test/ball"}).Run();
    // Even a scripted answer never comes within Run, so callers can rely on at least one frame in
    // between.
    EXPECT_FALSE(answer.IsOver());
    app.Frame();
    ASSERT_TRUE(answer.IsDone());
    EXPECT_EQ(answer.Result().status, 404);
    EXPECT_EQ(answer.Result().body, "no https://shop.test/ball");
    EXPECT_TRUE(answer.Result().hasConnection) << "an error status is an answer";
    // Case doesn't matter in header names, but the whole name has to match.
    EXPECT_EQ(*answer.Result().Header("dATE"), "today");
    EXPECT_EQ(answer.Result().Header("Dat"), nullptr);
    EXPECT_DOUBLE_EQ(answer.Result().completedAt, Clock::Real());

    // The slow server needs 2 s: a timeout of 3 lets it answer, while a timeout of 1 ends the
    // request after 1 s. The last two fail at once.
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
        // An empty problem text means that an answer came.
        EXPECT_EQ(response.hasConnection, !*problem) << name;
        EXPECT_NEAR(response.completedAt - start, seconds, 0.02) << name;
    }
}

class RealHttp : public testing::Test {
protected:
    TestApp app;
};

TEST_F(RealHttp, SendsEveryKindOfRequest) {
    // An error status shows that 503 still counts as an answer, with its body and headers intact.
    LoopbackServer server(LoopbackServer::Answer("503 Busy", "later", "Date: Tue, 01 Dec 2026 12:00:00 GMT\r\n"));
    HttpResponse answer =
        WaitFor(app, Http::Send({.url = server.url + "a", .headers = {{"Cache-Control", "no-cache"}}}));
    std::string asked = server.TakeAsked();
    EXPECT_TRUE(asked.starts_with("GET /a HTTP/1.1\r\n"));
    EXPECT_NE(asked.find("\r\nCache-Control: no-cache\r\n"), std::string::npos);
    EXPECT_TRUE(answer.hasConnection) << answer.problem;
    EXPECT_EQ(answer.status, 503);
    EXPECT_EQ(answer.body, "later");
    EXPECT_EQ(*answer.Header("date"), "Tue, 01 Dec 2026 12:00:00 GMT");

    answer = WaitFor(app, Http::Send({.method = HttpMethod::Head, .url = server.url}));
    EXPECT_TRUE(server.TakeAsked().starts_with("HEAD / "));
    EXPECT_EQ(answer.status, 503);
    // An answer to HEAD carries no body, though this server was set up with "later".
    EXPECT_EQ(answer.body, "");

    WaitFor(app, Http::Send({.method = HttpMethod::Post, .url = server.url, .body = R"({"a": 1})"}));
    asked = server.TakeAsked();
    EXPECT_TRUE(asked.starts_with("POST / "));
    // The body follows the blank line after the headers and nothing may come after it.
    EXPECT_TRUE(asked.ends_with("\r\n\r\n{\"a\": 1}"));
}

TEST_F(RealHttp, TellsAMissingConnectionFromAnAnswer) {
    LoopbackServer silent("");
    LoopbackServer toFile(LoopbackServer::Answer("302 Found", "", "Location: file:///etc/hostname\r\n"));
    // In turn: a server that stays silent past the timeout, a redirect to a local file, a port
    // where nothing should be listening, and a port that isn't a number.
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
    LoopbackServer last(LoopbackServer::Answer("200 OK", "here", "X-Here: yes\r\n"));
    // Both answers carry X-Here, so headers kept from the first would show as "no".
    LoopbackServer first(LoopbackServer::Answer("302 Found", "", "X-Here: no\r\nLocation: " + last.url + "\r\n"));
    const HttpResponse answer = WaitFor(app, Http::Send({.url = first.url}));
    EXPECT_EQ(answer.body, "here");
    EXPECT_EQ(*answer.Header("X-Here"), "yes");
}

// Many clients turn a POST into a GET after a 302; here the method and the body must both reach
// the second server.
TEST_F(RealHttp, APostStaysOneWhenItIsRedirected) {
    LoopbackServer last(LoopbackServer::Answer("200 OK", "here"));
    LoopbackServer first(LoopbackServer::Answer("302 Found", "", "Location: " + last.url + "\r\n"));
    WaitFor(app, Http::Send({.method = HttpMethod::Post, .url = first.url, .body = "question"}));
    const std::string asked = last.TakeAsked();
    EXPECT_TRUE(asked.starts_with("POST / ") && asked.ends_with("question")) << asked;
}

TEST_F(RealHttp, RefusesWhatIsTooLong) {
    LoopbackServer server(LoopbackServer::Answer("200 OK", std::string(1000, 'x')));
    // The limit is inclusive: 1000 bytes pass with mostBytes = 1000 and fail with 999.
    EXPECT_EQ(WaitFor(app, Http::Send({.url = server.url, .mostBytes = 999})).problem, "the answer is too long");
    EXPECT_EQ(WaitFor(app, Http::Send({.url = server.url, .mostBytes = 1000})).body.size(), 1000u);

    std::string endless;
    // 50,000 lines of 6 bytes make 300,000 bytes of headers, refused although the body is empty.
    for (int i = 0; i < 50'000; ++i) endless += "X: y\r\n";
    server.Say(LoopbackServer::Answer("200 OK", "", endless));
    EXPECT_EQ(WaitFor(app, Http::Send({.url = server.url})).problem, "the answer is too long");
    // The chunk of length 0 ends the body, and the lines after it are trailers, which reach the
    // client by another way than the headers before the body.
    server.Say("HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n0\r\n" + endless + "\r\n");
    EXPECT_EQ(WaitFor(app, Http::Send({.url = server.url})).problem, "the answer is too long") << "trailers";
}

TEST_F(RealHttp, IsCancelledWithItsTask) {
    LoopbackServer silent("");
    const Task<HttpResponse> task = Http::Send({.url = silent.url}).Run();
    // One frame lets the request get under way before it is ended.
    app.Frame();
    task.End();
    EXPECT_TRUE(task.IsOver());
    // The further frames give a late result the chance to show up; the ended task must not become
    // done.
    app.Frame(3);
    EXPECT_FALSE(task.IsDone());
    // The server's end waits for that of the connection: without the cancelling, this test would last 30 s.
}

// The request is taken by value because the coroutine outlives the call. The flag is a reference,
// so the caller has to keep it alive for as long as the coroutine may run.
Task<> AskAndGoOn(HttpRequest request, bool& hasGoneOn) {
    try {
        co_await Http::Send(request);
    } catch (...) {}
    // Reached after an exception as well, so the flag stays false only if the coroutine is never
    // resumed at all.
    hasGoneOn = true;
}

TEST(Http, WhoWaitsForAnAnswerEndsWithTheApp) {
    // Held by a pointer so that the app can be destroyed in the middle of the test, while the
    // request is still waiting.
    auto app = std::make_unique<TestApp>();
    LoopbackServer silent("");
    bool hasGoneOn = false;
    AskAndGoOn({.url = silent.url}, hasGoneOn).Run();
    app->Frame();
    app.reset();
    // Starting another app must not wake what waited in the first.
    const TestApp next;
    EXPECT_FALSE(hasGoneOn);
}

}  // namespace
}  // namespace Engine
