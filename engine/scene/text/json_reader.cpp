/*
 * Fills fields from parsed JSON as a Describe asks for them. Enter finds a member and pushes it as
 * a level, the reading methods take their value from the top level, and Leave pops it. _isUsed
 * runs alongside as one flat stack of marks, a stretch for each level, from which Leave tells
 * which members nobody asked for. MethodFinder goes through the same descriptions, but to find a
 * method by its name.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/scene/component.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

// Looks through what a component describes for the method of one name.
class MethodFinder : public Fields {
public:
    // Keeps only a view, so the name must outlive the finder.
    explicit MethodFinder(std::string_view name) : _name(name) {}
    std::optional<NamedMethod> found;

    void Mistake(std::string_view) override {}

protected:
    // Goes into no field, so that a search leaves the component's values alone.
    bool Enter(std::string_view, std::string_view) override { return false; }
    void Leave() override {}
    void Plain(bool&) override {}
    void Plain(int&) override {}
    void Plain(std::int64_t&) override {}
    void Plain(float&) override {}
    void Plain(double&) override {}
    void Plain(std::string&) override {}
    void Numbers(float*, int) override {}
    std::size_t Items(std::size_t count) override { return count; }
    void EnterItem(std::size_t) override {}
    std::vector<std::string> Names(std::vector<std::string> names) override { return names; }
    bool IsNothing(bool isNothing) override { return isNothing; }
    SceneObject* Object(SceneObject* object) override { return object; }
    Asset* AssetIn(std::string_view, Asset* asset) override { return asset; }
    // Once a method is found no other is wanted: with the same name on two components, the first
    // one wins.
    bool Wants(std::string_view method) const override { return method == _name && !found; }
    void Take(NamedMethod method) override { found = std::move(method); }

private:
    std::string_view _name;
};

}  // namespace

std::optional<NamedMethod> FindMethod(const SceneObject& object, std::string_view name) {
    MethodFinder finder(name);
    for (Component* component : object.Components()) component->Describe(finder);
    // A member of a local isn't moved on return by itself, hence the explicit move.
    return std::move(finder.found);
}

JsonReader::JsonReader(const Json& text, TextPlace place, bool ignoresUnknown)
    : _place(std::move(place)), _ignoresUnknown(ignoresUnknown) {
    // This level stays at the bottom until the destructor leaves it, so each Enter in between
    // needs its Leave.
    Push(text);
}

// During destruction a virtual call reaches JsonReader's own Leave and Mistake, so what a derived
// reader overrides has no effect on the last check.
JsonReader::~JsonReader() { Leave(); }

void JsonReader::Mistake(std::string_view what) {
    _hadMistake = true;
    const std::string object = _place.object ? _place.object->Path() + ": " : "";
    std::string field;
    // Such a value is on the stack twice in a row. Comparing with the level below names it once:
    // "Image" rather than "Image.Image". List items have no name and add nothing to the path.
    const Json* outer = nullptr;  // a single value may stand for its only member or item
    for (const Level& level : _levels) {
        if (level.json != outer && !level.json->name.empty()) field += (field.empty() ? "" : ".") + level.json->name;
        outer = level.json;
    }
    Log::Error(_place.object, "{0}:{1}: {2}{3}: {4}", _place.file, Top().line, object, field, what);
}

void JsonReader::Push(const Json& json) {
    _levels.push_back({&json, _isUsed.size()});
    // At least one mark, even without items: for a single value, Enter uses it to note that the
    // value has been given away.
    _isUsed.resize(_isUsed.size() + std::max<std::size_t>(json.items.size(), 1));
}

// A value that is no object goes to the first field that is asked for: "Image": "loading/wheel".
bool JsonReader::Enter(std::string_view name, std::string_view oldName) {
    const Json& json = Top();
    const std::size_t firstUse = _levels.back().firstUse;
    // Null gives nothing to any field, so they all keep their values.
    if (json.kind == Json::Kind::Null) return false;
    if (json.kind != Json::Kind::Object) {
        // The second field that asks for a single value gets nothing and keeps what it has.
        if (_isUsed[firstUse]) return false;
        _isUsed[firstUse] = true;
        Push(json);
        return true;
    }
    const Json* member = Member(name);
    // The old name counts only when the new one is absent. If a text has both, the old one stays
    // unmarked and is treated as unknown.
    if (!member && !oldName.empty()) member = Member(oldName);
    if (!member) return false;
    // The position follows from the address, so Member has to answer with a pointer into these
    // very items, not to a copy.
    const std::size_t index = std::size_t(member - json.items.data());
    _isUsed[firstUse + index] = true;
    _levels.back().next = index + 1;
    Push(*member);
    return true;
}

const Json* JsonReader::Member(std::string_view name) const {
    const std::vector<Json>& members = Top().items;
    const std::size_t next = _levels.back().next;
    // Tries the expected place first: after member 0 has been read, member 1 is compared before a
    // search begins. A text in the order of its Describe thus needs one comparison for each field.
    return next < members.size() && members[next].name == name ? &members[next] : Top().Find(name);
}

bool JsonReader::HasUnknown() const {
    // Looks at the marks up to the end of _isUsed, which belong to the top level only while
    // nothing lies above it. An empty object has a mark that is never set, hence the test for
    // items.
    return Top().kind == Json::Kind::Object && !Top().items.empty() &&
           std::find(_isUsed.begin() + std::ptrdiff_t(_levels.back().firstUse), _isUsed.end(), false) != _isUsed.end();
}

void JsonReader::Leave() {
    // A copy, not a reference: the Push below may move the storage of _levels.
    const auto [json, firstUse, next] = _levels.back();
    if (_ignoresUnknown) {
        _hasIgnored |= HasUnknown();
    } else if (HasUnknown()) {
        for (std::size_t i = 0; i < json->items.size(); ++i) {
            if (_isUsed[firstUse + i]) continue;
            // Pushed just for the message, as Mistake takes line and name from the levels. It is
            // popped without Leave, which would go on to report its own members too. The marks it
            // adds lie behind those of this level and go with the resize below.
            Push(json->items[i]);
            Mistake("there is no such field");
            _levels.pop_back();
        }
    }
    _isUsed.resize(firstUse);
    _levels.pop_back();
}

void JsonReader::Plain(bool& value) {
    if (Top().kind != Json::Kind::Bool) return Mistake("true or false is wanted here");
    value = Top().integer;
}

template <class T>
void JsonReader::Number(T& value) {
    const Json& json = Top();
    if constexpr (std::is_integral_v<T>) {
        // The range is tested before the cast: 3000000000 is a mistake for an int but fits an
        // std::int64_t.
        const bool fits = json.kind == Json::Kind::Integer && json.integer >= std::numeric_limits<T>::min() &&
                          json.integer <= std::numeric_limits<T>::max();
        if (!fits) return Mistake("a whole number is wanted here");
        value = T(json.integer);
    } else {
        if (!json.IsNumber()) return Mistake("a number is wanted here");
        value = T(json.real);
    }
}

void JsonReader::Plain(int& value) { Number(value); }
void JsonReader::Plain(std::int64_t& value) { Number(value); }
void JsonReader::Plain(float& value) { Number(value); }
void JsonReader::Plain(double& value) { Number(value); }

void JsonReader::Plain(std::string& value) {
    if (Top().kind != Json::Kind::Text) return Mistake("a text is wanted here");
    value = Top().text;
}

// [x, y, z], fewer when the others stay as they are, or one number for all.
void JsonReader::Numbers(float* values, int count) {
    const Json& json = Top();
    if (json.IsNumber()) {
        std::fill(values, values + count, float(json.real));
        return;
    }
    if (json.kind != Json::Kind::List || json.items.size() > std::size_t(count)) {
        return Mistake("a list of up to " + std::to_string(count) + " numbers is wanted here");
    }
    for (const Json& item : json.items) {
        if (!item.IsNumber()) return Mistake("only numbers are wanted in this list");
        *values++ = float(item.real);
    }
}

// A single value also counts as a list of one.
std::size_t JsonReader::Items(std::size_t) {
    const Json& json = Top();
    // The text decides, not the count passed in: null gives 0 items, anything else that is no list
    // gives 1, an object included.
    return json.kind == Json::Kind::List ? json.items.size() : json.kind != Json::Kind::Null;
}

void JsonReader::EnterItem(std::size_t index) {
    const Json& json = Top();
    if (json.kind == Json::Kind::List) return Push(json.items[index]);
    // The same value is pushed once more with marks of its own, and the check for unknown members
    // happens there. Without this, the outer level would report all members of an object as
    // unknown.
    std::fill(_isUsed.begin() + long(_levels.back().firstUse), _isUsed.end(), true);
    Push(json);
}

std::vector<std::string> JsonReader::Names(std::vector<std::string> names) {
    if (Top().kind != Json::Kind::Object) {
        Mistake("an object is wanted here");
        return {};
    }
    names.clear();
    for (const Json& member : Top().items) names.push_back(member.name);
    return names;
}

bool JsonReader::IsNothing(bool) { return Top().kind == Json::Kind::Null; }

SceneObject* JsonReader::Object(SceneObject* object) {
    const Json& json = Top();
    if (json.kind == Json::Kind::Null) return nullptr;
    if (json.kind != Json::Kind::Text) {
        Mistake("the path of an object is wanted here");
        return object;
    }
    // An empty path means no object, like null, and is no mistake.
    if (json.text.empty()) return nullptr;
    const bool fromRoot = json.text[0] == '/';
    const SceneObject* start = fromRoot ? _place.root : _place.object;
    SceneObject* found = start ? start->Find(json.text) : nullptr;
    if (!found) Mistake("there is no object \"" + json.text + "\"");
    return found;
}

Asset* JsonReader::AssetIn(std::string_view folder, Asset* asset) {
    const Json& json = Top();
    if (json.kind == Json::Kind::Null) return nullptr;
    if (json.kind != Json::Kind::Text) {
        Mistake("the key of an asset is wanted here");
        return asset;
    }
    // An empty key likewise names no asset, without a mistake.
    if (json.text.empty()) return nullptr;
    Asset* found = Content::Find(folder, json.text);
    if (!found) Mistake("there is no \"" + json.text + "\" in " + std::string(folder));
    return found;
}

// "Menu/Button:UE_Play", "UE_Play" on the own object, or ["Menu:UE_Open", 3] for a method that takes a value.
std::optional<NamedMethod> JsonReader::Call() {
    // Only a list of exactly two is a method with its value; any other list fails the test for a
    // text below.
    const bool hasValue = Top().kind == Json::Kind::List && Top().items.size() == 2;
    const Json& name = hasValue ? Top().items[0] : Top();
    if (name.kind != Json::Kind::Text) {
        Mistake("a method is wanted here: \"Path:Method\"");
        return {};
    }
    const auto colon = name.text.find(':');
    const std::string path = colon == name.text.npos ? "." : name.text.substr(0, colon);
    const SceneObject* start = path[0] == '/' ? _place.root : _place.object;
    const SceneObject* object = start ? start->Find(path) : nullptr;
    // Without a colon, colon is npos and colon + 1 wraps round to 0, so the whole text is the
    // method's name. "Menu:UE_Open" has its colon at 4 and gives the name from 5 on.
    auto method = object ? FindMethod(*object, name.text.substr(colon + 1)) : std::nullopt;
    if (!method) {
        Mistake("there is no method \"" + name.text + "\"");
        return {};
    }
    if (!hasValue) {
        // withValue is kept only when the text supplies a value.
        method->withValue = nullptr;
        return method;
    }
    // The list's level is replaced by that of its second item. The depth stays the same, so the
    // Leave that belongs to the field still pops the right level. The reference points into the
    // text and outlasts the pop.
    const Json& value = Top().items[1];  // from here the method reads it
    _isUsed.resize(_levels.back().firstUse);
    _levels.pop_back();
    Push(value);
    return method;
}

void FillFromText(DataAsset& asset, const Json& fields, const std::string& file) {
    // There is no object to start from, so a field that names an object's path is a mistake here.
    // Unknown members are reported when the reader goes.
    JsonReader reader(fields, {file});
    asset.Describe(reader);
}

}  // namespace Engine
