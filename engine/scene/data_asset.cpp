#include "engine/scene/data_asset.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/scene/text/json_fields.h"
#include "engine/scene/type.h"

namespace Engine {
namespace {

std::vector<DataAsset*> filled;  // not enabled yet
bool isFilling = false;

// { "AudioConfig": { "volume": 0.8 } }
std::unique_ptr<Asset> Make(const Json& text) {
    if (text.items.size() != 1) throw std::runtime_error("one class with its fields is wanted here");
    std::string problem;
    const Type* type = Type::Find(text.items[0].name, &problem);
    if (!type) throw std::runtime_error(problem);
    if (!type->createAsset) throw std::runtime_error("\"" + type->name + "\" is no data asset");
    return std::unique_ptr<Asset>(type->createAsset());
}
[[maybe_unused]] const bool isKnown = (Content::AddKind(DataAsset::Folder, Make), true);

}  // namespace

// Assets may refer to each other in circles. None is enabled before all that it refers to has been filled.
void DataAsset::OnMade(const Json& text) {
    const bool isFirst = !std::exchange(isFilling, true);
    const std::string file = Content::FileOf(Folder, Key());
    Guarded(file, this, [&] { FillFromText(*this, text.items[0], file); });
    filled.push_back(this);
    if (!isFirst) return;
    isFilling = false;
    for (DataAsset* asset : std::exchange(filled, {})) {
        Guarded("Enabling " + asset->Key(), asset, [asset] { asset->OnEnabled(); });
    }
}

}  // namespace Engine
