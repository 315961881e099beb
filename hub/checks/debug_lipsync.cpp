/*
 * Registers the component and describes its two fields, and nothing more.
 */
#include "hub/checks/debug_lipsync.h"

namespace Tidewell::LipSync {

static const Engine::Registered<DebugLipsync> registered;

void DebugLipsync::Describe(Engine::Fields& field) { FIELDS(field, m_config, m_target); }

}  // namespace Tidewell::LipSync
