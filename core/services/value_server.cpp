#include "core/services/value_server.h"

#include "engine/net/http.h"
#include "engine/scene/text/json_fields.h"
#include "engine/text/format.h"

namespace Services {

using namespace Engine;

namespace {

// Keys and values must not be read on their way. A server on this device is for tests and developers.
bool IsPrivate(std::string_view address) {
    if (address.starts_with("https://")) return true;
    constexpr std::string_view plain = "http://";
    if (!address.starts_with(plain) || address.find('@') != address.npos) return false;
    address.remove_prefix(plain.size());
    const std::string_view host = address.substr(0, address.find_first_of(":/?#"));
    return host == "127.0.0.1" || host == "localhost";
}

Json AnswerIn(const std::string& body) {
    try {
        return Json::Parse(body, "answer");
    } catch (const JsonError&) {
        throw std::runtime_error("the answer is no JSON");  // whatever it is may be long
    }
}

}  // namespace

Task<ValueServer::Texts> ValueServer::Ask(std::string address, std::string key, Texts question, float timeoutSeconds) {
    if (!IsPrivate(address)) throw std::runtime_error("the address is neither https nor on this device");
    // A redirect to another host doesn't get this header: a header of our own it would get.
    const Task<HttpResponse> request = Http::Send({
        .method = HttpMethod::Post,
        .url = address,
        .headers = {{"Authorization", "Bearer " + key}, {"Content-Type", "application/json"}},
        .body = ToJson(question).Write(false),
        .timeout = timeoutSeconds,
        .mostBytes = 1 << 18,  // is read in a moment, whatever it holds
    });
    const HttpResponse response = co_await request;
    if (!response.hasConnection) {
        throw std::runtime_error(
            Format("no connection, or no whole answer within {0} s: {1}", timeoutSeconds, response.problem));
    }
    if (!response.IsSuccess()) throw std::runtime_error(response.Failure());

    const Json answer = AnswerIn(response.body);
    const Json* values = answer.Find("values");
    if (!values || values->kind != Json::Kind::Object) throw std::runtime_error("the answer holds no values");
    Texts texts;
    for (const Json& value : values->items) {
        if (value.kind == Json::Kind::Null) continue;
        texts[value.name] = value.kind == Json::Kind::Text ? value.text : value.Write(false);
    }
    co_return texts;
}

}  // namespace Services
