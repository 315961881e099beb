#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Bake {

// The picture sets from npm: thousands of drawings by name. "tulip" is one in the soft style, "flat/tulip" one in flat
// colours.
class PictureSet {
public:
    struct Entry {
        std::string body;  // what belongs inside an <svg>
        double width = 0, height = 0;
    };

    static std::optional<Entry> Find(std::string_view name);
    static const std::string& Version();  // of all sets together
};

}  // namespace Bake
