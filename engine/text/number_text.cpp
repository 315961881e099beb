#include "engine/text/number_text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
#include <optional>
#include <type_traits>

#include "engine/text/pattern.h"

namespace Engine {
namespace {

// All decimal digits of a number; there can be more than a thousand.
class Decimal {
public:
    explicit Decimal(std::string_view text) {  // such as "-12.50"
        isNegative = text.starts_with('-');
        if (isNegative) text.remove_prefix(1);
        const auto point = std::min(text.find('.'), text.size());
        whole = text.substr(0, point);
        if (point < text.size()) fraction = text.substr(point + 1);
        Trim();
    }

    void MultiplyByHundred() {
        fraction.resize(std::max<std::size_t>(fraction.size(), 2), '0');
        whole += fraction.substr(0, 2);
        fraction.erase(0, 2);
        Trim();
    }

    void Round(std::size_t places) {
        if (fraction.size() <= places) return;
        const bool isUp = fraction[places] >= '5';
        fraction.resize(places);
        if (isUp && !CountUp(fraction) && !CountUp(whole)) whole.insert(0, 1, '1');
        Trim();
    }

    bool isNegative;
    std::string whole;     // without leading zeros, so empty below 1
    std::string fraction;  // without trailing zeros

private:
    // Adds one to the last digit. False when all were nines, and are zeros now.
    static bool CountUp(std::string& digits) {
        for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
            if (*digit != '9') {
                ++*digit;
                return true;
            }
            *digit = '0';
        }
        return false;
    }

    void Trim() {
        whole.erase(0, whole.find_first_not_of('0'));
        fraction.erase(fraction.find_last_not_of('0') + 1);
    }
};

bool IsDigitSign(char sign) { return sign == '0' || sign == '#'; }

// What a pattern such as "#,##0.0#" asks for, counted before anything is written.
struct Layout {
    std::size_t wholeSigns = 0, fixedWhole = 0, places = 0, fixedPlaces = 0;
    bool isGrouped = false, isPercent = false;

    explicit Layout(std::string_view pattern) {
        bool isPastPoint = false;
        while (!pattern.empty()) {
            if (TakeQuoted(pattern)) continue;
            const char sign = pattern[0];
            pattern.remove_prefix(1);
            if (sign == '.') isPastPoint = true;
            if (sign == ',') isGrouped = true;
            if (sign == '%') isPercent = true;
            if (!IsDigitSign(sign)) continue;
            if (isPastPoint) {
                ++places;
                if (sign == '0') fixedPlaces = places;
            } else {
                ++wholeSigns;
                if (sign == '0' || fixedWhole > 0) ++fixedWhole;
            }
        }
    }
};

std::string Write(Decimal number, std::string_view pattern) {
    const Layout layout(pattern);
    if (layout.isPercent) number.MultiplyByHundred();
    number.Round(layout.places);
    std::string &whole = number.whole, &fraction = number.fraction;
    if (whole.size() < layout.fixedWhole) whole.insert(0, layout.fixedWhole - whole.size(), '0');
    if (fraction.size() < layout.fixedPlaces) fraction.resize(layout.fixedPlaces, '0');

    std::string text = number.isNegative ? "-" : "";
    std::size_t signsLeft = layout.wholeSigns, digitsLeft = whole.size(), place = 0;
    bool isPastPoint = false;
    while (!pattern.empty()) {
        if (const auto quoted = TakeQuoted(pattern)) {
            text += *quoted;
            continue;
        }
        const char sign = pattern[0];
        pattern.remove_prefix(1);
        if (sign == '.') {
            if (!isPastPoint && !fraction.empty()) text += '.';
            isPastPoint = true;
        } else if (IsDigitSign(sign) && isPastPoint) {
            if (place < fraction.size()) text += fraction[place++];
        } else if (IsDigitSign(sign)) {
            // The first sign also writes the digits that have no sign of their own.
            for (--signsLeft; digitsLeft > signsLeft; --digitsLeft) {
                text += whole[whole.size() - digitsLeft];
                if (layout.isGrouped && digitsLeft > 1 && digitsLeft % 3 == 1) text += ',';
            }
        } else if (sign != ',') {
            text += sign;
        }
    }
    return text;
}

// A pattern of a letter and a number, such as "F2" or "X".
struct Short {
    char letter;
    std::optional<std::size_t> digits;

    static std::optional<Short> Read(std::string_view pattern) {
        if (pattern.empty() || pattern.size() > 3) return {};
        Short read{pattern[0], {}};
        if (std::string_view("FfNnDdXx").find(read.letter) == std::string_view::npos) return {};
        for (const char c : pattern.substr(1)) {
            if (c < '0' || c > '9') return {};
            read.digits = read.digits.value_or(0) * 10 + (c - '0');
        }
        return read;
    }
};

std::string Patterned(std::string_view number, std::string_view pattern) {
    const auto brief = Short::Read(pattern);
    if (!brief) return Write(Decimal(number), pattern);
    switch (brief->letter) {
        case 'F':
        case 'f': return Write(Decimal(number), "0." + std::string(brief->digits.value_or(2), '0'));
        case 'N':
        case 'n': return Write(Decimal(number), "#,##0." + std::string(brief->digits.value_or(2), '0'));
        default: return Write(Decimal(number), std::string(std::max<std::size_t>(brief->digits.value_or(1), 1), '0'));
    }
}

template <class T>
std::string IntegerText(T value, std::string_view pattern) {
    if (pattern.empty()) return std::to_string(value);
    const auto brief = Short::Read(pattern);
    if (!brief || (brief->letter != 'X' && brief->letter != 'x')) return Patterned(std::to_string(value), pattern);

    char digits[16];
    char* const end = std::to_chars(digits, std::end(digits), std::make_unsigned_t<T>(value), 16).ptr;
    if (brief->letter == 'X') std::transform(digits, end, digits, [](char c) { return c >= 'a' ? c - 'a' + 'A' : c; });
    const std::size_t count = end - digits, width = brief->digits.value_or(1);
    return std::string(width > count ? width - count : 0, '0') + std::string(digits, end);
}

template <class T>
std::string PlainText(T value) {
    constexpr int readable = std::is_same_v<T, float> ? 7 : 15;  // digits that are never shortened to an exponent
    char text[40];
    char* end = std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr;
    char* const e = std::find(text, end, 'e');
    const int digits = int(std::count_if(text, e, [](char c) { return c >= '0'; }));
    int exponent = 0;
    std::from_chars(e[1] == '+' ? e + 2 : e + 1, end, exponent);
    if (exponent >= -4 && exponent < std::max(digits, readable)) {
        end = std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr;
    } else {
        *e = 'E';
    }
    return {text, end};
}

template <class T>
std::string RealText(T value, std::string_view pattern) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    if (pattern.empty()) return PlainText(value);
    constexpr int mostPlaces = 1074;
    char exact[mostPlaces + 320];
    const char* const end =
        std::to_chars(exact, std::end(exact), double(value), std::chars_format::fixed, mostPlaces).ptr;
    return Patterned({exact, end}, pattern);
}

}  // namespace

std::string NumberText(float value, std::string_view pattern) { return RealText(value, pattern); }
std::string NumberText(double value, std::string_view pattern) { return RealText(value, pattern); }
std::string NumberText(std::int32_t value, std::string_view pattern) { return IntegerText(value, pattern); }
std::string NumberText(std::int64_t value, std::string_view pattern) { return IntegerText(value, pattern); }
std::string NumberText(std::uint64_t value, std::string_view pattern) { return IntegerText(value, pattern); }

}  // namespace Engine
