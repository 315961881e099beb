/*
 * Runs requests with curl on one thread of its own and brings the answers back to the main thread.
 * An HttpTransfer enters its answer in `waiting` under a new id and hands the request to the
 * NetThread, which turns it into a Transfer. When curl is done, Finish posts the response to
 * Arrive, which looks up the id and completes the answer. The two threads share just the lists
 * behind the mutex; `waiting` belongs to one side, the transfers to the other.
 */
#include "engine/net/http_transfer.h"

#include <curl/curl.h>

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/data/workers.h"
#include "engine/text/letters.h"
#include "engine/text/parse.h"
#include "engine/time/system_clock.h"

namespace Engine {
namespace {

std::map<int, TaskSource<HttpResponse>> waiting;  // known to the main thread only

void Arrive(int id, HttpResponse response, double completed) {
    const auto found = waiting.find(id);
    // The request may have been cancelled while its answer was already posted.
    if (found == waiting.end()) return;
    // Dates the answer back by the time it lay waiting for the main thread: completed at 100.00
    // and taken up at 100.02, it gets the present time less 0.02.
    response.completedAt = Clock::Real() - (SystemClock()->Seconds() - completed);
    const TaskSource<HttpResponse> answer = found->second;
    // The entry goes before the answer is completed, so whatever that sets off finds the map in
    // order and may change it.
    waiting.erase(found);
    answer.Complete(std::move(response));
}

constexpr std::size_t MostBytesOfHeaders = 1 << 17;  // of all answers on the way, trailers included

// One request in the hands of curl.
class Transfer {
public:
    Transfer(CURLM* multi, int id, HttpRequest request)
        : id(id), _multi(multi), _easy(curl_easy_init()), _request(std::move(request)) {
        for (const HttpHeader& header : _request.headers) {
            // Curl takes "Name:" for a header to leave out, and "Name;" for one without a value.
            const std::string line = header.name + (header.value.empty() ? ";" : ": " + header.value);
            _headers = curl_slist_append(_headers, line.c_str());
        }
        const bool isSafe = IsSameWord(_request.url.substr(0, 6), "https:");
        // Lets Finish get from curl's handle back to this object.
        Set(CURLOPT_PRIVATE, this);
        // Keeps curl from using signals for its timeouts, which don't go well with several
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_URL, _request.url.c_str());
        Set(CURLOPT_HTTPHEADER, _headers);
        Set(CURLOPT_TIMEOUT_MS, std::max(1L, long(_request.timeout * 1000)));  // 0 would mean forever
        Set(CURLOPT_QUICK_EXIT, 1L);       // else everything waits for a name server that doesn't answer
        Set(CURLOPT_ACCEPT_ENCODING, "");  // whatever curl can unpack
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        // A request that began encrypted must not be led on to an unencrypted address.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, isSafe ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 5L);
        Set(CURLOPT_POSTREDIR, long(CURL_REDIR_POST_ALL));  // else it arrives as a question for nothing
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &TakeBody);
        if (_request.method == HttpMethod::Head) Set(CURLOPT_NOBODY, 1L);
        if (_request.method == HttpMethod::Post) {
            // The size is given because a body may contain zero bytes, where curl would otherwise
            // stop. Curl doesn't copy the body: it reads from _request, which therefore has to
            // last as long as the handle.
            Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_request.body.size()));
            Set(CURLOPT_POSTFIELDS, _request.body.data());
        }
        curl_multi_add_handle(_multi, _easy);
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer() {
        // The handle must leave the multi handle before it is cleaned up, and the header list must
        // outlast it because curl only points to it.
        curl_multi_remove_handle(_multi, _easy);
        curl_easy_cleanup(_easy);
        curl_slist_free_all(_headers);
    }

    HttpResponse TakeResponse(CURLcode result) {
        constexpr int TooLarge = 100;  // libcurl 8.6 and newer say so of headers
        // A write error is what curl reports when TakeHeader or TakeBody returns 0 for going over
        // its limit.
        if (result == CURLE_WRITE_ERROR || result == TooLarge) {
            return HttpResponse::NoConnection("the answer is too long");
        }
        if (result != CURLE_OK) return HttpResponse::NoConnection(curl_easy_strerror(result));
        long status = 0;
        curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
        _response.status = int(status);
        // Moves the response out, so this can be called once per transfer.
        return std::move(_response);
    }

    const int id;

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(_easy, option, value);
    }

    static std::size_t TakeHeader(char* text, std::size_t, std::size_t size, void* user) {
        Transfer& transfer = *static_cast<Transfer*>(user);
        transfer._bytesOfHeaders += size;
        if (transfer._bytesOfHeaders > MostBytesOfHeaders) return 0;  // ends the transfer
        auto& headers = transfer._response.headers;
        // Curl gives the length and no closing zero, so the text must not be read as a C string.
        const std::string_view line(text, size);
        if (line.starts_with("HTTP/")) headers.clear();  // those before were of a redirect
        // Splits at the first colon, as values may have more of them. The status line and the
        // empty last line normally have none and are passed over.
        if (const std::size_t colon = line.find(':'); colon != line.npos) {
            headers.push_back(
                {std::string(Trimmed(line.substr(0, colon))), std::string(Trimmed(line.substr(colon + 1)))});
        }
        return size;
    }
    static std::size_t TakeBody(char* bytes, std::size_t, std::size_t size, void* user) {
        Transfer& transfer = *static_cast<Transfer*>(user);
        std::string& body = transfer._response.body;
        // Curl unpacks before it calls this, so a small packed answer that grows huge is stopped
        // as well.
        if (body.size() + size > transfer._request.mostBytes) return 0;
        body.append(bytes, size);
        return size;
    }

    CURLM* _multi;
    CURL* _easy;
    HttpRequest _request;
    HttpResponse _response;
    std::size_t _bytesOfHeaders = 0;
    curl_slist* _headers = nullptr;
};

// The thread that all requests run on.
class NetThread {
public:
    NetThread() : _multi(Begin()), _thread([this] { Run(); }) {}
    ~NetThread() {
        // The order matters: the thread must have ended before its transfers are touched here, and
        // these must leave the multi handle before that is cleaned up.
        Tell([this] { _isClosing = true; });
        _thread.join();
        _transfers.clear();
        curl_multi_cleanup(_multi);
    }

    void Add(int id, HttpRequest request) {
        Tell([&] { _added.emplace(id, std::move(request)); });
    }
    void Cancel(int id) {
        Tell([&] {
            // A request not yet taken up is simply dropped. One already running is ended by
            // Listen; an id it doesn't know does no harm there.
            _added.erase(id);
            _cancelled.push_back(id);
        });
    }

private:
    static CURLM* Begin() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }

    template <class Change>
    void Tell(const Change& change) {
        {
            const std::lock_guard lock(_mutex);
            change();
        }
        // Wakes the thread after the lock is released, so that it needn't wait for it. A wakeup
        // that comes before the poll isn't lost: the next poll then returns at once.
        curl_multi_wakeup(_multi);
    }

    void Run() {
        while (Listen()) {
            int count = 0;
            curl_multi_perform(_multi, &count);
            while (const CURLMsg* message = curl_multi_info_read(_multi, &count)) Finish(*message);
            // Sleeps until there is traffic, a timeout of curl's or a wakeup, for a minute at
            // most.
            curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
        }
    }

    bool Listen() {
        const std::lock_guard lock(_mutex);
        // This runs on the net thread, so transfers begin and end where curl works with them.
        for (const int id : _cancelled) _transfers.erase(id);
        _cancelled.clear();
        for (auto& [id, request] : _added) {
            _transfers.emplace(id, std::make_unique<Transfer>(_multi, id, std::move(request)));
        }
        _added.clear();
        return !_isClosing;
    }

    void Finish(const CURLMsg& message) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message.easy_handle, CURLINFO_PRIVATE, &transfer);
        const int id = transfer->id;
        // The time is taken here, since the main thread may get to the answer much later.
        Workers::Post([id, response = transfer->TakeResponse(message.data.result),
                       completed = SystemClock()->Seconds()] { Arrive(id, response, completed); });
        // Comes last: it destroys the transfer and takes its handle from curl, after which the
        // message is no longer valid.
        _transfers.erase(id);
    }

    CURLM* _multi;
    std::mutex _mutex;
    std::map<int, HttpRequest> _added;
    std::vector<int> _cancelled;
    bool _isClosing = false;
    std::map<int, std::unique_ptr<Transfer>> _transfers;  // known to the thread only
    // Declared last, so that everything Run uses is already there when the thread starts.
    std::thread _thread;
};

NetThread& Net() {
    static NetThread net;
    return net;
}

}  // namespace

HttpTransfer::HttpTransfer(HttpRequest request) {
    static int last = 0;
    _id = ++last;
    const TaskSource<HttpResponse> answer;
    _answer = answer.GetTask();
    // Entered before the thread hears of the request, so no answer can come too early to find it.
    waiting.emplace(_id, answer);
    Net().Add(_id, std::move(request));
}

HttpTransfer::~HttpTransfer() {
    // Arrive has already removed the entry of a finished request, and there is nothing left to
    // cancel.
    if (_answer.IsOver()) return;
    waiting.erase(_id);
    Net().Cancel(_id);
}

}  // namespace Engine
