#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/text/json_fields.h"

namespace Tidewell {

// Texts in JSON as they stand in a file. What goes wrong is an error line; there is no text then.
struct JsonFileUtility {
    using Text = std::optional<std::string>;

    static Text LoadJsonFromResources(
        std::string_view resourcePath);                             // "cities" or "cities.json", of the content's data
    static Text LoadJsonFromExternalFile(const std::string& name);  // of the files that the app keeps on this device
    static void SaveJsonToExternalFile(std::string_view jsonContent, const std::string& name);  // throws when it can't
};

namespace Extensions {

// Lists, for readers that want an object around them: { "Items": [1, 2] }.
struct JsonHelper {
    template <class T>
    static std::vector<T> FromJson(std::string_view text) {
        std::vector<T> items;
        Engine::FromJson(Engine::Json::Parse(text, "text")["Items"], items, "text");
        return items;
    }
    template <class T>
    static std::string ToJson(const std::vector<T>& items) {
        Engine::Json wrapper = Engine::Json::Object();
        wrapper.Set("Items", Engine::ToJson(items));
        return wrapper.Write(false);
    }
};

}  // namespace Extensions
}  // namespace Tidewell
