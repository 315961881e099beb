#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/vec.h"

// Text for people, logs and files, the same in every locale: Format("{0} of {1:F1} s", step, seconds).
namespace Engine {

struct DateTime;

// The name of an enumeration's value as its code writes it ("InOutSine"); its number when it has no name.
template <class E>
requires std::is_enum_v<E> std::string EnumName(E value);

// One argument of Format: a number, a bool ("True", "False"), a text, an enumeration's name, a point or a date.
class FormatArgument {
public:
    FormatArgument(std::signed_integral auto value) : _kind(Kind::Integer), _integer(value) {}
    FormatArgument(std::unsigned_integral auto value) : _kind(Kind::Unsigned), _integer(std::int64_t(value)) {}
    FormatArgument(bool value) : _kind(Kind::Bool), _integer(value) {}
    FormatArgument(float value) : _kind(Kind::Single), _real(value) {}
    FormatArgument(double value) : _kind(Kind::Double), _real(value) {}
    FormatArgument(const char* value) : _kind(Kind::Text), _text(value ? value : "") {}
    FormatArgument(std::string_view value) : _kind(Kind::Text), _text(value) {}
    FormatArgument(const std::string& value) : _kind(Kind::Text), _text(value) {}
    FormatArgument(Vec2 value);
    FormatArgument(Vec3 value);
    FormatArgument(const DateTime& value);
    template <class E>
    requires std::is_enum_v<E> FormatArgument(E value) : _kind(Kind::Text), _owned(EnumName(value)) {}

    // The argument under one pattern, such as "F2", "0.###", "00", "N0", "X4", "O" or "yyyyMMdd"; empty for the plain
    // form.
    std::string Text(std::string_view pattern) const;

private:
    enum class Kind { Integer, Unsigned, Bool, Single, Double, Text, Date };
    Kind _kind;
    std::int64_t _integer = 0;
    double _real = 0;
    std::string_view _text;
    std::string _owned;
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

}  // namespace Engine

#include "engine/data/enum_name.h"
