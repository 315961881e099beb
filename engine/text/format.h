#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/math/color.h"
#include "engine/math/date_time.h"
#include "engine/math/vec.h"
#include "engine/text/enum_name.h"

// Text for people, logs and files, the same in every locale: Format("{0} of {1:F1} s", step, seconds).
namespace Engine {

// One argument of Format: a number, a bool ("True", "False"), a text, an enumeration's name, a point ("(1.00, 2.00)")
// or a date. It only lives as long as the text that it was made of.
class FormatArgument {
public:
    FormatArgument(std::signed_integral auto value) {
        if constexpr (sizeof(value) > 4) _value = std::int64_t(value);
        else _value = std::int32_t(value);
    }
    FormatArgument(std::unsigned_integral auto value) : _value(std::uint64_t(value)) {}
    FormatArgument(bool value) : _value(std::string_view(value ? "True" : "False")) {}
    FormatArgument(char value) : _value(value) {}
    FormatArgument(float value) : _value(value) {}
    FormatArgument(double value) : _value(value) {}
    FormatArgument(const char* value) : _value(std::string_view(value ? value : "")) {}
    FormatArgument(std::string_view value) : _value(value) {}
    FormatArgument(const std::string& value) : _value(std::string_view(value)) {}
    FormatArgument(Vec2 value) : _value(value) {}
    FormatArgument(Vec3 value) : _value(value) {}
    FormatArgument(DateTime value) : _value(value) {}
    template <class E>
    requires std::is_enum_v<E> FormatArgument(E value) : _value(std::int64_t(value)) {
        if (const std::string_view name = KnownEnumName(value); !name.empty()) _value = name;
    }
    FormatArgument(const void*) = delete;  // would be taken for a bool

    // The argument under one pattern, such as "F2", "0.###", "00", "N0", "X4", "O" or "yyyyMMdd"; empty for the plain
    // form. See NumberText and DateText for all of them; a point hands the pattern to each of its parts.
    std::string Text(std::string_view pattern = {}) const;

private:
    std::variant<std::string_view, char, std::int32_t, std::int64_t, std::uint64_t, float, double, Vec2, Vec3, DateTime>
        _value;
};

// Replaces {0}, {1:F2}, ... by the arguments; {{ and }} stand for braces. A place without an argument stays as written.
std::string FormatList(std::string_view pattern, const FormatArgument* arguments, std::size_t count);

template <class... T>
std::string Format(std::string_view pattern, const T&... values) {
    if constexpr (sizeof...(T) == 0) {
        return FormatList(pattern, nullptr, 0);
    } else {
        const FormatArgument arguments[] = {FormatArgument(values)...};
        return FormatList(pattern, arguments, sizeof...(T));
    }
}

// "#rrggbb", or "#rrggbbaa" where it isn't opaque.
std::string ColorText(Color color);

}  // namespace Engine
