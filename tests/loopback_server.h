#pragma once
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

namespace Engine {

// A web server on this machine, with a port and a thread of its own, that the present TestApp can reach. It takes one
// request after the other and sends back what the test says, to the byte, so an answer can also be cut short. An empty
// one is silence until the other side gives up.
//     LoopbackServer server(LoopbackServer::Answer("200 OK", "hello"));
//     Http::Send({.url = server.url + "greeting"})
class LoopbackServer {
public:
    explicit LoopbackServer(std::string answer);
    ~LoopbackServer();  // waits for the end of the present request
    LoopbackServer(const LoopbackServer&) = delete;
    LoopbackServer& operator=(const LoopbackServer&) = delete;

    static std::string Answer(std::string_view status, std::string_view body, std::string_view headers = "");

    std::string url;

    void Say(std::string answer);  // from now on
    void Hold();                   // requests are taken, but get no answer
    void Release();                // until now
    void SendSlowly();             // from now on, a few bytes at a time
    std::string TakeAsked();       // all requests since the last call, as they came

    // From now on it sends what is asked for of a file, but stops after so many bytes each time.
    void Offer(std::string file, std::size_t most);

private:
    void Serve();
    std::string Take(int client);
    void Send(int client, const std::string& request);
    std::string PartOfFile(const std::string& request) const;

    int _socket;
    std::mutex _mutex;
    std::condition_variable _released;
    std::string _answer;
    std::string _file;  // empty: there is an answer
    std::size_t _most = 0;
    std::string _asked;
    bool _isHeld = false;
    bool _isSlow = false;
    std::thread _thread;
};

}  // namespace Engine
