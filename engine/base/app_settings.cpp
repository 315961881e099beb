/*
 * Holds the one set of settings for the process: defaults until Use replaces all.
 */
#include "engine/base/app_settings.h"

#include <utility>

namespace Engine {
namespace {

AppSettings current;

}  // namespace

const AppSettings& AppSettings::Current() { return current; }
void AppSettings::Use(AppSettings settings) { current = std::move(settings); }

}  // namespace Engine
