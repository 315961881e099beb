#pragma once
#include "engine/net/http.h"
#include "engine/scene/text/json_fields.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {

// Answers for the cloud service without a net, on the clock of the test.
class PlayedCloud {
public:
    PlayedCloud() { AnswerAfter(0); }

    // What the content says of the service.
    static constexpr std::string_view Asset = R"({ "CloudService": { "address": "https://cloud.test",
        "projectId": "own", "apiKey": "own key", "bundleId": "org.letters" } })";

    void AnswerAfter(float seconds) {
        Engine::Http::Serve(
            "https://cloud.test", [this](const Engine::HttpRequest& request) { return Answer(request); }, seconds);
    }

    std::map<std::string, std::map<std::string, std::string>> projects;  // values by the project's id
    int status = 200;
    Engine::Json question;  // the last one

private:
    Engine::HttpResponse Answer(const Engine::HttpRequest& request) {
        question = Engine::Json::Parse(request.body, "question");
        Engine::Json answer = Engine::Json::Object();
        answer.Set("values", Engine::ToJson(projects[question["project"].text]));
        return {.status = status, .body = answer.Write()};
    }
};

}  // namespace TC::World::RemoteConfig
