#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/json.h"
#include "engine/scene/fields.h"

namespace Engine {

class DataAsset;

// Where a text stands: for messages, and for the paths that it names.
struct TextPlace {
    std::string file;
    SceneObject* object = nullptr;  // paths are relative to it
    SceneObject* root = nullptr;    // "/..." begins here
};

// Fills fields from text. A mistake is an error line with file, line and object; the field keeps its value.
class JsonReader : public Fields {
public:
    JsonReader(const Json& text, TextPlace place, bool ignoresUnknown = false);
    ~JsonReader() override;  // here a member that nobody has asked for is a mistake, unless such are ignored

    void Mistake(std::string_view what) override;
    bool HadMistake() const { return _hadMistake; }
    bool HasIgnored() const { return _hasIgnored || HasUnknown(); }  // members that nobody has asked for

protected:
    bool IsInMember() const { return _levels.size() > 1; }  // or in an item
    bool Enter(std::string_view name, std::string_view oldName) override;
    void Leave() override;
    void Plain(bool& value) override;
    void Plain(int& value) override;
    void Plain(std::int64_t& value) override;
    void Plain(float& value) override;
    void Plain(double& value) override;
    void Plain(std::string& value) override;
    void Numbers(float* values, int count) override;
    std::size_t Items(std::size_t count) override;
    void EnterItem(std::size_t index) override;
    std::vector<std::string> Names(std::vector<std::string> names) override;
    bool IsNothing(bool isNothing) override;
    SceneObject* Object(SceneObject* object) override;
    Asset* AssetIn(std::string_view folder, Asset* asset) override;
    std::optional<NamedMethod> Call() override;

private:
    struct Level {
        const Json* json;
        std::size_t firstUse;  // where its members' marks begin in _isUsed
        std::size_t next = 0;  // the member after the one that was read last: mostly the one that is wanted now
    };
    void Push(const Json& json);
    const Json* Member(std::string_view name) const;
    const Json& Top() const { return *_levels.back().json; }
    bool HasUnknown() const;
    template <class T>
    void Number(T& value);

    TextPlace _place;
    std::vector<Level> _levels;
    std::vector<bool> _isUsed;
    bool _ignoresUnknown;
    bool _hasIgnored = false;
    bool _hadMistake = false;
};

// Writes fields as text: what JsonReader reads back.
class JsonWriter : public Fields {
public:
    JsonWriter();
    Json TakeText() { return std::move(_levels.front()); }

    bool IsReading() const override { return false; }
    void Mistake(std::string_view) override {}

protected:
    bool Enter(std::string_view name, std::string_view oldName) override;
    void Leave() override;
    void Plain(bool& value) override { _levels.back() = value; }
    void Plain(int& value) override { _levels.back() = value; }
    void Plain(std::int64_t& value) override { _levels.back() = value; }
    void Plain(float& value) override { _levels.back() = value; }
    void Plain(double& value) override { _levels.back() = value; }
    void Plain(std::string& value) override { _levels.back() = value; }
    void Numbers(float* values, int count) override;
    std::size_t Items(std::size_t count) override;
    void EnterItem(std::size_t index) override;
    std::vector<std::string> Names(std::vector<std::string> names) override;
    bool IsNothing(bool isNothing) override { return isNothing; }
    SceneObject* Object(SceneObject* object) override;
    Asset* AssetIn(std::string_view folder, Asset* asset) override;
    const std::string& Field() const { return _names.front(); }  // that is being written

private:
    std::vector<Json> _levels;        // the value that is being written, below it those that will hold it
    std::vector<std::string> _names;  // their names as members; empty for items
};

// A value as text and back. FromJson keeps what the text doesn't name, ignores what the value doesn't know, and answers
// false when something didn't fit.
template <class T>
Json ToJson(const T& value) {
    JsonWriter writer;
    writer.Value(const_cast<T&>(value));
    return writer.TakeText();
}
template <class T>
bool FromJson(const Json& text, T& value, std::string file) {
    JsonReader reader(text, {std::move(file)}, true);
    reader.Value(value);
    return !reader.HadMistake();
}

// The method of that name on one of an object's components.
std::optional<NamedMethod> FindMethod(const SceneObject& object, std::string_view name);

// Fills a data asset from the fields of its text.
void FillFromText(DataAsset& asset, const Json& fields, const std::string& file);

// The pictures, sounds and templates that a text of objects names directly, each once; those of its templates and data
// assets included.
std::vector<Asset*> AssetsNamedBy(const Json& objects);

}  // namespace Engine
