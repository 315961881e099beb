#include "remoteconfig/cloud/cloud_service.h"

#include "engine/data/content.h"

namespace TC::World::RemoteConfig {

CloudService& CloudService::OfDevice() {
    if (auto* service = Engine::Content::Find<CloudService>("services/cloud")) return *service;
    throw std::runtime_error("the content has no data asset services/cloud");
}

}  // namespace TC::World::RemoteConfig
