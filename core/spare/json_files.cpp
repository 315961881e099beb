/*
 * Gets JSON as text from the content or from the app's own files, and saves it to the latter. Text
 * from the content is written anew from its parsed form; text from a file is never parsed here.
 */
#include "core/spare/json_files.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/device/user_files.h"
#include "engine/scene/data_asset.h"

namespace Tidewell {

using namespace Engine;

JsonFileUtility::Text JsonFileUtility::LoadJsonFromResources(std::string_view resourcePath) {
    constexpr std::string_view ending = ".json";
    std::string key(resourcePath);
    // Takes out the ending wherever it stands, as keys have none: "cities.json" becomes "cities",
    // and "a.json/b.json" becomes "a/b".
    for (auto at = key.find(ending); at != key.npos; at = key.find(ending)) key.erase(at, ending.size());
    if (const Json* text = Content::Text(DataAsset::Folder, key)) return text->Write(false);
    Log::Error("[JsonFileReader] Failed to load file correctly. resourcePath={0}, final path={1}", resourcePath, key);
    return {};
}

JsonFileUtility::Text JsonFileUtility::LoadJsonFromExternalFile(const std::string& name) {
    Text text = UserFiles::Read(name);
    if (!text) {
        Log::Error("[JsonFileUtility] LoadJsonFromExternalFile: File does not exist. Path={0}", name);
        return {};
    }
    // Only real line breaks go. One that is escaped within a JSON string is a backslash and a
    // letter, and stays.
    std::erase_if(*text, [](char c) { return c == '\n' || c == '\r'; });
    if (text->empty()) {
        Log::Error("[JsonFileReader] LoadJsonFromExternalFile: Response does not contain any text");
    }
    Log::Info("[JsonFileUtility] LoadJsonFromExternalFile: Loaded.");
    return text;
}

void JsonFileUtility::SaveJsonToExternalFile(std::string_view jsonContent, const std::string& name) {
    // A file that is already there keeps its content in this case.
    if (jsonContent.empty()) return Log::Error("[JsonFileUtility] SaveJsonToExternalFile: json file is empty.");
    UserFiles::Write(name, jsonContent);
    Log::Info("[JsonFileUtility] SaveJsonToExternalFile: Saved.");
}

}  // namespace Tidewell
