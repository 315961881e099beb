/*
 * Breaks each kind of value down into the virtual calls that a Fields implements, so that one
 * piece of code both reads and writes. The present content goes in as an argument, and what the
 * call gives back is then taken over. Containers and structures come back to Value for their
 * parts, so they nest freely. Where reading and writing must differ, IsReading decides.
 */
#pragma once
#include "engine/data/asset.h"
#include "engine/scene/fields.h"
#include "engine/scene/object.h"
#include "engine/text/parse.h"

// How each kind of value is made of the few plain ones that every Fields knows.
namespace Engine {

template <class T>
void Fields::Value(T& value) {
    if constexpr (std::is_enum_v<T>) {
        std::string name = EnumName(value);
        // Enumerations travel by name. An unknown name is reported and the value stays as it was.
        Plain(name);
        if (const auto known = EnumFromName<T>(name)) value = *known;
        else Mistake("there is no value \"" + name + "\"");
    } else {
        value.Describe(*this);
    }
}

template <class T>
void Fields::Value(std::vector<T>& list) {
    // Items is told the present size and answers with the size to use. The resize keeps the
    // leading items, so a field that the text leaves out of such an item keeps its value.
    const std::size_t count = Items(list.size());
    list.resize(count);
    for (std::size_t i = 0; i < count; ++i) {
        EnterItem(i);
        if constexpr (std::is_same_v<T, bool>) {
            // A vector<bool> has no real bool to refer to, so a copy goes through Value and is
            // stored back.
            bool value = list[i];
            Value(value);
            list[i] = value;
        } else {
            Value(list[i]);
        }
        Leave();
    }
}

template <class T>
void Fields::Value(std::map<std::string, T>& map) {
    std::vector<std::string> names;
    for (const auto& [name, value] : map) names.push_back(name);
    names = Names(std::move(names));
    // Entries that the text doesn't name must not survive reading. The names were copied out
    // before, so clearing doesn't touch them; map[name] then makes each entry afresh.
    if (IsReading()) map.clear();
    for (const std::string& name : names) (*this)(name, map[name]);
}

template <class T>
void Fields::Value(std::map<int, T>& map) {
    std::vector<std::string> names;
    for (const auto& [number, value] : map) names.push_back(std::to_string(number));
    names = Names(std::move(names));
    if (IsReading()) map.clear();
    for (const std::string& name : names) {
        // The keys are numbers here but names in the text: "12" becomes key 12. A name that is no
        // number is reported and skipped, and the others are still read.
        const auto number = ParseInt(name);
        if (number) (*this)(name, map[*number]);
        else Mistake("\"" + name + "\" is no whole number");
    }
}

template <class T>
void Fields::Value(std::vector<std::pair<std::string, T>>& named) {
    std::vector<std::string> names;
    for (const auto& [name, value] : named) names.push_back(name);
    names = Names(std::move(names));
    if (IsReading()) {
        named.clear();
        // All entries are made first, in the order of the names, so the list no longer grows while
        // values are read into it.
        for (std::string& name : names) named.emplace_back(std::move(name), T());
    }
    for (auto& [name, value] : named) (*this)(name, value);
}

template <class T>
void Fields::Value(std::optional<T>& value) {
    if (IsNothing(!value)) {
        value.reset();
        return;
    }
    // There has to be an object to read into. One that exists already is kept, with the fields
    // that the text doesn't mention.
    if (!value) value.emplace();
    Value(*value);
}

template <class T>
void Fields::Value(Ref<T>& reference) {
    using Object = std::remove_const_t<T>;
    if constexpr (std::is_same_v<Object, SceneObject>) {
        reference = this->Object(const_cast<Object*>(reference.Get()));
    } else if constexpr (std::is_base_of_v<Asset, Object>) {
        Asset* asset = AssetIn(Object::Folder, const_cast<Object*>(reference.Get()));
        reference = dynamic_cast<Object*>(asset);
        // An asset of another type leaves the reference empty and is reported; no asset at all
        // only leaves it empty.
        if (asset && !reference) Mistake("the asset is of another type");
    } else {
        SceneObject* holder = nullptr;
        // A component is known to the text by its object, so that is what goes through Object.
        // When reading, the component is looked up again on the object that comes back.
        if constexpr (requires { reference->Object(); }) holder = reference ? &reference->Object() : nullptr;
        holder = this->Object(holder);
        if (!IsReading()) return;
        Object* component = holder ? holder->template Get<Object>() : nullptr;
        if constexpr (std::is_base_of_v<Referable, Object>) reference = component;
        else reference = component ? Ref<T>(component, *dynamic_cast<Referable*>(component)) : Ref<T>();
        if (holder && !component) Mistake("the object has no component of the type that is wanted here");
    }
}

template <class... A>
void Fields::Value(Event<A...>& event) {
    const std::size_t count = Items(0);
    std::vector<Callback<A...>> calls;
    const auto addPlain = [&](const Callback<>& call) {
        calls.emplace_back(call.Owner().Get(), [call](A...) { call(); });
    };
    for (std::size_t i = 0; i < count; ++i) {
        EnterItem(i);
        if (const auto method = Call()) {
            // An exact match comes first, so the method gets the event's own values. A method
            // without parameters ignores them. Otherwise a single value is read from the text: an
            // Event<> can call a method that takes an int, with the int written there.
            if (*method->takes == typeid(void(A...))) {
                calls.push_back(std::any_cast<Callback<A...>>(method->callback));
            } else if (*method->takes == typeid(void())) {
                addPlain(std::any_cast<Callback<>>(method->callback));
            } else if (method->withValue) {
                addPlain(method->withValue(*this));
            } else {
                Mistake("the method takes other values than this event brings");
            }
        }
        Leave();
    }
    // The calls are bound together once the whole list has been read.
    if (IsReading()) event.BindFromText(std::move(calls));
}

template <class Owner, class C, class... P>
void Fields::Method(std::string_view name, Owner* owner, void (C::*method)(P...)) {
    if (!Wants(name)) return;
    NamedMethod named{&typeid(void(P...)), Callback<P...>(owner, method), {}};
    if constexpr (sizeof...(P) == 1) {
        using Value = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<P...>>>;
        // Only a parameter that can be made empty, filled from the text and passed as const
        // qualifies; an int& doesn't. The value is read while the text stands at this item, and
        // the callback keeps a copy for every later call.
        if constexpr (std::is_default_constructible_v<Value> &&
                      std::invocable<void (C::*)(P...), Owner*, const Value&>) {
            named.withValue = [owner, method](Fields& text) {
                Value value{};
                text.Value(value);
                return Callback<>(owner, [owner, method, value] { (owner->*method)(value); });
            };
        }
    }
    Take(std::move(named));
}

}  // namespace Engine
