/*
 * Passes each call straight on to one save file named "preferences", so that no value is held
 * here.
 */
#include "engine/device/preferences.h"

#include "engine/device/save_file.h"

namespace Engine {
namespace {

const SaveFile file("preferences");

}  // namespace

bool Preferences::Has(std::string_view key) { return file.Has(key); }
int Preferences::Get(std::string_view key, int fallback) { return file.Read(key, fallback); }
void Preferences::Set(std::string_view key, int value) { file.Write(key, value); }

}  // namespace Engine
