/*
 * Reads the service's address and project from the content, keeps one app instance per name and
 * turns a project into a question to the value server.
 */
#include "remoteconfig/cloud/cloud_service.h"

#include "core/services/user_settings.h"
#include "engine/data/content.h"
#include "engine/scene/component.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<CloudService> registered;

CloudService& CloudService::OfDevice() {
    if (auto* service = Content::Find<CloudService>("services/cloud")) return *service;
    throw std::runtime_error("the content has no data asset services/cloud");
}

void CloudService::Describe(Fields& field) {
    field("bundleId", _bundleId);
    field("address", _address);
    field("projectId", _projectId);
    field("apiKey", _apiKey);
}

void CloudService::OnEnabled() { Services::TakeUserSettings(*this); }

std::string CloudService::Root() const {
    const std::size_t host = _address.find("://");
    // With a five-letter scheme host is 5, so the search for the end of the host starts at 8, past
    // the slashes of "://". An address that has nothing after the host is taken whole.
    return host == _address.npos ? "" : _address.substr(0, _address.find_first_of("/?#", host + 3)) + "/";
}

CloudApp& CloudService::App(std::string_view name, const CloudProject& project, int fetchTimeoutMs) {
    std::unique_ptr<CloudApp>& app = _apps[std::string(name)];
    if (!app) app = std::make_unique<CloudApp>(*this, std::string(name), project, fetchTimeoutMs);
    return *app;
}

Task<Services::ValueServer::Texts> CloudService::Ask(const CloudProject& project, float timeoutSeconds) const {
    Services::ValueServer::Texts question = _properties;
    // Set after the copy, so user properties with these two names give way to them.
    question["project"] = project.id;
    question["app"] = project.appId;
    return Services::ValueServer::Ask(_address, project.apiKey, std::move(question), timeoutSeconds);
}

}  // namespace TC::World::RemoteConfig
