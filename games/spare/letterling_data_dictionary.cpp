/*
 * Finds tracing configurations by identifier, through a map that BuildDataDictionaries fills from
 * the described list. Until then the lookups behave as if there were no configurations.
 */
#include "games/spare/letterling_data_dictionary.h"

#include <stdexcept>

#include "engine/scene/component.h"

namespace Data {

using namespace Engine;
using Tracing::TraceObjectConfig;

static const Registered<LetterlingDataDictionary> registered;

void LetterlingDataDictionary::Describe(Fields& field) { FIELDS(field, traceConfigs); }

// Clears first, so it can be called again. When a duplicate makes it throw, the entries before it
// remain in the map. Each place in the list must be filled, since its identifier is read.
void LetterlingDataDictionary::BuildDataDictionaries() {
    traceObjectConfigs.clear();
    for (const Ref<TraceObjectConfig>& config : traceConfigs) {
        if (!traceObjectConfigs.emplace(config->Identifier(), config.Get()).second) {
            throw std::invalid_argument("There are two tracing configurations " + config->Identifier());
        }
    }
}

std::vector<TraceObjectConfig*> LetterlingDataDictionary::GetTraceConfigs() const {
    std::vector<TraceObjectConfig*> configs;
    if (traceObjectConfigs.empty()) return configs;
    // Walks the list and not the map, which would give them sorted by identifier.
    for (const Ref<TraceObjectConfig>& config : traceConfigs) configs.push_back(config.Get());
    return configs;
}

TraceObjectConfig& LetterlingDataDictionary::GetTraceConfig(const std::string& identifier) const {
    const auto found = traceObjectConfigs.find(identifier);
    if (found == traceObjectConfigs.end()) throw std::out_of_range("No tracing configuration " + identifier);
    return *found->second;
}

}  // namespace Data
