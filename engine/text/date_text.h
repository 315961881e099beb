#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/date_time.h"

namespace Engine {

// A date as text, "12/24/2026 18:05:09" without a pattern. "O" writes all of it, "2026-12-24T18:05:09.1234567Z", and
// "R" the form of HTTP, "Thu, 24 Dec 2026 18:05:09 GMT"; both are meant for UTC. In other patterns y, M, d, H, m, s and
// f stand for the parts of the date, each as long as it is to be ("yyyy-MM-dd", "HH:mm:ss.fff"; MMM and ddd are names),
// and any other text is written as it is.
std::string DateText(DateTime date, std::string_view pattern = {});

// The date that a text gives in exactly such a pattern; parts that it doesn't name are those of the first of January in
// the year 1. Nothing for any other text, and for a day that the calendar doesn't have.
std::optional<DateTime> ParseDate(std::string_view text, std::string_view pattern);

// Any date that a server may send, as UTC: in the three forms of HTTP or that of ISO 8601, with its zone or without.
std::optional<DateTime> ParseHttpDate(std::string_view text);

}  // namespace Engine
