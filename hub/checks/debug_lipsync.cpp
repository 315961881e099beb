#include "hub/checks/debug_lipsync.h"

namespace Tidewell::LipSync {

static const Engine::Registered<DebugLipsync> registered;

void DebugLipsync::Describe(Engine::Fields& field) {
    field("m_config", m_config);
    field("m_target", m_target);
}

}  // namespace Tidewell::LipSync
