#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// A number as text. Without a pattern it is the shortest text that reads back as the same number: "0.1", "1E+20",
// "-0", "NaN", "-Infinity". The patterns:
//   F2, N0     a fixed number of places (2 unless told), N with a comma between thousands
//   D3, X4     whole numbers with at least so many digits, X in hexadecimal (x in small letters)
//   0.0##      each 0 is a digit that always stands, each # one that stands when it counts; a comma groups thousands,
//              % shows hundredths, and any other text is written as it is
// The number's exact value is rounded, a half away from zero; a negative number keeps its sign ("-0.00").
std::string NumberText(float value, std::string_view pattern = {});
std::string NumberText(double value, std::string_view pattern = {});
std::string NumberText(std::int32_t value, std::string_view pattern = {});
std::string NumberText(std::int64_t value, std::string_view pattern = {});
std::string NumberText(std::uint64_t value, std::string_view pattern = {});

}  // namespace Engine
