#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Tidewell::Tools::ActivityDataImporter {

// For cells that people have typed in.
struct ActivityConfigUtils {
    static std::string TrimString(std::string_view text);  // also without the blanks inside
    // Only at the ends of each text. Null, and nothing trimmed, when the first one is empty.
    static std::vector<std::string>* TrimStrings(std::vector<std::string>& texts);
};

}  // namespace Tidewell::Tools::ActivityDataImporter
