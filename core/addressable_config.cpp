/*
 * Looks up the configuration of the remote content once and answers static questions about it,
 * with defaults for a missing asset or an empty text.
 */
#include "core/addressable_config.h"

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/scene/component.h"

using namespace Engine;

static const Registered<AddressableConfig> registered;

void AddressableConfig::Describe(Fields& field) { FIELDS(field, m_UpdatedAtBuild, m_CCDBucket, m_CCDBadge); }

// What was found is kept for later calls. As long as nothing is found, each call searches again:
// first by file name, then among those that FindMade() gives, of which the first is taken.
AddressableConfig* AddressableConfig::Instance() {
    static Ref<AddressableConfig> instance;
    if (instance) return instance.Get();
    Log::Info("[AddressableConfig] Getting Instance");
    instance = Content::Find<AddressableConfig>(fileName);
    if (instance) {
        Log::Info("[AddressableConfig] Return Instance 1");
        return instance.Get();
    }
    if (const auto made = Content::FindMade<AddressableConfig>(); !made.empty()) {
        Log::Info("[AddressableConfig] Return Instance 3");
        instance = made.front();
    }
    Log::Info("[AddressableConfig] Return Instance 4");
    return instance.Get();
}

std::string AddressableConfig::CCDBucket() {
    Log::Info(">>>>> [AddressableConfig] Getting BUCKET");
    const AddressableConfig* config = Instance();
    // An empty bucket counts like a missing asset: both give the default and the same log line.
    if (config && !config->m_CCDBucket.empty()) return config->m_CCDBucket;
    Log::Info(">>>>> [AddressableConfig] Error Getting BUCKET. Instance is Null");
    return Default_CCDBucket;
}

std::string AddressableConfig::CCDBadge() {
    const AddressableConfig* config = Instance();
    if (!config || config->m_CCDBadge.empty()) {
        Log::Info(">>>>> [AddressableConfig] Error Getting BADGE. Instance is Null");
        return Default_CCDBadge;
    }
    Log::Info(">>>>> [AddressableConfig] Getting BADGE. Bage={0}", config->m_CCDBadge);
    return config->m_CCDBadge;
}

bool AddressableConfig::UpdatedAtBuild() { return Instance() && Instance()->m_UpdatedAtBuild; }

// Fills this object, while CCDBucket() and CCDBadge() read the one from Instance(). The log
// therefore shows the value in use and, in brackets, the one set here: they differ if this isn't
// that instance, or if an empty text gave way to a default.
void AddressableConfig::Init(std::string bucket, std::string badge) {
    m_CCDBucket = std::move(bucket);
    m_CCDBadge = std::move(badge);
    m_UpdatedAtBuild = true;
    const std::string usedBucket = CCDBucket(), usedBadge = CCDBadge();  // each logs a line of its own, in this order
    Log::Info(">>>>> [AddressableConfig] Init - CCDBucket: {0} ({1}) | CCDBadge: {2} ({3})", usedBucket, m_CCDBucket,
              usedBadge, m_CCDBadge);
}
