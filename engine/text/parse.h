#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/math/color.h"

// Values from text, the same in every locale. The whole text must be the value; white space around it is allowed.
namespace Engine {

std::string_view Trimmed(std::string_view text);  // without the white space at both ends

std::vector<std::string_view> Split(std::string_view text, char at);  // trimmed, without empty parts

std::optional<int> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);

// Finite numbers only, with "." before the fraction, with or without an exponent.
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

std::optional<bool> ParseBool(std::string_view text);  // "true" or "false", in capitals or not

std::optional<Color> ParseColor(std::string_view text);  // "#rrggbb", "#rrggbbaa" or "#rgb"

}  // namespace Engine
