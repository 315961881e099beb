/*
 * Gives drawables their fields and bounds, and turns names of sorting layers into numbers to sort
 * by. The list of names is loaded when it is first asked for.
 */
#include "engine/draw/drawable.h"

#include <algorithm>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/content.h"

namespace Engine {

void Drawable::Describe(Fields& field) { FIELDS(field, color, look, layer, order, masking); }

Box Drawable::WorldBounds() const { return Object().World().Bounds(LocalBounds()); }

namespace {

std::vector<std::string> sortingLayers;
int defaultLayer = 0;
std::vector<std::string> unknownLayers;  // warned of

// An empty list makes All() load the names again, and Set() then works out `defaultLayer` anew.
const AtStart reset([] {
    sortingLayers.clear();
    unknownLayers.clear();
});

}  // namespace

const std::vector<std::string>& SortingLayers::All() {
    if (sortingLayers.empty()) Set(Content::Names("sorting_layers"));
    return sortingLayers;
}

int SortingLayers::IndexOf(const std::string& name) {
    // Must come first: it may load the list, which also sets `defaultLayer`.
    All();
    if (name.empty()) return defaultLayer;
    const auto place = [](const std::vector<std::string>& list, std::string_view wanted) {
        return int(std::find(list.begin(), list.end(), wanted) - list.begin());
    };
    const int index = place(sortingLayers, name);
    if (index < int(sortingLayers.size())) return index;
    if (place(unknownLayers, name) == int(unknownLayers.size())) {
        unknownLayers.push_back(name);
        Log::Warning("There is no sorting layer \"{0}\": what names it is drawn on the default one", name);
    }
    return defaultLayer;
}

void SortingLayers::Set(std::vector<std::string> names) {
    sortingLayers = std::move(names);
    const auto find = [] { return std::find(sortingLayers.begin(), sortingLayers.end(), "Default"); };
    // A missing "Default" goes to the bottom: "Back", "Front" becomes "Default", "Back", "Front".
    // So the list is never empty after this.
    if (find() == sortingLayers.end()) sortingLayers.insert(sortingLayers.begin(), "Default");
    defaultLayer = int(find() - sortingLayers.begin());
}

}  // namespace Engine
