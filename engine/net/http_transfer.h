#pragma once
#include "engine/net/http.h"

namespace Engine {

// A request on its way through the net. It is cancelled when this object goes before the answer has come.
class HttpTransfer {
public:
    explicit HttpTransfer(HttpRequest request);
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;
    ~HttpTransfer();

    Task<HttpResponse> Answer() const { return _answer; }

private:
    int _id;
    Task<HttpResponse> _answer;
};

}  // namespace Engine
