#pragma once
#include <map>

#include "games/tracing/trace_object_config.h"

namespace Data {

// Tracing configurations by their identifiers. To be built before anything is looked up.
class LetterlingDataDictionary : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    void BuildDataDictionaries();  // throws when two have one identifier
    bool IsTraceConfigInData(const std::string& identifier) const { return traceObjectConfigs.contains(identifier); }
    std::vector<Tracing::TraceObjectConfig*> GetTraceConfigs() const;                 // in the order of the list
    Tracing::TraceObjectConfig& GetTraceConfig(const std::string& identifier) const;  // throws when there is none

private:
    std::vector<Engine::Ref<Tracing::TraceObjectConfig>> traceConfigs;
    std::map<std::string, Tracing::TraceObjectConfig*> traceObjectConfigs;
};

}  // namespace Data
