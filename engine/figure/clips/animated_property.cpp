/*
 * Finds something of an object by name and reads or writes it as a Vec4 or a word. The constructor
 * resolves the name once, to the object's switch, a tween property or the path of a component's
 * field, and the other methods choose their way by what it found. Fields are reached by running
 * the component's own Describe with a FieldAccess, which goes down the path and copies the value
 * in or out at its end.
 */
#include "engine/figure/clips/animated_property.h"

#include <algorithm>
#include <cmath>

#include "engine/data/content.h"
#include "engine/scene/component.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "engine/tween/tweens.h"

namespace Engine {
namespace {

// Reads or writes one field of a component, whatever kind of value it is.
class FieldAccess : public Fields {
public:
    // The whole access happens here: Describe calls back into the overrides below, and afterwards
    // `isFound` and `read` hold the result. With both pointers null nothing is changed.
    FieldAccess(Component& component, const std::vector<std::string>& field, const Vec4* value, const std::string* word)
        : _field(field), _value(value), _word(word) {
        component.Describe(*this);
    }
    bool IsReading() const override { return _value || _word; }
    void Mistake(std::string_view) override {}

    bool isFound = false;
    Vec4 read;

protected:
    bool Enter(std::string_view name, std::string_view) override {
        // Each part of the path opens one level: {"a", "b"} enters "a" at depth 0, then "b" at
        // depth 1. Once the field is found, or the path is used up, nothing more is entered.
        if (isFound || _depth == _field.size() || name != _field[_depth]) return false;
        ++_depth;
        return true;
    }
    void Leave() override { --_depth; }
    void Plain(bool& value) override { Number(value); }
    void Plain(int& value) override { Number(value); }
    void Plain(std::int64_t& value) override { Number(value); }
    void Plain(float& value) override { Number(value); }
    void Plain(double& value) override { Number(value); }
    void Numbers(float* values, int count) override {
        float Vec4::*const parts[] = {&Vec4::x, &Vec4::y, &Vec4::z, &Vec4::w};
        for (int i = 0; i < count; ++i) {
            if (_value) values[i] = _value->*parts[i];
            read.*parts[i] = values[i];
        }
        isFound = true;
    }
    // Texts, names of enumerations, and colours: those can be mixed.
    void Plain(std::string& value) override {
        if (_word) value = *_word;
        // A text that is no colour leaves `read` as it was, though the field still counts as
        // found.
        if (const auto color = ParseColor(value)) read = {color->r, color->g, color->b, color->a};
        if (_value) value = ColorText({_value->x, _value->y, _value->z, _value->w});
        isFound = true;
    }
    Asset* AssetIn(std::string_view folder, Asset* asset) override {
        isFound = true;
        // Only a word can exchange an asset; numbers leave the present one in place.
        return _word ? Content::Find(folder, *_word) : asset;
    }
    // References to objects pass through without setting `isFound`, so such a field can't be
    // animated.
    SceneObject* Object(SceneObject* object) override { return object; }
    std::size_t Items(std::size_t count) override { return count; }
    void EnterItem(std::size_t) override { ++_depth; }
    std::vector<std::string> Names(std::vector<std::string> names) override { return names; }
    bool IsNothing(bool isNothing) override { return isNothing; }

private:
    template <class T>
    void Number(T& value) {
        if (_value) {
            if constexpr (std::is_floating_point_v<T>) value = T(_value->x);
            else if constexpr (std::is_same_v<T, bool>) value = _value->x != 0;
            else value = T(std::lround(_value->x));
        }
        read.x = float(value);
        isFound = true;
    }

    const std::vector<std::string>& _field;
    const Vec4* _value;
    const std::string* _word;
    std::size_t _depth = 0;
};

}  // namespace

AnimatedProperty::AnimatedProperty(const SceneObject& from, std::string_view name) {
    // "Hand/Ring:Sprite.picture" gives the object "Hand/Ring", then the component "Sprite" with
    // the path {"picture"}.
    if (const auto colon = name.find(':'); colon != name.npos) {
        _object = from.Find(name.substr(0, colon));
        name.remove_prefix(colon + 1);
    } else {
        _object = from.Find("");
    }
    _isActive = name == "active";
    _property = Tweens::ObjectProperty(name);
    // The switch and the object's own properties go before components, whose names are looked at
    // only when neither fits.
    if (!_object || _isActive || _property) return;

    const auto point = std::min(name.find('.'), name.size());
    for (Component* component : _object->Components()) {
        // The loop doesn't stop at a match, so of several components with this name the last is
        // taken.
        if (component->GetType().ShortName() == name.substr(0, point)) _component = component;
    }
    // Without a point the name ends up empty, and so does the path, which makes Enter refuse every
    // field.
    name.remove_prefix(std::min(point + 1, name.size()));
    for (auto next = name.find('.'); !name.empty(); next = name.find('.')) {
        _field.emplace_back(name.substr(0, next));
        name.remove_prefix(next == name.npos ? name.size() : next + 1);
    }
}

bool AnimatedProperty::Exists() const {
    if (!_component) return _object && (_isActive || _property);
    return FieldAccess(*_component, _field, nullptr, nullptr).isFound;
}

Vec4 AnimatedProperty::Read() const {
    if (!_object) return {};
    if (_isActive) return {_object->IsSwitchedOn() ? 1.f : 0.f};
    if (_property) return _property->read(*_object);
    return _component ? FieldAccess(*_component, _field, nullptr, nullptr).read : Vec4{};
}

void AnimatedProperty::Write(Vec4 value) {
    if (!_object) return;
    if (_isActive) return _object->SetActive(value.x != 0);
    if (_property) return _property->write(*_object, value);
    if (_component) FieldAccess(*_component, _field, &value, nullptr);
}

void AnimatedProperty::WriteWord(const std::string& word) {
    // Compares with the word written last, not with the field: a value set from elsewhere stays
    // until a different word comes.
    if (!_component || word == _word) return;
    _word = word;
    FieldAccess(*_component, _field, nullptr, &word);
}

}  // namespace Engine
