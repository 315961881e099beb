/*
 * Fills a data asset with the part of services.json that stands under its key. Exceptions from
 * reading, parsing and filling all end here as log lines, so the caller isn't told that something
 * failed.
 */
#include "core/services/user_settings.h"

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/device/user_files.h"
#include "engine/scene/data_asset.h"
#include "engine/scene/text/json_fields.h"

namespace Services {

using namespace Engine;

void TakeUserSettings(DataAsset& asset) {
    const std::string file = "services.json";
    try {
        const auto text = UserFiles::Read(file);
        if (!text) return;
        const Json settings = Json::Parse(*text, file);
        if (settings.kind != Json::Kind::Object) throw std::runtime_error(file + " is no object with a part for each");
        if (const Json* fields = settings.Find(asset.Key())) return FillFromText(asset, *fields, file);
        // Comes into play only when the asset has no part of its own. A name that matches no known
        // data asset may be a slip: "services/clod" in place of "services/cloud" gets a warning
        // here.
        for (const Json& other : settings.items) {
            if (Content::Find<DataAsset>(other.name)) continue;
            Log::Warning(&asset, "{0} has nothing for {1}, but for {2}, which isn't known", file, asset.Key(),
                         other.name);
        }
    } catch (const JsonError&) {  // its message may quote a key
        Log::Error(&asset, "{0} is no JSON: {1} goes without its settings", file, asset.Key());
    } catch (const std::exception& error) {
        Log::Error(&asset, "{0} goes without its settings: {1}", asset.Key(), error.what());
    }
}

}  // namespace Services
