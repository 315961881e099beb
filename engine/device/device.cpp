/*
 * Answers questions about the device and passes requests on to it, mostly through SDL. It keeps
 * two things of its own: a locale that goes before the system's, and a list of the addresses to
 * open. Without a window the reset sets the locale to en-GB, and addresses are only noted, so that
 * the system's settings and browser play no part.
 */
#include "engine/device/device.h"

#include <SDL_cpuinfo.h>
#include <SDL_error.h>
#include <SDL_locale.h>
#include <SDL_messagebox.h>
#include <SDL_misc.h>
#include <SDL_platform.h>
#include <SDL_video.h>

#include <fstream>

#include "engine/base/app_settings.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/text/letters.h"

namespace Engine {
namespace {

constexpr const char* usualLocale = "en-GB";

std::string locale;  // played by a test; empty: the system's
std::vector<std::string> opened;
const AtStart reset([] {
    locale = AppSettings::Current().hasWindow ? "" : usualLocale;
    opened.clear();
});

std::string SystemLocale() {
    // SDL puts the most preferred locale first and leaves the freeing to the caller. "de" with
    // "AT" gives "de-AT"; without a country it stays "de".
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    std::string found = usualLocale;
    if (preferred && preferred->language) {
        found = preferred->language;
        if (preferred->country) found += std::string("-") + preferred->country;
    }
    SDL_free(preferred);
    return found;
}

}  // namespace

std::string Device::Locale() { return locale.empty() ? SystemLocale() : locale; }

std::string Device::Region() {
    const std::string whole = Locale();
    // The last dash counts: "zh-Hant-TW" gives "tw".
    const std::size_t dash = whole.rfind('-');
    return dash == whole.npos ? "" : Lower(whole.substr(dash + 1));
}

void Device::SetLocale(std::string wanted) { locale = std::move(wanted); }

bool Device::OpenAddress(const std::string& address) {
    const std::string scheme = Lower(address.substr(0, address.find(':')));
    if (scheme != "http" && scheme != "https" && scheme != "mailto") {
        Log::Warning("{0} isn't opened: it is neither a page nor a letter", address);
        return false;
    }
    // Noted before the attempt, so an address that the system fails to open is in the list, too,
    // while one with a refused scheme isn't.
    opened.push_back(address);
    if (!AppSettings::Current().hasWindow || SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Warning("{0} can't be opened: {1}", address, SDL_GetError());
    return false;
}

const std::vector<std::string>& Device::OpenedAddresses() { return opened; }

void Device::Tell(const std::string& text) {
    const char* const title = AppSettings::Current().title.c_str();
    if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title, text.c_str(), nullptr) != 0) {
        Log::Warning("There is no box to tell this in: {0}", SDL_GetError());
    }
}

void Device::KeepAwake(bool isOn) { isOn ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
bool Device::IsKeptAwake() { return !SDL_IsScreenSaverEnabled(); }

std::string Device::Platform() { return SDL_GetPlatform(); }
int Device::MemoryMegabytes() { return SDL_GetSystemRAM(); }

std::string Device::Model() {
    // Linux shows the model here. Where there is no such file getline fails, and the answer is
    // "unknown".
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    return std::getline(file, name) && !name.empty() ? name : "unknown";
}

}  // namespace Engine
