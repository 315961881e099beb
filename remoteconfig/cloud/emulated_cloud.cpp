/*
 * Answers for the cloud from data in an asset, with delays and failures as the asset says. Fetch
 * puts an answer into the fetched values, Activate copies these to the active ones, and reads see
 * the active ones alone. Both sets are saved under the app's name, and EnsureInitialized brings
 * them back.
 */
#include "remoteconfig/cloud/emulated_cloud.h"

#include "engine/data/save_file.h"
#include "engine/scene/component.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace TC::World::RemoteConfig {

using namespace Engine;
using Values = std::map<std::string, std::string>;

static const Registered<EmulatedCloud> registered;

namespace {

// What a device remembers of a project from one run of the app to the next.
struct Memory {
    Values active;
    Values fetched;
    std::int64_t fetchedAt = 0;  // ticks, UTC

    void Describe(Fields& field) {
        field("active", active);
        field("fetched", fetched);
        field("fetchedAt", fetchedAt);
    }
};

class EmulatedApp : public CloudApp {
public:
    EmulatedApp(EmulatedCloud& cloud, std::string name, std::string projectId)
        : _cloud(cloud), _name(std::move(name)), _projectId(std::move(projectId)) {}

    Task<> EnsureInitialized() override {
        // Replaces what is in memory, so it comes before the first read or fetch.
        _memory = SaveFile("cloud").Read<Memory>(_name);
        return DoneTask();
    }
    CloudFetchSettings FetchSettings() const override { return _settings; }
    Task<> SetFetchSettings(CloudFetchSettings settings) override {
        _settings = settings;
        return DoneTask();
    }

    Task<> Fetch(float maxAgeMinutes) override {
        // With 2 minutes allowed, an answer 90 s old serves and one of 120 s doesn't; 0 minutes
        // asks each time. A negative age, after the clock was set back, counts as too old.
        const double age = Clock::UtcNow().SecondsSince({_memory.fetchedAt});
        if (age >= 0 && age < maxAgeMinutes * 60) co_return;
        // A throw leaves here before anything is stored, so the earlier values and their time
        // stay.
        _memory.fetched = co_await _cloud.Answer(_projectId, float(_settings.timeoutMs) / 1000);
        _memory.fetchedAt = Clock::UtcNow().ticks;
        SaveFile("cloud").Write(_name, _memory);
    }
    Task<> Activate() override {
        _memory.active = _memory.fetched;
        SaveFile("cloud").Write(_name, _memory);
        return DoneTask();
    }

    std::vector<std::string> Keys() const override {
        std::vector<std::string> keys;
        for (const auto& [key, value] : _memory.active) keys.push_back(key);
        return keys;
    }
    CloudValue GetValue(const std::string& name) const override {
        const auto found = _memory.active.find(name);
        return found == _memory.active.end() ? CloudValue() : CloudValue{found->second, CloudValue::Source::Remote};
    }

private:
    EmulatedCloud& _cloud;
    std::string _name;
    std::string _projectId;
    CloudFetchSettings _settings{60'000, 0};
    Memory _memory;
};

}  // namespace

void EmulatedCloud::Project::Describe(Fields& field) {
    field("values", values);
    field("delay", delay);
    field("failure", failure);
}

EmulatedCloud::~EmulatedCloud() = default;

void EmulatedCloud::Describe(Fields& field) {
    field("projects", projects);
    field("bundleId", bundleId);
    field("status", status);
}

CloudApp& EmulatedCloud::DefaultApp() {
    if (CloudApp* app = FindApp(DefaultAppName())) return *app;
    CloudAppOptions options;
    options.projectId = "default";
    return CreateApp(DefaultAppName(), options);
}

CloudApp* EmulatedCloud::FindApp(const std::string& name) {
    const auto found = _apps.find(name);
    return found == _apps.end() ? nullptr : found->second.get();
}

CloudApp& EmulatedCloud::CreateApp(const std::string& name, const CloudAppOptions& options) {
    // Destroys an instance that already has the name, and with it what pointers from FindApp point
    // to; so look there first, as DefaultApp does.
    return *(_apps[name] = std::make_unique<EmulatedApp>(*this, name, options.projectId));
}

void EmulatedCloud::SetUserProperty(std::string_view name, std::string_view value) {
    userProperties[std::string(name)] = value;
}

Task<Values> EmulatedCloud::Answer(std::string projectId, float timeoutSeconds) {
    // Checked first because the operator below would add an empty project for an unknown id.
    if (!projects.contains(projectId)) throw std::runtime_error("there is no project \"" + projectId + "\"");
    // A copy, since tests may change or remove the project during the wait.
    const Project project = projects[projectId];
    // With a time-out of 7 s, a delay of 2 waits 2 s and then answers, a delay of 10 waits 7 s and
    // then throws; a delay of 0 doesn't wait.
    const bool isLate = project.delay > timeoutSeconds;
    if (project.delay > 0) {
        const std::vector<Task<>> ends{_end.GetTask(), AfterRealSeconds(isLate ? timeoutSeconds : project.delay)};
        // Index 0 is _end, which OnDisabled completes, so a wait doesn't outlast the app.
        if (co_await First(ends) == 0) throw std::runtime_error("the app has ended");
    }
    if (isLate) throw std::runtime_error(Format("no answer within {0} s", timeoutSeconds));
    if (!project.failure.empty()) throw std::runtime_error(project.failure);
    co_return project.values;
}

}  // namespace TC::World::RemoteConfig
