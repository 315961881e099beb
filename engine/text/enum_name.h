#pragma once
#include <array>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// The names of an enumeration's values, read from the compiler: no list to keep beside the enumeration.
namespace Engine {

// The numbers that are looked at. An enumeration with others says so:
//     template <> inline constexpr int Engine::EnumMax<Letter> = 200;
template <class E>
inline constexpr int EnumMin = -1;
template <class E>
inline constexpr int EnumMax = 64;

namespace Detail {

template <auto Value>
constexpr std::string_view NameOfValue() {
    // "... [with auto Value = Hub::MenuType::Songs; ...]"; a number in brackets stands where no name exists
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.front() == '(') return {};
    text.remove_prefix(text.rfind(':') + 1);
    if (text.back() == '_') text.remove_suffix(1);  // or_ stands for the name "or", which is a word of C++
    return text;
}

template <class E, int... I>
constexpr auto NamesOf(std::integer_sequence<int, I...>) {
    return std::array<std::string_view, sizeof...(I)>{NameOfValue<static_cast<E>(I + EnumMin<E>)>()...};
}

}  // namespace Detail

template <class E>
inline constexpr auto EnumNames = Detail::NamesOf<E>(std::make_integer_sequence<int, EnumMax<E> - EnumMin<E> + 1>());

// Empty for a value that has no name.
template <class E>
constexpr std::string_view KnownEnumName(E value) {
    const auto index = static_cast<long long>(value) - EnumMin<E>;
    return index >= 0 && index < std::ssize(EnumNames<E>) ? EnumNames<E>[index] : std::string_view();
}

// The name of a value as its code writes it ("InOutSine"); its number when it has no name.
template <class E>
    requires std::is_enum_v<E>
std::string EnumName(E value) {
    const std::string_view name = KnownEnumName(value);
    return name.empty() ? std::to_string(static_cast<long long>(value)) : std::string(name);
}

// Those of all values that have one.
template <class E>
std::vector<std::string> AllEnumNames() {
    std::vector<std::string> names;
    for (const std::string_view name : EnumNames<E>) {
        if (!name.empty()) names.emplace_back(name);
    }
    return names;
}

template <class E>
std::optional<E> EnumFromName(std::string_view name) {
    for (std::size_t i = 0; i < EnumNames<E>.size(); ++i) {
        if (!name.empty() && EnumNames<E>[i] == name) return static_cast<E>(int(i) + EnumMin<E>);
    }
    return {};
}

}  // namespace Engine
