/*
 * Builds a Json value from fields. Enter and EnterItem push a fresh value and its name, the field
 * overwrites that value, and Leave moves it into the one below, so that the front level holds the
 * whole text in the end. A component's empty references are found by the same walk.
 */
#include "engine/data/asset.h"
#include "engine/scene/component.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {

// The outermost value has no name, so _names is always one shorter than _levels.
JsonWriter::JsonWriter() { _levels.emplace_back(); }

bool JsonWriter::Enter(std::string_view name, std::string_view) {
    if (_levels.back().kind != Json::Kind::Object) _levels.back() = Json::Object();
    _levels.emplace_back();
    _names.emplace_back(name);
    return true;
}

void JsonWriter::EnterItem(std::size_t) {
    _levels.emplace_back();
    _names.emplace_back();
}

void JsonWriter::Leave() {
    Json value = std::move(_levels.back());
    _levels.pop_back();
    value.name = std::move(_names.back());
    _names.pop_back();
    _levels.back().Add(std::move(value));  // no name comes twice: to look for it would take long among many
}

void JsonWriter::Numbers(float* values, int count) {
    _levels.back() = Json::List();
    for (int i = 0; i < count; ++i) _levels.back().Add(values[i]);
}

std::size_t JsonWriter::Items(std::size_t count) {
    _levels.back() = Json::List();
    return count;
}

std::vector<std::string> JsonWriter::Names(std::vector<std::string> names) {
    _levels.back() = Json::Object();
    return names;
}

SceneObject* JsonWriter::Object(SceneObject* object) {
    // For null the level stays as it was pushed.
    if (object) _levels.back() = object->Path();
    return object;
}

Asset* JsonWriter::AssetIn(std::string_view, Asset* asset) {
    if (asset) _levels.back() = asset->Key();
    return asset;
}

std::vector<std::string> Component::EmptyFields() const {
    // Field() is the outermost name, so an empty reference deep inside a field is listed under
    // that field, and two of them list it twice.
    struct Writer : JsonWriter {
        SceneObject* Object(SceneObject* object) override {
            if (!object) names.push_back(Field());
            return object;
        }
        Asset* AssetIn(std::string_view, Asset* asset) override {
            if (!asset) names.push_back(Field());
            return asset;
        }
        std::vector<std::string> names;
    } writer;
    const_cast<Component*>(this)->Describe(writer);  // which only reads it here
    return writer.names;
}

}  // namespace Engine
