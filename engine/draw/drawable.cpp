#include "engine/draw/drawable.h"

#include <algorithm>

#include "engine/app/at_start.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/log.h"

namespace Engine {

void Look::Describe(Fields& field) {
    field("saturation", saturation);
    field("brightness", brightness);
    field("outline", outline);
    field("outlineColor", outlineColor);
    field("shine", shine);
}

void Drawable::Describe(Fields& field) {
    field("color", color);
    field("look", look);
    field("layer", layer);
    field("order", order);
    field("masking", masking);
}

Box Drawable::WorldBounds() const {
    const Box box = LocalBounds();
    if (box.IsEmpty()) return box;
    const Matrix& world = Object().World();
    Box bounds;
    for (const Vec2 corner : {box.min, Vec2(box.min.x, box.max.y), box.max, Vec2(box.max.x, box.min.y)}) {
        bounds = bounds.Grown(Vec2(world.Point(corner)));
    }
    return bounds;
}

namespace {

std::vector<std::string> sortingLayers;
std::vector<std::string> unknownLayers;  // warned of

const AtStart reset([] {
    sortingLayers.clear();
    unknownLayers.clear();
});

void ReadSortingLayers() {
    SortingLayers::Set({});
    Guarded("The list of sorting layers", nullptr, [] {
        const Json* text = Content::Text("data", "sorting_layers");
        if (!text) return;
        std::vector<std::string> names;
        for (const Json& name : text->items) names.push_back(name.text);
        SortingLayers::Set(std::move(names));
    });
}

}  // namespace

const std::vector<std::string>& SortingLayers::All() {
    if (sortingLayers.empty()) ReadSortingLayers();
    return sortingLayers;
}

int SortingLayers::IndexOf(const std::string& name) {
    All();
    const auto place = [](const std::vector<std::string>& list, std::string_view wanted) {
        return int(std::find(list.begin(), list.end(), wanted) - list.begin());
    };
    const int index = place(sortingLayers, name.empty() ? "Default" : std::string_view(name));
    if (index < int(sortingLayers.size())) return index;
    if (place(unknownLayers, name) == int(unknownLayers.size())) {
        unknownLayers.push_back(name);
        Log::Warning("There is no sorting layer \"{0}\": what names it is drawn on the default one", name);
    }
    return place(sortingLayers, "Default");
}

void SortingLayers::Set(std::vector<std::string> names) {
    sortingLayers = std::move(names);
    if (std::find(sortingLayers.begin(), sortingLayers.end(), "Default") == sortingLayers.end()) {
        sortingLayers.insert(sortingLayers.begin(), "Default");
    }
}

}  // namespace Engine
