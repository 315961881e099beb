/*
 * Keeps the values last fetched for a cloud project in the save file, and asks the service again
 * only when they are too old. Snapshot gives what is remembered, even before the first Fetch.
 */
#include "remoteconfig/cloud/cloud_app.h"

#include <algorithm>

#include "engine/device/save_file.h"
#include "engine/time/clock.h"
#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

void CloudApp::Memory::Describe(Fields& field) { FIELDS(field, projectId, values, fetchedAt); }

// A timeout below 1000 ms is raised to one second.
CloudApp::CloudApp(const CloudService& service, std::string name, CloudProject project, int fetchTimeoutMs)
    : _service(service),
      _name(std::move(name)),
      _project(std::move(project)),
      _timeoutSeconds(float(std::max(fetchTimeoutMs, 1000)) / 1000),
      _memory(SaveFile("cloud").Read<Memory>(_name)) {
    // Values saved under this name for another project are dropped.
    if (_memory.projectId != _project.id) _memory = {};
}

Task<> CloudApp::Fetch(float maxAgeMinutes) {
    const double age = Clock::UtcNow().SecondsSince({_memory.fetchedAt});
    // A negative age means the clock was set back, so it asks again. A limit of 0 asks each time.
    if (age >= 0 && age < maxAgeMinutes * 60) co_return;
    _memory.values = co_await _service.Ask(_project, _timeoutSeconds);
    _memory.projectId = _project.id;
    _memory.fetchedAt = Clock::UtcNow().ticks;
    SaveFile("cloud").Write(_name, _memory);
}

RemoteConfigSnapshot CloudApp::Snapshot(std::string_view backend) const {
    std::vector<RemoteConfigSnapshot::NamedValue> values;
    for (const auto& [name, text] : _memory.values) values.push_back({name, {text, RemoteConfigValueSource::Remote}});
    return RemoteConfigSnapshot::From(backend, values);
}

}  // namespace TC::World::RemoteConfig
