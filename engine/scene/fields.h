#pragma once
#include <any>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/color.h"
#include "engine/math/date_time.h"
#include "engine/math/vec.h"
#include "engine/text/enum_name.h"

namespace Engine {

class Asset;
class Fields;
class SceneObject;

// A method that a scene's text can name, bound to its component.
struct NamedMethod {
    const std::type_info* takes;                   // typeid(void(int)) for a method that takes an int
    std::any callback;                             // Callback<int>
    std::function<Callback<>(Fields&)> withValue;  // for one value: reads it from the text now, calls with it later
};

// The fields of a component, an asset or a saved record, listed once by the names that its text uses. The same list
// fills the object from text, writes it out, and tells which assets it needs.
//
//     void Describe(Fields& field) {
//         FIELDS(field, speed, _wheel, onDone);  // these have the same names in the text
//         field("turns", _turnCount);            // this one has another
//         field.Method("UE_Play", this, &Menu::UE_Play);
//     }
//
// A Ref<SceneObject> or Ref<Button> is written as a path, a Ref<Picture> as its key, an Event<> as a list of "Path:Method".
// Values may be bools, numbers, texts, enumerations (by name), points, colours, dates, references, events, lists, maps
// by name, optional values, and structures with a Describe of their own.
class Fields {
public:
    virtual ~Fields() = default;

    // `oldName` is a name that older texts use.
    template <class T>
    void operator()(std::string_view name, T& value, std::string_view oldName = {}) {
        if (!Enter(name, oldName)) return;
        Value(value);
        Leave();
    }
    // Several at once, with their names between commas: what FIELDS writes.
    template <class... T>
    void Named(std::string_view names, T&... values) {
        ((*this)(TakeName(names), values), ...);
    }
    template <class Owner, class C, class... P>
    void Method(std::string_view name, Owner* owner, void (C::*method)(P...));
    void Method(std::string_view name, const Callback<>& call) {
        if (Wants(name)) Take({&typeid(void()), call, {}});
    }

    virtual bool IsReading() const { return true; }

    // Says that an asset is needed which the text doesn't name itself.
    virtual void Needs(Asset&) {}
    // Says that code will load an asset of this key when it needs it.
    virtual void WillLoad(const std::string& /*key*/) {}
    // Says besides which kind of asset that has to be.
    virtual void WillLoad(const std::string& /*key*/, bool (* /*leadsToOne*/)(std::string_view key)) {}

    template <class T>
    void Value(T& value);
    template <class T>
    void Value(std::vector<T>& list);
    template <class T>
    void Value(std::map<std::string, T>& map);
    template <class T>
    void Value(std::vector<std::pair<std::string, T>>& named);  // a map that keeps the order of the text
    template <class T>
    void Value(std::map<int, T>& map);
    template <class T>
    void Value(std::optional<T>& value);
    template <class T>
    void Value(Ref<T>& reference);
    template <class... A>
    void Value(Event<A...>& event);
    void Value(bool& value) { Plain(value); }
    void Value(int& value) { Plain(value); }
    void Value(std::int64_t& value) { Plain(value); }
    void Value(float& value) { Plain(value); }
    void Value(double& value) { Plain(value); }
    void Value(std::string& value) { Plain(value); }
    void Value(std::vector<bool>::reference) = delete;
    void Value(Vec2& value);
    void Value(Vec3& value);
    void Value(Vec4& value);
    void Value(Color& value);
    void Value(DateTime& value);

    // What a value is not, with the place where it stands.
    virtual void Mistake(std::string_view what) = 0;

protected:
    static std::string_view TakeName(std::string_view& names);  // the first one, which leaves the others

    virtual bool Enter(std::string_view name, std::string_view oldName) = 0;  // false: absent, the value stays
    virtual void Leave() = 0;
    virtual void Plain(bool& value) = 0;
    virtual void Plain(int& value) = 0;
    virtual void Plain(std::int64_t& value) = 0;
    virtual void Plain(float& value) = 0;
    virtual void Plain(double& value) = 0;
    virtual void Plain(std::string& value) = 0;
    virtual void Numbers(float* values, int count) = 0;
    virtual std::size_t Items(std::size_t count) = 0;                            // opens a list: how many items it has
    virtual void EnterItem(std::size_t index) = 0;                               // left by Leave
    virtual std::vector<std::string> Names(std::vector<std::string> names) = 0;  // of the members of an object
    virtual bool IsNothing(bool isNothing) = 0;
    virtual SceneObject* Object(SceneObject* object) = 0;
    virtual Asset* AssetIn(std::string_view folder, Asset* asset) = 0;
    virtual std::optional<NamedMethod> Call() { return {}; }  // the method that the present item names
    virtual bool Wants(std::string_view /*method*/) const { return false; }
    virtual void Take(NamedMethod) {}
};

}  // namespace Engine

// Fields that a text calls as the code does.
#define FIELDS(field, ...) (field).Named(#__VA_ARGS__, __VA_ARGS__)

#include "engine/scene/fields_values.h"
