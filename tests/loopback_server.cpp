/*
 * Plays an HTTP server over plain sockets. Its thread accepts a connection, reads one request,
 * notes it, waits while answers are held, sends one answer and closes. Meanwhile the test's thread
 * changes what is sent, so the fields that both use are guarded by one mutex. A change counts for
 * answers that Send hasn't copied yet.
 */
#include "tests/loopback_server.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>

#include "engine/net/http.h"
#include "engine/text/format.h"

namespace Engine {

// The body starts 4 bytes after the place where the empty line is found. Without a Content-Length
// the request ends with its headers.
static bool IsComplete(const std::string& request) {
    const std::size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (end == request.npos) return false;
    return length == request.npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
}

std::string LoopbackServer::Answer(std::string_view status, std::string_view body, std::string_view headers) {
    return Format("HTTP/1.1 {0}\r\n{1}Content-Length: {2}\r\n\r\n{3}", status, headers, body.size(), body);
}

LoopbackServer::LoopbackServer(std::string answer)
    : _socket(socket(AF_INET, SOCK_STREAM, 0)), _answer(std::move(answer)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // Port 0 lets the system pick a free one, which getsockname reads back for the url.
    bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
    listen(_socket, 8);
    url = Format("http://127.0.0.1:{0}/", ntohs(address.sin_port));
    setenv("no_proxy", "127.0.0.1", 1);
    Http::Serve("http://127.0.0.1", nullptr);
    _thread = std::thread([this] { Serve(); });
}

LoopbackServer::~LoopbackServer() {
    // A held answer has to go first, or the thread would never return to accept, which the
    // shutdown makes fail. The socket stays open until the join, as the thread uses it until then.
    Release();
    shutdown(_socket, SHUT_RDWR);
    _thread.join();
    close(_socket);
}

void LoopbackServer::Say(std::string answer) {
    const std::lock_guard lock(_mutex);
    _answer = std::move(answer);
    // In Send a file would win over the answer.
    _file.clear();
}

void LoopbackServer::Offer(std::string file, std::size_t most) {
    const std::lock_guard lock(_mutex);
    _file = std::move(file);
    _most = most;
}

void LoopbackServer::Hold() {
    const std::lock_guard lock(_mutex);
    _isHeld = true;
}

void LoopbackServer::Release() {
    const std::lock_guard lock(_mutex);
    _isHeld = false;
    _released.notify_all();
}

void LoopbackServer::SendSlowly() {
    const std::lock_guard lock(_mutex);
    _isSlow = true;
}

std::string LoopbackServer::TakeAsked() {
    const std::lock_guard lock(_mutex);
    return std::exchange(_asked, {});
}

void LoopbackServer::Serve() {
    for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) {
        Send(client, Take(client));
    }
}

std::string LoopbackServer::Take(int client) {
    std::string request;
    char part[4096];
    while (!IsComplete(request)) {
        const ssize_t count = recv(client, part, sizeof part, 0);
        if (count <= 0) break;
        request.append(part, std::size_t(count));
    }
    // Noted before the answer goes out, so a test that has its answer finds the request in
    // TakeAsked.
    const std::lock_guard lock(_mutex);
    _asked += request;
    return request;
}

// Needs the mutex held. The headers promise the whole rest, but at most _most bytes follow: of a
// 10 byte file asked for from 2 on, with _most 4, Content-Length says 8 and bytes 2 to 5 are sent.
std::string LoopbackServer::PartOfFile(const std::string& request) const {
    const std::size_t range = request.find("Range: bytes=");
    const std::size_t from = range == request.npos ? 0 : std::stoul(request.substr(range + 13));
    const std::string rest = _file.substr(std::min(from, _file.size()));
    const std::string headers = Format("Content-Range: bytes {0}-{1}/{2}\r\n", from, _file.size() - 1, _file.size());
    const std::string all = Answer("206 Partial Content", rest, headers);
    return all.substr(0, all.size() - rest.size() + std::min(rest.size(), _most));
}

void LoopbackServer::Send(int client, const std::string& request) {
    std::unique_lock lock(_mutex);
    _released.wait(lock, [this] { return !_isHeld; });
    const std::string answer = _file.empty() ? _answer : PartOfFile(request);
    const std::size_t step = _isSlow ? 16 : answer.size();
    // The copy is sent without the lock, so that a slow answer doesn't block the test's calls.
    lock.unlock();

    for (std::size_t at = 0; at < answer.size(); at += step) {
        if (at > 0) std::this_thread::sleep_for(std::chrono::milliseconds(2));
        // With MSG_NOSIGNAL a client that has hung up causes an error here, not a SIGPIPE that
        // would end the process.
        send(client, answer.data() + at, std::min(step, answer.size() - at), MSG_NOSIGNAL);
    }
    char rest;
    if (answer.empty()) recv(client, &rest, 1, 0);
}

}  // namespace Engine
