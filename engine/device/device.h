#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// What the app wants to know of the device that it runs on, and asks of it.
class Device {
public:
    // As its owner has set it: "de-AT". "en-GB" when the system doesn't say, and without a window.
    static std::string Locale();
    static std::string Region();                // "at"; empty when the locale has none
    static void SetLocale(std::string locale);  // for tests

    // Shows a page in the system's browser, or begins a letter: http, https and mailto only. False, with a line in the
    // log, when that isn't possible. Without a window it is just noted.
    static bool OpenAddress(const std::string& address);
    static const std::vector<std::string>& OpenedAddresses();

    // Shows a text in a box of its own until somebody closes it. For what has to be said when the app has no window.
    static void Tell(const std::string& text);

    static void KeepAwake(bool isOn);  // while the app is seen, its screen stays on though nobody touches it
    static bool IsKeptAwake();

    static std::string Platform();
    static std::string Model();
    static int MemoryMegabytes();
};

}  // namespace Engine
