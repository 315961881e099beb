/*
 * Collects assets by letting types describe their fields. Collector walks a text and makes an
 * unused instance of each component type, whose Describe shows NameReader which values are asset
 * keys. AssetWalker does this for live data assets by writing them. Both hand what they find to
 * Collector::Add, which goes on into templates and data assets.
 */
#include <algorithm>
#include <memory>
#include <set>

#include "engine/data/content.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "engine/scene/text/json_fields.h"

// Finds out which assets a text needs before any of its objects is made.
namespace Engine {
namespace {

class Collector;

// Reads the fields of a component that nobody will use, only to see which assets they name.
class NameReader : public JsonReader {
public:
    // Ignoring unknown members matters beyond the override of Mistake below, which no longer
    // counts when the base's destructor runs.
    NameReader(const Json& text, Collector& collector) : JsonReader(text, {}, true), _collector(collector) {}
    void Mistake(std::string_view) override {}  // whoever builds the objects reports them
    void Needs(Asset& asset) override;

protected:
    // No objects exist yet, so paths and methods can't be looked up and are passed over.
    SceneObject* Object(SceneObject*) override { return nullptr; }
    Asset* AssetIn(std::string_view folder, Asset* asset) override;
    std::optional<NamedMethod> Call() override { return {}; }

private:
    Collector& _collector;
};

// Goes through the fields of a live data asset.
class AssetWalker : public JsonWriter {
public:
    explicit AssetWalker(Collector& collector) : _collector(collector) {}
    void Needs(Asset& asset) override;

protected:
    Asset* AssetIn(std::string_view folder, Asset* asset) override;

private:
    Collector& _collector;
};

class Collector {
public:
    std::vector<Asset*> assets;

    void Add(Asset* asset) {
        // An asset is marked as known before its contents are walked, so two data assets that name
        // each other end the recursion. An asset stands before those it leads to.
        if (!asset || !_known.insert(asset).second) return;
        assets.push_back(asset);
        if (const auto* source = dynamic_cast<Template*>(asset)) AddObjects(source->Text());
        if (auto* data = dynamic_cast<DataAsset*>(asset)) AddFields(*data);
    }

    void AddFields(DataAsset& asset) {
        Quietly([&] {
            AssetWalker walker(*this);
            asset.Describe(walker);
        });
    }

    void AddObjects(const Json& text) {
        for (const Json& member : text.items) {
            if (member.name == "children") {
                for (const Json& child : member.items) AddObjects(child);
            } else if (member.name == "template") {
                // A template that doesn't exist gives null, which Add passes over.
                Add(Content::Find<Template>(member.text));
            } else if (const Type* type = Type::Find(member.name.substr(0, member.name.find(' ')));
                       type && type->createComponent) {
                Quietly([&] {
                    // Belongs to no object and is gone after its Describe.
                    const std::unique_ptr<Component> unused(type->createComponent());
                    NameReader reader(member, *this);
                    unused->Describe(reader);
                });
            }
        }
    }

private:
    // Whoever makes these things in earnest reports what goes wrong.
    template <class Function>
    static void Quietly(const Function& function) {
        try {
            // Assets added before the exception stay, and the walk goes on with the next member.
            function();
        } catch (...) {}
    }

    std::set<Asset*> _known;
};

Asset* NameReader::AssetIn(std::string_view folder, Asset* asset) {
    // The base turns the key into an asset, or null.
    Asset* found = JsonReader::AssetIn(folder, asset);
    _collector.Add(found);
    return found;
}

void NameReader::Needs(Asset& asset) { _collector.Add(&asset); }

void AssetWalker::Needs(Asset& asset) { _collector.Add(&asset); }

Asset* AssetWalker::AssetIn(std::string_view, Asset* asset) {
    // The asset is at hand already, and the text that the base would write isn't needed.
    _collector.Add(asset);
    return asset;
}

}  // namespace

std::vector<Asset*> AssetsNamedBy(const Json& objects) {
    Collector collector;
    collector.AddObjects(objects);
    return std::move(collector.assets);
}

std::vector<Asset*> DataAsset::Needs() {
    Collector collector;
    // Begins with the fields, not with Add, so the asset itself is listed only if something it
    // needs names it again.
    collector.AddFields(*this);
    return std::move(collector.assets);
}

}  // namespace Engine
